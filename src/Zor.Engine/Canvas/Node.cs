using System.Numerics;

namespace Zor.Engine;

/// <summary>A press on the canvas: pointer −1 is the mouse, others are fingers; position in screen pixels from the bottom left.</summary>
public readonly record struct Press(int Pointer, int Button, Vector2 Position);

/// <summary>
/// One element of a canvas tree. Later siblings lie above. Placing counts y upwards: with parent size S the size is
/// (AnchorMax − AnchorMin)·S + SizeDelta, and the pivot lies at (AnchorMin + (AnchorMax − AnchorMin)·Pivot)·S + Offset.
/// </summary>
public class Node
{
    public Node(string name, Node? parent = null) => throw new NotImplementedException();

    public string Name { get; set; } = "";
    public Node? Parent { get; set; }
    public IReadOnlyList<Node> Children => throw new NotImplementedException();
    public Node? Find(string name) => throw new NotImplementedException();
    public int SiblingIndex { get; set; }
    public void MoveToLast() => throw new NotImplementedException();
    public void Destroy() => throw new NotImplementedException();
    public bool Alive => throw new NotImplementedException();

    /// <summary>Own flag; children of an inactive node are hidden.</summary>
    public bool Active { get; set; }
    public bool ActiveInTree => throw new NotImplementedException();

    public Vector2 AnchorMin, AnchorMax, Pivot, Offset, SizeDelta;
    /// <summary>The node's place in canvas units from the top left of the canvas.</summary>
    public Rect CanvasRect => throw new NotImplementedException();

    /// <summary>Placed from the parent's top left, y down.</summary>
    public void PlaceAt(float x, float y, float width, float height)
    {
        AnchorMin = AnchorMax = Pivot = new Vector2(0, 1);
        Offset = new Vector2(x, -y);
        SizeDelta = new Vector2(width, height);
    }

    public void FillParent(float insetX = 0, float insetY = 0)
    {
        (AnchorMin, AnchorMax, Pivot) = (Vector2.Zero, Vector2.One, new Vector2(0.5f));
        (Offset, SizeDelta) = (Vector2.Zero, new Vector2(-2 * insetX, -2 * insetY));
    }

    /// <summary>Takes pointer hits, also when its colour is invisible.</summary>
    public bool ClickTarget;
    /// <summary>Units by which the click area reaches beyond the rectangle.</summary>
    public Border ClickSlop;
    /// <summary>Clips the pictures and hits of its subtree.</summary>
    public bool Masks;
    /// <summary>Multiplies the alpha of the subtree.</summary>
    public float GroupAlpha = 1;
    /// <summary>Asked with a point in canvas units (top left) whether a hit on this node or below it counts.</summary>
    public Func<Vector2, bool>? HitFilter;

    public Action<Press>? Pressed, Released, Entered, Left, Clicked;
    /// <summary>Called each frame after LateFrameTick while active.</summary>
    public Action? LateTick;
    /// <summary>The node was switched off, itself or by an ancestor.</summary>
    public Action? SwitchedOff;
}
