using Zor.Shared;

namespace Zor.Realm;

/// <summary>Anything that stands in a zone, can be seen by players and can fight.</summary>
abstract class Entity(int id)
{
    const double ActionSeconds = 0.5;

    double _shownAt;

    /// <summary>What small gains have brought below a whole point; it counts with the next ones.</summary>
    double _hpRest, _mpRest;

    public int Id => id;
    public Zone Zone { get; set; } = null!;
    public float X { get; set; }
    public float Y { get; set; }
    public Direction8 Facing { get; set; }
    public CharacterState Pose { get; set; }
    public int Level { get; set; } = 1;
    public CombatStats Stats { get; set; }
    public int Hp { get; set; }
    public int Mp { get; set; }
    public int MaxHp => Stats.MaxHp;
    public int MaxMp => Stats.MaxMp;

    public bool Alive => Hp > 0;

    /// <summary>The last blow given or taken, in the world's seconds.</summary>
    public double FoughtAt { get; set; } = double.NegativeInfinity;

    public double NextAttackAt { get; set; }

    public EffectSet Effects { get; } = new();

    /// <summary>All that works on it, for a while or for good.</summary>
    public virtual IEnumerable<EffectDefinition> Working => Effects.All.Select(active => active.Effect);

    /// <summary>What may fire at its blows.</summary>
    public virtual IEnumerable<EffectDefinition> Triggers => Effects.Triggers;

    /// <summary>The skill under way, if it takes time.</summary>
    public Cast? Casting { get; set; }

    /// <summary>Place, facing or pose have changed since the viewers were last told.</summary>
    public bool Stirred { get; set; }

    /// <summary>Health, mana or level have changed since the viewers were last told.</summary>
    public bool VitalsChanged { get; set; }

    /// <summary>Where the zone's grid keeps it.</summary>
    public int Cell { get; set; } = -1;

    public abstract string Name { get; }

    /// <summary>How it is told to players who come near; each kind adds what is special about it.</summary>
    public virtual EntitySpawnPacket Spawn() =>
        new() { EntityId = Id, Name = Name, Level = Level, X = X, Y = Y, Direction = Facing, Hp = Hp, MaxHp = MaxHp };

    public float DistanceTo(Entity other) => DistanceTo(other.X, other.Y);

    public float DistanceTo(double x, double y) => MathF.Sqrt((float)((X - x) * (X - x) + (Y - y) * (Y - y)));

    public void Show(CharacterState pose)
    {
        Pose = pose;
        _shownAt = GameServer.Now;
        Stirred = true;
    }

    /// <summary>A blow is over after a moment; without this the client would show it for ever.</summary>
    public void Rest(double now)
    {
        if (Pose is CharacterState.Attack or CharacterState.Skill && Casting == null && now - _shownAt > ActionSeconds) Show(CharacterState.Idle);
    }

    /// <summary>Works out the fighting figures anew, after effects have changed.</summary>
    public virtual void Recalculate()
    {
    }

    public void Face(Entity other)
    {
        if (other != this && (other.X != X || other.Y != Y))
            Facing = DirectionUtil.FromVector(other.X - X, other.Y - Y);
    }

    /// <summary>Adds to health and mana within their limits and returns what really came.</summary>
    public (int Hp, int Mp) Restore(double hp, double mp)
    {
        if (!Alive) return (0, 0);
        var before = (Hp, Mp);
        Hp = Sum(Hp, hp, 1, MaxHp, ref _hpRest);
        Mp = Sum(Mp, mp, 0, MaxMp, ref _mpRest);
        VitalsChanged |= before != (Hp, Mp);
        return (Hp - before.Hp, Mp - before.Mp);

        static int Sum(int value, double gain, int least, int most, ref double rest)
        {
            var sum = Math.Clamp(value + rest + gain, least, most);
            rest = sum - Math.Floor(sum);
            return (int)sum;
        }
    }

    public StatChangedPacket Vitals() => new()
    {
        EntityId = Id,
        Level = Level,
        Hp = Hp,
        MaxHp = MaxHp,
        Mp = Mp,
        MaxMp = MaxMp,
    };
}
