namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly Renaming Rename = new();
    }

    /// <summary>The prompt for a new name.</summary>
    internal sealed class Renaming
    {
        public bool Open;
        public Awaited Answer;
        public string Draft = "";
        public readonly FieldFocus Focus = new(RenameField);
    }

    const string RenameField = "RenameInput";

    static Rect RenamePromptRect => Prompt.Place(420, Prompt.Header + Prompt.HintHeight + 2 * Prompt.Row + 3 * Prompt.Gap + Prompt.Pad, 0.3f);

    void OpenRenamePrompt()
    {
        var rename = _connection.Rename;
        (rename.Open, rename.Draft) = (true, Me?.Name ?? "");
        rename.Focus.Reset();
    }

    void CloseRenamePrompt() => (_connection.Rename.Open, _connection.Rename.Draft, _releaseKeyboardFocus) = (false, "", true);

    void DrawRenamePrompt()
    {
        var rename = _connection.Rename;
        if (!rename.Open) return;
        var row = Prompt.Frame(RenamePromptRect, Loc.T("Thẻ Đổi Tên — nhập tên nhân vật mới"));
        row = Prompt.Hint(row, "5–24" + Loc.T(" ký tự, chữ và số. Tên cũ được giữ cho bạn 7 ngày."));
        var confirmed = UiInput.TakeEnter();
        rename.Draft = Prompt.Field(row, rename.Focus, RenameField, rename.Draft, CharacterNameRules.MaxLength);
        row.Y = row.Bottom + Prompt.Gap;
        var name = CharacterNameRules.Normalize(rename.Draft);
        var enabled = Gui.Enabled;
        Gui.Enabled = enabled && !rename.Answer.Waiting && name != Me?.Name && CharacterNameRules.IsValid(name);
        confirmed = Prompt.Button(row, 0, 2, rename.Answer.Waiting ? Loc.T("Đang đổi…") : Loc.T("Đổi tên")) || (confirmed && Gui.Enabled);
        Gui.Enabled = enabled;
        if (Prompt.Button(row, 1, 2, Loc.T("Huỷ"))) CloseRenamePrompt();
        // The question stays until the server has answered: another name may be needed.
        else if (confirmed && SendConnected(new RenameIntentPacket { Name = name })) rename.Answer.Ask();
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

    void ApplyRenameResult(RenameResultPacket result)
    {
        _connection.Rename.Answer.Answered();
        if (result.Result == RenameResult.Ok)
        {
            CloseRenamePrompt();
            ShowNotice(Loc.T("Đã đổi tên thành «") + result.Name + "».");
        }
        else ShowNotice(RenameResultText(result.Result));
    }
}
