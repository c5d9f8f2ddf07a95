/*
 * Turns the pointer and the space bar into targets, talk and attack intents. In HandleTargeting a
 * press goes through TakePress first, then the space bar may talk to an NPC, and only then does
 * AttackWanted decide whether Attack runs. A double click or double space leads to
 * StartAutoAttackOnTarget, after which AutoAttacking keeps the blows coming. Attack limits its own
 * sending, so it can be called each frame.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    const double AttackSendInterval = 0.15, CastResultGraceSeconds = 1, DoubleClickSeconds = 0.35;
    const float NearestMonsterRange = 12;

    /// <summary>
    /// Far enough back that a first press at clock time 0 isn't taken for the second of a pair.
    /// </summary>
    double _lastWorldClickAt = -10, _lastSpaceAt = -10;

    /// <summary>The held space bar was pressed to talk, so it strikes nobody.</summary>
    bool _spaceTalks;

    /// <summary>What the player's pointer and space bar do in the world, and the plain blows.</summary>
    void HandleTargeting()
    {
        if (ZorInput.PointerDown && TakePress()) return;
        // Letting go of the key ends the talk, so the next press is judged anew.
        _spaceTalks &= ZorInput.KeyHeld(Key.Space);
        if (!Typing && ZorInput.KeyDown(Key.Space))
        {
            _spaceTalks = !TouchMenu.Wanted && TalkToNearestNpc();
            if (_spaceTalks) return;
            NoteDoubleSpace();
        }

        if (AttackWanted()) Attack();
    }

    /// <summary>A press goes to the first thing that waits for one. True when nothing else may happen in this frame.</summary>
    bool TakePress()
    {
        var point = HudPaint.Mouse;
        if (_panels.AnyMenuOpen)
        {
            // A press outside only closes the menus; it is used up by that and doesn't also click
            // the world.
            if (!_panels.MenuContainsMouse(point)) _panels.CloseMenus();
            return true;
        }

        if (_targetEntityId != 0 && HudLayout.TargetPlate(HudLayout.Safe).Contains(point))
        {
            if (_world?.Get(_targetEntityId) is { Kind: EntityKind.Player } player && !IsDuelOpponent(player.EntityId))
                OpenPlayerMenu(player.EntityId, player.Name);
            return true;
        }

        var overPanel = PointerOverPanel;
        if (_sheet.MenuOpen && !overPanel)
        {
            _sheet.CloseMenus();
            return true;
        }

        if (_chatPanel.TakePress(point)) return true;
        // The panel deals with its own press; false lets a held attack or a key still work in this
        // frame.
        if (overPanel) return false;
        CloseRowMenus();
        if (TouchMenu.Wanted && JoystickClaims(point)) return false;
        // Goes before ClickWorld, so a second click starts the fight on the target standing from
        // before it.
        NoteDoubleClick();
        ClickWorld();
        return false;
    }

    void CloseRowMenus()
    {
        _friendPanel.CloseMenu();
        _guildPanel.CloseMenu();
        _chatPanel.CloseMenu();
        _leaderboard.CloseMenu();
    }

    bool AttackWanted() =>
        (!Typing && (ZorInput.RightPointerHeld || (ZorInput.KeyHeld(Key.Space) && !_spaceTalks))) || AutoAttacking() || (TouchMenuShowing && _touchMenu.AttackHeld);

    void Attack()
    {
        if (!AutoAttacking() && !HasLivingMonsterTarget && !_focusLocked) TargetNearestMonster();
        if (_targetEntityId == 0) return;
        ChaseDuelOpponentIfIdle();
        // However many frames ask, blows leave at least 0.15 seconds apart.
        if (Clock.Now < _nextAttackSendTime) return;
        _nextAttackSendTime = Clock.Now + AttackSendInterval;
        // A running cast holds blows back until one second after its expected end. A cast ending
        // at 20 blocks until 21 at the latest, so a result that never comes doesn't block them for
        // good.
        if (_effectBar.Stunned || (_castSkillId != 0 && Clock.Now < _castEndsAt + CastResultGraceSeconds)) return;
        _combatUntil = Clock.Now + CombatMemorySeconds;
        Send(new AttackIntentPacket { TargetEntityId = _targetEntityId });
    }

    /// <summary>Playing with no window open, so that the touch menu's buttons show.</summary>
    bool TouchMenuShowing => TouchMenu.Wanted && Me != null && !_panels.AnyOpen;

    bool HasLivingMonsterTarget => IsFoe(_world?.Get(_targetEntityId));

    /// <summary>Alive, and a monster or somebody who may be attacked.</summary>
    bool IsFoe([NotNullWhen(true)] EntityView? view) =>
        view is { IsAlive: true } && (view.Kind == EntityKind.Monster || IsDuelOpponent(view.EntityId));

    /// <summary>The second of two quick clicks starts automatic fighting; the first has chosen the target.</summary>
    void NoteDoubleClick()
    {
        var isSecond = Clock.Now - _lastWorldClickAt <= DoubleClickSeconds;
        // Stored after the comparison; stored before it, each click would count as the second of a
        // pair.
        _lastWorldClickAt = Clock.Now;
        if (isSecond) StartAutoAttackOnTarget();
    }

    void NoteDoubleSpace()
    {
        // Presses at 10.0, 10.2 and 10.4 make one pair from the first two, and the third stands
        // alone.
        var isSecond = Clock.Now - _lastSpaceAt <= DoubleClickSeconds;
        // A third press begins a new pair.
        _lastSpaceAt = isSecond ? -10 : Clock.Now;
        if (!isSecond || _autoFight.Active) return;
        if (!HasLivingMonsterTarget && !_focusLocked) TargetNearestMonster();
        StartAutoAttackOnTarget();
    }

    void TargetNearestMonster()
    {
        if (Me is not { IsAlive: true, Body: { } body }) return;
        EntityView? nearest = null;
        // Distances stay squared: the search starts at 12 * 12 = 144, so a monster exactly 12 away
        // is not chosen. One that is 3 and 4 away along the axes scores 25; height is ignored.
        var best = NearestMonsterRange * NearestMonsterRange;
        foreach (var view in _world!.All)
        {
            if (view.Kind != EntityKind.Monster || !view.IsAlive) continue;
            var way = view.ServerPosition - body.Position;
            var distance = way.X * way.X + way.Z * way.Z;
            if (distance < best) (best, nearest) = (distance, view);
        }

        // With no monster in range the present target stays.
        if (nearest != null) (_targetEntityId, _targetPinned, _chaseTarget) = (nearest.EntityId, true, true);
    }

    /// <summary>Blows are sent without the player holding a button.</summary>
    bool AutoAttacking()
    {
        var target = _world?.Get(_targetEntityId);
        // The duel's target is settled before automatic fighting is considered. Asking has an
        // effect: once that target is dead, deselected or no opponent, it is cleared and this call
        // answers false.
        if (_connection.Duel.AutoAttackTarget != 0)
        {
            if (_connection.Duel.AutoAttackTarget == _targetEntityId && target is { IsAlive: true } && IsDuelOpponent(_targetEntityId)) return true;
            if (_connection.Duel.AutoAttackTarget == _targetEntityId) _chaseTarget = false;
            _connection.Duel.AutoAttackTarget = 0;
            return false;
        }

        return _autoFight.Active && target is { IsAlive: true }
            && (target.Kind == EntityKind.Monster || (target.EntityId == _autoFight.AvengeId && IsDuelOpponent(target.EntityId)));
    }

    void StartAutoAttackOnTarget()
    {
        if (_world?.Get(_targetEntityId) is not { IsAlive: true } target) return;
        if (IsDuelOpponent(target.EntityId))
        {
            // AutoAttacking looks at this target first, so it is cleared to let automatic fighting
            // decide.
            _connection.Duel.AutoAttackTarget = 0;
            _autoFight.StartOnPlayer(target.EntityId);
        }
        else if (target.Kind == EntityKind.Monster && !_connection.Duel.Running) _autoFight.Start();
        else return;

        // Called before the target and chase are set below, so it can't undo them.
        CommandMove(null);
        (_autoPickedTarget, _targetPinned, _chaseTarget) = (0, true, true);
    }

    void ChaseDuelOpponentIfIdle()
    {
        // The player's own steering wins: the chase starts only without a walk order and with
        // almost no movement input. The 0.01 is a squared length, so the limit is 0.1.
        if (_connection.Duel.Running && _targetEntityId == _connection.Duel.OpponentId && _moveTarget == null && MoveDirection().LengthSquared() <= 0.01f)
            _chaseTarget = true;
    }

    void SendUseSkill(int skillId, int targetEntityId)
    {
        if (skillId == 0 || _myEntityId == 0) return;
        // While stunned the player is told at once and no packet is sent.
        if (_effectBar.Stunned) ShowNotice(Loc.T("Đang bị choáng."));
        else Send(new UseSkillIntentPacket { SkillId = skillId, TargetEntityId = targetEntityId });
    }

    void SendBlacksmithIntent(BlacksmithIntentPacket intent) => Send(intent);
}
