/*
 * Draws the first top-up window: the gift's rewards once they are known, otherwise an error with a
 * retry button or a line about the loading. Draw prepares the styles and size and has the window
 * run DrawBody. DrawGift gets its rows from _rewards, which the constructor builds on Describe, so
 * heights are known before DrawRewards lays them out. Buttons leave requests for the owner to
 * take.
 */
namespace Zor.Client;

public sealed partial class FirstTopUpPanel
{
    const float Width = 440, Height = 500, Pad = 16, Top = 32, Line = 24, ChoiceWidth = 326, LeastChoiceHeight = 34;

    /// <param name="Money">Written beside the icon of gold or gems; empty for an item.</param>
    /// <param name="Choices">What can be chosen from a chest.</param>
    readonly record struct Reward(bool IsGold, string Money, GiftItem Item, string Choices, float Height);

    readonly Wording<FirstTopUpDto> _threshold = new(FirstTopUpState.Threshold);
    readonly Wording<FirstTopUpDto, Reward[]> _rewards;
    Vector2 _scroll;
    GuiStyle? _line, _centred, _wrapped, _small, _note;

    /// <summary>
    /// Measures with _small, so EnsureStyles must have run before the first row is described.
    /// </summary>
    Reward Describe(FirstTopUpRow row)
    {
        if (row.Kind != FirstTopUpRowKind.Item) return new Reward(row.Kind == FirstTopUpRowKind.Gold, "×" + Money.Format(row.Count), default, "", GiftItem.RowHeight);
        var summary = GoodsCatalog.IsLoaded && GoodsCatalog.Current.TryGet(row.Key, out var goods) ? ChoiceChestText.Summary(goods) : "";
        var choices = summary.Length > 0 ? Loc.T("Chọn 1: ") + summary : "";
        // Room for the wrapped choices below the item: text 41.2 high gets 42 + 4 = 46, one of 20
        // gets the least, 34. Without choices nothing is added.
        var height = choices.Length > 0 ? Math.Max(LeastChoiceHeight, MathF.Ceiling(_small!.Height(choices, ChoiceWidth)) + 4) : 0;
        return new Reward(false, "", GiftItem.Of(row.Key, row.Count), choices, GiftItem.RowHeight + height);
    }

    public void Draw()
    {
        if (!Visible) return;
        EnsureStyles();
        _window.Resize(Width, Math.Min(UiScale.Height - 40, Height));
        if (_window.DrawCentred(Loc.T("Quà nạp lần đầu"), _body)) Close();
    }

    void DrawBody()
    {
        var line = new Rect(Pad, Top, Width - 2 * Pad, Line);
        // A known gift comes first, so it stays on screen during a reload or after an error, which
        // DrawGift then writes below the list.
        if (_gift is { } gift) DrawGift(gift, line);
        else if (_error.Length == 0) PanelText.Label(line, _loading ? Loc.T("Đang tải…") : Loc.T("Chưa có thông tin quà."), _line!, UiInk.Dim);
        else
        {
            PanelText.Label(line with { Height = 44 }, _error, _wrapped!, UiInk.Bad);
            if (UiButton.Draw(new Rect(Pad, 80, 90, 26), Loc.T("Thử lại"))) _retry.Ask(true);
        }

        UiWindow.DragBar();
    }

    void DrawGift(FirstTopUpDto gift, Rect line)
    {
        PanelText.Label(line, _threshold.For(gift), _centred!, UiInk.Gold);
        var note = line with { Y = _window.Height - 76 };
        var list = Rect.FromEdges(Pad, 64, line.Right, note.Y - (_error.Length > 0 ? 32 : 8));
        UiFrame.Inset(list);
        DrawRewards(_rewards.For(gift), list.Grown(-10));
        if (_error.Length > 0) PanelText.Label(line with { Y = list.Bottom + 4 }, _error, _centred!, UiInk.Bad);
        PanelText.Label(note, Loc.T("Quà gửi qua Hộp thư ngay khi đơn nạp được giao."), _note!, UiInk.Dim);
        if (UiButton.Draw(new Rect(line.Center.X - 80, _window.Height - 44, 160, 34), Loc.T("Nạp ngay"))) _topUp.Ask(true);
    }

    void DrawRewards(Reward[] rewards, Rect area)
    {
        // The full height is needed before the first row: it sizes the scrolled content and tells
        // whether 14 must be left free at the right.
        var height = 0f;
        foreach (var reward in rewards) height += reward.Height;
        var row = new Rect(0, 0, area.Width - (height > area.Height + 0.5f ? 14 : 0), 0);
        _scroll = TouchScroll.Begin(area, _scroll, row with { Height = height });
        foreach (var reward in rewards)
        {
            row.Height = reward.Height;
            if (reward.Money.Length > 0) UiMoney.Left(row, reward.IsGold, reward.Money, GiftItem.IconSize);
            else DrawItem(row, reward);
            row.Y += reward.Height;
        }

        TouchScroll.End(true);
    }

    /// <summary>Its tooltip shows under the pointer, and stays when the row was clicked.</summary>
    void DrawItem(Rect row, in Reward reward)
    {
        var item = reward.Item;
        // Clicking the pinned item again unpins it.
        if (Gui.HitArea(row)) _pinned = _pinned == item.Key ? "" : item.Key;
        item.Draw(row, 4, _line!);
        if (reward.Choices.Length > 0)
            PanelText.Label(new Rect(GiftItem.TextLeft, row.Y + 40, row.Width - GiftItem.TextLeft, row.Height - GiftItem.RowHeight), reward.Choices, _small!, UiInk.Dim);
        // While an item is pinned, hovering over the others opens nothing.
        if (_pinned.Length > 0 ? _pinned == item.Key : ItemInfoPopup.HoverOpens && ItemInfoPopup.Hovering(row))
            ItemInfoPopup.Show(row, item.View, ItemInfoPopup.Pristine(item.View), compare: true);
    }

    void EnsureStyles()
    {
        // _line marks the whole set as made, so the styles are built once, at the first Draw.
        if (_line != null) return;
        _line = PanelText.Make(0, Color.White, TextAnchor.MiddleLeft);
        _centred = PanelText.Make(0, Color.White, TextAnchor.MiddleCenter);
        _wrapped = PanelText.Make(0, Color.White, wrap: true);
        // A size of 0 or less can't be scaled, so 11 is used. Otherwise 14 gives 12, and 10 is
        // held at 9.
        var size = _line.FontSize > 0 ? Math.Max(9, (int)MathF.Round(0.85f * _line.FontSize)) : 11;
        _small = PanelText.Make(size, Color.White, wrap: true);
        _note = PanelText.Make(size, Color.White, TextAnchor.MiddleCenter);
    }
}
