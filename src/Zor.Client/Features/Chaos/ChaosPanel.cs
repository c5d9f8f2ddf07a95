/*
 * Draws the chaos window from a state and a friend list handed in by its owner, and turns clicks
 * into requests that the owner collects. The owner calls Bind while the window is visible and then
 * TakeRequest; Draw does nothing while it is hidden. DrawBody draws the turns first, then the
 * finds, and from there the invitation when the state allows one. Only the picked names and the
 * scroll position are the window's own; the rest it shows comes from the last Bind.
 */
namespace Zor.Client;

/// <summary>The window of the chaos void: the turns of today, the last find, and the friends who may have the same. It sends nothing.</summary>
public sealed class ChaosPanel : IPanel
{
    /// <param name="Names">The friends invited; none for anything else.</param>
    public readonly record struct Asked(ChaosAction Action, string[] Names);

    const int WindowId = 9151;
    const float Width = 460, Height = 430, Pad = 12, Top = 30, Inner = Width - 2 * Pad;
    const float Cell = 56, CellPitch = 64, FindTop = 170, NameLine = 22, ButtonWidth = 140, ButtonHeight = 30;
    const float ListTop = 274, ListHeight = 108, FriendRow = 24;

    readonly UiWindow _window = new(WindowId, Width, Height);
    /// <summary>
    /// Made once in the constructor, because a lambda written in Draw would create a new delegate
    /// every frame.
    /// </summary>
    readonly Action<int> _body;
    readonly List<string> _picked = [];
    readonly Wording<(int Left, int Total)> _turnsText = new(turns => Loc.T("Lượt tìm hôm nay: ") + turns.Left + " / " + turns.Total);
    readonly Wording<(int Bought, int Most)> _boughtText =
        new(turns => Loc.T("Đã mua ") + turns.Bought + " / " + turns.Most + Loc.T(" lượt · lượt đầy lại mỗi ngày"));
    readonly Wording<int> _gemSearchText = new(gems => Loc.T("Tìm · ") + gems + Loc.T(" ngọc"));
    /// <summary>
    /// A price of zero means that no more turns can be bought; DrawTurns disables the button by the
    /// same test.
    /// </summary>
    readonly Wording<int> _buyText = new(gems => gems > 0 ? Loc.T("Mua lượt · ") + gems + Loc.T(" ngọc") : Loc.T("Đã mua đủ lượt"));
    readonly Wording<int> _inviteText =
        new(most => Loc.T("Mời tối đa ") + most + Loc.T(" bạn cùng thu thập — mỗi bạn nhận đúng phần thưởng trên qua thư, không tốn lượt của họ."));
    readonly Wording<int> _sendText = new(picked => Loc.T("Mời (") + picked + ")");
    readonly Wordings<(ushort Goods, int Count)> _findTexts = new(find => ItemView.NameOf(ItemKind.Goods, find.Goods) + " ×" + find.Count);
    readonly Wordings<string> _friendTexts = new(name => " " + name);

    ChaosStatePacket? _state;
    IReadOnlyList<FriendView> _friends = [];
    Vector2 _scroll;
    Request<Asked> _request;
    GuiStyle? _text, _small, _find;

    public ChaosPanel() => _body = _ => DrawBody();

    public string Name => Loc.T("hỗn độn");
    public UiWindow Window => _window;
    public bool Visible => _window.Visible;

    /// <summary>
    /// Picks are cleared on opening as well as on closing. Close leaves them alone, and the next
    /// Toggle drops them.
    /// </summary>
    public void Toggle()
    {
        _window.Visible = !Visible;
        _picked.Clear();
    }

    public void Close() => _window.Visible = false;

    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public bool TakeRequest(out Asked asked) => _request.Take(out asked);

    /// <summary>Called every frame.</summary>
    /// <param name="state">None until the server has told it.</param>
    public void Bind(ChaosStatePacket? state, IReadOnlyList<FriendView> friends)
    {
        (_state, _friends) = (state, friends);
        // The pattern fails for a missing state too, so picks last only while an invitation is
        // possible.
        if (state is not { CanInvite: true }) _picked.Clear();
        // Runs backwards so that RemoveAt shifts only entries already checked. Names must match
        // exactly, so a friend who was removed or renamed drops out before the invitation is sent.
        for (var i = _picked.Count - 1; i >= 0; i--)
            if (!IsFriend(_picked[i])) _picked.RemoveAt(i);
    }

    public void Draw()
    {
        if (!Visible) return;
        EnsureStyles();
        if (_window.DrawCentred(Loc.T("Hỗn Độn Hư Không"), _body)) Close();
    }

    bool IsFriend(string name)
    {
        for (var i = 0; i < _friends.Count; i++)
            if (_friends[i].Name == name) return true;
        return false;
    }

    void DrawBody()
    {
        // Until a state is bound there are no numbers to show, so a waiting line takes the place
        // of both sections.
        if (_state is { } state)
        {
            DrawTurns(state);
            DrawFinds(state);
        }
        else Gui.Label(new Rect(Pad, Top, Inner, 40), Loc.T("Đang hỏi máy chủ..."), _small);

        UiWindow.DragBar();
    }

    void DrawTurns(ChaosStatePacket state)
    {
        Gui.Label(new Rect(Pad, Top, Inner, 22), _turnsText.For((state.TurnsLeft, state.TurnsTotal)), PanelText.Title);
        Gui.Label(new Rect(Pad, 54, Inner, 18), _boughtText.For((state.Bought, state.MaxBought)), _small);
        // The three buttons start at 0, 148 and 296 from Pad. Each is 140 wide, which leaves gaps
        // of 8 and ends the last at 436, exactly Inner.
        var button = new Rect(Pad, 78, ButtonWidth, ButtonHeight);
        if (UiButton.Draw(button, Loc.T("Tìm"), state.TurnsLeft > 0)) Ask(ChaosAction.Search);
        // Gems don't replace the turn, so this button needs one left just like the plain search.
        if (UiButton.Draw(button.Moved(148, 0), _gemSearchText.For(state.GemCost), state.TurnsLeft > 0)) Ask(ChaosAction.SearchGems);
        if (UiButton.Draw(button.Moved(296, 0), _buyText.For(state.NextBuyPrice), state.NextBuyPrice > 0)) Ask(ChaosAction.Buy);
        Gui.Label(
            new Rect(Pad, 112, Inner, 34),
            Loc.T("Tìm bằng ngọc vẫn tốn một lượt, nhưng dễ ra mảnh và dị thú phẩm Hoàng Kim hơn. Phần thưởng: mảnh dị thú, dị thú nguyên con hoặc đồ dị thú."),
            _small);
    }

    void DrawFinds(ChaosStatePacket state)
    {
        Gui.Label(new Rect(Pad, 148, Inner, 20), Loc.T("Vừa tìm được"), _text);
        // Goods and counts are parallel arrays, so only pairs are drawn: three goods with two
        // counts give two finds. A missing array counts as zero, which also keeps the indexing in
        // the loop from meeting null.
        var finds = Math.Min(state.RewardGoods?.Length ?? 0, state.RewardCounts?.Length ?? 0);
        if (finds == 0) Gui.Label(new Rect(Pad, FindTop, Inner, Cell), Loc.T("Chưa tìm lần nào hôm nay."), _small);

        // The names stand beside the last cell, one under the other.
        var line = new Rect(Pad + CellPitch * finds, FindTop + 6, Inner - CellPitch * finds, 20);
        var fragments = false;
        for (var i = 0; i < finds; i++)
        {
            var find = new SlotView { Kind = ItemKind.Goods, Id = state.RewardGoods![i], Quantity = state.RewardCounts![i] };
            ItemView.DrawCell(new Rect(Pad + CellPitch * i, FindTop, Cell, Cell), find, clickable: false);
            PanelText.Label(line, _findTexts.For(i, (find.Id, find.Quantity)), _find!, UiInk.OnPaper(ItemView.QualityColor(find)));
            // After the loop the line stands below the last name, ready for the fragment note:
            // with two finds the names lie at 176 and 198, the note at 220.
            line.Y += NameLine;
            // One fragment among the finds is enough. Goods without pet use give null along the
            // chain, which isn't equal to Fragment.
            fragments |= ItemStatsText.Goods(find.Id)?.Use?.Pet?.Kind == PetGoodsKind.Fragment;
        }

        if (fragments) Gui.Label(line, Loc.T("Đã vào sổ Dị Thú"), _small);
        // Without an invitation the note appears only beside finds; with none there was nothing to
        // share.
        if (state.CanInvite) DrawInvite(state.InviteMax);
        else if (finds > 0) Gui.Label(new Rect(Pad, 236, Inner, 20), Loc.T("Đã mời bạn cho phần thưởng này."), _small);
    }

    void DrawInvite(int most)
    {
        Gui.Label(new Rect(Pad, 236, Inner, 36), _inviteText.For(most), _small);
        var box = new Rect(Pad, ListTop, Inner, ListHeight);
        Gui.Box(box);
        if (_friends.Count == 0) Gui.Label(box.Grown(-6), Loc.T("Chưa có bạn nào — kết bạn ở bảng Bạn."), _small);
        var height = FriendRow * _friends.Count;
        // Four friends need 96 and fit into 108; the fifth makes it 120 and starts the scrolling.
        // The result is kept because Begin and End must be called as a pair.
        var scrolls = height > ListHeight;
        if (scrolls) _scroll = TouchScroll.Begin(box, _scroll, box with { Width = Inner - 10, Height = height });
        for (var i = 0; i < _friends.Count; i++)
        {
            var name = _friends[i].Name;
            var picked = _picked.Contains(name);
            // A picked friend stays enabled so that he can be taken back at the limit. The limit
            // is the smaller of the server's number and what the packet holds: if that is 3 and
            // three are picked, the others are disabled.
            var free = picked || _picked.Count < Math.Min(most, ChaosIntentPacket.MaxNames);
            // Toggle returns the new value; the same value as before means no click on this row,
            // and the list of picks stays as it is.
            if (Gui.Toggle(new Rect(Pad + 6, ListTop + 2 + FriendRow * i, Inner - 20, 22), picked, _friendTexts.For(i, name), enabled: free) == picked) continue;
            if (picked) _picked.Remove(name);
            else _picked.Add(name);
        }

        if (scrolls) TouchScroll.End(claim: true);
        if (!UiButton.Draw(new Rect(Pad + 296, 388, ButtonWidth, ButtonHeight), _sendText.For(_picked.Count), _picked.Count > 0)) return;
        // The names are copied into a new array, so clearing the picks below doesn't empty the
        // request.
        _request.Ask(new Asked(ChaosAction.Invite, [.. _picked]));
        _picked.Clear();
    }

    void Ask(ChaosAction action) => _request.Ask(new Asked(action, []));

    /// <summary>
    /// Runs from Draw and makes the styles once; _text stands for all three, so a further style
    /// belongs behind the same check.
    /// </summary>
    void EnsureStyles()
    {
        if (_text != null) return;
        _text = PanelText.Make(13, UiInk.Text, TextAnchor.MiddleLeft);
        _small = PanelText.Make(11, UiInk.Dim, wrap: true);
        _find = PanelText.Make(13, Color.White, TextAnchor.MiddleLeft);
    }
}
