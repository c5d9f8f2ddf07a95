/*
 * Delays drilling and inlaying by a short animation: StartFuse remembers the job, DrawFuse shows
 * it, and TickFuse hands it to Work when the time is up. Nothing is sent before that.
 */
namespace Zor.Client;

/// <summary>A stone flies into the item before the server is asked to set it.</summary>
public sealed partial class BlacksmithPanel
{
    const double FuseSeconds = 0.55;
    const int Sparks = 8;

    readonly record struct Fuse(double Start, BlacksmithAction Action, int Hole, ushort Stone);

    Fuse? _fuse;

    void StartFuse(BlacksmithAction action, int hole, ushort stone)
    {
        _fuse = new Fuse(Clock.Unscaled, action, hole, stone);
        CloseMenus();
    }

    void TickFuse()
    {
        if (_fuse is { } fuse && Clock.Unscaled - fuse.Start >= FuseSeconds)
        {
            // Cleared before Work, so the job is handed over once.
            _fuse = null;
            Work(fuse.Action, fuse.Hole, fuse.Stone);
        }

        // Gives up an automatic run whose awaited quote didn't come in time.
        if (_auto is { } auto && Clock.Unscaled > auto.Deadline) StopAuto();
    }

    static void DrawFuse(Fuse fuse, Vector2 from, Vector2 to)
    {
        var time = (float)Math.Clamp((Clock.Unscaled - fuse.Start) / FuseSeconds, 0, 1);
        for (var i = Sparks; i >= 1; i--)
        {
            // Each spark trails the stone by 0.035 more: at time 0.5 the eighth is at 0.22.
            // Squaring makes the flight speed up.
            var late = Math.Clamp(time - 0.035f * i, 0, 1);
            var fade = 1 - i / (Sparks + 1f);
            var place = Vector2.Lerp(from, to, late * late) + new Vector2(0, (1 - late) * 6 * MathF.Sin(14 * late + i));
            UiShape.Dot(place, 8 * fade + 4, new Color(1, 0.85f, 0.4f, 0.8f * fade));
        }

        var (center, size) = (Vector2.Lerp(from, to, time * time), 34 - 18 * time);
        UiShape.Dot(center, 1.5f * size, new Color(1, 0.9f, 0.55f, 0.45f));
        ItemView.DrawIcon(new Rect(center - new Vector2(size / 2), new Vector2(size)), ItemView.Icon(new SlotView(ItemKind.Goods, fuse.Stone, 1, 0, 0)), 0);
        if (time <= 0.75f) return;
        // The last quarter becomes 0 to 1: time 0.875 gives 0.5, a half-faded flash of size 60.
        var flash = (time - 0.75f) * 4;
        UiShape.Dot(to, 72 * flash + 24, new Color(1, 0.95f, 0.7f, 0.85f * (1 - flash)));
    }
}
