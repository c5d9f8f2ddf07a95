/*
 * Lets a player see the copies of his map and move to another one. Both requests start from
 * ZonesFor, so what can be chosen is limited to the same set that the list is drawn from. Change
 * checks the choice and then travels to the same coordinates in the new copy, or sends back the
 * reason for refusing.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>The parallel copies of a map: listing them and changing from one to another.</summary>
sealed class ZoneFeature(GameWorld world) : Feature(world)
{
    public override void Register(Handlers on)
    {
        on.On<RequestZoneListPacket>((player, _) => SendList(player));
        on.On<ChangeZoneIntentPacket>(Change);
    }

    /// <summary>A copy that belongs to somebody is all there is for those in it.</summary>
    List<Zone> ZonesFor(Player player) => player.Zone.Owner == null ? World.ZonesOf(player.Zone.Map) : [player.Zone];

    void SendList(Player player)
    {
        var map = player.Zone.Map;
        var zones = ZonesFor(player);
        // The header announces this number, so exactly as many entries have to follow it.
        var count = Math.Min(zones.Count, ZoneListPacket.MaxZones);
        var writer = World.Writer();
        new ZoneListPacket
        {
            MapKey = map.Key,
            MapDisplayName = map.DisplayName,
            CurrentIndex = (ushort)player.Zone.Index,
            Count = (byte)count,
        }.WriteHeader(ref writer);
        foreach (var zone in zones.Take(count))
            ZoneListPacket.WriteZone(ref writer, new ZoneListEntry
            {
                Index = (ushort)zone.Index,
                PlayerCount = (ushort)zone.Players.Count,
                Door = zone.Players.Count < map.ZoneCapacityHard ? ZoneDoorState.Open : ZoneDoorState.Full,
            });
        player.Send(writer.Written);
    }

    void Change(Player player, ChangeZoneIntentPacket intent)
    {
        var map = player.Zone.Map;
        // In a copy with an owner the only match is the player's own zone, so he gets SameZone or
        // NoSuchZone and stays where he is.
        var zone = ZonesFor(player).Find(zone => zone.Index == intent.ZoneIndex);
        // The null check comes first, as the later ones read the zone; it also means that zone
        // isn't null when the journey starts.
        var refusal = zone == null ? TravelRejection.NoSuchZone
            : zone == player.Zone ? TravelRejection.SameZone
            : zone.Players.Count >= map.ZoneCapacityHard ? TravelRejection.ZoneFull
            : World.Roads.Refusal(player, Way.Zone, 0);
        if (refusal != TravelRejection.None)
            player.Send(new TravelRejectedPacket { Reason = refusal, ZoneIndex = intent.ZoneIndex });
        else World.Travel(player, zone!, player.X, player.Y);
    }
}
