using System.Text;

namespace Zor.Client;

/// <summary>
/// Turns a chat line into the mark-up of the canvas: typed emotes become little pictures, the name of a shown item a link in
/// its own colour, and nobody types tags.
/// </summary>
public static class ChatRichText
{
    const char OpeningBracket = '『', ClosingBracket = '』', NoWidth = '\u200B';

    /// <summary>As wide as <see cref="ChatLog.VipPad"/>, with an unseen letter that the badge is laid over.</summary>
    const string VipGap = "  <alpha=#00>V<alpha=#FF>  ";

    /// <param name="color">Six digits without the #.</param>
    /// <param name="vipAt">Where the gap for the VIP badge begins; −1 for none.</param>
    /// <param name="itemColor">None when no item is shown.</param>
    public static string Build(string? text, string color, int vipAt = -1, string? itemColor = null)
    {
        text ??= "";
        var markup = new StringBuilder(text.Length + 48).Append("<color=#").Append(color).Append('>');
        var linkStart = itemColor != null ? text.IndexOf(OpeningBracket) : -1;
        var linkEnd = linkStart >= 0 ? text.IndexOf(ClosingBracket, linkStart) : -1;
        for (var i = 0; i < text.Length;)
        {
            if (i == vipAt && string.CompareOrdinal(text, i, ChatLog.VipPad, 0, ChatLog.VipPad.Length) == 0)
            {
                markup.Append(VipGap);
                i += ChatLog.VipPad.Length;
                continue;
            }

            if (i == linkStart && linkEnd > 0) markup.Append("</color><link=\"item\"><color=#").Append(itemColor).Append('>');
            if (MatchEmote(text, i, out var emote) is > 0 and var length)
            {
                markup.Append("<sprite=").Append(emote - 1).Append('>');
                i += length;
                continue;
            }

            markup.Append(text[i]);
            // It keeps the sign from opening a tag.
            if (text[i] == '<') markup.Append(NoWidth);
            if (i == linkEnd) markup.Append("</color></link><color=#").Append(color).Append('>');
            i++;
        }

        return markup.Append("</color>").ToString();
    }

    /// <summary>The length of the token that begins here, like [e7]; 0 when there is none.</summary>
    public static int MatchEmote(string text, int start, out int emote)
    {
        emote = 0;
        if (!text.AsSpan(start).StartsWith("[e")) return 0;
        var end = start + 2;
        while (end < text.Length && end < start + 4 && char.IsAsciiDigit(text[end])) emote = emote * 10 + text[end++] - '0';
        if (emote is >= 1 and <= ChatEmotes.Count && end < text.Length && text[end] == ']') return end + 1 - start;
        emote = 0;
        return 0;
    }

    /// <summary>Which of the rendered characters the VIP badge is laid over.</summary>
    public static int VipCharIndex(int vipAt) => vipAt + 2;
}
