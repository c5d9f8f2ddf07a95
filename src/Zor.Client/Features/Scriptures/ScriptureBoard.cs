namespace Zor.Client;

/// <summary>The model of the scripture library.</summary>
public sealed class ScriptureBoard
{
    public static string Describe(ScriptureResult result, string skillName) => result switch
    {
        ScriptureResult.State => "",
        ScriptureResult.Ok => skillName.Length > 0 ? Loc.T("Đột phá thành công — mở chiêu «") + skillName + "»." : Loc.T("Thành công."),
        ScriptureResult.Unavailable => Loc.T("Máy chủ chưa mở Tàng Kinh Các."),
        ScriptureResult.LevelTooLow => Loc.T("Chưa đủ cấp để vào Tàng Kinh Các."),
        ScriptureResult.Finished => Loc.T("Mạch này đã mở hết huyệt."),
        ScriptureResult.LeadExceeded => Loc.T("Mạch này đã hơn mạch kia quá xa — mở mạch kia trước."),
        ScriptureResult.NotEnoughCores => Loc.T("Không đủ Nội Đan trong túi."),
        ScriptureResult.NotEnoughBooks => Loc.T("Không đủ sách đột phá trong túi."),
        ScriptureResult.UnknownMeridian => Loc.T("Mạch không hợp lệ."),
        ScriptureResult.NotUnlocked => Loc.T("Đột phá cấp mạch 1 rồi mới dùng được class này."),
        ScriptureResult.SameClass => Loc.T("Bạn đang dùng class này rồi."),
        ScriptureResult.InCombat => Loc.T("Đang giao tranh — thoát giao tranh rồi đổi class."),
        ScriptureResult.OnCooldown => Loc.T("Vừa đổi class — chờ thêm rồi thử lại."),
        ScriptureResult.BagFull => Loc.T("Túi không đủ ô cho đồ class mới không mặc được. Dọn túi rồi thử lại."),
        ScriptureResult.Dead => Loc.T("Hồi sinh rồi mới làm được."),
        ScriptureResult.Busy => Loc.T("Đang bận (giao dịch / thao tác khác). Thử lại sau giây lát."),
        _ => Loc.T("Không làm được lúc này. Không mất gì."),
    };
}
