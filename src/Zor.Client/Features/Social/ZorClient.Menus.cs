namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly PlayerMenu PlayerMenu = new();
        public readonly ContextMenu SelfMenu = new(Loc.T("menu bản thân"));
        public readonly ContextMenu PartyMenu = new(Loc.T("menu tổ đội"));
    }

    /// <summary>Filled anew by whoever opens a menu.</summary>
    static readonly List<MenuItem> MenuBuffer = [];

    enum SelfChoice { Inspect = 2, LeaveParty = 4, LogOut = 5, Giftcode = 6, Settings = 7 }

    enum MateChoice { Inspect = 10, Whisper = 11, MakeLeader = 12, Kick = 13 }

    void TickPlayerMenu()
    {
        if (_connection.PlayerMenu.Visible && (_connection.PlayerMenu.EntityId != TargetId || _world?.Get(_connection.PlayerMenu.EntityId) == null)) _connection.PlayerMenu.Close();
        var action = _connection.PlayerMenu.TakeAction(out var name);
        if (action == PlayerAction.None || name.Length == 0) return;
        switch (action)
        {
            case PlayerAction.Whisper: _character.Chat.Panel.BeginWhisper(_character.Chat.Log, name); break;
            case PlayerAction.InviteParty:
                SendPartyIntent(PartyAction.Invite, name);
                ShowNotice(Loc.T("Đã gửi lời mời tổ đội tới ") + name + ".");
                break;
            case PlayerAction.InviteGuild: SendGuildIntent(GuildAction.Invite, name); break;
            case PlayerAction.Duel:
                SendDuelIntent(DuelAction.Invite, name);
                ShowNotice(Loc.T("Đã gửi lời khiêu chiến tới ") + name + ".");
                break;
            case PlayerAction.Trade:
                SendTradeIntent(TradeAction.Invite, name);
                ShowNotice(Loc.T("Đã gửi lời mời giao dịch tới ") + name + ".");
                break;
            case PlayerAction.Befriend: Befriend(name); break;
            case PlayerAction.Inspect: InspectByName(name); break;
            case PlayerAction.ApplyParty:
                SendPartyIntent(PartyAction.Apply, name);
                ShowNotice(Loc.T("Đã gửi lời xin vào đội của ") + name + ".");
                break;
            case PlayerAction.PartyTogether: InviteToParty(name); break;
            case PlayerAction.Block: SendFriendIntent(FriendAction.Block, name); break;
            case PlayerAction.Unblock: SendFriendIntent(FriendAction.Unblock, name); break;
        }
    }

    /// <summary>The menu under the own player's plate.</summary>
    void OpenSelfMenu(EntityView me, Rect anchor)
    {
        MenuBuffer.Clear();
        MenuBuffer.Add(new MenuItem((int)SelfChoice.Inspect, Loc.T("Xem thông tin")));
        if (_connection.Social.InParty) MenuBuffer.Add(new MenuItem((int)SelfChoice.LeaveParty, Loc.T("Rời tổ đội")));
        MenuBuffer.Add(new MenuItem((int)SelfChoice.Giftcode, Loc.T("Nhập giftcode")));
        MenuBuffer.Add(new MenuItem((int)SelfChoice.Settings, Loc.T("Cài đặt")));
        MenuBuffer.Add(new MenuItem((int)SelfChoice.LogOut, Loc.T("Đăng xuất")));
        _connection.PartyMenu.Close();
        _connection.SelfMenu.Open(new Vector2(anchor.X + 6, anchor.Bottom + 4), me.Name, me.Name, MenuBuffer);
    }

    void TickSelfMenu()
    {
        if (Me is not { } me) return;
        switch ((SelfChoice)_connection.SelfMenu.TakeChoice(out _))
        {
            case SelfChoice.Inspect:
                _connection.PlayerInfo.Open(me.EntityId, me.Name);
                SendRequestPlayerInfo(me.EntityId);
                break;
            case SelfChoice.LeaveParty: SendPartyIntent(PartyAction.Leave); break;
            case SelfChoice.LogOut: ReturnToLogin(); break;
            case SelfChoice.Giftcode: _connection.Giftcode.Open(); break;
            case SelfChoice.Settings: _character.Settings.Open(); break;
        }
    }

    void TickPartyHud()
    {
        if (_connection.PartyHud.TakeHeaderPressed()) _connection.PartyPanel.OpenParty();
        if (_connection.PartyHud.TakeFollowPressed()) ToggleFollowLeader();
        if (_connection.PartyHud.TakePressed(out var mate, out _, out var row)) OpenMateMenu(mate, row);

        var choice = (MateChoice)_connection.PartyMenu.TakeChoice(out var name);
        if (name.Length == 0) return;
        switch (choice)
        {
            case MateChoice.Inspect:
                _connection.PlayerInfo.Open(0, name);
                SendRequestPlayerInfoByName(name);
                break;
            case MateChoice.Whisper: _character.Chat.Panel.BeginWhisper(_character.Chat.Log, name); break;
            case MateChoice.MakeLeader: SendPartyIntent(PartyAction.SetLeader, name); break;
            case MateChoice.Kick: SendPartyIntent(PartyAction.Kick, name); break;
        }
    }

    void OpenMateMenu(string name, Rect row)
    {
        MenuBuffer.Clear();
        MenuBuffer.Add(new MenuItem((int)MateChoice.Inspect, Loc.T("Xem thông tin")));
        MenuBuffer.Add(new MenuItem((int)MateChoice.Whisper, Loc.T("Nhắn riêng")));
        if (MyPartyRank() == PartyRank.Leader)
        {
            MenuBuffer.Add(new MenuItem((int)MateChoice.MakeLeader, Loc.T("Đổi trưởng nhóm")));
            MenuBuffer.Add(new MenuItem((int)MateChoice.Kick, Loc.T("Đuổi khỏi đội")));
        }

        _connection.SelfMenu.Close();
        _connection.PartyMenu.Open(new Vector2(row.Right + 4, row.Y), name, name, MenuBuffer);
    }
}
