/*
 * Limits calls by a sliding window: TryTake queues the time of each granted take and drops those
 * at least a window old.
 */
namespace Zor.Realm;

/// <summary>At most so many within any window of time.</summary>
sealed class RateLimit(int count, TimeSpan window)
{
    readonly Queue<long> _taken = new();
    readonly Lock _lock = new();

    public bool TryTake()
    {
        var now = Environment.TickCount64;
        lock (_lock)
        {
            while (_taken.TryPeek(out var oldest) && now - oldest >= window.TotalMilliseconds) _taken.Dequeue();
            // Refused tries are not queued, so they do not lengthen the wait.
            if (_taken.Count >= count) return false;
            _taken.Enqueue(now);
            return true;
        }
    }
}
