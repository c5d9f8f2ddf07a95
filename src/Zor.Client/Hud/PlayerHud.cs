namespace Zor.Client;

/// <summary>The own player's plate in the corner.</summary>
public sealed class PlayerHud
{
    public float Height => SecondRow ? 93 : 68;

    public bool SecondRow { get; private set; }

    public Rect NamePlateRect(Rect safe) => new(safe.X + 8, safe.Y + 7, 248, 24);
}
