namespace Zor.Client;

/// <summary>A new account.</summary>
public sealed class RegisterScreen
{
    public string Username { get; private set; } = "";
    public string Password { get; private set; } = "";
    public bool Busy { get; set; }

    public void Reset() => (Username, Password, Busy) = ("", "", false);

    public bool TakeSubmit() => false;
    public bool TakeCancel() => false;

    public void Draw(string message)
    {
    }
}
