/*
 * Drives the window that shows another player's worn items, and the item tooltip it raises, by
 * sending simulated clicks at fixed screen places. The constructor registers the panel in a stack
 * and hands Draw to the script, which ticks and draws the stack and then the tooltip layer above
 * it. Tests open the panel for a name, apply an answer packet as the server would, and read the
 * panel's state or the tooltip's rectangle.
 */
using System.Numerics;
using Zor.Engine;
using Zor.Engine.Tests;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class PlayerInfoTests : ItemTest
{
    /// <summary>
    /// RingCenter must stay first: static fields initialise in textual order, and Cell reads it
    /// while HatCell and SwordCell are computed.
    /// </summary>
    static readonly Vector2 RingCenter = new(468, 369), HatCell = Cell(0), SwordCell = Cell(4), BesideRing = new(330, 510);

    readonly PlayerInfoPanel _panel = new();
    readonly PanelStack _stack = new();
    readonly GuiScript _script;

    public PlayerInfoTests()
    {
        _stack.Register(_panel);
        _script = new GuiScript(Draw);
    }

    /// <summary>
    /// Five slots lie 72 degrees apart, clockwise from the top because screen y grows downward.
    /// Slot 0 is at (468, 261) and slot 1 at about (571, 336).
    /// </summary>
    static Vector2 Cell(int slot) => RingCenter + 108 * new Vector2(MathF.Sin(slot * MathF.Tau / 5), -MathF.Cos(slot * MathF.Tau / 5));

    static PlayerInfoPacket Info(int id, string name) => new() { EntityId = id, Name = name, Level = 9, GuildName = "Trúc Lâm" };

    void Draw()
    {
        _stack.Tick();
        _stack.DrawAll();
        ItemInfoPopup.DrawLayer();
    }

    /// <returns>Whether a tooltip is open after it.</returns>
    bool Click(Vector2 at)
    {
        _script.Click(at.X, at.Y);
        for (var i = 0; i < 3; i++)
        {
            Clock.Frame++;
            _panel.Tick();
            _script.Frame();
        }

        return ItemInfoPopup.LayerRect != default;
    }

    [Fact]
    public void Only_the_player_asked_for_is_shown()
    {
        _panel.Open(0, "lan");
        _panel.Apply(Info(8, "Bình"), []);
        Assert.True(_panel.WaitingFor("LAN"));
        _panel.Apply(Info(9, "Lan"), []);
        // The answer is matched by name without regard to case, so "lan" accepts "Lan" but not
        // "Bình". Once it is filled, a further "Lan" with id 8 changes nothing.
        Assert.Equal((9, "Lan", false), (_panel.EntityId, _panel.Info?.Name, _panel.WaitingFor("Lan")));
        _panel.Apply(Info(8, "Lan"), []);
        Assert.Equal(9, _panel.Info?.EntityId);

        // A late answer about the one before doesn't fill the window that was opened for another.
        _panel.Open(5, "Mai");
        _panel.Apply(Info(9, "Lan"), []);
        Assert.True(_panel.WaitingFor("Mai"));
    }

    [Fact]
    public void A_worn_item_tells_of_itself_until_it_is_dismissed()
    {
        _panel.Open(9, "Lan");
        // The last one is worn where this client knows no slot.
        _panel.Apply(Info(9, "Lan"), [new(0, ItemKind.Armor, 1), new(4, ItemKind.Weapon, 2), new(200, ItemKind.Armor, 2)]);
        _panel.ApplyDetail(Gems(300, holes: GemLevel.Success) with { Slot = 4, Equipped = true, Inspect = true });
        Assert.False(Click(Cell(1)));
        Assert.True(Click(HatCell));
        Assert.True(Click(SwordCell));
        // The rectangle is read while the sword's tooltip is open, because the next clicks are
        // placed relative to it: one inside keeps it open, one near its bottom edge closes it.
        var popup = ItemInfoPopup.LayerRect;
        Assert.True(Click(popup.Position + new Vector2(20)));
        Assert.Equal(0, Garbage.Of(_script.Frame));
        Assert.False(Click(new Vector2(popup.Center.X, popup.Bottom - 16)));
        Assert.True(Click(HatCell));
        Assert.False(Click(HatCell));
        Assert.True(Click(HatCell));
        Assert.False(Click(BesideRing));
        Assert.True(_panel.Visible);
        Click(new Vector2(929, 139));
        Assert.False(_panel.Visible);
    }

    [Fact]
    public void A_tooltip_makes_room_for_the_window_that_opens_over_its_item()
    {
        _panel.Open(9, "Lan");
        _panel.Apply(Info(9, "Lan"), [new(0, ItemKind.Armor, 1)]);
        _script.Frame();
        Assert.True(Click(HatCell));
        MailPanel mail = new();
        _stack.Register(mail);
        mail.Open();
        // The tooltip is only hidden while the mail window covers its item: after the mail closes,
        // a click far from both finds it open again.
        Assert.False(Click(mail.Bounds.Center));
        mail.Close();
        Assert.True(Click(new Vector2(5, 700)));
    }
}
