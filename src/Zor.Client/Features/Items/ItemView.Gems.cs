/*
 * Paints an item's gems as streaks of dots that travel around its cell. Nothing is kept between
 * frames: the clock alone gives their place. DrawItem calls DrawGems after the icon and before the
 * cross of a broken item. DrawGems takes number and colour from StreakCount and StreakColor, and
 * BorderPoint turns a distance along the border into a point.
 */
namespace Zor.Client;

public static partial class ItemView
{
    const double LapSeconds = 4.5;
    const int GemsPerStreak = 3, LongestTrail = 12;
    const float TrailStep = 3, DotHead = 14, DotTail = 6;

    static readonly Color GemChipped = new(0.3f, 0.62f, 1), GemSuccess = new(1, 0.82f, 0.3f), GemFlash = Color.White;

    /// <summary>Streaks of dots that run around a cell's border: one for every three gems, the best ones first.</summary>
    public static void DrawGems(Rect rect, ushort gems, float alpha)
    {
        if (gems == 0 || !Gui.Painting) return;
        var path = rect.Grown(-1);
        var (length, streaks) = (2 * (path.Width + path.Height), StreakCount(gems));
        var spacing = length / streaks;
        // Dots fill about 60% of the gap, so that streaks stay apart: a border of 152 with 4
        // streaks has gaps of 38, and 38 * 0.6 / 3 gives 7 dots.
        var trail = Math.Clamp((int)(spacing * 0.6f / TrailStep), 1, LongestTrail);
        var phase = (float)(Clock.Unscaled / LapSeconds % 1);
        for (var i = 0; i < streaks; i++)
        {
            var color = StreakColor(gems, i);
            // The head is painted last, on top.
            for (var dot = trail - 1; dot >= 0; dot--)
            {
                var fade = 1 - (float)dot / trail;
                // Near the corner where the lap starts, the tail gets a negative way, and % keeps
                // the sign. Adding the length mends that: on a border of 152, -6 becomes 146.
                var way = length * phase + spacing * i - TrailStep * dot;
                UiShape.Dot(BorderPoint(path, (way % length + length) % length), DotTail + (DotHead - DotTail) * fade, color.WithAlpha(fade * fade * alpha));
            }
        }
    }

    internal static int StreakCount(ushort gems) =>
        (GemPack.Flash(gems) + GemPack.Success(gems) + GemPack.Chipped(gems) + GemsPerStreak - 1) / GemsPerStreak;

    /// <summary>That of the streak's last gem.</summary>
    internal static Color StreakColor(ushort gems, int streak)
    {
        int flash = GemPack.Flash(gems), success = GemPack.Success(gems);
        // A mixed streak takes its lowest grade. With 2 flash and 3 success gems, streak 0 ends at
        // index 2 and streak 1 at index 4, so both show success.
        var last = Math.Min(GemsPerStreak * (streak + 1), flash + success + GemPack.Chipped(gems)) - 1;
        return last < flash ? GemFlash : last < flash + success ? GemSuccess : GemChipped;
    }

    /// <summary>Clockwise from the top left corner.</summary>
    static Vector2 BorderPoint(Rect path, float way)
    {
        if (way < path.Width) return new(path.X + way, path.Y);
        way -= path.Width;
        if (way < path.Height) return new(path.Right, path.Y + way);
        way -= path.Height;
        return way < path.Width ? new(path.Right - way, path.Bottom) : new(path.X, path.Bottom - (way - path.Width));
    }
}
