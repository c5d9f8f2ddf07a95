/*
 * Draws the VIP window and handles its clicks. Without a record Draw shows only the loading line
 * or the error with a retry button; with one it draws the progress band and, below it, the page of
 * the level in _shown. The retry and top-up buttons merely leave requests, which ZorClient takes
 * in its tick, while the arrows change _shown and _scroll directly.
 */
namespace Zor.Client;

public sealed partial class VipPanel
{
    const float Width = 520, Height = 500, Line = 24, TopBand = 92, LogoWidth = 108, TopUpWidth = 92, BarHeight = 16;
    const int Sparks = 5;

    /// <summary>
    /// Lets Arrow lay a clickable area over its triangle without drawing a button there.
    /// </summary>
    static readonly GuiStyle Unseen = new();
    static readonly Color BarBack = new(0, 0, 0, 0.6f), BarFill = new(0.95f, 0.75f, 0.2f);
    static readonly Color Halo = new(1, 0.75f, 0.25f, 0.55f), Glow = new(1, 0.92f, 0.6f, 0.9f), Spark = new(1, 0.95f, 0.7f);

    /// <summary>What a level brings, in words.</summary>
    sealed record Page(VipLevelDto Level, string Title, string State, string Perks, string Gold, string Gems, GiftItem[] Items);

    readonly Wording<VipDto, (string Badge, string Bar, string Hint)> _progress =
        new(vip => (VipProgress.Badge(vip.Level), VipProgress.BarLabel(vip), VipProgress.Hint(vip)));
    readonly Wording<(VipDto Vip, int Level), Page?> _page = new(told => PageOf(told.Vip, told.Level));
    Vector2 _scroll;
    GuiStyle? _lineStyle, _centreStyle, _wrapStyle, _logoStyle, _titleStyle;

    GuiStyle LineStyle => _lineStyle ??= PanelText.Make(0, Color.White, TextAnchor.MiddleLeft);
    GuiStyle Centred => _centreStyle ??= PanelText.Make(0, Color.White, TextAnchor.MiddleCenter);
    GuiStyle Wrapped => _wrapStyle ??= PanelText.Make(0, Color.White, wrap: true);
    GuiStyle Logo => _logoStyle ??= new GuiStyle(UiButton.PlainLabel(40)) { FontStyle = FontStyle.Bold | FontStyle.Italic };
    GuiStyle Title => _titleStyle ??= UiButton.PlainLabel(21);

    /// <summary>
    /// Drawing and ContainsMouse both use this, so the area that catches the mouse matches the
    /// painted frame.
    /// </summary>
    public Rect Bounds => UiFrame.Place(Width, Height, 0.35f);

    /// <summary>None when the account service doesn't tell of the level.</summary>
    static Page? PageOf(VipDto vip, int shown) => Array.Find(vip.Levels, level => level.Level == shown) is not { } level ? null : new Page(
        level, VipProgress.Badge(shown) + Loc.T(" — Đặc quyền"), VipProgress.RewardState(vip, level),
        string.Join('\n', VipPerks.NewAt(shown).Select(perk => "• " + perk)), "×" + Money.Format(level.Gold), "×" + Money.Format(level.Gems),
        [.. level.Items.Select(item => GiftItem.Of(item.Key, item.Count))]);

    public void Draw()
    {
        if (!Visible) return;
        var box = Bounds;
        UiFrame.Paint(box, Loc.T("Đặc quyền VIP"), 18);
        if (UiFrame.Close(box))
        {
            Close();
            return;
        }

        var body = UiFrame.Body(box, 18);
        if (_vip is not { } vip)
        {
            DrawMissing(body);
            return;
        }

        DrawProgress(body, vip);
        // PageOf gives null for a level the record doesn't list; then only the progress band is
        // drawn.
        if (_page.For((vip, _shown)) is { } page) DrawLevel(Rect.FromEdges(body.X, body.Y + TopBand, body.Right, body.Bottom), page, vip.MaxLevel);
    }

    void DrawMissing(Rect body)
    {
        // An empty error stands for loading here: SetLoading clears the text and SetError fills
        // it.
        if (_error.Length == 0) PanelText.Label(body with { Height = Line }, Loc.T("Đang tải…"), LineStyle, UiInk.Dim);
        else
        {
            PanelText.Label(body with { Height = 44 }, _error, Wrapped, UiInk.Bad);
            if (UiButton.Draw(new Rect(body.X, body.Y + 48, 90, 26), Loc.T("Thử lại"))) _retry.Ask(true);
        }
    }

    void DrawProgress(Rect body, VipDto vip)
    {
        var (badge, amount, hint) = _progress.For(vip);
        PanelText.Label(new Rect(body.X, body.Y, 100, 84), "VIP", Logo, UiInk.Gold);
        var line = new Rect(body.X + LogoWidth, body.Y + 2, body.Width - LogoWidth - TopUpWidth - 10, Line);
        PanelText.Label(line, Loc.T("Đẳng cấp:"), LineStyle, UiInk.Text);
        PanelText.Label(line with { X = line.X + 86, Width = line.Width - 86 }, badge, LineStyle, UiInk.Gold);
        DrawBar(line with { Y = body.Y + 32, Height = BarHeight }, VipProgress.Fraction(vip), amount);
        PanelText.Label(line with { Y = body.Y + 54 }, hint, LineStyle, UiInk.Dim);
        if (UiButton.Draw(new Rect(body.Right - TopUpWidth, body.Y + 14, TopUpWidth, 44), Loc.T("Nạp ngọc"))) _topUp.Ask(true);
    }

    void DrawBar(Rect bar, float fraction, string amount)
    {
        // The bar takes no input, so events other than painting can skip it.
        if (!Gui.Painting) return;
        var (round, filled) = (new Vector4(BarHeight / 2), bar.Width * fraction);
        UiShape.Rounded(bar, BarBack, round);
        // A fill narrower than the bar's height has no room for two round ends. On a bar 300 wide,
        // 4% would be 12, less than 16, so only the glow shows, centred 8 from the left edge.
        if (filled >= BarHeight) UiShape.Rounded(bar with { Width = filled }, BarFill, round);
        // Moved up 4 and made 8 taller, the label keeps the bar's centre and gains room for its
        // letters.
        PanelText.Shadowed(bar with { Y = bar.Y - 4, Height = BarHeight + 8 }, amount, Centred);
        if (fraction > 0) DrawGlow(new Vector2(bar.X + Math.Max(filled, BarHeight / 2), bar.Center.Y), (float)Clock.Unscaled);
    }

    /// <summary>The head of the bar flickers like a fuse, and sparks fly back from it.</summary>
    static void DrawGlow(Vector2 head, float time)
    {
        // The product of the sines lies between -1 and 1, so the pulse stays between 0.7 and 1.
        // Two unequal speeds keep the flicker from looking regular.
        var pulse = 0.85f + 0.15f * MathF.Sin(13 * time) * MathF.Sin(7.3f * time);
        UiShape.Dot(head, 3.4f * BarHeight * pulse, Halo);
        UiShape.Dot(head, 2.2f * BarHeight * pulse, Glow);
        // The white core comes last, or the larger dots would cover it.
        UiShape.Dot(head, 1.2f * BarHeight, Color.White);
        for (var i = 0; i < Sparks; i++)
        {
            // The whole part numbers the spark's flight and the fraction tells how far along it
            // is. Spark 2 at time 1 gives 0.74 + 1.56 = 2.3: flight 2, 30% of the way.
            var flights = 0.37f * i + time * (0.23f * i + 1.1f);
            var way = flights - MathF.Floor(flights);
            // Built from the whole part, so the direction holds for one flight and changes with
            // the next. For spark 2 on flight 2, 8.2 % 3.1 - 1.55 = 0.45. The result stays within
            // 1.55 either way, where the cosine is positive, so sparks fly only to the left.
            var angle = (1.7f * i + 2.4f * MathF.Floor(flights)) % 3.1f - 1.55f;
            var place = head + way * BarHeight * new Vector2(-2.2f * MathF.Cos(angle), 1.6f * MathF.Sin(angle));
            // On its way a spark shrinks from 5 towards 2 and fades out, so its jump back to the
            // head isn't seen.
            UiShape.Dot(place, 5 - 3 * way, Spark.WithAlpha(1 - way));
        }
    }

    void DrawLevel(Rect area, Page page, int maxLevel)
    {
        UiFrame.Inset(area);
        PanelText.Label(new Rect(area.X, area.Y + 8, area.Width, 28), page.Title, Title, UiInk.Gold);
        var column = new Rect(area.X + 40, area.Y + 38, area.Width - 80, Line);
        PanelText.Label(column, page.State, Centred, page.Level.Granted ? UiInk.Good : UiInk.Dim);
        column.Y += 30;
        if (page.Perks.Length > 0)
        {
            // The height is measured at the column's width, because wrapped perks push the rewards
            // down.
            column.Height = Wrapped.Height(page.Perks, column.Width);
            PanelText.Label(column, page.Perks, Wrapped, UiInk.Gold);
            column.Y += column.Height + 6;
        }

        // SetError leaves the record in place, so a failed reload shows its error under the old
        // page and takes 32 from the rewards.
        var bottom = area.Bottom - (_error.Length > 0 ? 32 : 8);
        // Long perks may reach past the bottom; the rewards then get a height of zero, not a
        // negative one.
        DrawRewards(Rect.FromEdges(column.X, column.Y, column.Right, Math.Max(column.Y, bottom)), page);
        if (_error.Length > 0) PanelText.Label(new Rect(column.X, bottom, column.Width, Line), _error, LineStyle, UiInk.Bad);
        var middle = area.Center.Y - 22;
        if (Arrow(new Rect(area.X + 6, middle, 28, 44), 2, _shown > 1)) Turn(-1);
        if (Arrow(new Rect(area.Right - 34, middle, 28, 44), 3, _shown < maxLevel)) Turn(1);
    }

    /// <summary>
    /// The new page starts at its top. The arrows' conditions keep the level between 1 and the
    /// highest.
    /// </summary>
    void Turn(int step) => (_shown, _scroll) = (_shown + step, default);

    static bool Arrow(Rect rect, int direction, bool enabled)
    {
        UiShape.Triangle(new Rect(rect.X + 4, rect.Y + 8, rect.Width - 8, rect.Height - 16), UiInk.Gold.WithAlpha(enabled ? 1 : 0.25f), direction);
        // A disabled arrow is drawn faint and never asks for the click.
        return enabled && Gui.Button(rect, "", Unseen, repeats: true);
    }

    void DrawRewards(Rect area, Page page)
    {
        var level = page.Level;
        // Must count the same rows as are drawn below: gold 500, no gems and three items make
        // four.
        var height = ((level.Gold > 0 ? 1 : 0) + (level.Gems > 0 ? 1 : 0) + page.Items.Length) * GiftItem.RowHeight;
        // The half pixel keeps rounding from bringing up scrolling for a list that fits.
        var scrolls = height > area.Height + 0.5f;
        // Rows start at 0 because they are placed relative to the scrolled content; 18 is kept
        // free at the right when it scrolls.
        var row = new Rect(0, 0, area.Width - (scrolls ? 18 : 0), GiftItem.RowHeight);
        _scroll = TouchScroll.Begin(area, _scroll, row with { Height = height });
        if (level.Gold > 0) DrawMoney(ref row, true, page.Gold);
        if (level.Gems > 0) DrawMoney(ref row, false, page.Gems);
        foreach (var item in page.Items)
        {
            item.Draw(row, 1, LineStyle);
            row.Y += GiftItem.RowHeight;
        }

        TouchScroll.End();
    }

    static void DrawMoney(ref Rect row, bool gold, string amount)
    {
        UiMoney.Left(row, gold, amount, GiftItem.IconSize);
        row.Y += GiftItem.RowHeight;
    }
}
