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
    public sealed record Strip(IReadOnlyList<Pixels> Levels, int Top, int Bottom, int FirstRow);

    /// <param name="PixelsPerUnit">Of the width.</param>
    /// <param name="Stretch">What the height lacks when the art is not enlarged evenly.</param>
    public sealed record Building(IReadOnlyList<Pixels> Levels, float PixelsPerUnit, float Stretch);

    /// <summary>None when there is neither a painted ground nor a tileset.</summary>
    public static MapArt? Make(MapLayout layout, int layoutId)
    {
        var painted = ArtLibrary.DecodePixels(ArtLibrary.MapGround(layoutId));
        if (MapPicture.Ground(layout, painted) is not { } bare) return null;
        var flat = new Pixels(bare.Width, bare.Height, [.. bare.Data]);
        MapPicture.AddScenery(flat, layout);
        var tiles = painted == null ? MakeTiles(layout) : null;
        return new MapArt
        {
            Layout = layout,
            Flat = flat,
            Tiles = tiles,
            Ground = painted != null ? [.. Cut(painted)] : [tiles != null ? Whole([.. LinearMips.Levels(tiles.Atlas)]) : Whole([bare])],
            Buildings = layout.Buildings.Select(one => (one.ImageId, one.Transform)).Distinct()
                .Select(kind => (Kind: kind, Art: MakeBuilding(kind.ImageId, kind.Transform)))
                .Where(one => one.Art != null).ToDictionary(one => one.Kind, one => one.Art!),
        };
    }

    static Strip Whole(IReadOnlyList<Pixels> levels) => new(levels, 0, levels[0].Height, 0);

    static IEnumerable<Strip> Cut(Pixels painted)
    {
        // Both are whole pixels in all levels that one ever sees.
        const int Rows = 512, Rim = 32;
        for (var top = 0; top < painted.Height; top += Rows)
        {
            int bottom = Math.Min(top + Rows, painted.Height), first = Math.Max(0, top - Rim), end = Math.Min(painted.Height, bottom + Rim);
            var picture = new Pixels(painted.Width, end - first, painted.Data[(first * painted.Width)..(end * painted.Width)]);
            yield return new([.. LinearMips.Levels(picture)], top, bottom, first);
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

    static Building? MakeBuilding(int imageId, int transform)
    {
        if (ArtLibrary.LoadPixels(MapPicture.Buildings, imageId) is not { } image) return null;
        var scale = ArtLibrary.ScaleOf(MapPicture.Buildings, imageId.ToString(CultureInfo.InvariantCulture), image.Width, image.Height);
        var turned = RegionTransform.SwapsAxes(transform);
        var picture = turned ? new Pixels(image.Height, image.Width) : new Pixels(image.Width, image.Height);
        picture.Blit(image, 0, 0, image.Width, image.Height, transform, 0, 0);
        var (across, up) = turned ? (scale.Y, scale.X) : (scale.X, scale.Y);
        return new(scale.IsOne ? [picture] : [.. LinearMips.Levels(picture)], (float)(across * ArtLibrary.PixelsPerUnit), (float)(across / up));
    }
}
