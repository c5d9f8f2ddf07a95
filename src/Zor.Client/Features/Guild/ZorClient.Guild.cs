/*
 * Carries guild packets into the character's SocialState and notice board, and sends the player's
 * guild actions to the server. Paged answers share one path: a Read method takes the header,
 * ReadRows reads as many rows as it counts, and an Apply method of SocialState receives the page
 * number with the rows. The guild window gets that same SocialState when it is opened, and so
 * shows what arrives here.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        /// <summary>
        /// Belongs to the connection's scope, so a new scope starts with a fresh panel and none of
        /// the old requests.
        /// </summary>
        public readonly GuildPanel Guild = new();
    }

    /// <summary>
    /// Handed to ReadRows for page after page. This one serves both the roster and the members of a
    /// guild profile, since both consist of the same rows.
    /// </summary>
    readonly List<GuildMemberView> _rosterPage = [];
    readonly List<GuildListRow> _guildListPage = [];
    readonly List<GuildLogView> _guildLogPage = [];

    void ToggleGuildPanel() => Turn(_connection.Guild, () =>
    {
        var guild = _connection.Guild;
        if (guild.Visible) guild.Close();
        else guild.Open(_character.Social);
    });

    void ApplyGuildState(GuildStatePacket guild)
    {
        // Comes before DropInvites, whose choice reads InGuild and must see the new membership.
        _character.Social.SetGuild(guild.GuildId, guild.GuildName, guild.GuildLevel, guild.Rank, guild.MemberCount, guild.Motto);
        _character.Social.SetGuildEconomy(guild.Fund, guild.Icon, guild.Contribution, guild.ContributedTotal, guild.DonatedToday);
        // Who has joined needs no more invitations, and who has left may not take in others.
        _character.Notices.DropInvites(_character.Social.InGuild ? NoticeBoard.Action.GuildInvite : NoticeBoard.Action.GuildApplication);
    }

    void ApplyGuildInvite(GuildInvitePacket invite)
    {
        var body = invite.FromName + Loc.T(" mời bạn vào bang \"") + invite.GuildName + Loc.T("\".");
        _character.Notices.Add(Loc.T("Lời mời vào bang"), body, NoticeBoard.Action.GuildInvite, invite.FromName);
        ShowNotice(invite.FromName + Loc.T(" mời bạn vào bang ") + invite.GuildName);
    }

    void ReadGuildRoster(ref PacketReader reader)
    {
        // The header has to be read first: it moves the reader to the rows and tells how many
        // follow. The reader is passed by ref so that its position carries over.
        var page = GuildRosterPacket.ReadHeader(ref reader);
        _character.Social.ApplyRosterPage(page.Page, ReadRows(_rosterPage, page.Count, ref reader, ReadGuildMember));
    }

    /// <summary>
    /// Turns a row as sent into the one the window shows; ReadGuildRoster and ReadGuildProfile both
    /// pass it to ReadRows.
    /// </summary>
    static GuildMemberView ReadGuildMember(ref PacketReader reader)
    {
        var row = GuildMemberEntry.Read(ref reader);
        return new GuildMemberView(row.Name, row.Rank, row.Level, row.Online, row.OfflineMinutes, row.Contributed);
    }

    void ReadGuildList(ref PacketReader reader)
    {
        var page = GuildListPacket.ReadHeader(ref reader);
        _character.Social.ApplyGuildListPage(page.Page, ReadRows(_guildListPage, page.Count, ref reader, ReadGuild));
    }

    static GuildListRow ReadGuild(ref PacketReader reader)
    {
        var row = GuildListEntry.Read(ref reader);
        return new GuildListRow(row.Name, row.Level, row.MemberCount, row.Capacity, row.PresidentName, row.Applied, row.Icon, row.Faction);
    }

    /// <summary>Answered on the notice board, or in the guild window's list.</summary>
    void ApplyGuildApplication(GuildApplicationPacket application)
    {
        // Kept without a full stop because the short notice shows it so; the notice board's text
        // adds one.
        var body = application.FromName + Loc.T(" (cấp ") + application.FromLevel + Loc.T(") xin vào bang");
        _character.Notices.Add(Loc.T("Đơn xin vào bang"), body + Loc.T("."), NoticeBoard.Action.GuildApplication, application.FromName);
        ShowNotice(body);
    }

    void ReadGuildApplications(ref PacketReader reader)
    {
        var page = GuildApplicationsPacket.ReadHeader(ref reader);
        _character.Social.ApplyGuildApplicantPage(page.Page, ReadRows(_applicantPage, page.Count, ref reader, ReadApplicant));
        // Pages count from 0, so of three pages number 2 is the last. Only then are all applicants
        // known; sorting out notices earlier would drop those whose applicants stand on a later
        // page.
        if (page.Page + 1 >= page.PageCount)
            _character.Notices.KeepInvites(NoticeBoard.Action.GuildApplication, _character.Social.IsGuildApplicant);
    }

    void ReadGuildProfile(ref PacketReader reader)
    {
        var guild = GuildProfilePacket.ReadHeader(ref reader);
        // The rows follow the header in the packet, so they are read before the page is applied.
        // The guild's own data is passed on again with each page.
        var members = ReadRows(_rosterPage, guild.Count, ref reader, ReadGuildMember);
        _character.Social.ApplyGuildProfilePage(
            guild.Page, guild.GuildName, guild.GuildLevel, guild.MemberCount, guild.Capacity, guild.President, guild.Motto, members);
    }

    void SendGuildIntent(GuildAction action, string? target = "")
    {
        // A null target is sent as an empty string. The social state is fetched once here, so the
        // functions given to SendOnce below keep reading this same one.
        var (intent, social) = (new GuildIntentPacket { Action = action, Target = target ?? "" }, _character.Social);
        switch (action)
        {
            // SendOnce also gets the opcode of a refusal and a function that reads the value this
            // action is to change: the guild level here, the boxes for WarGiveBox.
            case GuildAction.Upgrade: SendOnce(intent, ServerOpcode.GuildRejected, () => social.GuildLevel); break;
            case GuildAction.WarGiveBox: SendOnce(intent, ServerOpcode.GuildRejected, () => social.WarState.Boxes); break;
            default: Send(intent); break;
        }
    }

    void ReadGuildLog(ref PacketReader reader)
    {
        var page = GuildLogPacket.ReadHeader(ref reader);
        _character.Social.ApplyGuildLogPage(page.Page, ReadRows(_guildLogPage, page.Count, ref reader, ReadGuildLogRow));
    }

    static GuildLogView ReadGuildLogRow(ref PacketReader reader)
    {
        // The age comes as minutes before the answer, not as a clock time.
        var row = GuildLogPacket.ReadRow(ref reader);
        return new GuildLogView(row.Kind, row.Actor, row.Amount, row.Detail, row.MinutesAgo);
    }
}
