namespace Zor.Client;

public sealed partial class ZorClient
{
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
