/*
 * Tells whether a GUI point lies on the round mount button or on the clickable parts of the quest
 * tracker.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    bool PointerOverMount(Vector2 point) => MountHudShowing && InCircle(MountButtonRect, point);

    bool PointerOverTracker(Vector2 point)
    {
        if (Me == null || !QuestCatalog.IsLoaded) return false;
        // Tested ahead of the tracker's own conditions, so it counts even while the tracker is
        // hidden.
        if (AskRect.Contains(point)) return true;
        if (TouchMenu.Wanted && (_connection.Smith.Visible || _connection.Shop.Visible || _connection.Storage.Panel.Visible)) return false;
        var safe = HudLayout.Safe;
        if (!TrackerWanted) return false;
        var tracker = TrackerRect(safe);
        if (_trackerHidden) return false;
        if (TrackerDiamondRect(safe).Contains(point) || TrackerBarRect(safe).Contains(point) || TrackerCollapseRect(safe).Contains(point)) return true;
        // The body counts only when it is open and below its header; the header answers only
        // through the three places above.
        return !_character.Tracker.Collapsed && !_trackerSquashed && tracker.Contains(point) && point.Y >= tracker.Y + TrackerHeader;
    }

    /// <summary>
    /// Compares squares to spare a root: a width of 40 reaches 20 from the centre, 400 on both
    /// sides. An empty rectangle is never hit.
    /// </summary>
    static bool InCircle(Rect rect, Vector2 point) =>
        rect.Width > 0 && Vector2.DistanceSquared(rect.Center, point) <= rect.Width * rect.Width / 4;
}
