/*
 * Answers a client's requests about its bag and worn gear, and holds the player's side of spending
 * and receiving. Handlers change the bag and the worn array in place and set BagChanged instead of
 * sending the new contents themselves; SendInventory clears that flag and sends one full snapshot.
 * Refusals travel as an EquipRejection to Answer. The Player methods check first and change
 * afterwards, so a false result means nothing was spent.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The bag and what is worn.</summary>
sealed class BagFeature(GameWorld world) : Feature(world)
{
    public override void Register(Handlers on)
    {
        on.On<EquipIntentPacket>((player, intent) => Answer(player, Equip(player, intent.BagSlot), intent.BagSlot));
        on.On<UnequipIntentPacket>((player, intent) => Answer(player, Unequip(player, intent.EquipSlot), intent.EquipSlot));
        on.On<RequestItemDetailPacket>(SendDetail);
        on.On<DropItemIntentPacket>(Drop);
        on.On<SwapBagIntentPacket>(Swap);
        on.On<SplitBagIntentPacket>(Split);
        on.On(ClientOpcode.SortBagIntent, player =>
        {
            player.Bag.Sort();
            player.BagChanged = true;
        });
        on.On(ClientOpcode.BuyBagSlotIntent, player => Answer(player, BuySlot(player), 0));
    }

    public override void Enter(Player player) => SendInventory(player);

    public void SendInventory(Player player)
    {
        player.BagChanged = false;
        // Both lists are built before writing, because each count goes out ahead of its entries.
        var bag = player.Bag.Items.ToList();
        var worn = player.Worn.Index().Where(entry => entry.Item != null).ToList();
        var writer = World.Writer();
        new InventorySnapshotPacket
        {
            BagCapacity = (byte)player.Bag.Capacity,
            BagCount = (byte)bag.Count,
            Gold = player.Data.Gold,
            Gems = player.Data.Gems,
        }.WriteHeader(ref writer);
        foreach (var (slot, item) in bag) InventorySnapshotPacket.WriteSlot(ref writer, Entry(slot, item));
        InventorySnapshotPacket.WriteEquipCount(ref writer, (byte)worn.Count);
        foreach (var (slot, item) in worn) InventorySnapshotPacket.WriteSlot(ref writer, Entry(slot, item!));
        player.Send(writer.Written);
    }

    /// <summary>
    /// Quantity and durability are capped, not wrapped: a stack of 70000 is sent as 65535.
    /// </summary>
    public static ItemSlotEntry Entry(int slot, ItemStack item) => new()
    {
        Slot = (byte)slot,
        Kind = item.Kind,
        ItemId = item.Id,
        Quantity = (ushort)Math.Min(item.Quantity, ushort.MaxValue),
        Durability = (ushort)Math.Min(item.Durability, ushort.MaxValue),
        Gems = GemPack.Of(item.Holes),
    };

    /// <summary>
    /// Success sends nothing here; the client learns of it through the next snapshot.
    /// </summary>
    static void Answer(Player player, EquipRejection refusal, int slot)
    {
        if (refusal != EquipRejection.None)
            player.Send(new EquipRejectedPacket { Reason = refusal, Slot = (byte)slot });
    }

    /// <summary>
    /// Every check comes before the first move, so a refusal leaves both bag and worn gear where
    /// they were.
    /// </summary>
    EquipRejection Equip(Player player, int bagSlot)
    {
        var content = World.Content;
        var item = player.Bag[bagSlot];
        if (item != null) player.Refit(item);
        int slot;
        if (content.WeaponOf(item) is { } weapon)
        {
            if (player.Level < weapon.NeedLevel) return EquipRejection.LevelTooLow;
            if (!content.Roles.CanHoldWeapon(player.Role, player.BaseClass, weapon.Type.Type))
                return EquipRejection.WrongWeaponForRole;
            slot = content.WeaponSlot;
        }
        else if (content.ArmorOf(item) is { } armor)
        {
            if (player.Level < armor.NeedLevel) return EquipRejection.LevelTooLow;
            if (!armor.Type.Allows(content.Roles, player.BaseClass)) return EquipRejection.WrongArmorForClass;
            slot = armor.Slot.Index;
        }
        else
        {
            // Also the answer for an item that is neither weapon nor armor.
            return EquipRejection.SlotEmpty;
        }

        // The piece worn so far goes into the bag slot being emptied, so a full bag is no
        // obstacle. This must precede the next line, which overwrites the only reference to that
        // piece.
        player.Bag.Set(bagSlot, player.Worn[slot]);
        player.Worn[slot] = item;
        if (content.WeaponOf(item)?.Bind == BindType.OnEquip) item!.Bound = true;
        GearChanged(player);
        return EquipRejection.None;
    }

    /// <summary>
    /// The item enters the bag before its worn slot is cleared, so with a full bag it simply stays
    /// on.
    /// </summary>
    static EquipRejection Unequip(Player player, int slot)
    {
        if (slot >= player.Worn.Length || player.Worn[slot] is not { } item) return EquipRejection.SlotEmpty;
        if (!player.Bag.TryAdd(item)) return EquipRejection.BagFull;
        player.Worn[slot] = null;
        GearChanged(player);
        return EquipRejection.None;
    }

    /// <summary>
    /// To be called after any change to Worn: it marks the bag and the look as changed and
    /// recalculates the player.
    /// </summary>
    public static void GearChanged(Player player)
    {
        player.BagChanged = player.LookChanged = true;
        player.Recalculate();
    }

    void SendDetail(Player player, RequestItemDetailPacket request)
    {
        // Id 0 means the player himself. Anyone else must be a player in the same zone; otherwise
        // owner is null and the reply is an empty detail.
        var owner = request.EntityId == 0 || request.EntityId == player.Id
            ? player
            : player.Zone.Find(request.EntityId) as Player;
        var inspect = owner != player;
        // Of others only worn items can be seen: asking for another player's bag slot 3 gives
        // null. A worn slot past the end of the array gives null too.
        var item = request.Equipped ? owner?.Worn.ElementAtOrDefault(request.Slot)
            : inspect ? null
            : player.Bag[request.Slot];
        player.Send(item == null
            ? ItemDetailPacket.Empty(request.Slot, request.Equipped, inspect)
            : player.Describe(item, request.Slot, request.Equipped, inspect));
    }

    void Drop(Player player, DropItemIntentPacket intent)
    {
        // What Take returns is not kept, so a dropped item is not laid down anywhere here.
        if (player.RefuseWhileLocked()) Answer(player, EquipRejection.BagLocked, intent.BagSlot);
        else if (player.Bag.Take(intent.BagSlot, intent.Quantity) == null)
            Answer(player, EquipRejection.SlotEmpty, intent.BagSlot);
        else player.BagChanged = true;
    }

    static void Swap(Player player, SwapBagIntentPacket intent)
    {
        if (intent.From < player.Bag.Capacity && intent.To < player.Bag.Capacity)
            player.Bag.Swap(intent.From, intent.To);
        // Set even when the slots were out of range, so the client is due a fresh snapshot either
        // way.
        player.BagChanged = true;
    }

    static void Split(Player player, SplitBagIntentPacket intent)
    {
        var free = Array.IndexOf(player.Bag.Slots, null);
        // At least one piece must stay behind: a stack of 10 can give off 1 to 9, while 0 or 10 is
        // refused.
        if (free < 0) Answer(player, EquipRejection.BagFull, intent.Slot);
        else if (player.Bag[intent.Slot] is { } item && intent.Quantity > 0 && intent.Quantity < item.Quantity)
            player.Bag.Set(free, player.Bag.Take(intent.Slot, intent.Quantity));
        else Answer(player, EquipRejection.SlotEmpty, intent.Slot);
        player.BagChanged = true;
    }

    static EquipRejection BuySlot(Player player)
    {
        var next = player.Bag.Capacity + 1;
        // At the size limit the first test ends the condition before any gems are taken.
        // TrySpendGems both checks and pays, and its BagChanged also covers the larger capacity.
        if (next > BagRules.MaxSlots || !player.TrySpendGems(BagRules.GemCost(next)))
            return EquipRejection.NotEnoughGems;
        player.Bag.Grow(next);
        return EquipRejection.None;
    }
}

sealed partial class Player
{
    ItemStack?[] _worn = [];

    public ItemBag Bag { get; }
    public ItemBag Storage { get; }

    /// <summary>By the index of the equipment slot.</summary>
    public ItemStack?[] Worn => _worn;

    /// <summary>Bag, worn items, gold or gems must be sent again.</summary>
    public bool BagChanged { get; set; }

    public bool TrySpendGold(long gold)
    {
        // Without the first test a negative price would pass the second and add gold: spending -5
        // would earn 5.
        if (gold < 0 || Data.Gold < gold) return false;
        Data.Gold -= gold;
        BagChanged = true;
        return true;
    }

    public bool TrySpendGems(long gems)
    {
        if (gems < 0 || Data.Gems < gems) return false;
        Data.Gems -= gems;
        BagChanged = true;
        return true;
    }

    /// <summary>
    /// Amounts are added unchecked, so callers must not pass negative ones.
    /// </summary>
    public void Earn(long gold, long gems = 0)
    {
        Data.Gold += gold;
        Data.Gems += gems;
        BagChanged = true;
    }

    public bool TryReceive(params IEnumerable<ItemStack> items)
    {
        if (!Bag.TryAdd(items)) return false;
        BagChanged = true;
        return true;
    }

    /// <summary>Uses up goods by their key.</summary>
    public bool TrySpend(string goodsKey, int count = 1)
    {
        // An unknown key and too small a stock both give false, and the flag stays untouched.
        if (!World.Content.Goods.TryGet(goodsKey, out var goods) || !Bag.TrySpend(goods.Id, count)) return false;
        BagChanged = true;
        return true;
    }
}
