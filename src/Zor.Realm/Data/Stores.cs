namespace Zor.Realm;

/// <summary>All that the realm keeps between two runs.</summary>
sealed class Stores
{
    readonly SaveQueue _queue;

    public Stores(RealmOptions options, byte[] secret)
    {
        _queue = new SaveQueue(options.Log);
        Accounts = new AccountStore(options.DataFolder, secret);
        Characters = new CharacterStore(options.DataFolder, _queue);
        Guilds = new GuildStore(options.DataFolder, _queue);
    }

    public AccountStore Accounts { get; }
    public CharacterStore Characters { get; }
    public GuildStore Guilds { get; }

    /// <summary>Waits until everything is on the disk.</summary>
    public void Flush() => _queue.Flush();
}
