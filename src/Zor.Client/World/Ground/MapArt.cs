using System.Globalization;

namespace Zor.Client;

/// <summary>The pictures of a map that take too long to make while the game is shown. Made on a worker, then uploaded bit by bit.</summary>
sealed class MapArt
{
    public required MapLayout Layout { get; init; }

    /// <summary>The whole map with all that stands on it, for the minimap.</summary>
    public required Pixels Flat { get; init; }

    /// <summary>From north to south, or the one picture of all tiles. A single level is to be shown with hard pixels.</summary>
    public required IReadOnlyList<Strip> Ground { get; init; }

    /// <summary>Present when the ground is a mesh of tiles and not one picture.</summary>
    public TileGround? Tiles { get; init; }

    public required IReadOnlyDictionary<(int ImageId, int Transform), Building> Buildings { get; init; }

    /// <summary>
    /// A part of the ground, in rows of the whole. Making one large texture would stop the game; this one's picture begins
    /// further north and ends further south, so that smoothing shows no seam.
    /// </summary>
    public sealed record Strip(IReadOnlyList<PixelRows> Levels, int Top, int Bottom, int FirstRow);

    /// <param name="PixelsPerUnit">Of the width.</param>
    /// <param name="Stretch">What the height lacks when the art is not enlarged evenly.</param>
    public sealed record Building(IReadOnlyList<PixelRows> Levels, float PixelsPerUnit, float Stretch);

    /// <summary>None when there is neither a painted ground nor a tileset.</summary>
    public static MapArt? Make(MapLayout layout, int layoutId)
    {
        // The ground is by far the largest picture; all that stands on it is read meanwhile.
        var standing = Task.Run(() =>
        {
            var pictures = MapPicture.LoadBuildings(layout);
            return (Scenery: MapPicture.ReadScenery(layout, pictures), Buildings: MakeBuildings(layout, pictures));
        });
        var painted = MapPicture.Painted(layoutId);
        var reduced = Task.Run(() => MapPicture.Ground(layout, painted));
        IReadOnlyList<Strip> ground = painted != null ? [.. Cut(painted)] : [];
        if (reduced.GetAwaiter().GetResult() is not { } flat) return null;
        var tiles = painted == null ? MakeTiles(layout) : null;
        if (painted == null) ground = [Whole(tiles != null ? [.. LinearMips.Levels(tiles.Atlas)] : [new Pixels(flat.Width, flat.Height, [.. flat.Data])])];

        var (scenery, buildings) = standing.GetAwaiter().GetResult();
        MapPicture.AddScenery(flat, scenery);
        return new MapArt { Layout = layout, Flat = flat, Tiles = tiles, Ground = ground, Buildings = buildings };
    }

    static Dictionary<(int, int), Building> MakeBuildings(MapLayout layout, IReadOnlyDictionary<int, Pixels?> pictures) =>
        layout.Buildings.Where(one => pictures[one.ImageId] != null).Select(one => (one.ImageId, one.Transform)).Distinct()
            .ToDictionary(kind => kind, kind => MakeBuilding(pictures[kind.ImageId]!, kind.ImageId, kind.Transform));

    static Strip Whole(IReadOnlyList<PixelRows> levels) => new(levels, 0, levels[0].Height, 0);

    static IEnumerable<Strip> Cut(Pixels painted)
    {
        // Both are whole pixels in all levels that one ever sees.
        const int Rows = 512, Rim = 32;
        Pixels[] levels = [.. LinearMips.Levels(painted).SkipWhile(level => level.Width > Texture.LongestSide)];
        var height = levels[0].Height;
        for (var top = 0; top < height; top += Rows)
        {
            int bottom = Math.Min(top + Rows, height), first = Math.Max(0, top - Rim), end = Math.Min(height, bottom + Rim);
            yield return new([.. levels.Select((whole, level) => Part(whole, first >> level, end - first >> level))], top, bottom, first);
        }

        static PixelRows Part(Pixels whole, int first, int count)
        {
            count = Math.Max(1, count);
            return new(whole, Math.Min(first, whole.Height - count), count);
        }
    }

    /// <summary>Tiles at their base size need no mesh: the baked picture shows them as well.</summary>
    static TileGround? MakeTiles(MapLayout layout)
    {
        var name = layout.TilesetId.ToString(CultureInfo.InvariantCulture);
        if (!ArtLibrary.Sizes(MapPicture.Tilesets).TryGet(name, out var width, out var height)
            || ArtLibrary.LoadPixels(MapPicture.Tilesets, layout.TilesetId) is not { } tileset)
            return null;
        var scale = ArtScale.Of(tileset.Width, tileset.Height, width, height);
        return scale.IsOne ? null : TileGround.Build(layout, tileset, scale, width, height);
    }

    static Building MakeBuilding(Pixels image, int imageId, int transform)
    {
        var scale = ArtLibrary.ScaleOf(MapPicture.Buildings, imageId.ToString(CultureInfo.InvariantCulture), image.Width, image.Height);
        var turned = RegionTransform.SwapsAxes(transform);
        var picture = image;
        if (transform != RegionTransform.None)
        {
            picture = turned ? new Pixels(image.Height, image.Width) : new Pixels(image.Width, image.Height);
            picture.Blit(image, 0, 0, image.Width, image.Height, transform, 0, 0);
        }

        var (across, up) = turned ? (scale.Y, scale.X) : (scale.X, scale.Y);
        return new(scale.IsOne ? [picture] : [.. LinearMips.Levels(picture)], (float)(across * ArtLibrary.PixelsPerUnit), (float)(across / up));
    }
}
