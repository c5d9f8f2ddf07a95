namespace Zor.Client;

/// <summary>The loudspeaker, whose lines the whole server sees.</summary>
public sealed partial class ZorClient
{
    const string SpeakerField = "SpeakerInput";

    SpeakerBanner? _speakerBanner;
    readonly FieldFocus _speakerFocus = new(SpeakerField);
    string _speakerDraft = "", _speakerTitle = "";
    bool _speakerPromptOpen;

    static Rect SpeakerPromptRect => PromptRect(520, PromptHeader + PromptHint + 2 * PromptRow + 3 * PromptGap + PromptPad, 0.32f);

    void QueueSpeaker(string sender, string text) => _speakerBanner?.Say(sender, text);

    void OpenSpeakerPrompt(GoodsDefinition goods)
    {
        (_speakerPromptOpen, _speakerDraft, _speakerTitle) = (true, "", goods.DisplayName);
        _speakerFocus.Reset();
    }

    void CloseSpeakerPrompt() => (_speakerPromptOpen, _speakerDraft, _releaseKeyboardFocus) = (false, "", true);

    void DrawSpeakerPrompt()
    {
        if (!_speakerPromptOpen) return;
        var row = DrawPromptFrame(SpeakerPromptRect, _speakerTitle);
        row = DrawPromptHint(row, Loc.T("📢 Loa — cả máy chủ thấy, chạy chữ trên đỉnh màn hình (tốn 1 Loa nhỏ)"));
        var confirmed = TakeEnter();
        _speakerDraft = DrawPromptField(row, _speakerFocus, SpeakerField, _speakerDraft, ChatMessagePacket.MaxTextLength);
        row.Y = row.Bottom + PromptGap;
        confirmed |= PromptButton(row, 0, 2, Loc.T("Gửi"));
        var cancelled = PromptButton(row, 1, 2, Loc.T("Huỷ"));
        var text = confirmed ? _speakerDraft.Trim() : "";
        if (text.Length > 0) Send(new ChatMessagePacket { Channel = ChatChannel.Speaker, Text = text });
        if (text.Length > 0 || cancelled) CloseSpeakerPrompt();
    }
}
