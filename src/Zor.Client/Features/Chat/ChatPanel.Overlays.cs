namespace Zor.Client;

/// <summary>What a click on a line opens: the menu of who said it, or the tooltip of the item that it shows.</summary>
public sealed partial class ChatPanel
{
    const int MenuRows = 5;

    ChatLog.Line _itemLine;
    Rect _itemAnchor;

    /// <summary>What can be done with who said something.</summary>
    public NameMenu Names { get; } = new();

    public bool MenuOpen => Names.Visible;
    public bool ItemPopupOpen { get; private set; }

    public void CloseMenu()
    {
        Names.Close();
        CloseItemPopup();
    }

    /// <summary>Of faces, and of those to whisper to.</summary>
    public void CloseLists() => _targetsOpen = _emotesOpen = false;

    public void CloseItemPopup() => ItemPopupOpen = false;

    /// <summary>A press beside the tooltip closes it, and does nothing else.</summary>
    public bool TakePress(Vector2 point)
    {
        if (!ItemPopupOpen || ClickSeries.GoesOn || ItemInfoPopup.LayerRect.Contains(point)) return false;
        CloseItemPopup();
        return true;
    }

    /// <summary>After the panels, and before the layer of the tooltips. While something is open here, a press on the window closes it, and else at most begins to write.</summary>
    public void DrawOverlays()
    {
        if (!Visible || !(MenuOpen || ItemPopupOpen)) return;
        var bounds = Bounds;
        Gui.Claim(bounds);
        if (MenuOpen) DrawNameMenu();
        if (ItemPopupOpen) ItemInfoPopup.Show(_itemAnchor, ItemSlot(_itemLine), _itemLine.Item, inspect: true);
        if (!GuiShield.EatOutside(bounds)) return;
        CloseMenu();
        _wantsInput |= HasLineAt(Gui.Current!.Mouse);
    }

    void OnRow(int index)
    {
        if (index < 0 || index >= Math.Min(_shown.Count, _rows.Count)) return;
        var line = _shown[index];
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
            Names.Toggle(line.Sender, new Rect(bounds.X + Pad, top, bounds.Width, Math.Max(0, bounds.Bottom - top)));
        }
    }

    void DrawNameMenu()
    {
        var name = Names.Target;
        Names.Begin();
        Names.Offer(NameChoice.Whisper);
        Names.Offer(NameChoice.PartyInvite);
        Names.Offer(NameChoice.Befriend, _social?.IsFriend(name) != true);
        Names.OfferBlock(_social, name);
        Names.Draw();
    }
}
