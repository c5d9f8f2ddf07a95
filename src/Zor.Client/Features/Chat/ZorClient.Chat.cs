namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Chat Chat = new();
    }

    partial class ConnectionScope
    {
        /// <summary>What the character said and the server hasn't answered yet: each line gets one answer, in their order.</summary>
        public readonly Queue<ChatMessagePacket> Said = new();
    }

    /// <summary>The chat's lines and its window.</summary>
    internal sealed class Chat
    {
        public readonly ChatLog Log = new();
        public readonly ChatPanel Panel = new();
    }

    const int LongLine = 60;

    /// <summary>Enter sends the typed line or opens the chat, unless the blacksmith or a window's text field has it.</summary>
    void TickChat()
    {
        var smith = _connection.Smith;
        var enter = ZorInput.KeyDown(Key.Return) || ZorInput.KeyDown(Key.KeypadEnter);
        if (smith.Visible && !Typing)
        {
            if (ZorInput.KeyDown(Key.Left) || ZorInput.KeyDown(Key.Right) || ZorInput.KeyDown(Key.Tab)) smith.KeyMove();
            enter = enter && !smith.KeyEnter();
        }

        if (enter && !_character.Chat.Panel.RequestSend() && Gui.KeyboardControl == 0) _character.Chat.Panel.Open(_character.Chat.Log);
        SendChat(_character.Chat.Panel.TakeDraft());
    }

    void DrawChatOverlays()
    {
        var chat = _character.Chat;
        chat.Panel.NoticeShowing = _character.Notices.Any;
        if (!_character.WorldMap.Visible && !_panels.Overlaps(chat.Panel.Bounds)) chat.Panel.DrawOverlays();
    }

    void ApplyChat(ChatBroadcastPacket chat)
    {
        // Only the own lines are seen already.
        if (chat.Seen) _connection.Said.TryDequeue(out _);
        _character.Chat.Log.Add(chat.Channel, chat.Sender, chat.Target, chat.Text, chat.Seen, chat.HasItem, chat.Item, chat.SenderVip);
        if (chat.Channel == ChatChannel.System) ShowNotice(chat.Text, chat.Text.Length > LongLine ? 7 : 4);
        else if (chat.Channel == ChatChannel.Speaker) _speakerBanner?.Say(chat.Sender, chat.Text);
        if (_character.Chat.Panel.Visible && _character.Chat.Panel.Filter == chat.Channel) _character.Chat.Panel.MarkShownRead(_character.Chat.Log);
    }

    void ApplyChatRejected(ChatRejection reason)
    {
        ShowNotice(ChatLog.Describe(reason));
        // It can be sent once more, or to the right name.
        if (_connection.Said.TryDequeue(out var line) && !line.ShowItem && reason is ChatRejection.TooFast or ChatRejection.TargetNotFound)
            _character.Chat.Panel.RestoreDraft(line);
    }

    void Say(ChatMessagePacket line)
    {
        if (MyEntityId != 0 && SendConnected(line)) _connection.Said.Enqueue(line);
    }

    void SendChat(string text)
    {
        var panel = _character.Chat.Panel;
        if (text.Length > 0) Say(new ChatMessagePacket { Channel = panel.SendChannel, Target = panel.PrivateTarget, Text = text });
    }
}
