/*
 * Carries six integer attributes as one immutable value, with operations that give back new
 * values. The plus operator adds field by field in plain int arithmetic, without the saturation
 * CombatMath.Sum applies. Modified asks the lookup for one scale per attribute, and returns the
 * value as it is when no lookup is given.
 */
namespace Zor.Shared;

public readonly record struct Attributes(int Strength, int Agility, int Stamina, int Intellect, int Spirit, int Lucky)
{
    /// <summary>
    /// Left at its default, so all six fields are 0 and adding it changes nothing.
    /// </summary>
    public static readonly Attributes Zero;

    public static Attributes operator +(Attributes a, Attributes b) => new(
        a.Strength + b.Strength, a.Agility + b.Agility, a.Stamina + b.Stamina,
        a.Intellect + b.Intellect, a.Spirit + b.Spirit, a.Lucky + b.Lucky);

    /// <summary>Effects call two of the attributes by other names: "Intelligence" and "Luck".</summary>
    public Attributes Modified(StatLookup? lookup) => lookup is null ? this : new(
        lookup("Strength").Apply(Strength),
        lookup("Agility").Apply(Agility),
        lookup("Stamina").Apply(Stamina),
        lookup("Intelligence").Apply(Intellect),
        lookup("Spirit").Apply(Spirit),
        lookup("Luck").Apply(Lucky));

    public override int GetHashCode()
    {
        // Large attributes overflow in the multiplications; the hash must wrap there and not throw
        // in a checked build.
        unchecked
        {
            var hash = Strength;
            hash = hash * 397 ^ Agility;
            hash = hash * 397 ^ Stamina;
            hash = hash * 397 ^ Intellect;
            hash = hash * 397 ^ Spirit;
            return hash * 397 ^ Lucky;
        }
    }

    public override string ToString() =>
        $"STR {Strength} AGI {Agility} STA {Stamina} INT {Intellect} SPI {Spirit} LUK {Lucky}";
}
