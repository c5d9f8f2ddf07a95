/*
 * Turns an NPC's definition and the character's state into the rows of the dialogue. Build walks
 * the NPC's functions in their given order and adds one or more rows for each that it knows; the
 * quest, dungeon and class rows come from their own methods, which also decide whether the row can
 * be picked. A disabled row normally carries the reason to show under it. Nothing is stored
 * between calls, so the rows must be built again when the level or the quest log changes.
 */
namespace Zor.Client;

/// <summary>Works out what an NPC offers to a character, row by row.</summary>
public static class NpcDialogRows
{
    /// <summary>
    /// Shared by the calls that bring no log, so nothing here may record into it.
    /// </summary>
    static readonly QuestLog Empty = new();

    /// <summary>
    /// A null NPC gives an empty list, and missing quests or dungeons count as none.
    /// </summary>
    public static List<NpcDialogRow> Build(
        NpcDefinition? npc, RoleId role, int level, int classAdvanceLevel, IReadOnlyList<QuestDefinition>? quests = null, QuestLog? log = null,
        IReadOnlyList<DungeonDefinition>? dungeons = null)
    {
        var rows = new List<NpcDialogRow>();
        if (npc == null) return rows;
        // Storage, trade and exchange all carry the Shop function; only the flags on the row tell
        // them apart, so whoever handles a pick must look at these too.
        if (npc.Storage) rows.Add(new(NpcFunction.Shop, Loc.T("Kho đồ"), Storage: true));
        foreach (var function in npc.Functions)
            switch (function)
            {
                case NpcFunction.ClassAdvance: rows.Add(ClassAdvance(role, level, classAdvanceLevel)); break;
                case NpcFunction.Shop:
                    rows.Add(new(NpcFunction.Shop, Loc.T("Mua bán")));
                    if (npc.Exchange) rows.Add(new(NpcFunction.Shop, Loc.T("Đổi đồ"), Exchange: true));
                    break;
                case NpcFunction.Blacksmith:
                    // Repair and enchanting share the Blacksmith function in the same way, split
                    // by the Repair flag.
                    rows.Add(new(NpcFunction.Blacksmith, Loc.T("Sửa đồ"), Repair: true));
                    rows.Add(new(NpcFunction.Blacksmith, Loc.T("Phụ Ma")));
                    break;
                case NpcFunction.Quest: rows.AddRange(Quests(npc, quests ?? [], level, log ?? Empty)); break;
                case NpcFunction.Dungeon:
                    foreach (var dungeon in dungeons ?? [])
                    {
                        rows.Add(Dungeon(dungeon, false, level));
                        // The hard mode gets its own row right after the easy one, with the same
                        // id and level limit.
                        if (dungeon.HasHard) rows.Add(Dungeon(dungeon, true, level));
                    }

                    break;
                case NpcFunction.Quiz: rows.Add(new(NpcFunction.Quiz, Loc.T("Trả lời câu hỏi"))); break;
            }

        return rows;
    }

    /// <summary>
    /// The first reason that applies wins, and an empty one enables the row. With an advance level
    /// of 20, a character without a class is refused at 19 and accepted at 20; a level of 0 or less
    /// is reported as a class table that isn't loaded.
    /// </summary>
    public static NpcDialogRow ClassAdvance(RoleId role, int level, int classAdvanceLevel) => Row(
        NpcFunction.ClassAdvance, Loc.T("Chuyển phái"),
        !role.IsNone ? Loc.T("Bạn đã chuyển phái rồi.")
        : classAdvanceLevel <= 0 ? Loc.T("Chưa nạp được bảng nghề.")
        : level < classAdvanceLevel ? NeedLevel(classAdvanceLevel)
        : "");

    /// <summary>What can be handed in comes first, what is locked last; finished quests are left out.</summary>
    static IEnumerable<NpcDialogRow> Quests(NpcDefinition npc, IReadOnlyList<QuestDefinition> quests, int level, QuestLog log) =>
        from quest in quests
        let status = log.StatusOf(quest, level)
        where status is not (QuestStatus.Done or QuestStatus.DoneToday or QuestStatus.Outgrown)
        orderby status switch
        {
            QuestStatus.Ready => 0,
            QuestStatus.InProgress => 1,
            QuestStatus.Available => 2,
            _ => 3,
        }
        select Quest(npc, quest, level, log);

    /// <summary>
    /// A quest under way or ready can be picked at the NPC shown whoever gave it, but a new one
    /// only at its giver; elsewhere the reason names the giver.
    /// </summary>
    public static NpcDialogRow Quest(NpcDefinition npc, QuestDefinition quest, int level, QuestLog log)
    {
        var status = log.StatusOf(quest, level);
        var enabled = status is QuestStatus.InProgress or QuestStatus.Ready || status == QuestStatus.Available && quest.GiverKey == npc.Key;
        // Outgrown falls through to the empty text, which makes a disabled row without a reason
        // line. Quests filters that status out, but a direct caller can meet it.
        var reason = enabled ? "" : status switch
        {
            QuestStatus.Unavailable => Locked(quest, level, log),
            QuestStatus.Available => Loc.T("Nhận ở ") + GiverName(quest) + Loc.T("."),
            QuestStatus.Done => Loc.T("Đã xong."),
            QuestStatus.DoneToday => Loc.T("Hôm nay đã làm đủ ") + quest.RepeatPerDay + Loc.T(" lượt."),
            QuestStatus.Closed => Loc.T("Sự kiện chưa mở hoặc đã kết thúc."),
            _ => "",
        };
        return new(NpcFunction.Quest, log.Marker(quest, level) + " " + quest.DisplayName, enabled, reason, quest.Id);
    }

    /// <summary>
    /// Names only the first obstacle: level, then faction, then the quest that must come before. A
    /// character who is both too low and of the wrong faction reads about the level.
    /// </summary>
    static string Locked(QuestDefinition quest, int level, QuestLog log) =>
        level < quest.NeedLevel ? NeedLevel(quest.NeedLevel)
        : log.WrongFaction(quest) ? Loc.T("Nhiệm vụ của phe khác.")
        : quest.Requires is { } before ? Loc.T("Phải xong \"") + before.DisplayName + Loc.T("\" trước.")
        : Loc.T("Chưa nhận được.");

    /// <summary>
    /// Reaching the needed level exactly is enough. Row knows only the common fields, so the id and
    /// the mode are added to its result afterwards.
    /// </summary>
    public static NpcDialogRow Dungeon(DungeonDefinition dungeon, bool hard, int level) =>
        Row(NpcFunction.Dungeon, Loc.T("Vào ") + dungeon.DisplayName + (hard ? Loc.T(" (Khó)") : Loc.T(" (Dễ)")),
            level < dungeon.NeedLevel ? NeedLevel(dungeon.NeedLevel) : "") with
        { QuestId = dungeon.Id, Hard = hard };

    public static string GiverName(QuestDefinition quest) => NpcFunctionText.NpcName(quest.GiverKey);

    static string NeedLevel(int level) => Loc.T("Cần đạt cấp ") + level + Loc.T(".");

    /// <summary>A row that can be picked unless there is a reason against it.</summary>
    static NpcDialogRow Row(NpcFunction function, string label, string reason) => new(function, label, reason.Length == 0, reason);
}
