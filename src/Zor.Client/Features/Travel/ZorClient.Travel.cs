namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly WorldMapPanel WorldMap = new();
    }

    partial class ConnectionScope
    {
        public readonly Journey Journey = new();
    }

    /// <summary>A walk to a goal on this map or, through gates, on another; and the question whether to teleport there.</summary>
    internal sealed class Journey
    {
        /// <summary>Walking to a goal on this map or, through gates, on another.</summary>
        public bool Active;

        /// <summary>The teleport that shortens it.</summary>
        public Awaited Teleport;
        public string MapKey = "";
        public float X;
        public float Y;
        public NpcDefinition? Npc;

        /// <summary>Which it leads through next.</summary>
        public MapGate? Gate;
        public double AimAt;

        /// <summary>None while nothing is asked.</summary>
        public TravelAsk? Ask;
        public Rect AskPlace;
    }

    /// <summary>One step of a journey: to the next gate, and on the goal's map to the place or the NPC.</summary>
    void TickAutoTravel()
    {
        if (!_connection.Journey.Active || Me is not { } me) return;
        if (!me.IsAlive) StopAutoTravel();
        else if (MapKey == _connection.Journey.MapKey)
        {
            StopAutoTravel();
            if (_connection.Journey.Npc is not { } npc) Steer(WorldView.ToWorld(_connection.Journey.X, _connection.Journey.Y));
            else
            {
                _connection.Walk.Steering = true;
                ApproachNpc(npc);
                _connection.Walk.Steering = false;
            }
        }
        // Any other order would have ended the journey, so this walk leads to the gate. Whoever stands there waits to be let through.
        else if (_connection.Walk.Goal != null || Clock.Now < _connection.Journey.AimAt) return;
        else if (NextGate(MapKey, _connection.Journey.MapKey) is { } gate)
        {
            (_connection.Journey.Gate, _connection.Journey.AimAt) = (gate, Clock.Now + FollowReplanSeconds);
            Steer(WorldView.ToWorld((float)gate.X, (float)gate.Y));
        }
        else
        {
            StopAutoTravel();
            ShowNotice(Loc.T("Không tìm được đường tới đó."));
        }
    }

    void StopAutoTravel() => _connection.Journey.Active = false;

    /// <summary>An order to walk that doesn't end following or a journey.</summary>
    void Steer(Vector3 destination)
    {
        _connection.Walk.Steering = true;
        CommandMove(destination);
        _connection.Walk.Steering = false;
    }

    /// <summary>The first gate of the way from where the character stands to another map.</summary>
    MapGate? NextGate(string from, string to)
    {
        if (!MapCatalog.IsLoaded || !MapCatalog.Current.TryGet(from, out var start)) return null;
        var (x, y) = WorldView.ToServer(Here);
        return GateRoute.First(start, x, y, to, Me?.Level ?? 0);
    }

    void StartAutoTravel(string mapKey, double x, double y, NpcDefinition? npc)
    {
        var journey = _connection.Journey;
        if (mapKey.Length == 0) return;
        _connection.AutoFight.Stop();
        StopFollowing();
        // A walk that was under way would go on to its own end first.
        CommandMove(null);
        EnterByDoor(ref mapKey, ref x, ref y, ref npc);
        (journey.MapKey, journey.X, journey.Y) = (mapKey, (float)x, (float)y);
        (journey.Npc, journey.AimAt, journey.Active) = (npc, 0, true);
        TickAutoTravel();
    }

    /// <summary>Walks there, or first asks whether to teleport when that is possible and no window is in the way.</summary>
    void TravelOrAsk(string mapKey, double x, double y, NpcDefinition? npc, QuestDefinition? quest, bool accepted)
    {
        if (mapKey.Length == 0) return;
        EnterByDoor(ref mapKey, ref x, ref y, ref npc);
        if (mapKey == MapKey || !CanAskToTeleport || (_character.Vip.FreeTeleports == 0 && TicketCount() == 0) || !FindWorldNode(mapKey, out var realm, out var node)
            || WorldMapCatalog.Current.RealmOf(MapKey) < 0)
        {
            StartAutoTravel(mapKey, x, y, npc);
            return;
        }

        AskToTeleport(new TravelAsk(mapKey, x, y, npc, realm, node), quest, accepted);
    }

    /// <summary>A dungeon's floors are reached by the NPC at its entrance.</summary>
    void EnterByDoor(ref string mapKey, ref double x, ref double y, ref NpcDefinition? npc)
    {
        if (DungeonEntrance(mapKey) is { } door) (mapKey, x, y, npc) = (door.MapKey, door.X, door.Y, door);
    }

    /// <summary>
    /// Who lets one into the dungeon that this map is a floor of: a guard on the map where one is, or else one to whom gates lead, preferably
    /// of one's own people; none for whoever is inside already.
    /// </summary>
    NpcDefinition? DungeonEntrance(string mapKey)
    {
        if (!DungeonCatalog.IsLoaded || !NpcCatalog.IsLoaded || !DungeonCatalog.Current.TryGetByMap(mapKey, out var dungeon)
            || dungeon.Maps.Contains(MapKey)) return null;
        var mine = MyFactionKey();
        return dungeon.Npcs.Select(key => NpcCatalog.Current.TryGet(key, out var guard) ? guard : null).OfType<NpcDefinition>()
            .OrderByDescending(Nearness).FirstOrDefault();

        int Nearness(NpcDefinition guard) =>
            guard.MapKey == MapKey ? 3
            : NextGate(MapKey, guard.MapKey) == null ? 0
            : mine.Length > 0 && MapCatalog.Current.TryGet(guard.MapKey, out var map) && map.Faction == mine ? 2 : 1;
    }

    void ApplyTravelRejected(TravelRejectedPacket rejected)
    {
        ShowNotice(ZoneBoard.Describe(rejected.Reason, rejected.ZoneIndex));
        _connection.Zones.Board.MarkRejected(rejected.ZoneIndex, Clock.Now);
        OnFollowTravelRejected();
        var journey = _connection.Journey;
        var onlyTeleport = journey.Teleport.Waiting;
        journey.Teleport.Answered();
        if (!journey.Active || onlyTeleport || !StandsIn(journey.Gate)) return;
        // Whoever isn't let through a gate would walk up to it for ever.
        StopAutoTravel();
        _connection.Walk.Goal = null;
    }

    /// <summary>A gate that lies on the way to another one may refuse whom it likes.</summary>
    bool StandsIn(MapGate? gate)
    {
        var (x, y) = WorldView.ToServer(Here);
        return gate?.Contains(x, y) == true;
    }

    void SendDungeonIntent(ushort dungeonId, bool hard) => Send(new DungeonIntentPacket { DungeonId = dungeonId, Hard = hard });

    void ApplyDungeonNotice(DungeonNoticePacket notice) =>
        ShowNoticeUnlessEmpty(NpcFunctionText.Dungeon(notice.Notice, notice.DungeonId, notice.Seconds));
}
