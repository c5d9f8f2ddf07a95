/*
 * Applies the server's reports about fighting to the world and to the character's own state.
 * Attacks, skills, effects and pet strikes set health and show numbers; attacks and skills also
 * inform automatic fighting. Own hits and own stats both lead to TrackOwnLife, which acts only
 * when life turns to death or back, so repeated reports do nothing more. Most handlers need _world
 * to be set already.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    const float ActionSeconds = 0.45f;
    const double CombatLineSeconds = 2.5, DeathLineSeconds = 600;
    const float HitSpread = 22, HitPad = 0.6f;

    /// <summary>
    /// Refilled by each skill result, so its contents hold only until the next one. An entry is
    /// null when the world doesn't know the target.
    /// </summary>
    readonly List<EntityView?> _skillTargets = [];

    void ApplyAttack(AttackResultPacket attack)
    {
        _world!.ApplyAttack(attack);
        _world.PlayAction(attack.AttackerEntityId, CharacterState.Attack, ActionSeconds);
        if (attack.AttackerEntityId == MyEntityId) TurnTo(_world.Get(attack.TargetEntityId));
        ShowHitNumber(attack.AttackerEntityId, _world.Get(attack.TargetEntityId), attack.Damage, attack.Flags);
        NoteAutoFightHit(attack.AttackerEntityId, attack.TargetEntityId, attack.Flags);
        // Stays last: if the hit was deadly, TrackOwnLife stops the fight and clears the target
        // after NoteAutoFightHit may have chosen one.
        if (attack.TargetEntityId == MyEntityId) NoteOwnHit(attack.AttackerEntityId, attack.TargetHpAfter);
    }

    void ReadSkillResult(ref PacketReader reader)
    {
        var result = SkillResultPacket.ReadHeader(ref reader);
        var mine = result.CasterEntityId == MyEntityId;
        // The cast is over whatever follows, so this comes before the early return for an unknown
        // skill.
        _world!.SetCasting(result.CasterEntityId, 0);
        if (mine) _connection.Cast.SkillId = 0;
        _world.PlayAction(result.CasterEntityId, CharacterState.Skill, ActionSeconds);

        _skillTargets.Clear();
        for (var i = 0; i < result.TargetCount; i++)
        {
            // The targets follow the header in the same reader, so each must be read in turn, even
            // one the world doesn't know.
            var hit = SkillResultPacket.ReadTarget(ref reader);
            var target = _world.Get(hit.EntityId);
            _skillTargets.Add(target);
            // The first target gives the direction, and the selected one overrides it. With
            // targets 7 and 9 and 9 selected, the character turns to 7 and then to 9.
            if (mine && (i == 0 || hit.EntityId == TargetId)) TurnTo(target);
            _world.ApplyHp(hit.EntityId, hit.HpAfter);
            NoteAutoFightHit(result.CasterEntityId, hit.EntityId, hit.Flags);
            if (hit.EntityId == MyEntityId) NoteOwnHit(result.CasterEntityId, hit.HpAfter);
            ShowHitNumber(result.CasterEntityId, target, hit.Damage, hit.Flags);
        }

        // Health and numbers are already applied here; without catalog data only the visual effect
        // and the cooldown are left out.
        if (SkillCatalogs.Skills is not { } skills || !skills.TryGet(result.SkillId, out var skill)) return;
        var level = skill.At(result.SkillLevel);
        _skillEffects.Play(level, _world.Get(result.CasterEntityId), _skillTargets, _root);
        // The cooldown runs from the arrival of the result on the local clock, with the length for
        // the level the server reported.
        if (mine && level != null) _character.Skills.Bar.StartCooldown(skills, result.SkillId, Clock.Now, (float)level.CooldownSeconds);
    }

    /// <summary>
    /// A deadly hit only records the death; fighting back is considered only for a character that
    /// still lives.
    /// </summary>
    void NoteOwnHit(int attackerId, int hpAfter)
    {
        TrackOwnLife(hpAfter > 0);
        if (hpAfter > 0) NoteHitBy(attackerId);
    }

    /// <summary>
    /// A refusal of a skill sent by automatic fighting is noted there first. The silent reasons are
    /// a range of enum values, so the order of SkillRejection matters: a member added between its
    /// ends would be silent too.
    /// </summary>
    void ApplySkillRejected(SkillRejectedPacket rejected)
    {
        if (_connection.AutoFight.Active && _connection.AutoFight.SentByAuto(rejected.SkillId, Clock.Now))
        {
            _connection.AutoFight.NoteRejected(rejected.SkillId, Clock.Now);
            // Automatic fighting tries again by itself.
            if (rejected.Reason is >= SkillRejection.OnCooldown and <= SkillRejection.NoTarget) return;
        }

        ShowNotice(DescribeSkill(rejected.Reason));
    }

    void ApplyStats(StatChangedPacket stats)
    {
        _world!.ApplyStats(stats);
        // Other entities only need the world's update; mana and the life check below belong to the
        // own character.
        if (stats.EntityId != MyEntityId) return;
        (_character.Stats.Mp, _character.Stats.MaxMp) = (stats.Mp, stats.MaxMp);
        TrackOwnLife(stats.Hp > 0);
    }

    void ReadStats(ref PacketReader reader)
    {
        var batch = StatChangedBatchPacket.ReadHeader(ref reader);
        for (var i = 0; i < batch.Count; i++) ApplyStats(StatChangedBatchPacket.ReadEntity(ref reader));
    }

    void ApplyEffectDamage(EffectDamagePacket hit)
    {
        _world!.ApplyHp(hit.TargetEntityId, hit.TargetHpAfter);
        // Passed without flags, so this damage shows neither as a miss nor as critical.
        ShowHitNumber(hit.SourceEntityId, _world.Get(hit.TargetEntityId), hit.Damage, AttackFlags.None);
    }

    void ApplyPetStrike(PetStrikePacket strike)
    {
        if (_world == null) return;
        var mine = strike.Owner == MyEntityId;
        if (strike.Kind is PetStrikeKind.HealHp or PetStrikeKind.HealMp)
        {
            // ShowHitNumber takes a negative amount as healing: a heal of 50 goes in as -50 and is
            // shown as 50. Restored mana shows no number.
            if (mine && strike is { Kind: PetStrikeKind.HealHp, Amount: > 0 }) ShowHitNumber(MyEntityId, Me, -strike.Amount, AttackFlags.None);
            return;
        }

        _world.ApplyHp(strike.Target, strike.TargetHpAfter);
        _world.PetStrike(strike.Owner, strike.Target);
        ShowHitNumber(strike.Owner, _world.Get(strike.Target), strike.Amount, strike.Flags);
    }

    void ApplyTargetEffects(TargetEffectsPacket effects)
    {
        // Effects of a target that is no longer selected are dropped, so they can't appear under
        // the new one.
        if (effects.EntityId == TargetId) _connection.TargetEffects.Apply(effects.Entries);
    }

    void ApplyExpBoost(ExpBoostPacket boost) => _connection.Effects.SetExpBoost(boost.SecondsLeft, boost.Multiplier);

    void ApplyDamageBoost(DamageBoostPacket boost) => _connection.Effects.SetDamageBoost(boost.SecondsLeft, boost.Multiplier);

    /// <summary>Notices the own character's death and its revival.</summary>
    void TrackOwnLife(bool alive)
    {
        // Hits and stats may report the same death; only the first report passes.
        if (alive == _connection.Revive.WasAlive) return;
        _connection.Revive.WasAlive = alive;
        if (alive)
        {
            ShowCombatLine(Loc.T("hồi sinh"), CombatLineSeconds);
            if (Me is { } me) SnapToServer(me.ServerPosition);
            return;
        }

        // Otherwise the fight, the chase and the walk order would outlast the death.
        _connection.AutoFight.Stop();
        (_connection.Target.EntityId, _connection.Target.Chased, _connection.Walk.Goal) = (0, false, null);
        ShowCombatLine(Loc.T("bạn đã gục — chờ server cho hồi sinh"), DeathLineSeconds);
    }

    /// <summary>Only hits that involve the player show a number; a negative amount heals.</summary>
    void ShowHitNumber(int attackerId, EntityView? target, int amount, AttackFlags flags)
    {
        if (target?.Body == null || _world == null || (attackerId != MyEntityId && target.EntityId != MyEntityId)) return;
        var anchor = WorldView.HeadAnchor(target, _camera, HitPad);
        // Spreads numbers sideways so that simultaneous hits overlap less: a random 0.75 gives 0.5
        // * 22 = 11, and the range is -22 to 22.
        var offset = (Random.Shared.NextSingle() * 2 - 1) * HitSpread;
        // A miss is checked first, so its amount is ignored. An amount of 0 without a miss shows
        // nothing.
        if (flags.HasFlag(AttackFlags.Missed)) _connection.Floating.Add(anchor, Loc.T("Trượt"), HitMissed, Clock.Now, offsetX: offset);
        else if (amount < 0) _connection.Floating.AddNumber(anchor, HitNumber.Healed, -amount, Clock.Now, false, offset);
        else if (amount > 0)
        {
            var kind = target.EntityId == MyEntityId ? HitNumber.Taken : HitNumber.Dealt;
            _connection.Floating.AddNumber(anchor, kind, amount, Clock.Now, flags.HasFlag(AttackFlags.Critical), offset);
        }
    }

    void ApplyReviveResult(ReviveResultPacket result)
    {
        // A result without a cost leaves the last known one in place for the notice below.
        if (result.InPlaceGemCost > 0) _connection.Revive.GemCost = result.InPlaceGemCost;
        _connection.Revive.BusyUntil = 0;
        // The outcomes listed keep the revive window open for another try; the rest close it.
        _connection.Revive.Open = result.Outcome is ReviveOutcome.Waiting or ReviveOutcome.NotEnoughGems or ReviveOutcome.Failed;
        if (result.Outcome == ReviveOutcome.NotEnoughGems)
            ShowNotice(Loc.T("Không đủ ngọc để hồi sinh tại chỗ (cần ") + _connection.Revive.GemCost + Loc.T(" ngọc)."));
        else if (result.Outcome == ReviveOutcome.Failed) ShowNotice(Loc.T("Chưa về thành được — thử lại."));
    }

    /// <summary>
    /// The switch picks the text and Loc.T translates it once; a reason without a line of its own
    /// gets the general text.
    /// </summary>
    static string DescribeSkill(SkillRejection reason) => Loc.T(reason switch
    {
        SkillRejection.UnknownSkill => "Không có chiêu đó.",
        SkillRejection.WrongRole => "Nghề của bạn không học được chiêu này.",
        SkillRejection.MaxLevel => "Chiêu đã ở cấp cao nhất.",
        SkillRejection.NotEnoughSkillPoints => "Không đủ điểm kỹ năng.",
        SkillRejection.NotEnoughMoney => "Không đủ tiền.",
        SkillRejection.MissingPrerequisite => "Chưa học chiêu cần trước.",
        SkillRejection.NotLearned => "Chưa học chiêu này.",
        SkillRejection.OnCooldown => "Chiêu đang hồi.",
        SkillRejection.NotEnoughMana => "Không đủ MP.",
        SkillRejection.OutOfRange => "Ngoài tầm.",
        SkillRejection.NoTarget => "Chưa nhắm ai.",
        SkillRejection.WrongTarget => "Không dùng được lên mục tiêu đó.",
        SkillRejection.PvpForbidden => "Không đánh người được ở đây.",
        SkillRejection.Dead => "Bạn đã gục.",
        SkillRejection.Passive => "Chiêu bị động thì không cần bấm.",
        SkillRejection.Stunned => "Đang bị choáng.",
        SkillRejection.Silenced => "Đang bị câm — không ra được chiêu.",
        SkillRejection.Casting => "Đang niệm chiêu khác.",
        SkillRejection.Interrupted => "Niệm chiêu bị cắt ngang.",
        _ => "Không ra chiêu được.",
    });
}
