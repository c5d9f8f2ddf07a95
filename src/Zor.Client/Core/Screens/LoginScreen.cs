namespace Zor.Client;

/// <summary>Signing in, or confirming the remembered account.</summary>
public sealed class LoginScreen
{
    const float Width = 560, Height = 326, Pad = 20, LabelWidth = 150;

    string _username = "", _password = "";
    Request _submit, _register, _changeServer, _confirmSaved, _switchAccount;

    public string Username => _username.Trim();
    public string Password => _password;
    public bool Remember { get; set; }

    /// <summary>The remembered account on offer; empty for none.</summary>
    public string SavedAccount { get; set; } = "";
    public string ServerName { get; set; } = "";
    public bool Busy { get; set; }

    bool CanSubmit => !Busy && Username.Length > 0 && _password.Length > 0;

    public void Prefill(string? username, string? password) => (_username, _password) = (username ?? "", password ?? "");

    public bool TakeSubmit() => _submit.Take();
    public bool TakeRegisterRequest() => _register.Take();
    public bool TakeChangeServer() => _changeServer.Take();
    public bool TakeConfirmSaved() => _confirmSaved.Take();
    public bool TakeSwitchAccount() => _switchAccount.Take();

    public void Draw(string message)
    {
        UiScale.Apply();
        var safe = UiScale.SafeArea;
        var box = new Rect(safe.Center.X - Width / 2, safe.Center.Y - Height / 2, Width, Height);
        Gui.Box(box, message);
        var (x, y, width) = (box.X + Pad, box.Y + 51, Width - 2 * Pad);
        Gui.Label(new Rect(x, y, width - 80, 32), Loc.T("Máy chủ: ") + ServerName);
        if (Gui.Button(new Rect(x + width - 72, y, 72, 32), Loc.T("Đổi"))) _changeServer.Ask();
        y += 46;
        if (SavedAccount.Length > 0)
        {
            Gui.Label(new Rect(x, y, width, 48), Loc.T("Tài khoản: ") + SavedAccount);
            if (Gui.Button(new Rect(x, y + 100, width, 44), Loc.T("Xác nhận"))) _confirmSaved.Ask();
            if (Gui.Button(new Rect(x, y + 152, width, 44), Loc.T("Đổi tài khoản"))) _switchAccount.Ask();
            return;
        }

        Gui.Label(new Rect(x, y, LabelWidth, 48), Loc.T("Tài khoản"));
        _username = Gui.TextField(new Rect(x + 154, y, width - 154, 48), _username, 32);
        Gui.Label(new Rect(x, y + 56, LabelWidth, 48), Loc.T("Mật khẩu"));
        _password = Gui.PasswordField(new Rect(x + 154, y + 56, width - 154, 48), _password, '*', 128);
        Remember = Gui.Toggle(new Rect(x + 154, y + 112, width - 154, 28), Remember, Loc.T(" Nhớ đăng nhập"));
        Gui.Enabled = CanSubmit;
        if (Gui.Button(new Rect(x, y + 152, width, 44), Loc.T(Busy ? "Đang đăng nhập..." : "Đăng nhập"))) _submit.Ask();
        Gui.Enabled = true;
        if (Gui.Button(new Rect(box.Right - 170, box.Bottom + 10, 170, 40), Loc.T("Đăng ký"))) _register.Ask();
    }
}
