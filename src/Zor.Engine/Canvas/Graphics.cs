using System.Numerics;

namespace Zor.Engine;

/// <summary>A node that paints something.</summary>
public abstract class Graphic(string name, Node? parent) : Node(name, parent)
{
    public bool Visible = true;
    public Color Color = Color.White;

    internal override bool TakesHits => ClickTarget && Visible;
}

/// <summary>A sprite, whole or nine-sliced. Without a sprite it is a plain rectangle of its colour.</summary>
public sealed class ImageNode(string name, Node? parent = null) : Graphic(name, parent)
{
    public Sprite? Sprite;
    public bool Sliced, KeepAspect;

    /// <summary>What a pressed button shows in place of its own sprite and shade.</summary>
    internal Sprite? PressedSprite;
    internal Color Shade = Color.White;

    internal override void Paint(QuadList quads, in Matrix3x2 matrix, Rect rect, float alpha)
    {
        if (!Visible) return;
        var color = Color * Shade;
        color.A *= alpha;
        if ((PressedSprite ?? Sprite) is not { } sprite)
        {
            quads.Add(Texture.White, matrix, rect, color);
            return;
        }

        if (Sliced)
        {
            quads.AddSliced(sprite.Texture, matrix, rect, sprite.Region, sprite.Border, color);
            return;
        }

        if (KeepAspect)
        {
            var scale = MathF.Min(rect.Width / sprite.Region.Width, rect.Height / sprite.Region.Height);
            rect = new Rect(rect.Center - sprite.Region.Size * scale / 2, sprite.Region.Size * scale);
        }

        Vector2 whole = new(sprite.Texture.Width, sprite.Texture.Height);
        quads.Add(sprite.Texture, matrix, rect, new Rect(sprite.Region.Position / whole, sprite.Region.Size / whole), color);
    }
}

/// <summary>What is drawn by the GUI's means, in pixels of the screen, but lies among the elements of a canvas.</summary>
public sealed class PaintedNode(string name, Node? parent, Action draw) : Node(name, parent)
{
    internal override void Paint(QuadList quads, in Matrix3x2 matrix, Rect rect, float alpha)
    {
        Gui.PaintNow(draw);
        quads.Clip = new Rect(0, 0, Screen.Width, Screen.Height);
    }
}

/// <summary>A texture by coordinates that count from its bottom left.</summary>
public sealed class RawImageNode(string name, Node? parent = null) : Graphic(name, parent)
{
    public Texture? Texture;
    public Rect Uv = new(0, 0, 1, 1);

    internal override void Paint(QuadList quads, in Matrix3x2 matrix, Rect rect, float alpha)
    {
        if (Visible) quads.Add(Texture, matrix, rect, Uv, Color.WithAlpha(Color.A * alpha));
    }
}
