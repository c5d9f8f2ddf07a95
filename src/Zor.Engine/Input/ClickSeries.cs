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

    /// <summary>The first finger arrives once more as the mouse, and that one only knows whole pixels.</summary>
    const float SamePlace = 2;

    /// <summary>When the last press was made, and when it was handed out: in slow frames some have to wait.</summary>
    static double _lastPressAt = double.NegativeInfinity, _handedAt = double.NegativeInfinity;
    static double _lastDeedAt = double.NegativeInfinity;
    /// <summary>The last press may have come as early as this.</summary>
    static double _earliestAt;
    /// <summary>Of the last press and of the series' first, in pixels from the top left.</summary>
    static Vector2 _place, _firstPlace;
    static int _button;
    /// <summary>How many presses the series has had.</summary>
    static int _count;
    /// <summary>Where the control lies that the first press has hit; empty for the ground and the like.</summary>
    static Rect _control;
    /// <summary>What of the GUI was there when the player began to click: he can't mean anything else yet.</summary>
    static readonly HashSet<int> Known = [];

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

    /// <summary>The same for a control. One that was there already, beside what the first press has hit, begins a series of its own.</summary>
    /// <param name="control">Its place in pixels from the top left.</param>
    public static bool Take(int what, Rect control, bool known = true)
    {
        if (known && GoesOn && Owner != 0 && Owner != what && !_control.Contains(_place) && !control.Contains(_firstPlace)) Begin();
        if (Owner == 0) _control = control;
        return Take(what);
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

    /// <summary>The mouse or a finger went down there, in pixels from the bottom left.</summary>
    /// <param name="earliest">It came between then and <paramref name="latest"/>: after a long frame it was meant for the picture before.</param>
    internal static void Press(Vector2 screen, double earliest, double latest, int button = 0)
    {
        var (before, pause) = (_place, earliest - _lastPressAt);
        _place = screen with { Y = Screen.Height - screen.Y };
        if (_handedAt == Clock.Unscaled && Vector2.Distance(_place, before) < SamePlace) return;
        if (button == _button && pause <= PauseSeconds && Vector2.Distance(_place, before) <= Reach * Screen.Height) _count++;
        else
        {
            Known.Clear();
            Begin();
        }

        (_earliestAt, _lastPressAt, _handedAt, _button) = (earliest, latest, Clock.Unscaled, button);
    }

    /// <summary>The last press is the first of a new series.</summary>
    internal static void Begin()
    {
        (_count, Owner, _control, _firstPlace) = (1, 0, default, _place);
        Gui.ForgetLeft();
        Keyboard.TurnAway();
    }

    /// <summary>What the first click has closed lay there: nothing below it was to be seen.</summary>
    internal static void Hid(Rect area) => _control = area;

    /// <summary>Each part of the GUI tells, in a press, that it is there.</summary>
    internal static void Note(int id)
    {
        if (_count == 1) Known.Add(id);
    }

    internal static bool Knows(int id) => Known.Contains(id);

    internal static void Forget()
    {
        _lastPressAt = _handedAt = _lastDeedAt = double.NegativeInfinity;
        _count = 0;
    }
}
