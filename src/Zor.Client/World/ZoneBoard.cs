/*
 * Remembers the last zone list of a map, when it was asked for and which zone last refused the
 * player. A caller checks NeedsRefresh, sets RequestedAt itself when it asks, and passes the
 * answer to Apply. Describe turns a refusal into text for the player and touches no state.
 */
namespace Zor.Client;

/// <summary>The zones of the current map as last heard.</summary>
public sealed class ZoneBoard
{
    const double FreshSeconds = 5;

    public string MapKey { get; private set; } = "";
    public string MapName { get; private set; } = "";
    public int CurrentIndex { get; private set; }
    public IReadOnlyList<ZoneListEntry> Zones { get; private set; } = [];

    /// <summary>When the list was last asked for; negative for never.</summary>
    public double RequestedAt { get; set; } = -1;
    public int RejectedIndex { get; private set; }
    public double RejectedAt { get; private set; } = -1;

    public void Apply(string mapKey, string mapName, int currentIndex, ZoneListEntry[]? zones)
    {
        (MapKey, MapName, CurrentIndex, Zones) = (mapKey, mapName, currentIndex, zones ?? []);
        // A new list outdates the refused zone, but RejectedAt keeps its time. RequestedAt is not
        // touched either, so freshness counts from the question and not from the answer.
        RejectedIndex = 0;
    }

    /// <summary>
    /// Map key, map name and current index stay; the negative request time makes NeedsRefresh true
    /// at once.
    /// </summary>
    public void Forget() => (Zones, RequestedAt, RejectedIndex, RejectedAt) = ([], -1, 0, -1);

    /// <summary>
    /// Asked at 10, the list still counts as fresh at 15 and is due just after.
    /// </summary>
    public bool NeedsRefresh(double now) => RequestedAt < 0 || now - RequestedAt > FreshSeconds;

    public void MarkRejected(int zoneIndex, double now) => (RejectedIndex, RejectedAt) = (zoneIndex, now);

    public static string Describe(TravelRejection reason, int zoneIndex)
    {
        // An index of 0 or less means the zone is not known, so the text speaks of that zone
        // without a number.
        var zone = zoneIndex > 0 ? Loc.T("Khu ") + zoneIndex : Loc.T("Khu đó");
        return reason switch
        {
            TravelRejection.NoSuchZone => zone + Loc.T(" không còn mở. Bảng vừa rồi đã cũ — thử lại."),
            TravelRejection.ZoneFull => zone + Loc.T(" không còn chỗ cho người đi một mình."),
            TravelRejection.OtherMap => zone + Loc.T(" thuộc map khác. Sang map khác phải đi qua cổng."),
            TravelRejection.SameZone =>
                Loc.T("Bạn đang đứng ở ") + (zoneIndex > 0 ? Loc.T("khu ") + zoneIndex : Loc.T("chính khu đó")) + Loc.T(" rồi."),
            TravelRejection.LevelTooLow => Loc.T("Chưa đủ cấp để qua cổng này."),
            TravelRejection.GateSealed => Loc.T("Cổng còn đóng — hạ quái giữ cổng trước."),
            TravelRejection.NeedTicket => Loc.T("Cần Đá dịch chuyển (mua ở Thần Y) để dịch chuyển."),
            TravelRejection.NotFromHere => Loc.T("Bản đồ hiện tại không thể sử dụng tính năng này."),
            TravelRejection.NoSuchPlace => Loc.T("Không dịch chuyển tới đó được."),
            _ => Loc.T("Server từ chối lần đi vừa rồi."),
        };
    }
}
