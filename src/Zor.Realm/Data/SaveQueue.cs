/*
 * Saves files on a background task. Put keeps the newest bytes per path and starts the writer,
 * Write drains them through SafeFile, and Flush waits; one lock guards the dictionary and the
 * task.
 */
namespace Zor.Realm;

/// <summary>Writes files away from the caller's thread, each in its newest version only.</summary>
sealed class SaveQueue(Action<string> log)
{
    readonly Lock _lock = new();
    readonly Dictionary<string, byte[]> _unsaved = [];
    Task _writing = Task.CompletedTask;

    public void Put(string path, byte[] bytes)
    {
        lock (_lock)
        {
            _unsaved[path] = bytes;
            // Chained to the previous task, so two writers never run at once.
            if (_unsaved.Count == 1) _writing = _writing.ContinueWith(_ => Write(), TaskScheduler.Default);
        }
    }

    /// <summary>Waits until everything is on the disk.</summary>
    public void Flush()
    {
        Task writing;
        lock (_lock)
            writing = _writing;
        // Waited for outside the lock, since Write needs that lock to finish.
        writing.Wait();
    }

    void Write()
    {
        while (true)
        {
            KeyValuePair<string, byte[]> next;
            lock (_lock)
            {
                if (_unsaved.Count == 0) return;
                next = _unsaved.First();
            }

            try
            {
                SafeFile.Write(next.Key, next.Value);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                log($"{next.Key} not saved: {e.Message}");
            }

            // Compares array references: bytes put during the write stay queued for another round.
            lock (_lock)
                if (_unsaved.GetValueOrDefault(next.Key) == next.Value) _unsaved.Remove(next.Key);
        }
    }
}
