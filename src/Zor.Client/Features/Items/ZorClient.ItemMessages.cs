/*
 * Takes in what the server tells of bag, worn items, shop, blacksmith, storage and loot filter,
 * and passes it to the panels. ReadInventory and ReadStorage read their packets piece by piece and
 * share ReadSlots, so their reads must keep the order of the packet. The other methods get
 * finished packets. Inventory snapshots replace the old arrays whole, so anything that compares
 * old with new has to run before the swap.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    void ReadInventory(ref PacketReader reader)
    {
        var header = InventorySnapshotPacket.ReadHeader(ref reader);
        var bag = ReadSlots(ref reader, header.BagCount, header.BagCapacity);
        var wornCount = InventorySnapshotPacket.ReadEquipCount(ref reader);
        // Without a catalog the number of rows serves as capacity, and a worn item whose slot
        // number is not below it is dropped.
        var worn = ReadSlots(ref reader, wornCount, ItemCatalog.IsLoaded ? ItemCatalog.Current.SlotCount : wornCount);
        // Needs the old worn items, which the next statement overwrites.
        var broken = JustBroke(_character.Bag.Worn, worn);
        (_character.Bag.Slots, _character.Bag.Worn) = (bag, worn);
        if (broken.Length > 0) ShowNotice(broken + Loc.T(" đã gãy — không còn cộng chỉ số. Sửa ở Thợ Rèn."));

        _character.Sheet.ApplyGold(header.Gold);
        _character.Sheet.ApplyGems(header.Gems);
        // The first snapshot has nothing to compare with, and the whole purse would read as a
        // gain. Later, going from 500 to 620 adds a line for 120; spending adds none.
        if (_character.Bag.GoldKnown && header.Gold > _character.Bag.Gold)
            _connection.Gains.Add("+" + Money.Format(header.Gold - _character.Bag.Gold) + Loc.T(" vàng"), GainFeed.Gold, Clock.Now);
        (_character.Bag.Gold, _character.Bag.GoldKnown, _character.Bag.Gems) = (header.Gold, true, header.Gems);
        // From here on the others are told, after the new bag, gold and gems are in place.
        _character.Sheet.InvalidateDetail();
        _connection.Shop.InventoryChanged();
        _connection.Smith.InventoryChanged();
        RefreshQuests();
    }

    /// <summary>Occupied slots into an array of all; those outside it are dropped.</summary>
    static SlotView[] ReadSlots(ref PacketReader reader, int count, int capacity)
    {
        var slots = new SlotView[capacity];
        for (var i = 0; i < count; i++)
        {
            // Read even when the row is then dropped, or the next read would start in the wrong
            // place.
            var row = InventorySnapshotPacket.ReadSlot(ref reader);
            if (row.Slot < slots.Length) slots[row.Slot] = new SlotView(row.Kind, row.ItemId, row.Quantity, row.Durability, row.Gems);
        }

        return slots;
    }

    /// <summary>The names of the worn items that lost their last durability; empty when none did.</summary>
    static string JustBroke(SlotView[] before, SlotView[] now)
    {
        List<string>? broken = null;
        // Only the step from some durability to none counts, on the same item in the same slot.
        // Putting on an item that is already broken is not reported.
        for (var i = 0; i < Math.Min(before.Length, now.Length); i++)
            if (now[i].LooksBroken && before[i].Durability > 0 && before[i].Id == now[i].Id && before[i].Kind == now[i].Kind)
                (broken ??= []).Add(ItemView.FullName(now[i]));
        return broken == null ? "" : string.Join(", ", broken);
    }

    void ApplyItemDetail(ItemDetailPacket detail)
    {
        if (detail.Inspect) _connection.PlayerInfo.ApplyDetail(detail);
        else _character.Sheet.ApplyDetail(detail);
    }

    void ApplyShopContents(ShopContentsPacket page)
    {
        // Contents come in pages; nothing opens until Add hands out the whole.
        if (!_connection.ShopPages.Add(page, out var whole)) return;
        var title = NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(whole.NpcKey, out var npc) ? npc.DisplayName : Loc.T("Cửa hàng");
        // Without a character or the ids, nobody can tell what the class may use, so the shop
        // opens without those two checks.
        if (Me is not { } me || !IdCatalog.IsLoaded)
        {
            _connection.Shop.Open(whole, title, null, null);
            return;
        }

        var ids = IdCatalog.Current;
        _connection.Shop.Open(
            whole,
            title,
            weapon => ids.CanHoldWeapon(me.Role, me.BaseClass, weapon),
            item => item.Type.Allows(ids, me.BaseClass));
    }

    void ApplyBlacksmithResult(BlacksmithResultPacket result)
    {
        if (result.Reason != BlacksmithRejection.None) ShowNotice(NpcFunctionText.BlacksmithRejected(result.Reason));
        else if (result.Action == BlacksmithAction.Dismantle && _connection.DismantleNotice.Length > 0)
        {
            // Shown once, then cleared, so that a later result can't repeat it.
            ShowNotice(_connection.DismantleNotice);
            _connection.DismantleNotice = "";
        }
        else ShowNotice(NpcFunctionText.BlacksmithDone(result.Action, result.GemLevel));
    }

    void ReadStorage(ref PacketReader reader)
    {
        var header = StorageSnapshotPacket.ReadHeader(ref reader);
        var slots = ReadSlots(ref reader, header.Count, header.Capacity);
        if (header.Result != StorageRejection.None) ShowNotice(StorageTexts.Of(header.Result));
        // Any answer uses up the question. A snapshot nobody asked for updates an open panel but
        // doesn't open a closed one.
        var asked = _connection.Storage.Asked;
        _connection.Storage.Asked = false;
        if (header.Result == StorageRejection.NotNearNpc) _connection.Storage.Panel.Close();
        else if (_connection.Storage.Panel.Visible || asked) _connection.Storage.Panel.Apply(slots, _connection.Npc.Host?.DisplayName ?? "");
    }

    void ApplyLootFilter(LootFilter filter)
    {
        _character.LootFilter.Apply(filter);
        // Auto-fight keeps its own thresholds, which have to follow the filter.
        _connection.AutoFight.SetPotionThresholds(filter.HpPotionPercent, filter.MpPotionPercent);
    }
}
