using System.Globalization;

namespace Zor.Client;

/// <summary>
/// The remembered login. Its token lies in the platform's protected store, which may take its time or ask the player for a
/// password first: so a worker does one thing after the other, and nobody else waits for it.
/// </summary>
sealed class SavedLogin
{
    const string UserKey = "zor.login.user", RememberKey = "zor.login.remember";

    // Credentials: these lie in the protected store, which all games of this machine share, with the user's name.
    const string TokenKey = "zor.login.token", ExpiryKey = "zor.login.expires";

    /// <summary>A token about to expire would fail on its way.</summary>
    const long LeastTokenSeconds = 60;

    Task _last = Task.CompletedTask;

    /// <summary>Stays remembered without the token.</summary>
    public static string User => Preferences.GetString(UserKey);

    public static bool Wanted => Preferences.GetInt(RememberKey) == 1;

    public void Save(string user, string token, long expiresUnix)
    {
        Preferences.SetString(UserKey, user);
        Preferences.SetInt(RememberKey, 1);
        _last = After(() =>
        {
            SecretStore.Set(UserKey, user);
            SecretStore.Set(TokenKey, token);
            SecretStore.Set(ExpiryKey, expiresUnix.ToString(CultureInfo.InvariantCulture));
            return true;
        });
    }

    public void Forget(bool wanted)
    {
        Preferences.SetInt(RememberKey, wanted ? 1 : 0);
        _last = After(() =>
        {
            SecretStore.Delete(TokenKey);
            SecretStore.Delete(ExpiryKey);
            return true;
        });
    }

    /// <summary>Null when there is none that still holds, or another game has stored another user's since.</summary>
    public Task<string?> Token()
    {
        var user = User;
        var answer = After(() =>
            SecretStore.Get(TokenKey) is { Length: > 0 } token
            && (SecretStore.Get(UserKey) ?? user) == user
            && long.TryParse(SecretStore.Get(ExpiryKey), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var expires)
            && Clock.UnixNow + LeastTokenSeconds < expires
                ? token
                : null);
        _last = answer;
        return answer;
    }

    Task<T> After<T>(Func<T> work) => _last.ContinueWith(_ => work(), TaskScheduler.Default);
}
