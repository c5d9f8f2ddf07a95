using System.Numerics;

namespace Zor.Engine;

/// <summary>A node that paints something.</summary>
public abstract class Graphic(string name, Node? parent) : Node(name, parent)
{
    public bool Visible = true;
    public Color Color = Color.White;
}

/// <summary>A sprite, whole or nine-sliced. Without a sprite it is a plain rectangle of its colour.</summary>
public sealed class ImageNode(string name, Node? parent = null) : Graphic(name, parent)
{
    public Sprite? Sprite;
    public bool Sliced, KeepAspect;
}

/// <summary>A texture by coordinates that count from its bottom left.</summary>
public sealed class RawImageNode(string name, Node? parent = null) : Graphic(name, parent)
{
    public Texture? Texture;
    public Rect Uv = new(0, 0, 1, 1);
}

public enum TextOverflow { Overflow, Clip, Ellipsis }

/// <summary>A rim around each letter; width and dilation are shares as the outline styles give them.</summary>
public readonly record struct Outline(Color Color, float Width = 0.4f, float Dilate = 0.2f);

/// <summary>Text on a canvas. Only with <see cref="Rich"/> are tags read.</summary>
public sealed class TextNode(string name, Node? parent = null) : Graphic(name, parent)
{
    public string Text = "";
    public Font? Font;
    public float Size = 14;
    public FontStyle Style;
    public TextAnchor Alignment = TextAnchor.UpperLeft;
    public bool Wrap, Rich;
    public TextOverflow Overflow;
    public Border Insets;
    public Outline? Outline;

    public float PreferredWidth(string text) => throw new NotImplementedException();
    public float PreferredHeight(string text, float width) => throw new NotImplementedException();
    /// <summary>Boxes, lines and links of the rendered characters, laid out now if needed.</summary>
    public TextInfo Info => throw new NotImplementedException();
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
