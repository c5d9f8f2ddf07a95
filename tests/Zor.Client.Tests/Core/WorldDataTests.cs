using System.Collections;
using System.Runtime.CompilerServices;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>A service whose files are damaged, and mended later.</summary>
public sealed class WorldDataTests : ClientTest
{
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
        Serve(name, "{}");
        Routines.Start(Boot(Client));
        StartEntering();
        Until(() => ScreenNow == AppScreen.Login && Message.Length > 0);
        Assert.Contains(name, Message);
        Assert.Contains(Logged, line => line.Contains(name));

        Serve(name, SampleConfig.Read(name));
        Enter();
        Assert.True(DataFile.IsWorldLoaded);
    }

    [Fact]
    public void A_file_that_was_damaged_on_this_machine_is_fetched_again()
    {
        Serve("maps.json", SampleConfig.Read("maps.json"));
        SampleConfig.WriteTo(ConfigCache.CacheDirectory);
        File.WriteAllBytes(ConfigCache.ManifestPath, Service.Files["/config/manifest"]);
        File.WriteAllText(Path.Combine(ConfigCache.CacheDirectory, "maps.json"), "{");
        Routines.Start(Boot(Client));
        Enter();
        Assert.True(DataFile.IsWorldLoaded);
    }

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

    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "Boot")] static extern IEnumerator Boot(ZorClient client, bool anew = false);
}
