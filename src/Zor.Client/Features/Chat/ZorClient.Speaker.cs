namespace Zor.Client;

/// <summary>The loudspeaker, whose lines the whole server sees.</summary>
public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Speaker Speaker = new();
    }

    /// <summary>The prompt for a line of the loudspeaker.</summary>
    internal sealed class Speaker
    {
        public bool Open;
        public string Draft = "";
        public string Title = "";
        public readonly FieldFocus Focus = new(SpeakerField);
    }

    const string SpeakerField = "SpeakerInput";

    SpeakerBanner? _speakerBanner;

    static Rect SpeakerPromptRect => Prompt.Place(520, Prompt.Header + Prompt.HintHeight + 2 * Prompt.Row + 3 * Prompt.Gap + Prompt.Pad, 0.32f);

    void QueueSpeaker(string sender, string text) => _speakerBanner?.Say(sender, text);

    void OpenSpeakerPrompt(GoodsDefinition goods)
    {
        var speaker = _character.Speaker;
        (speaker.Open, speaker.Draft, speaker.Title) = (true, "", goods.DisplayName);
        speaker.Focus.Reset();
    }

    void CloseSpeakerPrompt() => (_character.Speaker.Open, _character.Speaker.Draft, _releaseKeyboardFocus) = (false, "", true);

    void DrawSpeakerPrompt()
    {
        var speaker = _character.Speaker;
        if (!speaker.Open) return;
        var row = Prompt.Frame(SpeakerPromptRect, speaker.Title);
        row = Prompt.Hint(row, Loc.T("📢 Loa — cả máy chủ thấy, chạy chữ trên đỉnh màn hình (tốn 1 Loa nhỏ)"));
        var confirmed = UiInput.TakeEnter();
        speaker.Draft = Prompt.Field(row, speaker.Focus, SpeakerField, speaker.Draft, ChatMessagePacket.MaxTextLength);
        row.Y = row.Bottom + Prompt.Gap;
        confirmed |= Prompt.Button(row, 0, 2, Loc.T("Gửi"));
        var cancelled = Prompt.Button(row, 1, 2, Loc.T("Huỷ"));
        var text = confirmed ? speaker.Draft.Trim() : "";
        if (text.Length > 0) Send(new ChatMessagePacket { Channel = ChatChannel.Speaker, Text = text });
        if (text.Length > 0 || cancelled) CloseSpeakerPrompt();
    }
}
