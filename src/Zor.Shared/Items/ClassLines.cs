namespace Zor.Shared;

/// <summary>The four lines of classes that an armour item or a set can be made for.</summary>
public static class ClassLines
{
    public static readonly IReadOnlyList<string> All = ["Warrior", "Mage", "Assassin", "Priest"];

    public static bool IsLine(string? key) => key is not null && All.Contains(key);

    /// <summary>The line of a base class, or none.</summary>
    public static string? For(string? baseClassKey) => baseClassKey switch
    {
        "Martial" => "Warrior",
        "FanMage" => "Mage",
        _ => IsLine(baseClassKey) ? baseClassKey : null,
    };
}
