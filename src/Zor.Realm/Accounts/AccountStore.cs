using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Security.Cryptography;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The accounts, in one file, and their login tokens, which are signed and need no store.</summary>
sealed class AccountStore
{
    const string TokenVersion = "login1";
    const int HashIterations = 100_000;
    static readonly TimeSpan ShortLogin = TimeSpan.FromHours(12);
    static readonly TimeSpan LongLogin = TimeSpan.FromDays(30);

    readonly string _path;
    readonly byte[] _secret;
    readonly Lock _lock = new();
    readonly List<Account> _accounts;

    public AccountStore(string dataFolder, byte[] secret)
    {
        _path = Path.Combine(dataFolder, "accounts.json");
        _secret = secret;
        _accounts = SafeFile.ReadJson<List<Account>>(_path) ?? [];
    }

    /// <summary>Null when the name is taken. Names differ by more than their letter case.</summary>
    public Account? Register(string username, string password)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        var hash = Hash(password, salt);
        lock (_lock)
        {
            if (Find(username) != null) return null;
            var account = new Account
            {
                Id = _accounts.Count + 1,
                Username = username,
                Salt = salt,
                PasswordHash = hash,
            };
            _accounts.Add(account);
            SaveLocked();
            return account;
        }
    }

    public Account? Login(string username, string password)
    {
        Account? account;
        lock (_lock)
            account = Find(username);

        // An unknown name takes as long as a wrong password.
        var hash = Hash(password, account?.Salt ?? new byte[16]);
        return account != null && CryptographicOperations.FixedTimeEquals(hash, account.PasswordHash) ? account : null;
    }

    public LoginResponseDto IssueToken(Account account, bool remember)
    {
        var expires = GameTicket.UtcNow + (long)(remember ? LongLogin : ShortLogin).TotalSeconds;
        var token = SignedToken.Encode(
            TokenVersion, string.Create(CultureInfo.InvariantCulture, $"{account.Id}|{expires}"), _secret);
        return new LoginResponseDto(account.Id, account.Username, token, expires);
    }

    public bool TryByToken(string? token, [NotNullWhen(true)] out Account? account)
    {
        account = null;
        if (SignedToken.Decode(token, TokenVersion, _secret, out var payload) != TicketValidation.Valid) return false;
        var fields = payload!.Split('|');
        if (long.Parse(fields[1], CultureInfo.InvariantCulture) <= GameTicket.UtcNow) return false;
        account = ById(long.Parse(fields[0], CultureInfo.InvariantCulture));
        return account != null;
    }

    public Account? ById(long id)
    {
        lock (_lock)
            return _accounts.Find(account => account.Id == id);
    }

    /// <summary>Changes an account and keeps the change.</summary>
    public void Update(Account account, Action<Account> change)
    {
        lock (_lock)
        {
            change(account);
            SaveLocked();
        }
    }

    Account? Find(string username) =>
        _accounts.Find(account => account.Username.Equals(username, StringComparison.OrdinalIgnoreCase));

    void SaveLocked() => SafeFile.Write(_path, SafeFile.ToJson(_accounts));

    static byte[] Hash(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, HashIterations, HashAlgorithmName.SHA256, 32);
}
