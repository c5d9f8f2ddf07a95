/*
 * Checks how the ground of a map is made from its art, both as one flat picture and as scene
 * objects. The constructor stores a layout of three by two cells and a house picture; a test then
 * adds a tileset, a ground picture or neither, which decides what is shown. Show starts the work
 * and Animate has to be called until it is finished, which Build does. Layouts are cached
 * statically and are cleared before and after a test.
 */
using System.Diagnostics;
using System.Numerics;
using Xunit;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class MapGroundTests : DataFolderTest
{
    /// <summary>
    /// Opaque colours that differ from one another, so a single pixel tells which picture it came
    /// from.
    /// </summary>
    const uint Grass = 0xFF00FF00, Stone = 0xFF808080, Wall = 0xFF0000FF;

    readonly SceneObject _root = new("World");
    readonly MapGroundView _ground = new();

    public MapGroundTests()
    {
        MapLayouts.Clear();
        // Two tiles side by side, and a house of one tile by two that stands on the southern row.
        AddArt("Map/Layout/3.bytes", MapLayoutWriter.Write(new MapLayout
        {
            Id = 3,
            TilesetId = 9,
            Width = 3,
            Height = 2,
            Ground = [0, 1, -1, 1, 0, 7],
            GroundTransform = new int[6],
            Blocked = new bool[6],
            Buildings = [new(2, 1, 4, RegionTransform.None)],
        }));
        AddPicture("Map/Building", 4, 16, 32, Wall);
    }

    /// <summary>
    /// layoutId 3 ties the map to the layout that the constructor stores, and the sizes of both
    /// must agree.
    /// </summary>
    static MapDefinition Map => MapCatalog.Parse("""
        { "maps": [{ "key": "A", "name": "A", "pkRule": "Duel", "layoutId": 3, "width": 3, "height": 2, "entryX": 1, "entryY": 1, "zoneCapacity": 1, "zoneCapacityHard": 1, "gates": [] }] }
        """).All[0];

    public override void Dispose()
    {
        // The view lets go of its own things before the root they hang in is destroyed, and the
        // data folder goes last.
        _ground.Dispose();
        _root.Destroy();
        MapLayouts.Clear();
        base.Dispose();
    }

    /// <summary>
    /// The left tile is grass and the right one stone. At scale 2 the picture is 64 by 32 pixels
    /// and the colours change at x 32.
    /// </summary>
    static void AddTileset(int scale) =>
        AddPicture("Map/Tileset", 9, 32 * scale, 16 * scale, [.. Enumerable.Range(0, 32 * scale).Select(x => x < 16 * scale ? Grass : Stone)]);

    [Fact]
    public void A_layout_without_cells_counts_as_none()
    {
        AddArt("Map/Layout/4.bytes", MapLayoutWriter.Write(new MapLayout { Id = 4 }));
        Assert.Null(MapLayouts.Get(4));
        Assert.Contains(Logged, text => text.Contains("bố cục 4"));
    }

    /// <summary>
    /// The ground isn't ready straight after Show, so this goes on calling Animate. After ten
    /// seconds it gives up and the assertion fails, instead of the test hanging.
    /// </summary>
    void Build()
    {
        var watch = Stopwatch.StartNew();
        while (!_ground.Ready && watch.Elapsed.TotalSeconds < 10)
        {
            Thread.Sleep(1);
            _ground.Animate(0.01f, null);
        }

        Assert.True(_ground.Ready);
    }

    [Fact]
    public void The_flat_picture_shows_tiles_and_what_stands_on_them()
    {
        AddTileset(1);
        var picture = MapGroundView.BakePixels(Map)!;
        Assert.Equal((48, 32), (picture.Width, picture.Height));
        // Looks at the middle of each cell, 16 pixels apart, northern row first. The cells of the
        // last column, -1 and 7, are no tiles of this set, but the house is two cells tall and
        // covers both.
        Assert.Equal([Grass, Stone, Wall, Stone, Grass, Wall], Enumerable.Range(0, 6).Select(i => picture[i % 3 * 16 + 8, i / 3 * 16 + 8]));
    }

    [Theory]
    [InlineData(1, TextureFilter.Point, 3)]
    [InlineData(2, TextureFilter.Trilinear, 2)] // there is no ground where the last column has no tiles
    public void Enlarged_tiles_make_a_mesh_and_others_one_picture(int scale, TextureFilter filter, float width)
    {
        AddTileset(scale);
        // Gives tileset 9 the plain size of 32 by 16, against which a picture of 64 by 32 counts
        // as enlarged.
        AddArt("Map/Tileset/Sizes.bytes", "9 32 16"u8.ToArray());
        Assert.True(_ground.Show(Map, _root));
        Build();
        var ground = Assert.Single(_root.Children);
        var mesh = Assert.IsType<MeshRenderer>(Assert.Single(ground.Find("Nền ô")!.Children).Renderer);
        Assert.Equal((filter, width), (mesh.Texture!.Filter, mesh.Bounds.Max.X));

        var house = Assert.Single(ground.Find("Công trình")!.Children);
        // The house stands in column 2 on the southern row, so its corner is at x 2, z 0, a little
        // above the ground. Its 16 by 32 pixels make one unit by two.
        Assert.Equal(new Vector3(2, 0.02f, 0), house.Position);
        Assert.Equal(new Vector2(1, 2), ((SpriteRenderer)house.Renderer!).Sprite!.Size);

        // A finished ground is kept when hidden: the second Show brings the same object back,
        // without another Build.
        _ground.Hide();
        Assert.True(_ground.Show(Map, _root));
        Assert.Same(ground, Assert.Single(_root.Children));
        Assert.True(ground.Active);
    }

    [Fact]
    public void A_large_ground_is_built_in_strips_without_gaps()
    {
        const int Rows = 1100;
        // Every pixel carries its row number in the low bits, so a row that ends up in the wrong
        // place can be recognised.
        AddArt("Map/Ground/3.bytes", PictureCodec.Encode(new Pixels(4, Rows, [.. Enumerable.Range(0, 4 * Rows).Select(i => 0xFF000000 | (uint)(i / 4))])));
        Assert.True(_ground.Show(Map, _root));
        Build();
        var strips = _root.Children[0].Find("Nền ô")!.Children.Select(strip => ((MeshRenderer)strip.Renderer!).Bounds).ToList();
        Assert.Equal(3, strips.Count);
        // Strips run from north to south: the first begins at z 2, the map's height, and the last
        // ends at z 0.
        Assert.Equal((2, 0), (strips[0].Max.Z, strips[^1].Min.Z));
        Assert.All(strips.Zip(strips.Skip(1)), pair => Assert.Equal(pair.First.Min.Z, pair.Second.Max.Z));

        // Every row lies where its strip says, with some of the neighbours' around.
        var art = MapArt.Make(MapLayouts.Get(3)!, 3)!.Ground;
        // Top and Bottom bound the rows a strip shows, Bottom excluded, while FirstRow is the
        // first row its picture holds. Hence row - FirstRow finds a row in the picture.
        Assert.All(art, strip => Assert.All(new[] { strip.Top, strip.Bottom - 1 }, row => Assert.Equal(0xFF000000 | (uint)row, strip.Levels[0][0, row - strip.FirstRow])));
        Assert.True(art[1].FirstRow < art[1].Top && art[1].FirstRow + art[1].Levels[0].Height > art[1].Bottom);
    }

    [Fact]
    public void A_ground_wider_than_the_graphics_card_takes_is_shown_smaller()
    {
        var longest = Texture.LongestSide;
        Texture.LongestSide = 64;
        AddArt("Map/Ground/3.bytes", PictureCodec.Encode(new Pixels(200, 1200)));
        var ground = MapArt.Make(MapLayouts.Get(3)!, 3)!.Ground;
        Texture.LongestSide = longest;
        // Halving 200 once leaves 100, still over 64, so both sides are quartered: 50 wide and 300
        // rows in all. The limit is static and is put back before this, so a failed assertion
        // can't leave it at 64.
        Assert.Equal((50, 300), (ground[0].Levels[0].Width, ground[^1].Bottom));
    }

    [Fact]
    public void A_damaged_ground_gives_way_to_the_plain_one()
    {
        AddArt("Map/Ground/3.bytes", "no picture"u8.ToArray());
        // Show can still say yes, as the damage comes to light only while the picture is being
        // built. The loop therefore waits for Building to end and not for Ready, which wouldn't
        // come.
        Assert.True(_ground.Show(Map, _root));
        var watch = Stopwatch.StartNew();
        while (_ground.Building && watch.Elapsed.TotalSeconds < 10)
        {
            Thread.Sleep(1);
            _ground.Animate(0.01f, null);
        }

        Assert.False(_ground.Shown);
        Assert.Contains(Logged, text => text.Contains("bố cục 3"));
    }

    [Fact]
    public void A_map_without_art_shows_nothing()
    {
        // The layout and the house are there, but neither a tileset nor a ground picture was
        // added.
        Assert.False(_ground.Show(Map, _root));
        Assert.False(_ground.Show(null, _root));
        Assert.Empty(_root.Children);
    }
}
