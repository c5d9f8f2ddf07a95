/*
 * Draws four-legged creatures as vector shapes, from a description of their build and a moment of
 * movement. BeastArt.Paint lays down the glow, then passes a saddled creature to SteedArt, a side
 * view to Side and the other views to Along; Dead reuses Side, turned over. Side and Along paint
 * from the farthest part to the nearest, so the order of their calls decides what covers what, and
 * both call HeadOf and TailOf. Feet stand at y = 0 and up is negative, while sizes are fractions
 * of Length, Body, Leg and Head, so one set of shapes serves many builds. No state outlives a
 * call: canvas shifts and clips last until their using scope ends.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>
/// Round comes first and is therefore what a Beast has when it sets no ears; Ear also draws it as
/// its fallback case.
/// </summary>
enum Ears { Round, Pointed, Long, Upright, Small, None }

/// <summary>
/// Cat is the default in the same way, and TailOf draws it in its default branch, so a new member
/// would look like a cat's tail until it gets its own case. Hair also decides that the creature has
/// hooves.
/// </summary>
enum Tail { Cat, Bushy, Short, Hair, Lizard, Thin }

/// <summary>The build of a four-legged creature, in base pixels.</summary>
sealed record Beast(float Length, float Body, float Leg, float Head, SKColor Coat, SKColor Belly)
{
    public Ears Ears { get; init; }
    public Tail Tail { get; init; }

    /// <summary>How far the head stands up from the shoulders.</summary>
    public float Neck { get; init; } = 2;

    /// <summary>
    /// Sets how far forward and how wide the muzzle is. At 0.55 in the side view the muzzle's
    /// centre lies 0.5 + 0.55 * 0.75 = 0.91 head units ahead. Long faces and tusked snouts have
    /// fixed shapes instead, though whiskers still start from this value.
    /// </summary>
    public float Snout { get; init; } = 0.55f;
    /// <summary>
    /// Ink doubles as "not set": HeadOf then paints a brown iris, so an iris of exactly this colour
    /// can't be asked for.
    /// </summary>
    public SKColor Eyes { get; init; } = Palette.Ink;
    public SKColor? Stripes { get; init; }
    /// <summary>
    /// Also colours whiskers, a hair tail and the tuft of a thin tail. With Tusks set, the side
    /// view draws it as bristles along the back instead of locks down the neck.
    /// </summary>
    public SKColor? Mane { get; init; }
    /// <summary>
    /// Besides adding the shell, a value here shortens a lizard tail to 45 percent.
    /// </summary>
    public SKColor? Shell { get; init; }

    /// <summary>A lion's mane: a wreath around the face.</summary>
    public SKColor? Ruff { get; init; }
    public SKColor? Glow { get; init; }
    /// <summary>
    /// A value hands the whole creature, in whichever view, to SteedArt instead of Side or Along.
    /// </summary>
    public SKColor? Saddle { get; init; }

    /// <summary>A dragon's: spikes along its back, scales below them, and two horns that sweep backward.</summary>
    public SKColor? Crest { get; init; }

    /// <summary>Two humps on the back, as camels have them.</summary>
    public bool Humps { get; init; }

    /// <summary>A single horn, or branching antlers.</summary>
    public SKColor? Horn { get; init; }

    /// <summary>
    /// Chooses the shape only: without a Horn colour no antlers are drawn, yet the creature still
    /// counts as hooved.
    /// </summary>
    public bool Antlers { get; init; }

    /// <summary>A boar's: tusks beside a flat snout, and a mane that bristles along the back.</summary>
    public bool Tusks { get; init; }

    /// <summary>How full a bushy tail is.</summary>
    public float Plume { get; init; } = 1;

    /// <summary>Whether it treads on hooves and not on paws.</summary>
    public bool Hooves => Tail == Tail.Hair || Antlers || Humps || Tusks;

    public bool Whiskers { get; init; }
}

/// <summary>What a creature does in one frame: step runs from 0 to 1 through the movement.</summary>
readonly record struct Motion(Act Act, float Step)
{
    public bool Walking => Act is Act.Walk or Act.RideWalk;
    public bool Striking => Act == Act.Slash;
    /// <summary>
    /// One full swing from -1 to 1 over the movement: 0 at step 0, 1 at 0.25 and -1 at 0.75. It
    /// ends where it began, so a repeated movement shows no jump. Standing creatures use it too,
    /// for breathing, ears and tail.
    /// </summary>
    public float Wave => MathF.Sin(Step * MathF.Tau);

    /// <summary>The lunge of a blow: back, forward and home again.</summary>
    public float Lunge => Striking ? MathF.Sin(Step * MathF.Tau * 0.8f - 0.6f) : 0;
}

/// <summary>Paints four-legged creatures from the side, looking right, from the front and from behind.</summary>
static class BeastArt
{
    /// <summary>
    /// The entry point. A view that is neither Right nor Front is painted from behind.
    /// </summary>
    public static void Paint(Brush brush, Beast beast, View view, Motion motion)
    {
        // Comes first so that the creature covers it. Its strength pulses with the wave, between
        // 0.24 and 0.36.
        if (beast.Glow is { } glow)
            brush.Radial(0, -beast.Leg - beast.Body, beast.Length + beast.Body * 1.9f, beast.Body * 3, glow.Fade(0.3f + 0.06f * motion.Wave));
        if (beast.Saddle is { } cloth) SteedArt.Paint(brush, beast, cloth, view, motion);
        else if (view == View.Right) Side(brush, beast, motion);
        else Along(brush, beast, view == View.Front, motion);
    }

    /// <summary>
    /// Shows the creature on its back by drawing the side view turned almost upside down, with
    /// shorter legs and closed eyes.
    /// </summary>
    public static void Dead(Brush brush, Beast beast)
    {
        // The shadow is drawn before the canvas is turned, so it stays flat on the ground; that is
        // why Side is told not to draw its own.
        brush.Contact(0, 0, beast.Length * 1.5f, beast.Body * 0.8f);
        using var _ = brush.Turned(0, -beast.Body * 0.5f, 0, 1, 0.8f);
        using var flipped = brush.Turned(0, 0, 172, -1, 1);
        // The lift moves the trunk's middle close to the point the canvas turns around. With Leg
        // 10 and Body 6 the shortened legs put it at -13, and the lift of 16 brings it to 3, less
        // a slight bob. Without it the body would swing far away from its shadow. Act.Stand keeps
        // the legs still.
        Side(brush, beast with { Leg = beast.Leg * 0.7f }, new(Act.Stand, 0.1f), grounded: false, asleep: true, lift: beast.Leg + beast.Body);
    }

    /// <summary>
    /// Paints far legs, tail, trunk, back, near legs, neck, mane and head in that order, each over
    /// what came before. Moving a call changes what hides what.
    /// </summary>
    static void Side(Brush brush, Beast beast, Motion motion, bool grounded = true, bool asleep = false, float lift = 0)
    {
        float length = beast.Length, body = beast.Body, leg = beast.Leg;
        // Walking takes the absolute wave, so the body rises twice per cycle, by up to 1.3 for a
        // Body of 10; otherwise it drifts 0.4 up and down as if breathing. The lunge starts out
        // negative, which draws the creature back before it springs.
        float bob = motion.Walking ? MathF.Abs(motion.Wave) * body * 0.13f : motion.Wave * body * 0.04f, lunge = motion.Lunge * length * 0.3f;
        using var moved = brush.Turned(lunge, lift);
        if (grounded) brush.Contact(0, 0, length * 1.45f + 2, body * 0.62f + 1.5f);
        // Despite its name this is the middle height of the trunk, which reaches about one Body
        // above it and 0.8 below. The bob raises it while the feet stay on the ground, so the legs
        // stretch to follow.
        var back = -leg - body - bob;
        // Phases pair the legs diagonally: far hind moves with near front, and far front with near
        // hind, half a cycle apart.
        Leg(-0.72f, 0.5f, far: true);
        Leg(0.66f, 0, far: true);
        TailOf(brush, beast, new(-length - body * 0.35f, back - body * 0.35f), motion, away: false);

        // Long-necked creatures get a shallower chest.
        var chest = beast.Neck > 5 ? 0.95f : 1.08f;
        var trunk = Shape.Smooth(-length - body * 0.62f, back - body * 0.2f, -length * 0.62f, back - body, 0, back - body * 0.84f, length * 0.72f, back - body * 1.02f,
            length + body * 0.66f, back - body * 0.3f,
            length + body * 0.4f, back + body * 0.72f * chest, 0, back + body * 0.8f, -length * 0.72f, back + body * 0.72f, -length - body * 0.5f, back + body * 0.5f);
        brush.Form(trunk, beast.Coat, 1.1f);
        // The belly and stripes overshoot the outline on purpose and are cut off at it, so they
        // follow the trunk's shape without matching its curve.
        using (brush.Inside(trunk))
        {
            brush.Soft(Shape.Oval(length * 0.1f, back + body * 0.95f, length * 1.05f, body * 0.42f), beast.Belly.Fade(0.85f), body * 0.14f);
            if (beast.Stripes is { } stripe)
                for (var x = -0.95f; x < 1; x += 0.36f)
                    brush.Flat(Shape.Leaf(new(x * length, back - body * 1.1f), new(x * length + body * 0.16f, back + body * 0.25f), body * 0.1f, body * 0.12f), stripe);
        }

        // Eight spikes run from 0.8 of Length in front to -0.95 at the rump. The fourth is the
        // tallest at 0.72 of Body, and they shrink by 0.07 per place to either side, down to 0.44
        // at the last.
        if (beast.Crest is { } crest)
        {
            using (brush.Inside(trunk)) Scales(brush, beast.Coat, length + body, back, body);
            for (var i = 0; i < 8; i++)
            {
                var root = new Vector2(length * (0.8f - i * 0.25f), back - body * 0.8f);
                brush.Form(Shape.Leaf(root, root + new Vector2(-body * 0.42f, -body * (0.72f - MathF.Abs(i - 3) * 0.07f)), body * 0.2f), crest.Shade(i * 0.03f), 0.8f, 0.3f);
            }
        }

        if (beast.Shell is { } shell) Shell(brush, shell, 0, back - body * 0.05f, length * 1.06f, body * 1.32f);
        // The near legs wait until the trunk and shell are done, because they stand in front of
        // both.
        Leg(-0.6f, 0, far: false);
        Leg(0.8f, 0.5f, far: false);

        var shoulder = new Vector2(length * 0.86f, back - body * 0.3f);
        // The canvas has already moved with the lunge; this adds a further stretch of the head.
        // MathF.Max limits it to the forward part, so drawing back doesn't push the head into the
        // body.
        var head = shoulder + new Vector2(body * 0.55f + beast.Neck * 0.42f + MathF.Max(0, lunge) * 0.4f, -body * 0.35f - beast.Neck);
        // Neck works in steps as well as by length: up to 3 the head sits right against the trunk,
        // above 3 a neck joins them, above 5 the chest is slimmer and above 8 the face is long.
        // Along uses the same limit of 3.
        if (beast.Neck > 3)
            brush.Form(Shape.Limb(shoulder + new Vector2(-body * 0.15f, 0), body * 0.7f, head + new Vector2(-beast.Head * 0.25f, beast.Head * 0.2f), beast.Head * 0.66f),
                beast.Coat, 1);
        // Twelve bristles follow the back from 0.95 to -0.59 of Length, shorter toward the rump,
        // every second one lighter. This test must stay before the plain mane's, which would also
        // match.
        if (beast.Mane is { } bristles && beast.Tusks)
            for (var i = 0; i < 12; i++)
            {
                var root = new Vector2(length * (0.95f - i * 0.14f), back - body * (0.8f - MathF.Abs(i - 3) * 0.015f));
                brush.Form(Shape.Leaf(root, root + new Vector2(-body * 0.3f, -body * (0.62f - i * 0.03f)), body * 0.13f), bristles.Light(i % 2 * 0.12f), 0.8f, 0.3f);
            }
        else if (beast.Mane is { } mane)
            for (var i = 0; i < 7; i++)
            {
                // The seven locks are spread evenly from behind the head to the shoulder. The
                // divisor is a float because whole-number division would leave all but the last at
                // the head.
                var at = Vector2.Lerp(head + new Vector2(-beast.Head * 0.5f, -beast.Head * 0.9f), shoulder + new Vector2(-body * 0.75f, -body * 0.5f), i / 6f);
                brush.Form(Shape.Leaf(at, at + new Vector2(-body * 0.75f - motion.Wave * 0.7f, body * 0.62f), body * 0.17f, -0.5f), i % 2 == 0 ? mane : mane.Shade(0.15f),
                    0.8f, 0.3f);
            }

        if (beast.Crest is { } ridge)
            for (var i = 0; i < 4; i++)
            {
                var root = Vector2.Lerp(head + new Vector2(-beast.Head * 0.75f, -beast.Head * 0.5f), shoulder + new Vector2(-body * 0.5f, -body * 0.5f), i / 3f);
                brush.Form(Shape.Leaf(root, root + new Vector2(-body * 0.6f, -body * 0.34f), body * 0.17f), ridge, 0.8f, 0.3f);
            }

        // Drawn last so that the head covers the end of the neck and the roots of mane and ridge.
        HeadOf(brush, beast, head, turn: 1, motion, asleep);

        // Draws one leg from hip to foot. "at" is its place as a fraction of Length, negative for
        // hind legs, and phase shifts it within the walking cycle.
        void Leg(float at, float phase, bool far)
        {
            // In a walk the foot follows a cosine forward and back. In a blow the front legs alone
            // reach out with the lunge.
            float turn = (motion.Step + phase) * MathF.Tau, swing = motion.Walking ? MathF.Cos(turn) * leg * 0.44f : motion.Striking && at > 0 ? motion.Lunge * leg * 0.4f : 0;
            // The foot lifts exactly while it swings forward and stays down while it moves back.
            // For phase 0, step 0.75 gives the full lift of 0.26 leg and step 0.25 gives none.
            // Changing the sign here without the cosine above would make the creature walk
            // backward.
            var raise = motion.Walking ? MathF.Max(0, -MathF.Sin(turn)) * leg * 0.26f : 0;
            // Far feet stand 0.9 higher, which gives the ground some depth.
            Vector2 hip = new(at * length, back + body * 0.2f), foot = new(at * length + swing + (at < 0 ? -0.6f : 0.6f), -raise - (far ? 0.9f : 0));
            var coat = far ? beast.Coat.Shade(0.28f) : beast.Coat;
            var thick = MathF.Max(1.3f, body * 0.3f);
            // Both halves of the leg measure 0.46 of Leg plus Body, together a little more than
            // the standing distance, so a bend remains. With Leg 10 and Body 6 that is 14.7 for a
            // gap of about 13.4. The last argument changes sign so that hind and front legs bend
            // opposite ways.
            var knee = Pose.Joint(hip, foot - new Vector2(0, 1.4f), (leg + body) * 0.46f, (leg + body) * 0.46f, at < 0 ? 1 : -0.6f);
            // Both halves are joined into one path before painting, so no outline crosses the
            // knee.
            brush.Form(Shape.Join(Shape.Limb(hip, thick * (at < 0 ? 1.75f : 1.4f), knee, thick), Shape.Limb(knee, thick, foot - new Vector2(0, 1.2f), thick * 0.78f)), coat, 1);
            Foot(brush, beast, foot, thick, coat, along: false);
        }
    }

    /// <summary>A hoof or a paw; from the side it points to the right.</summary>
    public static void Foot(Brush brush, Beast beast, Vector2 at, float thick, SKColor coat, bool along)
    {
        // Reach of the sole to the right and left, in leg widths. From the side it is longer in
        // front: a width of 2 gives 3.5 ahead and 2.1 behind. Seen along the body it is even, 2.7
        // both ways.
        float toe = along ? 1.35f : 1.75f, heel = along ? 1.35f : 1.05f;
        // Hooves ignore the coat passed in, while paws use it lightened, so a far paw stays darker
        // than a near one.
        if (beast.Hooves)
        {
            brush.Form(Shape.Polygon(at.X - thick * 0.95f, at.Y - 2.8f, at.X + thick * (toe - 0.55f), at.Y - 2.8f, at.X + thick * toe, at.Y + 0.2f, at.X - thick * heel, at.Y + 0.2f), Palette.DarkWood, 0.9f, 0.35f);
            return;
        }

        brush.Form(Shape.Smooth(at.X - thick * heel, at.Y - 2.2f, at.X + thick * 0.9f, at.Y - 2.4f, at.X + thick * toe, at.Y - 0.5f, at.X + thick * 0.6f, at.Y + 0.2f, at.X - thick * heel, at.Y), coat.Light(0.12f), 0.9f, 0.35f);
    }

    /// <summary>Seen along its length, coming or going.</summary>
    static void Along(Brush brush, Beast beast, bool front, Motion motion)
    {
        float body = beast.Body * 1.04f, leg = beast.Leg;
        // A blow moves the creature down the picture when it faces the viewer and up when it faces
        // away, hence the change of sign.
        float bob = motion.Walking ? MathF.Abs(motion.Wave) * body * 0.12f : motion.Wave * body * 0.04f, lunge = motion.Lunge * body * 0.45f * (front ? 1 : -1);
        // Drawn before the canvas moves, so here the shadow stays in place during a lunge.
        brush.Contact(0, 0, body * 1.9f, body * 0.75f + 1);
        using var moved = brush.Turned(0, lunge);
        var y = -leg - body - bob;
        // From the front the head hangs before the chest, from behind it must show above the
        // trunk. With a scaled body of 10 and Neck 2 it lies 2 above the trunk's middle in front
        // and 10.5 behind.
        var head = new Vector2(0, y - body * 0.3f - beast.Neck + (front ? body * 0.3f : -body * 0.55f));
        // The farther pair stands wider, higher and darker than the nearer one, so it stays
        // visible past it. The phases of the two pairs are opposite, which keeps diagonal legs in
        // step as in Side.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            Leg(side * 0.86f, -body * 0.42f, side > 0 ? 0.5f : 0, dark: true);
        if (!front)
        {
            if (beast.Neck > 3)
                brush.Form(Shape.Limb(new(0, y - body * 0.3f), body * 0.62f, head + new Vector2(0, beast.Head * 0.3f), beast.Head * 0.62f), beast.Coat, 1);
            HeadOf(brush, beast, head, turn: 0, motion, asleep: false, away: true);
            if (beast.Mane is { } hair && beast.Neck > 3)
                for (var i = 0; i < 4; i++)
                    brush.Form(Shape.Leaf(Vector2.Lerp(head, new(0, y - body * 0.6f), i / 4f), Vector2.Lerp(head, new(0, y - body * 0.6f),
                        i / 4f) + new Vector2(motion.Wave * 0.6f, body * 0.8f), body * 0.2f), hair.Shade(i * 0.05f), 0.8f, 0.3f);
        }
        else TailOf(brush, beast, new(body * 0.5f, y - body * 0.6f), motion, away: true);
        var trunk = Shape.Smooth(0, y - body * 1.05f, body * 0.86f, y - body * 0.55f, body * 1.04f, y + body * 0.3f, body * 0.62f, y + body * 0.95f, 0, y + body * 1.05f,
            -body * 0.62f, y + body * 0.95f, -body * 1.04f, y + body * 0.3f, -body * 0.86f, y - body * 0.55f);
        brush.Form(trunk, beast.Coat, 1.1f);
        using (brush.Inside(trunk))
        {
            // The belly patch is left out from behind, where the back faces the viewer.
            if (front)
                brush.Soft(Shape.Oval(0, y + body * 0.62f, body * 0.56f, body * 0.66f), beast.Belly, body * 0.12f);
            // Three stripes a side start beyond the edge, where the clip trims them, and stop at
            // 0.28 of the body from the middle, which stays clear.
            if (beast.Stripes is { } stripe)
                foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                    for (var i = 0; i < 3; i++)
                        brush.Flat(Shape.Leaf(new(side * body * 1.1f, y - body * (0.5f - i * 0.42f)), new(side * body * 0.28f, y - body * (0.56f - i * 0.4f)),
                            body * 0.09f), stripe);
        }

        // The same colour setting gives scales and spikes from behind, but from the front just
        // bands across the belly, in a shade of the Belly colour.
        if (beast.Crest is { } crest)
        {
            using (brush.Inside(trunk))
            {
                if (!front) Scales(brush, beast.Coat, body, y, body);
                else
                    for (var i = 0; i < 4; i++)
                        brush.Stroke(Shape.Line(-body * 0.5f, y + body * (0.1f + i * 0.28f), 0, y + body * (0.2f + i * 0.28f), body * 0.5f, y + body * (0.1f + i * 0.28f)),
                            beast.Belly.Shade(0.35f), body * 0.07f);
            }

            // The spikes go from the rump upward, so each further one covers the tip of the one
            // below.
            for (var i = 0; i < 4 && !front; i++)
                brush.Form(Shape.Leaf(new(0, y + body * (0.7f - i * 0.45f)), new(0, y + body * (-0.15f - i * 0.45f)), body * 0.16f), crest.Shade(i * 0.05f), 0.8f, 0.3f);
        }

        if (beast.Shell is { } shell) Shell(brush, shell, 0, y - body * 0.05f, body * 1.3f, body * 1.3f);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1]) Leg(side * 0.62f, 0, side > 0 ? 0 : 0.5f, dark: false);
        if (front)
        {
            if (beast.Neck > 3)
                brush.Form(Shape.Limb(new(0, y), body * 0.66f, head + new Vector2(0, beast.Head * 0.3f), beast.Head * 0.62f), beast.Coat, 1);
            if (beast.Mane is { } mane)
                foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                    for (var i = 0; i < 3; i++)
                        brush.Form(Shape.Leaf(new(side * beast.Head * 0.4f, head.Y - beast.Head * (0.7f - i * 0.5f)), new(side * beast.Head * 1.25f,
                            head.Y + beast.Head * (0.5f + i * 0.55f)), beast.Head * 0.2f), mane, 0.8f, 0.3f);
            HeadOf(brush, beast, head, turn: 0, motion, asleep: false);
        }
        else
        {
            // One that stands up leans aside: on the back of the head its tip would look like an eye.
            var (lean, size) = beast.Tail is Tail.Cat or Tail.Bushy ? (52f, 1.35f) : (0, 1);
            // The canvas origin moves to the tail's root, so lean and size act around that point.
            // TailOf therefore gets a default root of zero; passing the real position would count
            // it twice.
            using var aside = brush.Turned(0, y - body * 0.2f, lean, size);
            TailOf(brush, beast, default, motion, away: true);
        }

        // Draws a straight leg, as a bend isn't shown from this side. "at" is a fraction of the
        // body's width and rise lifts the resting foot; the foot leaves the ground for half of the
        // cycle.
        void Leg(float at, float rise, float phase, bool dark)
        {
            float turn = (motion.Step + phase) * MathF.Tau, raise = motion.Walking ? MathF.Max(0, MathF.Sin(turn)) * leg * 0.3f : 0, thick = MathF.Max(1.4f, body * 0.31f);
            var coat = dark ? beast.Coat.Shade(0.3f) : beast.Coat;
            var foot = new Vector2(at * body, rise - raise);
            brush.Form(Shape.Limb(new(at * body * 0.94f, y + body * 0.3f), thick * 1.25f, foot - new Vector2(0, 1.3f), thick * 0.85f), coat, 1);
            brush.Form(Shape.Oval(foot.X, foot.Y - 1, thick * 1.15f, 1.5f + thick * 0.12f), beast.Tail == Tail.Hair ? Palette.DarkWood : coat.Light(0.12f), 0.9f, 0.35f);
        }
    }

    /// <summary>The head around its centre; turn slides the face to the right for the side view.</summary>
    public static void HeadOf(Brush brush, Beast beast, Vector2 at, float turn, Motion motion, bool asleep, bool away = false)
    {
        // From here on one unit is one Head, so the shapes below hold for heads of any size above
        // zero. A blow tips the head by up to 8 degrees, in the side view alone since turn is 0
        // elsewhere.
        using var _ = brush.Turned(at.X, at.Y, turn * motion.Lunge * 8, beast.Head);
        // Divides out the scaling, so outlines keep their width: for a Head of 5 this is 0.08,
        // which is drawn as 0.4.
        var line = 0.4f / beast.Head;
        // Ears, paired horns, tufts and ruff come before the skull, which then hides their roots.
        foreach (var side in (ReadOnlySpan<float>)[-1, 1]) Ear(side, line);
        // Antlers and a dragon's horns go behind the skull; a single horn is left for Spike, which
        // is drawn over the face.
        if (beast.Horn is { } horn && (beast.Antlers || beast.Crest != null)) Horns(horn, line);
        if (beast.Crest is { } tuft)
            for (var i = -1; i <= 1; i++)
                Form(Shape.Leaf(new(i * 0.22f - turn * 0.25f, -0.7f), new(i * 0.34f - turn * 0.75f, -1.45f + MathF.Abs(i) * 0.2f), 0.14f), tuft);

        if (beast.Ruff is { } ruff)
            for (var i = 0; i < 32; i++)
            {
                // Two rings of sixteen leaves, 22.5 degrees apart. The whole-number division i /
                // 16 is 0 for the first ring and 1 for the second, which turns it by 11 degrees to
                // fill the gaps: leaf 17 lands at 393.5, that is 33.5. The second ring is shorter,
                // lighter and on top.
                var (angle, inner) = (i * 22.5f + i / 16 * 11, i >= 16);
                brush.Form(Shape.Leaf(Shape.Polar(angle, 0.4f), Shape.Polar(angle + motion.Wave * 2, inner ? 1.45f : 1.8f), 0.2f), inner ? ruff.Light(0.14f) : ruff, 0.8f, line);
            }

        var skull = Shape.Smooth(-1, -0.15f, -0.72f, -0.78f, 0, -0.98f, 0.72f, -0.78f, 1, -0.15f, 0.78f + turn * 0.1f, 0.55f, 0.1f * turn, 0.88f, -0.78f, 0.55f);
        Form(skull, beast.Coat);
        // From behind there is no face, so everything after this point may assume that it is seen.
        if (away) return;
        using (brush.Inside(skull))
        {
            if (beast.Stripes is { } stripe)
                for (var i = -1; i <= 1; i++)
                    brush.Flat(Shape.Leaf(new(i * 0.26f + turn * 0.2f, -1), new(i * 0.17f + turn * 0.22f, -0.42f), 0.06f), stripe);
            brush.Soft(Shape.Oval(0.3f * turn, 0.62f, 0.62f, 0.36f), beast.Belly, 0.08f);
        }

        // The muzzle's centre and half width. Facing the viewer reach is 0, so the same shapes sit
        // in the middle of the face.
        float reach = turn * (0.5f + beast.Snout * 0.75f), wide = 0.34f + beast.Snout * 0.16f;
        // Tusks win over a long neck, so a creature with both gets the blunt snout.
        if (beast.Tusks) Snout();
        else if (beast.Neck > 8) LongFace();
        else Muzzle();
        if (beast is { Horn: { } spike, Antlers: false, Crest: null }) Spike(spike);
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
        {
            // Turning slides both eyes: from -0.44 and 0.44 in front to -0.22 and 0.66 from the
            // side, where the leading one is narrower as it nears the edge of the face.
            float x = side * 0.44f + turn * 0.22f, narrow = turn > 0 && side > 0 ? 0.68f : 1;
            if (asleep)
            {
                brush.Stroke(Shape.Line(x - 0.18f, -0.08f, x, 0, x + 0.18f, -0.08f), Palette.Ink, 0.09f);
                continue;
            }

            // The dark oval is larger than the iris drawn on it and leaves a rim. A blow flattens
            // it, and the brow below slants down toward the nose for an angry look.
            brush.Flat(Shape.Oval(x, -0.08f, 0.22f * narrow, motion.Striking ? 0.19f : 0.26f), Palette.Ink);
            brush.Flat(Shape.Oval(x, -0.05f, 0.16f * narrow, 0.19f), beast.Eyes == Palette.Ink ? Tone.Hex(0x4A342E) : beast.Eyes);
            brush.Dot(x - 0.06f, -0.17f, 0.075f, SKColors.White);
            if (motion.Striking)
                brush.Stroke(new Vector2(x - side * 0.22f, -0.24f), new Vector2(x + side * 0.24f, -0.42f), beast.Coat.Ink(), 0.1f);
        }

        if (beast.Whiskers)
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Stroke(Shape.Line(reach + side * wide, 0.36f, reach + side * (wide + 0.5f), 0.2f, reach + side * (wide + 0.85f), 0.5f + motion.Wave * 0.08f),
                    beast.Mane ?? Palette.White, 0.08f);

        // Keeps the corrected outline width in one place for the shapes of the head.
        void Form(SKPath path, SKColor color) => brush.Form(path, color, 0.9f, line);

        // In the side view it reaches forward.
        void Muzzle()
        {
            Form(Shape.Smooth(reach - wide, 0.3f, reach, 0.02f + turn * 0.1f, reach + wide * 0.9f, 0.3f, reach + wide * 0.7f, 0.66f, reach, 0.78f, reach - wide * 0.9f,
                0.64f), beast.Belly.Light(0.1f));
            brush.Flat(Shape.Oval(reach + turn * wide * 0.55f, 0.22f, 0.17f, 0.12f), Tone.Hex(0x3A2A30));
            // A closed mouth is a single line and ends here; during a blow the open mouth and two
            // fangs follow.
            if (!motion.Striking)
            {
                brush.Stroke(Shape.Line(reach - wide * 0.4f, 0.5f, reach, 0.58f, reach + wide * 0.5f, 0.48f), Tone.Hex(0x5A3A3C), 0.07f);
                return;
            }

            brush.Flat(Shape.Smooth(reach - wide * 0.5f, 0.52f, reach + wide * 0.5f, 0.5f, reach + wide * 0.3f, 0.84f, reach - wide * 0.3f, 0.84f), Tone.Hex(0x7A2C34));
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Flat(Shape.Polygon(reach + side * wide * 0.34f - 0.06f, 0.52f, reach + side * wide * 0.34f + 0.06f, 0.52f, reach + side * wide * 0.34f, 0.7f),
                    SKColors.White);
        }

        // Horses and deer have faces that hang from their brows.
        void LongFace()
        {
            Form(Shape.Join(Shape.Limb(new(turn * 0.2f, 0), 0.72f, new(turn * 1.15f, 0.95f), 0.44f), Shape.Oval(turn * 1.2f, 1, 0.46f, 0.42f)), beast.Coat);
            brush.Soft(Shape.Oval(turn * 1.3f, 1.12f, 0.36f, 0.3f), beast.Belly.Shade(0.25f), 0.12f);
            // Facing the viewer shows both nostrils, the side view just the leading one. The exact
            // test for 0 relies on callers passing 0 or 1, not something between.
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                if (turn == 0 || side > 0)
                    brush.Flat(Shape.Oval(turn * 1.28f + side * 0.2f, 0.92f, 0.07f, 0.1f), Tone.Hex(0x4A3A3C));
            brush.Stroke(Shape.Line(turn * 1.1f - 0.22f, 1.2f, turn * 1.25f, 1.28f, turn * 1.45f + 0.16f, 1.14f), Tone.Hex(0x5A3A3C), 0.06f);
        }

        // A blunt cone that ends in a disc, and a tusk that curls up beside it.
        void Snout()
        {
            // The disc's centre. It narrows from 0.46 to 0.26 when turned, as a disc seen at an
            // angle does.
            var end = turn * 1.62f;
            Form(Shape.Limb(new(turn * 0.4f, 0.44f), 0.52f, new(turn * 1.4f, 0.46f), 0.42f), beast.Coat.Light(0.08f));
            brush.Stroke(Shape.Line(turn * 0.5f, 0.78f, turn * 1.1f, 0.8f, end, 0.74f), beast.Coat.Ink(), 0.07f);
            Form(Shape.Oval(end, 0.42f, 0.46f - turn * 0.2f, 0.46f), beast.Belly);
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                brush.Oval(end + turn * 0.04f + side * (0.17f - turn * 0.07f), 0.4f, 0.06f, 0.14f, beast.Belly.Ink());
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                if (turn == 0 || side > 0)
                {
                    // The two tusks stand 0.5 to either side in front; from the side this offset
                    // drops to 0 and one tusk is left. Its width tapers from 0.16 to almost
                    // nothing.
                    var root = new Vector2(turn * 0.78f + side * (1 - turn) * 0.5f, 0.78f);
                    brush.Form(Shape.Ribbon([root, root + new Vector2(side * 0.3f, 0), root + new Vector2(side * 0.5f, -0.38f), root + new Vector2(side * 0.46f, -0.95f)], t => 0.15f * (1.08f - t)),
                        Palette.White, 0.4f, line);
                }
        }

        // It stands on the brow, before the ears.
        void Spike(SKColor horn)
        {
            // The horn stands upright from the front and leans forward from the side. Its three
            // grooves are placed from the root upward and get shorter as the horn thins.
            Vector2 root = new(turn * 0.5f, -0.55f), tip = new(turn * 1.5f, -1.85f);
            Form(Shape.Ribbon([root, Vector2.Lerp(root, tip, 0.5f) + new Vector2(turn * 0.1f, 0), tip], t => 0.23f * (1.04f - t)), horn);
            for (var i = 1; i < 4; i++)
            {
                var at = Vector2.Lerp(root, tip, i * 0.2f);
                brush.Stroke(at + new Vector2(-0.16f + i * 0.03f, -0.08f), at + new Vector2(0.2f - i * 0.03f, 0.1f), horn.Shade(0.45f), 0.06f);
            }
        }

        // Draws the ear and a smaller pinkish inside, mirrored by side, with a slight flick on the
        // wave. The inside is left out from behind.
        void Ear(float side, float width)
        {
            if (beast.Ears == Ears.None) return;
            var flick = motion.Wave * 0.04f * side;
            var (path, inner) = beast.Ears switch
            {
                Ears.Long => (Shape.Leaf(new(side * 0.4f, -0.6f), new(side * 0.62f + flick, -2.25f), 0.24f, side * 0.08f), Shape.Leaf(new(side * 0.42f, -0.8f),
                    new(side * 0.6f + flick, -2.05f), 0.12f, side * 0.08f)),
                Ears.Pointed => (Shape.Polygon(side * 0.26f, -0.76f, side * 0.9f + flick, -1.5f, side * 0.98f, -0.3f), Shape.Polygon(side * 0.46f, -0.78f,
                    side * 0.84f + flick, -1.28f, side * 0.86f, -0.5f)),
                Ears.Upright => (Shape.Leaf(new(side * 0.4f, -0.62f), new(side * 0.62f + flick, -1.5f), 0.2f), Shape.Leaf(new(side * 0.44f, -0.78f),
                    new(side * 0.6f + flick, -1.36f), 0.1f)),
                Ears.Small => (Shape.Leaf(new(side * 0.7f, -0.5f), new(side * 1.35f, -0.86f + flick), 0.16f), Shape.Leaf(new(side * 0.8f, -0.55f), new(side * 1.25f,
                    -0.82f + flick), 0.07f)),
                _ => (Shape.Oval(side * 0.72f, -0.78f, 0.34f, 0.34f), Shape.Oval(side * 0.72f, -0.75f, 0.19f, 0.19f)),
            };
            brush.Form(path, beast.Coat.Shade(0.06f), 0.9f, width);
            if (!away) brush.Flat(inner, Tone.Mix(beast.Belly, Palette.Rose, 0.45f));
        }

        void Horns(SKColor horn, float width)
        {
            // A crest takes precedence over antlers. These horns sweep back as turn grows, while
            // the antlers below, a beam with two branches a side, look the same in all views.
            if (beast.Crest != null)
            {
                foreach (var side in (ReadOnlySpan<float>)[-1, 1])
                    brush.Form(Shape.Ribbon([new(side * 0.5f - turn * 0.2f, -0.65f), new(side * 0.72f - turn * 0.7f, -1.2f), new(side * 0.62f - turn * 1.2f, -1.75f)],
                        t => 0.17f * (1 - t * 0.85f)), horn, 1, width);
                return;
            }

            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                brush.Form(Shape.Ribbon([new(side * 0.3f, -0.8f), new(side * 0.75f, -1.5f), new(side * 0.7f, -2.3f)], t => 0.12f * (1 - t * 0.6f)), horn, 1, width);
                brush.Form(Shape.Ribbon([new(side * 0.68f, -1.4f), new(side * 1.1f, -1.8f), new(side * 1.2f, -2.2f)], t => 0.09f * (1 - t * 0.6f)), horn, 1, width);
                brush.Form(Shape.Ribbon([new(side * 0.76f, -1.75f), new(side * 0.45f, -2), new(side * 0.4f, -2.3f)], t => 0.08f * (1 - t * 0.6f)), horn, 1, width);
            }
        }
    }

    /// <summary>
    /// Draws the tail from its root. Unlike in HeadOf, away is true for both views along the body,
    /// not just from behind.
    /// </summary>
    public static void TailOf(Brush brush, Beast beast, Vector2 root, Motion motion, bool away)
    {
        // out1 is the tail's direction and reach: the full length to the left from the side, and
        // 0.35 to the right along the body, where it is foreshortened.
        float body = beast.Body, swing = motion.Wave * body * 0.24f, out1 = away ? 0.35f : -1;
        switch (beast.Tail)
        {
            case Tail.Short:
                brush.Form(Shape.Lump(root.X - (away ? 0 : body * 0.2f), root.Y, body * 0.36f, body * 0.34f, 0.1f, 2, 9), beast.Belly.Light(0.2f), 1, 0.35f);
                break;
            case Tail.Bushy:
                // Plume scales length and thickness together. The sine makes the tail thin at the
                // root, fullest about halfway and narrower at the end, where a pale tip moves with
                // the same swing.
                var full = body * beast.Plume;
                brush.Form(Shape.Ribbon([root, root + new Vector2(out1 * full * 0.8f, -full * 0.5f), root + new Vector2(out1 * full * 1.35f + swing, -full * 1.5f)],
                    t => full * (0.16f + 0.42f * MathF.Sin(t * 2.9f))), beast.Coat, 1);
                brush.Form(Shape.Lump(root.X + out1 * full * 1.32f + swing, root.Y - full * 1.45f, full * 0.28f, full * 0.3f, 0.1f, 4, 9), beast.Belly.Light(0.15f), 0.9f, 0.25f);
                break;
            case Tail.Thin:
                // Hangs down from a small bend, and the tuft starts slightly above the end so that
                // no gap shows.
                Vector2 bend = root + new Vector2(out1 * body * 0.42f, -body * 0.12f), end = root + new Vector2(out1 * body * 0.6f + swing * 0.5f, body * 0.44f);
                brush.Form(Shape.Ribbon([root, bend, end], _ => body * 0.07f), beast.Coat, 1, 0.35f);
                brush.Form(Shape.Leaf(end - new Vector2(0, body * 0.08f), end + new Vector2(out1 * body * 0.06f, body * 0.42f), body * 0.13f), beast.Mane ?? beast.Coat, 0.8f, 0.3f);
                break;
            case Tail.Hair:
                // Four strands share the root and fan out, each a little shorter and darker; the
                // swing moves their ends while the root stays fixed.
                for (var i = 0; i < 4; i++)
                    brush.Form(Shape.Ribbon([root, root + new Vector2(out1 * body * (0.42f + i * 0.08f), body * 0.3f),
                        root + new Vector2(out1 * body * (0.35f + i * 0.14f) + swing, body * (1.7f - i * 0.1f))], t => body * 0.16f * (1 - t * 0.5f)),
                        (beast.Mane ?? beast.Coat).Shade(i * 0.06f), 0.8f, 0.3f);
                break;
            case Tail.Lizard:
                var size = beast.Shell != null ? body * 0.45f : body; // A turtle's is short.
                brush.Form(Shape.Ribbon([root, root + new Vector2(out1 * size * 0.9f, size * 0.3f), root + new Vector2(out1 * size * 1.7f, -size * 0.1f + swing),
                    root + new Vector2(out1 * size * 2.2f, -size * 0.7f + swing)], t => size * 0.42f * (1 - t * 0.85f)), beast.Coat, 1);
                break;
            default:
                brush.Form(Shape.Ribbon([root, root + new Vector2(out1 * body * 0.7f, body * 0.1f), root + new Vector2(out1 * body * 1.15f + swing * 0.5f, -body * 0.7f),
                    root + new Vector2(out1 * body * 0.95f + swing, -body * 1.5f)], t => body * 0.16f * (1.1f - t * 0.4f)), beast.Coat, 1, 0.35f);
                // The coloured tip repeats the position and swing of the tail's last point; change
                // both together or it comes loose.
                if (beast.Stripes is { } stripe)
                    brush.Form(Shape.Oval(root.X + out1 * body * 0.95f + swing, root.Y - body * 1.45f, body * 0.17f, body * 0.2f), stripe, 0.8f, 0.25f);
                break;
        }
    }

    /// <summary>
    /// Covers a band with five rows of small V-shaped strokes. It doesn't clip, so callers must
    /// first clip to the trunk, and body must be above zero or x would never advance.
    /// </summary>
    static void Scales(Brush brush, SKColor coat, float half, float middle, float body)
    {
        var step = body * 0.34f;
        for (var row = 0; row < 5; row++)
            for (var x = -half + row % 2 * step / 2; x < half; x += step)
            {
                var y = middle + body * (-0.75f + row * 0.3f);
                brush.Stroke(Shape.Line(x, y, x + step * 0.5f, y + step * 0.45f, x + step, y), coat.Shade(0.4f).Fade(0.7f), body * 0.06f);
            }
    }

    /// <summary>
    /// Paints a dome centred on x with half width rx and height ry, its lower edge sagging in the
    /// middle. Side and Along share it, with different widths.
    /// </summary>
    static void Shell(Brush brush, SKColor color, float x, float y, float rx, float ry)
    {
        var shell = Shape.Smooth(x - rx, y + ry * 0.3f, x - rx, y + ry * 0.3f, x - rx * 0.72f, y - ry * 0.66f, x, y - ry, x + rx * 0.72f, y - ry * 0.66f, x + rx,
            y + ry * 0.3f, x + rx, y + ry * 0.3f, x, y + ry * 0.5f);
        brush.Form(shell, color, 1.2f);
        using var _ = brush.Inside(shell);
        // Two rows of three plates, the lower shifted right by half a plate. The outermost ones
        // pass the rim, 1.07 rx at the lower right, and the clip trims them.
        for (var i = -1; i <= 1; i++)
            for (var row = 0; row < 2; row++)
                brush.Stroke(Shape.Lump(x + (i + row * 0.5f - 0.25f) * rx * 0.62f, y - ry * (0.5f - row * 0.52f), rx * 0.29f, ry * 0.27f, 0, 1, 6), color.Light(0.5f), rx * 0.05f);
    }
}
