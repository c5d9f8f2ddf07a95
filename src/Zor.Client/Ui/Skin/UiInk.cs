namespace Zor.Client;

/// <summary>Colours of text on parchment.</summary>
public static class UiInk
{
    /// <summary>Brighter colours can't be read on paper.</summary>
    const float PaperLuma = 0.34f;

    public static readonly Color Text = new(0.25f, 0.13f, 0.04f);
    public static readonly Color Dim = new(0.44f, 0.32f, 0.20f);
    public static readonly Color Gold = new(0.56f, 0.33f, 0.02f);
    public static readonly Color Good = new(0.10f, 0.42f, 0.12f);
    public static readonly Color Bad = new(0.68f, 0.10f, 0.07f);
    public static readonly Color Info = new(0.08f, 0.32f, 0.62f);

    public static bool Active => UiSkin.PaperActive;

    /// <summary>A colour made for dark panels as ink: greys become the text's brown, strong colours keep their hue.</summary>
    public static Color OnPaper(Color color)
    {
        var luma = 0.299f * color.R + 0.587f * color.G + 0.114f * color.B;
        if (luma <= PaperLuma) return color;
        var spread = Math.Max(color.R, Math.Max(color.G, color.B)) - Math.Min(color.R, Math.Min(color.G, color.B));
        var dark = new Color(color.R * PaperLuma / luma, color.G * PaperLuma / luma, color.B * PaperLuma / luma);
        return Color.Lerp(Text, dark, spread * 2.5f).WithAlpha(color.A);
    }
}
