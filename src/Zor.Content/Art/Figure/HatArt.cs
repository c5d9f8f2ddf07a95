/*
 * Paints headgear, and usually the hair beneath it, around the centre of the head. Paint lays down
 * the hair first, then the hat chosen by its kind, then the finery, so that each layer covers the
 * one before. The head itself has to be on the canvas already, since the hood leaves an opening
 * through which the face shows. Rank changes metals, heights and ornaments inside the single
 * painters.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>What is worn on the head; each comes with the hair that shows beneath it.</summary>
enum HatKind { Band, Helmet, Hood, Crown, Straw, Turban }

/// <summary>
/// Rank works by thresholds: from 2 on, the jewel of a band, the brow plate of a helmet and the
/// whole crown turn to gold, and from 3 on a helmet gets its horns. The plume and the crown's peak
/// also grow a little with each rank.
/// </summary>
readonly record struct HatLook(HatKind Kind, int Rank, SKColor Main, SKColor Trim, Finery Finery = default)
{
    /// <summary>
    /// The metal is asked of a plate attire with the same colours and rank, so the rule for it
    /// lives in Attire alone. A new Attire is built at each read.
    /// </summary>
    public SKColor Metal => new Attire(Cut.Plate, Main, Main, Trim, Rank).Metal;
}

/// <summary>Hats around the centre of the head. They serve men and women alike.</summary>
static class HatArt
{
    /// <summary>
    /// A null hair colour falls back to the palette's. The hair is always the long style for men,
    /// with the hat's trim as ribbon, which is why one hat serves everybody. The bare flag leaves
    /// out just this hair, not the hat. A hood gets none either, because it encloses the head and
    /// draws its own strip over the brow.
    /// </summary>
    public static void Paint(Brush brush, View view, HatLook hat, float sway, SKColor? hair = null, bool bare = false)
    {
        if (hat.Kind != HatKind.Hood && !bare) HairArt.Paint(brush, view, new HairStyle(hair ?? Palette.Hair, hat.Trim, false) { Long = true }, sway);
        // The side view is the front one, slid a little toward the face.
        var turn = view == View.Right ? 0.6f : 0;
        // The shift holds until the method ends, so the finery moves along with the hat. The hair
        // was painted before it and stays centred on the head.
        using var _ = brush.Turned(turn, 0);
        switch (hat.Kind)
        {
            case HatKind.Band: Band(brush, view, hat, sway); break;
            case HatKind.Helmet: Helmet(brush, view, hat); break;
            case HatKind.Hood: Hood(brush, view, hat, sway); break;
            case HatKind.Crown: Crown(brush, hat); break;
            case HatKind.Turban: Turban(brush, view, hat, sway); break;
            default: Straw(brush, hat); break;
        }

        // The else belongs to this if, not to the loop inside it. Fur goes over the finished hat
        // as two white lumps at the brow, and finery that is neither fur, wings nor rays adds
        // nothing here.
        if (hat.Finery == Finery.Fur)
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Form(Shape.Lump(side * 4, -2.5f, 4.4f, 1.8f, 0.12f, 5, 9), Palette.White, 1, 0.35f);
        else if (hat.Finery is Finery.Wings or Finery.Rays) Plumes(brush, hat.Finery == Finery.Wings);
    }

    /// <summary>White wings at the temples, or golden rays above the brow.</summary>
    static void Plumes(Brush brush, bool wings)
    {
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            for (var i = 0; i < 3; i++)
            {
                // Wings fan out from one root at the temple, their tips climbing from (11.5, -6)
                // to (9.1, -12.8). Rays have roots of their own along the brow, and the inner ones
                // stand highest: their tips go from (2, -16.5) down to (9.2, -11.7).
                Vector2 root = wings ? new(side * 6.4f, -3) : new(side * (1 + i * 1.8f), -7);
                Vector2 tip = wings ? new(side * (11.5f - i * 1.2f), -6 - i * 3.4f) : new(side * (2 + i * 3.6f), -16.5f + i * 2.4f);
                brush.Form(Shape.Leaf(root, tip, 1.1f, side * 0.6f), wings ? Palette.White : Palette.Amber, 0.8f, 0.3f);
            }
    }

    /// <summary>Cloth wound about the head, held by a jewel.</summary>
    static void Turban(Brush brush, View view, HatLook hat, float sway)
    {
        var x = view == View.Right ? -6.4f : view == View.Back ? 0 : 6.6f;
        // The loose end hangs behind the head in the side view, where it is drawn back by 3 even
        // at rest. With sway 0.8 its tip lies at -6.4 - 2.4 - 3 = -11.8.
        brush.Form(Shape.Leaf(new(x, -3), new(x - sway * 3 - (view == View.Right ? 3 : 0), 8), 1.7f), hat.Main.Shade(0.1f), 0.7f, 0.3f);
        brush.Form(Shape.Smooth(-8.2f, -2, -8.4f, -6.4f, -4.4f, -10.6f, 0, -11.6f, 4.4f, -10.6f, 8.4f, -6.4f, 8.2f, -2, 0, -3.4f), hat.Main, 1);
        // Each fold starts further in and higher than the last and rises to the right, which makes
        // the cloth look wound rather than striped.
        for (var i = 0; i < 3; i++)
            brush.Stroke(Shape.Line(-7.6f + i, -3.6f - i * 2.4f, 0, -4.6f - i * 2.2f, 7.6f - i * 1.6f, -6.4f - i * 1.6f), hat.Main.Shade(0.4f).Fade(0.7f), 0.6f);
        // Plume and jewel sit on the brow, so from behind the turban is finished here.
        if (view == View.Back) return;
        brush.Form(Shape.Leaf(new(0, -6), new(0.6f, -15), 1.6f, 0.8f), hat.Trim, 0.8f, 0.3f);
        brush.Form(Shape.Oval(0, -6, 1.6f, 1.9f), Palette.Gold, 1, 0.3f);
        brush.Dot(0, -6, 0.8f, hat.Trim);
    }

    static void Band(Brush brush, View view, HatLook hat, float sway)
    {
        brush.Form(Shape.Smooth(-7.2f, -3.6f, 0, -2.2f, 7.2f, -3.6f, 7, -1.7f, 0, -0.2f, -7, -1.7f), hat.Main, 0.8f, 0.35f);
        if (view != View.Back)
            brush.Form(Shape.Oval(view == View.Right ? 2.4f : 0, -1.5f, 1.3f, 1.1f), hat.Rank > 1 ? Palette.Gold : hat.Trim, 1, 0.3f);
        var x = view == View.Right ? -7.4f : view == View.Back ? 0 : 6.8f;
        // The two ends of the knot share a root and stay 3 apart at the tips in every view. At
        // rest they reach 7.8 and 4.8 from the front, and -9.4 and -12.4 in the side view, where
        // both blow backward.
        brush.Form(Shape.Leaf(new(x, -2.4f), new(x - sway * 3 - (view == View.Right ? 3 : 0) + 1, 6), 0.9f), hat.Main, 0.6f, 0.3f);
        brush.Form(Shape.Leaf(new(x, -2.4f), new(x - sway * 3 - (view == View.Right ? 5 : 2), 4.4f), 0.8f), hat.Main.Shade(0.15f), 0.6f, 0.3f);
    }

    static void Helmet(Brush brush, View view, HatLook hat)
    {
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            // In the side view the right-hand cheek guard would hang before the face, so just the
            // one at the back of the head is painted.
            if (view == View.Right && side > 0) continue;
            brush.Form(Shape.Smooth(side * 7.6f, -2.5f, side * 7.9f, 2.6f, side * 5.9f, 4.4f, side * 5.7f, -1.5f), hat.Metal.Shade(0.1f), 1, 0.35f);
        }

        brush.Form(Shape.Smooth(-7.9f, -0.8f, -7.9f, -0.8f, -7.4f, -5.2f, -4.4f, -8.8f, 0, -9.8f, 4.4f, -8.8f, 7.4f, -5.2f, 7.9f, -0.8f, 7.9f, -0.8f, 4, -2.2f, 0, -2.7f,
            -4, -2.2f), hat.Metal, 1.1f);
        brush.Form(Shape.Smooth(-8.1f, -1.8f, 0, -3.8f, 8.1f, -1.8f, 7.9f, -0.2f, 0, -2, -7.9f, -0.2f), hat.Trim, 0.9f, 0.3f);
        if (view != View.Back)
            brush.Form(Shape.Smooth(-1.6f, -2.5f, 0, -6.4f, 1.6f, -2.5f, 0, -1.3f), hat.Rank > 1 ? Palette.Gold : Palette.Bronze, 1, 0.3f);
        // The plume stands upright from front and back but sweeps behind the head in the side
        // view. Each rank lifts its tip by 0.6, so rank 3 reaches -16.8. The golden knob painted
        // next hides its root.
        brush.Form(Shape.Leaf(new(0, -9), new(view == View.Right ? -7 : 0.5f, -15 - hat.Rank * 0.6f), 2, view == View.Right ? 2.5f : 0), hat.Main, 0.8f);
        brush.Form(Shape.Oval(0, -9.7f, 1.2f, 1), Palette.Gold, 1, 0.3f);
        if (hat.Rank < 3 || view == View.Back) return;
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Ribbon([new(side * 5, -6), new(side * 9, -8.4f), new(side * 9.6f, -13)], t => 1.2f * (1 - t * 0.85f)), Palette.Gold, 0.9f, 0.3f);
    }

    static void Hood(Brush brush, View view, HatLook hat, float sway)
    {
        if (view == View.Back)
        {
            // From behind there is no opening to cut, and just the lower hem takes the sway, so
            // the top stays fitted to the skull.
            brush.Form(Shape.Smooth(-8, 2, -7.8f, -5, -3, -9.4f, 0, -10, 3, -9.4f, 7.8f, -5, 8, 2, 5.5f + sway, 8, 0 + sway, 9.8f, -5.5f + sway, 8), hat.Main);
            return;
        }

        // The opening slides toward the face in the side view, its far edge by just 60 percent.
        // The edges move from -5.2 and 5.2 to -3.8 and 6.04, so cloth is left in front of the face
        // as well.
        var open = view == View.Right ? 1.4f : 0;
        var hood = Shape.Smooth(-8, 5.8f, -8.3f, -3, -4, -9, 0, -10, 4, -9, 8.2f, -3, 7.6f, 5.8f, 4, 8.3f, 0, 8.9f, -4, 8.3f);
        var face = Shape.Smooth(-5 + open, 1.9f, -5.2f + open, -2.5f, 0 + open, -5, 5.2f + open * 0.6f, -2.5f, 5 + open * 0.6f, 1.9f, 2 + open, 2.5f, 0 + open, 2.2f,
            -2 + open, 2.5f);
        // The opening is cut out of the cloth, so the face painted earlier remains visible. Op
        // returns null when it cannot compute the shape, and then the whole hood is painted and
        // covers the face.
        brush.Form(hood.Op(face, SKPathOp.Difference) ?? hood, hat.Main, 0.8f);
        brush.Stroke(Shape.Line(-5 + open, 1.7f, -5.2f + open, -2.5f, 0 + open, -5, 5.2f + open * 0.6f, -2.5f, 5 + open * 0.6f, 1.7f), hat.Trim, 0.8f);
        // This strip stands in for the hair that Paint leaves out under a hood. It uses the
        // palette's colour, as the hair argument is not handed on to this method.
        brush.Flat(Shape.Smooth(-4.6f + open, -2.6f, 0 + open, -4.8f, 4.8f + open * 0.6f, -2.6f, 2 + open, -2.1f, 0.4f + open, -3, -2 + open, -1.9f), Palette.Hair);
    }

    static void Crown(Brush brush, HatLook hat)
    {
        var gold = hat.Rank < 2 ? Palette.Bronze : Palette.Gold;
        // The crown takes no view and looks alike from all sides. Its middle peak rises by 0.4 for
        // each rank, to -12.8 at rank 2.
        brush.Form(Shape.Smooth(-4.4f, -5.4f, -4.4f, -5.4f, -5, -8.4f, -5, -8.4f, -2.8f, -7.4f, -2.8f, -7.4f, 0, -12 - hat.Rank * 0.4f, 0, -12 - hat.Rank * 0.4f, 2.8f,
            -7.4f, 2.8f, -7.4f, 5, -8.4f, 5, -8.4f, 4.4f, -5.4f, 4.4f, -5.4f, 0, -4.6f), gold, 1, 0.35f);
        brush.Form(Shape.Oval(0, -7.4f, 1.2f, 1.5f), hat.Main, 1.1f, 0.3f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            brush.Stroke(Shape.Line(side * 4.6f, -6, side * 7.6f, -4, side * 7.9f, 3), hat.Trim.Light(0.1f), 0.55f);
            brush.Form(Shape.Oval(side * 7.9f, 3.4f, 0.7f, 1), hat.Main, 0.9f, 0.25f);
        }
    }

    static void Straw(Brush brush, HatLook hat)
    {
        brush.Form(Shape.Smooth(-12.4f, -1.6f, -12.4f, -1.6f, -6, -6, 0, -12, 0, -12, 6, -6, 12.4f, -1.6f, 12.4f, -1.6f, 6, 0.2f, 0, 0.7f, -6, 0.2f), Palette.Straw);
        // Eleven straws run from the peak to the brim, ending between -11 and 11. Their ends rise
        // by 0.15 for each step from the middle, to -1.25 at the outermost, and so follow the
        // curve of the brim.
        for (var i = -5; i <= 5; i++)
            brush.Stroke(new(0, -11.4f), new(i * 2.2f, -0.5f - MathF.Abs(i) * 0.15f), Palette.Straw.Shade(0.4f).Fade(0.6f), 0.35f);
        brush.Stroke(Shape.Line(-4.5f, -6.6f, 0, -5.8f, 4.5f, -6.6f), hat.Main, 1.1f);
    }
}
