namespace Zor.Client;

/// <summary>
/// The canvases of the playing screen: built anew for each connection, shown anew every frame before the messages are read. What is built later
/// lies above.
/// </summary>
public sealed partial class ZorClient
{
    const float CurtainSeconds = 0.25f, NoticeRoom = 30;

    UiRoot? _canvases;

    /// <summary>Hides the people of a map whose ground isn't there yet: they would stand in the dark.</summary>
    ImageNode? _curtain;
    WorldTextLayer? _worldText;
    ExperienceBarView? _experienceBar;

    void BuildCanvases()
    {
        _canvases?.Destroy();
        _canvases = new UiRoot(ImguiOwnsPoint);
        _ = new PaintedNode("Weather", _canvases.Layer(UiLayer.WorldText), DrawWeather);
        _curtain = UiControls.Panel(_canvases.Layer(UiLayer.WorldText), "Curtain", null, Color.Clear, false);
        _curtain.FillParent();
        _worldText = new WorldTextLayer(_canvases.Layer(UiLayer.WorldText));
        var hud = _canvases.Layer(UiLayer.Hud);
        _character.Chat.Panel.Bind(_character.Social);
        _character.Chat.Panel.BuildCanvas(hud);
        BuildPlayerCorner(hud);
        BuildBanners(hud);
        _speakerBanner = new SpeakerBanner(hud);
        _questTracker = new QuestTracker(hud, _tracked, _panels.Overlaps);
        BuildChaosHud(hud);
        BuildGuildWar(hud);
        BuildMiniMapHud(hud);
        BuildMobileBar(hud);
        BuildActionBar(hud);
        _experienceBar = new ExperienceBarView(hud);

        // Nothing has its place yet.
        _canvases.SetVisible(false);
    }

    void TickCanvases()
    {
        var chat = _character.Chat;
        var experience = _character.Experience;
        if (_canvases == null) return;
        _canvases.Tick();
        _canvases.SetVisible(!_minimizedNoDraw);
        var hud = HudShowing;
        // Whoever types does so also under a window: his letters must not become hotkeys.
        var free = chat.Panel.Typing || (!_character.WorldMap.Visible && !_panels.Overlaps(chat.Panel.Bounds));
        chat.Panel.TickCanvas(chat.Log, MyCharacterName, hud && free);
        TickPlayerCorner(hud);
        TickBanners(hud);
        // A notice has its place right under the buttons.
        (_speakerBanner!.Edge, _speakerBanner.Below) = (_topRowPlace.X - 8, _topCollapsed ? 0 : BottomOfTopButtons(float.MaxValue) + NoticeRoom);
        _speakerBanner.Tick(hud, Clock.Now);
        TickQuestTracker(hud);
        TickMiniMapHud(hud);
        TickActionBar(hud);
        TickMobileBar(hud);
        TickChaosHud(hud);
        TickGuildWar(hud);
        _experienceBar!.SetVisible(hud);
        if (hud) _experienceBar.Show(HudLayout.ExperienceBar(HudLayout.Safe), experience.Now, experience.Required, Clock.Now < experience.FlashUntil);
    }

    /// <summary>The canvas HUD and the labels of the world show.</summary>
    bool HudShowing => _flow.Screen == AppScreen.Playing && _world != null && _camera != null && !ClearDataDialog.IsOpen;

    /// <summary>After every frame: places what is written over the world, now that camera and bodies stand still.</summary>
    public void LateFrameTick()
    {
        if (_worldText == null || _minimizedNoDraw) return;
        TickCurtain();
        var visible = HudShowing && !_ground.Building;
        _worldText.SetVisible(visible);
        if (!visible)
        {
            _nameplates.Clear();
            return;
        }

        CoverPlates(_worldText.Base.Covered);
        _worldText.Begin();
        _gates.DrawLabels(_camera, Me?.Level ?? 0, _worldText.Base);
        _npcs.DrawLabels(_camera, _questSign ??= QuestSignFor, _worldText.Base);
        DrawGroundLoot(_worldText.Base);
        DrawNameplates(_worldText.Base);
        _connection.Floating.Draw(_camera, Clock.Now, _worldText.Top);
        _worldText.End();
    }

    /// <summary>Over the world, and below all that is written on it.</summary>
    void DrawWeather()
    {
        if (HudShowing && WeatherOn) _weather.Draw();
    }

    void TickCurtain()
    {
        var left = _ground.Building ? 1 : Math.Max(0, _curtain!.Color.A - (float)Clock.UnscaledDelta / CurtainSeconds);
        _curtain!.Color = BackgroundColor.WithAlpha(left);
        _curtain.Visible = left > 0 && HudShowing;
        // What it hides needn't be painted: the frames that build the map are long enough.
        if (_camera != null) _camera.Enabled = !_curtain.Visible || left < 1;
    }

    /// <summary>The plates are see-through, and a name behind or between them would mix with theirs.</summary>
    void CoverPlates(List<Rect> covered)
    {
        var safe = HudLayout.Safe;
        covered.Clear();
        covered.Add(PlayerHud.Bounds(safe));
        covered.Add(HudLayout.VipBadge(safe));
        covered.Add(HudLayout.MoneyRow(safe, 0) with { Width = safe.Right - HudLayout.MoneyRow(safe, 0).X });
        covered.Add(_topRowPlace);
        if (!_topCollapsed) covered.Add(_secondRowPlace);
        covered.Add(MiniMapPanel.Bounds);
        covered.Add(_questTracker!.Place);
        if (_character.Chat.Panel.Visible) covered.Add(_character.Chat.Panel.Bounds);
        if (TouchMenu.Wanted) CoverTouchButtons(covered);
        else CoverDesktopButtons(covered, safe);
        covered.Add(HudLayout.ExperienceBar(safe));
        if (TargetId != 0) covered.Add(TargetPlace(safe));
    }

    void CoverDesktopButtons(List<Rect> covered, Rect safe)
    {
        if (_skillBarShown) covered.Add(DesktopBarRect(safe) with { Width = FocusButtonRect.Right - DesktopBarRect(safe).X });
        // One place from the outermost button to the edge: a name doesn't fit between two of them.
        var row = TouchMenu.RowRect;
        var left = ChaosButtonShowing ? ChaosButtonRect.X : MountHudShowing ? MountButtonRect.X : row.X;
        covered.Add(Rect.FromEdges(left, row.Y, row.Right, row.Bottom + KeyHint.Overlap));
    }

    void CoverTouchButtons(List<Rect> covered)
    {
        if (TouchMenuShowing) covered.Add(TouchMenu.ActionRect);
        if (MountHudShowing) covered.Add(MountButtonRect);
        if (!_skillBarShown) return;
        for (var i = 0; i < HudLayout.SkillBarPositions; i++) covered.Add(MobileSlotRect(i));
        covered.Add(MobilePageRect);
        covered.Add(FocusButtonRect);
        covered.Add(MobileQuickUseRect(0) with { Width = MobileQuickUseRect(1).Right - MobileQuickUseRect(0).X });
    }

    /// <summary>Windows and dialogs lie above every canvas, so a button under one of them must not be pressed through it.</summary>
    bool ImguiOwnsPoint(Vector2 point) => _panels.AnyMenuOpen || Gui.Owns(point * UiScale.Factor);

    /// <summary>The pointer is over the interface, so its click doesn't reach the world.</summary>
    bool PointerOverPanel => ImguiOwnsPoint(HudPaint.Mouse) || CanvasPointer.OverUi;
}
