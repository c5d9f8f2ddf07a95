/*
 * Decodes a binary map layout and draws its ground from a tileset. Parse walks one big-endian
 * reader from front to back and no table has a stored offset, so each helper must consume exactly
 * the bytes of its table, even where the content is dropped. Width, height and counts read early
 * decide how far later steps read. MapLayoutWriter.Write puts out the same sequence, so a change
 * to the order has to be made in both. BakeGround and IsBlocked then work on the filled arrays
 * alone.
 */
using System.Globalization;
using System.Text;

namespace Zor.Shared;

/// <summary>
/// The shape of a map as its layout file holds it: tiles, buildings, decorations and blocked cells. Per-cell arrays
/// run row by row from the northern row. Not changed once it is read.
/// </summary>
public sealed class MapLayout
{
    /// <summary>The side of a cell in art pixels.</summary>
    public const int TilePixels = 16;

    /// <summary>The weather code of bubbles.</summary>
    public const int WeatherBubbles = 7;

    public int Id { get; init; }
    public string Name { get; init; } = "";
    public int TilesetId { get; init; }
    public int Width { get; init; }
    public int Height { get; init; }
    public int SpawnX { get; init; }
    public int SpawnY { get; init; }
    public int Weather { get; init; }
    public string MonsterAbout { get; init; } = "";

    /// <summary>Bytes after the last known table; allowed and not read.</summary>
    public int TrailingBytes { get; init; }

    /// <summary>Tile index per cell; below zero there is no tile.</summary>
    public int[] Ground { get; init; } = [];

    /// <summary>Transform per cell; its low three bits are a region transform.</summary>
    public int[] GroundTransform { get; init; } = [];

    public bool[] Blocked { get; init; } = [];
    public IReadOnlyList<Placed> Buildings { get; init; } = [];
    public IReadOnlyList<Decoration> Decorations { get; init; } = [];
    public IReadOnlyList<Occupant> Occupants { get; init; } = [];
    public IReadOnlyList<Gate> Gates { get; init; } = [];

    public int BlockedCount => Blocked.Count(blocked => blocked);

    /// <summary>Cells outside the map are blocked.</summary>
    public bool IsBlocked(int x, int y) =>
        (uint)x >= (uint)Width || (uint)y >= (uint)Height || Blocked[y * Width + x];

    /// <summary>Reads a layout file; anything wrong with it is an <see cref="InvalidDataException"/>.</summary>
    public static MapLayout Parse(byte[] data)
    {
        var reader = new BigEndianReader(data);
        reader.Bytes(3);
        int id = reader.S16(), tileset = reader.S16();
        int tileWidth = reader.U8(), tileHeight = reader.U8();
        // BakeGround cuts and places tiles by the TilePixels constant, so a layout with another
        // tile size is refused before its tables are read.
        if (tileWidth != TilePixels || tileHeight != TilePixels) throw new InvalidDataException("ô không phải 16×16");
        reader.Bytes(3);
        var monsterAbout = Ascii(reader).Trim().ToLowerInvariant();
        var name = Utf16(reader);
        int weather = reader.U8();
        // Each side is one byte, so there are at most 255 × 255 = 65,025 cells and the product
        // cannot overflow.
        int width = reader.U8(), height = reader.U8(), cells = width * height;
        int decorationCount = reader.U8(), occupantCount = reader.U8();

        // Declarators run from left to right, so the whole ground table is read before the first
        // transform. Ground is read signed, which lets a cell hold a value below zero.
        int[] ground = Cells(cells, () => reader.S8()), transforms = Cells(cells, () => reader.U8());
        var buildings = ReadBuildings(reader, width);
        int spawnX = reader.U8(), spawnY = reader.U8();
        var decorations = Records(decorationCount, reader, ReadDecoration);
        var occupants = Records(occupantCount, reader, ReadOccupant);
        // Two tables of one byte per cell are passed over; without these steps the gate count
        // would be taken from their first byte.
        reader.Bytes(cells);
        reader.Bytes(cells);
        var gates = Records(reader.U8(), reader, ReadGate);
        SkipMarks(reader);
        var blocked = ReadBlocked(reader, width, height);
        // Nothing of these two tables is kept, but they must be consumed so that Remaining counts
        // only what follows the last known table.
        SkipNamedTable(reader);
        SkipNamedTable(reader);

        return new MapLayout
        {
            Id = id,
            Name = name,
            TilesetId = tileset,
            Width = width,
            Height = height,
            SpawnX = spawnX,
            SpawnY = spawnY,
            Weather = weather,
            MonsterAbout = monsterAbout,
            TrailingBytes = reader.Remaining,
            Ground = ground,
            GroundTransform = transforms,
            Blocked = blocked,
            Buildings = buildings,
            Decorations = decorations,
            Occupants = occupants,
            Gates = gates,
        };
    }

    /// <summary>The ground as one picture; cells without a tile stay clear.</summary>
    public Pixels BakeGround(Pixels tileset)
    {
        var picture = new Pixels(Width * TilePixels, Height * TilePixels);
        // Only whole tiles count: a tileset of 64 × 32 pixels has 4 columns and 8 tiles. One
        // narrower than a tile gives zero tiles, so the test in the loop fails before anything is
        // divided by columns.
        int columns = tileset.Width / TilePixels, tiles = columns * (tileset.Height / TilePixels);
        for (var i = 0; i < Ground.Length; i++)
        {
            // With 4 columns, tile 6 is cut from column 2, row 1, at pixel (32, 16). On a map 10
            // cells wide, cell 25 lands in column 5, row 2, at pixel (80, 32). An index past the
            // tileset stays clear like a negative one.
            var tile = Ground[i];
            if (tile >= 0 && tile < tiles)
                picture.Blit(
                    tileset, tile % columns * TilePixels, tile / columns * TilePixels, TilePixels, TilePixels,
                    GroundTransform[i] & 7, i % Width * TilePixels, i / Width * TilePixels);
        }

        return picture;
    }

    static int[] Cells(int count, Func<int> read)
    {
        var cells = new int[count];
        for (var i = 0; i < count; i++) cells[i] = read();
        return cells;
    }

    static List<T> Records<T>(int count, BigEndianReader reader, Func<BigEndianReader, T> read)
    {
        var records = new List<T>(count);
        for (var i = 0; i < count; i++) records.Add(read(reader));
        return records;
    }

    /// <summary>Places first, then a table of transforms that is keyed by the cell.</summary>
    static List<Placed> ReadBuildings(BigEndianReader reader, int width)
    {
        int count = reader.U8();
        var places = Records(count, reader, r => (Row: (int)r.U8(), Column: (int)r.U8(), Image: (int)r.U8()));
        // On a map 10 wide, row 2, column 3 has the key 23. The entries may come in another order
        // than the places, and if a cell comes twice its last transform stands.
        var transforms = new Dictionary<int, int>();
        for (var i = 0; i < count; i++)
        {
            int row = reader.U8(), column = reader.U8();
            transforms[column + width * row] = reader.U8();
        }

        // A building whose cell has no entry gets transform 0, and buildings on one cell share its
        // transform.
        return places.ConvertAll(place => new Placed(
            place.Column, place.Row, place.Image, transforms.GetValueOrDefault(place.Column + width * place.Row)));
    }

    static Decoration ReadDecoration(BigEndianReader reader)
    {
        int image = reader.S16();
        // The animation is stored as text; text that is no whole number, or one outside the range
        // of int, gives −1.
        var anim = int.TryParse(Ascii(reader), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : -1;
        SkipText(reader);
        int x = reader.U8(), y = reader.U8();
        SkipPath(reader);
        return new Decoration { ImageId = image, AnimId = anim, X = x, Y = y };
    }

    static Occupant ReadOccupant(BigEndianReader reader)
    {
        reader.S16();
        var model = Ascii(reader).ToLowerInvariant();
        SkipText(reader);
        int x = reader.U8(), y = reader.U8();
        SkipPath(reader);
        return new Occupant { ModelId = model, X = x, Y = y };
    }

    /// <summary>
    /// Members of an initializer are evaluated in the order written, which is the byte order of a
    /// gate, so moving one here would mix up the fields.
    /// </summary>
    static Gate ReadGate(BigEndianReader reader) => new()
    {
        X = reader.U8(),
        Y = reader.U8(),
        Direction = reader.U8(),
        TargetMapId = reader.S16(),
        TargetX = reader.U8(),
        TargetY = reader.U8(),
        MonsterAbout = Utf16(reader).Trim().ToLowerInvariant(),
    };

    static bool[] ReadBlocked(BigEndianReader reader, int width, int height)
    {
        var blocked = new bool[width * height];
        int count = reader.S16();
        for (var i = 0; i < count; i++)
        {
            int row = reader.U8(), column = reader.U8();
            // Both bounds are tested because the index alone would hide a bad column: on a map 10
            // wide, row 0, column 12 would mark index 12, which is row 1, column 2.
            if (row >= height || column >= width) throw new InvalidDataException($"ô cấm ngoài bản đồ: {column},{row}");
            blocked[row * width + column] = true;
        }

        return blocked;
    }

    static void SkipText(BigEndianReader reader) => reader.Bytes(reader.U8());

    /// <summary>The unused byte and the walking path that end a decoration and an occupant.</summary>
    static void SkipPath(BigEndianReader reader)
    {
        reader.U8();
        reader.Bytes(reader.U8() * 5);
    }

    /// <summary>
    /// Two tables lie back to back: entries of two bytes plus a block with a 16-bit length, then a
    /// count of four-byte entries. Two zero bytes therefore make both empty, which is what the
    /// writer puts out.
    /// </summary>
    static void SkipMarks(BigEndianReader reader)
    {
        for (int count = reader.U8(); count > 0; count--)
        {
            reader.Bytes(2);
            reader.Bytes(reader.S16());
        }

        reader.Bytes(reader.U8() * 4);
    }

    static void SkipNamedTable(BigEndianReader reader)
    {
        for (int count = reader.U8(); count > 0; count--)
        {
            reader.Bytes(3);
            SkipText(reader);
        }
    }

    static string Ascii(BigEndianReader reader) => Encoding.ASCII.GetString(reader.Bytes(reader.U8()));

    /// <summary>
    /// The length prefix counts bytes, not characters: 20 means ten UTF-16 units, and one byte of
    /// length allows at most 127.
    /// </summary>
    static string Utf16(BigEndianReader reader) =>
        Encoding.BigEndianUnicode.GetString(reader.Bytes(reader.U8()));

    /// <summary>A building: its cell, image and region transform.</summary>
    public readonly record struct Placed(int X, int Y, int ImageId, int Transform);

    public sealed class Decoration
    {
        public int ImageId { get; init; }

        /// <summary>−1 when the decoration does not move.</summary>
        public int AnimId { get; init; } = -1;

        public int X { get; init; }
        public int Y { get; init; }
    }

    public sealed class Occupant
    {
        public string ModelId { get; init; } = "";
        public int X { get; init; }
        public int Y { get; init; }
    }

    public sealed class Gate
    {
        public int X { get; init; }
        public int Y { get; init; }
        public int Direction { get; init; }
        public int TargetMapId { get; init; }
        public int TargetX { get; init; }
        public int TargetY { get; init; }
        public string MonsterAbout { get; init; } = "";
    }
}
