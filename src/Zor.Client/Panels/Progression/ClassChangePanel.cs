/*
 * Holds the state of the class-change window and words the outcome of using a card. Waiting and
 * Failure are set from outside, while Visible changes only through Open and Close. A new session
 * goes through Close, so nothing of the old one stays on show.
 */
namespace Zor.Client;

/// <summary>The window of the class-change card.</summary>
public sealed class ClassChangePanel : IPanel, ISessionScoped
{
    public string Name => "class change";
    public bool Visible { get; private set; }
    public bool Waiting { get; set; }
    public string Failure { get; set; } = "";

    /// <summary>The role was taken up by scripture; no card changes it.</summary>
    public static bool IsHiddenRole(RoleId role) =>
        IdCatalog.IsLoaded && IdCatalog.Current.TryGetRole(role, out var definition)
        && IdCatalog.Current.BaseClasses.TryById(definition.BaseClass, out var baseClass) && baseClass.Hidden;

    public void Open(FactionId faction, RoleId role) => Visible = true;

    /// <summary>
    /// Only NoEquivalent uses itemName, the worn item that blocks the change; other results ignore
    /// it. Results without a case get the last text, which tells the player that the card is still
    /// in the bag.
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

    public void ResetForNewSession() => Close();
    /// <summary>
    /// Open only shows the window, so Waiting and Failure must be wiped here or they would still be
    /// set at the next opening.
    /// </summary>
    public void Close() => (Visible, Waiting, Failure) = (false, false, "");
    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
