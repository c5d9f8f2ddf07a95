/*
 * Connects the friend panel with the server. Incoming pages of friends, requests, blocked names
 * and enemies are read row by row and applied to _character.Social, which the panel draws;
 * outgoing wishes leave through SendFriendIntent. Each reader takes the header first, as it gives
 * the page number and the row count, and then passes a row reader to ReadRows. The page lists are
 * fields shared between packets, so one page has to be applied before the next is read.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        /// <summary>
        /// Belongs to the connection scope, so a new scope starts with a fresh panel: no typed
        /// names, scroll positions or pending requests carry over.
        /// </summary>
        public readonly FriendPanel Friends = new();
    }

    /// <summary>
    /// Used for the friend list as well as for friend requests, since both are made of FriendView
    /// rows.
    /// </summary>
    readonly List<FriendView> _friendPage = [];
    readonly List<EnemyView> _enemyPage = [];
    readonly List<string> _blockPage = [];

    /// <summary>
    /// The notice tells of the sending only and does not wait for an answer.
    /// </summary>
    void Befriend(string name)
    {
        SendFriendIntent(FriendAction.Invite, name);
        ShowNotice(Loc.T("Đã gửi lời mời kết bạn tới ") + name + Loc.T("."));
    }

    void ReadFriendList(ref PacketReader reader)
    {
        var page = FriendListPacket.ReadHeader(ref reader);
        _character.Social.ApplyFriendPage(page.Page, ReadRows(_friendPage, page.Count, ref reader, ReadFriend));
    }

    static FriendView ReadFriend(ref PacketReader reader)
    {
        var row = FriendListPacket.ReadFriend(ref reader);
        return new FriendView(row.Name, row.Level, row.ClassName, row.Online, row.OfflineMinutes);
    }

    void ReadFriendRequests(ref PacketReader reader)
    {
        var page = FriendRequestsPacket.ReadHeader(ref reader);
        // Incoming tells the two directions apart; it goes along with the page number because both
        // arrive in the same kind of packet.
        _character.Social.ApplyFriendInvitePage(page.Page, page.Incoming, ReadRows(_friendPage, page.Count, ref reader, ReadFriendRequest));
    }

    static FriendView ReadFriendRequest(ref PacketReader reader)
    {
        var row = FriendRequestsPacket.ReadRequest(ref reader);
        // A request says nothing about being online, so that is false, and the minutes waited take
        // the place that holds the minutes offline for a friend.
        return new FriendView(row.Name, row.Level, row.ClassName, false, row.WaitedMinutes);
    }

    void ReadEnemyList(ref PacketReader reader)
    {
        var page = EnemyListPacket.ReadHeader(ref reader);
        _character.Social.ApplyEnemyPage(page.Page, ReadRows(_enemyPage, page.Count, ref reader, ReadEnemy));
    }

    static EnemyView ReadEnemy(ref PacketReader reader)
    {
        var row = EnemyListPacket.ReadRow(ref reader);
        return new EnemyView(row.Name, row.Level, row.Kills, row.LastKilledUnix);
    }

    /// <summary>
    /// Turns a refusal into the sentence for the player. Limits are taken from FriendRules, so the
    /// texts follow a change there. A reason without a case of its own gets the general sentence at
    /// the end.
    /// </summary>
    static string DescribeFriend(FriendRejection reason) => reason switch
    {
        FriendRejection.NotFound => Loc.T("Không có nhân vật nào tên như vậy."),
        FriendRejection.Self => Loc.T("Không tự kết bạn với chính mình được."),
        FriendRejection.AlreadyFriends => Loc.T("Hai người đã là bạn rồi."),
        FriendRejection.AlreadyInvited => Loc.T("Đã mời người này rồi, đang chờ họ trả lời."),
        FriendRejection.NoRequest => Loc.T("Không còn lời mời nào với người này."),
        FriendRejection.ListFull => Loc.T("Danh sách bạn đã đầy (") + FriendRules.MaxFriends + Loc.T("). Xoá bớt rồi thử lại."),
        FriendRejection.TargetListFull => Loc.T("Danh sách bạn của người kia đã đầy."),
        FriendRejection.TooManyPending => Loc.T("Đang có quá nhiều lời mời chờ trả lời (") + FriendRules.MaxPendingSent + Loc.T(")."),
        FriendRejection.NameInvalid => Loc.T("Tên không hợp lệ."),
        FriendRejection.AlreadyBlocked => Loc.T("Đã chặn người này rồi."),
        FriendRejection.NotBlocked => Loc.T("Người này không có trong sổ chặn."),
        FriendRejection.BlockListFull => Loc.T("Sổ chặn đã đầy (") + FriendRules.MaxBlocked + Loc.T("). Bỏ chặn bớt rồi thử lại."),
        FriendRejection.Blocked => Loc.T("Người này không nhận lời mời của bạn."),
        FriendRejection.OtherFaction => Loc.T("Không thể kết bạn với người khác phe."),
        _ => Loc.T("Không làm được."),
    };

    /// <summary>
    /// Actions on a whole list have no target; null and nothing given both go out as an empty
    /// string.
    /// </summary>
    void SendFriendIntent(FriendAction action, string? target = "") => Send(new FriendIntentPacket { Action = action, Target = target ?? "" });

    void ToggleFriendPanel() => Turn(_connection.Friends, () =>
    {
        var friends = _connection.Friends;
        if (friends.Visible) friends.Close();
        else friends.Open(_character.Social);
    });

    void ReadBlockList(ref PacketReader reader)
    {
        var page = BlockListPacket.ReadHeader(ref reader);
        _character.Social.ApplyBlockPage(page.Page, ReadRows(_blockPage, page.Count, ref reader, ReadBlocked));
        // Open invitations from someone now blocked are dropped. This must follow ApplyBlockPage,
        // because IsBlocked answers from the list just applied. The loop walks the enum from
        // PartyInvite to TradeInvite, so an action placed between the two is filtered as well.
        for (var invite = NoticeBoard.Action.PartyInvite; invite <= NoticeBoard.Action.TradeInvite; invite++)
            _character.Notices.KeepInvites(invite, from => !_character.Social.IsBlocked(from));
    }

    static string ReadBlocked(ref PacketReader reader) => BlockListPacket.ReadName(ref reader).Name;
}
