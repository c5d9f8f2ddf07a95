using System.Buffers;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;

namespace Zor.Shared;

/// <summary>
/// The strict JSON parser behind every configuration file: standard JSON only, no comments, no
/// trailing commas, no member named twice. Every fault names its line.
/// </summary>
public static class JsonReader
{
    const int MaxDepth = 64;

    static readonly SearchValues<char> StringStops = SearchValues.Create(
        "\"\\" + string.Concat(Enumerable.Range(0, 0x20).Select(c => (char)c)));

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
        readonly ReadOnlySpan<char> _text = text;
        int _index;
        int _line = 1;

        // Children wait here until their container closes and its size is known.
        readonly List<JsonValue> _elements = [];
        readonly List<KeyValuePair<string, JsonValue>> _members = [];

        // Tables repeat the same few member names thousands of times.
        readonly string?[] _names = new string?[256];

        internal JsonValue ReadDocument()
        {
            if (_text is ['\uFEFF', ..])
                _index = 1;
            SkipSpace();
            var root = ReadValue(0);
            SkipSpace();
            return _index < _text.Length ? throw Fault("còn dữ liệu thừa sau giá trị JSON gốc") : root;
        }

        void SkipSpace()
        {
            while (_index < _text.Length)
            {
                char c = _text[_index];
                if (c == '\n')
                    _line++;
                else if (c is not (' ' or '\t' or '\r'))
                    return;
                _index++;
            }
        }

        JsonValue ReadValue(int depth)
        {
            if (depth > MaxDepth)
                throw Fault($"JSON lồng quá sâu (>{MaxDepth} cấp)");
            if (_index >= _text.Length)
                throw Fault("hết file khi đang chờ một giá trị");
            char c = _text[_index];
            switch (c)
            {
                case '"':
                    return JsonValue.Str(ReadString(isName: false), _line);
                case '-' or (>= '0' and <= '9'):
                    return JsonValue.Number(ReadNumber(), _line);
                case '[':
                    return ReadArray(depth);
                case '{':
                    return ReadObject(depth);
                case 't':
                    ReadLiteral("true");
                    return JsonValue.Bool(true, _line);
                case 'f':
                    ReadLiteral("false");
                    return JsonValue.Bool(false, _line);
                case 'n':
                    ReadLiteral("null");
                    return JsonValue.Null(_line);
                default:
                    throw Fault($"ký tự không hợp lệ '{c}' khi đang chờ một giá trị");
            }
        }

        void ReadLiteral(string literal)
        {
            if (!_text[_index..].StartsWith(literal))
                throw Fault($"cần '{literal}'");
            _index += literal.Length;
        }

        JsonValue ReadObject(int depth)
        {
            int opened = _line;
            int first = _members.Count;
            Dictionary<string, JsonValue>? index = null;
            _index++;
            SkipSpace();
            if (!TryTake('}'))
            {
                do
                {
                    SkipSpace();
                    ReadMember(depth, opened, first, ref index);
                    SkipSpace();
                    if (_index >= _text.Length)
                        throw Unclosed("object", opened);
                }
                while (TakeSeparator('}', "object"));
            }
            var pairs = CollectionsMarshal.AsSpan(_members)[first..].ToArray();
            _members.RemoveRange(first, pairs.Length);
            return JsonValue.Object(new JsonMembers(pairs, index), opened);
        }

        void ReadMember(int depth, int opened, int first, ref Dictionary<string, JsonValue>? index)
        {
            if (_index >= _text.Length)
                throw Unclosed("object", opened);
            if (_text[_index] != '"')
                throw Fault("khoá của object phải nằm trong nháy kép");
            string name = ReadString(isName: true);
            if (IsTaken(name, first, index))
                throw Fault($"khoá \"{name}\" xuất hiện hai lần trong cùng object");
            SkipSpace();
            if (!TryTake(':'))
                throw Fault($"cần ':' sau khoá \"{name}\"");
            SkipSpace();
            var value = ReadValue(depth + 1);
            _members.Add(new(name, value));
            if (index is not null)
                index.Add(name, value);
            else if (_members.Count - first == JsonMembers.IndexFrom)
                index = new(CollectionsMarshal.AsSpan(_members)[first..].ToArray(), StringComparer.Ordinal);
        }

        readonly bool IsTaken(string name, int first, Dictionary<string, JsonValue>? index)
        {
            if (index is not null)
                return index.ContainsKey(name);
            foreach (var (key, _) in CollectionsMarshal.AsSpan(_members)[first..])
                if (key == name)
                    return true;
            return false;
        }

        JsonValue ReadArray(int depth)
        {
            int opened = _line;
            int first = _elements.Count;
            _index++;
            SkipSpace();
            if (!TryTake(']'))
            {
                do
                {
                    SkipSpace();
                    if (_index >= _text.Length)
                        throw Unclosed("mảng", opened);
                    _elements.Add(ReadValue(depth + 1));
                    SkipSpace();
                    if (_index >= _text.Length)
                        throw Unclosed("mảng", opened);
                }
                while (TakeSeparator(']', "mảng"));
            }
            var elements = CollectionsMarshal.AsSpan(_elements)[first..].ToArray();
            _elements.RemoveRange(first, elements.Length);
            return JsonValue.Array(elements, opened);
        }

        /// <summary>Steps over a comma (true) or the closing mark (false).</summary>
        bool TakeSeparator(char close, string container)
        {
            char c = _text[_index];
            if (c != ',' && c != close)
                throw Fault($"cần ',' hoặc '{close}' trong {container}, nhận '{c}'");
            _index++;
            return c == ',';
        }

        bool TryTake(char c)
        {
            if (_index >= _text.Length || _text[_index] != c)
                return false;
            _index++;
            return true;
        }

        string ReadString(bool isName)
        {
            _index++;
            var rest = _text[_index..];
            int length = rest.IndexOfAny(StringStops);
            if (length < 0)
                throw Fault("hết file trong chuỗi chưa đóng nháy");
            if (rest[length] != '"')
                return ReadEscapedString();
            _index += length + 1;
            return isName ? Share(rest[..length]) : rest[..length].ToString();
        }

        readonly string Share(ReadOnlySpan<char> name)
        {
            if (name.IsEmpty)
                return "";
            int hash = (name[0] * 31 + name[^1]) * 31 + name[name.Length / 2] + name.Length;
            ref string? shared = ref _names[hash & 255];
            if (shared is null || !name.SequenceEqual(shared))
                shared = name.ToString();
            return shared;
        }

        string ReadEscapedString()
        {
            var builder = new StringBuilder();
            while (true)
            {
                var rest = _text[_index..];
                int length = rest.IndexOfAny(StringStops);
                if (length < 0)
                    throw Fault("hết file trong chuỗi chưa đóng nháy");
                builder.Append(rest[..length]);
                _index += length + 1;
                char c = rest[length];
                if (c == '"')
                    return builder.ToString();
                if (c != '\\')
                    throw Fault($"ký tự điều khiển U+{(int)c:X4} phải được escape trong chuỗi");
                builder.Append(ReadEscape());
            }
        }

        char ReadEscape()
        {
            if (_index >= _text.Length)
                throw Fault("hết file ngay sau dấu '\\'");
            char c = _text[_index++];
            return c switch
            {
                '"' or '/' or '\\' => c,
                'b' => '\b',
                'f' => '\f',
                'n' => '\n',
                'r' => '\r',
                't' => '\t',
                'u' => ReadCodeUnit(),
                _ => throw Fault($"escape không hợp lệ '\\{c}'"),
            };
        }

        char ReadCodeUnit()
        {
            if (_text.Length - _index < 4)
                throw Fault("escape \\u cần đúng 4 chữ số hex");
            int value = 0;
            foreach (char c in _text.Slice(_index, 4))
            {
                if (!char.IsAsciiHexDigit(c))
                    throw Fault($"'{c}' không phải chữ số hex trong escape \\u");
                value = value * 16 + Convert.ToInt32(char.IsAsciiDigit(c) ? c - '0' : (c | 0x20) - 'a' + 10);
            }
            _index += 4;
            return (char)value;
        }

        double ReadNumber()
        {
            int start = _index;
            bool negative = TryTake('-');
            if (_index >= _text.Length)
                throw Fault("hết file giữa một số");
            int digitsFrom = _index;
            long digits = 0;
            if (!TryTake('0') && ReadDigits(ref digits) == 0)
                throw Fault("số không hợp lệ");
            int wholeLength = _index - digitsFrom;
            int fraction = 0;
            if (TryTake('.') && (fraction = ReadDigits(ref digits)) == 0)
                throw Fault("cần chữ số sau dấu chấm thập phân");
            bool hasExponent = TryTake('e') || TryTake('E');
            if (hasExponent)
                ReadExponent();

            // Up to 15 digits both the digits and the power of ten are exact, so one division
            // gives the nearest value.
            if (!hasExponent && wholeLength + fraction <= 15)
            {
                double value = digits / PowersOfTen[fraction];
                return negative ? -value : value;
            }
            var text = _text[start.._index];
            if (!double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number)
                || double.IsInfinity(number))
                throw Fault($"không đọc được số '{text}'");
            return number;
        }

        void ReadExponent()
        {
            if (!TryTake('+'))
                TryTake('-');
            long exponent = 0;
            if (ReadDigits(ref exponent) == 0)
                throw Fault("cần chữ số ở phần mũ");
        }

        /// <summary>Steps over digits, appends them to <paramref name="value"/> and returns their number.</summary>
        int ReadDigits(ref long value)
        {
            int start = _index;
            while (_index < _text.Length && char.IsAsciiDigit(_text[_index]))
                value = unchecked(value * 10 + (_text[_index++] - '0'));
            return _index - start;
        }

        readonly JsonException Unclosed(string container, int opened) =>
            Fault(string.Create(CultureInfo.InvariantCulture, $"hết file trong {container} mở từ dòng {opened}"));

        readonly JsonException Fault(string text) => new(text, _line);
    }
}
