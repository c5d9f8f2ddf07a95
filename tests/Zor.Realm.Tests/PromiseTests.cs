/*
 * Plays a client against a running realm and checks that the packets it gets agree with what the
 * realm then does to bags, items and monsters. Each test starts its own TestRealm, sets the scene
 * with chat commands, sends intents and waits with Next or Bag until a packet meets a condition.
 * Those waits give the order: an intent that builds on an earlier one is sent after the earlier
 * one's effect has been seen. The goods catalogue is shared by the tests and turns keys into the
 * ids that packets carry.
 */
using Zor.Content;
using Zor.Shared;

namespace Zor.Realm.Tests;

/// <summary>What the windows tell a player is what the realm does.</summary>
public class PromiseTests
{
    static readonly GoodsCatalog Goods = GoodsCatalog.Parse(SampleConfig.Read("goods.json"));

    /// <summary>
    /// An unknown key gives 0 instead of failing here, so a misspelt one shows up later, in the
    /// wait or assertion that uses the id.
    /// </summary>
    static ushort IdOf(string goodsKey) => Goods.TryGet(goodsKey, out var goods) ? goods.Id : (ushort)0;

    [Fact]
    public async Task TheSmithBindsWhatItWorksOnAndChestsComeApart()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Khách Thợ Rèn");
        foreach (var command in new[] { "/vip 5", "/gold 1000000", "/give KiemThienLong3", "/give DaDucSo", "/give RuongTruyenThuyet 2" }) player.Say(command);
        // The chests are the last command, so the wait for both of them gives sword and stone time
        // to arrive first.
        var bag = await player.Bag(bag => bag.Count(IdOf("RuongTruyenThuyet")) == 2);
        var sword = bag.Items.Find(item => item.Kind == ItemKind.Weapon).Slot;

        player.Send(new BlacksmithIntentPacket { Action = BlacksmithAction.Drill, Slot = sword, StoneId = IdOf("DaDucSo") });
        Assert.Equal(BlacksmithRejection.None, (await player.Next<BlacksmithResultPacket>()).Reason);
        // Asked after the smith's answer has come, so the flags describe the sword as the drilling
        // left it.
        player.Send(new RequestItemDetailPacket { Slot = sword });
        Assert.True((await player.Next<ItemDetailPacket>()).Flags.HasFlag(ItemDetailFlags.Bound));

        var chests = bag.Items.Find(item => item.ItemId == IdOf("RuongTruyenThuyet")).Slot;
        player.Send(new BlacksmithIntentPacket { Action = BlacksmithAction.Dismantle, Slot = chests });
        // Waiting for the material and then counting chests in the same bag shows that one of the
        // two was taken apart and the other stayed.
        bag = await player.Bag(bag => bag.Count(IdOf(LegendaryDismantle.MaterialKey)) > 0);
        Assert.Equal(1, bag.Count(IdOf("RuongTruyenThuyet")));
        Assert.Equal("", realm.Log);
    }

    [Fact]
    public async Task WhatWasSoldCanBeBoughtBackAfterLeaving()
    {
        await using var realm = new TestRealm(grace: TimeSpan.Zero);
        // Both visits get their ticket from this token, so it is the same character who leaves and
        // comes back.
        var token = await realm.NewCharacter("Khách Hay Quên");
        using (var player = await TestPlayer.Enter(await realm.Ticket(token)))
        {
            player.Say("/vip 4");
            player.Say("/give TheThoSanCo");
            var card = (await player.Bag(bag => bag.Count(IdOf("TheThoSanCo")) == 1)).Items.Find(item => item.ItemId == IdOf("TheThoSanCo"));
            player.Send(new ShopIntentPacket { Action = ShopAction.Sell, NpcKey = "ThanYMan", BagSlot = card.Slot, Quantity = 1 });
            // The sale must be on the list before the block ends, or the player could leave with
            // nothing sold.
            await player.Next<BuybackListPacket>(list => list.Entries.Length == 1);
        }

        // Gives the realm half a second to deal with the departure before the same character
        // enters again.
        await Task.Delay(500);
        using var again = await TestPlayer.Enter(await realm.Ticket(token));
        again.Say("/vip 4");
        again.Say("/gold 100000");
        again.Send(new ShopIntentPacket { Action = ShopAction.Open, NpcKey = "ThanYMan" });
        // The entry is read from the list told on this visit; its Id is what BuyBack expects in
        // ItemId, not the id of the goods.
        var sold = (await again.Next<BuybackListPacket>(list => list.Entries.Length == 1)).Entries[0];
        again.Send(new ShopIntentPacket { Action = ShopAction.BuyBack, NpcKey = "ThanYMan", ItemId = sold.Id });
        await again.Bag(bag => bag.Count(IdOf("TheThoSanCo")) == 1);
        Assert.Equal("", realm.Log);
    }

    /// <summary>Monsters live only while somebody is there, so they mustn't keep their anger for whoever comes back.</summary>
    [Fact]
    public async Task AMonsterForgetsWhoLeavesIt()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Người Bỏ Chạy");
        player.Say("/level 20");
        player.Say("/go ThaoNguyenGio 84 58");
        var wolf = await player.Next<EntitySpawnPacket>(spawn => spawn.Name == "Sói Đầu Đàn");
        // The casts cut the fraction off, so the player lands within one unit of the wolf on each
        // axis.
        player.Say($"/go ThaoNguyenGio {(int)wolf.X} {(int)wolf.Y}");
        while (!await Strikes()) await Task.Delay(1500);

        player.Say("/go LongThanh");
        await player.Next<ZoneChangedPacket>(zone => zone.MapKey != "ThaoNguyenGio");
        // Drops what was received so far; otherwise the wolf's first spawn packet, from before the
        // blows, could answer the wait below.
        player.Forget();
        player.Say("/go ThaoNguyenGio 84 58");
        // The id must be the old one: a new wolf with full health would prove nothing about
        // forgetting.
        wolf = await player.Next<EntitySpawnPacket>(spawn => spawn.EntityId == wolf.EntityId);
        Assert.Equal(wolf.MaxHp, wolf.Hp);
        Assert.Equal("", realm.Log);

        // One blow, true if it did damage. A blow that does none makes the loop above wait 1.5
        // seconds and strike again, so the wolf is surely hurt before the player flees.
        async Task<bool> Strikes()
        {
            player.Send(new AttackIntentPacket { TargetEntityId = wolf.EntityId });
            return (await player.Next<AttackResultPacket>(blow => blow.TargetEntityId == wolf.EntityId)).Damage > 0;
        }
    }

    [Fact]
    public async Task TheHelperStrikesWhatHerFriendStrikes()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Người Có Bạn");
        player.Say("/invite party");
        await player.Next<PartyInvitePacket>();
        player.Send(new PartyIntentPacket { Action = PartyAction.Accept });
        player.Say("/level 10");
        player.Say("/go ThaoNguyenGio 84 58");
        var wolf = await player.Next<EntitySpawnPacket>(spawn => spawn.Name == "Sói Đầu Đàn");
        player.Say($"/go ThaoNguyenGio {(int)wolf.X} {(int)wolf.Y}");
        // The helper is known as the player in sight who has another id than the one under test.
        var helper = await player.Next<EntitySpawnPacket>(spawn => spawn.Kind == EntityKind.Player && spawn.EntityId != player.EntityId);

        player.Send(new AttackIntentPacket { TargetEntityId = wolf.EntityId });
        // The player's own blow brings a result too, so the attacker's id is part of the
        // condition.
        await player.Next<AttackResultPacket>(blow => blow.AttackerEntityId == helper.EntityId && blow.TargetEntityId == wolf.EntityId);
        Assert.Equal("", realm.Log);
    }
}
