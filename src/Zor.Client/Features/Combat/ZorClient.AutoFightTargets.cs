/*
 * Supplies automatic fighting with its target. KeepTarget holds on to a living target, swaps an
 * automatically picked one for a much cheaper monster, or calls PickTarget when there is none.
 * Both choices first run CollectAutoFightMobs, which refills the shared lists of monsters and
 * party mates and has MeasureWalk replace straight distances by walking lengths. AutoFight then
 * compares the costs, and the answer is written to the connection's Target.
 */
namespace Zor.Client;

/// <summary>The monsters among which automatic fighting chooses, with the length of the way to each.</summary>
public sealed partial class ZorClient
{
    const int AutoFightPathProbes = 6, AutoFightPathBudget = 4000;

    /// <summary>For those whose way isn't searched any more.</summary>
    const float AutoFightBlindPenalty = 3;
    /// <summary>
    /// LeastCost keeps a measured way above 0, because AutoFight takes a cost of 0 as not measured.
    /// </summary>
    const float LeastCost = 0.01f, ReachSlack = 0.5f;

    /// <summary>
    /// Both lists are reused and hold only what the latest CollectAutoFightMobs found.
    /// </summary>
    readonly List<AutoFight.Candidate> _autoFightMobs = [];
    readonly List<AutoFight.Mate> _autoFightMates = [];
    Comparison<AutoFight.Candidate>? _byStraightWay;

    /// <summary>Keeps the target or finds another one; false when there is nobody to fight.</summary>
    /// <param name="isNew">It was chosen just now.</param>
    bool KeepTarget(out bool isNew)
    {
        var aim = _connection.Target;
        isNew = false;
        var target = _world!.Get(TargetId);
        if (target is not { IsAlive: true }) return isNew = PickTarget();
        if (target.Kind != EntityKind.Monster && target.EntityId != _connection.AutoFight.AvengeId)
        {
            // The player has chosen somebody else, who may not be a foe.
            aim.AutoPicked = 0;
            // FocusFoe makes this player the one being fought, so the next tick takes it as a
            // valid target; anybody else ends automatic fighting.
            if (IsDuelOpponent(target.EntityId) && _connection.AutoFight.FocusFoe(target.EntityId)) return true;
            _connection.AutoFight.Stop();
            return false;
        }

        // A target that the player chose, or that is already within reach, isn't exchanged.
        if (target.EntityId != aim.AutoPicked || Clock.Now < _connection.AutoFight.RetargetAt || DistanceSquaredTo(target) <= OwnReach * OwnReach) return true;
        _connection.AutoFight.RetargetAt = Clock.Now + AutoFight.RetargetSeconds;
        CollectAutoFightMobs();
        // The other monster must cost less than 60 percent of the current one: against a cost of
        // 10, one of 5.9 wins and one of 6.1 doesn't. This keeps the character from wavering
        // between two.
        var better = _connection.AutoFight.BetterTarget(_autoFightMobs, target.EntityId, Here.X, Here.Z, Clock.Now);
        isNew = better != 0;
        if (isNew) aim.EntityId = aim.AutoPicked = better;
        return true;
    }

    bool PickTarget()
    {
        var aim = _connection.Target;
        CollectAutoFightMobs();
        // With no candidate this writes 0, which also clears a dead or vanished target.
        aim.EntityId = aim.AutoPicked = _connection.AutoFight.PickNextTarget(_autoFightMobs, Here.X, Here.Z, Clock.Now);
        _connection.AutoFight.RetargetAt = Clock.Now + AutoFight.RetargetSeconds;
        if (TargetId == 0) aim.Chased = false;
        return TargetId != 0;
    }

    void CollectAutoFightMobs()
    {
        var fight = _connection.AutoFight;
        _autoFightMobs.Clear();
        _autoFightMates.Clear();
        var (grid, reach) = (CurrentGrid, OwnReach);
        var region = grid?.RegionOf(Here.X, Here.Z) ?? 0;
        foreach (var view in _world!.All)
        {
            if (!view.IsAlive || view.EntityId == MyEntityId) continue;
            var (x, y) = WorldView.ToServer(view.ServerPosition);
            if (view.Kind == EntityKind.Player && _character.Social.IsPartyMate(view.Name)) _autoFightMates.Add(new AutoFight.Mate(view.EntityId, x, y));
            if (view.Kind != EntityKind.Monster) continue;
            if (fight.IsUnreachable(view.EntityId, Clock.Now))
            {
                // An unreachable monster that has come within reach is a candidate again before
                // its 30 seconds are over.
                if (DistanceSquaredTo(view) > reach * reach) continue;
                fight.ClearUnreachable(view.EntityId);
            }

            // Monsters in another region are left out before any path is searched; region 0 turns
            // this test off.
            if (region == 0 || grid!.RegionOf(x, y) == region) _autoFightMobs.Add(new AutoFight.Candidate(view.EntityId, x, y));
        }

        fight.NoteMates(_autoFightMates, MyEntityId);
        // Without a grid the costs stay 0, and AutoFight falls back to the straight distance.
        if (grid != null) MeasureWalk(grid, reach);
    }

    /// <summary>Gives each monster the length of the way to it, nearest first, and drops those that no way leads to.</summary>
    void MeasureWalk(MapGrid grid, float reach)
    {
        // Sorted first so that the few path searches go to the nearest monsters behind walls.
        _autoFightMobs.Sort(_byStraightWay ??= (a, b) => StraightWay(a).CompareTo(StraightWay(b)));
        var (probes, kept) = (0, 0);
        for (var i = 0; i < _autoFightMobs.Count; i++)
        {
            var mob = _autoFightMobs[i];
            var cost = StraightWay(mob);
            // Only blocked monsters use up a search. From the seventh on, the straight distance is
            // tripled instead, so 10 counts as 30.
            if (!grid.LineWalkable(Here.X, Here.Z, mob.X, mob.Y))
                cost = probes++ < AutoFightPathProbes ? WalkTo(grid, mob, reach) : cost * AutoFightBlindPenalty;
            // Kept monsters move to the front of the same list; kept never passes i, so no unread
            // entry is overwritten.
            if (cost < 0) _connection.AutoFight.NoteUnreachable(mob.EntityId, Clock.Now);
            else _autoFightMobs[kept++] = mob with { Cost = Math.Max(cost, LeastCost) };
        }

        _autoFightMobs.RemoveRange(kept, _autoFightMobs.Count - kept);
    }

    float StraightWay(AutoFight.Candidate mob) => MoveTrail.Distance(Here.X, Here.Z, mob.X, mob.Y);

    /// <summary>The length of the way around walls; -1 when it doesn't lead near enough.</summary>
    float WalkTo(MapGrid grid, AutoFight.Candidate mob, float reach)
    {
        var (x, y, length) = (Here.X, Here.Z, 0f);
        foreach (var (nextX, nextY) in grid.FindPath(x, y, mob.X, mob.Y, AutoFightPathBudget))
        {
            length += MoveTrail.Distance(x, y, nextX, nextY);
            (x, y) = (nextX, nextY);
        }

        // The path may end short of the monster. With a reach of 2, an end 2.4 away is accepted
        // and one 2.6 away gives -1. An empty path leaves x and y at the character, so its own
        // distance is tested.
        return MoveTrail.Distance(x, y, mob.X, mob.Y) > reach + ReachSlack ? -1 : length;
    }
}
