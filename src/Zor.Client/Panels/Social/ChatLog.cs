namespace Zor.Client;

/// <summary>The last chat lines, and how many of each channel are unread.</summary>
public sealed class ChatLog : ISessionScoped
{
    public const int MaxLines = 200;

    public readonly record struct Line(
        ChatChannel Channel, string Sender, string Target, string Text, bool HasItem, ItemDetailPacket Item, int SenderVip);

    readonly List<Line> _lines = [];
    readonly int[] _unread = new int[Enum.GetValues<ChatChannel>().Length];

    public IReadOnlyList<Line> Lines => _lines;

    public void Add(ChatChannel channel, string sender, string target, string text, bool seen, bool hasItem, ItemDetailPacket item, int senderVip)
    {
        if (string.IsNullOrEmpty(text)) return;
        if (_lines.Count == MaxLines) _lines.RemoveAt(0);
        _lines.Add(new Line(channel, sender, target, text, hasItem, item, senderVip));
        if (!seen && (int)channel < _unread.Length) _unread[(int)channel]++;
    }

    public int Unread(ChatChannel channel) => _unread[(int)channel];

    /// <summary>None for all channels.</summary>
    public void MarkRead(ChatChannel? channel)
    {
        if (channel is { } one) _unread[(int)one] = 0;
        else Array.Clear(_unread);
    }

    public void ResetForNewSession()
    {
        _lines.Clear();
        Array.Clear(_unread);
    }

    public static string Describe(ChatRejection reason) => reason switch
    {
        ChatRejection.TooFast => Loc.T("Nói chậm lại một chút."),
        ChatRejection.Empty => Loc.T("Chưa gõ gì."),
        ChatRejection.TooLong => Loc.T("Câu quá dài — tối đa ") + ChatMessagePacket.MaxTypedLength + Loc.T(" ký tự."),
        ChatRejection.TargetNotFound => Loc.T("Không tìm thấy người đó đang online."),
        ChatRejection.NoGuild => Loc.T("Bạn chưa vào bang nào."),
        ChatRejection.ChannelNotAllowed => Loc.T("Không gửi được vào kênh này."),
        ChatRejection.NoParty => Loc.T("Bạn chưa ở tổ đội nào."),
        ChatRejection.NoSpeaker => Loc.T("Hết Loa nhỏ — mua ở Thần Y (5 ngọc)."),
        ChatRejection.OtherFaction => Loc.T("Không thể nhắn riêng cho người khác phe."),
        _ => Loc.T("Không gửi được."),
    };
}
