/*
 * Shows the server list and turns clicks into requests; fetching the list and entering a server
 * are left to the owner. The owner sets Loading and Error, passes the result to SetServers, calls
 * Draw on each GUI pass and polls TakeChoice and TakeRefresh. Draw lays down the shielded body,
 * then an alert if there is a message, then the waiting overlay. Within the body, DrawGrid places
 * the cells and DrawServer answers their clicks: an open server is filed as the choice, a closed
 * one sets a notice for the next pass.
 */
namespace Zor.Client;

/// <summary>The game servers, as a grid on a parchment scroll.</summary>
public sealed class ServerSelectScreen
{
    const float Width = 480, Pad = 14, FooterHeight = 36, RodRoom = 10, HeaderRoom = 51, BottomGap = 12;
    const float CellHeight = 31, Gap = 7, BarRoom = 14, DotSize = 8, EmptyHeight = 30, TouchScale = 1.4f;
    const int Columns = 3, VisibleRows = 3, NameSize = 13;

    static readonly Color SmallOnDark = new(1, 0.95f, 0.82f), LinkOnDark = new(1, 0.9f, 0.68f);
    static readonly Color Online = new(0.35f, 0.95f, 0.4f), Offline = new(1, 0.25f, 0.2f), DotRim = new(0.1f, 0.05f, 0.02f, 0.9f);
    static readonly Color NameShadow = new(0.15f, 0.08f, 0.02f, 0.85f);

    readonly List<ServerSummaryDto> _servers = [];
    /// <summary>
    /// Null when no server was played last or the list no longer has it; DrawServer gives this one
    /// a different button.
    /// </summary>
    ServerSummaryDto? _last;
    /// <summary>
    /// Tells a list that has not come yet from one that came empty.
    /// </summary>
    bool _received;
    Vector2 _scroll;

    /// <summary>Says that a server is closed; and the fetch's failure that the player has closed already.</summary>
    string _notice = "", _dismissed = "";
    Request<ServerSummaryDto> _chosen;
    Request _refresh;
    GuiStyle? _nameStyle, _smallStyle, _linkStyle;

    public bool Loading { get; set; }

    /// <summary>Why the last fetch failed; empty when it did not.</summary>
    public string Error { get; set; } = "";

    /// <summary>The shown servers.</summary>
    public IReadOnlyList<ServerSummaryDto> Servers => _servers;

    static string LoadingCaption => Loc.T("Đang tải danh sách máy chủ...");

    static Rect WholeScreen => new(0, 0, UiScale.Width, UiScale.Height);

    /// <summary>The server played last comes first.</summary>
    public void SetServers(ServerSummaryDto[]? servers, string lastServerId)
    {
        _servers.Clear();
        // A null list counts as empty but also as received, which ends the first wait.
        _servers.AddRange(servers ?? []);
        (_received, _notice) = (true, "");
        _last = lastServerId.Length == 0 ? null : _servers.Find(server => server.ServerId == lastServerId);
        if (_last == null) return;
        // Taken out before it goes in front, or it would be listed twice: A, B, C with C played
        // last becomes C, A, B.
        _servers.Remove(_last);
        _servers.Insert(0, _last);
    }

    public bool TakeChoice([NotNullWhen(true)] out ServerSummaryDto? server) => _chosen.Take(out server);

    public bool TakeRefresh() => _refresh.Take();

    /// <summary>
    /// A null server, a null status and any word but "online" count as closed; case does not
    /// matter.
    /// </summary>
    public static bool IsOpen(ServerSummaryDto? server) => string.Equals(server?.Status, "online", StringComparison.OrdinalIgnoreCase);

    public void Draw()
    {
        UiScale.Apply();
        // Once a draw finds no error the dismissal is forgotten, so the same failure can be shown
        // again after a later fetch.
        if (Error.Length == 0) _dismissed = "";
        var failure = Error == _dismissed ? "" : Error;
        // A failure goes before a notice. Closing the alert puts away only the one on show, so a
        // notice behind it appears next.
        var message = failure.Length > 0 ? failure : _notice;
        GuiShield.Draw(Loading || message.Length > 0, this, static screen => screen.DrawBody());
        if (message.Length > 0 && UiFrame.Alert(message, "Thông báo"))
        {
            if (failure.Length > 0) _dismissed = failure;
            else _notice = "";
        }

        // Until the first list comes the screen waits even when Loading is not set, unless an
        // error ends the wait.
        var waiting = Loading || (!_received && Error.Length == 0);
        if (waiting) LoadingSpinner.DrawOverlay(WholeScreen, LoadingCaption, true);
    }

    void DrawBody()
    {
        EnsureStyles();
        var safe = UiScale.SafeArea;
        BuildInfo.Draw(safe);
        // The panel is left out only while there is nothing to put in it; a refresh with servers
        // at hand keeps the grid in view.
        if (_servers.Count == 0 && (Loading || (!_received && Error.Length == 0))) return;

        // Rounds up: 7 servers make (7 + 2) / 3 = 3 rows. These are 3 * 38 - 7 = 107 high, as no
        // gap follows the last row.
        var rows = (_servers.Count + Columns - 1) / Columns;
        var height = rows > 0 ? rows * (CellHeight + Gap) - Gap : EmptyHeight;
        // Three rows are shown at most. A fourth makes the height 145 against 107 visible, and the
        // grid scrolls.
        var visible = Math.Min(height, VisibleRows * (CellHeight + Gap) - Gap);
        var panelHeight = visible + HeaderRoom + BottomGap + FooterHeight + RodRoom;
        var width = Math.Min(safe.Width - 20, Width);
        var panel = new Rect(safe.Center.X - width / 2, UiFrame.StackUnderLogo(safe, panelHeight, out _), width, panelHeight);
        // Below the logo there is room to make it larger for fingers.
        var scale = TouchInput.Wanted ? Math.Clamp((safe.Bottom - panel.Y) / panelHeight, 1, TouchScale) : 1;
        // The panel grows from the middle of its top edge, so it stays below the logo. With touch,
        // a panel of 216 that has 270 of room gets 1.25; the scale stays between 1 and 1.4.
        UiZoom.Begin(panel, new Rect(panel.Center.X - width * scale / 2, panel.Y, width * scale, panelHeight * scale), scale);
        var paper = UiScroll.Paint(panel, "");
        // Paint tells whether the panel is paper, and the ink has to follow that on each pass, as
        // the styles are made only once.
        _smallStyle!.SetTextColor(paper ? UiInk.Text : SmallOnDark);
        _linkStyle!.SetTextColor(paper ? UiInk.Gold : LinkOnDark);

        var content = new Rect(panel.X + Pad, panel.Y + HeaderRoom, width - 2 * Pad, visible);
        if (_servers.Count > 0) DrawGrid(content, height);
        else if (Error.Length == 0) Gui.Label(content with { Y = content.Y + 4, Height = 22 }, Loc.T("Chưa có máy chủ nào."), _smallStyle);

        var footer = UiFrame.Footer(panel, FooterHeight);
        if (Gui.Button(new Rect(footer.Center.X - 60, footer.Y - 16, 120, 24), Loc.T("Làm mới"), _linkStyle)) _refresh.Ask();
        UiZoom.End();
    }

    void DrawGrid(Rect view, float height)
    {
        // The bar takes its 14 from the columns only when the rows overflow the view.
        var inner = height > view.Height ? view.Width - BarRoom : view.Width;
        _scroll = TouchScroll.Begin(view, _scroll, new Rect(0, 0, inner, height));
        // Three columns have two gaps between them: an inner width of 452 gives (452 - 14) / 3 =
        // 146 a cell.
        var width = (inner - (Columns - 1) * Gap) / Columns;
        for (var i = 0; i < _servers.Count; i++)
            DrawServer(new Rect(i % Columns * (width + Gap), i / Columns * (CellHeight + Gap), width, CellHeight), _servers[i]);
        TouchScroll.End(claim: true);
    }

    void DrawServer(Rect cell, ServerSummaryDto server)
    {
        var open = IsOpen(server);
        // Kept so that the fading of a closed server ends before its dot is drawn and does not
        // spread to the next cells.
        var tint = Gui.Color;
        if (!open)
        {
            // A faded button alone would vanish on the bright paper.
            UiShape.Rounded(cell, UiInk.Dim);
            Gui.Color = tint.WithAlpha(0.55f);
        }

        var name = Loc.T(server.DisplayName);
        if (server == _last ? UiButton.Danger(cell, "") : UiButton.Exact(cell, ""))
        {
            if (open) _chosen.Ask(server);
            else _notice = Loc.T("Máy chủ ") + name + Loc.T(" hiện đang bảo trì.");
        }

        // Ends 24 before the cell's right edge, clear of the dot, whose rim starts 19.5 before it.
        var text = new Rect(cell.X + 10, cell.Y, cell.Width - 34, cell.Height);
        if (Gui.Painting) UiButton.FitText(_nameStyle!, name, NameSize, 10, text.Width);
        PanelText.Label(text.Moved(1, 1), name, _nameStyle!, NameShadow);
        Gui.Label(text, name, _nameStyle);
        Gui.Color = tint;

        var dot = new Rect(cell.Right - 14 - DotSize / 2, cell.Center.Y - DotSize / 2, DotSize, DotSize);
        RoundButton.Disc(dot.Grown(1.5f), DotRim);
        RoundButton.Disc(dot, open ? Online : Offline);
    }

    void EnsureStyles()
    {
        // One check does for the three styles, since they are made together.
        if (_nameStyle != null) return;
        _nameStyle = new GuiStyle(Gui.Skin.Label) { FontStyle = FontStyle.Bold, Alignment = TextAnchor.MiddleLeft, Clip = true };
        _nameStyle.SetTextColor(Color.White);
        _smallStyle = new GuiStyle(Gui.Skin.Label) { FontSize = 14 };
        _linkStyle = new GuiStyle(Gui.Skin.Label) { FontSize = 13, Alignment = TextAnchor.MiddleCenter };
    }
}
