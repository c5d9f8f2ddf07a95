namespace Zor.Client;

public sealed partial class ZorClient
{
    void BuildCanvases() => CanvasRoot.Arbiter = ImguiOwnsPoint;

    void TickCanvases()
    {
    }

    public void LateFrameTick()
    {
    }

    /// <summary>Clicks on this point belong to the immediate-mode GUI, not to the canvases.</summary>
    bool ImguiOwnsPoint(Vector2 point) => _panels.AnyMenuOpen || _panels.ContainsMouse(point) || _notices.BoxBounds.Contains(point);

    /// <summary>The pointer is over the interface, so the world doesn't see its click.</summary>
    bool PointerOverPanel => false;
}
