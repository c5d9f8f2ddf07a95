/*
 * Lets the player choose a hole and a stone and turns the pair into one job: drilling, inlaying or
 * removing. PlanHoles works out the job from `_slot`, `_quote`, `_hole` and `_stone` and keeps it
 * in `_plan`, so code that changes one of them sets `_plan` to null. DrawHoleButtons passes the
 * plan to Do, which sends drilling and inlaying through the fuse animation and removal straight on
 * or through a question. Do also starts the automatic run that goes on with later quotes. Holes
 * count from 0 in the code and from 1 in the texts.
 */
namespace Zor.Client;

/// <summary>Drilling holes into an item, and setting gems into them or taking them out.</summary>
public sealed partial class BlacksmithPanel
{
    const float HoleCell = 36, HolePitch = 44, HoleRow = 56, PlacesTop = 150;
    const int HolesPerRow = 6;

    static readonly Color ChosenHoleEdge = new(0.827f, 0.055f, 0.090f);

    /// <summary>The chosen hole and the placed stone; -1 and 0 for none.</summary>
    int _hole = -1;
    /// <summary>
    /// Goods id of the stone; its count and the holes it fits are looked up through StoneOf, which
    /// may find none.
    /// </summary>
    ushort _stone;

    Vector2 _columnScroll;
    float _columnHeight;

    void DrawHoles(Rect column)
    {
        // Chooses a hole as soon as a quote is there, and drops the plan that was made without
        // one. If no hole is empty, `_hole` stays -1 and the player has to click.
        if (_hole < 0 && _quote is { } known && FirstEmptyHole(known.Holes) is >= 0 and var empty) (_hole, _plan) = (empty, null);
        var plan = _plan ??= PlanHoles();
        var width = column.Width - BarRoom;
        // The height comes from the previous drawing, as the text below is measured only while it
        // is drawn.
        _columnScroll = TouchScroll.Begin(column, _columnScroll, new Rect(0, 0, width, Math.Max(ColumnHeight, _columnHeight)));
        Gui.Label(new Rect(0, 0, width, 20), Loc.T("Lỗ phụ ma"), PanelText.Dim);
        if (_quote is { } quote) DrawHoleGrid(quote.Holes, width);
        var item = new Rect(MathF.Round(width * 0.25f - PlaceWidth / 2), PlacesTop, PlaceWidth, PlaceHeight);
        var stone = item with { X = MathF.Round(width * 0.75f - PlaceWidth / 2) };
        var caption = new Rect(0, PlacesTop + 55, width / 2, 18);
        DrawSign(item, stone, "+");
        _columnHeight = DrawInfo(0, PlacesTop + 87, width, plan.Info) + 10;
        DrawPlacedItem(item, caption);
        DrawPlacedStone(stone, caption with { X = width / 2 });
        if (_fuse is { } fuse && Gui.Painting) DrawFuse(fuse, stone.Center, item.Center);
        TouchScroll.End(true);
    }

    void DrawHoleGrid(BlacksmithHoleQuote[] holes, float width)
    {
        if (holes.Length == 0) Gui.Label(new Rect(0, 24, width, 36), Loc.T("Món này chưa có lỗ."), PanelText.Dim);
        for (var i = 0; i < holes.Length; i++)
        {
            // Six to a row: index 7 is row 1, place 1, so its cell lies at x 44 and y 80.
            var (row, place) = Math.DivRem(i, HolesPerRow);
            var cell = new Rect(place * HolePitch, row * HoleRow + 24, HoleCell, HoleCell);
            UiSkin.DrawSlot(cell);
            GemDots.DrawHole(cell, holes[i].Level);
            if (i == _hole) Outline(cell, 2, ChosenHoleEdge);
            Gui.Label(new Rect(cell.X, cell.Bottom + 1, HoleCell, 14), HoleNumbers[i], PanelText.Caption);
            // Holes not yet drilled can't be chosen, and while a job is under way the choice is
            // fixed, so the plan still belongs to the hole being worked on.
            if (Gui.HitArea(cell) && !Busy && holes[i].Level != GemLevel.NotDrilled) (_hole, _plan) = (i, null);
        }
    }

    /// <summary>
    /// Made once instead of at each drawing. DrawHoleGrid takes its labels from here by index, so a
    /// quote may hold at most MaxHoles holes.
    /// </summary>
    static readonly string[] HoleNumbers = [.. Enumerable.Range(1, BlacksmithQuotePacket.MaxHoles).Select(number => number.ToString())];

    void DrawPlacedStone(Rect cell, Rect caption)
    {
        if (StoneOf(_stone) is not { } stone)
        {
            DrawEmptyPlace(cell, caption, Loc.T("Đá"));
            return;
        }

        if (_placeMenu != StonePlace) Gui.Label(caption, StoneName(_stone), PanelText.Caption);
        // A click on the placed stone takes it out again, which calls for a new plan.
        if (DrawPlace(cell, new SlotView(ItemKind.Goods, _stone, stone.Count, 0, 0), StonePlace)) (_stone, _plan) = (0, null);
    }

    /// <summary>Inside the edges.</summary>
    static void Outline(Rect rect, float width, Color color)
    {
        Gui.Fill(rect with { Height = width }, color);
        Gui.Fill(rect with { Y = rect.Bottom - width, Height = width }, color);
        Gui.Fill(rect with { Width = width }, color);
        Gui.Fill(rect with { X = rect.Right - width, Width = width }, color);
    }

    void DrawHoleButtons(Rect row)
    {
        if (VipLevel >= VipPerks.AutoEnhanceLevel)
        {
            // The toggle is offered only from that VIP level, and the buttons move 158 to the
            // right to make room.
            _autoFlash = Gui.Toggle(new Rect(row.X, row.Y + 4, 150, 22), _autoFlash, Loc.T(" Lấp lánh (tự động)"));
            row = Rect.FromEdges(row.X + 158, row.Y, row.Right, row.Bottom);
        }

        // While the automatic run lasts, its stop button takes the place of the plan's own.
        if (_auto != null)
        {
            if (UiButton.Draw(row, Loc.T("Dừng tự động"))) StopAuto();
        }
        else if (_plan is { } plan && DrawAction(row, plan)) Do(plan);
    }

    void Do(Plan plan)
    {
        switch (plan.Action)
        {
            // Drilling has no choice of hole: the quote's NextHole says which one is due, so 0 is
            // passed here.
            case BlacksmithAction.Drill: StartFuse(plan.Action, 0, _stone); break;
            case BlacksmithAction.Inlay:
                // The deadline includes the flight of the stone: 0.55 + 6 = 6.55 s from now. It is
                // set before the job is sent, so the quote that follows already finds the run
                // waiting for an inlay.
                if (_autoFlash && VipLevel >= VipPerks.AutoEnhanceLevel) _auto = new Auto(plan.Hole, _stone, Change.Inlay, Clock.Unscaled + FuseSeconds + AutoTimeout);
                StartFuse(plan.Action, plan.Hole, _stone);
                break;
            // A good gem isn't thrown away by a slip.
            case BlacksmithAction.Remove when _quote?.Holes[plan.Hole].Level == GemLevel.Success: AskRemoval(plan.Hole); break;
            // What isn't a Success gem is removed without a question; for a sparkling one
            // PlanHoles offers no removal.
            case BlacksmithAction.Remove: Work(plan.Action, plan.Hole); break;
        }
    }

    /// <summary>
    /// Both ends belong to the range.
    /// </summary>
    static bool Fits(BlacksmithStone stone, int hole) => hole >= stone.HoleFrom && hole <= stone.HoleTo;

    bool HasStoneFor(bool drill, int hole)
    {
        foreach (var stone in _stones)
            if (stone.Drill == drill && Fits(stone, hole)) return true;
        return false;
    }

    /// <summary>One that the placed gem fits, else any.</summary>
    int FirstEmptyHole(BlacksmithHoleQuote[] holes)
    {
        // A placed drill stone counts as no gem, and then the first empty hole will do. With holes
        // 1 and 4 empty, a gem for 3 to 5 gets 4, while a gem for 6 to 7 fits neither and gets 1.
        var (any, gem) = (-1, StoneOf(_stone) is { Drill: false } placed ? placed : (BlacksmithStone?)null);
        for (var i = 0; i < holes.Length; i++)
        {
            if (holes[i].Level != GemLevel.Empty) continue;
            if (gem == null || Fits(gem.Value, i)) return i;
            if (any < 0) any = i;
        }

        return any;
    }

    /// <summary>
    /// Goes from the most basic lack to the finished job, and the first case that applies wins.
    /// From the quote onwards each step may rely on the ones before it.
    /// </summary>
    Plan PlanHoles()
    {
        var nothing = Loc.T("Phụ Ma");
        if (_slot < 0) return new(Loc.T("Chưa chọn trang bị."), nothing);
        if (_quote is not { } quote) return new(Loc.T("Đang hỏi giá..."), nothing);
        // A drill stone decides for drilling whatever hole is chosen, so PlanInlay is never
        // reached with one.
        if (StoneOf(_stone) is { Drill: true } drill) return PlanDrill(quote, drill);
        var drillLine = quote.NextHole == BlacksmithQuotePacket.NoHole ? null : DrillLine(quote);
        if (_hole < 0)
        {
            var drilled = Array.Exists(quote.Holes, hole => hole.Level != GemLevel.NotDrilled);
            return new(Lines(drilled ? Loc.T("Chọn một lỗ ở trên.") : Loc.T("Đặt đá đục lỗ vào ô đá để đục lỗ đầu tiên."), drillLine), nothing);
        }

        // Indexes the quote directly, so `_hole` must fit the present item's holes.
        var (hole, name) = (quote.Holes[_hole], Loc.T("Lỗ ") + (_hole + 1));
        if (hole.Level == GemLevel.Empty) return PlanInlay(hole, name, drillLine);
        var gem = name + Loc.T(": ngọc ") + NpcFunctionText.GemName(hole.Level);
        // No action, so a sparkling gem can't be removed by the button.
        if (hole.Level == GemLevel.Flash) return new(Lines(gem, Loc.T("Ngọc lấp lánh đã gắn chặt, không tháo được.")), nothing);
        return new(
            Lines(gem, CostLine(hole.RemoveCost), Loc.T("Tháo ra là viên ngọc MẤT, chỉ còn lỗ trống.")),
            Loc.T("Tháo"), BlacksmithAction.Remove, _hole, hole.RemoveCost);
    }

    Plan PlanDrill(BlacksmithQuotePacket quote, BlacksmithStone stone)
    {
        var label = Loc.T("Đục lỗ");
        if (quote.NextHole == BlacksmithQuotePacket.NoHole) return new(Loc.T("Đã đục hết lỗ."), label);
        var next = quote.NextHole + 1;
        // The explanation names both sides: the holes this stone is for, and the stones the next
        // hole needs.
        if (!Fits(stone, quote.NextHole))
            return new(
                Lines(
                    Loc.T("Viên này chỉ đục lỗ ") + Range(stone),
                    Loc.T("Lỗ ") + next + Loc.T(" cần ") + Names(quote.DrillStoneIds) + Loc.T(".")),
                label);
        return new(
            Lines(Loc.T("Đục lỗ ") + next, CostLine(quote.DrillCost), NeedLine(stone), BindsLine),
            label, BlacksmithAction.Drill, 0, quote.DrillCost);
    }

    /// <summary>
    /// Gets an empty hole. Without a stone it tells the price, and names suitable gems only if the
    /// player has none that fits; a gem for other holes is refused with its range; else the plan
    /// carries hole and cost for Do.
    /// </summary>
    Plan PlanInlay(BlacksmithHoleQuote hole, string name, string? drillLine)
    {
        var label = Loc.T("Phụ Ma");
        if (StoneOf(_stone) is not { } stone)
        {
            var missing = HasStoneFor(false, _hole) ? "" : Loc.T(" — cần ") + Names(hole.GemStoneIds);
            return new(
                Lines(
                    Loc.T("Phụ ma lỗ ") + (_hole + 1) + ": " + Money.Format(hole.InlayCost) + Loc.T(" vàng") + missing,
                    drillLine, Loc.T("Chưa chọn đá.")),
                label);
        }

        if (!Fits(stone, _hole))
            return new(Lines(Loc.T("Viên này chỉ khảm lỗ ") + Range(stone), name + Loc.T(" cần ") + Names(hole.GemStoneIds) + Loc.T(".")), label);
        return new(
            Lines(
                Loc.T("Phụ ma lỗ ") + (_hole + 1), CostLine(hole.InlayCost), NeedLine(stone),
                Loc.T("Tỉ lệ: ") + (OddsOf(stone.ItemId) ?? "?"), BindsLine),
            label, BlacksmithAction.Inlay, _hole, hole.InlayCost);
    }

    /// <summary>
    /// From 0-based to the player's numbers: HoleFrom 0 and HoleTo 2 read 1–3.
    /// </summary>
    static string Range(BlacksmithStone stone) => stone.HoleFrom + 1 + "–" + (stone.HoleTo + 1) + Loc.T(".");

    static string NeedLine(BlacksmithStone stone) =>
        Loc.T("Cần: 1 × ") + StoneName(stone.ItemId) + Loc.T(" (đang có ") + stone.Count + ")";

    string DrillLine(BlacksmithQuotePacket quote) =>
        Loc.T("Đục lỗ ") + (quote.NextHole + 1) + ": " + Money.Format(quote.DrillCost) + Loc.T(" vàng")
        + (HasStoneFor(true, quote.NextHole) ? "" : Loc.T(" — cần ") + Names(quote.DrillStoneIds));

    /// <summary>The stones that would serve, with their chances.</summary>
    string Names(ushort[]? ids)
    {
        // Null counts as an empty list and ends in a general wording. Odds are added only where
        // the quote has them.
        var names = (ids ?? []).Select(id => StoneName(id) + (OddsOf(id) is { } odds ? " [" + odds + "]" : "")).ToList();
        return names.Count switch
        {
            0 => Loc.T("đá thích hợp"),
            1 => names[0],
            2 => names[0] + Loc.T(" hoặc ") + names[1],
            _ => Loc.T("một trong: ") + string.Join(", ", names),
        };
    }

    static string StoneName(ushort id) => ItemStatsText.Goods(id)?.DisplayName ?? "#" + id;

    /// <summary>
    /// Null without a quote or without an entry for the stone; PlanInlay then shows a question
    /// mark.
    /// </summary>
    string? OddsOf(ushort id)
    {
        foreach (var odds in _quote?.Odds ?? [])
            if (odds.ItemId == id)
                return Loc.T("mẻ ") + odds.Chipped + Loc.T("% · thường ") + odds.Success + Loc.T("% · lấp lánh ") + odds.Flash + "%";
        return null;
    }
}
