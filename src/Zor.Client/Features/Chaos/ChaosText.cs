/*
 * Puts the server's refusals into words for the player; ApplyChaosState shows them when the state
 * reports no friends invited.
 */
namespace Zor.Client;

/// <summary>Why the chaos void refuses something, in words.</summary>
public static class ChaosText
{
    /// <summary>
    /// None gives an empty string, which ApplyChaosState hands to ShowNoticeUnlessEmpty. A value
    /// without an arm of its own gets the general request to try again in a few minutes, so a new
    /// refusal needs an arm here to be explained.
    /// </summary>
    public static string Rejection(ChaosRejection rejection) => rejection switch
    {
        ChaosRejection.None => "",
        ChaosRejection.NoTurns => Loc.T("Hết lượt tìm hôm nay — mua thêm lượt hoặc chờ sang ngày."),
        ChaosRejection.NotEnoughGems => Loc.T("Không đủ ngọc."),
        ChaosRejection.MaxBought => Loc.T("Hôm nay đã mua đủ số lượt tối đa."),
        ChaosRejection.NothingToInvite => Loc.T("Không còn phần thưởng nào để mời bạn."),
        ChaosRejection.NotFriends => Loc.T("Chỉ mời được người trong danh sách bạn."),
        ChaosRejection.TooMany => Loc.T("Mời quá số bạn cho phép."),
        ChaosRejection.Dead => Loc.T("Đang nằm xuống thì không tìm được."),
        ChaosRejection.LevelTooLow => Loc.T("Chưa đủ cấp mở Dị Thú."),
        ChaosRejection.FriendLevelTooLow => Loc.T("Có bạn chưa đủ cấp mở Dị Thú — chọn bạn khác."),
        ChaosRejection.FriendInviteFull => Loc.T("Có bạn đã nhận đủ lượt mời hôm nay — chọn bạn khác."),
        _ => Loc.T("Chưa gửi được — thử lại sau ít phút."),
    };
}
