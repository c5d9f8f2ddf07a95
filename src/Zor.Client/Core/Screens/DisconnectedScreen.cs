namespace Zor.Client;

/// <summary>Why the session ended.</summary>
public sealed class DisconnectedScreen
{
    public bool TakeAcknowledge() => false;

    public void Draw(string message)
    {
    }
}
