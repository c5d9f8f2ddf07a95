namespace Zor.Client;

/// <summary>A window or popup menu of the playing screen, registered with the <see cref="PanelStack"/>.</summary>
public interface IPanel
{
    string Name { get; }
    bool Visible { get; }

    /// <summary>The window that the player can move; none where the place is fixed.</summary>
    UiWindow? Window => null;
    void Close();

    /// <summary>True when there was a question or an item's menu to put away; otherwise Escape closes the panel.</summary>
    bool KeyEscape() => false;

    /// <summary>The point is in the panel's own GUI coordinates.</summary>
    bool ContainsMouse(Vector2 mouse);
    void Draw();
}

/// <summary>A panel whose frame touch zoom magnifies.</summary>
public interface IFramedPanel : IPanel
{
    Rect Bounds { get; }
}

/// <summary>A panel that chooses its own place when it is magnified.</summary>
public interface IAnchoredZoom : IFramedPanel
{
    bool TryZoom(out Rect to, out float scale);
}
