namespace Zor.Shared;

public enum GoodsUseKind : byte
{
    None = 0,
    Heal = 1,
    Speaker = 2,

    /// <summary>Gives gems, resets the skills, or does something to a pet.</summary>
    Chest = 3,

    Exp = 4,

    /// <summary>The user picks one of several options.</summary>
    Choice = 5,

    EventBox = 6,

    /// <summary>One weighted row is drawn.</summary>
    LootBox = 7,

    ExpBoost = 8,
    Mount = 9,
    Rename = 10,
    ClassChange = 11,
    Title = 12,
}

/// <summary>What using a goods does. Fields that do not belong to the kind keep their empty values.</summary>
public sealed class GoodsUse
{
    public GoodsUseKind Kind { get; internal init; }
    public int NeedLevel { get; internal init; }
    public int Hp { get; internal init; }
    public int Mp { get; internal init; }

    /// <summary>Goods of one group cool down together.</summary>
    public string CooldownGroup { get; internal init; } = "";

    public double CooldownSeconds { get; internal init; }
    public int GemsMin { get; internal init; }
    public int GemsMax { get; internal init; }
    public int ExpPercent { get; internal init; }
    public int ExpLevel { get; internal init; }
    public int ExpBoostMinutes { get; internal init; }

    /// <summary>The booster raises damage instead of experience.</summary>
    public bool BoostsDamage { get; internal set; }

    public bool ResetsSkills { get; internal set; }
    public GoodsPetUse? Pet { get; internal set; }
    public IReadOnlyList<GoodsChoice> Choices { get; internal set; } = [];

    /// <summary>The user's level picks the option.</summary>
    public bool ByLevel { get; internal set; }

    public IReadOnlyList<GoodsLootRow> Loot { get; internal set; } = [];
    public ushort MountSprite { get; internal set; }
    public string MountName { get; internal set; } = "";

    /// <summary>0 is for good.</summary>
    public int MountDays { get; internal set; }

    /// <summary>How many fragments assemble the mount; 0 when it cannot be assembled.</summary>
    public int MountFragments { get; internal set; }

    public bool MountWings { get; internal set; }

    /// <summary>0 when the card does not say.</summary>
    public double MountSpeed { get; internal set; }

    /// <inheritdoc cref="MountSpeed"/>
    public int MountLines { get; internal set; }

    public GoodsTitleUse? Title { get; internal set; }

    /// <summary>The goods expires after this many days; 0 never.</summary>
    public int ExpireDays { get; internal set; }

    /// <summary>The option that a character of this level gets: the one that asks for the highest level it has.</summary>
    public int ChoiceForLevel(int level)
    {
        var best = -1;
        for (var i = 0; i < Choices.Count; i++)
            if (Choices[i].MinLevel <= level && (best < 0 || Choices[i].MinLevel > Choices[best].MinLevel)) best = i;
        return Math.Max(0, best);
    }
}

/// <summary>One option of a choice chest.</summary>
public sealed record GoodsChoice(string Name, IReadOnlyList<GoodsChoiceItem> Items, int MinLevel);

/// <param name="Key">A goods, weapon or armour key.</param>
/// <param name="Holes">The gem holes that the piece comes with (<see cref="GemLevel"/>).</param>
public sealed record GoodsChoiceItem(string Key, int Count, sbyte[] Holes);

/// <summary>One row of a loot box.</summary>
public sealed record GoodsLootRow(int Weight, IReadOnlyList<GoodsChoiceItem> Items, long Gold, int Gems, int Potions);
