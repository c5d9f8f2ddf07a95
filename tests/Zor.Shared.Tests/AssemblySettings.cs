using Xunit;

// The language and the current catalogs are process-wide.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
