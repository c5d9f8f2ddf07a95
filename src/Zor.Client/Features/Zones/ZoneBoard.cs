/*
 * Keeps the last zone list, the time it was asked for and the last refused zone, and words them
 * for the player. Apply replaces the list whole and Forget empties everything. The board has no
 * clock of its own: callers pass the time in seconds, from the same clock in each call, since
 * differences decide about refreshing and highlighting. ZonePanel draws from it, while ZorClient
 * fills it and asks for new lists.
 */
namespace Zor.Client;

/// <summary>The zones of the current map as last heard: parallel copies, whose players don't meet. They count from 1.</summary>
public sealed class ZoneBoard
{
    const double RefreshSeconds = 5, RejectHighlightSeconds = 3;

    /// <summary>When the list was last asked for; negative for never.</summary>
    double _requestedAt = -1;
    /// <summary>
    /// Above 0 only while a refusal is remembered; _rejectedAt has a meaning only then.
    /// </summary>
    int _rejectedZone = -1;
    double _rejectedAt = -1;

    public string MapKey { get; private set; } = "";
    public string MapDisplayName { get; private set; } = "";
    public int CurrentIndex { get; private set; }

    /// <summary>A list has come since the board was last emptied.</summary>
    public bool HasData { get; private set; }
    public ZoneListEntry[] Rows { get; private set; } = [];

    public string Summary => HasData ? MapDisplayName + " — " + Rows.Length + Loc.T(" khu đang mở") : Loc.T("đang hỏi server...");

    /// <summary>Why nothing can be picked; empty when something can.</summary>
    public string NothingElseText =>
        !HasData || HasSomewhereToGo ? ""
        : Rows.Length > 0 ? Loc.T("Map này chỉ đang mở một khu, nên mọi người ở đây đều gặp được nhau.")
        : Loc.T("Server chưa báo khu nào — thử lại sau một nhịp.");

    bool HasSomewhereToGo
    {
        // Only the index is compared, so a full or party-only zone counts too. With zones 1 and 2
        // and the player in 1, row 2 gives true; a list of just the current zone, or an empty one,
        // gives false.
        get
        {
            foreach (var row in Rows)
                if (row.Index != CurrentIndex) return true;
            return false;
        }
    }

    public void Apply(string mapKey, string mapDisplayName, int currentIndex, ZoneListEntry[] rows)
    {
        (MapKey, MapDisplayName, CurrentIndex, Rows, HasData) = (mapKey, mapDisplayName, currentIndex, rows, true);
        // A new list ends the highlight, even within its 3 seconds. The request time stays, so the
        // next refresh still counts from the asking.
        _rejectedZone = -1;
    }

    public void Forget()
    {
        (MapKey, MapDisplayName, CurrentIndex, Rows, HasData) = ("", "", 0, [], false);
        (_requestedAt, _rejectedZone, _rejectedAt) = (-1, -1, -1);
    }

    /// <summary>
    /// Counts from the request and not from the answer, so an unanswered one is repeated: asked at
    /// 100, due again at 105. After Forget it is due at once.
    /// </summary>
    public bool NeedsRefresh(double now) => _requestedAt < 0 || now - _requestedAt >= RefreshSeconds;

    public void MarkRequested(double now) => _requestedAt = now;

    public void MarkRejected(int zoneIndex, double now) => (_rejectedZone, _rejectedAt) = (zoneIndex, now);

    /// <summary>The player was just refused this zone.</summary>
    public bool IsRejected(int zoneIndex, double now) => _rejectedZone > 0 && zoneIndex == _rejectedZone && now - _rejectedAt < RejectHighlightSeconds;

    public bool IsCurrent(int zoneIndex) => HasData && zoneIndex == CurrentIndex;

    /// <summary>
    /// HasData comes first so that an emptied board describes no map, whichever key is asked for.
    /// </summary>
    public bool DescribesMap(string mapKey) => HasData && mapKey == MapKey;

    public static string DoorLabel(ZoneDoorState door) => door switch
    {
        ZoneDoorState.Open => Loc.T("mở"),
        ZoneDoorState.PartyOnly => Loc.T("chỉ tổ đội"),
        ZoneDoorState.Full => Loc.T("đầy"),
        _ => "?",
    };

    public static string Describe(TravelRejection reason, int zoneIndex)
    {
        // An index of 0 or less means that the zone isn't known, and the wording stays general.
        // Only the first four reasons use the index; the others concern the journey itself.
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
            TravelRejection.Busy => Loc.T("Đang giao đấu, bị khống chế hoặc hộ tống thì chưa đi được."),
            _ => Loc.T("Server từ chối lần đi vừa rồi."),
        };
    }
}
