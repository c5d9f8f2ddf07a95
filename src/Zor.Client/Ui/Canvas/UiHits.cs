namespace Zor.Client;

/// <summary>
/// Invisible buttons for what a band has painted: each frame places as many as it needs and gives each a code, and a click
/// reports the code that its button has by then. Later ones lie above earlier ones. Plates without a button are covered, so that
/// what is pressed on them doesn't reach the world.
/// </summary>
public sealed class UiHits(Node parent, string name, Action<int> clicked)
{
    readonly Node _container = UiPlace.Child(parent, name);
    readonly List<Node> _areas = [];
    readonly List<int> _codes = [];
    int _used;

    const int Nothing = int.MinValue;

    public void Begin() => _used = 0;

    public void Add(Rect rect, int code)
    {
        if (_used == _areas.Count) Grow(_used);
        _codes[_used] = code;
        var area = _areas[_used++];
        UiPlace.At(area, rect);
        area.Active = true;
    }

    public void Cover(Rect plate) => Add(plate, Nothing);

    /// <summary>On its own, since the closure is made on entry, and adding happens in every frame.</summary>
    void Grow(int index)
    {
        _areas.Add(UiControls.HitArea(_container, "Hit" + index, () => Click(_codes[index])).Node);
        _codes.Add(0);
    }

    void Click(int code)
    {
        if (code != Nothing) clicked(code);
    }

    public void End()
    {
        for (var i = _used; i < _areas.Count; i++) _areas[i].Active = false;
    }
}
