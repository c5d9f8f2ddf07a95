using Zor.Shared;

namespace Zor.Realm;

sealed class Monster : Entity
{
    /// <summary>Whom it turns to must have given it that much more reason than whom it fights.</summary>
    const double TurnFactor = 1.1;

    readonly CombatStats _own;
    readonly Dictionary<Entity, double> _anger = [];

    public Monster(int id, SpawnPoint home, MonsterDefinition kind, StatFormula formula)
        : base(id)
    {
        Home = home;
        Kind = kind;
        Level = kind.Level;
        Stats = _own = kind.ToCombatStats(formula);
        Hp = MaxHp;
        Mp = MaxMp;
    }

    public SpawnPoint Home { get; }
    public MonsterDefinition Kind { get; }
    public override string Name => Kind.DisplayName;

    public Entity? Target
    {
        get;
        set
        {
            if (field != value) Detour.Clear();
            field = value;
        }
    }

    public double SawTargetAt { get; set; }

    /// <summary>When it was last at home in peace. Whoever has exchanged blows since then may have fallen in its fight.</summary>
    public double PeaceAt { get; set; }

    /// <summary>Walks back to where it lives and lets nobody disturb it.</summary>
    public bool GoingHome { get; private set; }

    /// <summary>When its wounds heal, once it is at home.</summary>
    public double HealsAt { get; set; }

    /// <summary>Has dealt a blow since it last drew back.</summary>
    public bool HasStruck { get; set; }

    /// <summary>How near to its home it leads the fight back.</summary>
    public float? DrawsBackTo
    {
        get;
        set
        {
            if (field != value) Detour.Clear();
            field = value;
        }
    }

    public (float X, float Y)? Goal { get; set; }

    /// <summary>The corners of the way round what it couldn't run through.</summary>
    public Queue<(float X, float Y)> Detour { get; } = [];

    public double NextThoughtAt { get; set; }
    public double SkillReadyAt { get; set; }

    /// <summary>Who hurt it how much; decides whose prey it is.</summary>
    public Dictionary<Player, long> Hurts { get; } = [];

    /// <summary>Who has hurt it most in the party that has hurt it most, whoever struck the last blow.</summary>
    public Player? Hunter => Hurts.GroupBy(hurt => (object?)hurt.Key.Party ?? hurt.Key)
        .MaxBy(hunters => hunters.Sum(hurt => hurt.Value))?.MaxBy(hurt => hurt.Value).Key;

    /// <summary>Wounds make it angry: it fights whoever has angered it most.</summary>
    public void Provoke(Entity source, double anger)
    {
        if (source == this) return;
        anger += _anger.GetValueOrDefault(source);
        _anger[source] = anger;
        if (!GoingHome && (Target == null || anger > _anger.GetValueOrDefault(Target) * TurnFactor)) Target = source;
    }

    /// <summary>Makes somebody worth more anger than all who have hurt it.</summary>
    public void Taunt(Entity source, double threat)
    {
        _anger[source] = _anger.Values.DefaultIfEmpty().Max() + threat;
        if (!GoingHome) Target = source;
    }

    /// <summary>Turns to the next enemy whom it can still get at, or else goes home; who <paramref name="searches"/> stays for now.</summary>
    public void LoseTarget(bool searches = false)
    {
        var next = _anger.Where(entry => entry.Key != Target && Sees(entry.Key)).OrderByDescending(entry => entry.Value)
            .Select(entry => entry.Key).FirstOrDefault();
        if (next == null && searches) return;
        Target = next;
        GoingHome = next == null;
    }

    /// <summary>Somebody has gone where it can't follow.</summary>
    public void Forget(Player gone)
    {
        Hurts.Remove(gone);
        _anger.Remove(gone);
        if (Target == gone) LoseTarget();
    }

    public void GiveUp()
    {
        Target = null;
        GoingHome = true;
    }

    public bool Sees(Entity other) => other.Alive && other.Cell >= 0 && other.Zone == Zone && Relations.Sees(this, other);

    /// <summary>Is back at home, as wounded and as angry as before.</summary>
    public void Arrive() => (GoingHome, HasStruck, DrawsBackTo) = (false, false, null);

    /// <summary>At home everything is forgotten and healed.</summary>
    public void ComeHome()
    {
        Arrive();
        Hurts.Clear();
        _anger.Clear();
        Effects.RemoveAll(_ => true);
        Restore(MaxHp, MaxMp);
    }

    public override void Recalculate()
    {
        Stats = _own.Modified(Effects.Of, scaleAttributes: true);
        Hp = Math.Min(Hp, MaxHp);
        VitalsChanged = true;
    }

    public override EntitySpawnPacket Spawn() => base.Spawn() with
    {
        Kind = EntityKind.Monster,
        ArchetypeId = Kind.Id,
        GuildIcon = Kind.ScalePercent,
        SpriteId = Kind.SpriteId,
        AnimId = Kind.AnimId,
    };
}
