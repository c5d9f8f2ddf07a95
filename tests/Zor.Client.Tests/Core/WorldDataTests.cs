/*
 * Boots the client against a service whose files each test lays down, and checks which damaged,
 * missing or changed data and art keep a player at the login and which let him in. Serve publishes
 * the config files with a manifest that matches them, while the tests list the art packs
 * themselves. Boot is either only started, so that entering overtakes it, or run to its end with
 * Run. After that the tests enter, change what is served or what lies in the cache, and enter
 * again with the same client, so the order of these steps is what is tested.
 */
using System.Collections;
using System.Runtime.CompilerServices;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>Files that are damaged or lost on the way, and arrive later.</summary>
public sealed class WorldDataTests : ClientTest
{
    /// <summary>
    /// The source is static and outlives the test, so it is put back here before the base class
    /// cleans up. Otherwise the next test in this process would begin with it.
    /// </summary>
    public override void Dispose()
    {
        ConfigLoader.Source = ConfigSource.None;
        base.Dispose();
    }

    [Theory]
    [InlineData("roles.json")]
    [InlineData("items.json")]
    [InlineData("maps.json")]
    public void Nobody_enters_a_world_without_its_data(string name)
    {
        // Serve hashes this very text for the manifest, so the file arrives intact and only its
        // empty content can keep the player out.
        Serve(name, "{}");
        Routines.Start(Boot(Client));
        StartEntering();
        Until(() => ScreenNow == AppScreen.Login && Message.Length > 0);
        Assert.Contains(name, Message);
        Assert.Contains(Logged, line => line.Contains(name));

        // The other text gives the file a new hash and the manifest a new version, so the same
        // client gets in without another Boot.
        Serve(name, SampleConfig.Read(name));
        Enter();
        Assert.True(DataFile.IsWorldLoaded);
    }

    /// <summary>Otherwise he would walk through a grey one without knowing why.</summary>
    [Fact]
    public void Nobody_enters_a_world_whose_art_never_came()
    {
        // A pack built from an empty folder holds no pictures, but its length and hash are real,
        // which is all that the manifest entry needs.
        var pack = AssetPack.Build(Directory.CreateDirectory(Path.Combine(App.DataFolder, "empty")).FullName);
        // If this leftover counted as art, the player would be let in, and the wait for a message
        // at the login would never be met.
        AddArt("Icon.1.tmp/.pack", []); // A game was ended while it unpacked this one.
        Serve("maps.json", SampleConfig.Read("maps.json"));
        // The pack is listed here but not put among the served files until later, hence the 404 in
        // the message.
        Service.Put("/assets/manifest?platform=pc", new ConfigManifest("1", [new("Map.zip", pack.Length, AssetPack.Hash(pack))]).ToJson());
        Routines.Start(Boot(Client));
        StartEntering();
        Until(() => ScreenNow == AppScreen.Login && Message.Length > 0);
        // The line stands: it is the service that lacks the pack.
        Assert.Equal("Không tải được Map.zip: HTTP 404 Not Found", Message);

        // The manifest has named this length and hash from the start, so only the file itself has
        // to appear.
        Service.Files["/assets/Map.zip?platform=pc"] = pack;
        Enter();
        // From now on the old art serves, whatever becomes of the new.
        Service.Put("/assets/manifest?platform=pc", new ConfigManifest("2", [new("Map.zip", 1, "ab")]).ToJson());
        // The service still sends the first pack, whose hash is not the "ab" that version 2 lists,
        // and entering must succeed all the same.
        Routines.Start(Boot(Client));
        Enter();
    }

    /// <summary>
    /// The manifest promises three bytes, 1 2 3. The cases are: nothing served, one byte too few,
    /// the right bytes that are still no archive, one byte too many, and a pack listed at another
    /// place where nothing is served.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData(new byte[] { 1, 2 })]
    [InlineData(new byte[] { 1, 2, 3 })]
    [InlineData(new byte[] { 1, 2, 3, 4 })]
    [InlineData(null, "http://127.0.0.1:1/Map.zip")]
    public void A_pack_that_the_service_only_lists_keeps_nobody_out_who_has_others(byte[]? sent, string elsewhere = "")
    {
        var pack = AssetPack.Build(Directory.CreateDirectory(Path.Combine(App.DataFolder, "empty")).FullName);
        ConfigManifestEntry missing = new("Map.zip", 3, AssetPack.Hash([1, 2, 3]), elsewhere), other = new("Icon.zip", pack.Length, AssetPack.Hash(pack));
        Serve("maps.json", SampleConfig.Read("maps.json"));
        if (sent != null) Service.Files["/assets/Map.zip?platform=pc"] = sent;
        Service.Files["/assets/Icon.zip?platform=pc"] = pack;
        // The broken pack is the only one listed and no art is there yet, so this first attempt
        // must end at the login.
        List(missing);
        Routines.Start(Boot(Client));
        StartEntering();
        Until(() => ScreenNow == AppScreen.Login && Message.Length > 0);

        // Taken back under the same version.
        List(other);
        Enter();
        // Icon.zip has been fetched by now, so the broken pack beside it no longer matters.
        List(missing, other);
        Routines.Start(Boot(Client));
        Enter();
        // Icon.zip is not even listed any more, but what was unpacked from it still counts as art.
        List(missing);
        Routines.Start(Boot(Client));
        Enter();

        // The version stays "1" whatever is listed, so a client that compared only versions would
        // miss the change.
        void List(params ConfigManifestEntry[] packs) => Service.Put("/assets/manifest?platform=pc", new ConfigManifest("1", packs).ToJson());
    }

    /// <summary>A service may hiccup for a while, and nobody should pay for it with an empty world until he starts the game anew.</summary>
    [Fact]
    public void A_pack_that_was_refused_is_asked_for_again_whenever_somebody_enters()
    {
        var folder = Directory.CreateDirectory(Path.Combine(App.DataFolder, "other")).FullName;
        var icons = AssetPack.Build(folder);
        // Written after the icons were packed, so only the map pack holds this picture, and
        // finding it later proves that this pack was unpacked.
        File.WriteAllBytes(Path.Combine(folder, "1.png"), [1]);
        var maps = AssetPack.Build(folder);
        Serve("maps.json", SampleConfig.Read("maps.json"));
        Service.Files["/assets/Icon.zip?platform=pc"] = icons;
        Service.Put("/assets/manifest?platform=pc", new ConfigManifest(
            "1", [new("Icon.zip", icons.Length, AssetPack.Hash(icons)), new("Map.zip", maps.Length, AssetPack.Hash(maps))]).ToJson());
        Routines.Start(Boot(Client));
        Enter();
        // Icon.zip is enough to get in. Map.zip is listed but not served, and exactly two log
        // lines name it by now.
        Assert.Equal(2, Logged.Count(line => line.Contains("Map.zip")));

        // There is no new Boot after this, so it has to be the entering that fetches the pack.
        Client.ReturnToLogin();
        LoginToken(Client) = "token";
        Service.Files["/assets/Map.zip?platform=pc"] = maps;
        Enter();
        Assert.True(File.Exists(Path.Combine(AssetCache.CacheDirectory, "Map", "1.png")));
    }

    /// <summary>The game was open all the time, and the server was not.</summary>
    [Fact]
    public void Whoever_enters_again_finds_the_world_as_it_is_now()
    {
        var folder = Directory.CreateDirectory(Path.Combine(App.DataFolder, "icons")).FullName;
        var maps = SampleConfig.Read("maps.json");
        Serve("maps.json", maps);
        List(AssetPack.Build(folder));
        // Boot is finished before anyone enters, so what changes later can only be noticed by
        // entering again.
        Run(Boot(Client));
        Enter();
        // Asking now matters: the client must not hold on to the answer that there is no such
        // picture once the new pack has come.
        Assert.Null(ArtLibrary.Sprite(ArtFolder.IconItem, 1));

        Serve("maps.json", maps.Replace("Rừng Trúc Xanh", "Rừng Trúc Cháy"));
        Directory.CreateDirectory(Path.Combine(folder, "Item", "Sprite"));
        File.WriteAllBytes(Path.Combine(folder, "Item", "Sprite", "1.png"), PictureCodec.Encode(new Pixels(1, 1)));
        var icons = AssetPack.Build(folder);
        List(icons);
        EnterAgain();
        Assert.Contains(MapCatalog.Current.All, map => map.DisplayName == "Rừng Trúc Cháy");
        // Both objects are kept to be compared by reference below, where equal content would not
        // be enough.
        var (picture, catalog) = (ArtLibrary.Sprite(ArtFolder.IconItem, 1), MapCatalog.Current);
        Assert.NotNull(picture);

        // Drops the requests made so far, so that the list below begins with the next entering.
        Service.TakeRequests();
        EnterAgain();
        // Between the two calls of enter only the manifests are asked for. A file or pack in
        // between would mean that unchanged data was fetched again.
        Assert.Equal(["/auth/enter", "/config/manifest", "/assets/manifest?platform=pc", "/auth/enter"], Service.TakeRequests()[..4]);
        Assert.Same(picture, ArtLibrary.Sprite(ArtFolder.IconItem, 1));
        Assert.Same(catalog, MapCatalog.Current);

        // Another game with the same data folder may have fetched the files.
        Serve("maps.json", maps.Replace("Rừng Trúc Xanh", "Rừng Trúc Non"));
        // Puts the new map file and its manifest straight into the cache. Nothing is left to
        // download, so the client has to notice that what it holds in memory is older than what
        // lies on the disk.
        foreach (var name in (string[])["maps.json", "manifest"])
            File.WriteAllBytes(name == "manifest" ? ConfigCache.ManifestPath : Path.Combine(ConfigCache.CacheDirectory, name), Service.Files["/config/" + name]);
        EnterAgain();
        Assert.Contains(MapCatalog.Current.All, map => map.DisplayName == "Rừng Trúc Non");

        // A server that was away for a moment may bring another world, too.
        Serve("maps.json", maps);
        // Counted before the cut, so that the wait below ends with a new connection and not with
        // the one that was lost.
        var connections = Connections.Count;
        Server.Disconnect();
        Until(() => Connections.Count > connections && Server.Sent.Count > 0, 0.1);
        LetIn();
        Until(() => ScreenNow == AppScreen.Playing);
        Assert.Contains(MapCatalog.Current.All, map => map.DisplayName == "Rừng Trúc Xanh");

        // What never arrives keeps nobody out who was in before.
        Service.Put("/assets/manifest?platform=pc", new ConfigManifest("2", [new("Map.zip", 1, "ab", "http://127.0.0.1:1/")]).ToJson());
        // Now the maps are empty and the listed pack cannot be had, yet entering must succeed with
        // what was loaded before.
        Serve("maps.json", "{}");
        EnterAgain();

        void List(byte[] pack)
        {
            Service.Files["/assets/Icon.zip?platform=pc"] = pack;
            Service.Put("/assets/manifest?platform=pc", new ConfigManifest("1", [new("Icon.zip", pack.Length, AssetPack.Hash(pack))]).ToJson());
        }

        void EnterAgain()
        {
            Client.ReturnToLogin();
            LoginToken(Client) = "token";
            Enter();
        }
    }

    [Theory]
    [InlineData("maps.json")]
    [InlineData("npcs.json")]
    public void A_file_that_was_damaged_on_this_machine_is_fetched_again(string name)
    {
        // The maps keep their usual text here. The call is made to publish all the files and a
        // manifest to copy.
        Serve("maps.json", SampleConfig.Read("maps.json"));
        SampleConfig.WriteTo(ConfigCache.CacheDirectory);
        File.WriteAllBytes(ConfigCache.ManifestPath, Service.Files["/config/manifest"]);
        // The cached manifest equals the served one, so comparing the two finds nothing to fetch.
        // Only the content of this file gives the damage away.
        File.WriteAllText(Path.Combine(ConfigCache.CacheDirectory, name), "{");
        Routines.Start(Boot(Client));
        Enter();
        // A file without a check of its own yields null, which is not equal to false, so it
        // passes.
        Assert.DoesNotContain(DataFile.All, file => file.IsLoaded?.Invoke() == false);
    }

    [Fact]
    public void Art_that_another_game_has_fetched_anew_shows_on_the_next_map()
    {
        Enter();
        // Both are asked for while the files are missing, so the test fails if the client
        // remembers their absence.
        Assert.Null(ArtLibrary.Sprite(ArtFolder.IconItem, 1));
        Assert.Null(MapLayouts.Get(1));
        AddPicture(ArtFolder.IconItem, 1, 1, 1, 1);
        // The smallest layout: 1 × 1 cells, so each array has one entry.
        AddArt("Map/Layout/1.bytes", MapLayoutWriter.Write(new() { Id = 1, Width = 1, Height = 1, Ground = [0], GroundTransform = [0], Blocked = [false] }));
        Run(Boot(Client)); // Finds nothing to fetch any more.
        Hear(new ZoneChangedPacket { MapKey = "dong", MapDisplayName = "Đồng" });
        Assert.NotNull(ArtLibrary.Sprite(ArtFolder.IconItem, 1));
        Assert.NotNull(MapLayouts.Get(1));
    }

    void Run(IEnumerator steps)
    {
        var routine = Routines.Start(steps);
        Until(() => routine.Done);
    }

    /// <summary>
    /// Publishes every config file, one of them with the given text and the rest as in the sample.
    /// Lengths are taken from the served bytes, not from the text, because a Vietnamese letter
    /// takes more than one byte. The version is the hash of the given text, so another text also
    /// makes another version.
    /// </summary>
    void Serve(string changed, string text)
    {
        var entries = new List<ConfigManifestEntry>();
        foreach (var file in DataFile.All)
        {
            var content = file.Name == changed ? text : SampleConfig.Read(file.Name);
            Service.Put("/config/" + file.Name, content);
            entries.Add(new(file.Name, Service.Files["/config/" + file.Name].Length, ConfigCache.HashOf(content)));
        }

        Service.Put("/config/manifest", new ConfigManifest(ConfigCache.HashOf(text), entries).ToJson());
    }

    /// <summary>
    /// Binds by name and signature to a method that is not public. If Boot is renamed or its
    /// parameters change, this still compiles and fails only when it is called.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "Boot")] static extern IEnumerator Boot(ZorClient client, bool anew = false);
}
