/*
 * Serves the counters of an NPC shop. Act checks that the player lives and may use the shop, then
 * hands over to one method for each action; the rejection that comes back is sent by the handler,
 * while None stays silent. Purchases check money first, hand over the goods and only then collect,
 * so a full bag costs nothing. What is sold waits in the player's Sold list for a while, and each
 * change to that list is sent anew.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>NPC shops: buying, selling, buying back, and the counter that takes materials.</summary>
sealed class ShopFeature(GameWorld world) : Feature(world)
{
    /// <summary>
    /// The key under which the day's count of experience pills is kept.
    /// </summary>
    const string PetPills = "pet pills";

    public override void Register(Handlers on) => on.On<ShopIntentPacket>((player, intent) =>
    {
        var refusal = Act(player, intent);
        if (refusal == ShopRejection.BagLocked) player.SendLockRequired();
        if (refusal == ShopRejection.None) return;
        player.Send(new ShopRejectedPacket { Action = intent.Action, Reason = refusal });
        // QuestItem is the answer for all goods that can't be sold, so this says it plainly when
        // the thing is no quest item. The refused sale took nothing, so the slot still holds it.
        if (refusal == ShopRejection.QuestItem && World.Content.GoodsOf(player.Bag[intent.BagSlot]) is { IsQuestItem: false })
            ChatFeature.Tell(player, "Món này không bán cho tiệm được.");
    });

    ShopRejection Act(Player player, ShopIntentPacket intent)
    {
        if (!player.Alive) return ShopRejection.Dead;
        // From PortableShopLevel on a VIP may use a shop from anywhere, but it must still be a
        // known one.
        if (!World.Content.Shops.TryGet(intent.NpcKey, out var shop)
            || (!World.IsNear(player, intent.NpcKey) && player.VipLevel < VipPerks.PortableShopLevel))
            return ShopRejection.NotNearNpc;
        switch (intent.Action)
        {
            case ShopAction.Open:
                foreach (var page in ShopContentsPacket.Pages(shop.NpcKey, shop.Entries)) player.Send(page);
                SendBuyback(player); // The client empties that list when the shop opens.
                return ShopRejection.None;
            case ShopAction.OpenExchange:
                foreach (var page in ShopContentsPacket.Pages(shop.NpcKey, shop.Exchange)) player.Send(page);
                SendBuyback(player);
                return ShopRejection.None;
            case ShopAction.Buy:
                return Buy(player, shop, intent);
            case ShopAction.Sell:
                return Sell(player, intent);
            case ShopAction.BuyBack:
                return BuyBack(player, intent.ItemId);
            case ShopAction.Exchange:
                return Exchange(player, shop, intent);
            default:
                return ShopRejection.NotSold;
        }
    }

    ShopRejection Buy(Player player, ShopDefinition shop, ShopIntentPacket intent)
    {
        if (intent.Quantity is 0 or > ShopRules.MaxQuantity) return ShopRejection.BadQuantity;
        if (!shop.TryFind(intent.Kind, intent.ItemId, out var entry)) return ShopRejection.NotSold;
        var quantity = (int)intent.Quantity;
        // An item is made just to look up its use; the player doesn't get this one.
        var pill = World.Content.GoodsOf(World.Content.Make(entry.Kind, entry.ItemId))?.Use?.Pet?.Kind == PetGoodsKind.Exp;
        // Asking for 10 pills with 3 left today buys 3. With none left the number is 0 or less,
        // which the next line refuses.
        if (pill) quantity = Math.Min(quantity, ShopRules.ExpPillsPerDay - player.Data.Today.Of(PetPills));
        if (quantity <= 0) return ShopRejection.DailyLimit;
        // A gem price may be paid in gold if the player asks for it and the entry has a gold
        // price; otherwise it stays gems. Entries priced in gold can't be paid in gems.
        var gems = entry.Currency == ShopCurrency.Gems && !(intent.PayWith == ShopCurrency.Gold && entry.GoldPrice > 0);
        var price = ShopRules.GoodsPrice(
            entry.Currency == ShopCurrency.Gems && !gems ? entry.GoldPrice : entry.Price, quantity);
        // Checked before the goods are handed over, because the result of the payment below isn't
        // looked at.
        if (gems ? player.Data.Gems < price : player.Data.Gold < price)
            return gems ? ShopRejection.NotEnoughGems : ShopRejection.NotEnoughGold;

        if (!player.TryReceive(World.Content.Make(entry.Kind, entry.ItemId, quantity))) return ShopRejection.BagFull;
        _ = gems ? player.TrySpendGems(price) : player.TrySpendGold(price);
        // The cut number is counted, not the one asked for.
        if (pill) player.Data.Today.Add(PetPills, quantity);
        return quantity < intent.Quantity ? ShopRejection.DailyLimit : ShopRejection.None; // That is why there are fewer.
    }

    ShopRejection Sell(Player player, ShopIntentPacket intent)
    {
        if (player.Bag[intent.BagSlot] is not { } item) return ShopRejection.NoItem;
        if (player.BagLocked) return ShopRejection.BagLocked;
        if (World.Content.GoodsOf(item) is { Sellable: false }) return ShopRejection.QuestItem;
        // Null when that quantity can't be taken; otherwise this is the part that leaves the slot
        // and is priced.
        if (player.Bag.Take(intent.BagSlot, intent.Quantity) is not { } sold) return ShopRejection.BadQuantity;

        var value = World.Content.SellValue(sold);
        player.Earn(value);
        var all = player.Data.Sold;
        // Expired entries go first, so that a sale pushes out the oldest living one only when the
        // list is truly full.
        all.RemoveAll(item => item.IsGone);
        if (all.Count >= BuybackRules.MaxEntries) all.RemoveAt(0);
        // The smallest free id. A list of n entries can't fill n + 1 numbers, so one is found:
        // with 1 and 3 in use it is 2.
        var id = Enumerable.Range(1, all.Count + 1).First(id => all.TrueForAll(item => item.Id != id));
        all.Add(new SoldItem((ushort)id, sold, value, DateTime.UtcNow.AddHours(BuybackRules.KeepHours)));
        SendBuyback(player);
        return ShopRejection.None;
    }

    ShopRejection BuyBack(Player player, ushort id)
    {
        // An entry may expire while the client still shows it, so the time is checked again here.
        if (player.Data.Sold.Find(sold => sold.Id == id && !sold.IsGone) is not { } wanted) return ShopRejection.BuybackGone;
        if (player.Data.Gold < wanted.Price) return ShopRejection.NotEnoughGold;
        // Payment and removal wait until the item is in the bag; if it is full, the entry stays to
        // be bought back later.
        if (!player.TryReceive(wanted.Item)) return ShopRejection.BagFull;
        player.TrySpendGold(wanted.Price);
        player.Data.Sold.Remove(wanted);
        SendBuyback(player);
        return ShopRejection.None;
    }

    /// <summary>A piece for materials; of several with the same name chance decides.</summary>
    ShopRejection Exchange(Player player, ShopDefinition shop, ShopIntentPacket intent)
    {
        var content = World.Content;
        if (!shop.TryFindExchange(intent.Kind, intent.ItemId, out var entry)) return ShopRejection.NotSold;
        if (player.BagLocked) return ShopRejection.BagLocked;
        // In an exchange entry GoldPrice holds the id of the material and Price how many of it are
        // needed.
        var material = (ushort)entry.GoldPrice;
        if (player.Bag.CountOf(ItemKind.Goods, material) < entry.Price) return ShopRejection.NotEnoughMaterial;

        var id = entry.ItemId;
        // Only offers with a random tier draw: the pick among the tiers replaces the item id, and
        // all others give the entry's own item.
        if (content.Goods.TryGetById(material, out var goods)
            && MaterialExchangeRules.TryOffer(goods.Key, out var offer) && offer.RandomTier)
        {
            var tiers = MaterialExchange.RandomTiersOf(entry.Kind, id, offer.QualityKey, content.Weapons, content.Items);
            id = MaterialExchange.Pick(tiers, World.Random.NextDouble()).ItemId;
        }

        // The material goes before the piece comes, so a slot that it empties can take the piece.
        // Its number was checked above, which is why a failure is answered as a full bag.
        return player.Bag.Attempt(() => player.Bag.TrySpend(material, entry.Price) && player.TryReceive(content.Make(entry.Kind, id)))
            ? ShopRejection.None
            : ShopRejection.BagFull;
    }

    /// <summary>
    /// Entries past their time are left out here even while they are still in the saved list.
    /// </summary>
    static void SendBuyback(Player player) => player.Send(new BuybackListPacket
    {
        Entries =
        [
            .. player.Data.Sold.Where(sold => !sold.IsGone).Select(sold => new BuybackEntry
            {
                Id = sold.Id,
                Kind = sold.Item.Kind,
                ItemId = sold.Item.Id,
                Quantity = (ushort)sold.Item.Quantity,
                Durability = (ushort)sold.Item.Durability,
                Gems = GemPack.Of(sold.Item.Holes),
                Price = sold.Price,
                SecondsLeft = (int)(sold.GoneAt - DateTime.UtcNow).TotalSeconds,
            }),
        ],
    });
}
