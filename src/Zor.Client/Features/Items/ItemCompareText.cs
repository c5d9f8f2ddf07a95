using System.Globalization;

namespace Zor.Client;

/// <summary>By how much an item is better or worse in one number; never 0.</summary>
public readonly record struct StatDelta(string Label, int Delta);

/// <summary>What would change if an item were put on.</summary>
public static class ItemCompareText
{
    /// <summary>Empty for items of two kinds and for those that nobody wears.</summary>
    /// <param name="candidateDetail">Missing details count as an item without gems.</param>
    public static List<StatDelta> Compare(SlotView candidate, ItemDetailPacket? candidateDetail, SlotView worn, ItemDetailPacket? wornDetail)
    {
        var deltas = new List<StatDelta>();
        if (candidate.Kind != worn.Kind || Stats(candidate, candidateDetail) is not { } mine || Stats(worn, wornDetail) is not { } theirs) return deltas;
        foreach (var (label, value) in mine) Add(label, value - theirs.GetValueOrDefault(label));
        foreach (var (label, value) in theirs)
            if (!mine.ContainsKey(label)) Add(label, -value);
        return deltas;

        void Add(string label, int delta)
        {
            if (delta != 0) deltas.Add(new(label, delta));
        }
    }

    /// <summary>Names the set that putting the item on would complete or break.</summary>
    public static string? SetLine(SetCatalog sets, IReadOnlyList<WornPiece> worn, SlotView candidate, bool candidateBroken, out bool gain)
    {
        gain = false;
        var piece = SetText.PieceOf(candidate, candidateBroken);
        return piece.SlotKey == null ? null : SetText.ChangeLine(sets, worn, piece, out gain);
    }

    public static string Signed(int delta) => (delta > 0 ? "+" : "−") + Math.Abs((long)delta).ToString(CultureInfo.InvariantCulture);

    /// <summary>The numbers with what the gems add, without zeros, in the order in which they are listed.</summary>
    static OrderedDictionary<string, int>? Stats(SlotView slot, ItemDetailPacket? detail)
    {
        var raise = detail is { Found: true, EnhancePermille: > 0 } found && GemDots.Drilled(found.Holes) > 0 ? found.EnhancePermille / 1000.0 : 0;
        return slot.Kind switch
        {
            ItemKind.Weapon when ItemStatsText.Weapon(slot.Id) is { } weapon => Stats(weapon, raise),
            ItemKind.Armor when ItemStatsText.Armor(slot.Id) is { } armor => Stats(armor, raise),
            _ => null,
        };
    }

    static OrderedDictionary<string, int> Stats(WeaponDefinition weapon, double raise)
    {
        var stats = new OrderedDictionary<string, int>();
        var bonus = AttackBonus(weapon.MinAttack, weapon.MaxAttack, raise);
        Store(stats, Loc.T("Sát thương thấp nhất"), weapon.MinAttack + bonus);
        Store(stats, Loc.T("Sát thương cao nhất"), weapon.MaxAttack + bonus);
        if (weapon.MagicMaxDamage > 0)
        {
            bonus = AttackBonus(weapon.MagicMinDamage, weapon.MagicMaxDamage, raise);
            Store(stats, Loc.T("Sát thương phép thấp nhất"), weapon.MagicMinDamage + bonus);
            Store(stats, Loc.T("Sát thương phép cao nhất"), weapon.MagicMaxDamage + bonus);
        }

        Raise(stats, ItemStatsText.Bonuses(weapon), raise);
        return stats;
    }

    static OrderedDictionary<string, int> Stats(ItemDefinition armor, double raise)
    {
        var stats = new OrderedDictionary<string, int>();
        Raise(stats, [(Loc.T("Phòng thủ"), armor.Defense), .. ItemStatsText.Bonuses(armor)], raise);
        Store(stats, Loc.T("Sát thương vật lý (‰)"), (int)Math.Round(armor.PhysicalDamagePercent * 10));
        Store(stats, Loc.T("Sát thương phép (‰)"), (int)Math.Round(armor.MagicDamagePercent * 10));
        return stats;
    }

    /// <summary>Gems raise both ends of an attack by the same part of their middle.</summary>
    static int AttackBonus(int min, int max, double raise) => (int)(raise * ((min + max) / 2));

    static void Raise(OrderedDictionary<string, int> stats, (string Label, int Value)[] bonuses, double raise)
    {
        foreach (var (label, value) in bonuses) Store(stats, label, value > 0 ? EnhanceMath.Apply(value, raise) : value);
    }

    static void Store(OrderedDictionary<string, int> stats, string label, int value)
    {
        if (value != 0) stats[label] = value;
    }
}
