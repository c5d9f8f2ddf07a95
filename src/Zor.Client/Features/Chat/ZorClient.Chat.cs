namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Chat Chat = new();
    }

    /// <summary>The chat's lines and its window.</summary>
    internal sealed class Chat
    {
        public readonly ChatLog Log = new();
        public readonly ChatPanel Panel = new();
    }

    /// <summary>Enter sends the typed line or opens the chat, unless the blacksmith or a window's text field has it.</summary>
    void TickChat()
    {
        var enter = ZorInput.KeyDown(Key.Return) || ZorInput.KeyDown(Key.KeypadEnter);
        if (_connection.Smith.Visible && !Typing)
        {
            if (ZorInput.KeyDown(Key.Left) || ZorInput.KeyDown(Key.Right) || ZorInput.KeyDown(Key.Tab)) _connection.Smith.KeyMove();
            enter = enter && !_connection.Smith.KeyEnter();
        }

        if (enter && !_character.Chat.Panel.RequestSend() && Gui.KeyboardControl == 0) _character.Chat.Panel.Open(_character.Chat.Log);
        SendChat(_character.Chat.Panel.TakeDraft());
    }

    void DrawChatOverlays()
    {
        _character.Chat.Panel.NoticeShowing = _character.Notices.Any;
        if (!_character.WorldMap.Visible && !_panels.Overlaps(_character.Chat.Panel.Bounds)) _character.Chat.Panel.DrawOverlays();
    }
}
