/*
 * Reads the pet configuration into lookups by species, skill and sprite, and keeps the loaded
 * catalog in one static slot that Current hands out. Parse builds a whole catalog in a fixed
 * order: rules first, because reading a species needs them, then species, then skills, which are
 * filed under their species. It ends with the checks and the sorting that need everything to be
 * present. Any fault throws, so a catalog comes out complete or not at all.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>Every pet species with its skills, and the rules that all pets live by.</summary>
public sealed class PetCatalog
{
    public const string FileName = "config/pets.json";

    static readonly CatalogSlot<PetCatalog> Slot = new(FileName);

    readonly Dictionary<byte, PetSpecies> _species = [];
    /// <summary>
    /// Keeps the order of the file, which decides the first match in SpriteScale.
    /// </summary>
    readonly List<PetSpecies> _speciesOrder = [];
    readonly Dictionary<ushort, PetSkillDefinition> _skills = [];
    /// <summary>
    /// Keyed by the species a skill names. Every species has a list, if only an empty one; one that
    /// borrows its skills is sent to the lender's list by SkillSpecies.
    /// </summary>
    readonly Dictionary<byte, List<PetSkillDefinition>> _bySpecies = [];

    public static PetCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;
    /// <summary>
    /// Parsing comes before Set, so a faulty text throws while the slot still holds what it held.
    /// </summary>
    public static PetCatalog Load(string json) => Slot.Set(Parse(json));
    public static PetCatalog LoadFromFile(string path) => Load(Slot.ReadFile(path));
    public static void ResetForTests() => Slot.Clear();

    public PetRules Rules { get; private init; } = new();
    public ChaosRules Chaos { get; private init; } = new();
    public IReadOnlyList<PetSpecies> Species => _speciesOrder;

    public bool TryGetSpecies(byte id, [NotNullWhen(true)] out PetSpecies? species) =>
        _species.TryGetValue(id, out species);

    public bool TryGetSkill(ushort id, [NotNullWhen(true)] out PetSkillDefinition? skill) =>
        _skills.TryGetValue(id, out skill);

    /// <summary>
    /// Follows one step only: if 3 borrows from 2 and 2 borrows from 1, species 3 gets the skills
    /// filed under 2. An unknown species gives itself back, and SkillsOf then finds nothing.
    /// </summary>
    public byte SkillSpecies(byte species) => _species.TryGetValue(species, out var found) ? found.SkillsFrom : species;

    /// <summary>What the species can learn, by need level and then id.</summary>
    public IReadOnlyList<PetSkillDefinition> SkillsOf(byte species) =>
        _bySpecies.TryGetValue(SkillSpecies(species), out var skills) ? skills : [];

    /// <summary>
    /// Clamps instead of failing: with five qualities, −1 gives the first and 9 the last.
    /// </summary>
    public PetQualityRule Quality(int index) =>
        Rules.Qualities.Count == 0 ? new() : Rules.Qualities[Math.Clamp(index, 0, Rules.Qualities.Count - 1)];

    /// <summary>
    /// Compares the exact key, case included, and gives −1 when no rule has it.
    /// </summary>
    public int QualityIndex(string? key)
    {
        for (var i = 0; i < Rules.Qualities.Count; i++)
            if (Rules.Qualities[i].Quality == key) return i;
        return -1;
    }

    /// <summary>
    /// Gives −1 both for an unknown species and for a quality without a rule; PetLogic.NewAdult
    /// raises that to 0.
    /// </summary>
    public int SpeciesQuality(byte species) =>
        _species.TryGetValue(species, out var found) ? QualityIndex(found.Quality) : -1;

    /// <summary>Fragments that fuse into a whole pet of the species.</summary>
    public int FusionCost(byte species) =>
        _species.TryGetValue(species, out var found) ? Chaos.FusionCostFor(found.Quality) : 0;

    public double SpriteScale(ushort sprite)
    {
        foreach (var species in _speciesOrder)
            if (species.ChildSprite == sprite || species.AdultSprite == sprite) return species.Scale;
        return 1;
    }

    /// <summary>
    /// Makes a new list on each call, never an empty one, because Parse refuses a file in which no
    /// species has RandomEgg.
    /// </summary>
    public List<PetSpecies> RandomEggSpecies() => _speciesOrder.FindAll(species => species.RandomEgg);

    public static PetCatalog Parse(string json)
    {
        var root = ConfigReader.ParseObject(FileName, json);
        var catalog = new PetCatalog
        {
            Rules = PetRules.Read(FileName, root),
            Chaos = root.Member("chaos") is { } chaos ? ChaosRules.Read(FileName, chaos) : new(),
        };
        foreach (var element in ConfigReader.RequireArray(FileName, root, "species").Items)
            catalog.Add(PetSpecies.Read(FileName, element, catalog.Rules), element);
        if (!catalog._speciesOrder.Exists(species => species.RandomEgg))
            throw new ConfigException(FileName, "không loài nào ra từ trứng ngẫu nhiên");
        // Has to follow the species, since adding a skill looks for the list that its species
        // made.
        foreach (var element in ConfigReader.RequireArray(FileName, root, "skills").Items)
            catalog.Add(PetSkillDefinition.Read(FileName, element), element);

        // Waits until all species are in, because one may borrow from another that stands later in
        // the file.
        foreach (var species in catalog._speciesOrder)
            if (!catalog._species.ContainsKey(species.SkillsFrom))
                throw new ConfigException(FileName,
                    $"loài {species.Id} mượn kỹ năng của loài {species.SkillsFrom} không có");
        // PetLogic.LearnAuto walks this list once and learns levels strictly one after the other.
        // With level 1 needing pet level 5 and level 2 needing 10, a pet of level 10 learns both
        // in this order; the other way round it would get only level 1.
        foreach (var skills in catalog._bySpecies.Values)
            skills.Sort((a, b) => (a.NeedLevel, a.Id).CompareTo((b.NeedLevel, b.Id)));
        return catalog;
    }

    void Add(PetSpecies species, JsonValue element)
    {
        if (!_species.TryAdd(species.Id, species))
            throw new ConfigException(FileName, $"loài pet {species.Id} khai hai lần", element.Line);
        _speciesOrder.Add(species);
        _bySpecies.Add(species.Id, []);
    }

    void Add(PetSkillDefinition skill, JsonValue element)
    {
        if (!_skills.TryAdd(skill.Id, skill))
            throw new ConfigException(FileName, $"kỹ năng pet {skill.Id} khai hai lần", element.Line);
        if (!_bySpecies.TryGetValue(skill.Species, out var skills))
            throw new ConfigException(
                FileName, $"kỹ năng pet {skill.Id} thuộc loài {skill.Species} không có", element.Line);
        skills.Add(skill);
    }
}
