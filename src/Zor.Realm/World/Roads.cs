using Zor.Shared;

namespace Zor.Realm;

/// <summary>How a player gets to another place of his own will.</summary>
enum Way
{
    Gate,
    Zone,
    Teleport,
}

/// <summary>Who may leave now, and for where: every journey that a player begins himself asks here first.</summary>
sealed class Roads(GameWorld world)
{
    double FightSeconds => world.Content.Stats.Formula.InCombatSeconds;

    public bool IsFighting(Player player) => world.Now - player.FoughtAt < FightSeconds;

    /// <summary>
    /// Whoever fights with players gets away only on foot, out of a guild war not even so, and whoever brings somebody somewhere
    /// must walk all the way.
    /// </summary>
    /// <param name="needLevel">What the gate asks for; without a gate, the level of the land's weakest monsters.</param>
    public TravelRejection Refusal(Player player, Way way, int needLevel)
    {
        if (way == Way.Teleport && player.Zone.Owner != null) return TravelRejection.NotFromHere;
        var busy = !player.Alive || player.Effects.Rooted || player.Zone.Owner is GuildWarMatch { Locked: true }
            || (way != Way.Gate && world.Now - player.FoughtPlayersAt < FightSeconds)
            || (way == Way.Teleport && player.Escort != null);
        return busy ? TravelRejection.Busy
            : player.Level < needLevel ? TravelRejection.LevelTooLow
            : TravelRejection.None;
    }

    /// <summary>For a teleport to somewhere on that map. The other people's land is entered on foot or not at all.</summary>
    public TravelRejection Refusal(Player player, MapDefinition map) => map.IsForeignTerritoryFor(player.Data.Faction)
        ? TravelRejection.NoSuchPlace
        : Refusal(player, Way.Teleport, map.MonsterMinLevel);

    /// <summary>Tells the player that no teleport leads there, and why: the refusal by itself speaks of gates and names neither place nor level.</summary>
    public static void Refuse(Player player, TravelRejection refusal, MapDefinition map)
    {
        player.Send(new TravelRejectedPacket { Reason = refusal });
        if (!player.Alive) ChatFeature.Tell(player, "Hồi sinh rồi mới dịch chuyển được.");
        else if (refusal == TravelRejection.LevelTooLow)
            ChatFeature.Tell(player, $"Từ cấp {map.MonsterMinLevel} mới dịch chuyển tới {map.DisplayName} được.");
        else if (refusal == TravelRejection.NoSuchPlace)
            ChatFeature.Tell(player, $"{map.DisplayName} là đất của phe khác, chỉ đi bộ mới vào được.");
    }

    /// <summary>
    /// Where somebody comes out of a dungeon: at that place, or at the guard who has let one in while the land is still too
    /// dangerous to walk home through.
    /// </summary>
    public (MapDefinition Map, float X, float Y) Outside(Player player, MapDefinition map, float x, float y)
    {
        if (player.Level >= map.MonsterMinLevel || !world.Content.Dungeons.TryGetByMap(player.Zone.Map.Key, out var dungeon))
            return (map, x, y);
        foreach (var key in dungeon.Npcs)
            if (world.Content.Npcs.TryGet(key, out var guard) && world.Content.Maps.TryGet(guard.MapKey, out var home)
                && home.Faction == player.Data.Faction)
            {
                (x, y) = Beside(world.OpenZone(home), guard);
                return (home, x, y);
            }

        return (map, x, y);
    }

    /// <summary>The place where the dungeon that the player is in lets everybody out.</summary>
    public (MapDefinition Map, float X, float Y)? Outside(Player player) =>
        world.Content.Dungeons.TryGetByMap(player.Zone.Map.Key, out var dungeon)
        && world.Content.Maps.TryGet(dungeon.ReturnMap, out var map)
            ? Outside(player, map, map.EntryPoint.X, map.EntryPoint.Y)
            : null;

    public static (float X, float Y) Beside(Zone zone, NpcDefinition npc) => zone.FreeSpotNear((float)npc.X + 1, (float)npc.Y);
}

sealed partial class Player
{
    /// <summary>The last blow given to another player or taken from one, in the world's seconds.</summary>
    public double FoughtPlayersAt { get; set; } = double.NegativeInfinity;
}
