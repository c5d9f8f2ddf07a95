/*
 * Takes the player through two steps: Select marks a role and words its price, then DrawConfirm
 * hands the role over as a request that the owner collects with TakeChoice. The confirmation also
 * sets Answer waiting, and until it is answered no row offers its button and the role can't be
 * confirmed again. The owner closes the window on success or sets Failure, which replaces the note
 * and hides the confirm button until a row is selected anew. Open and Close both reset the
 * selection, the failure and the wait.
 */
namespace Zor.Client;

/// <summary>The window of the class-change card: the other roles of the faction, one of which the card gives. It sends nothing.</summary>
public sealed class ClassChangePanel : IPanel
{
    const int WindowId = 9126, None = -1;
    const float Width = 380, Pad = 12, Top = 28, Line = 22, Row = 30, NoteHeight = 110;

    readonly UiWindow _window = new(WindowId, Width, 300);
    readonly Action<int> _body;
    readonly List<(RoleDefinition Role, string Text)> _roles = [];
    Request<RoleId> _choice;
    string _character = "", _cost = "";
    /// <summary>
    /// An index into _roles, so it must be reset whenever the list is filled again, as Open does.
    /// </summary>
    int _selected = None;

    /// <summary>To the choice that was handed over.</summary>
    internal Awaited Answer;
    GuiStyle? _line, _note;

    /// <summary>
    /// The delegate is made once and kept, instead of anew at each Draw.
    /// </summary>
    public ClassChangePanel() => _body = _ => DrawBody();

    public string Name => "class-change";
    public UiWindow Window => _window;
    public bool Visible => _window.Visible;
    public string Failure { get; set; } = "";

    /// <summary>
    /// The top of the row with this index, and so also the bottom of a list of that length: Rows(0)
    /// is 28 + 22 + 6 = 56, Rows(3) is 146. Rows, note and window height all rest on it.
    /// </summary>
    static float Rows(int count) => Top + Line + 6 + count * Row;

    /// <summary>The role was taken up by scripture; no card changes it.</summary>
    public static bool IsHiddenRole(RoleId role) =>
        IdCatalog.IsLoaded && IdCatalog.Current.TryGetRole(role, out var definition)
        && IdCatalog.Current.BaseClasses.TryById(definition.BaseClass, out var baseClass) && baseClass.Hidden;

    public void Open(FactionId faction, RoleId role)
    {
        (Failure, _selected) = ("", None);
        // A wait left over from an earlier confirmation would keep the rows without their buttons.
        Answer.Answered();
        _roles.Clear();
        // Stands only while the tables are missing; otherwise it is replaced below.
        _character = Loc.T(" · đang là ") + Loc.T("chưa chọn phái");
        if (IdCatalog.IsLoaded)
        {
            var ids = IdCatalog.Current;
            // The present role, other factions and hidden roles are left out, so the list may end
            // up empty.
            foreach (var other in ids.AllRoles)
                if (other.Faction == faction && other.Role != role && !IsHiddenRole(other.Role))
                    _roles.Add((other, $"{other.DisplayName} ({ids.BaseClasses.DisplayName(other.BaseClass)}) · {ClassAdvancePanel.Weapons(other)}"));
            _character = ids.Factions.DisplayName(faction) + Loc.T(" · đang là ") + (role.IsNone ? Loc.T("chưa chọn phái") : ids.Roles.DisplayName(role));
        }

        _window.Visible = true;
    }

    /// <summary>The role confirmed, once; none when there is none.</summary>
    public RoleId TakeChoice() => _choice.Take(out var role) ? role : RoleId.None;

    /// <summary>
    /// Only NoEquivalent uses the item's name; for the other results it may be empty.
    /// </summary>
    public static string Describe(ClassChangeResult result, string itemName) => result switch
    {
        ClassChangeResult.NoCard => Loc.T("Bạn không còn Thẻ Chuyển Phái."),
        ClassChangeResult.LevelTooLow => Loc.T("Chưa đủ cấp để dùng Thẻ Chuyển Phái."),
        ClassChangeResult.WrongFaction => Loc.T("Chỉ đổi được sang phái cùng tộc."),
        ClassChangeResult.SameRole => Loc.T("Bạn đang là phái này rồi."),
        ClassChangeResult.NoEquivalent =>
            Loc.T("Phái mới không mặc được «") + itemName + Loc.T("» và không có món tương ứng. Tháo nó ra rồi dùng lại thẻ."),
        ClassChangeResult.Busy => Loc.T("Đang bận (giao dịch / đang đổi). Thử lại sau giây lát."),
        ClassChangeResult.Dead => Loc.T("Hồi sinh rồi mới đổi phái được."),
        ClassChangeResult.UsingScriptureClass => Loc.T("Đang dùng class Tàng Kinh Các — về class gốc (bảng Kinh Mạch) rồi mới dùng thẻ."),
        _ => Loc.T("Không đổi được phái lúc này. Thẻ vẫn còn trong túi."),
    };

    public void Close()
    {
        (_window.Visible, Failure, _selected) = (false, "", None);
        // The result may still come after this. It is then told by a notice, and the next Open
        // clears any failure it left.
        Answer.Answered();
    }

    public bool ContainsMouse(Vector2 mouse) => _window.ContainsMouse(mouse);

    public void Draw()
    {
        if (!Visible) return;
        _line ??= PanelText.Make(0, Color.White, TextAnchor.MiddleLeft);
        _note ??= PanelText.Make(0, Color.White, wrap: true);
        // Five roles want 206 + 8 + 110 + 36 + 12 = 372, but the window stays 40 lower than the
        // screen.
        _window.Resize(Width, Math.Min(Rows(_roles.Count) + 8 + NoteHeight + 36 + Pad, UiScale.Height - 40));
        _window.BringToFront();
        if (_window.DrawCentred(Loc.T("Thẻ Chuyển Phái — chọn phái mới"), _body)) Close();
    }

    void DrawBody()
    {
        var line = new Rect(Pad, Top, Width - 2 * Pad, Line);
        PanelText.Label(line, _character, _line!, UiInk.Dim);
        for (var i = 0; i < _roles.Count; i++)
        {
            // The text ends at 12 + 356 − 76 = 292 and the button begins at 298, so a row's text
            // area stays clear of it.
            var row = new Rect(Pad, Rows(i), line.Width - 76, Row);
            PanelText.Label(row, _roles[i].Text, _line!, i == _selected ? UiInk.Gold : UiInk.Text);
            if (!Answer.Waiting && UiButton.Draw(new Rect(Width - 82, row.Y + 2, 70, 26), Loc.T("Chọn"))) Select(i);
        }

        var note = new Rect(Pad, Rows(_roles.Count) + 8, line.Width, NoteHeight);
        if (Failure.Length > 0) PanelText.Label(note, Failure, _note!, UiInk.Bad);
        else PanelText.Label(note, _selected == None ? Loc.T("Bấm \"Chọn\" ở phái muốn đổi sang.") : _cost, _note!, UiInk.Dim);

        var bottom = _window.Height - Pad - 28;
        if (_selected != None && Failure.Length == 0) DrawConfirm(new Rect(Pad, bottom, 120, 28));
        if (UiButton.Draw(new Rect(Width - 102, bottom, 90, 28), Loc.T("Đóng"))) Close();
        UiWindow.DragBar();
    }

    void DrawConfirm(Rect rect)
    {
        if (!UiButton.Draw(rect, Answer.Waiting ? Loc.T("Đang đổi…") : Loc.T("Xác nhận"), !Answer.Waiting)) return;
        // The wait begins here and not when the owner sends, so the next pass already offers no
        // second confirmation.
        Answer.Ask();
        _choice.Ask(_roles[_selected].Role.Role);
    }

    void Select(int row)
    {
        (_selected, Failure) = (row, "");
        // Worded once for the selected row, since DrawBody shows it in every pass.
        _cost = Loc.T("Đổi sang ") + _roles[row].Role.DisplayName
            + Loc.T(": tốn 1 thẻ. Chiêu đã học quên hết, điểm kỹ năng trả về để học lại. ")
            + Loc.T("Đồ đang mặc đổi sang đồ tương ứng của phái mới (giữ ngọc đã khảm).");
    }
}
