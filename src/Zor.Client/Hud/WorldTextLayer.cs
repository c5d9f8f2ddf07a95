namespace Zor.Client;

/// <summary>
/// Everything that is written at a point of the world, on the lowest canvas: labels, loot and names in the base band, the
/// rising numbers in the one above it.
/// </summary>
public sealed class WorldTextLayer
{
    readonly Node _root;

    public WorldTextLayer(Node canvas)
    {
        _root = UiPlace.Child(canvas, "WorldText");
        Base = new WorldBand(UiPlace.Child(_root, "Base"));
        Top = new WorldBand(UiPlace.Child(_root, "Top"));
    }

    public WorldBand Base { get; }
    public WorldBand Top { get; }

    public void SetVisible(bool visible) => _root.Active = visible;

    public void Begin()
    {
        Base.Begin();
        Top.Begin();
    }

    public void End()
    {
        Base.End();
        Top.End();
    }
}
