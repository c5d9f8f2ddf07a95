/*
 * Draws the member table, the table of applicants, and the menu that a press on a member opens.
 * The header, the rows and the rules of the member table share one Columns value, which keeps them
 * in line, and the profile of another guild uses them too. GuildRules decides by rank which
 * buttons appear. Ranks, invitations and applications are asked for at once, while kicking first
 * puts a question into _question. An empty _profile tells the menu that the names come from the
 * own roster.
 */
namespace Zor.Client;

/// <summary>The members of a guild, what the player may do with them, and who wants to join.</summary>
public sealed partial class GuildPanel
{
    /// <summary>
    /// Two buttons fit: the first starts 3 in, the second 64 further, and that one ends at 127 of
    /// the 130.
    /// </summary>
    const float ActionsWidth = 130, ActionWidth = 60;
    /// <summary>
    /// OpenMenu reserves height for this many choices. If DrawMenu offers more, the menu's foot may
    /// fall outside the window.
    /// </summary>
    const int MostChoices = 5;

    readonly Wordings<int> _levels = new(level => level.ToString()), _applicantLevels = new(level => level.ToString());
    readonly Wordings<int> _ranks = new(rank => SocialText.Name((GuildRank)rank));
    readonly Wordings<long> _contributed = new(Money.Format);
    readonly Wordings<GuildMemberView> _seen = new(member => member.LastSeen);
    readonly Wordings<ApplicantView> _waited = new(applicant => applicant.Waited);

    string _invited = "";
    Vector2 _membersScroll, _applicantsScroll;

    /// <summary>Where the columns of the member table end.</summary>
    readonly record struct Columns(float Name, float Level, float Rank, float Contributed, float Seen)
    {
        /// <summary>
        /// The results are ends measured from the table's left, so a cell is as wide as the
        /// difference of two neighbours. A width of 400 gives 96, 128, 220, 300 and 400. The floor
        /// of 120 holds for the first four; the last keeps the given width.
        /// </summary>
        public static Columns For(float width)
        {
            var data = Math.Max(width, 120);
            return new(0.24f * data, 0.32f * data, 0.55f * data, 0.75f * data, width);
        }
    }

    void DrawMembers(Rect area, SocialState social)
    {
        var rank = social.GuildRank;
        var (mayRank, mayKick, mayInvite) = (GuildRules.CanPromote(rank), GuildRules.CanKick(rank), GuildRules.CanInvite(rank));
        var inner = area.Width - BarRoom;
        // Room for buttons is taken off only for a rank that may use one; for others the columns
        // fill the whole width.
        var columns = Columns.For(inner - (mayRank || mayKick ? ActionsWidth : 0));
        var invite = area with { Y = area.Bottom - UiInput.Height, Height = UiInput.Height };
        // The table stops 6 above the invitation row, or goes down to the area's foot if that row
        // is not shown.
        var view = DrawMemberHeader(area with { Height = (mayInvite ? invite.Y - 6 : area.Bottom) - area.Y }, columns);
        var height = Math.Max(view.Height, Pitch * social.Roster.Count);
        _membersScroll = TouchScroll.Begin(view, _membersScroll, new Rect(0, 0, inner, height));
        for (var i = 0; i < social.Roster.Count; i++)
        {
            var (member, button) = (social.Roster[i], new Rect(columns.Seen + 3, Pitch * i, ActionWidth, Row));
            DrawMember(i, member, columns, view, _membersScroll.Y);
            // A new rank moves him to another row, and the second half of a double click would hit who has come there.
            Gui.BeginGroup(new Rect(0, 0, inner, height), member.Name);
            // A president is offered neither promotion nor demotion. An officer can be demoted
            // here, and the remaining ranks promoted.
            if (mayRank && member.Rank != GuildRank.President)
            {
                var isOfficer = member.Rank == GuildRank.Officer;
                if (UiButton.Exact(button, isOfficer ? Loc.T("Giáng") : "Phong")) Ask(isOfficer ? GuildAction.Demote : GuildAction.Promote, member.Name);
            }

            // The rank must be strictly lower, which rules out equals and the player's own row.
            // Beside a rank button this one moves 64 to the right; alone it moves 32, which
            // centres it: 35 to 95 of 130.
            if (mayKick && member.Rank < rank && UiButton.Exact(button.Moved(mayRank ? 64 : 32, 0), Loc.T("Đuổi"))) _question = AboutKicking(member.Name);
            Gui.EndGroup();
            UiRule.BetweenRows(2, Pitch * i + 29, inner - 4, i, social.Roster.Count);
        }

        DrawColumns(columns, height);
        if (mayRank || mayKick) UiRule.Vertical(columns.Seen, 0, height);
        TouchScroll.End(true);
        // The invitation row lies outside the scrolled list, so it is drawn after the list has
        // ended.
        if (!mayInvite) return;
        _invited = UiInput.Text(invite with { Width = invite.Width - 106 }, _invited, GuildRules.MaxNameLength);
        // A blank name sends nothing and leaves the field as it is; the lines below run for a
        // press with a real name.
        if (!UiButton.Field(invite with { X = invite.Right - 102, Width = 102 }, Loc.T("Mời vào bang")) || _invited.Trim() is not { Length: > 0 } name) return;
        Ask(GuildAction.Invite, name);
        _invited = "";
    }

    /// <returns>The place of the list below the header.</returns>
    static Rect DrawMemberHeader(Rect area, Columns columns)
    {
        UiRule.HeaderCell(area.X, area.Y, columns.Name, Loc.T("Thành viên"));
        UiRule.HeaderCell(area.X + columns.Name, area.Y, columns.Level - columns.Name, Loc.T("Cấp"));
        UiRule.HeaderCell(area.X + columns.Level, area.Y, columns.Rank - columns.Level, Loc.T("Chức"));
        UiRule.HeaderCell(area.X + columns.Rank, area.Y, columns.Contributed - columns.Rank, Loc.T("Cống hiến"));
        UiRule.HeaderCell(area.X + columns.Contributed, area.Y, columns.Seen - columns.Contributed, Loc.T("Lần cuối"));
        UiRule.HeaderLine(area.X, area.Y, area.Width);
        return Rect.FromEdges(area.X, area.Y + UiRule.HeaderHeight, area.Right, area.Bottom);
    }

    static void DrawColumns(Columns columns, float height)
    {
        UiRule.Vertical(columns.Name, 0, height);
        UiRule.Vertical(columns.Level, 0, height);
        UiRule.Vertical(columns.Rank, 0, height);
        UiRule.Vertical(columns.Contributed, 0, height);
    }

    /// <summary>
    /// The row is placed within the scrolled content. View and scrolled serve to turn its top into
    /// a place on the panel for the menu.
    /// </summary>
    void DrawMember(int index, GuildMemberView member, Columns columns, Rect view, float scrolled)
    {
        var row = new Rect(0, Pitch * index, columns.Seen, Row);
        // Tested before the row is made higher, so the area that reacts to a press stays Row high
        // and the extra 10 is for text alone.
        if (Gui.HitArea(row)) OpenMenu(member.Name, view, row.Y - scrolled);
        // Between the rules there is room for two lines.
        row = row with { Y = row.Y - 5, Height = Row + 10 };
        var ink = member.Online ? UiInk.Text : UiInk.Dim;
        PanelText.Cell(row with { Width = columns.Name }, member.Name, ink);
        PanelText.Cell(row with { X = columns.Name, Width = columns.Level - columns.Name }, _levels.For(index, member.Level), ink);
        PanelText.Cell(row with { X = columns.Level, Width = columns.Rank - columns.Level }, _ranks.For(index, (int)member.Rank), ink);
        PanelText.Cell(row with { X = columns.Rank, Width = columns.Contributed - columns.Rank }, _contributed.For(index, member.Contributed), ink);
        PanelText.Cell(row with { X = columns.Contributed, Width = columns.Seen - columns.Contributed }, _seen.For(index, member), ink);
    }

    /// <summary>Beside the row; near the window's foot so high that all of it shows.</summary>
    void OpenMenu(string member, Rect view, float row)
    {
        // The scroll is already taken off row, so adding the view's top gives the place on the
        // panel.
        var top = Math.Min(view.Y + row, _window.Height - RowMenu.HeightOf(MostChoices));
        Names.Toggle(member, new Rect(view.X + 20, top, view.Width, Math.Max(0, _window.Height - top)));
    }

    /// <summary>Members of other guilds are only looked at and spoken to.</summary>
    void DrawMenu(SocialState social)
    {
        var name = Names.Target;
        // The target is looked up anew on each draw. Once he has left the list, the menu closes
        // instead of acting on somebody who is gone.
        if (!Lists(_profile.Length == 0 ? social.Roster : social.ProfileMembers, name))
        {
            CloseMenu();
            return;
        }

        // isMate tells which list is on show, not whether the name was found in the roster.
        var (isOther, isMate) = (!CharacterNameRules.Same(name, _myName), _profile.Length == 0);
        Names.Begin();
        Names.Offer(NameChoice.Whisper, isOther);
        Names.Offer(NameChoice.PartyInvite, isOther && isMate);
        Names.Offer(NameChoice.Befriend, isOther && !social.IsFriend(name));
        // The same rule as for the button in the table: the right to kick, and a strictly lower
        // rank.
        Names.Offer(NameChoice.Kick, isOther && isMate && GuildRules.CanKick(social.GuildRank) && RankOf(social, name) < social.GuildRank);
        Names.Draw();
    }

    /// <summary>
    /// Compares exactly, since OpenMenu took the name from such a list unchanged.
    /// </summary>
    static bool Lists(IReadOnlyList<GuildMemberView> members, string name)
    {
        for (var i = 0; i < members.Count; i++) if (members[i].Name == name) return true;
        return false;
    }

    /// <summary>Whom the menu named.</summary>
    public void AskToKick(string name) => _question = AboutKicking(name);

    /// <summary>
    /// Looks in the own roster, whichever list is shown. A name that is not there counts as a plain
    /// member.
    /// </summary>
    static GuildRank RankOf(SocialState social, string name)
    {
        foreach (var member in social.Roster)
            if (CharacterNameRules.Same(member.Name, name)) return member.Rank;
        return GuildRank.Member;
    }

    void DrawApplications(Rect area, SocialState social)
    {
        var applicants = social.GuildApplicants;
        // The rank is checked along with the count, so applicants are not listed for those who may
        // not answer them, and the label tells which of the two reasons holds.
        if (!GuildRules.CanInvite(social.GuildRank) || applicants.Count == 0)
        {
            Gui.Label(area with { Height = 120 }, GuildRules.CanInvite(social.GuildRank)
                ? Loc.T("Chưa có ai xin vào bang.") : Loc.T("Chỉ phó bang trở lên mới xem và duyệt được đơn."), _dim);
            return;
        }

        var inner = area.Width - BarRoom;
        var data = Math.Max(inner - ActionsWidth, 80);
        // Starts of the second and third column. With inner at 500, data is 370 and these are
        // 201.5 and 268.1.
        var (level, waited) = (0.55f * data - 2, 0.73f * data - 2);
        UiRule.HeaderCell(area.X, area.Y, level, Loc.T("Người xin"));
        UiRule.HeaderCell(area.X + level, area.Y, waited - level, Loc.T("Cấp"));
        UiRule.HeaderCell(area.X + waited, area.Y, data - waited, Loc.T("Chờ"));
        UiRule.HeaderLine(area.X, area.Y, area.Width);
        var view = Rect.FromEdges(area.X, area.Y + UiRule.HeaderHeight, area.Right, area.Bottom);
        var height = Math.Max(view.Height, Pitch * applicants.Count);
        _applicantsScroll = TouchScroll.Begin(view, _applicantsScroll, new Rect(0, 0, inner, height));
        for (var i = 0; i < applicants.Count; i++)
        {
            var (applicant, row) = (applicants[i], new Rect(0, Pitch * i, level, Row));
            PanelText.Cell(row, applicant.Name, UiInk.Text);
            PanelText.Cell(row with { X = level, Width = waited - level }, _applicantLevels.For(i, applicant.Level), UiInk.Text);
            PanelText.Cell(row with { X = waited, Width = data - waited }, _waited.For(i, applicant), UiInk.Dim);
            var button = row with { X = data + 3, Width = ActionWidth };
            // The second half of a double click never answers the next one, who has moved up.
            Gui.BeginGroup(new Rect(0, 0, inner, height), applicant.Name);
            // Nothing is taken off the list here; the row stays until the social state no longer
            // holds the applicant.
            if (UiButton.Exact(button, Loc.T("Duyệt"))) Ask(GuildAction.AcceptApplication, applicant.Name);
            if (UiButton.Exact(button.Moved(64, 0), Loc.T("Từ chối"))) Ask(GuildAction.DeclineApplication, applicant.Name);
            Gui.EndGroup();
            UiRule.BetweenRows(2, row.Bottom + 7, inner - 4, i, applicants.Count);
        }

        UiRule.Vertical(level, 0, height);
        UiRule.Vertical(waited, 0, height);
        UiRule.Vertical(data, 0, height);
        TouchScroll.End(true);
    }
}
