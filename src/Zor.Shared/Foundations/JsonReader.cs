/*
 * Parses a JSON text in one forward pass into a flat JsonTree, in which every node records its
 * parent, name and line. Parse starts a State whose ReadValue chooses by the first character and
 * calls itself again through ReadObject and ReadArray for nested values. All readers share one
 * cursor and line count, and each leaves the cursor just behind what it has read. The first fault
 * throws, so a tree is handed out only for a text that was read to its end.
 */
using System.Buffers;
using System.Globalization;

namespace Zor.Shared;

/// <summary>
/// The strict JSON parser behind every configuration file: standard JSON only, no comments, no
/// trailing commas, no member named twice. Every fault names its line.
/// </summary>
public static class JsonReader
{
    /// <summary>
    /// Bounds the recursion, so that deeply nested text gives a JsonException and does not exhaust
    /// the stack.
    /// </summary>
    const int MaxDepth = 64;

    /// <summary>
    /// The characters at which a string scan must halt: the quotation mark, the backslash and the
    /// 32 control characters below U+0020.
    /// </summary>
    static readonly SearchValues<char> StringStops = SearchValues.Create(
        "\"\\" + string.Concat(Enumerable.Range(0, 0x20).Select(c => (char)c)));

    /// <summary>
    /// Indexed by the number of fraction digits; each entry is exact as a double, which the short
    /// path of ReadNumber relies on.
    /// </summary>
    static readonly double[] PowersOfTen =
        [1, 1e1, 1e2, 1e3, 1e4, 1e5, 1e6, 1e7, 1e8, 1e9, 1e10, 1e11, 1e12, 1e13, 1e14, 1e15];

    public static JsonValue Parse(string text)
    {
        ArgumentNullException.ThrowIfNull(text);
        return new State(text).ReadDocument();
    }

    /// <summary>The cursor of one parse.</summary>
    ref struct State(string text)
    {
        /// <summary>
        /// The tree gets the same text because string nodes store positions in it and not copies.
        /// </summary>
        readonly ReadOnlySpan<char> _text = text;
        readonly JsonTree _tree = new(text);
        int _index;
        /// <summary>
        /// Only SkipSpace advances this. No other reader can step over a line break, since a raw
        /// one inside a string is a fault.
        /// </summary>
        int _line = 1;

        internal JsonValue ReadDocument()
        {
            // Skips a byte order mark at the very start; anywhere else outside a string it is an
            // invalid character.
            if (_text is ['\uFEFF', ..]) _index = 1;
            SkipSpace();
            // The root has neither parent nor name, hence -1 for both. As the first node added it
            // gets index 0, which the result below refers to.
            ReadValue(new(Depth: 0, Parent: -1, Name: -1));
            SkipSpace();
            return _index < _text.Length ? throw Fault("còn dữ liệu thừa sau giá trị JSON gốc") : new(_tree, 0);
        }

        void SkipSpace()
        {
            while (_index < _text.Length)
            {
                var c = _text[_index];
                // Counts '\n' only, so a "\r\n" pair is one line.
                if (c == '\n') _line++;
                else if (c is not (' ' or '\t' or '\r')) return;
                _index++;
            }
        }

        void ReadValue(Place place)
        {
            // The root has depth 0 and scalars count too: a value inside 64 containers is
            // accepted, one inside 65 is not.
            if (place.Depth > MaxDepth) throw Fault($"JSON lồng quá sâu (>{MaxDepth} cấp)");
            if (_index >= _text.Length) throw Fault("hết file khi đang chờ một giá trị");
            var c = _text[_index];
            switch (c)
            {
                case '"':
                    var (start, length) = ReadString();
                    // Stores where the raw text lies, with its escapes still undecoded.
                    Add(place, JsonKind.String, JsonTree.Pack(start, length));
                    break;
                case '-' or (>= '0' and <= '9'):
                    // The node's value slot is a long, so the double is kept by its bits.
                    Add(place, JsonKind.Number, BitConverter.DoubleToInt64Bits(ReadNumber()));
                    break;
                case '[':
                    ReadArray(place);
                    break;
                case '{':
                    ReadObject(place);
                    break;
                case 't':
                    ReadLiteral("true");
                    Add(place, JsonKind.Bool, 1);
                    break;
                case 'f':
                    ReadLiteral("false");
                    Add(place, JsonKind.Bool, 0);
                    break;
                case 'n':
                    ReadLiteral("null");
                    Add(place, JsonKind.Null, 0);
                    break;
                default:
                    throw Fault($"ký tự không hợp lệ '{c}' khi đang chờ một giá trị");
            }
        }

        /// <summary>
        /// Takes the current line, so a container, added before its contents, carries the line of
        /// its opening mark.
        /// </summary>
        readonly int Add(Place place, JsonKind kind, long value) =>
            _tree.Add(new(value, _line, place.Parent, place.Name, kind));

        void ReadLiteral(string literal)
        {
            // Checks just the literal's own letters. In "truex" the x is left over and refused by
            // whoever reads next.
            if (!_text[_index..].StartsWith(literal)) throw Fault($"cần '{literal}'");
            _index += literal.Length;
        }

        void ReadObject(Place place)
        {
            var opened = _line;
            // Added before its members because they need its index as their parent; the count is
            // known only at the end and is set by Close.
            var node = Add(place, JsonKind.Object, 0);
            var count = 0;
            _index++;
            SkipSpace();
            // The empty object is handled outside the loop, so after a comma a member must follow:
            // {"a":1,} fails in ReadMember at the '}'.
            if (!TryTake('}'))
            {
                do
                {
                    SkipSpace();
                    // ReadMember reads the current character without a bounds check, and so does
                    // TakeSeparator after the second test below.
                    if (_index >= _text.Length) throw Unclosed("object", opened);
                    ReadMember(node, count, place.Depth + 1);
                    count++;
                    SkipSpace();
                    if (_index >= _text.Length) throw Unclosed("object", opened);
                }
                while (TakeSeparator('}', "object"));
            }

            _tree.Close(node, count);
        }

        void ReadMember(int parent, int count, int depth)
        {
            // The cursor stands on the first character of the name, and count is the number of
            // members read before this one.
            if (_text[_index] != '"') throw Fault("khoá của object phải nằm trong nháy kép");
            var (start, length) = ReadString();
            var name = _text.Slice(start, length);
            if (name.Contains('\\')) name = JsonTree.Decode(name);
            var id = _tree.NameId(name);
            // Tested before the value is read, so the fault carries the line of the second name.
            if (_tree.Find(parent, count, id) >= 0) throw Fault($"khoá \"{name}\" xuất hiện hai lần trong cùng object");
            SkipSpace();
            if (!TryTake(':')) throw Fault($"cần ':' sau khoá \"{name}\"");
            SkipSpace();
            // The index that the value's node is about to get. It must be taken before ReadValue,
            // as a nested value adds more nodes after its own.
            var member = _tree.NodeCount;
            ReadValue(new(depth, parent, id));
            _tree.IndexMember(parent, member, count + 1);
        }

        /// <summary>
        /// Runs like ReadObject, but elements carry no name. In [1,] ReadValue meets the ']' after
        /// the comma and refuses it.
        /// </summary>
        void ReadArray(Place place)
        {
            var opened = _line;
            var node = Add(place, JsonKind.Array, 0);
            var count = 0;
            _index++;
            SkipSpace();
            if (!TryTake(']'))
            {
                do
                {
                    SkipSpace();
                    if (_index >= _text.Length) throw Unclosed("mảng", opened);
                    ReadValue(new(place.Depth + 1, node, Name: -1));
                    count++;
                    SkipSpace();
                    if (_index >= _text.Length) throw Unclosed("mảng", opened);
                }
                while (TakeSeparator(']', "mảng"));
            }

            _tree.Close(node, count);
        }

        /// <summary>Steps over a comma (true) or the closing mark (false).</summary>
        bool TakeSeparator(char close, string container)
        {
            // The caller must have checked that the text has not ended.
            var c = _text[_index];
            if (c != ',' && c != close) throw Fault($"cần ',' hoặc '{close}' trong {container}, nhận '{c}'");
            _index++;
            return c == ',';
        }

        bool TryTake(char c)
        {
            if (_index >= _text.Length || _text[_index] != c) return false;
            _index++;
            return true;
        }

        /// <summary>Steps over a string and returns where the text between its quotation marks lies.</summary>
        (int Start, int Length) ReadString()
        {
            // Steps over the opening mark. For "ab" with that mark at 5, start is 6, the scan
            // finds the closing mark 2 further on, the cursor moves to 9 and the result is (6, 2).
            var start = ++_index;
            while (true)
            {
                var length = _text[_index..].IndexOfAny(StringStops);
                if (length < 0) throw Fault("hết file trong chuỗi chưa đóng nháy");
                _index += length + 1;
                var c = _text[_index - 1];
                if (c == '"') return (start, _index - 1 - start);
                if (c != '\\') throw Fault($"ký tự điều khiển U+{(int)c:X4} phải được escape trong chuỗi");
                // Moves past the escaped character, so that an escaped quotation mark does not end
                // the string.
                CheckEscape();
            }
        }

        /// <summary>
        /// Checks the escape and steps over it without decoding; the cursor enters just behind the
        /// backslash.
        /// </summary>
        void CheckEscape()
        {
            if (_index >= _text.Length) throw Fault("hết file ngay sau dấu '\\'");
            var c = _text[_index++];
            if (c is not ('"' or '/' or '\\' or 'b' or 'f' or 'n' or 'r' or 't' or 'u'))
                throw Fault($"escape không hợp lệ '\\{c}'");
            if (c != 'u') return;
            if (_text.Length - _index < 4) throw Fault("escape \\u cần đúng 4 chữ số hex");
            foreach (var digit in _text.Slice(_index, 4))
                if (!char.IsAsciiHexDigit(digit)) throw Fault($"'{digit}' không phải chữ số hex trong escape \\u");
            _index += 4;
        }

        double ReadNumber()
        {
            var start = _index;
            var negative = TryTake('-');
            if (_index >= _text.Length) throw Fault("hết file giữa một số");
            var digitsFrom = _index;
            long digits = 0;
            // A leading 0 is taken alone, so in 012 the rest is left over and refused by the next
            // reader.
            if (!TryTake('0') && ReadDigits(ref digits) == 0) throw Fault("số không hợp lệ");
            var wholeLength = _index - digitsFrom;
            var fraction = 0;
            // Goes on adding to the same digits, so 12.34 gives 1234 with fraction 2, and the
            // short path computes 1234 / 100.
            if (TryTake('.') && (fraction = ReadDigits(ref digits)) == 0)
                throw Fault("cần chữ số sau dấu chấm thập phân");
            var hasExponent = TryTake('e') || TryTake('E');
            if (hasExponent) ReadExponent();

            // Up to 15 digits both the digits and the power of ten are exact, so one division
            // gives the nearest value.
            if (!hasExponent && wholeLength + fraction <= 15)
            {
                var value = digits / PowersOfTen[fraction];
                return negative ? -value : value;
            }

            // Longer numbers and those with an exponent are read again from the text, because
            // digits may have wrapped around and leaves out the exponent.
            var text = _text[start.._index];
            // A number too large for a double, such as 1e999, is a fault and does not become
            // infinity.
            if (!double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
                || double.IsInfinity(number))
                throw Fault($"không đọc được số '{text}'");
            return number;
        }

        /// <summary>
        /// Checks the form only and drops the exponent's value; double.TryParse works it out later
        /// from the text.
        /// </summary>
        void ReadExponent()
        {
            if (!TryTake('+')) TryTake('-');
            long exponent = 0;
            if (ReadDigits(ref exponent) == 0) throw Fault("cần chữ số ở phần mũ");
        }

        /// <summary>Steps over digits, appends them to <paramref name="value"/> and returns their number.</summary>
        int ReadDigits(ref long value)
        {
            var start = _index;
            // Overflow wraps without an exception. The wrapped value is not used, since ReadNumber
            // takes digits only up to 15 places.
            while (_index < _text.Length && char.IsAsciiDigit(_text[_index]))
                value = unchecked(value * 10 + (_text[_index++] - '0'));
            return _index - start;
        }

        /// <summary>
        /// Gives both ends of the problem: the fault carries the line where the text ended, and the
        /// message the line where the container was opened.
        /// </summary>
        readonly JsonException Unclosed(string container, int opened) =>
            Fault(string.Create(CultureInfo.InvariantCulture, $"hết file trong {container} mở từ dòng {opened}"));

        readonly JsonException Fault(string text) => new(text, _line);
    }

    /// <summary>Where a value goes: how deep, into which container and under which name.</summary>
    readonly record struct Place(int Depth, int Parent, int Name);
}
