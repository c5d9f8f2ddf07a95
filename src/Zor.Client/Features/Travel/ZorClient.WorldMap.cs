/*
 * Opens the world map and carries out what is chosen on it. TickWorldMap takes the panel's
 * requests: a teleport goes to the server as an intent, and a walk starts at once without the
 * teleport question. The node search, the stone count and the sending also serve that question.
 */
namespace Zor.Client;

/// <summary>The world map, from which the player travels.</summary>
public sealed partial class ZorClient
{
    void ToggleWorldMap() => Turn(_character.WorldMap, () =>
    {
        var worldMap = _character.WorldMap;
        if (worldMap.Visible) worldMap.Close();
        else worldMap.Open(MapKey, TicketCount(), _character.Vip.FreeTeleports);
    });

    void TickWorldMap()
    {
        if (_character.WorldMap.TakeTravel(out var realm, out var node, out var npcKey)) SendWorldTravel(realm, node, npcKey);
        if (!_character.WorldMap.TakeWalk(out var mapKey, out var npc)) return;
        // An NPC brings its own map and place; a bare map is walked to at its entry point.
        if (npc != null) StartAutoTravel(npc.MapKey, npc.X, npc.Y, npc);
        else if (MapCatalog.IsLoaded && MapCatalog.Current.TryGet(mapKey, out var map)) StartAutoTravel(mapKey, map.EntryX, map.EntryY, null);
    }

    /// <summary>The first place of the world map that stands for the map.</summary>
    static bool FindWorldNode(string mapKey, out int realm, out int node)
    {
        (realm, node) = (-1, -1);
        if (!WorldMapCatalog.IsLoaded) return false;
        var realms = WorldMapCatalog.Current.Realms;
        for (var i = 0; i < realms.Count; i++)
            for (var j = 0; j < realms[i].Nodes.Count; j++)
            {
                if (realms[i].Nodes[j].MapKey != mapKey) continue;
                (realm, node) = (i, j);
                return true;
            }

        return false;
    }

    /// <summary>The teleport stones in the bag.</summary>
    int TicketCount() => WorldMapCatalog.IsLoaded ? CountBagGoods(WorldMapCatalog.Current.TicketKey) : 0;

    /// <summary>
    /// Both are indexes into the catalogue's lists and must fit the packet: realm up to 255, node
    /// up to 65535.
    /// </summary>
    void SendWorldTravel(int realm, int node, string npcKey) =>
        Send(new WorldTravelIntentPacket { Realm = (byte)realm, Node = (ushort)node, NpcKey = npcKey });
}
