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
    readonly List<Node> _children = [];
    Node? _parent;
    bool _active = true;

    public Node(string name, Node? parent = null)
    {
        Name = name;
        Parent = parent;
        FillParent();
    }

    public string Name { get; set; }

    public Node? Parent
    {
        get => _parent;
        set
        {
            if (value == _parent) return;
            for (var above = value; above != null; above = above._parent)
                if (above == this) throw new ArgumentException($"{Name} can't lie under itself");
            _parent?._children.Remove(this);
            _parent = value;
            value?._children.Add(this);
        }
    }

    public IReadOnlyList<Node> Children => _children;

    /// <summary>The first child of that name, or null.</summary>
    public Node? Find(string name)
    {
        foreach (var child in _children) if (child.Name == name) return child;
        return null;
    }

    public int SiblingIndex
    {
        get => _parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (_parent == null) return;
            _parent._children.Remove(this);
            _parent._children.Insert(Math.Clamp(value, 0, _parent._children.Count), this);
        }
    }

    public void MoveToLast()
    {
        if (_parent != null && _parent._children[^1] != this) SiblingIndex = int.MaxValue;
    }

    /// <summary>Takes the node and all below it out of the tree for good.</summary>
    public void Destroy()
    {
        if (!Alive) return;
        Active = false;
        Parent = null;
        Die();
    }

    public bool Alive { get; private set; } = true;

    /// <summary>Own flag; children of an inactive node are hidden.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (value == _active) return;
            var shown = ActiveInTree;
            _active = value;
            if (shown) TellSwitchedOff();
        }
    }

    public bool ActiveInTree
    {
        get
        {
            for (var node = this; node != null; node = node._parent) if (!node._active) return false;
            return true;
        }
    }

    public Vector2 AnchorMin, AnchorMax, Pivot, Offset, SizeDelta;

    /// <summary>The node's place in canvas units from the top left of the canvas.</summary>
    public Rect CanvasRect => PlaceIn(_parent?.CanvasRect ?? default);

    /// <summary>Pixels in a canvas unit.</summary>
    internal float ScreenScale => Root?.ScaleFactor ?? 1;

    /// <summary>Placed from the parent's top left, y down.</summary>
    public void PlaceAt(float x, float y, float width, float height)
    {
        AnchorMin = AnchorMax = Pivot = new Vector2(0, 1);
        Offset = new Vector2(x, -y);
        SizeDelta = new Vector2(width, height);
    }

    public void PlaceAt(Rect rect) => PlaceAt(rect.X, rect.Y, rect.Width, rect.Height);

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
    /// <summary>Each of some quick clicks counts; else a double click clicks the node once.</summary>
    public bool Repeats;
    /// <summary>The pointer that pressed this node moved, wherever it is.</summary>
    public Action<Press>? Dragged;
    /// <summary>Called each frame after LateFrameTick while active.</summary>
    public Action? LateTick;
    /// <summary>The node was switched off, itself or by an ancestor.</summary>
    public Action? SwitchedOff;

    /// <summary>Paints the node itself, not its children. The matrix leads from canvas units to pixels.</summary>
    internal virtual void Paint(QuadList quads, in Matrix3x2 matrix, Rect rect, float alpha) { }

    /// <summary>A hidden graphic takes no hits.</summary>
    internal virtual bool TakesHits => ClickTarget;

    internal virtual Rect PlaceIn(Rect parent)
    {
        Vector2 span = AnchorMax - AnchorMin, size = span * parent.Size + SizeDelta;
        var corner = (AnchorMin + span * Pivot) * parent.Size + Offset - Pivot * size;
        return new Rect(parent.X + corner.X, parent.Bottom - corner.Y - size.Y, size.X, size.Y);
    }

    internal void PaintTree(QuadList quads, in Matrix3x2 matrix, Rect parent, float alpha)
    {
        if (!_active) return;
        var rect = PlaceIn(parent);
        alpha *= GroupAlpha;
        if (alpha <= 0) return;
        var clip = quads.Clip;
        if (Masks)
        {
            var corner = Vector2.Transform(rect.Position, matrix);
            quads.Clip = clip.Intersect(new Rect(corner, Vector2.TransformNormal(rect.Size, matrix)));
        }

        Paint(quads, matrix, rect, alpha);
        for (var i = 0; i < _children.Count; i++) _children[i].PaintTree(quads, matrix, rect, alpha);
        quads.Clip = clip;
    }

    /// <summary>The topmost click target at a canvas point: what is painted last is asked first.</summary>
    internal Node? HitTree(Vector2 point, Rect parent)
    {
        if (!_active) return null;
        var rect = PlaceIn(parent);
        if (Masks && !rect.Contains(point)) return null;
        Node? hit = null;
        for (var i = _children.Count - 1; i >= 0 && hit == null; i--) hit = _children[i].HitTree(point, rect);
        if (hit == null && TakesHits && Rect.FromEdges(rect.X - ClickSlop.Left, rect.Y - ClickSlop.Top, rect.Right + ClickSlop.Right, rect.Bottom + ClickSlop.Bottom).Contains(point))
            hit = this;
        return hit != null && (HitFilter == null || HitFilter(point)) ? hit : null;
    }

    /// <summary>Puts parts in their places, before anything of the canvas is painted.</summary>
    internal virtual void Settle() { }

    internal CanvasRoot? Root
    {
        get
        {
            var top = this;
            while (top._parent != null) top = top._parent;
            return top as CanvasRoot;
        }
    }

    internal void SettleTree()
    {
        if (!_active) return;
        Settle();
        for (var i = 0; i < _children.Count; i++) _children[i].SettleTree();
    }

    internal void LateTickTree()
    {
        if (!_active) return;
        if (LateTick != null) Log.Try(Name, LateTick, static tick => tick());
        for (var i = 0; i < _children.Count; i++) _children[i].LateTickTree();
    }

    void TellSwitchedOff()
    {
        SwitchedOff?.Invoke();
        for (var i = 0; i < _children.Count; i++) if (_children[i]._active) _children[i].TellSwitchedOff();
    }

    void Die()
    {
        Alive = false;
        foreach (var child in _children) child.Die();
    }
}
