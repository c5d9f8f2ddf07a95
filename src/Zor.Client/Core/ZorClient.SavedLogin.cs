/*
 * Keeps a login between runs: the user name and the remember flag go to Preferences, the token and
 * its expiry to SecretStore. Reading back demands a token and a valid expiry together, so deleting
 * those two withdraws the login while the name survives.
 */
using System.Globalization;

namespace Zor.Client;

public sealed partial class ZorClient
{
    const string UserKey = "zor.login.user", RememberKey = "zor.login.remember";

    // Credentials: these lie in the platform's protected storage.
    const string TokenKey = "zor.login.token", ExpiryKey = "zor.login.expires";

    /// <summary>A token about to expire would fail on its way.</summary>
    const long LeastTokenSeconds = 60;

    static void SaveLogin(string? user, string? token, long expiresUnix)
    {
        Preferences.SetString(UserKey, user ?? "");
        SecretStore.Set(TokenKey, token ?? "");
        SecretStore.Set(ExpiryKey, expiresUnix.ToString(CultureInfo.InvariantCulture));
        Preferences.SetInt(RememberKey, 1);
    }

    static bool TryGetSavedLogin(out string user, out string token)
    {
        // The name is handed out even when the result is false, so a caller must look at the
        // result first.
        user = Preferences.GetString(UserKey);
        token = SecretStore.Get(TokenKey) ?? "";
        // A missing or unreadable expiry counts as no login, and so does one at most 60 seconds
        // away: at second 1000 an expiry of 1060 fails and 1061 passes.
        return token.Length > 0
            && long.TryParse(SecretStore.Get(ExpiryKey), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var expires)
            && DateTimeOffset.UtcNow.ToUnixTimeSeconds() + LeastTokenSeconds < expires;
    }

    /// <summary>The user name stays remembered.</summary>
    void ForgetSavedLogin()
    {
        _loginScreen.SavedAccount = "";
        SecretStore.Delete(TokenKey);
        SecretStore.Delete(ExpiryKey);
        Preferences.SetInt(RememberKey, _loginScreen.Remember ? 1 : 0);
    }

    void OfferSavedAccount()
    {
        var offered = _loginScreen.Remember && TryGetSavedLogin(out var user, out _) ? user : "";
        _loginScreen.SavedAccount = offered;
        if (offered.Length > 0) _loginScreen.Prefill(offered, "");
    }
}
