namespace Zor.Client;

public sealed partial class ZorClient
{
    bool _followLeader, _followMoving, _followTraveling;
    double _followReplanAt, _followZoneAt;

    /// <summary>Walking to a goal on this map or, through gates, on another.</summary>
    bool _autoTravel;
    string _travelMap = "";
    float _travelX, _travelY;
    NpcDefinition? _travelNpc;

    bool _reviveAsked;

    void TickAutoTravel()
    {
    }

    void TickFollowLeader()
    {
    }

    /// <summary>Asks the server once for each death what it costs to go on; its answer opens the dialog.</summary>
    void TickRevive(EntityView? me)
    {
        if (me is { IsAlive: false })
        {
            if (_reviveAsked) return;
            _reviveAsked = true;
            Send(new ReviveIntentPacket { Choice = ReviveChoice.Wait });
            return;
        }

        (_reviveAsked, _reviveOpen, _reviveBusyUntil) = (false, false, 0);
    }

    /// <summary>The NPC at the entrance of the dungeon that this map is a floor of.</summary>
    NpcDefinition? DungeonEntrance(string mapKey) => null;

    /// <summary>The first place of the world map that stands for the map.</summary>
    static bool FindWorldNode(string mapKey, out int realm, out int node)
    {
        (realm, node) = (-1, -1);
        if (!WorldMapCatalog.IsLoaded) return false;
        var realms = WorldMapCatalog.Current.Realms;
        for (var i = 0; i < realms.Count; i++)
            for (var j = 0; j < realms[i].Nodes.Count; j++)
            {
                if (realms[i].Nodes[j].MapKey != mapKey) continue;
                (realm, node) = (i, j);
                return true;
            }

        return false;
    }

    /// <summary>The teleport stones in the bag.</summary>
    int TicketCount() => WorldMapCatalog.IsLoaded ? CountBagGoods(WorldMapCatalog.Current.TicketKey) : 0;

    PartyRank MyPartyRank()
    {
        foreach (var member in _social.Party)
            if (member.Name == MyCharacterName) return member.Rank;
        return PartyRank.Member;
    }

    /// <summary>The quest can be handed in.</summary>
    bool Ready(QuestDefinition quest) => _questLog.ProgressOf(quest) >= quest.TargetCount;
}
