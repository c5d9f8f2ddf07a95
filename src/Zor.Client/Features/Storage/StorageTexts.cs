/*
 * Turns a storage refusal into the localised notice that the player reads, in one switch whose
 * last arm gives a general text to each code without a text of its own.
 */
namespace Zor.Client;

/// <summary>
/// ReadStorage asks only for a result other than None, so the empty text never becomes its notice.
/// </summary>
static class StorageTexts
{
    /// <summary>What the player reads when the storage refuses; empty when it does not.</summary>
    public static string Of(StorageRejection rejection) => rejection switch
    {
        StorageRejection.None => "",
        StorageRejection.NotNearNpc => Loc.T("Hãy đứng gần người giữ kho."),
        StorageRejection.Empty => Loc.T("Ô ấy không có gì."),
        StorageRejection.StorageFull => Loc.T("Kho đã đầy."),
        StorageRejection.BagFull => Loc.T("Túi đã đầy."),
        StorageRejection.MaxSlots => Loc.T("Kho đã mở hết ô."),
        StorageRejection.NotEnoughGems => Loc.T("Không đủ ngọc."),
        StorageRejection.Trading => Loc.T("Đang giao dịch, chưa dùng kho được."),
        StorageRejection.BagLocked => Loc.T("Rương đang khoá — nhập mật khẩu rương để lấy đồ khỏi kho."),
        _ => Loc.T("Chưa làm được, thử lại sau."),
    };
}
