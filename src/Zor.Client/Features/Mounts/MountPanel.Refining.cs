namespace Zor.Client;

/// <summary>The refine lines of the selected mount. Locked lines stay as they are when the others are drawn anew.</summary>
public sealed partial class MountPanel
{
    const float LinePitch = 26, LockWidth = 70;

    /// <summary>The locks being set, and the mount that they belong to.</summary>
    int _locks;
    ushort _locksOf;

    /// <summary>The edited locks hold until another mount is selected: what the server tells meanwhile may be older than the last of them.</summary>
    void TakeSavedLocks(OwnedMount mount)
    {
        if (_locksOf != mount.Key) (_locks, _locksOf) = (mount.Locks, mount.Key);
        _locks &= (1 << mount.Opened) - 1;
    }

    void DrawRefining(OwnedMount mount, float x, float y, float width)
    {
        var header = new Rect(x, y, width, 20);
        Gui.Label(header, Loc.T("Tẩy luyện"), PanelText.Title);
        Gui.Label(header, _lockLimit.For(mount.Capacity), _count);
        for (var i = 0; i < mount.Capacity; i++) DrawLine(mount, i, new Rect(x, y + 22 + LinePitch * i, width, 24));

        var locks = MountRefine.LockCount(_locks);
        var button = new Rect(x, y + 22 + LinePitch * mount.Capacity + 6, (width - 8) / 2, Row);
        var size = UiButton.SharedSize(button.Width, _gemPrice.For(locks), UiButton.SharedSize(button.Width, _goldPrice.For(locks)));
        if (UiButton.Draw(button, _goldPrice.For(locks), UiButton.Kind.Gold, size)) Ask(MountAction.Refine, mount.Key, _locks);
        Gui.Label(button with { Y = button.Y + 32, Height = 18 }, _goldOdds.For(false), _note);
        button.X += button.Width + 8;
        if (UiButton.Draw(button, _gemPrice.For(locks), UiButton.Kind.Gold, size)) Ask(MountAction.Refine, mount.Key, _locks | MountIntentPacket.PayWithGems);
        Gui.Label(button with { Y = button.Y + 32, Height = 18 }, _gemOdds.For(true), _note);
    }

    void DrawLine(OwnedMount mount, int index, Rect row)
    {
        var (label, color) = _lines.For(index, (mount, index));
        var text = new Rect(row.X + LockWidth, row.Y, row.Width - LockWidth, row.Height);
        if (index == mount.Opened)
        {
            if (UiButton.Exact(text, _unlock.Armed(mount.Key) ? Loc.T("Bấm lần nữa để mở") : label) && _unlock.Press(mount.Key)) Ask(MountAction.Unlock, mount.Key);
            return;
        }

        if (index < mount.Opened) DrawLock(mount, index, new Rect(row.X, row.Y + 1, 64, 24));
        PanelText.Label(text, label, _line!, color);
    }

    /// <summary>Empty lines can't be locked, and one open line at least stays free.</summary>
    void DrawLock(OwnedMount mount, int index, Rect place)
    {
        var (bit, count) = (1 << index, MountRefine.LockCount(_locks));
        var locked = (_locks & bit) != 0;
        var canLock = count < MountRefine.MaxLocksFor(mount.Capacity) && count < mount.Opened - 1;
        if (Gui.Toggle(place, locked, Loc.T(" Khoá"), enabled: !mount.Lines[index].IsEmpty && (locked || canLock)) == locked) return;
        _locks ^= bit;
        Ask(MountAction.SetLocks, mount.Key, _locks);
    }
}
