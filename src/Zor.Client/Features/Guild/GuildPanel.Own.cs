/*
 * Offers the founding of a guild to a player without one, and shows a member the facts of his own.
 * Founding, upgrading and the motto are sent at once through Ask, while leaving and disbanding
 * first put a question into _question. DrawOwnGuild works downwards: its helpers return the height
 * at which the next part goes on, and the directory button is placed from the foot up. That button
 * switches _showsDirectory and clears _profile, the state shared with the directory.
 */
namespace Zor.Client;

/// <summary>The left side: the own guild in short, or the founding of one.</summary>
public sealed partial class GuildPanel
{

    /// <summary>
    /// The argument is ignored, which is why DrawFounding passes a mere 0: the text depends on the
    /// rules and not on the player.
    /// </summary>
    readonly Wording<int> _foundingText = new(_ => Loc.T("Lập bang cần cấp ") + GuildRules.LevelToCreate
        + Loc.T(" và 1 Thẻ Thành Lập Bang (Thần Y bán, ") + Money.Format(GuildRules.GemsToCreate) + Loc.T(" ngọc)."));
    readonly Wording<(int Level, int Members)> _sizeText = new(guild =>
        Loc.T("cấp ") + guild.Level + " · " + guild.Members + "/" + GuildRules.MemberCap(guild.Level) + Loc.T(" người"));
    readonly Wording<string> _mottoText = new(WordMotto);
    readonly Wording<long> _fundText = new(fund => Loc.T("Quỹ bang: ") + Money.Format(fund) + Loc.T(" vàng"));
    readonly Wording<(long Mine, long Total)> _contributionText = new(told =>
        Loc.T("Cống hiến: ") + Money.Format(told.Mine) + Loc.T(" điểm (tổng ") + Money.Format(told.Total) + ")");
    /// <summary>
    /// A cost of zero or less means that there is no further level to buy.
    /// </summary>
    readonly Wording<long> _upgradeText = new(cost => cost <= 0 ? Loc.T("Đã kịch cấp") : Loc.T("Nâng cấp — ") + Money.Format(cost) + Loc.T(" từ quỹ"));

    /// <summary>High enough for a finger: there is room on this side.</summary>
    static float ButtonRow => TouchInput.Wanted ? 34 : Row;

    readonly FieldFocus _mottoFocus = new("GuildMotto");
    /// <summary>
    /// The draft is kept apart from the guild's motto, so that a state arriving meanwhile does not
    /// overwrite what is being typed.
    /// </summary>
    string _foundedName = "", _mottoDraft = "";
    bool _editsMotto;

    static string WordMotto(string motto) => motto.Length > 0 ? Loc.T("“" + motto + "”") : Loc.T("(chưa có khẩu hiệu)");

    void DrawFounding(Rect area)
    {
        Gui.Label(area with { Height = 44 }, Loc.T("Bạn chưa vào bang nào."), _title);
        Gui.Label(area with { Y = area.Y + 44, Height = 66 }, _foundingText.For(0), _dim);
        var row = area with { Y = area.Y + 112, Height = UiInput.Height };
        _foundedName = UiInput.Text(row, _foundedName, GuildRules.MaxNameLength);
        // What follows runs on a press only. The name is sent as typed, and the field is emptied
        // without waiting for the answer.
        if (!UiButton.Field(row with { Y = row.Bottom + 6 }, Loc.T("Lập bang"))) return;
        Ask(GuildAction.Create, _foundedName);
        _foundedName = "";
    }

    void DrawOwnGuild(Rect area, SocialState social)
    {
        // A president is offered disbanding in the place where others find leaving.
        var isPresident = social.GuildRank == GuildRank.President;
        PanelText.Cell(area with { Y = area.Y - 3, Width = area.Width - 80, Height = Row + 6 }, social.GuildName, UiInk.Text);
        if (UiButton.Exact(new Rect(area.Right - 76, area.Y, 76, ButtonRow), isPresident ? Loc.T("Giải tán") : Loc.T("Rời bang")))
            _question = isPresident ? AboutDisbanding(social) : AboutLeaving(social);
        Gui.Label(area with { Y = area.Y + 26, Width = area.Width - 80, Height = Row }, _sizeText.For((social.GuildLevel, social.GuildMemberCount)), _centred);

        // The motto part is higher or lower depending on rank and editing, so what follows must
        // start from the returned height.
        var y = DrawMotto(area with { Y = area.Y + 54 }, social.GuildMotto, isPresident);
        y = DrawFact(area with { Y = y }, _fundText.For(social.GuildFund));
        y = DrawFact(area with { Y = y + 4 }, _contributionText.For((social.MyContribution, social.MyContributedTotal)));
        if (isPresident)
        {
            var cost = GuildRules.UpgradeCost(social.GuildLevel);
            // Open only if there is a next level and the fund covers it: a fund of 500 against a
            // cost of 600 leaves it closed.
            if (UiButton.Exact(area with { Y = y + 4, Height = Math.Max(26, ButtonRow) }, _upgradeText.For(cost), cost > 0 && social.GuildFund >= cost)) Ask(GuildAction.Upgrade);
        }

        var foot = Math.Max(26, ButtonRow);
        if (!UiButton.Exact(area with { Y = area.Bottom - foot, Height = foot }, _showsDirectory ? Loc.T("◂ Về bang của tôi") : Loc.T("Xem danh sách bang"))) return;
        (_showsDirectory, _profile) = (!_showsDirectory, "");
        // The list is asked for on opening the directory, not on coming back from it.
        if (_showsDirectory) AskForList();
    }

    /// <returns>Where the line ends.</returns>
    static float DrawFact(Rect place, string text)
    {
        // The text may wrap in this narrow column, so its height is measured; a short one still
        // takes a full row.
        place.Height = Math.Max(Row, _centred.Height(text, place.Width));
        Gui.Label(place, text, _centred);
        return place.Bottom;
    }

    /// <returns>Where what follows begins.</returns>
    float DrawMotto(Rect place, string motto, bool isPresident)
    {
        // Both are needed: a president who loses his rank while editing gets the plain motto back,
        // though _editsMotto is still set.
        if (_editsMotto && isPresident)
        {
            var field = place with { Height = UiInput.Height };
            _mottoDraft = UiInput.Text(field, _mottoDraft, GuildRules.MaxMottoLength, _mottoFocus);
            // Two equal buttons with a gap of 4: a width of 200 gives 98 each, and the second
            // starts at 102.
            var button = new Rect(place.X, field.Bottom + 4, (place.Width - 4) / 2, ButtonRow);
            var saved = UiButton.Submit(button, Loc.T("Lưu"));
            if (saved) Ask(GuildAction.SetMotto, _mottoDraft);
            // Either button ends the editing. Without saving the draft is dropped, for the next
            // edit starts again from the guild's motto.
            if (saved || UiButton.Exact(button.Moved(button.Width + 4, 0), Loc.T("Thôi"))) _editsMotto = false;
            return button.Bottom + 6;
        }

        Gui.Label(place with { Height = 44 }, _mottoText.For(motto), _motto);
        if (!isPresident) return place.Y + 50;
        if (UiButton.Exact(place with { Y = place.Y + 44, Height = ButtonRow }, Loc.T("Sửa khẩu hiệu")))
        {
            (_mottoDraft, _editsMotto) = (motto, true);
            _mottoFocus.WantAtKeyboard();
        }

        // The button starts 44 down and is ButtonRow high, which leaves a gap of 6 below it.
        return place.Y + 50 + ButtonRow;
    }

    /// <summary>
    /// The last two arguments are the action and whom it concerns; disbanding names nobody, as it
    /// is about the own guild.
    /// </summary>
    static Question AboutDisbanding(SocialState social) => new(
        Loc.T("Giải tán bang?"),
        Loc.T("Bang \"") + social.GuildName + Loc.T("\" sẽ biến mất, cả ") + social.GuildMemberCount + Loc.T(" thành viên mất chỗ. ") + Loc.T("KHÔNG hoàn tác được."),
        Loc.T("Giải tán"), GuildAction.Disband, "");

    static Question AboutLeaving(SocialState social) => new(
        Loc.T("Rời bang?"),
        Loc.T("Bạn rời \"") + social.GuildName + Loc.T("\" và mất chức ") + SocialText.Name(social.GuildRank).ToLowerInvariant()
            + Loc.T(". Vào lại phải xin và chờ có người duyệt."),
        Loc.T("Rời bang"), GuildAction.Leave, "");

    /// <summary>
    /// The name travels with the question, so a confirmed kick meets the member who was asked about
    /// even if the rows have moved since.
    /// </summary>
    static Question AboutKicking(string member) => new(
        Loc.T("Đuổi khỏi bang?"),
        member + Loc.T(" sẽ rời bang ngay. Muốn vào lại thì họ phải xin và chờ ") + Loc.T("có người duyệt."),
        Loc.T("Đuổi"), GuildAction.Kick, member);
}
