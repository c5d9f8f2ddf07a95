using Zor.Shared;

namespace Zor.Realm;

sealed class Monster : Entity
{
    public Monster(int id, SpawnPoint home, MonsterDefinition kind, StatFormula formula)
        : base(id)
    {
        Home = home;
        Kind = kind;
        Level = kind.Level;
        Stats = kind.ToCombatStats(formula);
        Hp = MaxHp;
        Mp = MaxMp;
    }

    public SpawnPoint Home { get; }
    public MonsterDefinition Kind { get; }
    public override string Name => Kind.DisplayName;

    public Entity? Target { get; set; }

    /// <summary>Walks back to where it lives and lets nobody disturb it.</summary>
    public bool GoingHome { get; set; }

    public (float X, float Y)? Goal { get; set; }
    public double NextThoughtAt { get; set; }
    public double SkillReadyAt { get; set; }

    /// <summary>Who hurt it how much; decides whose prey it is.</summary>
    public Dictionary<Player, long> Hurts { get; } = [];

    public void Provoke(Entity source, int damage)
    {
        if (source is Player player)
            Hurts[player] = Hurts.GetValueOrDefault(player) + damage;
        if (!GoingHome)
            Target ??= source;
    }

    public override EntitySpawnPacket Spawn() => new()
    {
        EntityId = Id,
        Kind = EntityKind.Monster,
        ArchetypeId = Kind.Id,
        Name = Kind.DisplayName,
        Level = Level,
        X = X,
        Y = Y,
        Direction = Facing,
        Hp = Hp,
        MaxHp = MaxHp,
        GuildIcon = Kind.ScalePercent,
        SpriteId = Kind.SpriteId,
        AnimId = Kind.AnimId,
    };
}
