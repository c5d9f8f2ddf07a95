/*
 * Turns a payment into rewards by comparing it with the week's sum and the run of days kept in the
 * purse. Count changes that record as it goes, so calling it twice for one payment counts the
 * money twice. Both events run from Monday for seven days, which lets one record serve both.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>What the weeks of a top-up event add to paid orders: a gift at each sum reached, and one for every day in a row.</summary>
static class TopUpEvents
{
    const int DailyVnd = 10_000;

    public static readonly WeeklyEvent Gift =
        new(3, LiveEventType.TopUpGift, "Tuần lễ tri ân", DayOfWeek.Monday, Days: 7);

    public static readonly WeeklyEvent Streak =
        new(4, LiveEventType.TopUpStreak, "Nạp mỗi ngày, quà mỗi ngày", DayOfWeek.Monday, Days: 7);

    public static readonly TopUpGiftDetailPacket GiftDetail = new()
    {
        Id = Gift.Id,
        Milestones =
        [
            new() { AmountVnd = 50_000, Gold = 10_000, Gems = 20 },
            new() { AmountVnd = 200_000, Gold = 50_000, Gems = 100 },
            new() { AmountVnd = 500_000, Gold = 150_000, Gems = 300 },
        ],
    };

    /// <summary>
    /// Rewards grow evenly: day 3 gives 6,000 gold and 15 gems.
    /// </summary>
    public static readonly TopUpStreakDetailPacket StreakDetail = new()
    {
        Id = Streak.Id,
        DailyVnd = DailyVnd,
        Days = [.. Enumerable.Range(1, TopUpStreakDetailPacket.MaxDays).Select(day => new TopUpStreakReward { Gold = day * 2_000, Gems = day * 5 })],
    };

    /// <summary>Counts a payment and gives the rewards that it earns, as mails.</summary>
    public static List<(string Title, string Body, long Gold, int Gems)> Count(Purse purse, long amountVnd, DateTime now)
    {
        var week = DailyCounts.NumberOf(Gift.Window(now).Start);
        var sum = purse.PaidThisWeek;
        // A new week starts with a fresh record, so the sum and the run of days both begin again.
        if (sum.Week != week) purse.PaidThisWeek = sum = new WeeklyPayments { Week = week };

        var rewards = new List<(string, string, long, int)>();
        // Compares with the sum before this payment, so each milestone pays once a week: 200,000
        // on top of 40,000 earns the first two.
        foreach (var gift in GiftDetail.Milestones)
            if (gift.AmountVnd > sum.Vnd && gift.AmountVnd <= sum.Vnd + amountVnd)
                rewards.Add((Gift.Title, $"Đã nạp đủ {gift.AmountVnd:N0} đ trong tuần.", gift.Gold, gift.Gems));
        sum.Vnd += amountVnd;

        var today = DailyCounts.NumberOf(now);
        // One payment must reach the daily minimum by itself; smaller ones don't add up.
        if (amountVnd >= DailyVnd && sum.LastDay != today)
        {
            sum.Days = sum.LastDay == DailyCounts.NumberOf(now.AddDays(-1)) ? sum.Days + 1 : 1;
            sum.LastDay = today;
            // Days is at least 1 here, and a run longer than the table keeps earning its last
            // reward.
            var reward = StreakDetail.Days[Math.Min(sum.Days, StreakDetail.Days.Length) - 1];
            rewards.Add((Streak.Title, $"Ngày thứ {sum.Days}.", reward.Gold, reward.Gems));
        }

        return rewards;
    }
}

/// <summary>What an account has paid in one week.</summary>
sealed class WeeklyPayments
{
    public int Week { get; init; }
    public long Vnd { get; set; }
    public int Days { get; set; }
    public int LastDay { get; set; }
}
