/*
 * Draws the VIP window from the last VipDto and lets the player page through the levels. Opening
 * raises a request that the owner takes with TakeOpened and answers through SetVip or SetError;
 * retry and top-up clicks are handed over the same way. Draw shows either a loading or error view
 * while there is no data, or the progress band with one level's page under it. _shown and _scroll
 * are shared by the paging arrows and the reward list.
 */
namespace Zor.Client;

/// <summary>The VIP window: how near the next level is, and what each level brings.</summary>
public sealed class VipPanel : IFramedPanel, ISessionScoped
{
    const float Width = 520, Height = 500, Line = 24, TopBand = 92, LogoWidth = 108, TopUpWidth = 92, BarHeight = 16, RewardRow = 44, IconSize = 40;

    static readonly GuiStyle Unseen = new();
    static readonly Color BarBack = new(0, 0, 0, 0.6f), BarFill = new(0.95f, 0.75f, 0.2f);

    /// <summary>
    /// The function ignores the language part of the key; it is there so that a change of language
    /// gives a different key and the text is built again.
    /// </summary>
    readonly Wording<(int Level, int Language)> _perks = new(told => string.Join('\n', VipPerks.NewAt(told.Level).Select(perk => "• " + perk)));
    Request<bool> _opened, _retry, _topUp;
    VipDto? _vip;
    string _error = "";
    /// <summary>
    /// The level whose page is shown, from 1 to MaxLevel; 0 until data has arrived to choose one.
    /// </summary>
    int _shown;
    Vector2 _scroll;
    GuiStyle? _lineStyle, _centreStyle, _wrapStyle, _logoStyle, _titleStyle;

    GuiStyle LineStyle => _lineStyle ??= PanelText.Make(0, Color.White, TextAnchor.MiddleLeft);
    GuiStyle Centred => _centreStyle ??= PanelText.Make(0, Color.White, TextAnchor.MiddleCenter);
    GuiStyle Wrapped => _wrapStyle ??= new GuiStyle(PanelText.Make(0, Color.White)) { WordWrap = true };
    GuiStyle Logo => _logoStyle ??= UiButton.PlainLabel(40);
    GuiStyle Title => _titleStyle ??= UiButton.PlainLabel(21);

    public string Name => "vip";
    public bool Visible { get; private set; }

    public Rect Bounds
    {
        get
        {
            var safe = HudLayout.Safe;
            // Shrinks on small screens: a safe area of 400 by 600 gives a window of 384 by 500.
            var size = new Vector2(Math.Min(safe.Width - 16, Width), Math.Min(safe.Height - 8, Height));
            // Centred across, but only 35% of the spare height lies above: with 100 to spare the
            // top sits 35 below the safe edge.
            return new Rect(new Vector2(safe.Center.X - size.X / 2, safe.Y + (safe.Height - size.Y) * 0.35f), size);
        }
    }

    public void Open()
    {
        (Visible, _scroll) = (true, default);
        _shown = _vip != null ? VipProgress.DefaultShownLevel(_vip) : 0;
        _opened.Ask(true);
    }

    /// <summary>
    /// While the window is closed the request is left untouched, not used up; ResetForNewSession
    /// drops it.
    /// </summary>
    public bool TakeOpened() => Visible && _opened.Take(out _);
    public bool TakeRetry() => _retry.Take(out _);
    public bool TakeTopUp() => _topUp.Take(out _);

    /// <summary>
    /// Without data, an empty error is what makes DrawMissing show the loading text.
    /// </summary>
    public void SetLoading() => _error = "";

    public void SetVip(VipDto vip)
    {
        (_vip, _error) = (vip, "");
        // Keeps the page the player turned to when data is refreshed, unless that level does not
        // exist in the new data.
        if (_shown <= 0 || _shown > vip.MaxLevel) _shown = VipProgress.DefaultShownLevel(vip);
    }

    /// <summary>
    /// Data already loaded stays: the error then appears under the level page, and only without
    /// data does it take the whole body with a retry button.
    /// </summary>
    public void SetError(string error) => _error = error;

    public void ResetForNewSession()
    {
        Close();
        _opened.Drop();
        (_vip, _error, _shown) = (null, "", 0);
    }

    public void Close()
    {
        Visible = false;
        _retry.Drop();
        _topUp.Drop();
    }

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    public void Draw()
    {
        if (!Visible) return;
        var box = Bounds;
        UiFrame.Paint(box, Loc.T("Đặc quyền VIP"), 18);
        if (UiFrame.Close(box))
        {
            Close();
            // Close was pressed in this very frame, so nothing more of the window is drawn.
            return;
        }

        var body = UiFrame.Body(box, 18);
        if (_vip is not { } vip)
        {
            DrawMissing(body);
            return;
        }

        DrawProgress(body, vip);
        // Searched by level number, so the order of Levels does not matter; without a match only
        // the progress band is drawn.
        foreach (var level in vip.Levels)
            if (level.Level == _shown)
            {
                DrawLevel(Rect.FromEdges(body.X, body.Y + TopBand, body.Right, body.Bottom), vip, level);
                break;
            }
    }

    void DrawMissing(Rect body)
    {
        if (_error.Length == 0) PanelText.Label(body with { Height = Line }, Loc.T("Đang tải…"), LineStyle, UiInk.Dim);
        else
        {
            PanelText.Label(body with { Height = 44 }, _error, Wrapped, UiInk.Bad);
            if (UiButton.Draw(new Rect(body.X, body.Y + 48, 90, 26), Loc.T("Thử lại"))) _retry.Ask(true);
        }
    }

    void DrawProgress(Rect body, VipDto vip)
    {
        PanelText.Label(new Rect(body.X, body.Y, 100, 84), "VIP", Logo, UiInk.Gold);
        var line = new Rect(body.X + LogoWidth, body.Y + 2, body.Width - LogoWidth - TopUpWidth - 10, Line);
        PanelText.Label(line, Loc.T("Đẳng cấp:"), LineStyle, UiInk.Text);
        PanelText.Label(line with { X = line.X + 86, Width = line.Width - 86 }, VipProgress.Badge(vip.Level), LineStyle, UiInk.Gold);
        var bar = line with { Y = body.Y + 32, Height = BarHeight };
        var round = new Vector4(BarHeight / 2);
        UiShape.Rounded(bar, BarBack, round);
        var filled = bar.Width * VipProgress.Fraction(vip);
        // The round ends have a radius of 8, so a fill narrower than 16 could not hold them and is
        // left out. On a bar 290 wide, 5% gives 14.5 and draws nothing, while 10% gives 29 and is
        // drawn.
        if (filled >= BarHeight) UiShape.Rounded(bar with { Width = filled }, BarFill, round);
        PanelText.Label(bar with { Y = bar.Y - 4, Height = BarHeight + 8 }, VipProgress.BarLabel(vip), Centred, Color.White);
        PanelText.Label(line with { Y = body.Y + 54 }, VipProgress.Hint(vip), LineStyle, UiInk.Dim);
        if (UiButton.Draw(new Rect(body.Right - TopUpWidth, body.Y + 14, TopUpWidth, 44), Loc.T("Nạp ngọc"))) _topUp.Ask(true);
    }

    void DrawLevel(Rect page, VipDto vip, VipLevelDto level)
    {
        UiFrame.Inset(page);
        PanelText.Label(new Rect(page.X, page.Y + 8, page.Width, 28), VipProgress.Badge(level.Level) + Loc.T(" — Đặc quyền"), Title, UiInk.Gold);
        var column = new Rect(page.X + 40, page.Y + 38, page.Width - 80, Line);
        PanelText.Label(column, VipProgress.RewardState(vip, level), Centred, level.Granted ? UiInk.Good : UiInk.Dim);
        column.Y += 30;
        var perks = _perks.For((level.Level, Loc.Revision));
        if (perks.Length > 0)
        {
            // The height depends on wrapping at this width, so it is measured before drawing and
            // then moves the rewards down.
            column.Height = Wrapped.Height(perks, column.Width);
            PanelText.Label(column, perks, Wrapped, UiInk.Gold);
            column.Y += column.Height + 6;
        }

        // With an error, 32 are kept free at the bottom: a line of 24 and a margin of 8.
        var bottom = page.Bottom - (_error.Length > 0 ? 32 : 8);
        // Long perks can push column.Y past bottom; the maximum then gives the area a height of
        // zero instead of a negative one.
        DrawRewards(Rect.FromEdges(column.X, column.Y, column.Right, Math.Max(column.Y, bottom)), level);
        if (_error.Length > 0) PanelText.Label(new Rect(column.X, bottom, column.Width, Line), _error, LineStyle, UiInk.Bad);
        var middle = page.Center.Y - 22;
        // The arrows are enabled only inside the range, which is what keeps Turn from leaving 1 to
        // MaxLevel.
        if (Arrow(new Rect(page.X + 6, middle, 28, 44), 2, _shown > 1)) Turn(-1);
        if (Arrow(new Rect(page.Right - 34, middle, 28, 44), 3, _shown < vip.MaxLevel)) Turn(1);
    }

    /// <summary>
    /// Scrolling starts over because the next level has its own reward list.
    /// </summary>
    void Turn(int step) => (_shown, _scroll) = (_shown + step, default);

    static bool Arrow(Rect rect, int direction, bool enabled)
    {
        UiShape.Triangle(new Rect(rect.X + 4, rect.Y + 8, rect.Width - 8, rect.Height - 16), UiInk.Gold.WithAlpha(enabled ? 1 : 0.25f), direction);
        // A disabled arrow is still drawn, faded to a quarter, but takes no click.
        return enabled && Gui.Button(rect, "", Unseen);
    }

    void DrawRewards(Rect area, VipLevelDto level)
    {
        // Must count exactly the rows drawn below, since it sets the scroll height: gold, no gems
        // and three items make 4 rows, 176 high.
        var rows = (level.Gold > 0 ? 1 : 0) + (level.Gems > 0 ? 1 : 0) + level.Items.Length;
        var content = new Rect(0, 0, area.Width - 18, rows * RewardRow);
        _scroll = TouchScroll.Begin(area, _scroll, content);
        // Between Begin and End positions are relative to the content, so the first row starts at
        // 0,0 and not at the area's corner.
        var row = content with { Height = RewardRow };
        if (level.Gold > 0) Money(true, level.Gold);
        if (level.Gems > 0) Money(false, level.Gems);
        foreach (var item in level.Items)
        {
            var reward = new QuestRewardItem(ItemKind.Goods, item.Key, item.Count);
            PanelText.Label(row, NpcFunctionText.RewardName(reward), LineStyle, UiInk.Text);
            row.Y += RewardRow;
        }

        TouchScroll.End();

        // Moves the captured row on as well, so gold, gems and items stack without gaps.
        void Money(bool gold, long amount)
        {
            UiMoney.Left(row, gold, "×" + Zor.Shared.Money.Format(amount), IconSize);
            row.Y += RewardRow;
        }
    }
}
