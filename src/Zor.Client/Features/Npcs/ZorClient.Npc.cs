/*
 * Leads the player from walking up to an NPC, through the dialogue, to the service windows it
 * opens. TickNpc first settles a pending walk, then closes the dialogue on distance or hands the
 * chosen row to OpenNpcService. TickNpcPanels closes windows whose keeper is out of range, binds
 * the current bag and gold to the shop and smith, and sends what was asked for in the windows. The
 * walk and dialogue live in the connection's NpcVisit, while bag, quests and sheet belong to the
 * character.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly NpcVisit Npc = new();
        /// <summary>
        /// Filled on first use, since a field initializer can't refer to other members of the
        /// instance.
        /// </summary>
        IServicePanel[]? _services;

        /// <summary>Each minds its own keeper.</summary>
        public IServicePanel[] Services => _services ??= [Shop, Storage, Smith, QuestPanel];
    }

    /// <summary>The NPC that the player walks to or talks with.</summary>
    internal sealed class NpcVisit
    {
        /// <summary>Whom the player walks to.</summary>
        public NpcDefinition? Pending;
        public readonly NpcDialogPanel Dialog = new();
    }

    /// <summary>Within the first one talks, beyond the others the dialogue and the windows close.</summary>
    const double TalkRange = NpcRules.InteractRange, TalkLeaveRange = TalkRange + NpcRules.InteractSlack, ServiceLeaveRange = NpcRules.ServiceRange;

    /// <summary>
    /// Made once by TickNpcPanels and reused, so that binding the panels doesn't create a delegate
    /// on each tick.
    /// </summary>
    Action<byte, bool>? _askDetail;

    /// <summary>
    /// Kept on the character rather than on the client, because the delegate is bound to that
    /// character's sheet.
    /// </summary>
    ItemDetailLookup KnownDetails => _character.KnownDetails ??= _character.Sheet.TryGetDetail;

    void OpenNpcDialog(NpcDefinition npc)
    {
        if (Me != null) _connection.Npc.Dialog.Open(npc, BuildNpcRows(npc));
    }

    void TickNpc()
    {
        var visit = _connection.Npc;
        // Comes before the dialogue check, so that a dialogue opened on arrival is handled in the
        // same tick.
        TickPendingNpc();
        if (visit.Dialog is not { Visible: true, Npc: { } npc }) return;
        // Talking starts within TalkRange but ends only InteractSlack farther out, so small steps
        // at the edge don't close the dialogue at once.
        if (!WithinNpcRange(npc, TalkLeaveRange))
        {
            visit.Dialog.Close();
            return;
        }

        var function = visit.Dialog.TakeChoice();
        if (function == NpcFunction.None) return;
        OpenNpcService(function, npc, visit.Dialog.Picked);
        // Reached for any choice, even when OpenNpcService found nothing to open, such as an
        // unknown quest.
        visit.Dialog.Close();
    }

    /// <summary>The dialogue opens as soon as the character has walked up, or nearly so when the walk was cut short.</summary>
    void TickPendingNpc()
    {
        if (_connection.Npc.Pending is not { } npc) return;
        if (WithinNpcRange(npc, TalkRange))
        {
            // Ends the walk here, at talking distance, instead of letting it run on to its goal.
            CommandMove(null);
            OpenNpcDialog(npc);
        }
        else if (_connection.Walk.Goal == null)
        {
            // No goal is left and the NPC is still beyond TalkRange, so the walk was cut short.
            // Forgetting the NPC keeps this from being tried again on the next tick; the wider
            // range then decides whether the dialogue opens.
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
            // Storage keepers share the Shop function and differ only by the row's flag, so this
            // case must stand before the plain one, which would match them too.
            case NpcFunction.Shop when row.Storage: AskForStorage(new(npc.Key)); break;
            case NpcFunction.Shop: AskForShop(new(npc.Key), row.Exchange ? ShopAction.OpenExchange : ShopAction.Open); break;
            case NpcFunction.Blacksmith: OpenSmith(new(npc.Key), row.Repair, tabs: true); break;
            case NpcFunction.Quest:
                if (Me == null || !QuestCatalog.IsLoaded || !QuestCatalog.Current.TryGetById(row.QuestId, out var quest)) break;
                _connection.QuestPanel.OpenQuest(quest, _character.Quests, Me.Level, npc.Key);
                break;
            case NpcFunction.Dungeon: SendDungeonIntent(row.QuestId, row.Hard); break;
            case NpcFunction.Quiz: SendQuizIntent(QuizAction.Start, npc.Key, 0, 0); break;
            case NpcFunction.Event: OpenEventPanel(row.EventId, npc); break;
        }
    }

    /// <summary>Whoever turns to another keeper has done with the first one.</summary>
    void TurnTo(Keeper keeper, IServicePanel panel)
    {
        foreach (var other in _connection.Services)
            if (other.Keeper is { } first && first.Key != keeper.Key) other.Close();
        // Set after the loop, which may have closed this very panel if it still belonged to
        // another keeper. Panels of the same keeper key stay open.
        panel.Keeper = keeper;
    }

    void CloseNpcPanels()
    {
        foreach (var panel in _connection.Services) panel.Close();
    }

    void TickNpcPanels()
    {
        var bag = _character.Bag;
        var smith = _connection.Smith;
        // Remote keepers are exempt from the distance check, as are panels without a keeper. A
        // keeper missing from the catalogue counts as out of range.
        foreach (var panel in _connection.Services)
            if (panel.Keeper is { Remote: false } keeper && !WithinNpcRange(keeper.Key, ServiceLeaveRange)) panel.Close();
        // Checked after the closing above, so when that shuts the last window nothing more is
        // bound or sent.
        if (!Array.Exists(_connection.Services, panel => panel.Visible)) return;

        _askDetail ??= SendRequestItemDetail;
        _connection.Shop.Bind(bag.Slots, bag.Gold, bag.Gems, KnownDetails, _askDetail);
        smith.Bind(bag.Slots, bag.Worn, bag.Gold, KnownDetails, _askDetail);
        if (_connection.Storage.Visible) TickStorage();
        TickShop();
        smith.VipLevel = _character.Vip.Level;
        if (smith.TakeRequest(out var forge)) SendBlacksmithIntent(forge);
        if (_connection.QuestPanel.TakeAction(out var action, out var questId, out var choice)) SendQuestIntent(action, questId, choice);
    }

    void RefreshNpcDialog()
    {
        if (_connection.Npc.Dialog is { Visible: true, Npc: { } npc }) _connection.Npc.Dialog.Refresh(BuildNpcRows(npc));
    }
}
