/*
 * Counts the packets that reach the server to check that asking twice for a gift sends one
 * request. Server.Take removes what it returns, so each later count sees new packets alone.
 */
using System.Runtime.CompilerServices;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class DailyGiftTests : ClientTest
{
    [Fact]
    public void A_gift_is_asked_for_once_until_the_server_answers()
    {
        Enter();
        Hear(new DailyGiftStatePacket { AttendanceReady = true });
        TakeDailyGift(Client, DailyGiftKind.Attendance);
        TakeDailyGift(Client, DailyGiftKind.Attendance);
        Assert.Equal([new DailyGiftIntentPacket { Kind = DailyGiftKind.Attendance }], Server.Take<DailyGiftIntentPacket>());

        Hear(new DailyGiftStatePacket { OnlineReady = true });
        TakeDailyGift(Client, DailyGiftKind.Online);
        Assert.Single(Server.Take<DailyGiftIntentPacket>());
        // With no answer after 3.1 the wait is over, and the same gift may be asked for again.
        Frame(3.1);
        TakeDailyGift(Client, DailyGiftKind.Online);
        Assert.Single(Server.Take<DailyGiftIntentPacket>());
    }

    [UnsafeAccessor(UnsafeAccessorKind.Method)] static extern void TakeDailyGift(ZorClient client, DailyGiftKind kind);
}
