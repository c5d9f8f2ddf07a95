namespace Zor.Client;

/// <summary>
/// The character's window: the worn equipment on the left, on the right the bag or the table of numbers. Items are moved between both
/// by double click and by dragging; dropped outside, they are thrown away after a question.
/// </summary>
public sealed partial class CharacterSheet : IPanel, IDisposable
{
    const int WindowId = 9101;

    readonly UiWindow _window = new(WindowId, CharacterPanel.Width + BagPanel.Width, CharacterPanel.NaturalHeight);
    readonly CharacterPanel _character = new();
    readonly BagPanel _bag = new();
    readonly CharacterDetailPanel _numbers = new();
    readonly Action<int> _drawBody;
    readonly Action<CharacterSheet> _drawPanels = static sheet => sheet.DrawPanels();

    SlotView[] _wornSlots = [], _bagSlots = [];
    CharacterIdentity _who;
    CharacterStatsPacket? _stats;
    string _guildName = "";
    readonly Wording<(string Name, string Guild)> _title = new(told => told.Guild.Length > 0 ? told.Name + "  <" + told.Guild + ">" : told.Name);
    bool _showNumbers, _closeWanted;
    Request<(PickedItem From, int To)> _swap;
    Action<string>? _notice;

    public CharacterSheet() => _drawBody = _ => DrawBody();

    public string Name => Loc.T("nhân vật");
    public UiWindow Window => _window;

    public bool Visible
    {
        get => _window.Visible;
        set
        {
            if (value == Visible) return;
            _window.Visible = value;
            if (value)
            {
                _character.Opened();
                _bag.Opened();
                return;
            }

            CloseMenus();
            EndDrag();
            (_showNumbers, _thrown) = (false, default);
        }
    }

    /// <summary>The window's place on the screen, its magnification, and the room kept free for a window beside it.</summary>
    public Rect WindowRect { get => _window.Rect; set => _window.PlaceAt(value.X, value.Y); }
    public float WindowScale => _window.Scale;
    public float CompanionWidth { get => _window.CompanionWidth; set => _window.CompanionWidth = value; }

    public Action<int>? UseItem { set => _bag.Use = value; }

    /// <inheritdoc cref="BagPanel.Dismantle"/>
    public Action<int, int>? Dismantle { set => _bag.Dismantle = value; }

    /// <inheritdoc cref="BagPanel.AutoSellMark"/>
    public Func<SlotView, bool>? AutoSellMark { set => _bag.AutoSellMark = value; }

    /// <inheritdoc cref="BagPanel.DepositMode"/>
    public bool BagDepositMode { get => _bag.DepositMode; set => _bag.DepositMode = value; }
    public string? BagLockLabel { set => _bag.LockLabel = value; }
    public int VipLevel { set => _bag.VipLevel = value; }

    public bool MenuOpen => Visible && (_bag.MenuOpen || _character.MenuOpen);

    /// <summary>Sets what the window asks the core to do; each takes a slot.</summary>
    public void Connect(
        Action<int> equip,
        Action<int> unequip,
        Action<int> drop,
        Action<byte, bool> requestDetail,
        Action<int> showOffBag,
        Action<int> showOffWorn,
        Action<string> notice)
    {
        (_bag.Equip, _bag.Drop, _bag.ShowOff, _bag.RequestDetail) = (equip, drop, showOffBag, requestDetail);
        (_character.Unequip, _character.ShowOff, _character.RequestDetail) = (unequip, showOffWorn, requestDetail);
        _notice = notice;
        ItemInfoPopup.Worn = FindWorn;
    }

    /// <summary>Takes the character as the server told it last; cheap while nothing has changed.</summary>
    public void Bind(SlotView[] worn, SlotView[] bag, CharacterIdentity who, string guildName)
    {
        if (worn != _wornSlots) ItemInfoPopup.Refresh();
        (_wornSlots, _bagSlots) = (worn, bag);
        _character.Observe(worn, who);
        _bag.Observe(bag);
        (_who, _guildName) = (who, guildName);
    }

    /// <summary>Once a frame.</summary>
    public void Tick()
    {
        if (_closeWanted) Close();
        _closeWanted = false;
        if (!_character.TakeDetailRequest()) return;
        _showNumbers = !_showNumbers;
        CloseMenus();
    }

    public void ApplyStats(CharacterStatsPacket stats)
    {
        _stats = stats;
        _character.ApplyStats(stats);
    }

    public void ApplyDetail(ItemDetailPacket detail)
    {
        _character.ApplyDetail(detail);
        _bag.ApplyDetail(detail);
        if (detail.Equipped) ItemInfoPopup.Refresh();
    }

    /// <summary>For windows that show the bag while the sheet is closed.</summary>
    public void AskForBagDetails() => _bag.Details.Ask(_bagSlots, _bag.RequestDetail);

    public bool TryGetDetail(int slot, bool equipped, out ItemDetailPacket detail) =>
        (equipped ? _character.Details : _bag.Details).TryGet(slot, out detail);

    public void ApplyGold(long gold) => _bag.ApplyGold(gold);
    public void ApplyGems(long gems) => _bag.ApplyGems(gems);

    /// <summary>Centres the window the first time it is shown.</summary>
    public void PlaceOnce() => _window.PlaceCentredOnce(CharacterPanel.NaturalHeight);

    public void CloseMenus()
    {
        _bag.CloseMenu();
        _character.CloseMenu();
    }

    /// <inheritdoc cref="CharacterPanel.TakeButton"/>
    public CharacterPanel.Button TakeButton()
    {
        var button = _character.TakeButton();
        // Their tooltip would lie over the window that opens now.
        if (button != CharacterPanel.Button.None) CloseMenus();
        return button;
    }

    public bool TakeBagBuyRequest() => _bag.TakeBuyRequest();
    public bool TakeBagSortRequest() => _bag.TakeSortRequest();
    public bool TakeBagLockRequest() => _bag.TakeLockRequest();

    /// <inheritdoc cref="BagPanel.TakeVipRequest"/>
    public int TakeBagVipRequest() => _bag.TakeVipRequest();

    /// <inheritdoc cref="BagPanel.TakeDeposit"/>
    public int TakeBagDeposit() => _bag.TakeDeposit();
    public bool TakeBagSplitRequest(out int slot, out int count) => _bag.TakeSplitRequest(out slot, out count);

    public bool TakeBagSwapRequest(out int from, out int to)
    {
        _swap.Take(out var swap);
        (from, to) = (swap.From.Slot, swap.To);
        return swap.From.LiesIn(_bagSlots);
    }

    public void RenderPortrait(EntityView? view) => _character.RenderPortrait(view, Visible);

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);
    public void Dispose() => _character.Dispose();

    public void Draw()
    {
        if (!Visible) return;
        _window.Draw(_title.For((_who.Name, _guildName)), _drawBody);
        DrawGhost();
    }

    void DrawBody()
    {
        GuiShield.Draw(Throwing, this, _drawPanels);
        DrawDropQuestion();
        _closeWanted |= _window.TakeClose();
        UiWindow.DragBar();
    }

    void DrawPanels()
    {
        HandleGestures();
        var hadMenu = _bag.MenuOpen;
        _character.Draw(LeftHalf);
        if (_showNumbers) _numbers.Draw(RightHalf, _stats, _who);
        else _bag.Draw(RightHalf);
        CharacterPanel.DrawSeam(_window.Height);
        if (!MenuOpen) return;
        // There is one tooltip, for the item that was chosen last.
        if (_bag.MenuOpen && _character.MenuOpen)
        {
            if (hadMenu) _bag.CloseMenu();
            else _character.CloseMenu();
        }

        // A click that nothing took is meant for nothing in this window.
        if (GuiShield.EatOutside(new Rect(0, 0, _window.Width, _window.Height))) CloseMenus();
    }

    Rect LeftHalf => new(0, 0, CharacterPanel.Width, _window.Height);
    Rect RightHalf => new(CharacterPanel.Width, 0, BagPanel.Width, _window.Height);

    /// <summary>What the player wears in the place that takes the candidate. </summary>
    bool FindWorn(SlotView candidate, out SlotView worn, out ItemDetailPacket? detail)
    {
        (worn, detail) = (default, null);
        for (var i = 0; i < _wornSlots.Length; i++)
        {
            if (!CharacterPanel.Accepts(i, candidate)) continue;
            worn = _wornSlots[i];
            if (worn.IsEmpty) return false;
            _character.Details.Ask(_wornSlots, _character.RequestDetail);
            detail = _character.Details[i];
            return true;
        }

        return false;
    }
}
