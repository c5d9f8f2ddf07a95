/*
 * Drives the client once per frame through FrameTick. Global work comes first, then the screens
 * outside the game, which end the frame early; otherwise the transport is polled, the world
 * animated, and on the playing screen input, panels and fighting are ticked. MyEntityId,
 * _transport and _flow.Screen decide how far a frame gets. PollTransport keeps a broken message
 * from ending the frame.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>
    /// Made once and kept, so that polling doesn't create a new delegate each frame.
    /// </summary>
    PacketHandler? _onPacket;

    /// <summary>The keyboard belongs to a text field.</summary>
    static bool Typing => Gui.KeyboardControl != 0;

    /// <summary>
    /// One frame. The order matters: panels are asked after the frame's messages were applied, and intents leave in the order
    /// of the ticks.
    /// </summary>
    public void FrameTick()
    {
        PaceDesktop();
        PerfLog.Tick(_minimizedNoDraw);
        TickCanvases();
        ZorInput.SetTyping(Typing);
        if (LanguageReloadDue && !_booting && !_languageReloading)
        {
            _languageChanged = false;
            Routines.Start(ReloadForLanguage());
        }

        // During a boot TakeConfirmed isn't even called, so this check can't use up a confirmation
        // then. After clearing, the rest of the frame is dropped.
        if (!_booting && ClearDataDialog.TakeConfirmed())
        {
            ClearDownloadedData();
            return;
        }

        // The screen is ticked even without a transport. Connecting returns false there, so the
        // handshake's answer is still polled below.
        if (TickOutsideScreen() || _transport == null) return;
        PollTransport(_transport);
        AnimateWorld((float)Clock.Delta);
        // Asked after the poll, so messages that had already arrived are applied before
        // reconnecting begins.
        if (ConnectionLost())
        {
            BeginReconnect();
            return;
        }

        if (_flow.Screen == AppScreen.Playing) TickPlaying();
        if (MyEntityId != 0) FollowCamera();
    }

    /// <summary>The screens before the game; false while connecting or playing.</summary>
    bool TickOutsideScreen()
    {
        switch (_flow.Screen)
        {
            case AppScreen.Login: TickLoginScreen(); return true;
            case AppScreen.CreateCharacter: TickCreateScreen(); return true;
            case AppScreen.Disconnected:
                if (_disconnectedScreen.TakeAcknowledge()) ReturnToLogin();
                return true;
            case AppScreen.Register: TickRegisterScreen(); return true;
            case AppScreen.Splash: TickSplash(); return true;
            case AppScreen.ServerSelect: TickServerSelect(); return true;
            default: return false;
        }
    }

    void PollTransport(IGameTransport transport)
    {
        try
        {
            // Reconcile runs only when Poll returns true, and is skipped for this frame when a
            // message throws.
            if (transport.Poll(_onPacket ??= HandlePacket)) Reconcile();
        }
        catch (Exception e)
        {
            // The messages behind the broken one wait for the next frame.
            ReportPacketFailure(e);
        }
    }

    void AnimateWorld(float dt)
    {
        var walk = _connection.Walk;
        // The flag stays set until the own figure exists, then is cleared so that the warm-up
        // starts once.
        if (_warmUp && Me?.Avatar is { } figure)
        {
            _warmUp = false;
            Routines.Start(figure.WarmUp());
        }

        _world?.Interpolate(dt, MyEntityId, Here, walk.Facing, walk.Moving);
        _npcs.Animate(dt, _camera);
        SyncQuestSpots();
        _character.QuestSpots.Animate(dt, _camera);
        _moveMarker.Tick(dt, walk.Goal == null);

        // No target, or oneself as target, gives null, and then hostile is false too.
        var target = TargetId != 0 && TargetId != MyEntityId ? _world?.Get(TargetId) : null;
        var hostile = target != null && (target.Kind == EntityKind.Monster || IsDuelOpponent(TargetId));
        // A dead target is passed as null, though TargetId itself is left alone.
        _targetMarker.Tick(target is { IsAlive: true } ? target : null, hostile, dt, _camera, _root);

        _gates.Animate(dt, _camera);
        _skillEffects.Tick(dt, _camera);
        _ground.Animate(dt, _camera);
        if (_placeholderGround != null) _placeholderGround.Active = !_ground.Shown;
    }

    void TickPlaying()
    {
        var playerInfo = _connection.PlayerInfo;
        if (ZorInput.KeyDown(Key.F1)) ShowDebug = !ShowDebug;
        if (ZorInput.KeyDown(Key.B)) TogglePanels();
        _panels.Tick();
        if (ZorInput.KeyDown(Key.Escape)) ClosePanels();
        // A press on the world takes the keyboard from every field.
        if (Device.PressesWorld && !ClickSeries.GoesOn) Gui.Focus("");
        TakeTouchAction();
        _character.Sheet.Tick();
        TickZonePanel();
        TickFeatures();

        var me = Me;
        BindSheet(me);
        _character.Sheet.RenderPortrait(me);
        playerInfo.RenderPortrait(playerInfo is { Visible: true, EntityId: not 0 } ? _world?.Get(playerInfo.EntityId) : null);
        // Panels above work without an own entity; ping, revival, movement and fighting below need
        // one.
        if (MyEntityId == 0) return;
        SendPingIfDue();
        SampleBandwidth();
        TickRevive(me);
        if (me is { IsAlive: false })
        {
            // Repeated each frame while dead, so no walk goes on. The press is still taken, but
            // the return keeps movement, targeting and auto fight from running.
            CommandMove(null);
            if (ZorInput.PointerDown) TakePress();
            return;
        }

        HandleMovement();
        TickAutoTarget();
        TickDuelFocus();
        TickFocus();
        TickAutoFight();
        HandleTargeting();
    }

    /// <summary>
    /// Runs before the checks for an own entity and for death in TickPlaying, so these ticks must
    /// cope with both. FlushItemDetailRequests comes last, after the panels had their turn.
    /// </summary>
    void TickFeatures()
    {
        TickChat();
        TickSheet();
        TickPrompts();
        TickSettings();
        TickLootFilter();
        TickSkillPanel();
        TickSocialPanel();
        TickPlayerMenu();
        TickSelfMenu();
        TickPartyHud();
        TickNpc();
        TickAutoTravel();
        TickFollowLeader();
        TickTargetEffects();
        TickNpcPanels();
        TickLeaderboard();
        TickQuestGoTo();
        TickHandedIn();
        TickWorldMap();
        TickGiftcode();
        TickQuiz();
        TickMail();
        TickExchange();
        TickTopUp();
        TickVip();
        TickFirstTopUp();
        TickChoiceChest();
        TickClassChange();
        TickBooks();
        TickEventPanel();
        TickTrade();
        TickPlayerInfo();
        TickClassAdvance();
        TickPickup();
        TickMount();
        TickMountPanel();
        TickTitlePanel();
        TickPetPanel();
        TickScripturePanel();
        TickChaosPanel();
        TickQuickUse();
        TickJoystick();
        TickSkillBar();
        FlushItemDetailRequests();
    }

    void TakeTouchAction()
    {
        // A skill waits for the tick of the skill bar.
        if (_touchAction == TouchAction.CastSkill) return;
        var action = _touchAction;
        // Cleared before the action runs: one touch acts once, and an action that sets a new one
        // isn't wiped.
        _touchAction = TouchAction.None;
        switch (action)
        {
            case TouchAction.ToggleSheet: TogglePanels(); break;
            case TouchAction.ToggleGuild: ToggleGuildPanel(); break;
            case TouchAction.ToggleFriends: ToggleFriendPanel(); break;
            case TouchAction.PickPlayer: PickNearestPlayer(); break;
            case TouchAction.AutoAttack: StartAutoAttackOnTarget(); break;
        }
    }
}
