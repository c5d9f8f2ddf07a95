/*
 * Turns the position of one finger into a direction and a strength. Begin fixes the centre and
 * makes the first Move; each later Move works out knob, direction and magnitude together from the
 * distance to that centre. End clears the push, but centre and knob keep their last values.
 */
namespace Zor.Client;

/// <summary>The floating thumbstick of touch screens: a press near its ring puts its centre where the finger landed.</summary>
public sealed class Joystick
{
    /// <summary>The part of the radius that moves nothing.</summary>
    public const float DeadZone = 0.15f;
    const float CaptureRoom = 106;

    public static float Radius { get; set; } = 64;

    public static float CaptureRadius => Radius + CaptureRoom;

    public bool Active { get; private set; }
    public float CentreX { get; private set; }
    public float CentreY { get; private set; }
    public float KnobX { get; private set; }
    public float KnobY { get; private set; }

    /// <summary>A unit vector, y down; zero inside the dead zone.</summary>
    public float DirectionX { get; private set; }
    public float DirectionY { get; private set; }
    public float Magnitude { get; private set; }

    public bool Pushing => Active && Magnitude > 0;
    public float OffsetX => KnobX - CentreX;
    public float OffsetY => KnobY - CentreY;

    public static bool Captures(float homeX, float homeY, float x, float y) =>
        (x - homeX) * (x - homeX) + (y - homeY) * (y - homeY) <= CaptureRadius * CaptureRadius;

    public void Begin(float x, float y)
    {
        (CentreX, CentreY, Active) = (x, y, true);
        Move(x, y);
    }

    public void Move(float x, float y)
    {
        if (!Active) return;
        var push = new Vector2(x - CentreX, y - CentreY);
        var length = push.Length();
        if (length > Radius)
        {
            // The knob stays on the ring: at radius 64 a finger 128 away has its push halved, and
            // the strength is 1.
            push *= Radius / length;
            length = Radius;
        }

        (KnobX, KnobY) = (CentreX + push.X, CentreY + push.Y);
        var strength = length / Radius;
        // A press starts with length 0, which counts as still, so the division by length below is
        // skipped.
        var still = strength < DeadZone;
        (DirectionX, DirectionY) = still ? (0, 0) : (push.X / length, push.Y / length);
        // Strength grows from 0 at the dead zone's edge without a jump: 0.575 gives 0.5, and 1
        // gives 1.
        Magnitude = still ? 0 : (strength - DeadZone) / (1 - DeadZone);
    }

    public void End()
    {
        Active = false;
        (DirectionX, DirectionY, Magnitude) = (0, 0, 0);
    }
}
