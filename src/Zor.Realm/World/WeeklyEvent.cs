using Zor.Shared;

namespace Zor.Realm;

/// <summary>Comes every week, from the beginning of a day on for some days.</summary>
sealed record WeeklyEvent(long Id, LiveEventType Type, string Title, DayOfWeek From, int Days, ushort Percent = 100)
{
    /// <summary>The run that is on, or else the next one.</summary>
    public (DateTime Start, DateTime End) Window(DateTime now)
    {
        // Without a time zone, so that a saved start is still the same one after a journey.
        var today = DateTime.SpecifyKind(now.Date, DateTimeKind.Unspecified);
        var start = today.AddDays(-(((int)now.DayOfWeek - (int)From + 7) % 7));
        if (now >= start.AddDays(Days)) start = start.AddDays(7);
        return (start, start.AddDays(Days));
    }

    public bool IsRunning(DateTime now) => Window(now).Start <= now;
}
