namespace Zor.Client;

/// <summary>The little faces of the chat, numbered from 1. They are typed and sent as tokens like [e7].</summary>
public static class ChatEmotes
{
    public const int Count = 16;

    public static string Token(int emote) => "[e" + emote + "]";

    public static Sprite? Icon(int emote) => ArtLibrary.Bundled(ArtFolder.UiCommon, emote.ToString());
}
