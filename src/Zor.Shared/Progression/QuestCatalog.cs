/*
 * Reads the quest file into one catalog, indexed by key, id and NPC, and keeps the loaded catalog
 * in a static slot. Parse works in stages: it reads and indexes each row, then links the
 * "requires" keys, then searches the links for cycles. Validate and ValidateMaps are separate
 * steps, to be called after loading by whoever holds the other catalogs. Problems with the data
 * found here end in a ConfigException that names the quest.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zor.Shared;

/// <summary>All quests, in file order.</summary>
public sealed class QuestCatalog
{
    public const string FileName = "config/quests.json";

    /// <summary>The most entries of one reward list.</summary>
    public const int MaxRewardItems = 8;

    static readonly CatalogSlot<QuestCatalog> Slot = new(FileName);

    readonly List<QuestDefinition> _quests = [];
    readonly Dictionary<string, QuestDefinition> _byKey = [];
    readonly Dictionary<ushort, QuestDefinition> _byId = [];
    /// <summary>
    /// Each list follows file order, since quests are added as they are read.
    /// </summary>
    readonly Dictionary<string, List<QuestDefinition>> _byNpc = [];

    public static QuestCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;

    /// <summary>
    /// Parsing finishes before the slot is set, so a faulty file throws without this call storing
    /// anything.
    /// </summary>
    public static QuestCatalog Load(
        string json, NpcCatalog npcs, MonsterCatalog? monsters = null, string? origin = null) =>
        Slot.Set(Parse(json, npcs, monsters, origin));

    public static QuestCatalog LoadFromFile(string path, NpcCatalog npcs, MonsterCatalog? monsters = null) =>
        Load(Slot.ReadFile(path), npcs, monsters);

    public static void ResetForTests() => Slot.Clear();

    public int Count => _quests.Count;
    public IReadOnlyList<QuestDefinition> All => _quests;

    /// <summary>
    /// A null key is answered with false, where the dictionary itself would throw.
    /// </summary>
    public bool TryGet(string? key, [NotNullWhen(true)] out QuestDefinition? quest)
    {
        quest = null;
        return key is not null && _byKey.TryGetValue(key, out quest);
    }

    public bool TryGetById(ushort id, [NotNullWhen(true)] out QuestDefinition? quest) => _byId.TryGetValue(id, out quest);

    /// <summary>The quests that an NPC gives or takes back.</summary>
    public IReadOnlyList<QuestDefinition> AtNpc(string? npcKey) =>
        npcKey is not null && _byNpc.TryGetValue(npcKey, out var quests) ? quests : Array.Empty<QuestDefinition>();

    /// <summary>A date as one number that sorts: 5 March 2025 is 20250305.</summary>
    public static int DayNumber(DateOnly date) => date.Year * 10000 + date.Month * 100 + date.Day;

    /// <summary>Without a monster catalog, which a client lacks, monster keys are not looked up.</summary>
    public static QuestCatalog Parse(
        string json, NpcCatalog npcs, MonsterCatalog? monsters = null, string? origin = null)
    {
        // Checked at once, so that a missing NPC catalog shows up here and not inside the reader.
        ArgumentNullException.ThrowIfNull(npcs);
        var file = origin ?? FileName;
        var root = ConfigReader.ParseObject(file, json);
        var catalog = new QuestCatalog();
        var reader = new QuestReader(npcs, monsters);
        // Both sets live across the whole loop, so each row is read with the keys and ids gathered
        // so far.
        var keys = new HashSet<string>();
        var ids = new HashSet<long>();
        // Links wait until all rows are indexed, because a quest may require one that stands
        // further down the file.
        var required = new List<(QuestDefinition Quest, JsonValue Key)>();
        foreach (var element in ConfigReader.RequireArray(file, root, "quests").Items)
        {
            var quest = reader.Read(Row.Keyed(file, element, "quests", keys), ids);
            // The key is kept as a JSON value, not as text, so that Link can still report its
            // line.
            if (element.Given("requires") is { } key)
                required.Add((quest, key.Kind == JsonKind.String ? key : throw new ConfigException(file,
                    $"\"requires\" của nhiệm vụ \"{quest.Key}\" phải là key của một nhiệm vụ khác", key.Line)));
            catalog._quests.Add(quest);
            // Add throws on a key or id that is already present, so no quest can silently replace
            // another.
            catalog._byKey.Add(quest.Key, quest);
            catalog._byId.Add(quest.Id, quest);
            catalog.ListAt(quest.GiverKey, quest);
            // A quest given and handed in at the same NPC is listed there once.
            if (quest.SubmitKey != quest.GiverKey) catalog.ListAt(quest.SubmitKey, quest);
        }

        foreach (var (quest, key) in required) catalog.Link(file, quest, key);
        // Must follow the linking, since it walks the Requires references that Link sets.
        catalog.CheckCycles(file);
        return catalog;
    }

    void ListAt(string npcKey, QuestDefinition quest)
    {
        if (!_byNpc.TryGetValue(npcKey, out var quests)) _byNpc.Add(npcKey, quests = []);
        quests.Add(quest);
    }

    /// <summary>
    /// Resolves one "requires" key to its quest. An unknown key, the quest itself and a repeatable
    /// quest are refused, the last because it never counts as finished and would block this one
    /// forever.
    /// </summary>
    void Link(string file, QuestDefinition quest, JsonValue key)
    {
        var name = key.AsString;
        if (!TryGet(name, out var before))
            throw Fault($"nhiệm vụ \"{quest.Key}\" đòi xong \"{name}\" trước, mà không có nhiệm vụ ấy");
        if (before == quest) throw Fault($"nhiệm vụ \"{quest.Key}\" đòi xong chính nó");
        if (before.Repeatable)
            throw Fault(
                $"nhiệm vụ \"{quest.Key}\" đòi xong \"{name}\" — mà nhiệm vụ lặp lại thì không bao giờ \"xong\"");
        quest.Requires = before;

        ConfigException Fault(string text) => new(file, text, key.Line);
    }

    /// <summary>
    /// Follows the chain from each quest. Meeting the start again proves a cycle, but a chain may
    /// also run into a cycle that leaves its start out: with A requiring B, B requiring C and C
    /// requiring B, the walk from A never returns to A. The step limit ends that walk, since a
    /// chain without a cycle cannot have more steps than there are quests.
    /// </summary>
    void CheckCycles(string file)
    {
        foreach (var quest in _quests)
        {
            var steps = 0;
            for (var before = quest.Requires; before is not null; before = before.Requires)
                if (before == quest || ++steps > _quests.Count)
                    throw new ConfigException(file, $"chuỗi \"requires\" đi qua nhiệm vụ \"{quest.Key}\" tạo thành vòng");
        }
    }

    /// <summary>The server's check of rewards, collected goods and escorts against the catalogs that it has.</summary>
    public void Validate(
        GoodsCatalog goods, WeaponCatalog weapons, ItemCatalog items, IReadOnlySet<string>? escortKeys)
    {
        foreach (var quest in _quests)
        {
            // Fixed rewards and those the player chooses from go through the same check.
            foreach (var reward in quest.RewardItems.Concat(quest.ChooseItems))
                if (!Exists(reward))
                    throw new ConfigException(
                        FileName, $"nhiệm vụ \"{quest.Key}\" thưởng \"{reward.Key}\" không có trong bảng đồ");
            if (quest.Kind == QuestKind.Collect) CheckCollected(quest, goods);
            // Without a set of escort keys the comparison yields null, not false, and the check is
            // skipped.
            if (quest.Kind == QuestKind.Escort && escortKeys?.Contains(quest.TargetKey) == false)
                throw new ConfigException(
                    FileName, $"nhiệm vụ \"{quest.Key}\" hộ tống \"{quest.TargetKey}\" không có trong escorts.json");
        }

        // Kinds other than weapon and goods are looked up in the item catalog, so a new kind with
        // its own catalog needs a case here.
        bool Exists(QuestRewardItem reward) => reward.Kind switch
        {
            ItemKind.Weapon => weapons.TryGet(reward.Key, out _),
            ItemKind.Goods => goods.TryGet(reward.Key, out _),
            _ => items.TryGet(reward.Key, out _),
        };
    }

    /// <summary>
    /// The collected goods must exist and be marked as a quest item; the error text gives the
    /// reason, that such goods are neither sold nor traded.
    /// </summary>
    static void CheckCollected(QuestDefinition quest, GoodsCatalog goods)
    {
        if (!goods.TryGet(quest.TargetKey, out var collected))
            throw new ConfigException(
                FileName, $"nhiệm vụ \"{quest.Key}\" nhặt \"{quest.TargetKey}\" không có trong goods.json");
        if (!collected.IsQuestItem)
            throw new ConfigException(FileName,
                $"vật phẩm \"{quest.TargetKey}\" của nhiệm vụ \"{quest.Key}\" phải thuộc nhóm NhiemVu (không bán, không giao dịch)");
    }

    /// <summary>The server's check that every place a quest names lies on a known map.</summary>
    public void ValidateMaps(MapCatalog maps)
    {
        foreach (var quest in _quests)
        {
            Check(quest, quest.HintMap, "chỗ làm");
            Check(quest, quest.EscortMap, "đích hộ tống");
            Check(quest, quest.TeleportMap, "dịch chuyển");
            // A quest may have several pick-up spots, each with its own map.
            foreach (var spot in quest.Spots) Check(quest, spot.MapKey, "chỗ nhặt");
        }

        // An empty map name means that the quest names no such place, and it passes. The place is
        // a Vietnamese phrase that is translated only when an error is built.
        void Check(QuestDefinition quest, string map, string place)
        {
            if (map.Length > 0 && !maps.TryGet(map, out _))
                throw new ConfigException(
                    FileName, $"nhiệm vụ \"{quest.Key}\": {Loc.T(place)} ở map \"{map}\" không có trong maps.json");
        }
    }
}
