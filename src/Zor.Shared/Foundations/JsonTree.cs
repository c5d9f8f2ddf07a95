using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Zor.Shared;

/// <summary>
/// A parsed document as one list of small records in text order; <see cref="JsonValue"/> is a view
/// of one of them. A large file has hundreds of thousands of values, and as objects of their own
/// they would keep the garbage collector busier than the parser.
/// </summary>
sealed class JsonTree(string text)
{
    // From here on the members of an object are found by hash; below, looking through them is faster.
    internal const int IndexFrom = 24;

    readonly List<Node> _nodes = new(text.Length / 24 + 4);
    readonly List<string> _names = [];
    readonly Dictionary<string, int> _nameIds = new(StringComparer.Ordinal);
    readonly Dictionary<(int Parent, int Name), int> _largeObjects = [];

    /// <param name="Value">
    /// The bits of a number, or two integers: where a string lies in the text and how long it is,
    /// or where a container ends and how many values it holds.
    /// </param>
    /// <param name="Name">The number of the member's name.</param>
    internal readonly record struct Node(long Value, int Line, int Parent, int Name, JsonKind Kind)
    {
        internal int First => (int)(Value >> 32);
        internal int Second => (int)Value;
    }

    internal int NodeCount => _nodes.Count;

    internal ref readonly Node this[int index] => ref CollectionsMarshal.AsSpan(_nodes)[index];

    internal static long Pack(int first, int second) => (long)first << 32 | (uint)second;

    internal int Add(in Node node)
    {
        _nodes.Add(node);
        return _nodes.Count - 1;
    }

    /// <summary>Ends a container behind its last value.</summary>
    internal void Close(int container, int count) =>
        CollectionsMarshal.AsSpan(_nodes)[container] = this[container] with { Value = Pack(_nodes.Count, count) };

    internal int NameId(ReadOnlySpan<char> name)
    {
        var ids = _nameIds.GetAlternateLookup<ReadOnlySpan<char>>();
        if (!ids.TryGetValue(name, out var id))
        {
            id = _names.Count;
            _names.Add(name.ToString());
            ids[name] = id;
        }

        return id;
    }

    internal string NameOf(int index) => _names[this[index].Name];

    /// <summary>Makes a member findable by hash when its object is large.</summary>
    internal void IndexMember(int parent, int member, int count)
    {
        if (count == IndexFrom)
            for (var i = parent + 1; i < _nodes.Count; i = Next(i)) _largeObjects.Add((parent, this[i].Name), i);
        else if (count > IndexFrom) _largeObjects.Add((parent, this[member].Name), member);
    }

    /// <summary>The member of an object that has <paramref name="count"/> members so far, or −1.</summary>
    internal int Find(int parent, int count, int name)
    {
        if (count >= IndexFrom) return _largeObjects.GetValueOrDefault((parent, name), -1);
        var member = parent + 1;
        for (; count > 0; count--, member = Next(member))
            if (this[member].Name == name) return member;
        return -1;
    }

    internal int Find(int parent, string name) =>
        _nameIds.TryGetValue(name, out var id) ? Find(parent, this[parent].Second, id) : -1;

    /// <summary>The value behind this one and all that it holds.</summary>
    internal int Next(int index) =>
        this[index] is { Kind: JsonKind.Array or JsonKind.Object } container ? container.First : index + 1;

    internal string StringAt(int index) => Decode(text.AsSpan(this[index].First, this[index].Second));

    internal string PathOf(int index)
    {
        if (index == 0) return "$";
        var parent = this[index].Parent;
        var path = PathOf(parent);
        if (this[parent].Kind == JsonKind.Object) return path == "$" ? NameOf(index) : path + "." + NameOf(index);
        var position = 0;
        for (var i = parent + 1; i != index; i = Next(i)) position++;
        return string.Create(CultureInfo.InvariantCulture, $"{path}[{position}]");
    }

    /// <summary>Resolves the escapes of a string that the parser has found sound.</summary>
    internal static string Decode(ReadOnlySpan<char> raw)
    {
        var escape = raw.IndexOf('\\');
        if (escape < 0) return raw.ToString();
        var decoded = new StringBuilder(raw.Length);
        for (; escape >= 0; escape = raw.IndexOf('\\'))
        {
            decoded.Append(raw[..escape]);
            var c = raw[escape + 1];
            raw = raw[(escape + 2)..];
            if (c == 'u')
            {
                decoded.Append((char)ushort.Parse(raw[..4], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture));
                raw = raw[4..];
            }
            else decoded.Append(c switch { 'b' => '\b', 'f' => '\f', 'n' => '\n', 'r' => '\r', 't' => '\t', _ => c });
        }

        return decoded.Append(raw).ToString();
    }
}
