namespace Zor.Client;

/// <summary>The texts of windows: styles that many share, and lines that shrink to fit.</summary>
static class PanelText
{
    /// <summary>On the dark boxes that ask something.</summary>
    public static readonly Color OnDark = UiSkin.Cream;

    const int LineSize = 14, LeastLineSize = 10;
    const int CellSize = 14, SmallCellSize = 12, LeastCellSize = 9;

    static GuiStyle? _title, _hint, _dim, _dimRight, _header, _caption, _tinted, _answer, _answerRight, _question, _cell, _wrappedCell;
    static GuiStyle? _line, _right, _centre, _paragraph, _notice;

    /// <summary>Over a part of a window.</summary>
    public static GuiStyle Title => _title ??= Make(16, UiInk.Gold);

    /// <summary>In place of what isn't there yet.</summary>
    public static GuiStyle Hint => _hint ??= Make(13, UiInk.Dim, TextAnchor.MiddleCenter, wrap: true);

    public static GuiStyle Dim => _dim ??= Make(13, UiInk.Dim);
    public static GuiStyle DimRight => _dimRight ??= Make(13, UiInk.Dim, TextAnchor.UpperRight);
    public static GuiStyle Header => _header ??= Make(12, UiInk.Gold);

    /// <summary>Under a cell.</summary>
    public static GuiStyle Caption => _caption ??= Make(12, UiInk.Dim, TextAnchor.UpperCenter);

    /// <summary>The same in white, for names and prices that have a colour of their own.</summary>
    public static GuiStyle Tinted => _tinted ??= Make(12, Color.White, TextAnchor.UpperCenter);

    public static GuiStyle Answer => _answer ??= Make(0, OnDark);
    public static GuiStyle AnswerRight => _answerRight ??= Make(0, OnDark, TextAnchor.UpperRight);
    public static GuiStyle Question => _question ??= Make(16, Color.White);

    // White, so that the tint alone makes the colour.
    static GuiStyle LineStyle => _line ??= OnPaper(TextAnchor.MiddleLeft);
    static GuiStyle RightStyle => _right ??= OnPaper(TextAnchor.MiddleRight);
    static GuiStyle CentreStyle => _centre ??= OnPaper(TextAnchor.MiddleCenter);
    static GuiStyle ParagraphStyle => _paragraph ??= OnPaper(TextAnchor.UpperLeft, wrap: true);
    static GuiStyle NoticeStyle => _notice ??= OnPaper(TextAnchor.MiddleCenter, wrap: true, 12);

    /// <summary>One line that is cut at its end, or several.</summary>
    public static GuiStyle Make(int size, Color color, TextAnchor anchor = TextAnchor.UpperLeft, bool wrap = false)
    {
        var style = new GuiStyle(UiSkin.Get().Label) { Alignment = anchor, WordWrap = wrap, Clip = true };
        if (size > 0) style.FontSize = size;
        style.SetTextColor(color);
        return style;
    }

    static GuiStyle OnPaper(TextAnchor alignment, bool wrap = false, int size = LineSize)
    {
        var style = new GuiStyle(UiSkin.Paper().Label) { Alignment = alignment, WordWrap = wrap, Clip = !wrap, Padding = default, FontSize = size };
        style.SetTextColor(Color.White);
        return style;
    }

    /// <summary>Smaller where it is too long, like the two after it.</summary>
    public static void Line(Rect rect, string text, Color color) => Fit(rect, text, LineStyle, color);
    public static void Right(Rect rect, string text, Color color) => Fit(rect, text, RightStyle, color);
    public static void Centre(Rect rect, string text, Color color) => Fit(rect, text, CentreStyle, color);

    /// <summary>Breaks its lines.</summary>
    public static void Paragraph(Rect rect, string text, Color color) => Label(rect, text, ParagraphStyle, color);

    /// <summary>What came of an action: small, centred and of several lines where need be.</summary>
    public static void Notice(Rect rect, string text, Color color) => Label(rect, text, NoticeStyle, color);

    public static float ParagraphHeight(string text, float width) => MathF.Ceiling(ParagraphStyle.Height(text, width));

    static void Fit(Rect rect, string text, GuiStyle style, Color color)
    {
        if (!Gui.Painting) return;
        UiButton.FitText(style, text, LineSize, LeastLineSize, rect.Width);
        Label(rect, text, style, color);
    }

    /// <summary>In a table: what is too long for its cell is written smaller, and then in several lines.</summary>
    public static void Cell(Rect cell, string text, Color ink, TextAnchor anchor = TextAnchor.MiddleCenter)
    {
        if (!Gui.Painting) return;
        cell = cell with { X = cell.X + 2, Width = cell.Width - 4 };
        var style = _cell ??= UiFrame.Clipped(UiButton.PlainLabel(CellSize));
        UiButton.FitText(style, text, CellSize, SmallCellSize, cell.Width);
        if (style.Size(text).X > cell.Width)
        {
            style = _wrappedCell ??= new GuiStyle(style) { WordWrap = true };
            for (style.FontSize = SmallCellSize; style.FontSize > LeastCellSize && style.Height(text, cell.Width) > cell.Height;) style.FontSize--;
        }

        style.Alignment = anchor;
        Label(cell, text, style, ink);
    }

    /// <summary>White text in a colour that keeps the fading of what is drawn.</summary>
    public static void Label(Rect rect, string text, GuiStyle style, Color color)
    {
        if (text.Length == 0 || !Gui.Painting) return;
        var tint = Gui.Color;
        Gui.Color = color.WithAlpha(color.A * tint.A);
        Gui.Label(rect, text, style);
        Gui.Color = tint;
    }

    /// <summary>With a shadow, for where the ground may be as bright as the text.</summary>
    public static void Shadowed(Rect rect, string text, GuiStyle style)
    {
        if (!Gui.Painting) return;
        var tint = Gui.Color;
        Gui.Color = Color.Black.WithAlpha(0.85f * tint.A);
        Gui.Label(rect.Moved(1, 1), text, style);
        Gui.Color = tint;
        Gui.Label(rect, text, style);
    }

    /// <summary>The back of a box that asks something: filled twice, since one filling lets the panel through.</summary>
    public static void QuestionBox(Rect box)
    {
        Gui.Claim(box);
        UiSkin.DrawSlot(box);
        UiSkin.DrawSlot(box);
    }

    /// <inheritdoc cref="QuestionBox"/>
    public static void DarkBox(Rect box)
    {
        Gui.Claim(box);
        for (var i = 0; i < 2; i++) Gui.Box(box, "", UiSkin.Get().Box);
    }
}
