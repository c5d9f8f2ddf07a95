/*
 * Shows an NPC's greeting and its service rows, and keeps the clicked row until the owner collects
 * it. Open sets the NPC and the rows, Refresh swaps the rows while the window stays open, and Draw
 * lays everything out anew on each call. A click only files a request in _choice; TakeChoice hands
 * it over once and leaves the full row in Picked. The heights are computed from the same rows that
 * are drawn, so Bounds, the scroll area and the mouse test agree.
 */
namespace Zor.Client;

/// <summary>What opens when the player talks to an NPC: its greeting and a button for each of its services.</summary>
public sealed class NpcDialogPanel : IPanel
{
    /// <summary>
    /// Chrome is Top plus one Pad (44 + 14 = 58): the title strip above the greeting and the margin
    /// under the farewell button.
    /// </summary>
    const float Pad = 14, Top = 44, HelloGap = 12, Chrome = 58;

    readonly List<NpcDialogRow> _rows = [];
    Request<NpcDialogRow> _choice;
    Vector2 _rowsScroll;
    GuiStyle? _helloStyle, _dimStyle;

    public string Name => Loc.T("hội thoại NPC");
    public bool Visible { get; private set; }
    public NpcDefinition? Npc { get; private set; }
    public IReadOnlyList<NpcDialogRow> Rows => _rows;

    /// <summary>The row that <see cref="TakeChoice"/> gave last.</summary>
    public NpcDialogRow Picked { get; private set; }

    static bool Big => TouchMenu.Wanted;
    static float Width => Big ? Math.Min(HudLayout.Safe.Width - 24, 760) : 420;
    static float Row => Big ? 46 : 28;
    static float RowGap => Big ? 8 : 6;
    static float ReasonHeight => Big ? 32 : 22;
    static float FarewellHeight => Row;

    /// <summary>The rows change while the dialogue is open, but it stays where it is scrolled to.</summary>
    public void Refresh(IReadOnlyList<NpcDialogRow> rows)
    {
        // Rows that arrive while the window is closed are dropped; the next Open brings its own.
        if (!Visible) return;
        _rows.Clear();
        _rows.AddRange(rows);
    }

    /// <summary>
    /// A null NPC leaves the window closed. Visible has to be set before Refresh is called, since
    /// that ignores rows for a hidden window.
    /// </summary>
    public void Open(NpcDefinition? npc, IReadOnlyList<NpcDialogRow> rows)
    {
        (Npc, Visible, _rowsScroll) = (npc, npc != null, Vector2.Zero);
        // A click still waiting from the previous dialogue would otherwise be taken as a choice
        // made at this NPC.
        _choice.Drop();
        Refresh(rows);
    }

    /// <summary>
    /// Gives None when no click is waiting, and then Picked still holds the earlier row. Read
    /// Picked only after another result.
    /// </summary>
    public NpcFunction TakeChoice()
    {
        if (!_choice.Take(out var row)) return NpcFunction.None;
        Picked = row;
        return row.Function;
    }

    public void Close()
    {
        (Visible, Npc) = (false, null);
        _rows.Clear();
        _choice.Drop();
    }

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    float HelloHeight
    {
        get
        {
            // The mouse test can ask for the height before the first Draw, so the style is made
            // here too.
            EnsureStyles();
            return Npc == null ? 0 : _helloStyle.Height(Npc.Hello, Width - 2 * Pad);
        }
    }

    float RowsHeight
    {
        get
        {
            var height = 0f;
            foreach (var row in _rows) height += HeightOf(row);
            return height;
        }
    }

    /// <summary>As high as the rows, as far as the screen has room.</summary>
    float RowsViewHeight
    {
        get
        {
            var (safe, hello) = (HudLayout.Safe.Height, HelloHeight);
            // The floors of 69 and 84 keep some rows in view under a long greeting. On the small
            // layout with a safe height of 800 and a greeting of 40, the limit is 400 - 40 = 360;
            // five plain rows need 5 * 34 = 170 and so get just that.
            return Math.Min(RowsHeight, Big
                ? Math.Max(69, safe - 16 - (hello + Chrome + HelloGap + FarewellHeight))
                : Math.Max(84, safe * 0.5f - hello));
        }
    }

    Rect Bounds => UiFrame.Centred(Width, HelloHeight + RowsViewHeight + Chrome + HelloGap + FarewellHeight, 0.35f);

    static bool HasReason(in NpcDialogRow row) => !row.Enabled && row.Reason.Length > 0;

    /// <summary>
    /// On the small layout a plain row takes 28 + 6 = 34 and one with a reason 28 + 22 + 2 = 52.
    /// DrawRowButtons steps by the same value, so a change here moves both the drawing and the
    /// measuring.
    /// </summary>
    static float HeightOf(in NpcDialogRow row) => Row + (HasReason(row) ? ReasonHeight + 2 : RowGap);

    [MemberNotNull(nameof(_helloStyle), nameof(_dimStyle))]
    void EnsureStyles()
    {
        // The styles are made once and kept; only the font sizes are set on each call, because Big
        // can change while the client runs.
        if (_helloStyle == null)
        {
            _helloStyle = new GuiStyle(UiSkin.Paper().Label) { WordWrap = true };
            _helloStyle.SetTextColor(UiInk.Text);
        }

        if (_dimStyle == null)
        {
            _dimStyle = new GuiStyle(UiSkin.Paper().Label) { WordWrap = false, Clip = false };
            _dimStyle.SetTextColor(UiInk.Dim);
        }

        (_helloStyle.FontSize, _dimStyle.FontSize) = Big ? (21, 20) : (0, 13);
    }

    public void Draw()
    {
        if (!Visible || Npc == null) return;
        EnsureStyles();
        var box = Bounds;
        Gui.Claim(box);
        UiFrame.Paint(box, Npc.DisplayName, 18);
        if (UiFrame.Close(box))
        {
            // Close sets Npc to null, so the drawing below must not be reached.
            Close();
            return;
        }

        var hello = new Rect(box.X + Pad, box.Y + Top, box.Width - 2 * Pad, HelloHeight);
        Gui.Label(hello, Npc.Hello, _helloStyle);
        var view = hello with { Y = hello.Bottom + HelloGap, Height = RowsViewHeight };
        DrawRows(view);
        // This comes last because Close clears the NPC and the rows that the lines above still
        // read.
        if (UiButton.Large(view with { Y = view.Bottom, Height = FarewellHeight }, Loc.T("Tạm biệt"))) Close();
    }

    void DrawRows(Rect view)
    {
        var content = RowsHeight;
        // The half unit of slack keeps a rounding difference from turning on scrolling for rows
        // that fit.
        if (content > view.Height + 0.5f)
        {
            var width = view.Width - 16;
            _rowsScroll = TouchScroll.Begin(view, _rowsScroll, new Rect(0, 0, width, content));
            DrawRowButtons(width);
            TouchScroll.End(true);
            return;
        }

        // The group moves the origin to the view's corner, so DrawRowButtons can count from 0 here
        // as it does inside the scroll area.
        Gui.BeginGroup(view);
        DrawRowButtons(view.Width);
        Gui.EndGroup();
    }

    void DrawRowButtons(float width)
    {
        var y = 0f;
        foreach (var row in _rows)
        {
            // The click is only noted, not carried out, so _rows can't change while this loop
            // walks through it.
            if (UiButton.Large(new Rect(0, y, width, Row), row.Label, row.Enabled)) _choice.Ask(row);
            if (HasReason(row)) Gui.Label(new Rect(8, y + Row, width - 8, ReasonHeight), row.Reason, _dimStyle);
            y += HeightOf(row);
        }
    }
}
