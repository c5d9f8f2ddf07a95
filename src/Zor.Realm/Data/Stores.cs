namespace Zor.Realm;

/// <summary>
/// All that the world keeps between two runs. What has changed together is written together: a save takes everything as it is
/// at one moment, and a thread of its own writes it in one transaction.
/// </summary>
sealed class Stores(RealmDatabase database, AccountStore accounts, Action<string> log)
{
    readonly SaveBatch _batch = new();
    Task _writing = Task.CompletedTask;
    TaskCompletionSource<bool> _next = NewPromise();
    volatile string _problem = "";

    public AccountStore Accounts => accounts;
    public CharacterStore Characters { get; } = new(database);
    public GuildStore Guilds { get; } = new(database);
    public PurseStore Purses { get; } = new(database);

    /// <summary>Why the last save has failed; empty while saving works.</summary>
    public string Problem => _problem;

    /// <summary>Whether everything up to now has come into the file, as soon as that is known.</summary>
    public Task<bool> NextSave => _next.Task;

    /// <summary>False while the last save is still being written: the next one then waits, and takes in what happens meanwhile.</summary>
    public bool CanSave => _writing.IsCompleted;

    /// <summary>Takes everything as it is now. The writing goes on without the caller; what fails is in the next save again.</summary>
    public void Save()
    {
        Fill();
        var tried = _next;
        _next = NewPromise();
        _writing = Task.Run(() => tried.SetResult(TryWrite()));
    }

    /// <summary>The last save. However slow the disk is, it is waited for: only one that refuses costs what was played.</summary>
    public void Close()
    {
        _writing.Wait();
        Fill();
        _next.SetResult(TryWrite());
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
        catch (Exception e)
        {
            // Whatever keeps a save from the file, the next one tries again. It is logged once, and not at every try.
            if (_problem != e.Message) log($"{database.Path} can't be written: {e.Message}");
            _problem = e.Message;
            return false;
        }
    }

    static TaskCompletionSource<bool> NewPromise() => new(TaskCreationOptions.RunContinuationsAsynchronously);
}
