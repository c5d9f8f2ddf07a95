/*
 * Checks the skill and effect catalogues, which are each put together from several JSON texts, and
 * the skill points that learned levels cost. Roles is built once into Ids, which skill parsing
 * needs in order to resolve the role keys. Most tests parse into a catalogue of their own. The
 * last one works on the static SkillCatalogs instead, so the order of its calls matters and it
 * ends by forgetting what it loaded.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class SkillTests
{
    const string Roles = """
        {
          "factions": [{ "key": "Long", "id": 1, "name": "Long" }],
          "baseClasses": [{ "key": "Vo", "id": 1, "name": "Võ" }, { "key": "Phep", "id": 2, "name": "Phép" }],
          "weapons": [{ "key": "Kiem", "id": 1, "name": "Kiếm" }],
          "roles": [
            { "key": "VoA", "id": 11, "name": "Võ A", "faction": "Long", "baseClass": "Vo", "weapons": ["Kiem"] },
            { "key": "VoB", "id": 12, "name": "Võ B", "faction": "Long", "baseClass": "Vo", "weapons": ["Kiem"] },
            { "key": "PhepA", "id": 21, "name": "Phép A", "faction": "Long", "baseClass": "Phep", "weapons": ["Kiem"] }
          ],
          "classAdvanceLevel": 20
        }
        """;

    /// <summary>
    /// The two skills differ on purpose: "Chem" has a row for level 0 and is learned by both roles
    /// of its class, "Rieng" starts at level 1 and is learned by one. The tests of costs and of
    /// roles rest on this.
    /// </summary>
    const string Skills = """
        {
          "skills": [
            { "key": "Chem", "id": 1, "name": "Chém", "active": true, "roles": ["VoA", "VoB"],
              "levels": [
                { "level": 0, "unlearned": true, "needSkillPoint": 1 },
                { "level": 1, "needSkillPoint": 2, "targetType": "Enemy", "passiveEffectId": 5, "rolePassiveEffectIds": { "VoB": 6 }, "magicAttackScale": null },
                { "level": 2, "damageKind": 7 } ] },
            { "key": "Rieng", "id": 2, "name": "Riêng", "active": false, "roles": ["VoA"],
              "levels": [{ "level": 1, "needSkillPoint": 3 }, { "level": 2 }] }
          ]
        }
        """;

    /// <summary>
    /// The roles are a plain text here, not a list, and parsing still succeeds: a monster's skill
    /// is not tied to roles.
    /// </summary>
    const string MonsterSkills = """
        { "skills": [{ "key": "Can", "id": 3, "name": "Cắn", "active": true, "monster": true, "roles": "ai cũng được", "levels": [{ "level": 1 }] }] }
        """;

    const string ScriptureSkills = """
        { "skills": [{ "key": "Kinh", "id": 4, "name": "Kinh", "active": true, "scripture": true, "roles": ["VoA"], "levels": [{ "level": 1 }] }] }
        """;

    const string Effects = """
        {
          "static": [{ "id": 1, "name": "Mạnh", "stats": { "Strength": 1.1 }, "operator": "", "keepSeconds": 0 }],
          "dynamic": [{ "id": 2, "operator": "Add" }],
          "passive": [{ "id": 3, "keepSeconds": null }],
          "trigger": [{ "id": 4 }]
        }
        """;

    static readonly IdCatalog Ids = IdCatalog.Build(Roles);

    static RoleId Role(string key) => Ids.Roles.ByKey(key);

    [Fact]
    public void Skills_know_who_learns_them_and_what_the_next_level_costs()
    {
        var skills = SkillCatalog.Parse(Skills, Ids, MonsterSkills, ScriptureSkills);
        Assert.Equal(["Chem", "Rieng", "Can", "Kinh"], skills.All.Select(skill => skill.Key));
        var (chem, rieng) = (skills.All[0], skills.All[1]);

        // Before choosing a role one learns what every role of the class learns.
        var martial = Ids.BaseClasses.ByKey("Vo");
        // Rieng and Kinh are missing because VoB does not learn them; Chem is the only one that
        // both VoA and VoB share.
        Assert.Equal([chem], skills.For(default, martial));
        Assert.Equal(["Chem", "Rieng", "Kinh"], skills.For(Role("VoA"), martial).Select(skill => skill.Key));

        // The price of the next level stands in the row of the present one: 1 point from level 0,
        // 2 from level 1, and null at the last.
        Assert.Equal([1, 2, null], new[] { 0, 1, 2 }.Select(level => chem.CostToLearnNext(level)?.NeedSkillPoint));
        // Without a row for level 0, the first level is priced from the row of level 1, so 3 comes
        // twice.
        Assert.Equal([3, 3, null], new[] { 0, 1, 2 }.Select(level => rieng.CostToLearnNext(level)?.NeedSkillPoint));
        Assert.Equal((5, 6), (chem.At(1)!.PassiveEffectFor(Role("VoA")), chem.At(1)!.PassiveEffectFor(Role("VoB"))));
        // A scale written as null is 0, while one left out is 1, so the two must not be treated
        // alike when parsing.
        Assert.Equal((0, 1), (chem.At(1)!.MagicAttackScale, chem.At(2)!.MagicAttackScale));

        var learned = new Dictionary<int, int> { [1] = 2, [2] = 1, [900000100] = 9 };
        // Chem at level 2 cost 1 + 2 and Rieng at level 1 cost 3, which makes 6. The id 900000100
        // is in no catalogue and adds nothing.
        Assert.Equal(6, SkillPoints.Spent(skills, learned));
        // Level 10 leaves 3 after the 6 spent, so it brings 9. At level 3 more is spent than
        // earned, and the answer stops at 0 instead of going negative.
        Assert.Equal((3, 0), (SkillPoints.Available(skills, 10, learned), SkillPoints.Available(skills, 3, learned)));
    }

    /// <summary>
    /// Each row breaks one rule: ids are unique, roles must exist, target types match by case, an
    /// effect for a role needs a role that learns the skill, the scripture flag belongs to another
    /// text, and levels are whole numbers.
    /// </summary>
    [Theory]
    [InlineData("\"id\": 2", "\"id\": §1", "skill id 1 trùng")]
    [InlineData("[\"VoA\"]", "§[\"VoC\"]", "skill \"Rieng\" học bởi nghề \"VoC\" không có trong roles.json")]
    [InlineData("\"Enemy\"", "§\"enemy\"", "targetType \"enemy\" chưa biết")]
    [InlineData("\"VoB\": 6", "\"PhepA\": §6", "skill \"Chem\": rolePassiveEffectIds có role \"PhepA\" không học được chiêu này")]
    [InlineData("\"key\": \"Chem\"", "\"scripture\": true, \"key\": §\"Chem\"", "skill \"Chem\": cờ \"scripture\" chỉ dùng trong scripture-skills.json và mọi chiêu ở đó phải có")]
    [InlineData("\"level\": 0", "\"level\": §0.5", "cần số nguyên, nhận 0.5")]
    public void Faults_of_skills_name_their_place(string old, string changed, string message) =>
        ConfigFaults.Check(Skills, old, changed, message, json => SkillCatalog.Parse(json, Ids));

    [Fact]
    public void All_effects_share_their_ids()
    {
        // A table that is null is passed over like one left out; only an empty list is a fault, as
        // the last check shows.
        var effects = EffectCatalog.Parse(Effects, """{ "passive": [{ "id": 9 }], "static": null }""");
        Assert.Equal([1, 2, 3, 4, 9], effects.All.Select(effect => effect.Id));
        // A written 0 must stay apart from null: the first effect has 0, the second leaves the
        // field out, the third writes null.
        Assert.Equal([0, null, null], effects.All.Take(3).Select(effect => effect.KeepSeconds));
        Assert.Equal(EffectOperator.Add, effects.All[1].Operator);

        // The id 1 is used by a static effect of the first text and a trigger effect of the
        // second, so uniqueness holds across both kinds and texts.
        ConfigFaults.Check("""{ "trigger": [{ "id": 9 }] }""", "9", "§1",
            "hiệu ứng id 1 xuất hiện hai lần (bốn loại dùng chung không gian id)", json => EffectCatalog.Parse(Effects, json));
        ConfigFaults.Check(Effects, "\"Add\"", "§\"add\"", "operator \"add\" chưa biết — chỉ có Multiply và Add",
            json => EffectCatalog.Parse(json));
        ConfigFaults.Check(Effects, "[{ \"id\": 4 }]", "§[]", "bảng \"trigger\" rỗng", json => EffectCatalog.Parse(json));
    }

    [Fact]
    public void Each_further_file_rebuilds_the_current_skills()
    {
        SkillCatalogs.LoadSkills(Skills, Ids);
        SkillCatalogs.LoadMonsterSkills(MonsterSkills);
        SkillCatalogs.LoadScriptureSkills(ScriptureSkills);
        // Two skills from the first text and one from each of the others.
        Assert.Equal(4, SkillCatalogs.Skills!.Count);
        Assert.ThrowsAny<Exception>(() => SkillCatalogs.LoadScriptureSkills("{"));
        // The broken text throws before anything is replaced, so the former catalogue with its 4
        // skills stays in use.
        Assert.Equal(4, SkillCatalogs.Skills.Count);
        SkillCatalogs.LoadSkills(Skills, Ids);
        // Loading the main skills starts over: the monster and scripture skills are gone until
        // they are loaded again, so they must be loaded after it.
        Assert.Equal(2, SkillCatalogs.Skills.Count);
        SkillCatalogs.Forget();
    }
}
