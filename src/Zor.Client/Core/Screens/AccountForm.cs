namespace Zor.Client;

/// <summary>What signing in and registering share: a form on a parchment scroll under the logo, with a message that can lie above it.</summary>
public abstract class AccountForm
{
    protected const float Width = 560, Row = 32, Pad = 20, InputRow = 48, InputStep = 56, SubmitRow = 44;

    const float LabelWidth = 150, FieldX = LabelWidth + 4, InputScale = 1.5f, FirstRow = 51;
    const float OutsideRow = 40, OutsideWidth = 170, OutsideGap = 10;

    readonly FieldFocus _focus;

    /// <summary>The message that the player has closed already.</summary>
    string _dismissed = "";

    /// <summary>The one that lies over the form; empty for none.</summary>
    string _shown = "";
    Rect _box;
    float _outsideY;

    protected AccountForm(params string[] fields) => _focus = new FieldFocus(fields);

    /// <summary>A call is under way: the form shows a spinner and takes no clicks.</summary>
    public bool Busy { get; set; }

    /// <summary>A message of the form's own; it goes before the given one.</summary>
    protected string Notice { get; set; } = "";

    protected abstract string BusyCaption { get; }

    /// <summary>Painted on parchment, not on the dark frame that stands in for it.</summary>
    protected static bool OnPaper => UiSkin.PaperActive;

    public void Draw(string message)
    {
        UiScale.Apply();
        if (message.Length == 0) _dismissed = "";
        _shown = Notice.Length > 0 ? Notice : message == _dismissed ? "" : message;
        var covered = Busy || _shown.Length > 0;
        GuiShield.Draw(covered, this, static form => form.DrawForm());
        // Nobody types into a field that is covered, and afterwards it has the keyboard again.
        if (covered) Gui.Ask(this, static form => form.DrawCover());
    }

    void DrawCover()
    {
        if (_shown.Length > 0 && UiFrame.Alert(_shown, "Thông báo")) Dismiss(_shown);
        if (!Busy) return;
        // After an update the account service comes only when the world is painted anew.
        var caption = HomeService.Starting ? Loc.T("đang chuẩn bị thế giới...") : BusyCaption;
        LoadingSpinner.DrawOverlay(new Rect(0, 0, UiScale.Width, UiScale.Height), caption, true);
    }

    /// <summary>True once after the player has closed the given message. The next one may have the same words.</summary>
    public bool TakeDismissed()
    {
        var dismissed = _dismissed.Length > 0;
        _dismissed = "";
        return dismissed;
    }

    protected abstract void DrawForm();

    /// <summary>Paints the scroll and draws the rows on it; each gets the left edge, the top of the first row and the width.</summary>
    protected void DrawPanel(float height, string title, Action<float, float, float> rows)
    {
        var safe = UiScale.SafeArea;
        var top = UiFrame.StackUnderLogo(safe, height, out var hasLogo);
        _box = new Rect(safe.Center.X - Width / 2, top, Width, height);
        var paper = UiScroll.Paint(_box, hasLogo ? "" : title);
        _outsideY = _box.Bottom + (paper ? UiScroll.BelowBox : 0) + OutsideGap;
        var skin = Gui.Skin;
        try
        {
            if (paper) Gui.Skin = UiSkin.Paper();
            rows(_box.X + Pad, _box.Y + FirstRow, Width - 2 * Pad);
        }
        finally
        {
            Gui.Skin = skin;
        }
    }

    protected void FocusFirst() => _focus.Reset();

    protected void BeginFields()
    {
        _focus.Begin();
        UiInput.Begin(InputScale);
    }

    protected void EndFields()
    {
        UiInput.End();
        _focus.End();
    }

    protected static void Caption(float x, float y, float width, string text)
    {
        UiInput.Begin(InputScale);
        UiInput.Label(new Rect(x, y, width, InputRow), text);
        UiInput.End();
    }

    protected static string AccountField(string name, float x, float y, float width, string caption, string value)
    {
        UiInput.Label(new Rect(x, y, LabelWidth, InputRow), caption);
        Gui.SetNextName(name);
        return UiInput.Code(new Rect(x + FieldX, y, width - FieldX, InputRow), value, AccountRules.MaxUsernameLength);
    }

    protected static string PasswordField(string name, float x, float y, float width, string caption, string value)
    {
        UiInput.Label(new Rect(x, y, LabelWidth, InputRow), caption);
        Gui.SetNextName(name);
        return UiInput.Password(new Rect(x + FieldX, y, width - FieldX, InputRow), value, '*', AccountRules.MaxPasswordLength);
    }

    protected static bool Toggle(float x, float y, float width, bool on, string text) =>
        Gui.Toggle(new Rect(x + FieldX, y, width - FieldX, 28), on, text);

    /// <summary>The button below the panel's left edge.</summary>
    protected bool LeftButton(string label) => UiButton.Plain(new Rect(_box.X, _outsideY, OutsideWidth, OutsideRow), label);

    protected bool RightButton(string label) => UiButton.Draw(new Rect(_box.Right - OutsideWidth, _outsideY, OutsideWidth, OutsideRow), label);

    void Dismiss(string message)
    {
        if (Notice.Length > 0) Notice = "";
        else _dismissed = message;
    }
}
