/*
 * Runs a trade between two players from invitation to exchange. Invite leaves an invitation with
 * the other player, and Accept turns it into one Trade object that both players point to. Act then
 * leads each intent through offer, lock and confirmation, and SendState shows both sides the
 * result. Any alteration goes through Altered, which takes back locks and confirmations, so Finish
 * only runs on offers that both have confirmed as they stand. Finish, leaving, death and distance
 * all end in Close, which clears the trade for both.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// Two players exchange items and gold. What the partner sees is what he gets: both agree to offers that are locked, what opens
/// or alters one opens both, and the exchange itself happens whole or not at all.
/// </summary>
sealed class TradeFeature(GameWorld world) : Feature(world)
{
    /// <summary>
    /// Act hands back the reason for a refusal, and the answer is sent here. A locked bag gets a
    /// second packet that asks the player to open it.
    /// </summary>
    public override void Register(Handlers on) => on.On<TradeIntentPacket>((player, intent) =>
    {
        var refusal = Act(player, intent, out var subject);
        if (refusal == TradeRejection.BagLocked) player.SendLockRequired();
        if (refusal != TradeRejection.None)
            player.Send(new TradeRejectedPacket { Reason = refusal, Subject = subject });
    });

    /// <summary>Whoever comes back in the middle of a trade finds it as it stands.</summary>
    public override void Enter(Player player)
    {
        if (player.Trade is { } trade) SendState(trade);
    }

    public override void Leave(Player player) => Close(player, TradeCloseReason.PartnerGone);

    public override void Killed(Entity victim, Entity? killer)
    {
        if (victim is Player player) Close(player, TradeCloseReason.Cancelled);
    }

    public override void Tick(double now)
    {
        // Close clears Trade on both players, so the partner is passed over when the loop comes to
        // him and the trade isn't closed twice.
        foreach (var player in World.Players)
            if (player.Trade is { } trade
                && (trade.Other(player).Zone != player.Zone
                    || player.DistanceTo(trade.Other(player)) > TradeRules.Range * TradeRules.KeepRangeFactor))
                Close(player, TradeCloseReason.PartnerGone);
    }

    /// <summary>
    /// Other windows are open during a trade. What was moved in the bag is still offered from its new place. What was altered,
    /// spent or given away is shown anew or taken out, and then both have to lock and agree again.
    /// </summary>
    public void CountBag(Player player)
    {
        if (player.Trade is not { } trade) return;
        var side = trade.Of(player);
        // Gold spent since the offer lowers it: with 500 offered and 300 left, 300 stay on offer
        // and the trade counts as altered.
        var (offer, gold) = (new List<OfferedItem>(), Math.Min(side.Gold, player.Data.Gold));
        var (moved, altered) = (false, gold != side.Gold);
        foreach (var offered in side.Items)
        {
            // Both the old offer and the part already rebuilt count as taken, so a replacement
            // can't be a stack that stands for another entry. SlotOf gives -1 when nothing fits,
            // and the steps below need the bag to answer null to that.
            var slot = SlotOf(offered, player.Bag, [.. side.Items, .. offer]);
            var item = player.Bag[slot];
            moved |= slot != offered.Slot;
            // The comparison is with the copy made when the piece was offered, not with the live
            // item, which may have changed in place. A missing item counts as altered too.
            altered |= item?.LooksLike(offered.Shown) != true;
            if (item == null) continue;
            if (World.Content.Tradeable(item)) offer.Add(new OfferedItem(slot, item, offered.Quantity));
            else player.Send(new TradeRejectedPacket { Reason = TradeRejection.ItemBound });
        }

        if (!moved && !altered) return;
        (side.Items, side.Gold) = (offer, gold);
        // A piece that has only changed its place leaves locks and confirmations alone; the new
        // slot is still stored, because TakeFrom goes by slot.
        if (altered) Altered(trade, player);
        SendState(trade);
    }

    /// <summary>Sorting may have joined a stack with another of its kind, but no stack is offered twice.</summary>
    static int SlotOf(OfferedItem offered, ItemBag bag, List<OfferedItem> taken)
    {
        // The offered stack itself comes first, if it still holds enough. Otherwise any stack will
        // do that joins with the shown piece, is large enough and isn't taken.
        var slot = Array.IndexOf(bag.Slots, offered.Item);
        return slot >= 0 && offered.Item.Quantity >= offered.Quantity
            ? slot
            : Array.FindIndex(bag.Slots, item => item != null && item.StacksWith(offered.Shown)
                && item.Quantity >= offered.Quantity && !taken.Exists(other => other.Item == item));
    }

    /// <summary>
    /// Invitations are dealt with first, as they need no trade; the actions after them need one. In
    /// the second switch, break leads to SendState for both, while a return skips it.
    /// </summary>
    TradeRejection Act(Player player, TradeIntentPacket intent, out string subject)
    {
        subject = intent.TargetName;
        switch (intent.Action)
        {
            case TradeAction.Invite:
                return Invite(player, intent.TargetName);
            case TradeAction.Accept:
                return Accept(player, intent.TargetName);
            case TradeAction.Decline:
                var inviter = player.TradeInvitations.Take(intent.TargetName, World.Now);
                inviter?.Send(new TradeRejectedPacket { Reason = TradeRejection.Declined, Subject = player.Name });
                return inviter == null ? TradeRejection.NoInvite : TradeRejection.None;
        }

        if (player.Trade is not { } trade) return TradeRejection.NotTrading;
        var side = trade.Of(player);
        switch (intent.Action)
        {
            case TradeAction.Cancel:
                Close(player, TradeCloseReason.Cancelled);
                return TradeRejection.None;
            // The guarded cases have to stand before the plain ones of the same action. Cancel and
            // Unlock aren't listed here, so a player with a locked bag can still get out of a
            // trade or open it.
            case TradeAction.SetOffer or TradeAction.Lock or TradeAction.Confirm when player.BagLocked:
                return TradeRejection.BagLocked;
            case TradeAction.SetOffer when side.Locked:
                return TradeRejection.Locked;
            case TradeAction.SetOffer:
                if (Offer(player, intent, side) is var refusal and not TradeRejection.None) return refusal;
                break;
            case TradeAction.Lock:
                // Reopen clears Locked but not Decided, so Altered can still tell that this player
                // had made up his mind.
                side.Locked = side.Decided = true;
                break;
            case TradeAction.Unlock:
                trade.Reopen();
                break;
            case TradeAction.Confirm when !trade.BothLocked:
                return TradeRejection.NotLocked;
            case TradeAction.Confirm:
                // The mark is set before the bags are counted. If either count finds an
                // alteration, Reopen clears both confirmations, and the check below fails even
                // when the partner had confirmed before.
                side.Confirmed = true;
                CountBag(trade.First.Player);
                CountBag(trade.Second.Player);
                if (trade.BothConfirmed)
                {
                    // Finish closes the trade and tells both players, so no state is sent
                    // afterwards.
                    Finish(trade);
                    return TradeRejection.None;
                }

                break;
        }

        SendState(trade);
        return TradeRejection.None;
    }

    TradeRejection Invite(Player player, string name)
    {
        if (World.PlayerNamed(name) is not { IsAway: false } other) return TradeRejection.TargetNotFound;
        // The first reason that applies is the one reported. Hindrance looks only at the inviter's
        // bag lock; that of the invited player is checked when he accepts.
        var refusal = other == player ? TradeRejection.TargetIsSelf
            : other.Data.Faction != player.Data.Faction ? TradeRejection.OtherFaction
            : player.VipLevel < VipPerks.TradeLevel ? TradeRejection.VipTooLow
            : other.VipLevel < VipPerks.TradeLevel ? TradeRejection.TargetVipTooLow
            : Hindrance(player, other) is var hindrance and not TradeRejection.None ? hindrance
            : other.Data.Blocked.Contains(player.Name) ? TradeRejection.Blocked
            : World.Now < player.NextTradeInviteAt ? TradeRejection.TooFrequent
            : TradeRejection.None;
        if (refusal != TradeRejection.None) return refusal;
        // Only an invitation that goes out starts the waiting time; a refused attempt costs
        // nothing.
        player.NextTradeInviteAt = World.Now + TradeRules.InviteCooldownSeconds;
        Ask(other, player);
        return TradeRejection.None;
    }

    void Ask(Player player, Player inviter)
    {
        player.TradeInvitations.Add(inviter.Name, inviter, World.Now + TradeRules.InviteSeconds);
        player.Send(new TradeInvitePacket { FromName = inviter.Name });
    }

    /// <summary>What keeps two players from trading at this moment.</summary>
    static TradeRejection Hindrance(Player player, Player other) =>
        !player.Alive || !other.Alive ? TradeRejection.Dead
        : player.Trade != null ? TradeRejection.Busy
        : other.Trade != null ? TradeRejection.TargetBusy
        : other.Zone != player.Zone || player.DistanceTo(other) > TradeRules.Range ? TradeRejection.TooFar
        : player.BagLocked ? TradeRejection.BagLocked
        : TradeRejection.None;

    TradeRejection Accept(Player player, string from)
    {
        if (player.TradeInvitations.Take(from, World.Now) is not { Cell: >= 0 } inviter) return TradeRejection.NoInvite;
        // Checked anew, because since the invitation either player may have died, walked off or
        // begun another trade.
        var hindrance = Hindrance(player, inviter);
        // He opens the bag and accepts again.
        if (hindrance == TradeRejection.BagLocked) Ask(player, inviter);
        if (hindrance != TradeRejection.None) return hindrance;
        // The inviter becomes First and the one who accepts becomes Second.
        var trade = new Trade(new TradeSide(inviter), new TradeSide(player));
        player.Trade = inviter.Trade = trade;
        SendState(trade);
        return TradeRejection.None;
    }

    /// <summary>
    /// An offer replaces the previous one as a whole. Everything is checked before anything is
    /// stored, so a refusal leaves the old offer standing.
    /// </summary>
    TradeRejection Offer(Player player, TradeIntentPacket intent, TradeSide side)
    {
        if (intent.Gold is < 0 or > TradeRules.MaxGold) return TradeRejection.TooMuchGold;
        if (intent.Gold > player.Data.Gold) return TradeRejection.NotEnoughGold;
        if (intent.Slots.Length > TradeRules.MaxItems) return TradeRejection.TooManyItems;
        var offer = new List<OfferedItem>();
        foreach (var (i, slot) in intent.Slots.Index())
        {
            // A quantity of 0, or none sent, means the whole stack. For two stacks of 30 and the
            // quantities [10], 10 of the first and all 30 of the second are offered.
            var quantity = i < intent.Quantities.Length ? intent.Quantities[i] : 0;
            // A slot named twice is refused as well, or the same stack would be promised two
            // times.
            if (player.Bag[slot] is not { } item || quantity > item.Quantity || offer.Exists(entry => entry.Slot == slot))
                return TradeRejection.ItemMissing;
            if (!World.Content.Tradeable(item)) return TradeRejection.ItemBound;
            offer.Add(new OfferedItem(slot, item, quantity == 0 ? item.Quantity : quantity));
        }

        (side.Items, side.Gold) = (offer, intent.Gold);
        Altered(player.Trade!, player);
        return TradeRejection.None;
    }

    /// <summary>Both have to lock and agree again, and the partner learns why, if he had already made up his mind.</summary>
    static void Altered(Trade trade, Player player)
    {
        trade.Reopen();
        // The partner is told once for each time he locks: Decided is cleared here and only set
        // again by his next lock.
        var partner = trade.Of(trade.Other(player));
        if (partner.Decided) ChatFeature.Tell(partner.Player, $"{player.Name} đã đổi đồ hoặc vàng đưa ra. Xem lại rồi hãy khoá.");
        partner.Decided = false;
    }

    void Finish(Trade trade)
    {
        var (a, b) = (trade.First, trade.Second);
        // Both sides are taken out before anything is put in, so room freed by what a player gives
        // away can hold what he gets. The attempt on one bag lies inside the attempt on the other,
        // so that a failure on either side fails both.
        var done = a.Player.Bag.Attempt(() => b.Player.Bag.Attempt(() =>
        {
            var (fromA, fromB) = (TakeFrom(a), TakeFrom(b));
            return a.Player.Bag.TryAdd(fromB) && b.Player.Bag.TryAdd(fromA);
        }));
        if (done)
        {
            // Gold moves only after the items have, and as the difference: if a gives 500 and b
            // gives 200, a earns -300 and b earns 300. CountBag has just limited both amounts to
            // what the players own.
            a.Player.Earn(b.Gold - a.Gold);
            b.Player.Earn(a.Gold - b.Gold);
        }

        Close(a.Player, done ? TradeCloseReason.Completed : TradeCloseReason.Failed, done ? TradeRejection.None : TradeRejection.BagFull);
    }

    /// <summary>
    /// The slots have to be current, which the CountBag calls right before Finish see to. The list
    /// is filled at once, so the items have left the bag when this returns.
    /// </summary>
    static List<ItemStack> TakeFrom(TradeSide side) =>
        [.. side.Items.Select(entry => side.Player.Bag.Take(entry.Slot, entry.Quantity)!)];

    /// <summary>
    /// Without a trade nothing happens, so it may be called again for a player whose trade is
    /// already closed. One call serves both sides.
    /// </summary>
    static void Close(Player player, TradeCloseReason reason, TradeRejection detail = TradeRejection.None)
    {
        if (player.Trade is not { } trade) return;
        foreach (var side in new[] { trade.First, trade.Second })
        {
            side.Player.Trade = null;
            side.Player.BagChanged = true;
            side.Player.Send(new TradeClosedPacket
            {
                Reason = reason,
                Detail = detail,
                PartnerName = trade.Other(side.Player).Name,
            });
        }
    }

    void SendState(Trade trade)
    {
        // Each player gets the same trade from his own side, with mine and theirs swapped.
        foreach (var (mine, theirs) in new[] { (trade.First, trade.Second), (trade.Second, trade.First) })
            mine.Player.Send(new TradeStatePacket
            {
                PartnerName = theirs.Player.Name,
                Flags = (mine.Locked ? TradeFlags.MyLocked : 0) | (mine.Confirmed ? TradeFlags.MyConfirmed : 0)
                    | (theirs.Locked ? TradeFlags.TheirLocked : 0) | (theirs.Confirmed ? TradeFlags.TheirConfirmed : 0),
                MyGold = mine.Gold,
                TheirGold = theirs.Gold,
                Mine = [.. mine.Items.Select(EntryOf)],
                Theirs = [.. theirs.Items.Select(EntryOf)],
            });
    }

    TradeEntry EntryOf(OfferedItem offered)
    {
        // This describes the stack in the bag; the quantity in the entry is the offered one, which
        // may be smaller.
        var detail = World.Content.Describe(offered.Item, (byte)offered.Slot, equipped: false, inspect: false);
        return new TradeEntry
        {
            BagSlot = detail.Slot,
            Kind = detail.Kind,
            ItemId = detail.ItemId,
            Quantity = (ushort)offered.Quantity,
            Durability = detail.Durability,
            MaxDurability = detail.MaxDurability,
            BloodyPveKills = (ushort)Math.Min(detail.BloodyPveKills, ushort.MaxValue),
            BloodyPvpKills = (ushort)Math.Min(detail.BloodyPvpKills, ushort.MaxValue),
            EnhancePermille = detail.EnhancePermille,
            ChippedPermille = detail.ChippedPermille,
            SuccessPermille = detail.SuccessPermille,
            BloodyPveLevel = detail.BloodyPveLevel,
            BloodyPvpLevel = detail.BloodyPvpLevel,
            BloodyMaxLevel = detail.BloodyMaxLevel,
            Holes = detail.Holes,
        };
    }
}

/// <summary>An offered piece, and how it looked when the partner was shown it.</summary>
sealed record OfferedItem(int Slot, ItemStack Item, int Quantity)
{
    /// <summary>
    /// Copied once, when the entry is made. CountBag compares the live item with it and makes new
    /// entries, and so new copies, when the offer is rebuilt.
    /// </summary>
    public ItemStack Shown { get; } = Item.Copy(Quantity);
}

sealed class TradeSide(Player player)
{
    public Player Player => player;
    public long Gold { get; set; }
    public List<OfferedItem> Items { get; set; } = [];
    /// <summary>
    /// While this is set, the player's own SetOffer is refused.
    /// </summary>
    public bool Locked { get; set; }

    /// <summary>Has locked to what the partner offers now, though it may be open again.</summary>
    public bool Decided { get; set; }
    /// <summary>
    /// Only set while both sides are locked, and cleared together with the locks.
    /// </summary>
    public bool Confirmed { get; set; }
}

sealed class Trade(TradeSide first, TradeSide second)
{
    public TradeSide First => first;
    public TradeSide Second => second;
    public bool BothLocked => first.Locked && second.Locked;
    public bool BothConfirmed => first.Confirmed && second.Confirmed;

    /// <summary>
    /// Anyone who isn't First is taken for Second, so only ask for a player who is part of this
    /// trade; the same goes for Other.
    /// </summary>
    public TradeSide Of(Player player) => first.Player == player ? first : second;

    public Player Other(Player player) => first.Player == player ? second.Player : first.Player;

    /// <summary>The partner may be about to agree to what he has seen.</summary>
    public void Reopen() => first.Locked = second.Locked = first.Confirmed = second.Confirmed = false;
}

sealed partial class Player
{
    /// <summary>
    /// Accept sets the same object on both players and Close clears both. Null means that the
    /// player is free to trade.
    /// </summary>
    public Trade? Trade { get; set; }
    public Invitations<Player> TradeInvitations { get; } = new();
    public double NextTradeInviteAt { get; set; }
}
