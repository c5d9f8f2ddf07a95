using Zor.Shared;

namespace Zor.Realm;

/// <summary>What the client shows an entity doing; the values travel in entity states.</summary>
enum Pose : byte
{
    Idle = 0,
    Run = 1,
    Attack = 4,
    Hit = 5,
    Death = 6,
    Skill = 7,
}

/// <summary>Anything that stands in a zone and can be seen by players.</summary>
abstract class Entity(int id)
{
    public int Id => id;
    public Zone Zone { get; set; } = null!;
    public float X { get; set; }
    public float Y { get; set; }
    public Direction8 Facing { get; set; }
    public Pose Pose { get; set; }
    public int Level { get; set; } = 1;
    public int Hp { get; set; }
    public int MaxHp { get; set; }

    public bool Alive => Hp > 0;

    /// <summary>Place, facing or pose have changed since the viewers were last told.</summary>
    public bool Stirred { get; set; }

    /// <summary>Where the zone's grid keeps it.</summary>
    public int Cell { get; set; } = -1;

    public abstract string Name { get; }

    public abstract EntitySpawnPacket Spawn();

    public float DistanceTo(Entity other) => DistanceTo(other.X, other.Y);

    public float DistanceTo(float x, float y) => MathF.Sqrt((X - x) * (X - x) + (Y - y) * (Y - y));

    public void Face(float x, float y)
    {
        if (x != X || y != Y)
            Facing = DirectionUtil.FromVector(x - X, y - Y);
    }
}
