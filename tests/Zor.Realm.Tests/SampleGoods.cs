/*
 * Turns a goods key into its id from the sample catalog, 0 when unknown.
 */
using Zor.Content;
using Zor.Shared;

namespace Zor.Realm.Tests;

static class SampleGoods
{
    static readonly GoodsCatalog Goods = GoodsCatalog.Parse(SampleConfig.Read("goods.json"));

    public static ushort IdOf(string key) => Goods.TryGet(key, out var goods) ? goods.Id : (ushort)0;
}
