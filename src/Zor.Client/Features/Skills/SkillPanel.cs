namespace Zor.Client;

/// <summary>
/// The skill window: two branches of skills, and under them the selected one with what its next level costs and does, and with
/// the slots of the skill bar into which it can be put.
/// </summary>
public sealed partial class SkillPanel : IPanel
{
    const int WindowId = 9104;
    const float MaxWidth = 600, FirstHeight = 480, ScreenMargin = 20, SideMargin = 8, HeaderHeight = 46, ScrollbarRoom = 18;

    readonly UiWindow _window = new(WindowId, MaxWidth, FirstHeight);
    readonly Action<int> _body;
    SkillBoard? _board;
    SkillCatalog? _catalog;
    SkillBar? _bar;
    Vector2 _scroll;
    int _selected;
    float _treeHeight;

    /// <summary>The tree is too high for the screen.</summary>
    bool _scrolls;

    Request _close;
    Request<int> _learn;
    Request<(int SkillId, int Slot)> _assign;

    /// <summary>For what the texts and sizes were made.</summary>
    (int Board, int Language, int Selected, float Width, float Screen) _made = (-1, 0, 0, 0, 0);
    string _points = "";

    public SkillPanel() => _body = _ => DrawBody();

    public UiWindow Window => _window;
    public string Name => Loc.T("kỹ năng");

    public bool Visible
    {
        get => _window.Visible;
        set => _window.Visible = value;
    }

    /// <summary>Called before the windows are drawn.</summary>
    public void Bind(SkillBoard board, SkillCatalog? catalog, SkillBar bar)
    {
        if (board != _board || catalog != _catalog) _made.Board = -1;
        (_board, _catalog, _bar) = (board, catalog, bar);
    }

    public void PlaceOnce() => _window.PlaceCentredOnce(0);

    /// <summary>Deselects the skill.</summary>
    public void CloseMenu() => _selected = 0;

    public bool TakeCloseRequest() => _close.Take();

    /// <summary>0 when none.</summary>
    public int TakeLearnRequest() => _learn.Take(out var skillId) ? skillId : 0;

    /// <summary>Skill 0 asks to empty the slot.</summary>
    public bool TakeAssignRequest(out int skillId, out int slot)
    {
        var taken = _assign.Take(out var asked);
        (skillId, slot) = taken ? asked : (0, -1);
        return taken;
    }

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public void Draw()
    {
        if (!Visible || _board is not { } board) return;
        EnsureStyles();
        Arrange(board);
        _window.Draw(Loc.T("Kỹ năng"), _body);
        if (_window.TakeClose()) _close.Ask();
    }

    /// <summary>Texts and sizes change only with the board, the selection, the language and the screen.</summary>
    void Arrange(SkillBoard board)
    {
        var width = Math.Min(UiScale.Width - ScreenMargin, MaxWidth);
        if (_made == (board.Revision, Loc.Revision, _selected, width, UiScale.Height)) return;
        SortBranches(board);
        TellNodes(board);
        _points = Loc.T("Điểm kỹ năng: ") + board.SkillPoints;

        var box = width - 2 * SideMargin;
        TellDetail(box);
        _scrolls = false;
        _treeHeight = TreeHeight(box);
        var most = UiScale.Height - 2 * ScreenMargin;
        var height = _treeHeight + HeaderHeight + _detailHeight + SideMargin;
        if (height > most)
        {
            _scrolls = true;
            _treeHeight = TreeHeight(box - ScrollbarRoom);
            height = most;
        }

        _window.Resize(width, height);
        _window.ClampToScreen();
        _made = (board.Revision, Loc.Revision, _selected, width, UiScale.Height);
    }

    void DrawBody()
    {
        var width = _window.Width - 2 * SideMargin;
        Gui.Label(new Rect(SideMargin, 24, width, 20), _points);
        DrawTree(new Rect(SideMargin, HeaderHeight, width, _window.Height - HeaderHeight - _detailHeight - SideMargin));
        DrawDetail(new Rect(SideMargin, _window.Height - _detailHeight - 4, width, _detailHeight));
        UiWindow.DragBar();
    }
}
