/*
 * Plays whole scenarios through a running realm, with test clients that send packets and wait for
 * the answers, and with calls to its web side for orders and accounts. Chat commands such as
 * "/give" and "/level" set the scene. Answers arrive in their own time, so a test waits for a
 * packet that meets a condition before it takes the next step, above all when two clients are
 * involved. `Forget` drops what has come so far, so that a later wait isn't met by an old packet.
 * Many scenarios end by asking that the realm's log be empty.
 */
using System.Runtime.CompilerServices;
using Zor.Content;
using Zor.Shared;
using static Zor.Realm.Tests.SampleGoods;

namespace Zor.Realm.Tests;

/// <summary>
/// Every test starts a realm of its own, so characters and orders don't carry over from one test to
/// another.
/// </summary>
public class PlayTests
{
    [Fact]
    public async Task AFindInTheVoidIsSharedWithAFriendOnce()
    {
        await using var realm = new TestRealm();
        using var finder = await realm.Enter("Người Tìm Thú");
        using var friend = await realm.Enter("Bạn Tìm Thú");
        finder.Send(new FriendIntentPacket { Action = FriendAction.Invite, Target = "Bạn Tìm Thú" });
        // The two clients have separate connections, so the friend may answer only once the
        // request has reached him.
        await friend.NextList<FriendRequestsPacket>(requests => requests.Incoming && requests.Count == 1);
        friend.Send(new FriendIntentPacket { Action = FriendAction.Accept, Target = "Người Tìm Thú" });
        await finder.NextList<FriendListPacket>(friends => friends.Count == 1);
        finder.Say("/level 20");
        finder.Send(new ChaosIntentPacket { Action = ChaosAction.Search });
        var found = await finder.Next<ChaosStatePacket>(state => state.CanInvite);
        // One search costs one turn and brings one reward.
        Assert.Equal((found.TurnsTotal - 1, 1), (found.TurnsLeft, found.RewardGoods.Length));
        finder.Forget();

        // The same packet is sent three times below, and each time the answer differs: level too
        // low, one invited, nothing left to share.
        var invite = new ChaosIntentPacket { Action = ChaosAction.Invite, Names = ["Bạn Tìm Thú"] };
        finder.Send(invite);
        Assert.Equal(ChaosRejection.FriendLevelTooLow, (await finder.Next<ChaosStatePacket>()).Rejection);
        await finder.Next<ChatBroadcastPacket>(line => line.Text.StartsWith("Bạn Tìm Thú chưa đủ cấp", StringComparison.Ordinal));
        friend.Say("/level 20");
        // The new level has to be in force before the finder tries again, as his packet could
        // otherwise overtake the friend's command.
        await friend.Next<ExperienceChangedPacket>(progress => progress.Level == 20);
        finder.Send(invite);
        Assert.Equal(1, (await finder.Next<ChaosStatePacket>()).Invited);
        await friend.Next<MailBadgePacket>(badge => badge.Unread > 0);
        finder.Send(invite);
        // The find has been shared already, so there is nothing to invite to a second time.
        Assert.Equal(ChaosRejection.NothingToInvite, (await finder.Next<ChaosStatePacket>()).Rejection);
        Assert.Equal("", realm.Log);
    }

    [Fact]
    public async Task ABookInASocketIsLostToTheNextOne()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Người Đọc Sách");
        // The points show what replaces what: the first book gives 2, the second in the same
        // socket makes 4 and not 6, and one more in the next socket makes 4 + 4 = 8.
        foreach (var (book, socket, points) in new[] { ("SachHoTam", 0, 2), ("SachVoVong", 0, 4), ("SachVoVong", 1, 8) })
        {
            player.Say("/give " + book);
            var bag = await player.Bag(bag => bag.Count(IdOf(book)) == 1);
            var slot = bag.Items.First(item => item.Kind == ItemKind.Goods && item.ItemId == IdOf(book)).Slot;
            player.Send(new BookIntentPacket { Slot = (byte)socket, BagSlot = (byte)slot });
            // Packets that merely report the state are passed over, so this is the answer to the
            // request.
            var answer = await player.Next<BookSlotsPacket>(slots => slots.Result != BookResult.State);
            Assert.Equal((BookResult.Ok, points), (answer.Result, answer.BonusPoints));
            // Neither the book just read nor the one it pushed out may be in the bag.
            await player.Bag(left => left.Count(IdOf("SachHoTam")) + left.Count(IdOf("SachVoVong")) == 0);
            player.Forget();
        }

        Assert.Equal("", realm.Log);
    }

    [Fact]
    public async Task TheSmithBindsWhatItWorksOnAndChestsComeApart()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Khách Thợ Rèn");
        foreach (var command in new[] { "/vip 5", "/gold 1000000", "/give KiemThienLong3", "/give DaDucSo", "/give RuongTruyenThuyet 2" }) player.Say(command);
        // The chests are asked for last, so a bag that holds them holds the sword and the stone as
        // well.
        var bag = await player.Bag(bag => bag.Count(IdOf("RuongTruyenThuyet")) == 2);
        var sword = bag.Items.Find(item => item.Kind == ItemKind.Weapon).Slot;

        player.Send(new BlacksmithIntentPacket { Action = BlacksmithAction.Drill, Slot = sword, StoneId = IdOf("DaDucSo") });
        Assert.Equal(BlacksmithRejection.None, (await player.Next<BlacksmithResultPacket>()).Reason);
        // The drilling result doesn't say whether the sword is bound, so its details are asked for
        // separately.
        player.Send(new RequestItemDetailPacket { Slot = sword });
        Assert.True((await player.Next<ItemDetailPacket>()).Flags.HasFlag(ItemDetailFlags.Bound));

        var chests = bag.Items.Find(item => item.ItemId == IdOf("RuongTruyenThuyet")).Slot;
        player.Send(new BlacksmithIntentPacket { Action = BlacksmithAction.Dismantle, Slot = chests });
        bag = await player.Bag(bag => bag.Count(IdOf(LegendaryDismantle.MaterialKey)) > 0);
        // Two chests lay on one slot, and dismantling that slot takes one of them.
        Assert.Equal(1, bag.Count(IdOf("RuongTruyenThuyet")));
        Assert.Equal("", realm.Log);
    }

    [Fact]
    public async Task WhatWasSoldCanBeBoughtBackAfterLeaving()
    {
        // Without a grace period the character leaves the world as soon as the connection ends, so
        // the second visit is a real new start.
        await using var realm = new TestRealm(grace: TimeSpan.Zero);
        var token = await realm.NewCharacter("Khách Hay Quên");
        long character;
        using (var player = await TestPlayer.Enter(await realm.Ticket(token)))
        {
            // Kept for after the block, when the client is gone and the realm is asked about the
            // character.
            character = player.CharacterId;
            player.Say("/vip 4");
            player.Say("/give TheThoSanCo");
            var card = (await player.Bag(bag => bag.Count(IdOf("TheThoSanCo")) == 1)).Items.Find(item => item.ItemId == IdOf("TheThoSanCo"));
            player.Send(new ShopIntentPacket { Action = ShopAction.Sell, NpcKey = "ThanYMan", BagSlot = card.Slot, Quantity = 1 });
            await player.Next<BuybackListPacket>(list => list.Entries.Length == 1);
        }

        // Entering before the character has left could find the old one still in the world, and
        // then nothing would have been saved and loaded.
        await realm.Gone(character);
        using var again = await TestPlayer.Enter(await realm.Ticket(token));
        again.Say("/vip 4");
        again.Say("/gold 100000");
        again.Send(new ShopIntentPacket { Action = ShopAction.Open, NpcKey = "ThanYMan" });
        // The list comes from the new session, so the sale must have outlived the old one.
        var sold = (await again.Next<BuybackListPacket>(list => list.Entries.Length == 1)).Entries[0];
        again.Send(new ShopIntentPacket { Action = ShopAction.BuyBack, NpcKey = "ThanYMan", ItemId = sold.Id });
        await again.Bag(bag => bag.Count(IdOf("TheThoSanCo")) == 1);
        Assert.Equal("", realm.Log);
    }

    [Fact]
    public async Task ATradeMovesEverythingOrNothing()
    {
        await using var realm = new TestRealm();
        using var buyer = await realm.Enter("Khách Mua Hàng");
        using var seller = await realm.Enter("Chủ Quán Trọ");
        var speaker = IdOf("LoaNho");
        foreach (var player in new[] { buyer, seller })
        {
            player.Say("/vip 2");
            // Both must have their level before the trade begins, since nothing orders one
            // client's commands against the other's packets.
            await player.Next<VipStatePacket>(vip => vip.Level == 2);
        }

        seller.Say("/give LoaNho 5");
        var wares = await seller.Bag(bag => bag.Count(speaker) == 5);
        var slot = wares.Items.First(item => item.ItemId == speaker && item.Kind == ItemKind.Goods).Slot;

        seller.Send(new TradeIntentPacket { Action = TradeAction.Invite, TargetName = "Khách Mua Hàng" });
        await buyer.Next(ServerOpcode.TradeInvite);
        buyer.Send(new TradeIntentPacket { Action = TradeAction.Accept });
        await buyer.Next(ServerOpcode.TradeState);
        buyer.Send(new TradeIntentPacket { Action = TradeAction.SetOffer, Gold = 300 });
        seller.Send(new TradeIntentPacket { Action = TradeAction.SetOffer, Slots = [slot], Quantities = [3] });
        // Each side makes its offer on its own connection. Locking before both have arrived could
        // shut one of them out.
        await buyer.Next<TradeStatePacket>(state => state is { MyGold: 300, Theirs.Length: 1 });
        buyer.Send(new TradeIntentPacket { Action = TradeAction.Lock });
        seller.Send(new TradeIntentPacket { Action = TradeAction.Lock });
        await buyer.Next<TradeStatePacket>(state => state.Flags == (TradeFlags.MyLocked | TradeFlags.TheirLocked));

        // Who changes the offer after the other has confirmed must not get away with it.
        buyer.Send(new TradeIntentPacket { Action = TradeAction.Confirm });
        // The seller unlocks only after seeing the buyer's confirmation, or the case in question
        // would not come about.
        await seller.Next<TradeStatePacket>(state => state.Flags.HasFlag(TradeFlags.TheirConfirmed));
        // States with no flags were sent before the first lock too, and one of those would satisfy
        // the wait below.
        buyer.Forget();
        seller.Send(new TradeIntentPacket { Action = TradeAction.Unlock });
        // One side's unlocking takes back both locks and the confirmation, so both have to lock
        // and confirm anew.
        await buyer.Next<TradeStatePacket>(state => state.Flags == TradeFlags.None);

        seller.Send(new TradeIntentPacket { Action = TradeAction.Lock });
        buyer.Send(new TradeIntentPacket { Action = TradeAction.Lock });
        await buyer.Next<TradeStatePacket>(state => state.Flags == (TradeFlags.MyLocked | TradeFlags.TheirLocked));
        buyer.Send(new TradeIntentPacket { Action = TradeAction.Confirm });
        seller.Send(new TradeIntentPacket { Action = TradeAction.Confirm });
        Assert.Equal(TradeCloseReason.Completed, (await buyer.Next<TradeClosedPacket>()).Reason);
        var bought = await buyer.Bag(bag => bag.Count(speaker) == 3);
        var sold = await seller.Bag(bag => bag.Count(speaker) == 2);
        // Both began with the same gold, so the sum must still be twice the seller's earlier
        // amount: nothing was made or lost.
        Assert.Equal(wares.Gold * 2, bought.Gold + sold.Gold);
        // The 300 count twice in the difference, as one side loses them and the other gains them.
        // From 1,000 each it becomes 700 and 1,300.
        Assert.Equal(600, sold.Gold - bought.Gold);
    }

    [Fact]
    public async Task BoxesPayForEachOneUsed()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Người Mở Quà");
        foreach (var key in new[] { "RuongNgoc", "HopBanhChung", "HopQuaLang", "TrungPhoThong" })
        {
            player.Forget();
            player.Say($"/give {key} 4");
            var bag = await player.Bag(bag => bag.Count(IdOf(key)) == 4);
            // Drops the bags from before the use, so that the one read below shows what the use
            // has left.
            player.Forget();
            var slot = bag.Items.First(item => item.Kind == ItemKind.Goods && item.ItemId == IdOf(key)).Slot;
            // Asks for three of four at once. Boxes then leave one behind, the egg leaves three.
            player.Send(new UseItemIntentPacket { BagSlot = slot, GoodsId = IdOf(key), Count = 3 });
            await player.Next(ServerOpcode.ItemUsed);
            var after = await player.Bag(_ => true);

            // A pet egg is one pet, however many the player asked to use.
            Assert.Equal(key == "TrungPhoThong" ? 3 : 1, after.Count(IdOf(key)));
        }

        Assert.Equal("", realm.Log);
    }

    [Fact]
    public async Task AScriptureClassHasSkillsAndABarOfItsOwn()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Người Tầm Kinh");
        // The packets carry role ids, so the ids are built from the sample configuration to
        // translate the keys used here.
        var roles = IdCatalog.Build(SampleConfig.Read("roles.json")).Roles;
        player.Say("/level 30");
        player.Say("/go LongThanh 23 32");
        player.Send(new ClassAdvanceIntentPacket { Role = roles.ByKey("KiemHiep") });
        // The character appears with the new class, which shows that the advance is through before
        // the rest builds on it.
        await player.Next<EntitySpawnPacket>(spawn => spawn.ArchetypeId == roles.ByKey("KiemHiep").Value);
        player.Say("/gold 100000");
        // Learned and put on the bar in the first class, so that the checks after the switch have
        // something that could wrongly come along.
        player.Send(new LearnSkillIntentPacket { SkillId = 1101 });
        player.Send(new SkillBarIntentPacket { SkillIds = [1101] });
        player.Say("/give LoiKinh 999");
        player.Say("/give SachKinh 99");
        for (var node = 0; node < ScriptureCatalog.NodesPerTier; node++)
            player.Send(new ScriptureIntentPacket { Action = ScriptureAction.OpenNode, Meridian = 1 });
        // The last node of the tier brings a skill, and the state that names it shows that the
        // whole tier is open.
        await player.Next<ScriptureStatePacket>(state => state.NewSkillId != 0);

        // The sword becomes a fan in the hand, so that a full bag doesn't matter.
        for (var i = 0; i < 30; i++) player.Say("/give KiemSat");
        player.Forget();
        player.Send(new ScriptureIntentPacket { Action = ScriptureAction.Switch, Meridian = 1 });
        var switched = await player.Next<ScriptureStatePacket>();
        // The home class stays what it was, and just the active one changes with the switch.
        Assert.Equal((ScriptureResult.Ok, "KiemHiep"), (switched.Result, roles.KeyOf(switched.HomeRole)));
        Assert.NotEqual(switched.HomeRole, switched.ActiveRole);
        // The new class begins with a bar that has nothing on it, though one was set before.
        Assert.Null((await player.Next<SkillBarPacket>()).SkillIds);
        await player.Next<EntitySpawnPacket>(spawn => spawn.ArchetypeId == switched.ActiveRole.Value);
        player.Send(new UseSkillIntentPacket { SkillId = 1101 });
        // The same skill that was learned above is now refused, as the active class hasn't learned
        // it.
        Assert.Equal(SkillRejection.NotLearned, (await player.Next<SkillRejectedPacket>()).Reason);
    }

    /// <summary>Or an open library would offer the way back to the class that was given up.</summary>
    [Fact]
    public async Task TheClassOfACardIsTheOwnOneAtOnce()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Người Đổi Phái");
        var roles = IdCatalog.Build(SampleConfig.Read("roles.json")).Roles;
        player.Say("/level 30");
        player.Say("/go LongThanh 23 32");
        player.Send(new ClassAdvanceIntentPacket { Role = roles.ByKey("KiemHiep") });
        player.Say("/give TheChuyenNghe");
        player.Send(new ClassChangeIntentPacket { Role = roles.ByKey("LucSi") });
        // Both roles must show the new class in the same packet. Checked one after the other, they
        // would let pass a state in which one still lags behind.
        await player.Next<ScriptureStatePacket>(state => state.HomeRole == roles.ByKey("LucSi") && state.ActiveRole == state.HomeRole);
    }

    [Fact]
    public async Task WhoIsAwayCanStillBeLookedAt()
    {
        await using var realm = new TestRealm();
        // Created but never entered, so the answer has to come from what is stored.
        await realm.NewCharacter("Người Vắng");
        using var player = await realm.Enter("Người Hỏi");
        // The name is asked for in small letters and comes back below as it was written when
        // created: the search ignores case.
        player.Send(new RequestPlayerInfoPacket { Name = "người vắng" });
        var info = await player.NextList<PlayerInfoPacket>();
        Assert.Equal(("Người Vắng", false, 1), (info.Name, info.Online, info.WornCount));
        // The one piece worn follows as a detail marked as an inspection, so the asker can tell it
        // from his own gear.
        Assert.True((await player.Next<ItemDetailPacket>(detail => detail.Inspect)) is { Found: true, Equipped: true });
    }

    [Fact]
    public async Task ACharacterSurvivesARestart()
    {
        // Both realms work on this directory, and it is the only thing besides the token that
        // passes from one to the other.
        var data = Directory.CreateTempSubdirectory("zor-realm").FullName;
        string token;
        await using (var realm = new TestRealm(data: data))
        {
            token = await realm.NewCharacter("Người Trở Về");
            using var player = await TestPlayer.Enter(await realm.Ticket(token));
            player.Say("/give TheTanHiep");
            var card = (await player.Bag(bag => bag.Count(IdOf("TheTanHiep")) == 1)).Items.First(item => item.ItemId == IdOf("TheTanHiep"));
            player.Send(new UseItemIntentPacket { BagSlot = card.Slot, GoodsId = card.ItemId });
            player.Say("/give LoaNho 7");
            // The seven pieces are asked for after the card is used, so once they are there the
            // card has been dealt with, and the realm may close.
            await player.Bag(bag => bag.Count(IdOf("LoaNho")) == 7);
        }

        await using (var realm = new TestRealm(data: data))
        {
            using var player = await TestPlayer.Enter(await realm.Ticket(token));
            Assert.Equal(7, (await player.Bag(_ => true)).Count(IdOf("LoaNho")));
            // The title came from using the card, so the effect was saved and not just the bag.
            Assert.Equal([1], (await player.Next<TitleStatePacket>()).Titles);
        }

        Directory.Delete(data, recursive: true);
    }

    [Fact]
    public async Task APaidOrderArrivesByMail()
    {
        await using var realm = new TestRealm();
        var token = await realm.NewCharacter("Đại Gia Làng");
        using var player = await TestPlayer.Enter(await realm.Ticket(token));
        player.Say("nạp ngọc nào"); // Who is silent from the start is turned out after ten seconds.
        // Six orders go out together, one more than may be open, so the limit has to hold when
        // requests arrive at the same time.
        var orders = await Task.WhenAll(Enumerable.Range(0, 6).Select(_ => realm.Call<TopUpOrderDto>(
            "/payments/orders", new CreateTopUpOrderRequestDto("s1", "goi100"), token)));
        // Exactly one of the six may be refused, and for this reason.
        Assert.Equal("too_many_open", Assert.Single(orders, order => order.Error != "").Error);
        var order = orders.First(order => order.Reply != null);
        Assert.Equal("pending", order.Reply!.Status);
        // Just the path of the address is used, so the picture comes from this realm. A PNG file
        // begins with the byte 0x89.
        Assert.Equal(0x89, (await realm.Download(new Uri(order.Reply.QrUrl).AbsolutePath))[0]);
        Assert.Equal("unknown_pack", (await realm.Call<TopUpOrderDto>(
            "/payments/orders", new CreateTopUpOrderRequestDto("s1", "khong"), token)).Error);
        Assert.Equal((404, "no_character"), Refusal(await realm.Call<VipDto>("/vip?serverId=s2", null, token)));
        // One more letter at the end is enough to make the token invalid, and that is told apart
        // from a missing character above.
        Assert.Equal((401, "invalid_token"), Refusal(await realm.Call<VipDto>("/vip?serverId=s1", null, token + "x")));
        Assert.Equal(404, (await realm.Call<ErrorBodyDto>("/payments/qr/ZOR1.png")).Status);

        // Five orders and the first gift once, on two pages with what the week and the VIP levels add.
        await player.Next<MailBadgePacket>(badge => badge.Unread == 15);
        player.Send(new MailIntentPacket { Action = MailAction.List });
        var titles = new List<string>();
        // A single request for the list is answered with more than one packet, and each packet is
        // a page.
        for (var page = 0; page < 2; page++) titles.AddRange((await player.Next<MailListPacket>()).Mails.Select(mail => mail.Title));
        Assert.Equal((5, 1), (titles.Count(title => title == "Nạp ngọc"), titles.Count(title => title == "Quà nạp đầu")));
        // The same order that read "pending" at the start has to read "delivered" now that its
        // mail is there.
        Assert.Equal("delivered", (await realm.Call<TopUpOrderDto>("/payments/orders/" + order.Reply.PayCode, null, token)).Reply!.Status);
    }

    [Fact]
    public async Task AnOrderThatIsNotSavedIsRefusedAndForgotten()
    {
        await using var realm = new TestRealm();
        var token = await realm.NewCharacter("Người Mua Hụt");
        // Lets SQLite refuse every write on this connection while reading goes on, so the realm
        // can look things up but can't save the order.
        DatabaseOf(realm.Host).Transact(connection => connection.Ask<long>("PRAGMA query_only = 1"));
        Assert.Equal((507, "not_saved"), Refusal(await realm.Call<TopUpOrderDto>(
            "/payments/orders", new CreateTopUpOrderRequestDto("s1", "goi100"), token)));
        // The order must not linger in memory either, or the player would see one that a restart
        // forgets.
        Assert.Empty((await realm.Call<TopUpOrderListDto>("/payments/orders", null, token)).Reply!.Items);
    }

    /// <summary>
    /// Gives access to the private field of the host without reflection. The name is matched at run
    /// time, so renaming the field still compiles and fails when the test runs.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_database")]
    static extern ref RealmDatabase DatabaseOf(RealmHost host);

    /// <summary>
    /// Leaves out the reply, so that status and error can be compared with a plain pair.
    /// </summary>
    static (int, string) Refusal<T>((int Status, T? Reply, string Error) answer) => (answer.Status, answer.Error);
}
