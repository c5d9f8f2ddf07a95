/*
 * Collects the effects of one or two config texts into a single catalog that is searched by id.
 * Parse walks the sections in a fixed order and AddSection reads each element into an
 * EffectDefinition, with the kind taken from the section's name. Both texts fill the same
 * dictionary, so an id may occur only once across them.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>The buffs, debuffs, passive bonuses and triggers of skills. All kinds and both files share the ids.</summary>
public sealed class EffectCatalog
{
    public const string FileName = "effects.json";
    public const string ScriptureFileName = "scripture-effects.json";

    /// <summary>
    /// The order here is the order of reading, and so the order of All within each text.
    /// </summary>
    static readonly (string Name, EffectKind Kind)[] Sections =
    [
        ("static", EffectKind.Static), ("dynamic", EffectKind.Dynamic),
        ("passive", EffectKind.Passive), ("trigger", EffectKind.Trigger),
    ];

    /// <summary>
    /// Filled together with _all in AddSection: this one finds by id, the list keeps the order of
    /// reading.
    /// </summary>
    readonly Dictionary<int, EffectDefinition> _byId = [];
    readonly List<EffectDefinition> _all = [];

    public int Count => _all.Count;

    public IReadOnlyList<EffectDefinition> All => _all;

    public bool TryGet(int id, [NotNullWhen(true)] out EffectDefinition? effect) => _byId.TryGetValue(id, out effect);

    /// <summary>The first file needs all four kinds; the second, which may be left out, has what it has.</summary>
    public static EffectCatalog Parse(string json, string? scriptureJson = null)
    {
        var catalog = new EffectCatalog();
        var root = ConfigReader.ParseObject(FileName, json);
        foreach (var (name, kind) in Sections) catalog.AddSection(FileName, root, name, kind);
        if (string.IsNullOrEmpty(scriptureJson)) return catalog;
        root = ConfigReader.ParseObject(ScriptureFileName, scriptureJson);
        // Sections that are not given are passed over, because AddSection demands the array.
        foreach (var (name, kind) in Sections)
            if (root.Given(name) is not null) catalog.AddSection(ScriptureFileName, root, name, kind);
        return catalog;
    }

    void AddSection(string file, JsonValue root, string name, EffectKind kind)
    {
        foreach (var element in ConfigReader.RequireArray(file, root, name).Items)
        {
            ConfigReader.RequireObjectElement(file, element, name);
            var id = Num.Saturate(element.Required("id").AsInteger);
            // Checked before the other fields are read, so a repeated id is reported ahead of
            // faults in them. Effects from the first text count too, so the second cannot override
            // one.
            if (_byId.ContainsKey(id))
                throw new ConfigException(file,
                    $"hiệu ứng id {id} xuất hiện hai lần (bốn loại dùng chung không gian id)", element.Required("id").Line);
            var effect = EffectDefinition.Read(element, id, kind);
            _byId.Add(id, effect);
            _all.Add(effect);
        }
    }
}
