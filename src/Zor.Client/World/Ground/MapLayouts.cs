namespace Zor.Client;

/// <summary>
/// The parsed map layouts used last: grid, weather and ground of a map all come from one file. Safe on any thread, since
/// backdrops are baked on workers.
/// </summary>
public static class MapLayouts
{
    const int Kept = 4;

    static readonly List<(int Id, MapLayout? Layout)> Recent = [];

    /// <summary>None when there is no such file or it is broken.</summary>
    public static MapLayout? Get(int id)
    {
        lock (Recent)
        {
            var at = Recent.FindIndex(entry => entry.Id == id);
            if (at >= 0) return Recent[at].Layout;
            var layout = Load(id);
            if (Recent.Count == Kept) Recent.RemoveAt(0);
            Recent.Add((id, layout));
            return layout;
        }
    }

    /// <summary>The files on the disk have changed.</summary>
    public static void Clear()
    {
        lock (Recent) Recent.Clear();
    }

    static MapLayout? Load(int id)
    {
        if (ArtLibrary.MapLayout(id) is not { } bytes) return null;
        try
        {
            var layout = MapLayout.Parse(bytes);
            return layout is { Width: > 0, Height: > 0 } ? layout : throw new InvalidDataException("bản đồ không có ô nào");
        }
        catch (InvalidDataException e)
        {
            Log.Warn($"[Zor] bố cục {id} hỏng: {e.Message}");
            return null;
        }
    }
}
