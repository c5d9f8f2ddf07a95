namespace Zor.Client;

/// <summary>The character fights by itself: each frame the world is told to the rules, and what they decide is done.</summary>
public sealed partial class ZorClient
{
    /// <summary>Worn pieces are repaired for players of a higher VIP level than this, at most this often, when so little is left.</summary>
    const int KeeperVipLevel = 6, KeeperRepairBelow = 5;
    const double KeeperInterval = 8;

    /// <summary>The target that the fight chose by itself and may replace; 0 while the player's own choice stands.</summary>
    int _autoPickedTarget;
    double _autoRetargetAt, _keeperAt;
    Func<int, bool>? _hasOwnEffect;

    void TickAutoFight()
    {
        if (!_autoFight.Active || Me is not { IsAlive: true } me) return;
        DrinkWhileFighting(me);
        TickAfkKeeper();
        if (AvengeEnded() || !KeepTarget(out var isNew) || _world!.Get(_targetEntityId) is not { } target) return;

        (_targetPinned, _chaseTarget, _combatUntil) = (true, true, Clock.Now + CombatMemorySeconds);
        var distance = MathF.Sqrt(DistanceSquaredTo(target));
        // A new chase is judged from the next frame on, when the way around walls is known.
        if (!isNew && ChaseFails(target, distance))
        {
            if (!_focusLocked) _targetEntityId = 0;
            _chaseTarget = false;
        }
        else CastWhileFighting(me, distance);
    }

    void DrinkWhileFighting(EntityView me)
    {
        if (_effectBar.Stunned || _effectBar.Silenced) return;
        var need = _autoFight.NeedPotion(me.Hp, me.MaxHp, _myMp, _myMaxMp, Clock.Now, ItemCooldownEnd("hp"), ItemCooldownEnd("mp"));
        if (need != PotionNeed.None) _autoFight.NotePotion(need, Clock.Now, QuickUse(need == PotionNeed.Hp));
    }

    double ItemCooldownEnd(string group) => _itemCooldownEnds.GetValueOrDefault(group);

    /// <summary>The fight with a player is over; true when there is nothing else to fight.</summary>
    bool AvengeEnded()
    {
        var foe = _autoFight.AvengeId;
        if (foe == 0 || (foe == _targetEntityId && IsFoe(_world!.Get(foe)))) return false;
        var wasAll = _autoFight.PlayerFocus;
        _autoFight.ClearAvenge();
        if (_targetEntityId == foe) _targetEntityId = 0;
        if (!wasAll) return false;
        _autoFight.Stop();
        _chaseTarget = false;
        return true;
    }

    bool ChaseFails(EntityView target, float distance)
    {
        var inReach = distance <= OwnReach || _effectBar.Rooted || _effectBar.Stunned || !_hasMyStats;
        var way = ChaseRemaining(target.EntityId);
        return _autoFight.NoteChase(target.EntityId, way >= 0 ? way : distance, inReach, Clock.Now);
    }

    /// <summary>How far the plain blow reaches.</summary>
    float OwnReach => Math.Max(_hasMyStats ? _myStats.AttackRange : 0, ChaseMinReach);

    void CastWhileFighting(EntityView me, float distance)
    {
        if (_effectBar.Stunned || (_castSkillId != 0 && Clock.Now < _castEndsAt + CastSlack)) return;
        var situation = new AutoFight.Situation(
            distance, _hasMyStats ? _myStats.AttackRange : 0, me.Hp, me.MaxHp, _effectBar.Silenced, _hasOwnEffect ??= _effectBar.Has, IsAuraEffect);
        var index = _autoFight.PickSlot(_skillBar.All, SkillCatalogs.Skills, situation, Clock.Now);
        if (index < 0) return;
        var slot = _skillBar[index];
        var helpsMe = SkillCatalogs.Skills!.TryGet(slot.SkillId, out var skill)
            && skill.At(slot.Level) is { Target: SkillTarget.Ally, Reach: SkillReach.Single };
        SendUseSkill(slot.SkillId, helpsMe ? _myEntityId : _targetEntityId);
        _autoFight.NoteCast(slot.SkillId, Clock.Now);
    }

    /// <summary>A good effect without an end.</summary>
    static bool IsAuraEffect(int effectId) =>
        SkillCatalogs.Effects is { } effects && effects.TryGet(effectId, out var effect) && effect is { IsBuff: true, KeepSeconds: null };

    /// <summary>Somebody struck somebody: this tells whose a monster is, and who attacks the character.</summary>
    void NoteAutoFightHit(int attackerId, int targetId, AttackFlags flags)
    {
        if (!_autoFight.Active || targetId == 0 || _world?.Get(attackerId) is not { } attacker) return;
        if (attacker.Kind == EntityKind.Player && _world.Get(targetId)?.Kind == EntityKind.Monster)
            _autoFight.NoteHit(attackerId, targetId, _myEntityId, Clock.Now);
        if (attacker is not { Kind: EntityKind.Monster, IsAlive: true } || targetId != _myEntityId || flags.HasFlag(AttackFlags.Killed)) return;
        if (_autoFight.AvengeId != 0 || _focusLocked || (_targetEntityId != 0 && _targetEntityId != _autoPickedTarget)) return;
        if (!_autoFight.ShouldTurnOn(attackerId, _targetEntityId, Clock.Now)) return;
        (_targetEntityId, _autoPickedTarget, _targetPinned, _chaseTarget) = (attackerId, attackerId, true, true);
    }

    /// <summary>A hostile player is fought back.</summary>
    void NoteHitBy(int attackerId)
    {
        if (!_autoFight.Active || attackerId == _myEntityId || (_focusLocked && _targetEntityId != attackerId)) return;
        if (_world?.Get(attackerId) is not { Kind: EntityKind.Player, IsAlive: true } || !IsDuelOpponent(attackerId)) return;
        if (_autoFight.NoteAttackedBy(attackerId)) (_targetEntityId, _targetPinned, _chaseTarget) = (attackerId, true, true);
    }

    void TickAfkKeeper()
    {
        if (_vipLevel <= KeeperVipLevel || Clock.Now < _keeperAt) return;
        _keeperAt = Clock.Now + KeeperInterval;
        if (_smith.Visible) return;
        foreach (var piece in _worn)
        {
            if (!piece.IsEquipment || piece.Durability > KeeperRepairBelow) continue;
            SendBlacksmithIntent(new BlacksmithIntentPacket { Action = BlacksmithAction.RepairAllWorn });
            return;
        }
    }
}
