/*
 * Holds the window's state: the open tab, the social state it shows and the requests waiting to be
 * sent. Open stores the state and files two requests; Draw then runs each frame and, through
 * _drawBody, draws the tabs, the list of the chosen tab and the friend menu on top. Presses become
 * commands in _first, which the owner collects with TakeCommand. The panel only reads the social
 * state, so answers show up when others have updated it.
 */
namespace Zor.Client;

/// <summary>The window of friends, requests, blocked names and enemies. The core takes what is asked for and sends it.</summary>
public sealed partial class FriendPanel : IPanel
{
    /// <summary>
    /// The values index TabRequests and _tabLabels, so all three must keep the same order.
    /// </summary>
    enum Tab { Friends, Invites, Blocked, Enemies }

    const int WindowId = 9106;
    const float Width = 560, Row = 22, Pitch = 30, Pad = 10, TabTop = 28, TabHeight = 24, BarRoom = 18;

    static readonly FriendAction[] TabRequests =
        [FriendAction.RequestList, FriendAction.RequestPending, FriendAction.RequestBlocked, FriendAction.RequestEnemies];

    readonly UiWindow _window = new(WindowId, Width, 380);
    /// <summary>
    /// Made once in the constructor, so that drawing does not create a new delegate each frame.
    /// </summary>
    readonly Action<int> _drawBody;
    readonly string[] _tabLabels = new string[4];
    readonly Wording<int> _friendsTab = new(count => Loc.T("Bạn bè (") + count + "/" + FriendRules.MaxFriends + ")");
    readonly Wording<int> _invitesTab = new(count => count == 0 ? Loc.T("Lời mời") : Loc.T("Lời mời (") + count + ")");
    readonly Wording<int> _blockedTab = new(count => Loc.T("Chặn (") + count + ")");
    readonly Wording<int> _enemiesTab = new(count => Loc.T("Kẻ thù (") + count + ")");

    /// <summary>
    /// Open has two things to ask at once, hence the second slot; all later requests go through
    /// _first.
    /// </summary>
    Request<SocialCommand> _first, _second;
    SocialState? _social;
    Tab _tab;

    public FriendPanel() => _drawBody = _ => DrawBody();

    /// <summary>What can be done with a friend.</summary>
    public NameMenu Names { get; } = new();

    public string Name => Loc.T("bạn bè");
    public UiWindow Window => _window;
    public bool Visible => _window.Visible;

    /// <summary>
    /// Between 320 and 520, but always 40 short of the screen: a height of 600 gives 432, 1080
    /// gives 520, and 340 gives 300, since the outer limit beats the lower bound.
    /// </summary>
    static float NaturalHeight => Math.Min(UiScale.Height - 40, Math.Clamp(0.72f * UiScale.Height, 320, 520));

    /// <summary>Asks for the lists that may have changed since.</summary>
    public void Open(SocialState social)
    {
        _social = social;
        _window.Resize(Width, NaturalHeight);
        _window.PlaceCentredOnce(0);
        _window.Visible = true;
        _first.Ask(SocialCommand.Of(FriendAction.RequestList));
        _second.Ask(SocialCommand.Of(FriendAction.RequestPending));
    }

    public void Close()
    {
        _window.Visible = false;
        CloseMenu();
    }

    public void CloseMenu() => Names.Close();

    public bool KeyEscape() => Names.KeyEscape();

    /// <summary>
    /// Hands out one command per call at most, and _second only when _first has none. After Open it
    /// takes two calls to get both.
    /// </summary>
    public bool TakeCommand(out SocialCommand command) => _first.Take(out command) || _second.Take(out command);

    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public void Draw()
    {
        if (!Visible || _social == null) return;
        EnsureStyles();
        // Repeated each frame so that the window follows a change of the screen's size.
        _window.Resize(Width, NaturalHeight);
        _window.ClampToScreen();
        _window.Draw(Loc.T("Bạn bè"), _drawBody);
    }

    void DrawBody()
    {
        // The panel is passed as an argument so that the lambda can be static and captures
        // nothing. _social is not null here, because Draw returns before otherwise.
        GuiShield.Draw(Names.Visible, this, static panel => panel.DrawContents(panel._social!));
        // Read again after the contents, as a row pressed there may just have opened the menu.
        // While it is open the window cannot be dragged, and a press outside closes it.
        if (Names.Visible)
        {
            DrawMenu();
            if (GuiShield.EatOutside(new Rect(0, 0, Width, _window.Height))) CloseMenu();
        }
        else UiWindow.DragBar();
    }

    void DrawContents(SocialState social)
    {
        _tabLabels[0] = _friendsTab.For(social.Friends.Count);
        _tabLabels[1] = _invitesTab.For(social.FriendInviteCount);
        _tabLabels[2] = _blockedTab.For(social.Blocked.Count);
        _tabLabels[3] = _enemiesTab.For(social.Enemies.Count);
        var tabs = new Rect(Pad, TabTop, Width - 2 * Pad, TabHeight);
        // A negative result means that no tab was pressed. The new tab is set before the switch
        // below, so its list is drawn in the same pass, with the rows known so far, while the
        // request goes out.
        if (UiFrame.Tabs(tabs, _tabLabels, (int)_tab, 6) is >= 0 and var picked)
        {
            _tab = (Tab)picked;
            Ask(TabRequests[picked]);
        }

        var body = Rect.FromEdges(Pad, tabs.Bottom + 6, tabs.Right, _window.Height - Pad);
        switch (_tab)
        {
            case Tab.Friends: DrawFriends(body, social.Friends); break;
            case Tab.Invites: DrawInvites(body, social); break;
            case Tab.Blocked: DrawBlocked(body, social.Blocked); break;
            case Tab.Enemies: DrawEnemies(body, social.Enemies); break;
        }

        if (PanelStack.CloseButton()) Close();
    }

    void DrawMenu()
    {
        // Whoever has gone from the list, or has another name now, takes his menu along.
        if (_social?.IsFriend(Names.Target) != true)
        {
            CloseMenu();
            return;
        }

        Names.Begin();
        Names.Offer(NameChoice.Whisper);
        Names.Offer(NameChoice.PartyInvite);
        Names.Offer(NameChoice.Unfriend);
        Names.Offer(NameChoice.Block);
        Names.Draw();
    }

    void Ask(FriendAction action, string target = "") => _first.Ask(SocialCommand.Of(action, target));
}
