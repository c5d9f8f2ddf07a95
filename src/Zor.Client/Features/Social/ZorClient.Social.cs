namespace Zor.Client;

public sealed partial class ZorClient
{
    void TickSocialPanel()
    {
        if (!Typing) TakeSocialKeys();
        _socialPanel.VipLevel = _vipLevel;
        _socialPanel.Bind(_social, MyCharacterName);
        AnswerInvitations();

        if (_friendPanel.TakeWhisper(out var name) || _guildPanel.TakeWhisper(out name) || _chatPanel.TakeWhisperRequest(out name))
            _chatPanel.BeginWhisper(_chatLog, name);
        if (_friendPanel.TakeInspect(out name) || _guildPanel.TakeInspect(out name) || _chatPanel.TakeInspect(out name)) InspectByName(name);
        if (_friendPanel.TakePartyInvite(out name) || _guildPanel.TakePartyInvite(out name) || _chatPanel.TakePartyInvite(out name)) InviteToParty(name);
        if (_guildPanel.TakeBefriend(out name) || _chatPanel.TakeBefriend(out name)) Befriend(name);
        if (_chatPanel.TakeBlock(out var blocked, out var block)) SendFriendIntent(block ? FriendAction.Block : FriendAction.Unblock, blocked);

        _guildPanel.SetMyName(MyCharacterName);
        while (_socialPanel.TakeCommand(out var command)) Send(command);
        while (_guildPanel.TakeCommand(out var command)) Send(command);
        while (_friendPanel.TakeCommand(out var command)) Send(command);
    }

    void TakeSocialKeys()
    {
        if (ZorInput.KeyDown(Key.G)) ToggleGuildPanel();
        if (ZorInput.KeyDown(Key.H)) ToggleFriendPanel();
        if (ZorInput.KeyDown(Key.L)) ToggleQuestLog();
        if (ZorInput.KeyDown(Key.C)) _chatPanel.OpenByKey(_chatLog, Key.C);
    }

    void AnswerInvitations()
    {
        if (!_notices.TakeAnswer(out var kind, out var accepted, out var from)) return;
        switch (kind)
        {
            case NoticeBoard.Action.DuelInvite: SendDuelIntent(accepted ? DuelAction.Accept : DuelAction.Decline, from); break;
            case NoticeBoard.Action.TradeInvite: SendTradeIntent(accepted ? TradeAction.Accept : TradeAction.Decline, from); break;
            case NoticeBoard.Action.GuildInvite:
                SendGuildIntent(accepted ? GuildAction.Accept : GuildAction.Decline);
                _social.ClearGuildInvite();
                break;
            case NoticeBoard.Action.GuildApplication:
                SendGuildIntent(accepted ? GuildAction.AcceptApplication : GuildAction.DeclineApplication, from);
                _social.ClearGuildApplication();
                break;
            case NoticeBoard.Action.PartyApplication:
                SendPartyIntent(accepted ? PartyAction.AcceptApplication : PartyAction.DeclineApplication, from);
                break;
            case NoticeBoard.Action.PartyInvite:
                SendPartyIntent(accepted ? PartyAction.Accept : PartyAction.Decline);
                _social.ClearPartyInvite();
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
            _notices.DropInvites(NoticeBoard.Action.PartyApplication, command.Target);
        else if (command is { HasGuild: true, GuildAction: GuildAction.AcceptApplication or GuildAction.DeclineApplication })
            _notices.DropInvites(NoticeBoard.Action.GuildApplication, command.Target);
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
        _playerInfo.Open(entityId, name);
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
        if (_guildPanel.Visible) _guildPanel.Close();
        else _guildPanel.Open(_social);
    }

    void ToggleFriendPanel()
    {
        if (_friendPanel.Visible) _friendPanel.Close();
        else _friendPanel.Open(_social);
    }

    void ToggleFollowLeader()
    {
        if (_followLeader)
        {
            StopFollowing();
            return;
        }

        (_followLeader, _followReplanAt, _followTraveling) = (true, 0, false);
        (_autoTravel, _pendingNpc) = (false, null);
    }

    void StopFollowing()
    {
        if (_followLeader && _followMoving) _moveTarget = null;
        (_followLeader, _followMoving, _followTraveling) = (false, false, false);
    }

    void TickTrade()
    {
        _trade.Bind(_bag, KnownDetails);
        if (_trade.TakeCancel()) SendTradeIntent(TradeAction.Cancel);
        if (_trade.TakeOffer(out var slots, out var quantities, out var gold)) SendTradeIntent(TradeAction.SetOffer, "", slots, gold, quantities);
        var action = _trade.TakeAction();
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
