/*
 * Takes a skill from learning to its effect. Begin checks a player's request and TryUse a
 * monster's; both lead to Start, which calls Use at once or puts the caster on a list. Tick
 * watches that list, breaks off casts that can't go on and calls Use for those that are done. Use
 * charges the caster, finds the targets, applies the skill to each through Affect, sends one
 * result and then buries the dead. The player's part holds the skills of the present role, their
 * points and cooldowns, which the checks read.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Learning skills, arranging them and using them.</summary>
sealed class SkillFeature(GameWorld world) : Feature(world)
{
    /// <summary>
    /// How far a caster may be from where the cast began before it can count as walking away.
    /// </summary>
    const float CastMoveTolerance = 0.6f;

    /// <summary>
    /// Everybody here has Casting set: Start sets both and Tick clears both, which is why Tick may
    /// rely on it.
    /// </summary>
    readonly List<Entity> _casters = [];

    public override void Register(Handlers on)
    {
        on.On<LearnSkillIntentPacket>((player, intent) => Answer(player, Learn(player, intent.SkillId), intent.SkillId));
        on.On<UseSkillIntentPacket>((player, intent) =>
            Answer(player, Begin(player, intent.SkillId, intent.TargetEntityId), intent.SkillId));

        // The client sends its bar back after every bar that it is sent: an answer here would never end.
        on.On<SkillBarIntentPacket>((player, intent) =>
            player.Data.SkillBars[player.Data.Role] = [.. intent.SkillIds.Take(SkillBarPacket.Slots)]);
    }

    /// <summary>The bar goes first: the client takes the next list as what the bar already knows.</summary>
    public override void Enter(Player player)
    {
        SendBar(player);
        SendList(player);
        // Cooldowns outlast a visit, so those still running are sent, or the client would show the
        // skills as ready.
        foreach (var (key, seconds) in player.SkillSecondsLeft())
            player.Send(new ItemUsedPacket { SkillKey = key, CooldownSeconds = (float)seconds });
    }

    /// <summary>
    /// Each role has a bar of its own, so a switch of class finds the old one again. A role that
    /// has none yet sends null.
    /// </summary>
    public static void SendBar(Player player) =>
        player.Send(new SkillBarPacket { SkillIds = player.Data.SkillBars.GetValueOrDefault(player.Data.Role) });

    public void SendList(Player player)
    {
        // The count in the header and the entries must agree, so both are taken from this
        // shortened list.
        var skills = player.Skills.Take(SkillListPacket.MaxSkillsPerPacket).ToList();
        var writer = World.Writer();
        new SkillListPacket { SkillPoints = player.SkillPointsLeft, Count = (byte)skills.Count }.WriteHeader(ref writer);
        foreach (var (id, level) in skills)
            SkillListPacket.WriteSkill(ref writer, new SkillListEntry { SkillId = id, Level = (byte)level });
        player.Send(writer.Written);
    }

    static void Answer(Player player, SkillRejection refusal, int skillId)
    {
        if (refusal != SkillRejection.None)
            player.Send(new SkillRejectedPacket { Reason = refusal, SkillId = skillId });
    }

    SkillRejection Learn(Player player, int skillId)
    {
        // Scripture skills come from meridian nodes and monster skills belong to monsters, so
        // neither can be bought with points.
        if (!World.Content.Skills.TryGet(skillId, out var skill) || skill.IsMonsterSkill || skill.IsScripture)
            return SkillRejection.UnknownSkill;
        if (!skill.LearnableBy(player.Role, player.BaseClass)) return SkillRejection.WrongRole;
        // A skill not yet learned counts as level 0, so the first purchase and later ones take the
        // same path.
        var level = player.Skills.GetValueOrDefault(skillId);
        if (skill.CostToLearnNext(level) is not { } cost) return SkillRejection.MaxLevel;
        // A missing skill counts as level 0, so a required level of 0 is met without having
        // learned anything.
        if (player.Skills.GetValueOrDefault(skill.RequiresSkillId) < skill.RequiresSkillLevel)
            return SkillRejection.MissingPrerequisite;
        if (player.SkillPointsLeft < cost.NeedSkillPoint) return SkillRejection.NotEnoughSkillPoints;
        // Paying is the last check since it takes the gold at once; a refusal after it would cost
        // money for nothing.
        if (!player.TrySpendGold(cost.NeedMoney)) return SkillRejection.NotEnoughMoney;
        // Written to the saved skills, not to Skills, which is only a filtered copy. Recalculate
        // rebuilds that copy, and the list can go out only after it.
        player.Data.Skills[skillId] = level + 1;
        player.Recalculate();
        SendList(player);
        return SkillRejection.None;
    }

    SkillRejection Begin(Player player, int skillId, int targetId)
    {
        if (!World.Content.Skills.TryGet(skillId, out var skill)) return SkillRejection.UnknownSkill;
        if (skill.At(player.Skills.GetValueOrDefault(skillId)) is not { Unlearned: false } level)
            return SkillRejection.NotLearned;
        // The first hindrance is the one told. Mana may be used up entirely, but health must
        // exceed its cost: with a cost of 50, a player at 50 is refused and one at 51 keeps 1.
        var refusal = !skill.Active ? SkillRejection.Passive
            : !player.Alive ? SkillRejection.Dead
            : player.Effects.Stunned ? SkillRejection.Stunned
            : player.Effects.Silenced ? SkillRejection.Silenced
            : player.Casting != null ? SkillRejection.Casting
            : World.Now < player.ReadyAt(skill) ? SkillRejection.OnCooldown
            : player.Mp < level.ManaCost || player.Hp <= level.HpCost ? SkillRejection.NotEnoughMana
            : SkillRejection.None;
        if (refusal != SkillRejection.None) return refusal;

        // The target may be null up to here; CheckTarget refuses that, so it is set from Start on.
        var target = TargetOf(player, level, targetId);
        refusal = CheckTarget(player, target, level);
        if (refusal != SkillRejection.None) return refusal;
        if (level.Target == SkillTarget.Enemy) player.Aim = target;
        Start(player, skill, level, target!);
        return SkillRejection.None;
    }

    /// <summary>Help goes to oneself when nobody else is picked for it.</summary>
    static Entity? TargetOf(Player player, SkillLevel level, int targetId)
    {
        // A skill for oneself ignores the picked target. A healing skill with a foe picked, or
        // nobody, falls back to the caster instead of being refused.
        var target = level.Target == SkillTarget.Self ? player : player.Zone.Find(targetId);
        return level.Target == SkillTarget.Ally && (target == null || !Relations.MayHelp(player, target)) ? player : target;
    }

    /// <summary>Uses the skill at once, or begins to cast it.</summary>
    void Start(Entity caster, SkillDefinition skill, SkillLevel level, Entity target)
    {
        if (level.CastSeconds <= 0)
        {
            Use(caster, skill, level, target);
            return;
        }

        // The place is kept to tell later whether the caster has walked away. Nothing is paid yet,
        // so a broken cast costs neither mana nor cooldown.
        caster.Casting = new Cast(skill, level, target, World.Now + level.CastSeconds, caster.X, caster.Y);
        _casters.Add(caster);
        caster.Face(target);
        caster.Show(CharacterState.Skill);
        Announce(caster, skill, SkillCastPhase.Start, level.CastSeconds);
    }

    public override void Tick(double now)
    {
        // Runs backwards because finished casts are removed on the way: going forwards, the one
        // after a removed entry would be skipped.
        for (var i = _casters.Count - 1; i >= 0; i--)
        {
            var caster = _casters[i];
            var cast = caster.Casting!;
            // Checked on each tick and not only at the end, so a cast stops as soon as its target
            // is lost.
            var failure = FailureOf(caster, cast);
            if (failure == SkillRejection.None && now < cast.EndsAt) continue;
            _casters.RemoveAt(i);
            // Cleared before Use, so that the caster no longer counts as casting while the skill
            // takes effect.
            caster.Casting = null;
            if (failure == SkillRejection.None)
            {
                Use(caster, cast.Skill, cast.Level, cast.Target);
                continue;
            }

            // The reason first, while the client still knows what it casts.
            if (caster is Player player) Answer(player, failure, cast.Skill.Id);
            // Viewers have seen the start, so they must be told of the end, or they would go on
            // showing the cast.
            Announce(caster, cast.Skill, SkillCastPhase.Cancel, 0);
        }
    }

    /// <summary>Why a cast can't go on. It is no interruption when somebody else's blow has killed the target.</summary>
    static SkillRejection FailureOf(Entity caster, Cast cast) =>
        !caster.Alive || caster.Cell < 0 || caster.Effects.Silenced || WalksAway(caster, cast) ? SkillRejection.Interrupted
        : caster is Player player ? CheckTarget(player, cast.Target, cast.Level)
        : SkillRejection.None;

    /// <summary>Who runs after a prey may cast at it on the way, or heal himself.</summary>
    static bool WalksAway(Entity caster, Cast cast) =>
        caster.DistanceTo(cast.X, cast.Y) > CastMoveTolerance && caster.DistanceTo(cast.Target) > cast.Target.DistanceTo(cast.X, cast.Y);

    static SkillRejection CheckTarget(Player player, Entity? target, SkillLevel level)
    {
        // Used both when a skill begins and while it is cast: the target may have left the field,
        // changed zone or gone out of sight in between.
        if (target == null || target.Cell < 0 || target.Zone != player.Zone || !Relations.Sees(player, target)) return SkillRejection.NoTarget;
        switch (level.Target)
        {
            case SkillTarget.Dead when target.Alive || !Relations.MayHelp(player, target):
            case SkillTarget.Ally when !Relations.MayHelp(player, target):
            case SkillTarget.Enemy when target == player:
                return SkillRejection.WrongTarget;
            // The player-fighting rules decide about foes. A ban of the place gets its own answer,
            // and other refusals read as a wrong target.
            case SkillTarget.Enemy when Relations.Refusal(player, target) is var refusal and not PkRejection.None:
                return refusal == PkRejection.ForbiddenHere ? SkillRejection.PvpForbidden : SkillRejection.WrongTarget;
        }

        // Only skills for the dead may go on with a dead target. This comes after the switch, so a
        // target of the wrong kind is named as such first.
        if (!target.Alive && level.Target != SkillTarget.Dead) return SkillRejection.NoTarget;
        // Oneself needs no reach; others must be in range on each check, so a target that runs off
        // during a cast breaks it.
        return target == player || Fight.InReach(player, target, ReachOf(player, level))
            ? SkillRejection.None
            : SkillRejection.OutOfRange;
    }

    /// <summary>
    /// The longer of the skill's scaled distance and the caster's attack range, so no skill reaches
    /// less far than a plain blow.
    /// </summary>
    static double ReachOf(Entity caster, SkillLevel level) =>
        Math.Max(level.Distance * SkillReachRules.DistanceScale, caster.Stats.AttackRange);

    void Announce(Entity caster, SkillDefinition skill, SkillCastPhase phase, double seconds) =>
        caster.Zone.SendToViewers(caster, new SkillCastPacket
        {
            CasterEntityId = caster.Id,
            SkillId = skill.Id,
            Phase = phase,
            DurationMs = (ushort)(seconds * 1000),
        });

    /// <summary>
    /// The costs fall due here and not when the cast begins. They are paid even if TargetsOf finds
    /// nobody.
    /// </summary>
    void Use(Entity caster, SkillDefinition skill, SkillLevel level, Entity target)
    {
        caster.Restore(-level.HpCost, -level.ManaCost);
        if (caster is Player player)
        {
            // The cooldown counts from the moment of use, so casting time comes on top of it.
            player.CoolDown(skill, World.Now + level.CooldownSeconds);
            if (level.Target == SkillTarget.Enemy)
            {
                player.Prey = target;
                World.Mounts.Struck(player);
            }
        }

        caster.Face(target);
        caster.Show(CharacterState.Skill);

        var killed = new List<Entity>();
        // Affect runs for each target while this list is built and notes the killed on the side.
        SendResult(caster, skill, level, [.. TargetsOf(caster, target, level).Select(each => Affect(caster, each, level, killed))]);
        // The dead are buried after the result has gone out, so that viewers read of the deadly
        // blow first.
        foreach (var victim in killed) World.Bury(victim, caster);
    }

    /// <summary>Whether the monster has begun its skill.</summary>
    public bool TryUse(Monster monster, Entity target)
    {
        // Monsters use the highest level of their skill. False leaves them free to do something
        // else in this turn.
        if (World.Now < monster.SkillReadyAt || monster.Effects.Silenced
            || !World.Content.Skills.TryGet(monster.Kind.SkillId, out var skill)
            || skill.Levels[^1] is not { } level || !Fight.InReach(monster, target, ReachOf(monster, level)))
            return false;
        // Both the cast and a pause must pass: 2 seconds of casting, a cooldown of 1 and an attack
        // interval of 3 make 5. Without the interval a short cooldown would crowd out plain blows.
        monster.SkillReadyAt = World.Now + level.CastSeconds + Math.Max(level.CooldownSeconds, monster.Stats.AttackInterval);
        // Whatever isn't aimed at an enemy the monster uses on itself.
        Start(monster, skill, level, level.Target == SkillTarget.Enemy ? target : monster);
        return true;
    }

    void SendResult(Entity caster, SkillDefinition skill, SkillLevel level, List<SkillTargetEntry> entries)
    {
        var writer = World.Writer();
        new SkillResultPacket
        {
            CasterEntityId = caster.Id,
            SkillId = skill.Id,
            SkillLevel = (byte)level.Level,
            TargetCount = (byte)entries.Count,
        }.WriteHeader(ref writer);
        foreach (var entry in entries) SkillResultPacket.WriteTarget(ref writer, entry);
        caster.Zone.SendToViewers(caster, writer.Written);
    }

    static List<Entity> TargetsOf(Entity caster, Entity target, SkillLevel level)
    {
        // The reach is measured again at the moment of use. A single target that has slipped away
        // gives an empty list, and the result then names no targets.
        if (!level.AreaOfEffect && level.Reach == SkillReach.Single)
            return target == caster || Fight.InReach(caster, target, ReachOf(caster, level)) ? [target] : [];
        var centre = level.AreaAroundCaster ? caster : target;
        // An area without a radius of its own spreads as far as the skill reaches.
        var radius = level.AreaRadius > 0 ? level.AreaRadius : ReachOf(caster, level);
        // MaxTargets of 0 sets no limit of its own, but one packet must hold them all, so its
        // limit holds in any case.
        var limit = Math.Clamp(level.MaxTargets > 0 ? level.MaxTargets : int.MaxValue, 1, SkillResultPacket.MaxTargetsPerPacket);
        // The picked target sorts as -1, before all distances, so the limit can't cut it off in a
        // crowd; the others follow from near to far.
        return
        [
            .. caster.Zone.Near(centre.X, centre.Y, (float)radius)
                .Where(each => each.Alive == (level.Target != SkillTarget.Dead)
                    && (level.Target == SkillTarget.Enemy ? Relations.IsCaught(caster, target, each) : AreTogether(caster, each)))
                .OrderBy(each => each == target ? -1 : each.DistanceTo(centre))
                .Take(limit),
        ];
    }

    /// <summary>
    /// For players only mates whom they may help belong together; for a monster each other monster
    /// does.
    /// </summary>
    static bool AreTogether(Entity caster, Entity other) => caster is Player player
        ? other is Player friend && Relations.AreMates(player, friend) && Relations.MayHelp(player, friend)
        : other is Monster;

    SkillTargetEntry Affect(Entity caster, Entity target, SkillLevel level, List<Entity> killed)
    {
        var entry = new SkillTargetEntry { EntityId = target.Id };
        if (level.Target == SkillTarget.Dead)
        {
            // At least a tenth of full health: a skill that gives 5 percent still raises with 10.
            if (target is Player fallen) World.Revive.Raise(fallen, Math.Max(0.1, level.RevivePercent / 100));
        }
        else if (level.Target == SkillTarget.Enemy)
        {
            var blow = World.Fight.Cast(caster, target, level);
            // Without a wound this falls back to an empty one: no damage and nobody killed. The
            // damage reported is the wound's, not the blow's.
            var wound = World.Fight.Hurt(target, blow.Damage, caster).GetValueOrDefault();
            entry.Damage = wound.Damage;
            entry.Flags = blow.Flags;
            if (target is Monster monster && level.Threat > 0) monster.Taunt(caster, level.Threat);
            if (wound.Killed)
            {
                entry.Died = true;
                entry.Flags |= AttackFlags.Killed;
                // Only noted here. Burying at once would come before the result packet and in the
                // middle of the other targets.
                killed.Add(target);
            }
        }
        else
        {
            // A fixed part and a percentage of the heal base. It is reported as negative damage,
            // and only what was really restored: a target lacking 30 health shows -30 even if the
            // skill could heal 100.
            var heal = level.HealHp + level.HealHpPercent / 100 * CombatMath.HealBase(target.MaxHp, caster.Stats.MagicAttack);
            entry.Damage = -target.Restore(heal, level.HealMp).Hp;
        }

        entry.HpAfter = target.Hp;
        // A miss carries nothing further: no cleansing, no effects and no strike.
        if (entry.Flags.HasFlag(AttackFlags.Missed)) return entry;
        // Cleansing goes before the new effects, or the skill could wipe out what it has just
        // applied.
        if (level.Cleanses.Length > 0) World.Effects.Cleanse(target, level);
        // Each effect rolls for itself. The roll is 0 to 99, so a chance of 30 hits on 0 to 29,
        // 100 hits each time and 0 not at all.
        foreach (var effect in level.Effects)
            if (!effect.Unresolved && World.Random.Next(100) < effect.ChancePercent)
                World.Effects.Apply(target, effect.EffectId, caster);
        if (level.Target == SkillTarget.Enemy) World.Effects.Strike(caster, target, entry.Damage);
        return entry;
    }
}

/// <summary>A skill on its way; who walks away from its target breaks it off.</summary>
sealed record Cast(SkillDefinition Skill, SkillLevel Level, Entity Target, double EndsAt, float X, float Y);

sealed partial class Player
{
    /// <summary>
    /// World time at which each cooldown key is ready again. Skills with the same key share their
    /// cooldown.
    /// </summary>
    readonly Dictionary<int, double> _readyAt = [];

    /// <summary>What the character has learned and can use in its present role; other classes keep theirs for later.</summary>
    public Dictionary<int, int> Skills { get; private set; } = [];

    /// <summary>The skill bar follows their order: what is new stands behind what was there, so that no key changes its skill.</summary>
    void SortOutSkills()
    {
        // Each meridian is paired with its node count. TryAdd gives new skills at level 1 and
        // leaves those already raised alone.
        foreach (var id in World.Content.Scripture.Meridians.Zip(Data.Meridians, ScriptureRules.UnlockedSkills).SelectMany(ids => ids))
            Data.Skills.TryAdd(id, 1);
        // Uses the present role and class, so this must run again after either changes;
        // Recalculate sees to that.
        Skills = Data.Skills.Where(learned => World.Content.Skills.TryGet(learned.Key, out var skill) && skill.LearnableBy(Role, BaseClass)).ToDictionary();
    }

    /// <summary>Gives back the points of the present role; false when there are none. What meridians have opened stays.</summary>
    public bool ForgetSkills()
    {
        // A dictionary fills the gaps in it from behind, which would turn the order round: so this is a new one.
        var kept = Data.Skills.Where(learned => !Skills.ContainsKey(learned.Key) || IsFromMeridian(learned.Key)).ToDictionary();
        // The kept skills are a part of the old ones, so a smaller number means that something was
        // given back.
        var forgotten = kept.Count < Data.Skills.Count;
        Data.Skills = kept;
        Recalculate();
        return forgotten;
    }

    bool IsFromMeridian(int skillId) => World.Content.Skills.TryGet(skillId, out var skill) && skill.IsScripture;

    public int SkillPointsLeft => SkillPoints.Available(
        World.Content.Skills, Level, PaidSkills(), SkillBookRules.BonusPoints(World.Content.Goods, Data.Books));

    /// <summary>
    /// What the skill points have gone to. A hidden class that learns the same skills as the own one shares the points with it, or both
    /// together would learn more than anybody may.
    /// </summary>
    Dictionary<int, int> PaidSkills()
    {
        // An empty HomeRole means that the own role is being played, whose skills are the ones
        // paid for.
        if (Data.HomeRole.Length == 0) return Skills;
        var home = World.Content.Roles.Roles.ByKey(Data.HomeRole);
        // One shared skill is enough to put both roles on one account, and then the own role's
        // skills are counted. Without any, the present role has points of its own.
        return World.Content.Skills.All.Any(skill => skill.LearnableBy(Role) && skill.LearnableBy(home))
            ? Data.Skills.Where(learned => World.Content.Skills.TryGet(learned.Key, out var skill) && skill.LearnableBy(home)).ToDictionary()
            : Skills;
    }

    /// <summary>
    /// A skill not used yet gives 0, which no world time lies before, so it is ready.
    /// </summary>
    public double ReadyAt(SkillDefinition skill) => _readyAt.GetValueOrDefault(skill.CooldownKey);

    public void CoolDown(SkillDefinition skill, double until) => _readyAt[skill.CooldownKey] = until;

    public void ForgetCooldowns() => _readyAt.Clear();

    /// <summary>
    /// World time means nothing to the client or in another session, so what is given out is the
    /// seconds left, without those that have run out.
    /// </summary>
    public Dictionary<int, double> SkillSecondsLeft() =>
        _readyAt.Where(ready => ready.Value > World.Now).ToDictionary(ready => ready.Key, ready => ready.Value - World.Now);

    /// <summary>Skills rest on while the player is away.</summary>
    void RecallCooldowns()
    {
        // Time away is taken off: 30 seconds left and 20 away leave 10, while 50 away put the end
        // in the past, which means ready. A clock set back counts as no absence, or the wait would
        // grow.
        var away = Math.Max(0, (DateTime.UtcNow - Data.SeenAt).TotalSeconds);
        foreach (var (skill, seconds) in Data.SkillSeconds) _readyAt[skill] = World.Now + seconds - away;
    }
}
