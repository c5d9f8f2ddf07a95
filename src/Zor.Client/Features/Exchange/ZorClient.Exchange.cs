/*
 * Carries exchange requests from the window to the server and results back. A result that arrives
 * with the window closed is shown as a notice, since the window's message line would go unseen.
 * TickExchange binds the gems before polling, and a top-up request swaps this window for the
 * top-up one.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly ExchangePanel Exchange = new();
    }

    void ApplyExchangeResult(ExchangeResultPacket result)
    {
        _connection.Exchange.Apply(result);
        if (!_connection.Exchange.Visible) ShowNotice(ExchangePanel.Describe(result));
    }

    void SendExchangeIntent(int gems) => Send(new ExchangeIntentPacket { Gems = gems });

    void TickExchange()
    {
        var exchange = _connection.Exchange;
        exchange.Bind(_character.Bag.Gems);
        if (exchange.TakeSend(out var gems)) SendExchangeIntent(gems);
        if (!exchange.TakeTopUp()) return;
        exchange.Close();
        _character.TopUp.Panel.Open();
    }
}
