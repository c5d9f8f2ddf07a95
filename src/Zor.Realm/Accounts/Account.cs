namespace Zor.Realm;

/// <summary>Who may sign in. What the account has paid for is in its <see cref="Purse"/>.</summary>
sealed record Account(long Id, string Username, byte[] Salt, byte[] PasswordHash, bool Banned);
