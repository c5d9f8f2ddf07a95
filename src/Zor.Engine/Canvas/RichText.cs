/*
 * Splits chat mark-up into plain characters, a colour and picture for each of them, and link
 * ranges. Parse walks the source once and offers what stands between '<' and '>' to Apply, which
 * changes the running colour, alpha or link, or adds a picture. Add stamps that state on each
 * character, so _plain and _marks grow in step. Finish comes last, since Plain and Marks are set
 * only there.
 */
using System.Globalization;
using System.Text;

namespace Zor.Engine;

/// <summary>
/// The mark-up of chat rows: &lt;color=#RRGGBB&gt;…&lt;/color&gt;, &lt;alpha=#HH&gt; for all that follows, &lt;sprite=N&gt;, and
/// &lt;link="id"&gt;…&lt;/link&gt;. What is no such tag is text.
/// </summary>
sealed class RichText
{
    const char Picture = '\uFFFC', Nothing = '\u200B';

    readonly StringBuilder _plain = new();
    readonly List<(Color? Color, Sprite? Sprite)> _marks = [];
    readonly Stack<Color> _colors = [];
    (string Id, int First)? _link;
    float _alpha = 1;

    RichText() { }

    public string Plain { get; private set; } = "";
    public TextMarks Marks { get; private set; } = null!;
    public List<TextInfo.Link> Links { get; } = [];

    public static RichText Parse(string source, IReadOnlyList<Sprite?>? sprites)
    {
        source = TextLayout.Compose(source);
        RichText text = new();
        for (var i = 0; i < source.Length;)
        {
            // In "a<b <color=#F00>" the first try is "b <color=#F00", which Apply refuses; only
            // that '<' becomes text, and the real tag is still found further on.
            var end = source[i] == '<' ? source.IndexOf('>', i) : -1;
            if (end > 0 && text.Apply(source.AsSpan(i + 1, end - i - 1), sprites)) i = end + 1;
            else text.Add(source[i++]);
        }

        text.Finish();
        return text;
    }

    bool Apply(ReadOnlySpan<char> tag, IReadOnlyList<Sprite?>? sprites)
    {
        // The slice keeps the '#', without which TryParse would look for a colour name.
        if (tag.StartsWith("color=#") && Color.TryParse(tag[6..].ToString(), out var color)) _colors.Push(color);
        else if (tag is "/color") _colors.TryPop(out _);
        else if (tag.StartsWith("alpha=#") && int.TryParse(tag[7..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var alpha)) _alpha = Math.Clamp(alpha, 0, 255) / 255f;
        else if (tag.StartsWith("sprite=") && int.TryParse(tag[7..], NumberStyles.None, CultureInfo.InvariantCulture, out var number)) AddSprite(sprites, number);
        else if (tag.StartsWith("link=\"") && tag.Length > 6 && tag[^1] == '"') _link = (tag[6..^1].ToString(), _plain.Length);
        else if (tag is "/link") EndLink();
        else return false;
        return true;
    }

    void Add(char character, Sprite? sprite = null)
    {
        Color? color = _colors.TryPeek(out var own) ? own : null;
        // Both alphas multiply: #FF000080 under alpha 80 ends at about 0.25. Without a colour tag,
        // white carries the alpha.
        if (_alpha < 1) color = (color ?? Color.White) with { A = (color?.A ?? 1) * _alpha };
        _plain.Append(character);
        _marks.Add((color, sprite));
    }

    /// <summary>A missing picture still counts as a character, so that those behind it keep their numbers.</summary>
    void AddSprite(IReadOnlyList<Sprite?>? sprites, int number)
    {
        // The number was parsed without a sign, so only the upper bound needs a check.
        var sprite = sprites != null && number < sprites.Count ? sprites[number] : null;
        Add(sprite != null ? Picture : Nothing, sprite);
    }

    void EndLink()
    {
        if (_link is { } link) Links.Add(new TextInfo.Link(link.Id, link.First, _plain.Length - link.First));
        _link = null;
    }

    void Finish()
    {
        // A link left open runs to the end of the text.
        EndLink();
        Plain = _plain.ToString();
        Marks = new TextMarks(Plain.Length);
        for (var i = 0; i < _marks.Count; i++) (Marks.Colors[i], Marks.Sprites[i]) = _marks[i];
    }
}
