namespace Zor.Client;

/// <summary>The line for typing and what turns it into a request to send; above the window, the button that answers a whisper.</summary>
public sealed partial class ChatPanel
{
    const int LongestTarget = 13;

    readonly Wording<int> _channelText = new(channel => ChatLog.ChannelName((ChatChannel)channel) + " ▸");
    readonly Wording<string> _targetText = new(name => name.Length == 0 ? Loc.T("chọn người…") : name.Length > LongestTarget ? name[..(LongestTarget - 1)] + "…" : name);
    readonly Wording<string> _replyText = new(name => "↩ " + name);
    readonly Wording<bool> _sendText = new(_ => Loc.T("Gửi"));

    TextNode _channel = null!;
    InputNode _input = null!;
    UiButtonParts _target, _sendButton, _reply;

    string _draft = "", _replyTo = "";
    bool _wantsInput;
    readonly Queue<ChatMessagePacket> _send = new();

    /// <summary>The core tells whether notices wait above the window.</summary>
    public bool NoticeShowing { get; set; }

    public bool Typing => _input.InUse || _searchField.InUse;

    bool HasDraft => !string.IsNullOrWhiteSpace(_draft);

    /// <summary>Asks to send the typed line to where it was typed; what is typed next begins a new one.</summary>
    public void RequestSend()
    {
        if (!HasDraft) return;
        _send.Enqueue(new ChatMessagePacket { Channel = SendChannel, Target = PrivateTarget, Text = _draft.Trim() });
        (_emotesOpen, _draft) = (false, "");
        _input.SetSilently("");
    }

    public bool TakeDraft(out ChatMessagePacket line) => _send.TryDequeue(out line);

    /// <summary>Puts a refused line back, unless something new was typed or the next one goes elsewhere. Whoever goes on typing replaces it.</summary>
    public void RestoreDraft(in ChatMessagePacket line)
    {
        if (_draft.Length > 0 || line.Channel != SendChannel) return;
        if (line.Channel == ChatChannel.Private && !CharacterNameRules.Same(line.Target, PrivateTarget)) return;
        _draft = line.Text;
        _input.SetSilently(_draft);
        _input.SelectAll();
    }

    void BuildInput(Node parent)
    {
        _channel = UiText.Make(parent, "Channel", 14, UiSkin.Cream, TextAnchor.MiddleLeft);
        _target = UiControls.Button(parent, "Target", "", 12, ToggleTargets);
        _target.Label.Overflow = TextOverflow.Ellipsis;
        _input = UiControls.Input(parent, "Input", 14, ChatMessagePacket.MaxTypedLength, 10);
        (_input.Form, _input.Changed, _input.Cancelled) = (_root, text => _draft = text, CloseLists);
        _input.Submitted = _ =>
        {
            RequestSend();
            _input.StartEditing();
        };
        _sendButton = UiControls.Button(parent, "Send", "", 12, RequestSend);
        _reply = UiControls.Button(parent, "Reply", "", 13, OnReply);
    }

    void LayOutInput(ChatLog log, Rect row, bool body)
    {
        var whispers = body && SendChannel == ChatChannel.Private;
        _input.Active = body;
        // The lit tab says it already, and the line for typing needs the room.
        _channel.Active = body && !(whispers && Big);
        _target.Root.Active = whispers;
        _sendButton.Root.Active = body && Big;
        var x = row.X + (_channel.Active || !body ? Sized(62) : 0);
        var anchor = row with { X = x, Width = Math.Max(whispers ? Sized(112) : 0, Big ? 220 : 160) };
        if (body)
        {
            _channel.Text = _channelText.For((int)SendChannel);
            _channel.Size = FieldFont;
            // The longest names are written smaller.
            _channel.Size = MathF.Floor(FieldFont * Math.Min(1, Sized(60) / _channel.PreferredWidth(_channel.Text)));
            UiPlace.At(_channel, Fit(row with { Width = Sized(62) }));
            var right = row.Right - (Big ? LayOutSend(row) : 0) - EmoteButtonWidth - 4;
            if (whispers) x += LayOutTarget(row with { X = x, Width = right - x }) + 4;
            var width = right - x;
            UiPlace.At(_input, Fit(row with { X = x, Width = width }));
            // Whoever closes the list goes on writing here.
            _wantsInput |= _searchField.InUse && !(whispers && _targetsOpen);
            Sync(_input, _draft, ref _wantsInput);
            LayOutEmoteButton(Fit(row with { X = x + width + 4, Width = EmoteButtonWidth }));
        }

        LayOutEmotes(row, body);
        LayOutTargets(log, anchor, whispers);
    }

    /// <summary>Once somebody is chosen, the button leaves room to read what is typed.</summary>
    float LayOutTarget(Rect room)
    {
        var width = PrivateTarget.Length == 0 ? Sized(112) : Math.Clamp(room.Width - Sized(110), Sized(50), Sized(112));
        (_target.Label.Text, _target.Label.Size) = (_targetText.For(PrivateTarget), SmallFont);
        UiPlace.At(_target.Root, Fit(room with { Width = width }));
        return width;
    }

    float LayOutSend(Rect row)
    {
        (_sendButton.Label.Text, _sendButton.Label.Size) = (_sendText.For(true), SmallFont);
        UiPlace.At(_sendButton.Root, Fit(row with { X = row.Right - Sized(48), Width = Sized(48) }));
        return Sized(52);
    }

    /// <summary>Floats above the window while a whisper is unread.</summary>
    void LayOutReply(ChatLog log, Vector2 window)
    {
        _replyTo = log.LastUnreadFrom(_myName);
        _reply.Root.Active = _replyTo.Length > 0;
        if (!_reply.Root.Active) return;
        _reply.Label.Text = _replyText.For(_replyTo);
        var width = Math.Min(_reply.Label.PreferredWidth(_reply.Label.Text) + 20, window.X - 20);
        // On touch screens the notices' buttons lie above the middle.
        var x = Big && NoticeShowing ? window.X / 2 - 3 - width : (window.X - width) / 2;
        UiPlace.At(_reply.Root, new Rect(x, -ReplyHeight - ReplyGap, width, ReplyHeight));
        _reply.Image.Color = Blink(0.65f);
        _reply.Label.Color = Blink(0.65f) * UiSkin.Cream;
    }

    void OnReply()
    {
        if (_log != null && _replyTo.Length > 0) BeginWhisper(_log, _replyTo);
    }

    /// <summary>Shows the text that the window holds, and gives the field the keyboard when that was asked for.</summary>
    static void Sync(InputNode field, string text, ref bool wantsFocus)
    {
        field.Label.Size = field.Placeholder.Size = FieldFont;
        field.TextArea.FillParent(10 * InputScale, 1);
        if (field.Text != text)
        {
            field.SetSilently(text);
            field.CaretToEnd();
        }

        if (!wantsFocus) return;
        wantsFocus = false;
        field.StartEditing();
        field.CaretToEnd();
    }
}
