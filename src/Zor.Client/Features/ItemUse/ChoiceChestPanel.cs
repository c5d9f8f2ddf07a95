/*
 * Lets the player look through the options of a choice chest and confirm one. Open builds the list
 * from the chest's definition, and Draw has the window call DrawBody, which draws the options, the
 * items of the one chosen or pointed at, and the confirmation. Confirming only stores the choice;
 * the owner of the panel collects it with TakeChoice. _selected and _pinned tie the parts
 * together: the first decides which option is shown, the second which item's tooltip stays open.
 */
namespace Zor.Client;

/// <summary>The window in which one option of a chest is chosen: first looked at, then confirmed.</summary>
public sealed class ChoiceChestPanel : IPanel
{
    const int WindowId = 9123;
    /// <summary>
    /// MaxListHeight is four rows of 44, so a fifth option makes the list scroll.
    /// </summary>
    const float Width = 360, Pad = 12, Top = 28, Line = 22, Row = 44, IconSize = 40, MaxListHeight = 176, DetailHeight = 256, BarRoom = 18;

    /// <summary>
    /// Shared by all panels of this class and filled by EnsureStyles at the first drawing.
    /// </summary>
    static GuiStyle? _label, _picked, _item, _itemPicked, _help;

    /// <summary>An option as it is shown, with its place among the chest's choices.</summary>
    sealed record Option(int Choice, string Label, string Heading, SlotView Icon, (string Text, GoodsChoiceItem Item)[] Items);

    readonly UiWindow _window = new(WindowId, Width, 300);
    readonly List<Option> _options = [];
    readonly Action<int> _drawBody;
    /// <summary>
    /// Close leaves this alone, so a confirmed choice outlives the window until it is taken.
    /// </summary>
    Request<(int BagSlot, ushort GoodsId, int Choice)> _choice;
    GoodsDefinition? _chest;
    string _title = "";
    /// <summary>
    /// _selected is a place in the sorted _options, not the chest's own number for the choice; -1
    /// means none.
    /// </summary>
    int _bagSlot, _selected = -1;
    Vector2 _scroll;

    /// <summary>The item whose tooltip stays open.</summary>
    GoodsChoiceItem? _pinned;

    public ChoiceChestPanel() => _drawBody = _ => DrawBody();

    public string Name => "choice-chest";
    public UiWindow Window => _window;
    public bool Visible => _window.Visible;

    float ListHeight => Math.Min(_options.Count * Row, MaxListHeight);

    /// <param name="fits">Tells what the owner can hold or wear; the options with other things stand last.</param>
    public void Open(int bagSlot, GoodsDefinition chest, Func<SlotView, bool>? fits = null)
    {
        // A chest without a choice to make changes nothing, not even a window already open.
        if (chest.Use is not { Kind: GoodsUseKind.Choice } use) return;
        (_bagSlot, _chest, _selected, _pinned, _scroll) = (bagSlot, chest, -1, null, default);
        _title = chest.DisplayName + Loc.T(" — chọn một");
        _options.Clear();
        // Show takes each index before the sorting, so an option remembers its place in the chest.
        // The sort is stable and puts false before true: options that do not fit go last, and the
        // rest keep their order. Without fits, all keep it.
        _options.AddRange(use.Choices.Select(Show).OrderBy(option => fits?.Invoke(option.Icon) == false));
        // Four options need 176 + 28 + 8 + 256 + 12 = 480, unless the screen less 40 is smaller.
        _window.Resize(Width, Math.Min(ListHeight + Top + 8 + DetailHeight + Pad, UiScale.Height - 40));
        _window.PlaceCentredOnce(0);
        _window.Visible = true;
        _window.BringToFront();
    }

    static Option Show(GoodsChoice choice, int index)
    {
        // The first item stands for the whole option; without items, or with a key that gives no
        // view, the icon is the default slot.
        var icon = choice.Items.Count > 0 && ChoiceChestText.TryView(choice.Items[0].Key, out var first) ? first : default;
        var label = ChoiceChestText.Label(choice);
        return new(index, label, label + ":", icon, [.. choice.Items.Select(item => ("• " + ChoiceChestText.Line(item), item))]);
    }

    /// <summary>
    /// The out values mean something only when this returns true.
    /// </summary>
    public bool TakeChoice(out int bagSlot, out ushort goodsId, out int choice)
    {
        var taken = _choice.Take(out var chosen);
        (bagSlot, goodsId, choice) = chosen;
        return taken;
    }

    public void Close()
    {
        _window.Visible = false;
        (_selected, _pinned) = (-1, null);
    }

    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public void Draw()
    {
        if (Visible) _window.Draw(_title, _drawBody);
    }

    void DrawBody()
    {
        EnsureStyles();
        var width = _window.Width - 2 * Pad;
        var hovered = DrawOptions(new Rect(Pad, Top, width, ListHeight));
        // Read after DrawOptions, so a click on "Chọn" counts in this same pass. A chosen option
        // wins over the one under the pointer.
        var shown = _selected >= 0 ? _selected : hovered;
        var y = Top + ListHeight + 8;
        if (shown < 0) Gui.Label(new Rect(Pad, y, width, 2 * Line), Loc.T("Bấm \"Chọn\" để xem các món bên trong. Đồ nhận được là đồ khoá."), _help);
        else DrawItems(_options[shown], y, width);
        // An option of one item shows it at once.
        if (hovered >= 0 && _pinned == null && _options[hovered].Items is [var only])
            ShowItem(new Rect(Pad, Top + hovered * Row - _scroll.Y, width, Row), only.Item);
        if (_selected >= 0) DrawConfirmation(width);
        if (_window.TakeClose()) Close();
        UiWindow.DragBar();
    }

    /// <summary>Returns the option under the pointer, or -1.</summary>
    int DrawOptions(Rect area)
    {
        // The half unit of slack keeps a rounding difference from bringing up the scroll bar: 176
        // in 176 does not scroll, 220 does.
        var scrolls = _options.Count * Row > area.Height + 0.5f;
        var width = area.Width - (scrolls ? BarRoom : 0);
        var hovered = -1;
        _scroll = TouchScroll.Begin(area, _scroll, new Rect(0, 0, width, _options.Count * Row));
        for (var i = 0; i < _options.Count; i++)
        {
            // Rows are placed within the scrolled content and start at 0. DrawBody therefore adds
            // Top and takes off _scroll.Y to find a row in the window.
            var (option, row) = (_options[i], new Rect(0, i * Row, width, Row));
            if (Gui.Hovers(row)) hovered = i;
            var icon = new Rect(0, row.Y + 2, IconSize, IconSize);
            UiSkin.DrawSlot(icon);
            ItemView.DrawIcon(icon, ItemView.Icon(option.Icon), 4);
            // Starts at 48 and ends at width - 76, which leaves 6 before the button.
            Gui.Label(new Rect(IconSize + 8, row.Y, width - 124, Row), option.Label, i == _selected ? _picked : _label);
            if (UiButton.Draw(new Rect(width - 70, row.Y + 9, 70, 26), Loc.T("Chọn"))) Select(i);
        }

        TouchScroll.End(true);
        return hovered;
    }

    void Select(int option)
    {
        _selected = option;
        // A single item is pinned at once, so its tooltip stays after the pointer leaves. With
        // several, the pin of the option chosen before is cleared.
        _pinned = _options[option].Items is [var only] ? only.Item : null;
    }

    void DrawItems(Option option, float y, float width)
    {
        Gui.Label(new Rect(Pad, y, width, Line), option.Heading, _label);
        foreach (var (text, item) in option.Items)
        {
            y += Line;
            var row = new Rect(2 * Pad, y, width - Pad, Line);
            // A click pins the item, and a second click on it lets go.
            if (Gui.HitArea(row)) _pinned = _pinned == item ? null : item;
            Gui.Label(row, text, _pinned == item ? _itemPicked : _item);
            // Pointing at a row counts only while nothing is pinned, so a pinned tooltip does not
            // compete with another.
            if (_pinned == item || (_pinned == null && Gui.Hovers(row))) ShowItem(row, item);
        }
    }

    /// <summary>The tooltip stands beside the window.</summary>
    void ShowItem(Rect row, GoodsChoiceItem item)
    {
        // An item that cannot be shown as a slot gets no tooltip.
        if (!ChoiceChestText.TryView(item.Key, out var slot)) return;
        var detail = ItemInfoPopup.Pristine(slot);
        if (slot.IsEquipment) detail.Holes = item.Holes;
        // The row is widened to the whole window, so the tooltip is set beside the window and not
        // over the list.
        ItemInfoPopup.Show(row with { X = 0, Width = _window.Width }, slot, detail, compare: true, beside: true);
    }

    void DrawConfirmation(float width)
    {
        var bottom = _window.Height;
        Gui.Label(new Rect(Pad, bottom - 62, width, Line), Loc.T("Đã chọn là không đổi lại được."), _item);
        if (UiButton.Draw(new Rect(Pad, bottom - 40, 120, 28), Loc.T("Xác nhận")))
        {
            // Sends the chest's own number, since sorting may have moved the option: if option 0
            // does not fit and option 1 does, the top row sends 1. It must come before Close,
            // which sets _selected to -1.
            _choice.Ask((_bagSlot, _chest!.Id, _options[_selected].Choice));
            Close();
        }
        else if (UiButton.Draw(new Rect(Pad + width - 90, bottom - 40, 90, 28), Loc.T("Huỷ"))) (_selected, _pinned) = (-1, null);
    }

    static void EnsureStyles()
    {
        // _help is the last style to be assigned, so once it is set the others are too.
        if (_help != null) return;
        _label = Style(UiInk.Text);
        _picked = Style(UiInk.Gold);
        _item = Style(UiInk.Dim);
        _itemPicked = Style(UiInk.Gold);
        _help = Style(UiInk.Dim);
        (_help.WordWrap, _help.Alignment) = (true, TextAnchor.UpperLeft);

        static GuiStyle Style(Color color)
        {
            // Works on a copy, so the skin's own label style keeps its colour and alignment.
            var style = new GuiStyle(Gui.Skin.Label) { Alignment = TextAnchor.MiddleLeft };
            style.SetTextColor(color);
            return style;
        }
    }
}
