/*
 * Gives the quest tests a small world of one map, two NPCs and six quests, written as JSON and
 * loaded through the real catalogs. The quests differ in what bars them: level, an earlier quest,
 * faction, times per day or a window of days. Subclasses find them by the id constants, feed Log
 * through Report and At, and read back what it makes of them.
 */
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>Two people with quests, and a character's report about them.</summary>
public abstract class QuestTest : DataFolderTest
{
    /// <summary>
    /// These must equal the ids in the JSON below, which run from 1 in the order of the list; Quest
    /// relies on that.
    /// </summary>
    protected const ushort Hunt = 1, Gather = 2, Daily = 3, Fair = 4, Foreign = 5, Later = 6;

    /// <summary>
    /// A piece of JSON shared by the quests. The sixth swaps its "a" for the long story, so that
    /// value must occur only once here.
    /// </summary>
    const string Text = "\"rewardExp\": 1, \"rewardGold\": 1, \"text\": { \"offer\": \"a\", \"progress\": \"b\", \"done\": \"c\" }";

    /// <summary>
    /// About 2500 characters, enough to make the quest's text taller than the screen.
    /// </summary>
    static readonly string LongStory = string.Concat(Enumerable.Repeat("Ngày xưa có một con sói. ", 100));

    /// <summary>
    /// The log belongs to the faction "Long", which is why Foreign, a quest of "Ma", is out of
    /// reach.
    /// </summary>
    protected readonly QuestLog Log = new() { MyFaction = () => "Long" };
    protected readonly NpcDefinition Farmer, Girl;

    protected QuestTest()
    {
        var maps = MapCatalog.Load("""
            { "maps": [{ "key": "Lang", "name": "Làng", "pkRule": "Duel", "zoneCapacity": 9, "zoneCapacityHard": 9, "entryX": 2, "entryY": 2 }] }
            """);
        var npcs = NpcCatalog.Load("""
            { "npcs": [
              { "key": "LaoNong", "map": "Lang", "name": "Lão Nông", "x": 2, "y": 1, "hello": "Chào!", "functions": ["Quest"] },
              { "key": "AMay", "map": "Lang", "name": "A Mây", "x": 2, "y": 1, "hello": "Chào!", "functions": ["Quiz", "Quest"], "storage": true }
            ] }
            """, maps);
        // With two dollar signs only doubled braces insert a value, so the single ones stay plain
        // JSON.
        QuestCatalog.Load($$"""
            { "quests": [
              { "key": "San", "id": 1, "giver": "LaoNong", "submitTo": "AMay", "name": "Săn", "needLevel": 10, "target": { "name": "Sói", "monster": "Soi", "count": 3 }, "chooseItems": [{ "goods": "Banh" }, { "goods": "Tra" }], {{Text}} },
              { "key": "Hai", "id": 2, "giver": "AMay", "submitTo": "AMay", "name": "Hái", "needLevel": 10, "kind": "Collect", "requires": "San", "target": { "name": "Sen", "goods": "Sen", "count": 5, "respawnSeconds": 9, "spots": [{ "map": "Lang", "x": 3, "y": 4 }] }, {{Text}} },
              { "key": "Ngay", "id": 3, "giver": "AMay", "submitTo": "AMay", "name": "Ngày", "needLevel": 10, "kind": "Talk", "category": "Daily", "repeat": { "perDay": 2 }, {{Text}} },
              { "key": "Hoi", "id": 4, "giver": "AMay", "submitTo": "AMay", "name": "Hội", "needLevel": 1, "kind": "Talk", "category": "Event", "window": { "from": "2025-12-20", "to": "2025-12-25" }, {{Text}} },
              { "key": "Ma", "id": 5, "giver": "AMay", "submitTo": "AMay", "name": "Ma", "needLevel": 10, "kind": "Talk", "faction": "Ma", {{Text}} },
              { "key": "Sau", "id": 6, "giver": "LaoNong", "submitTo": "LaoNong", "name": "Sau", "needLevel": 10, "kind": "Talk", {{Text.Replace("\"a\"", $"\"{LongStory}\"")}} }
            ] }
            """, npcs);
        (Farmer, Girl) = (npcs.All[0], npcs.All[1]);
    }

    /// <summary>
    /// Looks up by position, so id 3 is element 2. A gap or another order in the list would return
    /// the wrong quest.
    /// </summary>
    protected static QuestDefinition Quest(ushort id) => QuestCatalog.Current.All[id - 1];

    /// <summary>
    /// Each call replaces the whole state: what is left out becomes empty and isn't kept from the
    /// report before. As its single page is complete, the log must accept it at once, and the
    /// assertion stops a test whose report was refused.
    /// </summary>
    protected void Report(QuestProgressEntry[]? active = null, ushort[]? completed = null, byte dailyTimes = 0, int today = 20251224) => Assert.True(Log.Apply(new()
    {
        PageCount = 1,
        Active = active ?? [],
        Completed = completed ?? [],
        Repeats = [new() { QuestId = Daily, TimesToday = dailyTimes }],
        Today = today,
    }));

    protected static QuestProgressEntry At(ushort quest, ushort progress) => new() { QuestId = quest, Progress = progress };
}
