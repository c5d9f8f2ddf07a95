namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly SocialState Social = new();
        public readonly PlayerInfoPanel PlayerInfo = new();
    }

    void TickSocialPanel()
    {
        var chat = _character.Chat;
        var guild = _connection.Guild;
        var friends = _connection.Friends;
        var partyPanel = _connection.PartyPanel;
        if (!Typing) TakeSocialKeys();
        partyPanel.VipLevel = _character.Vip.Level;
        partyPanel.Bind(_connection.Social, MyCharacterName);
        AnswerInvitations();

        if (friends.TakeWhisper(out var name) || guild.TakeWhisper(out name) || chat.Panel.TakeWhisperRequest(out name))
            chat.Panel.BeginWhisper(chat.Log, name);
        if (friends.TakeInspect(out name) || guild.TakeInspect(out name) || chat.Panel.TakeInspect(out name)) InspectByName(name);
        if (friends.TakePartyInvite(out name) || guild.TakePartyInvite(out name) || chat.Panel.TakePartyInvite(out name)) InviteToParty(name);
        if (guild.TakeBefriend(out name) || chat.Panel.TakeBefriend(out name)) Befriend(name);
        if (chat.Panel.TakeBlock(out var blocked, out var block)) SendFriendIntent(block ? FriendAction.Block : FriendAction.Unblock, blocked);

        guild.SetMyName(MyCharacterName);
        while (partyPanel.TakeCommand(out var command)) Send(command);
        while (guild.TakeCommand(out var command)) Send(command);
        while (friends.TakeCommand(out var command)) Send(command);
    }

    void TakeSocialKeys()
    {
        if (ZorInput.KeyDown(Key.G)) ToggleGuildPanel();
        if (ZorInput.KeyDown(Key.H)) ToggleFriendPanel();
        if (ZorInput.KeyDown(Key.L)) ToggleQuestLog();
        if (ZorInput.KeyDown(Key.C)) _character.Chat.Panel.OpenByKey(_character.Chat.Log, Key.C);
    }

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
        var target = command.Target?.Trim() ?? "";
        if (target.Length == 0) return;
        if (command is { HasGuild: true, GuildAction: GuildAction.Apply }) ShowNotice(Loc.T("Đã gửi đơn xin vào bang ") + target + ".");
        else if (command is { HasGuild: true, GuildAction: GuildAction.Invite }) ShowNotice(Loc.T("Đã mời ") + target + Loc.T(" vào bang."));
        else if (command is { HasFriend: true, FriendAction: FriendAction.Invite }) ShowNotice(Loc.T("Đã gửi lời mời kết bạn tới ") + target + ".");
    }

    static ApplicantView ReadApplicant(ref PacketReader reader)
    {
        var row = ApplicationEntry.Read(ref reader);
        return new ApplicantView(row.Name, row.Level, row.WaitedSeconds);
    }
}
