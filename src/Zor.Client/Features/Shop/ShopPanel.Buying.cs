/*
 * Turns the pinned shelf entry into the offer its tooltip shows, and a click on that offer into a
 * purchase request. OfferEntry passes material prices to OfferExchange and mounts to OfferMount,
 * and handles gold and gems itself. The button clicked puts entry and count into _buy, from which
 * TakeBuy hands them out. An offer keeps the count and balances it was built with, so _offer has
 * to be cleared whenever one of them changes.
 */
namespace Zor.Client;

public sealed partial class ShopPanel
{
    Request<(ShopEntry Entry, int Quantity)> _buy;

    /// <summary>The warning on what the player's character can't use.</summary>
    public static string NotMyClass => Loc.T("Không hợp phái");

    /// <summary>The entry says what the player pays with.</summary>
    public bool TakeBuy(out ShopEntry entry, out int quantity)
    {
        var taken = _buy.Take(out var buy);
        (entry, quantity) = buy;
        return taken;
    }

    /// <summary>The item as it is sold: new.</summary>
    public static SlotView ToSlot(ShopEntry entry)
    {
        // Equipment gets its full durability, and at least 1 even when its stats give 0.
        var durability = entry.Kind == ItemKind.Goods ? 0 : Math.Max((int)ItemStatsText.Durability(entry.Kind, entry.ItemId), 1);
        return new SlotView(entry.Kind, entry.ItemId, 1, durability, 0);
    }

    string? WarningOf(int entry) => _cells.Exists(cell => cell.Entry == entry && cell.Unfit) ? NotMyClass : null;

    Offer OfferEntry(ShopEntry entry)
    {
        if (entry.Currency == ShopCurrency.Material) return OfferExchange(entry);
        // A shelf pin holds an index into _entries, which is also the key of _mounts.
        if (_mounts.TryGetValue(_pinned, out var cards)) return OfferMount(cards);
        var (inGems, counted) = (entry.Currency == ShopCurrency.Gems, entry.Kind == ItemKind.Goods);
        var count = counted ? Quantity(ShopRules.MaxQuantity) : 1;
        // Widened before multiplying: 50,000,000 times 50 is 2.5 billion, more than 32 bits hold.
        var (price, goldPrice) = ((long)entry.Price * count, (long)entry.GoldPrice * count);
        // What costs gems may have a price in gold beside it.
        var twoPrices = inGems && entry.GoldPrice > 0;
        var (can, canInGold) = (price <= (inGems ? _gems : _gold), twoPrices && goldPrice <= _gold);
        var line = Loc.T("Giá: ") + Money.Format(price) + (inGems ? Loc.T(" ngọc") : Loc.T(" vàng"));
        if (twoPrices) line += "  ·  " + Money.Format(goldPrice) + Loc.T(" vàng");
        string[] actions = twoPrices ? [Loc.T("Mua bằng ngọc"), Loc.T("Mua bằng vàng"), Loc.T("Đóng")] : [Loc.T("Mua"), Loc.T("Đóng")];
        // Disabled names a single button. With 30 gems against a price of 50 and enough gold it is
        // 0, while the gold button still works and TooDear stays false.
        return new Offer(ToSlot(entry), actions, Choose)
        {
            Detail = ItemInfoPopup.Pristine(ToSlot(entry)),
            Disabled = !can ? 0 : twoPrices && !canInGold ? 1 : -1,
            Price = can || canInGold ? line : line + Loc.T("  — không đủ"),
            TooDear = !can && !canInGold,
            Counted = counted,
            Warning = WarningOf(_pinned),
        };

        // A payment the player can't afford returns early and leaves the tooltip pinned; a
        // purchase or the last button unpins it.
        void Choose(int button)
        {
            if (button == 0 && can) _buy.Ask((entry, count));
            else if (button == 1 && canInGold)
                _buy.Ask((entry with { Currency = ShopCurrency.Gold, Price = entry.GoldPrice }, count));
            else if (button != actions.Length - 1) return;
            Unpin();
        }
    }

    /// <summary>A button for each length of time.</summary>
    Offer OfferMount(int[] cards)
    {
        var count = Quantity(ShopRules.MaxQuantity);
        // Only the first card decides whether the offer looks affordable; Choose checks the price
        // of the card clicked.
        var can = Price(0) <= _gems;
        var item = ToSlot(_entries[cards[0]]);
        var line = Loc.T("Giá: ") + string.Join(" / ", cards.Select((_, i) => Money.Format(Price(i)))) + Loc.T(" ngọc");
        return new Offer(item, [.. cards.Select(card => MountCards.DaysLabel(_entries[card])), Loc.T("Đóng")], Choose)
        {
            Detail = ItemInfoPopup.Pristine(item),
            Disabled = can ? -1 : 0,
            Price = can ? line : line + Loc.T("  — không đủ"),
            TooDear = !can,
            Counted = true,
            Compare = false,
        };

        // Takes a position in cards, which equals the button's index, and not an index into
        // _entries.
        long Price(int card) => (long)_entries[cards[card]].Price * count;

        void Choose(int button)
        {
            if (button < cards.Length)
            {
                if (Price(button) > _gems) return;
                _buy.Ask((_entries[cards[button]], count));
            }

            Unpin();
        }
    }
}
