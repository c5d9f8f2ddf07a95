using System.Globalization;

namespace Zor.Client;

/// <summary>
/// The remembered login. Its token lies in the platform's protected store, which may take its time or ask the player for a
/// password first: so a worker does one thing after the other, and nobody else waits for it.
/// </summary>
sealed class SavedLogin
{
    const string UserKey = "zor.login.user", RememberKey = "zor.login.remember";

    // Credentials: these lie in the protected store with the user's name. On Windows each data folder has its own, elsewhere all games share one.
    const string TokenKey = "zor.login.token", ExpiryKey = "zor.login.expires";

    /// <summary>A token about to expire would fail on its way.</summary>
    const long LeastTokenSeconds = 60;

    Task _last = Task.CompletedTask;

    /// <summary>What this game has put into the store or found there. The worker's.</summary>
    string? _token;

    /// <summary>Stays remembered without the token, and whatever another game saves meanwhile.</summary>
    public string User { get; private set; } = Preferences.GetString(UserKey);

    public bool Wanted { get; private set; } = Preferences.GetInt(RememberKey) == 1;

    public void Save(string user, string token, long expiresUnix)
    {
        (User, Wanted) = (user, true);
        Preferences.SetString(UserKey, user);
        Preferences.SetInt(RememberKey, 1);
        _last = After(() =>
        {
            SecretStore.Set(UserKey, user);
            SecretStore.Set(TokenKey, _token = token);
            SecretStore.Set(ExpiryKey, expiresUnix.ToString(CultureInfo.InvariantCulture));
            return true;
        });
    }

    /// <summary>Another game's login stays, and is offered at the next start.</summary>
    public void Forget(bool wanted)
    {
        Preferences.Refresh();
        if (wanted != Wanted && Preferences.GetString(UserKey) == User) Preferences.SetInt(RememberKey, wanted ? 1 : 0);
        Wanted = wanted;
        _last = After(() =>
        {
            if (_token == null || SecretStore.Get(TokenKey) != _token) return false;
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
        {
            _token = (SecretStore.Get(UserKey) ?? user) == user ? SecretStore.Get(TokenKey) : null;
            return long.TryParse(SecretStore.Get(ExpiryKey), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var expires)
                && Clock.UnixNow + LeastTokenSeconds < expires && _token is { Length: > 0 }
                    ? _token
                    : null;
        });
        _last = answer;
        return answer;
    }

    Task<T> After<T>(Func<T> work) => _last.ContinueWith(_ => work(), TaskScheduler.Default);
}
