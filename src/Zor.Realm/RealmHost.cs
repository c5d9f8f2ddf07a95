using System.Security.Cryptography;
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
    readonly RealmDatabase _database;

    RealmHost(RealmState realm, AccountService accounts, RealmDatabase database)
    {
        _realm = realm;
        _accounts = accounts;
        _database = database;
    }

    /// <summary>The base address of the account service, through which a client finds everything else.</summary>
    public string AccountUrl => _accounts.Url;

    public int GamePort => _realm.Game.Port;

    /// <summary>How long a tick of the world takes of late; there are twenty a second.</summary>
    public double TickMilliseconds => _realm.Game.TickMilliseconds;

    public RealmSwitches Switches => _realm.Options.Switches;

    /// <summary>Starts both services; a file that does not read, of the content or of the data, is an error here and not later.</summary>
    public static RealmHost Start(RealmOptions options)
    {
        Directory.CreateDirectory(options.DataFolder);
        var content = new RealmContent(options);
        var database = new RealmDatabase(options.DataFolder);
        GameServer? game = null;
        try
        {
            // Tickets are good for this run only: a used one must not open a session again after a restart.
            var ticketSecret = RandomNumberGenerator.GetBytes(32);
            var accounts = new AccountStore(database);
            game = new GameServer(options, content, new Stores(database, accounts, options.Log), ticketSecret);
            var realm = new RealmState(options, content, new ContentFiles(options.ContentFolder), accounts, game, ticketSecret);
            game.Start();
            return new RealmHost(realm, AccountService.Start(realm), database);
        }
        catch
        {
            game?.Dispose();
            database.Dispose();
            throw;
        }
    }

    /// <summary>Whether the character stands in the world, with or without a connection.</summary>
    public bool IsOnline(long characterId) => _realm.Game.IsOnline(characterId);

    /// <summary>Ends a character's session as the server would.</summary>
    public void Kick(long characterId, DisconnectReason reason) => _realm.Game.Kick(characterId, reason);

    /// <summary>Cuts a character's connection without a word.</summary>
    public void Drop(long characterId) => _realm.Game.Disturb(characterId, drop: true);

    /// <summary>Sends a character's client a message that ends in the middle.</summary>
    public void SendBroken(long characterId) => _realm.Game.Disturb(characterId, drop: false);

    /// <summary>Saves the world first: a stranger's request that never ends can hold up the rest.</summary>
    public async ValueTask DisposeAsync()
    {
        _realm.Game.Dispose();
        await _accounts.DisposeAsync();
        _database.Dispose();
    }
}

/// <summary>What the account service's endpoints work with.</summary>
sealed record RealmState(
    RealmOptions Options,
    RealmContent Content,
    ContentFiles Files,
    AccountStore Accounts,
    GameServer Game,
    byte[] TicketSecret);
