/*
 * Yields a run of monster sheets and holds three builders, Fire, Bird and Stone, that other
 * monster lists share. Wilds is enumerated by Monsters; it yields its own sheets first and then
 * passes on those of Sandborn and Heavenly, so dropping either loop removes that whole group from
 * the result. The builders wrap Sheet: they pick a canvas, a way to paint the dead creature and a
 * way to paint the moving one.
 */
using SkiaSharp;
using Zor.Shared;
using static Zor.Content.Palette;

namespace Zor.Content;

/// <summary>The kin of the first monsters: what lives deeper in the fields, and in the lands behind the old door.</summary>
static partial class Bestiary
{
    /// <summary>
    /// Has to be initialised before SnowWoman and Drummer, which copy it; static fields are set in
    /// the order they are written in a file.
    /// </summary>
    static readonly SKColor Frost = Tone.Hex(0xBFE4F4);

    /// <summary>
    /// Used as it is for sheet 18 and recoloured for 33, so a change of shape here alters both.
    /// </summary>
    static readonly Beast Fox = new(8.4f, 4.6f, 6.4f, 5.8f, Tone.Hex(0xE07A38), White)
    {
        Ears = Ears.Pointed,
        Tail = Tail.Bushy,
        Plume = 1.6f,
        Snout = 0.8f,
        Neck = 2.6f,
        Eyes = Amber,
    };

    /// <summary>Who set out for the fire one winter and is still on the way.</summary>
    static readonly Person SnowWoman = new(new(Cut.Robe, Tone.Hex(0x4A5498), White, Frost, 3), new(Tone.Hex(0xE4ECF4), Azure, true))
    {
        Floats = true,
        Glow = Frost,
        Scale = 1.25f,
        Skin = Tone.Hex(0xD6E6F0),
        Eyes = Azure,
        Weapon = new(WeaponKind.Quat, 2, Frost),
    };

    /// <summary>The guard whom nobody came to relieve: one shoulder red, the other violet, and a drum before him.</summary>
    static readonly Person Drummer = new(new(Cut.Plate, Tone.Hex(0x4C6C96), Night, Frost, 4), new(Frost, Azure, false))
    {
        Glow = Azure.Light(0.3f),
        Scale = 1.5f,
        Skin = Tone.Hex(0xB8D2E2),
        Eyes = Frost,
        Beard = Frost,
        Hat = new(HatKind.Helmet, 3, Lacquer, Violet),
        Weapon = new(WeaponKind.Chuy, 3, Frost),
        Extra = (brush, pose) =>
        {
            // Painted ahead of the check for the back view, so the shoulders show from both sides
            // while the drum shows from the front alone.
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Form(Shape.Lump(pose.Chest.X + side * 8.6f, pose.Chest.Y + 0.6f, 4.4f, 3.6f, 0.08f, 3, 9), side < 0 ? Lacquer : Violet, 1.1f);
            if (pose.View == View.Back) return;
            // The drum hangs on the hip point of the pose and so moves with the body.
            float x = pose.Hip.X, y = pose.Hip.Y - 1;
            brush.Form(Shape.Box(x - 9, y - 5, 18, 11, 4), Lacquer.Shade(0.1f), 1.1f);
            brush.Form(Shape.Oval(x, y - 5, 9, 3.4f), Frost, 0.7f);
            brush.Stroke(Shape.Oval(x, y - 5, 5, 1.8f), Azure.Fade(0.8f), 0.6f);
            // Five studs follow the curve of the drum: they sit 1.4 lower in the middle, 1.05 at
            // ±1 and 0 at ±2. The 4f matters, since whole-number division would turn the 0.25 at
            // ±1 into 0.
            for (var i = -2; i <= 2; i++) brush.Dot(x + i * 3.6f, y - 0.4f + 1.4f * (1 - i * i / 4f), 0.7f, Gold);
        },
    };

    static IEnumerable<SheetArt> Wilds()
    {
        // The negative Neck sets the head low, and it also takes 1.6 off the canvas height that
        // Beasts works out.
        yield return Beasts(ArtFolder.Monster, 14, new(10, 7.2f, 5.4f, 6.2f, Tone.Hex(0x7E5A44), Tone.Hex(0xC08C7C))
        {
            Ears = Ears.Upright,
            Tail = Tail.Thin,
            Tusks = true,
            Neck = -1.6f,
            Mane = Tone.Hex(0x3C2C2A),
            Eyes = Cinnabar,
        });
        yield return Fire(15, 30, Tone.Hex(0x6FE0B4));
        yield return Beasts(ArtFolder.Monster, 16, new(9.6f, 8.4f, 5.4f, 8, Tone.Hex(0x463C42), Paper)
        {
            Ears = Ears.Round,
            Tail = Tail.Short,
            Snout = 0.2f,
            Neck = 1.6f,
            Eyes = Rose,
        });
        yield return Bird(17, 14, Tone.Hex(0x3A3038), Tone.Hex(0x6E3428), Flame, Flame);
        yield return Beasts(ArtFolder.Monster, 18, Fox);

        // Whiter than the snow or much darker, or nobody would see them in it.
        yield return Beasts(ArtFolder.Monster, 33, Fox with { Coat = Tone.Hex(0xECF1F8), Eyes = Azure });
        // Beasts measures the canvas from the changed Length, Body and Head, so these can be
        // altered without setting a size by hand.
        yield return Beasts(ArtFolder.Monster, 34, Wolf with { Length = 12, Body = 6.6f, Head = 6.4f, Coat = Tone.Hex(0x566684), Belly = Frost, Mane = Frost, Eyes = Frost });
        yield return Stone(35, Tone.Hex(0x5A98C2), Tone.Hex(0xE8FBFF), WinterArt.Snow, Tone.Hex(0x16335C));
        yield return People(ArtFolder.Monster, 36, SnowWoman);
        yield return Sheet(ArtFolder.Monster, 53, new(-44, -84, 44, 12), brush => WinterArt.Heap(brush, 2), (brush, away, motion, _) => WinterArt.Walker(brush, 2, away, motion));
        yield return People(ArtFolder.Monster, 55, Drummer);

        foreach (var sheet in Sandborn()) yield return sheet;
        foreach (var sheet in Heavenly()) yield return sheet;
    }

    /// <summary>
    /// The canvas is fixed and does not grow with size; the flames built with it run from 30 to 48.
    /// A larger one may need more room than the 70 units above the ground.
    /// </summary>
    static SheetArt Fire(int id, float size, SKColor color) => Sheet(ArtFolder.Monster, id, new(-42, -70, 42, 10), brush =>
    {
        brush.Contact(0, 0, 14, 5);
        // What is left of a fire: a half-faded glow in its own colour, with a dark lump painted
        // over it.
        brush.Radial(0, -4, 12, 7, color.Fade(0.5f));
        brush.Form(Shape.Lump(0, -4, 8, 4, 0.14f, 4, 10), Tone.Hex(0x4A3A3C), 1.1f);
    }, (brush, away, motion, _) => CreatureArt.Flame(brush, size, color, away, motion));

    static SheetArt Bird(int id, float size, SKColor coat, SKColor wing, SKColor eyes, SKColor? spark)
    {
        // Room for the wings follows size: a bird of size 23 gets 64.4 rounded up to 65 on either
        // side and 87.4 above.
        var reach = MathF.Ceiling(size * 2.8f);
        return Sheet(ArtFolder.Monster, id, new(-reach, -size * 3.8f, reach, 12), brush =>
        {
            // The dead bird is the front view frozen a quarter into its standing cycle, a little
            // smaller, lowered and pressed to half its height. No spark is passed to it.
            using var _ = brush.Turned(0, size * 0.7f, 0, 1, 0.5f);
            CreatureArt.Winged(brush, size * 0.9f, coat, wing, eyes, false, View.Front, new(Act.Stand, 0.25f));
        }, (brush, away, motion, _) => CreatureArt.Winged(brush, size, coat, wing, eyes, false, away ? View.Back : View.Front, motion, spark));
    }

    /// <summary>
    /// The dead golem gets the darkened stone colour for its core as well, so its light is out.
    /// Growth and cracks are handed to both painters and stay null for sheets that don't name them.
    /// </summary>
    static SheetArt Stone(int id, SKColor stone, SKColor core, SKColor? growth = null, SKColor? cracks = null) => Sheet(ArtFolder.Monster, id, new(-56, -92, 56, 12), brush =>
    {
        using var _ = brush.Turned(0, 0, 0, 1.1f, 0.42f);
        CreatureArt.Golem(brush, stone.Shade(0.2f), stone.Shade(0.2f), true, new(Act.Stand, 0), growth, cracks);
    }, (brush, away, motion, _) => CreatureArt.Golem(brush, stone, core, away, motion, growth, cracks));
}
