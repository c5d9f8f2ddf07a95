using System.Globalization;

namespace Zor.Shared;

/// <summary>
/// One value of a parsed JSON document. It knows the line it starts on and where it sits, so that
/// whoever reads it can name the place of a fault.
/// </summary>
public sealed class JsonValue
{
    readonly JsonTree _tree;
    readonly int _index;
    JsonValue[]? _items;

    internal JsonValue(JsonTree tree, int index)
    {
        _tree = tree;
        _index = index;
    }

    public JsonKind Kind => Node.Kind;

    /// <summary>The line, from 1, on which the value starts.</summary>
    public int Line => Node.Line;

    /// <summary>Where the value sits in the document, such as <c>roles[3].weapons[0]</c>; <c>$</c> is the root.</summary>
    public string Path => _tree.PathOf(_index);

    /// <summary>How many members or elements there are; 0 for every other kind.</summary>
    public int Count => Kind is JsonKind.Array or JsonKind.Object ? Node.Second : 0;

    public JsonValue Item(int index)
    {
        var items = Elements;
        if ((uint)index >= (uint)items.Length)
            throw Fault(string.Create(CultureInfo.InvariantCulture,
                $": chỉ số {index} nằm ngoài mảng {items.Length} phần tử"));
        return items[index];
    }

    public IReadOnlyList<JsonValue> Items => Elements;

    public JsonValue? Member(string name)
    {
        Expect(JsonKind.Object);
        var member = _tree.Find(_index, name);
        return member < 0 ? null : new(_tree, member);
    }

    public JsonValue Required(string name) =>
        Member(name) ?? throw Fault($": thiếu trường bắt buộc \"{name}\"");

    /// <summary>The members in the order of the text.</summary>
    public IReadOnlyList<KeyValuePair<string, JsonValue>> Members
    {
        get
        {
            Expect(JsonKind.Object);
            return Array.ConvertAll(Children(), child => KeyValuePair.Create(_tree.NameOf(child._index), child));
        }
    }

    public bool AsBool
    {
        get
        {
            Expect(JsonKind.Bool);
            return Node.Value != 0;
        }
    }

    public double AsNumber
    {
        get
        {
            Expect(JsonKind.Number);
            return BitConverter.Int64BitsToDouble(Node.Value);
        }
    }

    /// <summary>The number when it is whole; beyond 64 bits it is held at the nearer limit.</summary>
    public long AsInteger
    {
        get
        {
            var number = AsNumber;
            if (!double.IsInteger(number))
                throw Fault(": cần số nguyên, nhận " + number.ToString(CultureInfo.InvariantCulture));
            return number switch
            {
                >= long.MaxValue => long.MaxValue,
                <= long.MinValue => long.MinValue,
                _ => (long)number,
            };
        }
    }

    public string AsString
    {
        get
        {
            Expect(JsonKind.String);
            return _tree.StringAt(_index);
        }
    }

    ref readonly JsonTree.Node Node => ref _tree[_index];

    JsonValue[] Elements
    {
        get
        {
            Expect(JsonKind.Array);
            return _items ??= Children();
        }
    }

    JsonValue[] Children()
    {
        var children = new JsonValue[Count];
        for (int i = 0, child = _index + 1; i < children.Length; i++, child = _tree.Next(child))
            children[i] = new(_tree, child);
        return children;
    }

    void Expect(JsonKind kind)
    {
        if (Kind != kind) throw Fault($": cần {kind}, nhận {Kind}");
    }

    JsonException Fault(string text) => new(Path + text, Line);
}
