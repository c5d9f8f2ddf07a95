namespace Zor.Client;

/// <summary>A new account.</summary>
public sealed class RegisterScreen
{
    const float Width = 560, Height = 344, Pad = 20, LabelWidth = 150;

    string _username = "", _password = "", _confirmation = "";
    Request _submit, _cancel;

    public string Username => AccountRules.Normalize(_username);
    public string Password => _password;
    public bool Busy { get; set; }

    /// <summary>What keeps the form from being sent; empty when it is fine.</summary>
    public string LocalProblem =>
        AccountText.Describe(AccountRules.UsernameProblem(Username) ?? AccountRules.PasswordProblem(_password)) is { Length: > 0 } problem
            ? problem
            : _password == _confirmation ? "" : Loc.T("Mật khẩu không khớp nhau.");

    public void Reset() => (_username, _password, _confirmation, Busy) = ("", "", "", false);

    public bool TakeSubmit() => _submit.Take();
    public bool TakeCancel() => _cancel.Take();

    public void Draw(string message)
    {
        UiScale.Apply();
        var safe = UiScale.SafeArea;
        var box = new Rect(safe.Center.X - Width / 2, safe.Center.Y - Height / 2, Width, Height);
        Gui.Box(box, message);
        var (x, y, width) = (box.X + Pad, box.Y + 113, Width - 2 * Pad);
        _username = Gui.TextField(new Rect(x + 154, y, width - 154, 48), _username, 32);
        _password = Gui.PasswordField(new Rect(x + 154, y + 56, width - 154, 48), _password, '*', 128);
        _confirmation = Gui.PasswordField(new Rect(x + 154, y + 112, width - 154, 48), _confirmation, '*', 128);
        Gui.Enabled = !Busy && LocalProblem.Length == 0;
        if (Gui.Button(new Rect(x, y + 172, width, 44), Loc.T(Busy ? "Đang tạo..." : "Đăng ký"))) _submit.Ask();
        Gui.Enabled = true;
        if (Gui.Button(new Rect(box.X, box.Bottom + 10, 170, 40), Loc.T("Đăng nhập"))) _cancel.Ask();
    }
}
