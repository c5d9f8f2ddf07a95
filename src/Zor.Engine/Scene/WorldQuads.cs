/*
 * Turns one sorted item into quads in pixels, for WorldPainter to draw later. Add chooses by
 * renderer: sprites and flat shapes become one parallelogram through AddFace, a cube becomes those
 * of its sides that face the viewer, and what remains becomes an upright picture of a pill. Shapes
 * are given in local units and carried to the screen by the item's world matrix times the view.
 * The only state is the pill's texture, painted once on first use.
 */
using System.Numerics;

namespace Zor.Engine;

/// <summary>Turns sprites and stand-in shapes into quads of screen pixels.</summary>
static class WorldQuads
{
    static Texture? _capsule;

    /// <summary>The sides of a cube: the corners as signs of x, y and z, and how much light they get.</summary>
    static readonly (Vector3 Normal, Vector3 Across, Vector3 Up, float Light)[] Sides =
    [
        (Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ, 1), (-Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY, 0.8f), (Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitY, 0.8f),
        (Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY, 0.65f), (-Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitY, 0.65f), (-Vector3.UnitY, Vector3.UnitX, -Vector3.UnitZ, 0.5f),
    ];

    /// <param name="view">World space to pixels.</param>
    public static void Add(QuadList quads, in PaintItem item, in Matrix4x4 view, int width, int height)
    {
        var toScreen = item.World * view;
        var color = item.Renderer.Color;
        switch (item.Renderer)
        {
            // A renderer whose sprite is missing or no longer alive fails this pattern, so its
            // texture is not touched.
            case SpriteRenderer { Sprite: { Alive: true } sprite } renderer:
                var box = renderer.Box;
                var uv = Share(sprite);
                // Starts at the right edge and runs back: a share from 0.25 to 0.75 is read from
                // 0.75 to 0.25. The box stays, only the picture is mirrored.
                if (renderer.FlipX) uv = new Rect(uv.Right, uv.Y, -uv.Width, uv.Height);
                AddFace(quads, sprite.Texture, toScreen, new Vector3(box.X, box.Bottom, 0), new Vector3(box.Width, 0, 0), new Vector3(0, -box.Height, 0), uv, color, width, height);
                break;
            case ShapeRenderer { Shape: Shape.Quad }:
                AddFace(quads, Texture.White, toScreen, new Vector3(-0.5f, 0.5f, 0), Vector3.UnitX, -Vector3.UnitY, Rect.Whole, color, width, height);
                break;
            case ShapeRenderer { Shape: Shape.Plane }:
                // Ten by ten units lying flat around the object's origin, starting at the corner
                // with the least x and the greatest z.
                AddFace(quads, Texture.White, toScreen, new Vector3(-5, 0, 5), Vector3.UnitX * 10, -Vector3.UnitZ * 10, Rect.Whole, color, width, height);
                break;
            case ShapeRenderer { Shape: Shape.Cube }:
                AddCube(quads, toScreen, color, width, height);
                break;
            // Takes whatever shape the cases above did not name, so it has to come after them.
            case ShapeRenderer:
                AddCapsule(quads, item, view, color);
                break;
        }
    }

    static Rect Share(Sprite sprite)
    {
        // From texels to parts of the texture: a region 32 wide at x 64 in a texture 256 wide
        // starts at 0.25 and is 0.125 wide.
        float x = 1f / sprite.Texture.Width, y = 1f / sprite.Texture.Height;
        return new Rect(sprite.Region.X * x, sprite.Region.Y * y, sprite.Region.Width * x, sprite.Region.Height * y);
    }

    /// <summary>A flat rectangle from its top left corner; a view without perspective keeps its sides parallel.</summary>
    static void AddFace(QuadList quads, Texture texture, in Matrix4x4 toScreen, Vector3 corner, Vector3 across, Vector3 down, Rect uv, Color color, int width, int height)
    {
        // The corner is a place and moves with the translation; the two sides are directions and
        // must not, hence TransformNormal.
        Vector2 a = Flat(Vector3.Transform(corner, toScreen)), x = Flat(Vector3.TransformNormal(across, toScreen)), y = Flat(Vector3.TransformNormal(down, toScreen));
        Vector2 b = a + x, c = b + y, d = a + y;
        Vector2 min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        // Tests the upright rectangle around the four corners, so a turned face near the edge may
        // be added though none of it shows. One that merely touches the border is dropped.
        if (min.X >= width || min.Y >= height || max.X <= 0 || max.Y <= 0) return;
        var rgba = color.ToRgba();
        quads.Add(texture, new(a, new(uv.X, uv.Bottom), rgba), new(b, new(uv.Right, uv.Bottom), rgba), new(c, new(uv.Right, uv.Y), rgba), new(d, new(uv.X, uv.Y), rgba));
    }

    static void AddCube(QuadList quads, in Matrix4x4 toScreen, Color color, int width, int height)
    {
        foreach (var (normal, across, up, light) in Sides)
        {
            // Seen from outside, across and up turn the same way on the screen as they do on the side itself.
            Vector2 x = Flat(Vector3.TransformNormal(across, toScreen)), y = Flat(Vector3.TransformNormal(up, toScreen));
            // A side facing the viewer has x to the right and y upward, which is negative on the
            // screen: (10, 0) and (0, -10) give -100. Zero means it is seen edge on and covers
            // nothing.
            if (x.X * y.Y - x.Y * y.X >= 0) continue;
            var shade = new Color(color.R * light, color.G * light, color.B * light, color.A);
            AddFace(quads, Texture.White, toScreen, (normal - across + up) / 2, across, -up, Rect.Whole, shade, width, height);
        }
    }

    /// <summary>Capsules and cylinders: a shaded pill, as wide from every side.</summary>
    static void AddCapsule(QuadList quads, in PaintItem item, in Matrix4x4 view, Color color)
    {
        // The view's x column is the camera's right times the scale, so its length is the pixels
        // of one unit.
        var pixels = new Vector3(view.M11, view.M21, view.M31).Length();
        var radius = new Vector3(item.World.M11, item.World.M12, item.World.M13).Length() / 2 * pixels;
        var center = Flat(Vector3.Transform(item.World.Translation, view));
        var axis = Vector3.TransformNormal(Vector3.UnitY, item.World);
        // Half the height on the screen: the round cap plus the straight part, shortened by the
        // viewing angle. With 50 pixels a unit and no scaling the radius is 25; from the side that
        // gives 25 + 50 * (1 - 25 / 50) = 50, from straight above 25, a circle. A radius beyond
        // the half length leaves no straight part.
        var height = radius + MathF.Abs(Vector3.TransformNormal(axis, view).Y) * MathF.Max(0, 1 - radius / (axis.Length() * pixels));
        quads.Add(_capsule ??= PaintCapsule(), Matrix3x2.Identity, new Rect(center.X - radius, center.Y - height, 2 * radius, 2 * height), color);
    }

    static Texture PaintCapsule()
    {
        const int width = 48, height = 96;
        const float radius = width / 2f;
        var rows = new uint[width * height];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var point = new Vector2(x + 0.5f, y + 0.5f);
                // The closest point of the pill's core, a line from y 24 to y 72 at x 24.
                // Measuring from it makes round ends and straight flanks with one formula.
                var nearest = new Vector2(radius, Math.Clamp(point.Y, radius, height - radius));
                var light = 1 - 0.45f * Vector2.Distance(point, new Vector2(radius * 0.7f, nearest.Y - radius * 0.3f)) / radius;
                // The edge fades over one pixel: alpha is 1 at 23.5 pixels from the core, 0.5 at
                // 24 and 0 at 24.5.
                rows[y * width + x] = new Color(light, light, light, radius - Vector2.Distance(point, nearest) + 0.5f).ToRgba();
            }

        return Texture.FromRgba(width, height, rows);
    }

    static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
}
