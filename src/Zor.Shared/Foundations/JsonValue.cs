using System.Globalization;

namespace Zor.Shared;

/// <summary>
/// One node of a parsed JSON document. It knows the line it starts on and where it sits, so that
/// whoever reads it can name the place of a fault.
/// </summary>
public sealed class JsonValue
{
    // One payload field for texts, elements and members keeps a node small: a large file has
    // hundreds of thousands of them.
    readonly object? _payload;
    readonly double _number;
    JsonValue? _parent;
    int _position;

    JsonValue(JsonKind kind, object? payload, double number, int line)
    {
        Kind = kind;
        Line = line;
        _payload = payload;
        _number = number;
    }

    internal static JsonValue Null(int line) => new(JsonKind.Null, null, 0, line);
    internal static JsonValue Bool(bool value, int line) => new(JsonKind.Bool, null, value ? 1 : 0, line);
    internal static JsonValue Number(double value, int line) => new(JsonKind.Number, null, value, line);
    internal static JsonValue Str(string value, int line) => new(JsonKind.String, value, 0, line);

    internal static JsonValue Array(JsonValue[] elements, int line)
    {
        var node = new JsonValue(JsonKind.Array, elements, 0, line);
        for (int i = 0; i < elements.Length; i++)
            elements[i].Place(node, i);
        return node;
    }

    internal static JsonValue Object(JsonMembers members, int line)
    {
        var node = new JsonValue(JsonKind.Object, members, 0, line);
        var pairs = members.Pairs;
        for (int i = 0; i < pairs.Length; i++)
            pairs[i].Value.Place(node, i);
        return node;
    }

    public JsonKind Kind { get; }

    /// <summary>The line, from 1, on which the value starts.</summary>
    public int Line { get; }

    /// <summary>Where the node sits in the document, such as <c>roles[3].weapons[0]</c>; <c>$</c> is the root.</summary>
    public string Path
    {
        // Built when asked for: only error texts need it.
        get
        {
            if (_parent is null)
                return "$";
            string parent = _parent.Path;
            if (_parent.Kind == JsonKind.Array)
                return string.Create(CultureInfo.InvariantCulture, $"{parent}[{_position}]");
            string name = _parent.MemberTable.Pairs[_position].Key;
            return parent == "$" ? name : parent + "." + name;
        }
    }

    /// <summary>How many members or elements there are; 0 for every other kind.</summary>
    public int Count => _payload switch
    {
        JsonValue[] elements => elements.Length,
        JsonMembers members => members.Pairs.Length,
        _ => 0,
    };

    public JsonValue Item(int index)
    {
        var elements = Elements;
        if ((uint)index >= (uint)elements.Length)
            throw Fault(string.Create(CultureInfo.InvariantCulture,
                $": chỉ số {index} nằm ngoài mảng {elements.Length} phần tử"));
        return elements[index];
    }

    public IReadOnlyList<JsonValue> Items => Elements;

    public JsonValue? Member(string name)
    {
        Expect(JsonKind.Object);
        return MemberTable.Find(name);
    }

    public JsonValue Required(string name) =>
        Member(name) ?? throw Fault($": thiếu trường bắt buộc \"{name}\"");

    /// <summary>The members in the order of the text.</summary>
    public IReadOnlyList<KeyValuePair<string, JsonValue>> Members
    {
        get
        {
            Expect(JsonKind.Object);
            return MemberTable.Pairs;
        }
    }

    public bool AsBool
    {
        get
        {
            Expect(JsonKind.Bool);
            return _number != 0;
        }
    }

    public double AsNumber
    {
        get
        {
            Expect(JsonKind.Number);
            return _number;
        }
    }

    /// <summary>The number when it is whole; beyond 64 bits it is held at the nearer limit.</summary>
    public long AsInteger
    {
        get
        {
            Expect(JsonKind.Number);
            if (!double.IsInteger(_number))
                throw Fault(": cần số nguyên, nhận " + _number.ToString(CultureInfo.InvariantCulture));
            return _number switch
            {
                >= long.MaxValue => long.MaxValue,
                <= long.MinValue => long.MinValue,
                _ => (long)_number,
            };
        }
    }

    public string AsString
    {
        get
        {
            Expect(JsonKind.String);
            return (string)_payload!;
        }
    }

    JsonValue[] Elements
    {
        get
        {
            Expect(JsonKind.Array);
            return (JsonValue[])_payload!;
        }
    }

    JsonMembers MemberTable => (JsonMembers)_payload!;

    void Place(JsonValue parent, int position)
    {
        _parent = parent;
        _position = position;
    }

    void Expect(JsonKind kind)
    {
        if (Kind != kind)
            throw Fault($": cần {kind}, nhận {Kind}");
    }

    JsonException Fault(string text) => new(Path + text, Line);
}
