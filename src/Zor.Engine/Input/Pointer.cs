using System.Numerics;

namespace Zor.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Cancelled }

/// <summary>One finger; the position has its origin at the bottom left of the screen.</summary>
public readonly record struct Touch(int Id, Vector2 Position, TouchPhase Phase);

/// <summary>Polled keyboard, mouse and touch state of this frame; positions in pixels from the bottom left.</summary>
public static class Device
{
    /// <summary>Went down in this frame; held keys don't repeat.</summary>
    public static bool KeyDown(Key key) => throw new NotImplementedException();
    public static bool KeyHeld(Key key) => throw new NotImplementedException();
    public static Vector2 Pointer => throw new NotImplementedException();
    public static bool ButtonDown(int button) => throw new NotImplementedException();
    public static bool ButtonHeld(int button) => throw new NotImplementedException();
    public static bool ButtonUp(int button) => throw new NotImplementedException();
    public static float Wheel => throw new NotImplementedException();
    public static IReadOnlyList<Touch> Touches => throw new NotImplementedException();
    /// <summary>Composition by input methods; on only while a text field has the focus.</summary>
    public static bool Composition { get; set; }
    public static string CompositionText => throw new NotImplementedException();
}
