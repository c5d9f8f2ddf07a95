namespace Zor.Client;

/// <summary>The code that protects the bag. The server keeps it and judges; here it is only asked for.</summary>
public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly BagLock BagLock = new();
    }

    /// <summary>The prompt for the bag's code.</summary>
    internal sealed class BagLock
    {
        /// <summary>None until the server has told it.</summary>
        public BagLockStatePacket? State;
        public readonly string[] Codes = ["", "", ""];
        public BagLockPage Page;
        public bool Open;
        public bool Required;
        public Awaited Answer;
        public FieldFocus Focus = new(BagCodeFields);
    }

    internal enum BagLockPage { Unlock, Set, Manage, Change, Remove }

    const float BagCodeGap = 8, BagCodeLabel = 124;
    const double SecondsPerMinute = 60;
    static readonly string[] BagCodeFields = ["BagLockInput", "BagLockInput2", "BagLockInput3"];

    string? BagLockButtonLabel =>
        _connection.BagLock.State is not { } state ? null : Loc.T(!state.HasPassword ? "Đặt mã" : state.Unlocked ? "Khoá" : "🔒 Mở");

    Rect BagLockPromptRect => PromptRect(
        420, PromptHeader + PromptHint + BagCodeLabels.Length * (UiInput.Height + BagCodeGap) + PromptRow + 2 * PromptGap + PromptPad, 0.26f);

    string BagLockTitle => Loc.T(_connection.BagLock.Page switch
    {
        BagLockPage.Unlock => "Mở khoá rương",
        BagLockPage.Set => "Đặt mật khẩu rương",
        BagLockPage.Manage => "Mật khẩu rương — đang mở",
        BagLockPage.Change => "Đổi mật khẩu rương",
        _ => "Bỏ mật khẩu rương",
    });

    string BagLockHint => _connection.BagLock.Page switch
    {
        BagLockPage.Unlock when _connection.BagLock.Required => Loc.T("Thao tác vừa rồi cần mở khoá rương. Mở một lần là dùng tới khi thoát game."),
        BagLockPage.Unlock => Loc.T("Nhập mật khẩu rương — mở một lần là dùng tới khi thoát game."),
        BagLockPage.Set => BagLockRules.Length + Loc.T(" chữ số. Có mã thì bỏ, bán, giao dịch, lấy kho, đổi đồ phải nhập trước."),
        BagLockPage.Manage => Loc.T("Rương mở tới khi thoát game. Quên mã thì liên hệ hỗ trợ để gỡ."),
        BagLockPage.Change => Loc.T("Nhập mã đang dùng, rồi mã mới ") + BagLockRules.Length + Loc.T(" chữ số hai lần."),
        _ => Loc.T("Nhập mã đang dùng. Bỏ rồi thì bỏ / bán / giao dịch không hỏi mã nữa."),
    };

    string[] BagCodeLabels => _connection.BagLock.Page switch
    {
        BagLockPage.Set => [Loc.T("Mã mới"), Loc.T("Nhập lại")],
        BagLockPage.Manage => [],
        BagLockPage.Change => [Loc.T("Mã đang dùng"), Loc.T("Mã mới"), Loc.T("Nhập lại mã mới")],
        _ => [Loc.T("Mật khẩu rương")],
    };

    string BagLockConfirm => Loc.T(_connection.BagLock.Page switch
    {
        BagLockPage.Unlock => "Mở khoá",
        BagLockPage.Set => "Đặt mã",
        BagLockPage.Change => "Đổi mã",
        _ => "Bỏ mã",
    });

    /// <summary>The codes are whole, and a new one was typed the same way twice.</summary>
    bool BagCodesReady => BagLockRules.IsValid(_connection.BagLock.Codes[0]) && _connection.BagLock.Page switch
    {
        BagLockPage.Set => _connection.BagLock.Codes[1] == _connection.BagLock.Codes[0],
        BagLockPage.Change => BagLockRules.IsValid(_connection.BagLock.Codes[1]) && _connection.BagLock.Codes[2] == _connection.BagLock.Codes[1],
        _ => true,
    };

    /// <param name="required">The server refused something because the bag is locked.</param>
    void OpenBagLockPrompt(bool required)
    {
        var bagLock = _connection.BagLock;
        if (bagLock.State is not { } state) return;
        (bagLock.Open, bagLock.Required) = (true, required);
        TurnBagLockPage(!state.HasPassword ? BagLockPage.Set : state.Unlocked ? BagLockPage.Manage : BagLockPage.Unlock);
    }

    void CloseBagLockPrompt()
    {
        var bagLock = _connection.BagLock;
        Array.Fill(bagLock.Codes, "");
        (bagLock.Open, bagLock.Required, _releaseKeyboardFocus) = (false, false, true);
    }

    void TurnBagLockPage(BagLockPage page)
    {
        var bagLock = _connection.BagLock;
        bagLock.Page = page;
        Array.Fill(bagLock.Codes, "");
        bagLock.Focus = new FieldFocus(BagCodeFields[..BagCodeLabels.Length]);
    }

    void SendBagLock(BagLockAction action, string password = "", string newPassword = "")
    {
        if (MyEntityId == 0) return;
        // The answer to locking is the next report.
        if (action != BagLockAction.Lock) _connection.BagLock.Answer.Ask();
        Send(new BagLockIntentPacket { Action = action, Password = password, NewPassword = newPassword });
    }

    void DrawBagLockPrompt()
    {
        var bagLock = _connection.BagLock;
        if (!bagLock.Open) return;
        var row = DrawPromptHint(DrawPromptFrame(BagLockPromptRect, BagLockTitle), BagLockHint);
        if (bagLock.Page == BagLockPage.Manage)
        {
            if (PromptButton(row, 0, 4, Loc.T("Khoá lại"))) SendBagLock(BagLockAction.Lock);
            if (PromptButton(row, 1, 4, Loc.T("Đổi mã"))) TurnBagLockPage(BagLockPage.Change);
            if (PromptButton(row, 2, 4, Loc.T("Bỏ mã"))) TurnBagLockPage(BagLockPage.Remove);
            if (PromptButton(row, 3, 4, Loc.T("Đóng"))) CloseBagLockPrompt();
            return;
        }

        var confirmed = UiInput.TakeEnter();
        row.Y = DrawBagCodes(row) + PromptGap;
        var enabled = Gui.Enabled;
        Gui.Enabled = enabled && BagCodesReady && !bagLock.Answer.Waiting;
        confirmed = PromptButton(row, 0, 2, bagLock.Answer.Waiting ? Loc.T("Đang gửi…") : BagLockConfirm) || (confirmed && Gui.Enabled);
        Gui.Enabled = enabled;
        if (PromptButton(row, 1, 2, Loc.T("Huỷ"))) CloseBagLockPrompt();
        else if (confirmed) SubmitBagLock();
    }

    /// <summary>Returns where the fields end.</summary>
    float DrawBagCodes(Rect row)
    {
        var bagLock = _connection.BagLock;
        row.Height = UiInput.Height;
        bagLock.Focus.Begin();
        var labels = BagCodeLabels;
        for (var i = 0; i < labels.Length; i++)
        {
            UiInput.Label(row with { Width = BagCodeLabel }, labels[i]);
            Gui.SetNextName(BagCodeFields[i]);
            var code = UiInput.Password(row with { X = row.X + BagCodeLabel, Width = row.Width - BagCodeLabel }, bagLock.Codes[i], '*', BagLockRules.Length);
            if (code != bagLock.Codes[i]) bagLock.Codes[i] = string.Concat(code.Where(char.IsAsciiDigit));
            row.Y += row.Height + BagCodeGap;
        }

        bagLock.Focus.End();
        return row.Y;
    }

    void SubmitBagLock()
    {
        var bagLock = _connection.BagLock;
        switch (bagLock.Page)
        {
            case BagLockPage.Unlock: SendBagLock(BagLockAction.Unlock, bagLock.Codes[0]); break;
            case BagLockPage.Set: SendBagLock(BagLockAction.Set, "", bagLock.Codes[0]); break;
            case BagLockPage.Change: SendBagLock(BagLockAction.Change, bagLock.Codes[0], bagLock.Codes[1]); break;
            case BagLockPage.Remove: SendBagLock(BagLockAction.Remove, bagLock.Codes[0]); break;
        }
    }

    void ApplyBagLockState(BagLockStatePacket state)
    {
        var bagLock = _connection.BagLock;
        bagLock.State = state;
        if (state.Result == BagLockResult.Required)
        {
            if (!bagLock.Open || bagLock.Page != BagLockPage.Unlock) OpenBagLockPrompt(true);
            return;
        }

        bagLock.Answer.Answered();
        // A plain report.
        if (state is { Result: BagLockResult.Ok, Action: BagLockAction.Query }) return;
        ShowNotice(BagLockText(state));
        if (state.Result is BagLockResult.Ok or BagLockResult.AlreadySet or BagLockResult.NotSet) CloseBagLockPrompt();
        else if (state.Result is BagLockResult.WrongPassword or BagLockResult.TooManyTries)
        {
            bagLock.Codes[0] = "";
            bagLock.Focus.Reset();
        }
    }

    static string BagLockText(BagLockStatePacket state) => state.Result switch
    {
        BagLockResult.Ok => Loc.T(state.Action switch
        {
            BagLockAction.Set => "Đã đặt mật khẩu rương. Rương đang mở tới khi thoát game.",
            BagLockAction.Unlock => "Đã mở khoá rương tới khi thoát game.",
            BagLockAction.Lock => "Đã khoá rương.",
            BagLockAction.Change => "Đã đổi mật khẩu rương.",
            _ => "Đã bỏ mật khẩu rương.",
        }),
        BagLockResult.WrongPassword => Loc.T("Sai mật khẩu rương — còn ") + state.TriesLeft + Loc.T(" lần thử."),
        BagLockResult.Invalid => Loc.T("Mật khẩu rương gồm đúng ") + BagLockRules.Length + Loc.T(" chữ số."),
        BagLockResult.AlreadySet => Loc.T("Nhân vật đã có mật khẩu rương."),
        BagLockResult.NotSet when state.Action == BagLockAction.Lock => Loc.T("Chưa đặt mật khẩu rương — bấm Đặt mã ở đầu túi đồ."),
        BagLockResult.NotSet => Loc.T("Nhân vật không còn mật khẩu rương — rương đang mở."),
        BagLockResult.TooManyTries =>
            Loc.T("Nhập sai quá nhiều lần — ") + Math.Ceiling(state.SecondsLeft / SecondsPerMinute) + Loc.T(" phút nữa mới thử lại được."),
        BagLockResult.Busy => Loc.T("Đang xử lý lần bấm trước, thử lại sau giây lát."),
        _ => Loc.T("Chưa làm được, thử lại sau."),
    };
}
