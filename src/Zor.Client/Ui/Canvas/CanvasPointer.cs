namespace Zor.Client;

/// <summary>Clicks on canvas elements don't reach the world.</summary>
public static class CanvasPointer
{
    /// <summary>The mouse or any finger is on a canvas element, or has just pressed one that is gone by now.</summary>
    public static bool OverUi
    {
        get
        {
            if (Device.ButtonDown(0) && !Device.PressedWorld(0)) return true;
            foreach (var touch in Device.Touches)
                if (CanvasRoot.IsOver(touch.Id)) return true;
            return CanvasRoot.IsOver(CanvasEvents.Mouse);
        }
    }
}
