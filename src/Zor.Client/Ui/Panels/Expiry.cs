namespace Zor.Client;

/// <summary>Things that the player has for a time, like mounts and titles. Their ends are real time; 0 is for good.</summary>
static class Expiry
{
    const int Hour = 60, Day = 24 * Hour;

    public static bool Passed(double endsAt) => endsAt != 0 && Clock.RealTime >= endsAt;

    /// <summary>The minutes left, at least 1; 0 for good. A text of them holds until this changes.</summary>
    public static int Minutes(double endsAt) => endsAt == 0 ? 0 : Math.Max(1, (int)Math.Ceiling((endsAt - Clock.RealTime) / 60));

    public static string Text(int minutes) => minutes switch
    {
        0 => Loc.T("Vĩnh viễn"),
        >= 2 * Day => Loc.T("Còn ") + minutes / Day + Loc.T(" ngày"),
        >= Day => Loc.T("Còn 1 ngày ") + (minutes - Day) / Hour + Loc.T(" giờ"),
        >= Hour => Loc.T("Còn ") + minutes / Hour + Loc.T(" giờ ") + minutes % Hour + Loc.T(" phút"),
        _ => Loc.T("Còn ") + minutes + Loc.T(" phút"),
    };
}
