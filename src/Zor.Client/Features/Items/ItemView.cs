using System.Globalization;

namespace Zor.Client;

/// <summary>How every panel names an item and shows it in a cell.</summary>
public static partial class ItemView
{
    const float Wash = 0.38f, CellFont = 12, Paleness = 0.65f;
    const int LongestShortName = 16, CrossSize = 64;

    public static readonly Color SelectedTint = new(0.4f, 0.8f, 1);
    static readonly Color PaleCell = new(0.92f, 0.86f, 0.76f);
    static readonly Color EmptyTint = new(1, 1, 1, 0.45f), CrossColor = new(0.85f, 0.2f, 0.2f, 0.85f);

    static GuiStyle? _cell, _count, _emptyLabel;
    static Texture? _cross;

    /// <summary>The item's name; its number when no catalog knows it.</summary>
    public static string FullName(SlotView slot) => slot.IsEmpty ? "" : NameOf(slot.Kind, slot.Id) ?? "#" + slot.Id;

    /// <summary>What fits into a cell or a heading, with the size of a stack.</summary>
    public static string ShortName(SlotView slot)
    {
        var name = FullName(slot);
        if (slot is { IsEmpty: false, Kind: ItemKind.Goods, Quantity: >= 2 }) name += " ×" + slot.Quantity;
        return name.Length > LongestShortName ? name[..(LongestShortName - 1)] + "…" : name;
    }

    /// <summary>None when the catalog is missing or doesn't know the item.</summary>
    public static string? NameOf(ItemKind kind, ushort id) => kind switch
    {
        ItemKind.Armor => ItemStatsText.Armor(id)?.DisplayName,
        ItemKind.Weapon => ItemStatsText.Weapon(id)?.DisplayName,
        ItemKind.Goods => ItemStatsText.Goods(id)?.DisplayName,
        _ => null,
    };

    /// <summary>The number of its icon; 0 when there is none.</summary>
    public static int IconOf(ItemKind kind, ushort id) => kind switch
    {
        ItemKind.Armor => ItemStatsText.Armor(id)?.IconId ?? 0,
        ItemKind.Weapon => ItemStatsText.Weapon(id)?.IconId ?? 0,
        ItemKind.Goods => ItemStatsText.Goods(id)?.IconId ?? 0,
        _ => 0,
    };

    public static Sprite? Icon(SlotView slot) => IconOf(slot.Kind, slot.Id) is > 0 and var icon ? ArtLibrary.Sprite(ArtFolder.IconItem, icon) : null;

    public static ItemQuality? QualityOf(SlotView slot) => slot.Kind switch
    {
        ItemKind.Armor => ItemStatsText.Armor(slot.Id)?.Quality,
        ItemKind.Weapon => ItemStatsText.Weapon(slot.Id)?.Quality,
        ItemKind.Goods => PetGoodsLook.Quality(ItemStatsText.Goods(slot.Id)),
        _ => null,
    };

    /// <summary>Empty for an empty slot and where nobody knows the quality.</summary>
    public static string QualityKey(SlotView slot) => QualityOf(slot)?.Key ?? "";

    /// <summary>Goods have the colours of equipment, which can be read. White where nobody knows the quality.</summary>
    public static Color QualityColor(SlotView slot)
    {
        var quality = QualityOf(slot);
        if (slot.Kind == ItemKind.Goods && quality != null && ItemCatalog.IsLoaded)
            for (var i = 0; i < ItemCatalog.Current.Qualities.Count; i++)
                if (ItemCatalog.Current.Qualities[i].Key == quality.Key) quality = ItemCatalog.Current.Qualities[i];
        return Color.TryParse(quality?.Color, out var color) ? color : Color.White;
    }

    /// <summary>The cell behind an item: its quality, but paler than the things that lie on it.</summary>
    public static Color SlotTint(SlotView slot) => slot.IsEmpty ? EmptyTint : Color.Lerp(QualityColor(slot), PaleCell, Paleness);

    /// <summary>The line under the name in a tooltip.</summary>
    public static string Description(SlotView slot) => slot.Kind == ItemKind.Goods && ItemStatsText.Goods(slot.Id) is { } goods
        ? $"{goods.Category.DisplayName} · {Loc.T(PetGoodsLook.Quality(goods)?.DisplayName)} · ×{slot.Quantity}"
        : QualityOf(slot)?.DisplayName ?? "";

    /// <summary>An item in its frame, which has the colour of its quality; true when a clickable one is clicked.</summary>
    /// <param name="repeats">A double click counts twice.</param>
    public static bool DrawCell(
        Rect rect, SlotView slot, bool clickable = true, bool selected = false, string emptyLabel = "", float alpha = 1, bool repeats = false)
    {
        var before = Gui.Color;
        var tint = selected ? SelectedTint : SlotTint(slot);
        var icon = slot.IsEmpty ? null : Icon(slot);
        var label = slot.IsEmpty || icon != null ? "" : ShortName(slot);
        _cell ??= new GuiStyle(UiSkin.Tinted) { FontSize = (int)CellFont, WordWrap = true, Padding = default };
        Gui.Color = tint.WithAlpha(tint.A * alpha);
        var clicked = clickable && Gui.Button(rect, label, _cell, repeats);
        if (!clickable) Gui.Box(rect, label, _cell);
        if (!slot.IsEmpty && Gui.Painting) DrawItem(rect, slot, icon, alpha);
        else if (emptyLabel.Length > 0 && Gui.Painting) DrawEmptyLabel(rect, emptyLabel, (selected ? UiInk.Text : UiInk.Dim).WithAlpha(alpha));
        Gui.Color = before;
        return clicked;
    }

    /// <summary>A place that holds nothing.</summary>
    public static void DrawEmpty(Rect rect) => DrawCell(rect, default, clickable: false);

    /// <summary>The largest place of the sprite's shape inside a rectangle, centred.</summary>
    public static Rect IconFit(Rect rect, Sprite sprite, float inset = 0)
    {
        var room = rect.Grown(-inset);
        var size = sprite.Region.Size * Math.Min(room.Width / sprite.Region.Width, room.Height / sprite.Region.Height);
        return new Rect(room.Center - size / 2, size);
    }

    public static void DrawIcon(Rect rect, Sprite? sprite, float inset)
    {
        if (sprite is { Alive: true }) Gui.DrawSprite(IconFit(rect, sprite, inset), sprite);
    }

    /// <summary>The colour of its quality behind an icon.</summary>
    public static void DrawWash(Rect rect, SlotView slot, float alpha) => UiShape.Rounded(rect.Grown(-3), QualityColor(slot).WithAlpha(alpha * Wash));

    /// <summary>Over an item that is broken.</summary>
    public static void DrawCross(Rect rect)
    {
        var tint = Gui.Color;
        Gui.Color = CrossColor;
        Gui.Draw(rect.Grown(-Math.Max(4, rect.Width * 0.14f)), TexelArt.Keep(ref _cross, static () => TexelArt.Mask(CrossSize, CrossSize, Cross)));
        Gui.Color = tint;

        static float Cross(int x, int y) => TexelArt.Clamp01(3.7f - 0.7071f * Math.Min(Math.Abs(x - y), Math.Abs(x + y - (CrossSize - 1))));
    }

    /// <summary>In ink, since the cell itself is faint.</summary>
    static void DrawEmptyLabel(Rect rect, string label, Color ink)
    {
        _emptyLabel ??= new GuiStyle(UiButton.PlainLabel((int)CellFont)) { WordWrap = true };
        Gui.Color = ink;
        Gui.Label(rect, label, _emptyLabel);
    }

    static void DrawItem(Rect rect, SlotView slot, Sprite? icon, float alpha)
    {
        DrawWash(rect, slot, alpha);
        Gui.Color = Color.White.WithAlpha(alpha);
        DrawIcon(rect, icon, Math.Max(3, Math.Min(rect.Width, rect.Height) * 0.09f));
        if (icon != null && slot is { Kind: ItemKind.Goods, Quantity: >= 2 }) DrawCount(rect, slot.Quantity, alpha);
        DrawGems(rect, slot.Gems, alpha);
        if (slot.LooksBroken) DrawCross(rect);
    }

    static void DrawCount(Rect rect, int count, float alpha)
    {
        _count ??= new GuiStyle(UiSkin.Get().Label) { FontSize = (int)CellFont, Alignment = TextAnchor.LowerRight, Padding = default };
        var text = Counts.Of(count);
        WorldLabel.Outlined(new Rect(rect.X + 2, rect.Bottom - 16, rect.Width - 5, 14), text, _count, Color.White.WithAlpha(alpha));
    }

    /// <summary>The sizes of stacks as texts, which are painted in every frame.</summary>
    static class Counts
    {
        static readonly string?[] Known = new string?[1000];

        public static string Of(int count) => (uint)count < (uint)Known.Length
            ? Known[count] ??= count.ToString(CultureInfo.InvariantCulture)
            : count.ToString(CultureInfo.InvariantCulture);
    }
}
