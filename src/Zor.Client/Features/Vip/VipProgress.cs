/*
 * Turns a VIP record into the window's texts, bar fraction and first page, keeping no state of its
 * own. IsMax decides for the bar, its label and the hint whether there is a next level to speak
 * of.
 */
using Zor.Shared;

namespace Zor.Client;

/// <summary>The texts and the bar of the VIP window.</summary>
public static class VipProgress
{
    /// <summary>
    /// Because NextPoints of zero or less counts as the top, Fraction never divides by zero.
    /// </summary>
    public static bool IsMax(VipDto vip) => vip.NextPoints <= 0 || vip.Level >= vip.MaxLevel;

    /// <summary>
    /// 300 of 1200 points give 0.25.
    /// </summary>
    public static float Fraction(VipDto vip) =>
        IsMax(vip) ? 1 : Math.Clamp((float)vip.Points / vip.NextPoints, 0, 1);

    public static string BarLabel(VipDto vip) => IsMax(vip)
        ? Money.Format(vip.Points) + Loc.T(" ngọc")
        : Money.Format(vip.Points) + " / " + Money.Format(vip.NextPoints) + Loc.T(" ngọc");

    public static string Hint(VipDto vip) => IsMax(vip)
        ? Loc.T("Đã đạt VIP cao nhất")
        : Loc.T("Nạp thêm ") + Money.Format(vip.NextPoints - vip.Points) + Loc.T(" ngọc để lên VIP ") + (vip.Level + 1);

    /// <summary>The level whose rewards the window shows first.</summary>
    public static int DefaultShownLevel(VipDto vip) => vip.Level < vip.MaxLevel ? vip.Level + 1 : vip.MaxLevel;

    public static string Badge(int level) => level < 0 ? "VIP" : $"VIP {level}";

    public static string RewardState(VipDto vip, VipLevelDto level)
    {
        // Granted goes first; a level reached but not granted is shown as on its way.
        if (level.Granted) return Loc.T("Đã nhận — xem Hộp thư");
        return vip.Level >= level.Level
            ? Loc.T("Đang gửi vào Hộp thư…")
            : Loc.T("Cần ") + Money.Format(level.Points) + Loc.T(" ngọc nạp");
    }
}
