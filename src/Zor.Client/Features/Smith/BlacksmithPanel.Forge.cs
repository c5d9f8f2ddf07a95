/*
 * Plans and draws two jobs of the blacksmith: raising a placed legendary item by one last tier for
 * shards, and repairing. On drawing, a missing `_plan` is made by PlanForge or PlanRepair and then
 * kept, so whatever changes the item, the bag or the quote has to set it to null. The plan carries
 * the text, the button's label and the action; a plan without an action only explains. The buttons
 * pass the action to Work, while repairing all worn items goes through Ask without a plan.
 */
namespace Zor.Client;

/// <summary>Raising legendary equipment to its best tier, and repairing.</summary>
public sealed partial class BlacksmithPanel
{
    /// <summary>What the placed item would become; empty when it can't be raised.</summary>
    SlotView _forged;

    void DrawForge(Rect column)
    {
        // Must come before the result is drawn, since PlanForge also sets `_forged`.
        var plan = _plan ??= PlanForge();
        // The item is centred at a quarter of the width and the result at three quarters: at 75
        // and 225 in a column 300 wide. Rounding keeps the cells on whole units.
        var item = new Rect(MathF.Round(column.X + column.Width * 0.25f - PlaceWidth / 2), column.Y + 14, PlaceWidth, PlaceHeight);
        var result = item with { X = MathF.Round(column.X + column.Width * 0.75f - PlaceWidth / 2) };
        var caption = new Rect(column.X, column.Y + 69, column.Width / 2, 18);
        DrawSign(item, result, "→");
        DrawPlacedItem(item, caption);
        caption.X = column.Center.X;
        if (_forged.IsEmpty) DrawEmptyPlace(result, caption, Loc.T("Bậc cao nhất"));
        else
        {
            ItemView.DrawCell(result, _forged, clickable: false);
            DrawName(caption, _forged);
        }

        DrawClippedInfo(column, plan);
    }

    void DrawClippedInfo(Rect column, Plan plan)
    {
        // The group cuts off text that would run below the column. Inside it positions count from
        // its own corner, hence 0, 0.
        Gui.BeginGroup(Rect.FromEdges(column.X, column.Y + 101, column.Right, column.Bottom));
        DrawInfo(0, 0, column.Width, plan.Info);
        Gui.EndGroup();
    }

    void DrawForgeButton(Rect row)
    {
        if (_plan is { } plan && DrawAction(row, plan)) Work(plan.Action);
    }

    Plan PlanForge()
    {
        // Emptied first, so the early returns below leave no result of an earlier item.
        _forged = default;
        // The check starts as NotLegendary, which stays the answer while the weapon or item
        // catalog isn't loaded.
        var (label, shards, check, target, cost) = (Loc.T("Ghép Thần Binh"), Shards(), ThanBinhCheck.NotLegendary, (ushort)0, 0);
        if (_slot < 0)
            return new(
                Lines(
                    Loc.T("Đặt món Truyền Thuyết cấp ") + ThanBinhForge.MinLevel + Loc.T("+ ở bậc KỀ cao nhất"),
                    Loc.T("(bậc quầy đổi đồ / rương boss cho ra) để ghép lên bậc cao nhất."),
                    Loc.T("Mảnh Thần Binh: ") + shards),
                label);
        var item = Placed;
        if (WeaponCatalog.IsLoaded && ItemCatalog.IsLoaded)
            check = ThanBinhForge.Check(item.Kind, item.Id, WeaponCatalog.Current, ItemCatalog.Current, out target, out cost);
        if (check != ThanBinhCheck.Ok) return new(WhyNot(check), label);
        // Only the id and the quantity change; the rest of the slot is carried over to the
        // preview. It is shown even when shards are short.
        _forged = item with { Id = target, Quantity = 1 };
        // Having exactly the cost is enough. With fewer shards the plan keeps its text and price
        // but gets the action None.
        var can = shards >= cost;
        return new(
            Lines(
                Loc.T("Cần: ") + cost + Loc.T(" × Mảnh Thần Binh (đang có ") + shards + ")",
                Loc.T("Giữ nguyên lỗ, ngọc khảm và độ bền."), BindsLine, can ? null : Loc.T("Không đủ Mảnh Thần Binh.")),
            Loc.T("Ghép Thần Binh — ") + cost + Loc.T(" mảnh"), can ? BlacksmithAction.ThanBinh : BlacksmithAction.None);
    }

    /// <summary>
    /// Has no text of its own for Ok; PlanForge asks only after another result.
    /// </summary>
    static string WhyNot(ThanBinhCheck check) => check switch
    {
        ThanBinhCheck.LevelTooLow => Lines(
            Loc.T("Chỉ đồ Truyền Thuyết từ cấp ") + ThanBinhForge.MinLevel + Loc.T(" mới ghép Thần Binh."),
            Loc.T("Đồ cấp thấp hơn đổi bậc cao nhất ở quầy đổi đồ.")),
        ThanBinhCheck.AlreadyMax => Loc.T("Món này đã ở bậc chỉ số cao nhất."),
        ThanBinhCheck.NotNearMax => Lines(Loc.T("Món phải ở bậc KỀ cao nhất mới ghép được."), Loc.T("Đổi lại ở quầy đổi đồ cho tới khi ra bậc ấy.")),
        _ => Loc.T("Chỉ ghép được đồ Truyền Thuyết."),
    };

    /// <summary>
    /// Adds up the stacks in the bag, so 20 and 15 make 35. Gives 0 while the goods catalog is
    /// missing or doesn't know the material.
    /// </summary>
    int Shards()
    {
        if (!GoodsCatalog.IsLoaded || !GoodsCatalog.Current.TryGet(ThanBinhForge.MaterialKey, out var shard)) return 0;
        var count = 0;
        foreach (var slot in _bag)
            if (slot.Kind == ItemKind.Goods && slot.Id == shard.Id) count += slot.Quantity;
        return count;
    }

    void DrawRepair(Rect column)
    {
        var plan = _plan ??= PlanRepair();
        var cell = new Rect(MathF.Round(column.Center.X - PlaceWidth / 2), column.Y + 14, PlaceWidth, PlaceHeight);
        DrawPlacedItem(cell, column with { Y = column.Y + 69, Height = 18 });
        DrawClippedInfo(column, plan);
    }

    /// <summary>
    /// Needs the server's quote for the price, and until it comes the plan only says that it is
    /// being asked. A cost of 0 means there is nothing to repair.
    /// </summary>
    Plan PlanRepair()
    {
        if (_slot < 0) return new(Loc.T("Chọn món cần sửa ở bên trái."), Loc.T("Sửa"));
        if (_quote is not { } quote) return new(Loc.T("Đang hỏi giá..."), Loc.T("Sửa"));
        if (quote.RepairCost <= 0) return new(Loc.T("Độ bền còn nguyên."), Loc.T("Sửa"));
        return new(CostLine(quote.RepairCost), Loc.T("Sửa — ") + Money.Format(quote.RepairCost) + Loc.T(" vàng"), BlacksmithAction.Repair, 0, quote.RepairCost);
    }

    readonly Wording<long> _repairAllLabel = new(cost => cost > 0 ? Loc.T("Sửa hết — ") + Money.Format(cost) + Loc.T(" vàng") : Loc.T("Sửa hết đồ đang mặc"));

    void DrawRepairButtons(Rect row)
    {
        if (_plan is not { } plan) return;
        var button = row with { Width = (row.Width - Pad) / 2 };
        if (DrawAction(button, plan)) Work(plan.Action);
        // Independent of the placed item: it needs a known cost, the gold for it and no request
        // under way.
        var payable = _repairAllCost > 0 && _gold >= _repairAllCost && !_work.Waiting && !_request.Waiting;
        if (UiButton.Draw(button.Moved(button.Width + Pad, 0), _repairAllLabel.For(_repairAllCost), payable)) Ask(BlacksmithAction.RepairAllWorn, 0, false);
    }
}
