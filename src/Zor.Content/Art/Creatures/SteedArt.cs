using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>
/// Mounts as one sees them with a rider on their back, coming or going. The rider covers the middle: whatever tells the beasts apart
/// shows below and beside him.
/// </summary>
static class SteedArt
{
    public static void Along(Brush brush, Beast beast, bool front, Motion motion)
    {
        float half = beast.Body * (front ? 1.45f : 1.6f), leg = beast.Leg, bob = motion.Walking ? MathF.Abs(motion.Wave) * 1.1f : motion.Wave * 0.3f;
        brush.Contact(0, 0, half * 1.7f, half * 0.62f);
        // From behind the haunches must come out under the rider's coat.
        var y = -leg * (front ? 1 : 0.9f) - beast.Body * 0.7f - bob;
        var tall = beast.Neck > 8;
        // A long neck would hide the rider, or be hidden by him: it bends to his side.
        var head = tall ? new Vector2(half * (front ? 0.98f : 1.08f), y - half * 0.75f - beast.Neck * 0.82f) : new(0, y - half * (front ? 0.25f : 1.5f) - beast.Neck * (front ? 0.3f : 1));
        foreach (var side in (ReadOnlySpan<float>)[-1, 1]) Leg(side * (front ? 0.66f : 0.52f), side > 0 ? 0.5f : 0, far: true);
        if (!front) Neck();
        else if (beast.Tail is Tail.Bushy or Tail.Cat) BeastArt.TailOf(brush, beast, new(-half * 0.7f, y - half * 0.2f), motion, away: false);

        if (beast.Humps)
            brush.Form(Shape.Smooth(-half * 0.62f, y - half * 0.4f, -half * 0.5f, y - half * 1.25f, 0, y - half * 1.6f, half * 0.5f, y - half * 1.25f, half * 0.62f, y - half * 0.4f), beast.Coat.Shade(0.1f), 1.2f);
        var trunk = front
            ? Shape.Smooth(0, y - half * 0.95f, half * 0.72f, y - half * 0.7f, half, y - half * 0.05f, half * 0.8f, y + half * 0.62f, 0, y + half * 0.86f, -half * 0.8f, y + half * 0.62f, -half, y - half * 0.05f, -half * 0.72f, y - half * 0.7f)
            : Shape.Smooth(0, y - half * 0.92f, half * 0.66f, y - half * 0.8f, half * 1.05f, y - half * 0.12f, half * 0.98f, y + half * 0.5f, half * 0.4f, y + half * 0.86f, 0, y + half * 0.6f,
                -half * 0.4f, y + half * 0.86f, -half * 0.98f, y + half * 0.5f, -half * 1.05f, y - half * 0.12f, -half * 0.66f, y - half * 0.8f);
        brush.Form(trunk, beast.Coat, 1.2f);
        using (brush.Inside(trunk)) Coat();
        foreach (var side in (ReadOnlySpan<float>)[-1, 1]) Leg(side * (front ? 0.52f : 0.66f), side > 0 ? 0 : 0.5f, far: false);
        if (front)
        {
            Cloth();
            Neck();
        }
        else
        {
            // Two round haunches, and the tail that hangs between them.
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                var haunch = Shape.Smooth(side * half * 0.06f, y - half * 0.5f, side * half * 0.66f, y - half * 0.72f, side * half * 1.06f, y - half * 0.1f, side * half * 1.02f, y + half * 0.46f, side * half * 0.62f, y + half * 0.94f, side * half * 0.14f, y + half * 0.6f);
                brush.Form(haunch, beast.Coat, 1.2f);
                using (brush.Inside(haunch)) Coat();
            }

            Cloth();
            Hang();
        }

        void Neck()
        {
            if (tall)
            {
                var root = new Vector2(front ? half * 0.12f : half * 0.5f, y - half * 0.42f);
                brush.Form(Shape.Ribbon([root, Vector2.Lerp(root, head, 0.55f) + new Vector2(half * 0.16f, 0), head + new Vector2(0, beast.Head * 0.3f)], t => beast.Body * (0.78f - t * 0.26f)), beast.Coat, 1.1f);
                if (beast.Mane is { } hair)
                    for (var i = 0; i < 6; i++)
                    {
                        var at = Vector2.Lerp(head + new Vector2(0, -beast.Head * 0.9f), root, i / 5f);
                        brush.Form(Shape.Leaf(at, at + new Vector2((front ? -0.55f : 0.3f) * beast.Body + motion.Wave * 0.5f, beast.Body), beast.Body * 0.19f), hair.Shade(i % 2 * 0.14f), 0.8f, 0.3f);
                    }
            }
            else if (front && beast.Mane is { } ruff)
                for (var i = 0; i < 9; i++)
                    brush.Form(Shape.Leaf(head, head + Shape.Polar(10 + i * 20, beast.Head * 1.9f), beast.Head * 0.3f), ruff.Shade(i % 2 * 0.15f), 0.9f, 0.35f);

            BeastArt.HeadOf(brush, beast with { Head = beast.Head * (tall ? 0.95f : front ? 1.2f : 1.05f) }, head, turn: 0, motion, asleep: false, away: !front);
        }

        void Coat()
        {
            if (front) brush.Soft(Shape.Oval(0, y + half * 0.5f, half * 0.5f, half * 0.5f), beast.Belly.Fade(0.85f), half * 0.14f);
            else if (beast.Antlers) brush.Soft(Shape.Oval(0, y + half * 0.1f, half * 0.42f, half * 0.55f), beast.Belly, half * 0.1f);
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                if (beast.Stripes is { } stripe)
                    for (var i = 0; i < 4; i++)
                        brush.Flat(Shape.Leaf(new(side * half * 1.15f, y - half * (0.5f - i * 0.34f)), new(side * half * 0.36f, y - half * (0.42f - i * 0.34f)), half * 0.075f), stripe);
                if (beast.Antlers)
                    foreach (var (x, down) in (ReadOnlySpan<(float, float)>)[(0.62f, -0.2f), (0.8f, 0.12f), (0.56f, 0.3f), (0.86f, -0.34f)])
                        brush.Oval(side * half * x, y + half * down, 0.9f, 0.8f, beast.Belly);
            }
        }

        // The saddle cloth hangs down on both sides, with a girth in front and a crupper behind.
        void Cloth()
        {
            if (beast.Saddle is not { } cloth) return;
            var hang = y + half * (front ? 0.12f : -0.06f);
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                brush.Form(Shape.Smooth(side * half * 0.42f, y - half, side * half * 0.86f, y - half * 0.82f, side * half * 1.14f, y - half * 0.2f, side * half * 1.1f, hang, side * half * 0.8f, hang + 1,
                    side * half * 0.66f, y - half * 0.5f), cloth, 1, 0.4f);
                brush.Stroke(Shape.Line(side * half * 1.12f, hang - 0.4f, side * half * 0.8f, hang + 0.4f, side * half * 0.66f, y - half * 0.5f), Palette.Gold, 0.9f);
            }

            if (front)
            {
                brush.Stroke(Shape.Line(-half * 0.86f, y - half * 0.1f, 0, y + half * 0.3f, half * 0.86f, y - half * 0.1f), cloth.Shade(0.25f), 1.5f);
                for (var i = -1; i <= 1; i++) brush.Form(Shape.Oval(i * half * 0.4f, y + half * (0.26f - MathF.Abs(i) * 0.14f), 1.2f, 1.3f), Palette.Gold, 1.2f, 0.3f);
            }
        }

        // It hangs far enough down to show under the rider's coat.
        void Hang()
        {
            var root = new Vector2(0, y - half * 0.2f);
            if (beast.Tail == Tail.Short)
            {
                BeastArt.TailOf(brush, beast, new(0, y + half * 0.08f), motion, away: true);
                return;
            }

            var (strands, thick, low) = beast.Tail switch { Tail.Hair => (6, 1.5f, -3f), Tail.Bushy => (1, 4.4f, -6f), _ => (1, 1.7f, -6f) };
            var color = beast.Tail == Tail.Hair ? beast.Mane ?? beast.Coat : beast.Coat.Light(0.08f);
            for (var i = 0; i < strands; i++)
            {
                var spread = (i - (strands - 1) / 2f) * 0.9f;
                Vector2 middle = new(spread * 1.2f + motion.Wave * 1.2f, y + half * 0.75f), tip = new(spread * 0.6f + motion.Wave * 2.4f + (strands == 1 ? 3 : 0), low - MathF.Abs(spread));
                brush.Form(Shape.Ribbon([root, new(spread * 0.9f, y + half * 0.2f), middle, tip], t => thick * (beast.Tail == Tail.Bushy ? 0.35f + 0.8f * MathF.Sin(t * 2.7f) : 1 - t * 0.5f)), color.Shade(i % 3 * 0.09f), 0.9f, 0.35f);
                if (beast.Stripes is { } stripe)
                    for (var ring = 1; ring < 4; ring++) brush.Form(Shape.Oval(Vector2.Lerp(middle, tip, ring / 3.4f).X, Vector2.Lerp(middle, tip, ring / 3.4f).Y, thick * 0.85f, 0.7f), stripe, 0.3f, 0.1f);
            }
        }

        void Leg(float at, float phase, bool far)
        {
            float turn = (motion.Step + phase) * MathF.Tau, raise = motion.Walking ? MathF.Max(0, MathF.Sin(turn)) * leg * 0.28f : 0, thick = beast.Body * (beast.Hooves ? 0.3f : 0.38f);
            var coat = far ? beast.Coat.Shade(0.32f) : beast.Coat;
            var foot = new Vector2(at * half, (far ? -2.4f : 0) - raise);
            Vector2 hip = new(at * half, y + half * 0.3f), knee = Vector2.Lerp(hip, foot, 0.5f) + new Vector2(MathF.Sign(at) * 0.5f, 0);
            brush.Form(Shape.Join(Shape.Limb(hip, thick * 1.8f, knee, thick), Shape.Limb(knee, thick, foot - new Vector2(0, 1.6f), thick * 0.86f)), coat, 1);
            if (beast.Stripes is { } stripe && !far)
                for (var i = 0; i < 3; i++)
                    brush.Flat(Shape.Leaf(new(hip.X + MathF.Sign(at) * thick * 1.75f, hip.Y + i * 3), new(hip.X - MathF.Sign(at) * thick * 0.3f, hip.Y + i * 3 + 0.6f), 0.62f), stripe);
            BeastArt.Foot(brush, beast, foot, thick, coat, along: true);
        }
    }
}
