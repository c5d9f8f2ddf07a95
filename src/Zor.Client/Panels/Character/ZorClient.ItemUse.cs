namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>When each cool-down group of goods is ready again.</summary>
    readonly Dictionary<string, double> _itemCooldownEnds = [];

    /// <summary>Experience that arrives before then is labelled as a pill's.</summary>
    double _pillExpExpectedUntil;

    // The prompt that asks how many to use.
    int _useCountSlot = -1, _useCount = 1;
    string _useCountText = "1", _useCountName = "";

    void SendUseItem(int bagSlot)
    {
        if (bagSlot >= 0 && bagSlot < _bag.Length && _bag[bagSlot] is { IsEmpty: false, Kind: ItemKind.Goods } item)
            Send(new UseItemIntentPacket { BagSlot = (byte)bagSlot, GoodsId = item.ItemId });
    }

    void TickChoiceChest()
    {
    }

    int CountBagGoods(string goodsKey)
    {
        if (!GoodsCatalog.IsLoaded || !GoodsCatalog.Current.TryGet(goodsKey, out var goods)) return 0;
        var count = 0;
        foreach (var slot in _bag)
            if (slot.Kind == ItemKind.Goods && slot.ItemId == goods.Id) count += slot.Quantity;
        return count;
    }
}
