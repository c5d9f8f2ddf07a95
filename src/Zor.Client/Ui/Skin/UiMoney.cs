/*
 * Draws an amount after its icon, or after a word where the icon is missing, from the left or
 * against the right end of a row. Right measures the whole and leaves the drawing to Left, so both
 * look the same.
 */
namespace Zor.Client;

/// <summary>An amount of gold or gems with its icon.</summary>
public static class UiMoney
{
    const int GemItem = 99;
    const float Gap = 6;

    static GuiStyle? _style;

    public static Sprite? GoldIcon => ArtLibrary.Bundled(ArtFolder.UiCommon, "money");
    public static Sprite? GemIcon => ArtLibrary.Sprite(ArtFolder.IconItem, GemItem);

    /// <returns>Where the text ends.</returns>
    public static float Left(Rect row, bool gold, string amount, float iconSize)
    {
        var (icon, text) = Parts(gold, amount);
        var style = Style;
        // The style is cached while the skin may change between calls, so the text colour is taken
        // from the current label each time.
        style.SetTextColor(Gui.Skin.Label.Normal.Text);
        Gui.DrawSprite(new Rect(row.X, row.Center.Y - iconSize / 2, iconSize, iconSize), icon, Fit.Inside);
        var place = new Rect(row.X + RoomOf(icon, iconSize), row.Y, WidthOf(text), row.Height);
        Gui.Label(place, text, style);
        return place.Right;
    }

    public static void Right(Rect row, bool gold, string amount, float iconSize)
    {
        var (icon, text) = Parts(gold, amount);
        var width = RoomOf(icon, iconSize) + WidthOf(text);
        // The bare amount is passed on, not the text from Parts: Left calls Parts itself, and the
        // word would otherwise stand twice.
        Left(row with { X = row.Right - width, Width = width }, gold, amount, iconSize);
    }

    /// <summary>A word stands in for a missing icon.</summary>
    static (Sprite? Icon, string Text) Parts(bool gold, string amount) =>
        (gold ? GoldIcon : GemIcon) is { } icon ? (icon, amount) : (null, (gold ? Loc.T("Vàng ") : Loc.T("Ngọc ")) + amount);

    static float RoomOf(Sprite? icon, float size) => icon == null ? 0 : size + Gap;

    static float WidthOf(string text) => MathF.Ceiling(Style.Size(text).X) + 2;

    static GuiStyle Style => _style ??= new GuiStyle(Gui.Skin.Label) { Alignment = TextAnchor.MiddleLeft, Padding = default, WordWrap = false };
}
