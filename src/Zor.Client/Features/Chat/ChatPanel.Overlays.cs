namespace Zor.Client;

/// <summary>What a click on a line opens: the menu of who said it, or the tooltip of the item that it shows.</summary>
public sealed partial class ChatPanel
{
    enum Choice { Inspect, Whisper, PartyInvite, Befriend, Unblock, Block }

    const int MenuRows = 5;

    readonly RowMenu _nameMenu = new();
    readonly List<string> _menuTexts = [];
    readonly List<Choice> _menuChoices = [];

    Request<string> _whisper, _inspect, _partyInvite, _befriend;
    Request<(string Name, bool Block)> _block;
    ChatLog.Line _itemLine;
    Rect _itemAnchor;

    /// <summary>The click that opened something must not press or close it, where both come in one slow frame.</summary>
    int _openedFrame = -1;

    public bool MenuOpen => _nameMenu.Visible;
    public bool ItemPopupOpen { get; private set; }

    public bool TakeWhisperRequest([NotNullWhen(true)] out string? name) => _whisper.Take(out name);
    public bool TakeInspect([NotNullWhen(true)] out string? name) => _inspect.Take(out name);
    public bool TakePartyInvite([NotNullWhen(true)] out string? name) => _partyInvite.Take(out name);
    public bool TakeBefriend([NotNullWhen(true)] out string? name) => _befriend.Take(out name);

    /// <param name="block">False lifts the block.</param>
    public bool TakeBlock(out string name, out bool block)
    {
        var taken = _block.Take(out var asked);
        (name, block) = (asked.Name ?? "", asked.Block);
        return taken;
    }

    public void CloseMenu()
    {
        _nameMenu.Close();
        CloseItemPopup();
    }

    public void CloseItemPopup() => ItemPopupOpen = false;

    /// <summary>A press beside the tooltip closes it, and does nothing else.</summary>
    public bool TakePress(Vector2 point)
    {
        if (!ItemPopupOpen || _openedFrame == Clock.Frame || ItemInfoPopup.LayerRect.Contains(point)) return false;
        CloseItemPopup();
        return true;
    }

    /// <summary>While something is open here, a press on the window only closes it.</summary>
    public bool OverlayOwns(Vector2 point) =>
        Visible && (MenuOpen || ItemPopupOpen)
        && (Bounds.Contains(point) || (MenuOpen && _nameMenu.Box.Contains(point)) || (ItemPopupOpen && ItemInfoPopup.LayerRect.Contains(point)));

    /// <summary>After the panels, and before the layer of the tooltips.</summary>
    public void DrawOverlays()
    {
        if (!Visible || !(MenuOpen || ItemPopupOpen) || _openedFrame == Clock.Frame) return;
        var bounds = Bounds;
        Gui.Claim(bounds);
        if (MenuOpen) DrawNameMenu();
        if (ItemPopupOpen) ItemInfoPopup.Show(_itemAnchor, ItemSlot(_itemLine), _itemLine.Item, inspect: true);
        if (GuiShield.EatOutside(bounds)) CloseMenu();
    }

    void OnRow(int index)
    {
        if (index < 0 || index >= Math.Min(_shown.Count, _rows.Count)) return;
        var line = _shown[index];
        _openedFrame = Clock.Frame;
        if (line.HasItem)
        {
            var anchor = _rows[index].ItemAnchor();
            ItemPopupOpen = !ItemPopupOpen || anchor != _itemAnchor;
            (_itemLine, _itemAnchor) = (line, anchor);
        }
        else if (line.Sender.Length > 0 && line.Channel != ChatChannel.System && !ChatLog.IsMine(line, _myName))
        {
            // The last rows stand too low for the whole menu.
            var (bounds, top) = (Bounds, Math.Min(_rows[index].Text.CanvasRect.Y, UiScale.Height - RowMenu.HeightOf(MenuRows)));
            _nameMenu.Toggle(line.Sender, new Rect(bounds.X + Pad, top, bounds.Width, Math.Max(0, bounds.Bottom - top)));
        }
    }

    void DrawNameMenu()
    {
        var name = _nameMenu.Target;
        _menuTexts.Clear();
        _menuChoices.Clear();
        Offer(Choice.Inspect, Loc.T("Xem thông tin"));
        Offer(Choice.Whisper, Loc.T("Nhắn riêng"));
        Offer(Choice.PartyInvite, Loc.T("Mời vào đội"));
        if (!IsFriend(name)) Offer(Choice.Befriend, Loc.T("Kết bạn"));
        if (_social?.IsBlocked(name) == true) Offer(Choice.Unblock, Loc.T("Bỏ chặn"));
        else Offer(Choice.Block, Loc.T("Chặn"));
        if (_nameMenu.Draw(_menuTexts) is >= 0 and var picked) Ask(_menuChoices[picked], name);

        void Offer(Choice choice, string text)
        {
            _menuChoices.Add(choice);
            _menuTexts.Add(text);
        }
    }

    void Ask(Choice choice, string name)
    {
        switch (choice)
        {
            case Choice.Inspect: _inspect.Ask(name); break;
            case Choice.Whisper: _whisper.Ask(name); break;
            case Choice.PartyInvite: _partyInvite.Ask(name); break;
            case Choice.Befriend: _befriend.Ask(name); break;
            default: _block.Ask((name, choice == Choice.Block)); break;
        }
    }

    void DropRequests()
    {
        _whisper.Drop();
        _inspect.Drop();
        _partyInvite.Drop();
        _befriend.Drop();
        _block.Drop();
    }

    bool IsFriend(string name)
    {
        if (_social == null) return false;
        foreach (var friend in _social.Friends)
            if (string.Equals(friend.Name, name, StringComparison.OrdinalIgnoreCase)) return true;
        return false;
    }
}
