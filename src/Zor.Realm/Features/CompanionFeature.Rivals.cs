using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// On the land that the factions fight over each has a sword of its own. It leaves everybody in peace who leaves it in peace, and
/// is what a lone player of the other faction can try an open fight with.
/// </summary>
sealed partial class CompanionFeature
{
    const int RivalLevel = 26;
    const double RestSeconds = 60;

    /// <summary>On the way from the own gate to the middle.</summary>
    const float PostAt = 0.8f;

    static readonly string[] RivalNames = ["Thiết Kiếm Mai", "Lãnh Nguyệt Sương"];

    readonly List<Player> _rivals = [];

    void PostRival(string name, string faction)
    {
        if (PostOf(faction) == null) return;
        var rival = MoveIn(name, faction, World.Content.Roles.BaseClasses.All[0].Key, RivalLevel);
        Dress(rival);
        _rivals.Add(rival);
        Return(rival);
    }

    (MapDefinition Map, float X, float Y)? PostOf(string faction) =>
        World.Content.Maps.All.FirstOrDefault(map => map.Contested) is { } map
        && map.Gates.FirstOrDefault(gate => gate.ToMap?.Faction == faction) is { } gate
            ? (map, float.Lerp((float)gate.X, (float)map.EntryX, PostAt), float.Lerp((float)gate.Y, (float)map.EntryY, PostAt))
            : null;

    void Return(Player rival)
    {
        var (map, x, y) = PostOf(rival.Data.Faction)!.Value;
        (x, y) = World.ZonesOf(map)[0].FreeSpotNear(x, y);
        World.Travel(rival, World.ZonesOf(map)[0], x, y);
        rival.StruckBy = null;
        World.Revive.Raise(rival, 1);
    }

    /// <summary>Whoever has struck first, as long as it stays near and in sight.</summary>
    static Player? EnemyOf(Player rival) =>
        rival.Alive && rival.StruckBy is { Alive: true } enemy && enemy.Zone == rival.Zone && rival.DistanceTo(enemy) < Lost
        && Relations.Sees(rival, enemy)
            ? enemy
            : null;

    void Guard(Player rival, double now)
    {
        Answer(rival);
        if (EnemyOf(rival) is { } enemy) Say(rival, new AttackIntentPacket { TargetEntityId = enemy.Id });
        else if (rival.StruckBy != null && (rival.Alive || now > rival.FoughtAt + RestSeconds)) Return(rival);
    }
}

sealed partial class Player
{
    /// <summary>The player who has struck this one last.</summary>
    public Player? StruckBy { get; set; }
}
