/*
 * Draws three two-way switches and, below them, the embedded loot filter. A click flips the
 * property at once and raises a Request, which the owner collects through the matching Take
 * method. Open and Close also begin and end the embedding of the loot filter, so the window should
 * be shown and hidden through them. The layout has a fixed height and is scrolled when the window
 * can't be that tall.
 */
namespace Zor.Client;

/// <summary>The settings: graphics, weather, invitations to parties and, below them, the loot filter.</summary>
public sealed class SettingsPanel(LootFilterPanel loot) : IPanel
{
    /// <summary>One of two choices, and its label while it is the one in use.</summary>
    readonly record struct Option(string Label, string InUse)
    {
        /// <summary>
        /// The text is fixed when the option is made. Open makes all four again, so a changed
        /// language shows at the next opening.
        /// </summary>
        public static Option Of(string label) => new(label, label + Loc.T("  · đang dùng"));
    }

    const int WindowId = 9141;
    /// <summary>
    /// Height is that of the whole layout, not just the window's limit: DrawBody scrolls over
    /// Height - Top = 774.
    /// </summary>
    const float Width = 600, Height = 808, Pad = 14, Top = 34, LeastHeight = 200, ScreenMargin = 65, TouchScale = 1.4f;
    const float ButtonHeight = 30, SectionHeader = 24, NoteHeight = 44, SectionGap = 12, ChoiceGap = 8, SelectedEdgeWidth = 2, EdgeDistance = 3;

    static readonly Color SelectedEdge = new(1, 0.86f, 0.35f), SelectedTint = new(1, 0.82f, 0.4f);

    readonly UiWindow _window = new(WindowId, Width, Height);
    Action<int>? _body;
    Request _savingChanged, _weatherChanged, _autoPartyChanged;
    Option _plain, _full, _on, _off;
    Vector2 _scroll;
    GuiStyle? _note;

    public string Name => "settings";
    public UiWindow Window => _window;
    public bool Visible => _window.Visible;

    // The core keeps these and tells them every frame.
    public bool Saving { get; set; }
    public bool Weather { get; set; } = true;
    public bool AutoParty { get; set; }

    /// <summary>It scrolls. On touch screens it is so low that the window can still be magnified.</summary>
    public static float BodyHeight => Math.Min(Height, Math.Max(LeastHeight, UiScale.Height / (TouchInput.Wanted ? TouchScale : 1) - ScreenMargin));

    public void Open()
    {
        (_plain, _full) = (Option.Of(Loc.T("Tiết kiệm")), Option.Of(Loc.T("Đầy đủ (Full HD)")));
        (_on, _off) = (Option.Of(Loc.T("Bật")), Option.Of(Loc.T("Tắt")));
        _window.Visible = true;
        _window.Resize(Width, BodyHeight);
        _window.PlaceCentredOnce(0);
        _scroll = default;
        loot.BeginEmbedded();
    }

    public void Close()
    {
        _window.Visible = false;
        loot.EndEmbedded();
    }

    public void Toggle()
    {
        if (Visible) Close();
        else Open();
    }

    /// <summary>
    /// The value is filled in either way and is news only when this returns true. Take it before
    /// writing Saving again, or the player's choice is overwritten; the two methods below work
    /// alike.
    /// </summary>
    public bool TakeGraphicsChange(out bool saving)
    {
        saving = Saving;
        return _savingChanged.Take();
    }

    public bool TakeWeatherChange(out bool on)
    {
        on = Weather;
        return _weatherChanged.Take();
    }

    public bool TakeAutoPartyChange(out bool on)
    {
        on = AutoParty;
        return _autoPartyChanged.Take();
    }

    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public void Draw()
    {
        if (!Visible) return;
        // Done every frame because the screen can change while the window is open. On a screen 720
        // high the window is 720 - 65 = 655, or 720 / 1.4 - 65, about 449, with touch.
        _window.Resize(Width, BodyHeight);
        _window.ClampToScreen();
        _window.Draw(Loc.T("Cài đặt"), _body ??= _ => DrawBody());
        // Goes through Close rather than just hiding the window, so that the loot filter's
        // embedding ends too.
        if (_window.TakeClose()) Close();
    }

    void DrawBody()
    {
        // At full height nothing needs to scroll; the half unit allows for rounding. Sections then
        // start below the title at Top, but at 0 inside the scroll view, which itself begins at
        // Top.
        if (_window.Height >= Height - 0.5f) DrawSections(Top);
        else
        {
            var view = new Rect(0, Top, _window.Width, _window.Height - Top);
            _scroll = TouchScroll.Begin(view, _scroll, new Rect(0, 0, view.Width, Height - Top));
            DrawSections(0);
            TouchScroll.End(claim: true);
        }

        UiWindow.DragBar();
    }

    /// <summary>
    /// Each part moves y past itself. The note ends at 70, and the three switches with their
    /// headings bring the loot filter to 292 below the start. At full height that is 326 in the
    /// window, leaving 482 for it.
    /// </summary>
    void DrawSections(float y)
    {
        var width = _window.Width - 2 * Pad;
        UiRule.HeaderCell(Pad, y, width, Loc.T("Đồ hoạ"));
        y += SectionHeader;
        Gui.Label(new Rect(Pad, y, width, NoteHeight), Saving
            ? Loc.T("Tiết kiệm: thế giới vẽ nửa độ phân giải, ảnh nhân vật / quái nhẹ hơn, 30 khung khi chơi, 10 khung khi ở nền — hợp máy yếu, VPS, treo nhiều tài khoản.")
            : Loc.T("Đầy đủ: ảnh nét, đủ độ phân giải, theo tần số màn hình — cho máy mạnh, chơi mượt."), _note ??= MakeNote());
        y += NoteHeight + 2;
        if (Switched(ref y, _plain, _full, Saving))
        {
            // Flipped here so that the buttons and note follow the click without waiting for the
            // owner to tell the new value.
            Saving = !Saving;
            _savingChanged.Ask();
        }

        Section(ref y, Loc.T("Thời tiết (mưa, tuyết, hoa rơi…)"));
        if (Switched(ref y, _on, _off, Weather))
        {
            Weather = !Weather;
            _weatherChanged.Ask();
        }

        Section(ref y, Loc.T("Tự nhận lời mời tổ đội (khi chưa có đội)"));
        if (Switched(ref y, _on, _off, AutoParty))
        {
            AutoParty = !AutoParty;
            _autoPartyChanged.Ask();
        }

        Section(ref y, Loc.T("Nhặt đồ"));
        loot.DrawEmbedded(Pad, y, width);
    }

    void Section(ref float y, string title)
    {
        var width = _window.Width - 2 * Pad;
        UiRule.Horizontal(Pad, y, width);
        UiRule.HeaderCell(Pad, y + 8, width, title);
        y += 8 + SectionHeader;
    }

    /// <summary>Two buttons side by side; true when the one that isn't in use is clicked.</summary>
    bool Switched(ref float y, Option first, Option second, bool firstInUse)
    {
        // The two share the width evenly: (600 - 28 - 8) / 2 = 282 each.
        var place = new Rect(Pad, y, (_window.Width - 2 * Pad - ChoiceGap) / 2, ButtonHeight);
        // Both are drawn before either result is looked at, so a click on one doesn't leave the
        // other out of that pass.
        var clickedFirst = Choice(place, first, firstInUse);
        var clickedSecond = Choice(place.Moved(place.Width + ChoiceGap, 0), second, !firstInUse);
        y += ButtonHeight + SectionGap;
        // A click on the choice already in use is dropped, so callers can simply flip their value
        // on true.
        return firstInUse ? clickedSecond : clickedFirst;
    }

    static bool Choice(Rect rect, Option option, bool selected)
    {
        var tint = Gui.Color;
        if (selected)
        {
            DrawEdge(rect.Grown(EdgeDistance));
            // Multiplied into the tint already set, with its alpha kept, so the button fades along
            // with the window. It is restored after drawing.
            Gui.Color = (tint * SelectedTint).WithAlpha(tint.A);
        }

        var clicked = selected ? UiButton.Draw(rect, option.InUse) : UiButton.Plain(rect, option.Label);
        Gui.Color = tint;
        return clicked;
    }

    /// <summary>
    /// Four strips laid just inside the box. As Choice grows the box by 3 and the strips are 2
    /// thick, 1 unit stays free between frame and button.
    /// </summary>
    static void DrawEdge(Rect box)
    {
        Gui.Fill(box with { Height = SelectedEdgeWidth }, SelectedEdge);
        Gui.Fill(box with { Y = box.Bottom - SelectedEdgeWidth, Height = SelectedEdgeWidth }, SelectedEdge);
        Gui.Fill(box with { Width = SelectedEdgeWidth }, SelectedEdge);
        Gui.Fill(box with { X = box.Right - SelectedEdgeWidth, Width = SelectedEdgeWidth }, SelectedEdge);
    }

    /// <summary>
    /// Called once, on the first drawing, and kept in _note.
    /// </summary>
    static GuiStyle MakeNote()
    {
        var style = PanelText.Make(13, UiInk.Text);
        (style.FontStyle, style.WordWrap) = (FontStyle.Normal, true);
        return style;
    }
}
