namespace Zor.Client;

/// <summary>
/// Invisible buttons for what a band has painted: each frame places as many as it needs and gives each a code, and a click
/// reports the code that its button has by then. Later ones lie above earlier ones.
/// </summary>
public sealed class UiHits(Node parent, string name, Action<int> clicked)
{
    readonly Node _container = UiPlace.Child(parent, name);
    readonly List<Node> _areas = [];
    readonly List<int> _codes = [];
    int _used;

    public void Begin() => _used = 0;

    public void Add(Rect rect, int code)
    {
        if (_used == _areas.Count)
        {
            var index = _used;
            _areas.Add(UiControls.HitArea(_container, "Hit" + index, () => clicked(_codes[index])).Node);
            _codes.Add(code);
        }

        _codes[_used] = code;
        var area = _areas[_used++];
        UiPlace.At(area, rect);
        area.Active = true;
    }

    public void End()
    {
        for (var i = _used; i < _areas.Count; i++) _areas[i].Active = false;
    }
}
