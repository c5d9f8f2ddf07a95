namespace Zor.Client;

/// <summary>A button whose work can't be undone: the first press arms it, a second one within some seconds counts.</summary>
struct SecondPress
{
    const double Seconds = 4;

    uint _armed;
    double _until;

    /// <param name="id">What the button would be used on; never 0.</param>
    public readonly bool Armed(uint id) => _armed == id && Clock.RealTime < _until;

    /// <summary>The button was pressed; true when it shall do its work.</summary>
    public bool Press(uint id)
    {
        var second = Armed(id);
        (_armed, _until) = second ? (0, 0) : (id, Clock.RealTime + Seconds);
        return second;
    }
}
