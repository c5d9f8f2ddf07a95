using System.Numerics;

namespace Zor.Engine;

/// <summary>A renderer that is seen in this frame.</summary>
readonly record struct PaintItem(Renderer Renderer, Matrix4x4 World);

/// <summary>
/// The order in which the world is painted, back to front: the ground, shapes, then sprites by their order and by distance.
/// The layers of a sorting group sort among themselves and stand in one place of that order.
/// </summary>
sealed class PaintOrder
{
    /// <summary>Steps for a unit of distance. Rounding keeps two at the same place from swapping as they move together.</summary>
    const float DepthSteps = 1024;

    PaintItem[] _items = new PaintItem[256];
    UInt128[] _keys = new UInt128[256];
    int[] _order = new int[256];
    Vector3 _forward;

    public int Count { get; private set; }

    /// <summary>The items from the first painted to the last.</summary>
    public ref readonly PaintItem this[int index] => ref _items[_order[index]];

    public void Sort(Camera camera)
    {
        Array.Clear(_items, 0, Count);
        (Count, _forward) = (0, camera.Object.Forward);
        for (var i = 0; i < SceneObject.Roots.Count; i++) Collect(SceneObject.Roots[i], Matrix4x4.Identity, null);
        _keys.AsSpan(0, Count).Sort(_order.AsSpan(0, Count));
    }

    /// <param name="group">The order, distance and number of the sorting group that this object is in.</param>
    void Collect(SceneObject one, in Matrix4x4 parent, (int Order, int Depth, int Number)? group)
    {
        if (!one.Active) return;
        var world = one.LocalMatrix * parent;
        // Distance without the camera's own place, so that it stays the same while the camera moves.
        var depth = (int)MathF.Round(Vector3.Dot(one.Footing ?? world.Translation, _forward) * DepthSteps);
        if (one.SortingGroup is { } order && group == null) group = (order, depth, Count);
        if (one.Renderer is { Enabled: true, Color.A: > 0 } renderer)
        {
            if (Count == _items.Length) Grow();
            var outer = group ?? (renderer.Order, depth, Count);
            _items[Count] = new PaintItem(renderer, world);
            _keys[Count] = new UInt128((ulong)renderer.Rank << 62 | Place(outer.Order, outer.Depth) << 20 | (uint)outer.Number, Place(renderer.Order, depth) << 20 | (uint)Count);
            _order[Count] = Count;
            Count++;
        }

        var children = one.Children;
        for (var i = 0; i < children.Count; i++) Collect(children[i], world, group);
    }

    /// <summary>16 bits of order, then 26 bits of distance, the far first.</summary>
    static ulong Place(int order, int depth)
        => (ulong)(uint)Math.Clamp(order + 0x8000, 0, 0xFFFF) << 26 | (uint)Math.Clamp(0x2000000 - depth, 0, 0x3FFFFFF);

    void Grow()
    {
        Array.Resize(ref _items, Count * 2);
        Array.Resize(ref _keys, Count * 2);
        Array.Resize(ref _order, Count * 2);
    }
}
