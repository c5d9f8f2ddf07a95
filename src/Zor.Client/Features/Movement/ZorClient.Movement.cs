namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Walking Walk = new();
    }

    /// <summary>The own steps: where the character is, and where it is to go.</summary>
    internal sealed class Walking
    {
        /// <summary>Where the client expects the own character to be.</summary>
        public Vector3 Position;
        public Direction8 Facing;
        public Vector3? Goal;

        /// <summary>Way points to <see cref="Goal"/>, and the target that they were planned for.</summary>
        public readonly Queue<Vector3> Path = new();
        public Vector3? PathFor;

        /// <summary>The own character walked in this frame.</summary>
        public bool Moving;

        /// <summary>A walking order comes from following or travelling and must not end them.</summary>
        public bool Steering;
        public readonly MoveTrail Trail = new();
        public ushort Sequence;
        public Vector3 SentPosition;
        public Direction8 SentFacing;

        /// <summary>The last message to the server told of a new place.</summary>
        public bool SentMoving;
        public double NextSendAt;
        public double NextIdleSendAt;
        public int Corrections;

        /// <summary>Where the server saw the character last; none once that was compared with the trail.</summary>
        public Vector3? Told;

        /// <summary>After a snap the comparison rests until then.</summary>
        public double CompareFrom;
    }

    const double MoveSendInterval = 0.05, IdleSendInterval = 1;
    const int PathBudget = 40000;

    MapGrid? CurrentGrid => CurrentMap?.Grid;

    /// <summary>
    /// What the player steers by: x east, z north. Zero while the keyboard belongs to a text field, or to the blacksmith's work.
    /// </summary>
    Vector3 MoveDirection()
    {
        if (_connection.Smith.Enchanting && !_joystick.Pushing) return Vector3.Zero;
        if (_joystick.Pushing) return new Vector3(_joystick.DirectionX, 0, -_joystick.DirectionY);
        return new Vector3(Axis(Key.Right, Key.Left), 0, Axis(Key.Up, Key.Down));

        static int Axis(Key forward, Key back) => (ZorInput.KeyHeld(forward) ? 1 : 0) - (ZorInput.KeyHeld(back) ? 1 : 0);
    }

    /// <summary>One frame of own movement. Steering beats a walk to a place, and that beats the chase of the target.</summary>
    void HandleMovement()
    {
        _connection.Walk.Moving = false;
        var rooted = _connection.Effects.Rooted;
        var step = MoveSpeed * _connection.Effects.SpeedFactor * (float)Clock.Delta;
        var direction = MoveDirection();
        var steers = direction.LengthSquared() > 0.01f;
        if (steers) _connection.AutoFight.Stop();
        if (steers && !rooted)
        {
            StopFollowing();
            CommandMove(null);
            direction = Flat(direction);
        }
        else direction = _connection.Walk.Goal is { } target ? WalkTo(target, step) : ChaseDirection();

        if (!rooted && direction.LengthSquared() > 0.01f) Walk(direction, step);
        ReportPosition();
    }

    /// <summary>The direction to the next way point; one that lies within this step is reached at once.</summary>
    Vector3 WalkTo(Vector3 target, float step)
    {
        var walk = _connection.Walk;
        if (walk.PathFor is not { } planned || Vector3.DistanceSquared(planned, target) >= 1e-10f) PlanPath(target);
        var next = walk.Path.TryPeek(out var point) ? point : walk.Goal ?? Here;
        var way = next - Here;
        if (way.X * way.X + way.Z * way.Z > step * step) return Flat(way);

        walk.Position = ResolveWalls(Here, next);
        walk.Path.TryDequeue(out _);
        if (walk.Path.Count == 0) walk.Goal = null;
        walk.Moving = true;
        return Vector3.Zero;
    }

    void Walk(Vector3 direction, float step)
    {
        var place = ResolveWalls(Here, Here + direction * step);
        _connection.Walk.Moving = Vector3.DistanceSquared(place, Here) > 0.000001f;
        // A walk that runs into a wall has ended.
        if (!_connection.Walk.Moving) _connection.Walk.Goal = null;
        _connection.Walk.Position = place;
        _connection.Walk.Facing = DirectionUtil.FromVector(direction.X, direction.Z);
    }

    /// <summary>Nobody strikes behind their back: whoever stands turns to the one they hit.</summary>
    void TurnTo(EntityView? other)
    {
        if (_connection.Walk.Moving || other == null || other.EntityId == MyEntityId) return;
        var way = other.ServerPosition - Here;
        if (way.X * way.X + way.Z * way.Z > 0.01f) _connection.Walk.Facing = DirectionUtil.FromVector(way.X, way.Z);
    }

    /// <summary>Tells the server where the character is: twenty times a second at most, once a second when it stands.</summary>
    void ReportPosition()
    {
        var walk = _connection.Walk;
        // The trail begins where the server puts the character; before that there is nothing to report.
        if (walk.Trail.Count == 0 || Clock.Now < walk.NextSendAt || _transport is not { IsConnected: true } transport) return;
        var moved = Vector3.DistanceSquared(Here, walk.SentPosition) > 0.0001f;
        // The first message after a stop is always sent.
        if (!moved && !walk.SentMoving && walk.Facing == walk.SentFacing && Clock.Now < walk.NextIdleSendAt) return;

        walk.SentMoving = moved;
        (walk.SentPosition, walk.SentFacing) = (Here, walk.Facing);
        (walk.NextSendAt, walk.NextIdleSendAt) = (Clock.Now + MoveSendInterval, Clock.Now + IdleSendInterval);
        var (x, y) = WorldView.ToServer(Here);
        (x, y) = (WithinTile(x), WithinTile(y));
        walk.Trail.Add(Clock.Now, x, y);
        var writer = new PacketWriter(_sendBuffer);
        new MoveInputPacket { Sequence = walk.Sequence++, X = x, Y = y, Direction = walk.Facing }.Write(ref writer);
        transport.SendUnreliable(writer.Written);
    }

    /// <summary>A place travels in hundredths of a tile. The nearest one may already lie in the next tile, and that in a wall.</summary>
    static float WithinTile(float place) => MathF.Min(place, MathF.Floor(place) + 0.99f);

    /// <summary>Sends the character to a place, or with none drops every walking order. Either way the chase and the talk end.</summary>
    void CommandMove(Vector3? destination)
    {
        var walk = _connection.Walk;
        walk.Path.Clear();
        walk.PathFor = null;
        if (!walk.Steering) _connection.Journey.Active = false;
        (walk.Goal, _connection.Target.Chased, _connection.Npc.Pending) = (destination, false, null);
    }

    void PlanPath(Vector3 destination)
    {
        _connection.Walk.Path.Clear();
        _connection.Walk.PathFor = destination;
        // Without a grid the way is straight.
        if (CurrentMap is not { Grid: not null } map) return;
        QueuePath(map, destination, _connection.Walk.Path);
        if (_connection.Walk.Path.Count == 0)
        {
            (_connection.Walk.PathFor, _connection.Walk.Goal) = (null, null);
            return;
        }

        // The walk ends at the place that can be reached, and not in front of a wall.
        var end = _connection.Walk.Path.Last();
        if (Vector3.DistanceSquared(end, destination) > 0.01f) (_connection.Walk.Goal, _connection.Walk.PathFor) = (end, end);
    }

    void QueuePath(MapDefinition map, Vector3 destination, Queue<Vector3> path)
    {
        foreach (var (x, y) in map.FindPath(Here.X, Here.Z, destination.X, destination.Z, PathBudget))
            path.Enqueue(WorldView.ToWorld(x, y));
    }

    /// <summary>Where a straight walk ends that slides along walls.</summary>
    Vector3 ResolveWalls(Vector3 from, Vector3 to)
    {
        if (CurrentGrid is not { } grid) return to;
        var (x, z) = grid.Resolve(from.X, from.Z, to.X, to.Z);
        return new Vector3(x, to.Y, z);
    }

    /// <summary>The level unit vector; zero for a vector too short to have a direction.</summary>
    static Vector3 Flat(Vector3 way)
    {
        way.Y = 0;
        var length = way.Length();
        return length <= 0.00001f ? Vector3.Zero : way / length;
    }

    /// <summary>Tiles a second on foot.</summary>
    public float MoveSpeed { get; set; } = MovementRules.PlayerSpeed;
}
