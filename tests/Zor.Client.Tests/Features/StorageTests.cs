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
        _storage.Bind([Weapon("KiemSat")], 0, null);
        Assert.False(_storage.TakeDeposit(out _));
    }

    bool Stores()
    {
        Click();
        return _storage.TakeDeposit(out _);
    }

    void Click() => Script.QuickClick(_storage.Bounds.X + 40, _storage.Bounds.Y + 80);
}
