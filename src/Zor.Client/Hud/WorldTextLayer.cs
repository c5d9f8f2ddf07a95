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
        _root = Filling("WorldText", canvas);
        Base = new WorldBand(Filling("Base", _root));
        Top = new WorldBand(Filling("Top", _root));

        static Node Filling(string name, Node parent)
        {
            var node = new Node(name, parent);
            node.FillParent();
            return node;
        }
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
