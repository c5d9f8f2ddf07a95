namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Following Follow = new();
    }

    /// <summary>Walking after the party's leader.</summary>
    internal sealed class Following
    {
        public bool Active;
        public bool Moving;
        public bool Traveling;
        public double ReplanAt;
        public Vector3 Goal;
        public MapGate? Gate;
        public (string From, string To) GateFor;
        public double GateUntil;
    }

    /// <summary>A follower sets off at the one distance from the leader and stops at the other.</summary>
    const float FollowStartDistance = 3, FollowStopDistance = 1.5f;

    /// <summary>How far the leader must have gone on, and for how long, before the walk is aimed anew.</summary>
    const float FollowReplanDistance = 1;
    const double FollowReplanSeconds = 0.4;

    readonly Wording<string> _followMapText = new(map => "→ " + map);

    /// <summary>One step after the party's leader.</summary>
    void TickFollowLeader()
    {
        if (!_connection.Follow.Active || Me is not { } me) return;
        if (!me.IsAlive || !PartyHud.CanFollow(_connection.Social, MyCharacterName))
        {
            StopFollowing();
            return;
        }

        if (_connection.Walk.Goal == null) _connection.Follow.Moving = false;
        if (FollowPausedForCombat() || !TryGetPartyLeader(out var leader) || leader.MapKey.Length == 0) HoldFollow();
        else if (leader.SameZone)
        {
            _connection.Follow.Traveling = false;
            if (LeaderView(leader) is { } view) KeepUpWith(view.ServerPosition);
            else HoldFollow();
        }
        else if (leader.MapKey != MapKey) FollowThroughGate(leader.MapKey);
        else HoldFollow();
    }

    void KeepUpWith(Vector3 place)
    {
        var distance = Vector2.Distance(new(place.X, place.Z), new(Here.X, Here.Z));
        if (distance <= FollowStopDistance) HoldFollow();
        else if (_connection.Follow.Moving
            ? Clock.Now >= _connection.Follow.ReplanAt && Vector3.DistanceSquared(place, _connection.Follow.Goal) > FollowReplanDistance * FollowReplanDistance
            : distance > FollowStartDistance) SteerFollow(place);
    }

    /// <summary>Who fights doesn't run away.</summary>
    bool FollowPausedForCombat() => AutoAttacking() || _connection.Target.Chased && _world?.Get(TargetId) is { IsAlive: true };

    void HoldFollow()
    {
        if (!_connection.Follow.Moving) return;
        (_connection.Follow.Moving, _connection.Walk.Goal) = (false, null);
    }

    void FollowThroughGate(string leaderMap)
    {
        if (GateToLeader(leaderMap) is not { } gate)
        {
            HoldFollow();
            _connection.Follow.Traveling = false;
            return;
        }

        _connection.Follow.Traveling = true;
        var goal = WorldView.ToWorld((float)gate.X, (float)gate.Y);
        // Whoever stands at the gate already waits a moment for the server to let them through.
        var isOnTheWay = _connection.Follow.Moving ? Vector3.DistanceSquared(goal, _connection.Follow.Goal) <= 0.01f : Clock.Now < _connection.Follow.ReplanAt;
        if (!isOnTheWay) SteerFollow(goal);
    }

    /// <summary>The search looks at many maps, so its answer is kept for a moment.</summary>
    MapGate? GateToLeader(string leaderMap)
    {
        if (Clock.Now >= _connection.Follow.GateUntil || _connection.Follow.GateFor != (MapKey, leaderMap))
            (_connection.Follow.Gate, _connection.Follow.GateFor, _connection.Follow.GateUntil) = (NextGate(MapKey, leaderMap), (MapKey, leaderMap), Clock.Now + FollowReplanSeconds);
        return _connection.Follow.Gate;
    }

    void SteerFollow(Vector3 goal)
    {
        Steer(goal);
        (_connection.Follow.Goal, _connection.Follow.Moving, _connection.Follow.ReplanAt) = (goal, true, Clock.Now + FollowReplanSeconds);
    }

    /// <summary>Where the leader is, when not in view.</summary>
    string FollowNote
    {
        get
        {
            if (!_connection.Follow.Active || !TryGetPartyLeader(out var leader)) return "";
            if (leader.MapKey.Length == 0) return "offline";
            if (leader.SameZone) return LeaderView(leader) != null ? "" : Loc.T("ngoài tầm");
            if (leader.MapKey == MapKey) return Loc.T("khác bản");
            if (GateToLeader(leader.MapKey) == null) return Loc.T("không có đường");
            return MapCatalog.IsLoaded && MapCatalog.Current.TryGet(leader.MapKey, out var map) ? _followMapText.For(map.DisplayName) : Loc.T("sang map khác");
        }
    }

    EntityView? LeaderView(PartyMemberView leader)
    {
        if (_world?.Get(leader.EntityId) is { } view && view.Name == leader.Name) return view;
        foreach (var other in _world!.All)
            if (other.Kind == EntityKind.Player && other.Name == leader.Name) return other;
        return null;
    }

    bool TryGetPartyLeader(out PartyMemberView leader)
    {
        foreach (var member in _connection.Social.Party)
            if (member.Rank == PartyRank.Leader)
            {
                leader = member;
                return true;
            }

        leader = default;
        return false;
    }
}
