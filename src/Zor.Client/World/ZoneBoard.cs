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
        RejectedIndex = 0;
    }

    public void Forget() => (Zones, RequestedAt, RejectedIndex, RejectedAt) = ([], -1, 0, -1);

    public bool NeedsRefresh(double now) => RequestedAt < 0 || now - RequestedAt > FreshSeconds;

    public void MarkRejected(int zoneIndex, double now) => (RejectedIndex, RejectedAt) = (zoneIndex, now);

    public static string Describe(TravelRejection reason, int zoneIndex) => Loc.T("Khu đó") + ": " + reason;
}
