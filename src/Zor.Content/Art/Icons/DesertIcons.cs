/*
 * Binds item ids to the painters of their icons, as a table that other code can read and call with
 * a Brush. An entry is either one of the private methods here or a lambda that gives colours to a
 * shared painter of IconArt, at times over a glow. The painters hold no state and work around (0,
 * 0), from back to front.
 */
using System.Numerics;
using SkiaSharp;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>What the people of the desert look for; some of it also lies on the ground there.</summary>
static class DesertIcons
{
    /// <summary>
    /// Ids 180 to 189 pair with painters that run when called, not when the table is built.
    /// Unqualified names such as Gourd mean the methods below, not those of IconArt. In the lambdas
    /// the glow comes first, so that it stays behind the thing.
    /// </summary>
    public static readonly (int Id, Action<Brush> Paint)[] Goods =
    [
        (180, Shell),
        (181, Sting),
        (182, brush => { brush.Radial(0, 0, 15, 14, Ice.Fade(0.7f)); IconArt.Shard(brush, Tone.Hex(0x6FC8C8), 1); }),
        (183, brush => IconArt.Hide(brush, Tone.Hex(0x9A8A50))),
        (184, String),
        (185, brush => IconArt.Bottle(brush, Azure.Light(0.3f), 0.72f)),
        (186, brush => { brush.Radial(0, 0, 16, 16, Amber.Fade(0.7f)); Jar(brush, Tone.Hex(0x2F8C8A), Lacquer); }),
        (187, Gourd),
        (188, brush => Jar(brush, Clay, Paper)),
        (189, brush => { brush.Radial(0, 0, 15, 15, Ice.Fade(0.6f)); IconArt.Tablet(brush, Tone.Hex(0x8C8A94)); }),
    ];

    static void Shell(Brush brush)
    {
        brush.Contact(1, 9, 11, 3);
        brush.Form(Shape.Smooth(-12, 4, -10, -6, -2, -11, 8, -9, 12, -1, 9, 7, 0, 10, -8, 9), Tone.Hex(0xF0D2B0), 1.3f);
        for (var i = 0; i < 4; i++)
        {
            // The four whorls shrink about the same middle, with r = 9, 6.9, 4.8 and 2.7.
            var r = 9 - i * 2.1f;
            brush.Stroke(Shape.Line(1 - r, 1, 1 - r * 0.5f, -r * 0.9f, 1 + r * 0.6f, -r * 0.8f, 1 + r, 0.6f, 1 + r * 0.5f, r * 0.7f), Clay, 1.2f);
        }

        // The opening comes last because it covers the left ends of the whorls.
        brush.Form(Shape.Smooth(-12, 4, -6, 1, -1, 5, -4, 9, -9, 9), Rose.Light(0.3f), 0.8f);
    }

    static void Sting(Brush brush)
    {
        brush.Contact(0, 10, 9, 3);
        brush.Form(Shape.Smooth(-4, -1, -9, 4, -6, 11, 2, 11, 7, 6, 4, -1), Tone.Hex(0x5FC8A0), 1.3f);
        // The ribbon starts inside the bulb and narrows from 3.4 to 0.34 at its point.
        brush.Form(Shape.Ribbon([new(0, 0), new(2, -6), new(7, -10), new(11, -9)], t => 3.4f * (1 - t * 0.9f)), Tone.Hex(0x7A3A48), 1.1f);
        brush.Oval(-3, 4, 1.6f, 2.4f, SKColors.White.Fade(0.7f));
    }

    static void String(Brush brush)
    {
        brush.Contact(0, 9, 10, 3);
        // Three coils lie inside each other, 10, 7.8 and 5.6 wide from the middle; the darker one
        // between keeps them apart to the eye.
        for (var i = 0; i < 3; i++)
            brush.Stroke(Shape.Oval(0, 1, 10 - i * 2.2f, 8 - i * 1.8f), i == 1 ? Steel : Steel.Light(0.5f), 1.3f);
        brush.Stroke(Shape.Line(8, -4, 12, -9, 9, -13), Steel.Light(0.5f), 1.2f);
        brush.Form(Shape.Box(-3, 6, 6, 4, 1), Gold, 1, 0.3f);
    }

    static void Gourd(Brush brush)
    {
        brush.Contact(0, 11, 9, 3);
        // Both bellies are joined into one path before painting, so no edge runs across the waist
        // where they overlap.
        brush.Form(Shape.Join(Shape.Oval(0, 4, 8.6f, 8), Shape.Oval(0, -5.6f, 5.2f, 5.2f)), Tone.Hex(0xD08A3C), 1.3f);
        brush.Form(Shape.Box(-1.6f, -13, 3.2f, 4, 0.8f), DarkWood, 1, 0.3f);
        brush.Stroke(Shape.Line(-5, -1.4f, 0, -0.2f, 5, -1.4f), Lacquer, 2);
        brush.Stroke(Shape.Line(4, -1, 9, 3, 8, 8), Lacquer, 1.2f);
    }

    static void Jar(Brush brush, SKColor clay, SKColor lid)
    {
        brush.Contact(0, 11, 10, 3);
        brush.Form(Shape.Smooth(-5, -6, 5, -6, 10, 1, 7, 10, 0, 11.6f, -7, 10, -10, 1), clay, 1.3f);
        // The lid reaches down to -5, over the jar's top at -6, and the gold cord after it hides
        // the seam.
        brush.Form(Shape.Smooth(-7, -9, 0, -13, 7, -9, 6, -5, -6, -5), lid, 1);
        brush.Stroke(Shape.Line(-6, -5.4f, 0, -4.4f, 6, -5.4f), Gold, 1.3f);
        // Three chevrons, each 2.6 lower and 1.4 narrower on either side: the half widths are 4,
        // 2.6 and 1.2.
        for (var i = 0; i < 3; i++) brush.Stroke(Shape.Line(-4 + i * 1.4f, 1 + i * 2.6f, 0, -0.4f + i * 2.6f, 4 - i * 1.4f, 1 + i * 2.6f), clay.Light(0.6f), 0.9f);
    }
}
