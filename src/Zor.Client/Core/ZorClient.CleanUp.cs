namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>Kinds of broken messages that the log knows of.</summary>
    readonly HashSet<string> _reportedFailures = [];

    /// <summary>Ends the session: the next character or account begins as after the start of the program.</summary>
    void CleanUpSession()
    {
        _session++;
        _autoFight.Stop();
        DropTransport();
        _sheet.RenderPortrait(null);
        _playerInfo.RenderPortrait(null);
        _world?.Reset();
        _groundLoot.Clear();
        ForgetZones();
        ForgetCharacter();
        ForgetSocial();
        _questLog.Clear();
        ResetFeatures();
        CloseNpcPanels();
        (_bytesAtMark, _bandwidthMarkTime) = (0, Clock.RealTime);
        _panels.CloseAll();
        foreach (var scoped in _sessionScoped) scoped.ResetForNewSession();
        ResetTopUp();
        ForgetAccountNews();
        BeginCharacter();
    }

    void ForgetCharacter()
    {
        StopFollowing();
        (_myEntityId, _characterId, _handshakeOutcome, _zoneIndex) = (0, 0, 0, 0);
        (_targetEntityId, _chaseTarget, _targetPinned, _moveTarget, _pendingNpc) = (0, false, false, null, null);
        (_watchedTarget, _focusLocked) = (0, false);
        (_wasAlive, _reviveOpen, _reviveBusyUntil) = (true, false, 0);
        (_myStats, _hasMyStats, _myMp, _myMaxMp) = (default, false, 0, 0);
        (_myGold, _myGems, _goldKnown) = (0, 0, false);
        (_experience, _experienceRequired, _skillPoints, _castSkillId) = (0, 0, 0, 0);
        (_bag, _worn, _storageAsked) = ([], [], false);
        (_lastCombatLine, _noticeMessage, _noticeUntil) = ("", "", 0);
        ClearMounts();
        ClearTitles();
        ClearPets();
        ClearScripture();
        ClearChaos();
        ResetVipState();
        (_attendanceReady, _onlineGiftReady, _dailyGiftBusyUntil) = (false, false, 0);
        _effectBar.Clear();
        _targetEffects.Clear();
        _learnedSkills.Clear();
        _skillBoard.Clear();
        _skillBar.Forget();
    }

    void ForgetSocial()
    {
        _social.Clear();
        _trade.ServerClosed();
        _playerMenu.Close();
    }

    /// <summary>Answers that are still on their way belong to the old session.</summary>
    void ForgetAccountNews()
    {
        _mailBadgeSeen = false;
        (_vip, _vipBusy, _vipWanted, _vipFetchedAt) = (null, false, false, -999);
        _vipGeneration++;
        (_firstTopUp, _firstTopUpBusy, _firstTopUpWanted) = (null, false, false);
        _firstTopUpGeneration++;
    }

    void ForgetZones()
    {
        _zoneBoard.Forget();
        _zonePanel.Visible = false;
    }

    /// <summary>A broken message doesn't end the game. Each kind is logged once, repeats only show in the status line.</summary>
    void ReportPacketFailure(Exception e)
    {
        var trace = e.StackTrace ?? "";
        var line = trace.IndexOf('\n');
        if (!_reportedFailures.Add(e.GetType().Name + "|" + (line < 0 ? trace : trace[..line])))
        {
            _status = Loc.T("có gói hỏng — xem console");
            return;
        }

        Log.Error($"[Zor] Gói hỏng — màn={_flow.Screen} world={_world?.Count.ToString() ?? "NULL"} camera={(_camera == null ? "NULL" : "ok")} "
            + $"myEntity={_myEntityId} target={_targetEntityId} zone={_zoneIndex}\n{e}");
    }
}
