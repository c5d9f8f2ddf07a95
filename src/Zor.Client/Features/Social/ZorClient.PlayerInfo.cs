/*
 * Asks the server about another player and shows the answer in the info window. A player in view
 * is asked for by entity id, anybody else by name. While the window is open, TickPlayerInfo asks
 * again when the entity has changed, and a failed lookup closes the window if it still waits for
 * that name.
 */
namespace Zor.Client;

/// <summary>The window about another player.</summary>
public sealed partial class ZorClient
{
    readonly List<WornView> _playerInfoWorn = [];

    /// <summary>
    /// An entity id of 0 means there is nothing in the world to compare with, so such a window
    /// isn't refreshed from here.
    /// </summary>
    void TickPlayerInfo()
    {
        var panel = _connection.PlayerInfo;
        panel.Tick();
        if (panel is { Visible: true, EntityId: not 0 } && _world?.Get(panel.EntityId) is { } view && panel.Changed(view)) SendRequestPlayerInfo(view.EntityId);
    }

    void InspectByName(string name)
    {
        var entityId = EntityIdOfPlayer(name);
        _connection.PlayerInfo.Open(entityId, name);
        if (entityId != 0) SendRequestPlayerInfo(entityId);
        else SendRequestPlayerInfoByName(name);
    }

    /// <summary>0 when no such player is in view.</summary>
    int EntityIdOfPlayer(string name)
    {
        if (_world == null || name.Length == 0) return 0;
        // CharacterNameRules.Same decides what counts as the same name; entities of other kinds
        // are passed over even if their name fits.
        foreach (var view in _world.All)
            if (view.Kind == EntityKind.Player && CharacterNameRules.Same(view.Name, name)) return view.EntityId;
        return 0;
    }

    void ReadPlayerInfo(ref PacketReader reader)
    {
        var info = PlayerInfoPacket.ReadHeader(ref reader);
        _connection.PlayerInfo.Apply(info, ReadRows(_playerInfoWorn, info.WornCount, ref reader, ReadWorn));
    }

    static WornView ReadWorn(ref PacketReader reader)
    {
        var item = PlayerInfoPacket.ReadWorn(ref reader);
        return new WornView(item.Slot, item.Kind, item.ItemId);
    }

    void ApplyPlayerInfoMissing(string name)
    {
        var playerInfo = _connection.PlayerInfo;
        // Who was asked for by entity id has no name in the answer.
        if (name.Length == 0) name = playerInfo.Awaited;
        // Closing only on a match keeps a late failure for one player from shutting a window that
        // now waits for another.
        if (playerInfo.WaitingFor(name)) playerInfo.Close();
        ShowNotice(Loc.T("Không tra được thông tin của ") + name + Loc.T("."));
    }

    void SendRequestPlayerInfo(int entityId)
    {
        if (entityId != 0) Send(new RequestPlayerInfoPacket { EntityId = entityId });
    }

    void SendRequestPlayerInfoByName(string name)
    {
        if (name.Length > 0) Send(new RequestPlayerInfoPacket { Name = name });
    }
}
