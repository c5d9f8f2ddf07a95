/*
 * Runs the two downloads, ConfigCache.Sync for data tables and AssetCache.Sync for art packs,
 * against a FileServer and looks at the requests made, the warnings and the files left on disk. A
 * test publishes files with a manifest that fits them, then may change a file behind the
 * manifest's back to play a faulty server. Both syncs are coroutines that Run drives to their end.
 * Together the tests hold one rule: what is installed stays usable until something sound replaces
 * it.
 */
using System.Collections;
using System.Diagnostics;
using Xunit;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class CacheTests : DataFolderTest
{
    readonly FileServer _server = new();
    readonly List<string> _warnings = [];

    /// <summary>
    /// The server stops first, then the base class deletes the data folder. One test has closed the
    /// server by then, and closing it again does no harm.
    /// </summary>
    public override void Dispose()
    {
        _server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Configuration_follows_the_manifest()
    {
        // Nothing is published yet, so the manifest is refused, and without a cached copy there is
        // no source at all.
        Assert.Equal(ConfigSource.None, SyncConfig());
        Assert.StartsWith("Không hỏi được manifest (", Assert.Single(TakeWarnings()));
        _server.TakeRequests();

        PublishConfig("1", ("a.json", "{}\r\n"), ("b.json", "[]"));
        var revision = ConfigCache.Revision;
        Assert.Equal(ConfigSource.Cache, SyncConfig());
        Assert.Equal(["/config/manifest", "/config/a.json", "/config/b.json"], _server.TakeRequests());
        // The revision goes up by one for each table that was stored.
        Assert.Equal(revision + 2, ConfigCache.Revision);
        Assert.Equal("{}\r\n", File.ReadAllText(ConfigCache.CachedFilePath("a.json")!));
        Assert.Contains("[Zor] Đã cập nhật 2 bảng dữ liệu: a.json, b.json", Logged);

        SyncConfig();
        Assert.Equal(["/config/manifest"], _server.TakeRequests());

        // The manifest is unchanged, but a missing file is noticed and fetched alone.
        File.Delete(ConfigCache.CachedFilePath("b.json")!);
        SyncConfig();
        Assert.Equal(["/config/manifest", "/config/b.json"], _server.TakeRequests());

        // a.json differs only in its line ending and isn't fetched again, so the hash must take
        // both endings as the same. b.json is then swapped for a text of equal length, which only
        // the hash can tell.
        PublishConfig("2", ("a.json", "{}\n"), ("b.json", "[2]"));
        _server.Put("/config/b.json", "[3]");
        Assert.Equal(ConfigSource.Cache, SyncConfig());
        Assert.Equal(["/config/manifest", "/config/b.json"], _server.TakeRequests());
        Assert.Equal(["Băm của b.json không khớp manifest — bỏ qua file này", "Đồng bộ dữ liệu chưa xong — dùng bản đang có."], TakeWarnings());
        // One bad table holds back the whole update: version and content are both still the old
        // ones.
        Assert.Equal(("1", "[]"), (ConfigCache.CachedManifest!.Version, File.ReadAllText(ConfigCache.CachedFilePath("b.json")!)));

        _server.Dispose();
        Assert.Equal(ConfigSource.Cache, SyncConfig());
        Assert.Single(TakeWarnings());
    }

    [Fact]
    public void Packs_are_replaced_only_by_sound_ones()
    {
        // Each pack holds one file, whose name later tells which of the two is installed.
        byte[] first = Pack("Icon/1.png"), second = Pack("Icon/2.png");
        PublishPacks(("ui.zip", first), ("map.zip", first));
        Assert.Equal(["ui.zip 1/2", "map.zip 2/2"], SyncAssets());
        Assert.Equal(["/assets/manifest?platform=pc", "/assets/ui.zip?platform=pc", "/assets/map.zip?platform=pc"], _server.TakeRequests());
        Assert.Empty(SyncAssets());
        Assert.Equal(["/assets/manifest?platform=pc"], _server.TakeRequests());

        // A wrong hash, a name that stands for the whole cache, a pack that is none, and one that is longer than announced.
        PublishPacks(("ui.zip", second), (".zip", second), ("map.zip", [1, 2, 3]), ("npc.zip", second));
        _server.Files["/assets/ui.zip?platform=pc"] = first;
        _server.Files["/assets/npc.zip?platform=pc"] = [.. second, 0];
        SyncAssets();
        var warnings = TakeWarnings();
        // The bad name is reported ahead of ui.zip, although it stands behind it in the manifest.
        Assert.Equal(["Không cài được .zip: tên gói không hợp lệ", "Băm của ui.zip không khớp — bỏ qua gói này"], warnings[..2]);
        Assert.StartsWith("Không cài được map.zip: ", warnings[2]);
        Assert.StartsWith("Không tải được npc.zip: ", warnings[3]);
        // Each of the four packs failed in its own way, and the list covers the whole cache
        // folder, so a half-written leftover would show here.
        Assert.Equal(["map/.pack", "map/Icon/1.png", "ui/.pack", "ui/Icon/1.png"], InstalledFiles());

        PublishPacks(("ui.zip", second));
        SyncAssets();
        // The new pack replaces the folder instead of adding to it, so 1.png is gone from ui. The
        // map pack stays, though this manifest doesn't name it.
        Assert.Equal(["map/.pack", "map/Icon/1.png", "ui/.pack", "ui/Icon/2.png"], InstalledFiles());
        Assert.Empty(TakeWarnings());
    }

    /// <summary>As on the systems that most packs are made on.</summary>
    [Fact]
    public void Art_is_found_in_any_letter_case()
    {
        PublishPacks(("Ui.zip", Pack("InGame/Anu/flag.bytes")));
        SyncAssets();
        // The same pack in other letters must replace the first one, even where the file system
        // tells cases apart. That is why "flag" is gone and "rnum" is found by its small letters.
        PublishPacks(("ui.zip", Pack("INGAME/ANU/RNUM.BYTES")));
        SyncAssets();
        ArtLibrary.Clear();
        Assert.NotNull(ArtLibrary.Frames(ArtFolder.UiInGame, "rnum"));
        Assert.Null(ArtLibrary.Frames(ArtFolder.UiInGame, "flag"));
        Assert.Empty(SyncAssets());
    }

    [Fact]
    public void File_actions_are_tried_five_times()
    {
        var attempts = 0;
        // Only an IOException is tried again: five attempts here and a single one for the
        // FormatException make six.
        Assert.Throws<IOException>(() => AssetCache.Retry(() => throw new IOException($"{++attempts}")));
        Assert.Throws<FormatException>(() => AssetCache.Retry(() => throw new FormatException($"{++attempts}")));
        Assert.Equal(6, attempts);
    }

    /// <summary>
    /// Assert.Single also holds Sync to reporting its source exactly once in each run.
    /// </summary>
    ConfigSource SyncConfig()
    {
        var reported = new List<ConfigSource>();
        Run(ConfigCache.Sync(_server.Url, 5, reported.Add, _warnings.Add));
        return Assert.Single(reported);
    }

    /// <summary>
    /// Gives the progress as "name index/count", counted from 1. An empty list means that nothing
    /// had to be downloaded.
    /// </summary>
    List<string> SyncAssets()
    {
        var progress = new List<string>();
        Run(AssetCache.Sync(_server.Url, 5, (name, index, count) => progress.Add($"{name} {index}/{count}"), _warnings.Add));
        return progress;
    }

    List<string> TakeWarnings()
    {
        // Copied before clearing, since the sync goes on writing into the same list.
        List<string> warnings = [.. _warnings];
        _warnings.Clear();
        return warnings;
    }

    /// <summary>
    /// Ticks the coroutine until it is done. The short sleep lets the web requests get on, and the
    /// limit of 20 seconds turns a hang into a failure.
    /// </summary>
    static void Run(IEnumerator steps)
    {
        var watch = Stopwatch.StartNew();
        for (var routine = Routines.Start(steps); !routine.Done; Routines.Tick())
        {
            Assert.True(watch.Elapsed.TotalSeconds < 20);
            Thread.Sleep(1);
        }
    }

    /// <summary>
    /// Size and hash are taken from the text, and the size counts characters, so the texts must be
    /// plain ASCII for it to match the bytes sent.
    /// </summary>
    void PublishConfig(string version, params (string Name, string Text)[] files)
    {
        foreach (var (name, text) in files) _server.Put("/config/" + name, text);
        _server.Put("/config/manifest", new ConfigManifest(version,
            [.. files.Select(file => new ConfigManifestEntry(file.Name, file.Text.Length, ConfigCache.HashOf(file.Text)))]).ToJson());
    }

    /// <summary>
    /// The manifest describes the bytes given here. To play a server whose files don't fit, change
    /// Files after this call.
    /// </summary>
    void PublishPacks(params (string Name, byte[] Bytes)[] packs)
    {
        foreach (var (name, bytes) in packs) _server.Files[$"/assets/{name}?platform=pc"] = bytes;
        _server.Put("/assets/manifest?platform=pc", new ConfigManifest("1",
            [.. packs.Select(pack => new ConfigManifestEntry(pack.Name, pack.Bytes.Length, AssetPack.Hash(pack.Bytes)))]).ToJson());
    }

    static byte[] Pack(string path)
    {
        var folder = Directory.CreateTempSubdirectory("zor").FullName;
        Directory.CreateDirectory(Path.Combine(folder, Path.GetDirectoryName(path)!));
        File.WriteAllText(Path.Combine(folder, path), "picture");
        var pack = AssetPack.Build(folder);
        Directory.Delete(folder, recursive: true);
        return pack;
    }

    /// <summary>
    /// Forward slashes and ordinal order make the list the same on each system; ".pack" sorts
    /// before "Icon".
    /// </summary>
    static IEnumerable<string> InstalledFiles() =>
        Directory.GetFiles(AssetCache.CacheDirectory, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(AssetCache.CacheDirectory, file).Replace('\\', '/'))
            .Order(StringComparer.Ordinal);
}
