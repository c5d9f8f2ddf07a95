/*
 * Puts guild log rows, shop prices, war schedules and spans of time into words, translated through
 * Loc. It keeps no changing state, so its methods can be called in any order. Describe chooses a
 * sentence by the kind of log row and leaves bought goods to Counted, while Schedule is built from
 * Days and Clock.
 */
namespace Zor.Client;

/// <summary>What the player reads in the guild's log, shop and war.</summary>
public static class GuildText
{
    /// <summary>
    /// Seven set bits, one for each day of the week.
    /// </summary>
    const int EveryDay = 0x7F;

    /// <summary>
    /// The index is the number of the day's bit in the mask, with Sunday at 0. Days translates a
    /// name only when it is shown.
    /// </summary>
    static readonly string[] DayNames =
        [Loc.N("Chủ nhật"), Loc.N("Thứ 2"), Loc.N("Thứ 3"), Loc.N("Thứ 4"), Loc.N("Thứ 5"), Loc.N("Thứ 6"), Loc.N("Thứ 7")];

    public static string Describe(GuildLogView row)
    {
        // The formatted amount is for money; the arms that tell points or kills use row.Amount as
        // it is.
        var (actor, amount, detail) = (row.Actor, Money.Format(row.Amount), Loc.Server(row.Detail) ?? "");
        return row.Kind switch
        {
            GuildLogKind.Donate => actor + Loc.T(" góp ") + amount + Loc.T(" vàng"),
            GuildLogKind.ShopBuy => actor + Loc.T(" đổi ") + Counted(row.Detail) + " (" + row.Amount + Loc.T(" điểm)"),
            GuildLogKind.Upgrade => actor + Loc.T(" nâng bang lên ") + detail + " (" + amount + Loc.T(" từ quỹ)"),
            GuildLogKind.Icon => actor + Loc.T(" đổi icon bang") + (row.Amount > 0 ? " (" + amount + Loc.T(" từ quỹ)") : ""),
            GuildLogKind.WarRegister when actor.Length == 0 => Loc.T("Quỹ nhận lại ") + amount + " — " + detail,
            GuildLogKind.WarRegister => actor + Loc.T(" báo danh bang chiến (") + amount + Loc.T(" từ quỹ)"),
            GuildLogKind.WarResult when actor.Length == 0 && row.Detail.StartsWith("thưởng", StringComparison.Ordinal) =>
                Loc.T("Thưởng bang chiến: +") + amount + Loc.T(" vào quỹ"),
            GuildLogKind.WarResult => Loc.T("Bang chiến: ") + detail + " (" + row.Amount + Loc.T(" lượt hạ)"),
            _ => detail,
        };
    }

    /// <summary>The table knows the goods' name alone, without how many there are.</summary>
    static string Counted(string goods)
    {
        // Splits off the leading digits and spaces: "3 Kiếm" keeps "3 " as it stands, and only
        // "Kiếm" is looked up.
        var name = goods.TrimStart([.. "0123456789 "]);
        return goods[..^name.Length] + Loc.Server(name);
    }

    /// <summary>
    /// Whole units, rounded down: 59 is still minutes, 60 is 1 hour, 1439 is 23 hours and 1440 is 1
    /// day.
    /// </summary>
    public static string Age(int minutes) => minutes <= 0 ? Loc.T("vừa xong")
        : minutes < 60 ? minutes + Loc.T(" phút trước")
        : minutes < 1440 ? minutes / 60 + Loc.T(" giờ trước")
        : minutes / 1440 + Loc.T(" ngày trước");

    /// <summary>
    /// The needed level is told only to a guild below it, and the total only for more than one. The
    /// cast comes before the multiplication, so the total is worked out in 64 bits.
    /// </summary>
    public static string Price(GuildShopEntry offer, int guildLevel, int quantity) => offer.Price + Loc.T(" điểm")
        + (guildLevel < offer.NeedGuildLevel ? Loc.T(" · bang cấp ") + offer.NeedGuildLevel : "")
        + (quantity > 1 ? " · " + Money.Format((long)quantity * offer.Price) + Loc.T(" cho ") + quantity : "");

    public static string Schedule(int days, int startMinute) => Loc.T("Lịch: ") + Days(days) + Loc.T(" lúc ") + Clock(startMinute)
        + Loc.T(", đánh loại trực tiếp tới chung kết. Báo danh lúc nào cũng được cho buổi kế tiếp. ")
        + Loc.T("Mỗi trận: thành viên online được đưa vào chiến trường, đếm ngược 3 phút (vào / rời tự do), ")
        + Loc.T("rồi khoá cửa — bang nào hết người trước thì thua, hết giờ thì bang còn nhiều người hơn thắng.");

    /// <param name="mask">A bit for each day from Sunday on; Sunday is told last.</param>
    public static string Days(int mask)
    {
        if ((mask & EveryDay) == EveryDay) return Loc.T("Mỗi ngày");
        // Day 7 wraps to bit 0, which puts Sunday last. A mask of 3 has bits 0 and 1 set and gives
        // "Thứ 2, Chủ nhật".
        var days = Enumerable.Range(1, 7).Where(day => (mask & 1 << day % 7) != 0).Select(day => Loc.T(DayNames[day % 7]));
        return string.Join(", ", days) is { Length: > 0 } names ? names : Loc.T("chưa có lịch");
    }

    /// <summary>
    /// Minute 1230 gives 20:30.
    /// </summary>
    public static string Clock(int minuteOfDay) => $"{minuteOfDay / 60:00}:{minuteOfDay % 60:00}";

    /// <summary>
    /// Shows the two largest units: 90000 seconds are 1 day 1 hour, 3700 are 1 hour 1 minute, and
    /// 125 are 2:05.
    /// </summary>
    public static string Duration(int seconds) =>
        seconds >= 86400 ? seconds / 86400 + Loc.T(" ngày ") + seconds % 86400 / 3600 + Loc.T(" giờ")
        : seconds >= 3600 ? seconds / 3600 + Loc.T(" giờ ") + seconds % 3600 / 60 + Loc.T(" phút")
        : $"{seconds / 60}:{seconds % 60:00}";
}
