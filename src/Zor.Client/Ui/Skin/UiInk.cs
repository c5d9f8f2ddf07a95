namespace Zor.Client;

/// <summary>Colours of text on parchment. Where its pictures are missing all frames are dark, and the inks are light.</summary>
public static class UiInk
{
    /// <summary>Brighter colours can't be read on paper.</summary>
    const float PaperLuma = 0.34f, GoldLuma = 0.2f;

    public static Color Text => Pick(new(0.25f, 0.13f, 0.04f), UiSkin.Cream);
    public static Color Dim => Pick(new(0.44f, 0.32f, 0.20f), new(0.78f, 0.70f, 0.58f));
    public static Color Gold => Pick(new(0.56f, 0.33f, 0.02f), new(1, 0.81f, 0.36f));
    public static Color Good => Pick(new(0.10f, 0.42f, 0.12f), new(0.55f, 0.92f, 0.52f));
    public static Color Bad => Pick(new(0.68f, 0.10f, 0.07f), new(1, 0.50f, 0.42f));
    public static Color Info => Pick(new(0.08f, 0.32f, 0.62f), new(0.56f, 0.80f, 1));

    public static bool Active => UiSkin.PaperActive;

    /// <summary>A colour made for dark panels as ink: greys become the text's brown, strong colours keep their hue.</summary>
    public static Color OnPaper(Color color) => Darkened(color, PaperLuma);

    /// <summary>For golden rows and buttons.</summary>
    public static Color OnGold(Color color) => Darkened(color, GoldLuma);

    static Color Darkened(Color color, float most)
    {
        var luma = 0.299f * color.R + 0.587f * color.G + 0.114f * color.B;
        if (luma <= most || !UiFrame.PaperArt) return color;
        var spread = Math.Max(color.R, Math.Max(color.G, color.B)) - Math.Min(color.R, Math.Min(color.G, color.B));
        var dark = new Color(color.R * most / luma, color.G * most / luma, color.B * most / luma);
        return Color.Lerp(Text, dark, spread * 2.5f).WithAlpha(color.A);
    }

    static Color Pick(Color onPaper, Color onDark) => UiFrame.PaperArt ? onPaper : onDark;
}
