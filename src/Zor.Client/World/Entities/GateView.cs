namespace Zor.Client;

/// <summary>The markers and names of the map's gates.</summary>
public sealed class GateView
{
    const float PillarHeight = 6, PillarThickness = 0.3f, DiscThickness = 0.02f, LabelSize = 14, LabelMargin = 4;

    static readonly Color GateColor = new(0.16f, 0.72f, 1), ClosedColor = new(1, 0, 0);
    static readonly Outline LabelOutline = new(new(0, 0, 0, 0.9f));
    static readonly Vector3 LabelOffset = new(0, 7, 0);

    readonly List<Marker> _markers = [];
    SceneObject? _root;
    MapDefinition? _map;

    /// <summary>Picture and player are missing while a pillar of light stands in for them.</summary>
    sealed record Marker(MapGate Gate, SceneObject Body, SpriteRenderer? Picture, SheetPlayer? Player)
    {
        public readonly Vector3 Anchor = new((float)Gate.X, 0, (float)Gate.Y);

        /// <summary>What a player has to reach first; nothing when anybody may pass.</summary>
        public readonly string Need = Gate.NeedLevel >= 2 ? Loc.T("cần cấp ") + Gate.NeedLevel : "";
    }

    /// <summary>The gates' picture; a worker may ask for it before the first map is entered.</summary>
    public static SheetSource? LoadSheet() => SheetSource.Load(ArtFolder.UiInGame, "transport2", "transport2");

    /// <summary>The same map keeps its markers; after a change of language it is another one.</summary>
    public void Rebuild(MapDefinition? map, SceneObject root)
    {
        if (map != null && map == _map && root == _root) return;
        Clear();
        (_map, _root) = (map, root);
        foreach (var gate in map?.Gates ?? []) _markers.Add(Place(gate, root));
    }

    public void Animate(float dt, Camera? camera)
    {
        var up = camera?.Object.Up ?? Vector3.UnitY;
        foreach (var marker in _markers)
        {
            if (marker.Picture is not { } picture) continue;
            picture.Sprite = marker.Player!.Tick(0, dt);
            marker.Body.LocalRotation = camera?.Rotation ?? Quaternion.Identity;
            var lift = 0.05f + MathF.Max(0, -GroundLift.Lowest(picture));
            marker.Body.LocalPosition = marker.Anchor + up * lift + Vector3.UnitY * 0.05f;
            marker.Body.Footing = marker.Anchor;
        }
    }

    /// <summary>Where the gate stands whose picture is under a screen point.</summary>
    public Vector3? GateAt(Camera camera, Vector2 screen)
    {
        foreach (var marker in _markers)
            if (marker.Picture is { Sprite: not null } picture && PlayerAvatar.ScreenRectOf(camera, picture.Bounds, out var rect) && rect.Contains(screen))
                return marker.Anchor;
        return null;
    }

    public void DrawLabels(Camera? camera, int myLevel, WorldBand band)
    {
        if (camera == null) return;
        foreach (var marker in _markers)
        {
            var top = marker.Picture?.Sprite is { } sprite ? camera.Object.Up * (sprite.Bounds.Bottom + 0.3f) : LabelOffset;
            if (!WorldCamera.TryToGui(camera, marker.Anchor + top, out var point)) continue;
            // While the gate can be seen, its name isn't cut off at the screen's edge.
            var half = band.Width(marker.Gate.DisplayName, LabelSize) / 2 + LabelMargin;
            if (point.X > -half && point.X < UiScale.Width + half) point.X = Math.Clamp(point.X, half, Math.Max(half, UiScale.Width - half));
            var line = new Rect(point.X - 80, point.Y - 18, 160, 18);
            band.Text(line, marker.Gate.DisplayName, LabelSize, GateColor, TextAnchor.UpperCenter, LabelOutline);
            if (marker.Need.Length > 0)
                band.Text(line.Moved(0, 18), marker.Need, LabelSize, myLevel >= marker.Gate.NeedLevel ? GateColor : ClosedColor, TextAnchor.UpperCenter, LabelOutline);
        }
    }

    public void Clear()
    {
        foreach (var marker in _markers) marker.Body.Destroy();
        _markers.Clear();
        (_map, _root) = (null, null);
    }

    static Marker Place(MapGate gate, SceneObject root)
    {
        var body = new SceneObject(Loc.T("Cổng ") + gate.Key, root) { LocalPosition = new((float)gate.X, 0, (float)gate.Y) };
        if (LoadSheet() is { } sheet)
        {
            var picture = new SpriteRenderer();
            body.Renderer = picture;
            return new(gate, body, picture, new(sheet));
        }

        var width = 2 * (float)gate.Radius;
        AddCylinder(body, Loc.T(" (vùng)"), DiscThickness, new(width, DiscThickness, width));
        AddCylinder(body, "", PillarHeight / 2, new(PillarThickness, PillarHeight / 2, PillarThickness));
        return new(gate, body, null, null);
    }

    static void AddCylinder(SceneObject body, string suffix, float height, Vector3 scale) =>
        _ = new SceneObject(body.Name + suffix, body)
        {
            LocalPosition = new(0, height, 0),
            LocalScale = scale,
            Renderer = new ShapeRenderer(Shape.Cylinder) { Color = GateColor },
        };
}
