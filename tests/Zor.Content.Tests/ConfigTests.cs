/*
 * Loads the sample configuration through the game's own parsers and checks what one parser alone
 * can't see: rules across several tables, and numbers that must agree with the texts players read.
 * Ids, goods, people and shops are parsed once into static fields that the tests share, while a
 * test that needs another catalog parses it itself. Many tests gather the offending records and
 * expect none, or put the record's key into the message, so that a failure names what to correct
 * in the data.
 */
using System.Text.RegularExpressions;
using Zor.Shared;

namespace Zor.Content.Tests;

public class ConfigTests
{
    static readonly IdCatalog Ids = IdCatalog.Build(SampleConfig.Read("roles.json"));
    static readonly GoodsCatalog Goods = GoodsCatalog.Parse(SampleConfig.Read("goods.json"));
    static readonly NpcCatalog Npcs = NpcCatalog.Parse(SampleConfig.Read("npcs.json"), MapCatalog.Parse(SampleConfig.Read("maps.json")));
    /// <summary>
    /// Static fields are initialised in the order they are written, so this one must stay below
    /// Ids, Npcs and Goods. Above them it would be handed null.
    /// </summary>
    static readonly ShopCatalog Shops = ShopCatalog.Parse(
        SampleConfig.Read("shops.json"), Npcs, WeaponCatalog.Parse(SampleConfig.Read("weapons.json"), Ids), ItemCatalog.Parse(SampleConfig.Read("items.json")), Goods);

    /// <summary>
    /// The test asserts nothing itself: a broken rule has to surface as an exception from the
    /// check, whose report is thrown away.
    /// </summary>
    [Fact]
    public void The_sample_world_passes_every_reader_and_cross_check() =>
        ConfigCheck.Check(SampleConfig.Read, TextWriter.Null);

    /// <summary>The divine weapons are forged from pieces that only such a counter gives.</summary>
    [Fact]
    public void What_materials_buy_has_a_counter_that_players_can_open()
    {
        // Each exchange row is paired with the Exchange flag of the person who offers it, and the
        // lookup then splits the items by that flag. People without a shop add nothing.
        var offers = Npcs.All
            .SelectMany(npc => Shops.TryGet(npc.Key, out var shop) ? shop.Exchange.Select(row => (npc.Exchange, Item: (row.Kind, row.ItemId))) : [])
            .ToLookup(offer => offer.Exchange, offer => offer.Item);
        // What remains is offered only by people whose flag is off. An item that has both kinds of
        // counter is taken out by Except and passes.
        Assert.Equal([], offers[false].Except(offers[true]));
    }

    /// <summary>Gems can be exchanged for gold, and what a box holds can be sold.</summary>
    [Fact]
    public void Nobody_grows_rich_by_opening_boxes()
    {
        foreach (var entry in Npcs.All.SelectMany(npc => Shops.TryGet(npc.Key, out var shop) ? shop.Entries : []))
        {
            // Only goods that are sold for gold and hold loot go further. Boxes with another
            // currency aren't looked at.
            if (entry is not { Kind: ItemKind.Goods, Currency: ShopCurrency.Gold } || !Goods.TryGetById(entry.ItemId, out var box) || box.Use is not { Loot.Count: > 0 } use) continue;
            // Sums weight times value, with gems converted to gold and goods counted at their
            // selling value. An item key that isn't among the goods adds nothing.
            var worth = use.Loot.Sum(row => row.Weight * (row.Gold + row.Gems * ExchangeRules.GoldPerGem
                + row.Items.Sum(item => Goods.TryGet(item.Key, out var goods) ? ShopRules.GoodsSellValue(goods, item.Count) : 0)));
            // Both sides are left multiplied by the total weight, which avoids a division. With
            // weights 30 and 70 and values 1000 and 100 the left side is 37000, so a price of 371
            // passes and 370 fails, since breaking even isn't allowed. The cast makes the product
            // a long, so a high price can't overflow an int.
            Assert.True(worth < use.Loot.Sum(row => row.Weight) * (long)entry.Price, $"{box.Key}: {worth / 100}");
        }
    }

    /// <summary>The pets' window says of each species that it can be found whole, and the void that gems help to find golden pets.</summary>
    [Fact]
    public void The_void_gives_what_the_windows_promise()
    {
        // The eggs kept here are those the void can really give: a quality without an entry in the
        // weights counts as 0 and drops out.
        var pets = PetCatalog.Parse(SampleConfig.Read("pets.json"));
        var eggs = Goods.All.Select(goods => goods.Use?.Pet).OfType<GoodsPetUse>()
            .Where(use => use.Kind == PetGoodsKind.Egg && pets.Chaos.PetQualityWeights.GetValueOrDefault(use.EggQuality) > 0).ToList();
        Assert.Contains(eggs, egg => egg.EggQuality == GoodsPetUse.GoldLook);
        // Species with a fusion cost need an egg in that list, either their own or one with
        // species 0, which stands for a random species and helps only those marked RandomEgg.
        Assert.All(pets.Species.Where(species => pets.FusionCost(species.Id) > 0), species =>
            Assert.Contains(eggs, egg => egg.EggSpecies == species.Id || (egg.EggSpecies == 0 && species.RandomEgg)));
    }

    [Fact]
    public void An_egg_shows_in_the_quality_of_its_pet()
    {
        // Quality receives only the egg, so the pets must have been loaded before it is asked.
        // Load is called for that effect, and its result isn't used.
        PetCatalog.Load(SampleConfig.Read("pets.json"));
        Assert.All(Goods.All.Where(goods => goods.Use?.Pet?.Kind == PetGoodsKind.Egg), egg =>
            Assert.Equal(egg.Use!.Pet!.EggQuality, PetGoodsLook.Quality(egg)?.Key));
    }

    /// <summary>What the pets' window says of hunger, of growing up and of two places beside their owner is written out in words.</summary>
    [Fact]
    public void Pets_live_by_the_numbers_that_are_told()
    {
        var rules = PetCatalog.Parse(SampleConfig.Read("pets.json")).Rules;
        // These numbers are repeated in the window's text, so a change to the rules has to change
        // the text and this line together.
        Assert.Equal((300, 3, 2), (rules.FeedMax, rules.GrowthPointsToEvolve, rules.CarrySlots));
    }

    /// <summary>Good care earns a fight point before the pet is hungry again.</summary>
    [Fact]
    public void A_full_pet_earns_its_fight_point()
    {
        var pets = PetCatalog.Parse(SampleConfig.Read("pets.json"));
        // The pet starts full and lives minute by minute until its feeding has sunk to
        // HealthyAbove. Exactly one point is expected, so rules that give two in that time fail as
        // well as rules that give none.
        var pet = new PetRecord { Stage = PetStage.Adult, Carried = true, Feeding = pets.Rules.FeedMax };
        while (pet.Feeding > pets.Rules.HealthyAbove) PetLogic.Minute(pet, 1, 1, pets.Rules, pets);
        Assert.Equal(1, pet.FightPoints);
    }

    /// <summary>Boosters and cards are called after their time.</summary>
    [Fact]
    public void Goods_last_as_long_as_they_say()
    {
        foreach (var goods in Goods.All)
        {
            // Boosters are stored in minutes and told in hours, so 120 minutes must read as 2,
            // while cards and titles are compared in days. Everything else, including goods
            // without a use, lasts 0.
            var lasts = goods.Use switch
            {
                { Kind: GoodsUseKind.ExpBoost } booster => booster.ExpBoostMinutes / 60,
                { Kind: GoodsUseKind.Mount } card => card.MountDays,
                { Kind: GoodsUseKind.Title, Title: { } title } => title.Days,
                _ => 0,
            };
            // Only brackets at the very end of the name count, with a number of hours (giờ) or
            // days (ngày).
            var told = Regex.Match(goods.DisplayName, @"\((\d+) (?:giờ|ngày)\)$");
            // A name without such brackets counts as 0. This works both ways: lasting goods must
            // tell their time, and others mustn't claim one. The key stands on both sides just to
            // show up in the message.
            Assert.Equal($"{goods.Key} {lasts}", $"{goods.Key} {(told.Success ? told.Groups[1].Value : 0)}");
        }
    }

    [Fact]
    public void Whatever_a_player_wears_has_its_equal_in_the_hidden_classes()
    {
        var items = ItemCatalog.Parse(SampleConfig.Read("items.json"));
        var weapons = WeaponCatalog.Parse(SampleConfig.Read("weapons.json"), Ids);
        var exchange = new GearExchange(Ids, items, weapons, SetCatalog.Parse(SampleConfig.Read("sets.json"), items));
        var levelCap = StatCatalog.Parse(SampleConfig.Read("stats.json"), Ids).Formula.LevelCap;
        // Items are matched from the first base class to the hidden one, so this id is the
        // starting side of the exchange.
        var home = Ids.BaseClasses.All[0].Id;
        // Only roles whose base class is found and hidden are looked at.
        foreach (var role in Ids.AllRoles.Where(role => Ids.BaseClasses.TryById(role.BaseClass, out var baseClass) && baseClass.Hidden))
        {
            // Weapons above the level cap are left out, since nobody reaches the level to wear
            // them. Items are all checked, whatever their level.
            Assert.All(weapons.All.Where(weapon => weapon.NeedLevel <= levelCap), weapon => Assert.NotNull(exchange.Match(weapon, role)));
            Assert.All(items.All, item => Assert.NotNull(exchange.Match(item, home, role.BaseClass)));
        }
    }

    /// <summary>From wherever somebody can have walked, the way to each quest's people and places never ends at a gate that stays shut.</summary>
    [Theory]
    [InlineData("Long")]
    [InlineData("Ma")]
    public void Every_quest_can_be_walked_to_at_its_level(string faction)
    {
        var maps = MapCatalog.Parse(SampleConfig.Read("maps.json"));
        var npcs = NpcCatalog.Parse(SampleConfig.Read("npcs.json"), maps);
        var dungeons = DungeonCatalog.Parse(SampleConfig.Read("dungeons.json"), maps, npcs);
        var quests = QuestCatalog.Parse(SampleConfig.Read("quests.json"), npcs, MonsterCatalog.Parse(SampleConfig.Read("monsters.json")));
        var home = maps.StartFor(faction)!;
        foreach (var quest in quests.All.Where(quest => quest.OpenTo(faction)))
        {
            // Gathers each map that the quest sends somebody to. A quest leaves out what it
            // doesn't need, so empty names are dropped before Outside turns a dungeon's map into
            // the land where its door stands.
            var places = quest.Spots.Select(spot => spot.MapKey)
                .Concat([MapOf(quest.GiverKey), MapOf(quest.SubmitKey), quest.HintMap, quest.EscortMap])
                .Where(map => !string.IsNullOrEmpty(map)).Select(Outside).Distinct().ToList();
            // Starting points are the maps that a player of this faction and level can reach from
            // home. Instanced maps are left out, as nobody walks on from there in this check.
            foreach (var from in maps.All.Where(map => !map.Instanced && Leads(home, map.Key, quest.NeedLevel)))
                Assert.All(places, place => Assert.True(Leads(from, place, quest.NeedLevel), $"{quest}: {from} to {place}"));
        }

        string MapOf(string npcKey) => npcs.TryGet(npcKey, out var npc) ? npc.MapKey : "";

        // A map outside any dungeon is returned as it is. For a dungeon, the maps of its people
        // are sorted so that land of the player's own faction comes first, since true sorts after
        // false and the order is descending. Without such land the first one listed is taken.
        string Outside(string map) => !dungeons.TryGetByMap(map, out var dungeon) ? map
            : dungeon.Npcs.Select(MapOf).OrderByDescending(door => maps.TryGet(door, out var land) && land.Faction == faction).First();

        // Follows the route gate by gate, as a walking player would. It fails when no gate leads
        // on or when the next one needs a higher level: at level 20, a gate for level 25 ends the
        // way. A start that is already the destination succeeds at once.
        static bool Leads(MapDefinition from, string to, int level)
        {
            var (map, x, y) = (from, from.EntryX, from.EntryY);
            while (map.Key != to)
            {
                if (GateRoute.First(map, x, y, to, level) is not { } gate || gate.NeedLevel > level) return false;
                (map, x, y) = (gate.ToMap!, gate.ToX, gate.ToY);
            }

            return true;
        }
    }

    /// <summary>When somebody moves, the ways to him move with him: where one talks to him, brings somebody or is sent back for the next quest.</summary>
    [Fact]
    public void Quests_lead_to_their_people()
    {
        var quests = QuestCatalog.Parse(SampleConfig.Read("quests.json"), Npcs);
        foreach (var quest in quests.All)
        {
            // Only talks with a hint are checked, because without one there is no place to
            // compare.
            if (quest.Kind == QuestKind.Talk && quest.HasHint) AssertMeets(quest.SubmitKey, quest.HintMap, quest.HintX, quest.HintY);
            // An escort that ends with the giver himself is left out, and only a different
            // receiver must stand at the destination.
            if (quest.Kind == QuestKind.Escort && quest.SubmitKey != quest.GiverKey) AssertMeets(quest.SubmitKey, quest.EscortMap, quest.EscortX, quest.EscortY);
            // The teleport must lead to the giver of the first quest that requires this one. If no
            // quest follows, First throws and the test fails.
            if (quest.HasTeleport) AssertMeets(quests.All.First(next => next.Requires == quest).GiverKey, quest.TeleportMap, quest.TeleportX, quest.TeleportY);

            // The person must exist, stand on the named map and be within service range in a
            // straight line. An offset of 3 and 4 is a distance of 5, and a distance equal to the
            // range still passes.
            void AssertMeets(string npcKey, string map, double x, double y) =>
                Assert.True(Npcs.TryGet(npcKey, out var npc) && npc.MapKey == map && double.Hypot(npc.X - x, npc.Y - y) <= NpcRules.ServiceRange, $"{quest}: {npcKey}");
        }
    }

    /// <summary>The settings say that fragments, chests and cards are never sold at once, whatever is ticked.</summary>
    [Fact]
    public void Loot_that_the_filter_promises_to_keep_is_kept()
    {
        // Every quality is ticked for materials and gems, and potions too, which makes this the
        // filter that sells the most through these three settings.
        var greedy = new LootFilter { SellMaterials = LootFilter.QualityMask, SellGems = LootFilter.QualityMask, SellPotions = true };
        // The pattern needs one of the three words at the start of the name with a space after it,
        // so goods are recognised by what players read and not by their kind.
        Assert.Equal([], Goods.All.Where(goods => Regex.IsMatch(goods.DisplayName, "^(Mảnh|Rương|Thẻ) ") && greedy.Sells(goods)));
    }

    /// <summary>The tooltip of goods has no line for it, as equipment has.</summary>
    [Fact]
    public void Goods_tell_from_which_level_on_they_can_be_used() =>
        Assert.All(Goods.All.Where(goods => goods.Use?.NeedLevel > 1), goods => Assert.Matches($@"[Cc]ấp {goods.Use!.NeedLevel}\b", $"{goods.DisplayName} {goods.Description}"));

    /// <summary>The windows tell players what goods are called, who sells them and, for some, at how many gems.</summary>
    [Theory]
    [InlineData("Loa nhỏ", "LoaNho", "Thần Y", 5)]
    [InlineData("Thẻ Thành Lập Bang", "TheThanhLapBang", "Thần Y", GuildRules.GemsToCreate)]
    [InlineData("Đá dịch chuyển", "DaDichChuyen", "Thần Y")]
    [InlineData("Bình HP nhỏ", "BinhHPBe", "Thần Y")]
    [InlineData("Bình MP nhỏ", "BinhMPBe", "Thần Y")]
    [InlineData("Thẻ Bạch Mã", "TheBachMa", "Thần Y, Tiệm Tạp Hóa")]
    [InlineData("Linh Đan Dị Thú Sơ Cấp", "LinhDanDiThuSo", "Thần Y, Tiệm Tạp Hóa")]
    [InlineData("Thẻ Chuyển Phái", "TheChuyenNghe")]
    [InlineData("Nội Đan", "LoiKinh")]
    [InlineData("Thiên Quỷ Thiên Thư", "SachKinh")]
    [InlineData("Thức Ăn Thường", "ThucAnThu")]
    [InlineData("Thức Ăn Tăng Trưởng", "ThucAnTruongThanh")]
    [InlineData("Đại Địa Tinh Hoa", "DaiDiaTinhHoa")]
    [InlineData("Cuộn Phục Sinh Dị Thú", "PhucSinhThao")]
    [InlineData("Sách Kỹ Năng Pet", "SachDiThu")]
    [InlineData("Tẩy Điểm Pet", "TayLinhDan")]
    [InlineData("Mảnh Thần Binh", "ManhThanBinh")]
    [InlineData("Mảnh Toạ Kỵ", "ManhToaKy")]
    public void Goods_are_called_and_sold_as_the_windows_say(string name, string key, string sellers = "", int gems = 0)
    {
        // An unknown key gives an empty name and fails here, so sold can be used without a check
        // below.
        Assert.Equal(name, Goods.TryGet(key, out var sold) ? sold.DisplayName : "");
        // Without sellers the loop doesn't run, and only the name is checked. Otherwise everybody
        // with that display name must sell the goods, and the price in gems is compared only if
        // the row gives one.
        foreach (var seller in sellers.Split(", ", StringSplitOptions.RemoveEmptyEntries))
            Assert.All(Npcs.All.Where(npc => npc.DisplayName == seller), npc => Assert.True(
                Shops.TryGet(npc.Key, out var shop) && shop.TryFind(ItemKind.Goods, sold!.Id, out var entry)
                    && (gems == 0 || (entry.Currency, entry.Price) == (ShopCurrency.Gems, gems)), npc.Key));
    }

    /// <summary>The heavenly books, which are sold for gems, give points beyond those of the levels. Hidden classes learn less.</summary>
    [Fact]
    public void No_role_can_learn_everything_without_books()
    {
        var skills = SkillCatalog.Parse(SampleConfig.Read("skills.json"), Ids, null, null);
        // The points that levels alone bring up to the cap, to be compared with the price of
        // raising every skill of a role to its highest level. They must be strictly fewer: 100
        // earned against 100 needed would already fail.
        var earned = SkillPoints.Total(StatCatalog.Parse(SampleConfig.Read("stats.json"), Ids).Formula.LevelCap);
        Assert.All(Ids.AllRoles.Where(role => Ids.BaseClasses.TryById(role.BaseClass, out var baseClass) && !baseClass.Hidden), role =>
            Assert.True(earned < SkillPoints.Spent(skills, skills.ForRole(role.Role).ToDictionary(skill => skill.Id, skill => skill.MaxLevel)), role.Key));
    }

    [Fact]
    public void Skills_do_with_the_magic_attack_what_their_texts_say()
    {
        var ids = IdCatalog.Build(SampleConfig.Read("roles.json"));
        var formula = StatCatalog.Parse(SampleConfig.Read("stats.json"), ids).Formula;
        var skills = SkillCatalog.Parse(SampleConfig.Read("skills.json"), ids, null, SampleConfig.Read("scripture-skills.json"));
        Assert.All(skills.All.SelectMany(skill => skill.Levels), level =>
        {
            var told = Regex.Match(level.Description, @"(\d+)% công phép");
            // Leaves only this level, not the whole test. A level that heals but has no percentage
            // in its text goes on and fails below, because the missing group is an empty string.
            if (!told.Success && level.HealHpPercent == 0) return;
            // Healing is a percentage multiplied by the pool for each point of magic attack. For
            // damage, the scale times 100 goes in as the attack, so that the result reads as a
            // percentage: a scale of 1.5 goes in as 150. It is rounded to a whole number before
            // the comparison.
            var done = level.HealHpPercent > 0
                ? level.HealHpPercent * CombatMath.HealPoolPerMagicAttack
                : CombatMath.MagicSkillAttack((int)(100 * level.MagicAttackScale), 0, level.CastSeconds, 1, 1, formula);
            Assert.Equal($"{done:0}", told.Groups[1].Value);
        });
    }

    [Fact]
    public void Skills_tell_how_hard_they_strike_and_what_life_they_cost()
    {
        var skills = SkillCatalog.Parse(SampleConfig.Read("skills.json"), IdCatalog.Build(SampleConfig.Read("roles.json")), null, SampleConfig.Read("scripture-skills.json"));
        Assert.All(skills.All.SelectMany(skill => skill.Levels), level =>
        {
            // The whole phrase must occur: a multiplier of 1.2 with 30 damage is expected as 120%
            // and 30. Damage of 1 or less needs no mention.
            if (level.PhysicalDamage > 1) Assert.Contains($"{level.WeaponDamageMultiplier * 100:0}% sát thương vũ khí và thêm {level.PhysicalDamage}", level.Description);
            // The space in front keeps a cost of 50 from being found inside 150.
            if (level.HpCost > 0) Assert.Contains($" {level.HpCost} HP", level.Description);
        });
    }

    /// <summary>Whatever the rules can do, a player can meet somewhere; what the sample world has no use for is named here.</summary>
    [Fact]
    public void Every_kind_that_the_rules_know_occurs()
    {
        // The values after the member's name are those that the sample world may lack. A new enum
        // value must therefore either occur in the data or be added to its line here.
        Occur<GoodsUseKind>("goods.json", "kind", GoodsUseKind.None);
        Occur<PetFood>("goods.json", "food");
        Occur<PetEquipSlot>("goods.json", "equip");
        Occur<QuestKind>("quests.json", "kind");
        Occur<QuestCategory>("quests.json", "category");
        Occur<NpcFunction>("npcs.json", "functions", NpcFunction.None, NpcFunction.Event);
        Occur<PkRule>("maps.json", "pkRule");
        Occur<MonsterBehavior>("monsters.json", "behavior");
        Occur<BindType>("weapons.json", "bindType");
        Occur<PetSkillKind>("pets.json", "kind");
        Occur<SkillTarget>("skills.json", "targetType", SkillTarget.Target, SkillTarget.Owner);
        Occur<SkillReach>("skills.json", "targetRange", SkillReach.Single, SkillReach.Group);
        Occur<EffectOperator>("effects.json", "operator", EffectOperator.Multiply);

        // What is written only where it applies.
        Have("quests.json", "teleport", "window", "repeat", "chooseItems", "spots", "drops");
        Have("maps.json", "requiresClear", "instanced", "contested", "experienceMultiplier", "respawnWhileAlive");
        Have("dungeons.json", "hard");
        Have("effects.json", "maxStacks", "replaceId", "mpReduce", "mpRestorePercent", "specialEffect", "trigger", "clearedInFight",
            "mpRestore", "absorbPercent", "lifestealPercent", "attackedMagicDamage", "attackedMpRestore");
        Have("monster-skills.json", "needHit", "castSeconds");
        Have("skills.json", "castLayer");

        static void Occur<T>(string file, string member, params T[] unused)
            where T : struct, Enum
        {
            // Searches the raw text for the member followed by a string or a list, then cuts each
            // match at the quotes. From "kind": "Talk" come the pieces kind and Talk along with
            // punctuation, which matches no enum name. The file must keep one space after the
            // colon and the exact spelling of the names.
            var found = Regex.Matches(SampleConfig.Read(file), $"\"{member}\": (\"\\w+\"|\\[[^\\]]*\\])").SelectMany(match => match.Value.Split('"'));
            // What is left are the names that neither occur nor are excused, and they appear in
            // the failure's message.
            Assert.Equal("", string.Join(", ", Enum.GetNames<T>().Except(found).Except(unused.Select(name => name.ToString()))));
        }

        // Only the member's presence counts, not its value, and again with exactly one space after
        // the colon.
        static void Have(string file, params string[] members) =>
            Assert.All(members, member => Assert.Contains($"\"{member}\": ", SampleConfig.Read(file), StringComparison.Ordinal));
    }
}
