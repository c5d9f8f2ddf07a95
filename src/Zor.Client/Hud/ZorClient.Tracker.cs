/*
 * Answers layout questions about the tracker: it is wanted only without the touch menu, and its
 * four rectangles are all zero.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>The quest tracker belongs to the desktop layout.</summary>
    static bool TrackerWanted => !TouchMenu.Wanted;

    static float TrackerHeader => TouchMenu.Wanted ? 27 : 29;

    Rect TrackerRect(Rect safe) => default;

    Rect TrackerDiamondRect(Rect safe) => default;

    Rect TrackerBarRect(Rect safe) => default;

    Rect TrackerCollapseRect(Rect safe) => default;
}
