namespace Zor.Client;

/// <summary>Signing in, or confirming the remembered account.</summary>
public sealed class LoginScreen
{
    public string Username { get; private set; } = "";
    public string Password { get; private set; } = "";
    public bool Remember { get; set; }

    /// <summary>The remembered account on offer; empty for none.</summary>
    public string SavedAccount { get; set; } = "";
    public string ServerName { get; set; } = "";
    public bool Busy { get; set; }

    public void Prefill(string? username, string? password) => (Username, Password) = (username ?? "", password ?? "");

    public bool TakeSubmit() => false;
    public bool TakeRegisterRequest() => false;
    public bool TakeChangeServer() => false;
    public bool TakeConfirmSaved() => false;
    public bool TakeSwitchAccount() => false;

    public void Draw(string message)
    {
    }
}
