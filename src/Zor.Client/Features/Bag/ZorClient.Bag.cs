/*
 * Keeps the client's copy of the bag and the worn items, and sends the player's wishes about them
 * to the server. ReadInventory takes a snapshot, compares it with the previous one for broken
 * items and gained gold, stores it, and refreshes the sheet, shop, smith and quests. The Send
 * methods leave the stored slots untouched; they check what can be known here and send an intent.
 * A change therefore shows up with a later snapshot.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Bag Bag = new();
    }

    /// <summary>What the character carries and wears.</summary>
    internal sealed class Bag
    {
        /// <summary>
        /// Indexed by slot number. ReadInventory puts in new arrays instead of changing these,
        /// which suits BagPanel.Observe, as that tells a new bag by its array.
        /// </summary>
        public SlotView[] Slots = [];
        public SlotView[] Worn = [];
        public long Gold;
        public long Gems;

        /// <summary>The first message about the bag is no gain.</summary>
        public bool GoldKnown;

        /// <summary>None outside the bag, and where something else lies.</summary>
        public SlotView? GoodsAt(int slot) => (uint)slot < (uint)Slots.Length && Slots[slot].Kind == ItemKind.Goods ? Slots[slot] : null;
    }

    /// <summary>
    /// The reads must follow the order of the packet: header, bag rows, number of worn items, worn
    /// rows.
    /// </summary>
    void ReadInventory(ref PacketReader reader)
    {
        var sheet = _character.Sheet;
        var header = InventorySnapshotPacket.ReadHeader(ref reader);
        var bag = ReadSlots(ref reader, header.BagCount, header.BagCapacity);
        var wornCount = InventorySnapshotPacket.ReadEquipCount(ref reader);
        // Until the catalog is loaded the number of slots isn't known, and the number of rows
        // serves as the length.
        var worn = ReadSlots(ref reader, wornCount, ItemCatalog.IsLoaded ? ItemCatalog.Current.SlotCount : wornCount);
        // Has to run before the next statement overwrites the worn items that it compares with.
        var broken = JustBroke(_character.Bag.Worn, worn);
        (_character.Bag.Slots, _character.Bag.Worn) = (bag, worn);
        if (broken.Length > 0) ShowNotice(broken + Loc.T(" đã gãy — không còn cộng chỉ số. Sửa ở Thợ Rèn."));

        sheet.ApplyGold(header.Gold);
        sheet.ApplyGems(header.Gems);
        // More gold than before is announced as a gain: from 1000 to 1250 it reports 250. Less
        // gold is not reported, nor is the first snapshot.
        if (_character.Bag.GoldKnown && header.Gold > _character.Bag.Gold)
            _connection.Gains.Add("+" + Money.Format(header.Gold - _character.Bag.Gold) + Loc.T(" vàng"), GainFeed.Gold, Clock.Now);
        // True for less gold as well. It is worked out here because the next statement overwrites
        // the old amount.
        var richer = header.Gold != _character.Bag.Gold;
        (_character.Bag.Gold, _character.Bag.GoldKnown, _character.Bag.Gems) = (header.Gold, true, header.Gems);
        if (richer && _character.Skills.Panel.Visible) RebuildSkillBoard();
        _connection.Shop.InventoryChanged();
        _connection.Smith.InventoryChanged();
        // What was asked of the bag before is taken only after this.
        BindSheet(Me);
        RefreshQuests();
    }

    /// <summary>Occupied slots into an array of all; those outside it are dropped.</summary>
    static SlotView[] ReadSlots(ref PacketReader reader, int count, int capacity)
    {
        // Slots without a row keep the default value and count as empty.
        var slots = new SlotView[capacity];
        for (var i = 0; i < count; i++)
        {
            // The row is read even if its slot turns out to be out of range, since the reader has
            // to move on to the next one.
            var row = InventorySnapshotPacket.ReadSlot(ref reader);
            if (row.Slot < slots.Length) slots[row.Slot] = new SlotView(row.Kind, row.ItemId, row.Quantity, row.Durability, row.Gems);
        }

        return slots;
    }

    /// <summary>The names of the worn items that lost their last durability; empty when none did.</summary>
    static string JustBroke(SlotView[] before, SlotView[] now)
    {
        List<string>? broken = null;
        // The same item must have had durability left in the same slot, so putting on an item that
        // is already broken isn't reported. With no earlier snapshot there is nothing to compare.
        for (var i = 0; i < Math.Min(before.Length, now.Length); i++)
            if (now[i].LooksBroken && before[i].Durability > 0 && before[i].Id == now[i].Id && before[i].Kind == now[i].Kind)
                (broken ??= []).Add(ItemView.FullName(now[i]));
        return broken == null ? "" : string.Join(", ", broken);
    }

    /// <summary>Empty for an empty slot and one outside the bag.</summary>
    string BagItemName(int slot) => slot >= 0 && slot < _character.Bag.Slots.Length ? ItemView.FullName(_character.Bag.Slots[slot]) : "";

    /// <summary>
    /// Adds up all stacks: 20 and 5 give 25. The kind is tested too, because an equipment item may
    /// have the same number.
    /// </summary>
    int BagGoodsCount(ushort goodsId)
    {
        var count = 0;
        foreach (var slot in _character.Bag.Slots)
            if (slot.Kind == ItemKind.Goods && slot.Id == goodsId) count += slot.Quantity;
        return count;
    }

    /// <summary>How many of these goods lie in the whole bag.</summary>
    int CountBagGoods(string goodsKey) =>
        GoodsCatalog.IsLoaded && GoodsCatalog.Current.TryGet(goodsKey, out var goods) ? BagGoodsCount(goods.Id) : 0;

    void SendEquip(int bagSlot)
    {
        // Checked before WatchPowerChange, so that no watch starts for an intent that can't be
        // sent.
        if (_transport is not { IsConnected: true }) return;
        WatchPowerChange();
        SendConnected(new EquipIntentPacket { BagSlot = (byte)bagSlot });
    }

    void SendUnequip(int equipSlot)
    {
        if (_transport is not { IsConnected: true }) return;
        WatchPowerChange();
        SendConnected(new UnequipIntentPacket { EquipSlot = (byte)equipSlot });
    }

    void SendDropItem(int bagSlot)
    {
        if (!SendConnected(new DropItemIntentPacket { BagSlot = (byte)bagSlot })) return;
        // The server refuses and asks for the code.
        if (_character.BagLock is { HasPassword: true, Unlocked: false }) return;
        // The name comes from the stored bag, which still holds the item because sending doesn't
        // remove it.
        var name = BagItemName(bagSlot);
        // A name that isn't empty also proves that the slot is within the bag, so the index is
        // valid here. Without a name the notice gives the slot number, counted from one.
        if (name.Length > 0 && _character.Bag.Slots[bagSlot] is { IsEquipment: false, Quantity: > 1 } stack) name += " ×" + stack.Quantity;
        ShowNotice(name.Length > 0 ? Loc.T("Bỏ ") + name : Loc.T("Bỏ món ở ô ") + (bagSlot + 1));
    }

    /// <summary>Shows an item to the world's chat.</summary>
    void SendShowOff(byte slot, bool equipped)
    {
        var slots = equipped ? _character.Bag.Worn : _character.Bag.Slots;
        // Just equipment can be shown; an empty or missing slot sends nothing.
        if (slot >= slots.Length || !slots[slot].IsEquipment) return;
        Say(new ChatMessagePacket
        {
            Channel = ChatChannel.World,
            Text = "『" + ItemView.FullName(slots[slot]) + "』",
            ShowItem = true,
            ShowSlot = slot,
            ShowEquipped = equipped,
        });
    }

    void SendBuyBagSlot()
    {
        // The capacity is passed as a function, so it is read from the current bag whenever it is
        // called.
        if (TryBegin(ClientOpcode.BuyBagSlotIntent, ServerOpcode.EquipRejected, () => _character.Bag.Slots.Length)) Send(ClientOpcode.BuyBagSlotIntent);
    }

    void SendSortBag() => Send(ClientOpcode.SortBagIntent);

    void SendSplitBag(int slot, int quantity)
    {
        if (quantity <= 0) return;
        // The part taken off needs a slot of its own, so a full bag is refused here with a notice.
        // The quantity is capped before the cast, which would otherwise turn 70000 into 4464.
        if (!Array.Exists(_character.Bag.Slots, other => other.IsEmpty)) ShowNotice(Loc.T("Túi đầy — không còn ô trống để tách."));
        else Send(new SplitBagIntentPacket { Slot = (byte)slot, Quantity = (ushort)Math.Min(quantity, ushort.MaxValue) });
    }

    void SendSwapBag(int from, int to)
    {
        // Dropping an item back on its own slot changes nothing and is not sent.
        if (from != to) Send(new SwapBagIntentPacket { From = (byte)from, To = (byte)to });
    }

    /// <summary>
    /// Reasons without a text of their own get the general refusal at the end.
    /// </summary>
    static string Describe(EquipRejection reason) => reason switch
    {
        EquipRejection.SlotEmpty => Loc.T("Ô đó không có gì."),
        EquipRejection.LevelTooLow => Loc.T("Chưa đủ cấp để mặc món này."),
        EquipRejection.BagFull => Loc.T("Túi đầy — không có chỗ cho món vừa cởi."),
        EquipRejection.WrongWeaponForRole => Loc.T("Nghề của bạn không cầm được loại vũ khí này."),
        EquipRejection.NotEnoughGems => Loc.T("Không đủ ngọc để mở thêm ô túi."),
        EquipRejection.WrongArmorForClass => Loc.T("Nghề của bạn không mặc được loại giáp này."),
        EquipRejection.BagLocked => Loc.T("Rương đang khoá — nhập mật khẩu rương để bỏ đồ."),
        _ => Loc.T("Server từ chối."),
    };
}
