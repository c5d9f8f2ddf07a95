/*
 * Checks the rules that a ScriptureBoard works out from a character's facts, and the
 * ScripturePanel that draws the board and turns clicks into requests. Rebuild gets its facts from
 * Facts and its stock from Count, which reads _cores and _books, so a test sets those two before
 * it rebuilds. The panel tests register and toggle the panel first; Frame then rebuilds the board,
 * binds it and draws, in that order.
 */
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>The scripture library of the sample world: two meridians with five tiers.</summary>
public sealed class ScriptureLibraryTests : ServiceTest
{
    readonly ScriptureBoard _board = new();
    readonly ScripturePanel _panel = new();
    int _cores = 100, _books = 100;

    /// <summary>
    /// The base constructor has run by now, so the roles and goods are loaded before the scripture
    /// catalog.
    /// </summary>
    public ScriptureLibraryTests() => ScriptureCatalog.Load(SampleConfig.Read("scripture.json"));

    static RoleId Role(string key) => IdCatalog.Current.Roles.ByKey(key);

    int Count(string? goodsKey, out string? name)
    {
        // Every key but LoiKinh counts as books, null included.
        name = goodsKey == "LoiKinh" ? "Lõi" : "Sách";
        return goodsKey == "LoiKinh" ? _cores : _books;
    }

    /// <summary>
    /// The opened array holds one number of opened nodes per meridian. The defaults describe a
    /// level 30 character in its home role with nothing to wait for.
    /// </summary>
    static ScriptureBoard.Facts Facts(ushort[] opened, int level = 30, string role = "DocVu", string home = "DocVu", int wait = 0)
    {
        IdCatalog.Current.TryGetRole(Role(role), out var definition);
        return new(ScriptureCatalog.Current, IdCatalog.Current, null, opened, level, definition!.Faction, Role(role), Role(home), wait, false);
    }

    [Theory]
    [InlineData(0, 0, 30, 1, 0, "")]
    [InlineData(0, 0, 24, 1, 0, "cần cấp 25")]
    [InlineData(10, 9, 30, 9, 9, "đã hơn mạch kia 1 cấp — mở mạch kia trước")]
    [InlineData(11, 0, 30, 1, 0, "thiếu 1 Lõi")]
    [InlineData(9, 0, 30, 1, 1, "thiếu 1 Sách")]
    // The third breakthrough of a character costs more, in whichever meridian it is.
    [InlineData(9, 20, 30, 1, 4, "thiếu 1 Sách")]
    [InlineData(50, 50, 30, 0, 0, "đã mở hết")]
    public void The_next_node_says_what_it_lacks(int opened, int other, int level, int cores, int books, string blocked)
    {
        (_cores, _books) = (cores, books);
        // What is lacking is the price less the stock: the step after node 9 costs 2 books while
        // the other meridian is at 0, but 5 when that one is at 20. With 50 and 50 the empty stock
        // goes unmentioned, since a full meridian is reported first.
        _board.Rebuild(Facts([(ushort)opened, (ushort)other], level), Count);
        Assert.Equal(blocked, _board.Meridians[0].OpenBlocked);
    }

    [Fact]
    public void A_class_can_be_taken_up_after_its_first_breakthrough_and_left_again_after_a_while()
    {
        // Ten opened nodes include the first breakthrough and nine stop just short of it, so only
        // the first meridian can be switched to.
        _board.Rebuild(Facts([10, 9]), Count);
        Assert.True(_board.Meridians[0].CanSwitch);
        Assert.False(_board.Meridians[1].CanSwitch);
        Assert.False(_board.CanGoHome);

        var borrowed = IdCatalog.Current.Roles.KeyOf(_board.Meridians[0].Role);
        _board.Rebuild(Facts([10, 9], role: borrowed, wait: 12), Count);
        Assert.Equal(("đang dùng", "chờ 12 giây nữa"), (_board.Meridians[0].SwitchBlocked, _board.GoHomeBlocked));
        _board.Rebuild(Facts([10, 9], role: borrowed), Count);
        Assert.True(_board.CanGoHome);
        _board.Rebuild(Facts([10, 9]) with { ActiveRole = RoleId.None }, Count);
        Assert.Equal("chưa chọn phái", _board.Meridians[0].SwitchBlocked);
    }

    /// <summary>Or the library would offer what the realm refuses.</summary>
    [Fact]
    public void A_fight_lasts_as_long_for_the_library_as_for_the_realm() =>
        Assert.Equal(ZorClient.FightSeconds, StatCatalog.Parse(SampleConfig.Read("stats.json"), IdCatalog.Current).Formula.InCombatSeconds);

    [Fact]
    public void A_click_on_the_next_node_opens_it_once_and_a_lost_answer_does_not_lock_the_window()
    {
        Show(_panel);
        _panel.Toggle();
        Frame();
        // Opening the window asks for the state. That request is taken out here so that the next
        // one can only come from the click.
        Assert.True(_panel.TakeRequest(out var asked));
        Assert.Equal(ScriptureAction.State, asked.Action);

        ClickFirstNode();
        Assert.True(_panel.TakeRequest(out asked));
        Assert.Equal(new ScripturePanel.Asked(ScriptureAction.OpenNode, 0), asked);
        ClickFirstNode();
        Assert.False(_panel.TakeRequest(out _));
        // No answer was ever applied, so only the passing of time can free the node for another
        // click.
        Clock.Now += 11;
        ClickFirstNode();
        Assert.True(_panel.TakeRequest(out _));
    }

    [Fact]
    public void The_chart_leaves_no_garbage()
    {
        Show(_panel);
        _panel.Toggle();
        Assert.Equal(0, Garbage.Of(() => Frame(13)));
    }

    /// <summary>
    /// Kept between frames, because a new array in each would count as garbage in the allocation
    /// test.
    /// </summary>
    readonly ushort[] _opened = [0, 0];

    void Frame(ushort opened = 0)
    {
        _opened[0] = opened;
        // Turning Count into a delegate allocates, so it is done once and kept in _count.
        _board.Rebuild(Facts(_opened), _count ??= Count);
        _panel.Bind(_board);
        Script.Frame();
    }

    ScriptureBoard.GoodsCounter? _count;

    void ClickFirstNode()
    {
        // The node is found from a centred window of 760 by 474, so another panel size would move
        // it from under the click.
        const float width = 760, height = 474;
        Script.Click((Screen.Width - width) / 2 + 187, (Screen.Height - height - 41) / 2 + UiWindow.ContentTop + 152);
    }
}
