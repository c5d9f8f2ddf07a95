/*
 * Keeps the draft of a new character name and hands the confirmed one out as a request. Open comes
 * first, since it seeds both the draft and the name to compare with. Draw then edits the draft,
 * and a confirm stores the name for TakeName and starts the wait that Apply ends. A refusal keeps
 * the draft and asks anew; success closes the prompt.
 */
namespace Zor.Client;

/// <summary>Asks for the character's new name. The question stays until the server has taken one: another may be needed.</summary>
public sealed class RenamePrompt : IPrompt
{
    readonly FieldFocus _focus = new("RenameInput") { Selects = true };
    string _draft = "", _now = "";
    Request<string> _name;
    Awaited _answer;

    public bool Visible { get; private set; }

    /// <param name="now">The name that the character has.</param>
    public void Open(string now)
    {
        (Visible, _draft, _now) = (true, now, now);
        _focus.Reset();
        Gui.AskAnew(this);
    }

    public void Close() => Visible = false;

    public bool TakeName([NotNullWhen(true)] out string? name) => _name.Take(out name);

    /// <returns>What is to be told to the player.</returns>
    public string Apply(RenameResultPacket result)
    {
        _answer.Answered();
        if (result.Result != RenameResult.Ok)
        {
            Gui.AskAnew(this);
            return Describe(result.Result);
        }

        Close();
        return Loc.T("Đã đổi tên thành «") + result.Name + "».";
    }

    public void Draw()
    {
        var place = Prompt.Place(420, Prompt.Header + Prompt.HintHeight + 2 * Prompt.Row + 3 * Prompt.Gap + Prompt.Pad, 0.3f);
        var row = Prompt.Frame(place, Loc.T("Thẻ Đổi Tên — nhập tên nhân vật mới"));
        row = Prompt.Hint(row, "5–24" + Loc.T(" ký tự, chữ và số. Tên cũ được giữ cho bạn 7 ngày."));
        _draft = UiInput.Text(row, _draft, CharacterNameRules.MaxLength, _focus);
        row.Y = row.Bottom + Prompt.Gap;
        // The normalized form is compared, checked and sent, while the field goes on showing what
        // was typed.
        var name = CharacterNameRules.Normalize(_draft);
        // Right after Open the draft equals _now, so the button stays off until the name differs.
        // It is off as well while an answer is due, which prevents a second request.
        var ready = !_answer.Waiting && name != _now && CharacterNameRules.IsValid(name);
        if (Prompt.Confirm(row, 2, _answer.Waiting ? Loc.T("Đang đổi…") : Loc.T("Đổi tên"), ready))
        {
            _name.Ask(name);
            _answer.Ask();
            // Visible stays true, so a refusal finds the prompt and its draft still there.
            Gui.AskNoMore(this);
        }

        if (Prompt.Button(row, 1, 2, Loc.T("Huỷ"))) Close();
    }

    static string Describe(RenameResult result) => result switch
    {
        RenameResult.NoCard => Loc.T("Bạn không còn Thẻ Đổi Tên."),
        RenameResult.InvalidName => Loc.T("Tên dài ") + "5–24" + Loc.T(" ký tự, chỉ gồm chữ, số và dấu cách đơn."),
        RenameResult.SameName => Loc.T("Tên mới trùng tên hiện tại."),
        RenameResult.NameTaken => Loc.T("Tên này đã có người dùng."),
        RenameResult.NameReserved => Loc.T("Tên này vừa được người khác đổi đi, đang giữ chỗ cho họ. Chọn tên khác nhé."),
        RenameResult.Busy => Loc.T("Đang bận (giao dịch / đang đổi tên). Thử lại sau giây lát."),
        _ => Loc.T("Không đổi được tên lúc này. Thẻ vẫn còn trong túi."),
    };
}
