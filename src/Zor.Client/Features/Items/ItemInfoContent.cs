/*
 * Builds the text of an item's tooltip as a flat list of coloured rows, apart from any drawing. Of
 * creates the content and calls the Add methods in the order in which their sections appear, each
 * appending to the shared row list. A row without text opens a section, and sections with nothing
 * to say are left out. What the player wears comes through the WornLookup, and missing details or
 * catalogs shorten the text instead of stopping it.
 */
namespace Zor.Client;

/// <summary>What the tooltip of an item says, from top to bottom.</summary>
sealed class ItemInfoContent
{
    public enum Ink { White, Orange, Success, Chipped, Gain, Loss, Dim, SetOn }

    /// <summary>A paragraph; without a text it is the rule above a section.</summary>
    public readonly record struct Row(string? Text, Ink Ink = default);

    /// <summary>
    /// The three inputs stay fixed while the sections are built; only the rows and the power are
    /// filled in along the way.
    /// </summary>
    readonly SlotView _slot;
    readonly ItemDetailPacket? _detail;
    readonly WornLookup? _worn;
    readonly List<Row> _rows = [];

    ItemInfoContent(SlotView slot, ItemDetailPacket? detail, WornLookup? worn) => (_slot, _detail, _worn) = (slot, detail, worn);

    public string Name { get; private init; } = "";
    public string KindLine { get; private init; } = "";

    /// <summary>The combat power; empty while it isn't known.</summary>
    public string Power { get; private set; } = "";

    /// <summary>Of an item in the storage the server tells only how many gems it has.</summary>
    public sbyte[]? Holes { get; private init; }

    /// <summary>A list, since it is gone through in every event.</summary>
    public List<Row> Rows => _rows;

    /// <param name="detail">None until the server has told it.</param>
    /// <param name="inspect">The item is somebody else's: nothing is told of prices, of bonds and of what the player wears.</param>
    public static ItemInfoContent Of(SlotView slot, ItemDetailPacket? detail, bool inspect, bool compare, string? warning, WornLookup? worn)
    {
        // Details whose hole list is empty fall back on the gem count packed in the slot. Without
        // details the holes stay null.
        var content = new ItemInfoContent(slot, detail, worn)
        {
            Name = ItemView.FullName(slot),
            KindLine = ItemView.Description(slot),
            Holes = detail is { Holes.Length: 0 } ? GemPack.Holes(slot.Gems) : detail?.Holes,
        };
        // Asking for a comparison isn't enough: it is dropped for another player's item and for
        // anything that isn't equipment.
        compare &= !inspect && slot.IsEquipment;
        content.AddBasics(inspect);
        var sets = SetText.Catalog;
        // Gathered once for both the set section and the comparison. Null means unknown, or not to
        // be told; an empty list means that no set piece is worn.
        var mine = inspect ? null : content.MyWornPieces(sets);
        content.AddSet(sets, mine);
        if (compare) content.AddComparison(sets, mine);
        content.AddRequirements(warning);
        if (!inspect) content.AddTrade();
        return content;
    }

    void AddBasics(bool inspect)
    {
        var lines = new List<string>();
        // Goods have no details to wait for, so they skip the loading and empty-slot texts and go
        // straight to their base stats.
        if (_slot.IsEquipment)
            switch (_detail)
            {
                case null: lines.Add(Loc.T("Đang tải chi tiết...")); break;
                case { Found: false }: lines.Add(Loc.T("(server nói ô này trống)")); break;
                case { } detail: AddDetail(detail, lines, inspect); break;
            }

        ItemStatsText.AppendBaseStats(_slot, lines, inspect);
        if (TierLine() is { } tier) lines.Add(tier);
        AddSection(lines, Ink.White);
    }

    void AddDetail(ItemDetailPacket detail, List<string> lines, bool inspect)
    {
        // The sign is written separately, so the amount is made positive first; as a long, even
        // the lowest int has a positive counterpart.
        if (detail.CombatPower != ItemInfoPopup.UnknownPower)
            Power = Loc.T("Lực chiến ") + (detail.CombatPower < 0 ? "−" : "+") + Money.Format(Math.Abs((long)detail.CombatPower));
        var gems = new List<EnhanceText.Line>();
        EnhanceText.AppendLines(
            detail, gems,
            _slot.Kind == ItemKind.Armor ? ItemStatsText.Armor(_slot.Id) : null,
            _slot.Kind == ItemKind.Weapon ? ItemStatsText.Weapon(_slot.Id) : null);
        // These rows go directly into the list, while the other lines wait in a buffer that
        // AddBasics appends later. The gem bonuses therefore stand at the very top, above the
        // first rule.
        foreach (var line in gems)
            _rows.Add(new(line.Text, line.Gem switch { GemLevel.Success => Ink.Success, GemLevel.Chipped => Ink.Chipped, _ => Ink.Orange }));

        lines.Add(Loc.F("Độ bền {0}/{1}{2}", detail.Durability, detail.MaxDurability, detail.Broken ? Loc.T("  — ĐÃ GÃY") : ""));
        // Bond and seal concern the owner alone, so they are left out for somebody else's item;
        // durability is told to both.
        if (inspect) return;
        if (detail.Bound) lines.Add(Loc.T("Khoá vào người"));
        if (detail.IsSealed) lines.Add(Loc.T("Đang niêm phong"));
    }

    /// <summary>How good the piece is among those of its name.</summary>
    string? TierLine()
    {
        // Both catalogs are needed whichever kind the item is, as the tier lookup takes the two
        // together.
        if (!_slot.IsEquipment || !WeaponCatalog.IsLoaded || !ItemCatalog.IsLoaded
            || !MaterialExchange.TryTierOf(_slot.Kind, _slot.Id, WeaponCatalog.Current, ItemCatalog.Current, out var bonus, out var best)) return null;
        // A bonus of 0 where the best is 10 is called the base version, with +10% named as the
        // highest tier. A bonus of 5 just reads +5%, and so does 0 as +0% when there is no better
        // tier.
        return bonus == 0 && best > 0 ? Loc.T("Chỉ số bản gốc (bậc cao nhất +") + best + "%)" : Loc.T("Chỉ số +") + bonus + "%";
    }

    void AddSet(SetCatalog sets, IReadOnlyList<WornPiece>? mine)
    {
        if (SetText.Of(sets, _slot) is not { } set) return;
        var lines = SetText.Lines(sets, set, mine);
        _rows.Add(default);
        _rows.Add(new(lines.Title, lines.Active ? Ink.SetOn : Ink.Dim));
        // A piece not worn is dim; a worn one is white until the whole set is active, and then
        // green like the bonuses.
        foreach (var piece in lines.Pieces) _rows.Add(new(piece.Text, !piece.Worn ? Ink.Dim : lines.Active ? Ink.Gain : Ink.White));
        if (lines.Bonus.Count > 0) _rows.Add(new(Loc.T("Hiệu ứng khi mặc đủ 4 món:"), Ink.Dim));
        foreach (var bonus in lines.Bonus) _rows.Add(new(bonus, lines.Active ? Ink.Gain : Ink.Dim));
    }

    void AddComparison(SetCatalog sets, IReadOnlyList<WornPiece>? mine)
    {
        var compared = false;
        // Nothing worn in that place, or no lookup, skips the number comparison but not the set
        // line further down.
        if (_worn != null && _worn(_slot, out var worn, out var wornDetail))
        {
            compared = true;
            var deltas = ItemCompareText.Compare(_slot, _detail, worn, wornDetail);
            var name = ItemView.FullName(worn);
            _rows.Add(default);
            // Without any difference this one sentence says that the numbers are equal, and no
            // rows follow it.
            _rows.Add(new(deltas.Count > 0 ? Loc.T("So với ") + name + Loc.T(" đang mặc:") : Loc.T("Chỉ số như ") + name + Loc.T(" đang mặc."), Ink.Dim));
            foreach (var (label, delta) in deltas) _rows.Add(new(label + " " + ItemCompareText.Signed(delta), delta > 0 ? Ink.Gain : Ink.Loss));
        }

        // Whether a set is completed or broken depends on the pieces worn, not on the comparison
        // above. A broken candidate is passed as such; one without details counts as whole.
        if (mine == null || ItemCompareText.SetLine(sets, mine, _slot, _detail is { Found: true, Broken: true }, out var gain) is not { } change) return;
        // After a comparison the set line joins its section; standing alone it needs a rule of its
        // own.
        if (!compared) _rows.Add(default);
        _rows.Add(new(change, gain ? Ink.Gain : Ink.Loss));
    }

    void AddRequirements(string? warning)
    {
        var lines = new List<string>();
        if (ItemStatsText.RequiredLevel(_slot) is > 0 and var level) lines.Add(Loc.T("Nhân vật cấp ") + level);
        if (ItemStatsText.RolesFor(_slot) is { Length: > 0 } roles) lines.Add(Loc.T("Phái: ") + roles);
        // A warning alone is reason enough for the heading; without warning, level and roles the
        // section is left out.
        if (lines.Count == 0 && string.IsNullOrEmpty(warning)) return;
        _rows.Add(default);
        _rows.Add(new(Loc.T("Yêu cầu:"), Ink.Dim));
        foreach (var line in lines) _rows.Add(new(line));
        if (!string.IsNullOrEmpty(warning)) _rows.Add(new(warning, Ink.Loss));
    }

    void AddTrade()
    {
        var lines = new List<string>();
        // Only goods known to be unsellable are held back. Equipment and goods without a
        // definition pass, and the price check decides.
        var sellable = _slot.Kind != ItemKind.Goods || ItemStatsText.Goods(_slot.Id) is not { Sellable: false };
        if (sellable && ItemStatsText.Price(_slot) > 0)
            lines.Add(Loc.T("Giá: ") + Money.Format(ShopPanel.SellPrice(_slot, 1)) + Loc.T(" vàng") + (_slot.Quantity >= 2 ? Loc.T(" / cái") : ""));
        ItemStatsText.AppendBindLines(_slot, lines);
        AddSection(lines, Ink.Dim);
    }

    void AddSection(List<string> lines, Ink ink)
    {
        // The rule is added only ahead of actual lines, so an empty list leaves no stray rule
        // behind.
        if (lines.Count > 0) _rows.Add(default);
        foreach (var line in lines) _rows.Add(new(line, ink));
    }

    /// <summary>
    /// What the player wears where sets have their pieces. Any piece of any set finds the place that takes it. None where nobody knows.
    /// </summary>
    List<WornPiece>? MyWornPieces(SetCatalog sets)
    {
        // The count is checked here because the first set is indexed below.
        if (_worn == null || sets.Count == 0 || !ItemCatalog.IsLoaded) return null;
        var pieces = new List<WornPiece>();
        // One piece of the first set stands for each place: the lookup gets that armour and
        // answers with what is worn there. Places that are empty, or whose item has no set slot,
        // add nothing, so the list may be shorter than the number of slot keys.
        foreach (var slotKey in SetCatalog.SlotKeys)
            if (ItemCatalog.Current.TryGet(sets.All[0].Pieces[slotKey], out var any)
                && _worn(new SlotView(ItemKind.Armor, any.Id, 1, 0, 0), out var worn, out var detail)
                && SetText.PieceOf(worn, detail is { Found: true, Broken: true }) is { SlotKey: not null } piece) pieces.Add(piece);
        return pieces;
    }
}
