namespace Zor.Client;

/// <summary>The party's members at the edge of the screen.</summary>
public sealed class PartyHud
{
    Request<bool> _header, _follow;
    Request<(string Name, PartyRank Rank, Rect Row)> _pressed;

    public bool TakeHeaderPressed() => _header.Take(out _);
    public bool TakeFollowPressed() => _follow.Take(out _);

    public bool TakePressed(out string name, out PartyRank rank, out Rect row)
    {
        var taken = _pressed.Take(out var pressed);
        (name, rank, row) = (pressed.Name ?? "", pressed.Rank, pressed.Row);
        return taken;
    }
}
