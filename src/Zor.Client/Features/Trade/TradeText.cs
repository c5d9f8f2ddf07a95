/*
 * Turns trade outcomes into localized sentences and checks what the player puts into an offer.
 * Closed delegates to Rejected when a trade ended for a reason it has no sentence of its own for,
 * so a failure reads the same in both cases. The offer helpers hold no state: they take the
 * current slots or typed text and return a new value, with null or -1 meaning that the input can't
 * be used.
 */
namespace Zor.Client;

/// <summary>What the player reads about trades.</summary>
public static class TradeText
{
    /// <summary>
    /// Limits and levels are read from TradeRules and VipPerks while the sentence is built, so a
    /// changed rule shows up here without touching the text. A reason without an arm gets the
    /// general refusal at the end.
    /// </summary>
    public static string Rejected(TradeRejection reason, string? subject)
    {
        // Several sentences begin with the subject, so a missing name is replaced before the
        // switch to keep them whole.
        if (string.IsNullOrEmpty(subject)) subject = Loc.T("Người ấy");
        return reason switch
        {
            TradeRejection.TargetNotFound => subject + Loc.T(" không còn trong game."),
            TradeRejection.TargetIsSelf => Loc.T("Không tự giao dịch với mình được."),
            TradeRejection.TooFar => subject + Loc.T(" ở xa quá — lại gần hơn rồi mời lại."),
            TradeRejection.Busy => Loc.T("Bạn đang giao dịch với người khác rồi."),
            TradeRejection.TargetBusy => subject + Loc.T(" đang giao dịch với người khác."),
            TradeRejection.NoInvite => Loc.T("Lời mời giao dịch đã hết hạn."),
            TradeRejection.Declined => subject + Loc.T(" đã từ chối giao dịch."),
            TradeRejection.TooManyItems => Loc.T("Mỗi lần chỉ giao dịch tối đa ") + TradeRules.MaxItems + Loc.T(" món."),
            TradeRejection.TooMuchGold => Loc.T("Mỗi lần chỉ giao dịch tối đa ") + Money.Format(TradeRules.MaxGold) + Loc.T(" vàng."),
            TradeRejection.NotEnoughGold => Loc.T("Không đủ vàng."),
            TradeRejection.ItemBound => Loc.T("Món khoá thì không giao dịch được."),
            TradeRejection.ItemMissing => Loc.T("Món ấy không còn trong túi."),
            TradeRejection.Locked => Loc.T("Đã khoá thì không sửa được — mở khoá trước."),
            TradeRejection.NotLocked => Loc.T("Cả hai bên phải khoá rồi mới đồng ý được."),
            TradeRejection.BagFull => Loc.T("Túi không đủ chỗ nhận đồ."),
            TradeRejection.NotTrading => Loc.T("Không có giao dịch nào đang mở."),
            TradeRejection.TooFrequent => Loc.T("Mời chậm lại một chút rồi thử lại."),
            TradeRejection.Dead => Loc.T("Không giao dịch được khi đang nằm xuống."),
            TradeRejection.Blocked => Loc.T("Người này không nhận lời giao dịch của bạn."),
            TradeRejection.VipTooLow => Loc.T("Cần VIP ") + VipPerks.TradeLevel + Loc.T(" mới giao dịch được."),
            TradeRejection.TargetVipTooLow => subject + Loc.T(" chưa đủ VIP ") + VipPerks.TradeLevel + Loc.T(" để giao dịch."),
            TradeRejection.OtherFaction => Loc.T("Không thể giao dịch với người khác phe."),
            TradeRejection.BagLocked => Loc.T("Rương đang khoá — nhập mật khẩu rương để giao dịch."),
            _ => Loc.T("Không giao dịch được."),
        };
    }

    public static string Closed(TradeCloseReason reason, TradeRejection detail, string? partner)
    {
        // The replacement name also reaches Rejected below, whose own fallback therefore doesn't
        // apply to calls from here.
        if (string.IsNullOrEmpty(partner)) partner = Loc.T("người kia");
        // Only the last arm uses detail; for the three named reasons its value is ignored.
        return reason switch
        {
            TradeCloseReason.Completed => Loc.T("Giao dịch với ") + partner + Loc.T(" thành công."),
            TradeCloseReason.Cancelled => Loc.T("Giao dịch với ") + partner + Loc.T(" đã huỷ."),
            TradeCloseReason.PartnerGone => Loc.T("Giao dịch huỷ: một bên đã rời đi."),
            _ => Loc.T("Giao dịch hỏng: ") + Rejected(detail, partner),
        };
    }

    /// <summary>False for what can't be offered. Only the server knows which items are bound.</summary>
    public static bool LooksTradeable(SlotView slot) => !slot.IsEmpty && slot.Kind switch
    {
        ItemKind.Goods => TradeRules.Tradeable(ItemStatsText.Goods(slot.Id)),
        ItemKind.Weapon => TradeRules.Tradeable(ItemStatsText.Weapon(slot.Id), false),
        _ => TradeRules.TradeableArmor(false),
    };

    /// <summary>The offer with the slot added or taken out; none when it is full.</summary>
    public static byte[]? Toggle(IReadOnlyCollection<byte> offered, byte slot) =>
        offered.Contains(slot) ? [.. offered.Where(other => other != slot)] : offered.Count < TradeRules.MaxItems ? [.. offered, slot] : null;

    /// <summary>The gold typed, at most what can be traded; -1 when it is no amount.</summary>
    public static long ParseGold(string? text)
    {
        // "1.500" gives 1, 15, 150, 1500, with the dot skipped. Null, empty text or separators
        // alone give 0, not -1.
        var gold = 0L;
        foreach (var character in text ?? "")
        {
            // Separators are dropped wherever they stand and never mark a fraction: "1.5" is read
            // as 15.
            if (character is ' ' or ',' or '.') continue;
            if (!char.IsAsciiDigit(character)) return -1;
            // The cap is applied after each digit, not once at the end, so gold is at most MaxGold
            // before the next multiplication however many digits are typed.
            gold = Math.Min(gold * 10 + (character - '0'), TradeRules.MaxGold);
        }

        return gold;
    }
}
