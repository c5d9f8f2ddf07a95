/*
 * Connects the trade panel to the network. Server packets arrive through the Apply methods, which
 * update the panel or the notices and tell the player; in the other direction TickTrade collects
 * what the panel has pending and SendTradeIntent packs it. The panel lives in the connection's
 * scope, while the bag it shows belongs to the character.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly TradePanel Trade = new();
    }

    void ApplyTradeInvite(string from)
    {
        var body = from + Loc.T(" muốn giao dịch với bạn.");
        // The sender's name goes along as the notice's data, and the notice is given
        // InviteSeconds, the trade rules' own time for an invitation.
        _character.Notices.Add(Loc.T("Lời mời giao dịch"), body, NoticeBoard.Action.TradeInvite, from, TradeRules.InviteSeconds);
        ShowNotice(from + Loc.T(" muốn giao dịch — mở hộp thư để trả lời."));
    }

    void ApplyTradeClosed(TradeClosedPacket closed)
    {
        _connection.Trade.ServerClosed();
        ShowNotice(TradeText.Closed(closed.Reason, closed.Detail, closed.PartnerName));
    }

    void ApplyTradeRejected(TradeRejectedPacket rejected)
    {
        _connection.Trade.Rejected(rejected.Reason);
        ShowNotice(TradeText.Rejected(rejected.Reason, rejected.Subject));
    }

    void TickTrade()
    {
        // The panel is bound to the current bag before its requests are taken. A changed offer is
        // sent ahead of the action taken in the same tick, so the server receives them in that
        // order.
        var trade = _connection.Trade;
        if (trade.Visible) _character.Sheet.AskForBagDetails();
        trade.Bind(_character.Bag.Slots, KnownDetails);
        if (trade.TakeCancel()) SendTradeIntent(TradeAction.Cancel);
        if (trade.TakeOffer(out var slots, out var quantities, out var gold)) SendTradeIntent(TradeAction.SetOffer, "", slots, gold, quantities);
        var action = trade.TakeAction();
        if (action != TradeAction.None) SendTradeIntent(action);
    }

    /// <summary>
    /// Omitted arrays are sent as empty ones, so an action without an offer needs only its first
    /// argument.
    /// </summary>
    void SendTradeIntent(TradeAction action, string target = "", byte[]? slots = null, long gold = 0, ushort[]? quantities = null) =>
        Send(new TradeIntentPacket { Action = action, TargetName = target, Gold = gold, Slots = slots ?? [], Quantities = quantities ?? [] });
}
