/*
 * Holds one resistance per element and scales them under effects. Lowest is the answer where no
 * single element is meant, and CombatStats.MagicResist relies on it.
 */
namespace Zor.Shared;

public readonly record struct MagicResistances(int Sanctity, int Umbra, int Water, int Fire, int Soil)
{
    public static readonly MagicResistances None;

    public int Lowest => Math.Min(Math.Min(Math.Min(Sanctity, Umbra), Math.Min(Water, Fire)), Soil);

    public static MagicResistances Uniform(int value) => new(value, value, value, value, value);

    /// <summary>
    /// All, and values outside the enum, fall through to the lowest of the five.
    /// </summary>
    public int Of(MagicElement element) => element switch
    {
        MagicElement.Sanctity => Sanctity,
        MagicElement.Umbra => Umbra,
        MagicElement.Water => Water,
        MagicElement.Fire => Fire,
        MagicElement.Soil => Soil,
        _ => Lowest,
    };

    public MagicResistances Add(MagicResistances other) => new(
        Sanctity + other.Sanctity, Umbra + other.Umbra, Water + other.Water, Fire + other.Fire, Soil + other.Soil);

    public MagicResistances Scaled(StatScale scale) => new(
        scale.Apply(Sanctity), scale.Apply(Umbra), scale.Apply(Water), scale.Apply(Fire), scale.Apply(Soil));

    /// <summary>First what lies on all magic resistance, then what lies on each element; rounded both times.</summary>
    public MagicResistances Scaled(StatLookup lookup)
    {
        // The rounded result of the common scale feeds the element scales, so merging both into
        // one factor could change the outcome.
        var all = Scaled(lookup("MagicResist"));
        return new(
            Of(MagicElement.Sanctity).Apply(all.Sanctity),
            Of(MagicElement.Umbra).Apply(all.Umbra),
            Of(MagicElement.Water).Apply(all.Water),
            Of(MagicElement.Fire).Apply(all.Fire),
            Of(MagicElement.Soil).Apply(all.Soil));

        // ResistStat returns null for All, so the null-forgiving mark holds only because the five
        // named elements are passed. This local function hides the method of the same name.
        StatScale Of(MagicElement element) => lookup(MagicElements.ResistStat(element)!);
    }
}
