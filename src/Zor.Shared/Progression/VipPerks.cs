/*
 * Holds the VIP table in three forms: constants for the level at which a perk begins, switches
 * that turn a level into a daily count or percent, and the texts that NewAt returns. The three are
 * not derived from one another, so a changed level or number has to be carried over by hand. The
 * class keeps no player state; callers pass the level in.
 */
namespace Zor.Shared;

/// <summary>What each VIP level brings: the level at which a perk begins, the daily counts, and the lines to show.</summary>
public static class VipPerks
{
    /// <summary>
    /// The switches and Lines below do not read these constants but repeat their numbers:
    /// FreeTeleportLevel is 3, and FreeTeleportsPerDay begins with "&lt; 3 =&gt; 0".
    /// </summary>
    public const int StorageLevel = 2;
    public const int TradeLevel = 2;
    public const int FreeTeleportLevel = 3;
    public const int PortableShopLevel = 4;
    public const int PortableSmithLevel = 5;
    public const int AutoEnhanceLevel = 5;
    public const int ChatBadgeLevel = 5;
    public const int PetAutoFeedLevel = 5;
    public const int ReviveInPlaceLevel = 6;
    public const int AfkKeeperLevel = 7;
    public const int DelegationLevel = 7;
    public const int PartyTeleportLevel = 9;

    /// <summary>A count without limit.</summary>
    public const int Unlimited = -1;

    /// <summary>
    /// The last index of Lines, which has 13 rows for levels 0 to 12.
    /// </summary>
    public const int MaxLevel = 12;

    /// <summary>
    /// The index is the VIP level, so the empty rows for 0 and 1 must stay to keep the others in
    /// place. A row lists only what is new or raised at that level. The amounts are written into
    /// the texts, such as 40 teleports in row 6, and must agree with the switches.
    /// </summary>
    static readonly string[][] Lines =
    [
        [],
        [],
        [
            Loc.N("Kho theo người: mở kho ở bất cứ đâu (nút Kho trên bảng túi)."),
            Loc.N("Giao dịch với người chơi khác (cả hai bên đều phải từ VIP 2)."),
        ],
        [Loc.N("20 lượt dịch chuyển miễn phí mỗi ngày (không tốn Đá Dịch Chuyển).")],
        [
            Loc.N("Tiệm theo người: mua bình, bán đồ, sửa đồ ở bất cứ đâu."),
            Loc.N("Rương Ngọc May Mắn: tỉ lệ rơi và trần mỗi ngày +50%."),
        ],
        [
            Loc.N("Thợ rèn theo người: đục lỗ, khảm, phụ ma ở bất cứ đâu."),
            Loc.N("Tự động phụ ma: tự bấm lại từng lượt tới khi ô ra Lấp Lánh."),
            Loc.N("Chữ V phát sáng trước tên trong khung chat."),
            Loc.N("Dị thú tự ăn Đại Địa Tinh Hoa trong túi khi no dưới 20%."),
        ],
        [
            Loc.N("40 lượt dịch chuyển miễn phí mỗi ngày."),
            Loc.N("Hồi sinh tại chỗ miễn phí 5 lượt mỗi ngày."),
            Loc.N("Hỗn Độn Hư Không: 10 lượt tìm dị thú mỗi ngày."),
        ],
        [
            Loc.N("Treo máy: đang tự đánh thì tự sửa đồ sắp hỏng."),
            Loc.N("Uỷ thác boss thế giới: mỗi lượt boss xuất hiện tự nhận một phần đồ rơi qua thư, kể cả lúc offline (tích tối đa 24 giờ)."),
            Loc.N("Uỷ thác phó bản: mỗi ngày mọi phó bản đủ cấp chưa đánh bản khó tự nhận đồ rơi của các boss bản khó qua thư (tính sang ngày hôm sau)."),
            Loc.N("Hỗn Độn Hư Không: 15 lượt tìm dị thú mỗi ngày."),
        ],
        [
            Loc.N("Rương Ngọc May Mắn: tỉ lệ rơi và trần mỗi ngày +60%."),
            Loc.N("Hỗn Độn Hư Không: 20 lượt tìm dị thú mỗi ngày."),
        ],
        [Loc.N("Dịch chuyển thẳng tới đồng đội.")],
        [
            Loc.N("60 lượt dịch chuyển miễn phí mỗi ngày."),
            Loc.N("10 lượt hồi sinh tại chỗ miễn phí mỗi ngày."),
            Loc.N("Rương Ngọc May Mắn: tỉ lệ rơi và trần mỗi ngày +80%."),
        ],
        [
            Loc.N("80 lượt dịch chuyển miễn phí mỗi ngày."),
            Loc.N("20 lượt hồi sinh tại chỗ miễn phí mỗi ngày."),
            Loc.N("Rương Ngọc May Mắn: tỉ lệ rơi và trần mỗi ngày +90%."),
        ],
        [
            Loc.N("Dịch chuyển miễn phí không giới hạn."),
            Loc.N("Rương Ngọc May Mắn: tỉ lệ rơi và trần mỗi ngày +100%."),
        ],
    ];

    /// <summary>
    /// Arms are tried from the top, so "&lt; 6" covers levels 3 to 5 and gives 20. Level 12 and
    /// above give Unlimited, which is -1: test for it before comparing the count with what was
    /// used.
    /// </summary>
    public static int FreeTeleportsPerDay(int vipLevel) => vipLevel switch
    {
        < 3 => 0,
        < 6 => 20,
        < 10 => 40,
        10 => 60,
        11 => 80,
        _ => Unlimited,
    };

    /// <summary>Added to the drop rate and the daily cap of the lucky gem chest.</summary>
    public static int ChestBonusPercent(int vipLevel) => vipLevel switch
    {
        < 4 => 0,
        < 8 => 50,
        < 10 => 60,
        10 => 80,
        11 => 90,
        _ => 100,
    };

    /// <summary>
    /// The highest tier is a finite 20 from level 11 on, unlike the teleports.
    /// </summary>
    public static int RevivesInPlacePerDay(int vipLevel) => vipLevel switch
    {
        < 6 => 0,
        < 10 => 5,
        10 => 10,
        _ => 20,
    };

    /// <summary>The perk lines that begin at this level.</summary>
    public static string[] NewAt(int vipLevel) =>
        (uint)vipLevel < (uint)Lines.Length ? [.. Lines[vipLevel].Select(line => Loc.T(line))] : [];
}
