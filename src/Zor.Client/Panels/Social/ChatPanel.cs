namespace Zor.Client;

/// <summary>
/// The chat window at the lower left: the log under its tabs, and the line for typing. It sends nothing; the core takes the
/// typed line and the requests.
/// </summary>
public sealed partial class ChatPanel : ISessionScoped
{
    /// <summary>The letter of the key that opened the chat is dropped for so long.</summary>
    const double SwallowSeconds = 0.25;

    Request<string> _whisper, _inspect, _partyInvite, _befriend;
    Request<(string Name, bool Block)> _block;

    string _draft = "", _lastSent = "";
    bool _sendRequested, _wantsFocus, _wasEditing;
    char _swallowed;
    double _swallowUntil;

    public bool Visible { get; private set; } = true;

    /// <summary>The tab shown; none for all channels.</summary>
    public ChatChannel? Filter { get; private set; }
    public ChatChannel SendChannel { get; private set; }
    public string PrivateTarget { get; private set; } = "";

    bool HasDraft => !string.IsNullOrWhiteSpace(_draft);

    public void Open(ChatLog log)
    {
        (Visible, _wantsFocus) = (true, true);
        log.MarkRead(Filter);
    }

    /// <summary>The key's own character must not land in the input line.</summary>
    public void OpenByKey(ChatLog log, char key)
    {
        Open(log);
        (_swallowed, _swallowUntil) = (key, Clock.Unscaled + SwallowSeconds);
    }

    public void BeginWhisper(ChatLog log, string name)
    {
        (SendChannel, PrivateTarget, Filter, _jumpToBottom) = (ChatChannel.Private, name, ChatChannel.Private, true);
        Open(log);
    }

    /// <summary>Asks to send the typed line; false when there is none or it isn't being typed.</summary>
    public bool RequestSend() => _sendRequested |= HasDraft && _wasEditing;

    /// <summary>The line to be sent; empty when there is none.</summary>
    public string TakeDraft()
    {
        if (!_sendRequested) return "";
        (_sendRequested, _lastSent, _draft) = (false, _draft.Trim(), "");
        return _lastSent;
    }

    /// <summary>Puts the last sent text back into an empty input line.</summary>
    public void RestoreDraft()
    {
        if (_draft.Length == 0) _draft = _lastSent;
        _lastSent = "";
    }

    public bool TakeWhisperRequest([NotNullWhen(true)] out string? name) => _whisper.Take(out name);
    public bool TakeInspect([NotNullWhen(true)] out string? name) => _inspect.Take(out name);
    public bool TakePartyInvite([NotNullWhen(true)] out string? name) => _partyInvite.Take(out name);
    public bool TakeBefriend([NotNullWhen(true)] out string? name) => _befriend.Take(out name);

    public bool TakeBlock(out string name, out bool block)
    {
        var taken = _block.Take(out var asked);
        (name, block) = (asked.Name ?? "", asked.Block);
        return taken;
    }

    public bool ContainsMouse(Vector2 point) => Visible && Bounds.Contains(point);

    /// <summary>The chosen tab and size stay.</summary>
    public void ResetForNewSession()
    {
        (_draft, _lastSent, PrivateTarget) = ("", "", "");
        (_sendRequested, _jumpToBottom) = (false, true);
        _whisper.Drop();
        _inspect.Drop();
        _partyInvite.Drop();
        _befriend.Drop();
        _block.Drop();
    }

    void Submit()
    {
        _sendRequested |= HasDraft;
        _wantsFocus = true;
    }

    char Swallow(char typed)
    {
        if (char.ToLowerInvariant(typed) != _swallowed || Clock.Unscaled >= _swallowUntil) return typed;
        // The next one is meant.
        _swallowUntil = 0;
        return '\0';
    }
}
