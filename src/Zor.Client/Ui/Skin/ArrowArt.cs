namespace Zor.Client;

/// <summary>An arrow to the left or right, from a picture or, without it, a letter.</summary>
public static class ArrowArt
{
    const float Aspect = 0.6f;

    static GuiStyle? _fallback;

    public static GuiStyle FallbackStyle => _fallback ??= UiButton.PlainLabel(22, color: new Color(1, 0.9f, 0.55f));

    public static void Draw(Rect rect, bool pointsRight, float heightFraction, float yOffset = 0)
    {
        if (ArtLibrary.Bundled(ArtFolder.UiLogin, "triangle") is not { } arrow)
        {
            Gui.Label(rect, pointsRight ? ">" : "<", FallbackStyle);
            return;
        }

        var height = MathF.Round(rect.Height * heightFraction);
        var width = MathF.Round(height * Aspect);
        var place = new Rect(MathF.Round(rect.Center.X - width / 2), MathF.Round(rect.Center.Y - height / 2 + yOffset), width, height);
        // The picture points left.
        Gui.DrawUv(place, arrow.Texture, pointsRight ? new Rect(1, 0, -1, 1) : Rect.Whole);
    }
}
