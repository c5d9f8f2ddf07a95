/*
 * Hands out gold, gems and starter items for typed gift codes, and one attendance gift and one
 * online-time gift a day, by in-game mail. A code passes through Redeem twice: first as a preview
 * that changes only the waiting times, then confirmed, when it is noted on the character and
 * mailed. The daily gifts rest on named counters in the player's Today: Tick adds minutes,
 * TakeDaily marks a gift as taken and SendDaily reports the result. Tick also resends quest, VIP,
 * chaos and guild state once the day number changes.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Gift codes and daily gifts.</summary>
sealed class GiftFeature(GameWorld world) : Feature(world)
{
    /// <summary>
    /// Keys into the player's daily counts. A count of 0 under Attendance or Online means that this
    /// gift is still open today.
    /// </summary>
    const string Attendance = "attendance";
    const string Online = "online gift";
    const string Minutes = "online minutes";
    const int OnlineMinutes = 30;

    /// <param name="WeekendOnly">Sleeps on all other days.</param>
    /// <param name="Uses">How many characters may take it.</param>
    sealed record Code(string Text, long Gold, int Gems, bool WeekendOnly = false, int Uses = int.MaxValue);

    static readonly Code[] Codes =
    [
        new(GiftcodeRules.NewbieCode, 1_000, 100),
        new("DAIHIEP", 6_000, 100),
        new("CUOITUAN", 3_000, 20, WeekendOnly: true),
        new("NHANHTAY", 10_000, 50, Uses: 1),
    ];

    double _minuteAt;
    int _day = DailyCounts.DayNumber;

    public override void Register(Handlers on)
    {
        on.On<GiftcodeIntentPacket>((player, intent) => player.Send(Redeem(player, intent.Code, intent.Confirm)));
        // The state goes back even when TakeDaily refused, so the client again shows what the
        // counts really say.
        on.On<DailyGiftIntentPacket>((player, intent) =>
        {
            TakeDaily(player, intent.Kind);
            SendDaily(player);
        });
    }

    public override void Enter(Player player) => SendDaily(player);

    /// <summary>Counts the minutes played, and tells everybody when the day's counts begin anew.</summary>
    public override void Tick(double now)
    {
        if (now < _minuteAt) return;
        // Set from now and not from the missed mark, so a late tick adds one minute and does not
        // catch up.
        _minuteAt = now + 60;
        var newDay = _day != DailyCounts.DayNumber;
        _day = DailyCounts.DayNumber;
        foreach (var player in World.Players.Where(player => player.Connection != null))
        {
            player.Data.Today.Add(Minutes);
            // Equality sends the state once, at minute 30; later minutes no longer change
            // OnlineReady.
            if (newDay || player.Data.Today.Of(Minutes) == OnlineMinutes) SendDaily(player);
            if (!newDay) continue;
            World.Quests.SendState(player);
            World.Vip.SendState(player);
            World.Chaos.SendState(player);
            GuildFeature.SendState(player); // It tells what was donated today.
        }
    }

    /// <summary>The first call shows what a code holds; the second, right after it, takes it. Only a wrong code keeps both waiting.</summary>
    GiftcodeResultPacket Redeem(Player player, string code, bool confirm)
    {
        var result = new GiftcodeResultPacket { Preview = !confirm };
        // A preview waits on NextGiftcodeAt, a confirmation only on GiftcodesFrom, so confirming
        // directly after a valid preview is not too fast.
        if (World.Now < (confirm ? player.GiftcodesFrom : player.NextGiftcodeAt)) return result with { Result = GiftcodeResult.TooFast };
        player.NextGiftcodeAt = World.Now + GiftcodeRules.MinSecondsBetweenTries;

        // The comparison is exact: a different case or a stray space gives NotFound.
        if (Array.Find(Codes, each => each.Text == code) is not { } gift)
        {
            player.GiftcodesFrom = player.NextGiftcodeAt;
            return result with { Result = GiftcodeResult.NotFound };
        }

        // Preview and confirmation both run these checks, since a code may run out between them.
        // Uses are counted over the characters' own records: with Uses 1, the first taker sees 0
        // >= 1 and passes, the next sees 1 >= 1 and gets UsedUp.
        var refusal = player.Data.GiftcodesUsed.Contains(code) ? GiftcodeResult.AlreadyRedeemed
            : GiftcodeRules.NeedsLevel(code) && player.Level < GiftcodeRules.MinLevel ? GiftcodeResult.LevelTooLow
            : gift.WeekendOnly && DateTime.Now.DayOfWeek is not (DayOfWeek.Saturday or DayOfWeek.Sunday) ? GiftcodeResult.Disabled
            : World.Characters.Read(each => each.GiftcodesUsed.Contains(code)).Count(used => used) >= gift.Uses ? GiftcodeResult.UsedUp
            : GiftcodeResult.Ok;
        if (refusal != GiftcodeResult.Ok) return result with { Result = refusal };
        var items = World.Content.StarterPotions().ToArray();
        result = result with
        {
            Gold = gift.Gold,
            Gems = gift.Gems,
            Items = [.. items.Select(item => new GiftcodeRewardItem { GoodsId = item.Id, Quantity = (ushort)item.Quantity })],
        };
        // Only here is anything given; a preview returns the same figures and leaves no mark on
        // the character.
        if (confirm)
        {
            player.Data.GiftcodesUsed.Add(code);
            World.Mail.Deliver(
                player.Data, MailKind.Reward, "Quà giftcode", $"Phần thưởng của mã {code}.", result.Gold, result.Gems, items);
        }

        return result;
    }

    static bool OnlineReady(DailyCounts today) => today.Of(Online) == 0 && today.Of(Minutes) >= OnlineMinutes;

    void TakeDaily(Player player, DailyGiftKind kind)
    {
        var today = player.Data.Today;
        if (kind == DailyGiftKind.Attendance && today.Of(Attendance) == 0)
        {
            today.Add(Attendance);
            // Raised before the mail, which names the new total, and before the test for the very
            // first attendance below.
            player.Data.AttendanceDays++;
            World.Mail.Deliver(
                player.Data, MailKind.Reward, "Quà điểm danh", $"Ngày điểm danh thứ {player.Data.AttendanceDays}.", GiftGold(player), 10);
            if (player.Data.AttendanceDays == 1)
                World.Mail.Deliver(player.Data, MailKind.Notice, "Mã quà tặng", "Bấm vào tên mình ở góc trên bên trái, chọn Nhập giftcode: mã MIRKOL dùng được ngay. Từ cấp 20 nhập được mã DAIHIEP, cuối tuần thêm mã CUOITUAN. Mã NHANHTAY chỉ dành cho một người nhanh nhất.");
        }
        else if (kind == DailyGiftKind.Online && OnlineReady(today))
        {
            today.Add(Online);
            World.Mail.Deliver(player.Data, MailKind.Reward, "Quà trực tuyến", "Cảm ơn đã ở lại cùng mọi người.", GiftGold(player), 10);
        }
        else return;

        ChatFeature.Tell(player, "Quà hôm nay đã gửi vào Hộp thư.");
    }

    /// <summary>About what some minutes of hunting bring at that level: a gift helps along and replaces no play.</summary>
    static long GiftGold(Player player) => 150 + 50 * player.Level;

    static void SendDaily(Player player)
    {
        // AttendanceDay is the next day to claim in a round of 30: 0 days taken shows 1, 29 shows
        // 30, and 30 shows 1 again.
        var today = player.Data.Today;
        player.Send(new DailyGiftStatePacket
        {
            AttendanceReady = today.Of(Attendance) == 0,
            AttendanceDay = (byte)(player.Data.AttendanceDays % 30 + 1),
            OnlineReady = OnlineReady(today),
            OnlineMinutes = OnlineMinutes,
        });
    }
}

sealed partial class Player
{
    /// <summary>
    /// World time before which no further preview is answered; each try that is not too fast moves
    /// it on, confirmations included.
    /// </summary>
    public double NextGiftcodeAt { get; set; }

    /// <summary>After a wrong code none is taken before.</summary>
    public double GiftcodesFrom { get; set; }
}
