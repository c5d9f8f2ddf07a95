/*
 * Checks what a storage panel does with clicks and the pointer on the bag shown in it. Each test
 * shows the panel, gives it an empty store and binds a bag, and Stores reads whether one click has
 * led to a deposit.
 */
using Zor.Engine;

namespace Zor.Client.Tests;

public sealed class StorageTests : ServiceTest
{
    readonly StoragePanel _storage = new();

    [Fact]
    public void A_double_click_stores_an_item_once()
    {
        Show(_storage);
        _storage.Apply(new SlotView[50], "Thủ Kho");
        _storage.Bind([Weapon("KiemThanhTruc")], 0, null);

        Assert.True(Stores());
        // The bag has not changed yet, so a second quick click would store the same item twice.
        Assert.False(Stores());

        Clock.Unscaled += 1;
        Assert.True(Stores());
    }

    [Fact]
    public void What_has_just_taken_the_place_of_the_item_stays()
    {
        Show(_storage);
        _storage.Apply(new SlotView[50], "Thủ Kho");
        _storage.Bind([Weapon("KiemThanhTruc")], 0, null);
        Click();
        // The deposit still waits when another weapon comes into its slot, and it is dropped.
        _storage.Bind([Weapon("KiemSat")], 0, null);
        Assert.False(_storage.TakeDeposit(out _));
    }

    [Fact]
    public void The_tooltip_gives_way_to_the_cells_that_it_covers_and_to_nothing_else()
    {
        Show(_storage);
        _storage.Apply(new SlotView[50], "Thủ Kho");
        var bag = new SlotView[20];
        // With five cells to a row slot 6 is column 1 of row 1, and its neighbour in column 2 is
        // empty.
        bag[0] = bag[6] = Weapon("KiemThanhTruc");
        _storage.Bind(bag, 0, null);

        var first = TooltipAt(0, 0);
        Assert.Equal(first, TooltipAt(2, 1));
        Assert.NotEqual(first, TooltipAt(1, 1));

        Rect TooltipAt(int column, int row)
        {
            Script.Move(_storage.Bounds.X + 30 + 56.8f * column, _storage.Bounds.Y + 80 + 45.6f * row);
            for (var i = 0; i < 3; i++) Script.Frame();
            return ItemInfoPopup.LayerRect;
        }
    }

    bool Stores()
    {
        Click();
        return _storage.TakeDeposit(out _);
    }

    void Click() => Script.QuickClick(_storage.Bounds.X + 40, _storage.Bounds.Y + 80);
}
