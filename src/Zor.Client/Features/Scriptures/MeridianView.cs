namespace Zor.Client;

/// <summary>A meridian as the library shows it. Each change of the character makes a new one.</summary>
public sealed class MeridianView
{
    /// <param name="Tier">The tier that unlocks it, from 1.</param>
    /// <param name="Active">Cast by the player; the others work by themselves.</param>
    public readonly record struct SkillRow(int Id, string Name, int Tier, bool Unlocked, bool Active);

    /// <summary>Its place in the catalog, which names it in requests.</summary>
    public int Index { get; init; }
    public string Name { get; init; } = "";

    /// <summary>The class that it opens, and the role which that gives in the character's faction; none when there is no such role.</summary>
    public string ClassName { get; init; } = "";
    public RoleId Role { get; init; }

    public int Opened { get; init; }
    public int NodeCount { get; init; }
    public int CompletedTiers { get; init; }
    public int TierCount { get; init; }

    /// <summary>Of the next node, both from 1; 0 when every node is open.</summary>
    public int NextTier { get; internal set; }
    public int NextNode { get; internal set; }
    public bool NextIsBreakthrough => NextNode == ScriptureCatalog.NodesPerTier;
    public string NextBonus { get; internal set; } = "";
    public int NeedCores { get; internal set; }
    public int NeedBooks { get; internal set; }
    public string NeedBookName { get; internal set; } = "";
    public int HaveBooks { get; internal set; }

    /// <summary>Why the next node can't be opened; empty when it can.</summary>
    public string OpenBlocked { get; internal set; } = "";
    public bool CanOpen => OpenBlocked.Length == 0;

    /// <summary>The character plays the class of this meridian.</summary>
    public bool InUse { get; init; }

    /// <summary>Why the character can't take up the class; empty when it can.</summary>
    public string SwitchBlocked { get; internal set; } = "";
    public bool CanSwitch => SwitchBlocked.Length == 0;

    /// <summary>What all open nodes add.</summary>
    public string TotalBonus { get; init; } = "";

    /// <summary>One for each tier.</summary>
    public SkillRow[] Skills { get; init; } = [];
}
