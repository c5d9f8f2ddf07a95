namespace Zor.Client;

public sealed partial class ZorClient
{
    /// <summary>Enter sends the typed line or opens the chat, unless the blacksmith or a window's text field has it.</summary>
    void TickChat()
    {
        var enter = ZorInput.KeyDown(Key.Return) || ZorInput.KeyDown(Key.KeypadEnter);
        if (_smith.Visible && !Typing)
        {
            if (ZorInput.KeyDown(Key.Left) || ZorInput.KeyDown(Key.Right) || ZorInput.KeyDown(Key.Tab)) _smith.KeyMove();
            enter = enter && !_smith.KeyEnter();
        }

        if (enter && !_chatPanel.RequestSend() && Gui.KeyboardControl == 0) _chatPanel.Open(_chatLog);
        SendChat(_chatPanel.TakeDraft());
    }

    void DrawChatOverlays()
    {
        _chatPanel.NoticeShowing = _notices.Any;
        if (!_worldMap.Visible && !_panels.Overlaps(_chatPanel.Bounds)) _chatPanel.DrawOverlays();
    }
}
