/*
 * Places the things that active quests gather on the current map and tells which of them can be
 * picked. Sync builds a scene object per spot, Animate shows or hides and turns them each time it
 * is called, and Nearest and Next search among them. A pick is only a time in _hiddenUntil under a
 * key of quest and index; MarkPicked writes it and PutBack takes the last one away again. These
 * times outlive the objects, so a rebuilt spot is still hidden until its time has come.
 */
namespace Zor.Client;

/// <summary>The things on this map that the active quests gather.</summary>
public sealed class QuestSpotView
{
    const float MarkerSize = 0.6f, MarkerHeight = 0.3f;

    static readonly Color MarkerColor = new(0.4f, 0.95f, 0.5f);

    sealed record Spot(ushort QuestId, int Index, float X, float Y, SceneObject Body, SheetPlayer? Sheet)
    {
        /// <summary>
        /// Unique only while an index stays below 256: spot 5 of quest 3 gives 773, and 773 / 256
        /// leads back to quest 3. MarkPicked builds the same number by hand, so both must change
        /// together.
        /// </summary>
        public int Key => QuestId * 256 + Index;
    }

    readonly List<Spot> _spots = [];

    /// <summary>When a gathered thing is back; it stays hidden through a change of maps.</summary>
    readonly Dictionary<int, double> _hiddenUntil = [];
    /// <summary>
    /// The quests in the order of the last Sync; IsShown compares them one by one, so another order
    /// alone causes a rebuild.
    /// </summary>
    readonly List<ushort> _shown = [];
    string _shownMap = "";
    int _picked;

    public int Count => _spots.Count;

    /// <summary>Rebuilds the things only when the map or the quests have changed.</summary>
    public void Sync(string mapKey, IReadOnlyList<QuestDefinition> quests, SceneObject root)
    {
        if (IsShown(mapKey, quests)) return;
        Clear();
        _shownMap = mapKey;
        foreach (var quest in quests)
        {
            _shown.Add(quest.Id);
            for (var i = 0; i < quest.Spots.Count; i++)
                if (quest.Spots[i].MapKey == mapKey) _spots.Add(Build(quest, i, root));
        }
    }

    public void Animate(float dt, Camera? camera)
    {
        var billboard = camera?.Rotation ?? GroundLift.DefaultTilt;
        foreach (var spot in _spots)
        {
            // Runs for cubes too, before they are skipped: they need hiding as well, but keep the
            // place that Build gave them.
            spot.Body.Active = IsAvailable(spot);
            if (!spot.Body.Active || spot.Sheet is not { } sheet || spot.Body.Renderer is not SpriteRenderer picture) continue;
            // The sprite is set before its lowest point is measured, since the offset that puts it
            // on the ground depends on the current picture.
            picture.Sprite = sheet.Tick(0, dt);
            spot.Body.LocalRotation = billboard;
            spot.Body.LocalPosition = new Vector3(spot.X, 0, spot.Y) + GroundLift.Offset(billboard, GroundLift.Lowest(picture));
        }
    }

    /// <summary>The nearest thing within the range that can be gathered now.</summary>
    public bool Nearest(float x, float z, float range, out ushort questId, out int index)
    {
        (questId, index) = (0, 0);
        // Squares are compared, which spares the root. A thing exactly at the range still counts,
        // and of two equally near the later one wins.
        var best = range * range;
        var found = false;
        foreach (var spot in _spots)
        {
            var distance = (spot.X - x) * (spot.X - x) + (spot.Y - z) * (spot.Y - z);
            if (distance > best || !IsAvailable(spot)) continue;
            (best, questId, index, found) = (distance, spot.QuestId, spot.Index, true);
        }

        return found;
    }

    /// <summary>The nearest thing of a quest on this map; when all have been picked, the one that is back first. Negative for none.</summary>
    public int Next(ushort questId, float x, float z) => _spots.Where(spot => spot.QuestId == questId)
        .OrderBy(spot => IsAvailable(spot) ? 0 : _hiddenUntil[spot.Key])
        .ThenBy(spot => (spot.X - x) * (spot.X - x) + (spot.Y - z) * (spot.Y - z))
        .FirstOrDefault()?.Index ?? -1;

    /// <summary>
    /// Notes the key as the last pick while it stores the time, for PutBack to find. Picking the
    /// same spot again replaces its time.
    /// </summary>
    public void MarkPicked(ushort questId, int index, double seconds) => _hiddenUntil[_picked = questId * 256 + index] = Clock.Now + seconds;

    /// <summary>The thing last picked for that quest was not taken after all.</summary>
    public void PutBack(ushort questId)
    {
        // Only the very last pick can be undone; if it belonged to another quest, nothing happens.
        if (_picked / 256 == questId) _hiddenUntil.Remove(_picked);
    }

    /// <summary>
    /// Forgets map and quests along with the objects, so that the next Sync builds them anew, but
    /// leaves the times of the picked things alone.
    /// </summary>
    public void Clear()
    {
        foreach (var spot in _spots) spot.Body.Destroy();
        _spots.Clear();
        _shown.Clear();
        _shownMap = "";
    }

    bool IsAvailable(Spot spot) => !_hiddenUntil.TryGetValue(spot.Key, out var until) || Clock.Now >= until;

    bool IsShown(string mapKey, IReadOnlyList<QuestDefinition> quests)
    {
        if (mapKey != _shownMap || quests.Count != _shown.Count) return false;
        for (var i = 0; i < quests.Count; i++)
            if (quests[i].Id != _shown[i]) return false;
        return true;
    }

    static Spot Build(QuestDefinition quest, int index, SceneObject root)
    {
        var (x, y) = ((float)quest.Spots[index].X, (float)quest.Spots[index].Y);
        var body = new SceneObject($"Vật nhiệm vụ {quest.Id}/{index}", root);
        // Without an image number or a sheet that loads, a cube marks the spot. A sprite gets no
        // position here, as Animate sets it every time.
        if (quest.SpotImageId >= 1 && SheetSource.Load(ArtFolder.MapQuestObject, quest.SpotImageId, quest.SpotImageId) is { } sheet)
        {
            body.Renderer = new SpriteRenderer();
            return new Spot(quest.Id, index, x, y, body, new SheetPlayer(sheet));
        }

        body.Renderer = new ShapeRenderer(Shape.Cube) { Color = MarkerColor };
        (body.LocalPosition, body.LocalScale) = (new Vector3(x, MarkerHeight, y), new Vector3(MarkerSize));
        return new Spot(quest.Id, index, x, y, body, null);
    }
}
