namespace Zor.Client;

/// <summary>Colours of text on parchment. Where its pictures are missing all frames are dark, and the inks are light.</summary>
public static class UiInk
{
    const float Gamma = 2.2f;

    /// <summary>Ink that gives more light than this can't be read on paper.</summary>
    const float PaperLight = 0.085f;

    public static Color Text => Pick(new(0.25f, 0.13f, 0.04f), UiSkin.Cream);
    public static Color Dim => Pick(new(0.41f, 0.30f, 0.19f), new(0.78f, 0.70f, 0.58f));
    public static Color Gold => Pick(new(0.47f, 0.255f, 0.01f), new(1, 0.81f, 0.36f));
    public static Color Good => Pick(new(0.08f, 0.38f, 0.10f), new(0.55f, 0.92f, 0.52f));
    public static Color Bad => Pick(new(0.65f, 0.09f, 0.06f), new(1, 0.50f, 0.42f));
    public static Color Info => Pick(new(0.07f, 0.31f, 0.61f), new(0.56f, 0.80f, 1));

    public static bool Active => UiSkin.PaperActive;

    /// <summary>A colour made for dark panels as ink: greys become the text's brown, strong colours keep their hue.</summary>
    public static Color OnPaper(Color color)
    {
        var light = 0.2126f * Linear(color.R) + 0.7152f * Linear(color.G) + 0.0722f * Linear(color.B);
        if (light <= PaperLight || !UiFrame.PaperArt) return color;
        var spread = Math.Max(color.R, Math.Max(color.G, color.B)) - Math.Min(color.R, Math.Min(color.G, color.B));
        return Color.Lerp(Text, color.Shaded(MathF.Pow(PaperLight / light, 1 / Gamma)), spread * 2.5f).WithAlpha(color.A);
    }

    static float Linear(float channel) => MathF.Pow(channel, Gamma);

    static Color Pick(Color onPaper, Color onDark) => UiFrame.PaperArt ? onPaper : onDark;
}
