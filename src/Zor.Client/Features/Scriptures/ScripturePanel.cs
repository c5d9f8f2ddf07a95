/*
 * Keeps the window's state and lays out the parts of one meridian. Bind hands it the board, Draw
 * turns changed views into MeridianText and draws the chosen tab, and clicks are stored as an
 * Asked until the owner collects it with TakeRequest. Answer ends the waiting and leaves a message
 * in the place of the switch hint. Bind should run before Draw for there to be anything but the
 * loading text.
 */
namespace Zor.Client;

/// <summary>
/// The window of the scripture library: a tab for each meridian with its chart, its skills, and the switch to the class that it
/// opens. It sends nothing.
/// </summary>
public sealed partial class ScripturePanel : IPanel
{
    /// <param name="Meridian">Or <see cref="ScriptureIntentPacket.HomeClass"/>.</param>
    public readonly record struct Asked(ScriptureAction Action, byte Meridian = 0);

    const int WindowId = 9127;
    const float WindowWidth = 760, Pad = 12, Top = 28, Line = 20, TabHeight = 26, TabGap = 8, Gutter = 16, MostChartWidth = 360;
    /// <summary>
    /// FixedHeight is what DrawMeridian uses around the chart: 28 above, 74 for tabs and headings,
    /// 8 + 28 for the switch row, and 16 left at the bottom. Change it together with those offsets.
    /// </summary>
    const float MostChart = 320, LeastChart = 270, FixedHeight = 154, ScreenMargin = 40, SwitchWidth = 220;

    static readonly Color SelectedColor = new(0.95f, 0.72f, 0.18f), DividerColor = new(0.35f, 0.2f, 0.05f, 0.25f);

    readonly UiWindow _window = new(WindowId, WindowWidth, 560);
    readonly Action<int> _body;
    /// <summary>
    /// One for each meridian in the board's order, so _tab indexes both lists.
    /// </summary>
    readonly List<MeridianText> _texts = [];
    ScriptureBoard? _board;
    string _levelHint = "";
    int _tab;
    /// <summary>
    /// Set by Draw before the body runs, as DrawMeridian sizes the chart and both side boxes by it.
    /// </summary>
    float _chartHeight = MostChart;
    Request<Asked> _request;
    Awaited _answer;

    /// <summary>Set when the window opens: the server is asked how things stand, and the class in use is shown.</summary>
    bool _stateWanted, _findsActive;

    /// <summary>What came of the last request.</summary>
    string _message = "";
    bool _messageGood;
    GuiStyle? _plain, _title, _wrapped, _hint, _next, _small, _smallRight, _badge, _tip;

    public ScripturePanel() => _body = _ => DrawBody();

    public string Name => Loc.T("tàng kinh các");
    public UiWindow Window => _window;
    public bool Visible => _window.Visible;

    /// <summary>A request was made and its answer hasn't come.</summary>
    public bool Waiting => _answer.Waiting;

    public void Toggle()
    {
        if (Visible)
        {
            Close();
            return;
        }

        (_window.Visible, _message, _stateWanted, _findsActive) = (true, "", true, true);
        _answer.Answered();
        FindChartArt();
        foreach (var chart in _charts) (chart.Follows, chart.Target, chart.Skill) = (true, -1, -1);
    }

    public void Close()
    {
        _window.Visible = false;
        _answer.Answered();
    }

    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public bool TakeRequest(out Asked asked)
    {
        // The question for the state goes before a stored request, which stays for the next call.
        // It doesn't set Waiting, so the buttons aren't held up by it.
        if (!_stateWanted) return _request.Take(out asked);
        (_stateWanted, asked) = (false, new Asked(ScriptureAction.State));
        return true;
    }

    public void Answer(string message, bool good)
    {
        _answer.Answered();
        (_message, _messageGood) = (message, good);
    }

    /// <summary>Called every frame.</summary>
    public void Bind(ScriptureBoard board)
    {
        _board = board;
        // A board with fewer meridians than before would leave _tab past the end.
        if (_tab >= board.Meridians.Count) _tab = 0;
        if (!_findsActive || !board.Available) return;
        // Done once for each opening, and only when the board is available; otherwise every frame
        // would pull the player back from a tab they had picked. Index is used as the tab's
        // position.
        _findsActive = false;
        foreach (var view in board.Meridians)
            if (view.InUse) _tab = view.Index;
    }

    public void Draw()
    {
        if (!Visible) return;
        // Styles and texts must be ready before the window calls the body, which uses both without
        // checking the styles for null.
        EnsureStyles();
        Tell();
        var rest = FixedHeight + (_levelHint.Length > 0 ? Line : 0);
        // The chart takes the height that is left, within its limits. On a screen 500 high without
        // a level hint that is 500 - 40 - 154 = 306, and the window becomes 460 high.
        _chartHeight = Math.Clamp(UiScale.Height - ScreenMargin - rest, LeastChart, MostChart);
        _window.Resize(Math.Min(WindowWidth, UiScale.Width - 20), Math.Min(UiScale.Height - ScreenMargin, rest + _chartHeight));
        if (_window.DrawCentred(Loc.T("Tàng Kinh Các"), _body)) Close();
    }

    /// <summary>
    /// The request waits in _request for TakeRequest, while _answer marks the panel as waiting at
    /// once. The meridian is cut to a byte, so it has to fit in one.
    /// </summary>
    void Ask(ScriptureAction action, int meridian)
    {
        _message = "";
        _request.Ask(new Asked(action, (byte)meridian));
        _answer.Ask();
    }

    /// <summary>The board has new views whenever something in them changed.</summary>
    void Tell()
    {
        var views = _board?.Meridians ?? [];
        // Only the count and the first view are compared, so the board has to replace its views as
        // a set. With no board yet both counts are 0 and this returns, which is why _board can be
        // used below without a check.
        if (_texts.Count == views.Count && (views.Count == 0 || _texts[0].View == views[0])) return;
        _texts.Clear();
        for (var i = 0; i < views.Count; i++) _texts.Add(new MeridianText(views[i], _board!));
        _levelHint = _board!.LevelTooLow ? Loc.T("Tàng Kinh Các mở từ cấp ") + _board.MinLevel + Loc.T(".") : "";
    }

    void DrawBody()
    {
        var width = _window.Width - 2 * Pad;
        // The count is checked too, because DrawTabs divides by it and _tab must point at a text.
        if (_board is { Available: true } board && _tab < _texts.Count) DrawMeridian(board, _texts[_tab], width);
        else Gui.Label(new Rect(Pad, Top, width, 40), Loc.T("Đang tải Tàng Kinh Các… (máy chủ chưa mở thì bảng này trống)."), _wrapped);
        UiWindow.DragBar();
    }

    void DrawMeridian(ScriptureBoard board, MeridianText text, float width)
    {
        var y = Top;
        if (_levelHint.Length > 0)
        {
            PanelText.Label(new Rect(Pad, y, width, Line), _levelHint, _plain!, UiInk.Bad);
            y += Line;
        }

        DrawTabs(y, width);
        PanelText.Label(new Rect(Pad, y + 34, width, Line), text.Header, _title!, UiInk.Gold);
        PanelText.Label(new Rect(Pad, y + 54, width, Line), text.Bonus, _plain!, UiInk.Dim);

        // In a window 760 wide the width is 736, so the chart gets (736 - 16) / 2 = 360 and the
        // side column the other 360. In narrower windows they still share evenly.
        var chart = new Rect(Pad, y + 74, Math.Min((width - Gutter) / 2, MostChartWidth), _chartHeight);
        DrawChart(chart, text);
        Gui.Fill(new Rect(chart.Right + Gutter / 2 - 1, chart.Y + 4, 2, chart.Height - 8), DividerColor);
        var side = chart with { X = chart.Right + Gutter, Width = width - chart.Width - Gutter };
        DrawSkills(side with { Height = side.Height - NextHeight }, text);
        DrawNext(side with { Y = side.Bottom - NextHeight, Height = NextHeight }, text);
        DrawSwitch(new Rect(Pad, chart.Bottom + 8, width, TabHeight + 2), board, text);
    }

    void DrawTabs(float y, float width)
    {
        // The gaps are taken off before dividing: three tabs in 736 are (736 - 16) / 3 = 240 wide.
        var tab = new Rect(Pad, y, (width - TabGap * (_texts.Count - 1)) / _texts.Count, TabHeight);
        for (var i = 0; i < _texts.Count; i++, tab.X += tab.Width + TabGap)
        {
            if (i == _tab) Gui.Fill(UiButton.Fit(tab, TabHeight + 2).Grown(2), SelectedColor);
            // What was said of one meridian isn't true of the other.
            if (UiButton.Draw(tab, _texts[i].Tab)) (_tab, _message) = (i, "");
        }
    }

    void DrawSwitch(Rect row, ScriptureBoard board, MeridianText text)
    {
        var button = row with { Width = SwitchWidth };
        // Both buttons are off while an answer is awaited, so a second switch can't be asked for
        // on top of the first.
        if (UiButton.Draw(button, text.UseClass, text.View.CanSwitch && !Waiting)) Ask(ScriptureAction.Switch, text.View.Index);
        if (UiButton.Draw(button with { X = row.Right - SwitchWidth }, text.GoHome, board.CanGoHome && !Waiting))
            Ask(ScriptureAction.Switch, ScriptureIntentPacket.HomeClass);

        // Between the two buttons with 6 to spare on each side: 736 - 440 - 12 = 284.
        var middle = new Rect(button.Right + 6, row.Y, row.Width - 2 * SwitchWidth - 12, row.Height);
        if (_message.Length == 0) PanelText.Label(middle, text.SwitchHint, _hint!, UiInk.Dim);
        else PanelText.Label(middle, _message, _hint!, _messageGood ? UiInk.Good : UiInk.Bad);
    }

    void EnsureStyles()
    {
        // _plain stands for the whole set, so every style has to be made in this one pass. It
        // comes first because _title is copied from it.
        if (_plain != null) return;
        _plain = PanelText.Make(13, Color.White);
        _title = new GuiStyle(_plain) { FontSize = 14 };
        _wrapped = PanelText.Make(12, UiInk.Text, wrap: true);
        _hint = PanelText.Make(12, Color.White, TextAnchor.MiddleCenter, wrap: true);
        _next = PanelText.Make(13, Color.White, TextAnchor.LowerLeft, wrap: true);
        _small = UiButton.PlainLabel(11, TextAnchor.MiddleLeft);
        _smallRight = UiButton.PlainLabel(11, TextAnchor.MiddleRight);
        _badge = UiButton.PlainLabel(10, TextAnchor.LowerRight, new Color(1, 0.92f, 0.7f));
        _tip = PanelText.Make(12, new Color(1, 0.9f, 0.6f), TextAnchor.MiddleCenter, wrap: true);
    }
}
