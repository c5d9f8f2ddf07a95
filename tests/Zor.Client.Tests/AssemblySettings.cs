using Xunit;

// The caches, the art and the data folder are process-wide, and the game runs on one thread.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
