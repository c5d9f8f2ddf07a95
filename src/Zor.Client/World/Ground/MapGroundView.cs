using System.Diagnostics;

namespace Zor.Client;

/// <summary>
/// The ground of the map with the buildings and decorations that stand on it. A worker prepares the pictures, and they
/// are uploaded over several frames, so that entering a map never stops the game.
/// </summary>
public sealed partial class MapGroundView : IDisposable
{
    /// <summary>
    /// How much of a frame building a map may take, beside the step that exceeds it. The curtain hides the world meanwhile, so what counts is
    /// to be done soon.
    /// </summary>
    const double BudgetMs = 40;

    readonly List<Texture> _textures = [];
    SceneObject? _ground;
    int _layoutId = -1;
    Task<MapArt?>? _work;
    IEnumerator<bool>? _steps;

    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <summary>A flat picture of the whole map. It is filled as soon as it is ready.</summary>
    public Texture? Texture { get; private set; }

    /// <summary>False also when the art turned out to be damaged.</summary>
    public bool Shown => _ground is { Active: true };

    /// <summary>The map that was entered is not to be seen yet.</summary>
    public bool Building => _steps != null || _work != null;

    /// <summary>Everything has been built.</summary>
    public bool Ready => _ground != null && !Building;

    /// <summary>The map's flat picture with decorations and buildings; safe on any thread.</summary>
    public static Pixels? BakePixels(MapDefinition map)
    {
        if (MapLayouts.Get(map.LayoutId) is not { } layout
            || MapPicture.Ground(layout, MapPicture.Painted(map.LayoutId)) is not { } picture)
            return null;
        MapPicture.AddScenery(picture, MapPicture.ReadScenery(layout, MapPicture.LoadBuildings(layout)));
        return picture;
    }

    /// <summary>True when there is ground art to show. The map that is shown already stays as it is.</summary>
    public bool Show(MapDefinition? map, SceneObject root)
    {
        if (map is not { LayoutId: > 0 } || MapLayouts.Get(map.LayoutId) is not { } layout || !HasArt(layout, map.LayoutId))
        {
            Hide();
            return false;
        }

        if (_layoutId != map.LayoutId)
        {
            Clear();
            (_layoutId, Width, Height) = (map.LayoutId, layout.Width, layout.Height);
            Texture = new Texture(layout.Width * MapLayout.TilePixels, layout.Height * MapLayout.TilePixels, filter: TextureFilter.Point);
            _ground = new SceneObject("Nền " + map.Key, root);
            SheetSource.BeginVisit();
            _work = Task.Run(() => MapArt.Make(layout, map.LayoutId));
        }

        _ground!.Active = true;
        return true;
    }

    public void Hide()
    {
        if (_ground != null) _ground.Active = false;
    }

    public void Clear()
    {
        _ground?.Destroy();
        Texture?.Destroy();
        foreach (var texture in _textures) texture.Destroy();
        _textures.Clear();
        _billboards.Clear();
        _animated.Clear();
        (_ground, Texture, _work, _steps, _layoutId) = (null, null, null, null, -1);
    }

    /// <summary>Goes on building the map, turns what stands to the camera and animates it.</summary>
    public void Animate(float dt, Camera? camera)
    {
        if (_steps != null) Continue();
        else if (_work is { IsCompleted: true }) Begin();
        if (Shown) AnimateScenery(dt, camera?.Rotation ?? Quaternion.Identity);
    }

    public void Dispose() => Clear();

    static bool HasArt(MapLayout layout, int layoutId) =>
        ArtLibrary.HasMapGround(layoutId) || ArtLibrary.HasPicture(MapPicture.Tilesets, layout.TilesetId);

    void Begin()
    {
        var work = _work!;
        _work = null;
        // A failure in the worker shows here, as it would have without one, but only once.
        if (work.GetAwaiter().GetResult() is { } art) _steps = Build(art, _ground!).GetEnumerator();
        else Clear();
    }

    void Continue()
    {
        var start = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(start).TotalMilliseconds < BudgetMs)
            if (!_steps!.MoveNext())
            {
                _steps = null;
                ForgetOldMap();
                return;
            }
    }

    /// <summary>
    /// The pictures of a map take some hundred megabytes while it is built. Between changes of map the game makes next to no garbage, so nothing
    /// else would ever collect them; here the pause is hidden by the curtain.
    /// </summary>
    static void ForgetOldMap()
    {
        SheetSource.ForgetUnused();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
    }

    /// <summary>Builds the map in small steps. What stands on it appears together with the ground.</summary>
    IEnumerable<bool> Build(MapArt art, SceneObject ground)
    {
        var floor = new SceneObject("Nền ô", ground) { Active = false };
        foreach (var strip in art.Ground)
        {
            var mesh = new MeshRenderer { Texture = MakeTexture(strip.Levels) };
            foreach (var step in TextureUpload.Steps(mesh.Texture, strip.Levels)) yield return step;
            if (art.Tiles is { } tiles)
            {
                mesh.Texture.Anisotropy = 4;
                tiles.FillMesh(mesh);
            }
            else FillStrip(mesh, strip, art.Ground[^1].Bottom);
            _ = new SceneObject("Dải nền", floor) { Renderer = mesh };
        }

        var standing = new SceneObject("Công trình", ground) { Active = false };
        foreach (var step in BuildScenery(art, standing)) yield return step;

        floor.Active = standing.Active = true;
        yield return true;
        foreach (var step in TextureUpload.Steps(Texture!, [art.Flat])) yield return step;
    }

    /// <param name="rows">Of the whole ground.</param>
    void FillStrip(MeshRenderer mesh, MapArt.Strip strip, int rows)
    {
        float north = Height * (1 - strip.Top / (float)rows), south = Height * (1 - strip.Bottom / (float)rows);
        float top = 1 - (strip.Top - strip.FirstRow) / (float)strip.Levels[0].Height, bottom = 1 - (strip.Bottom - strip.FirstRow) / (float)strip.Levels[0].Height;
        mesh.SetMesh(
            [new(0, TileGround.Height, south), new(Width, TileGround.Height, south), new(Width, TileGround.Height, north), new(0, TileGround.Height, north)],
            [new(0, bottom), new(1, bottom), new(1, top), new(0, top)],
            [0, 1, 2, 0, 2, 3]);
    }

    Texture MakeTexture(IReadOnlyList<PixelRows> levels)
    {
        var smooth = levels.Count > 1;
        var texture = new Texture(levels[0].Width, levels[0].Height, smooth, smooth ? TextureFilter.Trilinear : TextureFilter.Point);
        _textures.Add(texture);
        return texture;
    }
}
