using System.Diagnostics;
using Zor.Client;
using Zor.Engine;
using Zor.Gallery;
using Zor.Shared;

namespace Zor.Bench;

/// <summary>
/// A journey through every map, twice. Without a window the textures lie in memory too, as they do where the processor draws.
/// The second round may take no more than the first.
/// </summary>
static class MemoryBench
{
    const int Rounds = 2, Wanted = 500;

    public static void Run()
    {
        SampleWorld.Load();
        SheetSource.LightArt = true;
        var root = new SceneObject("World");
        using var ground = new MapGroundView();
        for (var round = 1; round <= Rounds; round++)
        {
            long live = 0, resident = 0;
            var slowest = 0.0;
            foreach (var map in MapCatalog.Current.All)
            {
                var start = Stopwatch.GetTimestamp();
                if (!ground.Show(map, root)) continue;
                while (ground.Building)
                {
                    Thread.Sleep(1);
                    ground.Animate(1 / 60f, null);
                }

                slowest = Math.Max(slowest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                live = Math.Max(live, GC.GetTotalMemory(forceFullCollection: false));
                resident = Math.Max(resident, Environment.WorkingSet);
            }

            Console.WriteLine($"memory: round {round} through all maps holds at most {live >> 20} MB alive and {resident >> 20} MB resident "
                + $"(wanted: {Wanted}, and no more in later rounds); the slowest change took {slowest:0} ms");
        }

        root.Destroy();
    }
}
