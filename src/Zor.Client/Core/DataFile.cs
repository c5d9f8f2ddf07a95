/*
 * Describes the client's configuration files as one ordered table: each entry joins a parser to
 * the conditions, texts and flags that go with its file. Order matters, because some parsers take
 * the Current catalog of an earlier entry; sets.json, for example, needs the items. CanLoad asks
 * for such catalogs at the moment of loading, so a failed file also holds back those built on it.
 * The four entries without IsLoaded follow skills.json and share its fate, so they must stay
 * directly behind it, and a new entry must not come between them unless it is meant to go with
 * them.
 */
namespace Zor.Client;

/// <summary>A configuration file and the catalog it fills.</summary>
/// <param name="Load">Parses the text and makes the result current; runs on a worker.</param>
/// <param name="Failure">Begins the complaint when that fails.</param>
sealed record DataFile(string Name, Action<string> Load, string Failure)
{
    /// <summary>Null for a file that is read exactly when the one before it was.</summary>
    public Func<bool>? IsLoaded { get; init; }

    /// <summary>The catalogs that it refers to are there.</summary>
    public Func<bool> CanLoad { get; init; } = () => true;

    /// <summary>The status line meanwhile; null leaves it.</summary>
    public string? Status { get; init; }

    /// <summary>Runs on the main thread afterwards.</summary>
    public Action Loaded { get; init; } = () => { };

    /// <summary>What the player misses without it.</summary>
    public string Loss { get; init; } = "";

    /// <summary>Nobody enters the world without it.</summary>
    public bool Vital { get; init; }

    /// <summary>Without it nothing else is of use.</summary>
    public bool Essential { get; init; }

    /// <summary>
    /// Worked out anew at each call from the state of the catalogs. Vital is tested first, so the
    /// null IsLoaded of an entry such as effects.json is never called; a vital entry must therefore
    /// set IsLoaded, or this throws. The vital ones are roles.json, items.json and maps.json: with
    /// the first two loaded and the maps still missing the answer is false, while a missing
    /// pets.json changes nothing.
    /// </summary>
    public static bool IsWorldLoaded => All.All(file => !file.Vital || file.IsLoaded!());

    /// <summary>Every file of the client, each after those that it refers to.</summary>
    public static IReadOnlyList<DataFile> All { get; } =
    [
        new("roles.json", text => IdCatalog.Load(text), Loc.N("bảng ID hỏng: "))
            { IsLoaded = () => IdCatalog.IsLoaded, Status = Loc.N("đang nạp bảng ID..."), Vital = true, Essential = true },
        new("items.json", text => ItemCatalog.Load(text, "items.json"), Loc.N("bảng trang bị hỏng: "))
            { IsLoaded = () => ItemCatalog.IsLoaded, Status = Loc.N("đang nạp bảng trang bị..."), Vital = true, Essential = true },
        new("sets.json", text => SetCatalog.Load(text, ItemCatalog.Current, "sets.json"), "Không nạp được bảng bộ trang bị: ")
            { IsLoaded = () => SetCatalog.IsLoaded, CanLoad = () => ItemCatalog.IsLoaded, Loss = " — tooltip sẽ không có mục bộ." },
        new("weapons.json", text => WeaponCatalog.Load(text, IdCatalog.Current), "Không nạp được bảng vũ khí: ")
        {
            IsLoaded = () => WeaponCatalog.IsLoaded, CanLoad = () => IdCatalog.IsLoaded, Status = Loc.N("đang nạp bảng vũ khí..."),
            Loaded = ItemInfoPopup.Refresh, Loss = " — vũ khí sẽ hiện theo id.",
        },
        new("goods.json", text => GoodsCatalog.Load(text), "Không nạp được bảng vật phẩm: ")
            { IsLoaded = () => GoodsCatalog.IsLoaded, Loaded = ItemInfoPopup.Refresh },
        new("pets.json", text => PetCatalog.Load(text), "Không nạp được bảng pet: ")
            { IsLoaded = () => PetCatalog.IsLoaded, Loss = " — bảng Pet sẽ trống." },
        new("skills.json", text => SkillCatalogs.LoadSkills(text, IdCatalog.Current), "Không nạp được bảng kỹ năng: ")
        {
            IsLoaded = () => SkillCatalogs.IsLoaded, CanLoad = () => IdCatalog.IsLoaded, Status = Loc.N("đang nạp bảng kỹ năng..."),
            Loss = " — bảng Kỹ năng sẽ rỗng.",
        },
        new("monster-skills.json", SkillCatalogs.LoadMonsterSkills, "Không nạp được bảng chiêu quái: ")
            { Loss = " — chiêu quái vẫn trúng, chỉ không có hình." },
        new("effects.json", SkillCatalogs.LoadEffects, "Không nạp được bảng hiệu ứng: "),
        new("scripture-skills.json", SkillCatalogs.LoadScriptureSkills, "Không nạp được chiêu Tàng Kinh Các: "),
        new("scripture-effects.json", SkillCatalogs.LoadScriptureEffects, "Không nạp được hiệu ứng Tàng Kinh Các: "),
        new("scripture.json", text => ScriptureCatalog.Load(text), "Không nạp được Tàng Kinh Các: ")
            { IsLoaded = () => ScriptureCatalog.IsLoaded },
        new("maps.json", text => MapCatalog.Load(text, "maps.json"), Loc.N("Không nạp được bảng map: "))
            { IsLoaded = () => MapCatalog.IsLoaded, Vital = true, Loss = " — cổng sẽ không được vẽ." },
        new("npcs.json", text => NpcCatalog.Load(text, MapCatalog.Current, "npcs.json"), "Không nạp được bảng NPC: ")
        {
            IsLoaded = () => NpcCatalog.IsLoaded, CanLoad = () => MapCatalog.IsLoaded,
            Loss = " — sẽ không có NPC nào, và không chuyển phái được.",
        },
        new("quests.json", text => QuestCatalog.Load(text, NpcCatalog.Current, null, "quests.json"), "Không nạp được bảng nhiệm vụ: ")
            { IsLoaded = () => QuestCatalog.IsLoaded, CanLoad = () => NpcCatalog.IsLoaded, Loss = " — NPC sẽ không có nhiệm vụ nào." },
        new("questrewards.json", text => QuestExperienceTable.Load(text), "Không nạp được bảng thưởng nhiệm vụ: ")
            { IsLoaded = () => QuestExperienceTable.IsLoaded, Loss = " — bảng nhiệm vụ sẽ in số kinh nghiệm chưa quy đổi." },
        new("glow.json", text => GlowCatalog.Load(text, "glow.json"), "Không nạp được bảng ánh sáng phụ ma: ")
            { IsLoaded = () => GlowCatalog.IsLoaded },
        new("worldmap.json", text => WorldMapCatalog.Load(text, MapCatalog.Current, "worldmap.json"), "Không nạp được bản đồ thế giới: ")
            { IsLoaded = () => WorldMapCatalog.IsLoaded, CanLoad = () => MapCatalog.IsLoaded },
        new("dungeons.json", LoadDungeons, "Không nạp được bảng phó bản: ")
        {
            IsLoaded = () => DungeonCatalog.IsLoaded, CanLoad = () => NpcCatalog.IsLoaded && MapCatalog.IsLoaded,
            Loss = " — NPC phó bản sẽ không đưa vào được.",
        },
    ];

    /// <summary>
    /// Reads both Current catalogs when the text is parsed, not when the table is built, at which
    /// time they may not be loaded yet. The entry's CanLoad asks for both beforehand. As npcs.json
    /// itself waits for the maps, the chain runs from maps to NPCs to dungeons: if the NPCs fail,
    /// dungeons.json and quests.json are held back, but worldmap.json, which asks only for the
    /// maps, can still load.
    /// </summary>
    static void LoadDungeons(string text) => DungeonCatalog.Load(text, MapCatalog.Current, NpcCatalog.Current, "dungeons.json");
}
