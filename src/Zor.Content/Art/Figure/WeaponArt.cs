/*
 * Paints the seven weapon kinds, either in the hands of a posed figure or by themselves. Held
 * picks hand and angle from the Pose, At turns the brush so that the hand becomes the origin, and
 * Paint passes on to one method per kind; a bow in mid-shot skips At and Paint and turns the brush
 * itself. The shapes share one frame, with the grip near (0, 0) and the tip towards +x. WeaponLook
 * carries kind, rank and hue along, and no state is kept between calls. Later brush calls cover
 * earlier ones, so their order is part of the picture.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>The seven kinds of weapons, in the order of the glow sheets.</summary>
enum WeaponKind { DaoGam, Kiem, Chuy, Cung, Truong, Quat, Thuong }

/// <summary>The looks of one weapon. Rank 0 to 4 makes it larger, richer and at last burning with its hue.</summary>
readonly record struct WeaponLook(WeaponKind Kind, int Rank, SKColor Hue)
{
    /// <summary>
    /// The hue enters from rank 2 on, at 28 percent, then 40, then 42 over white instead of steel.
    /// The last arm takes rank 4 and also whatever lies outside 0 to 3, so a rank out of range
    /// still gets a colour.
    /// </summary>
    public SKColor Metal => Rank switch
    {
        0 => Palette.Iron.Light(0.2f),
        1 => Palette.Steel,
        2 => Tone.Mix(Palette.Steel, Hue, 0.28f),
        3 => Tone.Mix(Palette.Steel, Hue,
        0.4f),
        _ => Tone.Mix(Palette.White, Hue, 0.42f)
    };
    /// <summary>
    /// The step from bronze to gold lies at rank 2, the same rank at which grips, shafts and
    /// tassels below change their material; move them together.
    /// </summary>
    public SKColor Fitting => Rank < 2 ? Palette.Bronze : Palette.Gold;
}

/// <summary>Weapons painted from the hand that holds them, pointing along +x.</summary>
static class WeaponArt
{
    /// <summary>A weapon where the pose holds it.</summary>
    public static void Held(Brush brush, Pose pose, WeaponLook look)
    {
        // Daggers come in pairs. The one in the off hand goes first, so that the main one lies
        // over it where they cross.
        if (look.Kind == WeaponKind.DaoGam) At(brush, pose.Off, OffBlade(pose, look.Kind), look);
        if (look.Kind == WeaponKind.Cung && pose.Striking)
        {
            // In a shot the off hand holds the bow and the main hand the string, so both hands and
            // the frame are needed, which At can't pass on. The return keeps a second, resting bow
            // from being painted in the main hand.
            Bow(brush, look, pose.Off, Direction(pose, look.Kind), pose.Main, pose.Frame);
            return;
        }

        At(brush, pose.Main, Direction(pose, look.Kind), look);
    }

    /// <summary>Which way the weapon points: as the blow leads it, else as its kind is carried.</summary>
    public static float Direction(Pose pose, WeaponKind kind)
    {
        // A strike sets the angle by itself, so the carrying rules below don't touch it, whatever
        // the kind or view.
        if (pose.Striking) return pose.Blade;
        // Who runs sideways has the weapon behind the body, so it has to reach out before it.
        var running = pose is { Act: Act.Walk, View: View.Right };
        if (kind == WeaponKind.Cung) return pose.View == View.Front ? 168 : running ? 50 : 12;
        // The swing is a sine over six frames that sways up to 5 degrees either way, and it is 0
        // when not walking or riding. Outward flips the lean for the front view.
        float outward = pose.View == View.Front ? -1 : 1, swing = pose.Act is Act.Walk or Act.RideWalk ? 5 * MathF.Sin(pose.Frame * MathF.PI / 3) : 0;
        float lean = pose.View != View.Right ? 20 : kind == WeaponKind.Quat ? 62 : running ? 42 : 26;
        // Minus 90 points straight up, as y grows downwards. A sword standing in front view gives
        // 0 + 20 * -1 - 90 = -110, leaning to the left; walking in right view at frame 0 it gives
        // 42 - 90 = -48.
        return swing + lean * outward - 90;
    }

    /// <summary>
    /// Outside a strike and the right view, the angle is the main one mirrored about the vertical:
    /// -110 becomes -180 + 110 = -70, so the two daggers lean apart evenly.
    /// </summary>
    static float OffBlade(Pose pose, WeaponKind kind) => pose.Striking ? pose.Blade : pose.View == View.Right ? -40 : -180 - Direction(pose, kind);

    static void At(Brush brush, Vector2 hand, float degrees, WeaponLook look)
    {
        // Staff and spear are held nearly upright: within 35 degrees of the vertical the lean
        // shrinks to a quarter, so -110 becomes -90 - 20 * 0.25 = -95. The test also applies to
        // the angle of a strike, and angles outside the range pass unchanged.
        if (look.Kind is WeaponKind.Truong or WeaponKind.Thuong && degrees is > -125 and < -55)
            degrees = -90 + (degrees + 90) * 0.25f;
        // The turn lasts until the method ends, so Paint has to run inside it; this is what lets
        // the weapon shapes ignore where the hand is.
        using var _ = brush.Turned(hand.X, hand.Y, degrees, 1);
        Paint(brush, look);
    }

    /// <summary>The weapon by itself, its grip at the origin.</summary>
    public static void Paint(Brush brush, WeaponLook look)
    {
        switch (look.Kind)
        {
            case WeaponKind.DaoGam: Dagger(brush, look); break;
            case WeaponKind.Kiem: Sword(brush, look); break;
            case WeaponKind.Chuy: Hammer(brush, look); break;
            // These arguments are the very ones Bow reads as not drawn: grip at zero and string
            // hand at (-3, 0). Change one here and Bow would bend the string and lay on an arrow.
            case WeaponKind.Cung: Bow(brush, look, default, 0, new(-3, 0), 0); break;
            case WeaponKind.Truong: Staff(brush, look); break;
            case WeaponKind.Quat: Fan(brush, look, 13.5f, 150); break;
            case WeaponKind.Thuong: Spear(brush, look); break;
        }
    }

    static void Aura(Brush brush, WeaponLook look, SKPath blade)
    {
        // Below rank 3 nothing is painted. Callers run this before they fill the same path, so
        // that the glow shows just around the edge and doesn't veil the metal.
        if (look.Rank >= 3) brush.Soft(blade, look.Hue.Light(0.35f).Fade(look.Rank == 3 ? 0.4f : 0.65f), 1.1f, 2.2f);
    }

    static void Blade(Brush brush, WeaponLook look, float from, float length, float half)
    {
        // The edges narrow to 82 percent of the half width at 86 percent of the length, then close
        // to a point. For a sword of rank 0 the tip lies at 2.4 + 17 = 19.4, at rank 4 at 23.
        var blade = Shape.Polygon(from, -half, from + length * 0.86f, -half * 0.82f, from + length, 0, from + length * 0.86f, half * 0.82f, from, half);
        Aura(brush, look, blade);
        brush.Form(blade, look.Metal, 0.6f, 0.35f);
        // A lighter copy of the half with negative y makes the blade look ridged; its corners
        // repeat those above and must follow them. The line after it covers the seam.
        brush.Flat(Shape.Polygon(from, -half, from + length * 0.86f, -half * 0.82f, from + length, 0, from, 0), look.Metal.Light(0.6f));
        brush.Stroke(new(from, 0), new(from + length * 0.88f, 0), look.Rank >= 2 ? look.Hue.Fade(0.8f) : look.Metal.Shade(0.3f), 0.35f);
    }

    static void Sword(Brush brush, WeaponLook look)
    {
        Blade(brush, look, 2.4f, 17 + look.Rank * 0.9f, 1.15f + look.Rank * 0.12f);
        brush.Form(Shape.Box(-3.2f, -0.75f, 5, 1.5f, 0.6f), Palette.DarkWood, 0.8f, 0.3f);
        // The guard comes after blade and grip because it hides where they meet, between x = 1.8
        // and 2.4.
        brush.Form(Shape.Smooth(1.4f, -2.5f, 2.9f, -2.1f, 2.4f, 0, 2.9f, 2.1f, 1.4f, 2.5f, 1.1f, 0), look.Fitting, 1, 0.3f);
        brush.Form(Shape.Oval(-3.5f, 0, 1, 1), look.Fitting, 1, 0.3f);
        brush.Form(Shape.Leaf(new(-4.2f, 0.2f), new(-6.4f, 3.6f), 0.7f), look.Rank < 2 ? Palette.Lacquer : look.Hue, 0.6f, 0.25f);
    }

    static void Dagger(Brush brush, WeaponLook look)
    {
        // The tip is listed twice, so both entries have to change together or the blade gets a
        // second end. It moves from 10.6 at rank 0 to 13 at rank 4.
        var blade = Shape.Smooth(1.8f, -1, 1.8f, -1, 6, -1.7f, 10.6f + look.Rank * 0.6f, -0.4f, 10.6f + look.Rank * 0.6f, -0.4f, 6, 1.1f, 1.8f, 0.9f, 1.8f, 0.9f);
        Aura(brush, look, blade);
        brush.Form(blade, look.Metal, 0.7f, 0.35f);
        brush.Stroke(Shape.Line(2, -0.5f, 6, -1.1f, 10, -0.3f), look.Metal.Light(0.7f), 0.4f);
        brush.Form(Shape.Box(-2.2f, -0.7f, 4, 1.4f, 0.6f), look.Rank >= 2 ? look.Hue.Shade(0.5f) : Palette.DarkWood, 0.8f, 0.3f);
        brush.Form(Shape.Box(1.2f, -1.7f, 0.9f, 3.4f, 0.4f), look.Fitting, 1, 0.25f);
    }

    static void Hammer(Brush brush, WeaponLook look)
    {
        brush.Form(Shape.Box(-4, -0.7f, 16, 1.4f, 0.6f), Palette.Wood, 0.8f, 0.3f);
        // The head grows about its fixed middle at x = 13, from 3.6 at rank 0 to 4.72 at rank 4.
        // The handle ends at x = 12, under the head, so it shows no end at either size.
        float size = 3.6f + look.Rank * 0.28f, x = 13;
        var head = Shape.Smooth(x - size, -size, x - size * 0.5f, -size * 1.12f, x + size * 0.5f, -size * 1.12f, x + size, -size, x + size * 1.08f, 0, x + size, size,
            x + size * 0.5f, size * 1.12f, x - size * 0.5f, size * 1.12f, x - size, size, x - size * 1.08f, 0);
        Aura(brush, look, head);
        brush.Form(head, look.Metal, 1.2f);
        for (var i = 0; i < 6; i++)
        {
            // Six studs at steps of 60 degrees sit at 62 percent of the head's size, so they move
            // outwards with it while keeping their own size.
            var stud = Shape.Polar(i * 60, size * 0.62f);
            brush.Form(Shape.Oval(x + stud.X, stud.Y, 0.75f, 0.75f), look.Fitting, 1, 0.2f);
        }

        if (look.Rank >= 2) brush.Form(Shape.Oval(x, 0, 1.1f, 1.1f), look.Hue, 1, 0.25f);
    }

    static void Staff(Brush brush, WeaponLook look)
    {
        brush.Form(Shape.Box(-15, -0.75f, 39, 1.5f, 0.7f), look.Rank < 2 ? Palette.Wood : Palette.DarkWood, 0.8f, 0.3f);
        foreach (var x in (ReadOnlySpan<float>)[-14.5f, 6, 21])
            brush.Form(Shape.Box(x, -1, 1.5f, 2, 0.4f), look.Fitting, 1, 0.25f);
        // Orb, prongs and glow all take their measure from this, 2.4 at rank 0 to 3.4 at rank 4,
        // so the prongs keep clasping the orb as it grows.
        var size = 2.4f + look.Rank * 0.25f;
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Ribbon([new(22, side * 0.6f), new(24.5f, side * (size + 1.2f)), new(28, side * (size + 1.3f)), new(30.5f, side * 0.9f)],
                t => 0.85f * (1 - t * 0.75f)), look.Fitting, 0.9f, 0.3f);
        // The glow goes between prongs and orb, so it tints the prongs and leaves the orb clear.
        // Its strength rises from 0.35 to 0.75 over the ranks.
        brush.Radial(26.7f, 0, size * 2.4f, size * 2.4f, look.Hue.Light(0.3f).Fade(0.35f + look.Rank * 0.1f));
        brush.Form(Shape.Oval(26.7f, 0, size, size), look.Hue, 1.2f, 0.3f);
        brush.Dot(25.9f, -0.8f, size * 0.3f, SKColors.White.Fade(0.85f));
    }

    static void Spear(Brush brush, WeaponLook look)
    {
        brush.Form(Shape.Box(-15, -0.65f, 41, 1.3f, 0.6f), look.Rank < 2 ? Palette.Wood : look.Hue.Shade(0.55f), 0.8f, 0.3f);
        // Five tassel leaves fan out backwards from behind the head, the outer ones a little
        // longer. They are painted before the head, which covers their roots.
        for (var i = -2; i <= 2; i++)
            brush.Form(Shape.Leaf(new(24.5f, i * 0.4f), new(20.2f - MathF.Abs(i) * 0.3f, i * 1.2f), 0.65f), Palette.Lacquer, 0.6f, 0.2f);
        var size = 1.7f + look.Rank * 0.22f;
        // The base overlaps the shaft, which ends at x = 26, so no gap opens. The tip moves out by
        // one unit per rank, from 34 to 38, and the lighter facet below repeats the same tip.
        var head = Shape.Polygon(25, -0.7f, 27, -size, 34 + look.Rank, 0, 27, size, 25, 0.7f);
        Aura(brush, look, head);
        brush.Form(head, look.Metal, 0.7f, 0.35f);
        brush.Flat(Shape.Polygon(25, -0.7f, 27, -size, 34 + look.Rank, 0, 25, 0), look.Metal.Light(0.6f));
        if (look.Rank >= 3)
            brush.Form(Shape.Ribbon([new(26, 0.6f), new(29, 3.4f), new(31.5f, 2.8f)], t => 0.9f * (1 - t * 0.8f)), look.Fitting, 0.8f, 0.3f);
    }

    /// <summary>An open fan about its hub, pointing along +x.</summary>
    public static void Fan(Brush brush, WeaponLook look, float radius, float spread)
    {
        var ribs = 11;
        var paper = look.Rank switch { 0 => Palette.Paper, 1 => Palette.White, _ => Tone.Mix(Palette.White, look.Hue, 0.25f + look.Rank * 0.1f) };
        // The outline starts just off the hub and then follows twelve points along the arc. Odd
        // points are drawn in to 96.5 percent of the radius, which gives the folded rim; with a
        // spread of 150 they run from -75 to 75 degrees.
        var outline = new List<Vector2> { new(radius * 0.18f, 0) };
        for (var i = 0; i <= ribs; i++)
            outline.Add(Shape.Polar(-spread / 2 + spread * i / ribs, radius * (i % 2 == 0 ? 1 : 0.965f)));
        // Polygon takes a flat run of x and y, so the 13 points become 26 numbers.
        Span<float> flat = new float[outline.Count * 2];
        for (var i = 0; i < outline.Count; i++) (flat[2 * i], flat[2 * i + 1]) = (outline[i].X, outline[i].Y);
        var leaf = Shape.Polygon(flat);
        Aura(brush, look, leaf);
        brush.Form(leaf, paper, 0.4f, 0.4f);
        // The clip holds the blurred patches and the fold lines within the leaf; without it they
        // would bleed over the rim.
        using (brush.Inside(leaf))
        {
            // Ink hills, or the weapon's own colour running over the folds.
            for (var i = 0; i < 5; i++)
            {
                var hill = Shape.Polar(-spread * 0.4f + spread * 0.2f * i, radius * 0.62f);
                brush.Soft(Shape.Oval(hill.X, hill.Y, radius * 0.16f, radius * 0.13f), (look.Rank == 0 ? Palette.Ink : look.Hue).Fade(0.45f), radius * 0.04f);
            }

            for (var i = 1; i < ribs; i++)
                brush.Stroke(Shape.Polar(-spread / 2 + spread * i / ribs, radius * 0.15f), Shape.Polar(-spread / 2 + spread * i / ribs, radius),
                    (i % 2 == 0 ? paper.Shade(0.35f) : paper.Light(0.8f)).Fade(0.8f), 0.4f);
        }

        // Stepping by the rib count visits just 0 and 11, the two outer edges, which get solid
        // sticks on top of the leaf.
        for (var i = 0; i <= ribs; i += ribs)
            brush.Form(Shape.Limb(default, 0.7f, Shape.Polar(-spread / 2 + spread * i / ribs, radius), 0.55f), look.Rank < 2 ? Palette.Wood : look.Fitting, 0.7f, 0.25f);
        brush.Form(Shape.Oval(0, 0, 1.2f, 1.2f), look.Fitting, 1, 0.25f);
    }

    static void Bow(Brush brush, WeaponLook look, Vector2 grip, float aim, Vector2 stringHand, int frame)
    {
        // Drawn is told from the arguments alone: a grip off zero or a string hand off (-3, 0).
        // The resting bow from Paint meets neither.
        var drawn = stringHand != new Vector2(-3, 0) || grip != default;
        using var _ = brush.Turned(grip.X, grip.Y, aim, 1);
        var half = 12.5f + look.Rank * 0.7f;
        var wood = look.Rank < 2 ? Palette.Wood : look.Hue.Shade(0.25f);
        // The string runs from tip to tip through the fingers; in the last frame it has just been let go.
        var pull = new Vector2(-3.6f, 0);
        // Just the distance between the hands counts, since the brush is already turned along the
        // aim: hands 9 apart pull the string to x = -9, hands 15 apart stop at -12. From frame 3
        // on it rests at -3.6.
        if (drawn && frame < 3) pull = new Vector2(-MathF.Min(12, Vector2.Distance(grip, stringHand)), 0);
        brush.Stroke(new(-3.2f, -half), pull, Palette.White.Shade(0.15f), 0.4f);
        brush.Stroke(pull, new(-3.2f, half), Palette.White.Shade(0.15f), 0.4f);
        Vector2[] curve = [new(-3.4f, -half), new(-1, -half * 0.72f), new(1, -half * 0.35f), new(0, 0), new(1, half * 0.35f), new(-1, half * 0.72f), new(-3.4f, half)];
        // The limbs are 0.55 at the ends, where t is 0 or 1, and swell to 1.3 at the grip, where t
        // is 0.5. They go over the string ends painted before.
        var limbs = Shape.Ribbon(curve, t => 0.55f + 0.75f * (1 - MathF.Abs(2 * t - 1)));
        Aura(brush, look, limbs);
        brush.Form(limbs, wood, 0.9f, 0.35f);
        // Golden ends, so that the bow stands out against a robe of its own colour.
        if (look.Rank >= 2)
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Form(Shape.Leaf(new(-3.8f, side * (half + 0.8f)), new(-0.6f, side * half * 0.68f), 1.1f, side), look.Fitting, 0.9f, 0.3f);
        brush.Form(Shape.Box(-1, -1.8f, 2, 3.6f, 0.7f), look.Fitting, 0.9f, 0.3f);
        // The same test as for the pull, so the arrow vanishes in the frame in which the string
        // springs back.
        if (drawn && frame < 3)
        {
            brush.Stroke(pull, new(6, 0), Palette.Wood.Light(0.2f), 0.6f);
            brush.Form(Shape.Polygon(5.4f, -1, 8.4f, 0, 5.4f, 1), look.Metal, 0.5f, 0.25f);
        }
    }

    /// <summary>How far from the hand a weapon of a kind reaches, for trails and glows.</summary>
    public static float Reach(WeaponKind kind) => kind switch
    {
        WeaponKind.DaoGam => 10,
        WeaponKind.Chuy => 16,
        WeaponKind.Thuong => 33,
        WeaponKind.Truong => 27,
        WeaponKind.Quat => 14,
        WeaponKind.Cung => 9,
        _ => 19
    };
}
