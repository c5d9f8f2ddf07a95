namespace Zor.Client;

public sealed partial class ZorClient
{
    const double MoveSendInterval = 0.05, IdleSendInterval = 1;
    const int PathBudget = 40000;

    /// <summary>The own character walked in this frame.</summary>
    bool _selfMoving;

    /// <summary>The last message to the server told of a new place.</summary>
    bool _sentMoving;

    /// <summary>Way points to <see cref="_moveTarget"/>, and the target that they were planned for.</summary>
    readonly Queue<Vector3> _movePath = new();
    Vector3? _movePathFor;

    /// <summary>A walking order comes from following or travelling and must not end them.</summary>
    bool _autoSteering;

    MapGrid? CurrentGrid => CurrentMap?.Grid;

    /// <summary>
    /// What the player steers by: x east, z north. Zero while the keyboard belongs to a text field, or to the blacksmith's work.
    /// </summary>
    Vector3 MoveDirection()
    {
        if (Typing || (_smith.Enchanting && !_joystick.Pushing)) return Vector3.Zero;
        if (_joystick.Pushing) return new Vector3(_joystick.DirectionX, 0, -_joystick.DirectionY);
        return new Vector3(Axis(Key.Right, Key.Left), 0, Axis(Key.Up, Key.Down));

        static int Axis(Key forward, Key back) => (ZorInput.KeyHeld(forward) ? 1 : 0) - (ZorInput.KeyHeld(back) ? 1 : 0);
    }

    /// <summary>One frame of own movement. Steering beats a walk to a place, and that beats the chase of the target.</summary>
    void HandleMovement()
    {
        _selfMoving = false;
        var rooted = _effectBar.Rooted;
        var step = MoveSpeed * _effectBar.SpeedFactor * (float)Clock.Delta;
        var direction = MoveDirection();
        var steers = direction.LengthSquared() > 0.01f;
        if (steers) _autoFight.Stop();
        if (steers && !rooted)
        {
            StopFollowing();
            CommandMove(null);
            direction = Flat(direction);
        }
        else direction = _moveTarget is { } target ? WalkTo(target, step) : ChaseDirection();

        if (!rooted && direction.LengthSquared() > 0.01f) Walk(direction, step);
        ReportPosition();
    }

    /// <summary>The direction to the next way point; one that lies within this step is reached at once.</summary>
    Vector3 WalkTo(Vector3 target, float step)
    {
        if (_movePathFor is not { } planned || Vector3.DistanceSquared(planned, target) >= 1e-10f) PlanPath(target);
        var next = _movePath.TryPeek(out var point) ? point : _moveTarget ?? _intendedPosition;
        var way = next - _intendedPosition;
        if (way.X * way.X + way.Z * way.Z > step * step) return Flat(way);

        _intendedPosition = ResolveWalls(_intendedPosition, next);
        _movePath.TryDequeue(out _);
        if (_movePath.Count == 0) _moveTarget = null;
        _selfMoving = true;
        return Vector3.Zero;
    }

    void Walk(Vector3 direction, float step)
    {
        var place = ResolveWalls(_intendedPosition, _intendedPosition + direction * step);
        _selfMoving = Vector3.DistanceSquared(place, _intendedPosition) > 0.000001f;
        // A walk that runs into a wall has ended.
        if (!_selfMoving) _moveTarget = null;
        _intendedPosition = place;
        _facing = DirectionUtil.FromVector(direction.X, direction.Z);
    }

    /// <summary>Nobody strikes behind their back: whoever stands turns to the one they hit.</summary>
    void TurnTo(EntityView? other)
    {
        if (_selfMoving || other == null || other.EntityId == _myEntityId) return;
        var way = other.ServerPosition - _intendedPosition;
        if (way.X * way.X + way.Z * way.Z > 0.01f) _facing = DirectionUtil.FromVector(way.X, way.Z);
    }

    /// <summary>Tells the server where the character is: twenty times a second at most, once a second when it stands.</summary>
    void ReportPosition()
    {
        if (Clock.Now < _nextMoveSendTime || _transport is not { IsConnected: true } transport) return;
        var moved = Vector3.DistanceSquared(_intendedPosition, _lastSentPosition) > 0.0001f;
        // The first message after a stop is always sent.
        if (!moved && !_sentMoving && _facing == _lastSentFacing && Clock.Now < _nextIdleSendTime) return;

        _sentMoving = moved;
        (_lastSentPosition, _lastSentFacing) = (_intendedPosition, _facing);
        (_nextMoveSendTime, _nextIdleSendTime) = (Clock.Now + MoveSendInterval, Clock.Now + IdleSendInterval);
        var (x, y) = WorldView.ToServer(_intendedPosition);
        _moveTrail.Add(Clock.Now, x, y);
        var writer = new PacketWriter(_sendBuffer);
        new MoveInputPacket { Sequence = _moveSequence++, X = x, Y = y, Direction = _facing }.Write(ref writer);
        transport.SendUnreliable(writer.Written);
    }

    /// <summary>Sends the character to a place, or with none drops every walking order. Either way the chase and the talk end.</summary>
    void CommandMove(Vector3? destination)
    {
        _movePath.Clear();
        _movePathFor = null;
        if (!_autoSteering) _autoTravel = false;
        (_moveTarget, _chaseTarget, _pendingNpc) = (destination, false, null);
    }

    void PlanPath(Vector3 destination)
    {
        _movePath.Clear();
        _movePathFor = destination;
        // Without a grid the way is straight.
        if (CurrentGrid is not { } grid) return;
        QueuePath(grid, destination, _movePath);
        if (_movePath.Count == 0)
        {
            (_movePathFor, _moveTarget) = (null, null);
            return;
        }

        // The walk ends at the place that can be reached, and not in front of a wall.
        var end = _movePath.Last();
        if (Vector3.DistanceSquared(end, destination) > 0.01f) (_moveTarget, _movePathFor) = (end, end);
    }

    void QueuePath(MapGrid grid, Vector3 destination, Queue<Vector3> path)
    {
        foreach (var (x, y) in grid.FindPath(_intendedPosition.X, _intendedPosition.Z, destination.X, destination.Z, PathBudget))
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
}
