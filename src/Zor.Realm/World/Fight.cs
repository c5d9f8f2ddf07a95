using Zor.Shared;

namespace Zor.Realm;

/// <summary>Single blows: whether they hit, how hard, and what that does to the one who takes them.</summary>
sealed class Fight(GameWorld world)
{
    /// <summary>Positions lag a little behind on both sides.</summary>
    const double ReachSlack = 1;

    public readonly record struct Blow(int Damage, AttackFlags Flags);

    /// <summary>What somebody really suffers.</summary>
    public readonly record struct Wound(int Damage, bool Killed);

    StatFormula Formula => world.Content.Stats.Formula;

    public static bool InReach(Entity attacker, Entity target, double reach) =>
        attacker.DistanceTo(target) <= reach + ReachSlack;

    /// <summary>A boss keeps his wounds at home, so he takes none while he goes there and strikes nobody.</summary>
    public static bool IsOutOfHarm(Entity target) => target is Monster { GoingHome: true, Kind.IsBoss: true };

    public Blow Strike(Entity attacker, Entity target)
    {
        ComeForward(attacker);
        var stats = attacker.Stats;
        return CombatMath.BasicAttackIsMagic(stats)
            ? Magic(attacker, target, CombatMath.BasicMagicAttack(stats, Formula), MagicElement.All, mustHit: false)
            : Physical(attacker, target, CombatMath.AttackRoll(stats, Roll()));
    }

    /// <summary>An attacking skill: physical ones build on the weapon, magic ones on the magic attack.</summary>
    public Blow Cast(Entity caster, Entity target, SkillLevel level)
    {
        ComeForward(caster);
        var stats = caster.Stats;
        if (!level.IsMagic)
            return Physical(
                caster,
                target,
                CombatMath.AttackRoll(stats, Roll()) * level.WeaponDamageMultiplier + level.PhysicalDamage);
        var attack = CombatMath.MagicSkillAttack(
            (int)(stats.MagicAttack * level.MagicAttackScale),
            (int)level.MagicDamage,
            level.CastSeconds,
            caster.Level,
            level.Level,
            Formula);
        return Magic(caster, target, attack, level.Element, level.NeedHit);
    }

    /// <summary>What an effect gives back to whoever strikes its owner.</summary>
    public int Sting(Entity owner, EffectDefinition effect, Entity attacker) => CombatMath.MagicDamage(
        owner.Level,
        effect.AttackedMagicDamage,
        attacker.Level,
        ResistOf(attacker, MagicElements.FromHarmType(effect.AttackedHarmType)),
        Formula);

    /// <summary>
    /// Takes off the damage that the target's shields let through. Nothing happens when the source may not strike it: poison stays
    /// after a war or a duel has ended. The caller tells the viewers and then, when this killed, calls <see cref="GameWorld.Bury"/>.
    /// </summary>
    public Wound? Hurt(Entity target, int damage, Entity source)
    {
        if (!target.Alive || (source != target && !Relations.MayStrike(source, target))) return null;
        damage = IsOutOfHarm(target) ? 0 : target.Effects.Absorb(damage);
        target.FoughtAt = source.FoughtAt = world.Now;
        DuelFeature.NoteBlow(source, target);
        if (damage > 0) ComeForward(target);
        target.Hp = Math.Max(0, target.Hp - damage);
        target.VitalsChanged = true;
        if (source is Player striker && striker != target) NoteStriker(striker, target);
        // Poison outlasts its owner's stay, but then it neither claims the prey nor angers it.
        if (target is Monster monster && source.Cell >= 0 && source.Zone == monster.Zone)
        {
            if (source is Player { IsHelper: false } hunter) monster.Hurts[hunter] = monster.Hurts.GetValueOrDefault(hunter) + damage;
            monster.Provoke(source, damage);
        }

        if (!target.Alive) target.Show(CharacterState.Death);
        return new Wound(damage, !target.Alive);
    }

    void NoteStriker(Player striker, Entity target)
    {
        var victim = target as Player;
        if (!Relations.AreDuelling(striker, target)) (victim?.Escort ?? target as Escort)?.Robbers.Add(striker);
        if (victim == null) return;
        victim.StruckBy = striker;
        victim.FoughtPlayersAt = striker.FoughtPlayersAt = world.Now;
    }

    /// <summary>Nobody stays hidden who strikes or is struck.</summary>
    static void ComeForward(Entity fighter)
    {
        if (fighter.Effects.All.Count == 0) return;
        var hidden = fighter.Effects.Hidden;
        fighter.Effects.RemoveAll(active => active.Effect.ClearedInFight);
        if (hidden) fighter.Zone.Reveal(fighter);
    }

    Blow Physical(Entity attacker, Entity target, double attack)
    {
        var stats = attacker.Stats;
        if (!Succeeds(CombatMath.HitPercent(stats, attacker.Level, target.Level, Formula))
            || Succeeds(CombatMath.DuckPercent(target.Stats, target.Level, attacker.Level, Formula)))
            return new Blow(0, AttackFlags.Missed);
        var damage = CombatMath.PhysicalDamage(
            attacker.Level, attack * BoostOf(attacker, target, magic: false), target.Level, target.Stats.Defense, Formula);
        return Finish(attacker, target, damage, CombatMath.CriticalPercent(stats, attacker.Level, target.Level, Formula));
    }

    Blow Magic(Entity attacker, Entity target, double attack, MagicElement element, bool mustHit)
    {
        var stats = attacker.Stats;
        var resist = ResistOf(target, element);
        if (!mustHit && !Succeeds(CombatMath.MagicHitPercent(stats, attacker.Level, target.Level, resist, Formula)))
            return new Blow(0, AttackFlags.Missed);
        attack *= BoostOf(attacker, target, magic: true);
        if (element != MagicElement.All)
            attack *= attacker.Effects.Of(MagicElements.DealtStat(element)!).Apply(1.0)
                * target.Effects.Of(MagicElements.TakenStat(element)!).Apply(1.0);
        var damage = CombatMath.MagicDamage(attacker.Level, attack, target.Level, resist, Formula);
        return Finish(attacker, target, damage, CombatMath.MagicCriticalPercent(stats, attacker.Level, target.Level, Formula));
    }

    static int ResistOf(Entity target, MagicElement element) =>
        element == MagicElement.All ? target.Stats.MagicResist : target.Stats.Resistances.Of(element);

    Blow Finish(Entity attacker, Entity target, int damage, double criticalPercent)
    {
        if (IsOutOfHarm(target)) return new Blow(0, AttackFlags.Missed);
        var stats = attacker.Stats;
        var critical = Succeeds(criticalPercent);
        if (critical) damage = CombatMath.CriticalDamage(damage, stats.Lucky, Formula, stats.CriticalMultiplier, stats.CriticalBonus);
        return new Blow(damage, critical ? AttackFlags.Critical : AttackFlags.None);
    }

    double BoostOf(Entity attacker, Entity target, bool magic) => attacker switch
    {
        Player player =>
            (1 + (magic ? player.MagicDamagePercent : player.PhysicalDamagePercent) / 100)
            * (target is Monster && player.Data.DamageBoostUntil > DateTime.UtcNow ? ItemUseRules.DamageBoostMultiplier : 1),
        Monster monster => monster.Kind.DamageScale,
        _ => 1,
    };

    bool Succeeds(double percent) => CombatMath.Succeeds(Roll(), percent);

    double Roll() => world.Random.NextDouble();
}
