/*
 * Polls the windows that work away from NPCs and turns what was pressed there into packets, other
 * windows or journeys. A press waits in its panel until the matching Take method fetches it here.
 * Wishes to go somewhere come from the quest panel and the world map: TravelOrAsk offers a
 * teleport where one is possible, and otherwise StartAutoTravel fills in the connection's Journey,
 * which TickAutoTravel then acts on.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>The windows that need no NPC nearby.</summary>
    void TickRankingPanels()
    {
        TickLeaderboard();
        if (_character.WorldMap.TakeTravel(out var realm, out var node, out var npcKey))
            Send(new WorldTravelIntentPacket { Realm = (byte)realm, Node = (ushort)node, NpcKey = npcKey });
        TickQuestGoTo();
        TickWorldMapWalk();
        if (_connection.Giftcode.TakeSend(out var code, out var confirm)) SendGiftcodeIntent(code, confirm);
        // The key is empty because the quiz window speaks to no NPC, unlike the Start sent from a
        // dialogue.
        if (_connection.Quiz.TakeSend(out var action, out var index, out var answer)) SendQuizIntent(action, "", answer, index);
        while (_connection.Mail.TakeSend(out var mailAction, out var mailId)) SendMailIntent(mailAction, mailId);
        _connection.Exchange.Bind(_character.Bag.Gems);
        if (_connection.Exchange.TakeSend(out var gems)) SendExchangeIntent(gems);
        if (_connection.Exchange.TakeTopUp())
        {
            // The exchange window gives way to the top-up window, so the two don't lie over each
            // other.
            _connection.Exchange.Close();
            _character.TopUp.Panel.Open();
        }

        TickTopUp();
        TickVip();
        TickFirstTopUp();
        TickChoiceChest();
        TickClassChange();
        if (_connection.Books.TakeSocket(out var slot, out var bagSlot)) SendBookIntent(slot, bagSlot);
    }

    void TickLeaderboard()
    {
        _connection.Leaderboard.Bind(_connection.Social, MyCharacterName);
        if (_connection.Leaderboard.TakeRequest(out var board, out var page)) SendLeaderboardIntent(board, page);
        if (_connection.Leaderboard.TakeInspect(out var inspected)) InspectByName(inspected);
        if (_connection.Leaderboard.TakeWhisper(out var whispered)) _character.Chat.Panel.BeginWhisper(_character.Chat.Log, whispered);
        if (_connection.Leaderboard.TakeBefriend(out var friend)) Befriend(friend);
        // One press serves both directions: the flag tells whether the name is to be blocked or
        // unblocked.
        if (_connection.Leaderboard.TakeBlock(out var name, out var block)) SendFriendIntent(block ? FriendAction.Block : FriendAction.Unblock, name);
    }

    void TickQuestGoTo()
    {
        if (!_connection.QuestPanel.TakeGoTo(out var quest, out var npcKey)) return;
        NpcDefinition? npc = null;
        // An empty key means that the quest itself is to be followed. A key that can't be found
        // ends the matter here, before the windows are closed; the request is used up all the
        // same.
        if (npcKey.Length > 0 && !(NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(npcKey, out npc))) return;
        _connection.QuestPanel.Close();
        _connection.Npc.Dialog.Close();
        if (npc != null) TravelOrAsk(npc.MapKey, npc.X, npc.Y, npc, null, false);
        else if (quest != null) TrackQuest(quest);
    }

    void TickWorldMapWalk()
    {
        if (!_character.WorldMap.TakeWalk(out var mapKey, out var npc)) return;
        // An NPC decides the goal by his own map and place; without one the walk leads to the
        // entry point of the chosen map, if that map is known.
        if (npc != null) StartAutoTravel(npc.MapKey, npc.X, npc.Y, npc);
        else if (MapCatalog.IsLoaded && MapCatalog.Current.TryGet(mapKey, out var map)) StartAutoTravel(mapKey, map.EntryX, map.EntryY, null);
    }

    /// <summary>Travels to where the quest goes on.</summary>
    void TrackQuest(QuestDefinition quest)
    {
        // Readiness decides the goal. A ready quest skips escort and hint and leads to the NPC of
        // SubmitKey. An unready one leads to the escort's goal while that escort is under way,
        // else to its hint, else to the NPC of GiverKey.
        var ready = Ready(quest);
        if (!ready && quest.Kind == QuestKind.Escort && _connection.QuestPanel.EscortQuestId == quest.Id)
            StartAutoTravel(quest.EscortMap, quest.EscortX, quest.EscortY, null);
        else if (!ready && quest.HasHint) TravelOrAsk(quest.HintMap, quest.HintX, quest.HintY, null, quest, true);
        else if (NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(ready ? quest.SubmitKey : quest.GiverKey, out var npc))
            TravelOrAsk(npc.MapKey, npc.X, npc.Y, npc, quest, true);
    }

    /// <summary>Walks there, or first asks whether to teleport when that is possible.</summary>
    void TravelOrAsk(string mapKey, double x, double y, NpcDefinition? npc, QuestDefinition? quest, bool accepted)
    {
        if (mapKey.Length == 0) return;
        // Must precede the checks below, which then judge the entrance instead of the dungeon
        // floor. If that entrance is on the current map, the player walks there without being
        // asked.
        EnterByDoor(ref mapKey, ref x, ref y, ref npc);
        // Walking is left when the goal is on this map, when there is neither a free teleport nor
        // a ticket, when the goal has no world node, or when the current map belongs to no realm.
        if (mapKey == MapKey || (_character.Vip.FreeTeleports == 0 && TicketCount() == 0) || !FindWorldNode(mapKey, out var realm, out var node)
            || WorldMapCatalog.Current.RealmOf(MapKey) < 0)
        {
            StartAutoTravel(mapKey, x, y, npc);
            return;
        }

        AskToTeleport(new TravelAsk(mapKey, x, y, npc, realm, node), quest, accepted);
    }

    void StartAutoTravel(string mapKey, double x, double y, NpcDefinition? npc)
    {
        if (mapKey.Length == 0) return;
        // Fighting and following steer the character as well, so both end before the journey
        // begins.
        _connection.AutoFight.Stop();
        StopFollowing();
        // A walk that was under way would go on to its own end first.
        CommandMove(null);
        // Needed here too, because the world map and escorts call this method without going
        // through TravelOrAsk.
        EnterByDoor(ref mapKey, ref x, ref y, ref npc);
        (_connection.Journey.MapKey, _connection.Journey.X, _connection.Journey.Y, _connection.Journey.Npc, _connection.Journey.AimAt, _connection.Journey.Active) = (mapKey, (float)x, (float)y, npc, 0, true);
        // Takes the first step at once instead of waiting for the next tick.
        TickAutoTravel();
    }

    /// <summary>A dungeon's floors are reached by the NPC at its entrance.</summary>
    void EnterByDoor(ref string mapKey, ref double x, ref double y, ref NpcDefinition? npc)
    {
        // Map, place and NPC are replaced together, so that the journey ends at the door's keeper
        // and not at the old coordinates.
        if (DungeonEntrance(mapKey) is { } door) (mapKey, x, y, npc) = (door.MapKey, door.X, door.Y, door);
    }
}
