/*
 * Adds timed effects to entities, pulses them, ends them and shows them to clients. Apply and
 * Cleanse change the set in Entity.Effects; Tick fires the pulses that are due and drops what has
 * run out. Pulse and Strike send their damage through Harm, which lets World.Fight work out the
 * wound, tells the viewers and buries the dead. Changes are gathered in Effects.Changed, and the
 * second half of Tick turns that flag into recalculated stats and packets, serving watchers before
 * it clears the flag.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Effects over time: their pulses, their end, and telling those who want to know.</summary>
sealed class EffectFeature(GameWorld world) : Feature(world)
{
    public override void Register(Handlers on) => on.On<WatchEffectsIntentPacket>((player, intent) =>
    {
        player.Watched = player.Zone.Find(intent.EntityId);
        // An id that the zone doesn't find ends the watch, and nothing is sent.
        if (player.Watched != null) SendWatched(player);
    });

    public override void Enter(Player player) => SendOwn(player);

    public void Apply(Entity target, int effectId, Entity source)
    {
        if (!target.Alive || !World.Content.Effects.TryGet(effectId, out var effect)) return;
        var active = target.Effects.Add(effect, source, World.Now, target.MaxHp);
        // An effect that isn't kept has its one pulse here, without waiting for Tick.
        if (effect.KeepSeconds is 0) Pulse(target, active);
    }

    /// <summary>A blow that hits may feed the attacker, sting it, and fire what it carries.</summary>
    public void Strike(Entity attacker, Entity target, int damage)
    {
        // The cap is a share of MaxHp. With 10 percent, a cap of 5 percent and 1000 MaxHp, 200
        // damage restores 20, but 800 restores 50 instead of 80.
        foreach (var effect in attacker.Working.Where(effect => effect.LifestealPercent > 0).ToArray())
            attacker.Restore(Math.Min(damage * effect.LifestealPercent, attacker.MaxHp * effect.LifestealCapPercent) / 100, 0);
        // A target that the blow killed neither stings nor sets off triggers; the lifesteal has
        // been paid by then.
        if (!target.Alive) return;

        // The attacker's life is asked anew for each effect, since an earlier sting may have
        // killed it.
        foreach (var effect in target.Working.ToArray())
        {
            target.Restore(0, effect.AttackedMpRestore);
            if (effect.AttackedMagicDamage > 0 && attacker.Alive) Harm(attacker, World.Fight.Sting(target, effect, attacker), target);
        }

        // Next(100) gives 0 to 99, so a chance of 25 passes on 0 to 24. The copy lets Apply add
        // effects to the attacker meanwhile.
        foreach (var trigger in attacker.Triggers.ToArray())
            if (trigger.TriggerOn == "Hit" && World.Random.Next(100) < trigger.ChancePercent)
                Apply(trigger.TargetType == "Self" ? attacker : target, trigger.TriggerEffectId, attacker);
    }

    /// <summary>Takes off as many of the effects that a skill cleanses as its luck allows.</summary>
    public void Cleanse(Entity target, SkillLevel skill)
    {
        // Each matching effect rolls for itself, and Take stops the rolling once enough have
        // passed. The set fixes the outcome before anything is removed.
        var lifted = target.Effects.All
            .Where(active => active.Effect.IsBuff == (skill.Cleanses == "Buff")
                && active.Effect.Level <= skill.CleanseMaxLevel
                && World.Random.Next(100) < skill.CleanseChance)
            .Take(skill.CleanseCount).ToHashSet();
        target.Effects.RemoveAll(lifted.Contains);
    }

    public override void Killed(Entity victim, Entity? killer) =>
        victim.Effects.RemoveAll(active => active.Effect.EndsOnDeath || victim is Monster || !active.Effect.IsBuff);

    public override void Tick(double now)
    {
        // In a zone without players effects neither pulse nor end until somebody comes. The copies
        // are needed because a deadly pulse may bury an entity during the loop.
        foreach (var zone in World.Zones)
            if (zone.Players.Count > 0)
            {
                foreach (var player in zone.Players.ToArray()) Tick(player, now);
                foreach (var entity in zone.Others.ToArray()) Tick(entity, now);
            }

        // Must come before the loops below, which clear the flag that it reads.
        foreach (var player in World.Players)
            if (player.Watched is { Effects.Changed: true }) SendWatched(player);
        foreach (var zone in World.Zones)
            foreach (var entity in zone.Others)
                if (entity.Effects.Changed)
                {
                    entity.Effects.Changed = false;
                    entity.Recalculate();
                }

        foreach (var player in World.Players)
            if (player.Effects.Changed)
            {
                player.Effects.Changed = false;
                player.Recalculate();
                // Sent after Recalculate, so that the packet tells the speed as it is now.
                SendOwn(player);
            }
    }

    void Tick(Entity entity, double now)
    {
        if (entity.Effects.All.Count == 0) return;
        foreach (var active in entity.Effects.All.ToArray())
            if (entity.Alive && now >= active.NextPulseAt)
            {
                // Counts on from the due time, not from now: a pulse due at 10.0 and fired at 10.3
                // is next due at 11.0. After a long gap one pulse is made up per tick.
                active.NextPulseAt++;
                Pulse(entity, active);
            }

        // Comes after the pulses, so that one due at the very end still fires.
        entity.Effects.RemoveAll(active => now >= active.EndsAt);
    }

    void Pulse(Entity entity, EffectSet.Active active)
    {
        var effect = active.Effect;
        entity.Restore(
            effect.HpRestore + effect.HpRestorePercent * entity.MaxHp / 100,
            effect.MpRestore + effect.MpRestorePercent * entity.MaxMp / 100 - effect.MpReduce);
        // Stacks multiply the damage only, not what the pulse restores or the mana it takes.
        var damage = (int)(effect.HpReduce * active.Stacks);
        if (damage > 0) Harm(entity, damage, active.Source);
    }

    /// <summary>Damage without a blow.</summary>
    void Harm(Entity entity, int damage, Entity source)
    {
        if (World.Fight.Hurt(entity, damage, source) is not { Damage: > 0 } wound) return;
        entity.Zone.SendToViewers(entity, new EffectDamagePacket
        {
            SourceEntityId = source.Id,
            TargetEntityId = entity.Id,
            Damage = wound.Damage,
            TargetHpAfter = entity.Hp,
        });
        // The packet goes first, so that viewers learn of the wound before the burial.
        if (wound.Killed) World.Bury(entity, source);
    }

    void SendOwn(Player player) => player.Send(new EffectListPacket
    {
        Flags = player.Effects.Flags,
        SpeedFactor = player.SpeedFactor,
        Entries = player.Effects.Entries(World.Now),
    });

    void SendWatched(Player player) => player.Send(new TargetEffectsPacket
    {
        EntityId = player.Watched!.Id,
        Entries = player.Watched.Effects.Entries(World.Now),
    });
}

sealed partial class Player
{
    /// <summary>The entity whose effects the client shows.</summary>
    public Entity? Watched { get; set; }
}
