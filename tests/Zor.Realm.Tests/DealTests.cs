/*
 * Checks that trades, shops, storage, mail, revivals, quests and used goods give what was shown,
 * cost what was said and pay once. The tests enter players into the inherited _world, fill bags
 * and purses directly, and send the packets that a client would send; Told and AllTold read what
 * came back. Ticks pass where the world must notice something by itself or before a deed is
 * repeated. Use puts goods into the bag and uses them at once, and Shop names a merchant for the
 * sales.
 */
using Zor.Client;
using Zor.Content;
using Zor.Shared;

namespace Zor.Realm.Tests;

/// <summary>What is written is what happens, also when somebody does two things at once.</summary>
public sealed class DealTests : WorldTests
{
    /// <summary>
    /// Looked up anew at each call: the first NPC whose key has a shop. Without one in the content,
    /// First throws and the test stops there.
    /// </summary>
    string Shop => _world.Content.Npcs.All.First(npc => _world.Content.Shops.TryGet(npc.Key, out _)).Key;

    /// <summary>
    /// A sword with a gem and five potions are offered, both sides have locked and the buyer has agreed. Then the seller is busy in
    /// another window.
    /// </summary>
    [Theory]
    [InlineData("moves the sword", 2, true)]
    [InlineData("sorts the bag", 2, true)]
    [InlineData("stores the sword", 2, true)]
    [InlineData("takes out the gem", 2, false)]
    [InlineData("drills the sword", 1, false)]
    [InlineData("wears the sword", 1, false)]
    [InlineData("sells the potions", 1, false)]
    [InlineData("spends the gold", 2, false)]
    public void WhatTheBuyerSeesIsWhatHeGets(string deed, int pieces, bool agreed)
    {
        var (seller, buyer) = (Enter(NewCharacter()), Enter(NewCharacter()));
        foreach (var player in new[] { seller, buyer })
        {
            (player.VipLevel, player.Data.Gold) = (VipPerks.MaxLevel, 1000);
            // With both bags empty, what the buyer holds in the end is just what the trade
            // brought, so his whole bag can be compared.
            for (var slot = 0; slot < player.Bag.Capacity; slot++) player.Bag.Set(slot, null);
        }

        seller.Bag.Set(7, _world.Content.Make("KiemSat", 1, [1]));
        seller.Bag.Set(3, _world.Content.Make("LoaNho", 5));
        // The stones aren't offered. They fill slot 4, so moving the sword there means a swap of
        // two pieces, and they are at hand for the drilling.
        seller.Bag.Set(4, _world.Content.Make("DaDucSo", 2));
        Send(seller, new TradeIntentPacket { Action = TradeAction.Invite, TargetName = buyer.Name });
        Send(buyer, new TradeIntentPacket { Action = TradeAction.Accept });
        Send(seller, new TradeIntentPacket { Action = TradeAction.SetOffer, Slots = [7, 3], Gold = 900 });
        Tell(TradeAction.Lock, seller, buyer);
        // Now only the seller's word is missing. If the deed leaves goods and gold as the buyer
        // saw them, his agreement must hold; otherwise it must fall.
        Tell(TradeAction.Confirm, buyer);

        switch (deed)
        {
            case "moves the sword":
                Send(seller, new SwapBagIntentPacket { From = 7, To = 4 });
                break;
            case "sorts the bag":
                Send(seller, ClientOpcode.SortBagIntent);
                break;
            case "stores the sword":
                Send(seller, new StorageIntentPacket { Action = StorageAction.Deposit, Slot = 7 });
                break;
            case "takes out the gem":
                seller.Earn(1000);
                // The sword stays on offer, but without its gem it is another piece, so both have
                // to agree again.
                Send(seller, new BlacksmithIntentPacket { Action = BlacksmithAction.Remove, Slot = 7 });
                break;
            case "drills the sword":
                seller.Earn(1000);
                Send(seller, new BlacksmithIntentPacket { Action = BlacksmithAction.Drill, Slot = 7, StoneId = SampleGoods.IdOf("DaDucSo") });
                break;
            case "wears the sword":
                Send(seller, new EquipIntentPacket { BagSlot = 7 });
                break;
            case "sells the potions":
                Send(seller, new ShopIntentPacket { Action = ShopAction.Sell, NpcKey = Shop, BagSlot = 3, Quantity = 1 });
                break;
            case "spends the gold":
                // 700 are left of 1000, which no longer covers the 900 on offer. No packet tells
                // of this spending, so a tick follows in which the trade can notice it.
                seller.TrySpendGold(300);
                Tick();
                break;
        }

        Tell(TradeAction.Confirm, seller);
        // A trade that is gone has been carried out. One that is still open means that the buyer's
        // agreement has fallen, and both must lock and confirm again.
        Assert.Equal(agreed, seller.Trade == null);
        if (!agreed)
        {
            Tell(TradeAction.Lock, seller, buyer);
            Tell(TradeAction.Confirm, seller, buyer);
        }

        // The partner is told last.
        var seen = Told<TradeStatePacket>();
        Assert.Equal(pieces, seen.Theirs.Length);
        // He began with 1000, so what is above that came from the seller: an offer of 900 makes
        // 1900, and a lowered offer must have shown the lower sum.
        Assert.Equal(seen.TheirGold, buyer.Data.Gold - 1000);
        // The pieces may lie in another order in the buyer's bag, so both lists are sorted. The
        // holes are joined into text because a tuple would compare arrays by reference and
        // couldn't order them.
        Assert.Equal(
            seen.Theirs.Select(piece => (piece.Kind, piece.ItemId, (int)piece.Quantity, string.Join(' ', piece.Holes))).Order(),
            buyer.Bag.Items.Select(entry => (entry.Item.Kind, entry.Item.Id, entry.Item.Quantity, string.Join(' ', _world.Content.HolesOf(entry.Item)))).Order());

        void Tell(TradeAction action, params Player[] players)
        {
            foreach (var player in players) Send(player, new TradeIntentPacket { Action = action });
        }
    }

    [Fact]
    public void WhoHasLockedIsToldOfAnotherOfferAndNotBoundToIt()
    {
        var (seller, buyer) = (Enter(NewCharacter()), Enter(NewCharacter()));
        (seller.VipLevel, buyer.VipLevel, seller.Data.Gold) = (VipPerks.MaxLevel, VipPerks.MaxLevel, 1000);
        Send(seller, new TradeIntentPacket { Action = TradeAction.Invite, TargetName = buyer.Name });
        Send(buyer, new TradeIntentPacket { Action = TradeAction.Accept });
        Send(seller, new TradeIntentPacket { Action = TradeAction.SetOffer, Gold = 1000 });
        Send(buyer, new TradeIntentPacket { Action = TradeAction.Lock });
        // It makes no difference that this opens both locks.
        Send(seller, new TradeIntentPacket { Action = TradeAction.Unlock });
        // The offer falls from 1000 to 1 after the buyer has locked. He must be told so in the
        // chat, and his lock may not stand for the new sum.
        Send(seller, new TradeIntentPacket { Action = TradeAction.SetOffer, Gold = 1 });
        Assert.StartsWith(seller.Name, Told<ChatBroadcastPacket>().Text);
        Send(seller, new TradeIntentPacket { Action = TradeAction.Lock });
        // The whole value is compared, so his own lock must be gone while the seller's is shown.
        Assert.Equal(TradeFlags.TheirLocked, Told<TradeStatePacket>().Flags);
    }

    [Fact]
    public void AStackIsNotOfferedTwiceWhenAnotherOfItsKindGetsTooSmall()
    {
        var (seller, buyer) = (Enter(NewCharacter()), Enter(NewCharacter()));
        foreach (var player in new[] { seller, buyer })
        {
            player.VipLevel = VipPerks.MaxLevel;
            for (var slot = 0; slot < player.Bag.Capacity; slot++) player.Bag.Set(slot, null);
        }

        foreach (var slot in new[] { 2, 5 }) seller.Bag.Set(slot, _world.Content.Make("LoaNho", 5));
        Send(seller, new TradeIntentPacket { Action = TradeAction.Invite, TargetName = buyer.Name });
        Send(buyer, new TradeIntentPacket { Action = TradeAction.Accept });
        Send(seller, new TradeIntentPacket { Action = TradeAction.SetOffer, Slots = [2, 5] });
        // Four of five are left in slot 2. A search for another stack of five would find slot 5,
        // which is on offer already, so slot 2 must drop out and slot 5 appear once.
        Send(seller, new DropItemIntentPacket { BagSlot = 2, Quantity = 1 });
        Assert.Equal([5], Told<TradeStatePacket>().Theirs.Select(piece => (int)piece.BagSlot));
    }

    [Fact]
    public void WhoHasToOpenTheBagForATradeFindsTheInvitationAgain()
    {
        var (inviter, player) = (Enter(NewCharacter()), Enter(NewCharacter()));
        inviter.VipLevel = player.VipLevel = VipPerks.TradeLevel;
        Send(player, new BagLockIntentPacket { Action = BagLockAction.Set, Password = "123456" });
        Send(player, new BagLockIntentPacket { Action = BagLockAction.Lock });
        Send(inviter, new TradeIntentPacket { Action = TradeAction.Invite, TargetName = player.Name });
        Send(player, new TradeIntentPacket { Action = TradeAction.Accept, TargetName = inviter.Name });
        // The locked bag prevents the trade but mustn't use up the invitation, as the second
        // acceptance is sent without a new one.
        Assert.Null(player.Trade);
        Send(player, new BagLockIntentPacket { Action = BagLockAction.Unlock, Password = "123456" });
        Send(player, new TradeIntentPacket { Action = TradeAction.Accept, TargetName = inviter.Name });
        Assert.NotNull(player.Trade);
    }

    /// <summary>Everything that a shop takes, new and worn.</summary>
    [Fact]
    public void AShopPaysWhatItsWindowSays()
    {
        var content = _world.Content;
        // SellPrice gets nothing but the slot and a count, so the catalogs with the prices are
        // loaded here, before the first call.
        ItemCatalog.Load(SampleConfig.Read("items.json"));
        WeaponCatalog.Load(SampleConfig.Read("weapons.json"), content.Roles);
        GoodsCatalog.Load(SampleConfig.Read("goods.json"));
        var player = Enter(NewCharacter());
        player.VipLevel = VipPerks.MaxLevel;
        var items = content.Items.All.Select(item => item.Key).Concat(content.Weapons.All.Select(weapon => weapon.Key))
            .Concat(content.Goods.All.Where(goods => goods.Sellable).Select(goods => goods.Key));
        foreach (var item in items.Select(key => content.Make(key)))
        {
            // Whole numbers round down, so 100 becomes 66 and zero stays zero. Worn pieces bring
            // out a difference in rounding between window and realm.
            item.Durability = item.Durability * 2 / 3;
            player.Bag.Set(0, item);
            var (promised, before) = (ShopPanel.SellPrice(new SlotView(item.Kind, item.Id, 1, item.Durability, 0), 1), player.Data.Gold);
            Send(player, new ShopIntentPacket { Action = ShopAction.Sell, NpcKey = Shop, Quantity = 1 });
            // The name is the same on both sides. It is there to show in a failure which piece was
            // paid wrongly.
            Assert.Equal((content.NameOf(item.Kind, item.Id), promised), (content.NameOf(item.Kind, item.Id), player.Data.Gold - before));
        }
    }

    [Fact]
    public void AUsedPieceKeepsItsGemAndItsWear()
    {
        var player = Enter(NewCharacter());
        player.VipLevel = VipPerks.MaxLevel;
        for (var slot = 0; slot < player.Bag.Capacity; slot++) player.Bag.Set(slot, null);
        var sword = _world.Content.Make("KiemThienLong2", 1, [GemLevel.Success]);
        sword.Durability = 7;
        player.Bag.Set(0, sword);
        player.Bag.Set(1, _world.Content.Make(ThanBinhForge.MaterialKey));

        // No slot is given here or in the packets below, so they mean slot 0, and the sword must
        // come back to it after each step.
        Send(player, new StorageIntentPacket { Action = StorageAction.Deposit });
        Assert.Null(player.Bag[0]);
        Send(player, new StorageIntentPacket { Action = StorageAction.Withdraw });
        IsStill("KiemThienLong2");
        Send(player, new ShopIntentPacket { Action = ShopAction.Sell, NpcKey = Shop });
        Assert.Null(player.Bag[0]);
        Send(player, new ShopIntentPacket { Action = ShopAction.BuyBack, NpcKey = Shop, ItemId = 1 });
        IsStill("KiemThienLong2");
        // The forge needs the material laid in slot 1 and makes the next sword of this one. Holes
        // and wear must carry over and not start anew.
        Send(player, new BlacksmithIntentPacket { Action = BlacksmithAction.ThanBinh });
        IsStill("KiemThienLong3");

        void IsStill(string key)
        {
            // Read from the bag at each call, since another object may lie there after storage,
            // sale or forging. An empty slot throws.
            var piece = player.Bag[0]!;
            Assert.Equal((key, 7), (_world.Content.WeaponOf(piece)!.Key, piece.Durability));
            Assert.Equal([GemLevel.Success], piece.Holes);
        }
    }

    [Fact]
    public void OnlyThePillsForPetsAreCountedEachDay()
    {
        var player = Enter(NewCharacter());
        player.Earn(1_000_000, 1_000);
        player.VipLevel = VipPerks.MaxLevel;
        // Orders of 1 and 2 are sent for both. The pill for pets must stop at its daily limit,
        // while of the other 1 + 2 = 3 must arrive.
        foreach (var (key, most) in new[] { ("LinhDanDiThuSo", ShopRules.ExpPillsPerDay), ("KinhNghiemDan", 3) })
        {
            var (id, content) = (SampleGoods.IdOf(key), _world.Content);
            var seller = content.Npcs.All.First(npc => content.Shops.TryGet(npc.Key, out var shop) && shop.Sells(ItemKind.Goods, id)).Key;
            foreach (ushort quantity in new[] { 1, 2 }) // Of the second order only what is still free that day.
                Send(player, new ShopIntentPacket { Action = ShopAction.Buy, NpcKey = seller, Kind = ItemKind.Goods, ItemId = id, Quantity = quantity });
            Assert.Equal(most, player.CountOf(key));
        }

        // There is one rejection over all four orders, so the other pill, which has no such limit,
        // must go through without any.
        Assert.Equal([ShopRejection.DailyLimit], AllTold<ShopRejectedPacket>().Select(told => told.Reason));
    }

    /// <summary>There is gold for many times, and there are gems for one.</summary>
    [Fact]
    public void WhatWasDoneOnceGivesNothingTheSecondTime()
    {
        var player = Enter(NewCharacter());
        player.VipLevel = VipPerks.MaxLevel;
        player.Earn(1_000_000);
        player.Bag.Set(0, _world.Content.Make("LoaNho"));
        Send(player, new ShopIntentPacket { Action = ShopAction.Sell, NpcKey = Shop, Quantity = 1 });
        _world.Mail.Deliver(player.Data, MailKind.Reward, "Quà", "", gold: 100);
        // It can't be thrown away while the gift lies in it, read or not.
        foreach (var action in new[] { MailAction.Open, MailAction.Delete, MailAction.DeleteRead })
        {
            Tick();
            // The letter must outlast all three actions, or the claim further down would change
            // nothing and fail there.
            Send(player, new MailIntentPacket { Action = action, MailId = 1 });
        }

        // The price of the next storage slot. It is given anew before each deed and pays for one
        // slot or one exchange, with nothing left for a second.
        var gems = StorageRules.GemCost(player.Storage.Capacity + 1);
        Action[] deeds =
        [
            () => Send(player, new ShopIntentPacket { Action = ShopAction.BuyBack, NpcKey = Shop, ItemId = 1 }),
            () => Send(player, new MailIntentPacket { Action = MailAction.Claim, MailId = 1 }),
            () => Send(player, new ExchangeIntentPacket { Gems = gems }),
            () => Send(player, new StorageIntentPacket { Action = StorageAction.BuySlot }),
        ];
        foreach (var deed in deeds)
        {
            player.Data.Gems = gems;
            var before = Wealth();
            Tick();
            deed();
            var after = Wealth();
            // The first time must change gold, speakers or slots, and the second time nothing.
            // Without this check a deed that is refused twice would pass too.
            Assert.NotEqual(before, after);
            Tick();
            deed();
            Assert.Equal(after, Wealth());
        }

        (long Gold, int Speakers, int Slots) Wealth() => (player.Data.Gold, player.CountOf("LoaNho"), player.Storage.Capacity);
    }

    [Fact]
    public void OnlySoManyRevivalsADayAreFree()
    {
        var player = Enter(NewCharacter());
        player.VipLevel = VipPerks.MaxLevel;
        // One round more than there are free revivals: with two free ones he would die three
        // times, and the third time he must stay dead.
        for (var i = 0; i <= VipPerks.RevivesInPlacePerDay(player.VipLevel); i++)
        {
            Assert.True(player.Alive);
            player.Hp = 0;
            Send(player, new ReviveIntentPacket { Choice = ReviveChoice.InPlace });
        }

        Assert.False(player.Alive);
        // He gets just the price, so zero gems afterwards show that it was taken and that he had
        // none before.
        player.Earn(0, ReviveRules.InPlaceGemCost);
        Send(player, new ReviveIntentPacket { Choice = ReviveChoice.InPlace });
        Assert.Equal((true, 0), (player.Alive, player.Data.Gems));
    }

    /// <summary>What would do nothing stays in the bag, and of many only those are taken that do something.</summary>
    [Theory]
    [InlineData("TheBachMa", "TheBachMa7", 30)]
    [InlineData("TheTanHiep", "TheTanHiep", 30)]
    [InlineData("", "BinhKinhNghiemX2_1h", 30)]
    [InlineData("", "KinhNghiemDan", 9)] // Rounded down, twenty times five percent are a little less than a level.
    public void WhatWouldDoNothingIsNotUsedUp(string before, string key, int left)
    {
        var player = Enter(NewCharacter());
        var cap = _world.Content.Stats.Formula.LevelCap;
        if (_world.Events.IsRunning(RaceFeature.Levels.Id)) _world.Events.Toggle(RaceFeature.Levels.Id); // No pill works during it.
        _world.Sheet.Reach(player, cap);
        // This one must be used up, or the count below would be 31 where both keys are the same.
        if (before.Length > 0) Use(player, before, 1);
        // One level is left to gain here. Twenty pills fall just short of it, so a twenty-first
        // still does something, and 30 - 21 = 9 stay.
        if (key == "KinhNghiemDan") _world.Sheet.Reach(player, cap - 1);
        Use(player, key, 30);
        Assert.Equal(left, player.CountOf(key));
    }

    /// <summary>What is handed over or used up makes room, and what chance has given stays given.</summary>
    [Fact]
    public void AFullBagLosesNothingAndDrawsNothingAnew()
    {
        var player = Enter(NewCharacter());
        _world.Sheet.Reach(player, 20);
        var quest = _world.Content.Quests.All.First(quest => quest.Key == "AoAmChoLang");
        player.Data.Quests[quest.Id] = (ushort)quest.TargetCount;
        _world.Content.Npcs.TryGet(quest.SubmitKey, out var npc);
        _world.Content.Maps.TryGet(npc!.MapKey, out var map);
        _world.Travel(player, map!, (float)npc.X, (float)npc.Y);
        for (var slot = 0; slot < player.Bag.Capacity; slot++) player.Bag.Set(slot, _world.Content.Make("KiemSat"));
        player.Bag.Set(3, _world.Content.Make(quest.RewardItems[0].Key));
        // Handing over the whole stack frees slot 4 in a bag that is full otherwise, so the room
        // it makes has to count for the reward.
        player.Bag.Set(4, _world.Content.Make(quest.TargetKey, quest.TargetCount));
        Send(player, new QuestIntentPacket { Action = QuestAction.Submit, QuestId = quest.Id });
        Assert.Contains(quest.Id, player.Data.QuestsDone);

        player.Bag.Set(4, null);
        Use(player, "RuongTanThu", 1);
        // The chest lay in the one free slot and is gone, yet no slot is free: what was in it has
        // taken its place.
        Assert.Equal((0, 0), (player.CountOf("RuongTanThu"), player.Bag.FreeSlots));

        player.Bag.Set(5, null);
        Use(player, "HopQuaLang", 20);
        Assert.Equal(0, player.CountOf("HopQuaLang"));
        while (player.Bag.FreeSlots > 0) player.TryReceive(_world.Content.Make("KiemSat"));
        // In a full bag there is no slot for the finds, so they must show as letters or as a
        // change in the pets. Both are noted before the searches.
        var (mails, fragments) = (player.Data.Mails.Count, player.Pets.Format());
        player.VipLevel = VipPerks.MaxLevel;
        for (var i = 0; i < 3; i++) Send(player, new ChaosIntentPacket { Action = ChaosAction.Search });
        Assert.Equal(3, player.Data.Today.Of("chaos searches"));
        Assert.True(player.Data.Mails.Count > mails || player.Pets.Format() != fragments);
    }

    [Fact]
    public void APieceTakenOffInAnotherClassComesHome()
    {
        var player = Enter(NewCharacter());
        var roles = _world.Content.Roles;
        _world.Sheet.Reach(player, 30);
        var home = roles.AllRoles.First(role => role.Faction == player.Faction && role.BaseClass == player.BaseClass);
        player.TakeUp(home);
        var sword = _world.Content.WeaponSlot;
        var weapon = player.Worn[sword]!;
        // The number is noted, not the piece, because the change of class alters the weapon in
        // place: the same object then has another id.
        var before = weapon.Id;
        player.TakeUp(roles.AllRoles.First(role => !role.CanHold(_world.Content.WeaponOf(weapon)!.Type.Type)));
        Assert.NotEqual(before, weapon.Id);
        // Taken off while the other class is on, so it goes into the bag in its changed form and
        // must turn back from there.
        Send(player, new UnequipIntentPacket { EquipSlot = (byte)sword });
        player.TakeUp(home);
        Send(player, new EquipIntentPacket { BagSlot = (byte)player.Bag.Items.First(entry => entry.Item.Kind == ItemKind.Weapon).Slot });
        Assert.Equal(before, player.Worn[sword]?.Id);
    }

    /// <summary>A clock may stand months ahead at one sign-in.</summary>
    [Fact]
    public void WhatHasRunOutIsHiddenEverywhereAndNotLostAtOnce()
    {
        var player = Enter(NewCharacter());
        _world.Mail.Deliver(player.Data, MailKind.Reward, "Quà", "", gold: 100);
        var gift = player.Data.Mails[0];
        player.Data.Mails.Add(new MailRecord { Id = 99, ExpiresAtUnix = GameTicket.UtcNow - 10, Gold = 100 });
        Enter(player.Data);
        // Two letters with gold lie there, but one ran out ten seconds ago and must not be
        // counted.
        Assert.Equal(1, Told<MailBadgePacket>().Unclaimed);
        Send(player, new MailIntentPacket { Action = MailAction.ClaimAll });
        Assert.Equal((MailResult.Ok, 1), (Told<MailResultPacket>().Result, Told<MailResultPacket>().Claimed));
        // The window looks again at what couldn't be claimed.
        Send(player, new MailIntentPacket { Action = MailAction.Open, MailId = 99 });
        Assert.Equal(MailResult.Expired, Told<MailResultPacket>().Result);
        Tick();
        Send(player, new MailIntentPacket { Action = MailAction.DeleteRead });
        // Here Claimed counts the deleted letters: the gift, which has been claimed, goes, and the
        // expired one stays.
        Assert.Equal((MailResult.Ok, 1), (Told<MailResultPacket>().Result, Told<MailResultPacket>().Claimed));
        Assert.DoesNotContain(gift, player.Data.Mails);

        var old = Assert.Single(player.Data.Mails);
        // The grace runs from this mark and not from the expiry. It is set back by the grace and
        // one day more, in seconds, so the next sign-in must remove the letter.
        old.GoneSinceUnix -= (MailRules.PurgeGraceDays + 1) * 86400;
        Enter(player.Data);
        Assert.Empty(player.Data.Mails);
    }

    /// <summary>
    /// Takes the first stack with that key, so the bag needs room for the goods, or First finds
    /// none and throws. The count is sent as a byte, hence 255 at most, and asks for the whole lot
    /// even where fewer will do.
    /// </summary>
    void Use(Player player, string key, int count)
    {
        player.TryReceive(_world.Content.Make(key, count));
        var (slot, item) = player.Bag.Items.First(entry => _world.Content.GoodsOf(entry.Item)?.Key == key);
        Send(player, new UseItemIntentPacket { BagSlot = (byte)slot, GoodsId = item.Id, Count = (byte)count });
    }
}
