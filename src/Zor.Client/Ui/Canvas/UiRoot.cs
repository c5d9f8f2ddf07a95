namespace Zor.Client;

/// <summary>The canvases over the world, lowest first.</summary>
public enum UiLayer { WorldText, Hud, Panels, Menus, Overlay }

/// <summary>
/// The canvases of the playing screen, one for each layer. They are scaled as the windows are, so that sizes mean the same
/// in both, and a click goes to them only where no window lies above.
/// </summary>
public sealed class UiRoot
{
    const int OrderStep = 10;

    readonly CanvasRoot[] _canvases =
        [.. Enum.GetValues<UiLayer>().Select(layer => new CanvasRoot("Canvas " + layer, (int)layer * OrderStep))];

    /// <param name="windowsOwn">Whether a window, menu or notice owns a point in GUI units.</param>
    public UiRoot(Func<Vector2, bool> windowsOwn)
    {
        CanvasRoot.Arbiter = screen => windowsOwn(UiScale.ToGui(screen));
        UiText.AttachSystemFallbacks();
        Tick();
    }

    /// <summary>The parent for all elements of a layer.</summary>
    public Node Layer(UiLayer layer) => _canvases[(int)layer];

    /// <summary>Once a frame: follows the scale of the windows.</summary>
    public void Tick()
    {
        foreach (var canvas in _canvases) canvas.ScaleFactor = UiScale.Factor;
    }

    public void Destroy()
    {
        foreach (var canvas in _canvases) canvas.Destroy();
    }

    public void SetVisible(bool visible)
    {
        foreach (var canvas in _canvases) canvas.Enabled = visible;
    }
}
