/*
 * Shows the first top-up gift and collects the player's wish to retry loading or to top up. The
 * owner feeds it through SetLoading, SetError and SetData, and picks up the wishes with the Take
 * methods. Draw places the window and calls DrawBody through a stored delegate, which shows the
 * gift, the loading text or the error. Close drops open requests, so none outlives the window.
 */
namespace Zor.Client;

/// <summary>The window of the one-time gift for the first top-up.</summary>
public sealed class FirstTopUpPanel : IPanel, ISessionScoped
{
    const int WindowId = 9124;
    const float Width = 440, Height = 500, Pad = 16, Top = 32, Line = 24, RewardRow = 44, IconSize = 40;

    readonly UiWindow _window = new(WindowId, Width, Height);
    /// <summary>
    /// Built once in the constructor, so that Draw need not create a new delegate each time.
    /// </summary>
    readonly Action<int> _body;
    Request<bool> _retry, _topUp;
    FirstTopUpDto? _gift;
    string _error = "", _threshold = "";
    (string Name, bool IsGold, long Money)[] _rewards = [];
    Vector2 _scroll;
    GuiStyle? _line, _centred;

    public FirstTopUpPanel() => _body = _ => DrawBody();

    public string Name => "first-topup";
    public bool Visible => _window.Visible;

    public bool TakeRetry() => _retry.Take(out _);
    public bool TakeTopUp() => _topUp.Take(out _);

    /// <summary>
    /// With no gift yet, an empty error is what makes DrawBody show the loading text.
    /// </summary>
    public void SetLoading() => _error = "";
    public void SetError(string error) => _error = error;

    public void SetData(FirstTopUpDto gift)
    {
        (_gift, _error, _threshold) = (gift, "", FirstTopUpState.Threshold(gift));
        var items = gift.Items.Select(item => (NpcFunctionText.RewardName(new QuestRewardItem(ItemKind.Goods, item.Key, item.Count)), false, 0L));
        // Gold comes first, then gems, then items, and sums of 0 are left out. With 500 gold, no
        // gems and two items there are three rows.
        _rewards = [.. new[] { ("", true, gift.Gold), ("", false, gift.Gems) }.Where(money => money.Item3 > 0), .. items];
        // A gift that no longer calls for its button closes the window, even while the player is
        // looking at it.
        if (!FirstTopUpState.ShowButton(gift)) Close();
    }

    /// <summary>
    /// The threshold text may stay, because it is drawn only with a gift and SetData replaces both
    /// together.
    /// </summary>
    public void ResetForNewSession()
    {
        Close();
        (_gift, _error, _rewards) = (null, "", []);
    }

    public void Toggle()
    {
        // Opening also scrolls the list back to its start.
        if (Visible) Close();
        else (_window.Visible, _scroll) = (true, default);
    }

    public void Close()
    {
        _window.Visible = false;
        _retry.Drop();
        _topUp.Drop();
    }

    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public void Draw()
    {
        if (!Visible) return;
        _line ??= PanelText.Make(0, Color.White, TextAnchor.MiddleLeft);
        _centred ??= PanelText.Make(0, Color.White, TextAnchor.MiddleCenter);
        // On a low screen the window shrinks to leave 40 units free. DrawGift measures from this
        // height, so its lower parts move along.
        _window.Resize(Width, Math.Min(UiScale.Height - 40, Height));
        _window.PlaceCentredOnce(0);
        _window.ClampToScreen();
        _window.Draw(Loc.T("Quà nạp lần đầu"), _body);
        if (_window.TakeClose()) Close();
    }

    void DrawBody()
    {
        var line = new Rect(Pad, Top, Width - 2 * Pad, Line);
        // A loaded gift outranks an error: it stays on show, with the error below its list. The
        // retry button appears only when there is no gift.
        if (_gift != null) DrawGift(line);
        else if (_error.Length == 0) PanelText.Label(line, Loc.T("Đang tải…"), _line!, UiInk.Dim);
        else
        {
            PanelText.Label(line, _error, _line!, UiInk.Bad);
            if (UiButton.Draw(new Rect(Pad, 80, 90, 26), Loc.T("Thử lại"))) _retry.Ask(true);
        }

        UiWindow.DragBar();
    }

    void DrawGift(Rect line)
    {
        PanelText.Label(line, _threshold, _centred!, UiInk.Gold);
        var note = line with { Y = _window.Height - 76 };
        // The list gives up room for an error line. At a height of 500 the note is at 424, so the
        // list ends at 416, or at 392 with an error, whose text then fills 396 to 420.
        var list = Rect.FromEdges(Pad, 64, line.Right, note.Y - (_error.Length > 0 ? 32 : 8));
        UiFrame.Inset(list);
        DrawRewards(list.Grown(-10));
        if (_error.Length > 0) PanelText.Label(line with { Y = list.Bottom + 4 }, _error, _centred!, UiInk.Bad);
        PanelText.Label(note, Loc.T("Quà gửi qua Hộp thư ngay khi đơn nạp được giao."), _centred!, UiInk.Dim);
        if (UiButton.Draw(new Rect(line.Center.X - 80, _window.Height - 44, 160, 34), Loc.T("Nạp ngay"))) _topUp.Ask(true);
    }

    void DrawRewards(Rect area)
    {
        var row = new Rect(0, 0, area.Width - 14, RewardRow);
        // The content is as tall as all rows together, so three rewards need 132 units.
        _scroll = TouchScroll.Begin(area, _scroll, row with { Height = _rewards.Length * RewardRow });
        foreach (var (name, isGold, money) in _rewards)
        {
            // Items carry 0 as money and empty sums were filtered out in SetData, so a positive
            // amount marks a money row.
            if (money > 0) UiMoney.Left(row, isGold, "×" + Money.Format(money), IconSize);
            else PanelText.Label(row, name, _line!, UiInk.Text);
            row.Y += RewardRow;
        }

        TouchScroll.End();
    }
}
