/*
 * Paints both legs of a pose, with a contact shadow beneath them if the figure stands on the
 * ground. Paint settles which leg lies behind the other, and Leg builds trousers and boot along
 * hip, knee and ankle. Pose supplies the hip and the feet; the ankle and knee are worked out here,
 * and other painters can ask for the knee too.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>Trousers and boots, over the soft shadow that ties the figure to the ground.</summary>
static class LegArt
{
    public static void Paint(Brush brush, Pose pose, SKColor trousers, SKColor boots, bool grounded = true)
    {
        if (grounded && !pose.Riding) brush.Contact((pose.FootA.X + pose.FootB.X) * 0.3f, 0.2f, 10.5f, 3.6f);
        if (pose.View == View.Right)
        {
            // FootA belongs to the far leg in the side view, so it is painted first, darker and
            // with its hip set back a little.
            Leg(brush, pose, pose.FootA, trousers.Shade(0.22f), boots.Shade(0.22f), -0.3f);
            Leg(brush, pose, pose.FootB, trousers, boots, 0.3f);
            return;
        }
        // The foot that stands nearer to the viewer is painted last.
        var aFirst = pose.FootA.Y <= pose.FootB.Y;
        Leg(brush, pose, aFirst ? pose.FootA : pose.FootB, trousers, boots, 0);
        Leg(brush, pose, aFirst ? pose.FootB : pose.FootA, trousers, boots, 0);
    }

    static Vector2 Ankle(Pose pose, Vector2 foot) => foot - new Vector2(pose.View == View.Right ? 0.8f : 0, 2.2f);

    /// <summary>
    /// From the side the knee is solved from two bones of 7.5, and the bend of -1 points it
    /// forward, to the right. Otherwise it is the midpoint of hip and ankle, pushed outward by 0.3,
    /// or by 2 when astride. The hip offset of 2 has to match the one in Leg.
    /// </summary>
    public static Vector2 Knee(Pose pose, Vector2 foot) => pose.View == View.Right
        ? Pose.Joint(pose.Hip, Ankle(pose, foot), 7.5f, 7.5f, -1)
        : Vector2.Lerp(pose.Hip + new Vector2(MathF.Sign(foot.X) * 2, 0), Ankle(pose, foot), 0.5f) + new Vector2(MathF.Sign(foot.X) * (pose.Riding ? 2 : 0.3f), 0);

    static void Leg(Brush brush, Pose pose, Vector2 foot, SKColor trousers, SKColor boots, float hipShift)
    {
        var side = pose.View == View.Right;
        var hip = pose.Hip + new Vector2(side ? hipShift : MathF.Sign(foot.X) * 2, 0);
        Vector2 ankle = Ankle(pose, foot), knee = Knee(pose, foot);
        // Thigh and shin are joined into one outline, so that no rim crosses the knee.
        brush.Form(Shape.Join(Shape.Limb(hip, 2.6f, knee, 2.3f), Shape.Limb(knee, 2.3f, ankle, 1.7f)), trousers, 0.9f);
        // The boot begins 35 percent of the way from knee to ankle and is painted over the
        // trousers, with a light cuff at its upper edge.
        var shaft = Vector2.Lerp(knee, ankle, 0.35f);
        var sole = side
            ? Shape.Smooth(foot.X - 2.5f, foot.Y - 2.8f, foot.X + 0.6f, foot.Y - 2.9f, foot.X + 3.4f, foot.Y - 1.5f, foot.X + 3.6f, foot.Y - 0.1f, foot.X - 2.4f, foot.Y)
            : Shape.Smooth(foot.X - 1.8f, foot.Y - 2.8f, foot.X + 1.8f, foot.Y - 2.8f, foot.X + 2.2f, foot.Y - 0.4f, foot.X, foot.Y + 0.5f, foot.X - 2.2f, foot.Y - 0.4f);
        brush.Form(Shape.Join(Shape.Limb(shaft, 2.15f, ankle, 1.8f), sole), boots);
        brush.Stroke(shaft + new Vector2(-1.8f, 0.2f), shaft + new Vector2(1.8f, 0.2f), boots.Light(0.4f), 0.6f);
    }
}
