namespace Zor.Client;

/// <summary>Asks for a line of the loudspeaker.</summary>
public sealed class SpeakerPrompt : IPrompt
{
    const string FieldName = "SpeakerInput";

    readonly FieldFocus _focus = new(FieldName);
    string _draft = "", _title = "";
    Request<string> _line;

    public bool Visible { get; private set; }

    public void Open(GoodsDefinition goods)
    {
        (Visible, _draft, _title) = (true, "", goods.DisplayName);
        _focus.Reset();
    }

    public void Close() => Visible = false;

    public bool TakeLine([NotNullWhen(true)] out string? line) => _line.Take(out line);

    public void Draw()
    {
        var place = Prompt.Place(520, Prompt.Header + Prompt.HintHeight + 2 * Prompt.Row + 3 * Prompt.Gap + Prompt.Pad, 0.32f);
        var row = Prompt.Hint(Prompt.Frame(place, _title), Loc.T("📢 Loa — cả máy chủ thấy, chạy chữ trên đỉnh màn hình (tốn 1 Loa nhỏ)"));
        var confirmed = UiInput.TakeEnter();
        _draft = Prompt.Field(row, _focus, FieldName, _draft, ChatMessagePacket.MaxTextLength);
        row.Y = row.Bottom + Prompt.Gap;
        confirmed |= Prompt.Button(row, 0, 2, Loc.T("Gửi"));
        var cancelled = Prompt.Button(row, 1, 2, Loc.T("Huỷ"));
        var text = confirmed ? _draft.Trim() : "";
        if (text.Length > 0) _line.Ask(text);
        if (text.Length > 0 || cancelled) Close();
    }
}
