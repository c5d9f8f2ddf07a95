/*
 * Connects the zone board and panel to the server. Each connection scope owns one pair.
 * TickZonePanel sends the player's pick and, while the panel is open, asks for the list again
 * whenever the board calls it due; ReadZoneList puts the answer on the board.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Zones Zones = new();
    }

    /// <summary>The zones of the map, as far as they were asked for.</summary>
    internal sealed class Zones
    {
        public readonly ZoneBoard Board = new();
        public readonly ZonePanel Panel = new();

        public void Forget()
        {
            Board.Forget();
            Panel.Visible = false;
        }
    }

    /// <summary>The map's name while the character is in one of its zones.</summary>
    string ZoneLabel => _connection.Place.ZoneIndex > 0 ? _connection.Place.MapName : "";

    void TickZonePanel()
    {
        var zones = _connection.Zones;
        var picked = zones.Panel.Tick();
        if (picked > 0) SendChangeZone(picked);
        if (zones.Panel.Visible && MyEntityId != 0 && zones.Board.NeedsRefresh(Clock.Now)) SendRequestZoneList();
    }

    void ReadZoneList(ref PacketReader reader)
    {
        var list = ZoneListPacket.ReadHeader(ref reader);
        var zones = new ZoneListEntry[list.Count];
        // The entries follow the header in the stream, and the board gets them only once all are
        // read.
        for (var i = 0; i < zones.Length; i++) zones[i] = ZoneListPacket.ReadZone(ref reader);
        _connection.Zones.Board.Apply(list.MapKey, list.MapDisplayName, list.CurrentIndex, zones);
    }

    void SendChangeZone(int zoneIndex) => SendConnected(new ChangeZoneIntentPacket { ZoneIndex = (ushort)zoneIndex });

    void SendRequestZoneList()
    {
        // Marked only when really sent; otherwise the list stays due and the next tick tries
        // again.
        if (SendConnected(new RequestZoneListPacket())) _connection.Zones.Board.MarkRequested(Clock.Now);
    }
}
