/*
 * Draws the party window and turns its buttons into a SocialCommand, which waits until the caller
 * fetches it with TakeCommand. Bind must supply the social state before Draw shows anything. Draw
 * then chooses between DrawAlone and DrawParty, and the latter works out the height of the lower
 * controls first and gives the member list the rest. The own rank, found by name, and the VIP
 * level decide which buttons appear. Pressing one changes nothing in the lists here; they show
 * what the bound state holds.
 */
namespace Zor.Client;

/// <summary>
/// The party window: who is in it and what the player may do with them, and the players who want to join. Invitations to the
/// player himself wait on the notice board.
/// </summary>
public sealed class SocialPanel : IFramedPanel
{
    /// <summary>
    /// Row is the height of a line of plain text. Lines with buttons or input use ControlRow, which
    /// may be taller, so the two can't be exchanged in the sums below.
    /// </summary>
    const float Width = 380, MaxHeight = 400, Row = 22, RowGap = 8, Pad = 8, Top = 43, Footer = 18, HeaderRow = 24, BarRoom = 18;
    const float TeleportWidth = 46, RankWidth = 66, ButtonGap = 4;
    const int ApplicantsSeen = 3;

    static GuiStyle? _dim, _title;

    readonly Wording<int> _titleText = new(members => Loc.T("Tổ đội — ") + members + "/" + PartyRules.MaxMembers + Loc.T(" người"));
    readonly Wording<int> _applicantsText = new(applicants => Loc.T("Đơn xin vào (") + applicants + ")");
    readonly Wordings<int> _levels = new(level => level.ToString());
    readonly Wordings<(int Rank, bool Near)> _ranks = new(told => SocialText.Name((PartyRank)told.Rank) + (told.Near ? "" : Loc.T(" (khu khác)")));
    readonly Wordings<ApplicantView> _applicants = new(who => who.Name + Loc.T("  cấp ") + who.Level + Loc.T("  · chờ ") + who.Waited);

    Request<SocialCommand> _command;
    SocialState? _social;
    /// <summary>
    /// _invited keeps the typed name from one Draw to the next, since the input field is given its
    /// text anew each time.
    /// </summary>
    string _myName = "", _invited = "";
    Vector2 _scroll, _applicantScroll;

    public string Name => Loc.T("tổ đội");
    public bool Visible { get; private set; }

    /// <summary>High ones may travel to their mates.</summary>
    public int VipLevel { get; set; }

    public Rect Bounds
    {
        get
        {
            // Worked out on each call, so the window follows a changed safe area. A safe height of
            // 360 gives 356, one of 700 gives the full 400.
            var safe = HudLayout.Safe;
            var size = new Vector2(Width, Math.Min(safe.Height - 4, MaxHeight));
            return new Rect(safe.Center - size / 2, size);
        }
    }

    /// <summary>
    /// At least 28, and more where input fields are taller. The list's pitch and the layout sums
    /// build on it, so they grow along.
    /// </summary>
    static float ControlRow => Math.Max(28, UiInput.Height);

    /// <summary>
    /// A missing name becomes empty, so MyRank finds no own entry and falls back to Member.
    /// </summary>
    public void Bind(SocialState social, string? myName) => (_social, _myName) = (social, myName ?? "");

    public void OpenParty() => Visible = true;

    public bool TakeCommand(out SocialCommand command) => _command.Take(out command);

    public void Close() => Visible = false;

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    public void Draw()
    {
        if (!Visible || _social == null) return;
        EnsureStyles();
        var box = Bounds;
        UiFrame.Paint(box, Loc.T("Tổ đội"), Footer);
        // The rest of this Draw still paints after a close; the window is gone from the next one
        // on.
        if (UiFrame.Close(box)) Close();
        var body = Rect.FromEdges(box.X + Pad, box.Y + Top, box.Right - Pad, box.Bottom);
        if (_social.InParty) DrawParty(body, _social);
        else DrawAlone(body);
    }

    static void EnsureStyles()
    {
        // _title is set last and stands for both styles, so a further style must be made before
        // it. They are static and thus shared between panels.
        if (_title != null) return;
        _dim = PanelText.Make(0, UiInk.Dim);
        _title = new GuiStyle(UiSkin.Paper().Label) { FontStyle = FontStyle.Bold };
    }

    void DrawAlone(Rect body)
    {
        Gui.Label(body with { Height = Row }, Loc.T("Chưa ở tổ đội nào."));
        Gui.Label(new Rect(body.X, body.Y + 26, body.Width, Row), Loc.T("Rủ ai đó — lời mời tự lập đội, không cần lập trước."));
        DrawInvite(body with { Y = body.Y + 54, Height = ControlRow });
    }

    void DrawInvite(Rect row)
    {
        // In a body 364 wide the field takes 254 and the button starts at 258, which leaves a gap
        // of 4.
        _invited = UiInput.Text(row with { Width = row.Width - 110 }, _invited, FriendRules.MaxNameLength);
        if (UiButton.Field(row with { X = row.Right - 106, Width = 106 }, Loc.T("Rủ vào đội"))) Ask(PartyAction.Invite, _invited.Trim());
    }

    void DrawParty(Rect body, SocialState social)
    {
        var rank = MyRank(social);
        var mayInvite = PartyRules.CanInvite(rank);
        var row = body with { Height = ControlRow };
        Gui.Label(body with { Height = Row }, _titleText.For(social.Party.Count), _title);

        // The list takes what the controls below it leave.
        var applications = mayInvite ? ApplicationsHeight(social) : 0;
        // The sum must match the steps by which the row moves down below. With a ControlRow of 28
        // and no applicants, someone who may invite needs 28 + 6 + 44 + 4 + 28 + 6 = 116, anyone
        // else 34.
        var controls = ControlRow + 6 + (mayInvite ? applications + 4 + ControlRow + 6 : 0);
        var header = body.Y + 26;
        // At least two rows stay visible. In a window 400 high the body has 357; less 26 for the
        // title, 8 of air, 116 of controls and 24 of header, 183 remain for the members.
        var view = Math.Max(2 * ControlRow, body.Bottom - header - 8 - controls - HeaderRow);
        DrawMembers(new Rect(body.X, header, body.Width, HeaderRow + view), social, PartyRules.CanKick(rank));

        row.Y = header + HeaderRow + view + 6;
        if (mayInvite)
        {
            DrawApplications(row with { Height = applications }, social);
            row.Y += applications + 4;
            DrawInvite(row);
            row.Y += ControlRow + 6;
        }

        if (UiButton.Exact(row, Loc.T("Rời đội"))) Ask(PartyAction.Leave, "");
    }

    void DrawMembers(Rect area, SocialState social, bool mayKick)
    {
        var mayTeleport = VipLevel >= VipPerks.PartyTeleportLevel;
        var inner = area.Width - BarRoom;
        // Teleport takes 50, promote and kick together 144. A list 364 wide has 346 beside the
        // scroll bar, so with all three buttons 152 remain for the data.
        var actions = (mayTeleport ? TeleportWidth + ButtonGap : 0) + (mayKick ? 2 * (RankWidth + ButtonGap) + ButtonGap : 0);
        // Held to at least 80, so the three text columns don't collapse beside the buttons.
        var data = Math.Max(80, inner - actions);
        // Both are the left edges of the second and third columns, not widths: with 152 for the
        // data they lie at about 62 and 83.
        var (level, rank) = (0.42f * data - 2, 0.56f * data - 2);
        UiRule.HeaderCell(area.X, area.Y, level, Loc.T("Thành viên"));
        UiRule.HeaderCell(area.X + level, area.Y, rank - level, Loc.T("Cấp"));
        UiRule.HeaderCell(area.X + rank, area.Y, data - rank, Loc.T("Chức"));
        UiRule.HeaderLine(area.X, area.Y, area.Width);

        var view = new Rect(area.X, area.Y + HeaderRow, area.Width, area.Height - HeaderRow);
        var (party, pitch) = (social.Party, ControlRow + RowGap);
        // Never less than the visible part, so the upright rules reach the bottom even in a small
        // party.
        var height = Math.Max(view.Height, pitch * party.Count + 4);
        _scroll = TouchScroll.Begin(view, _scroll, new Rect(0, 0, inner, height));
        for (var i = 0; i < party.Count; i++)
        {
            // Inside the scroll area coordinates start at 0, not at the window's edge. The 4
            // leaves room above the first row.
            var (mate, row) = (party[i], new Rect(0, pitch * i + 4, inner, ControlRow));
            var ink = mate.SameZone ? UiInk.Text : UiInk.Dim;
            PanelText.Cell(row with { Width = level }, mate.Name, ink);
            PanelText.Cell(row with { X = level, Width = rank - level }, _levels.For(i, mate.Level), ink);
            PanelText.Cell(row with { X = rank, Width = data - rank }, _ranks.For(i, ((int)mate.Rank, mate.SameZone)), ink);
            // The own row has no buttons. The group below covers the whole content from its
            // origin, so the row's coordinates hold inside it unchanged.
            if (mate.Name != _myName)
            {
                // The second half of a double click never throws out the next one, who has moved up.
                Gui.BeginGroup(new Rect(0, 0, inner, height), mate.Name);
                DrawActions(row with { X = data, Width = inner - data }, mate.Name, mayTeleport, mayKick);
                Gui.EndGroup();
            }

            UiRule.BetweenRows(2, row.Bottom + RowGap / 2, inner - 4, i, party.Count);
        }

        UiRule.Vertical(level, 0, height);
        UiRule.Vertical(rank, 0, height);
        if (actions > 0) UiRule.Vertical(data, 0, height);
        TouchScroll.End(true);
    }

    void DrawActions(Rect room, string mate, bool mayTeleport, bool mayKick)
    {
        // Width of the buttons without the outer gaps, used to centre them. With all three it is
        // 186 in a room of 194, which leaves 4 on either side.
        var block = (mayTeleport ? TeleportWidth : 0) + (mayKick ? 2 * RankWidth + ButtonGap : 0) + (mayTeleport && mayKick ? ButtonGap : 0);
        var button = room with { X = room.Center.X - block / 2, Width = TeleportWidth };
        if (mayTeleport)
        {
            if (UiButton.Exact(button, Loc.T("Tới"))) Ask(PartyAction.TeleportTo, mate);
            button.X += TeleportWidth + ButtonGap;
        }

        if (!mayKick) return;
        // The rectangle already stands right of the teleport button if there is one, else at the
        // start of the block.
        button.Width = RankWidth;
        if (UiButton.Exact(button, "Phong")) Ask(PartyAction.Promote, mate);
        if (UiButton.Exact(button.Moved(RankWidth + ButtonGap, 0), Loc.T("Đuổi"))) Ask(PartyAction.Kick, mate);
    }

    /// <summary>More applicants than fit are scrolled.</summary>
    static float ApplicationsHeight(SocialState social) =>
        Row + (social.PartyApplicants.Count == 0 ? Row : (ControlRow + RowGap) * Math.Min(ApplicantsSeen, social.PartyApplicants.Count));

    void DrawApplications(Rect area, SocialState social)
    {
        var waiting = social.PartyApplicants;
        Gui.Label(area with { Height = Row }, _applicantsText.For(waiting.Count), _dim);
        // The part of the area below the caption. ApplicationsHeight reserves the same caption row
        // plus up to three applicants, so the two must change together.
        var list = Rect.FromEdges(area.X, area.Y + Row, area.Right, area.Bottom);
        if (waiting.Count == 0)
        {
            Gui.Label(list with { X = list.X + 8 }, Loc.T("— chưa có ai xin —"), _dim);
            return;
        }

        // Width is given up for the scroll bar only from the fourth applicant on. At a pitch of 36
        // the list then shows 108 of its 144.
        var (pitch, width) = (ControlRow + RowGap, area.Width - (waiting.Count > ApplicantsSeen ? BarRoom : 0));
        _applicantScroll = TouchScroll.Begin(list, _applicantScroll, new Rect(0, 0, width, pitch * waiting.Count));
        for (var i = 0; i < waiting.Count; i++)
        {
            // At a width of 364 the text runs from 8 to 214, accept from 222 to 290 and decline
            // from 294 to 364.
            var row = new Rect(8, pitch * i, width - 158, ControlRow);
            PanelText.Cell(row, _applicants.For(i, waiting[i]), UiInk.Text, TextAnchor.MiddleLeft);
            // Grouped by name like the members: an answered applicant leaves the list and the next
            // one moves up under the pointer.
            Gui.BeginGroup(new Rect(0, 0, width, pitch * waiting.Count), waiting[i].Name);
            if (UiButton.Exact(row with { X = width - 142, Width = 68 }, Loc.T("Duyệt"))) Ask(PartyAction.AcceptApplication, waiting[i].Name);
            if (UiButton.Exact(row with { X = width - 70, Width = 70 }, Loc.T("Từ chối"))) Ask(PartyAction.DeclineApplication, waiting[i].Name);
            Gui.EndGroup();
        }

        TouchScroll.End(true);
    }

    /// <summary>
    /// Falls back to Member when the own name isn't in the list, so missing data doesn't grant a
    /// higher rank's buttons.
    /// </summary>
    PartyRank MyRank(SocialState social)
    {
        for (var i = 0; i < social.Party.Count; i++)
            if (social.Party[i].Name == _myName) return social.Party[i].Rank;
        return PartyRank.Member;
    }

    void Ask(PartyAction action, string target) => _command.Ask(SocialCommand.Of(action, target));
}
