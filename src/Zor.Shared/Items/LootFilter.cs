namespace Zor.Shared;

/// <summary>
/// Which loot a character sells at once instead of keeping, and when auto-fight drinks. The server sells by it, the
/// client previews it.
/// </summary>
public sealed class LootFilter
{
    public const int FormatVersion = 1;

    /// <summary>Qualities from this one on are never sold.</summary>
    public const int SellableQualities = 4;

    /// <summary>The rules about unusable and outgrown equipment spare qualities from this one on.</summary>
    public const int RuleQualities = 3;

    public const int QualityMask = (1 << SellableQualities) - 1;
    public const string MaterialCategory = "NguyenLieu";
    public const string GemCategory = "Ngoc";
    public const string PotionCategory = "ThuocHoi";
    public const int DefaultPotionPercent = 30;
    public const int PotionPercentStep = 5;
    public const int MaxPotionPercent = 90;

    public static readonly IReadOnlyList<int> LevelGapChoices = [5, 10, 20];

    /// <summary>Bit i sells equipment of quality i; so do the next two for their goods.</summary>
    public int SellEquipment { get; set; }
    public int SellMaterials { get; set; }
    public int SellGems { get; set; }

    public bool SellPotions { get; set; }

    /// <summary>Sell equipment that the owner's class cannot use.</summary>
    public bool SellUnusableEquipment { get; set; }

    /// <summary>Sell equipment whose level lies more than this below the owner's; 0 is off.</summary>
    public int SellBelowLevelGap { get; set; }

    public int HpPotionPercent { get; set; } = DefaultPotionPercent;
    public int MpPotionPercent { get; set; } = DefaultPotionPercent;

    public static LootFilter Default => new();
    public static LootFilter KeepAll => new();
    public static LootFilter SellCommon => new() { SellEquipment = 1, SellMaterials = 1, SellGems = 1, SellPotions = true };
    public static LootFilter KeepGoodForMe =>
        new() { SellEquipment = 3, SellUnusableEquipment = true, SellBelowLevelGap = 10 };

    /// <summary>Whether it sells nothing.</summary>
    public bool IsDefault => ((SellEquipment | SellMaterials | SellGems) & QualityMask) == 0
        && !SellPotions && !SellUnusableEquipment && SellBelowLevelGap == 0;

    public LootFilter Clone() => (LootFilter)MemberwiseClone();

    public bool SameAs(LootFilter? other) => other is not null
        && (SellEquipment & QualityMask) == (other.SellEquipment & QualityMask)
        && (SellMaterials & QualityMask) == (other.SellMaterials & QualityMask)
        && (SellGems & QualityMask) == (other.SellGems & QualityMask)
        && SellPotions == other.SellPotions
        && SellUnusableEquipment == other.SellUnusableEquipment
        && SellBelowLevelGap == other.SellBelowLevelGap
        && HpPotionPercent == other.HpPotionPercent
        && MpPotionPercent == other.MpPotionPercent;

    public static int ClampPotionPercent(int percent) =>
        Math.Clamp(percent, 0, MaxPotionPercent) / PotionPercentStep * PotionPercentStep;

    public static bool AlwaysKept(string? categoryKey) =>
        categoryKey is not (MaterialCategory or GemCategory or PotionCategory);

    public static bool QualityAlwaysKept(int qualityIndex) => qualityIndex >= SellableQualities;

    public static int QualityIndex(ItemQuality? quality) => quality?.Index ?? -1;

    public bool SellsEquipment(int qualityIndex, int needLevel, int ownerLevel, bool usable, long sellPrice)
    {
        if (qualityIndex < 0 || QualityAlwaysKept(qualityIndex) || sellPrice <= 0) return false;
        if (Holds(SellEquipment, qualityIndex)) return true;
        if (qualityIndex >= RuleQualities) return false;
        return SellUnusableEquipment && !usable
            || SellBelowLevelGap > 0 && ownerLevel - needLevel > SellBelowLevelGap;
    }

    public bool SellsGoods(string? categoryKey, int qualityIndex, bool sellable, long sellPrice)
    {
        if (sellPrice <= 0 || !sellable || AlwaysKept(categoryKey) || qualityIndex < 0 || QualityAlwaysKept(qualityIndex)) return false;
        return categoryKey switch
        {
            PotionCategory => SellPotions,
            MaterialCategory => Holds(SellMaterials, qualityIndex),
            _ => Holds(SellGems, qualityIndex),
        };
    }

    public bool Sells(ItemDefinition? item, int ownerLevel, BaseClassId baseClass, IdCatalog? ids) =>
        item is not null && SellsEquipment(item.Quality.Index, item.NeedLevel, ownerLevel,
            usable: ids is null || item.Type.Allows(ids, baseClass), EquipmentPrice(item.Price, item.Durability));

    public bool Sells(WeaponDefinition? weapon, int ownerLevel, RoleId role, BaseClassId baseClass, IdCatalog? ids) =>
        weapon is not null && SellsEquipment(weapon.Quality.Index, weapon.NeedLevel, ownerLevel,
            usable: ids is null || ids.CanHoldWeapon(role, baseClass, weapon.Type.Type),
            EquipmentPrice(weapon.Price, weapon.Durability));

    public bool Sells(GoodsDefinition? goods) => goods is not null
        && SellsGoods(goods.Category.Key, goods.Quality.Index, goods.Sellable, ShopRules.GoodsSellValue(goods, 1));

    /// <summary>The saved form, also that of the loot-filter messages.</summary>
    public int[] Encode() =>
    [
        FormatVersion,
        SellEquipment & QualityMask,
        SellMaterials & QualityMask,
        SellGems & QualityMask,
        SellPotions ? 1 : 0,
        SellUnusableEquipment ? 1 : 0,
        SellBelowLevelGap,
        ClampPotionPercent(HpPotionPercent),
        ClampPotionPercent(MpPotionPercent),
    ];

    /// <summary>Never fails: what is not a saved filter gives the default one.</summary>
    public static LootFilter Decode(int[]? saved)
    {
        if (saved is null || saved.Length < 7 || saved[0] != FormatVersion) return Default;
        return new()
        {
            SellEquipment = saved[1] & QualityMask,
            SellMaterials = saved[2] & QualityMask,
            SellGems = saved[3] & QualityMask,
            SellPotions = saved[4] == 1,
            SellUnusableEquipment = saved[5] == 1,
            SellBelowLevelGap = LevelGapChoices.Contains(saved[6]) ? saved[6] : 0,
            // Filters saved before the thresholds existed are shorter.
            HpPotionPercent = saved.Length > 7 ? ClampPotionPercent(saved[7]) : DefaultPotionPercent,
            MpPotionPercent = saved.Length > 8 ? ClampPotionPercent(saved[8]) : DefaultPotionPercent,
        };
    }

    static bool Holds(int mask, int qualityIndex) => (mask & QualityMask & 1 << qualityIndex) != 0;

    /// <summary>At full durability; what has no price cannot be sold.</summary>
    static long EquipmentPrice(int price, int durability) =>
        price <= 0 ? 0 : ShopRules.SellPrice(price, durability, durability);
}
