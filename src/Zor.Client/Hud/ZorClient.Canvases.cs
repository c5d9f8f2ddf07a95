namespace Zor.Client;

public sealed partial class ZorClient
{
    WorldTextLayer? _worldText;

    /// <summary>Clicks on the immediate-mode GUI must not reach the canvases below it.</summary>
    void BuildCanvases()
    {
        CanvasRoot.Arbiter = screen => ImguiOwnsPoint(UiScale.ToGui(screen));
        _worldText = new WorldTextLayer(new CanvasRoot("Canvas WorldText", 0));
    }

    void TickCanvases()
    {
        foreach (var canvas in CanvasRoot.All) canvas.ScaleFactor = UiScale.Factor;
    }

    /// <summary>The canvas HUD and the labels of the world show.</summary>
    bool HudShowing => _flow.Screen == AppScreen.Playing && _world != null && _camera != null && !ClearDataDialog.IsOpen;

    /// <summary>After every frame: places what is written over the world, now that camera and bodies stand still.</summary>
    public void LateFrameTick()
    {
        if (_worldText == null || _minimizedNoDraw) return;
        _worldText.SetVisible(HudShowing);
        if (!HudShowing)
        {
            _nameplates.Clear();
            return;
        }

        _worldText.Begin();
        DrawGroundLoot(_worldText.Base);
        DrawNameplates(_worldText.Base);
        _worldText.End();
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
            return ImguiOwnsPoint(point) || CanvasRoot.IsOver(CanvasEvents.Mouse) || ItemInfoPopup.LayerRect.Contains(point)
                || ReviveDialogRect.Contains(point) || PointerOverTracker(point) || PointerOverMount(point) || PointerOverWarEnter(point)
                || PointerOverRenamePrompt(point);
        }
    }
}
