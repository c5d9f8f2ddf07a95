/*
 * Turns ranks, rejections and waiting times into texts for the player. The overloads of Name and
 * Describe are chosen by the type of the enum, so party and guild code call them the same way.
 * Values without a text of their own fall to a general one, so a new enum member still gives
 * something readable. Limits are put in from PartyRules and GuildRules between translated pieces,
 * so the texts follow the rules when a limit changes.
 */
namespace Zor.Client;

/// <summary>What the player reads about party and guild.</summary>
public static class SocialText
{
    /// <summary>
    /// A rank that is neither leader nor assistant reads as a plain member, and so does an unknown
    /// value.
    /// </summary>
    public static string Name(PartyRank rank) =>
        Loc.T(rank switch { PartyRank.Leader => "Đội trưởng", PartyRank.Assistant => "Trợ thủ", _ => "Thành viên" });

    /// <summary>
    /// Works as for the party: whatever is not president or officer reads as a plain member.
    /// </summary>
    public static string Name(GuildRank rank) =>
        Loc.T(rank switch { GuildRank.President => "Bang chủ", GuildRank.Officer => "Phó bang", _ => "Thành viên" });

    /// <summary>Who is meant by "already in a party" follows from what was asked for.</summary>
    public static string Describe(PartyRejection reason, PartyAction action, bool inParty)
    {
        // Only AlreadyInParty is ambiguous; for the other reasons the action makes no difference
        // and the plain overload answers.
        if (reason != PartyRejection.AlreadyInParty) return Describe(reason);
        // Here the player answers someone else's application, so the one already in a party is the
        // applicant. This must be settled first, or the test below would give the more general
        // text about the other player.
        if (action == PartyAction.AcceptApplication) return Loc.T("Người xin đã vào một tổ đội khác");
        // Accepting an invitation or applying concerns the player's own party. Together can mean
        // either side, so inParty decides: true blames the player's own party, false the other's.
        // Other actions, such as an invitation, blame the other one.
        var mine = action is PartyAction.Accept or PartyAction.Apply || (action == PartyAction.Together && inParty);
        return Loc.T(mine ? "Bạn đã ở trong một tổ đội rồi — rời đội trước đã" : "Người này đã ở trong một tổ đội khác");
    }

    /// <summary>
    /// Called without the action, this overload can't tell who is in a party, so its text for
    /// AlreadyInParty names neither of the two. A new rejection needs an arm here to get more than
    /// the general text at the end.
    /// </summary>
    public static string Describe(PartyRejection reason) => reason switch
    {
        PartyRejection.AlreadyInParty => Loc.T("Một trong hai người đã ở trong tổ đội khác"),
        PartyRejection.TargetNotFound => Loc.T("Không tìm thấy người này đang online"),
        PartyRejection.NotInParty => Loc.T("Bạn chưa ở tổ đội nào"),
        PartyRejection.PartyFull => Loc.T("Tổ đội đã đủ ") + PartyRules.MaxMembers + Loc.T(" người"),
        PartyRejection.NoPermission => Loc.T("Bạn không có quyền làm việc này"),
        PartyRejection.NoInvitePending => Loc.T("Không có lời mời nào đang chờ"),
        PartyRejection.CannotInviteSelf => Loc.T("Không tự rủ mình được"),
        PartyRejection.TooManyAssistants => Loc.T("Mỗi đội chỉ có tối đa ") + PartyRules.MaxAssistants + Loc.T(" trợ thủ"),
        PartyRejection.TargetHasNoParty => Loc.T("Người đó chưa ở tổ đội nào — rủ họ thay vì xin vào"),
        PartyRejection.AlreadyApplied => Loc.T("Bạn đã xin vào đội đó rồi"),
        PartyRejection.NoApplicationPending => Loc.T("Lá đơn đó không còn nữa"),
        PartyRejection.Blocked => Loc.T("Người này không nhận lời mời của bạn"),
        PartyRejection.OtherFaction => Loc.T("Không thể lập tổ đội với người khác phe"),
        PartyRejection.CannotTeleport => Loc.T("Không dịch chuyển tới người này được (đang ở phó bản, chiến trường bang, hoặc bạn đang gục)"),
        _ => Loc.T("Thao tác tổ đội không thành"),
    };

    /// <summary>
    /// Each arm is translated piece by piece around its number, so the spaces at the edges of the
    /// pieces belong to the text and must be kept in translations. A reason without an arm gets the
    /// general text at the end.
    /// </summary>
    public static string Describe(GuildRejection reason) => reason switch
    {
        GuildRejection.TargetNotFound => Loc.T("Không tìm thấy người này"),
        GuildRejection.AlreadyInGuild => Loc.T("Người này đã có bang"),
        GuildRejection.NotInGuild => Loc.T("Bạn chưa vào bang nào"),
        GuildRejection.GuildFull => Loc.T("Bang đã đủ người — phải nâng cấp bang trước"),
        GuildRejection.NoPermission => Loc.T("Bạn không có quyền làm việc này"),
        GuildRejection.NoInvitePending => Loc.T("Không có lời mời nào đang chờ"),
        GuildRejection.LevelTooLow => Loc.T("Phải đạt cấp ") + GuildRules.LevelToCreate + Loc.T(" mới lập bang được"),
        GuildRejection.NotEnoughGold => Loc.T("Không đủ vàng"),
        GuildRejection.NameTaken => Loc.T("Tên bang này đã có người dùng"),
        GuildRejection.NameInvalid => Loc.T("Tên bang phải dài từ ") + GuildRules.MinNameLength + Loc.T(" tới ") + GuildRules.MaxNameLength + Loc.T(" ký tự"),
        GuildRejection.TooManyOfficers => Loc.T("Bang chỉ có tối đa ") + GuildRules.MaxOfficers + Loc.T(" phó bang"),
        GuildRejection.PresidentMustDisband => Loc.T("Bang chủ không rời bang được — phải giải tán bang"),
        GuildRejection.MaxLevel => Loc.T("Bang đã đạt cấp cao nhất"),
        GuildRejection.NotEnoughGems => Loc.T("Không đủ Ngọc"),
        GuildRejection.GuildNotFound => Loc.T("Không tìm thấy bang đó"),
        GuildRejection.AlreadyApplied => Loc.T("Bạn đã xin bang này rồi — chờ họ trả lời"),
        GuildRejection.NoApplicationPending => Loc.T("Lá đơn đó không còn nữa"),
        GuildRejection.TooManyApplications => Loc.T("Đang xin quá nhiều bang — tối đa ") + GuildRules.MaxApplications + Loc.T(". Rút bớt một đơn rồi thử lại"),
        GuildRejection.MottoTooLong => Loc.T("Khẩu hiệu dài quá — tối đa ") + GuildRules.MaxMottoLength + Loc.T(" ký tự"),
        GuildRejection.Blocked => Loc.T("Người này không nhận lời mời của bạn"),
        GuildRejection.NotEnoughFund => Loc.T("Quỹ bang không đủ"),
        GuildRejection.DonateLimit => Loc.T("Hôm nay đã góp đủ trần"),
        GuildRejection.NotEnoughContribution => Loc.T("Không đủ điểm cống hiến"),
        GuildRejection.ShopItemUnknown => Loc.T("Cửa hàng bang không bán món ấy"),
        GuildRejection.BagFull => Loc.T("Túi không còn chỗ"),
        GuildRejection.WarClosed => Loc.T("Giải bang chiến đang đánh — báo danh lại sau khi giải kết thúc"),
        GuildRejection.WarAlreadyRegistered => Loc.T("Bang đã báo danh buổi bang chiến kế tiếp"),
        GuildRejection.IconInvalid => Loc.T("Icon không hợp lệ"),
        GuildRejection.AmountInvalid => Loc.T("Số không hợp lệ — góp ít nhất ") + GuildRules.MinDonation + Loc.T(" vàng"),
        GuildRejection.GuildLevelTooLow => Loc.T("Cấp bang chưa đủ để mua món này"),
        GuildRejection.InGuildWar => Loc.T("Bang đang trong trận bang chiến — không thể rời bang, đuổi thành viên hay giải tán cho tới khi trận kết thúc"),
        GuildRejection.NeedFoundingCard => Loc.T("Cần 1 Thẻ Thành Lập Bang (Thần Y bán, ") + GuildRules.GemsToCreate + Loc.T(" ngọc) để lập bang"),
        GuildRejection.OtherFaction => Loc.T("Bang chỉ nhận người cùng phe"),
        GuildRejection.WarNotJoinable => Loc.T("Bang mình không có trận nào đang đếm ngược — cửa chiến trường đã khoá hoặc chưa tới lượt"),
        GuildRejection.WarNoBoxes => Loc.T("Bang không còn hộp quà bang chiến nào để phát"),
        _ => Loc.T("Thao tác bang hội không thành"),
    };

    /// <summary>How long a player who changed guilds has to wait for its war.</summary>
    public static string EventLocked(int minutesLeft)
    {
        // At least one minute is shown, so 0 or a negative rest never reads as no wait at all.
        var minutes = Math.Max(1, minutesLeft);
        // Below an hour only minutes are named, from then on hours and minutes: 59 stays 59
        // minutes, 60 gives 1 hour 0 minutes, and 135 gives 2 hours 15 minutes. Hours aren't
        // turned into days, so 1500 gives 25 hours 0 minutes.
        var time = minutes < 60 ? minutes + Loc.T(" phút") : minutes / 60 + Loc.T(" giờ ") + minutes % 60 + Loc.T(" phút");
        // Names both the full length of the lock, taken from GuildRules, and the rest worked out
        // above; only the rest depends on the argument.
        return Loc.T("Bạn vào bang chưa đủ ") + GuildRules.EventLockAfterHopHours + Loc.T(" giờ sau khi rời bang cũ — còn ") + time
            + Loc.T(" nữa mới được tham gia bang chiến");
    }
}
