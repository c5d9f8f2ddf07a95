namespace Zor.Client;

/// <summary>Tells what the gems in an item's holes add, each grade by itself.</summary>
public static class EnhanceText
{
    /// <param name="Gem">The grade of the gems that add it; 0 for the heading.</param>
    public readonly record struct Line(string Text, sbyte Gem);

    /// <summary>By which part the gems raise an item. What neither chipped nor normal gems add is the sparkling ones'.</summary>
    public readonly record struct Split(ushort Total, double Chipped, double Success)
    {
        public static Split Of(ItemDetailPacket detail)
        {
            int total = detail.EnhancePermille, chipped = detail.ChippedPermille, success = detail.SuccessPermille;
            if (chipped + success > total)
            {
                chipped = Math.Min(chipped, total);
                success = total - chipped;
            }

            return new((ushort)total, chipped / 1000.0, success / 1000.0);
        }
    }

    /// <summary>What one number gains from each grade of gem.</summary>
    readonly record struct Bonus(string Name, int Flash, int Success, int Chipped);

    public static string Header(ushort permille) => Loc.T("Phụ ma tăng ") + Percent(permille);

    /// <summary>125 is "12,5%".</summary>
    public static string Percent(ushort permille) => permille / 10 + (permille % 10 != 0 ? "," + permille % 10 : "") + "%";

    /// <summary>Names the gem in each drilled hole; none when there is no such hole.</summary>
    public static string? Gems(sbyte[]? holes)
    {
        var drilled = (holes ?? []).Where(level => level != GemLevel.NotDrilled).Select(level => level switch
        {
            GemLevel.Empty => Loc.T("[trống]"),
            GemLevel.Chipped => Loc.T("[mẻ]"),
            GemLevel.Success => Loc.T("[thường]"),
            GemLevel.Flash => Loc.T("[lấp lánh]"),
            _ => "[?]",
        }).ToList();
        return drilled.Count == 0 ? null : string.Join(' ', drilled);
    }

    /// <summary>The lines of the sparkling gems come first, those of the chipped ones last. An item that no catalog knows gets the heading alone.</summary>
    public static void AppendLines(ItemDetailPacket detail, List<Line> lines, ItemDefinition? armor, WeaponDefinition? weapon)
    {
        if (detail.EnhancePermille == 0 || GemDots.Drilled(detail.Holes) == 0) return;
        var split = Split.Of(detail);
        var bonuses = weapon != null ? Of(weapon, split) : armor != null ? Of(armor, split) : [];
        lines.Add(new(Header(split.Total), 0));
        foreach (var bonus in bonuses) Add(bonus.Name, bonus.Flash, GemLevel.Flash);
        foreach (var bonus in bonuses) Add(bonus.Name, bonus.Success, GemLevel.Success);
        foreach (var bonus in bonuses) Add(bonus.Name, bonus.Chipped, GemLevel.Chipped);

        void Add(string name, int value, sbyte gem)
        {
            if (value > 0) lines.Add(new(name + " +" + value, gem));
        }
    }

    static List<Bonus> Of(WeaponDefinition weapon, Split split)
    {
        var (plain, raised) = (EnhancedItem.Stats(weapon, 0), EnhancedItem.Stats(weapon, split.Total));
        var bonuses = new List<Bonus>();
        Add(bonuses, Loc.T("Sát thương"), (weapon.MinAttack + weapon.MaxAttack) / 2, raised.WeaponAttackBonus, split);
        Add(bonuses, Loc.T("Sát thương phép"), (weapon.MagicMinDamage + weapon.MagicMaxDamage) / 2, raised.WeaponMagicAttack - plain.WeaponMagicAttack, split);
        Add(bonuses, Attributes(plain), Attributes(raised), split);
        return bonuses;
    }

    static List<Bonus> Of(ItemDefinition armor, Split split)
    {
        var bonuses = new List<Bonus>();
        Add(bonuses, Numbers(EnhancedItem.Stats(armor, 0)), Numbers(EnhancedItem.Stats(armor, split.Total)), split);
        return bonuses;

        static (string Label, int Value)[] Numbers(EquipmentStats stats) =>
        [
            (Loc.T("Thủ"), stats.Defense), ("HP", stats.Hp), ("MP", stats.Mp), .. Attributes(stats),
            (Loc.T("Chính xác"), stats.HitLevel), (Loc.T("Né"), stats.DuckLevel), .. ItemStatsText.Resistances(stats.Resistances),
        ];
    }

    static (string Label, int Value)[] Attributes(EquipmentStats stats) =>
        [.. ItemStatsText.Attributes(stats.Bonus), (Loc.T("Chí mạng"), stats.PhysicalCritical), (Loc.T("Chí mạng phép"), stats.MagicCritical)];

    static void Add(List<Bonus> bonuses, (string Label, int Value)[] plain, (string Label, int Value)[] raised, Split split)
    {
        foreach (var (i, (label, value)) in plain.Index()) Add(bonuses, label, value, raised[i].Value - value, split);
    }

    /// <summary>Shares out what the gems add to a number; what chipped and normal ones leave is the sparkling ones'.</summary>
    static void Add(List<Bonus> bonuses, string name, int value, int gain, Split split)
    {
        if (gain <= 0) return;
        var chipped = Math.Min(gain, (int)(split.Chipped * value));
        var success = Math.Min(gain - chipped, (int)(split.Success * value));
        bonuses.Add(new(name, gain - chipped - success, success, chipped));
    }
}
