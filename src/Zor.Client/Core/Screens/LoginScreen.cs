/*
 * Draws the sign-in form in one of two shapes, chosen on each pass: the confirmation of
 * SavedAccount, or the name and password fields when that is empty. DrawForm hands DrawRows to
 * DrawPanel, which supplies the position and width for the rows. Buttons only file requests; the
 * owner collects them through the Take methods, reads Username, Password and Remember, and does
 * the signing in itself.
 */
namespace Zor.Client;

/// <summary>Signing in, or confirming the remembered account.</summary>
public sealed class LoginScreen() : AccountForm(UsernameField, PasswordName)
{
    const string UsernameField = "Username", PasswordName = "Password";
    const float Height = 326;

    string _username = "", _password = "";
    Request _submit, _register, _changeServer, _confirmSaved, _switchAccount;

    public static string ForgotNotice => Loc.T("Chưa lấy lại mật khẩu trong game được. Hãy liên hệ hỗ trợ để được đặt lại mật khẩu.");

    /// <summary>
    /// Trimmed on each read while the field keeps what was typed, so a name of blanks counts as
    /// empty. The password is left as it is, spaces included.
    /// </summary>
    public string Username => _username.Trim();
    public string Password => _password;
    public bool Remember { get; set; }

    /// <summary>The remembered account on offer; empty for none.</summary>
    public string SavedAccount { get; set; } = "";

    /// <summary>The chosen server, untranslated.</summary>
    public string ServerName { get; set; } = "";

    protected override string BusyCaption => Loc.T("Đang đăng nhập...");

    bool CanSubmit => !Busy && Username.Length > 0 && _password.Length > 0;

    /// <summary>
    /// Replaces whatever was typed before; null counts as empty.
    /// </summary>
    public void Prefill(string? username, string? password)
    {
        (_username, _password) = (username ?? "", password ?? "");
        FocusFirst();
    }

    public bool TakeSubmit() => _submit.Take();
    public bool TakeRegisterRequest() => _register.Take();
    public bool TakeChangeServer() => _changeServer.Take();
    public bool TakeConfirmSaved() => _confirmSaved.Take();
    public bool TakeSwitchAccount() => _switchAccount.Take();

    protected override void DrawForm()
    {
        DrawPanel(Height, "Ovrad", DrawRows);
        if (LeftButton(Loc.T("Quên mật khẩu"))) Notice = ForgotNotice;
        if (RightButton(Loc.T("Đăng ký"))) _register.Ask();
    }

    void DrawRows(float x, float y, float width)
    {
        // The name is translated on each draw, so it follows the current language. A dash stands
        // in while no server is set.
        UiInput.Label(new Rect(x, y, width - 80, Row), Loc.T("Máy chủ: ") + (ServerName.Length > 0 ? Loc.T(ServerName) : "—"));
        if (UiButton.Draw(new Rect(x + width - 72, y, 72, Row), Loc.T("Đổi"))) _changeServer.Ask();
        if (SavedAccount.Length > 0) DrawSavedAccount(x, y + 46, width);
        else DrawFields(x, y + 46, width);
    }

    void DrawSavedAccount(float x, float y, float width)
    {
        Caption(x, y, width, Loc.T("Tài khoản: ") + SavedAccount);
        if (UiButton.Draw(new Rect(x, y + 100, width, SubmitRow), Busy ? BusyCaption : Loc.T("Xác nhận")) || (!Busy && UiInput.TakeEnter())) _confirmSaved.Ask();
        if (UiButton.Plain(new Rect(x, y + 152, width, SubmitRow), Loc.T("Đổi tài khoản"))) _switchAccount.Ask();
    }

    void DrawFields(float x, float y, float width)
    {
        // Each field returns its text as it stands after this pass, so the result must be stored
        // or the typing is lost.
        BeginFields();
        _username = AccountField(UsernameField, x, y, width, Loc.T("Tài khoản"), _username);
        y += InputStep;
        _password = PasswordField(PasswordName, x, y, width, Loc.T("Mật khẩu"), _password);
        EndFields();

        Remember = Toggle(x, y + 56, width, Remember, Loc.T(" Nhớ đăng nhập"));
        var pressed = UiButton.Draw(new Rect(x, y + 96, width, SubmitRow), Busy ? BusyCaption : Loc.T("Đăng nhập"), CanSubmit);
        // Both operators stop early: Enter is looked for only when the button was not pressed and
        // the form is ready.
        if (pressed || (CanSubmit && UiInput.TakeEnter())) _submit.Ask();
    }
}
