/*
 * Keeps the accounts in a dictionary in memory, filled from the database once at construction, and
 * turns them into login tokens and back. A registration goes to the database first, which decides
 * whether the name is free, and only then into the dictionary; lookups by name or id read the
 * dictionary alone, under one lock. A token carries the account id and its expiry, signed with a
 * secret kept in the database, so checking one needs no stored session, only an account that is
 * still known.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The accounts, and their login tokens, which are signed and need no store.</summary>
sealed class AccountStore
{
    const string TokenVersion = "login1";
    const int HashIterations = 100_000;

    /// <summary>A game may run for days, and needs its login to come back after a lost line.</summary>
    static readonly TimeSpan ShortLogin = TimeSpan.FromDays(7);
    static readonly TimeSpan LongLogin = TimeSpan.FromDays(30);

    readonly RealmDatabase _database;
    readonly byte[] _secret;
    /// <summary>
    /// Guards _accounts alone. Hashing and database work happen outside it, so a slow registration
    /// does not hold up lookups.
    /// </summary>
    readonly Lock _lock = new();
    readonly Dictionary<long, Account> _accounts;

    public AccountStore(RealmDatabase database)
    {
        _database = database;
        _secret = database.Transact(SecretOf);
        _accounts = database.Transact(Load).ToDictionary(account => account.Id);
    }

    /// <summary>Null when the name is taken. Names differ by more than their letter case.</summary>
    public Account? Register(string username, string password)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        var hash = Hash(password, salt);
        // On a conflict the insert returns no row and Ask yields 0, which the next check reads as
        // a taken name.
        var id = _database.Transact(connection => connection.Ask<long>(
            "INSERT INTO accounts (username, salt, password_hash) VALUES ($1, $2, $3) ON CONFLICT DO NOTHING RETURNING id",
            username, salt, hash));
        if (id == 0) return null;
        var account = new Account(id, username, salt, hash, Banned: false);
        lock (_lock)
            _accounts.Add(id, account);
        return account;
    }

    public Account? Find(string username)
    {
        lock (_lock)
            return _accounts.Values.FirstOrDefault(account => account.Username.Equals(username, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>An unknown name takes as long as a wrong password.</summary>
    public static bool IsPasswordOf([NotNullWhen(true)] Account? account, string password) =>
        CryptographicOperations.FixedTimeEquals(Hash(password, account?.Salt ?? new byte[16]), account?.PasswordHash ?? []);

    public LoginResponseDto IssueToken(Account account, bool remember)
    {
        // Unix seconds: a plain login adds 604,800 (7 days), a remembered one 2,592,000 (30 days).
        var expires = GameTicket.UtcNow + (long)(remember ? LongLogin : ShortLogin).TotalSeconds;
        var token = SignedToken.Encode(
            TokenVersion, string.Create(CultureInfo.InvariantCulture, $"{account.Id}|{expires}"), _secret);
        return new LoginResponseDto(account.Id, account.Username, token, expires);
    }

    public bool TryByToken(string? token, [NotNullWhen(true)] out Account? account)
    {
        account = null;
        // The signature is checked before the payload is split, so the parsing below meets only
        // text that IssueToken wrote, such as "42|1700000000".
        if (SignedToken.Decode(token, TokenVersion, _secret, out var payload) != TicketValidation.Valid) return false;
        var fields = payload!.Split('|');
        // A token whose expiry equals the current second is already refused.
        if (long.Parse(fields[1], CultureInfo.InvariantCulture) <= GameTicket.UtcNow) return false;
        // A banned account is still returned; the caller has to look at Banned.
        account = ById(long.Parse(fields[0], CultureInfo.InvariantCulture));
        return account != null;
    }

    public Account? ById(long id)
    {
        lock (_lock)
            return _accounts.GetValueOrDefault(id);
    }

    /// <summary>What signs the login tokens: made at random once, so that a remembered login outlives the realm's restart.</summary>
    static byte[] SecretOf(SqliteConnection connection)
    {
        // Once a secret is stored the insert does nothing, and the select reads the first one
        // back.
        connection.Run("INSERT INTO secrets VALUES ('login', $1) ON CONFLICT DO NOTHING", RandomNumberGenerator.GetBytes(32));
        return connection.Ask<byte[]>("SELECT value FROM secrets WHERE name = 'login'")!;
    }

    static List<Account> Load(SqliteConnection connection)
    {
        using var command = connection.Command("SELECT id, username, salt, password_hash, banned FROM accounts");
        using var rows = command.ExecuteReader();
        var accounts = new List<Account>();
        while (rows.Read())
            accounts.Add(new Account(
                rows.GetInt64(0), rows.GetString(1), rows.GetFieldValue<byte[]>(2), rows.GetFieldValue<byte[]>(3), rows.GetBoolean(4)));
        return accounts;
    }

    /// <summary>
    /// The iteration count is not stored with the account, so changing it, the algorithm or the
    /// length makes existing password hashes stop matching.
    /// </summary>
    static byte[] Hash(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, HashIterations, HashAlgorithmName.SHA256, 32);
}
