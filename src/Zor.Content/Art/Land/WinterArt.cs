/*
 * Paints winter props, and snow marks for the ground, straight onto a Brush, with no state kept
 * between calls. Most props stand at the origin with heights as negative y, while Fish, Drift and
 * Steps take their place from the caller. Each method paints from back to front, so moving a call
 * changes what hides what. Cap lays snow on several of them and comes after the thing it covers.
 * Movement comes in from outside, as a Motion or a time, so the same arguments ask for the same
 * picture.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>What stands in the snow: tents, snowmen, crystals, a boat that the ice holds. Everything stands with its foot at the origin.</summary>
static class WinterArt
{
    /// <summary>
    /// The two ends of the snow's shading: Cap washes from Snow to a lighter Shadow, and the props
    /// take their whites from the same Snow so that they match.
    /// </summary>
    public static readonly SKColor Snow = Tone.Hex(0xEFF6FA), Shadow = Tone.Hex(0xA9C0DA);

    /// <summary>A cap of snow on whatever lies below: lit on top, blue along its lower hem.</summary>
    static void Cap(Brush brush, params ReadOnlySpan<float> xy)
    {
        // Takes x and y in turn. Callers go over the top from left to right and come back along
        // the lower hem.
        var cap = Shape.Smooth(xy);
        // The edge goes first, so the wash covers its inner half and only a thin outer line
        // remains.
        brush.Stroke(cap, Shadow.Shade(0.35f), 0.8f);
        brush.Wash(cap, Snow, Shadow.Light(0.35f));
    }

    public static void Rock(Brush brush, float size, SKColor stone, int seed)
    {
        PropArt.Rock(brush, size, stone, seed);
        // The outline is fixed in shares of size and does not follow the seed, so it has to suit
        // whatever rock has just been painted. It must come second, or the rock would hide it.
        Cap(brush, -0.52f * size, -0.36f * size, -0.3f * size, -0.56f * size, 0.04f * size, -0.7f * size, 0.36f * size, -0.5f * size, 0.44f * size, -0.3f * size,
            0.26f * size, -0.36f * size, 0.1f * size, -0.3f * size, -0.12f * size, -0.4f * size, -0.32f * size, -0.32f * size);
    }

    /// <summary>A felt tent of many patches, with the cloth of one people over the door.</summary>
    public static void Tent(Brush brush, float width, SKColor felt, SKColor cloth)
    {
        // All further measures are shares of these two: a width of 100 gives half 50 and tall 74.
        float half = width / 2, tall = width * 0.74f;
        brush.Contact(2, 0, half * 1.15f, half * 0.24f, 0.5f);
        // Poles run from 0.9 to 1.16 of the height. The hull, painted next, hides their lower
        // ends, so they seem to come out of the smoke hole.
        foreach (var lean in (ReadOnlySpan<float>)[-0.16f, 0.02f, 0.2f])
            brush.Form(Shape.Limb(new(-lean * half * 0.5f, -tall * 0.9f), 1, new(lean * half, -tall * 1.16f), 0.7f), Palette.Wood, 1, 0.35f);
        var hull = Shape.Smooth(-half, 0, -half, 0, -half * 0.92f, -tall * 0.34f, -half * 0.5f, -tall * 0.74f, -half * 0.12f, -tall, half * 0.12f, -tall,
            half * 0.5f, -tall * 0.74f, half * 0.92f, -tall * 0.34f, half, 0, half, 0, half * 0.4f, 2.4f, -half * 0.4f, 2.4f);
        brush.Form(hull, felt, 1.2f);
        // Patches and seams reach past the edge in places; the clip cuts them off along the hull.
        using (brush.Inside(hull))
        {
            foreach (var (x, y, w, h, i) in (ReadOnlySpan<(float, float, float, float, int)>)[(-0.72f, -0.3f, 0.3f, 0.22f, 0), (0.44f, -0.44f, 0.26f, 0.2f, 1), (-0.36f, -0.66f, 0.2f, 0.16f, 2),
                (0.66f, -0.16f, 0.24f, 0.2f, 3)])
            {
                // x and w are shares of half, y and h of tall. At width 100 the first patch starts
                // at -36, -22.2 and is 15 wide. Even numbers take the people's cloth, odd ones a
                // darker felt.
                var patch = Shape.Box(x * half, y * tall, w * half, h * tall, 1);
                brush.Flat(patch, i % 2 == 0 ? cloth.Light(0.2f) : felt.Shade(0.25f));
                brush.Stroke(patch, felt.Shade(0.55f).Fade(0.8f), 0.5f);
            }

            // Seams start close together at the peak and spread to 1.15 of their x at the foot,
            // which makes the flat hull look round.
            foreach (var x in (ReadOnlySpan<float>)[-0.62f, -0.3f, 0.3f, 0.62f])
                brush.Stroke(Shape.Line(x * half * 0.16f, -tall, x * half * 0.8f, -tall * 0.5f, x * half * 1.15f, 2), felt.Shade(0.4f).Fade(0.6f), 0.7f);
        }

        var door = Shape.Smooth(-half * 0.24f, 2, -half * 0.24f, 2, -half * 0.2f, -tall * 0.36f, 0, -tall * 0.46f, half * 0.2f, -tall * 0.36f, half * 0.24f, 2, half * 0.24f, 2);
        brush.Form(door, Tone.Hex(0x33241F), 0.3f);
        // The firelight needs its own clip, since its glow is wider than the door and would spill
        // onto the felt.
        using (brush.Inside(door)) brush.Radial(0, -tall * 0.08f, half * 0.28f, tall * 0.32f, Palette.Flame.Fade(0.85f));
        brush.Form(Shape.Smooth(-half * 0.3f, -tall * 0.44f, 0, -tall * 0.54f, half * 0.3f, -tall * 0.44f, half * 0.16f, -tall * 0.3f, -half * 0.02f, -tall * 0.36f, -half * 0.34f, -tall * 0.08f),
            cloth, 0.9f, 0.35f);
        // The snow comes last, over hull and poles. It stops at 1.02 of the height, so the pole
        // tips still stand clear of it.
        Cap(brush, -half * 0.62f, -tall * 0.6f, -half * 0.3f, -tall * 0.86f, -half * 0.08f, -tall * 1.02f, half * 0.1f, -tall * 1.02f, half * 0.3f, -tall * 0.88f, half * 0.48f, -tall * 0.72f,
            half * 0.3f, -tall * 0.74f, half * 0.14f, -tall * 0.64f, -half * 0.04f, -tall * 0.76f, -half * 0.24f, -tall * 0.62f, -half * 0.4f, -tall * 0.68f);
    }

    /// <summary>
    /// Has a fixed size, about 36 high; Walker scales it from outside. The seed shapes the lumps,
    /// lifts the elbows of the twigs and picks the hat. With away set the face and buttons are left
    /// out, and nose then has no effect.
    /// </summary>
    public static void Snowman(Brush brush, SKColor scarf, int seed, bool nose = true, bool away = false)
    {
        brush.Contact(1, 0, 9, 3);
        // The lower ball comes first so that the upper one sits on it; the head follows after the
        // arms.
        foreach (var (y, r) in (ReadOnlySpan<(float, float)>)[(-6, 8), (-16.5f, 6)])
            brush.Form(Shape.Lump(0, y, r, r * 0.92f, 0.03f, seed, 14), Snow.Shade(0.03f), 1.1f, 0.3f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            // The elbow rises by 0 to 2 with the seed. The finger in the next line starts from the
            // same elbow, so the two terms must stay equal.
            brush.Stroke(Shape.Line(side * 5, -15, side * 10, -19 - seed % 3, side * 12, -22), Palette.DarkWood, 0.9f);
            brush.Stroke(new Vector2(side * 10, -19 - seed % 3), new Vector2(side * 12.4f, -18.6f), Palette.DarkWood, 0.7f);
        }

        brush.Form(Shape.Lump(0, -25.5f, 4.9f, 4.7f, 0.03f, seed, 14), Snow, 1.1f, 0.3f);
        brush.Form(Shape.Smooth(-5, -21.6f, 0, -20, 5, -21.6f, 4.6f, -19.4f, 0, -18, -4.6f, -19.4f), scarf, 0.9f, 0.3f);
        brush.Form(Shape.Polygon(2, -19.6f, 5, -20, 5.8f, -12.6f, 3, -12.2f), scarf.Shade(0.1f), 0.8f, 0.3f);
        if (!away)
        {
            foreach (var side in (ReadOnlySpan<float>)[-1, 1]) brush.Dot(side * 1.8f, -26.8f, 0.65f, Palette.Ink);
            if (nose) brush.Form(Shape.Leaf(new(-0.2f, -25.2f), new(4.6f, -24.4f), 0.9f), Palette.Flame, 0.8f, 0.25f);
            for (var i = 0; i < 3; i++) brush.Dot(0.3f, -16.8f + i * 3.4f, 0.6f, Palette.Ink);
        }

        // An even seed gives a cap in the scarf's colour, an odd one a dark hat with a brim.
        // Either is painted after the head in order to sit on it.
        if (seed % 2 == 0) brush.Form(Shape.Smooth(-5.6f, -28.4f, 0, -30, 5.6f, -28.4f, 3, -32, 0, -36, -3, -32), scarf, 1, 0.3f);
        else brush.Form(Shape.Join(Shape.Box(-5.6f, -30, 11.2f, 1.6f, 0.6f), Shape.Box(-3.6f, -35.4f, 7.2f, 6, 0.8f)), Palette.DarkWood, 0.9f, 0.3f);
    }

    /// <summary>A snowman that has got up: it hops, and takes a swing with its twigs.</summary>
    public static void Walker(Brush brush, float scale, bool away, Motion motion)
    {
        // Walking takes precedence over a lunge. The absolute value gives two hops for each full
        // swing of Wave, and a negative Lunge leans the body back without lifting it.
        var hop = motion.Walking ? MathF.Abs(motion.Wave) * 5 : MathF.Max(0, motion.Lunge) * 4;
        // This shadow is laid before the turn, so it stays on the ground during a hop; it does not
        // grow with scale either.
        brush.Contact(2, 0, 19, 6);
        // The body stretches as it rises: a hop of 5 makes it 1.02 times as wide and 1.05 times as
        // tall, on top of scale.
        using var up = brush.Turned(0, -hop, motion.Walking ? motion.Wave * 5 : motion.Lunge * 12, scale * (1 + hop * 0.004f), scale * (1 + hop * 0.01f));
        // The seed is fixed at 3, so each walker has the dark hat and the lowest elbows.
        Snowman(brush, Palette.Lacquer, 3, away: away);
        // A second scarf end in the other colour; it shows from behind too, so it comes before the
        // return.
        brush.Form(Shape.Polygon(-5, -19.8f, -2, -19.6f, -2.8f, -11, -5.6f, -11.4f), Palette.Violet, 0.8f, 0.3f);
        if (away) return;
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Stroke(new Vector2(side * 0.8f, -27.4f), new Vector2(side * 3.2f, -28.8f), Palette.Ink, 0.7f);
        brush.Stroke(Shape.Line(-2, -22.8f, 0, -23.4f, 2, -22.8f), Palette.Ink, 0.5f);
    }

    /// <summary>What is left of a snowman: a heap, a hat and a carrot.</summary>
    public static void Heap(Brush brush, float scale)
    {
        // The shadow lies inside the scaled scope here, so it grows with the heap.
        using var _ = brush.Turned(0, 0, 0, scale);
        brush.Contact(0, 0, 15, 4);
        brush.Form(Shape.Smooth(-14, 1, -8, -5, -1, -7, 7, -4.6f, 14, 1, 2, 3), Snow, 1, 0.3f);
        // Hat, carrot and scarf repeat the colours that Walker wears. Change them together, or the
        // heap will no longer look like the same snowman.
        brush.Form(Shape.Join(Shape.Box(-6, -10.4f, 11, 1.6f, 0.6f), Shape.Box(-4, -15.6f, 7, 6, 0.8f)), Palette.DarkWood, 0.9f, 0.3f);
        brush.Form(Shape.Leaf(new(6, -2), new(11, 0), 1), Palette.Flame, 0.8f, 0.25f);
        brush.Form(Shape.Smooth(-9, -3, -2, -2, -3, 1, -10, 0), Palette.Lacquer, 0.8f, 0.3f);
    }

    /// <summary>Splinters of clear ice that have grown out of the ground; glow runs from 0 to 1.</summary>
    public static void Crystal(Brush brush, float size, SKColor ice, float glow, int seed)
    {
        // Measures are written for a size of 40, where s is 1.
        var s = size / 40;
        brush.Radial(0, -2 * s, 22 * s, 9 * s, ice.Light(0.4f).Fade(0.28f + 0.2f * glow));
        brush.Contact(1, 0, 13 * s, 4 * s);
        // The short outer splinters come first and the tallest last, in front. Lean moves only the
        // tip, by 0.6 of its value: the first stands at -9 and ends at -15.6.
        ReadOnlySpan<(float X, float Lean, float Tall, float Half)> splinters = [(-9, -11, 17, 3.2f), (9, 10, 20, 3.4f), (-4, -5, 31, 4.2f), (4, 5, 27, 4), (0.5f, 0, 42, 5)];
        // Counts on from the seed so that each splinter asks the noise for another cell and gets
        // its own height.
        var i = seed;
        foreach (var (x, lean, tall, half) in splinters)
        {
            float height = tall * (0.85f + 0.3f * Noise.Cell(i++, 1, seed)) * s, tip = (x + lean * 0.6f) * s, foot = x * s, h = half * s;
            brush.Form(Shape.Polygon(foot - h, 1, tip - h * 0.9f, -height * 0.78f, tip, -height, tip + h * 0.8f, -height * 0.72f, foot + h, 1), ice, 0.7f, 0.35f);
            // A pale face on the left half of the splinter, the side towards the light; it
            // brightens from 0.5 to 0.7 with glow.
            brush.Flat(Shape.Polygon(foot - h * 0.8f, 0, tip - h * 0.75f, -height * 0.76f, tip - h * 0.05f, -height * 0.96f, foot - h * 0.1f, 0), Snow.Fade(0.5f + 0.2f * glow));
            brush.Stroke(new Vector2(tip, -height), new Vector2(foot + h * 0.2f, 0), Snow.Fade(0.8f), 0.5f);
        }

        // Snow over the feet hides where the splinters meet the ground, so it has to follow the
        // loop.
        Cap(brush, -15 * s, 1, -8 * s, -4 * s, -1 * s, -2.4f * s, 6 * s, -4.6f * s, 15 * s, 1, 4 * s, 3 * s, -6 * s, 3 * s);
    }

    /// <summary>A boat that came down the river from both sides of a war, and that the ice never let go.</summary>
    public static void Boat(Brush brush)
    {
        // Lifts the whole scene by 3, the ice included; the tilt below is a second scope within
        // it.
        using var up = brush.Turned(0, -3);
        brush.Soft(Shape.Oval(0, 1, 48, 9), Tone.Hex(0x2E5878).Fade(0.6f), 3);
        // Only the boat tilts. The dark water before this block and the ice after it stay level,
        // so they must remain outside.
        using (brush.Turned(0, 0, -5, 1))
        {
            // One mast at each end, with the cloth of one side on each. They come before the hull,
            // which covers their feet.
            foreach (var (x, cloth) in (ReadOnlySpan<(float, SKColor)>)[(-33, Palette.Lacquer), (32, Palette.Violet)])
            {
                brush.Form(Shape.Box(x - 0.9f, -44, 1.8f, 36, 0.5f), Palette.DarkWood, 1, 0.35f);
                brush.Form(Shape.Smooth(x + 1, -43, x + 8, -41, x + 16, -43.4f, x + 15, -37, x + 17, -31, x + 8, -32, x + 1, -31), cloth, 0.9f, 0.35f);
            }

            brush.Form(Shape.Smooth(-47, -16, -47, -16, -32, 0, 0, 3.4f, 32, 0, 48, -17, 48, -17, 28, -9, 0, -7.4f, -28, -9), Palette.Wood.Shade(0.1f), 1.1f);
            for (var i = 0; i < 3; i++)
                brush.Stroke(Shape.Line(-38 + i * 4, -9.4f + i * 4, 0, -4 + i * 3, 38 - i * 4, -9.6f + i * 4), Palette.DarkWood.Fade(0.7f), 0.7f);
            brush.Form(Shape.Smooth(-17, -9, -17, -9, -16.4f, -22, 0, -28, 16.4f, -22, 17, -9, 17, -9, 0, -7.4f), Palette.Straw.Shade(0.1f), 1.1f);
            // The snow is painted inside the tilt so that it lies along the roof and both ends of
            // the hull.
            Cap(brush, -17.6f, -18, -12, -25, 0, -30, 12, -25, 17.6f, -18, 10, -20, 4, -17, -3, -21, -10, -17.4f);
            Cap(brush, -45, -16, -34, -12.6f, -20, -10, -21, -7.4f, -34, -8.6f);
            Cap(brush, 22, -10, 34, -12.8f, 46, -17, 37, -8, 24, -6.4f);
        }

        // The ice stands up where it has been pushed against the hull.
        foreach (var (x, tall) in (ReadOnlySpan<(float, float)>)[(-40, 9), (-27, 6), (-8, 5), (12, 6), (27, 9), (40, 7)])
            brush.Form(Shape.Polygon(x - 7, 5, x - 3, 5 - tall, x + 4, 5 - tall * 0.7f, x + 8, 5), Tone.Hex(0xBFE0EE), 0.7f, 0.35f);
    }

    /// <summary>A hole in the ice with a rod over it, a stool and the day's catch on a line.</summary>
    public static void FishingPlace(Brush brush)
    {
        // The pale oval is larger than the water painted on it, which leaves a rim of ice about
        // 2.6 wide at the sides.
        brush.Form(Shape.Oval(0, 0, 12, 4.6f), Tone.Hex(0xD8ECF4), 0.5f, 0.3f);
        brush.Wash(Shape.Oval(0, 0.3f, 9.4f, 3.4f), Tone.Hex(0x123650), Tone.Hex(0x2C6688));
        // The rod ends at -1, -15, where the line in the next step begins; move both together.
        brush.Stroke(Shape.Line(22, -7, 8, -17, -1, -15), Palette.Wood, 1.1f);
        brush.Stroke(new Vector2(-1, -15), new Vector2(-1.4f, 0), Snow.Fade(0.8f), 0.35f);
        brush.Form(Shape.Join(Shape.Box(20, -8, 12, 3, 1), Shape.Box(21, -6, 2, 7), Shape.Box(29, -6, 2, 7)), Palette.Wood, 0.9f, 0.35f);
        // Both posts lean by 1, so their tops stand at -37 and -15, where the cord is tied.
        foreach (var x in (ReadOnlySpan<float>)[-38, -16]) brush.Form(Shape.Limb(new(x, 1), 1.1f, new(x + 1, -22), 0.9f), Palette.DarkWood, 1, 0.35f);
        brush.Stroke(Shape.Line(-37, -21, -27, -19, -15, -21), Palette.Straw, 0.6f);
        // Four fish, 5 apart, hang from y = -19, the cord's lowest point. At 0.62 each is about
        // 11.8 long and ends near -7, clear of the ice.
        for (var i = 0; i < 4; i++) Fish(brush, -34.5f + i * 5, -19, 0.62f);
    }

    /// <summary>A fish that hangs by its mouth.</summary>
    public static void Fish(Brush brush, float x, float y, float scale)
    {
        // Moves the origin to the mouth, so x and y name the point from which the fish hangs, not
        // a foot. Body and tail reach down to 19 before scaling.
        using var _ = brush.Turned(x, y, 0, scale);
        brush.Form(Shape.Join(Shape.Smooth(0, 0, 3, 5, 2.4f, 11, 0, 15, -2.4f, 11, -3, 5), Shape.Polygon(0, 13, 4, 19, 0, 17.4f, -4, 19)), Tone.Hex(0x86A8BC), 1.1f, 0.35f);
        brush.Dot(-1, 3.4f, 0.8f, Palette.Ink);
    }

    /// <summary>A fox's front door: a frame with no house behind it, and the pots that it has taken from others.</summary>
    public static void LoneDoor(Brush brush)
    {
        brush.Contact(2, 0, 30, 7);
        brush.Form(Shape.Smooth(-34, 2, -22, -7, -4, -11, 16, -8, 34, 2, 0, 5), Snow.Shade(0.04f), 0.9f, 0.3f);
        // The dark opening is 24 wide, but the leaf painted later ends at 6, so a dark strip stays
        // visible and the door seems ajar.
        brush.Form(Shape.Box(-12, -44, 24, 41, 1), Tone.Hex(0x1E2A40), 0.3f);
        foreach (var x in (ReadOnlySpan<float>)[-14, 11]) brush.Form(Shape.Box(x, -47, 3.4f, 46, 0.8f), Palette.DarkWood, 0.9f);
        brush.Form(Shape.Box(-16.4f, -50, 33, 4.4f, 1), Palette.DarkWood.Light(0.1f), 0.9f);
        // The right edge lies 3 lower than the left, as if that side had swung towards the viewer.
        var leaf = Shape.Polygon(-10.6f, -45, 6, -42, 6, 0, -10.6f, -3);
        brush.Form(leaf, Palette.Lacquer, 0.9f);
        // Each seam drops by 0.7 for 4.1 across, which follows the slope of the leaf, 3 over 16.6.
        for (var i = 1; i < 4; i++) brush.Stroke(new Vector2(-10.6f + i * 4.1f, -44.4f + i * 0.7f), new Vector2(-10.6f + i * 4.1f, -3 + i * 0.7f), Palette.Lacquer.Shade(0.4f), 0.6f);
        brush.Stroke(Shape.Oval(1.8f, -21, 2.1f, 2.8f), Palette.Gold, 1.1f);
        Cap(brush, -18, -49.6f, -9, -53.4f, 2, -52.4f, 11, -54, 18, -49.6f, 8, -48.6f, -6, -49.4f);
        // The size also picks the colour: the jars of 9 and 8 are clay, the one of 6 is iron.
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(21, -1, 9), (-23, 0, 8), (28, 1.6f, 6)])
            PropArt.Jar(brush, x, y, size, size > 7 ? Palette.Clay : Palette.Iron);
    }

    /// <summary>Noses in a row, for somebody who is still choosing.</summary>
    public static void Noses(Brush brush)
    {
        brush.Contact(0, 0, 24, 5, 0.3f);
        Cap(brush, -26, 1, -14, -4, 0, -2.6f, 14, -4.4f, 26, 1, 12, 3, -12, 3);
        for (var i = 0; i < 6; i++)
        {
            // Since 37 leaves 1 when divided by 6, the term equals i for these six, and the
            // heights climb from 9 to 14. The lean in the next line goes left, upright, right, and
            // repeats.
            float x = -19 + i * 7.6f, tall = 9 + i * 37 % 6;
            brush.Form(Shape.Leaf(new(x, 0), new(x + (i % 3 - 1) * 1.4f, -tall), 2), Palette.Flame, 1, 0.35f);
            // Snow over the foot makes the carrot look stuck into the bank, so it follows the
            // nose.
            brush.Oval(x, 0, 3.2f, 1.2f, Snow);
        }
    }

    /// <summary>A stone on which somebody has counted since she was six: three strokes, a gap, three strokes.</summary>
    public static void Tally(Brush brush, SKColor stone, int seed)
    {
        brush.Contact(1, 0, 12, 4);
        // The seed is a step in height here: each one raises the shoulders by 2 while the foot
        // stays.
        var slab = Shape.Smooth(-9, 0, -9, 0, -9.6f, -20, -7, -36 - seed * 2, 0, -39 - seed * 2, 7, -35 - seed * 2, 9.4f, -20, 9, 0, 9, 0);
        brush.Form(slab, stone, 1.1f);
        // Seven rows of six make 42 strokes. Their places do not depend on the seed, so a taller
        // slab has more bare stone above them.
        for (var row = 0; row < 7; row++)
            for (var stroke = 0; stroke < 6; stroke++)
            {
                // Strokes stand 2 apart, and from the fourth on 2.2 further: the third is at -2.4,
                // the fourth at 1.8. The second three are also bluer.
                float x = -6.4f + stroke * 2 + (stroke > 2 ? 2.2f : 0), y = -32 + row * 4.4f;
                brush.Stroke(new Vector2(x, y), new Vector2(x + 0.3f, y + 2.6f), stroke > 2 ? Tone.Hex(0x9FE4F8) : Snow, 0.7f);
            }

        // Takes the same seed * 2 as the slab's top, or the snow would float above the stone or
        // sink into it.
        Cap(brush, -7.4f, -34 - seed * 2, -3, -39.4f - seed * 2, 3, -39.8f - seed * 2, 7.4f, -33.6f - seed * 2, 2, -35.6f - seed * 2, -3, -35 - seed * 2);
        Cap(brush, -13, 1, -6, -3.4f, 4, -2, 13, 1, 0, 3);
    }

    /// <summary>Ribbons of both peoples on a stake, so that travellers find the road in the snow.</summary>
    public static void Stake(Brush brush, SKColor cloth, float time)
    {
        brush.Contact(0.5f, 0, 4, 1.6f);
        brush.Form(Shape.Limb(new(0, 0), 1.1f, new(0.6f, -27), 0.9f), Palette.DarkWood, 1, 0.35f);
        // One full swing for each unit of time, so the ribbon looks the same at 0 and at 1 and can
        // loop.
        var blow = MathF.Sin(time * MathF.Tau);
        // The first point is tied to the stake and does not move. The next two go opposite ways
        // and the end swings furthest, which makes a wave run through the cloth.
        brush.Form(Shape.Ribbon([new(0.6f, -24), new(6, -23 + blow), new(11, -24.6f - blow), new(17, -22 + blow * 1.6f)], t => 2.1f * (1 - t * 0.5f)), cloth, 0.9f, 0.3f);
        Cap(brush, -2, -26.6f, 0.5f, -29.6f, 3, -26.6f, 0.6f, -25.6f);
    }

    /// <summary>The fire that a whole camp sits around, under a pot.</summary>
    public static void CampFire(Brush brush, float time)
    {
        brush.Radial(0, 0, 62, 26, Palette.Flame.Fade(0.34f + 0.05f * MathF.Sin(time * MathF.Tau)));
        brush.Contact(0, 0, 20, 6);
        // Stones with a negative Y lie behind the fire and are painted before it, the others after
        // the flames. The two tests must stay exact opposites, or a stone would be missing or
        // painted twice. Of the eleven, five lie behind and six in front, with the one at Y = 0
        // among the latter.
        for (var i = 0; i < 11; i++)
        {
            var at = Shape.Polar(i * 33, 17);
            if (at.Y < 0) Stone(at);
        }

        foreach (var (x, lean) in (ReadOnlySpan<(float, float)>)[(-9, 16), (9, -16), (-3, 5), (4, -7)])
            brush.Form(Shape.Limb(new(x, 1), 2.2f, new(x + lean * 0.6f, -10), 1.8f), Palette.DarkWood, 1, 0.35f);
        // A second glow over the logs but under the flames, so that the wood seems lit from within
        // the fire.
        brush.Radial(0, -16, 30, 30, Palette.Flame.Fade(0.55f));
        PropArt.Flames(brush, 0, -3, 12, 32, time, Palette.Flame);
        for (var i = 0; i < 11; i++)
        {
            var at = Shape.Polar(i * 33, 17);
            if (at.Y >= 0) Stone(at);
        }

        // Flattens the ring to 0.42 of its depth so that it lies on the ground. The lump's seed
        // comes from the stone's place, so its shape holds from frame to frame.
        void Stone(Vector2 at) => brush.Form(Shape.Lump(at.X, at.Y * 0.42f, 3.6f, 2.8f, 0.1f, (int)at.X, 9), Palette.Stone, 1, 0.35f);
    }

    /// <summary>A waterfall that stopped in the middle of a word.</summary>
    public static void FrozenFall(Brush brush, float width, float height)
    {
        // The seed is fixed, so the icicles do not change from one call to the next.
        var dice = new Dice(7);
        // Place, height and half width as shares of the fall. Rocks end at y = -9, and the drifts
        // at the end of the method hide that edge.
        foreach (var (x, tall, wide) in (ReadOnlySpan<(float, float, float)>)[(-0.95f, 1.05f, 0.62f), (0.95f, 0.96f, 0.64f), (-1.2f, 0.6f, 0.5f), (1.2f, 0.55f, 0.5f)])
        {
            var rock = Shape.Smooth((x - wide * 0.66f) * width, -9, (x - wide * 0.6f) * width, -height * tall * 0.5f, (x - wide * 0.2f) * width, -height * tall, (x + wide * 0.3f) * width,
                -height * tall * 0.94f, (x + wide * 0.6f) * width, -height * tall * 0.4f, (x + wide * 0.66f) * width, -9);
            brush.Form(rock, Tone.Hex(0x7890AE), 1);
            // Ends with each turn of the loop, so the snow stays on its own rock and the ice
            // painted later is not cut.
            using var _ = brush.Inside(rock);
            brush.Soft(Shape.Oval(x * width, -height * tall, wide * 0.5f * width, height * 0.14f), Snow, 2.4f);
        }

        brush.Flat(Shape.Smooth(-width * 0.42f, -height, width * 0.42f, -height, width * 0.52f, -height * 0.3f, width * 0.6f, -7, 0, -5, -width * 0.6f, -7, -width * 0.52f, -height * 0.3f),
            Tone.Hex(0x7FB2CE));
        for (var i = 0; i < 26; i++)
        {
            // Icicles start in the upper half and end in the lower third, so low is always beneath
            // top. Their x widens by a fifth on the way down, as the sheet behind them spreads
            // too.
            float x = dice.Next(-0.44f, 0.44f) * width, top = -height * dice.Next(0.5f, 1), low = dice.Next(-0.34f, -0.04f) * height;
            // The width throws the dice each time the ribbon asks for it, so how often it asks
            // decides the throws left for later icicles.
            brush.Form(Shape.Ribbon([new(x, top), new(x * 1.12f, (top + low) / 2), new(x * 1.2f, low)], t => dice.Next(1.6f, 2.4f) * (1.2f - t)), i % 3 == 0 ? Snow : Tone.Hex(0xB4DCEC), 0.8f, 0.25f);
        }

        Cap(brush, -width * 0.5f, -height, -width * 0.3f, -height * 1.12f, 0, -height * 1.08f, width * 0.3f, -height * 1.14f, width * 0.5f, -height, width * 0.2f, -height * 0.94f,
            -width * 0.16f, -height * 0.96f);

        // Snow has drifted against the foot and hides where rock and ice end.
        for (var i = -5; i <= 5; i++) brush.Soft(Shape.Oval(i * 0.29f * width, -5, width * 0.2f, i % 2 == 0 ? 7 : 4.4f), Snow.Fade(0.9f), 1.6f);
    }

    /// <summary>A low bank that the wind has swept together, to be painted into the ground.</summary>
    public static void Drift(Brush brush, float x, float y, float width)
    {
        // Highest a little right of the middle, at 0.2 of width above y, with a lower edge that
        // dips just below y. The caller chooses the place; nothing here is tied to the origin.
        var bank = Shape.Smooth(x - width, y, x - width * 0.4f, y - width * 0.16f, x + width * 0.1f, y - width * 0.2f, x + width * 0.7f, y - width * 0.07f, x + width, y + width * 0.03f,
            x + width * 0.2f, y + width * 0.09f);
        // The shadow goes under the bank and sticks out on the lower right. All three layers are
        // partly clear, so the ground shows through them.
        brush.Soft(Shape.Oval(x + width * 0.16f, y + width * 0.1f, width * 0.9f, width * 0.12f), Tone.Hex(0x51699A).Fade(0.45f), 2.4f);
        brush.Soft(bank, Snow.Fade(0.62f), 1.6f);
        brush.Stroke(Shape.Line(x - width * 0.7f, y - width * 0.07f, x - width * 0.1f, y - width * 0.19f, x + width * 0.6f, y - width * 0.08f), Snow.Fade(0.8f), 0.7f);
    }

    /// <summary>Footprints from place to place, to be painted into the ground.</summary>
    public static void Steps(Brush brush, params ReadOnlySpan<float> xy)
    {
        // Measures the way so that prints can be set by distance walked and not by corner. The
        // measure holds native memory, hence the using.
        using var line = new SKPathMeasure(Shape.Line(xy));
        var left = false;
        // One print for each 7.5 along the way. The foot changes in the loop's header, so it also
        // changes when a point is skipped. A way of no length leaves no prints.
        for (float at = 0; at < line.Length; at += 7.5f, left = !left)
        {
            if (!line.GetPositionAndTangent(at, out var point, out var ahead)) continue;
            var side = left ? 2.6f : -2.6f;
            // Steps aside at a right angle to the heading. Going right, with ahead at 1, 0, the
            // first print lies 2.6 above the line and the next 2.6 below it.
            float x = point.X - ahead.Y * side, y = point.Y + ahead.X * side;
            // The pale oval comes first and a little to the lower right, so that the dark print
            // leaves a lit edge of snow there.
            brush.Oval(x + 0.5f, y + 0.6f, 2.1f, 1.5f, Snow.Fade(0.5f));
            brush.Oval(x, y, 1.9f, 1.3f, Tone.Hex(0x5F78A6).Fade(0.7f));
        }
    }
}
