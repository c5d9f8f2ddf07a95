/*
 * Turns a layout back into bytes, step by step in the order in which Parse consumes them. Tables
 * that Parse skips are written as zeros, either as empty counts or as blank cells, so their
 * content and any trailing bytes of a file that was read are lost when it is written again.
 * Counts, coordinates and text lengths each take one byte, which limits them to 255.
 */
using System.Globalization;
using System.Text;

namespace Zor.Shared;

/// <summary>Writes layouts in the form that <see cref="MapLayout.Parse"/> reads; what nobody reads is zero.</summary>
public static class MapLayoutWriter
{
    public static byte[] Write(MapLayout layout)
    {
        var cells = layout.Width * layout.Height;
        // Parse reads exactly width × height entries from each per-cell table, so an array of
        // another length would shift everything behind it.
        if (layout.Ground.Length != cells || layout.GroundTransform.Length != cells || layout.Blocked.Length != cells)
            throw new ArgumentException("a per-cell array of the layout does not fit its size", nameof(layout));

        var writer = new BigEndianWriter();
        Zeros(writer, 3);
        writer.S16(layout.Id);
        writer.S16(layout.TilesetId);
        writer.U8(MapLayout.TilePixels);
        writer.U8(MapLayout.TilePixels);
        Zeros(writer, 3);
        // Parse trims and lower-cases this text, so capitals or outer spaces written here do not
        // come back.
        Text(writer, Encoding.ASCII, layout.MonsterAbout);
        Text(writer, Encoding.BigEndianUnicode, layout.Name);
        writer.U8(layout.Weather);
        writer.U8(layout.Width);
        writer.U8(layout.Height);
        writer.U8(layout.Decorations.Count);
        writer.U8(layout.Occupants.Count);
        foreach (var tile in layout.Ground) writer.S8(tile);
        foreach (var transform in layout.GroundTransform) writer.U8(transform);
        WriteBuildings(writer, layout.Buildings);
        writer.U8(layout.SpawnX);
        writer.U8(layout.SpawnY);
        WriteThings(writer, layout);
        Zeros(writer, cells * 2);
        WriteGates(writer, layout.Gates);
        // Two zero counts, one for each of the tables that SkipMarks passes over.
        Zeros(writer, 2);
        WriteBlocked(writer, layout);
        Zeros(writer, 2);
        return writer.ToArray();
    }

    static void WriteBuildings(BigEndianWriter writer, IReadOnlyList<MapLayout.Placed> buildings)
    {
        writer.U8(buildings.Count);
        // Row goes before column: a building at X 3, Y 5 starts with 5, 3. The second pass repeats
        // the cell because the reader matches transforms to buildings by it.
        foreach (var building in buildings) Triple(writer, building.Y, building.X, building.ImageId);
        foreach (var building in buildings) Triple(writer, building.Y, building.X, building.Transform);
    }

    static void WriteThings(BigEndianWriter writer, MapLayout layout)
    {
        foreach (var decoration in layout.Decorations)
        {
            writer.S16(decoration.ImageId);
            // A negative AnimId gets no number, and the reader turns text without one into −1, so
            // −5 comes back as −1.
            Text(writer, Encoding.ASCII,
                decoration.AnimId < 0 ? "" : decoration.AnimId.ToString(CultureInfo.InvariantCulture));
            // The zero is the length of the text that the reader skips; here X goes before Y,
            // unlike in buildings.
            Triple(writer, 0, decoration.X, decoration.Y);
            Zeros(writer, 2);
        }

        foreach (var occupant in layout.Occupants)
        {
            writer.S16(0);
            Text(writer, Encoding.ASCII, occupant.ModelId);
            Triple(writer, 0, occupant.X, occupant.Y);
            Zeros(writer, 2);
        }
    }

    static void WriteGates(BigEndianWriter writer, IReadOnlyList<MapLayout.Gate> gates)
    {
        writer.U8(gates.Count);
        foreach (var gate in gates)
        {
            Triple(writer, gate.X, gate.Y, gate.Direction);
            writer.S16(gate.TargetMapId);
            writer.U8(gate.TargetX);
            writer.U8(gate.TargetY);
            Text(writer, Encoding.BigEndianUnicode, gate.MonsterAbout);
        }
    }

    static void WriteBlocked(BigEndianWriter writer, MapLayout layout)
    {
        writer.S16(layout.BlockedCount);
        for (var i = 0; i < layout.Blocked.Length; i++)
            if (layout.Blocked[i])
            {
                // The inverse of row × width + column: on a map 10 wide, index 23 gives row 2,
                // column 3.
                writer.U8(i / layout.Width);
                writer.U8(i % layout.Width);
            }
    }

    static void Triple(BigEndianWriter writer, int a, int b, int c)
    {
        writer.U8(a);
        writer.U8(b);
        writer.U8(c);
    }

    static void Text(BigEndianWriter writer, Encoding encoding, string text)
    {
        // The length is taken after encoding, since the reader expects bytes: a name of 4 UTF-16
        // units has the length 8.
        var bytes = encoding.GetBytes(text);
        writer.U8(bytes.Length);
        writer.Bytes(bytes);
    }

    static void Zeros(BigEndianWriter writer, int count) => writer.Bytes(new byte[count]);
}
