namespace Zor.Client;

/// <summary>The own player's plate in the corner.</summary>
public sealed class PlayerHud
{
    const float Width = 260, LowHeight = 68, HighHeight = 93;

    /// <summary>Static, since the layout needs the height without a plate at hand.</summary>
    public static bool SecondRow { get; private set; }

    public static float Height => SecondRow ? HighHeight : LowHeight;

    public static Rect Bounds(Rect safe) => new(safe.X + 2, safe.Y + 2, Width, Height);

    /// <summary>The VIP badge stands beside it.</summary>
    public static Rect NamePlateRect(Rect safe)
    {
        var bounds = Bounds(safe);
        return new Rect(bounds.X + 6, bounds.Y + 5, bounds.Width - 12, 24);
    }
}
