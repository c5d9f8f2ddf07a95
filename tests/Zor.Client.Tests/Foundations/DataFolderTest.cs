using System.Collections.Concurrent;
using System.Numerics;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>A test with a data folder of its own, no catalogs, and the log at hand.</summary>
public abstract class DataFolderTest : IDisposable
{
    static readonly Action[] Catalogs =
    [
        IdCatalog.ResetForTests, ItemCatalog.ResetForTests, SetCatalog.ResetForTests, WeaponCatalog.ResetForTests, GoodsCatalog.ResetForTests,
        GlowCatalog.ResetForTests, EnhanceCatalog.ResetForTests, StatCatalog.ResetForTests, MonsterCatalog.ResetForTests, PetCatalog.ResetForTests,
        NpcCatalog.ResetForTests, QuestCatalog.ResetForTests, MapCatalog.ResetForTests, WorldMapCatalog.ResetForTests, DungeonCatalog.ResetForTests,
    ];

    readonly string _earlier = App.DataFolder;
    readonly Action<string, string> _sink = Log.Sink;

    protected DataFolderTest()
    {
        App.DataFolder = Directory.CreateTempSubdirectory("zor").FullName;
        Log.Sink = (_, text) => Logged.Enqueue(text);
        // What other tests have left in the process.
        foreach (var reset in Catalogs) reset();
        Gui.Reset();
        Clock.Frame += 2; // A tooltip stays for one frame more than it is asked for.
        CanvasEvents.Run(new Vector2(-1));
        ArtLibrary.Clear();
        SheetSource.Clear();
        SheetSource.LightArt = false;
    }

    /// <summary>Any thread may write to the log while the test reads it.</summary>
    protected ConcurrentQueue<string> Logged { get; } = [];

    public virtual void Dispose()
    {
        Log.Sink = _sink;
        Directory.Delete(App.DataFolder, recursive: true);
        App.DataFolder = _earlier;
        GC.SuppressFinalize(this);
    }

    /// <summary>Puts a file where an installed pack would have it.</summary>
    protected static void AddArt(string path, byte[] bytes)
    {
        var file = Path.Combine(AssetCache.CacheDirectory, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }

    protected static void AddPicture(string folder, int id, int width, int height, params uint[] pixels)
    {
        var picture = new Pixels(width, height);
        for (var i = 0; i < picture.Data.Length; i++) picture.Data[i] = pixels[i % pixels.Length];
        AddArt($"{folder}/Sprite/{id}.png", PictureCodec.Encode(picture));
    }
}
