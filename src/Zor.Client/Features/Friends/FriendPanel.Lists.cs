/*
 * Draws the four tabs of the friend window: friends, invites both ways, blocked names and enemies.
 * Each method gets the body rectangle and the current rows from DrawContents, lays the rows out
 * Pitch apart inside a scroll view, and keeps its own scroll position between frames. Nothing is
 * changed here directly: a button only files a request through Ask, or through Names for the row
 * menu, and the lists change when the social state does. EnsureStyles must have run before any of
 * it draws.
 */
namespace Zor.Client;

/// <summary>The lists under the tabs.</summary>
public sealed partial class FriendPanel
{
    const float ButtonWidth = 84, InspectWidth = 46, AnswerWidth = 60;

    static readonly string[] MenuTexts = new string[5];
    static readonly Color OfflineTint = Color.White.WithAlpha(0.65f);

    static GuiStyle? _name, _dim, _wrapped, _caption;

    readonly Wordings<FriendView> _seen = new(friend => friend.LastSeen);
    /// <summary>
    /// Received and sent invites are drawn in the same frame and both count their rows from zero,
    /// so each list has wordings of its own.
    /// </summary>
    readonly Wordings<FriendView> _received = new(WordInvite), _sent = new(WordInvite);
    readonly Wordings<int> _enemyLevels = new(level => Loc.T("Cấp ") + level);
    readonly Wordings<int> _enemyKills = new(kills => Loc.T("Hạ ") + kills + Loc.T(" lần"));
    readonly Wordings<long> _enemyAges = new(WordAge);
    /// <summary>
    /// The text depends on nothing that varies, so it is asked for with a constant key.
    /// </summary>
    readonly Wording<bool> _blockedNote = new(_ =>
        Loc.T("Không nghe chat và không nhận lời mời của những người dưới đây. Tối đa ") + FriendRules.MaxBlocked + Loc.T(" người."));
    readonly Wording<bool> _enemiesNote = new(_ =>
        Loc.T("Người phe khác đã hạ bạn ngoài khiêu chiến. Tối đa ") + FriendRules.MaxEnemies + Loc.T(" người — đầy thì bỏ người lâu nhất."));

    string _invited = "", _blocked = "";
    Vector2 _friendScroll, _invitesScroll, _sentScroll, _blockedScroll, _enemyScroll;

    /// <summary>
    /// Draw calls this each frame. _name stands for all four styles: once it is set the rest are
    /// taken as made, so a new style has to be created in here too.
    /// </summary>
    static void EnsureStyles()
    {
        if (_name != null) return;
        _name = PanelText.Make(0, UiInk.Text, TextAnchor.MiddleLeft);
        _dim = PanelText.Make(0, UiInk.Dim, TextAnchor.MiddleLeft);
        _wrapped = PanelText.Make(0, UiInk.Dim, wrap: true);
        _caption = PanelText.Make(13, UiInk.Gold, TextAnchor.MiddleLeft);
    }

    void DrawFriends(Rect body, IReadOnlyList<FriendView> friends)
    {
        // The scroll bar's room is taken off first, so that no column lies beneath it. In a body
        // 540 wide, inner is 522 and the name column about 231.
        var inner = body.Width - BarRoom;
        var names = 0.45f * inner - 4;
        UiRule.HeaderCell(body.X, body.Y, names, Loc.T("Tên"));
        UiRule.HeaderCell(body.X + names, body.Y, inner - names, Loc.T("Lần cuối online"));
        UiRule.HeaderLine(body.X, body.Y, body.Width);
        var invite = InputRow(body);
        var view = Rect.FromEdges(body.X, body.Y + UiRule.HeaderHeight, body.Right, invite.Y - 6);
        // The content is at least as high as the view, so a short list still fills it.
        var height = Math.Max(view.Height, Pitch * friends.Count);
        _friendScroll = TouchScroll.Begin(view, _friendScroll, new Rect(0, 0, inner, height));
        if (friends.Count == 0) Gui.Label(new Rect(2, 0, inner, 44), Loc.T("Chưa có ai trong danh sách. Gõ tên vào ô dưới để mời."), _wrapped);
        for (var i = 0; i < friends.Count; i++)
        {
            var (friend, row) = (friends[i], new Rect(0, Pitch * i, inner, Row));
            // row.Y is counted within the scrolled content; OpenMenu turns it into a place in the
            // window.
            if (Gui.HitArea(row)) OpenMenu(friend.Name, view, row.Y);
            Gui.Color = friend.Online ? Color.White : OfflineTint;
            PanelText.Cell(row with { Width = names }, friend.Name, UiInk.Text);
            PanelText.Cell(row with { X = names, Width = inner - names }, _seen.For(i, friend), UiInk.Text);
            // The tint for those offline is global GUI state. Without this reset it would also
            // colour the rule, the following rows and the input field.
            Gui.Color = Color.White;
            UiRule.BetweenRows(2, row.Bottom + 4, inner - 4, i, friends.Count);
        }

        UiRule.Vertical(names, 0, FootOf(friends.Count));
        TouchScroll.End(true);

        // Drawn after the scroll view has ended, because invite is measured in window coordinates.
        _invited = UiInput.Text(invite with { Width = invite.Width - 106 }, _invited, FriendRules.MaxNameLength);
        if (!UiButton.Field(invite with { X = invite.Right - 102, Width = 102 }, Loc.T("Mời kết bạn"))) return;
        Ask(FriendAction.Invite, _invited.Trim());
        _invited = "";
    }

    /// <summary>Beside the row; near the window's foot so high that all of it shows.</summary>
    void OpenMenu(string friend, Rect view, float row)
    {
        // Adding the view's top and taking off the scroll turns the row's place into a window
        // coordinate: a row at 90 in a list scrolled by 60 appears 30 below the view's top. The
        // smaller value wins, so a row near the foot gets its menu higher up.
        var top = Math.Min(view.Y + row - _friendScroll.Y, _window.Height - RowMenu.HeightOf(MenuTexts.Length));
        Names.Toggle(friend, new Rect(view.X + 20, top, view.Width, Math.Max(0, _window.Height - top)));
    }

    void DrawInvites(Rect body, SocialState social)
    {
        // The 56 are two captions of 24 and a gap of 8. A body 376 high leaves 160 for each list:
        // 24 + 160 + 8 + 24 + 160 = 376.
        var height = (body.Height - 56) / 2;
        var caption = body with { Height = Row };
        Gui.Label(caption, Loc.T("Đang chờ tôi trả lời"), _caption);
        DrawInviteList(new Rect(body.X, body.Y + 24, body.Width, height), social.FriendInvitesIn, _received, true, ref _invitesScroll);
        caption.Y += 24 + height + 8;
        Gui.Label(caption, Loc.T("Tôi đã mời"), _caption);
        DrawInviteList(new Rect(body.X, caption.Y + 24, body.Width, height), social.FriendInvitesOut, _sent, false, ref _sentScroll);
    }

    /// <summary>
    /// Both directions share this layout; incoming decides between two answer buttons and one of
    /// their joint width. The scroll position is passed by reference, as each list keeps its own
    /// field.
    /// </summary>
    void DrawInviteList(Rect view, IReadOnlyList<FriendView> rows, Wordings<FriendView> texts, bool incoming, ref Vector2 scroll)
    {
        const float Buttons = 2 * AnswerWidth + 4;
        var inner = view.Width - BarRoom;
        // For an inner width of 522 and 124 for the buttons, text is 392. The worded cell then
        // takes 342, the inspect button 46 after it, and the answer buttons start at 395, centred
        // in what is left. The floor of 100 keeps the text column from vanishing in a narrow view.
        var text = Math.Max(100, inner - Buttons - 6);
        var height = Math.Max(view.Height, Pitch * rows.Count);
        scroll = TouchScroll.Begin(view, scroll, new Rect(0, 0, inner, height));
        if (rows.Count == 0) Gui.Label(new Rect(2, 0, inner, Row), incoming ? Loc.T("Chưa có ai mời.") : Loc.T("Chưa mời ai."), _dim);
        for (var i = 0; i < rows.Count; i++)
        {
            var (name, row) = (rows[i].Name, new Rect(0, Pitch * i, text - InspectWidth - 4, Row));
            PanelText.Cell(row with { Y = row.Y - 3, Height = Row + 6 }, texts.For(i, rows[i]), UiInk.Text);
            if (UiButton.Exact(row with { X = row.Right, Width = InspectWidth }, Loc.T("Xem"))) Names.Ask(NameChoice.Inspect, name);
            var button = row with { X = text + (inner - text - Buttons) / 2, Width = incoming ? AnswerWidth : Buttons };
            // The second half of a double click never answers the next one, who has moved up.
            Gui.BeginGroup(new Rect(0, 0, inner, height), name);
            if (!incoming)
            {
                if (UiButton.Exact(button, Loc.T("Rút lại"))) Ask(FriendAction.Withdraw, name);
            }
            else if (UiButton.Exact(button, Loc.T("Đồng ý"))) Ask(FriendAction.Accept, name);
            else if (UiButton.Exact(button.Moved(AnswerWidth + 4, 0), Loc.T("Từ chối"))) Ask(FriendAction.Decline, name);
            Gui.EndGroup();
            UiRule.BetweenRows(2, row.Bottom + 4, inner - 4, i, rows.Count);
        }

        UiRule.Vertical(text, 0, FootOf(rows.Count));
        TouchScroll.End(true);
    }

    void DrawBlocked(Rect body, IReadOnlyList<string> names)
    {
        Gui.Label(body with { Height = 44 }, _blockedNote.For(true), _wrapped);
        var block = InputRow(body);
        var view = Rect.FromEdges(body.X, body.Y + 44, body.Right, block.Y - 6);
        // The scroll bar's room is only taken off the content here; the rows below reckon with the
        // whole view width. The button's offset of 102 is its own 84 plus the 18 of the bar.
        _blockedScroll = TouchScroll.Begin(view, _blockedScroll, new Rect(0, 0, body.Width - BarRoom, Math.Max(view.Height, Pitch * names.Count)));
        if (names.Count == 0) Gui.Label(new Rect(2, 0, view.Width, Row), Loc.T("Chưa chặn ai."), _dim);
        for (var i = 0; i < names.Count; i++)
        {
            var row = new Rect(2, Pitch * i, view.Width - 108, Row);
            Gui.Label(row, names[i], _name);
            // The group starts at the origin, so row coordinates hold inside it, and it bears the
            // name so that a button belongs to a person rather than to a row number.
            Gui.BeginGroup(new Rect(0, 0, view.Width, Pitch * names.Count), names[i]);
            if (UiButton.Exact(row with { X = view.Width - 102, Width = ButtonWidth }, Loc.T("Bỏ chặn"))) Ask(FriendAction.Unblock, names[i]);
            Gui.EndGroup();
        }

        TouchScroll.End(true);
        _blocked = UiInput.Text(block with { Width = block.Width - ButtonWidth - 6 }, _blocked, FriendRules.MaxNameLength);
        // A blank name sends nothing and leaves the field as it is; the pattern hands on the
        // trimmed name.
        if (!UiButton.Field(block with { X = block.Right - ButtonWidth, Width = ButtonWidth }, Loc.T("Chặn")) || _blocked.Trim() is not { Length: > 0 } name) return;
        Ask(FriendAction.Block, name);
        _blocked = "";
    }

    void DrawEnemies(Rect body, IReadOnlyList<EnemyView> enemies)
    {
        Gui.Label(body with { Height = 44 }, _enemiesNote.For(true), _wrapped);
        var view = Rect.FromEdges(body.X, body.Y + 44, body.Right, body.Bottom);
        var (inner, now) = (body.Width - BarRoom, Clock.UnixNow);
        _enemyScroll = TouchScroll.Begin(view, _enemyScroll, new Rect(0, 0, inner, Math.Max(view.Height, Pitch * enemies.Count)));
        if (enemies.Count == 0) Gui.Label(new Rect(2, 0, inner, Row), Loc.T("Chưa ai hạ bạn."), _dim);
        for (var i = 0; i < enemies.Count; i++)
        {
            // The 250 hold level, kills and age. With inner at 522 the name gets 188, the level
            // starts at 192, the kills at 252, the age at 332, and the button at 438.
            var (enemy, row) = (enemies[i], new Rect(2, Pitch * i, inner - ButtonWidth - 250, Row));
            var x = row.Width;
            Gui.Label(row, enemy.Name, _name);
            Gui.Label(row with { X = x + 4, Width = 60 }, _enemyLevels.For(i, enemy.Level), _dim);
            Gui.Label(row with { X = x + 64, Width = 80 }, _enemyKills.For(i, enemy.Kills), _dim);
            // Told in whole minutes, so the text changes no more often.
            Gui.Label(row with { X = x + 144, Width = 104 }, _enemyAges.For(i, Math.Max(0, now - enemy.LastKilledUnix) / 60), _dim);
            Gui.BeginGroup(new Rect(0, 0, inner, Pitch * enemies.Count), enemy.Name);
            if (UiButton.Exact(row with { X = inner - ButtonWidth, Width = ButtonWidth }, Loc.T("Xoá"))) Ask(FriendAction.RemoveEnemy, enemy.Name);
            Gui.EndGroup();
        }

        TouchScroll.End(true);
    }

    /// <summary>Where the last of so many rows ends.</summary>
    static float FootOf(int rows) => rows == 0 ? 0 : Pitch * (rows - 1) + Row;

    /// <summary>The row at the foot of a tab in which a name is typed.</summary>
    static Rect InputRow(Rect body) => body with { Y = body.Bottom - UiInput.Height, Height = UiInput.Height };

    /// <summary>
    /// Without a class name only the level is told. The waiting time comes from the view itself.
    /// </summary>
    static string WordInvite(FriendView who)
    {
        var kind = who.ClassName.Length == 0 ? Loc.T("cấp ") + who.Level : Loc.T(who.ClassName) + Loc.T(" · cấp ") + who.Level;
        return who.Name + "  ·  " + kind + Loc.T("  ·  chờ ") + who.Waited;
    }

    /// <summary>
    /// Whole divisions round down: 59 stays minutes, 60 to 119 is one hour, 1439 is 23 hours and
    /// 1440 the first day.
    /// </summary>
    static string WordAge(long minutes) => minutes < 1 ? Loc.T("vừa xong")
        : minutes < 60 ? minutes + Loc.T(" phút trước")
        : minutes < 1440 ? minutes / 60 + Loc.T(" giờ trước")
        : minutes / 1440 + Loc.T(" ngày trước");
}
