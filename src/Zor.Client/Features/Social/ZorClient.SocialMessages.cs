/*
 * Takes the server's social messages apart and passes them to the social state, the chat log, the
 * player info window and the notice board. The list readers share one pattern: the header comes
 * first and gives the row count, then ReadRows calls a static row reader for the rows, and the
 * finished list is handed over in one call. Invitations and applications can also go on the board
 * with a kind and a name, from which AnswerInvitations later builds the reply.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>
    /// In characters, and the limit itself still counts as short: a system line of 60 is shown with
    /// 4, one of 61 with 7.
    /// </summary>
    const int LongLine = 60;

    void ApplyChat(ChatBroadcastPacket chat)
    {
        _character.Chat.Log.Add(chat.Channel, chat.Sender, chat.Target, chat.Text, chat.Seen, chat.HasItem, chat.Item, chat.SenderVip);
        // Lines of the other channels go to the log alone.
        if (chat.Channel == ChatChannel.System) ShowNotice(chat.Text, chat.Text.Length > LongLine ? 7 : 4);
        else if (chat.Channel == ChatChannel.Speaker) QueueSpeaker(chat.Sender, chat.Text);
        // Must come after Add, so that the line just added is covered too. Only a visible panel
        // filtered to this very channel marks it read; under another filter the channel is left as
        // it is.
        if (_character.Chat.Panel.Visible && _character.Chat.Panel.Filter == chat.Channel) _character.Chat.Log.MarkRead(chat.Channel);
    }

    void ApplyChatRejected(ChatRejection reason)
    {
        ShowNotice(ChatLog.Describe(reason));
        // The text itself was not at fault here, only its timing, so the draft comes back to be
        // sent again. For other reasons only the notice appears.
        if (reason == ChatRejection.TooFast) _character.Chat.Panel.RestoreDraft();
    }

    /// <summary>
    /// The kind chooses the sentence, and an unlisted kind ends in an empty body, which adds no
    /// entry. For a locked guild event Subject holds the minutes as text: "30" gives 30, anything
    /// that can't be parsed gives 0.
    /// </summary>
    void AddNotice(NoticePacket notice)
    {
        var body = notice.Kind switch
        {
            NoticeKind.KickedFromGuild or NoticeKind.GuildDisbanded => Loc.T("Bạn đã rời khỏi bang ") + notice.Subject + ".",
            NoticeKind.KickedFromParty or NoticeKind.PartyDisbanded => Loc.T("Bạn đã rời khỏi tổ đội."),
            NoticeKind.GuildEventLocked => SocialText.EventLocked(int.TryParse(notice.Subject, out var minutes) ? minutes : 0) + ".",
            _ => "",
        };
        if (body.Length > 0) _character.Notices.Add(Loc.T("Thông báo"), body);
    }

    /// <summary>
    /// WornCount from the header tells ReadRows how many items follow in the same reader, so the
    /// header has to be read first.
    /// </summary>
    void ReadPlayerInfo(ref PacketReader reader)
    {
        var info = PlayerInfoPacket.ReadHeader(ref reader);
        _connection.PlayerInfo.Apply(info, ReadRows(_playerInfoWorn, info.WornCount, ref reader, ReadWorn));
    }

    static WornView ReadWorn(ref PacketReader reader)
    {
        var item = PlayerInfoPacket.ReadWorn(ref reader);
        return new WornView(item.Slot, item.Kind, item.ItemId);
    }

    void ApplyPlayerInfoMissing(string name)
    {
        // Who was asked for by entity id has no name in the answer.
        if (name.Length == 0) name = _connection.PlayerInfo.Awaited;
        // The window may have been opened for somebody else in the meantime; it closes only if it
        // waits for this name, while the notice appears either way.
        if (_connection.PlayerInfo.WaitingFor(name)) _connection.PlayerInfo.Close();
        ShowNotice(Loc.T("Không tra được thông tin của ") + name + ".");
    }

    /// <summary>
    /// BeginParty has to come before the first member is added. Members are then added in the
    /// packet's order, and a count of 0 adds none.
    /// </summary>
    void ReadParty(ref PacketReader reader)
    {
        var party = PartyStatePacket.ReadHeader(ref reader);
        _connection.Social.BeginParty(party.PartyId);
        for (var i = 0; i < party.MemberCount; i++)
        {
            var mate = PartyStatePacket.ReadMember(ref reader);
            _connection.Social.AddPartyMember(new PartyMemberView(
                mate.EntityId, mate.Name, mate.Rank, mate.Level, mate.Hp, mate.MaxHp, mate.Mp, mate.MaxMp, mate.SameZone, mate.MapKey, mate.ZoneIndex));
        }
    }

    /// <summary>
    /// There are three outcomes. Without automatic joining the invitation is stored and put on the
    /// board to be answered. With it, a player without a party accepts at once and is told so,
    /// while one whose party has members lets the invitation pass without a word.
    /// </summary>
    void ApplyPartyInvite(string from)
    {
        if (!AutoPartyOn)
        {
            _connection.Social.SetPartyInvite(from);
            _character.Notices.Add(Loc.T("Lời mời vào tổ đội"), from + Loc.T(" rủ bạn lập tổ đội."), NoticeBoard.Action.PartyInvite, from);
        }
        else if (_connection.Social.Party.Count == 0)
        {
            SendPartyIntent(PartyAction.Accept, "");
            ShowNotice(Loc.T("Tự nhận lời mời tổ đội của ") + from + ".");
        }
    }

    /// <summary>
    /// The last action sent and whether there is a party go along with the reason, so that the
    /// wording can fit what was tried.
    /// </summary>
    void ApplyPartyRejected(PartyRejection reason) => ShowNotice(SocialText.Describe(reason, _connection.LastPartyAction, _connection.Social.Party.Count > 0));

    void ReadPartyApplications(ref PacketReader reader)
    {
        var count = PartyApplicationsPacket.ReadHeader(ref reader).Count;
        var applicants = ReadRows(_applicantPage, count, ref reader, ReadApplicant);
        // Compares with the applicants known so far, so it must run before SetPartyApplicants.
        // With A known and a page of A and B, only B is announced; in the opposite order both
        // would already be known and neither would be.
        foreach (var applicant in applicants)
            if (!_connection.Social.IsPartyApplicant(applicant.Name)) AnnouncePartyApplicant(applicant);
        _connection.Social.SetPartyApplicants(applicants);
    }

    /// <summary>A leader who is alone has no other way to learn of it: the party isn't shown then.</summary>
    void AnnouncePartyApplicant(ApplicantView applicant)
    {
        // Kept without its full stop, because the board's entry gets one and the short notice
        // doesn't.
        var body = applicant.Name + Loc.T(" (cấp ") + applicant.Level + Loc.T(") xin vào tổ đội");
        _character.Notices.Add(Loc.T("Đơn xin vào tổ đội"), body + ".", NoticeBoard.Action.PartyApplication, applicant.Name);
        ShowNotice(body);
    }

    /// <summary>
    /// Serves party and guild applications alike, so a change to the row affects both.
    /// </summary>
    static ApplicantView ReadApplicant(ref PacketReader reader)
    {
        var row = ApplicationEntry.Read(ref reader);
        return new ApplicantView(row.Name, row.Level, row.WaitedSeconds);
    }

    /// <summary>
    /// One packet feeds two calls: the first sets who and what the guild is, the second its fund,
    /// icon and contributions.
    /// </summary>
    void ApplyGuildState(GuildStatePacket guild)
    {
        _connection.Social.SetGuild(guild.GuildId, guild.GuildName, guild.GuildLevel, guild.Rank, guild.MemberCount, guild.Motto);
        _connection.Social.SetGuildEconomy(guild.Fund, guild.Icon, guild.Contribution, guild.ContributedTotal, guild.DonatedToday);
    }

    void ApplyGuildInvite(GuildInvitePacket invite)
    {
        _connection.Social.SetGuildInvite(invite.FromName, invite.GuildName);
        var body = invite.FromName + Loc.T(" mời bạn vào bang \"") + invite.GuildName + "\".";
        // The inviter's name is stored beside the text, since AnswerInvitations needs it to
        // address the reply; it can't be taken from the translated sentence.
        _character.Notices.Add(Loc.T("Lời mời vào bang"), body, NoticeBoard.Action.GuildInvite, invite.FromName);
        ShowNotice(invite.FromName + Loc.T(" mời bạn vào bang ") + invite.GuildName);
    }

    void ReadGuildRoster(ref PacketReader reader)
    {
        var page = GuildRosterPacket.ReadHeader(ref reader);
        // The page number goes along with the rows because one message carries just one page of
        // the roster. ReadGuildProfile reads into the same _rosterPage, so the rows must be used
        // before another message is read.
        _connection.Social.ApplyRosterPage(page.Page, ReadRows(_rosterPage, page.Count, ref reader, ReadGuildMember));
    }

    static GuildMemberView ReadGuildMember(ref PacketReader reader)
    {
        var row = GuildMemberEntry.Read(ref reader);
        return new GuildMemberView(row.Name, row.Rank, row.Level, row.Online, row.OfflineMinutes, row.Contributed);
    }

    void ReadGuildList(ref PacketReader reader)
    {
        var page = GuildListPacket.ReadHeader(ref reader);
        _connection.Social.ApplyGuildListPage(page.Page, ReadRows(_guildListPage, page.Count, ref reader, ReadGuild));
    }

    /// <summary>
    /// The reader is passed by ref and moves on with each row; reading less or more than one entry
    /// here would shift the rows after it.
    /// </summary>
    static GuildListRow ReadGuild(ref PacketReader reader)
    {
        var row = GuildListEntry.Read(ref reader);
        return new GuildListRow(row.Name, row.Level, row.MemberCount, row.Capacity, row.PresidentName, row.Applied, row.Icon, row.Faction);
    }

    /// <summary>Answered on the notice board, or in the guild window's list.</summary>
    void ApplyGuildApplication(GuildApplicationPacket application)
    {
        // Stored in the state as well as on the board, as either place can be used to answer.
        _connection.Social.SetGuildApplication(application.FromName, application.FromLevel);
        var body = application.FromName + Loc.T(" (cấp ") + application.FromLevel + Loc.T(") xin vào bang");
        _character.Notices.Add(Loc.T("Đơn xin vào bang"), body + ".", NoticeBoard.Action.GuildApplication, application.FromName);
        ShowNotice(body);
    }

    /// <summary>
    /// Uses the same row reader and list as the party's applications, but announces nobody: new
    /// guild applicants are announced by ApplyGuildApplication.
    /// </summary>
    void ReadGuildApplications(ref PacketReader reader)
    {
        var page = GuildApplicationsPacket.ReadHeader(ref reader);
        _connection.Social.ApplyGuildApplicantPage(page.Page, ReadRows(_applicantPage, page.Count, ref reader, ReadApplicant));
    }

    void ReadGuildProfile(ref PacketReader reader)
    {
        var guild = GuildProfilePacket.ReadHeader(ref reader);
        var members = ReadRows(_rosterPage, guild.Count, ref reader, ReadGuildMember);
        // Set on its own because ApplyGuildProfilePage takes no icon, and set first so that it is
        // in place when the page is applied.
        _connection.Social.ProfileIcon = guild.Icon;
        _connection.Social.ApplyGuildProfilePage(
            guild.Page, guild.GuildName, guild.GuildLevel, guild.MemberCount, guild.Capacity, guild.President, guild.Motto, members);
    }

    void ReadFriendList(ref PacketReader reader)
    {
        var page = FriendListPacket.ReadHeader(ref reader);
        _connection.Social.ApplyFriendPage(page.Page, ReadRows(_friendPage, page.Count, ref reader, ReadFriend));
    }

    static FriendView ReadFriend(ref PacketReader reader)
    {
        var row = FriendListPacket.ReadFriend(ref reader);
        return new FriendView(row.Name, row.Level, row.ClassName, row.Online, row.OfflineMinutes);
    }

    /// <summary>
    /// Incoming goes along with the page, so that requests received and requests sent can be told
    /// apart; both come through here.
    /// </summary>
    void ReadFriendRequests(ref PacketReader reader)
    {
        var page = FriendRequestsPacket.ReadHeader(ref reader);
        _connection.Social.ApplyFriendInvitePage(page.Page, page.Incoming, ReadRows(_friendPage, page.Count, ref reader, ReadFriendRequest));
    }

    /// <summary>
    /// Puts a request into the same view as a friend. A request row brings no online state, so it
    /// is set to false, and the last number is the minutes waited, where ReadFriend puts the
    /// minutes offline. Whoever shows these rows must know which of the two lists they came from.
    /// </summary>
    static FriendView ReadFriendRequest(ref PacketReader reader)
    {
        var row = FriendRequestsPacket.ReadRequest(ref reader);
        return new FriendView(row.Name, row.Level, row.ClassName, false, row.WaitedMinutes);
    }

    void ReadEnemyList(ref PacketReader reader)
    {
        var page = EnemyListPacket.ReadHeader(ref reader);
        _connection.Social.ApplyEnemyPage(page.Page, ReadRows(_enemyPage, page.Count, ref reader, ReadEnemy));
    }

    /// <summary>
    /// The time of the last kill is handed on as it came, as a Unix time; turning it into text is
    /// left to whoever shows it.
    /// </summary>
    static EnemyView ReadEnemy(ref PacketReader reader)
    {
        var row = EnemyListPacket.ReadRow(ref reader);
        return new EnemyView(row.Name, row.Level, row.Kills, row.LastKilledUnix);
    }

    /// <summary>
    /// The limits in the texts come from FriendRules, so a changed limit shows up here by itself. A
    /// reason without a line of its own gets the general sentence at the end.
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
        FriendRejection.TooManyPending => Loc.T("Đang có quá nhiều lời mời chờ trả lời (") + FriendRules.MaxPendingSent + ").",
        FriendRejection.NameInvalid => Loc.T("Tên không hợp lệ."),
        FriendRejection.AlreadyBlocked => Loc.T("Đã chặn người này rồi."),
        FriendRejection.NotBlocked => Loc.T("Người này không có trong sổ chặn."),
        FriendRejection.BlockListFull => Loc.T("Sổ chặn đã đầy (") + FriendRules.MaxBlocked + Loc.T("). Bỏ chặn bớt rồi thử lại."),
        FriendRejection.Blocked => Loc.T("Người này không nhận lời mời của bạn."),
        FriendRejection.OtherFaction => Loc.T("Không thể kết bạn với người khác phe."),
        _ => Loc.T("Không làm được."),
    };
}
