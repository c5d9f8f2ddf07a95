namespace Zor.Shared;

public enum PetStage : byte
{
    Egg = 0,
    Child = 1,
    Adult = 2,
}

public enum PetAbility : byte
{
    Rage = 0,
    Wit = 1,
    Agile = 2,
}

/// <summary>The state of one pet.</summary>
public sealed class PetRecord
{
    public const int EquipSlots = 4;

    /// <summary>Never 0 for a pet of a book.</summary>
    public uint Id { get; set; }

    public byte Species { get; set; }

    /// <summary>Its place among the pet qualities.</summary>
    public byte Quality { get; set; }

    public PetStage Stage { get; set; }

    /// <summary>The name its owner gave it, or empty.</summary>
    public string Name { get; set; } = "";

    public bool Carried { get; set; }
    public int Level { get; set; }
    public int LevelMinutes { get; set; }

    /// <summary>At 0 the pet has fainted.</summary>
    public int Feeding { get; set; }

    public int HatchMinutes { get; set; }
    public int GrowthPoints { get; set; }
    public int FightPoints { get; set; }
    public int HealthyMinutes { get; set; }
    public int Rage { get; set; }
    public int Wit { get; set; }
    public int Agile { get; set; }
    public List<ushort> Skills { get; } = [];

    /// <summary>A goods id for each <see cref="PetEquipSlot"/>; 0 is an empty slot.</summary>
    public ushort[] Equip { get; } = new ushort[EquipSlots];

    public bool IsEgg => Stage == PetStage.Egg;

    public bool Fainted => !IsEgg && Feeding <= 0;

    public int AbilityTotal => Rage + Wit + Agile;

    public bool HasEquipment => Array.Exists(Equip, goods => goods != 0);

    public int Ability(PetAbility ability) => ability switch
    {
        PetAbility.Rage => Rage,
        PetAbility.Wit => Wit,
        _ => Agile,
    };

    public void SetAbility(PetAbility ability, int value)
    {
        if (ability == PetAbility.Rage) Rage = value;
        else if (ability == PetAbility.Wit) Wit = value;
        else Agile = value;
    }
}
