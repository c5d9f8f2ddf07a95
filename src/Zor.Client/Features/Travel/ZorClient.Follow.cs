/*
 * Keeps the character walking after the party's leader. TickFollowLeader picks the case: in the
 * same zone KeepUpWith aims at the leader, on another map FollowThroughGate aims at the next gate,
 * and otherwise the walk is held. SteerFollow starts each of these walks and records it in
 * Following, whose Moving flag tells the follower's own walk from one begun elsewhere. Holding
 * ends just the walk, while stopping also switches following off.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Following Follow = new();
    }

    /// <summary>Walking after the party's leader.</summary>
    internal sealed class Following
    {
        /// <summary>
        /// Stays true while the walk is held, so following resumes by itself; only StopFollowing
        /// clears it.
        /// </summary>
        public bool Active;
        public bool Moving;
        /// <summary>
        /// Set while heading for a gate; it lets a travel rejection be tied to following.
        /// </summary>
        public bool Traveling;
        public double ReplanAt;
        /// <summary>
        /// The point last aimed at, which may lag behind where the leader is now.
        /// </summary>
        public Vector3 Goal;
        public MapGate? Gate;
        public (string From, string To) GateFor;
        public double GateUntil;
    }

    /// <summary>A follower sets off at the one distance from the leader and stops at the other.</summary>
    const float FollowStartDistance = 3, FollowStopDistance = 1.5f;

    /// <summary>How far the leader must have gone on, and for how long, before the walk is aimed anew.</summary>
    const float FollowReplanDistance = 1;
    /// <summary>
    /// Serves both as the least time between aims and as the life of a kept gate search.
    /// </summary>
    const double FollowReplanSeconds = 0.4;

    readonly Wording<string> _followMapText = new(map => "→ " + map);

    /// <summary>One step after the party's leader.</summary>
    void TickFollowLeader()
    {
        var follow = _character.Follow;
        if (!follow.Active || Me is not { } me) return;
        // Death or a leader who can't be followed ends following for good; the cases further down
        // merely pause it.
        if (!me.IsAlive || !PartyHud.CanFollow(_character.Social, MyCharacterName))
        {
            StopFollowing();
            return;
        }

        // The walk has ended or was dropped elsewhere. Without this reset KeepUpWith would go on
        // judging by the moving rule and not by the start distance.
        if (_connection.Walk.Goal == null) follow.Moving = false;
        if (FollowPausedForCombat() || !TryGetPartyLeader(out var leader) || leader.MapKey.Length == 0) HoldFollow();
        else if (leader.SameZone)
        {
            follow.Traveling = false;
            if (LeaderView(leader) is { } view) KeepUpWith(view.ServerPosition);
            else HoldFollow();
        }
        else if (leader.MapKey != MapKey) FollowThroughGate(leader.MapKey);
        else HoldFollow();
    }

    void KeepUpWith(Vector3 place)
    {
        var follow = _character.Follow;
        // Height is left out, so a leader on a slope or step counts by ground distance.
        var distance = Vector2.Distance(new(place.X, place.Z), new(Here.X, Here.Z));
        // The two distances keep the follower from twitching. At 2.5 a standing one stays and a
        // moving one walks on; it starts beyond 3 and stops at 1.5. On the move, a new aim needs
        // both 0.4 seconds passed and a place more than 1 from the old goal.
        if (distance <= FollowStopDistance) HoldFollow();
        else if (follow.Moving
            ? Clock.Now >= follow.ReplanAt && Vector3.DistanceSquared(place, follow.Goal) > FollowReplanDistance * FollowReplanDistance
            : distance > FollowStartDistance) SteerFollow(place);
    }

    /// <summary>Who fights doesn't run away.</summary>
    bool FollowPausedForCombat() => AutoAttacking() || _connection.Target.Chased && _world?.Get(TargetId) is { IsAlive: true };

    void HoldFollow()
    {
        // A goal is cleared only if following set it, so a walk the player began stays untouched.
        if (!_character.Follow.Moving) return;
        (_character.Follow.Moving, _connection.Walk.Goal) = (false, null);
    }

    void FollowThroughGate(string leaderMap)
    {
        var follow = _character.Follow;
        if (GateToLeader(leaderMap) is not { } gate)
        {
            HoldFollow();
            follow.Traveling = false;
            return;
        }

        follow.Traveling = true;
        var goal = WorldView.ToWorld((float)gate.X, (float)gate.Y);
        // Whoever stands at the gate already waits a moment for the server to let them through.
        var isOnTheWay = follow.Moving ? Vector3.DistanceSquared(goal, follow.Goal) <= 0.01f : Clock.Now < follow.ReplanAt;
        // On the move, the aim is renewed only if the gate lies more than 0.1 from the goal (0.01
        // is squared). Standing, it is renewed at most once per 0.4 seconds.
        if (!isOnTheWay) SteerFollow(goal);
    }

    /// <summary>The search looks at many maps, so its answer is kept for a moment.</summary>
    MapGate? GateToLeader(string leaderMap)
    {
        var follow = _character.Follow;
        // Either map changing makes the kept answer useless before its time is up. Null is kept as
        // well, so a missing route isn't searched for each tick.
        if (Clock.Now >= follow.GateUntil || follow.GateFor != (MapKey, leaderMap))
            (follow.Gate, follow.GateFor, follow.GateUntil) = (NextGate(MapKey, leaderMap), (MapKey, leaderMap), Clock.Now + FollowReplanSeconds);
        return follow.Gate;
    }

    void SteerFollow(Vector3 goal)
    {
        var follow = _character.Follow;
        Steer(goal);
        (follow.Goal, follow.Moving, follow.ReplanAt) = (goal, true, Clock.Now + FollowReplanSeconds);
    }

    /// <summary>Where the leader is, when not in view.</summary>
    string FollowNote
    {
        get
        {
            // Empty means there is nothing to report: following is off, no leader exists or,
            // below, the leader is in view.
            if (!_character.Follow.Active || !TryGetPartyLeader(out var leader)) return "";
            if (leader.MapKey.Length == 0) return "offline";
            if (leader.SameZone) return LeaderView(leader) != null ? "" : Loc.T("ngoài tầm");
            if (leader.MapKey == MapKey) return Loc.T("khác bản");
            if (GateToLeader(leader.MapKey) == null) return Loc.T("không có đường");
            return MapCatalog.IsLoaded && MapCatalog.Current.TryGet(leader.MapKey, out var map)
                ? _followMapText.For(map.DisplayName)
                : Loc.T("sang map khác");
        }
    }

    EntityView? LeaderView(PartyMemberView leader)
    {
        // The id gives a quick lookup, but it counts only if the name fits too; otherwise the
        // players in view are searched by name.
        if (_world?.Get(leader.EntityId) is { } view && view.Name == leader.Name) return view;
        foreach (var other in _world!.All)
            if (other.Kind == EntityKind.Player && other.Name == leader.Name) return other;
        return null;
    }

    bool TryGetPartyLeader(out PartyMemberView leader)
    {
        foreach (var member in _character.Social.Party)
            if (member.Rank == PartyRank.Leader)
            {
                leader = member;
                return true;
            }

        leader = default;
        return false;
    }

    /// <summary>
    /// Switching on also drops the journey, the pending NPC and the chase, which would compete for
    /// the same walk. ReplanAt becomes 0 so that a walk to a gate can begin at once.
    /// </summary>
    void ToggleFollowLeader()
    {
        var follow = _character.Follow;
        if (follow.Active)
        {
            StopFollowing();
            return;
        }

        (follow.Active, follow.ReplanAt, follow.Traveling) = (true, 0, false);
        (_connection.Journey.Active, _connection.Npc.Pending, _connection.Target.Chased) = (false, null, false);
    }

    void StopFollowing()
    {
        var follow = _character.Follow;
        // Must come before the flags are reset, since Moving decides whether the goal is the
        // follower's own.
        if (follow.Active && follow.Moving) _connection.Walk.Goal = null;
        (follow.Active, follow.Moving, follow.Traveling) = (false, false, false);
    }

    /// <summary>The leader went where this character may not go.</summary>
    void OnFollowTravelRejected()
    {
        var follow = _character.Follow;
        // The rejection counts only while heading for a gate and standing in it, so one met
        // elsewhere doesn't switch following off.
        if (!follow.Active || !follow.Traveling || !StandsIn(follow.Gate)) return;
        StopFollowing();
        ShowNotice(Loc.T("Không theo được đội trưởng — đã tắt \"Theo đội trưởng\"."));
    }
}
