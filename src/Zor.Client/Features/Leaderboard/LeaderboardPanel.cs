namespace Zor.Client;

/// <summary>The window of the rankings: seven boards, ten rows a page, and the own rank below.</summary>
public sealed partial class LeaderboardPanel : IFramedPanel
{
    readonly RowMenu _menu = new();
    SocialState? _social;
    string _myName = "";

    int _tab, _page;
    LeaderboardPacket _data;
    bool _hasData;

    Request<(LeaderboardBoard Board, byte Page)> _request;
    Request<string> _inspect, _whisper, _befriend;
    Request<(string Name, bool Block)> _block;

    public string Name => Loc.T("xếp hạng");
    public bool Visible { get; private set; }
    public Rect Bounds => ServiceWindow.Place(Width, Height, 0.4f);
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

    public void CloseMenu() => _menu.Close();

    public void Bind(SocialState social, string? myName) => (_social, _myName) = (social, myName ?? "");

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
        (_data, _hasData, _page, _textsStale) = (page, true, page.Page, true);
    }

    public bool TakeRequest(out LeaderboardBoard board, out byte page)
    {
        var taken = _request.Take(out var asked);
        (board, page) = asked;
        return taken && Visible;
    }

    public bool TakeInspect([NotNullWhen(true)] out string? name) => _inspect.Take(out name);
    public bool TakeWhisper([NotNullWhen(true)] out string? name) => _whisper.Take(out name);
    public bool TakeBefriend([NotNullWhen(true)] out string? name) => _befriend.Take(out name);

    public bool TakeBlock(out string name, out bool block)
    {
        var taken = _block.Take(out var asked);
        (name, block) = (asked.Name ?? "", asked.Block);
        return taken;
    }

    /// <summary>What the row menu offers for a player.</summary>
    void ListChoices(string name)
    {
        _choices.Clear();
        _choices.Add(Loc.T("Xem thông tin"));
        if (Same(name, _myName)) return;
        _choices.Add(Loc.T("Nhắn riêng"));
        if (!IsFriend(name)) _choices.Add(Loc.T("Kết bạn"));
        _choices.Add(_social?.IsBlocked(name) == true ? Loc.T("Bỏ chặn") : Loc.T("Chặn"));
    }

    void Choose(string name, string choice)
    {
        if (choice == Loc.T("Xem thông tin")) _inspect.Ask(name);
        else if (choice == Loc.T("Nhắn riêng")) _whisper.Ask(name);
        else if (choice == Loc.T("Kết bạn")) _befriend.Ask(name);
        else _block.Ask((name, choice == Loc.T("Chặn")));
    }

    bool IsFriend(string name)
    {
        if (_social == null) return false;
        foreach (var friend in _social.Friends)
            if (Same(friend.Name, name)) return true;
        return false;
    }

    static bool Same(string name, string other) => string.Equals(name, other, StringComparison.OrdinalIgnoreCase);

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);
}
