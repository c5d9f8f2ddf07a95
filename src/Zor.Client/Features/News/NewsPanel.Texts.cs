/*
 * Builds the text lines that describe one live event. LinesOf starts from three general lines
 * (title, effect, status) and, when the book set by Bind holds a detail for the event, lets one of
 * the Add methods append to the same list in place. Times arrive as Unix seconds; Clock clamps
 * them to the range from 0 to LastSecond, because FromUnixTimeSeconds throws beyond what the
 * calendar can hold. Effect divides the experience percentage by 100, so 150 reads as x1.5.
 */
using System.Globalization;

namespace Zor.Client;

public sealed partial class NewsPanel
{
    /// <summary>What the event does, in a line.</summary>
    public static string Effect(LiveEventInfo live) => live.Type switch
    {
        LiveEventType.ExperienceRate =>
            "x" + (live.MultiplierPercent / 100m).ToString("0.##", CultureInfo.InvariantCulture) + Loc.T(" kinh nghiệm khi hạ quái"),
        LiveEventType.CollectExchange => Loc.T("Hạ quái nhặt nguyên liệu, tới NPC sự kiện chế hộp quà, đua top theo số hộp"),
        // For races the number is that of the winners.
        LiveEventType.LevelRace =>
            Loc.T("Đua top cấp: ") + live.MultiplierPercent + Loc.T(" người cấp cao nhất lúc kết thúc nhận quà theo mốc cấp qua Thư"),
        LiveEventType.PowerRace => Loc.T("Đua top lực chiến: ") + live.MultiplierPercent + Loc.T(" hạng đầu lúc kết thúc nhận thưởng qua Thư"),
        LiveEventType.TopUpGift => Loc.T("Tích luỹ nạp: nạp đủ mốc nhận quà qua Thư"),
        LiveEventType.TopUpStreak => Loc.T("Nạp liên tiếp: mỗi ngày nạp đủ mức nhận quà ngày đó qua Thư"),
        _ => Loc.T("Sự kiện đặc biệt"),
    };

    /// <summary>The calendar has no later one.</summary>
    static readonly long LastSecond = DateTimeOffset.MaxValue.ToUnixTimeSeconds();

    /// <summary>In the player's own time.</summary>
    public static string Clock(long unix) =>
        DateTimeOffset.FromUnixTimeSeconds(Math.Clamp(unix, 0, LastSecond)).ToLocalTime().ToString("HH:mm dd/MM", CultureInfo.InvariantCulture);

    /// <summary>
    /// The countdown aims at the start while now lies before it and at the end from the starting
    /// second on. With a start of 1000, now 940 gives a span of 60, while now 1000 already counts
    /// towards the end.
    /// </summary>
    static string Status(LiveEventInfo live, long now) =>
        (now < live.StartsAtUnix
            ? Loc.T("Sắp tới · bắt đầu sau ") + EventPanel.Span(live.StartsAtUnix - now)
            : Loc.T("Đang diễn ra · còn ") + EventPanel.Span(live.EndsAtUnix - now))
        + " · " + Clock(live.StartsAtUnix) + " → " + Clock(live.EndsAtUnix);

    /// <summary>All about an event: its title, what it does, its time, and its details where they are known.</summary>
    List<string> LinesOf(LiveEventInfo live, long now)
    {
        // The order matters: the effect must stay at index 1, where the notice may replace it
        // below.
        var lines = new List<string> { live.Title, Effect(live), Status(live, now) };
        // Before Bind, or while the book has no detail for this id, the three general lines are
        // the whole answer.
        if (_book == null || !_book.TryGetDetail(live.Id, out var detail)) return lines;
        var isStreak = _book.TryGetStreak(live.Id, out var streak);
        var isGift = _book.TryGetGift(live.Id, out var gift);
        var isRace = live.Type is LiveEventType.LevelRace or LiveEventType.PowerRace;
        // An event that is no streak, gift, race or exchange keeps its general effect line, even
        // if its detail carries a notice.
        if (!isStreak && !isGift && !isRace && live.Type != LiveEventType.CollectExchange) return lines;
        if (detail.Notice.Length > 0) lines[1] = detail.Notice;
        // A streak or gift is recognised by its entry in the book, a race by its type. The entries
        // are tested first, so they win over the type, and the exchange is what remains.
        if (isStreak) AddStreakLines(streak, lines);
        else if (isGift) AddGiftLines(gift, lines);
        else if (isRace) AddRaceLines(detail, lines);
        else AddCollectLines(detail, lines);
        return lines;
    }

    void AddCollectLines(EventDetailPacket detail, List<string> lines)
    {
        if (EventBook.LevelLine(detail) is { Length: > 0 } levels) lines.Add(levels);
        // The recipe needs both a cost and the name lookup from Bind. Two costs read as "box = 5 A
        // + 2 B".
        if (detail.Cost.Length > 0 && _itemName is { } name)
            lines.Add(Loc.T("Một ") + name(ItemKind.Goods, detail.BoxGoodsId) + " = "
                + string.Join(" + ", detail.Cost.Select(cost => cost.Count + " " + name(ItemKind.Goods, cost.GoodsId))));
        // An NPC without a label is listed by its bare key.
        if (detail.NpcKeys.Length > 0) lines.Add(Loc.T("Chế hộp tại: ") + string.Join(" · ", detail.NpcKeys.Select(key => _npcLabel?.Invoke(key) ?? key)));
        AddTiers(detail, lines);
        lines.Add(Loc.T("Hết giờ: không chế được nữa, nguyên liệu biến mất; hộp đã chế giữ lại. Thưởng hạng gửi qua Thư."));
    }

    void AddRaceLines(EventDetailPacket detail, List<string> lines)
    {
        // Without tiers the heading and the closing note would frame nothing, so all of it is left
        // out.
        if (detail.Tiers.Length == 0) return;
        lines.Add(Loc.T("Phần thưởng (mỗi tài khoản một suất):"));
        AddTiers(detail, lines);
        lines.Add(Loc.T(
            "Trang bị đang hiện theo cấp hiện tại của bạn; lúc chốt phát theo cấp của bạn khi ấy. Thưởng gửi qua Thư sau khi sự kiện kết thúc."));
    }

    void AddTiers(EventDetailPacket detail, List<string> lines) => lines.AddRange(detail.Tiers.Select(tier => EventBook.TierLine(tier, _itemName)));

    void AddGiftLines(TopUpGiftDetailPacket gift, List<string> lines)
    {
        if (gift.Milestones.Length == 0) return;
        lines.Add(Loc.T("Quà theo mốc nạp (mốc cao nhận cả quà các mốc thấp hơn):"));
        lines.AddRange(gift.Milestones.Select(milestone => EventBook.GiftLine(milestone, _itemName)));
        lines.Add(Loc.T("Tính tổng tiền nạp của nhân vật trong giờ sự kiện. Quà gửi qua Thư ngay khi nạp đủ mốc; mỗi mốc nhận một lần."));
    }

    void AddStreakLines(TopUpStreakDetailPacket streak, List<string> lines)
    {
        if (streak.Days.Length == 0) return;
        lines.Add(Loc.T("Mỗi ngày nạp đủ ") + EventBook.Number(streak.DailyVnd) + Loc.T(" đ nhận quà ngày đó qua Thư:"));
        // The index counts from 0 and the days from 1, so the first reward is labelled day 1.
        lines.AddRange(streak.Days.Select((reward, i) => EventBook.StreakLine(i + 1, reward, _itemName)));
        lines.Add(Loc.T(
            "Phải nạp liền mỗi ngày; bỏ trống một ngày thì tính lại từ ngày 1. Nhiều lần nạp trong ngày được cộng dồn. Đổi ngày lúc 0h."));
    }
}
