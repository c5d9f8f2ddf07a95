/*
 * Writes a small map layout to bytes, parses it back and turns it into a walking grid. Small
 * builds a fresh 3 by 2 layout on each call, so tests can compare with it or spoil its bytes
 * freely. The fault test damages copies of the written bytes and expects InvalidDataException with
 * a message naming the cause.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class MapLayoutTests
{
    /// <summary>
    /// Cell arrays run row by row, index x + y * 3, so the blocked cells are (2, 0) and (0, 1).
    /// </summary>
    static MapLayout Small() => new()
    {
        Id = 300,
        Name = "Làng Trúc",
        TilesetId = 12,
        Width = 3,
        Height = 2,
        SpawnX = 1,
        SpawnY = 1,
        Weather = 7,
        MonsterAbout = "soi",
        Ground = [0, -1, 127, 3, 4, 5],
        GroundTransform = [0, 1, 2, 3, 4, 7],
        Blocked = [false, false, true, true, false, false],
        Buildings = [new(2, 1, 9, 2), new(0, 0, 8, 0)],
        Decorations = [new() { ImageId = 1000, AnimId = 5, X = 1, Y = 0 }, new() { ImageId = 7, X = 2, Y = 1 }],
        Occupants = [new() { ModelId = "ga", X = 1, Y = 1 }],
        Gates = [new() { X = 2, Y = 0, Direction = 3, TargetMapId = 301, TargetX = 4, TargetY = 5 }],
    };

    [Fact]
    public void What_is_written_is_read_again()
    {
        var bytes = MapLayoutWriter.Write(Small());
        // Two extra bytes at the end are no fault; they are only counted in TrailingBytes.
        var layout = MapLayout.Parse([.. bytes, 1, 2]);

        Assert.Equal((300, "Làng Trúc", 12, 3, 2, 7, 2), (layout.Id, layout.Name, layout.TilesetId, layout.Width,
            layout.Height, layout.Weather, layout.TrailingBytes));
        Assert.Equal(Small().Ground, layout.Ground);
        Assert.Equal(Small().GroundTransform, layout.GroundTransform);
        Assert.Equal(Small().Buildings, layout.Buildings);
        // The second decoration sets no AnimId and must read back as -1.
        Assert.Equal([(1000, 5, 1, 0), (7, -1, 2, 1)],
            layout.Decorations.Select(d => (d.ImageId, d.AnimId, d.X, d.Y)));
        Assert.Equal((301, 5), (layout.Gates[0].TargetMapId, layout.Gates[0].TargetY));
        Assert.Equal(2, layout.BlockedCount);
        Assert.True(layout.IsBlocked(2, 0) && layout.IsBlocked(-1, 0) && layout.IsBlocked(3, 0));
        Assert.False(layout.IsBlocked(2, 1));

        // The grid counts y from the south: with height 2, layout cell (2, 0) becomes (2, 1) and
        // (0, 1) becomes (0, 0).
        var grid = MapGrid.From(layout);
        Assert.True(!grid.CellFree(2, 1) && !grid.CellFree(0, 0) && grid.CellFree(2, 0), "row 0 is the northern row");
    }

    [Fact]
    public void Broken_layouts_are_refused_as_such()
    {
        var good = MapLayoutWriter.Write(Small());
        string Fault(byte[] bytes) => Assert.Throws<InvalidDataException>(() => MapLayout.Parse(bytes)).Message;

        byte[] tiles = [.. good];
        tiles[8] = 8;
        Assert.Equal("ô không phải 16×16", Fault(tiles));
        byte[] outside = [.. good];
        // Columns run 0 to 2, so 3 is the first one outside.
        outside[^3] = 3; // the column of the last blocked cell
        Assert.Equal("ô cấm ngoài bản đồ: 3,1", Fault(outside));
        // A cut at any length, even 0, must be told as missing data and not escape as an index
        // error.
        for (var length = 0; length < good.Length; length++) Assert.StartsWith("hết dữ liệu", Fault(good[..length]));

        Assert.Throws<InvalidDataException>(() => MapGrid.From(new MapLayout()));
    }
}
