namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>A follower sets off at the one distance from the leader and stops at the other.</summary>
    const float FollowStartDistance = 3, FollowStopDistance = 1.5f;

    /// <summary>How far the leader must have gone on, and for how long, before the walk is aimed anew.</summary>
    const float FollowReplanDistance = 1;
    const double FollowReplanSeconds = 0.4;

    bool _followLeader, _followMoving, _followTraveling;
    double _followReplanAt;
    Vector3 _followGoal;
    MapGate? _followGate;
    (string From, string To) _followGateFor;
    double _followGateUntil;
    readonly Wording<string> _followMapText = new(map => "→ " + map);

    /// <summary>One step after the party's leader.</summary>
    void TickFollowLeader()
    {
        if (!_followLeader || Me is not { } me) return;
        if (!me.IsAlive || !PartyHud.CanFollow(_social, MyCharacterName))
        {
            StopFollowing();
            return;
        }

        if (_moveTarget == null) _followMoving = false;
        if (FollowPausedForCombat() || !TryGetPartyLeader(out var leader) || leader.MapKey.Length == 0) HoldFollow();
        else if (leader.SameZone)
        {
            _followTraveling = false;
            if (LeaderView(leader) is { } view) KeepUpWith(view.ServerPosition);
            else HoldFollow();
        }
        else if (leader.MapKey != _mapKey) FollowThroughGate(leader.MapKey);
        else HoldFollow();
    }

    void KeepUpWith(Vector3 place)
    {
        var distance = Vector2.Distance(new(place.X, place.Z), new(_intendedPosition.X, _intendedPosition.Z));
        if (distance <= FollowStopDistance) HoldFollow();
        else if (_followMoving
            ? Clock.Now >= _followReplanAt && Vector3.DistanceSquared(place, _followGoal) > FollowReplanDistance * FollowReplanDistance
            : distance > FollowStartDistance) SteerFollow(place);
    }

    /// <summary>Who fights doesn't run away.</summary>
    bool FollowPausedForCombat() => AutoAttacking() || _chaseTarget && _world?.Get(_targetEntityId) is { IsAlive: true };

    void HoldFollow()
    {
        if (!_followMoving) return;
        (_followMoving, _moveTarget) = (false, null);
    }

    void FollowThroughGate(string leaderMap)
    {
        if (GateToLeader(leaderMap) is not { } gate)
        {
            HoldFollow();
            _followTraveling = false;
            return;
        }

        _followTraveling = true;
        var goal = WorldView.ToWorld((float)gate.X, (float)gate.Y);
        // Whoever stands at the gate already waits a moment for the server to let them through.
        var isOnTheWay = _followMoving ? Vector3.DistanceSquared(goal, _followGoal) <= 0.01f : Clock.Now < _followReplanAt;
        if (!isOnTheWay) SteerFollow(goal);
    }

    /// <summary>The search looks at many maps, so its answer is kept for a moment.</summary>
    MapGate? GateToLeader(string leaderMap)
    {
        if (Clock.Now >= _followGateUntil || _followGateFor != (_mapKey, leaderMap))
            (_followGate, _followGateFor, _followGateUntil) = (NextGate(_mapKey, leaderMap), (_mapKey, leaderMap), Clock.Now + FollowReplanSeconds);
        return _followGate;
    }

    void SteerFollow(Vector3 goal)
    {
        Steer(goal);
        (_followGoal, _followMoving, _followReplanAt) = (goal, true, Clock.Now + FollowReplanSeconds);
    }

    /// <summary>Where the leader is, when not in view.</summary>
    string FollowNote
    {
        get
        {
            if (!_followLeader || !TryGetPartyLeader(out var leader)) return "";
            if (leader.MapKey.Length == 0) return "offline";
            if (leader.SameZone) return LeaderView(leader) != null ? "" : Loc.T("ngoài tầm");
            if (leader.MapKey == _mapKey) return Loc.T("khác bản");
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
        foreach (var member in _social.Party)
            if (member.Rank == PartyRank.Leader)
            {
                leader = member;
                return true;
            }

        leader = default;
        return false;
    }
}
