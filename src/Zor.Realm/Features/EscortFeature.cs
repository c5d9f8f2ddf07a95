using Zor.Shared;

namespace Zor.Realm;

/// <summary>People whom a player brings somewhere: they follow, and are lost when the player runs ahead.</summary>
sealed class EscortFeature(GameWorld world) : Feature(world)
{
    const float Company = 2;

    public override void Register(Handlers on)
    {
    }

    public override void Leave(Player player) => End(player, EscortOutcome.Left);

    public override void Arrive(Player player)
    {
        if (player.Escort is { } escort)
            player.Zone.Add(escort, player.X, player.Y);
    }

    public override void Depart(Player player)
    {
        if (player.Escort is { } escort)
            escort.Zone.Remove(escort, DespawnReason.OutOfRange);
    }

    public override void Killed(Entity victim, Entity? killer)
    {
        if (victim is Player player)
            End(player, EscortOutcome.OwnerDied);
        else if (victim is Escort escort)
            End(escort.Owner, EscortOutcome.NpcDied);
    }

    public void Begin(Player player, QuestDefinition quest)
    {
        player.Escort = new Escort(
            World.NextEntityId(), player, quest, World.Content.Escorts[quest.TargetKey], World.Now + quest.EscortMinutes * 60);
        player.Zone.Add(player.Escort, player.X, player.Y);
        player.LookChanged = true;
        Send(player, EscortOutcome.Running);
    }

    public void End(Player player, EscortOutcome outcome)
    {
        if (player.Escort is not { } escort)
            return;
        Send(player, outcome);
        player.Escort = null;
        player.LookChanged = true;
        escort.Zone.Remove(escort, DespawnReason.LeftWorld);
        if (outcome == EscortOutcome.Arrived)
            World.Quests.Advance(player, escort.Quest, escort.Quest.TargetCount);
        else if (player.Data.Quests.Remove(escort.Quest.Id))
            World.Quests.SendState(player);
    }

    public override void Tick(double now)
    {
        foreach (var player in World.Players.ToArray())
        {
            if (player.Escort is not { } escort)
                continue;
            var quest = escort.Quest;
            if (now >= escort.EndsAt)
                End(player, EscortOutcome.TimeUp);
            else if (escort.DistanceTo(player) > QuestRules.EscortMaxDistance)
                End(player, EscortOutcome.TooFar);
            else if (quest.EscortMap == player.Zone.Map.Key
                && escort.DistanceTo(quest.EscortX, quest.EscortY) <= quest.EscortRange)
                End(player, EscortOutcome.Arrived);
            else
                Follow(escort, player);
        }
    }

    static void Follow(Escort escort, Player player)
    {
        var distance = escort.DistanceTo(player);
        if (distance <= Company)
        {
            if (escort.Pose == Pose.Run)
                escort.Show(Pose.Idle);
            return;
        }
        var step = Math.Min(distance, escort.Kind.Speed * (float)GameServer.TickSeconds) / distance;
        escort.Face(player);
        escort.Show(Pose.Run);
        escort.Zone.Place(
            escort, escort.X + (player.X - escort.X) * step, escort.Y + (player.Y - escort.Y) * step);
    }

    void Send(Player player, EscortOutcome outcome) => player.Send(new EscortStatePacket
    {
        QuestId = player.Escort!.Quest.Id,
        NpcEntityId = player.Escort.Id,
        SecondsLeft = (ushort)Math.Clamp(player.Escort.EndsAt - World.Now, 0, ushort.MaxValue),
        Outcome = outcome,
    });
}

sealed class Escort : Entity
{
    public Escort(int id, Player owner, QuestDefinition quest, EscortKind kind, double endsAt)
        : base(id)
    {
        Owner = owner;
        Quest = quest;
        Kind = kind;
        EndsAt = endsAt;
        Level = kind.Level;
        Stats = new CombatStats { MaxHp = kind.Hp };
        Hp = MaxHp;
    }

    public Player Owner { get; }
    public QuestDefinition Quest { get; }
    public EscortKind Kind { get; }
    public double EndsAt { get; }
    public override string Name => Kind.Name;

    public override EntitySpawnPacket Spawn() => new()
    {
        EntityId = Id,
        Kind = EntityKind.Escort,
        Name = Name,
        Level = Level,
        X = X,
        Y = Y,
        Direction = Facing,
        Hp = Hp,
        MaxHp = MaxHp,
        Escorting = true,
        SpriteId = Kind.SpriteId,
        AnimId = Kind.AnimId,
    };
}

sealed partial class Player
{
    public Escort? Escort { get; set; }
}
