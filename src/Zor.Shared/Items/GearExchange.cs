namespace Zor.Shared;

/// <summary>
/// What worn pieces become when their owner takes up another role: the piece of the same slot, level and quality that the new
/// role can use. A set's piece becomes a set's piece, and the second of several variants the second.
/// </summary>
public sealed class GearExchange(IdCatalog ids, ItemCatalog items, WeaponCatalog weapons, SetCatalog sets)
{
    /// <summary>The weapon itself where the role can hold it; none when the role has no equal.</summary>
    /// <param name="original">What the piece was before its first exchange, which it becomes again wherever it can; 0 when it never changed.</param>
    public WeaponDefinition? Match(WeaponDefinition weapon, RoleDefinition role, ushort original = 0)
    {
        if (role.CanHold(weapon.Type.Type)) return weapon;
        var equals = weapons.All.Where(other => other.NeedLevel == weapon.NeedLevel && other.Quality == weapon.Quality).ToLookup(other => other.Type.Type);
        return role.Weapons.SelectMany(type => equals[type]).FirstOrDefault(other => other.Id == original)
            ?? Twin(weapon, weapon.Type.Type, equals, role.Weapons);
    }

    /// <summary>
    /// The same for armour and jewellery. What everybody can wear changes only when it was made for the line of the former class.
    /// </summary>
    public ItemDefinition? Match(ItemDefinition piece, BaseClassId from, BaseClassId to, ushort original = 0)
    {
        var line = LineOf(to);
        var wearable = piece.Type.Allows(ids, to);
        if (wearable && (piece.ClassLine is null || line is null || piece.ClassLine != LineOf(from))) return piece;

        var equals = items.All.Where(other => other.Slot == piece.Slot && other.NeedLevel == piece.NeedLevel && other.Quality == piece.Quality).ToLookup(MakeOf);
        var make = MakeOf(piece);
        var suitable = equals.Select(group => group.Key)
            .Where(other => other.Type.Allows(ids, to) && (other.Line is null || line is null || other.Line == line))
            .OrderByDescending(other => other.OfSet == make.OfSet)
            .ThenByDescending(other => other.Line is null == make.Line is null)
            .ToList();
        return suitable.SelectMany(other => equals[other]).FirstOrDefault(other => other.Id == original)
            ?? Twin(piece, make, equals, suitable)
            ?? (wearable ? piece : null);
    }

    /// <summary>The piece that stands where this one does among its own kind, in the first of the wanted kinds that there is.</summary>
    static T? Twin<T, TMake>(T piece, TMake make, ILookup<TMake, T> equals, IEnumerable<TMake> wanted)
        where T : class
    {
        var twins = wanted.Select(each => equals[each].ToList()).FirstOrDefault(list => list.Count > 0);
        return twins?[Math.Min(equals[make].TakeWhile(other => other != piece).Count(), twins.Count - 1)];
    }

    string? LineOf(BaseClassId baseClass) => ClassLines.For(ids.BaseClasses.KeyOf(baseClass));

    Make MakeOf(ItemDefinition item) => new(item.Type, item.ClassLine, sets.SetOf(item.Key) is not null);

    readonly record struct Make(ArmorType Type, string? Line, bool OfSet);
}
