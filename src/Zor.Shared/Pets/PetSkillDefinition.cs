/*
 * Reads one level of a pet skill from its config element and answers simple questions about it.
 * Read takes the id, then the fields that all kinds share, and then lets Kind choose between
 * ReadActive and ReadPassive for the rest. Fields that a kind does not use keep their defaults, 0
 * or empty, and keys for them are not read.
 */
using System.Globalization;

namespace Zor.Shared;

/// <summary>
/// Numbering starts at 1, so the default value 0 matches none of the names.
/// </summary>
public enum PetSkillKind : byte
{
    Physical = 1,
    Magic = 2,
    MagicArea = 3,
    HealHp = 4,
    HealMp = 5,
    Passive = 6,
}

/// <summary>One level of a pet skill. The levels of a skill share its name and species; each has its own id.</summary>
public sealed class PetSkillDefinition
{
    /// <summary>
    /// One empty dictionary shared by the skills without "classStats", so StatFor needs no null
    /// check.
    /// </summary>
    static readonly IReadOnlyDictionary<string, string> NoClassStats = new Dictionary<string, string>();

    public ushort Id { get; init; }
    public string Name { get; init; } = "";
    public byte Species { get; init; }
    public int Level { get; init; }
    public int NeedLevel { get; init; }

    /// <summary>Learnt from a skill book, not by growing.</summary>
    public bool Book { get; init; }

    public PetSkillKind Kind { get; init; }
    /// <summary>
    /// This and the other properties with a private setter are filled by ReadActive or ReadPassive
    /// once the object exists, so they cannot be init-only.
    /// </summary>
    public double CooldownSeconds { get; private set; }
    public int Value { get; private set; }
    /// <summary>
    /// Filled for two kinds with different ranges: 0 to 100 for Physical, 0.1 to 10 for Passive. It
    /// stays 0 for the others.
    /// </summary>
    public double Multiply { get; private set; }
    public double Distance { get; private set; }
    public string Element { get; private set; } = "";
    /// <summary>
    /// 0 means that no area was given, because a radius that is read is at least 0.5.
    /// </summary>
    public double Radius { get; private set; }

    /// <summary>The stat that a passive skill multiplies.</summary>
    public string Stat { get; private set; } = "";

    /// <summary>Other stats for owners of some base classes.</summary>
    public IReadOnlyDictionary<string, string> ClassStats { get; private set; } = NoClassStats;

    public bool Active => Kind != PetSkillKind.Passive;

    /// <summary>
    /// False for both heals and for passive skills. ReadActive also uses it to decide whether
    /// "distance" is needed.
    /// </summary>
    public bool Damages => Kind is PetSkillKind.Physical or PetSkillKind.Magic or PetSkillKind.MagicArea;

    /// <summary>
    /// The entry for the owner's base class wins, and Stat serves the rest. Null is tested first
    /// because a dictionary lookup throws on a null key.
    /// </summary>
    public string StatFor(string? baseClass) =>
        baseClass is not null && ClassStats.TryGetValue(baseClass, out var stat) ? stat : Stat;

    internal static PetSkillDefinition Read(string file, JsonValue element)
    {
        ConfigReader.RequireObjectElement(file, element, "skills");
        // The first row has no owner, since the id is not known until it has been read.
        var id = new Row(file, element, "skills", "").Int("id", 1, ushort.MaxValue);
        // The second row carries the id as owner for the reads that follow. Invariant formatting
        // keeps that text the same under each system culture.
        var row = new Row(file, element, "skills", id.ToString(CultureInfo.InvariantCulture));
        var skill = new PetSkillDefinition
        {
            Id = (ushort)id,
            Kind = row.Name<PetSkillKind>("kind", kind => $"kỹ năng pet {id} có kind lạ \"{kind}\""),
            Name = row.Text("name"),
            Species = (byte)row.Int("species", 1, byte.MaxValue),
            Level = row.Int("level", 1, 100),
            NeedLevel = row.Int("needLevel", 0, 200),
            Book = row.OptionalFlag("book"),
        };
        // Must follow the initializer: Active depends on Kind, and ReadPassive quotes Id in its
        // fault.
        if (skill.Active) skill.ReadActive(row);
        else skill.ReadPassive(row);
        return skill;
    }

    void ReadActive(Row row)
    {
        CooldownSeconds = row.Number("cooldown", 0, 100000);
        Value = row.Int("value", 0, 100000);
        if (Kind == PetSkillKind.Physical) Multiply = row.Number("multiply", 0, 100);
        if (Damages) Distance = row.Number("distance", 0, 100);
        if (Kind is PetSkillKind.Magic or PetSkillKind.MagicArea) Element = row.Text("element");
        // An area spell must give a radius, while a physical skill may: without the key it keeps
        // 0. For the remaining kinds the key is passed over.
        if (Kind == PetSkillKind.MagicArea || (Kind == PetSkillKind.Physical && row.Has("radius")))
            Radius = row.Number("radius", 0.5, 100);
    }

    void ReadPassive(Row row)
    {
        Stat = row.Text("stat");
        Multiply = row.Number("multiply", 0.1, 10);
        // Leaves the shared empty dictionary in place, so StatFor gives Stat for each class.
        if (!row.Has("classStats")) return;
        var stats = new Dictionary<string, string>();
        foreach (var entry in row.Objects("classStats"))
        {
            var baseClass = entry.Text("baseClass");
            // A base class may appear once; a second entry throws instead of replacing the first.
            // The entry's "stat" is read before the add is tried, so a fault in it is reported
            // before the duplicate.
            if (!stats.TryAdd(baseClass, entry.Text("stat")))
                throw entry.Fault($"kỹ năng pet {Id} khai classStats trùng nghề \"{baseClass}\"");
        }

        ClassStats = stats;
    }
}
