namespace Zor.Shared;

/// <summary>
/// The current skills and effects. Their files arrive one at a time, so each text is kept, and every further file
/// rebuilds the catalog from all texts so far.
/// </summary>
public static class SkillCatalogs
{
    static string? _skills;
    static string? _monsterSkills;
    static string? _scriptureSkills;
    static string? _effects;
    static IdCatalog? _ids;

    public static SkillCatalog? Skills { get; private set; }
    public static EffectCatalog? Effects { get; private set; }
    public static bool IsLoaded => Skills is not null;

    /// <summary>Starts over: the skills of monsters and scriptures are gone until their files are loaded again.</summary>
    public static void LoadSkills(string json, IdCatalog ids)
    {
        (_skills, _ids) = (json, ids);
        _monsterSkills = _scriptureSkills = null;
        Skills = SkillCatalog.Parse(json, ids);
    }

    public static void LoadMonsterSkills(string json)
    {
        if (_skills is null || _ids is null) return;
        _monsterSkills = json;
        Skills = SkillCatalog.Parse(_skills, _ids, _monsterSkills, _scriptureSkills);
    }

    public static void LoadScriptureSkills(string json)
    {
        if (_skills is null || _ids is null) return;
        _scriptureSkills = json;
        Skills = SkillCatalog.Parse(_skills, _ids, _monsterSkills, _scriptureSkills);
    }

    public static void LoadEffects(string json)
    {
        _effects = json;
        Effects = EffectCatalog.Parse(json);
    }

    public static void LoadScriptureEffects(string json)
    {
        if (_effects is not null) Effects = EffectCatalog.Parse(_effects, json);
    }

    public static void Forget()
    {
        Skills = null;
        Effects = null;
    }
}
