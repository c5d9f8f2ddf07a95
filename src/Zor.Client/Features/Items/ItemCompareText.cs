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
        var gems = detail is { Found: true } found && GemDots.Drilled(found.Holes) > 0 ? found.EnhancePermille : 0;
        var numbers = slot.Kind switch
        {
            ItemKind.Weapon when ItemStatsText.Weapon(slot.Id) is { } weapon => Numbers(weapon, EnhancedItem.Stats(weapon, gems)),
            ItemKind.Armor when ItemStatsText.Armor(slot.Id) is { } armor => Numbers(armor, EnhancedItem.Stats(armor, gems)),
            _ => null,
        };
        return numbers == null ? null : new(numbers.Where(number => number.Value != 0).Select(number => KeyValuePair.Create(number.Label, number.Value)));
    }

    static (string Label, int Value)[] Numbers(WeaponDefinition weapon, EquipmentStats stats) =>
    [
        (Loc.T("Sát thương thấp nhất"), weapon.MinAttack + stats.WeaponAttackBonus),
        (Loc.T("Sát thương cao nhất"), weapon.MaxAttack + stats.WeaponAttackBonus),
        (Loc.T("Sát thương phép thấp nhất"), weapon.MagicMinDamage + stats.WeaponMagicAttack - weapon.MagicMaxDamage),
        (Loc.T("Sát thương phép cao nhất"), stats.WeaponMagicAttack),
        .. ItemStatsText.WeaponBonuses(stats),
    ];

    static (string Label, int Value)[] Numbers(ItemDefinition armor, EquipmentStats stats) =>
    [
        (Loc.T("Phòng thủ"), stats.Defense),
        .. ItemStatsText.ArmorBonuses(stats),
        (Loc.T("Sát thương vật lý (‰)"), (int)Math.Round(armor.PhysicalDamagePercent * 10)),
        (Loc.T("Sát thương phép (‰)"), (int)Math.Round(armor.MagicDamagePercent * 10)),
    ];
}
