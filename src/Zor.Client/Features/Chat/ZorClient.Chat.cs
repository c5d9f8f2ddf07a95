/*
 * Joins the chat window to the keyboard and the server. A typed line goes from TickChat through
 * Say, which sends it and remembers it in Said. What the server returns goes through ApplyChat,
 * which matches the player's own lines with Said before it logs them; a refusal goes through
 * ApplyChatRejected, which may put the line back into the draft.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Chat Chat = new();
    }

    partial class ConnectionScope
    {
        public readonly SaidLines Said = new();
    }

    /// <summary>The chat's lines and its window.</summary>
    internal sealed class Chat
    {
        public readonly ChatLog Log = new();
        public readonly ChatPanel Panel = new();
    }

    const int LongLine = 60;

    /// <summary>An Enter that no field took is the blacksmith's, if nothing lies above him, or opens the chat.</summary>
    void TickChat()
    {
        var (smith, chat) = (_connection.Smith, _character.Chat);
        var enter = ZorInput.EnterDown;
        if (_panels.Top == smith && !PromptOpen)
        {
            if (ZorInput.KeyDown(Key.Left) || ZorInput.KeyDown(Key.Right) || ZorInput.KeyDown(Key.Tab)) smith.KeyMove();
            // The smith is asked only when Enter is down; if he takes it, the chat does not open.
            enter = enter && !smith.KeyEnter();
        }

        if (enter) OpenChat();
        if (chat.Panel.TakeDraft(out var line)) Say(line);
    }

    /// <summary>Not below a window, where nobody would see what he writes.</summary>
    void OpenChat()
    {
        if (!_panels.Overlaps(_character.Chat.Panel.LineBounds)) _character.Chat.Panel.Open(_character.Chat.Log);
    }

    void DrawChatOverlays()
    {
        var chat = _character.Chat;
        chat.Panel.NoticeShowing = _character.Notices.Any;
        if (!_character.WorldMap.Visible && !_panels.Overlaps(chat.Panel.Bounds)) chat.Panel.DrawOverlays();
    }

    void ApplyChat(ChatBroadcastPacket chat)
    {
        // Comes before the line is logged, so that a renamed talk already has its new name when
        // the line joins it.
        if (chat.Sender.Length > 0 && CharacterNameRules.Same(chat.Sender, MyCharacterName)) HearOwn(chat);
        _character.Chat.Log.Add(chat.Channel, chat.Sender, chat.Target, chat.Text, chat.Seen, chat.HasItem, chat.Item, chat.SenderVip);
        if (chat.Channel == ChatChannel.System) ShowNotice(chat.Text, chat.Text.Length > LongLine ? 7 : 4);
        else if (chat.Channel == ChatChannel.Speaker) _speakerBanner?.Say(chat.Sender, chat.Text);
        if (_character.Chat.Panel.Visible && _character.Chat.Panel.Filter == chat.Channel) _character.Chat.Panel.MarkShownRead(_character.Chat.Log);
    }

    /// <summary>A whisper may have found its addressee under another name; the talk goes on under that.</summary>
    void HearOwn(ChatBroadcastPacket own)
    {
        // Hear gives its best match even where the words differ. That is not proof enough to
        // rename a talk, so the text must be equal here.
        if (_connection.Said.Hear(own) is not { Channel: ChatChannel.Private } said || said.Text != own.Text) return;
        if (own.Target.Length > 0 && own.Target != said.Target) _character.Chat.Panel.Rename(_character.Chat.Log, said.Target, own.Target);
    }

    void ApplyChatRejected(ChatRejectedPacket refusal)
    {
        ShowNotice(ChatLog.Describe(refusal.Reason));
        // TakeRefused removes the line from Said in either case, but one that showed an item is
        // not put back into the draft.
        if (_connection.Said.TakeRefused(refusal.Channel) is { ShowItem: false } line) _character.Chat.Panel.RestoreDraft(line);
    }

    void Say(ChatMessagePacket line)
    {
        // Only a line that was really sent is remembered, or a later refusal could be matched with
        // one that never left.
        if (MyEntityId != 0 && SendConnected(line)) _connection.Said.Add(line);
    }
}
