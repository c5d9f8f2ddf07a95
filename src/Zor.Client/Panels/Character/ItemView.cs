namespace Zor.Client;

/// <summary>Names and icons of items.</summary>
public static class ItemView
{
    /// <summary>The item's name; its number when no catalog knows it.</summary>
    public static string FullName(SlotView slot, ushort gems)
    {
        if (slot.IsEmpty) return "";
        return NameOf(slot.Kind, slot.ItemId) ?? "#" + slot.ItemId;
    }

    /// <summary>None when the catalog is missing or doesn't know the item.</summary>
    public static string? NameOf(ItemKind kind, ushort id) => kind switch
    {
        ItemKind.Weapon => WeaponCatalog.IsLoaded ? WeaponCatalog.Current.All.FirstOrDefault(weapon => weapon.Id == id)?.DisplayName : null,
        ItemKind.Goods => GoodsCatalog.IsLoaded ? GoodsCatalog.Current.All.FirstOrDefault(goods => goods.Id == id)?.DisplayName : null,
        _ => ItemCatalog.IsLoaded ? ItemCatalog.Current.All.FirstOrDefault(item => item.Id == id)?.DisplayName : null,
    };

    /// <summary>Draws the sprite as large as it fits, centred.</summary>
    public static void DrawIcon(Rect rect, Sprite? sprite, float inset)
    {
        if (sprite is { Alive: true }) Gui.DrawSprite(rect.Grown(-inset), sprite, Fit.Inside);
    }

    /// <summary>Call it when the catalogs were replaced.</summary>
    public static void ForgetIndexes()
    {
    }
}
