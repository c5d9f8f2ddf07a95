/*
 * Checks that what is earned by events, hunts, orders, quizzes, codes, kills and levels arrives,
 * and arrives once. Most tests set up a character's data, let it enter the world and then tick or
 * send an intent; the result is read from mails, bag or the packets told. To show that nothing is
 * paid twice, several of them repeat the tick or the intent before they count. Time away is
 * imitated by dates in the past written into the data. Two tests near the end search the whole
 * content instead and list what breaks the rule.
 */
using Zor.Shared;

namespace Zor.Realm.Tests;

/// <summary>What players have earned comes to them, once, whenever the realm runs.</summary>
public sealed class RewardTests : WorldTests
{
    /// <summary>
    /// Eight days are more than a week, so a weekly event joined then is over on whatever weekday
    /// the tests run.
    /// </summary>
    static readonly DateTime LastWeek = DateTime.Now.AddDays(-8);

    /// <summary>The realm slept from one festival into the next week, perhaps into the next festival.</summary>
    [Theory]
    [InlineData(new[] { 12, 12, 7, 2 }, new long[] { 10_000, 20_000, 10_000, 0 })]
    [InlineData(new[] { 7 }, new long[] { 10_000 })]
    public void AFestivalEndsAlsoForThoseWhoWereAway(int[] boxes, long[] gold)
    {
        // Each maker reached his number an hour before the one listed ahead of him. Of the two
        // with 12 boxes the second was therefore earlier and gets 20,000, the first 10,000; 7
        // boxes bring 10,000 and 2 bring nothing. The list is needed because reading the query
        // twice would make new characters.
        var makers = boxes.Index().Select(made =>
        {
            var maker = NewCharacter();
            maker.TakesPart[1] = LastWeek;
            (maker.EventBoxes, maker.EventBoxesAt) = (made.Item, LastWeek.AddHours(-made.Index));
            // Ingredients lie in bag and storage, finished boxes in the storage. The ingredients
            // must vanish with the festival, the boxes must stay.
            maker.Bag[5] = _world.Content.Make("GaoNep", 30);
            maker.Storage[0] = _world.Content.Make("LaDong", 30);
            maker.Storage[1] = _world.Content.Make("HopBanhChung", made.Item);
            return maker;
        }).ToList();
        // The first maker is in the world and the others are not, so both ways of paying are
        // covered.
        var player = Enter(makers[0]);

        Tick();
        // A second tick must add nothing, or the sums of gold below would be too high.
        Tick();
        Assert.Equal(gold, makers.Select(maker => maker.Mails.Sum(mail => mail.Gold)));
        Assert.All(makers, maker => Assert.Equal(0, maker.EventBoxes));
        Assert.All(makers.Skip(1), maker => Assert.Equal((null, null), (maker.Bag[5], maker.Storage[0])));
        Assert.All(makers, maker => Assert.NotNull(maker.Storage[1]));
        // The maker who is online is checked through his Player, which is why the look at the
        // others' data skips him.
        Assert.Equal((null, null), (player.Bag[5], player.Storage[0]));
    }

    [Fact]
    public void RacesRewardLevelAndPowerAtTheirEnd()
    {
        // One leads in power, 900 against 800, the other in level, 21 against 20, so each race has
        // a different leader.
        var (strong, high) = (NewCharacter(), NewCharacter());
        (strong.Level, strong.CombatPower, high.Level, high.CombatPower) = (20, 900, 21, 800);
        foreach (var racer in new[] { strong, high }) racer.TakesPart = new() { [5] = LastWeek, [6] = LastWeek };
        // high takes no part in race 6 and strong is alone there. In race 5 the level counts: high
        // gets 10,000 and strong 5,000, and race 6 brings strong another 10,000.
        high.TakesPart.Remove(6);
        Tick();
        Tick();
        // Sorted, so that the order in which the two races are paid doesn't matter.
        Assert.Equal([5_000, 10_000], strong.Mails.Select(mail => mail.Gold).Order());
        Assert.Equal([10_000], high.Mails.Select(mail => mail.Gold));
    }

    [Fact]
    public void AClockThatIsSetBackRewardsNobodyTwice()
    {
        var player = Enter(NewCharacter());
        var allWeek = TopUpEvents.Gift;
        var start = allWeek.Window(DateTime.Now).Start;
        // The same dictionary that the world reads, so changes made here take effect at once.
        var part = player.Data.TakesPart;

        // It stood ahead, in the next event.
        part[allWeek.Id] = start.AddDays(7);
        // A start that lies ahead of the present window is no finished event. Nobody is rewarded,
        // and the call itself sets the mark back to the present start.
        Assert.Empty(_world.Events.TakeFinishers(allWeek));
        Assert.Equal(start, part[allWeek.Id]);

        // It was past the end of this one.
        part.Remove(allWeek.Id);
        // The present event is noted as done already. The call must not pay for it again, nor
        // enter the player in it once more.
        player.Data.TookPart[allWeek.Id] = start;
        Assert.Empty(_world.Events.TakeFinishers(allWeek));
        Assert.DoesNotContain(allWeek.Id, part.Keys);

        // Saved with a time zone it would be another start in the next one.
        Assert.Equal(DateTimeKind.Unspecified, start.Kind);
    }

    [Fact]
    public void AFullBagLeavesOnlyWhatFindsNoRoom()
    {
        // The bag is filled with swords until it takes no more. Of the pile, the sword is sold by
        // the loot filter, the 3 potions go to those already carried, and the coat finds no room.
        var player = Enter(NewCharacter());
        var content = _world.Content;
        player.LootFilter = new LootFilter { SellEquipment = 1 };
        ItemStack potion = content.Make("BinhHPBe", 3), coat = content.Make("AoHoPhach");
        while (player.TryReceive(content.Make("DaoGamSat"))) continue;
        var (gold, potions) = (player.Data.Gold, player.Bag.CountOf(potion.Kind, potion.Id));
        _world.Loot.Leave(player.Zone, player.X, player.Y, [content.Make("DaoGamSat"), potion, coat]);

        Send(player, new PickupIntentPacket { PileId = 1 });
        // BagFull is told although two of the three were dealt with: it speaks of what is left
        // lying.
        Assert.Equal(PickupRejection.BagFull, Told<PickupRejectedPacket>().Reason);
        Assert.Equal((true, potions + 3), (player.Data.Gold > gold, player.Bag.CountOf(potion.Kind, potion.Id)));

        // With slot 9 free, the same pile is picked up again and must still hold the coat.
        player.Bag.Set(9, null);
        Send(player, new PickupIntentPacket { PileId = 1 });
        Assert.Equal(coat.Id, player.Bag[9]?.Id);
    }

    /// <summary>A chance of some in a thousand for each monster, so that thousands of them reach the day's limit.</summary>
    [Theory]
    [InlineData(0, 10)]
    [InlineData(4, 15)]
    [InlineData(12, 20)]
    public void LuckyChestsComeSoOftenADay(int vip, int chests)
    {
        var player = Enter(NewCharacter());
        player.VipLevel = vip;
        var kind = _world.Content.Monsters.All.MaxBy(kind => kind.Level)!;
        var monster = _world.Monsters.Spawn(player.Zone, new SpawnPoint(player.Zone.Map, kind, player.X, player.Y, 1, SpawnPoint.Once));
        // The player has to be among those who hurt the monster for the kill to count as his.
        monster.Hurts[player] = 1;
        // The same monster is counted again and again without being buried. Even at 3 in a
        // thousand, 20,000 kills would make 60 chests, far above the highest limit of 20.
        for (var i = 0; i < 20_000; i++) _world.Loot.Killed(monster, player);
        Assert.Equal(chests, player.Data.Today.Of("RuongNgoc"));
    }

    /// <summary>Hired hands hunt each hour, a day's worth at most, and fight the bosses of a day without hard mode.</summary>
    [Theory]
    [InlineData(6, 30, 0, 0, false, false)]
    [InlineData(7, 0, 0, 1, false, false)]
    [InlineData(7, 24, 0, 5, true, false)]
    [InlineData(7, 100, 4, 5, true, true)]
    [InlineData(7, 24, 1, 1, true, false)]
    [InlineData(7, 24, 4, 3, true, true)]
    [InlineData(7, -9000, 1, -375, false, true)]
    public void HiredHandsSendWhatTheyFind(int vip, int hoursAway, int daysSincePaid, int daysSinceHardMode, bool hunted, bool raided)
    {
        var character = NewCharacter();
        character.Level = 30;
        // Thresholds begins with level 1, so level 7 is found at index 6.
        _world.Purses.Of(character.AccountId).VipPoints = VipFeature.Thresholds[vip - 1];
        // The extra minute puts the last full hour safely behind: 0 means a minute ago and brings
        // no hunt, 24 means a day and a minute. The -9000 of the last row lies 375 days ahead, as
        // after a clock was set back.
        character.HuntedUntil = DateTime.UtcNow.AddHours(-hoursAway).AddMinutes(-1);
        character.RaidedOn = Day(daysSincePaid);
        // Bosses are fought for days without a hard run that aren't paid yet. Paid 4 days ago with
        // a hard run 3 days ago leaves days to pay; both yesterday leaves none.
        foreach (var dungeon in _world.Content.Dungeons.All) character.HardRuns[dungeon.Key] = Day(daysSinceHardMode);
        Enter(character);
        Tick();
        Assert.Equal((hunted, raided), (Has("Uỷ thác boss thế giới"), Has("Uỷ thác phó bản")));
        // Matters for the row with a date ahead: the mark must be brought back, or no hunt would
        // come for a year.
        Assert.True(character.HuntedUntil <= DateTime.UtcNow, "The next hunt doesn't begin today.");
        var mails = character.Mails.Count;
        // Another tick somewhat later must not send the same finds again.
        _now += 100;
        Tick();
        Assert.Equal(mails, character.Mails.Count);

        bool Has(string title) => character.Mails.Exists(mail => mail.Title == title);

        static int Day(int ago) => DailyCounts.NumberOf(DateTime.Now.AddDays(-ago));
    }

    [Fact]
    public void AnOrderIsPaidOutHoweverLongTheRealmSlept()
    {
        var character = NewCharacter();
        var order = new TopUpOrder { CharacterId = character.Id, AmountVnd = 10_000, Gems = 100, At = LastWeek };
        _world.Purses.Of(character.AccountId).Orders.Add(order);
        // Two features made one after the other on the same world stand for two starts of the
        // realm. The second must see that the order was delivered.
        for (var start = 0; start < 2; start++) new TopUpFeature(_world).Tick(_now);
        Assert.True(order.Delivered);
        Assert.Equal(100, Assert.Single(character.Mails, mail => mail.Title == "Nạp ngọc").Gems);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoStopsTheQuizIsPaid(bool leaves)
    {
        var player = Enter(NewCharacter());
        // Two points are worth 10 gems, whether the player leaves or quits.
        player.Quiz = new Quiz { Score = 2 };
        if (leaves) _world.Remove(player);
        else Send(player, new QuizIntentPacket { Action = QuizAction.Quit });
        // Quitting once more, even after having left, must not pay again: Single fails on a second
        // mail.
        Send(player, new QuizIntentPacket { Action = QuizAction.Quit });
        Assert.Equal(10, Assert.Single(player.Data.Mails).Gems);
    }

    [Fact]
    public void TheQuizGoesOnForThoseWhoComeBack()
    {
        var player = Enter(NewCharacter());
        // 7.5 seconds remain, and the player is told 8: the rest is rounded up.
        player.Quiz = new Quiz { Index = 2, Score = 1, EndsAt = _world.Now + 7.5 };
        _world.Attach(player, new Connection(null!, _now));
        var told = Told<QuizStatePacket>();
        Assert.Equal((QuizPhase.Question, 2, 1, 8), (told.Phase, told.Index, told.Score, told.SecondsLeft));
    }

    [Fact]
    public void WhoHasLeftAnEscortBehindReadsSoOnComingBack()
    {
        var player = Enter(NewCharacter());
        var quest = _world.Content.Quests.All.First(quest => quest.Kind == QuestKind.Escort);
        // The quest must be active in the data before the escort begins; afterwards it must be
        // gone from there, not just stopped.
        player.Data.Quests[quest.Id] = 0;
        _world.Escorts.Begin(player, quest);
        _world.Remove(player);
        // Enters with the same data but as a new Player, so what is told must come from what was
        // saved when the first one was removed.
        Enter(player.Data);
        var told = Told<EscortStatePacket>();
        Assert.Equal((quest.Id, EscortOutcome.Left), (told.QuestId, told.Outcome));
        Assert.Empty(player.Data.Quests);
    }

    [Fact]
    public void AGiftCodeGivesOnceToThoseWhomItIsFor()
    {
        var (beginner, master) = (Enter(NewCharacter()), Enter(NewCharacter()));
        master.Level = 20;
        // One code works at weekends alone, so what is expected of it depends on the day the test
        // runs.
        var weekend = DateTime.Now.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday;
        // The rows run in order and build on each other: the beginner's second try with the same
        // code fails because the first one succeeded.
        foreach (var (player, code, comes) in new[]
        {
            (beginner, GiftcodeRules.NewbieCode, true), (beginner, GiftcodeRules.NewbieCode, false), (beginner, "DAIHIEP", false),
            (master, "DAIHIEP", true), (master, "CUOITUAN", weekend), (master, "NHANHTAY", true), (beginner, "NHANHTAY", false), (master, "", false),
        })
        {
            var mails = player.Data.Mails.Count;
            Send(player, new GiftcodeIntentPacket { Code = code, Confirm = true });
            // The comparison of counts binds tighter than ==, so this reads: a mail came exactly
            // when one was expected. The code is the message on failure.
            Assert.True(comes == player.Data.Mails.Count > mails, code);
        }

        // After a wrong code nobody tries the next at once.
        Send(beginner, new GiftcodeIntentPacket { Code = "SAI", Confirm = true });
        // Sent right after the first wrong code, with no time passing in between.
        Send(beginner, new GiftcodeIntentPacket { Code = "SAI", Confirm = true });
        Assert.Equal(GiftcodeResult.TooFast, Told<GiftcodeResultPacket>().Result);
    }

    [Fact]
    public void LeavingDoesNotOpenTheBagToGuesses()
    {
        var player = Enter(NewCharacter());
        Send(player, new BagLockIntentPacket { Action = BagLockAction.Set, Password = "123456" });
        Send(player, new BagLockIntentPacket { Action = BagLockAction.Lock });
        // Each wrong try is followed by leaving and coming back as a new Player, so the tries must
        // be counted in the saved data to reach the limit.
        for (var i = 0; i < BagLockRules.MaxWrongTries; i++)
        {
            Send(player, new BagLockIntentPacket { Action = BagLockAction.Unlock, Password = "000000" });
            _world.Remove(player);
            player = Enter(player.Data);
        }

        Send(player, new BagLockIntentPacket { Action = BagLockAction.Unlock, Password = "123456" });
        // The password was right this time; the bag stays locked because the tries are used up.
        Assert.True(player.BagLocked);
        // Ends the waiting time by hand, and the same password must now open the bag.
        player.Data.BagCodesFrom = DateTime.UtcNow;
        Send(player, new BagLockIntentPacket { Action = BagLockAction.Unlock, Password = "123456" });
        Assert.False(player.BagLocked);
    }

    [Theory]
    [InlineData(4, 0)]
    [InlineData(5, 5)]
    public void TheBadgeInTheChatBeginsAtItsLevel(int vip, int badge)
    {
        var player = Enter(NewCharacter());
        // Level 4 shows no badge, so 0 is told; level 5 is the first that shows, and shows itself.
        player.VipLevel = vip;
        Send(player, new ChatMessagePacket { Text = "Chào cả nhà" });
        Assert.Equal(badge, Told<ChatBroadcastPacket>().SenderVip);
    }

    [Fact]
    public void WhatMountAndTitleGiveEndsWithThem()
    {
        const ushort horse = 201, peerless = 4;
        var character = NewCharacter();
        character.Level = 40;
        var player = Enter(character);
        // A grant of 7 days that began 7 days ago less 5 seconds has 5 seconds left. That is time
        // enough to try mount and title before both run out.
        var (alone, weekAgo) = (player.Attributes, GameTicket.UtcNow + 5 - 7 * MountBook.SecondsPerDay);
        player.Mounts.Grant(horse, 7, weekAgo);
        // The function that stands in for the dice gives 0 each time, so the mount's first line is
        // the same in each run.
        player.MountTraits.EnsureFirst(horse, _ => 0);
        Send(player, new MountIntentPacket { Action = MountAction.Select, Mount = horse });
        var strengthened = player.Attributes;
        Assert.NotEqual(alone, strengthened);
        player.Titles.Grant(peerless, 7, weekAgo, optionCount: 6);
        Send(player, new TitleIntentPacket { Action = TitleAction.Select, Title = peerless });
        Assert.NotEqual(strengthened, player.Attributes);
        Send(player, new MountIntentPacket { Action = MountAction.Unselect });
        // Ridden although no longer selected, so the end of the mount must show in Riding as well
        // as in the attributes.
        Send(player, new MountIntentPacket { Action = MountAction.Ride });
        Assert.Equal(horse, player.Riding);

        while (player.Title != 0) Thread.Sleep(20);
        // The title runs out by the real clock, hence the waiting above; the tick is what then
        // takes rider and attributes back to what they were.
        Tick();
        Assert.Equal((0, alone), (player.Riding, player.Attributes));
        Assert.Equal(
            (MountRejection.NotOwned, TitleRejection.NotOwned), (Told<MountStatePacket>().Rejection, Told<TitleStatePacket>().Rejection));
    }

    /// <summary>One message tells of all mounts with their lines, of which some kinds have more.</summary>
    [Theory]
    [InlineData("TheBachMa", 51)]
    [InlineData("TheCanhPhuong", 34)]
    public void AStableTakesWhatOneMessageCanTell(string card, int most)
    {
        var player = Enter(NewCharacter());
        Assert.True(_world.Content.Goods.TryGet(card, out var goods));
        // Grants the same mount until the stable refuses, which fills it to its limit.
        while (_world.Mounts.Grant(player, goods.Use!))
        {
        }

        // Each mount is given all the lines it can have, so that the message told below is as long
        // as it can get.
        foreach (var mount in Told<MountStatePacket>().Mounts)
            while (player.MountTraits.Unlock(mount, MountRefine.LegendaryLines, _ => 0))
            {
            }

        player.TryReceive(_world.Content.Make(card));
        Send(player, new UseItemIntentPacket { BagSlot = (byte)player.Bag.Items.Last().Slot, GoodsId = goods.Id });
        // The refusal must name the limit. The spaces around it keep 51 from being found inside a
        // longer number such as 151.
        Assert.Contains($" {most} ", Told<ChatBroadcastPacket>().Text);
        // Sent to have the stable told once more; its length shows that the extra card added no
        // mount.
        Send(player, new MountIntentPacket { Action = MountAction.Unselect });
        Assert.Equal(most, Told<MountStatePacket>().Mounts.Length);
    }

    [Fact]
    public void AWeaponGrowsWithTheKillThatEarnsIt()
    {
        var player = Enter(NewCharacter());
        player.Worn[_world.Content.WeaponSlot] = _world.Content.Make("KiemThienLong3");
        player.Recalculate();
        var before = player.Stats.MaxPhysicalAttack;
        // The attack is compared before each kill, so the first 99 must change nothing and the
        // hundredth must raise it, without a call of Recalculate here.
        for (var kill = 0; kill < 100; kill++)
        {
            Assert.Equal(before, player.Stats.MaxPhysicalAttack);
            _world.Bury(NewMonster(player), player);
        }

        Assert.True(player.Stats.MaxPhysicalAttack > before);
    }

    /// <summary>A sword's six flawless gems are 93 percent; of the monsters killed one is a dungeon's boss and one leads a pack.</summary>
    [Fact]
    public void LeaderboardsCountWhatTheyName()
    {
        var player = Enter(NewCharacter());
        player.Level = player.Data.Level = 20;
        player.Worn[_world.Content.WeaponSlot] = _world.Content.Make("KiemThienLong3", 1, [3, 3, 3, 3, 3, 3]);
        // One monster of each combination of boss and tier is enough: each board must then count
        // exactly one of them and leave out the others.
        foreach (var kind in _world.Content.Monsters.All.DistinctBy(kind => (kind.IsBoss, kind.Tier)).ToList())
        {
            var monster = _world.Monsters.Spawn(player.Zone, new SpawnPoint(player.Zone.Map, kind, player.X, player.Y, 1, SpawnPoint.Once));
            monster.Hurts[player] = 1;
            _world.Bury(monster, player);
        }

        // Enhance is counted in tenths of a percent, so 93 percent is 930. Each board is asked and
        // read before the next, as the answers are packets of the same type.
        Assert.Equal([930, 1, 1], new[] { LeaderboardBoard.Enhance, LeaderboardBoard.BossKills, LeaderboardBoard.WorldBossKills }.Select(board =>
        {
            Send(player, new LeaderboardIntentPacket { Board = board });
            return Told<LeaderboardPacket>().MyValue;
        }));
    }

    [Fact]
    public void WhatAQuestGivesCanBeUsedAtOnce()
    {
        var content = _world.Content;
        // The query lists each reward that needs a higher level than its quest, so a failure names
        // them all. Something without a needed level gives null, and null is never greater than a
        // number, so it passes.
        Assert.Equal(
            [],
            from quest in content.Quests.All
            from reward in quest.RewardItems.Concat(quest.ChooseItems)
            let item = content.Make(reward.Key)
            let level = content.GoodsOf(item)?.Use?.NeedLevel ?? content.WeaponOf(item)?.NeedLevel ?? content.ArmorOf(item)?.NeedLevel
            where level > quest.NeedLevel
            select $"{quest.Key} of level {quest.NeedLevel} gives {reward.Key} of level {level}");
    }

    /// <summary>All goods and all equipment are sold, exchanged, dropped, earned or found somewhere.</summary>
    [Fact]
    public void EverythingCanBeHad()
    {
        // An npc without a shop gets an empty one, so that the queries below need no special case.
        var content = _world.Content;
        var shops = content.Npcs.All.Select(npc => content.Shops.TryGet(npc.Key, out var shop) ? shop : ShopDefinition.Empty(npc.Key)).ToList();
        var events = _world.Events.Tiers.Concat(new RaceFeature(_world).Tiers);
        // Sources name things partly by key and partly by kind and id; Key turns the latter into
        // keys, so that one set can hold them all.
        HashSet<string> had =
        [
            .. shops.SelectMany(shop => shop.Entries).Select(sold => Key(sold.Kind, sold.ItemId)),
            .. from shop in shops
               from given in shop.Exchange
               from offer in MaterialExchangeRules.Offers
               from tier in MaterialExchange.TiersOf(given.Kind, given.ItemId, offer.QualityKey, content.Weapons, content.Items)
               select Key(given.Kind, tier.ItemId),
            .. content.Spawns.SelectMany(spawn => spawn.Monster.DropTable).Select(drop => drop.ItemKey),
            .. content.Quests.All.SelectMany(quest => quest.RewardItems.Concat(quest.ChooseItems)).Select(item => item.Key),
            .. content.Quests.All.Where(quest => quest.Kind == QuestKind.Collect).Select(quest => quest.TargetKey),
            .. events.SelectMany(tier => tier.Items).Select(item => Key(item.Kind, item.ItemId)),
            .. EventFeature.BoxFinds.SelectMany(row => row.Items).Select(item => item.Key),
            .. content.Goods.InCategory(ItemUseRules.EventMaterialCategory).Select(goods => goods.Key),
            .. content.Goods.All.Where(goods => goods.Use?.Pet?.Kind is PetGoodsKind.Egg or PetGoodsKind.Equip or PetGoodsKind.Fragment).Select(goods => goods.Key),
        ];
        // Listed before the set grows, so what comes out of opened goods isn't opened in turn.
        // This runs before the exchange of gear below, which then also covers pieces found inside.
        foreach (var goods in content.Goods.All.Where(goods => had.Contains(goods.Key)).ToList())
            had.UnionWith((goods.Use?.Choices.SelectMany(choice => choice.Items) ?? []).Concat(goods.Use?.Loot.SelectMany(row => row.Items) ?? []).Select(item => item.Key));
        // What is worn turns into its equal with the class of its owner.
        foreach (var piece in content.Items.All.Where(piece => had.Contains(piece.Key)).ToList())
            had.UnionWith(content.Roles.BaseClasses.All.Select(other => content.GearExchange.Match(piece, content.Roles.BaseClasses.All[0].Id, other.Id)?.Key ?? ""));
        // What is left over after taking away everything that can be had is shown by name when the
        // test fails.
        Assert.Equal([], All().Except(had));

        IEnumerable<string> All() => [.. content.Goods.All.Select(goods => goods.Key), .. content.Weapons.All.Select(weapon => weapon.Key), .. content.Items.All.Select(item => item.Key)];

        // Makes the item and asks goods, weapons and armour in turn. An id that belongs to none of
        // them throws here.
        string Key(ItemKind kind, ushort id)
        {
            var item = content.Make(kind, id);
            return content.GoodsOf(item)?.Key ?? content.WeaponOf(item)?.Key ?? content.ArmorOf(item)!.Key;
        }
    }

    [Fact]
    public void TheVoidOpensToWhoGrowsUpToIt()
    {
        var player = Enter(NewCharacter());
        Assert.False(Told<ChaosStatePacket>().Fresh);
        // Grants small amounts until the needed level is reached, so the player grows up to it
        // step by step as in play.
        for (var level = _world.Content.Pets.Chaos.MinLevel; player.Level < level;) _world.Sheet.Grant(player, 1_000);
        Assert.True(Told<ChaosStatePacket>().Fresh);
    }

    [Fact]
    public void ANewLevelBringsItsSkillPoints()
    {
        var player = Enter(NewCharacter());
        // Stops at the first new level. The list must then have come without being asked for, and
        // with no point spent it holds the total for that level.
        for (var before = player.Level; player.Level == before;) _world.Sheet.Grant(player, 1_000);
        var list = LastList(ServerOpcode.SkillList);
        Assert.Equal(SkillPoints.Total(player.Level), SkillListPacket.ReadHeader(ref list).SkillPoints);
    }

    [Fact]
    public void AFullBarAtTheHighestLevelIsToldNoGain()
    {
        var player = Enter(NewCharacter());
        _world.Sheet.Reach(player, _world.Content.Stats.Formula.LevelCap);
        // The first grant fills the bar and the second finds no room, so the gain told is 0. Two
        // halves of the largest long still fit into one, which keeps their sum from overflowing.
        for (var times = 0; times < 2; times++) _world.Sheet.Grant(player, long.MaxValue / 2);
        Assert.Equal(0, Told<ExperienceChangedPacket>().Gained);
    }
}
