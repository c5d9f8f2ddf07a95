using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// A whole realm in one process: the account service and the game server, both on loopback only.
/// This is the one entry for the program and for tests.
/// </summary>
public sealed class RealmHost : IAsyncDisposable
{
    readonly RealmState _realm;
    readonly AccountService _accounts;

    RealmHost(RealmState realm, AccountService accounts)
    {
        _realm = realm;
        _accounts = accounts;
    }

    /// <summary>The base address of the account service, through which a client finds everything else.</summary>
    public string AccountUrl => _accounts.Url;

    public int GamePort => _realm.Game.Port;

    /// <summary>How long a tick of the world takes of late; there are twenty a second.</summary>
    public double TickMilliseconds => _realm.Game.TickMilliseconds;

    public RealmSwitches Switches => _realm.Options.Switches;

    /// <summary>Starts both services; a file of the content that does not read is an error here and not later.</summary>
    public static RealmHost Start(RealmOptions options)
    {
        Directory.CreateDirectory(options.DataFolder);
        var secret = TicketSecret.LoadOrCreate(options.DataFolder);
        var content = new RealmContent(options);
        var stores = new Stores(options, secret);
        var game = new GameServer(options, content, stores, secret);
        var realm = new RealmState(
            options, content, new ContentFiles(options.ContentFolder), stores.Accounts, stores.Characters, game, secret);
        game.Start();
        try
        {
            return new RealmHost(realm, AccountService.Start(realm));
        }
        catch
        {
            game.Dispose();
            throw;
        }
    }

    /// <summary>Ends a character's session as the server would.</summary>
    public void Kick(long characterId, DisconnectReason reason) => _realm.Game.Kick(characterId, reason);

    /// <summary>Cuts a character's connection without a word.</summary>
    public void Drop(long characterId) => _realm.Game.Disturb(characterId, drop: true);

    /// <summary>Sends a character's client a message that ends in the middle.</summary>
    public void SendBroken(long characterId) => _realm.Game.Disturb(characterId, drop: false);

    public async ValueTask DisposeAsync()
    {
        await _accounts.DisposeAsync();
        _realm.Game.Dispose();
    }
}

/// <summary>What the account service's endpoints work with.</summary>
sealed record RealmState(
    RealmOptions Options,
    RealmContent Content,
    ContentFiles Files,
    AccountStore Accounts,
    CharacterStore Characters,
    GameServer Game,
    byte[] TicketSecret);
