/*
 * Turns duel and trade packets into client state and text for the player. Invites go to the notice
 * board with the sender's name and are shown as a short notice too; the start, end, close and
 * reject handlers update the state they own first and show their notice last. The duel handlers
 * share the opponent fields and the target fields.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    void ApplyDuelInvite(string from)
    {
        var body = from + Loc.T(" khiêu chiến bạn. Đồng ý thì hai người đánh nhau được ") + Loc.T("tới khi một bên còn 1 máu.");
        _notices.Add(Loc.T("Lời khiêu chiến"), body, NoticeBoard.Action.DuelInvite, from);
        ShowNotice(from + Loc.T(" khiêu chiến bạn — mở hộp thư để trả lời."));
    }

    void ApplyDuelStarted(DuelStartedPacket duel)
    {
        // Stopped before the target is pinned to the opponent below.
        _autoFight.Stop();
        (_duelOpponentId, _duelOpponentName, _duelEndsAt) = (duel.OpponentEntityId, duel.OpponentName, Clock.Now + duel.Seconds);
        (_targetEntityId, _targetPinned) = (duel.OpponentEntityId, true);
        ShowNotice(Loc.T("Bắt đầu khiêu chiến với ") + duel.OpponentName + "!");
    }

    void ApplyDuelEnded(DuelEndedPacket duel)
    {
        // Both checks need the old opponent id, so they must run before it is set to 0; otherwise
        // the automatic attack and the chase would not be ended for the opponent.
        if (_duelAutoAttackTarget == _duelOpponentId) _duelAutoAttackTarget = 0;
        if (_targetEntityId == _duelOpponentId) _chaseTarget = false;
        (_duelOpponentId, _duelOpponentName) = (0, "");
        if (duel.Refilled) _skillBar.ResetCooldowns();
        ShowNotice(DuelText.Ended(duel.Result, duel.Reason, duel.OpponentName));
    }

    void ApplyDuelRejected(DuelRejectedPacket rejected) => ShowNotice(DuelText.Rejected(rejected.Reason, rejected.Subject));

    void ApplyTradeInvite(string from)
    {
        _notices.Add(Loc.T("Lời mời giao dịch"), from + Loc.T(" muốn giao dịch với bạn."), NoticeBoard.Action.TradeInvite, from);
        ShowNotice(from + Loc.T(" muốn giao dịch — mở hộp thư để trả lời."));
    }

    void ApplyTradeClosed(TradeClosedPacket closed)
    {
        _trade.ServerClosed();
        ShowNotice(TradeText.Closed(closed.Reason, closed.Detail, closed.PartnerName));
    }

    void ApplyTradeRejected(TradeRejectedPacket rejected)
    {
        _trade.Rejected();
        ShowNotice(TradeText.Rejected(rejected.Reason, rejected.Subject));
    }
}
