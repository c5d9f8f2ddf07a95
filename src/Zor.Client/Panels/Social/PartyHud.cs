/*
 * Hands presses on the party's display to a caller through Take methods, and tells from the
 * party's list whether the player can follow.
 */
namespace Zor.Client;

/// <summary>The party's members at the edge of the screen.</summary>
public sealed class PartyHud
{
    Request<bool> _header, _follow;
    Request<(string Name, PartyRank Rank, Rect Row)> _pressed;

    /// <summary>In a party, and not its leader.</summary>
    public static bool CanFollow(SocialState social, string myName)
    {
        // The first member with the player's own name decides; without one, as in an empty list,
        // the answer is false.
        foreach (var member in social.Party)
            if (member.Name == myName) return social.InParty && member.Rank != PartyRank.Leader;
        return false;
    }

    public bool TakeHeaderPressed() => _header.Take(out _);
    public bool TakeFollowPressed() => _follow.Take(out _);

    public bool TakePressed(out string name, out PartyRank rank, out Rect row)
    {
        var taken = _pressed.Take(out var pressed);
        (name, rank, row) = (pressed.Name ?? "", pressed.Rank, pressed.Row);
        return taken;
    }
}
