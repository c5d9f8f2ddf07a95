/*
 * Runs the popup menus on another player and on the own plate by polling them. Each tick method
 * first brings an open menu up to date or closes it, then takes the pending choice and turns it
 * into an intent for the server, a whisper, a window or the way back to the login. The self menu
 * is filled through ListSelfChoices, both when it opens and while it stays visible. Its rows go
 * through the shared MenuBuffer, which holds good only until the next menu is filled.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly PlayerMenu PlayerMenu = new();
        public readonly ContextMenu SelfMenu = new(Loc.T("menu bản thân"));
        public readonly ContextMenu PartyMenu = new(Loc.T("menu tổ đội"));
    }

    /// <summary>
    /// The numbers go out as plain ints in MenuItem and come back from TakeChoice through a cast,
    /// so each must stay unique. A number that isn't listed here matches no case in TickSelfMenu
    /// and does nothing.
    /// </summary>
    enum SelfChoice { Inspect = 2, LeaveParty = 4, LogOut = 5, Giftcode = 6, Settings = 7 }

    /// <summary>Filled anew by whoever opens a menu.</summary>
    static readonly List<MenuItem> MenuBuffer = [];

    /// <summary>
    /// An open menu stays only while its entity is still the target, still in the world and still
    /// bears the name the menu was opened for; otherwise it closes.
    /// </summary>
    void TickPlayerMenu()
    {
        var playerMenu = _connection.PlayerMenu;
        if (playerMenu.Visible)
        {
            // A menu for somebody of another name would speak to nobody.
            if (playerMenu.EntityId == TargetId && _world?.Get(TargetId) is { } view && view.Name == playerMenu.PlayerName) playerMenu.Keep(StandingWith(view, view.Name));
            else playerMenu.Close();
        }

        // Asked even when the menu isn't visible or was closed just above. Each case below
        // addresses the other player by name, so an empty name ends it here.
        var action = playerMenu.TakeAction(out var name);
        if (action == PlayerAction.None || name.Length == 0) return;
        switch (action)
        {
            case PlayerAction.Whisper: _character.Chat.Panel.BeginWhisper(_character.Chat.Log, name); break;
            case PlayerAction.InviteParty:
                // The notice confirms only that the invitation went out, not that the other player
                // agreed; the same holds for duel, trade and application.
                SendPartyIntent(PartyAction.Invite, name);
                ShowNotice(Loc.T("Đã gửi lời mời tổ đội tới ") + name + Loc.T("."));
                break;
            case PlayerAction.InviteGuild: SendGuildIntent(GuildAction.Invite, name); break;
            case PlayerAction.Duel:
                SendDuelIntent(DuelAction.Invite, name);
                ShowNotice(Loc.T("Đã gửi lời khiêu chiến tới ") + name + Loc.T("."));
                break;
            case PlayerAction.Trade:
                SendTradeIntent(TradeAction.Invite, name);
                ShowNotice(Loc.T("Đã gửi lời mời giao dịch tới ") + name + Loc.T("."));
                break;
            case PlayerAction.Befriend: Befriend(name); break;
            case PlayerAction.Inspect: InspectByName(name); break;
            case PlayerAction.ApplyParty:
                SendPartyIntent(PartyAction.Apply, name);
                ShowNotice(Loc.T("Đã gửi lời xin vào đội của ") + name + Loc.T("."));
                break;
            case PlayerAction.PartyTogether: InviteToParty(name); break;
            case PlayerAction.Block: SendFriendIntent(FriendAction.Block, name); break;
            case PlayerAction.Unblock: SendFriendIntent(FriendAction.Unblock, name); break;
        }
    }

    /// <summary>The menu under the own player's plate.</summary>
    void OpenSelfMenu(EntityView me, Rect anchor)
    {
        // The buffer must be filled before Open gets it, and the party menu closes first so that
        // the two don't stand open together.
        ListSelfChoices();
        _connection.PartyMenu.Close();
        _connection.SelfMenu.Open(new Vector2(anchor.X + 6, anchor.Bottom + 4), me.Name, me.Name, MenuBuffer);
    }

    void ListSelfChoices()
    {
        // TickSelfMenu lists again while the menu is visible, so without this the rows would pile
        // up. The result is five rows in a party and four outside one.
        MenuBuffer.Clear();
        MenuBuffer.Add(new MenuItem((int)SelfChoice.Inspect, Loc.T("Xem thông tin")));
        if (_character.Social.InParty) MenuBuffer.Add(new MenuItem((int)SelfChoice.LeaveParty, Loc.T("Rời tổ đội")));
        MenuBuffer.Add(new MenuItem((int)SelfChoice.Giftcode, Loc.T("Nhập giftcode")));
        MenuBuffer.Add(new MenuItem((int)SelfChoice.Settings, Loc.T("Cài đặt")));
        MenuBuffer.Add(new MenuItem((int)SelfChoice.LogOut, Loc.T("Đăng xuất")));
    }

    void TickSelfMenu()
    {
        if (Me is not { } me) return;
        if (_connection.SelfMenu.Visible)
        {
            // Membership can change under an open menu; listing again makes the row for leaving
            // the party come and go with it.
            ListSelfChoices();
            _connection.SelfMenu.Fill(MenuBuffer);
        }

        switch ((SelfChoice)_connection.SelfMenu.TakeChoice(out _))
        {
            case SelfChoice.Inspect:
                _connection.PlayerInfo.Open(me.EntityId, me.Name);
                SendRequestPlayerInfo(me.EntityId);
                break;
            case SelfChoice.LeaveParty: SendPartyIntent(PartyAction.Leave); break;
            case SelfChoice.LogOut: ReturnToLogin(); break;
            case SelfChoice.Giftcode:
                // It asks, too, and would do so under the question before.
                CurrentPrompt()?.Close();
                _connection.Giftcode.Open();
                break;
            case SelfChoice.Settings: _character.Settings.Open(); break;
        }
    }
}
