namespace Zor.Client;

/// <summary>What the windows of the services have in common: their place and their texts on paper.</summary>
static class ServiceWindow
{
    const int FontSize = 14, LeastFontSize = 10;

    static readonly Color SelectedRow = new(1, 0.93f, 0.78f, 0.75f), UsualRow = new(1, 0.93f, 0.78f, 0.4f);

    static GuiStyle? _line, _right, _centre, _paragraph, _notice;

    // White, so that the tint alone makes the colour.
    static GuiStyle LineStyle => _line ??= Make(TextAnchor.MiddleLeft, wrap: false);
    static GuiStyle RightStyle => _right ??= Make(TextAnchor.MiddleRight, wrap: false);
    static GuiStyle CentreStyle => _centre ??= Make(TextAnchor.MiddleCenter, wrap: false);
    static GuiStyle ParagraphStyle => _paragraph ??= Make(TextAnchor.UpperLeft, wrap: true);
    static GuiStyle NoticeStyle => _notice ??= Make(TextAnchor.MiddleCenter, wrap: true, 12);

    public static long UnixNow => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>A window in the middle of the safe area, smaller where the screen is.</summary>
    /// <param name="share">How much of the free height lies above it.</param>
    public static Rect Place(float width, float height, float share)
    {
        var safe = HudLayout.Safe;
        (width, height) = (Math.Min(width, safe.Width - 16), Math.Min(height, safe.Height - 8));
        return new Rect(safe.X + (safe.Width - width) / 2, safe.Y + (safe.Height - height) * share, width, height);
    }

    public static void Line(Rect rect, string text, Color color) => Fit(rect, text, LineStyle, color);
    public static void Right(Rect rect, string text, Color color) => Fit(rect, text, RightStyle, color);
    public static void Centre(Rect rect, string text, Color color) => Fit(rect, text, CentreStyle, color);

    /// <summary>Breaks its lines.</summary>
    public static void Paragraph(Rect rect, string text, Color color) => UiFrame.Tinted(rect, text, ParagraphStyle, color);

    /// <summary>What came of an action: small, centred and of several lines where need be.</summary>
    public static void Notice(Rect rect, string text, Color color) => UiFrame.Tinted(rect, text, NoticeStyle, color);

    public static float ParagraphHeight(string text, float width) => MathF.Ceiling(ParagraphStyle.Height(text, width));

    /// <summary>The plate of a row in a list; true when it is clicked.</summary>
    public static bool Row(Rect row, bool selected)
    {
        var clicked = Gui.HitArea(row);
        UiShape.Rounded(row, selected ? SelectedRow : UsualRow, new Vector4(4));
        return clicked;
    }

    /// <summary>Smaller where the text is too long.</summary>
    static void Fit(Rect rect, string text, GuiStyle style, Color color)
    {
        if (!Gui.Painting) return;
        UiButton.FitText(style, text, FontSize, LeastFontSize, rect.Width);
        UiFrame.Tinted(rect, text, style, color);
    }

    static GuiStyle Make(TextAnchor alignment, bool wrap, int fontSize = FontSize)
    {
        var style = new GuiStyle(UiSkin.Paper().Label) { Alignment = alignment, WordWrap = wrap, Clip = !wrap, Padding = default, FontSize = fontSize };
        style.SetTextColor(Color.White);
        return style;
    }
}
