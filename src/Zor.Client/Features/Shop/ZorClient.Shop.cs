/*
 * Carries shop business between the shop panel and the server. TickShop takes the buy, sell and
 * buy-back requests waiting in the panel and sends them as intents, while arriving content pages
 * gather in ShopPages until a whole list can open the panel. An intent names the panel's current
 * keeper, so AskForShop turns to the keeper before it sends. The portable shop takes the same path
 * with a remote keeper.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly ShopPanel Shop = new();
        public readonly ShopContentsAssembler ShopPages = new();
    }

    void AskForShop(Keeper keeper, ShopAction opening)
    {
        TurnTo(keeper, _connection.Shop);
        SendShopIntent(opening);
    }

    void TickShop()
    {
        var shop = _connection.Shop;
        if (shop.TakeBuy(out var entry, out var quantity))
        {
            // An exchange passes neither quantity nor currency on, so its packet goes out with the
            // defaults, 1 and Gold.
            if (entry.Currency == ShopCurrency.Material) SendShopIntent(ShopAction.Exchange, entry.Kind, entry.ItemId);
            else SendShopIntent(ShopAction.Buy, entry.Kind, entry.ItemId, 0, quantity, entry.Currency);
        }

        if (shop.TakeSell(out var slot, out var count)) SendShopIntent(ShopAction.Sell, bagSlot: slot, quantity: count);
        if (shop.TakeBuyBack(out var id)) SendShopIntent(ShopAction.BuyBack, itemId: id);
    }

    void ApplyShopContents(ShopContentsPacket page)
    {
        if (!_connection.ShopPages.Add(page, out var whole)) return;
        // Null when the catalog isn't loaded or doesn't know the key; the keeper check is then
        // skipped and the title falls back to a general one.
        var npc = NpcCatalog.IsLoaded && NpcCatalog.Current.TryGet(whole.NpcKey, out var known) ? known : null;
        // Meanwhile the player may have gone, or turned to another keeper. Not every shop belongs to an NPC.
        if (npc != null && npc.Key != _connection.Shop.Keeper?.Key) return;
        // Whoever changes his class in the shop is another one to the world: he is looked up each time.
        _connection.Shop.Open(
            whole,
            npc?.DisplayName ?? Loc.T("Cửa hàng"),
            weapon => Me is not { } me || !IdCatalog.IsLoaded || IdCatalog.Current.CanHoldWeapon(me.Role, me.BaseClass, weapon),
            item => Me is not { } me || !IdCatalog.IsLoaded || item.Type.Allows(IdCatalog.Current, me.BaseClass));
    }

    /// <summary>
    /// Quantity is clamped before the cast because a bare cast would wrap: 70000 goes out as 65535,
    /// not as 4464.
    /// </summary>
    void SendShopIntent(
        ShopAction action, ItemKind kind = ItemKind.Armor, int itemId = 0, int bagSlot = 0, int quantity = 1, ShopCurrency payWith = ShopCurrency.Gold) =>
        Send(new ShopIntentPacket
        {
            Action = action,
            Kind = kind,
            ItemId = (ushort)itemId,
            BagSlot = (byte)bagSlot,
            Quantity = (ushort)Math.Clamp(quantity, 0, ushort.MaxValue),
            PayWith = payWith,
            NpcKey = _connection.Shop.Keeper?.Key ?? "",
        });

    void OpenPortableShop()
    {
        if (PortableShopNpc() is not { } npc)
        {
            ShowNotice(Loc.T("Không tìm thấy tiệm nào."));
            return;
        }

        _character.Sheet.Visible = false;
        AskForShop(new(npc.Key, Remote: true), ShopAction.Open);
    }

    /// <summary>The physician of this map, else the first one anywhere.</summary>
    NpcDefinition? PortableShopNpc()
    {
        if (!NpcCatalog.IsLoaded) return null;
        var name = Loc.T("Thần Y");
        NpcDefinition? first = null;
        foreach (var npc in NpcCatalog.Current.All)
        {
            // The match is on the displayed name, so the translated text has to equal DisplayName
            // exactly.
            if (npc.DisplayName != name || !npc.Offers(NpcFunction.Shop)) continue;
            if (npc.MapKey == MapKey) return npc;
            first ??= npc;
        }

        return first;
    }
}
