namespace Zor.Shared;

/// <summary>
/// The working memory of one path search, kept for each thread so that a search allocates nothing. Cells are taken
/// in the order of (f, cell), each at most once in the queue.
/// </summary>
sealed class PathSearch
{
    [ThreadStatic]
    static PathSearch? _mine;

    Node[] _nodes = [];
    ulong[] _heap = [];
    int _count;
    int _run;

    /// <summary>Room for the waypoints of the cell path.</summary>
    public List<(float X, float Y)> Points { get; } = [];

    public static PathSearch Begin(int cells)
    {
        var search = _mine ??= new PathSearch();
        if (search._nodes.Length < cells)
        {
            search._nodes = new Node[cells];
            search._heap = new ulong[cells];
        }

        search._count = 0;
        if (++search._run == int.MaxValue)
        {
            Array.Clear(search._nodes);
            search._run = 1;
        }

        return search;
    }

    public float CostOf(int cell)
    {
        ref var node = ref _nodes[cell];
        return node.Run == _run ? node.Cost : float.MaxValue;
    }

    public int ParentOf(int cell) => _nodes[cell].Parent;

    /// <summary>Gives a cell a lower cost and queues it, or moves it forward in the queue.</summary>
    public void Open(int cell, int parent, float cost, float f)
    {
        ref var node = ref _nodes[cell];
        var at = node.Run == _run && node.HeapAt >= 0 ? node.HeapAt : _count++;
        node = new Node { Run = _run, Parent = parent, Cost = cost };
        // f is never negative, and the bits of such numbers sort as the numbers do.
        Rise(at, (ulong)BitConverter.SingleToUInt32Bits(f) << 32 | (uint)cell);
    }

    public bool TryTake(out int cell)
    {
        if (_count == 0)
        {
            cell = -1;
            return false;
        }

        cell = (int)(uint)_heap[0];
        _nodes[cell].HeapAt = -1;
        var last = _heap[--_count];
        if (_count > 0) Sink(last);
        return true;
    }

    void Rise(int at, ulong entry)
    {
        while (at > 0)
        {
            var parent = (at - 1) / 4;
            if (_heap[parent] <= entry) break;
            Place(at, _heap[parent]);
            at = parent;
        }

        Place(at, entry);
    }

    void Sink(ulong entry)
    {
        var at = 0;
        while (true)
        {
            var first = at * 4 + 1;
            if (first >= _count) break;
            var least = first;
            var end = Math.Min(first + 4, _count);
            for (var child = first + 1; child < end; child++)
                if (_heap[child] < _heap[least]) least = child;
            if (_heap[least] >= entry) break;
            Place(at, _heap[least]);
            at = least;
        }

        Place(at, entry);
    }

    void Place(int at, ulong entry)
    {
        _heap[at] = entry;
        _nodes[(int)(uint)entry].HeapAt = at;
    }

    struct Node
    {
        public int Run;
        public int Parent;
        public float Cost;
        public int HeapAt;
    }
}
