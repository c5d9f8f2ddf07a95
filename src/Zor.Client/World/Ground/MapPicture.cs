using System.Globalization;

namespace Zor.Client;

/// <summary>Composes a whole map into one flat picture of 16 pixels a tile. Safe on any thread.</summary>
static class MapPicture
{
    public const string Tilesets = ArtFolder.MapTileset, Buildings = ArtFolder.MapBuilding, Decorations = ArtFolder.MapDecorate;

    const int Tile = MapLayout.TilePixels;

    /// <summary>A decoration or building on the flat picture.</summary>
    public readonly record struct Standing(Pixels Image, int Transform, int X, int Y);

    /// <summary>The painted ground; none when the map has none, or one that can't be read. It may be wider than any texture.</summary>
    public static Pixels? Painted(int layoutId)
    {
        if (ArtLibrary.MapGround(layoutId) is not { } file) return null;
        var picture = PictureCodec.Decode(file, longestSide: int.MaxValue);
        if (picture == null) Log.WarnOfMany($"[Zor] nền vẽ của bố cục {layoutId} hỏng hoặc quá lớn");
        return picture;
    }

    /// <summary>The bare ground: the painted one, or else the tiles. None when there is neither.</summary>
    public static Pixels? Ground(MapLayout layout, Pixels? painted) =>
        painted?.Resampled(layout.Width * Tile, layout.Height * Tile)
        ?? (ArtLibrary.LoadPixels(Tilesets, layout.TilesetId) is { } tileset ? layout.BakeGround(AtBaseSize(Tilesets, layout.TilesetId, tileset)) : null);

    /// <summary>The pictures of a map's buildings by their ids, as large as they are painted.</summary>
    public static Dictionary<int, Pixels?> LoadBuildings(MapLayout layout) =>
        layout.Buildings.Select(one => one.ImageId).Distinct().ToDictionary(id => id, id => ArtLibrary.LoadPixels(Buildings, id));

    /// <summary>What stands on the ground, in the order in which it covers one another.</summary>
    /// <param name="pictures">Those of <see cref="LoadBuildings"/>.</param>
    public static List<Standing> ReadScenery(MapLayout layout, IReadOnlyDictionary<int, Pixels?> pictures)
    {
        var scenery = new List<Standing>();
        var frames = new Dictionary<(int, int), SpriteSheet.Baked?>();
        foreach (var one in layout.Decorations.OrderBy(one => one.Y))
        {
            if (!frames.TryGetValue((one.ImageId, one.AnimId), out var frame))
                frames[(one.ImageId, one.AnimId)] = frame = FirstFrame(one.ImageId, one.AnimId);
            if (frame != null)
                scenery.Add(new(frame.Image, RegionTransform.None, one.X * Tile + Tile / 2 - frame.OriginX, (one.Y + 1) * Tile - frame.OriginY));
        }

        var buildings = new Dictionary<int, Pixels?>();
        foreach (var one in layout.Buildings.OrderBy(one => one.Y))
        {
            if (!buildings.TryGetValue(one.ImageId, out var image))
                buildings[one.ImageId] = image = pictures[one.ImageId] is { } large ? AtBaseSize(Buildings, one.ImageId, large) : null;
            if (image == null) continue;
            var height = RegionTransform.SwapsAxes(one.Transform) ? image.Width : image.Height;
            scenery.Add(new(image, one.Transform, one.X * Tile, (one.Y + 1) * Tile - height));
        }

        return scenery;
    }

    public static void AddScenery(Pixels picture, IEnumerable<Standing> scenery)
    {
        foreach (var (image, transform, x, y) in scenery) picture.Blit(image, 0, 0, image.Width, image.Height, transform, x, y);
    }

    static SpriteSheet.Baked? FirstFrame(int imageId, int animId) =>
        SheetSource.Load(Decorations, imageId, animId) is { AnimationCount: > 0 } source ? source.Bake(source.Sheet.FrameOf(0, 0), 1) : null;

    static Pixels AtBaseSize(string folder, int id, Pixels image) =>
        ArtLibrary.Sizes(folder).TryGet(id.ToString(CultureInfo.InvariantCulture), out var width, out var height)
            && (image.Width, image.Height) != (width, height) ? image.Resampled(width, height) : image;
}
