/*
 * Runs the escort quests. Begin puts an Escort into the zone and on player.Escort; each Tick then
 * ends it for time, distance or arrival, or else lets it follow the queue of the player's
 * footsteps. Depart and Arrive take the same Escort from zone to zone, and a death of either one
 * ends it. End closes every escort: it must send the outcome while player.Escort is still set,
 * since Send reads the packet from there.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>People whom a player brings somewhere: they walk in the player's footsteps, and are lost when the player runs ahead.</summary>
sealed class EscortFeature(GameWorld world) : Feature(world)
{
    /// <summary>
    /// Once this close the escort stands still and forgets the footsteps.
    /// </summary>
    const float Company = 2;
    /// <summary>
    /// How far the player must get from the last footstep before a new one is noted.
    /// </summary>
    const float StepLength = 1;

    /// <summary>Whoever is left this far behind runs.</summary>
    const float Behind = 5;
    const float Hurry = 1.5f;

    public override void Register(Handlers on)
    {
    }

    /// <summary>After a reconnect the client knows nothing of the escort. Who has left the world meanwhile has left it, too, and reads so now.</summary>
    public override void Enter(Player player)
    {
        if (player.Escort != null)
        {
            Send(player, EscortOutcome.Running);
            return;
        }

        // Only progress 0 is dropped, since arrival advances the quest by its whole TargetCount
        // and such a quest must stay. The copy allows removal within the loop.
        foreach (var (id, progress) in player.Data.Quests.ToArray())
            if (World.Content.Quests.TryGetById(id, out var quest) && quest.Kind == QuestKind.Escort && progress == 0)
            {
                player.Data.Quests.Remove(id);
                World.Quests.SendState(player);
                player.Send(new EscortStatePacket { QuestId = id, Outcome = EscortOutcome.Left });
            }
    }

    /// <summary>
    /// Takes the escort out of the zone only. It stays on the player, and its time runs on.
    /// </summary>
    public override void Leave(Player player) => Depart(player);

    public override void Arrive(Player player)
    {
        if (player.Escort is not { } escort) return;
        // The old footsteps are places on the map just left, and would lead astray on this one.
        escort.Footsteps.Clear();
        player.Zone.Add(escort, player.X, player.Y);
    }

    public override void Depart(Player player)
    {
        if (player.Escort is { } escort) escort.Zone.Remove(escort, DespawnReason.OutOfRange);
    }

    public override void Killed(Entity victim, Entity? killer)
    {
        // End does nothing for a player without an escort, so each death may be passed on.
        if (victim is Player player) End(player, EscortOutcome.OwnerDied);
        else if (victim is Escort escort) End(escort.Owner, EscortOutcome.NpcDied);
    }

    public void Begin(Player player, QuestDefinition quest)
    {
        // World.Now counts seconds, so 10 minutes add 600.
        player.Escort = new Escort(
            World.NextEntityId(), player, quest, World.Content.Escorts[quest.TargetKey], World.Now + quest.EscortMinutes * 60);
        // Starts beside the NPC when that one stands on the player's map, otherwise where the
        // player stands.
        var (x, y) = World.Content.Npcs.TryGet(quest.EscortStartNpc, out var npc) && npc.MapKey == player.Zone.Map.Key
            ? player.Zone.FreeSpotNear((float)npc.X + 1, (float)npc.Y)
            : (player.X, player.Y);
        player.Zone.Add(player.Escort, x, y);
        player.LookChanged = true;
        Send(player, EscortOutcome.Running);
    }

    public void End(Player player, EscortOutcome outcome)
    {
        if (player.Escort is not { } escort) return;
        Send(player, outcome);
        player.Escort = null;
        player.LookChanged = true;
        escort.Zone.Remove(escort, DespawnReason.LeftWorld);
        // Arrival fills the quest in one go. Any other outcome takes it from the player, who then
        // has to accept it anew.
        if (outcome == EscortOutcome.Arrived) World.Quests.Advance(player, escort.Quest, escort.Quest.TargetCount);
        else if (player.Data.Quests.Remove(escort.Quest.Id)) World.Quests.SendState(player);
    }

    public override void Tick(double now)
    {
        foreach (var player in World.Players.ToArray())
        {
            if (player.Escort is not { } escort) continue;
            var quest = escort.Quest;
            // The order decides: an escort whose time is up has failed even if it stands at the
            // goal in this tick, and so has one found too far behind.
            if (now >= escort.EndsAt) End(player, EscortOutcome.TimeUp);
            else if (IsLost(escort, player, now)) End(player, EscortOutcome.TooFar);
            else if (quest.EscortMap == player.Zone.Map.Key
                && escort.DistanceTo(quest.EscortX, quest.EscortY) <= quest.EscortRange)
                End(player, EscortOutcome.Arrived);
            else Follow(escort, player);
        }
    }

    /// <summary>Looked at now and then only, so that the player can turn back in time.</summary>
    static bool IsLost(Escort escort, Player player, double now)
    {
        // Between two looks the answer is no, however far away the player is.
        if (now < escort.NextLookAt) return false;
        escort.NextLookAt = now + QuestRules.EscortCheckSeconds;
        return escort.DistanceTo(player) > QuestRules.EscortMaxDistance;
    }

    static void Follow(Escort escort, Player player)
    {
        if (escort.DistanceTo(player) <= Company)
        {
            escort.Footsteps.Clear();
            // Ends running only; another pose is left as it is.
            if (escort.Pose == CharacterState.Run) escort.Show(CharacterState.Idle);
            return;
        }

        // An empty queue gets a footstep at once, whatever the distance, so the Peek below finds
        // one. With the last at (0, 0), a player at (0.6, 0) adds none and one at (1.1, 0) does.
        if (escort.Footsteps.Count == 0 || player.DistanceTo(escort.LastFootstep.X, escort.LastFootstep.Y) >= StepLength)
            escort.Footsteps.Enqueue(escort.LastFootstep = (player.X, player.Y));

        var (x, y) = escort.Footsteps.Peek();
        var distance = escort.DistanceTo(x, y);
        // The way for one tick. At Speed 2 and a tick of 0.1 seconds it is 0.2; more than 5 behind
        // a player with SpeedFactor 1.2 it is 2 * 1.5 * 1.2 * 0.1 = 0.36. Max keeps a slowed
        // player from slowing the one who catches up.
        var way = escort.Kind.Speed * (escort.DistanceTo(player) > Behind ? Hurry * Math.Max(1, player.SpeedFactor) : 1) * (float)GameServer.TickSeconds;
        // A footstep within reach is stepped on exactly, and the rest of the way is lost.
        // Otherwise the escort goes straight towards it: at distance 1 and way 0.2, a fifth of the
        // line.
        if (distance <= way) escort.Footsteps.Dequeue();
        else (x, y) = (escort.X + (x - escort.X) / distance * way, escort.Y + (y - escort.Y) / distance * way);
        // Must come before Place, as it needs the old position.
        escort.Facing = DirectionUtil.FromVector(x - escort.X, y - escort.Y);
        escort.Show(CharacterState.Run);
        escort.Zone.Place(escort, x, y);
    }

    /// <summary>
    /// Needs player.Escort to be set. Time already over is sent as 0, and more than a ushort holds
    /// as 65535.
    /// </summary>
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
        // Full health can be read only after Stats is set.
        Hp = MaxHp;
    }

    public Player Owner { get; }
    public QuestDefinition Quest { get; }
    public EscortKind Kind { get; }
    public double EndsAt { get; }
    public double NextLookAt { get; set; }

    /// <summary>Those who have struck it or its owner, who may strike back.</summary>
    public HashSet<Player> Robbers { get; } = [];

    public override string Name => Kind.Name;

    /// <summary>Where the owner has walked since; whatever the owner went round does not get in the way.</summary>
    public Queue<(float X, float Y)> Footsteps { get; } = [];
    public (float X, float Y) LastFootstep { get; set; }

    /// <summary>
    /// Kind on the left is the packet's field; Kind.SpriteId and Kind.AnimId come from the
    /// EscortKind.
    /// </summary>
    public override EntitySpawnPacket Spawn() => base.Spawn() with
    {
        Kind = EntityKind.Escort,
        Escorting = true,
        SpriteId = Kind.SpriteId,
        AnimId = Kind.AnimId,
    };
}

sealed partial class Player
{
    /// <summary>
    /// Set by Begin and cleared by End. In between it may belong to no zone, after Depart and
    /// before Arrive.
    /// </summary>
    public Escort? Escort { get; set; }
}
