using Microsoft.Data.Sqlite;

namespace Zor.Realm;

/// <summary>
/// All that the world keeps between two runs. What has changed together is written together: a save takes everything as it is
/// at one moment, and a thread of its own writes it in one transaction.
/// </summary>
sealed class Stores(RealmDatabase database, AccountStore accounts, Action<string> log)
{
    static readonly TimeSpan Retry = TimeSpan.FromSeconds(1);

    readonly SaveBatch _batch = new();
    Task _writing = Task.CompletedTask;
    TaskCompletionSource _next = NewPromise();
    string _problem = "";

    public AccountStore Accounts => accounts;
    public CharacterStore Characters { get; } = new(database);
    public GuildStore Guilds { get; } = new(database);
    public PurseStore Purses { get; } = new(database);

    /// <summary>Done when everything up to now is in the file.</summary>
    public Task NextSave => _next.Task;

    /// <summary>False while the last save is still being written: the next one then waits, and takes in what happens meanwhile.</summary>
    public bool CanSave => _writing.IsCompleted;

    /// <summary>Takes everything as it is now. The writing goes on without the caller.</summary>
    public void Save()
    {
        Fill();
        var saved = _next;
        _next = NewPromise();
        _writing = Task.Run(async () =>
        {
            while (!TryWrite()) await Task.Delay(Retry);
            saved.SetResult();
        });
    }

    /// <summary>The last save, which waits for the disk.</summary>
    public void Close()
    {
        if (!_writing.Wait(Retry * 3)) return; // Its disk takes nothing, and the log has said so.
        Fill();
        TryWrite();
        _next.SetResult();
    }

    void Fill()
    {
        _batch.Clear();
        Characters.Save(_batch);
        Guilds.Save(_batch);
        Purses.Save(_batch);
    }

    bool TryWrite()
    {
        try
        {
            _batch.WriteTo(database);
            _problem = "";
            return true;
        }
        catch (SqliteException e)
        {
            // Once, and not at every try.
            if (_problem != e.Message) log($"{database.Path} can't be written: {e.Message}");
            _problem = e.Message;
            return false;
        }
    }

    static TaskCompletionSource NewPromise() => new(TaskCreationOptions.RunContinuationsAsynchronously);
}
