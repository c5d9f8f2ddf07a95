/*
 * Checks that an asset pack is a repeatable zip of a folder's art, and that unpacking refuses
 * entries that are no art, lead out of the target or grow too large. Each test works in its own
 * temporary folder, which Dispose deletes. One test packs and unpacks a real folder; the others
 * write zips by hand and expect ExtractTo to throw.
 */
using System.IO.Compression;
using Xunit;

namespace Zor.Shared.Tests;

public sealed class AssetPackTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("zor").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Same_folder_gives_same_pack()
    {
        string source = Path.Combine(_folder, "source"), target = Path.Combine(_folder, "target");
        Directory.CreateDirectory(Path.Combine(source, "Icon"));
        File.WriteAllBytes(Path.Combine(source, "Icon", "1.PNG"), new byte[500]);
        File.WriteAllBytes(Path.Combine(source, "a.bytes"), new byte[500]);
        File.WriteAllText(Path.Combine(source, "notes.txt"), "no art");

        var pack = AssetPack.Build(source);
        // The file gets a new time but keeps its bytes; if the time went into the pack, equal
        // folders would hash differently.
        File.SetLastWriteTimeUtc(Path.Combine(source, "a.bytes"), new DateTime(2020, 2, 2));
        Assert.Equal(AssetPack.Hash(pack), AssetPack.Hash(AssetPack.Build(source)));
        using (var archive = new ZipArchive(new MemoryStream(pack)))
        {
            // Entries come in ordinal order, 'I' before 'a', and notes.txt is left out.
            Assert.Equal(["Icon/1.PNG", "a.bytes"], archive.Entries.Select(entry => entry.FullName));
            // 500 zero bytes would shrink under compression, so a length of 500 shows that the
            // entry is stored as it is.
            Assert.Equal(500, archive.Entries[0].CompressedLength);
        }

        Assert.Equal(2, AssetPack.ExtractTo(pack, target));
        Assert.Equal(AssetPack.Files(source), AssetPack.Files(target));
    }

    /// <summary>
    /// The full path of ../target2 starts with the same text as that of the target, so a plain
    /// prefix comparison would let it through.
    /// </summary>
    [Theory]
    [InlineData("a.txt", "gói có file không phải ảnh: a.txt")]
    [InlineData("a\0.png", "gói có file không phải ảnh: a\0.png")]
    [InlineData("../a.png", "gói có đường ra ngoài thư mục đích: ../a.png")]
    [InlineData("../target2/a.png", "gói có đường ra ngoài thư mục đích: ../target2/a.png")]
    [InlineData("/a.png", "gói có đường ra ngoài thư mục đích: /a.png")]
    public void Pack_cannot_write_elsewhere(string name, string message)
    {
        var bytes = new MemoryStream();
        // The archive must be disposed before ToArray, because a zip's central directory is
        // written only then.
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create, leaveOpen: true))
        {
            archive.CreateEntry("folder/");
            archive.CreateEntry(name);
        }

        var target = Path.Combine(_folder, "target");
        Assert.Equal(message, Assert.Throws<InvalidDataException>(() => AssetPack.ExtractTo(bytes.ToArray(), target)).Message);
        Assert.Empty(Directory.GetFiles(_folder, "*", SearchOption.AllDirectories));
    }

    [Fact]
    public void Pack_cannot_fill_the_disk()
    {
        // 70 << 20 is 70 MiB, while the four entries unpack to 35 MiB each, 140 in all. Being
        // zeros they compress to very little, so the pack itself stays small. The lower bound of 1
        // below demands that something was written before the refusal.
        const int Most = 70 << 20;
        var bytes = new MemoryStream();
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create, leaveOpen: true))
            for (var i = 0; i < 4; i++)
            {
                using var file = archive.CreateEntry(i + ".png", CompressionLevel.Fastest).Open();
                file.Write(new byte[Most / 2]);
            }

        Assert.Throws<InvalidDataException>(() => AssetPack.ExtractTo(bytes.ToArray(), _folder));
        Assert.InRange(Directory.GetFiles(_folder).Sum(file => new FileInfo(file).Length), 1, Most);
    }
}
