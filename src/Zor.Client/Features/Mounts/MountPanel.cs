/*
 * Runs the mount window from the data given by Bind to the requests fetched with TakeRequest. Bind
 * comes each frame and drops expired mounts; Draw then builds the entries, settles which one is
 * selected, sizes the window and draws it through DrawBody. The selected entry, _entry, steers the
 * preview, the refine lines and the buttons. Clicks change the selection or leave a request
 * through Ask, and the effect shows once Bind brings new data.
 */
namespace Zor.Client;

/// <summary>
/// The window of the mounts: the player on the selected one, every mount that the game has, and the refining of those that the
/// player owns. It sends nothing.
/// </summary>
public sealed partial class MountPanel : IPanel
{
    /// <param name="Mount">Its key; to forge one, its image.</param>
    /// <param name="Option">The mask of the locked lines, and whether to pay with gems.</param>
    public readonly record struct Asked(MountAction Action, ushort Mount, ushort Option);

    /// <summary>A mount of the grid. What isn't owned has its image as its key.</summary>
    /// <param name="Copy">0 for the only one of its kind.</param>
    /// <param name="Number">Stands in the cell of a mount that no card gives.</param>
    sealed record Entry(ushort Key, ushort Image, OwnedMount? Owned, int Copy, SlotView Card, string Number, string Caption, Color CaptionColor);

    /// <summary>What the player has, without what has run out.</summary>
    /// <param name="Active">The mount that is chosen; 0 for none, like the one that is ridden.</param>
    readonly record struct Holding(OwnedMount[] Owned, ushort Active, ushort Riding, int Fragments);

    const int WindowId = 9131, PerRow = 6;
    const float WindowWidth = 710, Width = 420, Pad = 10, Top = 26, PreviewHeight = 190, SideWidth = 280;
    /// <summary>
    /// FixedHeight is everything but the grid: 248 above it, then a gap of 8, the button row of 30
    /// and 16 below. LeastHeight adds one row of 68 to that.
    /// </summary>
    const float Cell = 60, Pitch = 68, GridTop = 248, Row = 30, FixedHeight = 302, LeastHeight = 370, ScreenMargin = 65;
    const float PreviewScale = 2.1f, PreviewFeet = 30, SummaryWidth = 140, NotOwnedAlpha = 0.35f;

    readonly UiWindow _window = new(WindowId, WindowWidth, 380);
    /// <summary>
    /// Held in a field so that Draw doesn't make a new delegate each frame.
    /// </summary>
    readonly Action<int> _body;
    readonly CharacterPortrait _preview = new(remember: true);
    OwnedMount[] _mounts = [];
    Holding _held = new([], 0, 0, 0);
    Entry[] _shown = [];
    /// <summary>
    /// The key of the selected mount; ChooseEntry replaces it when the grid has no such entry.
    /// </summary>
    ushort _selected;
    AvatarLook? _look;
    Entry? _entry;
    Vector2 _scroll;
    Request<Asked> _request;
    SecondPress _forge, _unlock;

    public MountPanel() => _body = _ => DrawBody();

    public string Name => Loc.T("toạ kỵ");
    public UiWindow Window => _window;
    public bool Visible => _window.Visible;

    /// <summary>
    /// Opening clears the selection, so that ChooseEntry starts from the mount being ridden.
    /// Closing goes through Close, which also releases the preview.
    /// </summary>
    public void Toggle()
    {
        if (Visible)
        {
            Close();
            return;
        }

        (_window.Visible, _selected, _scroll) = (true, 0, default);
    }

    public void Close()
    {
        _window.Visible = false;
        _preview.Release();
    }

    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public bool TakeRequest(out Asked asked) => _request.Take(out asked);

    /// <summary>Called every frame; what has run out is left out at once.</summary>
    /// <param name="mounts">A new array whenever something changed.</param>
    public void Bind(OwnedMount[] mounts, ushort active, ushort riding, AvatarLook? look, int fragments)
    {
        // The picture shows the old look, so it is released and rendered anew by the next
        // DrawPreview.
        if (look != _look) _preview.Release();
        _look = look;
        var left = 0;
        foreach (var mount in mounts)
            if (!Expiry.Passed(mount.EndsAt)) left++;
        // Keeps the filtered array while neither the source array nor the number of unexpired
        // mounts has changed. Holding compares arrays by reference, so a fresh array each frame
        // would make equal holdings differ and the entries be listed again.
        var owned = mounts == _mounts && left == _held.Owned.Length ? _held.Owned : Array.FindAll(mounts, mount => !Expiry.Passed(mount.EndsAt));
        (_mounts, _held) = (mounts, new Holding(owned, active, riding, fragments));
    }

    public void Draw()
    {
        if (!Visible) return;
        EnsureStyles();
        // Must come before GridHeight, which counts the entries that this puts in _shown.
        ChooseEntry();
        var grid = GridHeight;
        // 14 entries make 3 rows, 204 + 302 = 506. On a screen 540 high the limit is 475, so the
        // grid gets 173 and scrolls.
        _window.Resize(WindowWidth, Math.Max(LeastHeight, Math.Min(grid + FixedHeight, UiScale.Height - ScreenMargin)));
        if (_window.DrawCentred(Loc.T("Toạ Kỵ"), _body)) Close();
    }

    /// <summary>
    /// Rounds up to whole rows: 6 entries need 1, 7 need 2. An empty grid still counts as one row.
    /// </summary>
    float GridHeight => Math.Max(1, (_shown.Length + PerRow - 1) / PerRow) * Pitch;

    void ChooseEntry()
    {
        _shown = _entries.For(_held);
        // Tries the selected mount, then the ridden, the active, the first owned and the first
        // shown; null if the grid is empty. Ridden and active must be owned, since an entry that
        // isn't owned can have the same key.
        _entry = Find(_selected) ?? Find(_held.Riding, owned: true) ?? Find(_held.Active, owned: true) ?? Find(_held.Owned.Length > 0 ? _held.Owned[0].Key : 0)
            ?? (_shown.Length > 0 ? _shown[0] : null);
        // Written back so that the highlighted cell and the next frame agree with the entry found.
        _selected = _entry?.Key ?? 0;
        // The locks must fit this mount before DrawBody draws its refine lines.
        if (_entry?.Owned is { } mount) TakeSavedLocks(mount);
    }

    Entry? Find(int key, bool owned = false)
    {
        foreach (var entry in _shown)
            if (entry.Key == key && (!owned || entry.Owned != null)) return entry;
        return null;
    }

    /// <summary>
    /// The option is cut to 16 bits, so the lock mask and the gem flag have to fit in them.
    /// </summary>
    void Ask(MountAction action, ushort mount, int option = 0) => _request.Ask(new Asked(action, mount, (ushort)option));

    void DrawBody()
    {
        DrawPreview(new Rect(Pad, Top, Width - 2 * Pad, PreviewHeight));
        if (_entry is { Owned: { } mount }) DrawRefining(mount, Width, Top, SideWidth);
        else if (_entry != null) Gui.Label(new Rect(Width, Top, SideWidth, PreviewHeight), Loc.T("Có con này mới tẩy luyện được."), PanelText.Hint);

        var counts = new Rect(Pad, 224, Width - 2 * Pad, 22);
        Gui.Label(counts, _ownedText.For((_held.Owned.Length, _shown.Length)));
        Gui.Label(counts, _fragmentText.For(_held.Fragments), _count);

        var (view, height) = (_window.Height - FixedHeight, GridHeight);
        // The half unit keeps rounding from turning on the scroll when the grid just fits.
        var scrolls = height - 0.5f > view;
        // The content starts at the same point as the view, so cells have the same coordinates
        // with and without scrolling.
        if (scrolls) _scroll = TouchScroll.Begin(new Rect(Pad, GridTop, Width - Pad, view), _scroll, new Rect(Pad, GridTop, Width - Pad, height));
        // Entry 8 stands in column 2 of row 1, at x 146 and y 316.
        for (var i = 0; i < _shown.Length; i++) DrawCell(_shown[i], new Rect(Pad + i % PerRow * Pitch, GridTop + i / PerRow * Pitch, Cell, Cell));
        if (scrolls) TouchScroll.End(claim: true);
        if (_entry != null) DrawActions(_entry, GridTop + (scrolls ? view : height) + 8);
        UiWindow.DragBar();
    }

    void DrawPreview(Rect box)
    {
        Gui.Box(box);
        if (_entry == null)
        {
            Gui.Label(box, Loc.T("Bạn chưa có toạ kỵ nào.\nMua thẻ ở Thần Y hoặc Tiệm Tạp Hóa rồi dùng thẻ trong túi."), PanelText.Hint);
            return;
        }

        // Renders during painting alone; until there is a texture, a loading text is shown.
        if (Gui.Painting) _preview.Render(_look, true, _entry.Image);
        if (_preview.Texture == null) Gui.Label(box, Loc.T("Đang tải hình…"), PanelText.Hint);
        else _preview.DrawAnchored(box, PreviewScale, PreviewFeet);
        var line = new Rect(box.X + 8, box.Y + 6, box.Width - 16, 22);
        Gui.Label(line, _name.For((_entry.Image, _entry.Copy)), PanelText.Title);
        // Beside the rider; the ninth and last line stands beside the time left.
        if (_entry.Owned is { } mount) Gui.Label(new Rect(line.X, line.Bottom, SummaryWidth, box.Bottom - line.Bottom), _summary.For((mount, mount.Key == _held.Active)), _bonus);
        Gui.Label(line with { Y = box.Bottom - 26 }, StatusOf(_entry), PanelText.Hint);
    }

    string StatusOf(Entry entry) => entry.Owned is { } mount
        ? _timeLeft.For((Expiry.Minutes(mount.EndsAt), mount.Key == _held.Riding))
        : _notOwned.For(FragmentCost(entry.Image));

    void DrawCell(Entry entry, Rect cell)
    {
        // A click changes _selected at once, but _entry follows in the next ChooseEntry, so the
        // rest of this frame still draws the former mount.
        if (ItemView.DrawCell(cell, entry.Card, selected: entry.Key == _selected, emptyLabel: entry.Number, alpha: entry.Owned != null ? 1 : NotOwnedAlpha)) _selected = entry.Key;
        if (entry.Caption.Length > 0) WorldLabel.Outlined(new Rect(cell.X, cell.Y + 42, Cell, 18), entry.Caption, _onCell!, entry.CaptionColor);
    }

    void DrawActions(Entry entry, float y)
    {
        const float width = 140, gap = 12;
        var forgeable = FragmentCost(entry.Image) > 0;
        var both = entry.Owned != null && forgeable;
        if (entry.Owned == null && !forgeable) return;
        // Centres one button or the pair: two take 292 of the 400 available and start at x 64, a
        // single one starts at 140.
        var button = new Rect(Pad + (Width - 2 * Pad - (both ? 2 * width + gap : width)) / 2, y, width, Row);
        if (entry.Owned != null)
        {
            // A mount that is active or ridden offers to be taken off; otherwise it offers to be
            // ridden.
            var used = entry.Key == _held.Active || entry.Key == _held.Riding;
            if (UiButton.Draw(button, used ? Loc.T("Tháo") : Loc.T("Lên"))) Ask(used ? MountAction.Unselect : MountAction.Ride, entry.Key);
            // Makes room for the forge button beside it.
            button.X += width + gap;
        }

        if (forgeable) DrawForge(entry, button);
    }

    void DrawForge(Entry entry, Rect button)
    {
        var cost = FragmentCost(entry.Image);
        var label = _forgeText.For((_held.Fragments, cost));
        // With too few fragments the button is plain and sends nothing. Otherwise Press runs on a
        // click and lets the request through on the confirming one, armed by the key of this
        // entry.
        if (_held.Fragments < cost) UiButton.Plain(button, label);
        else if (UiButton.Draw(button, _forge.Armed(entry.Key) ? Loc.T("Bấm lần nữa để ghép") : label) && _forge.Press(entry.Key))
            Ask(MountAction.Forge, entry.Image);
    }
}
