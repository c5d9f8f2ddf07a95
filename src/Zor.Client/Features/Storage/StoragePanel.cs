namespace Zor.Client;

/// <summary>
/// The window of the storage. At an NPC it shows the bag beside it; opened from the bag it docks beside the character sheet,
/// whose own bag then takes the clicks.
/// </summary>
public sealed class StoragePanel : IAnchoredZoom
{
    const float Width = 620, Height = 410, DockWidth = 316, DockHeight = 432, DockGap = 6;
    const float Pad = 12, Column = 292, ListHeight = 300, Top = 40;

    SlotView[] _stored = [], _bag = [];
    long _gems = -1;
    ItemDetailLookup? _details;
    Vector2 _storedScroll, _bagScroll;
    Request<int> _deposit, _withdraw;
    Request _buySlot, _sort;

    /// <summary>The button to buy a slot was clicked once; the second click buys.</summary>
    bool _buying;

    string _title = "", _used = "", _offer = "", _question = "", _purse = "";

    public string Name => Loc.T("kho đồ");
    public bool Visible { get; private set; }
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
            _title = string.IsNullOrEmpty(npcName) ? Loc.T("Kho đồ") : npcName + " — " + Loc.T("Kho đồ");
            (_buying, _storedScroll, Visible, _gems) = (false, default, true, -1);
        }

        var used = _stored.Count(slot => !slot.IsEmpty);
        _used = Loc.T("Kho ") + used + " / " + _stored.Length + Loc.T(" ô — bấm để lấy về túi");
        var price = StorageRules.GemCost(_stored.Length + 1);
        _offer = price > 0 ? Loc.T("Mở thêm 1 ô (") + price + Loc.T(" ngọc)") : "";
        _question = Loc.T("Xác nhận: trả ") + price + Loc.T(" ngọc");
        _buying &= price > 0;
    }

    /// <summary>Called every frame while the window is open.</summary>
    public void Bind(SlotView[]? bag, long gems, ItemDetailLookup? details)
    {
        (_bag, _details) = (bag ?? [], details);
        if (gems == _gems) return;
        _gems = gems;
        _purse = Loc.T("Ngọc: ") + Money.Format(gems);
    }

    public bool TakeDeposit(out int bagSlot) => _deposit.Take(out bagSlot);
    public bool TakeWithdraw(out int storageSlot) => _withdraw.Take(out storageSlot);
    public bool TakeBuySlot() => _buySlot.Take();
    public bool TakeSort() => _sort.Take();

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
        (Visible, _buying) = (false, false);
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
        UiFrame.Paint(box, _title, 18);
        if (UiFrame.Close(box))
        {
            Close();
            return;
        }

        var bag = new Rect(box.X + Pad, box.Y + Top, Column, 20);
        var storage = Docked ? bag : bag with { X = bag.Right + Pad };
        Gui.Label(storage, _used, PanelText.Dim);
        var taken = ItemGrid.DrawSlots(List(storage), _stored, ref _storedScroll, tooltips: true);
        if (taken >= 0) _withdraw.Ask(taken);
        if (!Docked) DrawBag(bag);
        DrawButtons(List(storage).Bottom + 8, storage.X);
    }

    static Rect List(Rect header) => header with { Y = header.Y + 22, Height = ListHeight };

    void DrawBag(Rect header)
    {
        Gui.Label(header, Loc.T("Túi của bạn — bấm để cất vào kho"), PanelText.Dim);
        var stored = ItemGrid.DrawSlots(List(header), _bag, ref _bagScroll, tooltips: true, details: _details);
        if (stored >= 0) _deposit.Ask(stored);
        Gui.Label(new Rect(header.X, List(header).Bottom + 10, Column, 22), _purse, PanelText.Dim);
    }

    void DrawButtons(float y, float x)
    {
        if (UiButton.Draw(new Rect(x, y, 96, 26), Loc.T("Sắp xếp"))) _sort.Ask();
        var buy = new Rect(x + 104, y, 188, 26);
        if (_offer.Length == 0) Gui.Label(buy, Loc.T("Kho đã mở hết ô."), PanelText.Dim);
        else if (UiButton.Draw(buy, _buying ? _question : _offer))
        {
            if (_buying) _buySlot.Ask();
            _buying = !_buying;
        }

        if (Docked) Gui.Label(new Rect(x, y + 30, Column, 22), Loc.T("Bấm một ô ở bảng túi để cất vào kho."), PanelText.Dim);
    }
}
