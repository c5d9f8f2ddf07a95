/*
 * Checks that files which are missing, damaged or outside the folder load as null and leave one
 * line in the log. The constructor registers a temporary folder with Resources and collects the
 * log in _log; Dispose takes the folder out again and deletes it.
 */
using System.Buffers.Binary;

namespace Zor.Engine.Tests;

public sealed class ResourcesTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    readonly List<string> _log = [];

    public ResourcesTests()
    {
        Resources.Folders.Add(_folder);
        Log.Sink = (_, text) => _log.Add(text);
    }

    public void Dispose()
    {
        Resources.Folders.Remove(_folder);
        Directory.Delete(_folder, true);
    }

    [Theory]
    [InlineData("Ui/absent")]
    [InlineData("damaged")]
    [InlineData("../outside")]
    public void What_is_missing_or_damaged_gives_nothing_and_one_line(string path)
    {
        File.WriteAllText(Path.Combine(_folder, "damaged.png"), "\u0089PNG\r\n");
        // Asked for twice, with one line expected: a repeated failure must not be logged again.
        for (var i = 0; i < 2; i++) Assert.Null(Resources.Texture(path));
        Assert.Single(_log);
    }

    [Fact]
    public void A_font_that_was_cut_off_is_no_font()
    {
        // A header of 12 bytes and seven table records of 16 each, 124 bytes in all.
        var file = new byte[12 + 16 * 7];
        BinaryPrimitives.WriteUInt32BigEndian(file, 0x00010000);
        BinaryPrimitives.WriteUInt16BigEndian(file.AsSpan(4), 7);
        string[] tables = ["cmap", "glyf", "head", "hhea", "hmtx", "loca", "maxp"];
        for (var i = 0; i < tables.Length; i++)
        {
            var entry = file.AsSpan(12 + i * 16);
            System.Text.Encoding.ASCII.GetBytes(tables[i], entry);
            // The offset points far behind those 124 bytes, so the record is well formed but its
            // table isn't there.
            BinaryPrimitives.WriteInt32BigEndian(entry[8..], 0x40000000);
            BinaryPrimitives.WriteInt32BigEndian(entry[12..], 100);
        }

        var path = Path.Combine(_folder, "cut.ttf");
        File.WriteAllBytes(path, file);

        Assert.Null(FileFace.FromFile(path, 0));
        Assert.Single(_log);
    }
}
