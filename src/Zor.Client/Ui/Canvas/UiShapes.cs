namespace Zor.Client;

/// <summary>A slanted plate on a canvas, which follows the size of its element.</summary>
public sealed class UiParallelogram
{
    Vector2 _builtSize;
    float _builtSlant = -1;

    public UiParallelogram(Node parent, string name)
    {
        Face = new RawImageNode(name, parent) { Visible = false };
        Face.LateTick = Build;
    }

    public RawImageNode Face { get; }

    /// <summary>How far the top edge is shifted to the right; at most half the width.</summary>
    public float Slant { get; set; }

    void Build()
    {
        var size = Face.CanvasRect.Size;
        if (size.X < 1 || size.Y < 1 || size == _builtSize && Slant == _builtSlant && Face.Texture is { Alive: true }) return;
        (_builtSize, _builtSlant) = (size, Slant);
        Face.Texture = UiShape.ParallelogramTexture(new Rect(Vector2.Zero, size), Slant);
        Face.Visible = true;
    }
}

/// <summary>A triangle on a canvas.</summary>
public sealed class UiTriangle
{
    int _direction;

    public UiTriangle(Node parent, string name) => Face = new RawImageNode(name, parent) { Texture = UiShape.TriangleTexture(0) };

    public RawImageNode Face { get; }

    /// <summary>0 points up, 1 down, 2 left, 3 right.</summary>
    public int Direction
    {
        get => _direction;
        set => Face.Texture = UiShape.TriangleTexture(_direction = value);
    }
}
