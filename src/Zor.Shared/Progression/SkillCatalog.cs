/*
 * Builds a lookup of skills by key and by id, and answers which of them a role or a base class may
 * learn. Parse fills it: it joins the "skills" arrays of up to three JSON texts and hands the
 * elements in order to Add. Add checks an element, reads its roles and then its levels, and only
 * then stores the skill. A fault throws out of Parse, so a caller gets a full catalog or none.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>Every skill of players, monsters and scriptures: three files that are read as one list.</summary>
public sealed class SkillCatalog
{
    public const string FileName = "skills.json";
    public const string MonsterFileName = "monster-skills.json";
    public const string ScriptureFileName = "scripture-skills.json";

    /// <summary>
    /// These three hold the same skills, since Add writes to them together. The list keeps the
    /// order of the texts, which the role queries keep too.
    /// </summary>
    readonly Dictionary<string, SkillDefinition> _byKey = [];
    readonly Dictionary<int, SkillDefinition> _byId = [];
    readonly List<SkillDefinition> _all = [];

    public int Count => _all.Count;

    public IReadOnlyList<SkillDefinition> All => _all;

    public bool TryGet(string? key, [NotNullWhen(true)] out SkillDefinition? skill)
    {
        // Set first, because a null key skips the dictionary call that would otherwise assign it.
        skill = null;
        return key is not null && _byKey.TryGetValue(key, out skill);
    }

    public bool TryGet(int id, [NotNullWhen(true)] out SkillDefinition? skill) => _byId.TryGetValue(id, out skill);

    public List<SkillDefinition> ForRole(RoleId role) => _all.FindAll(skill => skill.LearnableBy(role));

    /// <summary>
    /// For a role that is none the base class decides, so only skills shared by all roles of that
    /// class are returned.
    /// </summary>
    public List<SkillDefinition> For(RoleId role, BaseClassId baseClass) =>
        _all.FindAll(skill => skill.LearnableBy(role, baseClass));

    /// <summary>A text that is null or empty leaves its file out.</summary>
    public static SkillCatalog Parse(
        string json, IdCatalog ids, string? monsterJson = null, string? scriptureJson = null)
    {
        ArgumentNullException.ThrowIfNull(ids);
        var catalog = new SkillCatalog();
        var elements = new List<JsonValue>(Elements(json, FileName));
        if (!string.IsNullOrEmpty(monsterJson)) elements.AddRange(Elements(monsterJson, MonsterFileName));
        // Index of the first scripture element: 40 skills and 10 monster skills give 50, so
        // elements from 50 on must be scriptures. Without a scripture text it equals the final
        // count and no element qualifies.
        var scriptureFrom = elements.Count;
        if (!string.IsNullOrEmpty(scriptureJson)) elements.AddRange(Elements(scriptureJson, ScriptureFileName));
        for (var i = 0; i < elements.Count; i++) catalog.Add(elements[i], ids, fromScripture: i >= scriptureFrom);
        return catalog;
    }

    static IReadOnlyList<JsonValue> Elements(string json, string file) =>
        ConfigReader.RequireArray(file, ConfigReader.ParseObject(file, json), "skills").Items;

    void Add(JsonValue element, IdCatalog ids, bool fromScripture)
    {
        ConfigReader.RequireObjectElement(FileName, element, "skills");
        var key = element.Required("key").AsString;
        var id = Num.Saturate(element.Required("id").AsInteger);
        // One catalog takes all the texts, so a key or id may not repeat across them either.
        // Checking here gives a fault with its line, where Dictionary.Add would throw a bare
        // ArgumentException.
        if (_byKey.ContainsKey(key)) throw Fault($"skill key \"{key}\" trùng", element, "key");
        if (_byId.ContainsKey(id)) throw Fault($"skill id {id} trùng", element, "id");

        var monster = element.Member("monster") is { Kind: JsonKind.Bool, AsBool: true };
        // Roles come before levels because SkillLevel.Read checks role-specific passives against
        // them.
        var roles = ReadRoles(element, key, ids, monster);
        var levels = new List<SkillLevel>();
        foreach (var level in ConfigReader.RequireArray(FileName, element, "levels").Items)
            levels.Add(SkillLevel.Read(level, key, roles, ids));
        var skill = new SkillDefinition
        {
            Key = key,
            Id = id,
            IsMonsterSkill = monster,
            Roles = roles,
            Levels = levels,
            BaseClasses = BaseClassesOf(roles, ids),
            DisplayName = element.Required("name").AsString,
            Active = element.Required("active").AsBool,
            Rank = element.Int("rank"),
            MaxLevel = element.Int("maxLevel"),
            CooldownGroup = element.Int("cooldownGroup"),
            IconId = element.Int("iconId"),
            RequiresSkillId = element.Int("requiresSkillId"),
            RequiresSkillLevel = element.Int("requiresSkillLevel"),
            IsScripture = element.Flag("scripture"),
        };
        // Works both ways: the flag is refused outside the scripture text and required within it.
        if (skill.IsScripture != fromScripture)
            throw new ConfigException(fromScripture ? ScriptureFileName : FileName,
                $"skill \"{key}\": cờ \"scripture\" chỉ dùng trong scripture-skills.json và mọi chiêu ở đó phải có",
                element.Required("key").Line);
        _byKey.Add(key, skill);
        _byId.Add(id, skill);
        _all.Add(skill);
    }

    /// <summary>Monsters need no roles: whatever stands there that is not a list is passed over.</summary>
    static List<RoleId> ReadRoles(JsonValue element, string key, IdCatalog ids, bool monster)
    {
        var roles = new List<RoleId>();
        if (monster && element.Member("roles") is not { Kind: JsonKind.Array }) return roles;
        var list = monster ? element.Required("roles") : ConfigReader.RequireArray(FileName, element, "roles");
        // A role key that is not known throws, even for a monster skill that gives a list.
        foreach (var item in list.Items)
            roles.Add(ids.Roles.TryByKey(item.AsString, out var role)
                ? role.Id
                : throw Fault($"skill \"{key}\" học bởi nghề \"{item.AsString}\" không có trong roles.json", element, "roles"));
        return roles;
    }

    /// <summary>
    /// A class counts only if the skill has all its roles: with roles A and B in a class, a skill
    /// for A alone leaves that class out.
    /// </summary>
    static List<BaseClassId> BaseClassesOf(List<RoleId> roles, IdCatalog ids)
    {
        var classes = new List<BaseClassId>();
        foreach (var entry in ids.BaseClasses.All)
            if (ids.AllRoles.All(role => role.BaseClass != entry.Id || roles.Contains(role.Role)))
                classes.Add(entry.Id);
        return classes;
    }

    static ConfigException Fault(string text, JsonValue element, string field) =>
        new(FileName, text, ConfigReader.LineOf(element, field));
}
