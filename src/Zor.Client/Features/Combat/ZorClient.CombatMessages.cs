/*
 * Applies the combat messages to the world and to what the player sees of them. Blows and skill
 * results update health, play the action, show a number and then tell automatic fighting who
 * struck whom; hits on the own character also pass through NoteOwnHit, which may fight back or
 * warn. Effect damage and pet strikes take a shorter way, with health and numbers only. All
 * numbers go through ShowHitNumber, which also prolongs the time that counts as a fight.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        /// <summary>Until when the last blow counts as a fight.</summary>
        public double FightUntil;
    }

    const float ActionSeconds = 0.45f;

    /// <summary>As long as the servers count it.</summary>
    internal const double FightSeconds = 6;
    /// <summary>
    /// HitSpread is the furthest a number is shifted sideways, so that quick hits don't cover each
    /// other.
    /// </summary>
    const float HitSpread = 22, HitPad = 0.6f;

    static readonly Color HitMissed = new(0.78f, 0.8f, 0.85f);

    /// <summary>
    /// Refilled by each skill result, in the order of its targets; an entity that isn't in the
    /// world leaves a null entry.
    /// </summary>
    readonly List<EntityView?> _skillTargets = [];

    void ApplyAttack(AttackResultPacket attack)
    {
        _world!.ApplyAttack(attack);
        _world.PlayAction(attack.AttackerEntityId, CharacterState.Attack, ActionSeconds);
        if (attack.AttackerEntityId == MyEntityId) TurnTo(_world.Get(attack.TargetEntityId));
        ShowHitNumber(attack.AttackerEntityId, _world.Get(attack.TargetEntityId), attack.Damage, attack.Flags);
        // Told for every blow, not just those on the own character, since blows between others
        // show which monsters are taken.
        NoteAutoFightHit(attack.AttackerEntityId, attack.TargetEntityId, attack.Flags);
        if (attack.TargetEntityId == MyEntityId) NoteOwnHit(attack.AttackerEntityId, attack.TargetHpAfter);
    }

    void ReadSkillResult(ref PacketReader reader)
    {
        var result = SkillResultPacket.ReadHeader(ref reader);
        var mine = result.CasterEntityId == MyEntityId;
        _world!.SetCasting(result.CasterEntityId, 0);
        if (mine) _connection.Cast.SkillId = 0;
        _world.PlayAction(result.CasterEntityId, CharacterState.Skill, ActionSeconds);

        _skillTargets.Clear();
        // The targets follow the header in the stream, so all of them are read before the
        // catalogue lookup below may return.
        for (var i = 0; i < result.TargetCount; i++)
        {
            var hit = SkillResultPacket.ReadTarget(ref reader);
            var target = _world.Get(hit.EntityId);
            _skillTargets.Add(target);
            // The character turns to the first target, then to the selected one if that was hit as
            // well.
            if (mine && (i == 0 || hit.EntityId == TargetId)) TurnTo(target);
            _world.ApplyHp(hit.EntityId, hit.HpAfter);
            NoteAutoFightHit(result.CasterEntityId, hit.EntityId, hit.Flags);
            if (hit.EntityId == MyEntityId) NoteOwnHit(result.CasterEntityId, hit.HpAfter);
            ShowHitNumber(result.CasterEntityId, target, hit.Damage, hit.Flags);
        }

        // Without a catalogue entry, health and numbers are already applied; only the skill's
        // picture and cooldown are left out.
        if (SkillCatalogs.Skills is not { } skills || !skills.TryGet(result.SkillId, out var skill)) return;
        var level = skill.At(result.SkillLevel);
        _skillEffects.Play(level, _world.Get(result.CasterEntityId), _skillTargets, _root);
        // The cooldown is counted from the arrival of the result.
        if (mine && level != null) _character.Skills.Bar.StartCooldown(skills, result.SkillId, Clock.Now, (float)level.CooldownSeconds);
    }

    void NoteOwnHit(int attackerId, int hpAfter)
    {
        TrackOwnLife(hpAfter > 0);
        // A dead character neither fights back nor gets a warning.
        if (hpAfter <= 0) return;
        NoteHitBy(attackerId);
        WarnOverWindows(attackerId);
    }

    /// <summary>An open window hides the own health, and on touch screens the buttons of a fight.</summary>
    void WarnOverWindows(int attackerId)
    {
        // A notice that is still showing is left alone, so a series of blows doesn't keep renewing
        // it.
        if (attackerId == MyEntityId || !_panels.AnyOpen || _connection.AutoFight.Active || _connection.Notice.Until > Clock.Now) return;
        if (_world?.Get(attackerId) is { } attacker) ShowNotice(attacker.Name + Loc.T(" đang đánh bạn!"));
    }

    void ApplyStats(StatChangedPacket stats)
    {
        // Read before the world takes over the new stats; afterwards the old level would be gone
        // and a level-up would go unnoticed.
        var level = Me?.Level;
        _world!.ApplyStats(stats);
        if (stats.EntityId != MyEntityId) return;
        if (stats.Level != level) RefreshQuests();
        (_character.Stats.Mp, _character.Stats.MaxMp) = (stats.Mp, stats.MaxMp);
        TrackOwnLife(stats.Hp > 0);
    }

    void ReadStats(ref PacketReader reader)
    {
        var batch = StatChangedBatchPacket.ReadHeader(ref reader);
        for (var i = 0; i < batch.Count; i++) ApplyStats(StatChangedBatchPacket.ReadEntity(ref reader));
    }

    /// <summary>
    /// This bypasses NoteAutoFightHit and NoteOwnHit, so damage from an effect neither claims a
    /// monster nor makes the character turn on its source.
    /// </summary>
    void ApplyEffectDamage(EffectDamagePacket hit)
    {
        _world!.ApplyHp(hit.TargetEntityId, hit.TargetHpAfter);
        ShowHitNumber(hit.SourceEntityId, _world.Get(hit.TargetEntityId), hit.Damage, AttackFlags.None);
    }

    void ApplyPetStrike(PetStrikePacket strike)
    {
        if (_world == null) return;
        var mine = strike.Owner == MyEntityId;
        if (strike.Kind is PetStrikeKind.HealHp or PetStrikeKind.HealMp)
        {
            // The amount is negated because ShowHitNumber reads negative amounts as healing: 50
            // goes in as -50 and is shown as 50. Restored mana shows nothing, and no health is
            // changed here.
            if (mine && strike is { Kind: PetStrikeKind.HealHp, Amount: > 0 }) ShowHitNumber(MyEntityId, Me, -strike.Amount, AttackFlags.None);
            return;
        }

        _world.ApplyHp(strike.Target, strike.TargetHpAfter);
        _world.PetStrike(strike.Owner, strike.Target);
        ShowHitNumber(strike.Owner, _world.Get(strike.Target), strike.Amount, strike.Flags);
    }

    /// <summary>Only hits that involve the player show a number; a negative amount heals.</summary>
    void ShowHitNumber(int attackerId, EntityView? target, int amount, AttackFlags flags)
    {
        var floating = _connection.Floating;
        // An attacker of the own character passes through the second half of this test, its own
        // blows through the first.
        if (target?.Body == null || _world == null || (attackerId != MyEntityId && target.EntityId != MyEntityId)) return;
        var anchor = WorldView.HeadAnchor(target, _camera, HitPad);
        // Damage and misses prolong the fight, whether dealt or taken; healing and a hit for 0
        // don't.
        if (amount > 0 || flags.HasFlag(AttackFlags.Missed)) _connection.FightUntil = Clock.Now + FightSeconds;
        // The random value from 0 to 1 is stretched to -1 to 1: 0.75 becomes 0.5 and shifts the
        // number by 11.
        var offset = (Random.Shared.NextSingle() * 2 - 1) * HitSpread;
        // A miss is tested first, so its amount doesn't matter. A hit for 0 that isn't a miss
        // shows nothing.
        if (flags.HasFlag(AttackFlags.Missed)) floating.Add(anchor, Loc.T("Trượt"), HitMissed, Clock.Now, offsetX: offset);
        else if (amount < 0) floating.AddNumber(anchor, HitNumber.Healed, -amount, Clock.Now, false, offset);
        else if (amount > 0)
        {
            var kind = target.EntityId == MyEntityId ? HitNumber.Taken : HitNumber.Dealt;
            floating.AddNumber(anchor, kind, amount, Clock.Now, flags.HasFlag(AttackFlags.Critical), offset);
        }
    }

    /// <summary>
    /// Reasons without a text of their own get the general refusal, so a new one still produces a
    /// message.
    /// </summary>
    static string Describe(PkRejection reason) => reason switch
    {
        PkRejection.ForbiddenHere => Loc.T("Ở đây không đánh người chơi được."),
        PkRejection.SameFaction => Loc.T("Không đánh được người cùng phe."),
        PkRejection.OwnEscort => Loc.T("Không đánh người mình đang hộ tống."),
        PkRejection.SameGuild => Loc.T("Không đánh được người cùng bang."),
        _ => Loc.T("Server từ chối đòn đánh."),
    };
}
