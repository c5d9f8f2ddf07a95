/*
 * Checks what the skill board says about each skill, and the window that learns skills and puts
 * them into the bar. Rebuild works out the rows from levels, points and money; the window draws
 * them and keeps a click as a request until it is taken. The tests carry out the requests
 * themselves, so the board and bar change only when a test rebuilds or assigns.
 */
using System.Numerics;
using Zor.Engine;
using Zor.Engine.Tests;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class SkillWindowTests : SkillTest
{
    readonly SkillBoard _board = new();
    readonly SkillBar _bar = new();
    readonly SkillPanel _window = new();

    SkillBoard.Row Row(int id) => _board.Rows.Single(row => row.Id == id);

    void Rebuild(Dictionary<int, int> learned, int points, long money) =>
        _board.Rebuild(Skills, Swordsman, BaseClassId.None, learned, points, money, null);

    /// <summary>
    /// Reasons come in a fixed order: the required skill, then points, then money. With 3 of 5
    /// points 2 are lacking, and with 700 of 1000 money 300.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, "cần Chiêu 1 cấp 2")]
    [InlineData(2, 3, 0, "thiếu 2 điểm kỹ năng")]
    [InlineData(2, 5, 700, "thiếu 300 tiền")]
    [InlineData(2, 5, 1000, "")]
    public void A_row_tells_the_first_thing_that_stands_in_the_way(int level, int points, long money, string reason)
    {
        Rebuild(new() { [1] = level }, points, money);
        Assert.Equal((reason, reason.Length == 0), (Row(Demanding).Blocked, Row(Demanding).CanLearn));
        // Level 2 is the highest in the sample catalog.
        if (level == 2) Assert.Equal("đã tối đa", Row(1).Blocked);
        Assert.DoesNotContain(_board.Rows, row => row.Id == Other);
    }

    [Fact]
    public void A_level_is_told_in_one_line() => Assert.Equal("12 MP · hồi 1.5s · diện rộng", SkillBoard.Describe(Skills.All[0], 1));

    [Fact]
    public void A_skill_is_learned_put_into_a_slot_and_taken_out_again()
    {
        Rebuild(Learned(6), 9, 9999);
        _window.Bind(_board, Skills, _bar);
        _window.Visible = true;
        _window.PlaceOnce();
        // The script draws the window alone, with no panel stack, so the test has to show and
        // place it by hand.
        var script = new GuiScript(_window.Draw);
        // The sixth skill is the second of the second row, which runs backwards.
        var tree = _window.Window.Origin + new Vector2(8, 46);
        // A double click chooses it just the same.
        for (var click = 0; click < 2; click++) script.QuickClick(tree.X + 20 + 66 * 2 + 24, tree.Y + 35 + 66 + 24);
        script.Frame();
        var buttons = _window.Window.Origin + new Vector2(8, _window.Window.Height - 4 - 30 + 12);
        script.QuickClick(buttons.X + 50, buttons.Y);
        // The first take hands out skill 6 and clears the request, so the second gives 0.
        Assert.Equal((6, 0), (_window.TakeLearnRequest(), _window.TakeLearnRequest()));

        foreach (var wanted in new[] { 6, 0 })
        {
            // The slot buttons are 31 apart, so this one is slot 3.
            script.Click(buttons.X + 154 + 31 * 3 + 14, buttons.Y);
            Assert.True(_window.TakeAssignRequest(out var skill, out var slot));
            // The first click puts skill 6 into the empty slot. The second finds it there and asks
            // for 0, which empties the slot.
            Assert.Equal((wanted, 3), (skill, slot));
            _bar.Assign(slot, skill);
        }
    }

    /// <summary>By then the button sells the level after, at another price.</summary>
    [Fact]
    public void A_double_click_buys_one_level()
    {
        // Three levels are needed here, so that a level is still for sale after the first
        // purchase.
        var skills = SkillCatalog.Parse(
            """
            { "skills": [ { "key": "S", "id": 1, "name": "Chiêu", "roles": ["KiemHiep"], "active": true, "maxLevel": 3,
              "levels": [ { "level": 1 }, { "level": 2 }, { "level": 3 } ] } ] }
            """,
            Ids);
        Learn(1);
        _window.Bind(_board, skills, _bar);
        _window.Visible = true;
        _window.PlaceOnce();
        var script = new GuiScript(_window.Draw);
        var tree = _window.Window.Origin + new Vector2(8, 46);
        script.Click(tree.X + 20 + 24, tree.Y + 35 + 24);
        script.Frame();
        // Keeps the click on the tree from counting as the first half of a double click on the
        // button.
        Clock.Unscaled += 1;
        Assert.Equal(1, Press());
        Learn(2);
        // The board already offers the next level, but this press follows the last one too soon
        // and is swallowed. A second later the same press buys.
        Assert.Equal(0, Press());
        Clock.Unscaled += 1;
        Assert.Equal(1, Press());

        void Learn(int level) => _board.Rebuild(skills, Swordsman, BaseClassId.None, new Dictionary<int, int> { [1] = level }, 9, 9999, null);

        int Press()
        {
            var button = _window.Window.Origin + new Vector2(58, _window.Window.Height - 4 - 30 + 12);
            script.QuickClick(button.X, button.Y);
            return _window.TakeLearnRequest();
        }
    }
}
