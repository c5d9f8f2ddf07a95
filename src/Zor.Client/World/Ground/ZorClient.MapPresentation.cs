namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>Builds gates, weather, ground, minimap and NPCs of the current map.</summary>
    void RefreshGates()
    {
        var map = CurrentMap;
        var layout = map is { LayoutId: > 0 } ? MapLayouts.Get(map.LayoutId) : null;
        if (map is { Grid: null } && layout != null) map.AttachGrid(MapGrid.From(layout));
        _gates.Rebuild(map, _root);
        _weather.Set(layout?.Weather ?? 0, map?.LayoutId ?? 0);
        var shown = _ground.Show(map, _root);
        var npcs = NpcCatalog.IsLoaded && _mapKey.Length > 0 ? NpcCatalog.Current.OnMap(_mapKey) : null;
        _npcs.Rebuild(_mapKey, npcs, _root);
        _miniMap.SetMap(shown ? _ground.Texture : null, _ground.Width, _ground.Height, npcs ?? []);
        LeaveNpcsOfOtherMaps();
    }

    void LeaveNpcsOfOtherMaps()
    {
        if (_npcDialog is { Visible: true, Npc: { } npc } && npc.MapKey != _mapKey) _npcDialog.Close();
        if (_npcAtPanels != null && !_npcRemote && _npcAtPanels.MapKey != _mapKey) CloseNpcPanels();
        if (_pendingNpc?.MapKey != _mapKey) _pendingNpc = null;
    }
}
