namespace Zor.Client;

/// <summary>The text styles that the windows of services share.</summary>
static class PanelText
{
    /// <summary>On the dark boxes that ask something.</summary>
    public static readonly Color OnDark = UiSkin.Cream;

    const int CellSize = 14, SmallCellSize = 12, LeastCellSize = 9;

    static GuiStyle? _dim, _dimRight, _right, _header, _caption, _tinted, _answer, _question, _cell, _wrappedCell;

    public static GuiStyle Dim => _dim ??= Make(13, UiInk.Dim);
    public static GuiStyle DimRight => _dimRight ??= Make(13, UiInk.Dim, TextAnchor.UpperRight);
    public static GuiStyle Header => _header ??= Make(12, UiInk.Gold);

    /// <summary>Under a cell.</summary>
    public static GuiStyle Caption => _caption ??= Make(12, UiInk.Dim, TextAnchor.UpperCenter);

    /// <summary>The same in white, for names and prices that have a colour of their own.</summary>
    public static GuiStyle Tinted => _tinted ??= Make(12, Color.White, TextAnchor.UpperCenter);

    public static GuiStyle Right => _right ??= Make(0, OnDark, TextAnchor.UpperRight);
    public static GuiStyle Answer => _answer ??= Make(0, OnDark);
    public static GuiStyle Question => _question ??= Make(16, Color.White);

    /// <summary>One line, cut at its end.</summary>
    public static GuiStyle Make(int size, Color color, TextAnchor anchor = TextAnchor.UpperLeft)
    {
        var style = new GuiStyle(UiSkin.Get().Label) { Alignment = anchor, WordWrap = false, Clip = true };
        if (size > 0) style.FontSize = size;
        style.SetTextColor(color);
        return style;
    }

    /// <summary>Centred in a table: what is too long for its cell is written smaller, and then in several lines.</summary>
    public static void Cell(Rect cell, string text, Color ink)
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

        UiFrame.Tinted(cell, text, style, ink);
    }

    /// <summary>White text in a colour that keeps the fading of what is drawn.</summary>
    public static void Label(Rect rect, string text, GuiStyle style, Color color)
    {
        if (!Gui.Painting) return;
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
        UiSkin.DrawSlot(box);
        UiSkin.DrawSlot(box);
    }
}
