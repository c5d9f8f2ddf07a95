namespace Zor.Content;

/// <summary>Who paints the world's art. Two processors are left to the game, whose first screen is moving meanwhile.</summary>
static class Painters
{
    static readonly TaskScheduler Scheduler = new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount - 2)).ConcurrentScheduler;

    /// <summary>For every parallel loop here: loops inside loops share the same few.</summary>
    public static ParallelOptions All { get; } = new() { TaskScheduler = Scheduler };
}
