/*
 * Runs the menu of one bag slot: which actions it offers, what it asks before doing them, and how
 * it is drawn. TellMenu builds two parallel lists, one of labels and one of acts, from the item in
 * the chosen slot and from the open question. The drawing code shows the labels and hands the
 * number of the pressed button to Press, which looks up the act. Press then calls a callback,
 * changes the question and rebuilds the lists, or stores a split that waits for TakeSplitRequest.
 * Whatever the lists depend on must be followed by TellMenu, or labels and acts go stale.
 */
using System.Globalization;

namespace Zor.Client;

/// <summary>
/// What can be done with an item. On desktops the actions are the buttons of its tooltip; on touch screens they lie in a box over the
/// grid, with the tooltip beside it.
/// </summary>
public sealed partial class BagPanel
{
    /// <summary>
    /// The two acts with Ask in their name change nothing but the question. Split has two meanings:
    /// the first press opens its question, and a press while that question is open stores the
    /// request.
    /// </summary>
    enum Act { Equip, Show, Use, Split, AskDismantle, Dismantle, AskDrop, Drop, Close }

    /// <summary>What the menu asks about instead of doing it at once.</summary>
    enum Asking { Nothing, Drop, Dismantle, Split }

    const int MenuColumns = 2;
    const float MenuWidth = 332, MenuPad = 6, MenuTitle = 26, MenuRow = 29, MenuGap = 6, SplitRow = 48, MenuInputScale = 1.5f;
    static readonly Color DangerTint = new(0.95f, 0.45f, 0.4f);

    /// <summary>
    /// Filled in step with _acts: the same index gives the label and the act of a button, and that
    /// index is what Press receives.
    /// </summary>
    readonly List<string> _labels = [];
    readonly List<Act> _acts = [];
    /// <summary>
    /// Both are indexes with -1 for none: the bag slot that the menu is about, and the button to be
    /// drawn as dangerous.
    /// </summary>
    int _menuSlot = -1, _danger = -1;
    readonly FieldFocus _splitFocus = new("SplitInput");
    Asking _asking;
    int _splitCount;
    string _splitText = "", _splitRest = "", _menuTitle = "";
    /// <summary>
    /// Keeps the item along with the count, so that TakeSplitRequest can check it against the bag
    /// of that later moment.
    /// </summary>
    Request<(PickedItem Item, int Count)> _split;
    Action<int>? _press;
    Action<Rect>? _drawSplit;

    public bool MenuOpen => _menuSlot >= 0;

    public void OpenMenu(int slot)
    {
        // Closing first also drops a question that was open for another slot. An empty or invalid
        // slot then simply leaves the menu closed.
        CloseMenu();
        if (!Holds(slot)) return;
        _menuSlot = slot;
        TellMenu();
    }

    public void CloseMenu()
    {
        (_menuSlot, _asking) = (-1, Asking.Nothing);
    }

    /// <summary>
    /// The values are meant for use when this returns true, that is, when the picked item still
    /// lies in the bag as it is now.
    /// </summary>
    public bool TakeSplitRequest(out int slot, out int count)
    {
        _split.Take(out var split);
        (slot, count) = (split.Item.Slot, split.Count);
        return split.Item.LiesIn(_bag);
    }

    /// <summary>The menu stays while the same item lies in its slot, however many there are.</summary>
    void CheckMenu(SlotView[] now)
    {
        // Observe calls this before it replaces _bag, so the old and the new content of the slot
        // can be compared here. The length is checked first because the new bag may be shorter.
        if (!MenuOpen) return;
        if (_menuSlot >= now.Length || !now[_menuSlot].IsSame(_bag[_menuSlot])) CloseMenu();
    }

    /// <summary>Lists the actions anew.</summary>
    void TellMenu()
    {
        _labels.Clear();
        _acts.Clear();
        _danger = -1;
        if (!MenuOpen) return;
        var item = _bag[_menuSlot];
        _menuTitle = ItemView.ShortName(item);
        // A new bag may have left a single item in the stack. Without this step the clamp below
        // would get an upper limit of 0 under a lower one of 1 and throw.
        if (_asking == Asking.Split && !CanSplit(item)) _asking = Asking.Nothing;
        if (_asking == Asking.Split)
        {
            // One item has to stay behind: a stack of 10 allows 1 to 9. If 9 was chosen and the
            // stack has shrunk to 5, the count becomes 4.
            _splitCount = Math.Clamp(_splitCount, 1, item.Quantity - 1);
            _splitRest = "/ " + (item.Quantity - 1) + Loc.T(" món");
            Add(Act.Split, Loc.T("Tách ") + _splitCount);
            Add(Act.Close, Loc.T("Huỷ"));
            return;
        }

        if (item.IsEquipment)
        {
            Add(Act.Equip, Loc.T("Trang bị"));
            Add(Act.Show, Loc.T("Khoe"));
        }
        else if (Usable(item)) Add(Act.Use, Loc.T("Dùng"));

        if (CanSplit(item)) Add(Act.Split, Loc.T("Tách…"));
        // The pattern lets just a positive yield through, so both -1 and 0 hide the button.
        if (Dismantle != null && DismantleYield(_menuSlot) is > 0 and var yield)
        {
            if (_asking == Asking.Dismantle) AddDanger(Act.Dismantle, Loc.T("PHÂN GIẢI +") + yield);
            else Add(Act.AskDismantle, Loc.T("Phân giải…"));
        }

        if (_asking == Asking.Drop) AddDanger(Act.Drop, Loc.T("BỎ HẲN"));
        else Add(Act.AskDrop, Loc.T("Bỏ…"));
        Add(Act.Close, Loc.T("Đóng"));

        void Add(Act act, string label)
        {
            _acts.Add(act);
            _labels.Add(label);
        }

        void AddDanger(Act act, string label)
        {
            // Taken before the add, when the count equals the index that the new button is about
            // to get.
            _danger = _acts.Count;
            Add(act, label);
        }
    }

    void Press(int button)
    {
        // The cast turns a negative button number into a huge one, so a single comparison covers
        // both ends of the range.
        if (!Holds(_menuSlot) || (uint)button >= (uint)_acts.Count)
        {
            CloseMenu();
            return;
        }

        switch (_acts[button])
        {
            case Act.Equip: CloseAnd(Equip); break;
            case Act.Show: CloseAnd(ShowOff); break;
            case Act.Use: CloseAnd(Use); break;
            case Act.Drop: CloseAnd(Drop); break;
            case Act.AskDrop: Ask(Asking.Drop); break;
            case Act.AskDismantle: Ask(Asking.Dismantle); break;
            case Act.Dismantle:
                // Both are read before CloseMenu, which sets _menuSlot to -1. The yield is worked
                // out again here, and nothing is called if it is no longer positive.
                var (slot, yield) = (_menuSlot, DismantleYield(_menuSlot));
                CloseMenu();
                if (yield > 0) Dismantle?.Invoke(slot, yield);
                break;
            // This guarded case has to stand before the plain Split case. The item is picked
            // before the menu closes and the slot number is lost.
            case Act.Split when _asking == Asking.Split:
                _split.Ask((PickedItem.From(_bag, _menuSlot), _splitCount));
                CloseMenu();
                break;
            case Act.Split:
                // Half the stack, rounded down: 7 gives 3. The button exists for stacks of two or
                // more, so the start value is at least 1.
                _splitCount = _bag[_menuSlot].Quantity / 2;
                _splitText = _splitCount.ToString(CultureInfo.InvariantCulture);
                _splitFocus.WantAtKeyboard();
                Ask(Asking.Split);
                break;
            // Cancelling the split leads back to the list of actions; elsewhere the same act
            // closes the menu.
            case Act.Close when _asking == Asking.Split:
                Ask(Asking.Nothing);
                break;
            default: CloseMenu(); break;
        }
    }

    void CloseAnd(Action<int>? act)
    {
        // The slot is remembered because CloseMenu resets it. The callback runs last and so finds
        // the menu closed.
        var slot = _menuSlot;
        CloseMenu();
        act?.Invoke(slot);
    }

    void Ask(Asking what)
    {
        _asking = what;
        TellMenu();
    }

    /// <summary>How many fragments an item gives; -1 for one that can't be dismantled.</summary>
    int DismantleYield(int index)
    {
        if (!Holds(index) || !ItemCatalog.IsLoaded || !WeaponCatalog.IsLoaded) return -1;
        var (item, weapons, items) = (_bag[index], WeaponCatalog.Current, ItemCatalog.Current);
        if (!item.IsEquipment)
            return GoodsCatalog.IsLoaded ? LegendaryDismantle.ChestFragments(ItemStatsText.Goods(item.Id), GoodsCatalog.Current, weapons, items) : -1;
        if (LegendaryDismantle.Check(item.Kind, item.Id, weapons, items, out var level) != DismantleCheck.Ok) return -1;
        // Without a found detail the enhancement counts as 0. ApplyDetail calls TellMenu when the
        // detail comes in, so the number on the button can still change.
        return LegendaryDismantle.FragmentsFor(level, Details[index] is { Found: true, EnhancePermille: var enhanced } ? enhanced : 0);
    }

    /// <summary>Empty on desktops and while the menu is closed.</summary>
    Rect TouchMenuRect
    {
        get
        {
            if (!MenuOpen || !TouchInput.Wanted) return default;
            // Rounds up: 5 actions in 2 columns make 3 rows, and the box is then 26 + 3 * 35 = 131
            // high.
            var rows = (_acts.Count + MenuColumns - 1) / MenuColumns;
            var height = MenuTitle + rows * (MenuRow + MenuGap) + (_asking == Asking.Split ? SplitRow + MenuGap : 0);
            // The box starts at the middle of the slot and is pushed up until its bottom keeps the
            // margin. The maximum comes last, so the header stays uncovered even if the box is too
            // high.
            var y = Math.Min(SlotRect(_menuSlot).Center.Y, _height - height - MenuPad);
            return new Rect(MenuPad, Math.Max(HeaderHeight, y), MenuWidth, height);
        }
    }

    void DrawMenu()
    {
        if (!MenuOpen) return;
        var (item, detail) = (_bag[_menuSlot], Details[_menuSlot]);
        if (TouchInput.Wanted)
        {
            var menu = TouchMenuRect;
            DrawTouchMenu(menu);
            // A press inside DrawTouchMenu may have closed the menu, hence the second look at
            // MenuOpen.
            if (MenuOpen && DragSlot < 0) ItemInfoPopup.Show(menu, item, detail, compare: true, beside: true);
        }
        else if (DragSlot < 0)
        {
            ItemInfoPopup.ShowPinned(
                SlotRect(_menuSlot), _menuSlot, item, detail, _labels, _press ??= Press, _danger,
                extra: _asking == Asking.Split ? _drawSplit ??= DrawSplit : null, compare: true);
        }
    }

    void DrawTouchMenu(Rect menu)
    {
        Gui.Box(menu, _menuTitle, UiSkin.Get().Box);
        var (x, y, width) = (menu.X + MenuPad, menu.Y + MenuTitle, menu.Width - 2 * MenuPad);
        if (_asking == Asking.Split)
        {
            DrawSplitScaled(new Rect(x, y, width, SplitRow));
            y += SplitRow + MenuGap;
        }

        // Read after the split row, which may have rebuilt the lists. A submit counts as a press
        // of button 0, which is the split itself while its question is open.
        var (half, count, pressed) = ((width - MenuGap) / MenuColumns, _acts.Count, UiInput.TakeSubmit() ? 0 : -1);
        for (var i = 0; i < count; i++)
        {
            var (row, column) = Math.DivRem(i, MenuColumns);
            // The last button of an odd number has no neighbour and takes the full width, such as
            // index 4 of 5.
            var alone = column == 0 && i == count - 1;
            var tint = Gui.Color;
            if (i == _danger) Gui.Color = DangerTint;
            if (UiButton.Large(new Rect(x + column * (half + MenuGap), y + row * (MenuRow + MenuGap), alone ? width : half, MenuRow), _labels[i])) pressed = i;
            Gui.Color = tint;
        }

        // Done after the loop because Press may rebuild the very lists that the loop reads.
        if (pressed >= 0) Press(pressed);
    }

    void DrawSplitScaled(Rect row)
    {
        var skin = Gui.Skin;
        Gui.Skin = UiSkin.Get();
        UiInput.Begin(MenuInputScale);
        DrawSplit(row);
        UiInput.End();
        Gui.Skin = skin;
    }

    /// <summary>How many of a stack to take off.</summary>
    void DrawSplit(Rect row)
    {
        if (!Holds(_menuSlot) || !CanSplit(_bag[_menuSlot])) return;
        // A row of 320 gives 86 to the caption and 115 to the rest, which leaves 111 for the field
        // after a gap of 8.
        float caption = MathF.Round(0.27f * row.Width), rest = MathF.Round(0.36f * row.Width);
        UiInput.Label(row with { Width = caption }, Loc.T("Tách ra"));
        _splitText = UiInput.Digits(row with { X = row.X + caption, Width = row.Width - caption - rest - 8 }, _splitText, 4, _splitFocus);
        UiInput.Label(row with { X = row.Right - rest, Width = rest }, _splitRest);
        var count = UiInput.ClampNumber(ref _splitText, 1, _bag[_menuSlot].Quantity - 1);
        // The label of the split button contains the count, so the lists are rebuilt when it
        // changes and not on every draw.
        if (count == _splitCount) return;
        _splitCount = count;
        TellMenu();
    }
}
