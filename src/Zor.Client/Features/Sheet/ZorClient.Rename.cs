namespace Zor.Client;

public sealed partial class ZorClient
{
    const string RenameField = "RenameInput";

    readonly FieldFocus _renameFocus = new(RenameField);
    bool _renameOpen, _renameWaiting;
    string _renameDraft = "";

    static Rect RenamePromptRect => PromptRect(420, PromptHeader + PromptHint + 2 * PromptRow + 3 * PromptGap + PromptPad, 0.3f);

    void OpenRenamePrompt()
    {
        (_renameOpen, _renameDraft) = (true, Me?.Name ?? "");
        _renameFocus.Reset();
    }

    void CloseRenamePrompt() => (_renameOpen, _renameDraft, _releaseKeyboardFocus) = (false, "", true);

    void DrawRenamePrompt()
    {
        if (!_renameOpen) return;
        var row = DrawPromptFrame(RenamePromptRect, Loc.T("Thẻ Đổi Tên — nhập tên nhân vật mới"));
        row = DrawPromptHint(row, "5–24" + Loc.T(" ký tự, chữ và số. Tên cũ được giữ cho bạn 7 ngày."));
        var confirmed = TakeEnter();
        _renameDraft = DrawPromptField(row, _renameFocus, RenameField, _renameDraft, CharacterNameRules.MaxLength);
        row.Y = row.Bottom + PromptGap;
        var name = CharacterNameRules.Normalize(_renameDraft);
        var enabled = Gui.Enabled;
        Gui.Enabled = enabled && !_renameWaiting && name != Me?.Name && CharacterNameRules.IsValid(name);
        confirmed = PromptButton(row, 0, 2, _renameWaiting ? Loc.T("Đang đổi…") : Loc.T("Đổi tên")) || (confirmed && Gui.Enabled);
        Gui.Enabled = enabled;
        if (PromptButton(row, 1, 2, Loc.T("Huỷ"))) CloseRenamePrompt();
        // The question stays until the server has answered: another name may be needed.
        else if (confirmed) _renameWaiting = SendConnected(new RenameIntentPacket { Name = name });
    }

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
        var role = _classChange.TakeChoice();
        if (!role.IsNone && _myEntityId != 0) Send(new ClassChangeIntentPacket { Role = role });
    }

    void ApplyClassChangeResult(ClassChangeResult result, RoleId role, string itemName)
    {
        _classChange.Waiting = false;
        if (result != ClassChangeResult.Ok)
        {
            _classChange.Failure = ClassChangePanel.Describe(result, itemName);
            ShowNotice(_classChange.Failure);
            return;
        }

        _classChange.Close();
        var name = IdCatalog.IsLoaded ? IdCatalog.Current.Roles.DisplayName(role) : "";
        ShowNotice(Loc.T("Đã chuyển sang phái ") + name + Loc.T(". Mở bảng Kỹ năng để học lại chiêu."));
    }
}
