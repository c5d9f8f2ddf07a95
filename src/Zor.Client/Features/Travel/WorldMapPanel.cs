namespace Zor.Client;

/// <summary>
/// The map of all realms. A press on a place asks whether to walk or to teleport there, or to one of its people; the core
/// takes the answer.
/// </summary>
public sealed partial class WorldMapPanel : IFramedPanel
{
    const int None = -1;

    Request<(string MapKey, NpcDefinition? Npc)> _walk;
    Request<(int Realm, int Node, string NpcKey)> _travel;

    /// <summary>The realm shown.</summary>
    int _realm;
    int _tickets;

    /// <summary>Free teleports left today; negative for any number.</summary>
    int _free;

    /// <summary>The place that is asked about, and whom the player wants to see there.</summary>
    int _node = None;
    NpcDefinition? _npc;
    bool _choosesNpc;
    IReadOnlyList<NpcDefinition> _people = [];
    Vector2 _npcScroll;

    public string Name => Loc.T("bản đồ thế giới");
    public bool Visible { get; private set; }

    /// <summary>The player's map; one may walk on while the world's lies open.</summary>
    public string Here { private get; set; } = "";
    bool CanTeleport => _free != 0 || _tickets > 0;

    WorldMapRealm? Realm =>
        WorldMapCatalog.IsLoaded && WorldMapCatalog.Current.Realms is { Count: > 0 } realms ? realms[Math.Clamp(_realm, 0, realms.Count - 1)] : null;

    public void Open(string mapKey, int tickets, int freeTeleports)
    {
        if (!WorldMapCatalog.IsLoaded) return;
        (Here, Visible) = (mapKey, true);
        SetTickets(tickets, freeTeleports);
        ShowRealm(Math.Max(0, WorldMapCatalog.Current.RealmOf(mapKey)));
    }

    public void SetTickets(int tickets, int freeTeleports) => (_tickets, _free) = (tickets, freeTeleports);

    public void Close()
    {
        Ask(None);
        Visible = false;
    }

    /// <inheritdoc/>
    public bool KeyEscape()
    {
        if (_node == None) return false;
        if (_choosesNpc) _choosesNpc = false;
        else Ask(None);
        return true;
    }

    /// <summary>No NPC means the map's entry.</summary>
    public bool TakeWalk(out string mapKey, out NpcDefinition? npc)
    {
        var taken = _walk.Take(out var walk);
        (mapKey, npc) = (walk.MapKey ?? "", walk.Npc);
        return taken;
    }

    public bool TakeTravel(out int realm, out int node, out string npcKey)
    {
        var taken = _travel.Take(out var travel);
        (realm, node, npcKey) = (travel.Realm, travel.Node, travel.NpcKey ?? "");
        return taken;
    }

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    void ShowRealm(int realm)
    {
        _realm = realm;
        Ask(None);
    }

    void Ask(int node) => (_node, _npc, _choosesNpc, _npcScroll) = (node, null, false, default);

    void Walk(string mapKey, NpcDefinition? npc)
    {
        _walk.Ask((mapKey, npc));
        Close();
    }

    void Travel()
    {
        _travel.Ask((_realm, _node, _npc?.Key ?? ""));
        Close();
    }

    void ListNpcs(WorldMapNode node) =>
        (_people, _choosesNpc, _npc, _npcScroll) = (NpcCatalog.IsLoaded ? NpcCatalog.Current.OnMap(node.MapKey) : [], true, null, default);

    /// <summary>The NPC of the own map is near enough to walk to at once.</summary>
    void Choose(WorldMapNode node, NpcDefinition npc)
    {
        if (node.MapKey == Here) Walk(node.MapKey, npc);
        else (_npc, _choosesNpc) = (npc, false);
    }
}
