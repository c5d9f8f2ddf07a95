/*
 * Steers the joystick by one finger, or by the pointer while there are no touches. TickJoystick
 * picks the source each frame, and TickJoystickTouches remembers the finger's id from its first
 * touch until it ends or is gone. Either way JoystickClaims decides whether a new press belongs to
 * the joystick or to the world beneath it.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    const int NoFinger = -1;

    /// <summary>So near to its home, the joystick is meant and not what lies under the finger.</summary>
    const float SureRadii = 1.4f;

    int _joystickFinger = NoFinger;
    readonly Joystick _joystick = new();

    void TickJoystick()
    {
        if (!TouchMenu.Wanted) return;
        Joystick.Radius = HudLayout.JoystickRadius;
        // A remembered finger leads here even when no touches are left, or its loss would go
        // unnoticed and the joystick stay pushed.
        if (Device.Touches.Count > 0 || _joystickFinger != NoFinger)
        {
            TickJoystickTouches();
            return;
        }

        var point = HudPaint.Mouse;
        if (ZorInput.PointerDown && JoystickClaims(point) && !PointerOverPanel) _joystick.Begin(point.X, point.Y);
        else if (_joystick.Active && ZorInput.PointerHeld) _joystick.Move(point.X, point.Y);
        else if (_joystick.Active) _joystick.End();
    }

    void TickJoystickTouches()
    {
        var used = false;
        foreach (var touch in Device.Touches)
        {
            var point = UiScale.ToGuiPoint(touch.Position);
            if (touch.Id == _joystickFinger)
            {
                // Leaves used false, so the joystick is released after the loop; another finger
                // can take it from the next frame on.
                if (touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled) continue;
                _joystick.Move(point.X, point.Y);
                used = true;
            }
            else if (_joystickFinger == NoFinger && touch.Phase == TouchPhase.Began && touch.Id != _mobileBar?.BusyPointer
                && JoystickClaims(point) && !ImguiOwnsPoint(point) && !CanvasRoot.IsOver(touch.Id))
            {
                _joystickFinger = touch.Id;
                _joystick.Begin(point.X, point.Y);
                used = true;
            }
        }

        if (used || _joystickFinger == NoFinger) return;
        _joystickFinger = NoFinger;
        if (_joystick.Active) _joystick.End();
    }

    bool JoystickClaims(Vector2 point)
    {
        var home = HudLayout.JoystickRing(HudLayout.Safe).Center;
        if (!Joystick.Captures(home.X, home.Y, point.X, point.Y)) return false;
        // With a radius of 50, a press up to 70 from the home is claimed whatever lies there;
        // farther out something hit wins.
        return Vector2.Distance(home, point) <= SureRadii * Joystick.Radius || !HitsSomethingAt(point);
    }

    /// <summary>Somebody or something of the world is under a GUI point.</summary>
    bool HitsSomethingAt(Vector2 point)
    {
        if (_world == null || _camera == null) return false;
        // The character's own nameplate does not count as a hit here.
        if ((NameplateAt(point, out var named, out _) && named != MyEntityId) || _npcs.LabelAt(point) != null) return true;
        var pixels = point * UiScale.Factor;
        // GUI points count down from the top, screen points up from the bottom: at height 1080 and
        // factor 2, a GUI Y of 100 becomes 880.
        var screen = new Vector2(pixels.X, Screen.Height - pixels.Y);
        return SpriteAt(screen, 0, out _) != null || _npcs.BodyAt(_camera, screen, 0, out _) != null;
    }
}
