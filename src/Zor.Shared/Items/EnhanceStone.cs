namespace Zor.Shared;

public enum StoneUse : byte
{
    Drill = 0,
    Inlay = 1,
}

/// <summary>A stone that drills a hole or sets a gem into one. The chances are percents and sum to 100.</summary>
public sealed record EnhanceStone(
    string Key, StoneUse Use, int HolesFrom, int HolesTo, int ChanceChipped, int ChanceSuccess, int ChanceFlash)
{
    public bool Fits(int hole) => hole >= HolesFrom && hole <= HolesTo;

    /// <summary>The grade that an inlay comes out at.</summary>
    /// <param name="roll">1 to 100.</param>
    public sbyte LevelFor(int roll) => roll <= ChanceChipped ? GemLevel.Chipped
        : roll <= ChanceChipped + ChanceSuccess ? GemLevel.Success
        : GemLevel.Flash;
}
