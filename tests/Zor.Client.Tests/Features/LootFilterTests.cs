/*
 * Clicks through the loot filter panel to show that an incoming filter does not overwrite unsaved
 * edits, and that a save is handed out once there is something to save.
 */
using Zor.Engine.Tests;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class LootFilterTests : ItemTest
{
    readonly LootFilterPanel _panel = new();

    [Fact]
    public void What_is_being_edited_stays_until_it_is_saved()
    {
        _panel.Bind([Hat], 9, RoleId.None, BaseClassId.None);
        _panel.Open();
        var script = new GuiScript(_panel.Draw);
        // The preset that sells common things, then the button that saves.
        Click(300, 450);
        // Arrives in mid-edit and must be held off: the saved filter has 30 percent, not 50.
        _panel.Apply(new LootFilter { HpPotionPercent = 50 });
        Assert.False(_panel.Marks(Hat));
        Click(80, 487);
        Assert.True(_panel.TakeSave(out var filter));
        Assert.Equal((1, 30), (filter.SellEquipment, filter.HpPotionPercent));
        _panel.Apply(filter);
        Assert.True(_panel.Marks(Hat));
        Click(80, 487);
        Assert.False(_panel.TakeSave(out _));

        void Click(float x, float y)
        {
            // Positions count from the window's corner, so the clicks survive a moved window.
            var origin = _panel.Window.Origin;
            script.Click(origin.X + x, origin.Y + y);
            script.Frame();
        }
    }
}
