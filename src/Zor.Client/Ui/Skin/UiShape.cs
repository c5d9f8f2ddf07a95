namespace Zor.Client;

/// <summary>
/// Slanted bars, diamonds, leaves, dots and triangles without picture files: white masks, made once for each shape and size
/// and painted in any colour. They have twice the asked size, so that edges stay smooth.
/// </summary>
public static class UiShape
{
    enum Kind { Parallelogram = 1, Diamond, SlantRight, Leaf, Dot, Up, Down, Left, Right }

    static readonly Dictionary<(Kind, int, int, int), Texture> Cache = [];
    static readonly Rect Mirrored = new(1, 0, -1, 1), UpsideDown = new(0, 1, 1, -1);

    /// <summary>A soft round dot, twice as bright in its middle as half way out.</summary>
    public static Texture DotTexture => Get(Kind.Dot, 16, 16, 0);

    /// <summary>0 points up, 1 down, 2 left, 3 right.</summary>
    public static Texture TriangleTexture(int direction) => Get(Kind.Up + Math.Clamp(direction, 0, 3), 24, 24, 0);

    public static Texture ParallelogramTexture(Rect rect, float slant) => Get(Kind.Parallelogram, rect, slant, (width, _) => width / 2);
    public static Texture SlantRightTexture(Rect rect, float slant) => Get(Kind.SlantRight, rect, slant, (width, _) => width);
    public static Texture LeafTexture(Rect rect, float radius) => Get(Kind.Leaf, rect, radius, (width, height) => Math.Min(width, height) / 2);
    public static Texture DiamondTexture(Rect rect) => Get(Kind.Diamond, rect, 0, (_, _) => 0);

    /// <summary>Leans right, or mirrored to the left.</summary>
    public static void Parallelogram(Rect rect, Color color, float slant, bool mirrored = false) =>
        Paint(rect, color, ParallelogramTexture(rect, slant), mirrored ? Mirrored : Rect.Whole);

    /// <summary>A band whose right edge slants right towards the top. The colour is taken as it stands, without the current tint.</summary>
    public static void SlantRight(Rect rect, Color color, float slant) => PaintExact(rect, color, SlantRightTexture(rect, slant), Rect.Whole);

    public static void SlantRightDown(Rect rect, Color color, float slant) => Paint(rect, color, SlantRightTexture(rect, slant), UpsideDown);
    public static void Leaf(Rect rect, Color color, float radius) => Paint(rect, color, LeafTexture(rect, radius), Rect.Whole);
    public static void Diamond(Rect rect, Color color) => Paint(rect, color, DiamondTexture(rect), Rect.Whole);
    public static void Triangle(Rect rect, Color color, int direction) => Paint(rect, color, TriangleTexture(direction), Rect.Whole);

    public static void Dot(Vector2 center, float size, Color color) =>
        Paint(new Rect(center.X - size / 2, center.Y - size / 2, size, size), color, DotTexture, Rect.Whole);

    /// <summary>A filled rectangle in exactly this colour; radii: top left, top right, bottom right, bottom left.</summary>
    public static void Rounded(Rect rect, Color color, Vector4 radii = default, Texture? texture = null) => Gui.DrawRounded(rect, texture, color, radii);

    static void Paint(Rect rect, Color color, Texture texture, Rect uv) => PaintExact(rect, color.WithAlpha(color.A * Gui.Color.A), texture, uv);

    internal static void PaintExact(Rect rect, Color color, Texture texture, Rect uv)
    {
        if (!Gui.Painting) return;
        var tint = Gui.Color;
        Gui.Color = color;
        Gui.DrawUv(rect, texture, uv);
        Gui.Color = tint;
    }

    static Texture Get(Kind kind, Rect rect, float lean, Func<int, int, int> mostLean)
    {
        var (width, height) = (Side(rect.Width), Side(rect.Height));
        return Get(kind, width, height, Math.Clamp((int)MathF.Round(lean), 0, mostLean(width, height)));
    }

    static int Side(float length)
    {
        var rounded = (int)MathF.Round(length);
        return rounded < 3 ? 2 : rounded;
    }

    static Texture Get(Kind kind, int width, int height, int lean) =>
        Cache.TryGetValue((kind, width, height, lean), out var mask) && mask.Alive
            ? mask
            : Cache[(kind, width, height, lean)] = Make(kind, 2 * width, 2 * height, 2 * lean);

    static Texture Make(Kind kind, int width, int height, int lean) =>
        TexelArt.Mask(width, height, (column, row) => TexelArt.Clamp01(Coverage(kind, column, row, width, height, lean)));

    /// <summary>How much of a texel the shape covers; rows count from the bottom.</summary>
    static float Coverage(Kind kind, int column, int row, int width, int height, int lean)
    {
        // From the top left corner.
        var point = new Vector2(column + 0.5f, height - (row + 0.5f));
        var (u, v) = (point.X / width, point.Y / height);
        var half = new Vector2(width, height) / 2;
        switch (kind)
        {
            case Kind.Parallelogram: return Span(column, (1 - v) * lean, width - v * lean);
            case Kind.SlantRight: return Span(column, -1, width - v * lean);
            case Kind.Diamond:
                var reach = half.X * (1 - 2 * Math.Abs(v - 0.5f));
                return Span(column, half.X - reach, half.X + reach);
            case Kind.Leaf:
                if (point.X < lean && point.Y < lean) return lean - Vector2.Distance(point, new Vector2(lean)) + 0.5f;
                return point.X > width - lean && point.Y > height - lean
                    ? lean - Vector2.Distance(point, new Vector2(width - lean, height - lean)) + 0.5f
                    : 1;
            case Kind.Dot:
                var brightness = TexelArt.Clamp01(1 - Vector2.Distance(point, half) / half.X);
                return brightness * brightness;
            case Kind.Up: return Wedge(v, u, width);
            case Kind.Down: return Wedge(1 - v, u, width);
            case Kind.Left: return Wedge(u, v, width);
            default: return Wedge(1 - u, v, width);
        }

        static float Span(int column, float left, float right) => Math.Min(column + 1 - left, right - column);

        static float Wedge(float fromTip, float across, int width) => (fromTip / 2 - Math.Abs(across - 0.5f)) * width + 0.5f;
    }
}
