namespace Zor.Client;

/// <summary>The choice of the next skill: help for the character itself comes first, then the attacks take turns.</summary>
public sealed partial class AutoFight
{
    /// <summary>What the choice of a skill depends on.</summary>
    /// <param name="TargetDistance">Negative without a target.</param>
    /// <param name="AttackRange">Of the plain blow.</param>
    /// <param name="HasEffect">An effect is on the character.</param>
    /// <param name="IsAura">An effect is an aura, of which a character has one at a time.</param>
    public readonly record struct Situation(
        float TargetDistance, float AttackRange, int Hp, int MaxHp, bool Silenced, Func<int, bool>? HasEffect, Func<int, bool>? IsAura);

    const double CastRetrySeconds = 0.5, RejectedSkillSeconds = 3, RejectMatchSeconds = 2;

    readonly Dictionary<int, double> _castAt = [], _skillBlockedUntil = [];
    double _nextCastAt, _lastCastAt;
    int _lastCastSkill;

    void ForgetCasts()
    {
        (_nextCastAt, _lastCastAt, _lastCastSkill) = (0, 0, 0);
        _castAt.Clear();
        _skillBlockedUntil.Clear();
    }

    public void NoteCast(int skillId, double now)
    {
        (_lastCastSkill, _lastCastAt, _nextCastAt) = (skillId, now, now + CastRetrySeconds);
        _castAt[skillId] = now;
    }

    /// <summary>A refusal of this skill answers the last automatic cast.</summary>
    public bool SentByAuto(int skillId, double now) => skillId != 0 && skillId == _lastCastSkill && now - _lastCastAt <= RejectMatchSeconds;

    /// <summary>The server refused the skill, which rests for a moment then.</summary>
    public void NoteRejected(int skillId, double now) => _skillBlockedUntil[skillId] = now + RejectedSkillSeconds;

    /// <summary>The slot of the skill to cast now; -1 for none.</summary>
    public int PickSlot(IReadOnlyList<SkillBar.Slot> slots, SkillCatalog? catalog, in Situation situation, double now)
    {
        if (!Active || catalog == null || situation.Silenced || now < _nextCastAt) return -1;
        var (best, oldest) = (-1, double.MaxValue);
        for (var i = 0; i < slots.Count; i++)
        {
            var slot = slots[i];
            if (!slot.Ready || now < _skillBlockedUntil.GetValueOrDefault(slot.SkillId) || LevelOf(slot, catalog) is not { } level) continue;
            if ((level.HpCost > 0 && level.HpCost >= situation.Hp) || !Wanted(level, situation)) continue;
            if (CastsOnSelf(level))
            {
                if (IsAura(level, situation) && OtherAuraOn(slots, catalog, i, situation)) continue;
                return i;
            }

            var castAt = _castAt.GetValueOrDefault(slot.SkillId, double.MinValue);
            if (castAt < oldest) (best, oldest) = (i, castAt);
        }

        return best;
    }

    /// <summary>None for what can't be cast.</summary>
    static SkillLevel? LevelOf(in SkillBar.Slot slot, SkillCatalog catalog) =>
        !slot.Empty && catalog.TryGet(slot.SkillId, out var skill) && skill.Active && skill.At(slot.Level) is { Unlearned: false } level ? level : null;

    static bool CastsOnSelf(SkillLevel level) =>
        level.Target == SkillTarget.Self || (level.Target == SkillTarget.Ally && level.Reach is SkillReach.Single or SkillReach.Team);

    /// <summary>An attack must reach its target; an effect that is on already needs no other cast.</summary>
    static bool Wanted(SkillLevel level, in Situation situation)
    {
        if (level.Target == SkillTarget.Enemy)
        {
            var range = level.Distance > 0 ? level.Distance * SkillReachRules.DistanceScale : situation.AttackRange;
            return situation.TargetDistance >= 0 && situation.TargetDistance <= range;
        }

        if (!CastsOnSelf(level)) return false;
        return level.HealHp > 0 || (level.Effects.Count > 0 && !HasAnyEffect(level, situation.HasEffect));
    }

    static bool IsAura(SkillLevel level, in Situation situation) => HasAnyEffect(level, situation.IsAura);

    /// <summary>The aura of another skill on the bar is on the character.</summary>
    static bool OtherAuraOn(IReadOnlyList<SkillBar.Slot> slots, SkillCatalog catalog, int index, in Situation situation)
    {
        if (situation is not { HasEffect: { } has, IsAura: { } isAura }) return false;
        for (var i = 0; i < slots.Count; i++)
        {
            if (i == index || LevelOf(slots[i], catalog) is not { } level) continue;
            for (var effect = 0; effect < level.Effects.Count; effect++)
                if (isAura(level.Effects[effect].EffectId) && has(level.Effects[effect].EffectId)) return true;
        }

        return false;
    }

    static bool HasAnyEffect(SkillLevel level, Func<int, bool>? test)
    {
        for (var i = 0; test != null && i < level.Effects.Count; i++)
            if (test(level.Effects[i].EffectId)) return true;
        return false;
    }
}
