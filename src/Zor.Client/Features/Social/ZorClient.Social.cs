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
        if (!Typing) TakeSocialKeys();
        _connection.PartyPanel.VipLevel = _character.Vip.Level;
        _connection.PartyPanel.Bind(_connection.Social, MyCharacterName);
        AnswerInvitations();

        if (_connection.Friends.TakeWhisper(out var name) || _connection.Guild.TakeWhisper(out name) || _character.Chat.Panel.TakeWhisperRequest(out name))
            _character.Chat.Panel.BeginWhisper(_character.Chat.Log, name);
        if (_connection.Friends.TakeInspect(out name) || _connection.Guild.TakeInspect(out name) || _character.Chat.Panel.TakeInspect(out name)) InspectByName(name);
        if (_connection.Friends.TakePartyInvite(out name) || _connection.Guild.TakePartyInvite(out name) || _character.Chat.Panel.TakePartyInvite(out name)) InviteToParty(name);
        if (_connection.Guild.TakeBefriend(out name) || _character.Chat.Panel.TakeBefriend(out name)) Befriend(name);
        if (_character.Chat.Panel.TakeBlock(out var blocked, out var block)) SendFriendIntent(block ? FriendAction.Block : FriendAction.Unblock, blocked);

        _connection.Guild.SetMyName(MyCharacterName);
        while (_connection.PartyPanel.TakeCommand(out var command)) Send(command);
        while (_connection.Guild.TakeCommand(out var command)) Send(command);
        while (_connection.Friends.TakeCommand(out var command)) Send(command);
    }

    void TakeSocialKeys()
    {
        if (ZorInput.KeyDown(Key.G)) ToggleGuildPanel();
        if (ZorInput.KeyDown(Key.H)) ToggleFriendPanel();
        if (ZorInput.KeyDown(Key.L)) ToggleQuestLog();
        if (ZorInput.KeyDown(Key.C)) _character.Chat.Panel.OpenByKey(_character.Chat.Log, Key.C);
    }

    void AnswerInvitations()
    {
        if (!_character.Notices.TakeAnswer(out var kind, out var accepted, out var from)) return;
        switch (kind)
        {
            case NoticeBoard.Action.DuelInvite: SendDuelIntent(accepted ? DuelAction.Accept : DuelAction.Decline, from); break;
            case NoticeBoard.Action.TradeInvite: SendTradeIntent(accepted ? TradeAction.Accept : TradeAction.Decline, from); break;
            case NoticeBoard.Action.GuildInvite:
                SendGuildIntent(accepted ? GuildAction.Accept : GuildAction.Decline);
                _connection.Social.ClearGuildInvite();
                break;
            case NoticeBoard.Action.GuildApplication:
                SendGuildIntent(accepted ? GuildAction.AcceptApplication : GuildAction.DeclineApplication, from);
                _connection.Social.ClearGuildApplication();
                break;
            case NoticeBoard.Action.PartyApplication:
                SendPartyIntent(accepted ? PartyAction.AcceptApplication : PartyAction.DeclineApplication, from);
                break;
            case NoticeBoard.Action.PartyInvite:
                SendPartyIntent(accepted ? PartyAction.Accept : PartyAction.Decline);
                _connection.Social.ClearPartyInvite();
                break;
        }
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

    void InspectByName(string name)
    {
        var entityId = EntityIdOfPlayer(name);
        _connection.PlayerInfo.Open(entityId, name);
        if (entityId != 0) SendRequestPlayerInfo(entityId);
        else SendRequestPlayerInfoByName(name);
    }

    /// <summary>0 when no such player is in view.</summary>
    int EntityIdOfPlayer(string name)
    {
        if (_world == null || name.Length == 0) return 0;
        foreach (var view in _world.All)
            if (view.Kind == EntityKind.Player && string.Equals(view.Name, name, StringComparison.OrdinalIgnoreCase)) return view.EntityId;
        return 0;
    }

    void Befriend(string name)
    {
        SendFriendIntent(FriendAction.Invite, name);
        ShowNotice(Loc.T("Đã gửi lời mời kết bạn tới ") + name + ".");
    }

    void InviteToParty(string name)
    {
        SendPartyIntent(PartyAction.Together, name);
        ShowNotice(Loc.T("Đã ngỏ lời đi chung đội với ") + name + ".");
    }

    void ToggleGuildPanel()
    {
        if (_connection.Guild.Visible) _connection.Guild.Close();
        else _connection.Guild.Open(_connection.Social);
    }

    void ToggleFriendPanel()
    {
        if (_connection.Friends.Visible) _connection.Friends.Close();
        else _connection.Friends.Open(_connection.Social);
    }

    void ToggleFollowLeader()
    {
        if (_connection.Follow.Active)
        {
            StopFollowing();
            return;
        }

        (_connection.Follow.Active, _connection.Follow.ReplanAt, _connection.Follow.Traveling) = (true, 0, false);
        (_connection.Journey.Active, _connection.Npc.Pending) = (false, null);
    }

    void StopFollowing()
    {
        if (_connection.Follow.Active && _connection.Follow.Moving) _connection.Walk.Goal = null;
        (_connection.Follow.Active, _connection.Follow.Moving, _connection.Follow.Traveling) = (false, false, false);
    }

    void TickTrade()
    {
        _connection.Trade.Bind(_character.Bag.Slots, KnownDetails);
        if (_connection.Trade.TakeCancel()) SendTradeIntent(TradeAction.Cancel);
        if (_connection.Trade.TakeOffer(out var slots, out var quantities, out var gold)) SendTradeIntent(TradeAction.SetOffer, "", slots, gold, quantities);
        var action = _connection.Trade.TakeAction();
        if (action != TradeAction.None) SendTradeIntent(action);
    }

    internal void ReturnToLogin()
    {
        SendLeave();
        CleanUpSession();
        _loginToken = "";
        _loginScreen.Prefill(Username, "");
        OfferSavedAccount();
        _flow.Acknowledge();
    }
}
