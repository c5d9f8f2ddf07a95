/*
 * Open copies the branches for a faction and base class into a list, Draw paints a button for
 * each, and a press is kept as a request until the owner collects it with TakeChoice. A press does
 * not close the window; that is left to the owner, who may also set Failure to have a refusal
 * shown above the branches. The static methods take their answers from the loaded tables and serve
 * other code as well.
 */
namespace Zor.Client;

/// <summary>The window in which a character takes, once, one of the branches of its class.</summary>
public sealed class ClassAdvancePanel : IFramedPanel
{
    const float Width = 460, Row = 28, Pad = 14, BranchHeight = 70, FailureHeight = 36;

    /// <summary>
    /// Filled by Open with finished texts, so that Draw has nothing to look up.
    /// </summary>
    readonly List<(RoleDefinition Role, string Weapons, string Words)> _branches = [];
    Request<RoleId> _choice;
    readonly Wording<(string Names, int Level)> _title = new(told => told.Names + Loc.T(" · cấp ") + told.Level);
    string _names = "";
    GuiStyle? _error;

    public string Name => Loc.T("chuyển phái");
    public bool Visible { get; set; }

    /// <summary>Of the character, who may gain one while the window is open.</summary>
    public int Level { get; set; }

    /// <summary>Why the server refused the choice; empty for none.</summary>
    public string Failure { get; set; } = "";

    /// <summary>The level at which a character takes its branch; 0 while the tables are missing.</summary>
    public static int RequiredLevel => IdCatalog.IsLoaded ? IdCatalog.Current.ClassAdvanceLevel : 0;

    /// <summary>
    /// Two branches without a failure give 2 × 70 + 96 + 28 = 264. A failure adds 36, the same step
    /// by which Draw moves the branches down, so the two must change together.
    /// </summary>
    public Rect Bounds => UiFrame.Centred(Width, _branches.Count * BranchHeight + 96 + (Failure.Length > 0 ? FailureHeight : 0) + Row, 0.35f);

    public void Open(FactionId faction, BaseClassId baseClass, int level)
    {
        _branches.Clear();
        // Without the tables the window still opens, with no branches and only this separator
        // before the level.
        var names = " · ";
        if (IdCatalog.IsLoaded)
        {
            var ids = IdCatalog.Current;
            // A role without an entry in the table keeps its button and only lacks the
            // description.
            foreach (var role in ids.RolesOf(faction, baseClass))
                _branches.Add((role, Loc.T("vũ khí: ") + Weapons(role), ids.Roles.TryById(role.Role, out var entry) ? entry.Description : ""));
            names = ids.Factions.DisplayName(faction) + names + ids.BaseClasses.DisplayName(baseClass);
        }

        (_names, Level, Failure, Visible) = (names, level, "", true);
    }

    public void Close() => (Visible, Failure) = (false, "");

    /// <summary>None when nothing was chosen.</summary>
    public RoleId TakeChoice() => _choice.Take(out var role) ? role : RoleId.None;

    /// <summary>The character may take a branch.</summary>
    public static bool Available(RoleId role, int level) => role.IsNone && RequiredLevel > 0 && level >= RequiredLevel;

    /// <summary>
    /// A dash stands for missing tables as well as for a role that lists no weapons.
    /// </summary>
    public static string Weapons(RoleDefinition role) => IdCatalog.IsLoaded && role.Weapons.Count > 0
        ? string.Join(", ", role.Weapons.Select(IdCatalog.Current.Weapons.DisplayName))
        : "—";

    /// <summary>
    /// The required level is read when the text is made. A reason without a line of its own gets
    /// the general refusal at the end.
    /// </summary>
    public static string Describe(ClassAdvanceRejection reason) => reason switch
    {
        ClassAdvanceRejection.LevelTooLow => Loc.T("Chưa đủ cấp ") + RequiredLevel + Loc.T(" để chuyển phái."),
        ClassAdvanceRejection.AlreadyAdvanced => Loc.T("Nhân vật này đã chuyển phái rồi."),
        ClassAdvanceRejection.WrongBranch => Loc.T("Phái đó không thuộc phe và nghề chính của bạn."),
        ClassAdvanceRejection.NotNearNpc =>
            Loc.T("Phải đứng trước Sứ Giả Chuyển Chức (Minh Sa Địa Thành / Âm Nguyệt Cổ Thành) mới chuyển phái được."),
        _ => Loc.T("Server từ chối."),
    };

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    public void Draw()
    {
        if (!Visible) return;
        _error ??= PanelText.Make(0, UiInk.Bad, wrap: true);
        var box = Bounds;
        UiFrame.Paint(box, Loc.T("Chuyển phái"), 18);
        // Returns at once, so that nothing more is drawn of a window closed in this pass.
        if (UiFrame.Close(box))
        {
            Close();
            return;
        }

        var line = new Rect(box.X + Pad, box.Y + 44, box.Width - 2 * Pad, Row);
        Gui.Label(line, _title.For((_names, Level)), PanelText.Dim);
        line.Y += 38;
        if (Failure.Length > 0)
        {
            Gui.Label(line with { Height = 32 }, Failure, _error);
            line.Y += FailureHeight;
        }

        foreach (var (role, weapons, words) in _branches)
        {
            // Of the 70 for each branch the button takes 28; the words begin 16 below it and end
            // at 28 + 16 + 18 = 62.
            if (UiButton.Draw(line, role.DisplayName)) _choice.Ask(role.Role);
            Gui.Label(new Rect(line.X + 8, line.Bottom, line.Width - 8, 26), weapons, PanelText.Dim);
            // The choice is for good, and two branches may bear the same weapons.
            Gui.Label(new Rect(line.X + 8, line.Bottom + 16, line.Width - 8, 18), words, PanelText.Dim);
            line.Y += BranchHeight;
        }

        if (UiButton.Draw(line, Loc.T("Để sau"))) Close();
    }
}
