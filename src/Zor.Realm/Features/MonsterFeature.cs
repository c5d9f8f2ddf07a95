using Zor.Shared;

namespace Zor.Realm;

/// <summary>Monsters: they wander, chase who provokes them, fight, give up, and come back after they died.</summary>
sealed partial class MonsterFeature(GameWorld world) : Feature(world)
{
    const float WalkSpeed = 1.2f;
    const float ChaseSpeed = 4.2f;
    const float Sight = 3.5f;
    const double ThoughtSeconds = 0.5;

    /// <summary>No more than that many fall upon somebody who has done them nothing: whoever walks into a camp can fight his way out.</summary>
    const int PackSize = 2;

    /// <summary>How many tiles a monster looks at for a way round.</summary>
    const int DetourBudget = 2000;

    /// <summary>Who vanishes in a fight and strikes on within that time finds the monster as wounded as before.</summary>
    const double SearchSeconds = 3;

    /// <summary>Who has just signed in still waits for the map to appear; until then no beast comes unprovoked.</summary>
    const double UnnoticedSeconds = 10;

    /// <summary>Who signs in again and again on one map isn't left in peace each time.</summary>
    const double KnownSeconds = 60;

    readonly Dictionary<long, (MapDefinition Map, double Since)> _known = [];

    public override void Register(Handlers on)
    {
    }

    /// <summary>Fills a new zone.</summary>
    public void Populate(Zone zone)
    {
        foreach (var point in World.Content.Spawns)
            if (point.Map == zone.Map)
                for (var i = 0; i < point.Count; i++) Spawn(zone, point);
    }

    public override void Enter(Player player)
    {
        foreach (var (id, arrival) in _known)
            if (World.Now > arrival.Since + KnownSeconds) _known.Remove(id);
        if (!_known.TryGetValue(player.Data.Id, out var last) || last.Map != player.Zone.Map)
            _known[player.Data.Id] = last = (player.Zone.Map, World.Now);
        player.UnnoticedUntil = last.Since + UnnoticedSeconds;
    }

    public override void Leave(Player player) => Depart(player);

    /// <summary>
    /// Monsters live only while somebody is with them: what the last one leaves behind must be home and well, or it would
    /// wait at the gate with its anger.
    /// </summary>
    public override void Depart(Player player)
    {
        player.UnnoticedUntil = 0;
        var empty = player.Zone.Players.TrueForAll(each => each == player);
        foreach (var monster in player.Zone.Others.OfType<Monster>())
        {
            monster.Forget(player);
            if (!empty || !monster.Alive || (!monster.GoingHome && monster.Hp == monster.MaxHp)) continue;
            monster.ComeHome();
            var (x, y) = SomewhereNear(player.Zone, monster.Home, monster);
            player.Zone.Place(monster, x, y);
        }
    }

    public override void Tick(double now)
    {
        BringBack(now);
        foreach (var zone in World.Zones)
            if (zone.Players.Count > 0)
                foreach (var entity in zone.Others.ToArray())
                    if (entity is Monster { Alive: true } monster) Live(monster, now);
    }

    /// <summary>Who lives there; <paramref name="hard"/> is the dungeon when its hard mode is played, which may have others.</summary>
    public MonsterDefinition KindAt(SpawnPoint point, DungeonDefinition? hard) =>
        World.Content.Monsters.TryGet(hard?.HardMonster(point.Monster.Key), out var harder) ? harder : point.Monster;

    public Monster Spawn(Zone zone, SpawnPoint point)
    {
        var monster = new Monster(World.NextEntityId(), point, KindAt(point, zone.HardOf), World.Content.Stats.Formula);
        var (x, y) = SomewhereNear(zone, point);
        monster.NextThoughtAt = World.Now + World.Random.NextDouble() * 3;
        zone.Add(monster, x, y);
        return monster;
    }

    /// <summary>A place in the camp with enough room around it, or the one of many with most.</summary>
    (float X, float Y) SomewhereNear(Zone zone, SpawnPoint point, Monster? who = null)
    {
        var (best, widest) = ((point.X, point.Y), -1f);
        for (var i = 0; i < 20 && widest < point.Room; i++)
        {
            var angle = World.Random.NextDouble() * Math.Tau;
            var distance = Math.Sqrt(World.Random.NextDouble()) * point.Radius;
            var (x, y) = ((float)(point.X + Math.Cos(angle) * distance), (float)(point.Y + Math.Sin(angle) * distance));
            // Not across the river either, where nobody gets.
            if (!zone.IsWalkable(x, y) || zone.Map.Grid?.Connected(x, y, point.X, point.Y) == false) continue;
            var room = RoomAt(zone, point, x, y, who);
            if (room > widest) (best, widest) = ((x, y), room);
        }

        return best;
    }

    /// <summary>How far it is to the next monster of the camp, or to where that one is going.</summary>
    static float RoomAt(Zone zone, SpawnPoint point, float x, float y, Monster? who)
    {
        var least = float.MaxValue;
        foreach (var near in zone.Near(point.X, point.Y, point.Radius + point.Room))
        {
            if (near is not Monster { Alive: true } other || other == who) continue;
            var (otherX, otherY) = other.Goal ?? (other.X, other.Y);
            least = MathF.Min(least, MathF.Sqrt((otherX - x) * (otherX - x) + (otherY - y) * (otherY - y)));
        }

        return least;
    }

    void Live(Monster monster, double now)
    {
        if (monster is { Target: null, GoingHome: false } && (now >= monster.HealsAt || !HuntersOf(monster).Any()))
        {
            monster.PeaceAt = now;
            if (monster.Hp < monster.MaxHp) monster.ComeHome();
        }

        if (monster.Effects.Stunned || monster.Casting != null) return;
        if (monster.GoingHome) GoHome(monster, now);
        else if (monster.Target != null) Chase(monster, now);
        else if (now >= monster.NextThoughtAt) Think(monster, now);
        else if (monster.Goal is { } goal) Step(monster, goal.X, goal.Y, WalkSpeed);
    }

    void Think(Monster monster, double now)
    {
        monster.NextThoughtAt = now + ThoughtSeconds;
        if (monster.Kind.Behavior == MonsterBehavior.Aggressive
            && monster.Zone.Near(monster.X, monster.Y, Sight).FirstOrDefault(each => monster.Sees(each) && IsPrey(each, now) && !Beset(each)) is { } prey)
        {
            monster.Target = prey;
            return;
        }

        if (monster.Goal == null && World.Random.NextDouble() < 0.15)
            monster.Goal = SomewhereNear(monster.Zone, monster.Home, monster);
    }

    static bool IsPrey(Entity entity, double now) => entity is Player player ? now >= player.UnnoticedUntil : entity is not Monster;

    static bool Beset(Entity prey)
    {
        var foes = 0;
        foreach (var near in prey.Zone.Near(prey.X, prey.Y, 2 * Sight))
            if (near is Monster { Alive: true } monster && monster.Target == prey && ++foes == PackSize) return true;
        return false;
    }

    void Chase(Monster monster, double now)
    {
        var target = monster.Target!;
        if (!monster.Sees(target))
        {
            var vanished = target.Alive && target.Cell >= 0 && target.Zone == monster.Zone;
            monster.LoseTarget(searches: vanished && now < monster.SawTargetAt + SearchSeconds);
            if (monster.Target == target && monster.Pose == CharacterState.Run) monster.Show(CharacterState.Idle);
            return;
        }

        monster.SawTargetAt = now;
        var away = monster.DistanceTo(monster.Home.X, monster.Home.Y);
        if (away > monster.Home.Reach)
        {
            monster.GiveUp();
            return;
        }

        var near = monster.DistanceTo(target) <= monster.Stats.AttackRange;
        if (monster.Kind.IsBoss) KeepToGround(monster, away, near);

        if (now >= monster.NextAttackAt && World.Skills.TryUse(monster, target))
        {
            monster.NextAttackAt = now + monster.Stats.AttackInterval;
        }
        else if (near && now >= monster.NextAttackAt)
        {
            monster.NextAttackAt = now + monster.Stats.AttackInterval;
            monster.HasStruck = true;
            monster.Detour.Clear();
            World.Combat.Strike(monster, target);
        }
        else if (monster.DrawsBackTo != null || !near)
        {
            var (x, y) = monster.DrawsBackTo != null ? (monster.Home.X, monster.Home.Y) : (target.X, target.Y);
            if (!monster.Effects.Rooted && !Run(monster, x, y)) monster.GiveUp();
        }
        else if ((monster.Effects.Rooted || !MakesRoom(monster, target)) && monster.Pose == CharacterState.Run)
        {
            monster.Show(CharacterState.Idle);
        }
    }

    /// <summary>
    /// Goes around the prey, away from those who stand too near, so that each can be seen and picked. Between two neighbours it stays.
    /// </summary>
    static bool MakesRoom(Monster monster, Entity prey)
    {
        var (x, y) = (monster.X - prey.X, monster.Y - prey.Y);
        if (x == 0 && y == 0) (y, x) = MathF.SinCos(monster.Id);
        float reach = MathF.Sqrt(x * x + y * y), push = 0;
        foreach (var near in monster.Zone.Near(monster.X, monster.Y, monster.Home.Room))
        {
            if (near is not Monster { Alive: true } other || other == monster) continue;
            var gap = monster.DistanceTo(other);
            // Two in one place part by their age.
            push += gap < 0.05f ? Math.Sign((long)monster.Id - other.Id) : (x * (monster.Y - other.Y) - y * (monster.X - other.X)) / (reach * gap * gap);
        }

        if (MathF.Abs(push) < 0.1f) return false;
        var (sin, cos) = MathF.SinCos(push < 0 ? -0.12f : 0.12f);
        Step(monster, prey.X + x * cos - y * sin, prey.Y + x * sin + y * cos, WalkSpeed);
        return true;
    }

    static void GoHome(Monster monster, double now)
    {
        var isFar = monster.DistanceTo(monster.Home.X, monster.Home.Y) > Math.Max(1, monster.Home.Radius);
        if (isFar && Run(monster, monster.Home.X, monster.Home.Y)) return;
        if (monster.Kind.IsBoss && MayRest(monster, now)) monster.Arrive();
        else monster.ComeHome();
    }

    /// <summary>Runs to a point, and round what lies in between; false when no way leads there.</summary>
    static bool Run(Monster monster, float x, float y)
    {
        var corner = monster.Detour.TryPeek(out var next) ? next : (X: x, Y: y);
        float distance = monster.DistanceTo(corner.X, corner.Y), stride = Stride(monster, ChaseSpeed);
        Step(monster, corner.X, corner.Y, ChaseSpeed);
        if (distance <= stride)
        {
            monster.Detour.TryDequeue(out _);
            return true;
        }

        if (distance - monster.DistanceTo(corner.X, corner.Y) >= stride / 4) return true;

        // It only slides along a river or a wall.
        monster.Detour.Clear();
        if (monster.Zone.Map.Grid?.FindPath(monster.X, monster.Y, x, y, DetourBudget) is not { Count: > 0 } way || way[^1] != (x, y)) return false;
        foreach (var each in way) monster.Detour.Enqueue(each);
        return true;
    }

    /// <summary>How far it gets in one tick.</summary>
    static float Stride(Monster monster, float speed) => speed * (float)GameServer.TickSeconds * (float)monster.Effects.Of("MoveSpeed").Apply(1.0);

    /// <summary>One tick's way towards a point, along walls; whoever cannot get on gives up.</summary>
    static void Step(Monster monster, float x, float y, float speed)
    {
        var distance = monster.DistanceTo(x, y);
        var way = Stride(monster, speed);
        var (toX, toY) = distance <= way
            ? (x, y)
            : (monster.X + (x - monster.X) / distance * way, monster.Y + (y - monster.Y) / distance * way);
        if (monster.Zone.Map.Grid is { } grid) (toX, toY) = grid.Resolve(monster.X, monster.Y, toX, toY);

        var stuck = MathF.Abs(toX - monster.X) + MathF.Abs(toY - monster.Y) < 0.001f;
        if (distance <= way || stuck)
        {
            monster.Goal = null;
            monster.Show(CharacterState.Idle);
        }
        else
        {
            monster.Facing = DirectionUtil.FromVector(toX - monster.X, toY - monster.Y);
            monster.Show(CharacterState.Run);
        }

        monster.Zone.Place(monster, toX, toY);
    }
}

sealed partial class Player
{
    public double UnnoticedUntil { get; set; }
}
