namespace Zor.Client;

/// <summary>The window of the pets.</summary>
public sealed class PetPanel : IPanel
{
    public string Name => "pets";
    public bool Visible { get; private set; }

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
