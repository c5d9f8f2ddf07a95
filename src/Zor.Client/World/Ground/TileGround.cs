namespace Zor.Client;

/// <summary>Ground of tiles that were drawn larger than they are shown: a mesh of one square a cell over an atlas of the tiles.</summary>
sealed class TileGround
{
    const int BaseTile = MapLayout.TilePixels, MaxTilePixels = 128, Pad = 2, MaxAtlas = 4096;

    /// <summary>Above the plane on which everything stands, and below its feet.</summary>
    public const float Height = 0.01f;

    readonly MapLayout _layout;
    readonly int _perRow, _rows, _tile;

    TileGround(MapLayout layout, int perRow, int rows, int tile, Pixels atlas)
    {
        (_layout, _perRow, _rows, _tile, Atlas) = (layout, perRow, rows, tile, atlas);
    }

    public Pixels Atlas { get; }

    /// <summary>None for a tileset without whole tiles. Safe on any thread.</summary>
    public static TileGround? Build(MapLayout layout, Pixels tileset, ArtScale scale, int baseWidth, int baseHeight)
    {
        int perRow = baseWidth / BaseTile, rows = baseHeight / BaseTile;
        if (perRow == 0 || rows == 0) return null;
        var tile = Math.Clamp((int)Math.Round(BaseTile * scale.Max), BaseTile, MaxTilePixels);
        tile = Math.Min(tile, MaxAtlas / Math.Max(perRow, rows) - 2 * Pad);
        return tile < 1 ? null : new(layout, perRow, rows, tile, PaintAtlas(tileset, scale, perRow, rows, tile));
    }

    public void FillMesh(MeshRenderer mesh)
    {
        var vertices = new List<Vector3>();
        var uvs = new List<Vector2>();
        var triangles = new List<int>();
        for (var i = 0; i < _layout.Ground.Length; i++)
        {
            var tile = _layout.Ground[i];
            if (tile < 0 || tile >= _perRow * _rows) continue;
            int x = i % _layout.Width, z = _layout.Height - i / _layout.Width, first = vertices.Count;
            foreach (var (right, down) in (ReadOnlySpan<(int, int)>)[(0, 0), (1, 0), (1, 1), (0, 1)])
            {
                vertices.Add(new(x + right, Height, z - down));
                uvs.Add(PlaceOf(tile, _layout.GroundTransform[i] & 7, right, down));
            }

            triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }

        mesh.SetMesh(vertices.ToArray(), uvs.ToArray(), triangles.ToArray());
    }

    Vector2 PlaceOf(int tile, int transform, int right, int down)
    {
        var (s, t) = RegionTransform.SourceF(transform, right, down, 1, 1);
        var cell = _tile + 2 * Pad;
        return new(
            (float)(Pad + tile % _perRow * cell + _tile * s) / Atlas.Width,
            1 - (float)(Pad + tile / _perRow * cell + _tile * t) / Atlas.Height);
    }

    /// <summary>Every tile has a border that repeats its edge, so that smoothing brings in nothing of its neighbours.</summary>
    static Pixels PaintAtlas(Pixels tileset, ArtScale scale, int perRow, int rows, int tile)
    {
        var cell = tile + 2 * Pad;
        var atlas = new Pixels(perRow * cell, rows * cell);
        for (var i = 0; i < perRow * rows; i++)
        {
            int column = i % perRow, row = i / perRow;
            var picture = Pixels.Resample(
                tileset, BaseTile * column * scale.X, BaseTile * row * scale.Y, BaseTile * scale.X, BaseTile * scale.Y, tile, tile);
            for (var y = 0; y < cell; y++)
                for (var x = 0; x < cell; x++)
                    atlas[column * cell + x, row * cell + y] = picture[Pixels.Clamp(x - Pad, tile), Pixels.Clamp(y - Pad, tile)];
        }

        return atlas;
    }
}
