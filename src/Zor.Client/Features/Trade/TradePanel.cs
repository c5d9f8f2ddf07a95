namespace Zor.Client;

/// <summary>
/// The window of a trade with another player: both offers, and the own bag to choose from. The server runs the trade; until it
/// answers, the player's own changes are shown over what it said last.
/// </summary>
public sealed partial class TradePanel : IFramedPanel
{
    const float Width = 580, Height = 516, Pad = 12, Column = 272, Top = 40, BagHeight = 170, BagPitch = 56, BagCell = 52;
    const int GridColumns = 5;
    const float OfferCell = 51.2f, OfferCellHeight = 40, UntradeableAlpha = 0.35f;
    const double AnswerSeconds = 3;

    static GuiStyle? _tick;

    /// <summary>What the player puts in. A quantity of 0 is the whole stack.</summary>
    sealed record Offer(byte[] Slots, Dictionary<byte, ushort> Quantities, long Gold);

    TradeStatePacket _state = new();
    SlotView[] _bag = [];
    ItemDetailLookup? _details;

    /// <summary>Changed since the last message, and sent but not answered; none when there is nothing of the kind.</summary>
    Offer? _changed, _sent;

    /// <summary>How many offers have no answer yet, and how long the last one is waited for.</summary>
    int _unanswered;
    Awaited _answer;

    Request<TradeAction> _action;
    Request _cancel;

    /// <summary>The player left; what the server still says about this trade is ignored.</summary>
    bool _left;

    /// <summary>What stands in the field, and the sum that was offered or told last. When they differ, the player types another one.</summary>
    string _goldText = "", _goldOffered = "";
    string _title = "", _mine = "", _theirs = "", _myGold = "", _theirGold = "";
    bool _typesGold;
    Vector2 _bagScroll;

    /// <summary>The partner's item whose tooltip stays open; -1 for none.</summary>
    int _pinned = -1;

    public string Name => Loc.T("giao dịch");
    public bool Visible { get; private set; }

    public Rect Bounds => UiFrame.Centred(Width, Height);

    bool Locked => Has(TradeFlags.MyLocked);
    bool Confirmed => Has(TradeFlags.MyConfirmed);

    bool Has(TradeFlags flag) => (_state.Flags & flag) != 0;

    /// <summary>The player's offer as it will be once the server has answered.</summary>
    Offer Current => _changed ?? _sent ?? Known();

    Offer Known()
    {
        var quantities = new Dictionary<byte, ushort>();
        foreach (var entry in _state.Mine) quantities[entry.BagSlot] = entry.Quantity;
        return new Offer([.. quantities.Keys], quantities, _state.MyGold);
    }

    /// <summary>The server's offer is that one, in whatever order.</summary>
    bool Holds(Offer offer) =>
        offer.Gold == _state.MyGold && offer.Slots.Length == _state.Mine.Length && Array.TrueForAll(offer.Slots, slot => Offers(slot));

    /// <summary>Called every frame.</summary>
    public void Bind(SlotView[]? bag, ItemDetailLookup? details = null)
    {
        bag ??= [];
        // The server tells where the offered items lie now.
        var moved = bag != _bag && (HasMoved(_changed, bag) || HasMoved(_sent, bag));
        (_bag, _details) = (bag, details);
        if (moved) _changed = null;
        if (moved || (_sent != null && !_answer.Waiting)) ShowKnown();
    }

    bool HasMoved(Offer? offer, SlotView[] bag) =>
        offer != null && Array.Exists(offer.Slots, slot => !PickedItem.From(_bag, slot).LiesIn(bag));

    public void Apply(TradeStatePacket state)
    {
        if (_left) return;
        var before = Known();
        _state = state;
        Visible = true;
        // The partner changes his offer, too: that is no answer to the own one. An answer may grant less than was offered.
        if (!Holds(before)) _unanswered--;
        if (Locked) _changed = null;
        if (Locked || _unanswered <= 0 || (_sent != null && Holds(_sent))) ShowKnown();
        else Tell();
    }

    /// <summary>An offer that the server refused is shown no longer. Invitations are refused with the same message.</summary>
    public void Rejected(TradeRejection reason)
    {
        if (_sent != null && reason is >= TradeRejection.TooManyItems and <= TradeRejection.Locked or TradeRejection.BagLocked) ShowKnown();
    }

    /// <summary>What was sent counts no longer, only what the server holds.</summary>
    void ShowKnown()
    {
        (_sent, _unanswered) = (null, 0);
        Tell();
    }

    public void ServerClosed()
    {
        (Visible, _left, _pinned) = (false, false, -1);
        (_changed, _sent, _unanswered, _state) = (null, null, 0, new TradeStatePacket());
        _goldText = _goldOffered = "";
        StopAsking();
        _action.Drop();
        _cancel.Take();
    }

    public bool TakeCancel() => _cancel.Take();
    public TradeAction TakeAction() => _action.Take(out var action) ? action : TradeAction.None;

    public bool TakeOffer(out byte[] slots, out ushort[] quantities, out long gold)
    {
        (slots, quantities, gold) = ([], [], 0);
        if (_changed is not { } offer) return false;
        (_changed, _sent) = (null, offer);
        _unanswered++;
        _answer.Ask(AnswerSeconds);
        (slots, gold) = (offer.Slots, offer.Gold);
        quantities = new ushort[slots.Length];
        for (var i = 0; i < slots.Length; i++) quantities[i] = offer.Quantities.GetValueOrDefault(slots[i]);
        return true;
    }

    /// <summary>Closing the window ends the trade.</summary>
    public void Close()
    {
        if (!Visible) return;
        (Visible, _left) = (false, true);
        _cancel.Ask();
    }

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    public void Draw()
    {
        if (!Visible) return;
        var box = Bounds;
        UiFrame.Paint(box, _title, 18);
        if (_askSlot >= 0 && (Locked || _askSlot >= _bag.Length || _bag[_askSlot] != _asked)) StopAsking();
        GuiShield.Draw(_askSlot >= 0, this, static panel => panel.DrawBody(panel.Bounds));
        if (_askSlot >= 0) Gui.Ask(this, static panel => panel.DrawQuestion(panel.Bounds));
        else if (_pinned >= 0 && !ItemInfoPopup.HoverOpens && GuiShield.EatOutside(box)) _pinned = -1;
    }

    void DrawBody(Rect box)
    {
        if (UiFrame.Close(box))
        {
            Close();
            return;
        }

        var mine = new Rect(box.X + Pad, box.Y + Top, Column, 20);
        var theirs = mine with { X = mine.Right + Pad };
        // Asked for first: what the pointer is on comes before what was clicked.
        if (_pinned >= 0 && _askSlot < 0) ShowTooltip(PlaceOf(theirs, _pinned), _state.Theirs[_pinned], true);
        DrawSide(mine, _mine, _state.Mine, false);
        DrawSide(theirs, _theirs, _state.Theirs, true);
        Gui.Label(mine, _myGold, PanelText.DimRight);
        DrawGold(mine with { Y = mine.Y + 198, Height = 24 });
        Gui.Label(theirs with { Y = theirs.Y + 201, Height = 22 }, _theirGold, PanelText.Dim);

        var wide = mine with { Y = mine.Y + 228, Width = Width - 2 * Pad };
        Gui.Label(wide, Locked ? Loc.T("Túi của bạn (đã khoá — mở khoá để sửa)") : Loc.T("Túi của bạn — bấm để bỏ vào / lấy ra"), PanelText.Dim);
        DrawBag(wide with { Y = wide.Y + 22, Height = BagHeight });
        DrawButtons(new Rect(wide.X, wide.Y + 22 + BagHeight + 8, 180, 30));
    }

    void DrawSide(Rect header, string title, TradeEntry[] entries, bool partner)
    {
        var (locked, confirmed) = partner ? (Has(TradeFlags.TheirLocked), Has(TradeFlags.TheirConfirmed)) : (Locked, Confirmed);
        PanelText.Line(header, title, confirmed ? UiInk.Good : locked ? UiInk.Gold : UiInk.Text);
        for (var i = 0; i < TradeRules.MaxItems; i++)
        {
            var cell = PlaceOf(header, i);
            if (i >= entries.Length)
            {
                ItemView.DrawEmpty(cell);
                continue;
            }

            if (ItemView.DrawCell(cell, ToSlot(entries[i])))
            {
                if (partner) _pinned = _pinned == i ? -1 : i;
                else if (!Locked) Toggle(entries[i].BagSlot);
            }

            if (Hovers(cell)) ShowTooltip(cell, entries[i], partner);
        }
    }

    static Rect PlaceOf(Rect header, int entry)
    {
        var (row, column) = Math.DivRem(entry, GridColumns);
        return new Rect(header.X + column * (OfferCell + 4), header.Y + 22 + row * (OfferCellHeight + 4), OfferCell, OfferCellHeight);
    }

    static void ShowTooltip(Rect cell, TradeEntry entry, bool partner) =>
        ItemInfoPopup.Show(cell, ToSlot(entry), DetailOf(entry, partner), partner);

    void DrawGold(Rect row)
    {
        var enabled = Gui.Enabled;
        Gui.Enabled = enabled && !Locked;
        Gui.Label(new Rect(row.X, row.Y + 3, 40, 22), Loc.T("Vàng"));
        _goldText = UiInput.Number(row with { X = row.X + 42, Width = 170 }, _goldText, 16);
        _typesGold = Gui.InLastField;
        if (UiButton.Field(row with { X = row.X + 216, Width = 56 }, Loc.T("Đặt")) && TradeText.ParseGold(_goldText) is >= 0 and var gold)
            (_changed, _goldOffered) = (Current with { Gold = gold }, _goldText);
        Gui.Enabled = enabled;
    }

    void DrawBag(Rect area)
    {
        var columns = Math.Max(1, (int)((area.Width - 20) / BagPitch));
        var rows = (_bag.Length + columns - 1) / columns;
        var offered = _changed?.Slots ?? _sent?.Slots;
        _bagScroll = TouchScroll.Begin(area, _bagScroll, new Rect(0, 0, area.Width - 20, rows * BagPitch));
        for (var i = 0; i < _bag.Length; i++)
        {
            var cell = new Rect(i % columns * BagPitch, i / columns * BagPitch, BagCell, BagCell);
            var slot = _bag[i];
            if (slot.IsEmpty)
            {
                ItemView.DrawEmpty(cell);
                continue;
            }

            var tradeable = TradeText.LooksTradeable(slot);
            var isOffered = offered != null ? Array.IndexOf(offered, (byte)i) >= 0 : Offers(i);
            if (ItemView.DrawCell(cell, slot, tradeable && !Locked, isOffered, alpha: tradeable ? 1 : UntradeableAlpha)) Toggle((byte)i);
            if (isOffered) WorldLabel.Outlined(new Rect(cell.X + 32, cell.Y + 1, 18, 18), "✔", _tick ??= PanelText.Make(14, Color.White, TextAnchor.MiddleCenter), Color.White);
            if (Hovers(cell)) ItemInfoPopup.Show(cell, slot, _details != null && _details(i, false, out var detail) ? detail : ItemInfoPopup.Seen(slot));
        }

        TouchScroll.End(true);
    }

    /// <summary>No tooltip lies over the question.</summary>
    bool Hovers(Rect cell) => _askSlot < 0 && ItemInfoPopup.HoverOpens && ItemInfoPopup.Hovering(cell);

    bool Offers(int slot)
    {
        foreach (var entry in _state.Mine)
            if (entry.BagSlot == slot) return true;
        return false;
    }

    void DrawButtons(Rect place)
    {
        if (UiButton.Draw(place, Locked ? Loc.T("Mở khoá") : Loc.T("Khoá"))) _action.Ask(Locked ? TradeAction.Unlock : TradeAction.Lock);
        if (UiButton.Draw(place.Moved(188, 0), Confirmed ? Loc.T("Đã đồng ý") : Loc.T("Đồng ý"), Locked && Has(TradeFlags.TheirLocked) && !Confirmed))
            _action.Ask(TradeAction.Confirm);
        if (UiButton.Draw(place.Moved(376, 0), Loc.T("Huỷ"))) Close();
    }

    /// <summary>Puts an item in or takes it back. Of a stack the player says how many.</summary>
    void Toggle(byte slot)
    {
        var offer = Current;
        if (!offer.Slots.Contains(slot) && slot < _bag.Length && _bag[slot] is { Kind: ItemKind.Goods, Quantity: > 1 })
        {
            if (offer.Slots.Length < TradeRules.MaxItems) AskHowMany(slot);
            return;
        }

        if (TradeText.Toggle(offer.Slots, slot) is { } slots) Change(offer, slots, slot, 0);
    }

    void Change(Offer offer, byte[] slots, byte slot, ushort quantity) =>
        _changed = offer with { Slots = slots, Quantities = new(offer.Quantities) { [slot] = quantity } };

    void Tell()
    {
        _title = Loc.T("Giao dịch với ") + _state.PartnerName;
        _mine = Loc.T("Bạn đưa") + Standing(TradeFlags.MyLocked, TradeFlags.MyConfirmed);
        _theirs = _state.PartnerName + Loc.T(" đưa") + Standing(TradeFlags.TheirLocked, TradeFlags.TheirConfirmed);
        _myGold = Loc.T("vàng ") + Money.Format(_state.MyGold);
        _theirGold = Loc.T("Vàng: ") + Money.Format(_state.TheirGold);
        // A sum that was typed but not set is no part of a locked offer.
        if (Locked || _goldText == _goldOffered) _goldText = _goldOffered = Money.Format(Current.Gold);
        if (_pinned >= _state.Theirs.Length) _pinned = -1;

        string Standing(TradeFlags locked, TradeFlags confirmed) =>
            Has(confirmed) ? Loc.T("  · ĐÃ ĐỒNG Ý") : Has(locked) ? Loc.T("  · ĐÃ KHOÁ") : "";
    }

    static SlotView ToSlot(TradeEntry entry) => new(entry.Kind, entry.ItemId, entry.Quantity, entry.Durability, 0);

    static ItemDetailPacket DetailOf(TradeEntry entry, bool partner) => new()
    {
        Inspect = partner,
        Found = true,
        Kind = entry.Kind,
        ItemId = entry.ItemId,
        Durability = entry.Durability,
        MaxDurability = entry.MaxDurability > 0 ? entry.MaxDurability : ItemStatsText.Durability(entry.Kind, entry.ItemId),
        Holes = entry.Holes,
        BloodyPveKills = entry.BloodyPveKills,
        BloodyPvpKills = entry.BloodyPvpKills,
        EnhancePermille = entry.EnhancePermille,
        ChippedPermille = entry.ChippedPermille,
        SuccessPermille = entry.SuccessPermille,
        BloodyPveLevel = entry.BloodyPveLevel,
        BloodyPvpLevel = entry.BloodyPvpLevel,
        BloodyMaxLevel = entry.BloodyMaxLevel,
        CombatPower = ItemInfoPopup.UnknownPower,
    };
}
