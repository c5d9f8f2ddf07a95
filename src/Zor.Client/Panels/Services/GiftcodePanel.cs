/*
 * Holds the state of gift code entry and words the server's answers. A request carries the code
 * and whether it is confirmed; the owner takes it with TakeSend and returns the answer through
 * Apply. Open discards the previous result, so each opening starts without an old message.
 */
namespace Zor.Client;

/// <summary>The window in which gift codes are redeemed.</summary>
public sealed class GiftcodePanel : IFramedPanel
{
    Request<(string Code, bool Confirm)> _send;

    public string Name => "giftcode";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public GiftcodeResultPacket? Result { get; private set; }

    public void Open() => (Result, Visible) = (null, true);

    public void Apply(GiftcodeResultPacket result) => Result = result;

    /// <summary>
    /// Ok has two meanings: for a preview the code is merely valid, otherwise the gift has been
    /// sent by mail. The least level comes from GiftcodeRules.
    /// </summary>
    public static string Describe(GiftcodeResultPacket result) => result.Result switch
    {
        GiftcodeResult.Ok => Loc.T(result.Preview ? "Mã hợp lệ." : "Quà đã gửi vào Thư — mở Thư để nhận."),
        GiftcodeResult.NotFound => Loc.T("Mã không đúng."),
        GiftcodeResult.Expired => Loc.T("Mã đã hết hạn."),
        GiftcodeResult.UsedUp => Loc.T("Mã đã hết lượt dùng."),
        GiftcodeResult.AlreadyRedeemed => Loc.T("Nhân vật này đã dùng mã này rồi."),
        GiftcodeResult.BagFull => Loc.T("Túi không đủ chỗ — dọn túi rồi nhập lại (mã chưa bị dùng)."),
        GiftcodeResult.TooFast => Loc.T("Nhập chậm lại một chút rồi thử lại."),
        GiftcodeResult.Disabled => Loc.T("Mã đang tạm khoá."),
        GiftcodeResult.LevelTooLow => Loc.T("Cần đạt cấp ") + GiftcodeRules.MinLevel + Loc.T(" mới nhập được mã."),
        _ => Loc.T("Không dùng được mã."),
    };

    public bool TakeSend(out string code, out bool confirm)
    {
        var taken = _send.Take(out var asked);
        (code, confirm) = (asked.Code ?? "", asked.Confirm);
        return taken;
    }

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
