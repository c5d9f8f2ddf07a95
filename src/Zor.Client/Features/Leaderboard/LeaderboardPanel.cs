namespace Zor.Client;

/// <summary>The window of the rankings: seven boards, ten rows a page, and the own rank below.</summary>
public sealed partial class LeaderboardPanel : IFramedPanel
{
    SocialState? _social;
    string _myName = "";
    int _myLevel;

    int _tab, _page;
    LeaderboardPacket _data;
    bool _hasData;

    Request<(LeaderboardBoard Board, byte Page)> _request;

    /// <summary>What can be done with a player of the list.</summary>
    public NameMenu Names { get; } = new();

    public string Name => Loc.T("xếp hạng");
    public bool Visible { get; private set; }
    public Rect Bounds => UiFrame.Place(Width, Height, 0.4f);
    public LeaderboardBoard Board => Tabs[_tab].Board;

    public void Open()
    {
        Visible = true;
        Show(0);
    }

    public void Toggle()
    {
        if (Visible) Close();
        else Open();
    }

    public void Close()
    {
        Visible = false;
        CloseMenu();
    }

    public void CloseMenu() => Names.Close();

    public bool KeyEscape() => Names.KeyEscape();

    /// <summary>Called every frame. Another name or level of one's own makes an open page old.</summary>
    public void Bind(SocialState social, string? myName, int myLevel = 0)
    {
        var changed = (_myName, _myLevel) != (myName ?? "", myLevel);
        (_social, _myName, _myLevel) = (social, myName ?? "", myLevel);
        if (changed && Visible) Turn(_page);
    }

    void Show(int tab)
    {
        (_tab, _hasData) = (tab, false);
        CloseMenu();
        Turn(0);
    }

    /// <summary>The rows stay until the other page is here.</summary>
    void Turn(int page)
    {
        _page = page;
        _request.Ask((Board, (byte)page));
    }

    /// <summary>A late page of another board is dropped.</summary>
    public void Apply(LeaderboardPacket page)
    {
        if (page.Board != Board) return;
        (_data, _hasData, _page) = (page, true, page.Page);
    }

    public bool TakeRequest(out LeaderboardBoard board, out byte page)
    {
        var taken = _request.Take(out var asked);
        (board, page) = asked;
        return taken && Visible;
    }

    void ListChoices(string name)
    {
        var isOther = !CharacterNameRules.Same(name, _myName);
        Names.Begin();
        Names.Offer(NameChoice.Whisper, isOther);
        Names.Offer(NameChoice.Befriend, isOther && _social?.IsFriend(name) != true);
        if (isOther) Names.OfferBlock(_social, name);
    }

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);
}
