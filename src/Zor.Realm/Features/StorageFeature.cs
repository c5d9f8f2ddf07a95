/*
 * Moves items between a player's bag and storage, sorts the storage and sells further slots. Act
 * checks access, then performs the action and returns a reason. Whatever that reason is, the
 * handler ends with Send, which writes the whole storage back to the player.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The storage.</summary>
sealed class StorageFeature(GameWorld world) : Feature(world)
{
    public override void Register(Handlers on) => on.On<StorageIntentPacket>((player, intent) =>
    {
        var result = Act(player, intent);
        if (result == StorageRejection.BagLocked) player.SendLockRequired();
        Send(player, result);
    });

    StorageRejection Act(Player player, StorageIntentPacket intent)
    {
        // The key comes from the client, so it must name an NPC that offers storage and stands
        // near the player. A sufficient VIP level replaces the keeper, but an open trade still
        // blocks every action.
        var keeper = World.Content.Npcs.TryGet(intent.NpcKey, out var npc) && npc.Storage && World.IsNear(player, npc.Key);
        if (!keeper && player.VipLevel < VipPerks.StorageLevel) return StorageRejection.NotNearNpc;
        if (player.Trade != null) return StorageRejection.Trading;
        switch (intent.Action)
        {
            case StorageAction.Deposit:
                return Move(player, player.Bag, player.Storage, intent, StorageRejection.StorageFull);
            // This guarded case must stand before the plain Withdraw, which would otherwise take
            // the request.
            case StorageAction.Withdraw when player.BagLocked:
                return StorageRejection.BagLocked;
            case StorageAction.Withdraw:
                return Move(player, player.Storage, player.Bag, intent, StorageRejection.BagFull);
            case StorageAction.Sort:
                player.Storage.Sort();
                return StorageRejection.None;
            case StorageAction.BuySlot:
                // Slots are sold one at a time and priced by their number: at a capacity of 30,
                // the price is that of slot 31. Grow gets the new total, not the increase.
                var next = player.Storage.Capacity + 1;
                if (next > StorageRules.MaxSlots) return StorageRejection.MaxSlots;
                if (!player.TrySpendGems(StorageRules.GemCost(next))) return StorageRejection.NotEnoughGems;
                player.Storage.Grow(next);
                return StorageRejection.None;
            // Other actions change nothing and simply get the contents back.
            default:
                return StorageRejection.None;
        }
    }

    static StorageRejection Move(Player player, ItemBag from, ItemBag to, StorageIntentPacket intent, StorageRejection full)
    {
        if (from[intent.Slot] is not { } item || intent.Quantity > item.Quantity) return StorageRejection.Empty;
        // A quantity of 0 means the whole stack: of 10 items, 0 moves 10 and 4 moves 4, while 11
        // was refused above.
        var moved = item.Copy(intent.Quantity == 0 ? item.Quantity : intent.Quantity);
        // The copy is added before the source is reduced, so a full target leaves the source
        // untouched.
        if (!to.TryAdd(moved)) return full;
        from.Take(intent.Slot, intent.Quantity);
        player.BagChanged = true;
        return StorageRejection.None;
    }

    /// <summary>The contents go along with a refusal too, because they replace what the window shows.</summary>
    void Send(Player player, StorageRejection result)
    {
        // The list is fixed first so that Count in the header matches the number of slots written
        // after it.
        var items = player.Storage.Items.ToList();
        var writer = World.Writer();
        new StorageSnapshotPacket
        {
            Result = result,
            Capacity = (byte)player.Storage.Capacity,
            Count = (byte)items.Count,
        }.WriteHeader(ref writer);
        foreach (var (slot, item) in items) InventorySnapshotPacket.WriteSlot(ref writer, BagFeature.Entry(slot, item));
        player.Send(writer.Written);
    }
}
