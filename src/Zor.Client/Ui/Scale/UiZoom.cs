namespace Zor.Client;

/// <summary>
/// Magnifies a framed panel on touch screens, where it is small under a finger. The panel draws in its own coordinates,
/// and its frame appears on a larger rectangle inside the safe area.
/// </summary>
public static class UiZoom
{
    const float TouchScale = 1.5f, LeastScale = 1.01f, Margin = 12;

    static bool _active;
    static Rect _from, _to;
    static float _scale = 1;
    static Matrix3x2 _saved;

    /// <returns>Whether the frame is magnified at all.</returns>
    public static bool Fit(Rect bounds, out Rect to, out float scale)
    {
        (to, scale) = (bounds, 1);
        if (!TouchInput.Wanted || bounds.Width <= 0 || bounds.Height <= 0) return false;
        var room = UiScale.SafeArea.Grown(-Margin);
        var most = Math.Min(Math.Min(room.Width / bounds.Width, room.Height / bounds.Height), TouchScale);
        if (most < LeastScale) return false;
        scale = most;
        var size = bounds.Size * scale;
        var corner = Vector2.Min(bounds.Center - size / 2, room.Position + Vector2.Max(Vector2.Zero, room.Size - size));
        to = new Rect(Vector2.Max(corner, room.Position), size);
        return true;
    }

    /// <summary>For a question that is no panel; its matrix holds until <see cref="End"/>.</summary>
    public static void Begin(Rect box)
    {
        if (Fit(box, out var to, out var scale)) Begin(box, to, scale);
    }

    public static void Begin(Rect from, Rect to, float scale)
    {
        (_saved, _from, _to, _scale, _active) = (Gui.Matrix, from, to, scale, true);
        Gui.Matrix = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(to.Position - from.Position * scale) * _saved;
    }

    public static void End()
    {
        if (!_active) return;
        _active = false;
        Gui.Matrix = _saved;
    }

    /// <summary>Where a point of the panel being drawn appears on the screen.</summary>
    public static Vector2 ToScreen(Vector2 point) => _active ? _to.Position + (point - _from.Position) * _scale : point;

    public static Rect ToScreen(Rect rect) => _active ? new Rect(ToScreen(rect.Position), rect.Size * _scale) : rect;
}
