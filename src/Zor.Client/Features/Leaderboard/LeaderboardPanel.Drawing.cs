/*
 * Draws the leaderboard: tabs, one page of rows, the player's own rank, the page buttons and a
 * menu for a clicked name. Draw paints the frame, then the body through DrawBody, and the menu
 * last so that it lies on top. Clicks are handled while drawing and lead to Show, Turn, Close or
 * the menu. Positions are fixed offsets from the panel's corner, so sizes and offsets have to be
 * changed together.
 */
using System.Globalization;

namespace Zor.Client;

public sealed partial class LeaderboardPanel
{
    const float Width = 620, Height = 442, Pad = 14, RowHeight = 26, TabHeight = 28;
    /// <summary>
    /// The name gets what these columns leave: 620 less two pads of 14 is 592, less 44, 150 and 130
    /// is 268.
    /// </summary>
    const float RankWidth = 44, ExtraWidth = 130, ValueWidth = 150, MenuWidth = 150;

    static readonly Color HoverFill = new(0.35f, 0.20f, 0.05f, 0.18f);

    /// <param name="Value">Heads the column of the values.</param>
    readonly record struct Tab(LeaderboardBoard Board, string Label, string Value);

    /// <summary>
    /// The index in this array is the tab's number, which _tab holds. The texts stay untranslated
    /// here and are translated when they are drawn.
    /// </summary>
    static readonly Tab[] Tabs =
    [
        new(LeaderboardBoard.Level, Loc.N("Cấp"), Loc.N("Cấp")),
        new(LeaderboardBoard.CombatPower, Loc.N("Lực chiến"), Loc.N("Lực chiến")),
        new(LeaderboardBoard.Enhance, Loc.N("Phụ ma"), Loc.N("Tổng phụ ma")),
        new(LeaderboardBoard.BossKills, Loc.N("Phó bản"), Loc.N("Boss phó bản")),
        new(LeaderboardBoard.WorldBossKills, Loc.N("Boss"), Loc.N("Boss đã hạ")),
        new(LeaderboardBoard.PvpWins, Loc.N("PvP thắng"), Loc.N("Trận thắng")),
        new(LeaderboardBoard.Guild, Loc.N("Bang"), Loc.N("Cấp · quỹ")),
    ];

    /// <summary>
    /// Has to stand below Tabs, since static fields are set in the order of the text and Tabs would
    /// still be null above it.
    /// </summary>
    static readonly string[] TabLabels = [.. Tabs.Select(tab => tab.Label)];

    readonly record struct RowText(string Rank, string Extra, string Value);

    /// <summary>
    /// The board is told along with the row because the same number reads differently by board: as
    /// a level, a percentage or an amount. Describe clamps the percentage to the range of ushort
    /// first, since a plain cast would turn 65536 into 0.
    /// </summary>
    readonly Wordings<(LeaderboardBoard Board, LeaderboardRow Row), RowText> _rows = new(told =>
        new(told.Row.Rank.ToString(CultureInfo.InvariantCulture), DescribeExtra(told.Board, told.Row.Extra), Describe(told.Board, told.Row.Value)));
    readonly Wording<(LeaderboardBoard Board, int Rank, long Value)> _mine =
        new(told => Loc.T("Hạng của bạn: #") + told.Rank + "   ·   " + Describe(told.Board, told.Value));
    /// <summary>
    /// Pages count from 0 inside and from 1 for the player: page 0 of 3 reads "1 / 3".
    /// </summary>
    readonly Wording<(int Page, int Count)> _pages = new(told => Loc.T("Trang ") + (told.Page + 1) + " / " + told.Count);

    bool Guilds => Board == LeaderboardBoard.Guild;

    /// <summary>A value as players read it: those by level carry a second quantity.</summary>
    public static string Describe(LeaderboardBoard board, long value) => board switch
    {
        LeaderboardBoard.Level => Loc.T("Cấp ") + value / LeaderboardPacket.LevelScale,
        LeaderboardBoard.Guild => Loc.T("Cấp ") + value / LeaderboardPacket.LevelScale + " · " + Money.Format(value % LeaderboardPacket.LevelScale),
        LeaderboardBoard.Enhance => "+" + EnhanceText.Percent((ushort)Math.Clamp(value, 0, ushort.MaxValue)),
        _ => Money.Format(value),
    };

    /// <summary>
    /// For guilds the number is a count of members, otherwise the id of a role. 0, an unknown id or
    /// a missing catalog gives a dash.
    /// </summary>
    static string DescribeExtra(LeaderboardBoard board, ushort extra)
    {
        if (board == LeaderboardBoard.Guild) return extra + Loc.T(" người");
        return extra != 0 && IdCatalog.IsLoaded && IdCatalog.Current.Roles.TryById(new RoleId(extra), out var role) ? role.DisplayName : "—";
    }

    public void Draw()
    {
        if (!Visible) return;
        var box = Bounds;
        UiFrame.Paint(box, Loc.T("Bảng xếp hạng"), 18);
        GuiShield.Draw(Names.Visible, this, static panel => panel.DrawBody(panel.Bounds));
        // Asked again after the body, since a click on a row there may just have opened the menu.
        if (Names.Visible) DrawMenu(box);
    }

    void DrawMenu(Rect box)
    {
        ListChoices(Names.Target);
        // An outside click is looked for only when Names.Draw returns false.
        if (!Names.Draw() && GuiShield.EatOutside(box)) CloseMenu();
    }

    void DrawBody(Rect box)
    {
        if (UiFrame.Close(box)) Close();
        var line = new Rect(box.X + Pad, box.Y + 44, box.Width - 2 * Pad, TabHeight);
        // A negative result means that no tab was chosen.
        if (UiFrame.Tabs(line, Loc.Array(TabLabels), _tab, 6) is >= 0 and var tab) Show(tab);

        line = line with { Y = box.Y + 80, Height = RowHeight };
        // The heading goes through DrawCells like the rows, so the columns stay in line.
        DrawCells(
            line, Guilds ? Loc.T("Bang") : Loc.T("Nhân vật"), new RowText("#", Guilds ? Loc.T("Thành viên") : Loc.T("Nghề"), Loc.T(Tabs[_tab].Value)),
            UiInk.Dim, UiInk.Dim);
        UiRule.Horizontal(line.X, line.Y + 24, line.Width);
        line.Y += RowHeight;
        DrawRows(line, box);
        // The foot keeps its place however many rows there are. 270 has room for ten rows of 26;
        // an eleventh would run into it.
        DrawFoot(line with { Y = line.Y + 270 });
    }

    void DrawRows(Rect line, Rect box)
    {
        // Tells a page that hasn't arrived from a board that is empty.
        if (!_hasData || _data.Rows.Length == 0)
        {
            PanelText.Line(line.Moved(0, 4), _hasData ? Loc.T("Chưa có ai trên bảng này.") : Loc.T("Đang tải..."), UiInk.Dim);
            return;
        }

        for (var i = 0; i < _data.Rows.Length; i++, line.Y += RowHeight)
        {
            var row = _data.Rows[i];
            // Guild rows carry the name of a guild, for which the player menu has no use.
            if (!Guilds) TakeRow(line, row.Name, box);
            // Gold goes by rank and not by place on the page, so the first rows of later pages
            // don't get it.
            DrawCells(line, row.Name, _rows.For(i, (Board, row)), row.Rank <= 3 ? UiInk.Gold : UiInk.Text, UiInk.Text);
        }
    }

    /// <summary>A click on a player's row opens its menu, or closes it.</summary>
    void TakeRow(Rect line, string name, Rect box)
    {
        if (Gui.Painting && Gui.Hovers(line)) Gui.Fill(line, HoverFill);
        if (!Gui.HitArea(line with { Height = RowHeight - 1 })) return;
        // The choices come first because the menu's height is read right after.
        ListChoices(name);
        var height = Names.Height;
        // Near the bottom the menu moves up to stay inside. In a panel from 0 to 442, a menu 100
        // high starts at 328 at the latest, even for a row that ends at 366.
        Names.Toggle(name, new Rect(line.X + RankWidth, Math.Min(line.Bottom, box.Bottom - Pad - height), MenuWidth, height));
    }

    /// <param name="ink">Of rank and name.</param>
    static void DrawCells(Rect line, string name, RowText text, Color ink, Color valueInk)
    {
        var nameWidth = line.Width - RankWidth - ValueWidth - ExtraWidth;
        PanelText.Centre(line with { Width = RankWidth }, text.Rank, ink);
        PanelText.Centre(line with { X = line.X + RankWidth, Width = nameWidth }, name, ink);
        PanelText.Centre(line with { X = line.X + RankWidth + nameWidth, Width = ExtraWidth }, text.Extra, UiInk.Dim);
        PanelText.Centre(line with { X = line.Right - ValueWidth, Width = ValueWidth }, text.Value, valueInk);
    }

    /// <summary>The own rank, and the way to the other pages.</summary>
    void DrawFoot(Rect line)
    {
        UiRule.Horizontal(line.X, line.Y - 5, line.Width);
        var none = Guilds ? Loc.T("Bang của bạn chưa có hạng.") : Loc.T("Bạn chưa có hạng trên bảng này.");
        // Rank 0 means that the player has none.
        PanelText.Line(line, _hasData && _data.MyRank != 0 ? _mine.For((Board, _data.MyRank, _data.MyValue)) : none, UiInk.Gold);

        // At least one page, so that an empty board reads "1 / 1" and not "1 / 0".
        var pages = _hasData ? Math.Max((int)_data.PageCount, 1) : 1;
        var button = new Rect(line.X, line.Bottom, 90, 24);
        if (UiButton.Draw(button, Loc.T("‹ Trước"), _hasData && _page > 0)) Turn(_page - 1);
        if (UiButton.Draw(button with { X = line.Right - 90 }, Loc.T("Sau ›"), _hasData && _page < pages - 1)) Turn(_page + 1);
        // Sits between the buttons: 90 for each and a gap of 10 make 100 on either side.
        PanelText.Centre(line with { X = line.X + 100, Y = line.Bottom, Width = line.Width - 200, Height = 24 }, _pages.For((_page, pages)), UiInk.Text);
    }
}
