/*
 * Plays the shop window: buying, selling, buying back and the order of the shelf. Open fills the
 * shelf and binds the bag and purse; after a test changes _bag, _gold or _gems it must call Bind,
 * or the panel keeps the old state. Clicks on shelf or bag lead to a tooltip whose buttons
 * ClickOffer presses, and the Take methods tell what the shop would send.
 */
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class ShopTests : ServiceTest
{
    readonly ShopPanel _shop = new();
    SlotView[] _bag;
    long _gold = 100, _gems = 10;

    public ShopTests()
    {
        _bag = [Goods("BinhHPBe", 20), Weapon("KiemThanhTruc")];
        Show(_shop);
    }

    void Open(params ShopEntry[] entries)
    {
        _shop.Open(new ShopContentsPacket { Entries = entries }, "Thần Y", null, null);
        Bind();
    }

    void Bind() => _shop.Bind(_bag, _gold, _gems, null, null);

    /// <summary>
    /// The other price goes into GoldPrice, which lets a thing sold for gems be paid in gold as
    /// well.
    /// </summary>
    static ShopEntry Sells(string key, int price, ShopCurrency currency = ShopCurrency.Gold, int other = 0) =>
        new() { Kind = ItemKind.Goods, ItemId = GoodsId(key), Price = price, Currency = currency, GoldPrice = other };

    void ClickShelf(int column) => Script.Click(_shop.Bounds.X + 40 + 57 * column, _shop.Bounds.Y + 100);
    /// <summary>
    /// Quick clicks, so that two in a row on one slot make a double click.
    /// </summary>
    void ClickBag(int column) => Script.QuickClick(_shop.Bounds.X + 330 + 57 * column, _shop.Bounds.Y + 80);

    [Fact]
    public void A_dear_thing_is_bought_with_the_money_that_the_player_has()
    {
        Open(Sells("LoaNho", 50, ShopCurrency.Gems, 90));
        ClickShelf(0);
        // Button 0 pays 50 gems and the player has 10, so nothing is bought. Button 1 pays 90 of
        // the 100 gold.
        ClickOffer(0, 3);
        Assert.False(_shop.TakeBuy(out _, out _));
        ClickOffer(1, 3);
        Assert.True(_shop.TakeBuy(out var entry, out var count));
        // The entry handed out names the money chosen, with gold and 90 in place of gems and 50.
        Assert.Equal((ShopCurrency.Gold, 90, 1), (entry.Currency, entry.Price, count));

        _gold = 10;
        Bind();
        ClickShelf(0);
        ClickOffer(1, 3);
        Assert.False(_shop.TakeBuy(out _, out _));
    }

    [Fact]
    public void A_double_click_sells_the_stack_but_never_what_took_its_place()
    {
        Open(Sells("BinhHPBe", 10));
        ClickBag(0);
        ClickBag(0);
        Assert.True(_shop.TakeSell(out var slot, out var count));
        Assert.Equal((0, 20), (slot, count));

        ClickBag(0);
        ClickBag(0);
        // The sale is already asked for when the two items change places. Slot 0 now holds the
        // weapon, so the request must lapse.
        _bag = [Weapon("KiemThanhTruc"), Goods("BinhHPBe", 20)];
        Bind();
        Assert.False(_shop.TakeSell(out _, out _));

        ClickBag(1);
        // The slot is emptied between the two clicks, so the second press finds nothing to sell.
        _bag = [_bag[0], default];
        Bind();
        Script.Down(_shop.Bounds.X + 330 + 57, _shop.Bounds.Y + 80);
        Assert.False(_shop.TakeSell(out _, out _));
    }

    [Fact]
    public void A_sale_is_asked_about_until_the_item_has_changed()
    {
        Open(Sells("BinhHPBe", 10));
        ClickBag(1);
        // Lets the double-click time run out, so that the next click stands alone.
        Clock.Unscaled += 1;
        ClickOffer(0, 2);
        var sell = (X: _shop.Bounds.Center.X - 100, Y: _shop.Bounds.Center.Y + 40);
        // The item vanishes while the question is open, and saying yes then sells nothing.
        _bag = [_bag[0], default];
        Bind();
        Script.Click(sell.X, sell.Y);
        Assert.False(_shop.TakeSell(out _, out _));

        ClickBag(0);
        Clock.Unscaled += 1;
        ClickOffer(0, 2);
        Script.Click(sell.X, sell.Y);
        Assert.True(_shop.TakeSell(out var slot, out var count));
        Assert.Equal((0, 20), (slot, count));
    }

    [Fact]
    public void What_was_sold_can_be_bought_back_until_its_time_is_up()
    {
        Open(Sells("BinhHPBe", 10));
        _shop.SetBuyback([new() { Id = 7, Kind = ItemKind.Goods, ItemId = GoodsId("TraSen"), Quantity = 1, Price = 60, SecondsLeft = 100 }]);
        Script.Click(_shop.Bounds.X + 150, _shop.Bounds.Y + 50);
        void ClickSold() => Script.Click(_shop.Bounds.X + 40, _shop.Bounds.Y + 100);
        ClickSold();
        ClickOffer(0, 2);
        Assert.True(_shop.TakeBuyBack(out var id));
        Assert.Equal(7, id);

        ClickSold();
        // The offer had 100 seconds left; after 101 it goes, and its tooltip with it.
        Clock.Unscaled += 101;
        Script.Frame();
        Script.Frame();
        Script.Frame();
        Assert.Equal(default, ItemInfoPopup.LayerRect);
        // Minutes are rounded up, so 59 seconds read as 1 minute, while 7260 seconds are exactly 2
        // hours and 1 minute.
        Assert.Equal("1 phút, 2 giờ 1 phút", ShopPanel.TimeLeft(59) + ", " + ShopPanel.TimeLeft(7260));
    }

    [Fact]
    public void The_shelf_leads_from_weapons_to_medicine_and_shows_each_mount_once()
    {
        ShopEntry[] entries =
        [
            Sells("TheBachMa", 900, ShopCurrency.Gems), Sells("LoaNho", 1), Sells("BinhMPBe", 5), Sells("BinhHPVua", 30), Sells("BinhHPBe", 10),
            Sells("TheBachMa7", 100, ShopCurrency.Gems), Sells("TheBachMa30", 300, ShopCurrency.Gems),
            new() { Kind = ItemKind.Weapon, ItemId = Weapon("KiemThanhTruc").Id }, new() { Kind = ItemKind.Armor, ItemId = 9999 },
        ];
        var shelf = ShopShelf.Build(entries, ShelfGroup.All, "", _ => false, null);
        var mounts = MountCards.Group(entries, shelf);
        // The numbers are indexes into entries: weapon, armor, the potions, LoaNho, and last one
        // card for the three mounts.
        Assert.Equal([7, 8, 4, 3, 2, 1, 5], shelf.Select(item => item.Entry));
        // The predicate refuses everything, so the weapon is marked unfit but stays on the shelf.
        Assert.True(shelf[0].Unfit);
        // The card stands under its cheapest mount, entry 5, and lists them by rising price: 100,
        // 300, 900.
        Assert.Equal([5, 6, 0], mounts[5]);
        Assert.Equal([7], ShopShelf.Build(entries, ShelfGroup.All, "UuTu", null, null).Select(item => item.Entry));
    }

    [Fact]
    public void The_exchange_counter_takes_one_material_from_several_stacks()
    {
        _bag = [Goods("LoiDaiDia", 60), Goods("LoiDaiDia", 38)];
        // With the currency Material, GoldPrice holds the id of the goods to pay with, and Price
        // how many.
        Open(new ShopEntry { Kind = ItemKind.Weapon, ItemId = Weapon("KiemThanhTruc").Id, Price = 99, Currency = ShopCurrency.Material, GoldPrice = GoodsId("LoiDaiDia") });
        ClickShelf(0);
        ClickOffer(0, 2);
        Assert.False(_shop.TakeBuy(out _, out _));

        // The stacks are added up: 60 + 38 = 98 falls one short of 99, and 60 + 39 just reaches
        // it.
        _bag = [Goods("LoiDaiDia", 60), Goods("LoiDaiDia", 39)];
        Bind();
        ClickOffer(0, 2);
        Assert.True(_shop.TakeBuy(out var entry, out var count));
        Assert.Equal((ShopCurrency.Material, 1), (entry.Currency, count));
    }
}
