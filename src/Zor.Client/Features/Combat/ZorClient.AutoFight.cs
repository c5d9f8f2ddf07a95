/*
 * Runs the automatic fight from two sides. TickAutoFight drinks, looks after worn gear, ends a
 * finished fight with a player, settles on a target and then either gives up the chase or casts.
 * Combat messages reach NoteAutoFightHit and NoteHitBy, which may change the target between ticks.
 * The choices come from AutoFight, which gets distances, stats and clock times from here. Both
 * sides share the connection's Target, whose Chased flag lets ChaseDirection walk the character.
 */
namespace Zor.Client;

/// <summary>The character fights by itself: each frame the world is told to the rules, and what they decide is done.</summary>
public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly AutoFight AutoFight = new();
    }

    /// <summary>VIP players' worn pieces are repaired at most this often, when so little is left.</summary>
    const int KeeperRepairBelow = 5;
    const double KeeperInterval = 8;

    /// <summary>
    /// Kept so that casting doesn't allocate a new delegate each time; it reads _connection when
    /// called, so it follows a replaced connection.
    /// </summary>
    Func<int, bool>? _hasOwnEffect;

    void TickAutoFight()
    {
        var aim = _connection.Target;
        if (!_connection.AutoFight.Active || Me is not { IsAlive: true } me) return;
        // Drinking and repairing come before the search for a target, so they go on while there is
        // nothing to fight.
        DrinkWhileFighting(me);
        TickAfkKeeper();
        // AvengeEnded must run first: it clears a beaten foe from the target, so KeepTarget can
        // pick a monster in the same tick. The target is looked up afterwards because KeepTarget
        // may have changed it.
        if (AvengeEnded() || !KeepTarget(out var isNew) || _world!.Get(TargetId) is not { } target) return;

        (aim.Pinned, aim.Chased) = (true, true);
        var distance = MathF.Sqrt(DistanceSquaredTo(target));
        // A new chase is judged from the next frame on, when the way around walls is known.
        if (!isNew && ChaseFails(target, distance))
        {
            // An unlocked target is let go and, now marked unreachable, is passed over by the next
            // pick. A locked one stays, and the next tick starts a new chase of it.
            if (!aim.Locked) aim.EntityId = 0;
            aim.Chased = false;
        }
        else CastWhileFighting(me, distance);
    }

    void DrinkWhileFighting(EntityView me)
    {
        // Nothing is noted here, so no retry delay holds the potion back once the effect ends.
        if (_connection.Effects.Stunned || _connection.Effects.Silenced) return;
        var (stats, filter) = (_character.Stats, _character.LootFilter.Saved);
        _connection.AutoFight.SetPotionThresholds(filter.HpPotionPercent, filter.MpPotionPercent);
        BestPotionSlot(true, out var health, out _);
        BestPotionSlot(false, out var mana, out _);
        var need = _connection.AutoFight.NeedPotion(me.Hp, me.MaxHp, stats.Mp, stats.MaxMp, Clock.Now, PotionRestEnd(true, health), PotionRestEnd(false, mana));
        // At most one potion is tried per tick. A sent one blocks its kind for 1 second, a missing
        // one for 30, and during that time low life no longer keeps mana from its turn.
        if (need != PotionNeed.None) _connection.AutoFight.NotePotion(need, Clock.Now, QuickUse(need == PotionNeed.Hp));
    }

    /// <summary>The fight with a player is over; true when there is nothing else to fight.</summary>
    bool AvengeEnded()
    {
        var foe = _connection.AutoFight.AvengeId;
        // The fight goes on only while the foe is both the target and still hostile, so choosing
        // another target ends it too.
        if (foe == 0 || (foe == TargetId && IsFoe(_world!.Get(foe)))) return false;
        var wasAll = _connection.AutoFight.PlayerFocus;
        _connection.AutoFight.ClearAvenge();
        // A target that was chosen in the meantime is kept.
        if (TargetId == foe) _connection.Target.EntityId = 0;
        if (!wasAll) return false;
        _connection.AutoFight.Stop();
        _connection.Target.Chased = false;
        return true;
    }

    bool ChaseFails(EntityView target, float distance)
    {
        // States in which the character can't walk, or its range isn't known, count as in reach,
        // which restarts the 3 seconds that NoteChase allows without progress.
        var inReach = distance <= OwnReach || _connection.Effects.Rooted || _connection.Effects.Stunned || !_character.Stats.Known;
        // The planned way is preferred because a detour can lead away from the target at first:
        // the straight distance may grow from 6 to 8 while the way shrinks from 20 to 15, which is
        // progress.
        var way = ChaseRemaining(target.EntityId);
        return _connection.AutoFight.NoteChase(target.EntityId, way >= 0 ? way : distance, inReach, Clock.Now);
    }

    /// <summary>How far the plain blow reaches.</summary>
    float OwnReach => Math.Max(_character.Stats.AttackRange, ChaseMinReach);

    void CastWhileFighting(EntityView me, float distance)
    {
        if (_connection.Effects.Stunned || _connection.Cast.Running) return;
        var situation = new AutoFight.Situation(
            distance, _character.Stats.AttackRange, me.Hp, me.MaxHp, _connection.Effects.Silenced,
            _hasOwnEffect ??= id => _connection.Effects.Has(id), IsAuraEffect);
        var index = _connection.AutoFight.PickSlot(_character.Skills.Bar.All, SkillCatalogs.Skills, situation, Clock.Now);
        if (index < 0) return;
        var slot = _character.Skills.Bar[index];
        // The current target is an opponent, so a skill for a single ally is aimed at the own
        // character instead.
        var helpsMe = SkillCatalogs.Skills!.TryGet(slot.SkillId, out var skill)
            && skill.At(slot.Level) is { Target: SkillTarget.Ally, Reach: SkillReach.Single };
        SendUseSkill(slot.SkillId, helpsMe ? MyEntityId : TargetId);
        _connection.AutoFight.NoteCast(slot.SkillId, Clock.Now);
    }

    /// <summary>A good effect without an end.</summary>
    static bool IsAuraEffect(int effectId) =>
        SkillCatalogs.Effects is { } effects && effects.TryGet(effectId, out var effect) && effect is { IsBuff: true, KeepSeconds: null };

    /// <summary>Somebody struck somebody: this tells whose a monster is, and who attacks the character.</summary>
    void NoteAutoFightHit(int attackerId, int targetId, AttackFlags flags)
    {
        var aim = _connection.Target;
        var fight = _connection.AutoFight;
        if (!fight.Active || targetId == 0 || _world?.Get(attackerId) is not { } attacker) return;
        // Only a player's blow on a monster claims it; the claim lasts 4 seconds from the latest
        // blow.
        if (attacker.Kind == EntityKind.Player && _world.Get(targetId)?.Kind == EntityKind.Monster)
            fight.NoteHit(attackerId, targetId, MyEntityId, Clock.Now);
        if (attacker is not { Kind: EntityKind.Monster, IsAlive: true } || targetId != MyEntityId || flags.HasFlag(AttackFlags.Killed)) return;
        // A monster may take over only from no target or from one picked automatically, never from
        // a player being fought or a locked target.
        if (fight.AvengeId != 0 || aim.Locked || (TargetId != 0 && TargetId != aim.AutoPicked)) return;
        if (!fight.ShouldTurnOn(attackerId, TargetId, Clock.Now)) return;
        (aim.EntityId, aim.AutoPicked, aim.Pinned, aim.Chased) = (attackerId, attackerId, true, true);
    }

    /// <summary>A hostile player is fought back.</summary>
    void NoteHitBy(int attackerId)
    {
        if (!_connection.AutoFight.Active || attackerId == MyEntityId || (_connection.Target.Locked && TargetId != attackerId)) return;
        if (_world?.Get(attackerId) is not { Kind: EntityKind.Player, IsAlive: true } || !IsDuelOpponent(attackerId)) return;
        // NoteAttackedBy refuses while another player is being fought, so a second attacker
        // doesn't pull the target away.
        if (_connection.AutoFight.NoteAttackedBy(attackerId)) _connection.Target.Choose(attackerId, pinned: true, chase: true);
    }

    void TickAfkKeeper()
    {
        if (_character.Vip.Level < VipPerks.AfkKeeperLevel || Clock.Now < _connection.AutoFight.RepairAt) return;
        // Moved on before anything is checked, so an open smith window or sound gear also puts off
        // the next look by 8 seconds.
        _connection.AutoFight.RepairAt = Clock.Now + KeeperInterval;
        if (_connection.Smith.Visible) return;
        foreach (var piece in _character.Bag.Worn)
        {
            // One piece with 5 or less left is enough, since the request covers everything worn.
            if (!piece.IsEquipment || piece.Durability > KeeperRepairBelow) continue;
            SendBlacksmithIntent(new BlacksmithIntentPacket { Action = BlacksmithAction.RepairAllWorn });
            return;
        }
    }
}
