namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Strikes Strikes = new();
    }

    /// <summary>The presses that strike, and the last of them.</summary>
    internal sealed class Strikes
    {
        public double NextSendAt;

        /// <summary>Whom the last click on the world meant; 0 for nobody, or a friend.</summary>
        public int ClickedFoe;
        public double LastSpaceAt = -10;

        /// <summary>The held space bar was pressed to talk, so it strikes nobody.</summary>
        public bool SpaceTalks;
    }

    const double AttackSendInterval = 0.15;
    const float NearestMonsterRange = 12;

    /// <summary>What a press hits that the interface leaves over.</summary>
    const int OnWorld = 1, BesideMenu = 2;

    /// <summary>What the player's pointer and space bar do in the world, and the plain blows.</summary>
    void HandleTargeting()
    {
        var strikes = _connection.Strikes;
        if (ZorInput.PointerDown && TakePress()) return;
        strikes.SpaceTalks &= ZorInput.KeyHeld(Key.Space);
        if (ZorInput.KeyDown(Key.Space))
        {
            strikes.SpaceTalks = !TouchMenu.Wanted && TalkToNearestNpc();
            if (strikes.SpaceTalks) return;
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
            // The second half of the double click that opened a menu doesn't close it.
            if (_panels.MenuContainsMouse(point) || !ClickSeries.Take(BesideMenu)) return true;
            _panels.CloseMenus();
            if (_character.Chat.Panel.HasLineAt(point)) OpenChat();
            return true;
        }

        var overPanel = PointerOverPanel;
        if (_character.Sheet.MenuOpen && !overPanel)
        {
            _character.Sheet.CloseMenus();
            return true;
        }

        if (_character.Chat.Panel.TakePress(point)) return true;
        // A second tap on a button that has gone isn't meant for the ground.
        if (overPanel || !ClickSeries.Take(OnWorld)) return false;
        CloseRowMenus();
        if (Me is { IsAlive: false } || (TouchMenu.Wanted && JoystickClaims(point))) return false;
        TakeWorldClick();
        return false;
    }

    bool AttackWanted() =>
        ZorInput.RightPointerHeld || (ZorInput.KeyHeld(Key.Space) && !_connection.Strikes.SpaceTalks)
        || AutoAttacking() || (TouchMenuShowing && _touchMenu.AttackHeld);

    void Attack()
    {
        var aim = _connection.Target;
        if (!AutoAttacking())
        {
            // Whom only the automatic choice has set is gone for like anybody else.
            if (!HasLivingMonsterTarget || !(aim.Pinned || aim.Locked)) TargetNearestMonster();
            else if (StandsIdle) aim.Chased = true;
        }

        if (TargetId == 0) return;
        ChaseDuelOpponentIfIdle();
        if (Clock.Now < _connection.Strikes.NextSendAt) return;
        _connection.Strikes.NextSendAt = Clock.Now + AttackSendInterval;
        if (_connection.Effects.Stunned || _connection.Cast.Running) return;
        Send(new AttackIntentPacket { TargetEntityId = TargetId });
    }

    /// <summary>Playing with no window open, so that the touch menu's buttons show.</summary>
    bool TouchMenuShowing => TouchMenu.Wanted && Me != null && !_panels.AnyOpen;

    bool HasLivingMonsterTarget => IsFoe(_world?.Get(TargetId));

    /// <summary>Alive, and a monster or somebody who may be attacked.</summary>
    bool IsFoe([NotNullWhen(true)] EntityView? view) =>
        view is { IsAlive: true } && (view.Kind == EntityKind.Monster || IsDuelOpponent(view.EntityId));

    /// <summary>
    /// The second of two quick clicks starts automatic fighting with the foe that the first has chosen. The view moves in
    /// between, so the same place on the screen means the same foe.
    /// </summary>
    void TakeWorldClick()
    {
        var strikes = _connection.Strikes;
        var foe = ClickSeries.GoesOn ? strikes.ClickedFoe : 0;
        if (foe == 0 || foe != TargetId) ClickWorld();
        if (foe != 0 && foe == strikes.ClickedFoe) StartAutoAttackOnTarget();
    }

    void NoteDoubleSpace()
    {
        var isSecond = Clock.Now - _connection.Strikes.LastSpaceAt <= ClickSeries.PauseSeconds;
        // A third press begins a new pair.
        _connection.Strikes.LastSpaceAt = isSecond ? -10 : Clock.Now;
        if (!isSecond || _connection.AutoFight.Active) return;
        if (!HasLivingMonsterTarget) TargetNearestMonster();
        StartAutoAttackOnTarget();
    }

    void TargetNearestMonster()
    {
        if (Me is { IsAlive: true } && NearestMonster(NearestMonsterRange) is { } nearest) _connection.Target.Choose(nearest.EntityId, pinned: true, chase: true);
    }

    /// <summary>Blows are sent without the player holding a button.</summary>
    bool AutoAttacking()
    {
        var duel = _connection.Duel;
        var target = _world?.Get(TargetId);
        if (duel.AutoAttackTarget != 0)
        {
            if (duel.AutoAttackTarget == TargetId && target is { IsAlive: true } && IsDuelOpponent(TargetId)) return true;
            if (duel.AutoAttackTarget == TargetId) _connection.Target.Chased = false;
            duel.AutoAttackTarget = 0;
            return false;
        }

        return _connection.AutoFight.Active && target is { IsAlive: true }
            && (target.Kind == EntityKind.Monster || (target.EntityId == _connection.AutoFight.AvengeId && IsDuelOpponent(target.EntityId)));
    }

    void StartAutoAttackOnTarget()
    {
        var aim = _connection.Target;
        if (_world?.Get(TargetId) is not { IsAlive: true } target) return;
        if (IsDuelOpponent(target.EntityId))
        {
            _connection.Duel.AutoAttackTarget = 0;
            _connection.AutoFight.StartOnPlayer(target.EntityId);
        }
        else if (target.Kind == EntityKind.Monster && !_connection.Duel.Running) _connection.AutoFight.Start();
        else return;

        CommandMove(null);
        (aim.AutoPicked, aim.Pinned, aim.Chased) = (0, true, true);
    }

    /// <summary>Neither steers nor walks to a place.</summary>
    bool StandsIdle => _connection.Walk.Goal == null && MoveDirection().LengthSquared() <= 0.01f;

    void ChaseDuelOpponentIfIdle()
    {
        if (_connection.Duel.Running && TargetId == _connection.Duel.OpponentId && StandsIdle) _connection.Target.Chased = true;
    }
}
