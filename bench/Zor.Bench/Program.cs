using Zor.Bench;

// dotnet run -c Release --project bench/Zor.Bench -- lives [LEVEL] [CLASS or FACTION]
if (args is ["lives", .. var lives])
{
    LivesBench.Run(lives);
    return 0;
}

// dotnet run -c Release --project bench/Zor.Bench -- roles [LEVEL] [NODES]
if (args is ["roles", .. var roles])
{
    RolesBench.Run(roles);
    return 0;
}

// Each benchmark is a file of its own; name one or more, or none to run them all.
var benchmarks = new Dictionary<string, Action>(StringComparer.OrdinalIgnoreCase)
{
    // First, since it tells how soon after its start a program shows its window.
    ["draw"] = DrawBench.Run,
    ["config"] = ConfigBench.Run,
    ["gui"] = GuiBench.Run,
    ["json"] = JsonBench.Run,
    ["path"] = PathBench.Run,
    ["frame"] = FrameBench.Run,
    ["world"] = WorldBench.Run,
    ["memory"] = MemoryBench.Run,
    ["crowd"] = CrowdBench.Run,
    ["packets"] = PacketBench.Run,
    ["seal"] = SealBench.Run,
    ["realm"] = RealmBench.Run,
};

foreach (var name in args.Length > 0 ? args : [.. benchmarks.Keys])
{
    if (!benchmarks.TryGetValue(name, out var run))
    {
        Console.Error.WriteLine($"no benchmark '{name}'; there are: {string.Join(", ", benchmarks.Keys)}");
        return 1;
    }

    run();
}

return 0;
