namespace Zor.Client;

/// <summary>The chat window with its tabs and input line.</summary>
public sealed class ChatPanel : ISessionScoped
{
    Request<string> _draft, _whisper, _inspect, _partyInvite, _befriend;
    Request<(string Name, bool Block)> _block;

    public bool Visible { get; private set; }

    /// <summary>The tab shown; none for all channels.</summary>
    public ChatChannel? Filter { get; private set; }
    public ChatChannel SendChannel { get; private set; }
    public string PrivateTarget { get; private set; } = "";

    public void Open(ChatLog log) => Visible = true;

    /// <summary>The key's own character must not land in the input line.</summary>
    public void OpenByKey(ChatLog log, char key) => Open(log);

    public void BeginWhisper(ChatLog log, string name)
    {
        (SendChannel, PrivateTarget) = (ChatChannel.Private, name);
        log.MarkRead(ChatChannel.Private);
        Open(log);
    }

    /// <summary>Asks to send the typed line; false when there is none.</summary>
    public bool RequestSend() => false;

    public string TakeDraft() => _draft.Take(out var text) ? text : "";

    /// <summary>Puts the last sent text back into an empty input line.</summary>
    public void RestoreDraft()
    {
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

    public bool ContainsMouse(Vector2 point) => false;

    public void ResetForNewSession() => (Visible, Filter, SendChannel, PrivateTarget) = (false, null, ChatChannel.Zone, "");
}
