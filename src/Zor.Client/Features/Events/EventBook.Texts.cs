/*
 * Builds the event texts from packet values alone, in static methods that keep no state. The lines
 * for rank tiers, top-up gifts and streak days all end in TierReward, so rewards read the same
 * everywhere. Item names come from a lookup that the caller hands in. Limits and rewards that are
 * zero are left out of the text.
 */
using System.Globalization;

namespace Zor.Client;

/// <summary>The texts of events, which the event's window, the news and the notices share.</summary>
public sealed partial class EventBook
{
    /// <summary>
    /// Based on the invariant format, so the device's culture has no say: 1234567 becomes "1 234
    /// 567".
    /// </summary>
    static readonly NumberFormatInfo Spaced = new() { NumberGroupSeparator = " " };

    /// <summary>Digits in groups of three.</summary>
    public static string Number(long value) => value.ToString("#,0", Spaced);

    /// <summary>
    /// None gives an empty text, and a reason not listed here falls through to the general refusal.
    /// </summary>
    public static string Describe(EventRejection reason) => reason switch
    {
        EventRejection.None => "",
        EventRejection.NotRunning => Loc.T("Sự kiện đã kết thúc hoặc chưa bắt đầu."),
        EventRejection.NotNearNpc => Loc.T("Hãy đứng gần NPC sự kiện."),
        EventRejection.NotEnoughMaterials => Loc.T("Chưa đủ nguyên liệu."),
        EventRejection.NotEnoughGems => Loc.T("Không đủ ngọc."),
        EventRejection.BagFull => Loc.T("Túi đầy — dọn túi rồi thử lại."),
        EventRejection.BadAmount => Loc.T("Số lượng không hợp lệ."),
        EventRejection.Dead => Loc.T("Không làm được khi đã gục."),
        EventRejection.NotSold => Loc.T("Món này không bán trong sự kiện."),
        EventRejection.Busy => Loc.T("Đang giao dịch — xong rồi quay lại."),
        _ => Loc.T("Không thực hiện được."),
    };

    /// <summary>Whom the event is for and which monsters count; empty when all do.</summary>
    public static string LevelLine(EventDetailPacket detail)
    {
        // Zero means no limit, so that part is left out. With only MinLevel 20 set, the line is
        // "Nhân vật cấp 20+".
        var parts = new List<string>();
        if (detail.MinLevel != 0) parts.Add(Loc.T("Nhân vật cấp ") + detail.MinLevel + "+");
        if (detail.MonsterMinLevel != 0) parts.Add(Loc.T("quái từ cấp ") + detail.MonsterMinLevel);
        if (detail.LevelWindow != 0) parts.Add(Loc.T("quái không thấp hơn bạn quá ") + detail.LevelWindow + Loc.T(" cấp"));
        return string.Join(" · ", parts);
    }

    /// <summary>
    /// Items come first, then gems, then gold; with none of them the text is empty. A null list
    /// counts as no items, and without a lookup each item gets a general name. Two of an item X, 50
    /// gems and 1000 gold give "2 X + 50 ngọc + 1 000 vàng".
    /// </summary>
    public static string TierReward(long gold, int gems, EventRewardItem[]? items, Func<ItemKind, ushort, string>? itemName)
    {
        var parts = new List<string>();
        foreach (var item in items ?? [])
        {
            var name = itemName?.Invoke(item.Kind, item.ItemId) ?? Loc.T("Vật phẩm");
            parts.Add(item.Count > 1 ? item.Count + " " + name : name);
        }

        if (gems > 0) parts.Add(Number(gems) + Loc.T(" ngọc"));
        if (gold > 0) parts.Add(Number(gold) + Loc.T(" vàng"));
        return string.Join(" + ", parts);
    }

    /// <summary>
    /// A To of 0 leaves the range open. 1 to 1 gives "hạng 1", 4 to 10 gives "hạng 4–10", and 11 to
    /// 0 gives "hạng 11 trở đi".
    /// </summary>
    public static string TierName(EventRankTier tier) => Loc.T("hạng ") + tier.From
        + (tier.To == 0 ? Loc.T(" trở đi") : tier.To == tier.From ? "" : "–" + tier.To);

    /// <summary>A range of ranks and what it brings.</summary>
    public static string TierLine(EventRankTier tier, Func<ItemKind, ushort, string>? itemName)
    {
        var name = TierName(tier);
        // Taking the first letter needs a name that is not empty, which TierName ensures with its
        // leading word.
        return char.ToUpperInvariant(name[0]) + name[1..]
            + (tier.MinBoxes != 0 ? Loc.T(" (từ ") + tier.MinBoxes + Loc.T(" hộp)") : "")
            + ": " + TierReward(tier.Gold, tier.Gems, tier.Items, itemName);
    }

    public static string GiftLine(TopUpGiftMilestone gift, Func<ItemKind, ushort, string>? itemName) =>
        Loc.T("Nạp đủ ") + Number(gift.AmountVnd) + Loc.T(" đ: ") + TierReward(gift.Gold, gift.Gems, gift.Items, itemName);

    public static string StreakLine(int day, TopUpStreakReward reward, Func<ItemKind, ushort, string>? itemName) =>
        Loc.T("Ngày ") + day + ": " + TierReward(reward.Gold, reward.Gems, reward.Items, itemName);
}
