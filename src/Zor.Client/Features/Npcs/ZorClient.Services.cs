namespace Zor.Client;

public sealed partial class ZorClient
{
    const double VipFreshSeconds = 30;

    /// <summary>The windows that need no NPC nearby.</summary>
    void TickRankingPanels()
    {
        TickLeaderboard();
        if (_worldMap.TakeTravel(out var realm, out var node, out var npcKey))
            Send(new WorldTravelIntentPacket { Realm = (byte)realm, Node = (ushort)node, NpcKey = npcKey });
        TickQuestGoTo();
        TickWorldMapWalk();
        if (_giftcode.TakeSend(out var code, out var confirm)) SendGiftcodeIntent(code, confirm);
        if (_quiz.TakeSend(out var action, out var index, out var answer)) SendQuizIntent(action, "", answer, index);
        while (_mail.TakeSend(out var mailAction, out var mailId)) SendMailIntent(mailAction, mailId);
        _exchange.Bind(_myGems);
        if (_exchange.TakeSend(out var gems)) SendExchangeIntent(gems);
        if (_exchange.TakeTopUp())
        {
            _exchange.Close();
            _topUp.Open();
        }

        TickTopUp();
        TickVip();
        TickFirstTopUp();
        TickChoiceChest();
        TickClassChange();
        if (_books.TakeSocket(out var slot, out var bagSlot)) SendBookIntent(slot, bagSlot);
    }

    void TickLeaderboard()
    {
        _leaderboard.Bind(_social, MyCharacterName);
        if (_leaderboard.TakeRequest(out var board, out var page)) SendLeaderboardIntent(board, page);
        if (_leaderboard.TakeInspect(out var inspected)) InspectByName(inspected);
        if (_leaderboard.TakeWhisper(out var whispered)) _chatPanel.BeginWhisper(_chatLog, whispered);
        if (_leaderboard.TakeBefriend(out var friend)) Befriend(friend);
        if (_leaderboard.TakeBlock(out var name, out var block)) SendFriendIntent(block ? FriendAction.Block : FriendAction.Unblock, name);
    }

    void TickQuestGoTo()
    {
        if (!_questPanel.TakeGoTo(out var quest, out var npcKey)) return;
        NpcDefinition? npc = null;
        if (npcKey.Length > 0 && !(NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(npcKey, out npc))) return;
        _questPanel.Close();
        _npcDialog.Close();
        if (npc != null) TravelOrAsk(npc.MapKey, npc.X, npc.Y, npc, null, false);
        else if (quest != null) TrackQuest(quest);
    }

    void TickWorldMapWalk()
    {
        if (!_worldMap.TakeWalk(out var mapKey, out var npc)) return;
        if (npc != null) StartAutoTravel(npc.MapKey, npc.X, npc.Y, npc);
        else if (MapCatalog.IsLoaded && MapCatalog.Current.TryGet(mapKey, out var map)) StartAutoTravel(mapKey, map.EntryX, map.EntryY, null);
    }

    /// <summary>Travels to where the quest goes on.</summary>
    void TrackQuest(QuestDefinition quest)
    {
        var ready = Ready(quest);
        if (!ready && quest.Kind == QuestKind.Escort && _questPanel.EscortQuestId == quest.Id)
            StartAutoTravel(quest.EscortMap, quest.EscortX, quest.EscortY, null);
        else if (!ready && quest.HasHint) TravelOrAsk(quest.HintMap, quest.HintX, quest.HintY, null, quest, true);
        else if (NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(ready ? quest.SubmitKey : quest.GiverKey, out var npc))
            TravelOrAsk(npc.MapKey, npc.X, npc.Y, npc, quest, true);
    }

    /// <summary>Walks there, or first asks whether to teleport when that is possible.</summary>
    void TravelOrAsk(string mapKey, double x, double y, NpcDefinition? npc, QuestDefinition? quest, bool accepted)
    {
        if (mapKey.Length == 0) return;
        EnterByDoor(ref mapKey, ref x, ref y, ref npc);
        if (mapKey == _mapKey || (_vipFreeTeleports == 0 && TicketCount() == 0) || !FindWorldNode(mapKey, out var realm, out var node)
            || WorldMapCatalog.Current.RealmOf(_mapKey) < 0)
        {
            StartAutoTravel(mapKey, x, y, npc);
            return;
        }

        AskToTeleport(new TravelAsk(mapKey, x, y, npc, realm, node), quest, accepted);
    }

    void StartAutoTravel(string mapKey, double x, double y, NpcDefinition? npc)
    {
        if (mapKey.Length == 0) return;
        _autoFight.Stop();
        StopFollowing();
        // A walk that was under way would go on to its own end first.
        CommandMove(null);
        EnterByDoor(ref mapKey, ref x, ref y, ref npc);
        (_travelMap, _travelX, _travelY, _travelNpc, _travelAimAt, _autoTravel) = (mapKey, (float)x, (float)y, npc, 0, true);
        TickAutoTravel();
    }

    /// <summary>A dungeon's floors are reached by the NPC at its entrance.</summary>
    void EnterByDoor(ref string mapKey, ref double x, ref double y, ref NpcDefinition? npc)
    {
        if (DungeonEntrance(mapKey) is { } door) (mapKey, x, y, npc) = (door.MapKey, door.X, door.Y, door);
    }

    void TickTopUp()
    {
        var now = Clock.RealTime;
        if (_topUpPacks == null && !_topUpPrefetching && now >= _topUpPrefetchAfter) Routines.Start(PrefetchTopUpPacks());
        if (_topUp.Visible) TickTopUpWindow(now);
        else if (_topUpWasVisible) StopTopUp();
    }

    void TickTopUpWindow(double now)
    {
        if (!_topUpWasVisible)
        {
            _topUpWasVisible = true;
            ResumeTopUpOrder();
        }

        if (_topUp.TakeOpenMail())
        {
            _topUp.Close();
            StopTopUp();
            _mail.Open();
            return;
        }

        if (_topUpBusy) return;
        if (_topUp.TakeNeedsPacks())
        {
            if (_topUpPacks != null) _topUp.SetPacks(_topUpPacks);
            Routines.Start(LoadTopUpPacks(_topUpGeneration));
        }
        else if (_topUp.TakePack(out var packKey)) Routines.Start(CreateTopUpOrderFlow(_topUpGeneration, packKey));
        else if (_topUpOrder is { } order && order.PayCode != _topUpPollStopped && now >= _topUpNextPoll
            && TopUpStatus.ShouldPoll(order.Status, (float)(now - _topUpFetchedAt), order.SecondsLeft))
            Routines.Start(PollTopUpOrder(_topUpGeneration, order.PayCode));
    }

    void TickVip()
    {
        if (_vipPanel.TakeOpened() && Clock.RealTime - _vipFetchedAt > VipFreshSeconds) _vipWanted = true;
        if (_vipPanel.TakeRetry()) _vipWanted = true;
        if (_vipPanel.TakeTopUp())
        {
            _vipPanel.Close();
            _topUp.Open();
        }

        if (_vipWanted && !_vipBusy && _loginToken.Length > 0) Routines.Start(LoadVip(_vipGeneration));
    }
}
