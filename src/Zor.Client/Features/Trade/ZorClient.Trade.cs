namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly TradePanel Trade = new();
    }

    void ApplyTradeInvite(string from)
    {
        _character.Notices.Add(Loc.T("Lời mời giao dịch"), from + Loc.T(" muốn giao dịch với bạn."), NoticeBoard.Action.TradeInvite, from);
        ShowNotice(from + Loc.T(" muốn giao dịch — mở hộp thư để trả lời."));
    }

    void ApplyTradeClosed(TradeClosedPacket closed)
    {
        _connection.Trade.ServerClosed();
        ShowNotice(TradeText.Closed(closed.Reason, closed.Detail, closed.PartnerName));
    }

    void ApplyTradeRejected(TradeRejectedPacket rejected)
    {
        _connection.Trade.Rejected();
        ShowNotice(TradeText.Rejected(rejected.Reason, rejected.Subject));
    }
}
