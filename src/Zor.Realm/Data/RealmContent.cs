/*
 * Holds the realm's game data and answers questions about items with it. The constructor reads
 * each configuration file, builds the catalogs in order of dependence, checks them against each
 * other and last gives the maps their walking grids; a missing configuration file or a failed
 * check stops it with an exception. Later code makes items with Make and has them priced, named
 * and described here. An ItemStack carries only a kind and an id, so these methods first look up
 * its definition in the catalog of that kind.
 */
using System.IO.Compression;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// The configuration as the realm uses it: read once at the start, and its own, whatever a client in the same process loads.
/// </summary>
sealed class RealmContent
{
    readonly string _folder;

    public RealmContent(RealmOptions options)
    {
        // Must come first, since Read and AttachGrids build their paths from it.
        _folder = options.ContentFolder;
        // The order of these lines matters: many catalogs take earlier ones as arguments, such as
        // Weapons with Roles or Shops with Npcs, Weapons, Items and Goods. A line moved above what
        // it needs would pass null, as the property is not set yet.
        Roles = IdCatalog.Build(Read("roles.json"));
        Maps = MapCatalog.Parse(Read("maps.json"));
        Items = ItemCatalog.Parse(Read("items.json"));
        Weapons = WeaponCatalog.Parse(Read("weapons.json"), Roles);
        Goods = GoodsCatalog.Parse(Read("goods.json"));
        Sets = SetCatalog.Parse(Read("sets.json"), Items);
        GearExchange = new GearExchange(Roles, Items, Weapons, Sets);
        Glow = GlowCatalog.Parse(Read("glow.json"));
        Npcs = NpcCatalog.Parse(Read("npcs.json"), Maps);
        Stats = StatCatalog.Parse(Read("stats.json"), Roles);
        Enhance = EnhanceCatalog.Parse(Read("enhance.json"));
        Monsters = MonsterCatalog.Parse(Read("monsters.json"));
        Shops = ShopCatalog.Parse(Read("shops.json"), Npcs, Weapons, Items, Goods);
        Skills = SkillCatalog.Parse(Read("skills.json"), Roles, Read("monster-skills.json"), Read("scripture-skills.json"));
        Effects = EffectCatalog.Parse(Read("effects.json"), Read("scripture-effects.json"));
        Scripture = ScriptureCatalog.Parse(Read("scripture.json"));
        Pets = PetCatalog.Parse(Read("pets.json"));
        WorldMap = WorldMapCatalog.Parse(Read("worldmap.json"), Maps);
        Dungeons = DungeonCatalog.Parse(Read("dungeons.json"), Maps, Npcs);
        Quests = QuestCatalog.Parse(Read("quests.json"), Npcs, Monsters);
        Escorts = EscortKind.ParseAll(Read("escorts.json"));
        // Parsing has only been given NPCs and monsters. Goods, equipment and escorts are checked
        // here, which is why Escorts is read just before.
        Quests.Validate(Goods, Weapons, Items, Escorts.Keys.ToHashSet());
        Quests.ValidateMaps(Maps);
        // Needs both the finished quests and the formula from Stats.
        QuestExperience = new QuestExperience(Quests, new FormulaQuestExperienceRules(Stats.Formula));
        Filter = ChatFilter.Parse(Read("chat_filter.json"));
        Spawns = SpawnPoint.ParseAll(Read("spawns.json"), Maps, Monsters);
        // Problem gives a text when the choices in goods do not fit the catalogs, and null
        // otherwise. The text ends the start with an exception, instead of letting the error turn
        // up in play.
        if (GoodsChoiceCheck.Problem(Goods, Weapons, Items) is { } problem) throw new InvalidDataException(problem);
        // Needs Maps. Unlike the configuration, a missing map pack or layout does not stop the
        // start.
        AttachGrids(options.Log);
    }

    public IdCatalog Roles { get; }
    public MapCatalog Maps { get; }
    public ItemCatalog Items { get; }
    public WeaponCatalog Weapons { get; }
    public GoodsCatalog Goods { get; }
    public SetCatalog Sets { get; }
    public GearExchange GearExchange { get; }
    public GlowCatalog Glow { get; }
    public NpcCatalog Npcs { get; }
    public StatCatalog Stats { get; }
    public EnhanceCatalog Enhance { get; }
    public MonsterCatalog Monsters { get; }
    public ShopCatalog Shops { get; }
    public IReadOnlyList<SpawnPoint> Spawns { get; }
    public SkillCatalog Skills { get; }
    public EffectCatalog Effects { get; }
    public ScriptureCatalog Scripture { get; }
    public PetCatalog Pets { get; }
    public WorldMapCatalog WorldMap { get; }
    public DungeonCatalog Dungeons { get; }
    public QuestCatalog Quests { get; }
    public IReadOnlyDictionary<string, EscortKind> Escorts { get; }
    public QuestExperience QuestExperience { get; }
    public ChatFilter Filter { get; }

    /// <summary>Whether players may use a name: a decent one that looks like that of no NPC, boss or leader of monsters.</summary>
    public bool AllowsName(string name) => Filter.IsCleanName(name)
        && !Npcs.All.Any(npc => CharacterNameRules.LookAlike(npc.DisplayName, name))
        && !Monsters.All.Any(monster => (monster.IsBoss || monster.IsLeader) && CharacterNameRules.LookAlike(monster.DisplayName, name));

    /// <summary>New items by the key of any catalog; equipment may come with drilled holes.</summary>
    public ItemStack Make(string key, int count = 1, sbyte[]? holes = null)
    {
        // Goods are asked first, then weapons, then armor, so a key found in two catalogs means
        // the earlier one. Holes are dropped for goods. A key that none of them has throws.
        if (Goods.TryGet(key, out var goods)) return Make(ItemKind.Goods, goods.Id, count);
        if (Weapons.TryGet(key, out var weapon)) return Make(ItemKind.Weapon, weapon.Id, count, holes);
        return Items.TryGet(key, out var item)
            ? Make(ItemKind.Armor, item.Id, count, holes)
            : throw new KeyNotFoundException($"no item \"{key}\"");
    }

    public ItemStack Make(ItemKind kind, ushort id, int count = 1, sbyte[]? holes = null)
    {
        // Looked up before the item is made, so an unknown id throws here and no such stack comes
        // to be. New equipment starts with full durability; goods have 0 for both values.
        var durability = DurabilityOf(kind, id);
        return new ItemStack
        {
            Kind = kind,
            Id = id,
            Quantity = count,
            Durability = durability,
            MaxDurability = durability,
            Holes = holes ?? [],
        };
    }

    /// <summary>That of a new piece.</summary>
    int DurabilityOf(ItemKind kind, ushort id) => kind switch
    {
        ItemKind.Weapon when Weapons.TryGetById(id, out var weapon) => weapon.Durability,
        ItemKind.Armor when Items.TryGetById(id, out var item) => item.Durability,
        ItemKind.Goods when Goods.TryGetById(id, out _) => 0,
        _ => throw new KeyNotFoundException($"no {kind} {id}"),
    };

    /// <summary>
    /// The way to test an item, perhaps a kept one, without the exception that Make throws for an
    /// unknown id.
    /// </summary>
    public bool Knows(ItemStack item) => item.Kind switch
    {
        ItemKind.Weapon => Weapons.TryGetById(item.Id, out _),
        ItemKind.Armor => Items.TryGetById(item.Id, out _),
        _ => Goods.TryGetById(item.Id, out _),
    };

    /// <summary>
    /// Equipment, and goods that the catalog does not have, count as 1 to a stack.
    /// </summary>
    public int StackSize(ItemStack item) =>
        item.Kind == ItemKind.Goods && Goods.TryGetById(item.Id, out var goods) ? goods.StackSize : 1;

    /// <summary>
    /// Null for an empty slot, for another kind and for an unknown id. WeaponOf and ArmorOf keep
    /// the same rule, so callers can pass a slot as it is.
    /// </summary>
    public GoodsDefinition? GoodsOf(ItemStack? item) =>
        item?.Kind == ItemKind.Goods && Goods.TryGetById(item.Id, out var goods) ? goods : null;

    public WeaponDefinition? WeaponOf(ItemStack? item) =>
        item?.Kind == ItemKind.Weapon && Weapons.TryGetById(item.Id, out var weapon) ? weapon : null;

    public ItemDefinition? ArmorOf(ItemStack? item) =>
        item?.Kind == ItemKind.Armor && Items.TryGetById(item.Id, out var armor) ? armor : null;

    /// <summary>
    /// Each lookup checks the kind, so at most one of them finds something, and the order does not
    /// matter. An item that no catalog knows is worth 0. The price is for one piece, whatever the
    /// quantity.
    /// </summary>
    public int PriceOf(ItemStack item) => WeaponOf(item)?.Price ?? ArmorOf(item)?.Price ?? GoodsOf(item)?.Price ?? 0;

    /// <summary>What a shop pays. A piece that was of another class keeps the durability of old, but counts as what it is.</summary>
    public long SellValue(ItemStack item) => item.Kind == ItemKind.Goods
        ? ShopRules.GoodsSellValue(GoodsOf(item), item.Quantity)
        : ShopRules.SellPrice(PriceOf(item), item.Durability, DurabilityOf(item.Kind, item.Id));

    /// <summary>
    /// For equipment the binding of this very piece is passed on; goods are judged by their
    /// definition alone, since they are never bound.
    /// </summary>
    public bool Tradeable(ItemStack item) => item.Kind switch
    {
        ItemKind.Weapon => TradeRules.Tradeable(WeaponOf(item), item.Bound),
        ItemKind.Armor => TradeRules.TradeableArmor(item.Bound),
        _ => TradeRules.Tradeable(GoodsOf(item)),
    };

    /// <summary>
    /// The packet's count is a ushort, so a stack of 70000 is told as 65535 instead of wrapping
    /// round to 4464.
    /// </summary>
    public static EventRewardItem Reward(ItemStack item) =>
        new() { Kind = item.Kind, ItemId = item.Id, Count = (ushort)Math.Min(item.Quantity, ushort.MaxValue) };

    public EventRewardItem Reward(string key, int count = 1) => Reward(Make(key, count));

    /// <summary>
    /// An unknown id gives an empty name and no exception, unlike Make.
    /// </summary>
    public string NameOf(ItemKind kind, ushort id) => kind switch
    {
        ItemKind.Weapon when Weapons.TryGetById(id, out var weapon) => weapon.DisplayName,
        ItemKind.Armor when Items.TryGetById(id, out var armor) => armor.DisplayName,
        ItemKind.Goods when Goods.TryGetById(id, out var goods) => goods.DisplayName,
        _ => "",
    };

    /// <summary>
    /// The role wins; a character that has not chosen one has an empty Role and is called by its
    /// base class.
    /// </summary>
    public string ClassNameOf(CharacterData character) =>
        Roles.Roles.TryByKey(character.Role, out var role) ? role.DisplayName
        : Roles.BaseClasses.TryByKey(character.BaseClass, out var baseClass) ? baseClass.DisplayName
        : "";

    /// <summary>The first potions that the content has, for beginners.</summary>
    public IEnumerable<ItemStack> StarterPotions() => Goods.All
        .Where(goods => goods.Use is { Kind: GoodsUseKind.Heal, NeedLevel: <= 1 })
        .DistinctBy(goods => goods.Use!.CooldownGroup)
        .Select(goods => Make(ItemKind.Goods, goods.Id, Math.Min(20, goods.StackSize)));

    /// <summary>The best plain weapon of the kind that a class begins with.</summary>
    public WeaponDefinition? StarterWeapon(string baseClass, int level) =>
        Roles.BaseClasses.TryByKey(baseClass, out var entry) && Roles.Weapons.TryByKey(entry.StarterWeapon, out var type)
            ? Weapons.BestFor(type.Id, level)
            : null;

    /// <summary>Where a weapon is worn.</summary>
    public int WeaponSlot => Items.TryGetSlot("VuKhi", out var slot) ? slot.Index : 0;

    public ItemDetailPacket Describe(ItemStack item, byte slot, bool equipped, bool inspect)
    {
        // Worked out anew from the holes and kills at each call, because the item stores no bonus
        // of its own. A change to the enhancement catalog thus shows on old items too.
        EnhanceMath.Summarize(
            item.Holes, item.PveKills, item.PvpKills, Enhance,
            out var permille, out var pveLevel, out var pvpLevel, out var maxLevel);
        // Splits the bonus of the same holes into the chipped and the successful part, which the
        // packet carries beside the sum.
        EnhanceMath.SplitPermille(item.Holes, Enhance, out var chipped, out var success);
        return new ItemDetailPacket
        {
            Slot = slot,
            Equipped = equipped,
            Inspect = inspect,
            Found = true,
            Kind = item.Kind,
            ItemId = item.Id,
            Durability = (ushort)Math.Min(item.Durability, ushort.MaxValue),
            MaxDurability = (ushort)Math.Min(item.MaxDurability, ushort.MaxValue),
            Flags = (item.Bound ? ItemDetailFlags.Bound : 0) | (item.Broken ? ItemDetailFlags.Broken : 0),
            Holes = HolesOf(item),
            BloodyPveKills = item.PveKills,
            BloodyPvpKills = item.PvpKills,
            EnhancePermille = permille,
            ChippedPermille = chipped,
            SuccessPermille = success,
            BloodyPveLevel = pveLevel,
            BloodyPvpLevel = pvpLevel,
            BloodyMaxLevel = maxLevel,
        };
    }

    /// <summary>Every hole that the item can have; those not drilled yet are marked so.</summary>
    public sbyte[] HolesOf(ItemStack item)
    {
        // Goods cannot be drilled, so they get an empty list and not a row of marks.
        if (item.Kind == ItemKind.Goods) return [];
        var holes = new sbyte[Enhance.Holes];
        // The marks go in first and the item's own holes are laid over the front. With 3 holes
        // allowed and one drilled at level 2, the result is 2, NotDrilled, NotDrilled. The shorter
        // length is copied, so an item with more holes than the catalog allows is cut and does not
        // throw.
        Array.Fill(holes, GemLevel.NotDrilled);
        item.Holes.AsSpan(0, Math.Min(item.Holes.Length, holes.Length)).CopyTo(holes);
        return holes;
    }

    /// <summary>
    /// Throws when the file is missing. Nothing is cached; a change on disk counts from the next
    /// start.
    /// </summary>
    string Read(string name) => File.ReadAllText(Path.Combine(_folder, "config", name));

    /// <summary>Layouts travel in the clients' map pack. A map without one can be walked everywhere.</summary>
    void AttachGrids(Action<string> log)
    {
        var pack = Path.Combine(_folder, "assets", "Map.zip");
        // Without the pack no map gets a grid, and nothing is logged.
        if (!File.Exists(pack)) return;
        using var archive = ZipFile.OpenRead(pack);
        foreach (var map in Maps.All)
        {
            // A LayoutId of 0 means that the map names no layout, so it is passed over without a
            // log line.
            if (map.LayoutId == 0) continue;
            if (archive.GetEntry($"Layout/{map.LayoutId}.bytes") is not { } entry)
            {
                // The map names a layout that the pack lacks: it is logged, and the map goes
                // without a grid.
                log($"map {map.Key}: no layout {map.LayoutId}");
                continue;
            }

            using var stream = entry.Open();
            // The layout is unpacked into memory as a whole, since Parse takes an array and not a
            // stream.
            var bytes = new MemoryStream();
            stream.CopyTo(bytes);
            map.AttachGrid(MapGrid.From(MapLayout.Parse(bytes.ToArray())));
        }
    }
}
