/*
 * Looks items up in the weapon, armour and goods catalogs by a slot's kind and id, and turns what
 * it finds into localized lines, numbers and labelled values. The three lookups give null both
 * while a catalog isn't loaded and for an unknown id; the methods above them turn that into 0, an
 * omitted line or a default. Line builders add to the end of the caller's list, so the order of
 * calls is the order on the screen. Nothing is cached here, so each answer follows the catalogs as
 * they are at that moment.
 */
using System.Globalization;

namespace Zor.Client;

/// <summary>Finds what the catalogs know of an item, and tells it in the lines of a tooltip.</summary>
public static class ItemStatsText
{
    /// <summary>
    /// IsLoaded is asked before Current is touched, here and in the two lookups below, so they may
    /// be called before the catalogs have arrived.
    /// </summary>
    public static ItemDefinition? Armor(ushort id) => ItemCatalog.IsLoaded && ItemCatalog.Current.TryGetById(id, out var item) ? item : null;
    public static WeaponDefinition? Weapon(ushort id) => WeaponCatalog.IsLoaded && WeaponCatalog.Current.TryGetById(id, out var weapon) ? weapon : null;
    public static GoodsDefinition? Goods(ushort id) => GoodsCatalog.IsLoaded && GoodsCatalog.Current.TryGetById(id, out var goods) ? goods : null;

    public static void AppendBaseStats(SlotView slot, List<string> lines, bool inspect)
    {
        if (slot.IsEmpty) return;
        // Each case matches only when its definition is found; an unknown item adds no lines at
        // all.
        switch (slot.Kind)
        {
            case ItemKind.Goods when Goods(slot.Id) is { } goods: AppendGoods(goods, lines); break;
            case ItemKind.Weapon when Weapon(slot.Id) is { } weapon: AppendWeapon(weapon, lines, inspect); break;
            case ItemKind.Armor when Armor(slot.Id) is { } armor: AppendArmor(armor, lines); break;
        }
    }

    /// <summary>The level that an item asks of its wearer; 0 for none.</summary>
    public static int RequiredLevel(SlotView slot) => slot.Kind switch
    {
        ItemKind.Weapon => Weapon(slot.Id)?.NeedLevel ?? 0,
        ItemKind.Armor => Armor(slot.Id)?.NeedLevel ?? 0,
        _ => 0,
    };

    /// <summary>
    /// Weapons and armour have their own catalogs; every other kind is looked up among the goods. 0
    /// stands for an unknown item as well, and Append then leaves the line out.
    /// </summary>
    public static long Price(SlotView slot) => slot.Kind switch
    {
        ItemKind.Weapon => Weapon(slot.Id)?.Price ?? 0,
        ItemKind.Armor => Armor(slot.Id)?.Price ?? 0,
        _ => Goods(slot.Id)?.Price ?? 0,
    };

    /// <summary>Of a new item; 0 for goods.</summary>
    public static ushort Durability(ItemKind kind, ushort id) => (ushort)Math.Clamp(kind switch
    {
        ItemKind.Weapon => Weapon(id)?.Durability ?? 0,
        ItemKind.Armor => Armor(id)?.Durability ?? 0,
        _ => 0,
    }, 0, ushort.MaxValue);

    public static void AppendBindLines(SlotView slot, List<string> lines)
    {
        // Starts as exchangeable, so armour and items without a definition get no line that
        // forbids it.
        var exchangeable = true;
        if (slot.Kind == ItemKind.Goods) exchangeable = Goods(slot.Id)?.Exchangeable ?? true;
        else if (slot.Kind == ItemKind.Weapon && Weapon(slot.Id) is { } weapon)
        {
            exchangeable = weapon.Exchangeable;
            if (weapon.Bind == BindType.OnPickup) lines.Add(Loc.T("Khoá khi nhặt"));
            else if (weapon.Bind == BindType.OnEquip) lines.Add(Loc.T("Khoá khi mặc"));
        }

        if (!exchangeable) lines.Add(Loc.T("Không trao đổi được"));
    }

    /// <summary>Who may use a piece of equipment; empty where nobody asks or knows.</summary>
    public static string RolesFor(SlotView slot) => slot.Kind switch
    {
        ItemKind.Weapon when IdCatalog.IsLoaded && Weapon(slot.Id) is { } weapon => Names(
            IdCatalog.Current.AllRoles, role => IdCatalog.Current.CanHoldWeapon(role.Role, role.BaseClass, weapon.Type.Type), role => role.DisplayName),
        ItemKind.Armor => ClassesFor(Armor(slot.Id)?.Type),
        _ => "",
    };

    /// <summary>How to come by the best numbers of a high legendary piece; none for others.</summary>
    public static string? TierHint(SlotView slot)
    {
        // Both catalogs are handed to the checks below, so one of them alone isn't enough.
        if (slot.IsEmpty || !WeaponCatalog.IsLoaded || !ItemCatalog.IsLoaded) return null;
        var (weapons, items) = (WeaponCatalog.Current, ItemCatalog.Current);
        // The level is compared only after the check has returned Ok.
        if (LegendaryDismantle.Check(slot.Kind, slot.Id, weapons, items, out var level) != DismantleCheck.Ok || level < ThanBinhForge.MinLevel) return null;
        var tiers = MaterialExchange.TiersOf(slot.Kind, slot.Id, LegendaryDismantle.QualityKey, weapons, items);
        // With a single tier there is nothing better or worse to tell of.
        if (tiers.Count < 2) return null;
        // The last tier in the list counts as the highest. With the ids 10, 11 and 12, item 12
        // gets the first text, 10 and 11 the second.
        return tiers[^1].ItemId == slot.Id
            ? Loc.T("Bậc chỉ số CAO NHẤT (ghép Thần Binh).")
            : Loc.T("Bậc chỉ số cao nhất chỉ có khi ghép món bậc kề cao nhất với Mảnh Thần Binh ở Thợ Rèn (tab Thần Binh).");
    }

    /// <summary>Everything in one list, for places without a tooltip's sections.</summary>
    public static void Append(SlotView slot, List<string> lines, bool inspect)
    {
        if (slot.IsEmpty) return;
        AppendBaseStats(slot, lines, inspect);
        // 0 means no demand or an unknown item; either way the line is dropped, as is the price
        // below.
        if (RequiredLevel(slot) is > 0 and var level) lines.Add(Loc.T("Cấp yêu cầu ") + level);
        if (TierHint(slot) is { } hint) lines.Add(hint);
        if (!inspect && Price(slot) is > 0 and var price) lines.Add(Loc.T("Giá bán ") + Money.Format(price));
        AppendBindLines(slot, lines);
    }

    /// <summary>
    /// Zeros stay in, so whoever shows the values has to skip them, as AppendBonuses does. The
    /// order is the one in which they are shown; the same holds for the other lists of values
    /// below.
    /// </summary>
    internal static (string Label, int Value)[] Attributes(Attributes bonus) =>
    [
        (Loc.T("Sức mạnh"), bonus.Strength), (Loc.T("Nhanh nhẹn"), bonus.Agility), (Loc.T("Thể lực"), bonus.Stamina),
        (Loc.T("Trí tuệ"), bonus.Intellect), (Loc.T("Tinh thần"), bonus.Spirit), (Loc.T("May mắn"), bonus.Lucky),
    ];

    internal static (string Label, int Value)[] Resistances(MagicResistances resist) =>
    [
        (Loc.T("Kháng Thần Thánh"), resist.Sanctity), (Loc.T("Kháng Ám Ảnh"), resist.Umbra), (Loc.T("Kháng Băng"), resist.Water),
        (Loc.T("Kháng Hoả"), resist.Fire), (Loc.T("Kháng Thổ"), resist.Soil),
    ];

    /// <summary>All that a weapon gives besides attack.</summary>
    internal static (string Label, int Value)[] WeaponBonuses(EquipmentStats stats) => [.. Attributes(stats.Bonus), .. Criticals(stats)];

    /// <summary>All that armour gives besides defence.</summary>
    internal static (string Label, int Value)[] ArmorBonuses(EquipmentStats stats) =>
    [
        .. Resistances(stats.Resistances), ("HP", stats.Hp), ("MP", stats.Mp), .. Attributes(stats.Bonus), .. Criticals(stats),
        (Loc.T("Bậc chính xác"), stats.HitLevel), (Loc.T("Bậc né"), stats.DuckLevel),
    ];

    static (string Label, int Value)[] Criticals(EquipmentStats stats) =>
        [(Loc.T("Bậc chí mạng"), stats.PhysicalCritical), (Loc.T("Bậc chí mạng phép"), stats.MagicCritical)];

    static void AppendGoods(GoodsDefinition goods, List<string> lines)
    {
        if (goods.Description.Length > 0) lines.Add(goods.Description);
        // A stack of 0 or 1 says nothing useful and is left out.
        if (goods.StackSize >= 2) lines.Add(Loc.T("Xếp chồng tối đa ") + goods.StackSize);
    }

    static void AppendWeapon(WeaponDefinition weapon, List<string> lines, bool inspect)
    {
        lines.Add(Loc.T("Sát thương ") + weapon.MinAttack + "–" + weapon.MaxAttack);
        if (weapon.MagicMaxDamage > 0) lines.Add(Loc.T("Sát thương phép ") + weapon.MagicMinDamage + "–" + weapon.MagicMaxDamage);
        // Range and pace are told only of the player's own view, not when somebody else's item is
        // inspected.
        if (!inspect) lines.Add(Loc.T("Tầm đánh ") + OneDigit(weapon.AttackRange) + Loc.T("  ·  nhịp ") + OneDigit(weapon.ImmobilityTime) + "s");
        AppendBonuses(WeaponBonuses(EnhancedItem.Stats(weapon, 0)), lines);
    }

    /// <summary>
    /// Defence and type are told in any case, the bonuses and percentages between them only where
    /// they have a value to show.
    /// </summary>
    static void AppendArmor(ItemDefinition armor, List<string> lines)
    {
        lines.Add(Loc.T("Phòng thủ ") + armor.Defense);
        AppendBonuses(ArmorBonuses(EnhancedItem.Stats(armor, 0)), lines);
        AppendPercent(Loc.T("Sát thương vật lý"), armor.PhysicalDamagePercent, lines);
        AppendPercent(Loc.T("Sát thương phép"), armor.MagicDamagePercent, lines);
        lines.Add(Loc.T("Loại giáp: ") + armor.Type.DisplayName);
    }

    static void AppendBonuses((string Label, int Value)[] bonuses, List<string> lines)
    {
        // A negative number brings its own sign: 5 becomes " +5", -3 becomes " -3", and 0 adds no
        // line.
        foreach (var (label, value) in bonuses)
            if (value != 0) lines.Add(label + (value > 0 ? " +" : " ") + value);
    }

    static void AppendPercent(string label, double percent, List<string> lines)
    {
        // Unlike the bonuses above, a negative percentage is dropped together with 0.
        if (percent > 0) lines.Add(label + " +" + PetText.Fmt(percent) + "%");
    }

    /// <summary>
    /// 2 gives "2" and 1.5 gives "1.5". The invariant culture keeps the decimal point whatever the
    /// language of the system.
    /// </summary>
    static string OneDigit(double value) => value.ToString("0.#", CultureInfo.InvariantCulture);

    static string ClassesFor(ArmorType? type)
    {
        // No type, or one that lists no base classes, is open to all and needs no catalog. A
        // restricted type needs IdCatalog for the names; until that is loaded the answer is empty.
        if (type is null or { BaseClasses.Count: 0 }) return Loc.T("Mọi phái");
        return IdCatalog.IsLoaded ? Names(IdCatalog.Current.BaseClasses.All, entry => type.Allows(IdCatalog.Current, entry.Id), entry => entry.DisplayName) : "";
    }

    /// <summary>
    /// Joins the names of the entries that pass the test, in the order of the list. Of three
    /// entries, two that pass give "A, B", all three give the text for everyone and none gives the
    /// text for nobody.
    /// </summary>
    static string Names<T>(IReadOnlyList<T> all, Func<T, bool> may, Func<T, string> name)
    {
        var able = all.Where(may).Select(name).ToList();
        // The test for none comes first, so an empty list reads as nobody instead of everyone.
        return able.Count == 0 ? Loc.T("không phái nào") : able.Count == all.Count ? Loc.T("Mọi phái") : string.Join(", ", able);
    }
}
