/*
 * Drives the social windows: TickSocialPanel reads the keys, gives the party and guild panels
 * their current state, settles answers from the notice board and choices from name menus, and then
 * drains the commands of the party, guild and friend panels. Commands go through Send, which
 * passes them on as intents, confirms some with a notice and removes the board entry that a
 * command has just answered.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly SocialState Social = new();
    }

    partial class ConnectionScope
    {
        public readonly PlayerInfoPanel PlayerInfo = new();
    }

    /// <summary>
    /// Takes the rows of party applications as well as of guild applications, so a page must be
    /// used up before the next one is read.
    /// </summary>
    readonly List<ApplicantView> _applicantPage = [];

    void TickSocialPanel()
    {
        var guild = _connection.Guild;
        var friends = _connection.Friends;
        var partyPanel = _connection.PartyPanel;
        TakeSocialKeys();
        // Level, state and name are handed over on each tick, before the panel's commands are
        // taken further down.
        partyPanel.VipLevel = _character.Vip.Level;
        partyPanel.Bind(_character.Social, MyCharacterName);
        AnswerInvitations();

        TakeNameChoice(friends.Names, friends);
        TakeNameChoice(guild.Names, guild);
        // No window is given for the chat's own menu, so a whisper chosen there closes nothing.
        TakeNameChoice(_character.Chat.Panel.Names);
        guild.SetMyName(MyCharacterName);
        while (partyPanel.TakeCommand(out var command)) Send(command);
        while (guild.TakeCommand(out var command)) Send(command);
        while (friends.TakeCommand(out var command)) Send(command);
    }

    /// <param name="window">Where the name stands; it gives way to the chat when somebody is to be spoken to.</param>
    void TakeNameChoice(NameMenu names, IPanel? window = null)
    {
        // Take gives the choice and the name together; without a choice nothing below runs.
        if (!names.Take(out var choice, out var name)) return;
        switch (choice)
        {
            case NameChoice.Inspect: InspectByName(name); break;
            case NameChoice.Whisper:
                var chat = _character.Chat;
                chat.Panel.BeginWhisper(chat.Log, name);
                // A folded chat has just grown.
                if (window != null && _panels.Overlaps(chat.Panel.Bounds)) window.Close();
                break;
            case NameChoice.PartyInvite: InviteToParty(name); break;
            case NameChoice.Befriend: Befriend(name); break;
            case NameChoice.Unfriend: SendFriendIntent(FriendAction.Remove, name); break;
            case NameChoice.Unblock: SendFriendIntent(FriendAction.Unblock, name); break;
            case NameChoice.Block: SendFriendIntent(FriendAction.Block, name); break;
            // Goes to the guild window's AskToKick and not straight to SendGuildIntent, unlike the
            // friend choices above, which send their intent at once.
            case NameChoice.Kick: _connection.Guild.AskToKick(name); break;
        }
    }

    void TakeSocialKeys()
    {
        if (ZorInput.KeyDown(Key.G)) ToggleGuildPanel();
        if (ZorInput.KeyDown(Key.H)) ToggleFriendPanel();
        if (ZorInput.KeyDown(Key.L)) ToggleQuestLog();
        if (ZorInput.KeyDown(Key.C)) OpenChat();
    }

    /// <summary>
    /// At most one intent goes out: party comes before guild and guild before friend, so a command
    /// with two of the flags set would send only the first. Accepting or declining an application
    /// also drops its board entry by kind and applicant, as it could otherwise be answered a second
    /// time there.
    /// </summary>
    void Send(SocialCommand command)
    {
        if (command.HasParty) SendPartyIntent(command.PartyAction, command.Target);
        else if (command.HasGuild) SendGuildIntent(command.GuildAction, command.Target);
        else if (command.HasFriend) SendFriendIntent(command.FriendAction, command.Target);
        Echo(command);
        // What is answered in a window needs no answer on the notice board.
        if (command is { HasParty: true, PartyAction: PartyAction.AcceptApplication or PartyAction.DeclineApplication })
            _character.Notices.DropInvites(NoticeBoard.Action.PartyApplication, command.Target);
        else if (command is { HasGuild: true, GuildAction: GuildAction.AcceptApplication or GuildAction.DeclineApplication })
            _character.Notices.DropInvites(NoticeBoard.Action.GuildApplication, command.Target);
    }

    /// <summary>Confirms what was sent, where the server's answer may take its time.</summary>
    void Echo(SocialCommand command)
    {
        // A null or blank target gives no notice, and "  Abc " is shown as "Abc". Of the commands
        // with a target, only a guild application, a guild invitation and a friend invitation are
        // confirmed here.
        var target = command.Target?.Trim() ?? "";
        if (target.Length == 0) return;
        if (command is { HasGuild: true, GuildAction: GuildAction.Apply }) ShowNotice(Loc.T("Đã gửi đơn xin vào bang ") + target + Loc.T("."));
        else if (command is { HasGuild: true, GuildAction: GuildAction.Invite }) ShowNotice(Loc.T("Đã mời ") + target + Loc.T(" vào bang."));
        else if (command is { HasFriend: true, FriendAction: FriendAction.Invite }) ShowNotice(Loc.T("Đã gửi lời mời kết bạn tới ") + target + Loc.T("."));
    }

    /// <summary>
    /// Must take exactly one entry from the reader, because the next row starts where this one
    /// stops.
    /// </summary>
    static ApplicantView ReadApplicant(ref PacketReader reader)
    {
        var row = ApplicationEntry.Read(ref reader);
        return new ApplicantView(row.Name, row.Level, row.WaitedSeconds);
    }
}
