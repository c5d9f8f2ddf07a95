namespace Zor.Client;

public sealed partial class ZorClient
{
    UiRoot? _canvases;

    void BuildCanvases() => _canvases = new UiRoot(ImguiOwnsPoint);

    void TickCanvases() => _canvases?.Tick();

    public void LateFrameTick()
    {
    }

    bool ImguiOwnsPoint(Vector2 point) =>
        _flow.Screen == AppScreen.Playing
        && (_panels.AnyMenuOpen || _panels.ContainsMouse(point) || _notices.BoxBounds.Contains(point)
            || _notices.ButtonBounds(ChatArea).Contains(point) || _chatPanel.ContainsMouse(point));

    /// <summary>The pointer is over the interface, so its click doesn't reach the world.</summary>
    bool PointerOverPanel
    {
        get
        {
            var point = ToGuiPoint(ZorInput.PointerPosition);
            return ImguiOwnsPoint(point) || CanvasPointer.OverUi || ItemInfoPopup.LayerRect.Contains(point)
                || ReviveDialogRect.Contains(point) || PointerOverTracker(point) || PointerOverMount(point) || PointerOverWarEnter(point)
                || PointerOverRenamePrompt(point);
        }
    }
}
