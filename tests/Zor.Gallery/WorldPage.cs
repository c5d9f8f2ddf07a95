/*
 * Builds a small scene in code, with textures computed pixel by pixel, and lets people circle a
 * house in it. Open makes the root and the camera first, then ground, shapes, house and people,
 * all under the root, so that Close can destroy them together. Tick sways the camera, moves the
 * people and picks what was clicked; Draw shows the result and writes a name over each head.
 * Pictures are painted by formulas handed to Rows, which calls them once for each pixel.
 */
using System.Numerics;
using Zor.Engine;

namespace Zor.Gallery;

/// <summary>A world under the tilted camera: ground, stand-in shapes, people before and behind a house, layered avatars. A click names what it hits.</summary>
sealed class WorldPage() : Page("World")
{
    /// <summary>Where the camera stands from the point it looks at.</summary>
    static readonly Vector3 Offset = new(0, 16.2f, -4.35f);

    readonly List<SceneObject> _people = [];
    SceneObject? _root;
    Camera? _camera;
    string _hit = "";
    bool _coarse;

    public override void Open()
    {
        _root = new SceneObject("World");
        _camera = Camera.Main = new Camera { Size = 6, ClearColor = new Color(0.1f, 0.16f, 0.14f) };
        _camera.Object.Parent = _root;
        // Must be set before the shapes and pictures are added, because they copy this rotation to
        // face the camera.
        _camera.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Atan2(Offset.Y, -Offset.Z));
        AddGround();
        AddShapes();
        Stand("Nhà", new Vector3(0, 0, 1), PaintHouse(), default);
        for (var i = 0; i < 7; i++) AddPerson(i);
    }

    public override void Close()
    {
        _root?.Destroy();
        // The list would otherwise keep destroyed people, and the next Open would add seven more
        // to them.
        _people.Clear();
        Camera.Main = null;
    }

    public override void Tick()
    {
        if (_camera == null) return;
        _camera.Position = Offset + new Vector3(MathF.Sin((float)Clock.Now * 0.4f) * 1.5f, 0, 0);
        _camera.Resolution = _coarse ? 0.5f : 1;
        for (var i = 0; i < _people.Count; i++)
        {
            // They walk around the house, so that they pass before and behind it.
            var angle = (float)Clock.Now * 0.3f + i * MathF.Tau / _people.Count;
            // An ellipse 8 wide and 4.8 deep around z = 1.2; z runs from -1.2 to 3.6, so the path
            // passes on both sides of the house at z = 1.
            _people[i].LocalPosition = new Vector3(MathF.Cos(angle) * 4, 0, 1.2f + MathF.Sin(angle) * 2.4f);
        }

        // A click that hits nothing gives an empty name, and Draw then shows the hint again.
        if (Device.ButtonDown(0)) _hit = Camera.Pick(_camera.ScreenToRay(Device.Pointer))?.Name ?? "";
    }

    public override void Draw()
    {
        if (_camera == null) return;
        _coarse = Gui.Toggle(new Rect(20, 50, 260, 20), _coarse, "Nửa độ phân giải");
        Gui.Label(new Rect(20, 74, 400, 20), _hit.Length > 0 ? "Đã chọn: " + _hit : "Bấm vào một người");
        foreach (var person in _people)
        {
            // Measured along the camera's up and not the world's, because the figures are tilted
            // to face the camera.
            var head = _camera.WorldToScreen(person.Position + _camera.Object.Up * 1.7f);
            // The screen counts y from the bottom in pixels, the GUI from the top in scaled units.
            // The box is centred on the head and ends just there.
            var place = new Rect(head.X / Gallery.Scale - 60, (Screen.Height - head.Y) / Gallery.Scale - 16, 120, 16);
            // Draw runs for every GUI event, but this adds quads directly, so it is limited to the
            // event that paints.
            if (Gui.Current!.Type == EventType.Repaint)
                TextLayout.Get(person.Name, style: FontStyle.Bold, size: 12).Draw(QuadList.Screen, Gui.Matrix, place, TextAnchor.LowerCenter, Color.White, new Outline(Color.Black));
        }
    }

    /// <summary>Grass and a path with levels of our own, seen at a slant.</summary>
    void AddGround()
    {
        const int size = 256;
        var texture = new Texture(size, size, mipmaps: true, TextureFilter.Trilinear);
        for (var level = 0; level < texture.Levels; level++)
        {
            // One pixel of a level covers this many of the full picture. At level 3 the step is 8,
            // so the first pixel's centre, 0.5, is computed at 4.
            var step = 1 << level;
            texture.SetLevel(level, Rows(size >> level, size >> level, (x, y) =>
            {
                (x, y) = (x * step, y * step);
                var grass = new Color(0.36f, 0.52f, 0.28f).Shaded(1 + 0.05f * MathF.Sin(x * 0.7f) * MathF.Sin(y * 0.9f + x * 0.1f));
                // The path's middle swings by 14 around x = 128. Up to 12 from it the blend is at
                // most 0, which is path; at 17 it reaches 1, which is grass.
                return Color.Lerp(new Color(0.72f, 0.62f, 0.44f), grass, (MathF.Abs(x - 128 + MathF.Sin(y * 0.05f) * 14) - 12) / 5);
            }));
        }

        var mesh = new MeshRenderer { Texture = texture };
        // Four corners make a ground 28 wide and 16 deep, and the two triangles share the corners
        // 0 and 2.
        mesh.SetMesh([new(-14, 0, -8), new(14, 0, -8), new(14, 0, 8), new(-14, 0, 8)], [new(0, 0), new(1, 0), new(1, 1), new(0, 1)], [0, 1, 2, 0, 2, 3]);
        _ = new SceneObject("Đất", _root) { Renderer = mesh };
    }

    void AddShapes()
    {
        Shape[] shapes = [Shape.Capsule, Shape.Cube, Shape.Cylinder, Shape.Quad, Shape.Plane];
        // The quad is flat and gets the camera's rotation so that it is seen from the front; the
        // others are turned a little to show their sides. The plane alone is scaled to a tenth.
        for (var i = 0; i < shapes.Length; i++)
            _ = new SceneObject(shapes[i].ToString(), _root)
            {
                LocalPosition = new Vector3(-6 + i * 1.6f, 1, -3.5f),
                LocalScale = shapes[i] == Shape.Plane ? new Vector3(0.1f) : Vector3.One,
                LocalRotation = shapes[i] == Shape.Quad ? _camera!.Rotation : Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.5f),
                Renderer = new ShapeRenderer(shapes[i]) { Color = new Color(0.85f, 0.55f, 0.3f) },
                Collider = new Capsule(default),
            };
    }

    /// <summary>Robe, head and hat are sprites of their own that stay together.</summary>
    void AddPerson(int i)
    {
        string[] names = ["Tiểu Long", "Mộc Lan", "Thiết Sơn", "Hồng Vân", "Bạch Hạc", "Thanh Trúc", "Lão Ngư"];
        // The collider sits on the person and not on the layers, so a click finds the person's
        // name.
        var person = new SceneObject(names[i], _root) { SortingGroup = 0, Collider = new Capsule(new Vector3(0, 0.8f, 0), 1.6f, 0.4f) };
        Color robe = new(0.35f + i * 0.08f, 0.3f, 0.8f - i * 0.09f), skin = new(0.98f, 0.82f, 0.68f), hair = new(0.16f, 0.12f, 0.14f), straw = new(0.86f, 0.7f, 0.36f);
        // Each formula gives as alpha how many pixels a point lies inside the outline, which
        // softens the edge over one pixel. The head has a radius of 14.5: at a distance of 14 from
        // its centre the alpha is 0.5.
        Func<float, float, Color>[] layers =
        [
            (x, y) => (y is > 62 and < 67 ? straw : robe.Shaded(1.2f - x / 110)).WithAlpha(Math.Min(12 + (y - 44) * 0.24f - MathF.Abs(x - 32), Math.Min(y - 42, 94 - y))),
            (x, y) => (MathF.Abs(MathF.Abs(x - 32) - 5) + MathF.Abs(y - 35) * 0.6f < 1.9f || y < 28 ? hair : skin).WithAlpha(14.5f - Vector2.Distance(new(x, y), new(32, 32))),
            (x, y) => straw.Shaded(1.1f - 0.12f * (MathF.Abs(x - 32) % 5 / 5) - y * 0.008f).WithAlpha(Math.Min((y - 7) * 1.5f - MathF.Abs(x - 32), 25 - y)),
        ];
        // The layers share one place and one frame of 64 by 96, so they fit without offsets; Order
        // puts the head over the robe and the hat over both.
        for (var layer = 0; layer < layers.Length; layer++)
            Stand("Lớp", default, Texture.FromRgba(64, 96, Rows(64, 96, layers[layer])), person).Renderer!.Order = layer;
        _people.Add(person);
    }

    /// <summary>A picture that faces the camera and stands on its lower edge.</summary>
    SceneObject Stand(string name, Vector3 place, Texture texture, SceneObject? parent)
        => new(name, parent ?? _root)
        {
            LocalPosition = place,
            LocalRotation = _camera!.Rotation,
            Renderer = new SpriteRenderer { Sprite = new Sprite(texture, new Rect(0, 0, texture.Width, texture.Height), new Vector2(0.5f, 0), 64) },
        };

    static Texture PaintHouse()
    {
        const int width = 288, height = 224;
        return Texture.FromRgba(width, height, Rows(width, height, (x, y) =>
        {
            // side is the distance from the middle, which makes the house symmetric. eaves is half
            // the roof's width at this height: 50 at the top, 135 at y = 100.
            float side = MathF.Abs(x - width / 2f), eaves = 50 + y * 0.5f + y * y * 0.0035f;
            // Rows above 104 are roof, and the darker strip below 98 is its edge; the alpha fades
            // at the slanted sides and at the top.
            if (y < 104) return new Color(0.66f, 0.22f, 0.16f).Shaded(0.8f + 0.25f * MathF.Abs(MathF.Sin(x * 0.3f)) - (y > 98 ? 0.3f : 0)).WithAlpha(Math.Min(eaves - side, y));
            // Below the roof the first match wins: posts and door, then windows, then plain wall,
            // which ends 110 from the middle.
            bool post = side is > 102 and < 110 || side is > 26 and < 32, door = side <= 26 && y > 136, window = side is > 48 and < 86 && y is > 132 and < 172;
            if (post || door) return new Color(0.5f, 0.16f, 0.12f).Shaded(post ? 1.2f : side < 1.5f ? 0.5f : 0.9f);
            // Bars 2 wide at every 10 pixels in both directions, with lit panes between them.
            if (window) return side % 10 < 2 || y % 10 < 2 ? new Color(0.4f, 0.24f, 0.14f) : new Color(1, 0.86f, 0.55f);
            return new Color(0.93f, 0.88f, 0.76f).Shaded(y < 116 ? 0.75f : 1).WithAlpha(110 - side);
        }));
    }

    static uint[] Rows(int width, int height, Func<float, float, Color> at)
    {
        var rows = new uint[width * height];
        // The formula gets the centre of the pixel, row by row from the first: with a width of 64,
        // index 65 is the point (1.5, 1.5).
        for (var i = 0; i < rows.Length; i++) rows[i] = at(i % width + 0.5f, i / width + 0.5f).ToRgba();
        return rows;
    }
}
