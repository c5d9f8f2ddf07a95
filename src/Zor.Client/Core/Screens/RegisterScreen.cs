/*
 * Draws the form for a new account and checks it on each pass in two ways: TypedProblem feeds the
 * visible message and skips empty fields, while LocalProblem decides whether the form may be sent.
 * Both take codes from AccountRules, let AccountText word them, and compare the two passwords
 * last. Presses become requests, which the owner collects through TakeSubmit and TakeCancel before
 * reading Username and Password.
 */
namespace Zor.Client;

/// <summary>A new account, checked while it is typed.</summary>
public sealed class RegisterScreen() : AccountForm(UsernameField, PasswordName, ConfirmationField)
{
    const string UsernameField = "RegUsername", PasswordName = "RegPassword", ConfirmationField = "RegConfirm";
    const float Height = 362;

    static readonly Color ErrorOnDark = new(1, 0.55f, 0.5f), HintOnDark = new(0.85f, 0.8f, 0.7f);

    string _username = "", _password = "", _confirmation = "";
    Request _submit, _cancel;
    GuiStyle? _hintStyle, _errorStyle;

    /// <summary>
    /// Normalised on each read, so the rules judge the very name that the owner gets, while the
    /// field keeps what was typed.
    /// </summary>
    public string Username => AccountRules.Normalize(_username);
    public string Password => _password;

    /// <summary>What keeps the form from being sent; empty when it is fine.</summary>
    public string LocalProblem =>
        AccountText.Describe(AccountRules.UsernameProblem(Username) ?? AccountRules.PasswordProblem(_password)) is { Length: > 0 } problem
            ? problem
            : Mismatch;

    /// <summary>The same for the fields that have text, so that an untouched form complains of nothing.</summary>
    public string TypedProblem
    {
        // Only one problem is reported, in the order name, password, confirmation. An empty name
        // is skipped, so a password typed first is still judged.
        get
        {
            var code = Username.Length > 0 ? AccountRules.UsernameProblem(Username) : null;
            if (code == null && _password.Length > 0) code = AccountRules.PasswordProblem(_password);
            return code != null ? AccountText.Describe(code) : _confirmation.Length > 0 ? Mismatch : "";
        }
    }

    protected override string BusyCaption => Loc.T("Đang tạo tài khoản...");

    /// <summary>
    /// Compared exactly, case included. Two empty passwords match, so it is left to the password
    /// rules to judge an empty one.
    /// </summary>
    string Mismatch => _password == _confirmation ? "" : Loc.T("Mật khẩu không khớp nhau.");

    /// <summary>
    /// Lifts Busy as well, since a form that is still busy cannot be sent.
    /// </summary>
    public void Reset()
    {
        (_username, _password, _confirmation, Busy) = ("", "", "", false);
        FocusFirst();
    }

    public bool TakeSubmit() => _submit.Take();
    public bool TakeCancel() => _cancel.Take();

    protected override void DrawForm()
    {
        DrawPanel(Height, Loc.T("Tạo tài khoản"), DrawRows);
        if (LeftButton(Loc.T("Đăng nhập"))) _cancel.Ask();
    }

    void DrawRows(float x, float y, float width)
    {
        EnsureStyles();
        var hint = Loc.T("Tài khoản ") + AccountRules.MinUsernameLength + "–" + AccountRules.MaxUsernameLength
            + Loc.T(" ký tự: chữ, số, _ . - (không dấu, không cách). Mật khẩu từ ") + AccountRules.MinPasswordLength + Loc.T(" ký tự.");
        Gui.Label(new Rect(x, y, width, 34), hint, _hintStyle);
        // Read before the fields are drawn, so the message follows a keystroke one pass later.
        if (TypedProblem is { Length: > 0 } problem) Gui.Label(new Rect(x, y + 36, width, 22), problem, _errorStyle);

        y += 62;
        BeginFields();
        _username = AccountField(UsernameField, x, y, width, Loc.T("Tài khoản"), _username);
        y += InputStep;
        _password = PasswordField(PasswordName, x, y, width, Loc.T("Mật khẩu"), _password);
        y += InputStep;
        _confirmation = PasswordField(ConfirmationField, x, y, width, Loc.T("Nhập lại"), _confirmation);
        EndFields();

        // Worked out after the fields, so it judges the text of this very pass. LocalProblem is
        // asked because it puts empty fields to the rules too, about which TypedProblem keeps
        // silent.
        var ready = !Busy && LocalProblem.Length == 0;
        var pressed = UiButton.Draw(new Rect(x, y + 60, width, SubmitRow), Loc.T(Busy ? "Đang tạo..." : "Đăng ký"), ready);
        if (pressed || (ready && UiInput.TakeEnter())) _submit.Ask();
    }

    void EnsureStyles()
    {
        _hintStyle ??= new GuiStyle(Gui.Skin.Label) { FontSize = 13, WordWrap = true };
        _errorStyle ??= new GuiStyle(Gui.Skin.Label) { Clip = true };
        // The styles are made once, but the colours are set on each pass, because they depend on
        // whether the form now stands on paper.
        _hintStyle.SetTextColor(OnPaper ? UiInk.Dim : HintOnDark);
        _errorStyle.SetTextColor(OnPaper ? UiInk.Bad : ErrorOnDark);
    }
}
