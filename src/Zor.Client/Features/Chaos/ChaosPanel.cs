namespace Zor.Client;

/// <summary>The window of the chaos void.</summary>
public sealed class ChaosPanel : IPanel
{
    public string Name => "chaos";
    public bool Visible { get; private set; }

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
