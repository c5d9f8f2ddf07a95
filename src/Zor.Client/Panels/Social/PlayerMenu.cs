/*
 * Keeps whether the menu is shown and for which entity, and hands the picked action with its
 * target's name to the caller of TakeAction.
 */
namespace Zor.Client;

public enum PlayerAction
{
    None, Whisper, InviteParty, InviteGuild, Duel, Trade, Befriend, Inspect, ApplyParty, PartyTogether, Block, Unblock,
}

/// <summary>The popup menu over another player.</summary>
public sealed class PlayerMenu : IPanel
{
    Request<(PlayerAction Action, string Target)> _picked;

    public string Name => "player menu";
    public bool Visible { get; private set; }
    public int EntityId { get; private set; }

    public PlayerAction TakeAction(out string target)
    {
        var taken = _picked.Take(out var picked);
        target = picked.Target ?? "";
        // None tells that nothing was picked; target is never null, even then.
        return taken ? picked.Action : PlayerAction.None;
    }

    public void Close() => (Visible, EntityId) = (false, 0);
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
