namespace Zor.Client;

/// <summary>A small cap with the key that does the same as a button of a window; touch screens have no keys.</summary>
public static class KeyHint
{
    const float Height = 18, SmallHeight = 13, SmallButton = 40;
    const int TextSize = 15, SmallText = 10;

    /// <summary>How much of a button's lower end the cap covers.</summary>
    internal const float Overlap = 9;

    static GuiStyle? _style;

    static GuiStyle Style => _style ??= UiButton.PlainLabel(15);

    /// <summary>In the button's upper left corner.</summary>
    public static void Draw(Rect button, string key) => Draw(button, key, false);

    /// <summary>In the middle of its lower edge.</summary>
    public static void DrawBottom(Rect button, string key) => Draw(button, key, true);

    /// <summary>In the corner of a small slot a full cap would hide the picture.</summary>
    internal static int SizeOn(Vector2 button, bool bottom) => !bottom && button.Y < SmallButton ? SmallText : TextSize;

    internal static Rect Plate(Vector2 button, float textWidth, bool bottom)
    {
        if (SizeOn(button, bottom) == SmallText) return new Rect(1, 1, Math.Max(SmallHeight, textWidth + 4), SmallHeight);
        var width = bottom ? Math.Max(20, textWidth + 6) : Math.Max(18, textWidth + 4);
        return bottom ? new Rect(button.X / 2 - width / 2, button.Y - Overlap, width, Height) : new Rect(2, 2, width, Height);
    }

    internal static Color PlateColor(bool bottom, float alpha) => new(0, 0, 0, (bottom ? 0.8f : 0.6f) * alpha);

    static void Draw(Rect button, string key, bool bottom)
    {
        if (TouchInput.Wanted || string.IsNullOrEmpty(key) || !Gui.Painting) return;
        var tint = Gui.Color;
        Style.FontSize = SizeOn(button.Size, bottom);
        var plate = Plate(button.Size, Style.Size(key).X, bottom).Moved(button.X, button.Y);
        UiShape.Rounded(plate, PlateColor(bottom, tint.A));
        Gui.Color = UiKeyHint.TextColor.WithAlpha(tint.A);
        Gui.Label(plate, key, Style);
        Gui.Color = tint;
    }
}
