namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly NpcVisit Npc = new();
    }

    /// <summary>The NPC that the player walks to, talks with or is served by.</summary>
    internal sealed class NpcVisit
    {
        public NpcDefinition? Pending;
        public readonly NpcDialogPanel Dialog = new();

        /// <summary>The NPC whose service windows are open, and the one that the player walks to.</summary>
        public NpcDefinition? Host;

        /// <summary>The service windows were opened from the bag, so no NPC's range matters.</summary>
        public bool Remote;
    }

    const double TalkRange = 4, TalkLeaveRange = 5, ServiceLeaveRange = 6;

    ItemDetailLookup KnownDetails => _character.KnownDetails ??= _character.Sheet.TryGetDetail;
    Action<byte, bool>? _askDetail;

    void OpenNpcDialog(NpcDefinition npc)
    {
        if (Me != null) _connection.Npc.Dialog.Open(npc, BuildNpcRows(npc));
    }

    void TickNpc()
    {
        TickPendingNpc();
        if (_connection.Npc.Dialog is not { Visible: true, Npc: { } npc }) return;
        if (!WithinNpcRange(npc, TalkLeaveRange))
        {
            _connection.Npc.Dialog.Close();
            return;
        }

        var function = _connection.Npc.Dialog.TakeChoice();
        if (function == NpcFunction.None) return;
        OpenNpcService(function, npc, _connection.Npc.Dialog.Picked);
        _connection.Npc.Dialog.Close();
    }

    /// <summary>The dialogue opens as soon as the character has walked up, or nearly so when the walk was cut short.</summary>
    void TickPendingNpc()
    {
        if (_connection.Npc.Pending is not { } npc) return;
        if (WithinNpcRange(npc, TalkRange))
        {
            CommandMove(null);
            OpenNpcDialog(npc);
        }
        else if (_connection.Walk.Goal == null)
        {
            _connection.Npc.Pending = null;
            if (WithinNpcRange(npc, TalkLeaveRange)) OpenNpcDialog(npc);
        }
    }

    void OpenNpcService(NpcFunction function, NpcDefinition npc, NpcDialogRow row)
    {
        switch (function)
        {
            case NpcFunction.ClassAdvance:
                if (Me is { } me) _connection.ClassAdvance.Open(me.Faction, me.BaseClass, me.Level);
                break;
            case NpcFunction.Shop:
                (_connection.Npc.Host, _connection.Npc.Remote) = (npc, false);
                if (row.Storage) AskForStorage();
                else SendShopIntent(row.Exchange ? ShopAction.OpenExchange : ShopAction.Open);
                break;
            case NpcFunction.Blacksmith:
                (_connection.Npc.Host, _connection.Npc.Remote, _connection.Smith.ShowTabs) = (npc, false, true);
                _connection.Smith.Open(row.Repair);
                break;
            case NpcFunction.Quest:
                if (Me == null || !QuestCatalog.IsLoaded || !QuestCatalog.Current.TryGetById(row.QuestId, out var quest)) break;
                (_connection.Npc.Host, _connection.Npc.Remote) = (npc, false);
                _connection.QuestPanel.OpenQuest(quest, _character.Quests, Me.Level, npc.Key);
                break;
            case NpcFunction.Dungeon: SendDungeonIntent(row.QuestId, row.Hard); break;
            case NpcFunction.Quiz: SendQuizIntent(QuizAction.Start, npc.Key, 0, 0); break;
            case NpcFunction.Event: OpenEventPanel(row.EventId, npc); break;
        }
    }

    void AskForStorage()
    {
        _connection.Storage.Asked = true;
        SendStorageIntent(StorageAction.Open);
    }

    void CloseNpcPanels()
    {
        _connection.Shop.Close();
        _connection.Storage.Panel.Close();
        _connection.Smith.Close();
        _connection.QuestPanel.Close();
        (_connection.Npc.Host, _connection.Npc.Remote) = (null, false);
    }

    void TickNpcPanels()
    {
        if (!_connection.Shop.Visible && !_connection.Smith.Visible && !_connection.QuestPanel.Visible && !_connection.Storage.Panel.Visible) return;
        if (_connection.Npc.Host != null && !_connection.Npc.Remote && !WithinNpcRange(_connection.Npc.Host, ServiceLeaveRange))
        {
            CloseNpcPanels();
            return;
        }

        _askDetail ??= SendRequestItemDetail;
        _connection.Shop.Bind(_character.Bag.Slots, _character.Bag.Gold, _character.Bag.Gems, KnownDetails, _askDetail);
        _connection.Smith.Bind(_character.Bag.Slots, _character.Bag.Worn, _character.Bag.Gold, KnownDetails, _askDetail);
        if (_connection.Storage.Panel.Visible) TickStorage();
        TickShop();
        _connection.Smith.VipLevel = _character.Vip.Level;
        if (_connection.Smith.TakeRequest(out var forge)) SendBlacksmithIntent(forge);
        if (_connection.QuestPanel.TakeAction(out var action, out var questId, out var choice)) SendQuestIntent(action, questId, choice);
    }

    void TickStorage()
    {
        _connection.Storage.Panel.Bind(_character.Bag.Slots, _character.Bag.Gems, KnownDetails);
        if (_connection.Storage.Panel.TakeDeposit(out var bagSlot)) SendStorageIntent(StorageAction.Deposit, bagSlot);
        if (_connection.Storage.Panel.TakeWithdraw(out var storageSlot)) SendStorageIntent(StorageAction.Withdraw, storageSlot);
        if (_connection.Storage.Panel.TakeBuySlot()) SendStorageIntent(StorageAction.BuySlot);
        if (_connection.Storage.Panel.TakeSort()) SendStorageIntent(StorageAction.Sort);
    }

    void TickShop()
    {
        if (_connection.Shop.TakeBuy(out var entry, out var quantity))
        {
            if (entry.Currency == ShopCurrency.Material) SendShopIntent(ShopAction.Exchange, entry.Kind, entry.ItemId);
            else SendShopIntent(ShopAction.Buy, entry.Kind, entry.ItemId, 0, quantity, entry.Currency);
        }

        if (_connection.Shop.TakeSell(out var slot, out var count)) SendShopIntent(ShopAction.Sell, bagSlot: slot, quantity: count);
        if (_connection.Shop.TakeBuyBack(out var id)) SendShopIntent(ShopAction.BuyBack, itemId: id);
    }

    void ToggleQuestLog()
    {
        if (_connection.QuestPanel.Visible) _connection.QuestPanel.Close();
        else if (Me is { } me)
        {
            _connection.Npc.Host = null;
            _connection.QuestPanel.OpenLog(_character.Quests, me.Level);
        }
    }
}
