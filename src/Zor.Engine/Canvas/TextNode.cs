using System.Numerics;

namespace Zor.Engine;

public enum TextOverflow { Overflow, Clip, Ellipsis }

/// <summary>A rim around each letter; width and dilation are shares as the outline styles give them.</summary>
public readonly record struct Outline(Color Color, float Width = 0.4f, float Dilate = 0.2f);

/// <summary>Text on a canvas. Only with <see cref="Rich"/> are tags read.</summary>
public sealed class TextNode(string name, Node? parent = null) : Graphic(name, parent)
{
    readonly record struct LayoutKey(string Text, Font? Font, FontStyle Style, float Size, float Width);

    (LayoutKey Key, RichText Text, TextLayout Layout)? _rich;
    (LayoutKey Key, string Text)? _short;

    public string Text = "";
    public Font? Font;
    public float Size = 14;
    public FontStyle Style;
    public TextAnchor Alignment = TextAnchor.UpperLeft;
    public bool Wrap, Rich;
    /// <summary>How far the lines of rich text are moved in that follow the first.</summary>
    public float Indent;
    public TextOverflow Overflow;
    public Border Insets;
    public Outline? Outline;
    /// <summary>The pictures that rich text refers to by number.</summary>
    public IReadOnlyList<Sprite?>? Sprites;

    /// <summary>Width on one line, without touching what the node shows.</summary>
    public float PreferredWidth(string text) => LayoutOf(text, float.PositiveInfinity).Size.X + Insets.Horizontal;

    /// <summary>Height when wrapped at a width, without touching what the node shows.</summary>
    public float PreferredHeight(string text, float width) => LayoutOf(text, width - Insets.Horizontal).Size.Y + Insets.Vertical;

    /// <summary>Boxes, lines and links of the rendered characters, laid out now if needed.</summary>
    public TextInfo Info
    {
        get
        {
            var box = Inner(new Rect(Vector2.Zero, CanvasRect.Size));
            var layout = LayoutOf(Text, WrapWidth(box));
            TextInfo info = new() { Lines = layout.Lines.Count };
            for (var i = 0; i < layout.Text.Length; i++)
                info.Characters.Add(new TextInfo.Character(layout.CharacterBox(i, box, Alignment), layout.LineOf(i), layout.Text[i]));
            if (Rich) info.Links.AddRange(_rich!.Value.Text.Links);
            return info;
        }
    }

    internal override void Paint(QuadList quads, in Matrix3x2 matrix, Rect rect, float alpha)
    {
        if (!Visible || Text.Length == 0) return;
        Rect box = Inner(rect), clip = quads.Clip;
        var text = Overflow == TextOverflow.Ellipsis && !Rich ? Shortened(box.Width) : Text;
        if (Overflow == TextOverflow.Clip)
            quads.Clip = clip.Intersect(new Rect(Vector2.Transform(rect.Position, matrix), Vector2.TransformNormal(rect.Size, matrix)));
        LayoutOf(text, WrapWidth(box)).Draw(quads, matrix, box, Alignment, Color.WithAlpha(Color.A * alpha), Outline);
        quads.Clip = clip;
    }

    Rect Inner(Rect rect) => Rect.FromEdges(rect.X + Insets.Left, rect.Y + Insets.Top, rect.Right - Insets.Right, rect.Bottom - Insets.Bottom);

    float WrapWidth(Rect box) => Wrap ? box.Width : float.PositiveInfinity;

    TextLayout LayoutOf(string text, float width)
    {
        if (!Rich) return TextLayout.Get(text, Font, Style, Size, width);
        LayoutKey key = new(text, Font, Style, Size, width);
        if (_rich is { } known && known.Key == key) return known.Layout;
        var parsed = RichText.Parse(text, Sprites);
        var layout = TextLayout.Create(parsed.Plain, parsed.Marks, Font, Style, Size, width, Indent);
        _rich = (key, parsed, layout);
        return layout;
    }

    string Shortened(float width)
    {
        LayoutKey key = new(Text, Font, Style, Size, width);
        if (_short is not { } known || known.Key != key) _short = known = (key, TextLayout.Shorten(Text, width, Font, Style, Size));
        return known.Text;
    }
}

/// <summary>Layout of a text: character boxes in the node's units from its top left, and its links.</summary>
public sealed class TextInfo
{
    public readonly record struct Character(Rect Box, int Line, char Value);
    public readonly record struct Link(string Id, int First, int Length);

    public List<Character> Characters { get; } = [];
    public List<Link> Links { get; } = [];
    public int Lines { get; internal set; }
}
