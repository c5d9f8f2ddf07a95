namespace Zor.Client;

/// <summary>Drinks the best potion of the bag by one key or click.</summary>
public sealed partial class ZorClient
{
    void TickQuickUse()
    {
        if (ZorInput.KeyDown(Key.D)) QuickUse(true);
        if (ZorInput.KeyDown(Key.F)) QuickUse(false);
    }

    /// <summary>False when there is no such potion.</summary>
    bool QuickUse(bool hp)
    {
        if (Me == null) return false;
        var slot = BestPotionSlot(hp, out _, out _);
        if (slot >= 0) SendUseItem(slot);
        else if (LaterPotion(hp) is { Use: { } use } later) ShowNotice(LevelWanted(later, use));
        else ShowNotice(hp ? Loc.T("Hết bình HP — mua ở Thần Y.") : Loc.T("Hết bình MP — mua ở Thần Y."));
        return slot >= 0;
    }

    /// <summary>The strongest potion, of equal ones the first in the bag.</summary>
    /// <param name="count">How many of it are in the whole bag.</param>
    /// <returns>-1 when there is none.</returns>
    int BestPotionSlot(bool hp, out GoodsDefinition? best, out int count)
    {
        (best, count) = (null, 0);
        if (!GoodsCatalog.IsLoaded) return -1;
        var (slot, strongest, level) = (-1, 0, Me?.Level ?? 0);
        for (var i = 0; i < _character.Bag.Slots.Length; i++)
        {
            if (_character.Bag.Slots[i] is not { IsEmpty: false, Kind: ItemKind.Goods } item || !GoodsCatalog.Current.TryGetById(item.Id, out var goods)) continue;
            // A potion that is still too strong for the character must not stand before those that it can drink.
            if (goods.Use is not { Kind: GoodsUseKind.Heal } use || use.NeedLevel > level) continue;
            var strength = hp ? use.Hp : use.Mp;
            if (strength > strongest) (slot, strongest, best) = (i, strength, goods);
        }

        if (best != null) count = CountBagGoods(best.Key);
        return slot;
    }

    /// <summary>Of those that are still too strong, the one that can be drunk first.</summary>
    GoodsDefinition? LaterPotion(bool hp) => _character.Bag.Slots
        .Select(item => item.Kind == ItemKind.Goods ? ItemStatsText.Goods(item.Id) : null)
        .Where(goods => goods?.Use is { Kind: GoodsUseKind.Heal } use && (hp ? use.Hp : use.Mp) > 0)
        .MinBy(goods => goods!.Use!.NeedLevel);

    /// <summary>When that potion has rested; food that gives both health and mana may rest with the potions of the other kind.</summary>
    double PotionRestEnd(bool hp, GoodsDefinition? potion)
    {
        var group = potion?.Use is { CooldownGroup.Length: > 0 } use ? use.CooldownGroup : hp ? "hp" : "mp";
        return _character.CooldownEnds.GetValueOrDefault(group);
    }

    /// <summary>An empty place shows the smallest potion.</summary>
    static GoodsDefinition? ShownPotion(bool hp, GoodsDefinition? best)
    {
        if (best == null && GoodsCatalog.IsLoaded) GoodsCatalog.Current.TryGet(hp ? "BinhHPBe" : "BinhMPBe", out best);
        return best;
    }

    static Sprite? PotionIcon(bool hp, GoodsDefinition? goods) =>
        ShownPotion(hp, goods) is { IconId: > 0 } shown ? ArtLibrary.Sprite(ArtFolder.IconItem, shown.IconId) : null;

    /// <summary>Right of the skills, or above their right end where there is no room. 0 is health, 1 mana.</summary>
    Rect QuickUseRect(int index)
    {
        if (TouchMenu.Wanted) return MobileQuickUseRect(index);
        var safe = HudLayout.Safe;
        var (bar, size) = (DesktopBarRect(safe), HudLayout.QuickUseSize);
        return bar.Right + 2 * (BarSpacing + size) <= safe.Right - 8
            ? new Rect(bar.Right + BarSpacing + (size + BarSpacing) * index, bar.Y, size, size)
            : new Rect(bar.Right - size * (2 - index) - BarSpacing * (1 - index), bar.Y - 8 - size, size, size);
    }
}
