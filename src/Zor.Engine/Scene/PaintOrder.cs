using System.Numerics;

namespace Zor.Engine;

/// <summary>A renderer of this frame with what it is sorted by.</summary>
internal readonly record struct PaintItem(Renderer Renderer, Matrix4x4 World, int Rank, int Order, int Depth, int Group, int InnerOrder, int InnerDepth, int Sequence);

/// <summary>
/// The order in which the world is painted, back to front: the ground, shapes, then sprites by their order and by distance.
/// The layers of a sorting group sort among themselves and stand in one place of that order.
/// </summary>
internal sealed class PaintOrder
{
    /// <summary>Steps for a unit of distance. Rounding keeps two at the same place from swapping as they move together.</summary>
    private const float DepthSteps = 1024;

    /// <summary>Made once: sorting with an object that compares would make a delegate each time.</summary>
    private static readonly Comparison<PaintItem> ByPlace = Compare;

    private PaintItem[] _items = new PaintItem[256];
    private int _count, _layers;
    private Vector3 _forward;

    public ReadOnlySpan<PaintItem> Sort(Camera camera)
    {
        Array.Clear(_items, 0, _count);
        (_count, _layers, _forward) = (0, camera.Layers, camera.Object.Forward);
        for (int i = 0; i < SceneObject.Roots.Count; i++) Collect(SceneObject.Roots[i], Matrix4x4.Identity, null);
        _items.AsSpan(0, _count).Sort(ByPlace);
        return _items.AsSpan(0, _count);
    }

    private static int Compare(PaintItem a, PaintItem b)
    {
        int order = a.Rank.CompareTo(b.Rank);
        if (order == 0) order = a.Order.CompareTo(b.Order);
        if (order == 0) order = b.Depth.CompareTo(a.Depth);
        if (order == 0) order = a.Group.CompareTo(b.Group);
        if (order == 0) order = a.InnerOrder.CompareTo(b.InnerOrder);
        if (order == 0) order = b.InnerDepth.CompareTo(a.InnerDepth);
        return order != 0 ? order : a.Sequence.CompareTo(b.Sequence);
    }

    private void Collect(SceneObject one, in Matrix4x4 parent, (int Order, int Depth, int Number)? group)
    {
        if (!one.Active) return;
        var world = one.LocalMatrix * parent;
        // Distance without the camera's own place, so that it stays the same while the camera moves.
        int depth = (int)MathF.Round(Vector3.Dot(world.Translation, _forward) * DepthSteps);
        if (one.SortingGroup is { } order && group == null) group = (order, depth, _count);
        if (one.Renderer is { Enabled: true, Color.A: > 0 } renderer && (_layers >> one.Layer & 1) != 0)
        {
            if (_count == _items.Length) Array.Resize(ref _items, _count * 2);
            _items[_count] = group is { } g
                ? new PaintItem(renderer, world, renderer.Rank, g.Order, g.Depth, g.Number, renderer.Order, depth, _count)
                : new PaintItem(renderer, world, renderer.Rank, renderer.Order, depth, _count, 0, 0, _count);
            _count++;
        }
        var children = one.Children;
        for (int i = 0; i < children.Count; i++) Collect(children[i], world, group);
    }
}
