/*
 * Paints light over a posed figure. Paint handles a blow and picks between the crescent of Sweep
 * and the streak of Thrust, while Glow lights a held weapon and Motes surrounds the body with
 * rising sparks. The first three take hands and angles from Pose, so they stay on the weapon;
 * Motes needs only a time.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>Light on the avatar: trails of blows, glowing weapons, motes around armour.</summary>
static class TrailArt
{
    public static void Paint(Brush brush, Pose pose, Act act, WeaponKind kind, SKColor hue)
    {
        // Frame 0 has no light, and Sweep relies on this, as it asks for the pose one frame
        // earlier.
        if (pose.Frame == 0) return;
        // A shot flashes only on frame 3, from the off hand; other blows flash on frame 1 from
        // Main and frame 2 from Off.
        if (act == Act.Slash) Sweep(brush, pose, kind, hue);
        else if (act == Act.Shoot ? pose.Frame == 3 : pose.Frame < 3)
            Thrust(brush, act == Act.Shoot ? pose.Off : pose.Frame == 1 ? pose.Main : pose.Off, pose.Blade, act == Act.Shoot ? 30 : 17, hue);
    }

    static void Sweep(Brush brush, Pose pose, WeaponKind kind, SKColor hue)
    {
        var before = Pose.Of(Act.Slash, pose.View, pose.Frame - 1);
        // Angles are blended as plain numbers without wrapping, so their difference sets both the
        // direction and the extent of the sweep.
        float from = before.Blade, to = pose.Blade, reach = WeaponArt.Reach(kind);
        // A crescent between the last direction of the blade and the present one; it fades toward the hand.
        const int Steps = 12, Bands = 5;
        // Limits the crescent to 13 units of depth on long weapons: a reach of 26 gives 0.5.
        float strength = pose.Frame == 3 ? 0.5f : 0.85f, depth = MathF.Min(0.64f, 13 / reach);
        var edge = Enumerable.Range(0, Steps + 1).Select(i => Point(i / (float)Steps, 1)).ToArray();
        brush.Soft(Shape.Smooth([.. edge, .. Inner(1)]), hue.Fade(strength * 0.3f), 2.2f);
        // Every band starts at the outer edge, so their light adds up there and thins inward.
        for (var band = 1; band <= Bands; band++)
            brush.Soft(Shape.Smooth([.. edge, .. Inner(band / (float)Bands)]), hue.Light(0.5f).Fade(strength * 0.28f), 0.7f);
        brush.Stroke(Shape.Line([.. edge.Skip(3).SelectMany(p => (float[])[p.X, p.Y])]), SKColors.White.Fade(strength), 0.8f);

        // Runs backward to close the outline; depth grows from 20 percent at the old angle to full
        // at the new.
        IEnumerable<Vector2> Inner(float share) => Enumerable.Range(0, Steps + 1).Reverse()
            .Select(i => Point(i / (float)Steps, 1 - share * depth * (0.2f + 0.8f * MathF.Pow(i / (float)Steps, 0.7f))));

        Vector2 Point(float t, float distance) =>
            Vector2.Lerp(before.Main, pose.Main, t) + Shape.Polar(from + (to - from) * t, reach * distance);
    }

    static void Thrust(Brush brush, Vector2 hand, float degrees, float length, SKColor hue)
    {
        using var _ = brush.Turned(hand.X, hand.Y, degrees, 1);
        var streak = Shape.Leaf(new(0, 0), new(length, 0), 1.6f);
        brush.Soft(streak, hue.Fade(0.8f), 1.8f);
        brush.Soft(streak, SKColors.White.Fade(0.85f), 0.5f);
    }

    public static void Glow(Brush brush, Pose pose, WeaponKind kind, SKColor hue, float strength)
    {
        // One full wave per act, between half and full strength, so a repeated act glows without a
        // jump.
        var pulse = strength * (0.75f + 0.25f * MathF.Sin(pose.Frame * MathF.Tau / Pose.Frames(pose.Act)));
        if (kind == WeaponKind.DaoGam)
            Streak(pose.Off, pose.View == View.Right ? -40 : -180 - WeaponArt.Direction(pose, kind), 2, 10);
        var direction = WeaponArt.Direction(pose, kind);
        if (kind is WeaponKind.Truong or WeaponKind.Thuong)
            Streak(pose.Main, -90 + (direction + 90) * 0.25f, 20, kind == WeaponKind.Thuong ? 34 : 29);
        else if (kind == WeaponKind.Cung)
        {
            Streak(pose.Main, direction + 90, 2, 12);
            Streak(pose.Main, direction - 90, 2, 12);
        }
        else Streak(pose.Main, direction, 3, WeaponArt.Reach(kind));

        void Streak(Vector2 hand, float degrees, float from, float to)
        {
            using var _ = brush.Turned(hand.X, hand.Y, degrees, 1);
            brush.Soft(Shape.Line(from, 0, to, 0), hue.Fade(pulse * 0.7f), 2, 3.4f);
            for (var i = 0; i < 3; i++)
            {
                // Sparks slide outward and wrap: i = 2 on frame 2 gives 1.007, back near the
                // start.
                var along = from + (to - from) * ((i / 3f + pose.Frame * 0.17f) % 1);
                brush.Radial(along, 1.6f * MathF.Sin(i * 2.1f + pose.Frame), 1.9f, 1.9f, hue.Light(0.75f).Fade(pulse));
            }
        }
    }

    public static void Motes(Brush brush, float time, SKColor hue, float strength)
    {
        for (var i = 0; i < 9; i++)
        {
            // Time counts in cycles from zero up; the fade is nil at both ends, which hides each
            // mote's return to the ground.
            float rise = (time + i / 9f) % 1, angle = i * 2.4f;
            float x = MathF.Cos(angle + rise * 1.5f) * (11 + 2 * MathF.Sin(i)), y = 1 - rise * 42, fade = MathF.Sin(rise * MathF.PI) * strength;
            brush.Radial(x, y, 2.6f, 2.6f, hue.Fade(fade * 0.8f));
            brush.Dot(x, y, 0.5f, SKColors.White.Fade(fade));
        }

        brush.Soft(Shape.Oval(0, 0.5f, 11, 3.4f), hue.Fade(0.4f * strength), 1.4f, 1.3f);
    }
}
