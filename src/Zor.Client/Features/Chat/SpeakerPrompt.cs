/*
 * Keeps one draft from Open to Close and hands the confirmed line over as a request, which the
 * owner collects with TakeLine. Draw handles typing, confirming and cancelling in one pass, and
 * sends nothing itself.
 */
namespace Zor.Client;

/// <summary>Asks for a line of the loudspeaker.</summary>
public sealed class SpeakerPrompt : IPrompt
{
    readonly FieldFocus _focus = new("SpeakerInput");
    string _draft = "", _title = "";
    Request<string> _line;

    public bool Visible { get; private set; }

    public void Open(GoodsDefinition goods)
    {
        (Visible, _draft, _title) = (true, "", goods.DisplayName);
        _focus.Reset();
        Gui.AskAnew(this);
    }

    public void Close() => Visible = false;

    public bool TakeLine([NotNullWhen(true)] out string? line) => _line.Take(out line);

    public void Draw()
    {
        var place = Prompt.Place(520, Prompt.Header + Prompt.HintHeight + 2 * Prompt.Row + 3 * Prompt.Gap + Prompt.Pad, 0.32f);
        var row = Prompt.Hint(Prompt.Frame(place, _title), Loc.T("📢 Loa — cả máy chủ thấy, chạy chữ trên đỉnh màn hình (tốn 1 Loa nhỏ)"));
        _draft = UiInput.Text(row, _draft, ChatMessagePacket.MaxTextLength, _focus);
        row.Y = row.Bottom + Prompt.Gap;
        // The button comes first in the test so that it is drawn even for an empty draft. Spaces
        // alone leave the prompt open.
        var sent = Prompt.Confirm(row, 2, Loc.T("Gửi")) && _draft.Trim().Length > 0;
        if (sent) _line.Ask(_draft.Trim());
        if (sent || Prompt.Button(row, 1, 2, Loc.T("Huỷ"))) Close();
    }
}
