namespace Zor.Client;

/// <summary>The own player's plate in the corner.</summary>
public sealed class PlayerHud
{
    /// <summary>A second row shows while there is something to tell in it; all that lies below moves down then.</summary>
    public static bool SecondRow { get; set; }

    public static float Height => SecondRow ? 93 : 68;

    public static Rect NamePlateRect(Rect safe) => new(safe.X + 8, safe.Y + 7, 248, 24);
}
