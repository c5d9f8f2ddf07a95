namespace Zor.Shared;

/// <summary>How many gems of each grade an item holds, four bits for each grade: enough to draw its border and its gems.</summary>
public static class GemPack
{
    const int MaxCount = 15;

    public static ushort Of(sbyte[]? holes)
    {
        if (holes is null) return 0;
        var chipped = 0;
        var success = 0;
        var flash = 0;
        foreach (var level in holes)
        {
            if (level == GemLevel.Chipped) chipped++;
            else if (level == GemLevel.Success) success++;
            else if (level == GemLevel.Flash) flash++;
        }

        return (ushort)(Math.Min(chipped, MaxCount) | Math.Min(success, MaxCount) << 4 | Math.Min(flash, MaxCount) << 8);
    }

    /// <summary>Holes with the gems that were counted, the best first.</summary>
    public static sbyte[] Holes(ushort pack) =>
    [
        .. Enumerable.Repeat(GemLevel.Flash, Flash(pack)), .. Enumerable.Repeat(GemLevel.Success, Success(pack)), .. Enumerable.Repeat(GemLevel.Chipped, Chipped(pack)),
    ];

    public static int Chipped(ushort pack) => pack & MaxCount;

    public static int Success(ushort pack) => pack >> 4 & MaxCount;

    public static int Flash(ushort pack) => pack >> 8 & MaxCount;
}
