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

    const double GiftAnswerSeconds = 3;

    void TakeDailyGift(DailyGiftKind kind)
    {
        if (Clock.Unscaled < _connection.Gifts.BusyUntil) return;
        _connection.Gifts.BusyUntil = Clock.Unscaled + GiftAnswerSeconds;
        Send(new DailyGiftIntentPacket { Kind = kind });
    }

    void ApplyDailyGifts(DailyGiftStatePacket state)
    {
        var gifts = _connection.Gifts;
        (gifts.AttendanceReady, gifts.AttendanceDay) = (state.AttendanceReady, state.AttendanceDay);
        (gifts.OnlineReady, gifts.OnlineMinutes, gifts.BusyUntil) = (state.OnlineReady, state.OnlineMinutes, 0);
    }
}
