/*
 * Holds the state of the choice of a class branch. Open stores who is choosing, wipes the last
 * failure and shows the window in one step. TakeChoice hands the chosen role to the caller, and
 * Describe turns a refusal into text for the player.
 */
namespace Zor.Client;

/// <summary>The window in which the character takes one of the branches of its class.</summary>
public sealed class ClassAdvancePanel : IFramedPanel
{
    Request<RoleId> _choice;

    public string Name => "class advance";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public string Failure { get; set; } = "";
    public (FactionId Faction, BaseClassId BaseClass, int Level) Character { get; private set; }

    /// <summary>The level at which a character takes its branch; 0 while the tables are missing.</summary>
    public static int RequiredLevel => IdCatalog.IsLoaded ? IdCatalog.Current.ClassAdvanceLevel : 0;

    public void Open(FactionId faction, BaseClassId baseClass, int level) =>
        (Character, Failure, Visible) = ((faction, baseClass, level), "", true);

    /// <summary>
    /// RoleId.None stands for no choice, so the caller must test for it before acting.
    /// </summary>
    public RoleId TakeChoice() => _choice.Take(out var role) ? role : RoleId.None;

    /// <summary>
    /// The level is read when the text is made, so it follows the loaded tables. Reasons without a
    /// case of their own get the general refusal.
    /// </summary>
    public static string Describe(ClassAdvanceRejection reason) => reason switch
    {
        ClassAdvanceRejection.LevelTooLow =>
            Loc.T("Chưa đủ cấp ") + RequiredLevel + Loc.T(" để chuyển phái."),
        ClassAdvanceRejection.AlreadyAdvanced => Loc.T("Nhân vật này đã chuyển phái rồi."),
        ClassAdvanceRejection.WrongBranch => Loc.T("Phái đó không thuộc phe và nghề chính của bạn."),
        ClassAdvanceRejection.NotNearNpc =>
            Loc.T("Phải đứng trước Sứ Giả Chuyển Chức (Minh Sa Địa Thành / Âm Nguyệt Cổ Thành) mới chuyển phái được."),
        _ => Loc.T("Server từ chối."),
    };

    public void Close() => (Visible, Failure) = (false, "");
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
