/*
 * Builds the rows for another player from how the two stand to each other, and gives back the
 * picked row as an action. Open and Keep both refill one shared buffer through List and hand it to
 * the context menu at once. An action travels as the integer id of its row and is cast back in
 * TakeAction. Some rows are left out by rank or relation, whereas another faction leaves a row in
 * place but gives it a reason.
 */
namespace Zor.Client;

public enum PlayerAction
{
    None, Whisper, InviteParty, InviteGuild, Duel, Trade, Befriend, Inspect, ApplyParty, PartyTogether, Block, Unblock,
}

/// <summary>The popup menu over another player. The client object opens it and turns the picked row into an intent.</summary>
public sealed class PlayerMenu : IPanel
{
    /// <summary>How the player and the other one stand to each other, which decides the rows.</summary>
    public readonly record struct Standing
    {
        public bool InGuild { get; init; }
        public GuildRank GuildRank { get; init; }
        public bool InParty { get; init; }
        public PartyRank PartyRank { get; init; }
        public bool TargetInGuild { get; init; }
        public bool IsFriend { get; init; }
        public bool IsBlocked { get; init; }
        public bool OtherFaction { get; init; }
    }

    const float EffectRowHeight = 28, Gap = 4;

    /// <summary>
    /// Shared by all instances; its content holds only until the next call of List.
    /// </summary>
    static readonly List<MenuItem> Buffer = [];

    readonly ContextMenu _menu = new(Loc.T("menu người chơi"));

    public string Name => _menu.Name;
    public bool Visible => _menu.Visible;
    public Rect Bounds => _menu.Bounds;
    public int EntityId { get; set; }
    public string PlayerName => _menu.Context;

    public void Open(int entityId, string name, Standing standing)
    {
        EntityId = entityId;
        // Fills the buffer that is passed to the menu below, so it must run first.
        List(standing);
        var plate = HudLayout.TargetPlate(HudLayout.Safe);
        // The menu starts 4 + 28 = 32 below the target plate, which leaves a row free between
        // them.
        _menu.Open(new Vector2(plate.X, plate.Bottom + Gap + EffectRowHeight), name, name, Buffer);
    }

    /// <summary>Called while the menu is open: the two may come to stand otherwise.</summary>
    public void Keep(Standing standing)
    {
        List(standing);
        _menu.Fill(Buffer);
    }

    static void List(Standing standing)
    {
        // An empty reason means not blocked. Inspect, Block and Unblock pass an empty one
        // themselves, so the faction doesn't touch them.
        var reason = standing.OtherFaction ? Loc.T("Khác phe") : "";
        Buffer.Clear();
        Add(PlayerAction.Inspect, "Xem thông tin", "");
        Add(PlayerAction.Whisper, "Nhắn riêng", reason);
        // Someone without a party gets this row whatever his rank; a member needs a rank that may
        // invite.
        if (!standing.InParty || PartyRules.CanInvite(standing.PartyRank)) Add(PlayerAction.PartyTogether, "Rủ / xin vào đội", reason);
        if (standing.InGuild && GuildRules.CanInvite(standing.GuildRank) && !standing.TargetInGuild) Add(PlayerAction.InviteGuild, "Mời vào bang", reason);
        Add(PlayerAction.Duel, "Khiêu chiến", reason);
        Add(PlayerAction.Trade, "Giao dịch", reason);
        // A blocked player can't be befriended from here until he is unblocked.
        if (!standing.IsFriend && !standing.IsBlocked) Add(PlayerAction.Befriend, "Kết bạn", reason);
        if (standing.IsBlocked) Add(PlayerAction.Unblock, "Bỏ chặn", "");
        else Add(PlayerAction.Block, "Chặn", "");

        static void Add(PlayerAction action, string label, string blocked) => Buffer.Add(new MenuItem((int)action, Loc.T(label), blocked));
    }

    public PlayerAction TakeAction(out string target) => (PlayerAction)_menu.TakeChoice(out target);

    public void Close()
    {
        EntityId = 0;
        _menu.Close();
    }

    public bool ContainsMouse(Vector2 mouse) => _menu.ContainsMouse(mouse);
    public void Draw() => _menu.Draw();
}
