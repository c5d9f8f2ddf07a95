/*
 * Draws one-unit lines and header labels for tables, and picks the brown or the white shades at
 * each call by whether the parchment skin is active. Header cells share one cached style, which
 * HeaderStyle sets up again before each use.
 */
namespace Zor.Client;

/// <summary>The thin lines and headers of tables: brown on parchment, white on dark panels.</summary>
public static class UiRule
{
    /// <summary>
    /// Holds the 21 units of text and the line of 1 below it, with 2 to spare.
    /// </summary>
    public const float HeaderHeight = 24;
    const float HeaderText = 21;
    const int HeaderSize = 13, LeastHeaderSize = 10;

    static readonly Color Line = new(1, 1, 1, 0.12f), HeaderRule = new(1, 1, 1, 0.28f), HeaderColor = new(0.72f, 0.74f, 0.78f);
    static readonly Color PaperLine = new(0.35f, 0.2f, 0.05f, 0.22f), PaperHeaderRule = new(0.35f, 0.2f, 0.05f, 0.45f);

    static GuiStyle? _header;

    public static void Draw(Rect rect) => UiShape.Rounded(rect, UiInk.Active ? PaperLine : Line);

    public static void Horizontal(float x, float y, float width) => Draw(new Rect(x, y, width, 1));
    public static void Vertical(float x, float y, float height) => Draw(new Rect(x, y, 1, height));

    /// <summary>Under every row but the last.</summary>
    public static void BetweenRows(float x, float rowBottom, float width, int index, int count)
    {
        // With 3 rows, lines go under rows 0 and 1; a single row gets none.
        if (index < count - 1) Horizontal(x, rowBottom, width);
    }

    /// <summary>Smaller where the label is too long.</summary>
    public static void HeaderCell(float x, float y, float width, string label)
    {
        var style = HeaderStyle();
        UiButton.FitText(style, label, HeaderSize, LeastHeaderSize, width);
        Gui.Label(new Rect(x, y, width, HeaderText), label, style);
    }

    /// <summary>The line under a table's header.</summary>
    public static void HeaderLine(float x, float y, float width) =>
        UiShape.Rounded(new Rect(x, y + HeaderText, width, 1), UiInk.Active ? PaperHeaderRule : HeaderRule);

    public static GuiStyle HeaderStyle()
    {
        _header ??= UiFrame.Clipped(UiButton.PlainLabel(HeaderSize));
        // HeaderCell hands this shared style to FitText for one label, so size and colour are set
        // again at each call.
        _header.FontSize = HeaderSize;
        _header.SetTextColor(UiInk.Active ? UiInk.Dim : HeaderColor);
        return _header;
    }
}
