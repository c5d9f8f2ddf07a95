using System.Text;

namespace Zor.Client;

/// <summary>Turns a chat line into the mark-up of the canvas: typed emotes become little pictures, and nobody types tags.</summary>
public static class ChatRichText
{
    const int EmoteCount = 16;

    public static string Build(string text)
    {
        var markup = new StringBuilder(text.Length + 48);
        for (var i = 0; i < text.Length;)
        {
            var length = MatchEmote(text, i, out var emote);
            if (length > 0) markup.Append("<sprite=").Append(emote - 1).Append('>');
            else markup.Append(text[i]);
            // A space of no width keeps the sign from opening a tag.
            if (text[i] == '<') markup.Append('\u200B');
            i += Math.Max(1, length);
        }

        return markup.ToString();
    }

    /// <summary>The length of the token that begins here, like [e7]; 0 when there is none.</summary>
    public static int MatchEmote(string text, int start, out int emote)
    {
        emote = 0;
        if (!text.AsSpan(start).StartsWith("[e")) return 0;
        var end = start + 2;
        while (end < text.Length && end < start + 4 && char.IsAsciiDigit(text[end])) emote = emote * 10 + text[end++] - '0';
        if (emote is >= 1 and <= EmoteCount && end < text.Length && text[end] == ']') return end + 1 - start;
        emote = 0;
        return 0;
    }
}
