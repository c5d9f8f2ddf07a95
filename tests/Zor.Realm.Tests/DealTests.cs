using Zor.Shared;

namespace Zor.Realm.Tests;

/// <summary>What is written is what happens, also when somebody does two things at once.</summary>
public sealed class DealTests : WorldTests
{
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
            for (var slot = 0; slot < player.Bag.Capacity; slot++) player.Bag.Set(slot, null);
        }

        seller.Bag.Set(7, _world.Content.Make("KiemSat", 1, [1]));
        seller.Bag.Set(3, _world.Content.Make("LoaNho", 5));
        seller.Bag.Set(4, _world.Content.Make("DaDucSo", 2));
        Send(seller, new TradeIntentPacket { Action = TradeAction.Invite, TargetName = buyer.Name });
        Send(buyer, new TradeIntentPacket { Action = TradeAction.Accept });
        Send(seller, new TradeIntentPacket { Action = TradeAction.SetOffer, Slots = [7, 3], Gold = 900 });
        Tell(TradeAction.Lock, seller, buyer);
        Tell(TradeAction.Confirm, buyer);

        var shop = _world.Content.Npcs.All.First(npc => _world.Content.Shops.TryGet(npc.Key, out _)).Key;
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
                Send(seller, new ShopIntentPacket { Action = ShopAction.Sell, NpcKey = shop, BagSlot = 3, Quantity = 1 });
                break;
            case "spends the gold":
                seller.TrySpendGold(300);
                Tick();
                break;
        }

        Tell(TradeAction.Confirm, seller);
        Assert.Equal(agreed, seller.Trade == null);
        if (!agreed)
        {
            Tell(TradeAction.Lock, seller, buyer);
            Tell(TradeAction.Confirm, seller, buyer);
        }

        // The partner is told last.
        var seen = Told<TradeStatePacket>();
        Assert.Equal(pieces, seen.Theirs.Length);
        Assert.Equal(seen.TheirGold, buyer.Data.Gold - 1000);
        Assert.Equal(
            seen.Theirs.Select(piece => (piece.Kind, piece.ItemId, (int)piece.Quantity, string.Join(' ', piece.Holes))).Order(),
            buyer.Bag.Items.Select(entry => (entry.Item.Kind, entry.Item.Id, entry.Item.Quantity, string.Join(' ', _world.Content.HolesOf(entry.Item)))).Order());

        void Tell(TradeAction action, params Player[] players)
        {
            foreach (var player in players) Send(player, new TradeIntentPacket { Action = action });
        }
    }

    [Fact]
    public void WhoAcceptsAnInvitationJoinsItsSender()
    {
        var (first, second, player) = (Enter(NewCharacter()), Enter(NewCharacter()), Enter(NewCharacter()));
        foreach (var inviter in new[] { first, second })
        {
            _world.GuildHall.Found(inviter, "Bang " + inviter.Name);
            Send(inviter, new GuildIntentPacket { Action = GuildAction.Invite, Target = player.Name });
            Send(inviter, new PartyIntentPacket { Action = PartyAction.Invite, Target = player.Name });
        }

        // Who has grown tired of waiting alone in the party founds it anew.
        Send(first, new PartyIntentPacket { Action = PartyAction.Leave });
        Send(player, new GuildIntentPacket { Action = GuildAction.Accept, Target = first.Name });
        Send(player, new PartyIntentPacket { Action = PartyAction.Accept, Target = first.Name });
        Assert.Equal(first.Guild, player.Guild);
        Assert.Equal([first, player], player.Party!.Members.Keys);
    }
}
