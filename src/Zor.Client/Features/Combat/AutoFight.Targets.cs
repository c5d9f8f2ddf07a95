namespace Zor.Client;

/// <summary>
/// The choice of monsters. Those that somebody else is fighting, or that a party mate stands closer to, look further away; those that
/// can't be reached are left alone for a while.
/// </summary>
public sealed partial class AutoFight
{
    /// <param name="Cost">The length of the way to it; 0 when it isn't measured.</param>
    public readonly record struct Candidate(int EntityId, float X, float Y, float Cost = 0);

    public readonly record struct Mate(int EntityId, float X, float Y);

    public const double RetargetSeconds = 1;
    const double ChaseGiveUpSeconds = 3, UnreachableSeconds = 30, ClaimSeconds = 4;
    const float ChaseProgress = 0.5f, ClaimedPenalty = 4, RetargetGain = 0.6f, MateTieSquared = 0.01f;
    const int MostHits = 256;

    readonly Dictionary<int, double> _unreachableUntil = [], _myHitAt = [], _othersHitAt = [];
    readonly List<Mate> _mates = [];
    int _myId, _chaseId;
    float _chaseBest;
    double _chaseSince;

    void ForgetTargets()
    {
        _chaseId = 0;
        _unreachableUntil.Clear();
        _myHitAt.Clear();
        _othersHitAt.Clear();
        _mates.Clear();
    }

    /// <summary>True when the chase gets nowhere and is given up.</summary>
    public bool NoteChase(int targetId, float distance, bool inReach, double now)
    {
        if (inReach || targetId != _chaseId || distance <= _chaseBest - ChaseProgress)
        {
            (_chaseId, _chaseBest, _chaseSince) = (targetId, distance, now);
            return false;
        }

        if (now - _chaseSince < ChaseGiveUpSeconds) return false;
        NoteUnreachable(targetId, now);
        _chaseId = 0;
        return true;
    }

    public void NoteUnreachable(int entityId, double now) => _unreachableUntil[entityId] = now + UnreachableSeconds;
    public void ClearUnreachable(int entityId) => _unreachableUntil.Remove(entityId);
    public bool IsUnreachable(int entityId, double now) => now < _unreachableUntil.GetValueOrDefault(entityId);

    public void NoteHit(int attackerId, int monsterId, int myId, double now)
    {
        if (attackerId == 0 || monsterId == 0) return;
        var hits = attackerId == myId ? _myHitAt : _othersHitAt;
        hits[monsterId] = now;
        if (hits.Count <= MostHits) return;
        foreach (var (id, _) in hits)
            if (!Recent(hits, id, now)) hits.Remove(id);
    }

    public bool EngagedByMe(int monsterId, double now) => Recent(_myHitAt, monsterId, now);
    public bool ClaimedByOthers(int monsterId, double now) => Recent(_othersHitAt, monsterId, now) && !EngagedByMe(monsterId, now);

    static bool Recent(Dictionary<int, double> hits, int monsterId, double now) => hits.TryGetValue(monsterId, out var at) && now - at <= ClaimSeconds;

    public void NoteMates(List<Mate> mates, int myId)
    {
        _myId = myId;
        _mates.Clear();
        foreach (var mate in mates)
            if (mate.EntityId != myId) _mates.Add(mate);
    }

    /// <summary>The cheapest monster; 0 for none.</summary>
    public int PickNextTarget(List<Candidate> candidates, float x, float y, double now) =>
        Active ? Cheapest(candidates, 0, x, y, now).Id : 0;

    /// <summary>A monster that is much cheaper than the current one, unless the character has struck that already; 0 for none.</summary>
    public int BetterTarget(List<Candidate> candidates, int currentId, float x, float y, double now)
    {
        if (!Active || currentId == 0 || EngagedByMe(currentId, now)) return 0;
        var current = candidates.FindIndex(candidate => candidate.EntityId == currentId);
        if (current < 0) return 0;
        var (best, cost) = Cheapest(candidates, currentId, x, y, now);
        return cost < CostOf(candidates[current], x, y, now) * RetargetGain ? best : 0;
    }

    /// <summary>A monster that attacks is fought first, unless another one has been struck.</summary>
    public bool ShouldTurnOn(int attackerId, int currentId, double now) =>
        Active && attackerId != 0 && attackerId != currentId && (currentId == 0 || !EngagedByMe(currentId, now));

    (int Id, float Cost) Cheapest(List<Candidate> candidates, int except, float x, float y, double now)
    {
        var best = (Id: 0, Cost: float.MaxValue);
        foreach (var candidate in candidates)
            if (candidate.EntityId != except && CostOf(candidate, x, y, now) is var cost && cost < best.Cost) best = (candidate.EntityId, cost);
        return best;
    }

    float CostOf(in Candidate candidate, float x, float y, double now)
    {
        var cost = candidate.Cost > 0 ? candidate.Cost : MoveTrail.Distance(x, y, candidate.X, candidate.Y);
        var foreign = ClaimedByOthers(candidate.EntityId, now) || (!EngagedByMe(candidate.EntityId, now) && NearerToMate(candidate, x, y));
        return foreign ? cost * ClaimedPenalty : cost;
    }

    /// <summary>Of equally near ones, the monster's number decides, so that all mates come to the same answer.</summary>
    bool NearerToMate(in Candidate monster, float x, float y)
    {
        var mine = Squared(monster, x, y);
        foreach (var mate in _mates)
        {
            var theirs = Squared(monster, mate.X, mate.Y);
            if (theirs < mine - MateTieSquared) return true;
            if (theirs <= mine + MateTieSquared && (monster.EntityId % 2 != 0 ? _myId < mate.EntityId : mate.EntityId < _myId)) return true;
        }

        return false;

        static float Squared(in Candidate monster, float x, float y) =>
            (monster.X - x) * (monster.X - x) + (monster.Y - y) * (monster.Y - y);
    }
}
