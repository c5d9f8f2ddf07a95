/*
 * Turns the "weapons", "items" and "goods" lists of one shop into priced entries. ReadEntries
 * takes the lists in that order; ReadOffers and ReadOffer bring both ways of writing a row into
 * one Offer, and Equipment or Goods then sets the price and compares it with what an NPC would
 * pay. In an Offer a price of 0 means that none was written. The first fault ends the reading with
 * a ConfigException, so a shop is never returned in part.
 */
namespace Zor.Shared;

/// <summary>Reads the rows of one shop and refuses prices at which buying and selling back would pay.</summary>
sealed class ShopReader(string file, string npc, WeaponCatalog weapons, ItemCatalog items, GoodsCatalog goods)
{
    /// <summary>A row as written: a key alone, or a key with a price in gems, in gold or both.</summary>
    readonly record struct Offer(string Key, int Gems, int Gold);

    public List<ShopEntry> ReadEntries(JsonValue shop)
    {
        var entries = new List<ShopEntry>();
        foreach (var offer in ReadOffers(shop, "weapons"))
            entries.Add(weapons.TryGet(offer.Key, out var weapon)
                ? Equipment(ItemKind.Weapon, weapon.Id, weapon.Price, offer)
                : throw Unknown("vũ khí", offer));
        foreach (var offer in ReadOffers(shop, "items"))
            entries.Add(items.TryGet(offer.Key, out var item)
                ? Equipment(ItemKind.Armor, item.Id, item.Price, offer)
                : throw Unknown("trang bị", offer));
        foreach (var offer in ReadOffers(shop, "goods"))
            entries.Add(goods.TryGet(offer.Key, out var definition)
                ? Goods(definition, offer)
                : throw Unknown("vật phẩm", offer));

        if (entries.Count == 0) throw new ConfigException(file, $"cửa hàng \"{npc}\" không bán gì cả", shop.Line);
        // The limit is 90 rows on 4 pages: 360 entries pass and 361 are refused.
        if (entries.Count > ShopRules.MaxShopEntries)
            throw new ConfigException(file,
                $"cửa hàng \"{npc}\" có {entries.Count} mặt hàng, gói chỉ chở được {ShopRules.MaxShopEntries}", shop.Line);
        return entries;
    }

    List<Offer> ReadOffers(JsonValue shop, string list)
    {
        // A list that is left out counts as empty, so a shop may sell goods alone; ReadEntries
        // refuses a shop where all three come out empty.
        var rows = shop.Member(list);
        if (rows is null) return [];
        return rows.Kind == JsonKind.Array
            ? [.. rows.Items.Select(element => ReadOffer(element, list))]
            : throw new ConfigException(file, $"\"{list}\" của cửa hàng \"{npc}\" phải là mảng", rows.Line);
    }

    Offer ReadOffer(JsonValue element, string list)
    {
        // A bare key carries no price, which makes Equipment and Goods fall back to the catalog
        // price.
        if (element.Kind == JsonKind.String) return new(element.AsString, 0, 0);
        if (element.Kind != JsonKind.Object)
            throw new ConfigException(file,
                $"mỗi mục trong \"{list}\" của cửa hàng \"{npc}\" phải là chuỗi key, {{ key, gems }} hoặc {{ key, gold }}", element.Line);
        // The row is built twice: first under the NPC, to read the key, then under that key, so
        // that later faults name the item.
        var key = new Row(file, element, "shops", npc).Text("key");
        var row = new Row(file, element, "shops", key);
        if (!row.Has("gems") && !row.Has("gold"))
            throw row.Fault($"mục \"{key}\" của cửa hàng \"{npc}\" phải có \"gems\" và/hoặc \"gold\"");
        // Written prices start at 1, which keeps 0 free to mean "not written".
        return new(key, row.OptionalInt("gems", 1, 1_000_000), row.OptionalInt("gold", 1, 1_000_000_000));
    }

    ShopEntry Equipment(ItemKind kind, ushort id, int catalogPrice, Offer offer)
    {
        if (offer.Gems > 0) throw Fault($": trang bị \"{offer.Key}\" không bán bằng ngọc — ghi {{ key, gold }}");
        // Durability 1 of 1 gives the resale value of an unworn piece, the highest there is. For a
        // catalog price of 1750 that is 1750 / 17.5 = 100, so a written price of 100 gold is
        // refused and 101 passes.
        var resale = ShopRules.SellPrice(catalogPrice, 1, 1);
        if (offer.Gold > 0 && offer.Gold <= resale)
            throw Fault(
                $": trang bị \"{offer.Key}\" giá {offer.Gold} vàng không cao hơn giá bán lại {resale} — mua rồi bán lại thành lời");
        return new() { Kind = kind, ItemId = id, Price = offer.Gold > 0 ? offer.Gold : catalogPrice };
    }

    ShopEntry Goods(GoodsDefinition definition, Offer offer)
    {
        // A price in gems alone returns here, before any comparison with the resale value in gold.
        // That is why it is limited to mounts and the keys in GemOnlyKeys.
        if (offer.Gems > 0 && offer.Gold == 0)
            return ShopCatalog.GemOnlyKeys.Contains(offer.Key) || definition.Use?.Kind == GoodsUseKind.Mount
                ? InGems()
                : throw Fault($": món bán bằng ngọc \"{offer.Key}\" phải có giá vàng (\"gold\")");

        var gold = offer.Gold > 0 ? offer.Gold : definition.Price;
        // Goods that cannot be sold have a resale value of 0, so no gold price is too low for
        // them. A consumable with price 100 resells for 33: 32 gold is refused and 33 passes,
        // since here, unlike for equipment, an equal price is allowed.
        var resale = definition.Sellable ? ShopRules.GoodsSellValue(definition, 1) : 0;
        if (gold < resale)
            throw Fault(
                $": vật phẩm \"{offer.Key}\" giá {gold} vàng thấp hơn giá bán lại {resale} — mua rồi bán lại thành lời");
        // With both prices written the entry is sold for gems and keeps the gold price beside it,
        // which has passed the check above.
        return offer.Gems > 0 ? InGems() : new() { Kind = ItemKind.Goods, ItemId = definition.Id, Price = gold };

        ShopEntry InGems() => new()
        {
            Kind = ItemKind.Goods,
            ItemId = definition.Id,
            Currency = ShopCurrency.Gems,
            Price = offer.Gems,
            GoldPrice = offer.Gold,
        };
    }

    ConfigException Unknown(string what, Offer offer) => Fault(
        $" bán {what} \"{offer.Key}\" không có trong bảng {what}");

    /// <summary>
    /// The text follows the quoted NPC name directly, so callers begin it with a colon or a space.
    /// </summary>
    ConfigException Fault(string text) => new(file, $"cửa hàng \"{npc}\"{text}");
}
