namespace Zor.Client;

/// <summary>What can be done with a worn item: on desktops the buttons of its tooltip, on touch screens a box beside it.</summary>
public sealed partial class CharacterPanel
{
    const float MenuWidth = 150, MenuRow = 24, MenuTitle = 22, MenuPad = 6;

    static readonly string[] Actions = [Loc.N("Tháo"), Loc.N("Khoe"), Loc.N("Đóng")];

    PickedItem _menu;
    string _menuTitle = "";
    string[] _labels = [];
    Action<int>? _press;

    public bool MenuOpen => !_menu.Item.IsEmpty;

    public void CloseMenu() => _menu = default;

    void OpenMenu(int slot) => (_menu, _menuTitle, _labels) = (PickedItem.From(_worn, slot), ItemView.ShortName(_worn[slot]), Loc.Array(Actions));

    void Press(int button)
    {
        var slot = _menu.Slot;
        CloseMenu();
        if (button == 0) Unequip?.Invoke(slot);
        else if (button == 1) ShowOff?.Invoke(slot);
    }

    /// <summary>Its corner lies on the slot's middle as far as the panel has room. Empty on desktops and while the menu is closed.</summary>
    Rect TouchMenuRect
    {
        get
        {
            if (!MenuOpen || !TouchInput.Wanted) return default;
            var height = MenuTitle + Actions.Length * MenuRow + 4;
            var corner = Vector2.Min(SlotRect(_menu.Slot).Center, new Vector2(Width - MenuWidth, _height - height) - new Vector2(MenuPad));
            return new Rect(Vector2.Max(corner, new Vector2(MenuPad, HeaderTop)), new Vector2(MenuWidth, height));
        }
    }

    void DrawMenu()
    {
        if (!MenuOpen) return;
        var (slot, item) = (_menu.Slot, _worn[_menu.Slot]);
        if (TouchInput.Wanted)
        {
            var menu = TouchMenuRect;
            Gui.Box(menu, _menuTitle, UiSkin.Get().Box);
            for (var i = 0; i < _labels.Length; i++)
                if (Gui.Button(new Rect(menu.X + MenuPad, menu.Y + MenuTitle + i * MenuRow, MenuWidth - 2 * MenuPad, MenuRow - 2), _labels[i])) Press(i);
            if (DragSlot < 0) ItemInfoPopup.Show(menu, item, Details[slot], beside: true);
        }
        else if (DragSlot < 0) ItemInfoPopup.ShowPinned(SlotRect(slot), PinKeyBase + slot, item, Details[slot], _labels, _press ??= Press);
    }
}
