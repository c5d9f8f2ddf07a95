/*
 * Draws the clothes of one posed figure in layers, where later shapes cover earlier ones. Paint
 * picks the order of arms, cape, skirt and torso from the view; Skirt then adds tassets, and Torso
 * adds breastplate and belt. Shapes hang from the joints in Pose, with Y growing downward and the
 * figure facing right in the side view, while Pose.Sway moves the loose ends. Attire decides what
 * appears: Cut sets the build, Rank brings capes, pauldrons and ornaments, and Finery adds fur,
 * scarf or wings. No state is kept between calls.
 */
using System.Numerics;
using SkiaSharp;

namespace Zor.Content;

/// <summary>Clothes on the body: coat, sleeves, belt, armour pieces. They follow the pose, and hang and swing with it.</summary>
static class RobeArt
{
    /// <summary>
    /// Lengths of the upper arm and the forearm. Arm gives both to Pose.Joint to find the elbow,
    /// then keeps the hand within Lower of it; Stump ties its knot at 0.95 of Upper, about 5.4
    /// below the shoulder.
    /// </summary>
    const float Upper = 5.7f, Lower = 5.9f;

    public static void Paint(Brush brush, Pose pose, Attire attire, bool woman)
    {
        // Painted before all else, so the body covers it. A colour with zero alpha, as a default
        // SKColor has, means no ribbon.
        if (attire.Ribbon.Alpha > 0) Ribbon(brush, pose, attire.Ribbon);
        switch (pose.View)
        {
            // The far arm comes first and the near one last, with the body between them. Arm works
            // out its own bend in this view, whatever is passed.
            case View.Right:
                Arm(brush, pose, attire, pose.Main, new(1.1f, 0.7f), 1, far: true);
                Cape(brush, pose, attire);
                Skirt(brush, pose, attire, woman);
                Torso(brush, pose, attire, woman);
                Arm(brush, pose, attire, pose.Off, new(-0.9f, 0.9f), 1, far: false);
                break;
            // Seen from the front, the cape lies under everything and both arms on top. Main
            // stands at negative X here and at positive X from behind, because the figure has
            // turned round; the bend goes with the side of the picture, -1 on the right and 1 on
            // the left.
            case View.Front:
                Cape(brush, pose, attire);
                Skirt(brush, pose, attire, woman);
                Torso(brush, pose, attire, woman);
                Arm(brush, pose, attire, pose.Off, new(Shoulder(woman), 1), -1, far: false);
                Arm(brush, pose, attire, pose.Main, new(-Shoulder(woman), 1), 1, far: false);
                break;
            // From behind the layers turn over: arms beneath the torso, cape above both.
            default:
                Arm(brush, pose, attire, pose.Off, new(-Shoulder(woman), 1), 1, far: false);
                Arm(brush, pose, attire, pose.Main, new(Shoulder(woman), 1), -1, far: false);
                Skirt(brush, pose, attire, woman);
                Torso(brush, pose, attire, woman);
                Cape(brush, pose, attire);
                break;
        }

        // Fur and scarf must come after the switch, since they cover the collar and the top of the
        // cape in whichever view was painted.
        if (attire.Finery == Finery.Fur) Fur(brush, pose, woman);
        if (attire.Finery == Finery.Scarf) Scarf(brush, pose, attire, woman);
    }

    static void Fur(Brush brush, Pose pose, bool woman)
    {
        // Half the width of the collar: 5.1 + 0.7 = 5.8 for a man from front or back, but 3.6 from
        // the side. A lump sits half that far to either side of the chest, and 0.6 higher unless
        // seen from the front.
        var half = pose.View == View.Right ? 3.6f : Shoulder(woman) + 0.7f;
        foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            brush.Form(Shape.Lump(pose.Chest.X + side * half * 0.5f, pose.Chest.Y - 0.2f + (pose.View == View.Front ? 0 : -0.6f), half * 0.62f, 1.9f, 0.12f, 5, 9), Palette.White, 1, 0.35f);
    }

    /// <summary>A cloth against the sand, wound about the neck; its end flies behind.</summary>
    static void Scarf(Brush brush, Pose pose, Attire attire, bool woman)
    {
        var half = pose.View == View.Right ? 3.4f : Shoulder(woman) * 0.85f;
        // The tail flies left in the side view, which is behind a figure that faces right. Front
        // and back take opposite signs, so it stays on the same shoulder of the wearer when the
        // figure turns.
        float back = pose.View == View.Front ? 1 : -1, sway = pose.Sway * 2.4f;
        var root = pose.Chest + new Vector2(back * half * 0.6f, 0);
        // The tail goes first so that the loop about the neck, painted next, hides its root.
        brush.Form(Shape.Ribbon([root, root + new Vector2(back * 3.4f, 3.6f - sway), root + new Vector2(back * (5.6f + sway), 6), root + new Vector2(back * (7.5f + sway), 10 - sway)],
            t => 1.7f - t * 0.5f), attire.Trim.Shade(0.1f), 0.9f, 0.35f);
        brush.Form(Shape.Smooth(pose.Chest.X - half, pose.Chest.Y - 1.2f, pose.Chest.X, pose.Chest.Y - 2.2f, pose.Chest.X + half, pose.Chest.Y - 1.2f,
            pose.Chest.X + half * 0.8f, pose.Chest.Y + 1.6f, pose.Chest.X, pose.Chest.Y + 2.8f, pose.Chest.X - half * 0.8f, pose.Chest.Y + 1.6f), attire.Trim, 1, 0.35f);
    }

    /// <summary>Feathers that stand off the shoulder.</summary>
    static void Wing(Brush brush, Vector2 shoulder, float side)
    {
        for (var i = 0; i < 4; i++)
        {
            // The four feathers fan upward from -18 to -69 degrees and shorten from 9.4 to 5.5.
            // Only the tip is mirrored by side, before the shoulder is added, so the root stays in
            // place.
            var tip = Shape.Polar(-18 - i * 17, 9.4f - i * 1.3f);
            brush.Form(Shape.Leaf(shoulder, shoulder + tip with { X = tip.X * side }, 1.25f, side * 0.8f), i % 2 == 0 ? Palette.White : Palette.Ice, 0.8f, 0.3f);
        }
    }

    /// <summary>A long scarf that no hand holds: it rises behind the shoulders, arches over the head and trails off.</summary>
    static void Ribbon(Brush brush, Pose pose, SKColor color)
    {
        var sway = pose.Sway * 2;
        // Points are offsets from the chest. Sway enters only at the loose ends, twice as strongly
        // at the last point of the side view, so the arch over the head keeps still.
        ReadOnlySpan<(float X, float Y)> course = pose.View == View.Right
            ? [(8, 7), (10, -1), (9, -11), (3, -20), (-6, -21), (-13, -14), (-15, -3), (-19 - sway, 6), (-25 - sway * 2, 9)]
            : [(-21 - sway, 11), (-15 - sway, 8), (-14, -1), (-13, -12), (-8, -20), (0, -23), (8, -20), (13, -12), (14, -1), (15 + sway, 8), (21 + sway, 11)];
        var spine = new Vector2[course.Length];
        for (var i = 0; i < spine.Length; i++) spine[i] = pose.Chest + new Vector2(course[i].X, course[i].Y);
        brush.Soft(Shape.Ribbon(spine, _ => 2.6f), color.Light(0.3f).Fade(0.5f), 1.6f);
        // The squared sine makes the band seem to twist: it is 0.9 wide at t = 0, 1/3, 2/3 and 1,
        // and swells to 2.1 halfway between.
        brush.Form(Shape.Ribbon(spine, t => 0.9f + 1.2f * MathF.Sin(t * MathF.PI * 3) * MathF.Sin(t * MathF.PI * 3)), color, 0.7f, 0.35f);
    }

    static float Shoulder(bool woman) => woman ? 4.5f : 5.1f;

    /// <summary>
    /// How far the skirt falls below the hip. A cut not named here, such as the tunic, gets 8.4.
    /// </summary>
    static float Length(Attire attire) => attire.Cut switch { Cut.Robe => 13.6f, Cut.Plate => 10.5f, Cut.Jacket => 7, _ => 8.4f };

    static void Skirt(Brush brush, Pose pose, Attire attire, bool woman)
    {
        var hip = pose.Hip;
        float length = Length(attire), sway = pose.Sway, flare = attire.Cut == Cut.Robe ? 2.8f : 1.6f;
        // The hem follows the feet at 55 percent of their distance from X = 0: feet at -4 and 6
        // give -2.2 and 3.3. These are positions in the figure's own space, not offsets from the
        // hip.
        float left = MathF.Min(pose.FootA.X, pose.FootB.X) * 0.55f, right = MathF.Max(pose.FootA.X, pose.FootB.X) * 0.55f;
        var waist = pose.View == View.Right ? 3.3f : woman ? 3.7f : 4.2f;
        // A rider's feet no longer guide the hem, so fixed edges replace them and the cloth keeps
        // 62 percent of its length; a robe falls 13.6 * 0.62, about 8.4.
        if (pose.Riding)
            (length, left, right) = (length * 0.62f, pose.View == View.Right ? -2 : -5, pose.View == View.Right ? 6 : 5);
        // A lifted knee pushes the cloth forward.
        var knee = pose.View == View.Right && !pose.Riding ? MathF.Max(LegArt.Knee(pose, pose.FootA).X, LegArt.Knee(pose, pose.FootB).X) + 1.9f : 0;
        // A foremost knee at X = 6 gives knee = 7.9, so the front of the hem reaches at least 5.3.
        // Outside the walking side view knee is 0 and this only keeps right from falling below
        // -2.6.
        right = MathF.Max(right, knee - 2.6f);
        // In the side view the cloth swings against the sway. The left edge takes the whole drag
        // and the right edge half, so the trailing side moves more than the front.
        float low = hip.Y + length, drag = pose.View == View.Right ? -sway * 1.7f : sway * 0.9f;
        // The outline starts 3.5 above the hip, higher than the lower edge of the torso at 1.6
        // above it, so the two overlap and no gap opens at the waist. When the knee passes the
        // waist, the front bulge drops from 1 to 6 below the hip, to where the knee pushes.
        var skirt = Shape.Smooth(hip.X - waist, hip.Y - 3.5f, hip.X - waist - 0.7f, hip.Y + 1, left - flare - 1.4f + drag, low - 0.6f, left - flare - 1 + drag, low,
            (left + right) / 2 + drag * 0.6f, low + 1.1f, right + flare + 1 + drag * 0.5f, low, right + flare + 1.4f + drag * 0.5f, low - 0.6f,
                MathF.Max(hip.X + waist + 0.7f, knee), hip.Y + (knee > waist ? 6 : 1), hip.X + waist, hip.Y - 3.5f);
        brush.Form(skirt, attire.Main);
        // Folds, hem and front panel all run past the edge of the skirt and count on this clip to
        // end them at the outline.
        using (brush.Inside(skirt))
        {
            // Folds fall from the belt and open toward the hem.
            for (var i = -2; i <= 2; i++)
            {
                // Each fold starts at a share of the waist and ends at the same share of the hem.
                // The outermost, i = 2, lands 40 percent of the hem's width from its middle.
                float x = hip.X + i * waist * 0.42f, to = (left + right) / 2 + i * (right - left + 2 * flare + 2) * 0.2f + drag * 0.8f;
                brush.Stroke(Shape.Line(x, hip.Y - 1, (x + to) / 2, hip.Y + length * 0.5f, to, low + 1), attire.Main.Shade(0.42f).Fade(0.5f), 0.55f);
            }

            // A robe has a border at any rank, other cuts from rank 1. Fur replaces it with a
            // white band twice as broad.
            if (attire.Rank > 0 || attire.Cut == Cut.Robe)
                brush.Stroke(Shape.Line(left - flare - 3 + drag, low - 1.2f, (left + right) / 2 + drag * 0.6f, low - 0.1f, right + flare + 3 + drag * 0.5f, low - 1.2f),
                    attire.Finery == Finery.Fur ? Palette.White : attire.Trim, attire.Finery == Finery.Fur ? 2.6f : 1.3f);
            if (pose.View == View.Front)
            {
                brush.Flat(Shape.Polygon(hip.X - 0.9f, hip.Y - 2, hip.X + 1.1f, hip.Y - 2, hip.X + 1.9f + drag, low + 2, hip.X - 1.9f + drag, low + 2), attire.Under);
                brush.Stroke(Shape.Line(hip.X - 0.9f, hip.Y - 2, hip.X - 1.9f + drag, low + 2), attire.Trim.Shade(0.15f), 0.55f);
                brush.Stroke(Shape.Line(hip.X + 1.1f, hip.Y - 2, hip.X + 1.9f + drag, low + 2), attire.Trim.Shade(0.15f), 0.55f);
            }
        }

        // The plates come after the clip has ended, because they may stand out beyond the cloth.
        if (attire.Cut == Cut.Plate) Tassets(brush, pose, attire, waist);
    }

    /// <summary>Rows of small plates that hang over the thighs.</summary>
    static void Tassets(Brush brush, Pose pose, Attire attire, float waist)
    {
        // Whole-number division: ranks 0 and 1 give two rows, rank 2 and above three.
        int rows = 2 + Math.Min(1, attire.Rank / 2), columns = pose.View == View.Right ? 3 : 4;
        var width = (waist * 2 + 1.6f) / columns;
        // From the lowest row up, so each row laps over the one beneath. Rows are 2.1 apart and
        // plates 2.6 high, which leaves 0.5 covered.
        for (var row = rows - 1; row >= 0; row--)
        {
            for (var column = 0; column < columns; column++)
            {
                // Columns are centred on the hip, and every row spreads 9 percent wider than the
                // top one for each step down, following the flare of the skirt.
                var middle = (column - (columns - 1) / 2f) * width * (1 + row * 0.09f);
                if (pose.View == View.Front && MathF.Abs(middle) < width * 0.3f) continue;
                brush.Form(Shape.Box(pose.Hip.X + middle - width * 0.48f, pose.Hip.Y - 1.4f + row * 2.1f, width * 0.96f, 2.6f, 0.7f), attire.Metal, 0.9f, 0.25f);
            }
        }
    }

    static void Torso(Brush brush, Pose pose, Attire attire, bool woman)
    {
        // From here on hip means the belt line, 2.2 above the joint. Belt receives this moved
        // point and must not raise it again.
        Vector2 chest = pose.Chest, hip = pose.Hip with { Y = pose.Hip.Y - 2.2f };
        var side = pose.View == View.Right;
        float top = side ? 3.3f : Shoulder(woman) + 0.5f, waist = side ? 3.1f : woman ? 3.4f : 4.1f;
        var body = Shape.Smooth(chest.X - top, chest.Y + 0.6f, chest.X - top * 0.55f, chest.Y - 1.6f, chest.X + top * 0.55f, chest.Y - 1.6f, chest.X + top, chest.Y + 0.6f,
            chest.X + top * 0.93f + (side && woman ? 0.9f : 0), chest.Y + 3.6f, hip.X + waist, hip.Y - 1, hip.X + waist, hip.Y + 0.6f, hip.X - waist, hip.Y + 0.6f,
                hip.X - waist, hip.Y - 1, chest.X - top * 0.93f, chest.Y + 3.6f);
        brush.Form(body, attire.Main);
        using (brush.Inside(body))
        {
            if (pose.View == View.Front)
            {
                // The collar crosses left over right and shows the white shirt beneath.
                brush.Flat(Shape.Polygon(chest.X - 2.2f, chest.Y - 2.2f, chest.X + 2.2f, chest.Y - 2.2f, chest.X + 0.3f, chest.Y + 3.4f), attire.Under.Light(0.35f));
                // The darker stroke is 1.9 wide and the trim over it 1.2, which leaves a shadow of
                // 0.35 along either side of the band.
                brush.Stroke(new(chest.X + 2.4f, chest.Y - 2.2f), new(chest.X - 1.9f, hip.Y), attire.Trim.Shade(0.4f), 1.9f);
                brush.Stroke(new(chest.X + 2.4f, chest.Y - 2.2f), new(chest.X - 1.9f, hip.Y), attire.Trim, 1.2f);
                brush.Stroke(new(chest.X - 2.5f, chest.Y - 2.2f), new(chest.X + 0.2f, chest.Y + 3), attire.Trim, 1.2f);
                if (woman)
                    brush.Soft(Shape.Line(chest.X - 3.6f, chest.Y + 4, chest.X, chest.Y + 4.9f, chest.X + 3.6f, chest.Y + 4), attire.Main.Shade(0.5f).Fade(0.6f), 0.4f, 0.9f);
            }
            else if (side)
                brush.Stroke(Shape.Line(chest.X + 1.2f, chest.Y - 2.2f, chest.X + 2.9f, chest.Y + 1.2f, hip.X + 2.6f, hip.Y), attire.Trim, 1.2f);
            else
                brush.Stroke(Shape.Line(chest.X - 2.6f, chest.Y - 1.2f, chest.X, chest.Y - 0.2f, chest.X + 2.6f, chest.Y - 1.2f), attire.Trim, 1.1f);
        }

        // The belt comes last, as it covers the seam between torso and skirt and the lower tip of
        // the breastplate where they meet.
        if (attire.Cut == Cut.Plate) Breastplate(brush, pose, attire, top);
        Belt(brush, pose, attire, hip, waist);
    }

    static void Breastplate(Brush brush, Pose pose, Attire attire, float top)
    {
        var chest = pose.Chest;
        // The plate is narrower than the chest it lies on, 5.6 * 0.82 or about 4.6 to either side
        // for a man from the front, so cloth shows around it.
        var width = top * 0.82f;
        var plate = Shape.Smooth(chest.X - width, chest.Y + 0.4f, chest.X - width * 0.4f, chest.Y + 1.2f, chest.X + width * 0.4f, chest.Y + 1.2f, chest.X + width, chest.Y + 0.4f,
            chest.X + width * 0.94f, chest.Y + 4.8f, chest.X, chest.Y + 6.9f, chest.X - width * 0.94f, chest.Y + 4.8f);
        brush.Form(plate, attire.Metal, 1.1f, 0.3f);
        if (pose.View == View.Front)
        {
            brush.Form(Shape.Oval(chest.X, chest.Y + 3.6f, 1.5f, 1.5f), attire.Rank > 1 ? attire.Trim : Palette.Bronze, 1, 0.25f);
            brush.Dot(chest.X - 0.4f, chest.Y + 3.2f, 0.4f, SKColors.White.Fade(0.8f));
        }
        else
            brush.Stroke(Shape.Line(chest.X, chest.Y + 1.2f, chest.X, chest.Y + 6.2f), attire.Metal.Shade(0.45f), 0.4f);
    }

    static void Belt(Brush brush, Pose pose, Attire attire, Vector2 hip, float waist)
    {
        brush.Form(Shape.Box(hip.X - waist - 0.4f, hip.Y - 1.1f, waist * 2 + 0.8f, 2.3f, 0.7f), attire.Trim.Shade(0.12f), 0.8f, 0.3f);
        float x = pose.View == View.Right ? hip.X + 1.6f : hip.X + 1.4f, drag = pose.View == View.Right ? -pose.Sway * 2 : pose.Sway;
        // The knot and the hanging end are tied in front, so from behind only the band is left.
        if (pose.View == View.Back) return;
        brush.Form(Shape.Leaf(new(x, hip.Y + 0.6f), new(x + 0.6f + drag, hip.Y + 7.6f), 0.75f), attire.Trim, 0.6f, 0.25f);
        brush.Form(Shape.Oval(x, hip.Y, 1.1f, 1), attire.Rank > 2 ? Palette.Jade : attire.Trim.Light(0.2f), 0.9f, 0.25f);
    }

    static void Cape(Brush brush, Pose pose, Attire attire)
    {
        // A cape needs rank 4, or rank 3 with a robe.
        if (attire.Rank < 4 && !(attire.Rank == 3 && attire.Cut == Cut.Robe)) return;
        var chest = pose.Chest;
        // On foot the hem stays at a fixed height near the ground, whatever the chest does; on a
        // mount it is measured from the chest instead, so it rises with the rider.
        float low = pose.Riding ? chest.Y + 15 : -5.5f, sway = pose.Sway;
        var cape = pose.View switch
        {
            View.Right => Shape.Smooth(chest.X + 0.5f, chest.Y - 1, chest.X - 3.2f, chest.Y, chest.X - 6.2f - sway * 2, chest.Y + 11, chest.X - 8 - sway * 4.5f, low,
                chest.X - 2.5f - sway * 2, low + 1.2f, chest.X - 0.5f, chest.Y + 9),
            _ => Shape.Smooth(chest.X - 4.4f, chest.Y - 0.8f, chest.X, chest.Y - 1.4f, chest.X + 4.4f, chest.Y - 0.8f, chest.X + 7.2f + sway, low - 6,
                chest.X + 7.8f + sway * 2, low, chest.X + sway * 2, low + 1.4f, chest.X - 7.8f + sway * 2, low, chest.X - 7.2f + sway, low - 6),
        };
        brush.Form(cape, attire.Trim.Shade(0.1f));
        // The clip lasts to the end of the method and cuts the folds, which run 1 below the hem.
        using var _ = brush.Inside(cape);
        for (var i = -2; i <= 2; i++)
            brush.Stroke(Shape.Line(chest.X + i * 1.3f, chest.Y + 2, chest.X + i * 2.9f + sway * (pose.View == View.Right ? -3 : 1.5f) - (pose.View == View.Right ? 4 : 0),
                low + 1), attire.Trim.Shade(0.5f).Fade(0.5f), 0.6f);
    }

    /// <summary>
    /// Paints hand, sleeve and shoulder piece from the shoulder outward. The caller must pass
    /// pose.Off unchanged, because the empty sleeve is recognised by comparing the hand with it.
    /// </summary>
    static void Arm(Brush brush, Pose pose, Attire attire, Vector2 hand, Vector2 shoulderOffset, float bend, bool far)
    {
        var shoulder = pose.Chest + shoulderOffset;
        if (attire.EmptySleeve && hand == pose.Off)
        {
            Stump(brush, attire, shoulder, MathF.Sign(shoulderOffset.X));
            return;
        }

        // In the side view the arm bends fully when it strikes or the hand is more than 1 ahead of
        // the shoulder, and a little less when it hangs or swings back.
        if (pose.View == View.Right) bend = hand.X > shoulder.X + 1 || pose.Striking ? 1 : 0.8f;
        var elbow = Pose.Joint(shoulder, hand, Upper, Lower, bend);
        var reach = hand - elbow;
        // Pulls the hand in when the pose sets it out of reach: 8 from the elbow becomes 5.9 in
        // the same direction, and a nearer hand stays where it is.
        hand = elbow + Vector2.Normalize(reach) * MathF.Min(reach.Length(), Lower);
        var cloth = far ? attire.Main.Shade(0.2f) : attire.Main;
        var wide = attire.Cut == Cut.Robe;
        var cuff = wide ? 2.3f : attire.Cut == Cut.Tunic ? 1.9f : 1.6f;
        var wrist = Vector2.Lerp(elbow, hand, 0.82f);

        // The hand precedes the sleeve so that the cuff, which ends at 82 percent of the forearm,
        // overlaps it.
        brush.Form(Shape.Oval(hand.X, hand.Y, 1.5f, 1.45f), attire.Skin, 0.8f, 0.35f);
        if (wide)
        {
            // A scholar's sleeve hangs open below the wrist and swings after the arm.
            var hang = new Vector2(-pose.Sway * (pose.View == View.Right ? 1.6f : 0.4f), 1);
            brush.Form(Shape.Smooth([elbow - new Vector2(0, 1.2f), wrist - new Vector2(0, cuff * 0.7f), wrist + hang * 1.5f + new Vector2(0.8f, 0), wrist + hang * 5.4f,
                elbow + hang * 3.8f, elbow + hang * 1.6f]), cloth.Shade(0.05f));
            brush.Stroke(Shape.Line(wrist.X, wrist.Y - cuff * 0.5f, wrist.X + hang.X * 1.5f + 0.7f, wrist.Y + 1.6f, wrist.X + hang.X * 5, wrist.Y + 5), attire.Trim, 0.95f);
        }

        var sleeve = Shape.Join(Shape.Limb(shoulder, 2.45f, elbow, 2), Shape.Limb(elbow, 2, wrist, cuff));
        brush.Form(sleeve, cloth);
        // Plate and jacket get a bracer over the forearm, the tunic a line of trim across the
        // cuff; the robe already has its border on the hanging sleeve.
        if (attire.Cut is Cut.Plate or Cut.Jacket)
            brush.Form(Shape.Limb(Vector2.Lerp(elbow, hand, 0.3f), 1.95f, wrist, 1.75f), attire.Cut == Cut.Plate ? attire.Metal : attire.Trim.Shade(0.3f), 0.9f, 0.3f);
        else if (!wide)
            brush.Stroke(wrist + Side(elbow, hand) * cuff * 0.8f, wrist - Side(elbow, hand) * cuff * 0.8f, attire.Trim, 0.9f);
        // In the side view the feathers point back, and only the near arm carries them, so they
        // are not painted twice.
        if (attire.Finery == Finery.Wings && !far) Wing(brush, shoulder, pose.View == View.Right ? -1 : MathF.Sign(shoulderOffset.X));
        if (attire.Cut == Cut.Plate || attire.Rank >= 3)
            Pauldron(brush, attire, shoulder, pose.View == View.Right ? 0 : shoulderOffset.X);
    }

    /// <summary>A sleeve that ends in a knot above the elbow.</summary>
    static void Stump(Brush brush, Attire attire, Vector2 shoulder, float side)
    {
        var knot = shoulder + new Vector2(side * 1.7f, Upper * 0.95f);
        foreach (var end in (ReadOnlySpan<Vector2>)[new(-1.6f, 4.2f), new(1.9f, 3.6f)])
            brush.Form(Shape.Leaf(knot, knot + end, 1.1f), attire.Main.Shade(0.1f), 0.8f, 0.3f);
        brush.Form(Shape.Limb(shoulder, 2.45f, knot, 1.3f), attire.Main);
        brush.Form(Shape.Oval(knot.X, knot.Y, 1.6f, 1.2f), attire.Trim, 0.9f, 0.3f);
    }

    static SKColor Pad(Attire attire) => attire.Cut == Cut.Plate ? attire.Metal : attire.Trim;

    static void Pauldron(Brush brush, Attire attire, Vector2 shoulder, float side)
    {
        // Seen from the side the caller passes 0, whose sign is 0, so the piece sits squarely on
        // the shoulder; otherwise it moves 0.7 outward. Size grows from 2.5 at rank 0 to 3.14 at
        // rank 4.
        float out1 = MathF.Sign(side) * 0.7f, size = 2.5f + attire.Rank * 0.16f;
        brush.Form(Shape.Smooth(shoulder.X + out1 - size, shoulder.Y + 1.8f, shoulder.X + out1 - size * 0.7f, shoulder.Y - 1.5f, shoulder.X + out1, shoulder.Y - 2.4f,
            shoulder.X + out1 + size * 0.7f, shoulder.Y - 1.5f, shoulder.X + out1 + size, shoulder.Y + 1.8f, shoulder.X + out1, shoulder.Y + 2.7f), Pad(attire), 1.1f, 0.35f);
        if (attire.Rank >= 2)
            brush.Stroke(Shape.Line(shoulder.X + out1 - size * 0.8f, shoulder.Y + 1.1f, shoulder.X + out1, shoulder.Y + 1.8f, shoulder.X + out1 + size * 0.8f,
                shoulder.Y + 1.1f), Palette.Amber, 0.5f);
    }

    /// <summary>
    /// Unit vector square to the line between two points, which must differ: a forearm along (1, 0)
    /// gives (0, 1).
    /// </summary>
    static Vector2 Side(Vector2 from, Vector2 to)
    {
        var along = Vector2.Normalize(to - from);
        return new Vector2(-along.Y, along.X);
    }
}
