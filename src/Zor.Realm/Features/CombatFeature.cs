using Zor.Shared;

namespace Zor.Realm;

/// <summary>Basic attacks of players, and what any blow brings about.</summary>
sealed class CombatFeature(GameWorld world) : Feature(world)
{
    const double WearChance = 0.1;

    public override void Register(Handlers on) => on.On<AttackIntentPacket>(Attack);

    /// <summary>The client asks far more often than the weapon allows; what comes too early is simply passed over.</summary>
    void Attack(Player player, AttackIntentPacket intent)
    {
        if (!player.Alive || player.Effects.Stunned || player.Casting != null
            || player.Zone.Find(intent.TargetEntityId) is not { Alive: true } target || target == player || !Relations.Sees(player, target))
            return;
        player.Aim = target;
        if (World.Now < player.NextAttackAt) return;
        if (Relations.Refusal(player, target) is var refusal and not PkRejection.None)
        {
            player.Send(new AttackRejectedPacket { Reason = refusal });
            return;
        }

        if (!Fight.InReach(player, target, player.Stats.AttackRange)) return;

        player.NextAttackAt = World.Now
            + Math.Max(player.Stats.AttackInterval, World.Content.Stats.Formula.MinAttackIntervalSeconds);
        player.Prey = target;
        World.Mounts.Struck(player);
        Strike(player, target);
        if (World.Random.NextDouble() < WearChance) Wear(player);
    }

    public void Strike(Entity attacker, Entity target) => Land(attacker, target, World.Fight.Strike(attacker, target));

    public void Land(Entity attacker, Entity target, Fight.Blow blow)
    {
        attacker.Face(target);
        attacker.Show(CharacterState.Attack);
        if (World.Fight.Hurt(target, blow.Damage, attacker) is not { } wound) return;
        target.Zone.SendToViewers(target, new AttackResultPacket
        {
            AttackerEntityId = attacker.Id,
            TargetEntityId = target.Id,
            Damage = wound.Damage,
            Flags = blow.Flags | (wound.Killed ? AttackFlags.Killed : 0),
            TargetHpAfter = target.Hp,
        });
        if (!blow.Flags.HasFlag(AttackFlags.Missed)) World.Effects.Strike(attacker, target, wound.Damage);
        if (wound.Killed) World.Bury(target, attacker);
    }

    /// <summary>The weapon in hand counts what it kills.</summary>
    public override void Killed(Entity victim, Entity? killer)
    {
        if (killer is not Player player || player.Worn[World.Content.WeaponSlot] is not { Broken: false } weapon)
            return;
        var before = GearStats.Of(weapon, World.Content);
        if (victim is Player { Duel: null }) weapon.PvpKills++;
        else if (victim is Monster) weapon.PveKills++;
        // Certain numbers of kills strengthen it.
        if (GearStats.Of(weapon, World.Content) != before) BagFeature.GearChanged(player);
    }

    /// <summary>One worn piece loses a point; the figures change only when it breaks.</summary>
    void Wear(Player player)
    {
        var pieces = player.Worn.Where(item => item is { Broken: false }).ToList();
        if (pieces.Count == 0) return;
        var piece = pieces[World.Random.Next(pieces.Count)]!;
        if (--piece.Durability == 0) BagFeature.GearChanged(player);
    }
}

sealed partial class Player
{
    /// <summary>Whom the player wants to strike, perhaps from too far away yet.</summary>
    public Entity? Aim { get; set; }
}
