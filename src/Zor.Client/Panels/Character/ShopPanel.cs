/*
 * Holds what a shop offers and what can be bought back, and lets the owner poll for purchases,
 * sales and buybacks. Open shows the window, the Take methods hand over what was asked, and Close
 * discards whatever is still waiting. SellPrice needs no open window: weapons and armour are
 * priced from their current and listed durability, without regard to the count, and are worth 0
 * when unknown, while other kinds are priced by count.
 */
namespace Zor.Client;

/// <summary>The window of a shop or of an exchange counter.</summary>
public sealed class ShopPanel : IFramedPanel
{
    Request<(ShopEntry Entry, int Quantity)> _buy;
    Request<(int Slot, int Quantity)> _sell;
    Request<int> _buyBack;

    public string Name => "shop";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public ShopContentsPacket Contents { get; private set; }
    public string Title { get; private set; } = "";
    public IReadOnlyList<BuybackEntry> Buyback { get; private set; } = [];

    /// <summary>
    /// Replaces contents and title together, also when the window is already open; the buyback list
    /// isn't touched.
    /// </summary>
    public void Open(ShopContentsPacket contents, string title, Func<WeaponType, bool>? canHold, Func<ItemDefinition, bool>? canWear) =>
        (Contents, Title, Visible) = (contents, title, true);

    public void Bind(SlotView[] bag, long gold, long gems, ItemDetailLookup details, Action<byte, bool> requestDetail)
    {
    }

    /// <summary>While open, the details are asked for again.</summary>
    public void InventoryChanged()
    {
    }

    /// <summary>What an NPC pays for so many pieces of an item.</summary>
    public static long SellPrice(SlotView slot, int count) => slot.Kind switch
    {
        ItemKind.Weapon => ItemStatsText.Weapon(slot.Id) is { } weapon ? ShopRules.SellPrice(weapon.Price, slot.Durability, weapon.Durability) : 0,
        ItemKind.Armor => ItemStatsText.Armor(slot.Id) is { } armor ? ShopRules.SellPrice(armor.Price, slot.Durability, armor.Durability) : 0,
        _ => ShopRules.GoodsSellValue(ItemStatsText.Goods(slot.Id), count),
    };

    /// <summary>
    /// Keeps the caller's array itself, so later changes to it show here.
    /// </summary>
    public void SetBuyback(BuybackEntry[] entries) => Buyback = entries;

    public bool TakeBuy(out ShopEntry entry, out int quantity)
    {
        // Entry and quantity mean something only when this is true.
        var taken = _buy.Take(out var buy);
        (entry, quantity) = buy;
        return taken;
    }

    public bool TakeSell(out int slot, out int quantity)
    {
        var taken = _sell.Take(out var sell);
        (slot, quantity) = sell;
        return taken;
    }

    public bool TakeBuyBack(out int id) => _buyBack.Take(out id);

    public void Close()
    {
        Visible = false;
        // A request left over from this visit must not be taken after the window has closed.
        _buy.Drop();
        _sell.Drop();
        _buyBack.Drop();
    }

    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
