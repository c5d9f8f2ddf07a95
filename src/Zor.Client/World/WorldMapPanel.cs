/*
 * Answers the questions a caller asks of the world map window. The Take methods return false with
 * neutral out values, so the result must be tested before realm 0 or an empty key is used.
 */
namespace Zor.Client;

/// <summary>The map of all realms: walking and teleporting to a place.</summary>
public sealed class WorldMapPanel : IFramedPanel
{
    public string Name => "world map";
    public bool Visible { get; private set; }
    public Rect Bounds => default;

    public bool TakeTravel(out int realm, out int node, out string npcKey)
    {
        (realm, node, npcKey) = (0, 0, "");
        return false;
    }

    public bool TakeWalk(out string mapKey, out NpcDefinition? npc)
    {
        (mapKey, npc) = ("", null);
        return false;
    }

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
