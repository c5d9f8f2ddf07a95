using System.Reflection;
using Zor.Shared;

namespace Zor.Content;

/// <summary>
/// Paints all art of the sample world into a content folder: the packs that clients download into "assets", and the
/// pictures that belong to the program itself into "resources".
/// </summary>
public static class WorldArt
{
    const string Marker = "art.txt";

    /// <summary>
    /// Names this version of the art. The build computes it from the painting code and the configuration files, so that a change in the
    /// rules library paints nothing anew.
    /// </summary>
    public static string Version { get; } =
        typeof(WorldArt).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().Single(one => one.Key == "ArtVersion").Value!;

    /// <summary>Whether a folder holds this version.</summary>
    public static bool IsBuilt(string folder)
    {
        var marker = Path.Combine(folder, Marker);
        return File.Exists(marker) && File.ReadAllText(marker) == Version;
    }

    /// <summary>Paints only the pictures that belong to the program itself: its first screen shows them. Takes a moment.</summary>
    public static void BuildResources(string folder)
    {
        var resources = Path.Combine(folder, "resources");
        if (IsBuilt(resources)) return;
        if (Directory.Exists(resources)) Directory.Delete(resources, recursive: true);
        Parallel.ForEach(BuiltInArt.Jobs(new ArtOutput(resources)), job => job());
        File.WriteAllText(Path.Combine(resources, Marker), Version);
    }

    /// <summary>Paints everything, unless the folder already holds this version.</summary>
    /// <param name="progress">Told the share that is done, 0 to 1; it may be called from any thread.</param>
    public static void Build(string folder, Action<float>? progress = null)
    {
        if (IsBuilt(folder)) return;
        string work = Path.Combine(folder, "art.tmp"), assets = Path.Combine(folder, "assets");
        Directory.CreateDirectory(folder);
        BuildResources(folder);
        foreach (var old in new[] { work, assets })
            if (Directory.Exists(old)) Directory.Delete(old, recursive: true);
        File.Delete(Path.Combine(folder, Marker));

        var output = new ArtOutput(work);
        var jobs = Jobs(output).ToList();
        var done = 0;
        // One job at a time to each worker: the first ones are the longest.
        Parallel.ForEach(System.Collections.Concurrent.Partitioner.Create(jobs, System.Collections.Concurrent.EnumerablePartitionerOptions.NoBuffering), Painters.All, job =>
        {
            job();
            progress?.Invoke(Interlocked.Increment(ref done) / (jobs.Count + 1f));
        });
        output.WriteSizes();

        Directory.CreateDirectory(assets);
        Parallel.ForEach(Directory.GetDirectories(work), Painters.All, pack =>
            File.WriteAllBytes(Path.Combine(assets, Path.GetFileName(pack) + AssetPack.Extension), AssetPack.Build(pack)));
        Directory.Delete(work, recursive: true);
        File.WriteAllText(Path.Combine(folder, Marker), Version);
        progress?.Invoke(1);
    }

    static IEnumerable<Action> Jobs(ArtOutput output)
    {
        var scenery = new Scenery();
        var maps = MapCatalog.Parse(SampleConfig.Read("maps.json"));
        foreach (var plan in WorldMaps.Compose(maps, scenery)) yield return () => Save(plan, output);
        yield return () => scenery.Save(output);
        yield return () => IconSheet.Save(output);
        yield return () => InGameArt.SavePictures(output);
        foreach (var sheet in (IEnumerable<SheetArt>)[.. Wardrobe.Sheets(), .. Bestiary.Monsters(), .. Bestiary.Townspeople(), .. Bestiary.Pets(), .. Bestiary.Mounts(),
            .. EffectArt.Sheets(), .. InGameArt.Sheets(), .. InGameArt.Realms()])
            yield return () => Save(sheet, output);
    }

    static void Save(MapPlan plan, ArtOutput output)
    {
        output.Write($"Map/Layout/{plan.Map.LayoutId}.bytes", MapLayoutWriter.Write(plan.Layout()));
        using var ground = plan.Paint();
        output.Write($"Map/Ground/{plan.Map.LayoutId}.bytes", PalettePng.Encode(ground));
        plan.Dispose();
    }

    static void Save(SheetArt sheet, ArtOutput output)
    {
        sheet.Paint();
        sheet.Save(output);
    }
}
