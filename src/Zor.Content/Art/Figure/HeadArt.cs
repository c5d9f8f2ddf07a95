/*
 * Paints neck, ears, skull and face around the centre of the head, before any hair or hat covers
 * them. Paint fills in default colours and sends the right view to Side and the others to Facing,
 * which stops before the face when seen from behind. Both use Eye for open eyes. Striking changes
 * the expression: narrowed eyes, slanted brows and an open mouth.
 */
using SkiaSharp;

namespace Zor.Content;

/// <summary>The bare head, painted around its own centre. Faces are the same for everyone; hair makes the person.</summary>
static class HeadArt
{
    /// <summary>
    /// Lash also colours the brows, the pupils and the closed lids, so a change to it alters all of
    /// them.
    /// </summary>
    static readonly SKColor Skin = Palette.Skin, Lash = Tone.Hex(0x2B1E28), Iris = Tone.Hex(0x5A3A34);

    /// <summary>
    /// A null skin or eye colour takes the default. Sleep matters in Facing alone: the side view is
    /// not told of it and keeps its eyes open.
    /// </summary>
    public static void Paint(Brush brush, View view, bool striking, SKColor? skin = null, SKColor? eyes = null, bool asleep = false)
    {
        var color = skin ?? Skin;
        if (view == View.Right) Side(brush, striking, color, eyes ?? Iris);
        else Facing(brush, view, striking, color, eyes ?? Iris, asleep);
    }

    static void Facing(Brush brush, View view, bool striking, SKColor skin, SKColor eyes, bool asleep)
    {
        // Neck and ears come before the face, whose outline then covers their inner parts and
        // leaves just the rims of the ears showing.
        brush.Form(Shape.Box(-1.9f, 4.2f, 3.8f, 5.4f, 1.4f), skin.Shade(0.2f), 0.5f, 0.3f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Oval(side * 6.1f, 1.2f, 1.1f, 1.7f), skin.Shade(0.06f), 0.6f, 0.35f);
        var face = Shape.Smooth(-6.2f, -1.5f, -5.9f, 2.2f, -3.6f, 5.2f, 0, 6.5f, 3.6f, 5.2f, 5.9f, 2.2f, 6.2f, -1.5f, 4.4f, -5.6f, 0, -6.6f, -4.4f, -5.6f);
        brush.Form(face, skin, 0.75f);
        if (view == View.Back) return;
        // The blush reaches out to 5.8 at the height of the cheek, beyond the outline there, so it
        // is clipped to the face.
        using (brush.Inside(face))
        {
            brush.Radial(-3.9f, 3, 1.9f, 1.3f, Palette.Rose.Fade(0.45f));
            brush.Radial(3.9f, 3, 1.9f, 1.3f, Palette.Rose.Fade(0.45f));
        }

        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            if (asleep) brush.Stroke(Shape.Line(side * 1.5f, 1, side * 2.8f, 1.6f, side * 4.1f, 0.9f), Lash, 0.6f);
            else Eye(brush, side * 2.75f, 0.9f, side, 1, striking, eyes);
            // In a strike the inner end of the brow drops to -1.3 and the outer one rises to -2.3,
            // which makes a frown. At rest both ends lie at -1.7 under an arch of -2.2.
            brush.Stroke(Shape.Line(side * 1.5f, striking ? -1.3f : -1.7f, side * 2.9f, striking ? -2 : -2.2f, side * 4.2f, striking ? -2.3f : -1.7f), Lash.Fade(0.85f), 0.5f);
        }

        brush.Stroke(new(0.15f, 2.3f), new(0.35f, 2.9f), skin.Shade(0.45f), 0.35f);
        if (striking) brush.Flat(Shape.Smooth(-1, 4, 1, 4, 0.5f, 5, -0.5f, 5), Tone.Hex(0x8C3B3B));
        else brush.Stroke(Shape.Line(-0.9f, 4.35f, 0, 4.65f, 0.9f, 4.3f), Tone.Hex(0xA0524C), 0.42f);
    }

    /// <summary>The side view is turned a little toward the viewer, so that the face can still be read.</summary>
    static void Side(Brush brush, bool striking, SKColor skin, SKColor eyes)
    {
        brush.Form(Shape.Box(-2.3f, 4, 3.6f, 5.4f, 1.3f), skin.Shade(0.2f), 0.5f, 0.3f);
        var face = Shape.Smooth(-6, -1.5f, -5.4f, 2.4f, -2.6f, 5, 1.4f, 6.5f, 3.6f, 5.5f, 5.2f, 3.2f, 5.9f, 0.6f, 5.7f, -2.4f, 3.8f, -5.7f, -0.4f, -6.6f, -4.7f, -5);
        brush.Form(face, skin, 0.75f);
        using (brush.Inside(face))
        {
            brush.Radial(0.2f, 3.1f, 1.7f, 1.2f, Palette.Rose.Fade(0.45f));
            brush.Radial(5.2f, 3, 1.2f, 1.1f, Palette.Rose.Fade(0.4f));
            // The far eye is squeezed to 62 percent and painted within the clip, as it sits right
            // at the edge of the turned face. The near eye lies well inside and needs no clip.
            Eye(brush, 4.7f, 0.9f, 1, 0.62f, striking, eyes);
        }

        // Seen from the side the ear lies on the head, so it follows the face here instead of
        // going beneath it.
        brush.Form(Shape.Oval(-3.4f, 1.3f, 1.1f, 1.7f), skin.Shade(0.06f), 0.6f, 0.3f);
        Eye(brush, 1.3f, 0.9f, 1, 0.95f, striking, eyes);
        brush.Stroke(Shape.Line(-0.3f, striking ? -2.3f : -1.7f, 1.2f, -2.2f, 2.6f, striking ? -1.3f : -1.8f), Lash.Fade(0.85f), 0.5f);
        brush.Stroke(Shape.Line(4, striking ? -1.4f : -1.9f, 4.8f, -2.1f, 5.5f, -1.7f), Lash.Fade(0.85f), 0.45f);
        brush.Stroke(new(3.5f, 2.2f), new(3.75f, 2.8f), skin.Shade(0.45f), 0.35f);
        if (striking) brush.Flat(Shape.Smooth(2, 4, 3.8f, 3.9f, 3.4f, 4.9f, 2.5f, 4.9f), Tone.Hex(0x8C3B3B));
        else brush.Stroke(Shape.Line(2.2f, 4.3f, 3, 4.55f, 3.8f, 4.2f), Tone.Hex(0xA0524C), 0.42f);
    }

    static void Eye(Brush brush, float x, float y, float side, float width, bool narrow, SKColor iris)
    {
        var tall = narrow ? 1.15f : 1.5f;
        // The eye is drawn around its own zero point. Turned moves that to x and y and scales the
        // width alone, so a foreshortened eye keeps its height.
        using var _ = brush.Turned(x, y, 0, width, 1);
        var white = Shape.Smooth(-1.5f, 0.1f, -0.9f, -tall * 0.85f, 0.7f, -tall * 0.9f, 1.5f, -0.1f, 0.9f, tall * 0.8f, -0.8f, tall * 0.8f);
        brush.Flat(white, Palette.White);
        using (brush.Inside(white))
        {
            // The iris is 1.5 high to either side, more than the white at either setting, so the
            // clip cuts it off at the lids. Side pushes iris and pupil 0.1 outward.
            brush.Wash(Shape.Oval(0.1f * side, 0, 1.05f, 1.5f), iris.Shade(0.6f), iris.Light(0.25f));
            brush.Oval(0.1f * side, -0.1f, 0.5f, 0.8f, Lash);
        }

        // The glint ignores side and sits at the upper left of both eyes, as if one light fell on
        // them.
        brush.Dot(-0.35f, -0.55f, 0.36f, SKColors.White);
        brush.Stroke(Shape.Line(-1.6f, narrow ? -0.3f : -0.1f, -0.8f, -tall * 0.95f, 0.8f, -tall, 1.65f, narrow ? -0.6f : -0.2f), Lash, 0.55f);
    }
}
