namespace Zor.Client;

/// <summary>An amount of gold or gems with its icon.</summary>
public static class UiMoney
{
    const int GemItem = 99;
    const float Gap = 6;

    static GuiStyle? _style;

    public static Sprite? GoldIcon => ArtLibrary.Bundled("Ui/Common", "money");
    public static Sprite? GemIcon => ArtLibrary.Sprite("Icon/Item", GemItem);

    /// <returns>Where the text ends.</returns>
    public static float Left(Rect row, bool gold, string amount, float iconSize)
    {
        var style = Style;
        style.SetTextColor(Gui.Skin.Label.Normal.Text);
        var x = row.X;
        if ((gold ? GoldIcon : GemIcon) is { } icon)
        {
            Gui.DrawSprite(new Rect(x, row.Center.Y - iconSize / 2, iconSize, iconSize), icon, Fit.Inside);
            x += iconSize + Gap;
        }
        else amount = (gold ? Loc.T("Vàng ") : Loc.T("Ngọc ")) + amount;

        var width = WidthOf(amount);
        Gui.Label(new Rect(x, row.Y, width, row.Height), amount, style);
        return x + width;
    }

    public static void Right(Rect row, bool gold, string amount, float iconSize)
    {
        var width = iconSize + Gap + WidthOf(amount);
        Left(row with { X = row.Right - width, Width = width }, gold, amount, iconSize);
    }

    static float WidthOf(string amount) => MathF.Ceiling(Style.Size(amount).X) + 2;

    static GuiStyle Style => _style ??= new GuiStyle(Gui.Skin.Label) { Alignment = TextAnchor.MiddleLeft, Padding = default, WordWrap = false };
}
