/*
 * Turns a duel's refusal, outcome and remaining time into text for the player. Nothing is stored
 * here: the packet handlers pass the two sentences to ShowNotice, and the duel bar asks for the
 * clock text as it ticks. Only the fixed parts go through Loc.T, while names are joined in as they
 * come.
 */
namespace Zor.Client;

/// <summary>What the player reads about duels.</summary>
public static class DuelText
{
    public static string Rejected(DuelRejection reason, string? subject)
    {
        // Several sentences begin with the subject, so a missing name becomes a general word for
        // that person.
        if (string.IsNullOrEmpty(subject)) subject = Loc.T("Người ấy");
        // A reason without its own arm gets the general refusal at the end.
        return reason switch
        {
            DuelRejection.TargetNotFound => subject + Loc.T(" không còn trong game."),
            DuelRejection.TargetIsSelf => Loc.T("Không tự khiêu chiến với mình được."),
            DuelRejection.TooFar => subject + Loc.T(" ở xa quá — lại gần hơn rồi mời lại."),
            DuelRejection.AlreadyInDuel => Loc.T("Bạn đang khiêu chiến rồi."),
            DuelRejection.TargetBusy => subject + Loc.T(" đang khiêu chiến với người khác."),
            DuelRejection.NoInvite => Loc.T("Lời khiêu chiến đã hết hạn."),
            DuelRejection.Dead => Loc.T("Không khiêu chiến được khi đang nằm xuống."),
            DuelRejection.Declined => subject + Loc.T(" đã từ chối lời khiêu chiến."),
            DuelRejection.NotInDuel => Loc.T("Bạn không ở trong trận nào."),
            DuelRejection.TooFrequent => Loc.T("Mời chậm lại một chút rồi thử lại."),
            DuelRejection.InCombat => Loc.T("Đang giao chiến thì không khiêu chiến được — đợi hết trận đã."),
            DuelRejection.Blocked => Loc.T("Người này không nhận lời khiêu chiến của bạn."),
            DuelRejection.OtherFaction => Loc.T("Không thể khiêu chiến người khác phe."),
            _ => Loc.T("Không khiêu chiến được."),
        };
    }

    public static string Ended(DuelResult result, DuelEndReason reason, string? opponent)
    {
        if (string.IsNullOrEmpty(opponent)) opponent = Loc.T("đối thủ");
        // The order matters: both wildcard arms for Lost and Won come before TimeUp, so a duel
        // decided when time runs out still reads as a win or a loss, and only other results read
        // as a draw.
        return (result, reason) switch
        {
            (DuelResult.Lost, DuelEndReason.Left) => Loc.T("Bạn rời trận nên bị xử thua."),
            (DuelResult.Lost, DuelEndReason.Surrendered) => Loc.T("Bạn đã đầu hàng ") + opponent + Loc.T("."),
            (DuelResult.Lost, _) => Loc.T("Bạn đã thua ") + opponent + Loc.T("."),
            (DuelResult.Won, DuelEndReason.Left) => opponent + Loc.T(" đã rời trận. Bạn thắng!"),
            (DuelResult.Won, DuelEndReason.Surrendered) => opponent + Loc.T(" đầu hàng. Bạn thắng!"),
            (DuelResult.Won, _) => Loc.T("Bạn đã hạ ") + opponent + Loc.T(". Bạn thắng!"),
            (_, DuelEndReason.TimeUp) => Loc.T("Hết giờ — hoà với ") + opponent + Loc.T("."),
            _ => Loc.T("Trận với ") + opponent + Loc.T(" kết thúc hoà."),
        };
    }

    public static string Clock(double secondsLeft)
    {
        // Rounds up, so 59.2 seconds show as 1:00 and 0:00 appears only once no time is left;
        // negative time counts as zero.
        var seconds = (int)Math.Ceiling(Math.Max(0, secondsLeft));
        return $"{seconds / 60}:{seconds % 60:00}";
    }
}
