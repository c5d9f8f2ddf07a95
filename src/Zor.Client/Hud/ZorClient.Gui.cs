/*
 * Chooses what to draw from _flow.Screen, except that an open clear-data dialog takes the place of
 * every screen. Input and skin are prepared first, then the backdrop, then the screen itself. On
 * the playing screen the panels are given their current data before they draw, and the order of
 * the calls decides what lies on top.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>Draws the current screen; the engine calls it for every GUI event, several times a frame.</summary>
    public void DrawGui()
    {
        if (_minimizedNoDraw) return;
        Gui.Skin = UiSkin.Get();
        if (!Typing) ZorInput.NoteGuiEvent(Gui.Current);
        TouchScroll.ReleaseStuckBar();
        Gui.Skin = UiSkin.Get();
        UiInput.End();
        _backdrop.CanBake = !_booting;
        if (ClearDataDialog.IsOpen)
        {
            if (_flow.Screen != AppScreen.Playing) _backdrop.Draw();
            ClearDataDialog.Draw();
            // Leaving here keeps the screen from being drawn under the dialog, so it gets no share
            // of this event.
            return;
        }

        // While playing, the world has to stay visible, so no backdrop is painted over it; the
        // disconnected screen goes without one too.
        if (_flow.Screen is not (AppScreen.Playing or AppScreen.Disconnected)) _backdrop.Draw();
        switch (_flow.Screen)
        {
            case AppScreen.Login:
                DrawOutsideCorner();
                _loginScreen.Draw(_flow.Message);
                break;
            case AppScreen.Register:
                DrawOutsideCorner();
                _registerScreen.Draw(_registerFailure);
                break;
            case AppScreen.CreateCharacter: _createScreen.Draw(_createFailure); break;
            case AppScreen.Connecting: DrawConnecting(); break;
            case AppScreen.Disconnected: _disconnectedScreen.Draw(_flow.Message); break;
            case AppScreen.Splash: _splash.Draw(); break;
            case AppScreen.ServerSelect: _serverSelect.Draw(); break;
            // Playing has no case of its own and lands here, as would any screen not listed above.
            default: DrawPlaying(); break;
        }
    }

    void DrawOutsideCorner()
    {
        UiScale.Apply();
        var safe = HudLayout.Safe;
        BuildInfo.Draw(safe);
        // The build information stays on both outside screens; the status line below it belongs to
        // booting alone.
        if (!_booting) return;
        // The language may change while the world is being prepared.
        var status = HomeService.Starting ? Loc.T("đang chuẩn bị thế giới...") : _status;
        WorldLabel.Outlined(new Rect(safe.X + 10, safe.Bottom - 26, safe.Width - 20, 22), status, Gui.Skin.Label, Color.White);
    }

    void DrawConnecting()
    {
        UiScale.Apply();
        // An empty status falls back to a general text, so the spinner is not left without words.
        LoadingSpinner.DrawOverlay(new Rect(0, 0, UiScale.Width, UiScale.Height), _status.Length > 0 ? _status : Loc.T("Đang nối..."), true);
    }

    void DrawPlaying()
    {
        var skills = _character.Skills;
        UiScale.Apply();
        var safe = HudLayout.Safe;
        if (ShowDebug) DrawNetworkReadout(safe);
        // The network readout comes before this check and therefore shows even without a world or
        // camera.
        if (_world == null || _camera == null) return;
        // Both panels are bound again for each event, ahead of DrawAll, so that they draw from the
        // present boards, map and skill bar.
        _connection.Zones.Panel.Bind(_connection.Zones.Board, MapKey, Clock.Now);
        skills.Panel.Bind(skills.Board, SkillCatalogs.Skills, skills.Bar);
        // What comes later lies above and claims the clicks on it.
        _panels.DrawAll();
        DrawTeleportAsk();
        // An invitation would lapse under an open window.
        _character.Notices.DrawButton(NoticesStandOn);
        _connection.Revive.Dialog.Draw(_character.Vip.Revives, _character.Bag.Gems, !OnWarMap);
        DrawPrompts();
        DrawChatOverlays();
        ItemInfoPopup.DrawLayer();
        _character.Notices.DrawBox();
        DrawPowerChangeLayer();
        DrawNoticeLayer();
    }
}
