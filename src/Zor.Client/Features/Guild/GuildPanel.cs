/*
 * Draws the guild window and turns clicks into requests that wait until TakeCommand collects them.
 * Open stores the SocialState, shows the window and asks for lists; each Draw first checks whether
 * the guild has changed, then lets the window call back into DrawBody. DrawBody draws the
 * contents, and over them the member menu or a question awaiting its answer. What the right side
 * shows follows from _profile, _showsDirectory and _tab, in that order of precedence, and Close
 * clears all but the tab.
 */
namespace Zor.Client;

/// <summary>
/// The guild window. At its left stands the own guild, or how to found one; at its right the members, log, applications, shop
/// and war of the guild, the directory of all guilds, or the profile of one. The core takes what is asked for and sends it.
/// </summary>
public sealed partial class GuildPanel : IPanel
{
    /// <summary>
    /// The values serve as indices into TabRequests and _tabLabels, and DrawTabs casts a picked
    /// index back to a Tab, so all three must keep the same order.
    /// </summary>
    enum Tab { Members, Log, Applications, Shop, War }

    /// <summary>What is asked before it is done.</summary>
    sealed record Question(string Title, string Text, string Yes, GuildAction Action, string Target);

    const int WindowId = 9105;
    const float Width = 800, LeftWidth = 260, Pad = 10, Top = 24, Row = 22, Pitch = 36, TabHeight = 24, BarRoom = 18;
    const double ListAskSeconds = 3;

    static readonly GuildAction[] TabRequests =
        [GuildAction.RequestRoster, GuildAction.RequestLog, GuildAction.RequestApplications, GuildAction.RequestShop, GuildAction.RequestWar];

    static readonly Color Divider = new(0.37f, 0.24f, 0.10f, 0.45f), QuestionShade = new(0, 0, 0, 0.72f);

    readonly UiWindow _window = new(WindowId, Width, 380);
    readonly Action<int> _drawBody;
    readonly string[] _tabLabels = new string[5];
    /// <summary>
    /// The count appears only above zero: 0 gives the bare word, 3 adds "(3)".
    /// </summary>
    readonly Wording<int> _applicationsTab = new(count => count == 0 ? Loc.T("Đơn") : Loc.T("Đơn (") + count + ")");

    /// <summary>
    /// Refresh can ask for three things in one go, so each has its own slot; Ask uses the first.
    /// </summary>
    Request<SocialCommand> _first, _second, _third;
    SocialState? _social;
    string _myName = "";
    Tab _tab;
    bool _showsDirectory;
    Question? _question;
    /// <summary>
    /// Minus infinity makes the time since the last asking infinite, so the first check in Draw
    /// passes whatever the clock says.
    /// </summary>
    double _listAskedAt = double.NegativeInfinity;
    /// <summary>
    /// The guild id at the last Refresh; Draw compares it with the current one to notice a change
    /// of guild.
    /// </summary>
    long _askedFor;

    /// <summary>
    /// Kept as one delegate, so drawing needs no new one each time. It reads _social when called,
    /// and Draw has by then ruled out null.
    /// </summary>
    public GuildPanel() => _drawBody = _ => DrawBody(_social!);

    /// <summary>What can be done with a member.</summary>
    public NameMenu Names { get; } = new();

    public string Name => Loc.T("bang hội");
    public UiWindow Window => _window;
    public bool Visible => _window.Visible;

    /// <summary>Gives the key of the own faction.</summary>
    public Func<string>? MyFaction { get; set; }

    /// <summary>
    /// Takes 78% of the screen height, held between 380 and 560, but leaves 40 free even if that
    /// goes below 380. A height of 600 gives 468, 1000 gives 560, and 400 gives 360.
    /// </summary>
    static float NaturalHeight => Math.Min(UiScale.Height - 40, Math.Clamp(0.78f * UiScale.Height, 380, 560));

    public void SetMyName(string name) => _myName = name;

    public void Open(SocialState social)
    {
        _social = social;
        _window.Resize(Width, NaturalHeight);
        _window.PlaceCentredOnce(0);
        _window.Visible = true;
        Refresh(social);
    }

    /// <summary>Asks for the lists that may have changed since, or are those of another guild.</summary>
    void Refresh(SocialState social)
    {
        // Set before either branch, or Draw would see a changed guild and refresh again on each
        // pass.
        _askedFor = social.GuildId;
        if (!social.InGuild)
        {
            AskForList();
            return;
        }

        Ask(GuildAction.RequestRoster);
        // Asked for whichever tab is open, because the label of the applications tab shows their
        // number.
        _second.Ask(SocialCommand.Of(GuildAction.RequestApplications));
        // The roster and the applications are already asked for above, so only the log, shop and
        // war tabs need a third request.
        if (_tab is not (Tab.Members or Tab.Applications)) _third.Ask(SocialCommand.Of(TabRequests[(int)_tab]));
    }

    /// <summary>
    /// Requests not yet taken stay in their slots, so a command asked for just before closing can
    /// still be sent.
    /// </summary>
    public void Close()
    {
        _window.Visible = false;
        (_editsMotto, _showsDirectory, _profile, _question) = (false, false, "", null);
        CloseMenu();
    }

    public void CloseMenu() => Names.Close();

    /// <summary>
    /// Gives one command per call: the first slot that has one ends the search, and the others wait
    /// for later calls.
    /// </summary>
    public bool TakeCommand(out SocialCommand command) => _first.Take(out command) || _second.Take(out command) || _third.Take(out command);

    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public void Draw()
    {
        if (!Visible || _social is not { } social) return;
        EnsureStyles();
        if (social.GuildId != _askedFor)
        {
            // Both were about the guild that was.
            _question = null;
            CloseMenu();
            Refresh(social);
        }

        // While a player without a guild has an empty list, it is asked for again after more than
        // 3 seconds. AskForList notes the time, which keeps the passes in between from asking.
        if (!social.InGuild && social.GuildList.Count == 0 && Clock.RealTime - _listAskedAt > ListAskSeconds) AskForList();

        // Repeated on each pass so that the window follows a change of screen height.
        _window.Resize(Width, NaturalHeight);
        _window.ClampToScreen();
        // The title is chosen by the same order of cases as the right side in DrawContents; change
        // both together.
        _window.Draw(
            _profile.Length > 0 ? Loc.T("Thông Tin Bang Hội") : !social.InGuild || _showsDirectory ? Loc.T("Danh Sách Bang") : social.GuildName, _drawBody);
    }

    void DrawBody(SocialState social)
    {
        GuiShield.Draw(_question != null || Names.Visible, this, static panel => panel.DrawContents(panel._social!));
        if (Names.Visible) DrawMenu(social);
        var all = new Rect(0, 0, Width, _window.Height);
        // The window can be dragged only with neither question nor menu open. Names.Visible is
        // read again here because DrawMenu may have closed the menu.
        if (_question is { } question) DrawQuestion(all, question);
        else if (!Names.Visible) UiWindow.DragBar();
        else if (GuiShield.EatOutside(all)) CloseMenu();
    }

    void DrawContents(SocialState social)
    {
        var left = new Rect(Pad, Top, LeftWidth - 2 * Pad, _window.Height - Top - Pad);
        if (social.InGuild) DrawOwnGuild(left, social);
        else DrawFounding(left);
        Gui.Fill(new Rect(LeftWidth, Top + 2, 1, _window.Height - Top - 8), Divider);

        var right = new Rect(LeftWidth + Pad, Top, Width - LeftWidth - 2 * Pad, left.Height);
        if (_profile.Length > 0) DrawProfile(right, social);
        else if (!social.InGuild || _showsDirectory) DrawDirectory(right, social);
        else DrawTabs(right, social);
        if (PanelStack.CloseButton()) Close();
    }

    void DrawTabs(Rect area, SocialState social)
    {
        _tabLabels[0] = Loc.T("Thành viên");
        _tabLabels[1] = Loc.T("Nhật ký");
        _tabLabels[2] = _applicationsTab.For(social.GuildApplicants.Count);
        _tabLabels[3] = Loc.T("Cửa hàng");
        _tabLabels[4] = Loc.T("Bang chiến");
        if (UiFrame.Tabs(area with { Height = TabHeight }, _tabLabels, (int)_tab, 6) is >= 0 and var picked)
        {
            // Set before the switch below, so the new tab is drawn in this same pass with what
            // SocialState holds, while its request is still waiting.
            _tab = (Tab)picked;
            Ask(TabRequests[picked]);
        }

        var body = Rect.FromEdges(area.X, area.Y + TabHeight + 6, area.Right, area.Bottom);
        switch (_tab)
        {
            case Tab.Members: DrawMembers(body, social); break;
            case Tab.Log: DrawLog(body, social); break;
            case Tab.Applications: DrawApplications(body, social); break;
            case Tab.Shop: DrawShop(body, social); break;
            case Tab.War: DrawWar(body, social); break;
        }
    }

    /// <inheritdoc/>
    public bool KeyEscape()
    {
        // With no question and no motto being edited, the key is the menu's to answer; otherwise
        // both end at once and the menu is left alone.
        if (_question == null && !_editsMotto) return Names.KeyEscape();
        (_question, _editsMotto) = (null, false);
        return true;
    }

    void DrawQuestion(Rect all, Question question)
    {
        // The paper below the title bar.
        Gui.Fill(Rect.FromEdges(all.X, all.Y + 16, all.Right, all.Bottom + 18), QuestionShade);
        // Centred across the window: (800 - 320) / 2 is 240, which is LeftWidth - 20.
        var box = new Rect(LeftWidth - 20, (all.Height - 130) / 2, 320, 130);
        UiShape.Rounded(box, UiFrame.PaperFill, new Vector4(6));
        var inside = box.Grown(-Pad);
        Gui.Label(inside with { Height = Row }, question.Title, _title);
        Gui.Label(inside with { Y = inside.Y + 24, Height = 58 }, question.Text, _dim);
        var button = new Rect(inside.X, inside.Bottom - 26, (inside.Width - 6) / 2, 26);
        var yes = UiButton.Danger(button, question.Yes);
        if (yes) Ask(question.Action, question.Target);
        // Either answer ends the question, but only yes has sent anything.
        if (yes || UiButton.Exact(button.Moved(button.Width + 6, 0), Loc.T("Thôi"))) _question = null;
        // Nothing below it takes clicks.
        GuiShield.EatOutside(all);
    }

    void AskForList()
    {
        _listAskedAt = Clock.RealTime;
        Ask(GuildAction.RequestList);
    }

    void Ask(GuildAction action, string target = "") => _first.Ask(SocialCommand.Of(action, target));
}
