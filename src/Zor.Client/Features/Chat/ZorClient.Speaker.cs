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

    static Rect SpeakerPromptRect => PromptRect(520, PromptHeader + PromptHint + 2 * PromptRow + 3 * PromptGap + PromptPad, 0.32f);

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
        var row = DrawPromptFrame(SpeakerPromptRect, speaker.Title);
        row = DrawPromptHint(row, Loc.T("📢 Loa — cả máy chủ thấy, chạy chữ trên đỉnh màn hình (tốn 1 Loa nhỏ)"));
        var confirmed = UiInput.TakeEnter();
        speaker.Draft = DrawPromptField(row, speaker.Focus, SpeakerField, speaker.Draft, ChatMessagePacket.MaxTextLength);
        row.Y = row.Bottom + PromptGap;
        confirmed |= PromptButton(row, 0, 2, Loc.T("Gửi"));
        var cancelled = PromptButton(row, 1, 2, Loc.T("Huỷ"));
        var text = confirmed ? speaker.Draft.Trim() : "";
        if (text.Length > 0) Send(new ChatMessagePacket { Channel = ChatChannel.Speaker, Text = text });
        if (text.Length > 0 || cancelled) CloseSpeakerPrompt();
    }
}
