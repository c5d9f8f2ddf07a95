namespace Zor.Shared;

public enum MagicElement : byte
{
    /// <summary>No element in particular; where a resistance is asked for, the weakest of the five.</summary>
    All = 0,
    Sanctity = 1,
    Umbra = 2,
    Water = 3,
    Fire = 4,
    Soil = 5,
}

/// <summary>The names under which skills and effects speak of the elements.</summary>
public static class MagicElements
{
    static readonly string?[] HarmTypes = [null, "Holy", "Shadow", "Ice", "Fire", "Nature"];
    static readonly string?[] ResistStats = WithSuffix("Resist");
    static readonly string?[] TakenStats = WithSuffix("Taken");
    static readonly string?[] DealtStats = WithSuffix("Dealt");

    public static MagicElement FromHarmType(string? name) =>
        name is null ? MagicElement.All : (MagicElement)Math.Max(0, Array.IndexOf(HarmTypes, name));

    public static string? ResistStat(MagicElement element) => At(ResistStats, element);

    public static string? TakenStat(MagicElement element) => At(TakenStats, element);

    public static string? DealtStat(MagicElement element) => At(DealtStats, element);

    static string? At(string?[] names, MagicElement element) =>
        (int)element < names.Length ? names[(int)element] : null;

    static string?[] WithSuffix(string suffix) => [.. HarmTypes.Select(name => name is null ? null : name + suffix)];
}
