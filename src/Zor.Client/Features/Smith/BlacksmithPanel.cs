namespace Zor.Client;

/// <summary>
/// The blacksmith's window: the player's items on the left, on the right what is done to the one that is placed there. All that
/// it says of costs, holes and stones comes from the server's last quote, which it asks for whenever the bag has changed.
/// </summary>
public sealed partial class BlacksmithPanel : IServicePanel
{
    public enum Mode { Enchant, Repair, ThanBinh }

    const float Width = 720, Height = 476, Pad = 16, ListWidth = 270, ColumnWidth = 402, ColumnHeight = 350, ButtonHeight = 30;
    const float PlaceWidth = 64, PlaceHeight = 51, InfoHeight = 84;

    static GuiStyle? _infoStyle, _signStyle;

    /// <summary>What the main button would do, and what is said about it.</summary>
    sealed record Plan(string Info, string Label, BlacksmithAction Action = BlacksmithAction.None, int Hole = 0, long Cost = 0);

    Mode _mode;
    SlotView[] _bag = [], _worn = [];
    long _gold = -1;
    readonly Wording<long> _purse = new(gold => Loc.T("Vàng: ") + Money.Format(gold));
    ItemDetailLookup? _details;
    bool _detailsWanted;
    Request<BlacksmithIntentPacket> _request;
    double _workedAt = double.NegativeInfinity;

    /// <summary>What the smith was asked to do. What the next work costs is known with the first quote after his answer.</summary>
    Awaited _work;
    bool _answered;

    /// <summary>The placed item; -1 for none.</summary>
    int _slot = -1;
    bool _slotWorn;

    /// <summary>Of the placed item; none until the server has answered.</summary>
    BlacksmithQuotePacket? _quote;

    /// <summary>These are told in every quote. -1 while the cost isn't known.</summary>
    BlacksmithStone[] _stones = [];
    long _repairAllCost = -1;

    /// <summary>Made anew when something that it tells of has changed.</summary>
    Plan? _plan;

    public string Name => Loc.T("thợ rèn");
    public bool Visible { get; private set; }
    public Keeper? Keeper { get; set; }
    public bool ShowTabs { get; set; }
    public int VipLevel { get; set; }

    /// <summary>Enter works here then, and the character doesn't walk by keys.</summary>
    public bool Enchanting => Visible && _mode == Mode.Enchant;

    public Rect Bounds => UiFrame.Centred(Width, Height);

    /// <summary>Nothing may change while a stone flies into the item.</summary>
    bool Busy => _fuse != null;

    public void Open(bool repair) => Open(repair ? Mode.Repair : Mode.Enchant);

    public void Open(Mode mode)
    {
        (_mode, Visible, _detailsWanted) = (mode, true, true);
        (_stones, _repairAllCost, _stone, _gold, _putActions) = ([], -1, 0, -1, null);
        _fuse = null;
        StopAuto();
        TakeOutItem();
        CloseMenus();
        (_focus, _focusPinned) = (-1, false);
        // Any slot will do to learn of the stones and what a full repair costs.
        Ask(BlacksmithAction.Quote, 0, false);
    }

    public void Close()
    {
        (Visible, Keeper, _fuse, _removing) = (false, null, null, -1);
        _request.Drop();
    }

    /// <summary>Called every frame while a service's window is open.</summary>
    public void Bind(SlotView[]? bag, SlotView[]? worn, long gold, ItemDetailLookup? details, Action<byte, bool>? requestDetail)
    {
        (bag, worn, _details) = (bag ?? [], worn ?? [], details);
        if (bag != _bag || worn != _worn || gold != _gold)
        {
            var (before, chosen, offered) = (Placed, ItemAt(_focus), ItemAt(_listMenu));
            var (had, has) = (_bag.Concat(_worn), bag.Concat(worn));
            (_bag, _worn, _gold, _plan) = (bag, worn, gold, null);
            if (!ItemAt(_focus).IsSame(chosen)) (_focus, _focusPinned) = (-1, false);
            if (!ItemAt(_listMenu).IsSame(offered)) _listMenu = -1;
            // What was asked for one item must not happen to another; only the smith's own work makes another of it.
            if (_slot >= 0 && !(Placed.IsEquipment && (Placed.IsSame(before) || IsWork(before, Placed, had, has))))
            {
                _fuse = null;
                StopAuto();
                TakeOutItem();
                AskQuote();
            }
        }

        if (!_detailsWanted || requestDetail == null) return;
        _detailsWanted = false;
        for (var i = 0; i < worn.Length; i++)
            if (worn[i].IsEquipment) requestDetail((byte)i, true);
        for (var i = 0; i < bag.Length; i++)
            if (bag[i].IsEquipment) requestDetail((byte)i, false);
    }

    /// <summary>
    /// Whether the smith has made this of the placed item: the same with other gems, or the better piece. The bag tells so by itself,
    /// since his answer may come before it or after it. A copy that slid into the slot lay among the player's things before.
    /// </summary>
    bool IsWork(SlotView before, SlotView after, IEnumerable<SlotView> had, IEnumerable<SlotView> has) =>
        (after.IsSame(before with { Gems = after.Gems }) || after.IsSame(_forged))
        && has.Count(before.IsSame) == had.Count(before.IsSame) - 1 && has.Count(after.IsSame) == had.Count(after.IsSame) + 1;

    public void InventoryChanged()
    {
        if (!Visible) return;
        _detailsWanted = true;
        if (!_request.Waiting) AskQuote();
    }

    public void Apply(BlacksmithQuotePacket quote)
    {
        if (!Visible) return;
        if (_answered) _work.Answered();
        (_repairAllCost, _stones, _plan) = (quote.RepairAllWornCost, quote.Stones ?? [], null);
        if (StoneOf(_stone) == null) _stone = 0;
        if (!quote.Found || _slot < 0 || (quote.Slot, quote.Equipped) != (_slot, _slotWorn)) return;
        // The question stays while its gem does.
        if (_removing >= 0 && quote.Holes.ElementAtOrDefault(_removing).Level != GemLevel.Success) _removing = -1;
        _quote = quote;
        if (_hole >= quote.Holes.Length) _hole = -1;
        if (_auto != null) ContinueAuto(quote);
    }

    public void Answer(BlacksmithRejection refusal)
    {
        _answered = true;
        if (refusal != BlacksmithRejection.None) _work.Answered();
    }

    public bool TakeRequest(out BlacksmithIntentPacket request) => _request.Take(out request);

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    public void Draw()
    {
        if (!Visible) return;
        TickFuse();
        var box = Bounds;
        UiFrame.Paint(box, TitleOf(_mode), 18);
        GuiShield.Draw(_removing >= 0, this, static panel => panel.DrawBody(panel.Bounds));
        if (_removing >= 0) DrawRemoval(box);
        else if (_focusPinned && !ItemInfoPopup.HoverOpens && GuiShield.EatOutside(box)) _focusPinned = false;
    }

    void DrawBody(Rect box)
    {
        if (UiFrame.Close(box))
        {
            Close();
            return;
        }

        Gui.Label(new Rect(box.X + Pad, box.Y + 44, 300, 20), _purse.For(_gold), PanelText.Dim);
        if (ShowTabs) DrawTabs(new Rect(box.Right - 316, box.Y + 42, 96, 24));
        var list = new Rect(box.X + Pad, box.Y + 70, ListWidth, ColumnHeight);
        DrawItems(list);
        var column = list with { X = list.Right + Pad, Width = ColumnWidth };
        var buttons = column with { Y = column.Bottom + 10, Height = ButtonHeight };
        switch (_mode)
        {
            case Mode.Enchant:
                DrawHoles(column);
                DrawHoleButtons(buttons);
                break;
            case Mode.Repair:
                DrawRepair(column);
                DrawRepairButtons(buttons);
                break;
            default:
                DrawForge(column);
                DrawForgeButton(buttons);
                break;
        }
    }

    void DrawTabs(Rect tab)
    {
        for (var mode = Mode.Enchant; mode <= Mode.ThanBinh; mode++)
            if (UiFrame.Tab(tab.Moved(102 * (int)mode, 0), TitleOf(mode), mode == _mode)) Open(mode);
    }

    static string TitleOf(Mode mode) => mode switch
    {
        Mode.Repair => Loc.T("Sửa đồ"),
        Mode.ThanBinh => Loc.T("Thần Binh"),
        _ => Loc.T("Phụ Ma"),
    };

    void Ask(BlacksmithAction action, int slot, bool worn, int hole = 0, ushort stone = 0)
    {
        if (action != BlacksmithAction.Quote)
        {
            (_workedAt, _answered) = (Clock.Unscaled, false);
            _work.Ask();
        }

        _request.Ask(new() { Action = action, Slot = (byte)slot, Equipped = worn, Hole = (byte)hole, StoneId = stone });
    }

    void AskQuote() => Ask(BlacksmithAction.Quote, Math.Max(_slot, 0), _slotWorn);

    /// <summary>Does something to the placed item.</summary>
    void Work(BlacksmithAction action, int hole = 0, ushort stone = 0) => Ask(action, _slot, _slotWorn, hole, stone);

    /// <summary>Return pressed twice was meant for what the first press has done, not for what comes after it.</summary>
    bool Resting => Clock.Unscaled - _workedAt <= ClickSeries.PauseSeconds;

    /// <summary>The button of the plan; it is dead while the player can't pay.</summary>
    bool DrawAction(Rect rect, Plan plan) => UiButton.Draw(rect, plan.Label, CanDo(plan));

    bool CanDo(Plan plan) => plan.Action != BlacksmithAction.None && _gold >= plan.Cost && !Busy && !_work.Waiting && !_request.Waiting;

    /// <returns>Where the text ends.</returns>
    float DrawInfo(float x, float y, float width, string info)
    {
        _infoStyle ??= new GuiStyle(UiSkin.Paper().Label) { FontSize = 13, WordWrap = true, Alignment = TextAnchor.UpperCenter };
        var height = Math.Max(_infoStyle.Height(info, width), InfoHeight);
        Gui.Label(new Rect(x, y, width, height), info, _infoStyle);
        return y + height;
    }

    /// <summary>The "+" or arrow between two cells.</summary>
    static void DrawSign(Rect left, Rect right, string sign) =>
        Gui.Label(Rect.FromEdges(left.Right, left.Y, right.X, left.Bottom), sign, _signStyle ??= PanelText.Make(22, UiInk.Dim, TextAnchor.MiddleCenter));

    static string Lines(params string?[] lines) => string.Join('\n', lines.Where(line => !string.IsNullOrEmpty(line)));

    string CostLine(long cost) => Loc.T("Tốn: ") + Money.Format(cost) + Loc.T(" vàng") + (_gold < cost ? Loc.T(" — KHÔNG ĐỦ VÀNG") : "");

    static string BindsLine => Loc.T("Xong là món đồ bị khoá, không giao dịch được.");
}
