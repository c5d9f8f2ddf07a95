using Zor.Shared;

namespace Zor.Client;

/// <summary>The texts of a top-up order and the rules for asking after it.</summary>
public static class TopUpStatus
{
    public const float PollSeconds = 3;

    /// <summary>A transfer may arrive late: the order is still asked after for this long past its own expiry.</summary>
    public const float PollGraceSeconds = 600;

    public static bool IsFinal(string status) => status is "delivered" or "on_hold";

    public static int SecondsLeftNow(int secondsLeft, float secondsSince) =>
        Math.Max(0, (int)MathF.Floor(secondsLeft - secondsSince));

    public static bool ShouldPoll(string status, float secondsSince, int secondsLeft) =>
        !IsFinal(status) && secondsSince <= secondsLeft + PollGraceSeconds;

    public static string Describe(string status, int secondsLeft) => status switch
    {
        "pending" => Loc.T("Quét mã để chuyển khoản — còn ") + Clock(Math.Max(0, secondsLeft)),
        "delivered" => Loc.T("Thành công! Ngọc đã gửi vào Hộp thư"),
        "expired" => Loc.T("Mã đã hết hạn. Nếu bạn ĐÃ chuyển đúng số tiền, ngọc vẫn sẽ về Hộp thư."),
        "on_hold" => Loc.T("Đơn đang được kiểm tra — liên hệ hỗ trợ kèm mã đơn."),
        _ => Loc.T("Đang kiểm tra…"),
    };

    public static string AmountLine(long amount) =>
        Loc.T("Số tiền: ") + Money.Format(amount) + Loc.T(" đ (chuyển ĐÚNG số này)");

    public static string ContentLine(string payCode) =>
        Loc.T("Nội dung: ") + payCode + Loc.T(" (nhập ĐÚNG, không thêm bớt)");

    public static string ErrorText(long status, string code) => Loc.T(status == 0
        ? "Không kết nối được máy chủ. Thử lại sau."
        : code switch
        {
            "not_found" => "Không tìm thấy đơn này.",
            "no_character" => "Không tìm thấy nhân vật ở máy chủ này.",
            "rate_limited" => "Bạn thao tác quá nhanh. Đợi một lát rồi thử lại.",
            "unknown_pack" => "Gói nạp không còn. Mở lại màn nạp để lấy bảng mới.",
            "too_many_open" => "Bạn đang có quá nhiều đơn chưa thanh toán. Đợi đơn cũ hết hạn rồi tạo đơn mới.",
            "missing_server" => "Chưa chọn máy chủ.",
            "payments_disabled" => "Cổng nạp tạm đóng",
            _ => status == 503 ? "Cổng nạp tạm đóng" : "Có lỗi xảy ra. Thử lại sau.",
        });

    static string Clock(int seconds) => $"{seconds / 60:00}:{seconds % 60:00}";
}
