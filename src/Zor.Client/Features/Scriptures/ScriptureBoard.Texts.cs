/*
 * Words the library's bonuses and the server's results for the player. NodeBonus and BonusText
 * both send their stat keys through StatName, so a stat has the same name beside a node as in a
 * total. Describe stands apart from them and picks one sentence for each result. Everything here
 * is static and works from its arguments alone.
 */
namespace Zor.Client;

/// <summary>How the library names bonuses, and what it says to an answer of the server.</summary>
public sealed partial class ScriptureBoard
{
    /// <summary>
    /// A key without an arm comes back unchanged, so a new stat still shows, under its raw key.
    /// </summary>
    public static string StatName(string stat) => stat switch
    {
        "strength" => Loc.T("Sức mạnh"),
        "agility" => Loc.T("Nhanh nhẹn"),
        "stamina" => Loc.T("Bền bỉ"),
        "intellect" => Loc.T("Trí tuệ"),
        "spirit" => Loc.T("Tinh thần"),
        "lucky" => Loc.T("May mắn"),
        "hitLevel" => Loc.T("Chính xác"),
        "duckLevel" => Loc.T("Né tránh"),
        _ => stat,
    };

    /// <summary>What one node adds.</summary>
    public static string NodeBonus(ScriptureCatalog catalog, int meridian, int node)
    {
        // The meridian index isn't checked here; MeridianText tests it against the catalog before
        // calling.
        var (stat, points) = ScriptureRules.NodeBonus(catalog, catalog.Meridians[meridian], node);
        return StatName(stat) + " +" + points;
    }

    public static string BonusText(EquipmentStats stats)
    {
        var bonus = stats.Bonus;
        // The order must match ScriptureCatalog.StatFields, because Zip pairs the two by position:
        // a value out of place would be shown under another stat's name.
        int[] values = [bonus.Strength, bonus.Agility, bonus.Stamina, bonus.Intellect, bonus.Spirit, bonus.Lucky, stats.HitLevel, stats.DuckLevel];
        // Stats at 0 drop out. If none is left the text is empty, which MeridianText takes as no
        // node open yet.
        return string.Join(" · ", ScriptureCatalog.StatFields.Zip(values).Where(stat => stat.Second > 0).Select(stat => StatName(stat.First) + " +" + stat.Second));
    }

    /// <summary>
    /// The skill name matters only for Ok, where a filled one announces a breakthrough. State gives
    /// an empty text, and results without an arm fall to the last one.
    /// </summary>
    public static string Describe(ScriptureResult result, string skillName) => result switch
    {
        ScriptureResult.State => "",
        ScriptureResult.Ok => skillName.Length > 0 ? Loc.T("Đột phá thành công — mở chiêu «") + skillName + "»." : Loc.T("Thành công."),
        ScriptureResult.Unavailable => Loc.T("Máy chủ chưa mở Tàng Kinh Các."),
        ScriptureResult.LevelTooLow => Loc.T("Chưa đủ cấp để vào Tàng Kinh Các."),
        ScriptureResult.Finished => Loc.T("Mạch này đã mở hết huyệt."),
        ScriptureResult.LeadExceeded => Loc.T("Mạch này đã hơn mạch kia quá xa — mở mạch kia trước."),
        ScriptureResult.NotEnoughCores => Loc.T("Không đủ Nội Đan trong túi."),
        ScriptureResult.NotEnoughBooks => Loc.T("Không đủ sách đột phá trong túi."),
        ScriptureResult.UnknownMeridian => Loc.T("Mạch không hợp lệ."),
        ScriptureResult.NotUnlocked => Loc.T("Đột phá cấp mạch 1 rồi mới dùng được class này."),
        ScriptureResult.SameClass => Loc.T("Bạn đang dùng class này rồi."),
        ScriptureResult.InCombat => Loc.T("Đang giao tranh — thoát giao tranh rồi đổi class."),
        ScriptureResult.OnCooldown => Loc.T("Vừa đổi class — chờ thêm rồi thử lại."),
        ScriptureResult.BagFull => Loc.T("Túi không đủ ô cho đồ class mới không mặc được. Dọn túi rồi thử lại."),
        ScriptureResult.Dead => Loc.T("Hồi sinh rồi mới làm được."),
        ScriptureResult.Busy => Loc.T("Đang bận (giao dịch / thao tác khác). Thử lại sau giây lát."),
        _ => Loc.T("Không làm được lúc này. Không mất gì."),
    };
}
