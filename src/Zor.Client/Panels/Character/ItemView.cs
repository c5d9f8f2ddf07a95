/*
 * Finds the name, icon and quality of an item and draws its cell. The kind picks the catalog:
 * weapons and goods have their own, and other kinds go to the item catalog. Each lookup tests that
 * its catalog is loaded before touching it and otherwise gives null or 0, which callers turn into
 * a number, a plain label or white. DrawCell joins these lookups and draws in layers: frame,
 * quality shade, icon, count. Gui.Color is shared with other drawing code, so DrawCell puts it
 * back at the end.
 */
using System.Globalization;

namespace Zor.Client;

/// <summary>Names and icons of items.</summary>
public static class ItemView
{
    const float CellFont = 12, QualityShade = 0.38f;

    static readonly Color EmptyTint = new(1, 1, 1, 0.45f), SelectedTint = new(1, 0.85f, 0.3f);

    /// <summary>
    /// Built from the skin at first use and then reused for later cells.
    /// </summary>
    static GuiStyle? _cell, _count;

    /// <summary>The item's name; its number when no catalog knows it.</summary>
    public static string FullName(SlotView slot, ushort gems)
    {
        // Tested first, since an empty slot has item id 0 and would otherwise be looked up and
        // could show as "#0".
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
        // The smaller ratio wins, so neither side sticks out and the shape is kept. A 64 by 32
        // sprite in a 48 by 48 room gets min(0.75, 1.5) = 0.75 and becomes 48 by 24.
        var size = sprite.Region.Size * Math.Min(room.Width / sprite.Region.Width, room.Height / sprite.Region.Height);
        return new Rect(room.Center - size / 2, size);
    }

    /// <summary>Draws the sprite as large as it fits, centred.</summary>
    public static void DrawIcon(Rect rect, Sprite? sprite, float inset)
    {
        // The pattern turns away null as well as a sprite that is no longer alive; nothing is
        // drawn then.
        if (sprite is { Alive: true }) Gui.DrawSprite(rect.Grown(-inset), sprite, Fit.Inside);
    }

    /// <summary>
    /// Icon number 0 means none, so the art library is asked only for numbers above 0.
    /// </summary>
    public static Sprite? Icon(SlotView slot) =>
        IconOf(slot.Kind, slot.ItemId) is > 0 and var icon ? ArtLibrary.Sprite("Icon/Item", icon) : null;

    /// <summary>
    /// Null covers an empty slot, a catalog that isn't loaded and an unknown id alike. The quality
    /// of goods is worked out by PetGoodsLook, while the other kinds carry it in their definition.
    /// </summary>
    public static ItemQuality? QualityOf(SlotView slot) => slot.IsEmpty ? null : slot.Kind switch
    {
        ItemKind.Weapon => WeaponCatalog.IsLoaded && WeaponCatalog.Current.TryGetById(slot.ItemId, out var weapon) ? weapon.Quality : null,
        ItemKind.Goods => GoodsCatalog.IsLoaded && GoodsCatalog.Current.TryGetById(slot.ItemId, out var goods) ? PetGoodsLook.Quality(goods) : null,
        _ => ItemCatalog.IsLoaded && ItemCatalog.Current.TryGetById(slot.ItemId, out var item) ? item.Quality : null,
    };

    /// <summary>White when nobody knows the quality.</summary>
    public static Color QualityColor(SlotView slot) => Color.TryParseHex(QualityOf(slot)?.Color, out var color) ? color : Color.White;

    /// <summary>An item in its frame, which has the colour of its quality; true when a clickable one is clicked.</summary>
    public static bool DrawCell(Rect rect, SlotView slot, bool clickable, bool selected, string emptyLabel, float alpha)
    {
        var before = Gui.Color;
        var quality = QualityColor(slot);
        // Selection goes before emptiness, and emptiness before quality, so a selected empty cell
        // still shows the selection colour.
        var tint = selected ? SelectedTint : slot.IsEmpty ? EmptyTint : quality;
        var icon = slot.IsEmpty ? null : Icon(slot);
        // The name stands in for a missing icon; with an icon the label is left blank so that text
        // doesn't lie under it.
        var label = slot.IsEmpty ? emptyLabel : icon != null ? "" : FullName(slot, 0);
        _cell ??= new GuiStyle(Gui.Skin.Button) { FontSize = (int)CellFont, WordWrap = true };
        // The tint's own alpha is multiplied in: an empty cell at alpha 0.5 gets 0.45 * 0.5 =
        // 0.225.
        Gui.Color = tint.WithAlpha(tint.A * alpha);
        // The button is reached only for a clickable cell; others get a box of the same style and
        // return false.
        var clicked = clickable && Gui.Button(rect, label, _cell);
        if (!clickable) Gui.Box(rect, label, _cell);
        if (!slot.IsEmpty)
        {
            // Drops the frame's tint before the shade is filled, as the shade brings its own
            // colour and alpha.
            Gui.Color = Color.White;
            Gui.Fill(rect.Grown(-3), quality.WithAlpha(alpha * QualityShade));
            Gui.Color = Color.White.WithAlpha(alpha);
            // The margin is 17% of the width but at least 4: a width of 100 gives 17, a width of
            // 20 gives 4 instead of 3.4.
            DrawIcon(rect, icon, Math.Max(4, rect.Width * 0.17f));
            // A single piece shows no number, nor does a cell that fell back to its name, where
            // the digits would cover the text.
            if (icon != null && slot is { Kind: ItemKind.Goods, Quantity: >= 2 }) DrawCount(rect, slot.Quantity, alpha);
        }

        Gui.Color = before;
        return clicked;
    }

    /// <summary>
    /// Leaves Gui.Color changed; DrawCell restores it afterwards.
    /// </summary>
    static void DrawCount(Rect rect, int count, float alpha)
    {
        if (!Gui.Painting) return;
        _count ??= new GuiStyle(UiSkin.Get().Label) { FontSize = (int)CellFont, Alignment = TextAnchor.LowerRight, Padding = default };
        var text = count.ToString(CultureInfo.InvariantCulture);
        // A strip 14 high that ends 2 above the bottom edge and 3 inside the right edge.
        var place = new Rect(rect.X + 2, rect.Bottom - 16, rect.Width - 5, 14);
        // The dark copy goes first, one unit right and down, so that the white digits drawn over
        // it stand out on bright icons.
        Gui.Color = Color.Black.WithAlpha(alpha * 0.85f);
        Gui.Label(place.Moved(1, 1), text, _count);
        Gui.Color = Color.White.WithAlpha(alpha);
        Gui.Label(place, text, _count);
    }

    /// <summary>Call it when the catalogs were replaced.</summary>
    public static void ForgetIndexes()
    {
    }
}
