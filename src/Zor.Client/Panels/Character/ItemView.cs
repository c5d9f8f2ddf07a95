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

    /// <summary>The number of its icon; 0 when there is none.</summary>
    public static int IconOf(ItemKind kind, ushort id) => kind switch
    {
        ItemKind.Weapon => WeaponCatalog.IsLoaded && WeaponCatalog.Current.TryGetById(id, out var weapon) ? weapon.IconId : 0,
        ItemKind.Goods => GoodsCatalog.IsLoaded && GoodsCatalog.Current.TryGetById(id, out var goods) ? goods.IconId : 0,
        _ => ItemCatalog.IsLoaded && ItemCatalog.Current.TryGetById(id, out var item) ? item.IconId : 0,
    };

    /// <summary>The largest place of the sprite's shape inside a rectangle, centred.</summary>
    public static Rect IconFit(Rect rect, Sprite sprite, float inset = 0)
    {
        var room = rect.Grown(-inset);
        var size = sprite.Region.Size * Math.Min(room.Width / sprite.Region.Width, room.Height / sprite.Region.Height);
        return new Rect(room.Center - size / 2, size);
    }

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
