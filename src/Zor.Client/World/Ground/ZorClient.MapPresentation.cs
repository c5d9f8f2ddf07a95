/*
 * Rebuilds the scenery, NPCs and minimap of the current map in one pass. RefreshGates looks up the
 * layout first, hands its grid to the map, then feeds the gate, weather, ground and NPC views and
 * passes their results to the minimap. Last, it ends NPC business that belongs to another map.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Place Place = new();
    }

    /// <summary>Where in the world the character is.</summary>
    internal sealed class Place
    {
        public string MapKey = "";
        public string MapName = "";
        public int ZoneIndex;
    }

    readonly GateView _gates = new();
    readonly NpcView _npcs = new();
    readonly MapGroundView _ground = new();
    readonly WeatherView _weather = new();

    /// <summary>Builds gates, weather, ground, minimap and NPCs of the current map.</summary>
    void RefreshGates()
    {
        NoticeOtherArt();
        var map = CurrentMap;
        var layout = map is { LayoutId: > 0 } ? MapLayouts.Get(map.LayoutId) : null;
        // Done before the views below are rebuilt, so that they receive a map that already has its
        // grid.
        if (layout != null) map!.AttachGrid(MapGrid.From(layout));
        _gates.Rebuild(map, _root);
        _weather.Set(layout?.Weather ?? 0, map?.LayoutId ?? 0);
        var shown = _ground.Show(map, _root);
        var npcs = NpcCatalog.IsLoaded && MapKey.Length > 0 ? NpcCatalog.Current.OnMap(MapKey) : null;
        _npcs.Rebuild(MapKey, npcs, _root);
        // Reads the ground's texture and size, so it has to follow Show.
        _miniMap.SetMap(shown ? _ground.Texture : null, _ground.Width, _ground.Height, npcs ?? []);
        LeaveNpcsOfOtherMaps();
    }

    void LeaveNpcsOfOtherMaps()
    {
        var visit = _connection.Npc;
        if (visit.Dialog is { Visible: true, Npc: { } npc } && npc.MapKey != MapKey) visit.Dialog.Close();
        // With nothing pending the comparison also holds, and null is only written over null.
        if (visit.Pending?.MapKey != MapKey) visit.Pending = null;
    }
}
