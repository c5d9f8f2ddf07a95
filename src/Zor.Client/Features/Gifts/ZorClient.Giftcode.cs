/*
 * Carries giftcodes between the panel and the server: TickGiftcode sends what the panel has ready,
 * and ApplyGiftcodeResult hands the answer back.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly GiftcodePanel Giftcode = new();
    }

    void ApplyGiftcodeResult(GiftcodeResultPacket result)
    {
        _connection.Giftcode.Apply(result);
        // A hidden panel cannot show the result, so a notice tells it.
        if (!_connection.Giftcode.Visible) ShowNotice(GiftcodePanel.Describe(result));
    }

    void SendGiftcodeIntent(string code, bool confirm) => Send(new GiftcodeIntentPacket { Code = code, Confirm = confirm });

    void TickGiftcode()
    {
        if (_connection.Giftcode.TakeSend(out var code, out var confirm)) SendGiftcodeIntent(code, confirm);
    }
}
