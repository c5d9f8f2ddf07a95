/*
 * Turns the player's answers on the notice board into intents for the server, and server notices
 * about guild and party into entries on that board. An entry's kind decides which pair of accept
 * and decline actions is used, and the name stored with it tells whom the answer concerns.
 */
namespace Zor.Client;

/// <summary>The notices that wait for the player.</summary>
public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly NoticeBoard Notices = new();
    }

    /// <summary>
    /// Ended entries are dropped before an answer is looked for. One call handles at most one
    /// answer.
    /// </summary>
    void AnswerInvitations()
    {
        _character.Notices.DropEnded();
        if (!_character.Notices.TakeAnswer(out var kind, out var accepted, out var from)) return;
        switch (kind)
        {
            case NoticeBoard.Action.DuelInvite: SendDuelIntent(accepted ? DuelAction.Accept : DuelAction.Decline, from); break;
            case NoticeBoard.Action.TradeInvite: SendTradeIntent(accepted ? TradeAction.Accept : TradeAction.Decline, from); break;
            case NoticeBoard.Action.GuildInvite:
                SendGuildIntent(accepted ? GuildAction.Accept : GuildAction.Decline, from);
                break;
            // Here the name is the applicant's, and in the invite cases the inviter's; that is why
            // applications have actions of their own.
            case NoticeBoard.Action.GuildApplication:
                SendGuildIntent(accepted ? GuildAction.AcceptApplication : GuildAction.DeclineApplication, from);
                break;
            case NoticeBoard.Action.PartyApplication:
                SendPartyIntent(accepted ? PartyAction.AcceptApplication : PartyAction.DeclineApplication, from);
                break;
            case NoticeBoard.Action.PartyInvite:
                SendPartyIntent(accepted ? PartyAction.Accept : PartyAction.Decline, from);
                break;
        }
    }

    /// <summary>
    /// Subject depends on the kind: a guild's name, or minutes as text, where "15" gives 15 and
    /// text that is no number gives 0. Kinds without a case give an empty body and add nothing.
    /// </summary>
    void AddNotice(NoticePacket notice)
    {
        var body = notice.Kind switch
        {
            NoticeKind.KickedFromGuild or NoticeKind.GuildDisbanded => Loc.T("Bạn đã rời khỏi bang ") + notice.Subject + Loc.T("."),
            NoticeKind.KickedFromParty or NoticeKind.PartyDisbanded => Loc.T("Bạn đã rời khỏi tổ đội."),
            NoticeKind.GuildEventLocked => SocialText.EventLocked(int.TryParse(notice.Subject, out var minutes) ? minutes : 0) + Loc.T("."),
            _ => "",
        };
        if (body.Length > 0) _character.Notices.Add(Loc.T("Thông báo"), body);
    }
}
