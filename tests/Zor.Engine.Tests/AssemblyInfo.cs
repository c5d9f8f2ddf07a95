// The engine's input, clocks and GUI are one for the whole process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
