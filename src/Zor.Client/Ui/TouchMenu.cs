namespace Zor.Client;

public enum ActionMode { Hidden, Attack, Switch }

/// <summary>The row of side buttons and, on touch screens, the round action button.</summary>
public sealed class TouchMenu
{
    public static bool Wanted => TouchInput.Wanted;

    public ActionMode Mode { get; private set; }
    public bool AttackHeld { get; private set; }
    public bool RowHidden { get; set; }
    public bool FriendBadge { get; set; }
    public bool GuildBadge { get; set; }
}
