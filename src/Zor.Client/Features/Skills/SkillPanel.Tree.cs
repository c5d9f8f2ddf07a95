/*
 * Splits the board's rows into two branches and draws each as a winding path of nodes, where a
 * click selects a skill or lets it go. SortBranches and TellNodes store row indexes and texts by
 * row index, so both have to run again after the board is rebuilt and before DrawTree. TreeHeight
 * and NodeRect both count on PerRow, which keeps the measured height and the drawn rows in step.
 * The selection is shared with the detail box.
 */
namespace Zor.Client;

/// <summary>The two branches of skills: a path of nodes that winds down through each.</summary>
public sealed partial class SkillPanel
{
    const float Node = 48, NodeGap = 18, Step = Node + NodeGap, BranchHeader = 26, ColumnGap = 12, LineWidth = 3, MinTree = 80;

    /// <summary>The last tier of a meridian that stands in the first branch.</summary>
    const int ScriptureSplit = 8;

    static readonly Color Dim = new(0.35f, 0.20f, 0.05f, 0.30f);
    static readonly Color Unlearned = new(0.58f, 0.58f, 0.6f);

    /// <summary>The rows of the board in each branch.</summary>
    readonly List<int> _branch1 = [], _branch2 = [];

    /// <summary>What each row's node tells: its level, and a letter for when it has no picture.</summary>
    readonly List<(string Level, string Letter)> _nodes = [];
    string _title1 = "", _title2 = "", _empty2 = "";

    /// <summary>
    /// In a hidden class tiers 1 to 8 go into the first branch, and tier 0 and those from 9 up into
    /// the second; otherwise ranks below 2 come first. Rows are added in board order, so the path
    /// follows the order Rebuild gave them.
    /// </summary>
    void SortBranches(SkillBoard board)
    {
        _branch1.Clear();
        _branch2.Clear();
        var scripture = IsOfScripture(board);
        var found = false;
        for (var i = 0; i < board.Count; i++)
        {
            var row = board.Rows[i];
            found |= row.Id == _selected;
            var first = scripture ? row.MeridianTier is >= 1 and <= ScriptureSplit : row.Rank < 2;
            (first ? _branch1 : _branch2).Add(i);
        }

        // The selected skill has left the board, so the selection goes too.
        if (!found) _selected = 0;
    }

    /// <summary>The class is a hidden one: the tiers of its meridian make the branches.</summary>
    static bool IsOfScripture(SkillBoard board) => board.MeridianName.Length > 0;

    /// <summary>Without them the second branch holds only what a hidden class learns like the ordinary one it comes from.</summary>
    static bool HasHighTiers(SkillBoard board)
    {
        foreach (var row in board.Rows)
            if (row.MeridianTier > ScriptureSplit) return true;
        return false;
    }

    void TellNodes(SkillBoard board)
    {
        _nodes.Clear();
        // One entry for each row in board order, as DrawNode looks it up by row index.
        foreach (var row in board.Rows) _nodes.Add((row.Level + "/" + row.MaxLevel, row.Name.Length > 0 ? row.Name[..1] : "?"));
        var meridian = board.MeridianName;
        (_title1, _title2, _empty2) = IsOfScripture(board)
            ? (meridian + Loc.T(" · cấp 1–") + ScriptureSplit, HasHighTiers(board) ? meridian + Loc.T(" · cấp ") + (ScriptureSplit + 1) + "+" : Loc.T("Nhánh nghề gốc"), "")
            : (Loc.T("Nhánh nghề gốc"), Loc.T("Nhánh chuyển phái"), Loc.T("Chuyển phái để mở nhánh này."));
    }

    static float ColumnWidth(float width) => MathF.Floor((width - ColumnGap) / 2);

    /// <summary>
    /// The last node needs no gap after it, so one gap is added first: a column of 244 gives 262 /
    /// 66, so 3 nodes. At least 1, or NodeRect would divide by zero in a narrow column.
    /// </summary>
    static int PerRow(float column) => Math.Max(1, (int)((column + NodeGap) / Step));

    float TreeHeight(float width)
    {
        var perRow = PerRow(ColumnWidth(width));
        var most = Math.Max(_branch1.Count, _branch2.Count);
        // Rounds up to whole rows: 7 nodes at 3 to a row take 3 rows, 3 * 66 + 26 + 6 = 230. The
        // longer branch decides, and an empty one still counts as a row.
        return Math.Max(MinTree, Math.Max(1, (most + perRow - 1) / perRow) * Step + BranchHeader + 6);
    }

    void DrawTree(Rect view)
    {
        // When scrolling, the content gives up ScrollbarRoom in width; TreeHeight has to be asked
        // with that same width, or the rows break elsewhere than measured.
        var content = _scrolls ? new Rect(0, 0, view.Width - ScrollbarRoom, _treeHeight) : new Rect(0, 0, view.Width, view.Height);
        var column = ColumnWidth(content.Width);
        _scroll = TouchScroll.Begin(view, _scroll, content);
        DrawBranch(new Rect(0, 0, column, _treeHeight), _branch1, _title1, "");
        DrawBranch(new Rect(content.Width - column, 0, column, _treeHeight), _branch2, _title2, _empty2);
        TouchScroll.End();
    }

    void DrawBranch(Rect box, List<int> branch, string title, string empty)
    {
        Gui.Box(box);
        Gui.Label(new Rect(box.X, 2, box.Width, 22), title, _branchTitle);
        if (branch.Count == 0)
        {
            Gui.Label(new Rect(box.X + 8, 34, box.Width - 16, 40), empty, PanelText.Dim);
            return;
        }

        // The lines run from centre to centre and are drawn first, so that the nodes cover their
        // ends. One is gold only if the skills at both ends are learned.
        if (Gui.Painting)
            for (var i = 1; i < branch.Count; i++)
                DrawLine(NodeRect(box, i - 1).Center, NodeRect(box, i).Center, LevelAt(branch[i - 1]) > 0 && LevelAt(branch[i]) > 0);
        for (var i = 0; i < branch.Count; i++) DrawNode(branch[i], NodeRect(box, i));
    }

    int LevelAt(int row) => _board!.Rows[row].Level;

    /// <summary>Every second row runs backwards.</summary>
    static Rect NodeRect(Rect box, int index)
    {
        var perRow = PerRow(box.Width);
        var (row, column) = Math.DivRem(index, perRow);
        // With 3 to a row, index 3 moves from column 0 to column 2, right below index 2, so the
        // line between them stays vertical.
        if (row % 2 == 1) column = perRow - 1 - column;
        // Centres the row without its last gap: 3 nodes take 180, which leaves 32 on each side of
        // a 244 column.
        var left = box.X + MathF.Round((box.Width - (perRow * Step - NodeGap)) / 2);
        return new Rect(left + column * Step, BranchHeader + 9 + row * Step, Node, Node);
    }

    /// <summary>Neighbours on the path lie side by side or one below the other.</summary>
    static void DrawLine(Vector2 from, Vector2 to, bool learned)
    {
        // One of the two differences is 0 between neighbours, and LineWidth takes its place: 66 by
        // 3 side by side, 3 by 66 downwards.
        var size = Vector2.Max(Vector2.Abs(to - from), new Vector2(LineWidth));
        Gui.Fill(new Rect((from + to - size) / 2, size), learned ? UiInk.Gold : Dim);
    }

    void DrawNode(int index, Rect rect)
    {
        var row = _board!.Rows[index];
        // A larger fill under the slot shows as a frame of 3 around it; selection goes before
        // being learnable.
        if (row.Id == _selected) Gui.Fill(rect.Grown(3), UiInk.Gold);
        else if (row.CanLearn) Gui.Fill(rect.Grown(3), UiInk.Good);
        UiSkin.DrawSlot(rect);
        if (Gui.Painting)
        {
            if (IconOf(row.Id) is { } icon) DrawIcon(rect, icon, row.Level > 0);
            else Gui.Label(rect, _nodes[index].Letter, _nodeLetter);
            WorldLabel.Outlined(new Rect(rect.X, rect.Bottom - 15, Node - 2, 14), _nodes[index].Level, _badge!, Color.White);
            if (_bar?.IndexOf(row.Id) is >= 0 and var slot)
                WorldLabel.Outlined(new Rect(rect.X + 2, rect.Y, Node, 14), SkillBar.SlotLabel(slot), _nodeKey!, UiSkin.Cream);
        }

        // Stands outside the painting check, so that clicks are also seen in passes that paint
        // nothing. A click on the selected node clears the selection.
        if (Gui.HitArea(rect)) _selected = row.Id == _selected ? 0 : row.Id;
    }

    /// <summary>
    /// Null without a catalog, a known skill or a positive IconId; the node then shows its letter,
    /// and the detail box leaves no room for a picture.
    /// </summary>
    Sprite? IconOf(int skillId) =>
        _catalog != null && _catalog.TryGet(skillId, out var skill) && skill.IconId > 0 ? ArtLibrary.Sprite(ArtFolder.IconItem, skill.IconId) : null;

    static void DrawIcon(Rect rect, Sprite icon, bool learned)
    {
        var tint = Gui.Color;
        // Multiplied into the current tint, not set outright, so that a tint from outside still
        // counts; it is restored below.
        if (!learned) Gui.Color = tint * Unlearned;
        ItemView.DrawIcon(rect, icon, 4);
        Gui.Color = tint;
    }
}
