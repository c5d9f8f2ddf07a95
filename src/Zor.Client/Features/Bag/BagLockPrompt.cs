/*
 * A prompt with five pages for unlocking the bag and for setting, changing or removing its code.
 * Open picks the page from the server's state, Draw fills Codes, and Submit or a button turns them
 * into an intent that waits in _request until TakeRequest fetches it. The server's reply comes
 * back through Apply, which closes the prompt or lets the player try again, and returns the text
 * to show. _answer keeps the confirm button shut between the two.
 */
namespace Zor.Client;

/// <summary>Asks for the code that protects the bag. The server keeps it and judges.</summary>
public sealed class BagLockPrompt : IPrompt
{
    enum Page { Unlock, Set, Manage, Change, Remove }

    /// <param name="Fields">What stands before each field.</param>
    sealed record PageTexts(string Title, string Hint, string Confirm, params string[] Fields);

    const float FieldGap = 8, LabelWidth = 124;
    /// <summary>
    /// A double, so that the division in Describe keeps its fraction and can be rounded up: 61
    /// seconds left are told as 2 minutes.
    /// </summary>
    const double SecondsPerMinute = 60;
    /// <summary>
    /// One name for each entry of Codes. Change uses all three; a page with more fields would need
    /// both arrays to grow, as Turn slices this one and DrawFields indexes both.
    /// </summary>
    static readonly string[] FieldNames = ["BagLockInput", "BagLockInput2", "BagLockInput3"];

    /// <summary>
    /// Both parts of the key matter, though only Unlock words its hint by Required.
    /// </summary>
    readonly Wording<(Page Page, bool Required), PageTexts> _texts = new(told => TextsOf(told.Page, told.Required));
    Request<BagLockIntentPacket> _request;
    Awaited _answer;
    FieldFocus _focus = new(FieldNames);
    Page _page;

    /// <summary>The server refused something because the bag is locked.</summary>
    bool _required;

    public bool Visible { get; private set; }

    /// <summary>As they are typed.</summary>
    internal string[] Codes { get; } = ["", "", ""];

    PageTexts Texts => _texts.For((_page, _required));

    /// <summary>The codes are whole, and a new one was typed the same way twice.</summary>
    bool Ready => BagLockRules.IsValid(Codes[0]) && _page switch
    {
        Page.Set => Codes[1] == Codes[0],
        Page.Change => BagLockRules.IsValid(Codes[1]) && Codes[2] == Codes[1],
        _ => true,
    };

    /// <summary>
    /// The strings after the button's text become Fields, and their order is that of Codes: on
    /// Change the current code is 0, the new one 1 and its repetition 2. Ready and Submit rely on
    /// this. Manage has no fields and an empty Confirm, because Draw gives it buttons of its own.
    /// </summary>
    static PageTexts TextsOf(Page page, bool required) => page switch
    {
        Page.Unlock => new(
            Loc.T("Mở khoá rương"),
            required ? Loc.T("Thao tác vừa rồi cần mở khoá rương. Mở một lần là dùng tới khi thoát game.")
                : Loc.T("Nhập mật khẩu rương — mở một lần là dùng tới khi thoát game."),
            Loc.T("Mở khoá"), Loc.T("Mật khẩu rương")),
        Page.Set => new(
            Loc.T("Đặt mật khẩu rương"), BagLockRules.Length + Loc.T(" chữ số. Có mã thì bỏ, bán, giao dịch, lấy kho, đổi đồ phải nhập trước."),
            Loc.T("Đặt mã"), Loc.T("Mã mới"), Loc.T("Nhập lại")),
        Page.Manage => new(Loc.T("Mật khẩu rương — đang mở"), Loc.T("Rương mở tới khi thoát game. Quên mã thì liên hệ hỗ trợ để gỡ."), ""),
        Page.Change => new(
            Loc.T("Đổi mật khẩu rương"), Loc.T("Nhập mã đang dùng, rồi mã mới ") + BagLockRules.Length + Loc.T(" chữ số hai lần."),
            Loc.T("Đổi mã"), Loc.T("Mã đang dùng"), Loc.T("Mã mới"), Loc.T("Nhập lại mã mới")),
        _ => new(
            Loc.T("Bỏ mật khẩu rương"), Loc.T("Nhập mã đang dùng. Bỏ rồi thì bỏ / bán / giao dịch không hỏi mã nữa."),
            Loc.T("Bỏ mã"), Loc.T("Mật khẩu rương")),
    };

    /// <summary>Of the button in the bag.</summary>
    public static string ButtonLabel(BagLockStatePacket state) => Loc.T(!state.HasPassword ? "Đặt mã" : state.Unlocked ? "Khoá" : "🔒 Mở");

    public bool TakeRequest(out BagLockIntentPacket intent) => _request.Take(out intent);

    public void Open(BagLockStatePacket state, bool required = false)
    {
        (Visible, _required) = (true, required);
        // Without a code there is only one to set; with a code, an open bag leads to Manage and a
        // locked one to Unlock.
        Turn(!state.HasPassword ? Page.Set : state.Unlocked ? Page.Manage : Page.Unlock);
        Gui.AskAnew(this);
    }

    /// <summary>
    /// _answer isn't touched: a prompt that is opened again while a request is still waiting keeps
    /// its confirm button shut.
    /// </summary>
    public void Close()
    {
        (Visible, _required) = (false, false);
        Array.Fill(Codes, "");
    }

    void Turn(Page page)
    {
        // Must be set before Texts is read below, which looks up the fields of the current page:
        // one name is focusable on Unlock, three on Change, none on Manage.
        _page = page;
        Array.Fill(Codes, "");
        _focus = new FieldFocus(FieldNames[..Texts.Fields.Length]);
    }

    /// <returns>What is to be told to the player; empty for nothing.</returns>
    public string Apply(BagLockStatePacket state)
    {
        if (state.Result == BagLockResult.Required)
        {
            // Open would wipe the digits already typed, so an Unlock page that is up stays as it
            // is.
            if (Visible && _page == Page.Unlock) Gui.AskAnew(this);
            else Open(state, required: true);
            return "";
        }

        // A plain report.
        if (state is { Result: BagLockResult.Ok, Action: BagLockAction.Query }) return "";
        // The plain report has to return before this; otherwise one that comes in between would
        // end the waiting and let a second request out.
        _answer.Answered();
        // These three results settle the matter, so the prompt closes. Invalid, Busy and the rest
        // leave it open with what was typed.
        if (state.Result is BagLockResult.Ok or BagLockResult.AlreadySet or BagLockResult.NotSet) Close();
        else if (state.Result is BagLockResult.WrongPassword or BagLockResult.TooManyTries)
        {
            // Only the first code is cleared: on Change that is the current one, and the new code
            // typed twice stays for the next try.
            Codes[0] = "";
            _focus.Reset();
        }

        Gui.AskAnew(this);
        return Describe(state);
    }

    public void Draw()
    {
        var texts = Texts;
        // Each field adds its own height and the gap of 8, so Manage, without fields, shrinks to
        // the hint and one row of buttons.
        var height = Prompt.Header + Prompt.HintHeight + texts.Fields.Length * (UiInput.Height + FieldGap) + Prompt.Row + 2 * Prompt.Gap + Prompt.Pad;
        var row = Prompt.Hint(Prompt.Frame(Prompt.Place(420, height, 0.26f), texts.Title), texts.Hint);
        if (_page == Page.Manage)
        {
            // Locking doesn't wait on _answer; Apply closes the prompt when the server's Ok
            // arrives.
            if (Prompt.Button(row, 0, 4, Loc.T("Khoá lại"))) Ask(BagLockAction.Lock);
            if (Prompt.Button(row, 1, 4, Loc.T("Đổi mã"))) Turn(Page.Change);
            if (Prompt.Button(row, 2, 4, Loc.T("Bỏ mã"))) Turn(Page.Remove);
            if (Prompt.Button(row, 3, 4, Loc.T("Đóng"))) Close();
            return;
        }

        // The fields are drawn before the button, so Ready below judges the codes as they stand in
        // this frame.
        row.Y = DrawFields(row, texts.Fields) + Prompt.Gap;
        if (Prompt.Confirm(row, 2, _answer.Waiting ? Loc.T("Đang gửi…") : texts.Confirm, Ready && !_answer.Waiting)) Submit();
        if (Prompt.Button(row, 1, 2, Loc.T("Huỷ"))) Close();
    }

    /// <summary>Returns where the fields end.</summary>
    float DrawFields(Rect row, string[] labels)
    {
        row.Height = UiInput.Height;
        _focus.Begin();
        for (var i = 0; i < labels.Length; i++)
        {
            UiInput.Label(row with { Width = LabelWidth }, labels[i]);
            Gui.SetNextName(FieldNames[i]);
            var code = UiInput.Password(row with { X = row.X + LabelWidth, Width = row.Width - LabelWidth }, Codes[i], '*', BagLockRules.Length);
            // Only ASCII digits stay, so a typed or pasted "12a4" becomes "124". Ready then sees
            // too short a code instead of one with a letter in it.
            if (code != Codes[i]) Codes[i] = string.Concat(code.Where(char.IsAsciiDigit));
            row.Y += row.Height + FieldGap;
        }

        _focus.End();
        return row.Y;
    }

    /// <summary>
    /// Doesn't look at Ready itself; Draw does so before calling. On Manage it does nothing.
    /// </summary>
    internal void Submit()
    {
        switch (_page)
        {
            case Page.Unlock: Ask(BagLockAction.Unlock, Codes[0]); break;
            // The code goes out as the new password, with an empty old one. The repetition, here
            // and on Change, serves only Ready and isn't sent.
            case Page.Set: Ask(BagLockAction.Set, "", Codes[0]); break;
            case Page.Change: Ask(BagLockAction.Change, Codes[0], Codes[1]); break;
            case Page.Remove: Ask(BagLockAction.Remove, Codes[0]); break;
        }
    }

    void Ask(BagLockAction action, string password = "", string newPassword = "")
    {
        // The answer to locking is the next report.
        if (action != BagLockAction.Lock)
        {
            _answer.Ask();
            Gui.AskNoMore(this);
        }

        _request.Ask(new BagLockIntentPacket { Action = action, Password = password, NewPassword = newPassword });
    }

    /// <summary>
    /// Under Ok the last case can only be Remove, because Apply returns before this for an accepted
    /// Query. A lock that was refused for want of a code gets its own hint, ahead of the general
    /// NotSet.
    /// </summary>
    static string Describe(BagLockStatePacket state) => state.Result switch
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
