namespace Zor.Client;

/// <summary>
/// A button whose work can't be undone: the first press arms it, a second one within some seconds counts, but not the second half of a
/// double click.
/// </summary>
struct SecondPress
{
    const double Seconds = 4;

    uint _armed;
    double _from, _until;

    /// <param name="id">What the button would be used on; never 0.</param>
    public readonly bool Armed(uint id) => _armed == id && Clock.Unscaled < _until;

    /// <summary>The button was pressed; true when it shall do its work.</summary>
    public bool Press(uint id)
    {
        var (armed, now) = (Armed(id), Clock.Unscaled);
        if (armed && now < _from) return false;
        (_armed, _from, _until) = armed ? (0, 0, 0) : (id, now + ItemInfoPopup.DoubleClickSeconds, now + Seconds);
        return armed;
    }
}
