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
        _camera.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Atan2(Offset.Y, -Offset.Z));
        AddGround();
        AddShapes();
        Stand("Nhà", new Vector3(0, 0, 1), PaintHouse(), default);
        for (int i = 0; i < 7; i++) AddPerson(i);
    }

    public override void Close()
    {
        _root?.Destroy();
        _people.Clear();
        Camera.Main = null;
    }

    public override void Tick()
    {
        if (_camera == null) return;
        _camera.Position = Offset + new Vector3(MathF.Sin((float)Clock.Now * 0.4f) * 1.5f, 0, 0);
        _camera.Resolution = _coarse ? 0.5f : 1;
        for (int i = 0; i < _people.Count; i++)
        {
            // They walk around the house, so that they pass before and behind it.
            float angle = (float)Clock.Now * 0.3f + i * MathF.Tau / _people.Count;
            _people[i].LocalPosition = new Vector3(MathF.Cos(angle) * 4, 0, 1.2f + MathF.Sin(angle) * 2.4f);
        }
        if (Device.ButtonDown(0)) _hit = Camera.Pick(_camera.ScreenToRay(Device.Pointer))?.Name ?? "";
    }

    public override void Draw()
    {
        if (_camera == null) return;
        _coarse = Gui.Toggle(new Rect(20, 50, 260, 20), _coarse, "Nửa độ phân giải");
        Gui.Label(new Rect(20, 74, 400, 20), _hit.Length > 0 ? "Đã chọn: " + _hit : "Bấm vào một người");
        foreach (var person in _people)
        {
            var head = _camera.WorldToScreen(person.Position + _camera.Object.Up * 1.7f);
            var place = new Rect(head.X / Gallery.Scale - 60, (Screen.Height - head.Y) / Gallery.Scale - 16, 120, 16);
            if (Gui.Current!.Type == EventType.Repaint)
                TextLayout.Get(person.Name, style: FontStyle.Bold, size: 12).Draw(QuadList.Screen, Gui.Matrix, place, TextAnchor.LowerCenter, Color.White, new Outline(Color.Black));
        }
    }

    /// <summary>Grass and paths with levels of our own, seen at a slant.</summary>
    void AddGround()
    {
        const int size = 64;
        var texture = new Texture(size, size, mipmaps: true, TextureFilter.Trilinear);
        for (int level = 0; level < texture.Levels; level++)
        {
            int side = size >> level;
            var rows = new uint[side * side];
            for (int i = 0; i < rows.Length; i++)
            {
                int x = i % side << level, y = i / side << level;
                rows[i] = (MathF.Abs(x - 32 + MathF.Sin(y * 0.2f) * 4) < 5 ? new Color(0.62f, 0.53f, 0.36f) : new Color(0.3f, 0.45f + (x * 7 + y * 13) % 5 * 0.01f, 0.26f)).ToRgba();
            }
            texture.SetLevel(level, rows);
        }
        var mesh = new MeshRenderer { Texture = texture };
        mesh.SetMesh([new(-9, 0, -5), new(9, 0, -5), new(9, 0, 7), new(-9, 0, 7)], [new(0, 0), new(1, 0), new(1, 1), new(0, 1)], [0, 1, 2, 0, 2, 3]);
        _ = new SceneObject("Đất", _root) { Renderer = mesh };
    }

    void AddShapes()
    {
        Shape[] shapes = [Shape.Capsule, Shape.Cube, Shape.Cylinder, Shape.Quad, Shape.Plane];
        for (int i = 0; i < shapes.Length; i++)
            _ = new SceneObject(shapes[i].ToString(), _root)
            {
                LocalPosition = new Vector3(-6 + i * 1.6f, 1, -3.5f),
                LocalScale = shapes[i] == Shape.Plane ? new Vector3(0.1f) : Vector3.One,
                LocalRotation = shapes[i] == Shape.Quad ? _camera!.Rotation : Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.5f),
                Renderer = new ShapeRenderer(shapes[i]) { Color = new Color(0.85f, 0.55f, 0.3f) },
                Collider = new Capsule(default),
            };
    }

    /// <summary>Body, coat and hat are sprites of their own that stay together.</summary>
    void AddPerson(int i)
    {
        string[] names = ["Tiểu Long", "Mộc Lan", "Thiết Sơn", "Hồng Vân", "Bạch Hạc", "Thanh Trúc", "Lão Ngư"];
        var person = new SceneObject(names[i], _root) { SortingGroup = 0, Collider = new Capsule(new Vector3(0, 0.8f, 0), 1.6f, 0.4f) };
        Color[] colors = [new(0.95f, 0.8f, 0.65f), new(0.3f + i * 0.1f, 0.3f, 0.9f - i * 0.1f), new(0.75f, 0.6f, 0.25f)];
        Rect[] parts = [new(5, 1, 6, 20), new(3, 4, 10, 11), new(2, 19, 12, 4)];
        for (int layer = 0; layer < parts.Length; layer++)
        {
            var rows = new uint[16 * 24];
            for (int at = 0; at < rows.Length; at++)
                if (parts[layer].Contains(new Vector2(at % 16, 23 - at / 16))) rows[at] = colors[layer].ToRgba();
            Stand("Lớp", default, Texture.FromRgba(16, 24, rows, TextureFilter.Point), person).Renderer!.Order = layer;
        }
        _people.Add(person);
    }

    /// <summary>A picture that faces the camera and stands on its lower edge.</summary>
    SceneObject Stand(string name, Vector3 place, Texture texture, SceneObject? parent)
        => new(name, parent ?? _root)
        {
            LocalPosition = place,
            LocalRotation = _camera!.Rotation,
            Renderer = new SpriteRenderer { Sprite = new Sprite(texture, new Rect(0, 0, texture.Width, texture.Height), new Vector2(0.5f, 0), 16) },
        };

    static Texture PaintHouse()
    {
        const int width = 64, height = 56;
        var rows = new uint[width * height];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                bool roof = y < 26 && MathF.Abs(x - 31.5f) < 14 + y * 0.7f, door = y > 36 && x is > 26 and < 38;
                bool wall = y >= 26 && x is > 5 and < 58;
                if (roof || wall) rows[y * width + x] = (roof ? new Color(0.55f - y % 4 * 0.05f, 0.2f, 0.15f) : door ? new Color(0.3f, 0.2f, 0.12f) : new Color(0.85f, 0.78f, 0.62f)).ToRgba();
            }
        return Texture.FromRgba(width, height, rows, TextureFilter.Point);
    }
}
