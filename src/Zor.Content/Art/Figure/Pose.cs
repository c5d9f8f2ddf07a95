/*
 * Works out where the joints of a figure are for an act, a view and a frame. Of picks a maker for
 * the act: standing, walking and sitting are computed from waves, while blows, shots and spells
 * are read from tables and go through Blow. The makers build on Body, which sets chest, hip and
 * head from rise and lean, and Of then stamps frame, act and striking on the result. Joint finds
 * elbows and knees for the painters. Poses are immutable values, and y grows downward, so heights
 * are negative.
 */
using System.Numerics;

namespace Zor.Content;

/// <summary>The four views of a figure in the order of the sheets. The left view is the right one mirrored.</summary>
enum View { Back, Front, Left, Right }

/// <summary>What a figure does, in the order of the sheets' rows.</summary>
enum Act { Stand, Walk, Turn, Slash, Sweep, RideStand, RideWalk, Stab, Shoot, Cast }

/// <summary>
/// Where the joints of a figure are in one frame, in base pixels from the point between its feet. In the side view the
/// figure looks to the right. The main hand holds the weapon; Blade is the weapon's direction in degrees, 90 pointing down.
/// </summary>
readonly record struct Pose(View View, Vector2 Chest, Vector2 Hip, Vector2 Head, Vector2 Main, Vector2 Off, Vector2 FootA, Vector2 FootB)
{
    public float Blade { get; init; }

    /// <summary>How far hair and cloth trail behind the movement, -1 to 1.</summary>
    public float Sway { get; init; }

    /// <summary>
    /// Set by Sitting alone. Frame, Act and Striking are filled in by Of, so a pose taken straight
    /// from one of the makers still has their defaults.
    /// </summary>
    public bool Riding { get; init; }
    public bool Striking { get; init; }
    public int Frame { get; init; }
    public Act Act { get; init; }

    /// <summary>
    /// Walking divides a full turn by this number, so its cycle closes for any value. The bounce in
    /// Sitting has its own fixed step, which fits six frames.
    /// </summary>
    public const int Stride = 6;

    static readonly float[] Breath = [0, 0.35f, 0.7f, 0.35f];

    /// <summary>
    /// The answer of 4 has to agree with the four rows in each table of moves and with the length
    /// of Breath.
    /// </summary>
    public static int Frames(Act act) => act is Act.Walk or Act.Turn or Act.RideWalk ? Stride : 4;

    /// <summary>Hold of a frame in ticks, less one.</summary>
    public static int Delay(Act act) => act is Act.Stand or Act.RideStand ? 3 : 1;

    /// <summary>
    /// Turn shares its poses with Walk, and an act without a case stands. Frames should stay below
    /// Frames(act): standing wraps around, but the table acts index by frame and throw beyond the
    /// last row.
    /// </summary>
    public static Pose Of(Act act, View view, int frame)
    {
        var pose = act switch
        {
            Act.Walk or Act.Turn => Walking(view, frame),
            Act.Slash or Act.Sweep => Slashing(view, frame),
            Act.Stab => Stabbing(view, frame),
            Act.Shoot => Shooting(view, frame),
            Act.Cast => Casting(view, frame),
            Act.RideStand or Act.RideWalk => Sitting(view, frame, act == Act.RideWalk),
            _ => Standing(view, frame),
        };
        return pose with { Frame = frame, Act = act, Striking = act is Act.Slash or Act.Sweep or Act.Stab or Act.Shoot or Act.Cast };
    }

    /// <summary>
    /// Rise lifts chest and head in full and the hip by half, so the trunk stretches: 0.7 puts them
    /// at -28.3, -36.5 and -17.35. Hands and feet are taken as given, so callers must add their own
    /// share of the rise to the hands. The head leans 1.35 times as far as the chest.
    /// </summary>
    static Pose Body(View view, float rise, float lean, Vector2 main, Vector2 off, Vector2 footA, Vector2 footB) => new(
        view, new Vector2(lean, -27.6f - rise), new Vector2(0, -17 - rise * 0.5f), new Vector2(lean * 1.35f + (view == View.Right ? 0.6f : 0), -35.8f - rise),
        main, off, footA, footB);

    static Pose Standing(View view, int frame)
    {
        // The hands follow with 0.6 or 0.7 of the breath. The main hand is at the left from the
        // front and at the right from behind, and the blade angles mirror each other about 90: 112
        // and 68.
        var rise = Breath[frame % 4];
        return view switch
        {
            View.Right => Body(view, rise, 0, new(4.4f, -17.2f - rise * 0.6f), new(-1.6f, -15.8f - rise * 0.6f), new(-1.9f, -0.6f), new(1.9f, 0)) with
            {
                Blade = 62,
                Sway = rise * 0.3f
            },
            View.Front => Body(view, rise, 0, new(-7.7f, -15.9f - rise * 0.7f), new(7.7f, -15.9f - rise * 0.7f), new(-2.7f, 0), new(2.7f, 0)) with
            {
                Blade = 112,
                Sway = rise * 0.3f
            },
            _ => Body(view, rise, 0, new(7.7f, -15.9f - rise * 0.7f), new(-7.7f, -15.9f - rise * 0.7f), new(2.7f, -0.4f), new(-2.7f, -0.4f)) with
            {
                Blade = 68,
                Sway = rise * 0.3f
            },
        };
    }

    static Pose Walking(View view, int frame)
    {
        // A full turn is one step of each leg. At frame 0 the feet are furthest apart and the rise
        // is -0.3; at frame 1 the sine is 0.87 and the rise about 0.48. Sway runs at twice the
        // pace, once for each step.
        float turn = frame * MathF.Tau / Stride, sin = MathF.Sin(turn), cos = MathF.Cos(turn);
        // The body is highest while one leg passes the other and lowest when both feet are spread on the ground.
        float rise = 0.9f * MathF.Abs(sin) - 0.3f, sway = MathF.Sin(turn * 2) * 0.5f;
        if (view == View.Right)
        {
            // A foot leaves the ground just while it travels forward: FootA goes from -3 to 3 over
            // frames 4 and 5, where the sine is negative. The main hand swings against FootA and
            // the off hand along with it.
            return Body(view, rise, 1.3f, new(3.6f - 4.2f * cos, -18.5f - 1.2f * MathF.Abs(cos)), new(-0.2f + 4.6f * cos, -18 - 1.2f * MathF.Abs(cos)),
                new(6 * cos, -3.6f * MathF.Max(0, -sin)), new(-6 * cos, -3.6f * MathF.Max(0, sin))) with
            { Blade = 48 - 12 * cos, Sway = 0.8f + sway * 0.4f };
        }

        // Side is where the main hand appears. Depth turns a step forward into a shift on the
        // canvas: down toward the viewer from the front, up and away from behind.
        float side = view == View.Front ? -1 : 1, depth = view == View.Front ? 1 : -1;
        // Lift, depth and a base of -0.4 add up. From the front at frame 0, FootA stands at 0.7
        // and FootB at -1.5.
        Vector2 Foot(float x, float s, float c) => new(x, -3.4f * MathF.Max(0, s) + depth * 1.1f * c - 0.4f);
        return Body(view, rise, 0.5f * sin * side, new(side * (7.5f - 0.7f * cos), -17 - 2 * cos * depth), new(-side * (7.5f + 0.7f * cos), -17 + 2 * cos * depth),
            Foot(side * 2.5f, -sin, cos), Foot(-side * 2.5f, sin, -cos)) with
        { Blade = 90 - side * 24 + 6 * cos, Sway = sway };
    }

    /// <summary>
    /// Each row is one frame: both hands, the blade in degrees, the lean and the length of the
    /// step. Rows run in order of time, so the side slash starts raised behind the head at -150 and
    /// ends low in front at 58. Casting has no table for the back view, which is mirrored from the
    /// front.
    /// </summary>
    static readonly (Vector2 Main, Vector2 Off, float Blade, float Lean, float Step)[]
        SlashSide =
        [
            (new(-5, -37), new(5, -25), -150, -1.6f, 0), (new(6, -40), new(2, -24), -72, 0.8f, 2),
            (new(13.5f, -27), new(-4, -22), 8, 3.2f, 4.4f), (new(10.5f, -17), new(-5, -20), 58, 2.6f, 4.4f),
        ],
        SlashFront =
        [
            (new(-9, -36), new(6, -23), -122, -0.9f, 0), (new(-6, -39), new(7, -21), -82, -0.2f, 0.6f),
            (new(3, -23), new(7.5f, -19), 82, 1, 1.6f), (new(6.5f, -16), new(8, -18), 38, 1.2f, 1.6f),
        ],
        SlashBack =
        [
            (new(9, -33), new(-6, -23), -48, 0.9f, 0), (new(6, -40), new(-7, -21), -84, 0.3f, 0.6f),
            (new(-4, -39), new(-7.5f, -19), -128, -0.9f, 1.6f), (new(-9, -30), new(-8, -18), -172, -1.2f, 1.6f),
        ],
        StabSide =
        [
            (new(-3, -25), new(7, -24), 2, -0.8f, 0), (new(13, -27), new(-1, -23), -4, 3, 4), (new(3, -23), new(13, -25), 4, 3.2f, 4.4f), (new(9, -25), new(6, -22), 6, 1.8f, 3),
        ],
        StabFront =
        [
            (new(-8, -25), new(7, -22), 100, -0.5f, 0), (new(-2, -17), new(8, -24), 94, 0.6f, 1.4f), (new(-8, -24), new(2, -17), 88, -0.6f, 1.6f), (new(-5, -19), new(5,
                -19), 92, 0, 1),
        ],
        StabBack =
        [
            (new(8, -24), new(-7, -22), -80, 0.5f, 0), (new(3, -35), new(-8, -24), -88, -0.5f, 1.4f), (new(8, -24), new(-3, -35), -92, 0.5f, 1.6f), (new(5, -31), new(-5,
                -31), -88, 0, 1),
        ],
        ShootSide =
        [
            (new(7, -27), new(11.5f, -27), 0, 0, 2), (new(2, -28), new(12, -27.5f), 0, -0.4f, 2.6f), (new(-2.5f, -28.5f), new(12, -28), 0, -0.9f, 3), (new(-5.5f, -30),
                new(12, -28), 0, -0.6f, 3),
        ],
        ShootFront =
        [
            (new(-2, -24), new(4, -24), 90, 0, 0.5f), (new(-5, -26), new(4.5f, -23.5f), 90, 0.3f, 0.8f), (new(-7.5f, -27.5f), new(4.5f, -23), 90, 0.5f, 1), (new(-9, -29),
                new(4.5f, -23), 90, 0.3f, 1),
        ],
        ShootBack =
        [
            (new(2, -28), new(-4, -30), -90, 0, 0.5f), (new(5, -28), new(-4.5f, -31), -90, -0.3f, 0.8f), (new(7.5f, -28), new(-4.5f, -31.5f), -90, -0.5f, 1), (new(9,
                -28.5f), new(-4.5f, -31.5f), -90, -0.3f, 1),
        ],
        CastSide =
        [
            (new(5, -26), new(2, -22), -72, -0.3f, 0), (new(7, -32), new(7, -25), -84, 0.2f, 0.8f), (new(8, -37), new(10, -29), -90, 0.7f, 1.4f), (new(8, -35), new(10.5f,
                -27), -88, 0.6f, 1.4f),
        ],
        CastFront =
        [
            (new(-8, -25), new(6, -22), -96, 0, 0), (new(-9, -31), new(8, -26), -94, -0.2f, 0.2f), (new(-9, -37), new(10, -31), -91, -0.4f, 0.4f), (new(-9, -35), new(10,
                -29), -92, -0.3f, 0.4f),
        ];

    static Pose Slashing(View view, int frame) => Blow(view, frame, view switch { View.Right => SlashSide, View.Front => SlashFront, _ => SlashBack });

    static Pose Stabbing(View view, int frame) => Blow(view, frame, view switch { View.Right => StabSide, View.Front => StabFront, _ => StabBack });

    static Pose Shooting(View view, int frame) => Blow(view, frame, view switch { View.Right => ShootSide, View.Front => ShootFront, _ => ShootBack });

    static Pose Casting(View view, int frame)
    {
        if (view != View.Back) return Blow(view, frame, view == View.Right ? CastSide : CastFront);
        // The mirror negates every x and the lean and flips the blade about the vertical, while
        // the step has no side and stays. In the third row the main hand goes from -9 to 9 and the
        // blade from -91 to -89.
        var (main, off, blade, lean, step) = CastFront[frame];
        return Blow(view, (new(-main.X, main.Y), new(-off.X, off.Y), -180 - blade, -lean, step));
    }

    static Pose Blow(View view, int frame, (Vector2, Vector2, float, float, float)[] moves) => Blow(view, moves[frame]);

    static Pose Blow(View view, (Vector2 Main, Vector2 Off, float Blade, float Lean, float Step) move)
    {
        // In the side view the front foot goes forward by the whole step and the rear one back by
        // half: a step of 4.4 puts them at 6.4 and -5.2. In the other views the step becomes a
        // shift in depth, 0.6 of it for the foot under the main hand and 0.3 the opposite way for
        // the other.
        float depth = view == View.Front ? 1 : -1, side = view == View.Front ? -1 : 1;
        var (a, b) = view == View.Right
            ? (new Vector2(-3 - move.Step * 0.5f, -0.6f), new Vector2(2 + move.Step, 0))
            : (new Vector2(side * 3.2f, depth * move.Step * 0.6f - 0.2f), new Vector2(-side * 3.2f, -depth * move.Step * 0.3f - 0.2f));
        // The rise is negative because a wide stance lowers the body: a step of 4.4 sinks the
        // chest by about 0.97. Cloth and hair follow the lean.
        return Body(view, -move.Step * 0.22f, move.Lean, move.Main, move.Off, a, b) with { Blade = move.Blade, Sway = move.Lean * 0.3f };
    }

    /// <summary>How far a rider sits above the ground compared with standing.</summary>
    public const float Saddle = 12;

    static Pose Sitting(View view, int frame, bool moving)
    {
        // A moving rider bounces twice in six frames, with zeros at frames 0 and 3. At rest he
        // breathes at half strength.
        var bounce = moving ? 0.8f * MathF.Abs(MathF.Sin(frame * MathF.PI / 3)) : Breath[frame % 4] * 0.5f;
        var y = -Saddle - bounce;
        // The joints are set as if on the ground and with no rise, since the bounce comes in
        // through the lift below and would otherwise count twice.
        var pose = view switch
        {
            View.Right => Body(view, 0, moving ? 1.2f : 0.2f, new(6.5f, -20), new(5, -19), new(2.5f, -6), new(3.6f, -5.4f)) with { Blade = 50 },
            View.Front => Body(view, 0, 0, new(-7.4f, -18.5f), new(4.5f, -18.5f), new(-6.6f, -7), new(6.6f, -7)) with { Blade = 112 },
            _ => Body(view, 0, 0, new(7.4f, -18.5f), new(-4.5f, -18.5f), new(6.6f, -7), new(-6.6f, -7)) with { Blade = 68 },
        };
        // One lift for all joints, feet included, moves the rider as a whole and leaves his limbs
        // unbent by the bounce. At frame 2 of RideStand it is -12.35, which takes the hip from -17
        // to -29.35.
        var lift = new Vector2(0, y);
        return pose with
        {
            Chest = pose.Chest + lift,
            Hip = pose.Hip + lift,
            Head = pose.Head + lift,
            Main = pose.Main + lift,
            Off = pose.Off + lift,
            FootA = pose.FootA + lift,
            FootB = pose.FootB + lift,
            Riding = true,
            Sway = moving ? 0.9f : 0.1f,
        };
    }

    /// <summary>The middle joint of an arm or a leg; bend says to which side it points.</summary>
    public static Vector2 Joint(Vector2 from, Vector2 to, float upper, float lower, float bend)
    {
        var along = to - from;
        // The upper limit keeps the limb slightly bent and treats a target out of reach as just
        // within it; the lower one keeps the division below from reaching zero. The two points
        // must still differ, because a zero vector has no direction to normalise.
        var length = Math.Clamp(along.Length(), 0.1f, upper + lower - 0.05f);
        along = Vector2.Normalize(along);
        // This is the law of cosines: near is how far along the line the joint lies, off how far
        // beside it. Two bones of 7.5 over a length of 12 give 6 and 4.5. The Max catches a
        // negative value under the root, which unequal bones can cause over a short length.
        var near = (upper * upper - lower * lower + length * length) / (2 * length);
        var off = MathF.Sqrt(MathF.Max(0, upper * upper - near * near));
        // For a limb that points straight down the perpendicular points left, so a bend of 1 puts
        // the joint to the left and -1 to the right.
        return from + along * near + new Vector2(-along.Y, along.X) * off * bend;
    }
}
