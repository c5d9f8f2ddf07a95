namespace Zor.Client;

public sealed partial class ZorClient
{
    const double TalkRange = 4, TalkLeaveRange = 5, ServiceLeaveRange = 6;

    /// <summary>The service windows were opened from the bag, so no NPC's range matters.</summary>
    bool _npcRemote;

    /// <summary>What the service windows know of single items, made once since they are handed over every frame.</summary>
    ItemDetailLookup? _knownDetails;
    ItemDetailLookup KnownDetails => _knownDetails ??= _sheet.TryGetDetail;
    Action<byte, bool>? _askDetail;

    void OpenNpcDialog(NpcDefinition npc)
    {
        if (Me != null) _npcDialog.Open(npc, BuildNpcRows(npc));
    }

    void TickNpc()
    {
        TickPendingNpc();
        if (_npcDialog is not { Visible: true, Npc: { } npc }) return;
        if (!WithinNpcRange(npc, TalkLeaveRange))
        {
            _npcDialog.Close();
            return;
        }

        var function = _npcDialog.TakeChoice();
        if (function == NpcFunction.None) return;
        OpenNpcService(function, npc, _npcDialog.Picked);
        _npcDialog.Close();
    }

    /// <summary>The dialogue opens as soon as the character has walked up, or nearly so when the walk was cut short.</summary>
    void TickPendingNpc()
    {
        if (_pendingNpc is not { } npc) return;
        if (WithinNpcRange(npc, TalkRange))
        {
            CommandMove(null);
            OpenNpcDialog(npc);
        }
        else if (_moveTarget == null)
        {
            _pendingNpc = null;
            if (WithinNpcRange(npc, TalkLeaveRange)) OpenNpcDialog(npc);
        }
    }

    void OpenNpcService(NpcFunction function, NpcDefinition npc, NpcDialogRow row)
    {
        switch (function)
        {
            case NpcFunction.ClassAdvance:
                if (Me is { } me) _classAdvance.Open(me.Faction, me.BaseClass, me.Level);
                break;
            case NpcFunction.Shop:
                (_npcAtPanels, _npcRemote) = (npc, false);
                if (row.Storage) AskForStorage();
                else SendShopIntent(row.Exchange ? ShopAction.OpenExchange : ShopAction.Open);
                break;
            case NpcFunction.Blacksmith:
                (_npcAtPanels, _npcRemote, _smith.ShowTabs) = (npc, false, true);
                _smith.Open(row.Repair);
                break;
            case NpcFunction.Quest:
                if (Me == null || !QuestCatalog.IsLoaded || !QuestCatalog.Current.TryGetById(row.QuestId, out var quest)) break;
                (_npcAtPanels, _npcRemote) = (npc, false);
                _questPanel.OpenQuest(quest, _questLog, Me.Level, npc.Key);
                break;
            case NpcFunction.Dungeon: SendDungeonIntent(row.QuestId, row.Hard); break;
            case NpcFunction.Quiz: SendQuizIntent(QuizAction.Start, npc.Key, 0, 0); break;
            case NpcFunction.Event: OpenEventPanel(row.EventId, npc); break;
        }
    }

    void AskForStorage()
    {
        _storageAsked = true;
        SendStorageIntent(StorageAction.Open);
    }

    void CloseNpcPanels()
    {
        _shop.Close();
        _storage.Close();
        _smith.Close();
        _questPanel.Close();
        (_npcAtPanels, _npcRemote) = (null, false);
    }

    void TickNpcPanels()
    {
        if (!_shop.Visible && !_smith.Visible && !_questPanel.Visible && !_storage.Visible) return;
        if (_npcAtPanels != null && !_npcRemote && !WithinNpcRange(_npcAtPanels, ServiceLeaveRange))
        {
            CloseNpcPanels();
            return;
        }

        _askDetail ??= SendRequestItemDetail;
        _shop.Bind(_bag, _myGold, _myGems, KnownDetails, _askDetail);
        _smith.Bind(_bag, _worn, _myGold, KnownDetails, _askDetail);
        if (_storage.Visible) TickStorage();
        TickShop();
        _smith.VipLevel = _vipLevel;
        if (_smith.TakeRequest(out var forge)) SendBlacksmithIntent(forge);
        if (_questPanel.TakeAction(out var action, out var questId, out var choice)) SendQuestIntent(action, questId, choice);
    }

    void TickStorage()
    {
        _storage.Bind(_bag, _myGems, KnownDetails);
        if (_storage.TakeDeposit(out var bagSlot)) SendStorageIntent(StorageAction.Deposit, bagSlot);
        if (_storage.TakeWithdraw(out var storageSlot)) SendStorageIntent(StorageAction.Withdraw, storageSlot);
        if (_storage.TakeBuySlot()) SendStorageIntent(StorageAction.BuySlot);
        if (_storage.TakeSort()) SendStorageIntent(StorageAction.Sort);
    }

    void TickShop()
    {
        if (_shop.TakeBuy(out var entry, out var quantity))
        {
            if (entry.Currency == ShopCurrency.Material) SendShopIntent(ShopAction.Exchange, entry.Kind, entry.ItemId);
            else SendShopIntent(ShopAction.Buy, entry.Kind, entry.ItemId, 0, quantity, entry.Currency);
        }

        if (_shop.TakeSell(out var slot, out var count)) SendShopIntent(ShopAction.Sell, bagSlot: slot, quantity: count);
        if (_shop.TakeBuyBack(out var id)) SendShopIntent(ShopAction.BuyBack, itemId: id);
    }

    void ToggleQuestLog()
    {
        if (_questPanel.Visible) _questPanel.Close();
        else if (Me is { } me)
        {
            _npcAtPanels = null;
            _questPanel.OpenLog(_questLog, me.Level);
        }
    }
}
