namespace Zor.Client;

/// <summary>Tells what the options of a chest hold.</summary>
public static class ChoiceChestText
{
    /// <summary>The item of a key, as new; false when no catalog knows it.</summary>
    public static bool TryView(string key, out SlotView slot)
    {
        slot = default;
        if (GoodsCatalog.IsLoaded && GoodsCatalog.Current.TryGet(key, out var goods)) slot = new(ItemKind.Goods, goods.Id, 1, 0, 0);
        else if (WeaponCatalog.IsLoaded && WeaponCatalog.Current.TryGet(key, out var weapon)) slot = new(ItemKind.Weapon, weapon.Id, 1, weapon.Durability, 0);
        else if (ItemCatalog.IsLoaded && ItemCatalog.Current.TryGet(key, out var item)) slot = new(ItemKind.Armor, item.Id, 1, item.Durability, 0);
        return !slot.IsEmpty;
    }

    /// <summary>The key itself where no catalog knows it.</summary>
    public static string NameOf(string key) => TryView(key, out var slot) ? ItemView.FullName(slot) : key;

    public static string Line(GoodsChoiceItem item) => NameOf(item.Key) + (item.Count > 1 ? " ×" + item.Count : "") + PresetHoles(item.Holes);

    /// <summary>An option without a name is called after its first item.</summary>
    public static string Label(GoodsChoice choice)
    {
        if (choice.Name.Length > 0) return choice.Name;
        if (choice.Items.Count == 0) return "";
        return Line(choice.Items[0]) + (choice.Items.Count > 1 ? " (+" + (choice.Items.Count - 1) + Loc.T(" món)") : "");
    }

    public static string Summary(GoodsDefinition chest) =>
        chest.Use is { Kind: GoodsUseKind.Choice } use ? string.Join(" / ", use.Choices.Select(Label)) : "";

    /// <summary>The gem holes that a piece comes with.</summary>
    public static string PresetHoles(sbyte[] holes)
    {
        if (holes.Length == 0) return "";
        if (holes.All(level => level == GemLevel.Flash)) return Loc.T(" (khảm sẵn ") + holes.Length + Loc.T(" ngọc Lấp Lánh)");
        var filled = holes.Count(level => level > GemLevel.Empty);
        return filled > 0
            ? " (" + holes.Length + Loc.T(" lỗ, khảm sẵn ") + filled + Loc.T(" ngọc)")
            : Loc.T(" (đục sẵn ") + holes.Length + Loc.T(" lỗ)");
    }
}
