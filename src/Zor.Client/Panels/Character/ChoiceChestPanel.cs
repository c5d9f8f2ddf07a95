namespace Zor.Client;

/// <summary>The window in which one item of a chest is chosen.</summary>
public sealed class ChoiceChestPanel : IPanel, ISessionScoped
{
    public string Name => "choice chest";
    public bool Visible { get; private set; }

    public void ResetForNewSession() => Close();
    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
