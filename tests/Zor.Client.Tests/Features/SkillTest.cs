/*
 * Builds a small skill catalog from JSON text, so that tests know every cost and requirement.
 * Skills 1 to 12 belong to the swordsman's role; the constructor adds the passive one, one of
 * another role and one that demands skill 1 at level 2. Derived tests pass Skills to the code
 * under test and describe a character with Learned.
 */
using Zor.Content;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>A test with twelve active skills 1 to 12, a passive one, and what needs one of them.</summary>
public abstract class SkillTest : DataFolderTest
{
    protected const int Passive = 20, Other = 21, Demanding = 22, Shared1 = 1, Shared2 = 2;

    /// <summary>
    /// Loaded before the constructor body, which needs it to parse the roles of the skills.
    /// </summary>
    protected readonly IdCatalog Ids = IdCatalog.Load(SampleConfig.Read("roles.json"));
    protected readonly SkillCatalog Skills;

    protected SkillTest()
    {
        // Only skills 1 and 2 get a cooldown group, which makes one wait for the other.
        var skills = Enumerable.Range(1, 12).Select(id => Skill(id, id <= 2 ? "\"cooldownGroup\": 5," : ""))
            .Append(Skill(Passive, active: false)).Append(Skill(Other, role: "PhongVu"))
            .Append(Skill(Demanding, "\"requiresSkillId\": 1, \"requiresSkillLevel\": 2,"));
        Skills = SkillCatalog.Parse($$"""{ "skills": [ {{string.Join(',', skills)}} ] }""", Ids);
    }

    protected RoleId Swordsman => Ids.Roles.ByKey("KiemHiep");

    /// <summary>
    /// Each skill given is learned at level 1; a repeated id throws.
    /// </summary>
    protected static Dictionary<int, int> Learned(params int[] ids) => ids.ToDictionary(id => id, _ => 1);

    /// <summary>
    /// The text in more is set between two properties, so it must be empty or end with a comma.
    /// </summary>
    static string Skill(int id, string more = "", bool active = true, string role = "KiemHiep") => $$"""
        { "key": "S{{id}}", "id": {{id}}, "name": "Chiêu {{id}}", "roles": ["{{role}}"], "active": {{(active ? "true" : "false")}}, "maxLevel": 2, {{more}}
          "levels": [
            { "level": 1, "manaCost": 12, "hpCost": 5, "cooldownSeconds": 1.5, "needSkillPoint": 5, "needMoney": 1000, "description": "Chém.", "areaOfEffect": true },
            { "level": 2, "manaCost": 20 } ] }
        """;
}
