/*
 * Plays a strip of four pictures by the clock, so it keeps no animation state and has only to be
 * drawn again on each pass. Draw centres the picture on a point. DrawOverlay claims an area, dims
 * it if asked, then calls Draw and writes the caption below.
 */
namespace Zor.Client;

/// <summary>A running tortoise: something is under way.</summary>
public static class LoadingSpinner
{
    const int Frames = 4;
    const float SecondsPerFrame = 0.12f, Scale = 0.5f;

    static readonly Color Plate = new(0.125f, 0.08f, 0.045f, 0.95f);

    static GuiStyle? _captionStyle;

    public static void Draw(float x, float y)
    {
        // Without the strip there is no picture, but an overlay still claims its area and shows
        // its caption.
        if (Resources.Texture("Ui/Login/Sprite/tortoise") is not { } strip) return;
        // A round takes 0.48 seconds. At 1.0 the quotient 8.33 is cut to 8, and 8 % 4 gives frame
        // 0.
        var frame = (int)(Clock.Unscaled / SecondsPerFrame) % Frames;
        var size = new Vector2(strip.Width / Frames, strip.Height) * Scale;
        Gui.DrawUv(new Rect(new Vector2(x, y) - size / 2, size), strip, new Rect((float)frame / Frames, 0, 1f / Frames, 1));
    }

    /// <summary>Covers an area: nothing below it takes clicks.</summary>
    public static void DrawOverlay(Rect area, string caption, bool dim)
    {
        Gui.Claim(area);
        if (_captionStyle == null)
        {
            _captionStyle = new GuiStyle(Gui.Skin.Label) { Alignment = TextAnchor.UpperCenter, FontSize = 15, FontStyle = FontStyle.Bold };
            _captionStyle.SetTextColor(UiSkin.Cream);
        }

        if (dim)
        {
            Gui.Fill(area, Color.Black.WithAlpha(0.55f));
            // The caption stands on nothing else's lines.
            var plate = Math.Max(180, _captionStyle.Size(caption).X + 60);
            UiShape.Rounded(new Rect(area.Center.X - plate / 2, area.Center.Y - 56, plate, 112), Plate, new Vector4(9));
        }

        Draw(area.Center.X, area.Center.Y - 14);
        if (caption.Length > 0) Gui.Label(new Rect(area.X, area.Center.Y + 22, area.Width, 24), caption, _captionStyle);
    }
}
