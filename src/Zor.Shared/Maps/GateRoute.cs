namespace Zor.Shared;

/// <summary>The way from map to map through gates.</summary>
public static class GateRoute
{
    /// <summary>
    /// The first gate of the shortest way that the level may pass all through; when there is none, of the shortest way at all, at
    /// whose end one learns what is missing.
    /// </summary>
    public static MapGate? First(MapDefinition from, double x, double y, string to, int level) =>
        Search(from, x, y, to, level) ?? Search(from, x, y, to, int.MaxValue);

    static MapGate? Search(MapDefinition from, double x, double y, string to, int level)
    {
        var seen = new HashSet<string> { from.Key };
        var open = new Queue<(MapDefinition Map, double X, double Y, MapGate? First)>();
        open.Enqueue((from, x, y, null));
        while (open.TryDequeue(out var at))
            foreach (var gate in at.Map.Gates)
            {
                // A gate may lie where one can't walk to from the last one.
                if (gate.ToMap is not { } next || gate.NeedLevel > level || seen.Contains(next.Key)
                    || at.Map.Grid?.Connected((float)at.X, (float)at.Y, (float)gate.X, (float)gate.Y) == false) continue;
                seen.Add(next.Key);
                var first = at.First ?? gate;
                if (next.Key == to) return first;
                open.Enqueue(gate.HasArrival ? (next, gate.ToX, gate.ToY, first) : (next, next.EntryX, next.EntryY, first));
            }

        return null;
    }
}
