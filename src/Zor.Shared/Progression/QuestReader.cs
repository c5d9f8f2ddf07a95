/*
 * Turns one row of the quests file into a QuestDefinition, checking the NPCs it names and, when a
 * monster catalog is given, its monsters. Read takes the NPCs, kind, category and target first and
 * creates the quest from them; ReadPlaces, ReadTimes and ReadRewards then fill in the rest of the
 * same object. That order matters, as ReadPlaces looks at the quest's kind and spots, and
 * ReadTimes at its category. A broken rule throws a row's Fault, so the caller gets a complete
 * quest or none.
 */
using System.Globalization;

namespace Zor.Shared;

/// <summary>Reads one quest of the quests file. What follows what decides which of several faults is reported.</summary>
sealed class QuestReader(NpcCatalog npcs, MonsterCatalog? monsters)
{
    /// <summary>
    /// The bound for map coordinates on both axes and in both directions; ReadPlace applies it to
    /// every place.
    /// </summary>
    const double Far = 100000;
    const int MaxSpots = 255;

    /// <summary>The key is read by the caller, who knows the keys before it.</summary>
    public QuestDefinition Read(Row row, HashSet<long> ids)
    {
        var key = row.Owner;
        // The cast relies on Id keeping to the maximum passed to it, 65535.
        var id = (ushort)row.Id(ushort.MaxValue, ids);
        string giver = ReadQuestNpc(row, "giver"), submitter = ReadQuestNpc(row, "submitTo");
        var kind = ReadName<QuestKind>(row, "kind");
        var category = ReadName<QuestCategory>(row, "category");
        // A Talk quest needs no "target" and keeps an empty key and a count of 0. If it has one
        // all the same, ReadPlaces still takes a hint from its "at".
        var target = kind == QuestKind.Talk ? new Target() : ReadTarget(row, kind);
        var text = row.Required("text");
        if (text.Kind != JsonKind.Object)
            throw row.Fault($"\"text\" của nhiệm vụ \"{key}\" phải là một object {{ offer, progress, done }}", text);
        var texts = row.Inside(text);
        var quest = new QuestDefinition
        {
            Key = key,
            Id = id,
            GiverKey = giver,
            SubmitKey = submitter,
            Kind = kind,
            Category = category,
            TargetKey = target.Key,
            TargetName = target.Name,
            TargetCount = target.Count,
            Drops = target.Drops,
            Spots = target.Spots,
            DisplayName = row.Text("name"),
            NeedLevel = row.Int("needLevel", 1, 200),
            RewardExp = row.Int("rewardExp", 0, int.MaxValue),
            RewardGold = row.Long("rewardGold", 0, long.MaxValue),
            OfferText = texts.Text("offer"),
            ProgressText = texts.Text("progress"),
            DoneText = texts.Text("done"),
        };
        quest.Faction = row.OptionalText("faction");
        ReadPlaces(quest, row);
        ReadTimes(quest, row);
        quest.RewardItems = ReadRewards(row, "rewardItems");
        quest.ChooseItems = ReadRewards(row, "chooseItems");
        return quest;
    }

    /// <summary>
    /// Giver and submitter must be in the NPC catalog and also offer the Quest function. The start
    /// NPC of an escort only has to exist, so ReadEscort does not use this method.
    /// </summary>
    string ReadQuestNpc(Row row, string field)
    {
        var npc = row.Text(field);
        if (!npcs.TryGet(npc, out var definition))
            throw row.Fault($"nhiệm vụ \"{row.Owner}\" trỏ \"{field}\" tới NPC \"{npc}\" không có trong bảng NPC", field);
        return definition.Offers(NpcFunction.Quest)
            ? npc
            : throw row.Fault(
                $"NPC \"{npc}\" của nhiệm vụ \"{row.Owner}\" không có chức năng Quest trong bảng NPC", field);
    }

    /// <summary>A member's exact name, or its number as text; the first value when the field is missing or null.</summary>
    static T ReadName<T>(Row row, string field) where T : struct, Enum
    {
        if (row.Element.Given(field) is not { } value) return default;
        // A value that is not a string becomes "?", which matches no member. For a kind, "Collect"
        // and "1" in quotes are both accepted, while a bare 1 or "collect" is a fault.
        var text = value.Kind == JsonKind.String ? value.AsString : "?";
        foreach (var member in Enum.GetValues<T>())
            if (text == member.ToString() || text == member.ToString("d")) return member;
        throw row.Fault($"\"{field}\" của nhiệm vụ \"{row.Owner}\" không hợp lệ: {text}", value);
    }

    /// <summary>
    /// Fills only what the kind uses. Kill and Collect read a count from 1 to 65535, while an
    /// escort and the last arm have a fixed count of 1. Talk never gets here, so the last arm
    /// serves Explore, which has no key; its place is read later by ReadPlaces.
    /// </summary>
    Target ReadTarget(Row quest, QuestKind kind)
    {
        var element = quest.Required("target");
        if (element.Kind != JsonKind.Object)
            throw quest.Fault($"\"target\" của nhiệm vụ \"{quest.Owner}\" phải là một object", element);
        var row = quest.Inside(element);
        var name = row.Text("name");
        return kind switch
        {
            QuestKind.Kill => new Target
            {
                Name = name,
                Key = ReadMonster(row, element.Member("monster")),
                Count = row.Int("count", 1, ushort.MaxValue),
            },
            QuestKind.Collect => ReadCollect(row, name),
            QuestKind.Escort => new Target { Name = name, Key = row.Text("npc"), Count = 1 },
            _ => new Target { Name = name, Count = 1 },
        };
    }

    /// <param name="row">The object whose "monster" it is.</param>
    /// <param name="at">What an unknown monster is reported at.</param>
    string ReadMonster(Row row, JsonValue? at)
    {
        // Without a monster catalog each key is accepted as it stands, so the check depends on
        // what the constructor was given.
        var monster = row.Text("monster");
        return monsters is null || monsters.TryGet(monster, out _)
            ? monster
            : throw row.Fault(
                $"nhiệm vụ \"{row.Owner}\" nhắc tới quái \"{monster}\" không có trong bảng quái", at ?? row.Element);
    }

    /// <summary>
    /// Drops and spots are optional one by one, but a collect quest needs at least one of them, or
    /// its goods would have no source. Exactly 255 spots still pass. The goods key is not looked
    /// up, as the reader holds no goods catalog.
    /// </summary>
    Target ReadCollect(Row row, string name)
    {
        var goods = row.Text("goods");
        var count = row.Int("count", 1, ushort.MaxValue);
        var drops = new List<QuestDrop>();
        var spots = new List<QuestSpot>();
        foreach (var drop in Objects(row, "drops"))
            drops.Add(new(ReadMonster(drop, drop.Element), drop.Number("odds", 0.0001, 1)));
        foreach (var spot in Objects(row, "spots"))
        {
            var (map, x, y) = ReadPlace(spot);
            spots.Add(new(map, x, y));
        }

        if (spots.Count > MaxSpots) throw row.Fault($"nhiệm vụ \"{row.Owner}\" có quá {MaxSpots} chỗ nhặt", "spots");
        if (drops.Count == 0 && spots.Count == 0)
            throw row.Fault($"nhiệm vụ nhặt đồ \"{row.Owner}\" không có quái nào rơi, cũng không có chỗ nhặt");
        return new() { Name = name, Key = goods, Count = count, Drops = drops, Spots = spots };
    }

    /// <summary>The objects of an optional table, which must not be empty when it is there.</summary>
    static IEnumerable<Row> Objects(Row row, string table) =>
        row.Element.Given(table) is null ? [] : row.Objects(table);

    /// <summary>Where the quest is done. Without a hint of its own that is its first spot or its destination.</summary>
    void ReadPlaces(QuestDefinition quest, Row row)
    {
        // A "teleport" that is no object counts as absent and raises no fault, unlike "repeat" and
        // "window" in ReadTimes.
        if (row.Element.Member("teleport") is { Kind: JsonKind.Object } teleport)
            (quest.TeleportMap, quest.TeleportX, quest.TeleportY) = ReadPlace(row.Inside(teleport));
        // The hint is settled in order: the target's own "at" comes first, then the first spot,
        // then an escort's destination. The later steps test HasHint so as not to overwrite an
        // earlier one.
        var element = row.Element.Member("target");
        if (element?.Member("at") is { Kind: JsonKind.Object } at)
            (quest.HintMap, quest.HintX, quest.HintY) = ReadPlace(row.Inside(at));
        // Only a Talk quest can leave here, because ReadTarget has already demanded a target for
        // every other kind.
        if (element is null) return;

        var target = row.Inside(element);
        if (quest.Spots.Count > 0)
        {
            // Demanded only when there are spots; for other quests the field is not read and the
            // time stays 0.
            quest.SpotRespawnSeconds = target.Int("respawnSeconds", 1, 3600);
            quest.SpotImageId = target.OptionalInt("imageId", 0, 100000);
            if (!quest.HasHint) (quest.HintMap, quest.HintX, quest.HintY) = quest.Spots[0];
        }

        // Explore is the exception to the order of hints: its own map and point replace even a
        // hint from "at". An escort only fills in a missing one.
        if (quest.Kind == QuestKind.Escort) ReadEscort(quest, target);
        else if (quest.Kind == QuestKind.Explore)
        {
            (quest.HintMap, quest.HintX, quest.HintY) = ReadPlace(target);
            quest.ExploreRadius = target.Number("radius", 0.5, 1000);
        }
    }

    void ReadEscort(QuestDefinition quest, Row target)
    {
        quest.EscortStartNpc = target.OptionalText("startNpc");
        // The start NPC may be left out, and an empty key skips the lookup.
        if (quest.EscortStartNpc.Length > 0 && !npcs.TryGet(quest.EscortStartNpc, out _))
            throw target.Fault(
                $"nhiệm vụ \"{quest.Key}\": \"startNpc\" = \"{quest.EscortStartNpc}\" không có trong bảng NPC", "startNpc");
        quest.EscortMinutes = target.Int("minutes", 1, 180);
        (quest.EscortMap, quest.EscortX, quest.EscortY) = ReadPlace(target);
        quest.EscortRange = target.Number("range", 0.5, 1000);
        if (!quest.HasHint) (quest.HintMap, quest.HintX, quest.HintY) = (quest.EscortMap, quest.EscortX, quest.EscortY);
    }

    static (string Map, double X, double Y) ReadPlace(Row place) =>
        (place.Text("map"), place.Number("x", -Far, Far), place.Number("y", -Far, Far));

    /// <summary>
    /// Both tables are optional, but must be objects when given. Without "repeat" RepeatPerDay
    /// stays 0, which makes the quest a one-time quest; without "window" both days stay 0, which
    /// OpenOn takes as open.
    /// </summary>
    static void ReadTimes(QuestDefinition quest, Row row)
    {
        if (row.Element.Given("repeat") is { } repeat)
        {
            if (repeat.Kind != JsonKind.Object)
                throw row.Fault($"\"repeat\" của nhiệm vụ \"{quest.Key}\" phải là {{ perDay }}", repeat);
            quest.RepeatPerDay = row.Inside(repeat).Int("perDay", 1, 100);
        }

        if (row.Element.Given("window") is { } window)
        {
            if (window.Kind != JsonKind.Object)
                throw row.Fault($"\"window\" của nhiệm vụ \"{quest.Key}\" phải là {{ from, to }}", window);
            var days = row.Inside(window);
            // Once there is a window both ends must be proper dates, so a window open on one side
            // cannot be written. Equal days pass and give a window of one day.
            quest.WindowFrom = ReadDay(days, "from");
            quest.WindowTo = ReadDay(days, "to");
            if (quest.WindowTo < quest.WindowFrom)
                throw row.Fault($"\"window\" của nhiệm vụ \"{quest.Key}\" kết thúc trước khi bắt đầu", window);
        }

        // An event with no window would be open on every day, since OpenOn reads 0 as no limit.
        if (quest.Category == QuestCategory.Event && quest.WindowFrom == 0 && quest.WindowTo == 0)
            throw row.Fault($"nhiệm vụ sự kiện \"{quest.Key}\" phải có \"window\"");
    }

    /// <summary>
    /// The exact format refuses a month or day without its leading zero, and also days that the
    /// calendar lacks.
    /// </summary>
    static int ReadDay(Row row, string field) =>
        DateOnly.TryParseExact(row.Text(field), "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day)
            ? QuestCatalog.DayNumber(day)
            : throw row.Fault($"\"{field}\" của nhiệm vụ \"{row.Owner}\" phải có dạng yyyy-MM-dd", field);

    /// <summary>
    /// A missing or null list gives an empty one. The number of rewards is checked after all have
    /// been read, so a faulty entry is reported before an excess of entries.
    /// </summary>
    static List<QuestRewardItem> ReadRewards(Row quest, string name)
    {
        var rewards = new List<QuestRewardItem>();
        if (quest.Element.Given(name) is not { } list) return rewards;
        if (list.Kind != JsonKind.Array)
            throw quest.Fault($"\"{name}\" của nhiệm vụ \"{quest.Owner}\" phải là mảng", list);
        foreach (var element in list.Items)
        {
            ConfigReader.RequireObjectElement(quest.File, element, name);
            rewards.Add(ReadReward(quest.Inside(element), name));
        }

        return rewards.Count <= QuestCatalog.MaxRewardItems
            ? rewards
            : throw quest.Fault($"\"{name}\" của nhiệm vụ \"{quest.Owner}\" quá {QuestCatalog.MaxRewardItems} món", list);
    }

    static QuestRewardItem ReadReward(Row row, string list)
    {
        // The first field found decides: an entry with both "goods" and "weapon" is goods, and its
        // weapon is ignored. "item" stands for armor.
        var (kind, key) = row.Element.Member("goods") is { } goods ? (ItemKind.Goods, goods)
            : row.Element.Member("weapon") is { } weapon ? (ItemKind.Weapon, weapon)
            : row.Element.Member("item") is { } item ? (ItemKind.Armor, item)
            : throw row.Fault(
                $"mỗi mục \"{list}\" của nhiệm vụ \"{row.Owner}\" phải có \"goods\", \"weapon\" hoặc \"item\"");
        var reward = new QuestRewardItem(kind, key.AsString, row.OptionalInt("count", 1, 9999, absent: 1));
        // Goods may come in stacks of up to 9999, but a weapon or armor with a count of 3 is a
        // fault. Leaving out the count gives 1 and suits every kind.
        return kind == ItemKind.Goods || reward.Count == 1
            ? reward
            : throw row.Fault(
                $"trang bị thưởng của nhiệm vụ \"{row.Owner}\" chỉ được count = 1 (mỗi món một cá thể)");
    }

    /// <summary>What the quest is about, as far as its kind says.</summary>
    sealed class Target
    {
        /// <summary>
        /// A monster for Kill, goods for Collect, an NPC for Escort; it stays empty for Explore and
        /// Talk.
        /// </summary>
        public string Key { get; init; } = "";
        public string Name { get; init; } = "";
        public int Count { get; init; }
        public List<QuestDrop> Drops { get; init; } = [];
        public List<QuestSpot> Spots { get; init; } = [];
    }
}
