namespace Zor.Client;

/// <summary>A piece of a set, and whether the player wears it whole.</summary>
public readonly record struct SetPieceLine(string Text, bool Worn);

/// <summary>What a tooltip tells of an item's set.</summary>
/// <param name="Active">The player wears all of it.</param>
public sealed record SetLines(string Title, bool Active, IReadOnlyList<SetPieceLine> Pieces, IReadOnlyList<string> Bonus);

/// <summary>Tells of equipment sets and of what the player wears of them.</summary>
public static class SetText
{
    const string Tick = "✓ ", NoTick = "    ", Prefix = "Bộ ";

    public static SetCatalog Catalog => SetCatalog.IsLoaded ? SetCatalog.Current : SetCatalog.Empty;

    /// <summary>The set that an item belongs to.</summary>
    public static SetDefinition? Of(SetCatalog sets, SlotView slot) =>
        slot is { IsEmpty: false, Kind: ItemKind.Armor } ? sets.SetOf(ItemStatsText.Armor(slot.Id)?.Key) : null;

    /// <param name="worn">None when nobody asks what is worn.</param>
    public static SetLines Lines(SetCatalog sets, SetDefinition set, IReadOnlyList<WornPiece>? worn)
    {
        var pieces = new List<SetPieceLine>();
        foreach (var slotKey in SetCatalog.SlotKeys)
        {
            if (!set.Pieces.TryGetValue(slotKey, out var itemKey)) continue;
            var isWorn = worn != null && worn.Any(piece => !piece.Broken && piece.SlotKey == slotKey && piece.ItemKey == itemKey);
            pieces.Add(new((isWorn ? Tick : NoTick) + PieceName(itemKey), isWorn));
        }

        var count = worn == null ? "" : $" ({sets.WornCount(set, worn)}/{SetCatalog.SlotKeys.Count})";
        return new(
            set.DisplayName + count, worn != null && sets.ActiveSet(worn) == set, pieces,
            [.. set.Bonus.NonZero.Select(bonus => Label(bonus.Field) + " +" + bonus.Value)]);
    }

    /// <summary>How the player reads a field of the sets file; unknown ones stay as they are.</summary>
    public static string Label(string field) => field switch
    {
        "strength" => Loc.T("Sức mạnh"),
        "agility" => Loc.T("Nhanh nhẹn"),
        "stamina" => Loc.T("Thể lực"),
        "intellect" => Loc.T("Trí tuệ"),
        "spirit" => Loc.T("Tinh thần"),
        "lucky" => Loc.T("May mắn"),
        "hp" => "HP",
        "mp" => "MP",
        "defense" => Loc.T("Phòng thủ"),
        "physicalCriticalLevel" => Loc.T("Bậc chí mạng"),
        "magicCriticalLevel" => Loc.T("Bậc chí mạng phép"),
        "hitLevel" => Loc.T("Bậc chính xác"),
        "duckLevel" => Loc.T("Bậc né"),
        "sanctity" => Loc.T("Kháng Thần Thánh"),
        "umbra" => Loc.T("Kháng Ám Ảnh"),
        "water" => Loc.T("Kháng Băng"),
        "fire" => Loc.T("Kháng Hoả"),
        "soil" => Loc.T("Kháng Thổ"),
        _ => field,
    };

    static string PieceName(string itemKey) =>
        ItemCatalog.IsLoaded && ItemCatalog.Current.TryGet(itemKey, out var item) ? item.Slot.DisplayName + ": " + item.DisplayName : itemKey;

    /// <summary>A set's name inside a sentence.</summary>
    public static string LowerName(SetDefinition set)
    {
        var name = set.DisplayName;
        if (Loc.Active) return name;
        return "bộ " + (name.StartsWith(Prefix, StringComparison.Ordinal) ? name[Prefix.Length..] : name);
    }

    /// <summary>A piece without a slot stands for an item that no set can have.</summary>
    public static WornPiece PieceOf(SlotView slot, bool broken) =>
        slot is { IsEmpty: false, Kind: ItemKind.Armor } && ItemStatsText.Armor(slot.Id) is { } armor
            ? new(armor.Slot.Key, armor.Key, broken || slot.LooksBroken)
            : default;

    /// <summary>The set of which the player wears every piece.</summary>
    /// <param name="isBroken">Whether more is known of the item in a slot of the ring than that it still has durability.</param>
    public static SetDefinition? ActiveOf(SetCatalog sets, SlotView[] ring, Func<int, bool> isBroken)
    {
        if (sets.Count == 0) return null;
        var worn = new List<WornPiece>();
        for (var i = 0; i < ring.Length; i++)
            if (PieceOf(ring[i], isBroken(i)) is { SlotKey: not null } piece) worn.Add(piece);
        return sets.ActiveSet(worn);
    }

    /// <summary>A change from one whole set to another reads as a gain.</summary>
    public static string? ChangeLine(SetCatalog sets, IReadOnlyList<WornPiece> worn, WornPiece candidate, out bool gain)
    {
        gain = false;
        if (candidate.SlotKey == null) return null;
        SetDefinition? before = sets.ActiveSet(worn), after = sets.ActiveSet([.. worn.Where(piece => piece.SlotKey != candidate.SlotKey), candidate]);
        if (before == after) return null;
        gain = after != null;
        return after != null ? Loc.T("Hoàn thành ") + LowerName(after) : Loc.T("Mất hiệu ứng ") + LowerName(before!);
    }
}
