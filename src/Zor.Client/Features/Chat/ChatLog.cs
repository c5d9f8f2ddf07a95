namespace Zor.Client;

/// <summary>The last chat lines of every channel, and how many of each are unread.</summary>
public sealed class ChatLog
{
    public const int Capacity = 200, ChannelCount = 6;

    /// <summary>Stands before the name of a VIP, where the window draws the badge.</summary>
    public const string VipPad = "     ";

    /// <param name="Sender">Empty when nobody speaks.</param>
    /// <param name="Target">Whom a whisper is for.</param>
    /// <param name="Item">What is shown off; only with <paramref name="HasItem"/>.</param>
    /// <param name="Number">No other line ever has the same.</param>
    public readonly record struct Line(
        ChatChannel Channel, string Sender, string Target, string Text, byte Vip = 0, bool HasItem = false, ItemDetailPacket Item = default, int Number = 0);

    readonly List<Line> _lines = new(Capacity);

    /// <summary>Loudspeaker lines count with those to the world.</summary>
    readonly int[] _unread = new int[ChannelCount];
    readonly Dictionary<string, int> _unreadFrom = new(StringComparer.OrdinalIgnoreCase);

    public int Count => _lines.Count;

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

    /// <param name="seen">The player knows it already, so it doesn't count as unread.</param>
    public void Add(ChatChannel channel, string? sender, string? target, string? text, bool seen, bool hasItem, ItemDetailPacket item, byte vip)
    {
        if (string.IsNullOrEmpty(text)) return;
        if (_lines.Count >= Capacity) _lines.RemoveAt(0);
        _lines.Add(new Line(channel, sender ?? "", target ?? "", text, vip, hasItem, item, ++Revision));
        if (seen) return;
        var counter = (int)(channel == ChatChannel.Speaker ? ChatChannel.World : channel);
        if (counter < ChannelCount) _unread[counter]++;
        if (channel == ChatChannel.Private && !string.IsNullOrEmpty(sender)) _unreadFrom[sender] = UnreadFrom(sender) + 1;
    }

    public void Add(ChatChannel channel, string? sender, string? target, string? text, bool seen = false) =>
        Add(channel, sender, target, text, seen, false, default, 0);

    /// <summary>What a character said and heard stays its own under another name.</summary>
    public void Rename(string old, string name)
    {
        for (var i = 0; i < _lines.Count; i++)
        {
            var (line, says, hears) = (_lines[i], _lines[i].Sender == old, _lines[i].Target == old);
            if (says || hears) _lines[i] = line with { Sender = says ? name : line.Sender, Target = hears ? name : line.Target, Number = ++Revision };
        }

        if (_unreadFrom.Remove(old, out var unread)) _unreadFrom[name] = unread;
    }

    public void Clear()
    {
        _lines.Clear();
        Revision++;
        MarkRead(null);
    }

    public int Unread(ChatChannel channel) => (int)channel < ChannelCount ? _unread[(int)channel] : 0;

    /// <summary>Unread whispers of one player.</summary>
    public int UnreadFrom(string? sender) => string.IsNullOrEmpty(sender) ? 0 : _unreadFrom.GetValueOrDefault(sender);

    /// <param name="filter">None for all channels.</param>
    public void MarkRead(ChatChannel? filter)
    {
        if (filter == null) Array.Clear(_unread);
        else if ((int)filter < ChannelCount) _unread[(int)filter] = 0;
        if (filter is null or ChatChannel.Private) _unreadFrom.Clear();
    }

    public void MarkReadFrom(string? sender)
    {
        if (!string.IsNullOrEmpty(sender) && _unreadFrom.Remove(sender, out var whispers)) _unread[(int)ChatChannel.Private] -= whispers;
    }

    /// <summary>The lines of a channel, oldest first; of whispers only those with a partner, when there is one.</summary>
    /// <param name="filter">None for all channels.</param>
    public void CopyTo(List<Line> destination, ChatChannel? filter, string partner = "", string myName = "")
    {
        destination.Clear();
        foreach (var line in _lines)
        {
            var shown = filter == null || line.Channel == filter || (filter == ChatChannel.World && line.Channel == ChatChannel.Speaker);
            if (!shown || (filter == ChatChannel.Private && partner.Length > 0 && !CharacterNameRules.Same(OtherSide(line, myName), partner))) continue;
            destination.Add(line);
        }
    }

    /// <summary>With whom the player whispered, the latest first.</summary>
    public void CopyWhisperPartners(List<string> destination, string myName, int max)
    {
        destination.Clear();
        for (var i = _lines.Count - 1; i >= 0 && destination.Count < max; i--)
        {
            if (_lines[i].Channel != ChatChannel.Private) continue;
            var name = OtherSide(_lines[i], myName);
            if (name.Length > 0 && !destination.Contains(name, StringComparer.OrdinalIgnoreCase)) destination.Add(name);
        }
    }

    /// <summary>Who whispered to the player last; empty when nobody did.</summary>
    public string LastWhisperFrom(string myName)
    {
        for (var i = _lines.Count - 1; i >= 0; i--)
            if (_lines[i] is { Channel: ChatChannel.Private, Sender.Length: > 0 } line && line.Sender != myName) return line.Sender;
        return "";
    }

    /// <summary>The latest of the others whose whispers are unread; empty when there are none.</summary>
    public string LastUnreadFrom(string myName)
    {
        for (var i = _lines.Count - 1; i >= 0 && _unreadFrom.Count > 0; i--)
            if (_lines[i] is { Channel: ChatChannel.Private } line && UnreadFrom(line.Sender) > 0 && !IsMine(line, myName)) return line.Sender;
        return "";
    }

    public static bool IsMine(Line line, string myName) => myName.Length > 0 && CharacterNameRules.Same(line.Sender, myName);

    /// <summary>The partner of a whisper.</summary>
    public static string OtherSide(Line line, string myName) => IsMine(line, myName) ? line.Target : line.Sender;

    public static string TagOf(Line line) => "[" + ChannelName(line.Channel) + "] ";

    /// <summary>What players say stays as it is. The realm's helpers talk, too, and the tables hold their lines in quotation marks.</summary>
    public static string Format(Line line) => line.Channel == ChatChannel.System
        ? TagOf(line) + line.Text
        : TagOf(line) + (line.Vip != 0 ? VipPad : "") + (line.Sender.Length > 0 ? line.Sender : "?") + ": " + Loc.T("“" + line.Text + "”")[1..^1];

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
}
