/*
 * Keeps a bounded history of chat lines for all channels in one list, with unread counters beside
 * it. Add appends a line, raises Revision and counts the line unless it was seen; viewers watch
 * Revision and call CopyTo for a filtered copy. MarkRead clears the counters, and the static
 * methods turn lines, channels and rejections into text.
 */
namespace Zor.Client;

/// <summary>The last chat lines, and how many of each channel are unread.</summary>
public sealed class ChatLog : ISessionScoped
{
    public const int MaxLines = 200;

    public readonly record struct Line(
        ChatChannel Channel, string Sender, string Target, string Text, bool HasItem, ItemDetailPacket Item, int SenderVip);

    readonly List<Line> _lines = [];

    /// <summary>Loudspeaker lines count with those to the world.</summary>
    readonly int[] _unread = new int[(int)ChatChannel.Speaker];

    public IReadOnlyList<Line> Lines => _lines;

    /// <summary>Changes with every line; whoever shows them needs to look only then.</summary>
    public int Revision { get; private set; }

    public int UnreadTotal
    {
        get
        {
            var total = 0;
            foreach (var count in _unread) total += count;
            return total;
        }
    }

    public void Add(ChatChannel channel, string sender, string target, string text, bool seen, bool hasItem, ItemDetailPacket item, int senderVip)
    {
        // An empty text leaves everything untouched, Revision included.
        if (string.IsNullOrEmpty(text)) return;
        // Drops the oldest line first, so the list never grows beyond MaxLines.
        if (_lines.Count == MaxLines) _lines.RemoveAt(0);
        _lines.Add(new Line(channel, sender ?? "", target ?? "", text, hasItem, item, senderVip));
        Revision++;
        var counter = (int)(channel == ChatChannel.Speaker ? ChatChannel.World : channel);
        // The array ends before Speaker, so a channel numbered higher has no counter and is
        // skipped here. Speaker itself was mapped to World above.
        if (!seen && counter < _unread.Length) _unread[counter]++;
    }

    /// <summary>
    /// Gives 0 for Speaker, whose lines are counted under World.
    /// </summary>
    public int Unread(ChatChannel channel) => (int)channel < _unread.Length ? _unread[(int)channel] : 0;

    /// <summary>None for all channels.</summary>
    public void MarkRead(ChatChannel? channel)
    {
        if (channel == null) Array.Clear(_unread);
        else if ((int)channel < _unread.Length) _unread[(int)channel] = 0;
    }

    public void ResetForNewSession()
    {
        _lines.Clear();
        // Raised rather than set back to 0, so that a viewer holding an older number notices the
        // emptied list.
        Revision++;
        Array.Clear(_unread);
    }

    /// <summary>The lines of a channel, oldest first; of whispers only those with a partner, when there is one.</summary>
    public void CopyTo(List<Line> lines, ChatChannel? filter, string partner, string myName)
    {
        // The caller's list is reused and loses its former content.
        lines.Clear();
        foreach (var line in _lines)
        {
            // The exception works one way: the World filter also lets Speaker lines through, while
            // the Speaker filter shows no World lines.
            if (filter is { } channel && line.Channel != channel && (channel, line.Channel) is not (ChatChannel.World, ChatChannel.Speaker)) continue;
            // The partner is whoever is not the player. For myName A, a line from A to B is
            // compared by its target B, and a line from B to A by its sender B, so both sides of
            // the talk appear.
            if (filter == ChatChannel.Private && partner.Length > 0 && !Same(Same(line.Sender, myName) ? line.Target : line.Sender, partner)) continue;
            lines.Add(line);
        }
    }

    /// <summary>
    /// Without the length check, an unknown own name would match every line that has an empty
    /// sender.
    /// </summary>
    public static bool IsMine(Line line, string myName) => myName.Length > 0 && Same(line.Sender, myName);

    public static string Format(Line line)
    {
        var tag = "[" + ChannelName(line.Channel) + "] ";
        // System lines carry no sender part; elsewhere an empty sender shows as a question mark.
        return line.Channel == ChatChannel.System ? tag + line.Text : tag + (line.Sender.Length > 0 ? line.Sender : "?") + ": " + line.Text;
    }

    public static string ChannelName(ChatChannel channel) => channel switch
    {
        ChatChannel.Zone => Loc.T("Khu"),
        ChatChannel.World => Loc.T("Thế giới"),
        ChatChannel.Guild => Loc.T("Bang"),
        ChatChannel.Private => Loc.T("Riêng"),
        ChatChannel.System => Loc.T("Hệ thống"),
        ChatChannel.Party => Loc.T("Đội"),
        ChatChannel.Speaker => Loc.T("Loa"),
        _ => "?",
    };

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

    /// <summary>
    /// Ignores case without regard to the device's culture, so names match alike everywhere.
    /// </summary>
    static bool Same(string name, string other) => string.Equals(name, other, StringComparison.OrdinalIgnoreCase);
}
