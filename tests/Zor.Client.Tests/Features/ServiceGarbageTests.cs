/*
 * Measures that the four service windows allocate nothing while they are bound and drawn. Each
 * case opens one window, then repeats a whole frame under Garbage.Of.
 */
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class ServiceGarbageTests : ServiceTest
{
    [Theory]
    [InlineData("shop")]
    [InlineData("storage")]
    [InlineData("trade")]
    [InlineData("smith")]
    public void An_open_window_leaves_no_garbage(string which)
    {
        // Without its icon a stack's name would be put together in every frame.
        SlotView[] bag = [Goods("BinhHPBe", 1), Weapon("KiemThanhTruc"), default];
        ShopPanel shop = new();
        StoragePanel storage = new();
        TradePanel trade = new();
        BlacksmithPanel smith = new() { ShowTabs = true, VipLevel = 5 };
        // The opening action is only chosen here and runs after the panels are registered. Any
        // name not listed, such as smith, opens the blacksmith.
        Action open = which switch
        {
            "shop" => () => shop.Open(new ShopContentsPacket { Entries = [new() { Kind = ItemKind.Goods, ItemId = GoodsId("TraSen"), Price = 5 }] }, "Thần Y", null, null),
            "storage" => () => storage.Apply(bag, "Thủ Kho"),
            "trade" => () => trade.Apply(new TradeStatePacket { PartnerName = "Lan" }),
            _ => () => smith.Open(false),
        };
        foreach (var panel in (IPanel[])[shop, storage, trade, smith]) Show(panel);
        open();
        Assert.Equal(0, Garbage.Of(() =>
        {
            // All four panels are bound whichever one is open, so a closed panel that allocates in
            // Bind fails the test too.
            shop.Bind(bag, 5, 5, null, null);
            storage.Bind(bag, 5, null);
            trade.Bind(bag);
            smith.Bind(bag, bag, 5, null, null);
            Script.Frame();
        }));
    }
}
