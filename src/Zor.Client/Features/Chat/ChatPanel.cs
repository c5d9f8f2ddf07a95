namespace Zor.Client;

/// <summary>
/// The chat window at the foot of the screen: the log under its tabs, and the line for typing. It lies on the HUD's canvas;
/// only the name menu and an item's tooltip are drawn as windows are. It sends nothing: the core takes the typed line and
/// the requests.
/// </summary>
public sealed partial class ChatPanel
{
    enum Size { Normal, Expanded, Minimised }

    Size _size;
    ChatLog? _log;
    SocialState? _social;
    string _myName = "";

    public bool Visible { get; private set; } = true;

    /// <summary>The tab shown; none for all channels.</summary>
    public ChatChannel? Filter { get; private set; }
    public ChatChannel SendChannel { get; private set; }
    public string PrivateTarget { get; private set; } = "";

    public void Bind(SocialState social) => _social = social;

    /// <summary>Size, tab and channel are the player's, whichever character he plays.</summary>
    public void SetUpAs(ChatPanel before) => (_size, Filter, SendChannel) = (before._size, before.Filter, before.SendChannel);

    /// <summary>Brings back the line for typing where it is folded away.</summary>
    public void Open(ChatLog log)
    {
        if (_size == Size.Minimised) _size = Size.Normal;
        if (BodyHidden) (Filter, _jumpToBottom) = (null, true);
        (Visible, _wantsInput) = (true, true);
        MarkShownRead(log);
        // The next letter may come before the next frame is laid out.
        TickCanvas(log, _myName, show: true);
    }

    public void BeginWhisper(ChatLog log, string? name)
    {
        (SendChannel, Filter) = (ChatChannel.Private, ChatChannel.Private);
        Choose(log, name ?? "");
        Open(log);
    }

    /// <summary>Of whispers only those of the talk that the window shows.</summary>
    public void MarkShownRead(ChatLog log)
    {
        if (Filter == ChatChannel.Private) log.MarkReadFrom(PrivateTarget);
        // Unread whispers may also be too old to be kept.
        if (Filter != ChatChannel.Private || log.LastUnreadFrom(_myName).Length == 0) log.MarkRead(Filter);
    }

    /// <summary>A talk goes on when one of the two has another name.</summary>
    public void Rename(ChatLog log, string old, string name)
    {
        log.Rename(old, name);
        if (CharacterNameRules.Same(PrivateTarget, old)) PrivateTarget = name;
    }

    void OnTab(ChatChannel? channel)
    {
        (Filter, _jumpToBottom) = (channel, true);
        if (_log != null) MarkShownRead(_log);
        if (channel is { } one and not ChatChannel.System) SendChannel = one;
    }
}
