using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// Players report where they have walked; the server believes what their speed and the walls allow. What it does not
/// believe it answers with the place where the player really stands.
/// </summary>
sealed class MovementFeature(GameWorld world) : Feature(world)
{
    const double GateRefusalSeconds = 3;

    public override void Register(Handlers on) => on.On<MoveInputPacket>(Move);

    /// <summary>Another client counts its steps anew.</summary>
    public override void Enter(Player player) => player.LastStep = null;

    void Move(Player player, MoveInputPacket input)
    {
        // Steps travel unreliably and may overtake each other.
        if (!player.Alive || player.Effects.Stunned || (short)(input.Sequence - (player.LastStep ?? input.Sequence)) < 0)
            return;
        player.LastStep = input.Sequence;
        player.Facing = input.Direction;
        player.Stirred = true;
        player.LastInputAt = World.Now;
        if (!MayReach(player, input.X, input.Y)) return;

        var moved = input.X != player.X || input.Y != player.Y;
        player.Pose = moved ? CharacterState.Run : CharacterState.Idle;
        if (!moved) return;
        player.Zone.Place(player, input.X, input.Y);
        if (player.Zone.Map.GateAt(player.X, player.Y) is { } gate) Pass(player, gate);
    }

    /// <summary>Walking saves up no more than half a second of way, so a late message may carry a longer step.</summary>
    bool MayReach(Player player, float x, float y)
    {
        var speed = MovementRules.PlayerSpeed * MovementRules.SpeedTolerance * player.SpeedFactor;
        var now = GameServer.Now;
        player.StepBudget = Math.Min(
            player.StepBudget + (now - player.StepBudgetAt) * speed, MovementRules.BudgetCapSeconds * speed);
        player.StepBudgetAt = now;

        var distance = player.DistanceTo(x, y);
        if (distance > player.StepBudget + 0.05 || (distance > 0 && player.Effects.Rooted) || !player.Zone.IsWalkable(x, y))
            return false;
        if (player.Zone.Map.Grid is { } grid
            && (distance > 1 ? !LeadsTo(grid, player.X, player.Y, x, y) : grid.IsClosedBetween(player.X, player.Y, x, y)))
            return false;
        player.StepBudget -= distance;
        return true;
    }

    /// <summary>After a lost message a long step may lead round a corner, along which the player has slid.</summary>
    static bool LeadsTo(MapGrid grid, float fromX, float fromY, float x, float y) =>
        grid.LineWalkable(fromX, fromY, x, y)
        || (grid.LineWalkable(fromX, fromY, x, fromY) && grid.LineWalkable(x, fromY, x, y))
        || (grid.LineWalkable(fromX, fromY, fromX, y) && grid.LineWalkable(fromX, y, x, y));

    void Pass(Player player, MapGate gate)
    {
        var refusal = World.Roads.Refusal(player, Way.Gate, gate.NeedLevel);
        if (refusal == TravelRejection.None && player.Zone.Holds(gate.RequiresClear)) refusal = TravelRejection.GateSealed;
        if (refusal != TravelRejection.None)
        {
            if (player.RefusedBy == gate && World.Now < player.GateRefusedUntil) return;
            (player.RefusedBy, player.GateRefusedUntil) = (gate, World.Now + GateRefusalSeconds);
            player.Send(new TravelRejectedPacket { Reason = refusal });
            if (refusal == TravelRejection.GateSealed && player.Zone.Living(gate.RequiresClear).ToList() is var guards)
                ChatFeature.Tell(player, $"Cổng còn đóng: phải hạ hết {guards[0].Name} giữ cổng, còn {guards.Count}.");
            return;
        }

        // The battlefield is nowhere near home, so its gate leads there, as withdrawing does.
        if (player.Zone.Owner is GuildWarMatch)
        {
            World.Revive.ToTown(player);
            return;
        }

        var map = gate.ToMap!;
        var (x, y) = gate.HasArrival ? ((float)gate.ToX, (float)gate.ToY) : map.EntryPoint;
        if (!map.Instanced) (map, x, y) = World.Roads.Outside(player, map, x, y);
        World.Travel(player, map, x, y);
    }

    public override void Tick(double now)
    {
        // A client that stops reports it once; if that message is lost, nobody should run on the spot.
        foreach (var player in World.Players)
            if (player.Pose == CharacterState.Run && now - player.LastInputAt > 0.3)
            {
                player.Pose = CharacterState.Idle;
                player.Stirred = true;
            }
    }
}

sealed partial class Player
{
    public double LastInputAt { get; set; }
    public ushort? LastStep { get; set; }
    public double StepBudget { get; set; }
    public double StepBudgetAt { get; set; }
    public MapGate? RefusedBy { get; set; }
    public double GateRefusedUntil { get; set; }
}
