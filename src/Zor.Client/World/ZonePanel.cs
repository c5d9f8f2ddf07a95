namespace Zor.Client;

/// <summary>The window in which the player picks another zone of the map.</summary>
public sealed class ZonePanel : IPanel
{
    int _picked;

    public string Name => "zone";
    public bool Visible { get; set; }

    /// <summary>The zone picked, once; 0 when none.</summary>
    public int Tick()
    {
        var picked = _picked;
        _picked = 0;
        return picked;
    }

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
