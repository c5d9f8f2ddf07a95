namespace Zor.Client;

/// <summary>The refine lines of the selected mount. Locked lines stay as they are when the others are drawn anew.</summary>
public sealed partial class MountPanel
{
    const float LinePitch = 26, LockWidth = 70;

    /// <summary>The locks being set.</summary>
    int _locks;

    /// <summary>The mount and its saved locks that the edited ones began from.</summary>
    (ushort Mount, int Saved) _locksOf;

    void DrawRefining(OwnedMount mount, float x, float y, float width)
    {
        var header = new Rect(x, y, width, 20);
        Gui.Label(header, Loc.T("Tẩy luyện"), _caption);
        Gui.Label(header, _lockLimit, _count);
        for (var i = 0; i < mount.Capacity; i++) DrawLine(mount, i, new Rect(x, y + 22 + LinePitch * i, width, 24));

        var button = new Rect(x, y + 22 + LinePitch * mount.Capacity + 6, (width - 8) / 2, Row);
        if (UiButton.Draw(button, _goldPrice)) Ask(MountAction.Refine, mount.Key, _locks);
        Gui.Label(button with { Y = button.Y + 32, Height = 18 }, _goldOdds, _note);
        button.X += button.Width + 8;
        if (UiButton.Draw(button, _gemPrice)) Ask(MountAction.Refine, mount.Key, _locks | MountIntentPacket.PayWithGems);
        Gui.Label(button with { Y = button.Y + 32, Height = 18 }, _gemOdds, _note);
    }

    void DrawLine(OwnedMount mount, int index, Rect row)
    {
        var text = new Rect(row.X + LockWidth, row.Y, row.Width - LockWidth, row.Height);
        if (index == mount.Opened)
        {
            var label = _unlock.Armed(mount.Key) ? Loc.T("Bấm lần nữa để mở") : _lines[index].Text;
            if (UiButton.Exact(text, label) && _unlock.Press(mount.Key)) Ask(MountAction.Unlock, mount.Key);
            return;
        }

        if (index < mount.Opened) DrawLock(mount, index, new Rect(row.X, row.Y + 1, 64, 24));
        PanelText.Label(text, _lines[index].Text, mount.Lines[index].IsEmpty ? _line! : _boldLine!, _lines[index].Color);
    }

    /// <summary>Empty lines can't be locked, and one open line at least stays free.</summary>
    void DrawLock(OwnedMount mount, int index, Rect place)
    {
        var (bit, enabled, count) = (1 << index, Gui.Enabled, MountRefine.LockCount(_locks));
        var locked = (_locks & bit) != 0;
        var canLock = count < MountRefine.MaxLocksFor(mount.Capacity) && count < mount.Opened - 1;
        Gui.Enabled = enabled && !mount.Lines[index].IsEmpty && (locked || canLock);
        if (Gui.Toggle(place, locked, Loc.T(" Khoá")) != locked)
        {
            _locks ^= bit;
            Ask(MountAction.SetLocks, mount.Key, _locks);
        }

        Gui.Enabled = enabled;
    }
}
