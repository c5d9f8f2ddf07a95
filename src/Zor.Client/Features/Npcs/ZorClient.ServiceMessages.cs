namespace Zor.Client;

public sealed partial class ZorClient
{
    void ApplyQuestState(QuestStatePacket state)
    {
        if (_questLog.Apply(state)) RefreshQuests();
    }

    /// <summary>Progress or bag have changed.</summary>
    void RefreshQuests()
    {
        _questPanel.Refresh();
        _trackerStale = true;
        RefreshNpcDialog();
    }

    void RefreshNpcDialog()
    {
        if (_npcDialog is { Visible: true, Npc: { } npc }) _npcDialog.Refresh(BuildNpcRows(npc));
    }

    void ApplyQuestRejected(QuestRejectedPacket rejected)
    {
        var quest = QuestCatalog.IsLoaded && QuestCatalog.Current.TryGetById(rejected.QuestId, out var known) ? known : null;
        _questRewardExpectedUntil = 0;
        ShowNotice(NpcFunctionText.QuestRejected(rejected.Reason, quest));
    }

    void ApplyGiftcodeResult(GiftcodeResultPacket result)
    {
        _giftcode.Apply(result);
        if (!_giftcode.Visible) ShowNotice(GiftcodePanel.Describe(result));
    }

    void ApplyExchangeResult(ExchangeResultPacket result)
    {
        _exchange.Apply(result);
        if (!_exchange.Visible) ShowNotice(ExchangePanel.Describe(result));
    }

    void ApplyMailResult(MailResultPacket result)
    {
        _mail.ApplyResult(result);
        if (!_mail.Visible) ShowNotice(MailPanel.Describe(result));
    }

    void ApplyMailBadge(MailBadgePacket badge)
    {
        var seen = _mailBadgeSeen;
        _mailBadgeSeen = true;
        _mail.ApplyBadge(badge);
        // New mail in the middle of a session may be what a top-up brought.
        if (seen) RequestAccountNews();
        else if (badge.ExpiringSoon > 0) ShowNotice(Loc.T("Bạn có ") + badge.ExpiringSoon + Loc.T(" thư chứa quà sắp hết hạn — mở Thư để nhận."));
    }

    void ApplyLiveEvents(LiveEventsPacket events)
    {
        _news.Apply(events);
        _eventBook.Apply(events);
    }

    void ApplyQuizState(QuizStatePacket state)
    {
        _quiz.Apply(state);
        if (state.Phase == QuizPhase.Rejected) ShowNotice(QuizPanel.Describe(state));
    }

    void ApplyDailyGifts(DailyGiftStatePacket state)
    {
        (_attendanceReady, _attendanceDay) = (state.AttendanceReady, state.AttendanceDay);
        (_onlineGiftReady, _onlineGiftMinutes, _dailyGiftBusyUntil) = (state.OnlineReady, state.OnlineMinutes, 0);
    }
}
