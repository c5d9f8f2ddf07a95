using System.Numerics;

namespace Zor.Engine;

/// <summary>
/// Quick clicks on one spot belong together, and what the first one hit owns them all: when that has gone or become something else, the
/// later ones press neither what has taken its place nor the world behind it.
/// </summary>
public static class ClickSeries
{
    /// <summary>The second click of a double click comes within this time.</summary>
    public const double PauseSeconds = 0.35;

    /// <summary>Part of the screen's height that the pointer may stray between two clicks.</summary>
    const float Reach = 1 / 30f;

    /// <summary>When the last press was made, and when it was handed out: in slow frames some have to wait.</summary>
    static double _lastPressAt = double.NegativeInfinity, _handedAt = double.NegativeInfinity;
    static double _lastDeedAt = double.NegativeInfinity;
    /// <summary>The last press may have come as early as this.</summary>
    static double _earliestAt;
    static Vector2 _place;
    /// <summary>How many presses the series has had.</summary>
    static int _count;

    /// <summary>Whom the first press has hit; 0 = nobody yet.</summary>
    public static int Owner { get; private set; }

    static bool IsOver => Clock.Unscaled - _handedAt > PauseSeconds;

    /// <summary>The last press is the second or a later one of quick clicks.</summary>
    public static bool GoesOn => _count > 1 && !IsOver;

    /// <summary>It is the second half of a double click; a third one begins a new pair.</summary>
    public static bool IsDouble => GoesOn && _count % 2 == 0;

    /// <summary>Whoever a press would hit asks first. False = the press belongs to something else, and must do nothing.</summary>
    /// <param name="what">Tells it, and what it does, from all else; never 0.</param>
    public static bool Take(int what)
    {
        if (IsOver) return true;
        if (Owner == 0) Owner = what;
        return _count < 2 || Owner == what;
    }

    /// <summary>
    /// For a click that does something nobody means twice: false for the second half of a double click. Who goes on clicking does it
    /// again, but no faster than one could mean it.
    /// </summary>
    public static bool TakeDeed()
    {
        if (_count > 1 && _earliestAt - _lastDeedAt <= PauseSeconds) return false;
        _lastDeedAt = _lastPressAt;
        return true;
    }

    /// <summary>The mouse or a finger went down there.</summary>
    /// <param name="earliest">It came between then and <paramref name="latest"/>: after a long frame it was meant for the picture before.</param>
    internal static void Press(Vector2 screen, double earliest, double latest)
    {
        // The first finger arrives once more as the mouse.
        if (_handedAt == Clock.Unscaled && _place == screen) return;
        _count = earliest - _lastPressAt <= PauseSeconds && Vector2.Distance(screen, _place) <= Reach * Screen.Height ? _count + 1 : 1;
        if (_count == 1)
        {
            Owner = 0;
            Gui.ForgetLeft();
        }

        (_earliestAt, _lastPressAt, _handedAt, _place) = (earliest, latest, Clock.Unscaled, screen);
    }

    internal static void Forget()
    {
        _lastPressAt = _handedAt = _lastDeedAt = double.NegativeInfinity;
        _count = 0;
    }
}
