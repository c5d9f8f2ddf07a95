/*
 * Turns clicks on the party HUD and on the menu of a party mate into party requests, and takes
 * incoming party packets into the character's social state and notice board. TickPartyHud polls
 * the HUD first and the menu after it; a party choice goes out through SendPartyIntent. In the
 * other direction ReadParty fills the member list, while the invite and application methods raise
 * notices or withdraw them. The two directions meet in LastPartyAction, which is set on sending
 * and read when a refusal has to be worded.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly SocialPanel PartyPanel = new();
        public readonly PartyHud PartyHud = new();
        /// <summary>A refusal is worded by what was asked for.</summary>
        public PartyAction LastPartyAction;
    }

    /// <summary>
    /// The values serve as menu item ids: ListMateChoices writes them into the items and
    /// TickPartyHud casts the id it takes back to this type.
    /// </summary>
    enum MateChoice { Inspect = 10, Whisper = 11, MakeLeader = 12, Kick = 13 }

    void TickPartyHud()
    {
        var partyHud = _connection.PartyHud;
        if (partyHud.TakeHeaderPressed()) _connection.PartyPanel.OpenParty();
        if (partyHud.TakeFollowPressed()) ToggleFollowLeader();
        if (partyHud.TakePressed(out var mate, out _, out var row)) OpenMateMenu(mate, row);

        var menu = _connection.PartyMenu;
        // The mate may leave the party while the menu is open; it is closed then, so that no
        // choice can be made about someone who is gone.
        if (menu.Visible && !_character.Social.IsPartyMate(menu.Context)) menu.Close();
        else if (menu.Visible)
        {
            // Listed again on each tick while the menu is open, so that the leader's entries come
            // or go if the player's rank changes meanwhile.
            ListMateChoices();
            menu.Fill(MenuBuffer);
        }

        var choice = (MateChoice)menu.TakeChoice(out var name);
        // An empty name means that nothing was chosen; the cast value above has no meaning then.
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
        // Must come before Open, which is handed MenuBuffer and would otherwise get whatever was
        // listed last.
        ListMateChoices();
        _connection.SelfMenu.Close();
        _connection.PartyMenu.Open(new Vector2(row.Right + 4, row.Y), name, name, MenuBuffer);
    }

    void ListMateChoices()
    {
        MenuBuffer.Clear();
        MenuBuffer.Add(new MenuItem((int)MateChoice.Inspect, Loc.T("Xem thông tin")));
        MenuBuffer.Add(new MenuItem((int)MateChoice.Whisper, Loc.T("Nhắn riêng")));
        if (MyPartyRank() == PartyRank.Leader)
        {
            MenuBuffer.Add(new MenuItem((int)MateChoice.MakeLeader, Loc.T("Đổi trưởng nhóm")));
            MenuBuffer.Add(new MenuItem((int)MateChoice.Kick, Loc.T("Đuổi khỏi đội")));
        }
    }

    /// <summary>
    /// Finds the player's own entry by character name. Without one, as when there is no party, the
    /// answer is Member, which keeps the leader's entries out of the menu.
    /// </summary>
    PartyRank MyPartyRank()
    {
        foreach (var member in _character.Social.Party)
            if (member.Name == MyCharacterName) return member.Rank;
        return PartyRank.Member;
    }

    void InviteToParty(string name)
    {
        SendPartyIntent(PartyAction.Together, name);
        // Says only that the request went out; a refusal arrives separately through
        // ApplyPartyRejected.
        ShowNotice(Loc.T("Đã ngỏ lời đi chung đội với ") + name + Loc.T("."));
    }

    void ReadParty(ref PacketReader reader)
    {
        // The header tells how many member records follow. Header and members move the same reader
        // forward, so they have to be read in this order and exactly that many times.
        var party = PartyStatePacket.ReadHeader(ref reader);
        _character.Social.BeginParty(party.PartyId);
        for (var i = 0; i < party.MemberCount; i++)
        {
            var mate = PartyStatePacket.ReadMember(ref reader);
            _character.Social.AddPartyMember(new PartyMemberView(
                mate.EntityId, mate.Name, mate.Rank, mate.Level, mate.Hp, mate.MaxHp, mate.Mp, mate.MaxMp, mate.SameZone, mate.MapKey, mate.ZoneIndex));
        }

        // In company, open invites have lost their point; without a party, applications have. A
        // party of exactly one drops neither: someone alone in his party can still accept an
        // invite and can still be applied to.
        if (!_character.Notices.Any) return;
        if (party.MemberCount > 1) _character.Notices.DropInvites(NoticeBoard.Action.PartyInvite);
        else if (party.MemberCount == 0) _character.Notices.DropInvites(NoticeBoard.Action.PartyApplication);
    }

    /// <summary>
    /// With AutoPartyOn off the invite becomes a notice to answer. With it on, a player who has no
    /// company accepts at once, and one who already has company gets neither a notice nor a reply.
    /// </summary>
    void ApplyPartyInvite(string from)
    {
        if (!AutoPartyOn)
        {
            _character.Notices.Add(Loc.T("Lời mời vào tổ đội"), from + Loc.T(" rủ bạn lập tổ đội."), NoticeBoard.Action.PartyInvite, from);
        }
        else if (_character.Social.Party.Count <= 1) // Who has only invited others is alone in his party.
        {
            SendPartyIntent(PartyAction.Accept, from);
            ShowNotice(Loc.T("Tự nhận lời mời tổ đội của ") + from + Loc.T("."));
        }
    }

    void ApplyPartyRejected(PartyRejection reason) =>
        ShowNotice(SocialText.Describe(reason, _connection.LastPartyAction, _character.Social.Party.Count > 0));

    void ReadPartyApplications(ref PacketReader reader)
    {
        var count = PartyApplicationsPacket.ReadHeader(ref reader).Count;
        var applicants = ReadRows(_applicantPage, count, ref reader, ReadApplicant);
        // Compares with the applicants known so far, so it has to run before SetPartyApplicants;
        // after it each name would be known and nobody would be announced.
        foreach (var applicant in applicants)
            if (!_character.Social.IsPartyApplicant(applicant.Name)) AnnouncePartyApplicant(applicant);
        _character.Social.SetPartyApplicants(applicants);
        // Withdraws notices by asking the list that was just set, hence after SetPartyApplicants.
        _character.Notices.KeepInvites(NoticeBoard.Action.PartyApplication, _character.Social.IsPartyApplicant);
    }

    /// <summary>A leader who is alone has no other way to learn of it: the party isn't shown then.</summary>
    void AnnouncePartyApplicant(ApplicantView applicant)
    {
        var body = applicant.Name + Loc.T(" (cấp ") + applicant.Level + Loc.T(") xin vào tổ đội");
        _character.Notices.Add(Loc.T("Đơn xin vào tổ đội"), body + Loc.T("."), NoticeBoard.Action.PartyApplication, applicant.Name);
        ShowNotice(body);
    }

    void SendPartyIntent(PartyAction action, string? target = "")
    {
        // The action is remembered only while the player has an entity, but the packet is sent in
        // either case. A null target goes out as an empty one.
        if (MyEntityId != 0) _connection.LastPartyAction = action;
        Send(new PartyIntentPacket { Action = action, Target = target ?? "" });
    }
}
