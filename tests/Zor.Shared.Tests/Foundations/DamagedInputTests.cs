/*
 * Feeds damaged input to the readers of JSON, configuration, translations, art sizes, sprite
 * sheets, pictures and asset packs. Each test builds one valid sample and a read action, and Check
 * runs that action on the sample and then on thousands of copies spoiled by Change. Inside the
 * action, Try swallows only the faults a reader may answer with; anything else reaches Check and
 * fails the test with the input that caused it. Time and allocation are measured for each spoiled
 * copy.
 */
using System.Diagnostics;
using System.Text;
using Xunit;

namespace Zor.Shared.Tests;

/// <summary>
/// Whatever arrives over the network or lies damaged on the disk, a reader answers with the error
/// it names: no other exception, no hang, no memory beyond what the input deserves.
/// </summary>
public sealed class DamagedInputTests : IDisposable
{
    const int Changes = 3000;
    /// <summary>
    /// 100 &lt;&lt; 20 is 100 MiB, the most that a single read may allocate.
    /// </summary>
    const long MostMemory = 100 << 20;

    readonly string _folder = Directory.CreateTempSubdirectory("zor").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// One sample carries the fields of both the manifest and the server list, so the same bytes
    /// serve all four readers. Each has its own Try, or a fault in the first would keep the others
    /// from running.
    /// </summary>
    [Fact]
    public void Json_and_configuration() => Check("""
        { "version": "1", "files": [ { "name": "a\u00e9.json", "size": 10, "hash": "ab", "url": "http://x" } ],
          "servers": [ { "key": "s1", "name": "n", "region": "r", "host": "h", "port": 70, "maxPlayers": 9, "version": "1", "status": "full" } ],
          "text": { "a": [ "b", -1.5e3, true, false, null, {}, [] ] } }
        """u8.ToArray(), bytes =>
    {
        var text = Encoding.UTF8.GetString(bytes);
        Try<JsonException>(() => JsonReader.Parse(text));
        Try<ConfigException, JsonException>(() => ConfigManifest.Parse(text).ToJson());
        Try<ConfigException, JsonException>(() => ServerCatalog.Parse(text));
        Try<FormatException>(() => LocJson.Rewrite(text, value => value + "!"));
    });

    [Fact]
    public void Translation_and_size_tables() => Check("""
        { "Mua {0} x{1,3:N0} và {0}": "a {1} \u0041{0}", "b": "c" }
        12 64 96
        """u8.ToArray(), bytes =>
    {
        var text = Encoding.UTF8.GetString(bytes);
        Try<FormatException>(() =>
        {
            Loc.Use("zh", Loc.ParseTable(text));
            // The first line is shaped to fit the pattern in the table, with {0} given twice as
            // the same text; the damaged text follows as further lines.
            Loc.Server("Mua đao x3 và đao\n" + text);
        });
        // Loc is global, and a fault may leave the spoiled table in use, so it is reset in each
        // round.
        Loc.Use("vi", null);
        Try<FormatException>(() => ArtSizes.Parse(text));
    });

    [Fact]
    public void Sprite_sheets()
    {
        var sheet = new SpriteSheet("a", [new(0, 1)], [new(0, 0), new(1, 3)],
            [[new(0, -2, 3, 2), new(1, 4, 4, 6)], [new(1, 0, 0, 0)]], [new(0, 0, 8, 8), new(8, 0, 4, 6)]);
        var image = new Pixels(32, 16);
        Check(sheet.ToBytes(), bytes => Try<InvalidDataException>(() =>
        {
            var read = SpriteSheet.Parse(bytes);
            read.ScaleFor(image);
            // At most three frames are baked, so a damaged sheet that claims a huge number of them
            // can't stretch the round.
            for (var i = 0; i < Math.Min(3, read.Frames.Count); i++)
            {
                read.Bake(i, image);
                read.Bake(i, image, new ArtScale(2, 2), 1.5);
            }
        }));
    }

    [Fact]
    public void Pictures()
    {
        var picture = new Pixels(40, 30);
        // Only the first 300 elements get noise, so the picture has both a random part and an even
        // one. The fixed seed keeps the sample the same in each run.
        new Random(1).NextBytes(System.Runtime.InteropServices.MemoryMarshal.AsBytes(picture.Data.AsSpan(0, 300)));
        // There is no Try here: Decode has to return for damaged bytes too, and any exception
        // fails the test.
        Check(PictureCodec.Encode(picture), bytes => PictureCodec.Decode(bytes));
    }

    [Fact]
    public void Asset_packs()
    {
        string source = Path.Combine(_folder, "source"), target = Path.Combine(_folder, "target", "pack");
        Directory.CreateDirectory(Path.Combine(source, "Icon"));
        File.WriteAllBytes(Path.Combine(source, "Icon", "1.png"), new byte[50]);
        File.WriteAllBytes(Path.Combine(source, "a.bytes"), new byte[3000]);
        Check(AssetPack.Build(source), bytes => Try<InvalidDataException, IOException>(() => AssetPack.ExtractTo(bytes, target)));
        // The pack's folder must be the only entry in its parent, so no round may leave a file or
        // folder beside it.
        Assert.Equal([target], Directory.GetFileSystemEntries(Path.Combine(_folder, "target")));
    }

    static void Check(byte[] sample, Action<byte[]> read)
    {
        read(sample);
        // The fixed seed repeats the same changes in each run, so a reported change number can be
        // reached again.
        var random = new Random(7);
        for (var i = 0; i < Changes; i++)
        {
            var changed = Change(sample, random);
            // Taken after Change has run, so only the reader's work counts. The counter is a
            // running total of what this thread allocates and doesn't fall when memory is
            // collected.
            var memory = GC.GetAllocatedBytesForCurrentThread();
            var watch = Stopwatch.StartNew();
            try
            {
                read(changed);
            }
            catch (Exception fault)
            {
                Assert.Fail($"change {i} of {Convert.ToBase64String(changed)}: {fault}");
            }

            Assert.True(watch.Elapsed.TotalSeconds < 5, $"change {i} took {watch.Elapsed}");
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - memory, 0, MostMemory);
        }
    }

    static byte[] Change(byte[] sample, Random random)
    {
        var bytes = new List<byte>(sample);
        // Next(3) gives 0 to 2 and the loop counts down through 0, so there are one to three
        // edits, fewer if the bytes run out.
        for (var change = random.Next(3); change >= 0 && bytes.Count > 0; change--)
        {
            // The upper bound of Next is exclusive, so length is 1 to 11 and at + length never
            // passes the end. With 20 bytes and at = 18 it is Next(1, 3), so 1 or 2.
            int at = random.Next(bytes.Count), length = random.Next(1, Math.Min(12, bytes.Count - at + 1));
            switch (random.Next(6))
            {
                case 0: bytes[at] ^= (byte)(1 << random.Next(8)); break;
                case 1: bytes[at] = (byte)random.Next(256); break;
                case 2: bytes[at] = random.Next(2) == 0 ? (byte)0xFF : (byte)0x7F; break;
                case 3: bytes.RemoveRange(at, length); break;
                // GetRange copies the piece before it is inserted, so source and destination may
                // overlap.
                case 4: bytes.InsertRange(at, bytes.GetRange(random.Next(bytes.Count - length + 1), length)); break;
                default: bytes.RemoveRange(at, bytes.Count - at); break;
            }
        }

        return [.. bytes];
    }

    static void Try<TFault>(Action read) where TFault : Exception => Try<TFault, TFault>(read);

    /// <summary>
    /// The type test also accepts derived exceptions. What the filter rejects travels on to Check.
    /// </summary>
    static void Try<TFault, TOther>(Action read) where TFault : Exception where TOther : Exception
    {
        try
        {
            read();
        }
        catch (Exception fault) when (fault is TFault or TOther)
        {
        }
    }
}
