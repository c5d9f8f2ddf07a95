namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Gifts Gifts = new();
    }

    /// <summary>The gifts of the day.</summary>
    internal sealed class Gifts
    {
        public bool AttendanceReady;
        public int AttendanceDay;
        public bool OnlineReady;
        public int OnlineMinutes;
        public double BusyUntil;
    }
}
