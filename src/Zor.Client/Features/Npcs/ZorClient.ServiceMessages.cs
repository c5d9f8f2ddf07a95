/*
 * Takes in packets about quests, gift codes, exchange, mail, events, the quiz and daily gifts, and
 * passes them to the panel or character state concerned. Results for gift codes, exchange and mail
 * become a notice when their window is closed, so that the player still learns the outcome. Quest
 * changes run through RefreshQuests, which brings the quest panel, the tracker and an open
 * dialogue up to date together.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    void ApplyQuestState(QuestStatePacket state)
    {
        if (_character.Quests.Apply(state)) RefreshQuests();
    }

    /// <summary>Progress or bag have changed.</summary>
    void RefreshQuests()
    {
        _connection.QuestPanel.Refresh();
        // The tracker is merely marked here, while the panel and the dialogue are refreshed at
        // once.
        _character.Tracker.Stale = true;
        RefreshNpcDialog();
    }

    /// <summary>
    /// Rows depend on quest progress, so an open dialogue gets them built anew. A closed one is
    /// skipped, since OpenNpcDialog builds its own.
    /// </summary>
    void RefreshNpcDialog()
    {
        if (_connection.Npc.Dialog is { Visible: true, Npc: { } npc }) _connection.Npc.Dialog.Refresh(BuildNpcRows(npc));
    }

    void ApplyQuestRejected(QuestRejectedPacket rejected)
    {
        // Stays null when the catalogue isn't loaded or lacks the id; the notice is shown all the
        // same.
        var quest = QuestCatalog.IsLoaded && QuestCatalog.Current.TryGetById(rejected.QuestId, out var known) ? known : null;
        _character.Experience.QuestUntil = 0;
        ShowNotice(NpcFunctionText.QuestRejected(rejected.Reason, quest));
    }

    void ApplyGiftcodeResult(GiftcodeResultPacket result)
    {
        _connection.Giftcode.Apply(result);
        if (!_connection.Giftcode.Visible) ShowNotice(GiftcodePanel.Describe(result));
    }

    void ApplyExchangeResult(ExchangeResultPacket result)
    {
        _connection.Exchange.Apply(result);
        if (!_connection.Exchange.Visible) ShowNotice(ExchangePanel.Describe(result));
    }

    void ApplyMailResult(MailResultPacket result)
    {
        _connection.Mail.ApplyResult(result);
        if (!_connection.Mail.Visible) ShowNotice(MailPanel.Describe(result));
    }

    void ApplyMailBadge(MailBadgePacket badge)
    {
        // Read before it is set, to tell the character's first badge from later ones. The first
        // may warn of expiring gifts; later ones ask for account news instead.
        var seen = _character.MailBadgeSeen;
        _character.MailBadgeSeen = true;
        _connection.Mail.ApplyBadge(badge);
        // New mail in the middle of a session may be what a top-up brought.
        if (seen) RequestAccountNews();
        else if (badge.ExpiringSoon > 0) ShowNotice(Loc.T("Bạn có ") + badge.ExpiringSoon + Loc.T(" thư chứa quà sắp hết hạn — mở Thư để nhận."));
    }

    void ApplyLiveEvents(LiveEventsPacket events)
    {
        _character.News.Apply(events);
        _connection.Events.Book.Apply(events);
    }

    void ApplyQuizState(QuizStatePacket state)
    {
        _connection.Quiz.Apply(state);
        // Shown whether or not the quiz window is open, unlike the results above.
        if (state.Phase == QuizPhase.Rejected) ShowNotice(QuizPanel.Describe(state));
    }

    void ApplyDailyGifts(DailyGiftStatePacket state)
    {
        (_connection.Gifts.AttendanceReady, _connection.Gifts.AttendanceDay) = (state.AttendanceReady, state.AttendanceDay);
        (_connection.Gifts.OnlineReady, _connection.Gifts.OnlineMinutes, _connection.Gifts.BusyUntil) = (state.OnlineReady, state.OnlineMinutes, 0);
    }
}
