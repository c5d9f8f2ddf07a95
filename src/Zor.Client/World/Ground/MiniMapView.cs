namespace Zor.Client;

/// <summary>The piece of the map that the small map shows, and where its points come to lie there.</summary>
/// <param name="X">The middle in tiles.</param>
/// <param name="Radius">Tiles from the middle to the rim.</param>
/// <param name="Scale">GUI units a tile.</param>
public readonly record struct MiniMapView(float X, float Y, float Radius, float Scale)
{
    const float WidestRadius = 30, SmallestRadius = 4;

    /// <summary>Around the player, but not beyond the map's edges; a small map is shown whole.</summary>
    /// <param name="map">The map's size in tiles; zero when unknown.</param>
    /// <param name="half">From the middle of the square to its edge, of which the rim takes a part.</param>
    public static MiniMapView Fit(Vector2 map, float x, float y, float half, float rim)
    {
        var inner = half - rim;
        if (map.X <= 0 || map.Y <= 0) return new MiniMapView(x, y, WidestRadius, inner / WidestRadius);
        var edge = half / inner;
        var radius = Math.Min(WidestRadius, Math.Max(SmallestRadius, Math.Min(map.X, map.Y) / 2 / edge));
        return new MiniMapView(Keep(x, map.X), Keep(y, map.Y), radius, inner / radius);

        float Keep(float at, float size) => 2 * edge * radius >= size ? size / 2 : Math.Clamp(at, edge * radius, size - edge * radius);
    }

    /// <summary>From the middle of the square; north is up.</summary>
    public Vector2 Place(float x, float y) => new((x - X) * Scale, (Y - y) * Scale);

    /// <summary>What lies farther away stands on the rim, in its direction.</summary>
    public Vector2 PlaceInside(float x, float y)
    {
        var (place, rim) = (Place(x, y), Radius * Scale);
        return place.LengthSquared() > rim * rim ? Vector2.Normalize(place) * rim : place;
    }

    public bool Reaches(float x, float y) => Vector2.DistanceSquared(new Vector2(x, y), new Vector2(X, Y)) <= Radius * Radius;
}
