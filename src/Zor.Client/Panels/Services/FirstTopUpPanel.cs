namespace Zor.Client;

/// <summary>The window of the one-time gift for the first top-up.</summary>
public sealed class FirstTopUpPanel : IPanel, ISessionScoped
{
    public string Name => "first top-up";
    public bool Visible { get; private set; }

    public void ResetForNewSession() => Close();
    public void Toggle() => Visible = !Visible;
    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
