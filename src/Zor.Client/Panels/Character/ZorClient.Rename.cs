/*
 * Places and closes the rename prompt, words the results of a rename, and ends a class change by
 * showing its outcome.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    const float RenamePromptWidth = 420, RenamePromptHeight = 140;

    bool _renameOpen, _renameWaiting;
    string _renameDraft = "";

    static Rect RenamePromptRect
    {
        get
        {
            // The width shrinks with a narrow safe area: 360 gives a prompt of 360, 1000 gives the
            // full 420. The top lies 30% down, so 240 below the upper edge at a height of 800.
            var safe = UiScale.SafeArea;
            var width = Math.Min(RenamePromptWidth, safe.Width);
            return new Rect(safe.Center.X - width / 2, safe.Y + 0.3f * safe.Height, width, RenamePromptHeight);
        }
    }

    /// <summary>
    /// Also throws the draft away and asks for the keyboard focus to be released.
    /// </summary>
    void CloseRenamePrompt() => (_renameOpen, _renameDraft, _releaseKeyboardFocus) = (false, "", true);

    /// <summary>
    /// Results without their own text share the last, general one.
    /// </summary>
    static string RenameResultText(RenameResult result) => result switch
    {
        RenameResult.NoCard => Loc.T("Bạn không còn Thẻ Đổi Tên."),
        RenameResult.InvalidName => Loc.T("Tên dài ") + "5–24" + Loc.T(" ký tự, chỉ gồm chữ, số và dấu cách đơn."),
        RenameResult.SameName => Loc.T("Tên mới trùng tên hiện tại."),
        RenameResult.NameTaken => Loc.T("Tên này đã có người dùng."),
        RenameResult.NameReserved => Loc.T("Tên này vừa được người khác đổi đi, đang giữ chỗ cho họ. Chọn tên khác nhé."),
        RenameResult.Busy => Loc.T("Đang bận (giao dịch / đang đổi tên). Thử lại sau giây lát."),
        _ => Loc.T("Không đổi được tên lúc này. Thẻ vẫn còn trong túi."),
    };

    void TickClassChange()
    {
    }

    void ApplyClassChangeResult(ClassChangeResult result, RoleId role, string itemName)
    {
        // Comes before the check, so that success and failure both end the wait.
        _classChange.Waiting = false;
        if (result != ClassChangeResult.Ok)
        {
            // On failure the panel isn't closed here; the reason stays on it and is shown as a
            // notice too.
            _classChange.Failure = ClassChangePanel.Describe(result, itemName);
            ShowNotice(_classChange.Failure);
            return;
        }

        _classChange.Close();
        // Without the catalog the name is blank, but the notice still appears.
        var name = IdCatalog.IsLoaded ? IdCatalog.Current.Roles.DisplayName(role) : "";
        ShowNotice(Loc.T("Đã chuyển sang phái ") + name + Loc.T(". Mở bảng Kỹ năng để học lại chiêu."));
    }
}
