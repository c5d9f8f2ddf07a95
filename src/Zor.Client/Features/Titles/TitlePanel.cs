/*
 * Lists the player's titles beside the bonuses and buttons of the selected one. Bind brings the
 * server's titles each frame and drops expired ones; Draw then picks the entry to show, sizes the
 * window for it and draws the body. Ticked bonuses live in a draft that is kept apart from the
 * server's picks. A button only leaves a request for TakeRequest, and the display changes once
 * Bind brings the server's answer.
 */
namespace Zor.Client;

/// <summary>The window of the titles: those that the player owns, and which of its bonuses each one gives. It sends nothing.</summary>
public sealed class TitlePanel : IPanel
{
    /// <summary>
    /// Picks holds the whole draft for SetPicks and is empty for Select and Unselect.
    /// </summary>
    public readonly record struct Asked(TitleAction Action, ushort Title, byte[] Picks);

    /// <summary>A title as the list shows it.</summary>
    /// <param name="Picks">Each bonus once, and only those that the title offers.</param>
    sealed record Entry(OwnedTitle Title, GoodsTitleUse? Definition, byte[] Picks, string Name, Color Color, string Time);

    const int WindowId = 9137;
    const float WindowWidth = 510, ListWidth = 210, SideWidth = 270, Pad = 10, Top = 26;
    const float ListRow = 44, StatRow = 24, Row = 30, ArtHeight = 96, LeastHeight = 200, ScreenMargin = 65;

    readonly UiWindow _window = new(WindowId, WindowWidth, 360);
    readonly Action<int> _body;
    OwnedTitle[] _titles = [];
    Entry[] _shown = [];

    /// <summary>The bonuses being chosen for <see cref="_draftOf"/>, and those of the server that the choice began with.</summary>
    readonly List<byte> _draft = [];
    byte[] _saved = [];
    /// <summary>
    /// Title ids. A 0 in _draftOf or _selected means that nothing is chosen yet, which makes
    /// ChooseEntry fall back and the draft load afresh.
    /// </summary>
    ushort _draftOf, _active, _selected;
    Entry? _entry;
    Vector2 _listScroll, _statScroll;
    Request<Asked> _request;
    GuiStyle? _name, _time, _note;

    /// <summary>
    /// The builder doesn't read MinutesLeft. It is part of the key so that the entries, whose text
    /// holds the time left, are made again when a minute has gone by.
    /// </summary>
    readonly Wording<(OwnedTitle[] Titles, ushort Active, long MinutesLeft), Entry[]> _entries =
        new(told => [.. told.Titles.Select(title => Describe(title, title.Id == told.Active))]);
    readonly Wording<GoodsTitleUse, string[]> _stats = new(title => [.. title.Stats.Select(option => " " + TitleRules.Describe(option))]);
    readonly Wording<int> _pickText =
        new(picked => Loc.T("Chọn ") + TitleRules.PickCount + Loc.T(" chỉ số (đã chọn ") + picked + "/" + TitleRules.PickCount + ")");

    public TitlePanel() => _body = _ => DrawBody();

    public string Name => Loc.T("danh hiệu");
    public UiWindow Window => _window;
    public bool Visible => _window.Visible;

    /// <summary>
    /// Forgets selection and draft, so the window opens on the worn title with the server's picks,
    /// and unsaved ticks are lost.
    /// </summary>
    public void Toggle()
    {
        (_selected, _draftOf) = (0, 0);
        _window.Visible = !Visible;
    }

    public void Close() => _window.Visible = false;
    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public bool TakeRequest(out Asked asked) => _request.Take(out asked);

    /// <summary>Called every frame; what has run out is left out at once.</summary>
    public void Bind(OwnedTitle[] titles, ushort active)
    {
        // Compares before building anything, so an unchanged frame allocates no new array.
        var same = active == _active;
        var left = 0;
        foreach (var title in titles)
        {
            if (Expiry.Passed(title.EndsAt)) continue;
            // The length is tested before the index is used. Record equality compares the Picks
            // arrays by reference, so titles read from a new packet count as changed even with
            // equal contents.
            same &= left < _titles.Length && _titles[left] == title;
            left++;
        }

        // The count catches what the loop can't: when the last of three titles expires, the other
        // two still match, but 2 is not 3.
        if (same && left == _titles.Length) return;
        (_active, _titles) = (active, Array.FindAll(titles, title => !Expiry.Passed(title.EndsAt)));
    }

    public void Draw()
    {
        if (!Visible) return;
        EnsureStyles();
        // Comes before the measuring, because the height depends on the chosen entry.
        ChooseEntry();
        // The 44 is 24 for the name line and 20 for the note; then come two buttons, each with a
        // gap of 8 above it. Six bonuses give 144 + 120 = 264.
        var content = _entry?.Definition is { } title ? title.Stats.Count * StatRow + 44 + 8 + Row + 8 + Row : 120;
        // A picture takes its height plus 2 in place of the name's 24, hence the 22: a banner of
        // 96 adds 74. The longer of list and side decides.
        var wanted = Math.Max(Math.Max(1, _titles.Length) * ListRow, content + Math.Max(0, BannerHeight(_entry?.Definition) - 22)) + Top + 16;
        // The inner Max keeps the upper limit from falling below LeastHeight on a low screen,
        // where Math.Clamp would throw.
        _window.Resize(WindowWidth, Math.Clamp(wanted, LeastHeight, Math.Max(LeastHeight, UiScale.Height - ScreenMargin)));
        if (_window.DrawCentred(Loc.T("Danh Hiệu"), _body)) Close();
    }

    /// <summary>
    /// Fits the picture into 270 by 96 without distortion: aspect 3 gives 90, aspect 2 would give
    /// 135 and is held to 96. It is 0 without a picture, and the pattern also keeps the division
    /// from meeting a zero.
    /// </summary>
    static float BannerHeight(GoodsTitleUse? title) =>
        title != null && TitleArt.Aspect(title) is > 0 and var aspect ? Math.Min(ArtHeight, SideWidth / aspect) : 0;

    void ChooseEntry()
    {
        long minutes = 0;
        foreach (var title in _titles) minutes += Expiry.Minutes(title.EndsAt);
        _shown = _entries.For((_titles, _active, minutes));
        // When the selected title has expired or none is selected, the worn one takes its place,
        // then the first in the list. Null only when the list is empty.
        _entry = Find(_selected) ?? Find(_active) ?? (_shown.Length > 0 ? _shown[0] : null);
        _selected = _entry?.Title.Id ?? 0;
        TakeSavedPicks();
    }

    Entry? Find(ushort title)
    {
        foreach (var entry in _shown)
            if (entry.Title.Id == title) return entry;
        return null;
    }

    static Entry Describe(OwnedTitle title, bool worn)
    {
        var definition = title.Definition;
        // Without a definition the count is null and the comparison false, so such a title has no
        // picks.
        return new Entry(
            title, definition, [.. title.Picks.Distinct().Where(pick => pick < definition?.Stats.Count)],
            definition != null ? Loc.T(definition.Name) : "#" + title.Id,
            definition != null ? UiInk.OnPaper(TitleArt.ColorOf(definition)) : UiInk.Text,
            Expiry.Text(Expiry.Minutes(title.EndsAt)) + (worn ? Loc.T("  ·  đang đeo") : ""));
    }

    /// <summary>A draft holds until another title is selected or the server has other picks.</summary>
    void TakeSavedPicks()
    {
        // Compares the server's picks with those that the draft began with, not with the draft
        // itself; otherwise each tick would be undone in the next frame.
        if (_entry == null || (_draftOf == _selected && Alike(_saved, _entry.Picks))) return;
        (_draftOf, _saved) = (_selected, _entry.Picks);
        _draft.Clear();
        _draft.AddRange(_saved);
    }

    /// <summary>The order of picks says nothing.</summary>
    static bool Alike(IReadOnlyList<byte> left, IReadOnlyList<byte> right)
    {
        // Looking in one direction is enough only because neither side repeats a pick: Describe
        // removes duplicates and DrawStats adds only what is missing. With repeats, 1,1 would pass
        // as like 1,2.
        if (left.Count != right.Count) return false;
        for (var i = 0; i < left.Count; i++)
            if (!right.Contains(left[i])) return false;
        return true;
    }

    void DrawBody()
    {
        var list = new Rect(Pad, Top, ListWidth, _window.Height - Top - 12);
        Gui.Box(list);
        if (_entry == null) Gui.Label(list, Loc.T("Bạn chưa có danh hiệu nào.\nDanh hiệu nhận từ thưởng hạng sự kiện."), PanelText.Hint);
        else
        {
            DrawList(list);
            DrawSide(_entry, new Rect(Pad + ListWidth + 10, Top, SideWidth, list.Height));
        }

        UiWindow.DragBar();
    }

    void DrawList(Rect box)
    {
        var height = _shown.Length * ListRow;
        // Begin and End of the scroll area must both depend on this one answer. The rows are 10
        // narrower when it scrolls.
        var scrolls = height > box.Height + 0.5f;
        if (scrolls) _listScroll = TouchScroll.Begin(box, _listScroll, new Rect(box.X, box.Y, 200, height));
        var width = scrolls ? 192f : 202;
        for (var i = 0; i < _shown.Length; i++)
        {
            var (entry, row) = (_shown[i], new Rect(box.X + 4, box.Y + 2 + ListRow * i, width, 40));
            var chosen = entry == _entry;
            // Only the id changes here; entry and draft follow when ChooseEntry runs in the next
            // Draw.
            if (UiFrame.Row(row, chosen) && !chosen) _selected = entry.Title.Id;
            var line = new Rect(row.X + 6, row.Y + 2, width - 12, 20);
            PanelText.Label(line, entry.Name, _name!, entry.Color);
            PanelText.Label(line with { Y = row.Y + 20, Height = 18 }, entry.Time, _time!, UiInk.Text);
        }

        if (scrolls) TouchScroll.End(claim: true);
    }

    void DrawSide(Entry entry, Rect side)
    {
        if (entry.Definition is not { } title)
        {
            Gui.Label(side, Loc.T("Không đọc được danh hiệu này — tải lại dữ liệu game."), PanelText.Hint);
            return;
        }

        var y = side.Y + DrawBanner(title, entry.Name, side);
        Gui.Label(new Rect(side.X, y, side.Width, 20), _pickText.For(_draft.Count), _note);
        // The 76 kept free below holds both buttons with their gaps, so a long list scrolls
        // instead of pushing them out.
        y = DrawStats(_stats.For(title), new Rect(side.X, y + 20, side.Width, side.Bottom - y - 20 - 76)) + 8;
        var button = new Rect(side.X, y, side.Width, Row);
        // Saving doesn't touch _saved, so the button still offers to save until the server's new
        // picks arrive.
        var changed = !Alike(_draft, _saved);
        if (UiButton.Draw(button, changed ? Loc.T("Lưu chỉ số") : Loc.T("Đã lưu"), changed && _draft.Count == TitleRules.PickCount))
            _request.Ask(new Asked(TitleAction.SetPicks, _selected, [.. _draft]));

        var worn = _selected == _active;
        if (UiButton.Draw(button.Moved(0, 38), worn ? Loc.T("Tháo danh hiệu") : Loc.T("Đeo danh hiệu")))
            _request.Ask(new Asked(worn ? TitleAction.Unselect : TitleAction.Select, _selected, []));
    }

    /// <summary>The title's picture, or its name where it has none; gives the height used.</summary>
    float DrawBanner(GoodsTitleUse title, string name, Rect side)
    {
        // The heights given back here, 24 for a name and the picture's height plus 2, are the ones
        // that Draw counts on for the window's size.
        var height = BannerHeight(title);
        if (height <= 0)
        {
            Gui.Label(side with { Height = 22 }, name, PanelText.Title);
            return 24;
        }

        var width = height * TitleArt.Aspect(title);
        TitleArt.Draw(new Rect(side.Center.X - width / 2, side.Y, width, height), title, title.Id);
        return height + 2;
    }

    /// <summary>Gives the lower edge.</summary>
    float DrawStats(string[] stats, Rect view)
    {
        var height = stats.Length * StatRow;
        var scrolls = height > view.Height + 0.5f;
        if (scrolls) _statScroll = TouchScroll.Begin(view, _statScroll, view with { Width = view.Width - 12, Height = height });
        for (var i = 0; i < stats.Length; i++)
        {
            var picked = _draft.Contains((byte)i);
            var row = new Rect(view.X, view.Y + StatRow * i, view.Width - (scrolls ? 14 : 0), 22);
            // An unchanged answer means no click. A full draft disables just the rows that aren't
            // picked, so the player can always untick one to make room.
            if (Gui.Toggle(row, picked, stats[i], enabled: picked || _draft.Count < TitleRules.PickCount) == picked) continue;
            if (picked) _draft.Remove((byte)i);
            else _draft.Add((byte)i);
        }

        if (scrolls) TouchScroll.End(claim: true);
        // A scrolling list ends at its view, not at its content, which keeps the buttons in place.
        return view.Y + (scrolls ? view.Height : height);
    }

    void EnsureStyles()
    {
        if (_name != null) return;
        _name = PanelText.Make(14, Color.White, TextAnchor.MiddleLeft);
        _time = PanelText.Make(12, Color.White, TextAnchor.MiddleLeft);
        _note = PanelText.Make(12, UiInk.Dim, TextAnchor.MiddleLeft);
    }
}
