/*
 * Handles entries paid for with materials from the bag instead of money. OfferEntry sends them to
 * OfferExchange, which counts the materials in _bag, builds the price line and adds a note from
 * TierNote on which stat tiers may come out. A confirmed exchange goes through the same _buy
 * request as a purchase, one piece at a time. For these entries Price is a number of materials,
 * and GoldPrice holds the id of the material asked for, or 0.
 */
namespace Zor.Client;

/// <summary>The counter that gives equipment of the highest qualities for materials.</summary>
public sealed partial class ShopPanel
{
    /// <summary>
    /// Set by Open from the currency of the first entry; it switches the title and shows materials
    /// instead of the purse below the lists.
    /// </summary>
    bool _exchange;

    /// <summary>A counter shows how many of its materials the player has.</summary>
    readonly Wording<SlotView[]> _materials = new(bag =>
        string.Join("     ", MaterialExchangeRules.MaterialKeys.Select(key => MaterialName(key) + ": " + MaterialCount(bag, key))));

    /// <summary>
    /// Adds up all stacks, so 3 and 4 pieces in two slots give 7. An unknown key or a catalog not
    /// yet loaded gives 0.
    /// </summary>
    static int MaterialCount(SlotView[] bag, string key)
    {
        if (!GoodsCatalog.IsLoaded || !GoodsCatalog.Current.TryGet(key, out var material)) return 0;
        var count = 0;
        foreach (var slot in bag)
            if (slot.Kind == ItemKind.Goods && slot.Id == material.Id) count += slot.Quantity;
        return count;
    }

    static string MaterialName(string key) =>
        GoodsCatalog.IsLoaded && GoodsCatalog.Current.TryGet(key, out var material) ? material.DisplayName : key;

    Offer OfferExchange(ShopEntry entry)
    {
        // Without one of its own an entry takes any of the materials.
        var material = entry.GoldPrice > 0 ? ItemStatsText.Goods((ushort)entry.GoldPrice)?.Key : null;
        // An id that finds no goods leaves material null too, and the entry then takes any of
        // them.
        var keys = material != null ? [material] : MaterialExchangeRules.MaterialKeys;
        // One kind must cover the whole price: at a price of 5, 3 of one and 4 of another don't
        // suffice.
        var can = keys.Any(key => MaterialCount(_bag, key) >= entry.Price);
        var line = Loc.T("Giá: ") + string.Join(Loc.T(" hoặc "), keys.Select(key => entry.Price + " " + MaterialName(key)));
        var warnings = new[] { WarningOf(_pinned), material == null ? null : TierNote(entry, material) }.Where(text => !string.IsNullOrEmpty(text));
        return new Offer(ToSlot(entry), [Loc.T("Đổi"), Loc.T("Đóng")], Choose)
        {
            Detail = ItemInfoPopup.Pristine(ToSlot(entry)),
            Disabled = can ? -1 : 0,
            Price = can ? line : line + Loc.T("  — không đủ"),
            TooDear = !can,
            Warning = string.Join(" ", warnings) is { Length: > 0 } warning ? warning : null,
        };

        void Choose(int button)
        {
            if (button == 0 && can) _buy.Ask((entry, 1));
            Unpin();
        }
    }

    /// <summary>The item shown is only one of those that the player may get.</summary>
    static string? TierNote(ShopEntry entry, string material)
    {
        if (!MaterialExchangeRules.TryOffer(material, out var offer)) return null;
        // Tiers can be listed only with both catalogs loaded; before that, the note depends on
        // MinLevel alone.
        if (!offer.RandomTier || !WeaponCatalog.IsLoaded || !ItemCatalog.IsLoaded)
            return offer.MinLevel >= 1 ? Loc.T("Bậc chỉ số CAO NHẤT.") : null;
        var (weapons, items) = (WeaponCatalog.Current, ItemCatalog.Current);
        var random = MaterialExchange.RandomTiersOf(entry.Kind, entry.ItemId, offer.QualityKey, weapons, items);
        // Tiers of 0, 10 and 20 percent give "+10%, +20%"; with no tier above 0 the text stays
        // empty and the other note is chosen.
        var better = string.Join(", ", random.Where(tier => tier.BonusPercent > 0).Select(tier => "+" + tier.BonusPercent + "%"));
        var note = better.Length > 0
            ? Loc.T("Chỉ số NGẪU NHIÊN: bằng bản đang xem, hoặc cao hơn ") + better + Loc.T(".")
            : Loc.T("Chỉ số NGẪU NHIÊN, không ra bậc cao nhất.");
        // More tiers in total than in the draw means that some can't come out here, so the note
        // adds how to get the highest.
        return MaterialExchange.TiersOf(entry.Kind, entry.ItemId, offer.QualityKey, weapons, items).Count > random.Count
            ? note + Loc.T(" Bậc cao nhất: ghép bậc kề cao nhất + Mảnh Thần Binh ở Thợ Rèn (tab Thần Binh).")
            : note;
    }
}
