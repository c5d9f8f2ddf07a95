namespace Zor.Client;

/// <summary>The window of the class-change card.</summary>
public sealed class ClassChangePanel : IPanel, ISessionScoped
{
    public string Name => "class change";
    public bool Visible { get; private set; }
    public bool Waiting { get; set; }
    public string Message { get; set; } = "";

    public void ResetForNewSession() => Close();
    public void Close() => (Visible, Waiting, Message) = (false, false, "");
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
