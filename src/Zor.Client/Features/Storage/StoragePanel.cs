namespace Zor.Client;

/// <summary>
/// The window of the storage. At an NPC it shows the bag beside it; opened from the bag it docks beside the character sheet,
/// whose own bag then takes the clicks.
/// </summary>
public sealed class StoragePanel : IAnchoredZoom, IServicePanel
{
    public const float DockWidth = 316, DockGap = 6;

    const float Width = 620, Height = 410, DockHeight = 432;
    const float Pad = 12, Column = 292, ListHeight = 300, Top = 40;

    SlotView[] _stored = [], _bag = [];
    int _occupied;
    long _gems;
    ItemDetailLookup? _details;
    Vector2 _storedScroll, _bagScroll;
    Request<PickedItem> _deposit, _withdraw;
    Request _buySlot, _sort;

    /// <summary>The button to buy a slot was clicked once; the second click buys.</summary>
    bool _buying;

    /// <summary>Who keeps the storage; empty when nobody does.</summary>
    string _keeper = "";

    readonly Wording<string> _title = new(keeper => keeper.Length == 0 ? Loc.T("Kho đồ") : keeper + " — " + Loc.T("Kho đồ"));
    readonly Wording<(int Used, int All)> _used =
        new(told => Loc.T("Kho ") + told.Used + " / " + told.All + Loc.T(" ô — bấm để lấy về túi"));
    readonly Wording<(int Price, bool Buying)> _offer = new(told =>
        told.Buying ? Loc.T("Xác nhận: trả ") + told.Price + Loc.T(" ngọc") : Loc.T("Mở thêm 1 ô (") + told.Price + Loc.T(" ngọc") + ")");
    readonly Wording<long> _purse = new(gems => Loc.T("Ngọc: ") + Money.Format(gems));

    public string Name => Loc.T("kho đồ");
    public bool Visible { get; private set; }
    public Keeper? Keeper { get; set; }
    public bool Docked { get; set; }

    /// <summary>The character sheet's window and how far it is magnified.</summary>
    public Rect DockRect { get; set; }
    public float DockScale { get; set; } = 1;

    public Rect Bounds => Docked ? new Rect(DockRect.Right + DockGap, DockRect.Y, DockWidth, DockHeight) : UiFrame.Centred(Width, Height);

    /// <param name="npcName">Empty where no NPC keeps the storage. It counts only when the window opens.</param>
    public void Apply(SlotView[]? stored, string? npcName)
    {
        _stored = stored ?? [];
        if (!Visible)
        {
            _keeper = npcName ?? "";
            (_buying, _storedScroll, Visible) = (false, default, true);
        }

        _occupied = _stored.Count(slot => !slot.IsEmpty);
        _buying &= SlotPrice > 0;
    }

    /// <summary>Of the next slot; 0 when there is none.</summary>
    int SlotPrice => StorageRules.GemCost(_stored.Length + 1);

    /// <summary>Called every frame while the window is open.</summary>
    public void Bind(SlotView[]? bag, long gems, ItemDetailLookup? details) => (_bag, _gems, _details) = (bag ?? [], gems, details);

    public bool TakeDeposit(out int bagSlot) => Take(ref _deposit, _bag, out bagSlot);
    public bool TakeWithdraw(out int storageSlot) => Take(ref _withdraw, _stored, out storageSlot);
    public bool TakeBuySlot() => _buySlot.Take();
    public bool TakeSort() => _sort.Take();

    static bool Take(ref Request<PickedItem> request, SlotView[] slots, out int slot)
    {
        request.Take(out var item);
        slot = item.Slot;
        return item.LiesIn(slots);
    }

    /// <summary>Docked it is as large as the sheet beside it.</summary>
    public bool TryZoom(out Rect to, out float scale)
    {
        var box = Bounds;
        scale = Math.Max(1, DockScale);
        to = new Rect(box.Position, box.Size * scale);
        return Docked;
    }

    public void Close()
    {
        (Visible, Keeper, _buying) = (false, null, false);
        _deposit.Drop();
        _withdraw.Drop();
        _buySlot.Take();
        _sort.Take();
    }

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    public void Draw()
    {
        if (!Visible) return;
        var box = Bounds;
        UiFrame.Paint(box, _title.For(_keeper), 18);
        if (UiFrame.Close(box))
        {
            Close();
            return;
        }

        var bag = new Rect(box.X + Pad, box.Y + Top, Column, 20);
        var storage = Docked ? bag : bag with { X = bag.Right + Pad };
        Gui.Label(storage, _used.For((_occupied, _stored.Length)), PanelText.Dim);
        Move(ref _withdraw, _stored, ItemGrid.DrawSlots(List(storage), _stored, ref _storedScroll, tooltips: true));
        if (!Docked) DrawBag(bag);
        DrawButtons(List(storage).Bottom + 8, storage.X);
    }

    static Rect List(Rect header) => header with { Y = header.Y + 22, Height = ListHeight };

    void DrawBag(Rect header)
    {
        Gui.Label(header, Loc.T("Túi của bạn — bấm để cất vào kho"), PanelText.Dim);
        Move(ref _deposit, _bag, ItemGrid.DrawSlots(List(header), _bag, ref _bagScroll, tooltips: true, details: _details));
        Gui.Label(new Rect(header.X, List(header).Bottom + 10, Column, 22), _purse.For(_gems), PanelText.Dim);
    }

    static void Move(ref Request<PickedItem> request, SlotView[] slots, int clicked)
    {
        if (clicked >= 0) request.Ask(PickedItem.From(slots, clicked));
    }

    void DrawButtons(float y, float x)
    {
        if (UiButton.Draw(new Rect(x, y, 96, 26), Loc.T("Sắp xếp"))) _sort.Ask();
        var buy = new Rect(x + 104, y, 188, 26);
        if (SlotPrice == 0) Gui.Label(buy, Loc.T("Kho đã mở hết ô."), PanelText.Dim);
        else if (UiButton.Draw(buy, _offer.For((SlotPrice, _buying))))
        {
            if (_buying) _buySlot.Ask();
            _buying = !_buying;
        }

        if (Docked) Gui.Label(new Rect(x, y + 30, Column, 22), Loc.T("Bấm một ô ở bảng túi để cất vào kho."), PanelText.Dim);
    }
}
