/*
 * Covers the project's own JSON parser and the tree it returns. Broken texts must give the exact
 * message and line, and nesting has a limit. Valid texts are read back through Required, Item and
 * the typed accessors, which know their path in the document and name it when the access doesn't
 * fit. Numbers and large objects have tests of their own.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class JsonReaderTests
{
    [Theory]
    [InlineData("", 1, "hết file khi đang chờ một giá trị")]
    [InlineData("\uFEFF\n ", 2, "hết file khi đang chờ một giá trị")]
    [InlineData("01", 1, "còn dữ liệu thừa sau giá trị JSON gốc")]
    [InlineData("trueX", 1, "còn dữ liệu thừa sau giá trị JSON gốc")]
    [InlineData("nul", 1, "cần 'null'")]
    [InlineData("[1,\n2,]", 2, "ký tự không hợp lệ ']' khi đang chờ một giá trị")]
    [InlineData("[1 2]", 1, "cần ',' hoặc ']' trong mảng, nhận '2'")]
    [InlineData("[\n1", 2, "hết file trong mảng mở từ dòng 1")]
    [InlineData("{\"a\":1,}", 1, "khoá của object phải nằm trong nháy kép")]
    [InlineData("{\"a\":1,\n\"b\":2,\n\"a\":3}", 3, "khoá \"a\" xuất hiện hai lần trong cùng object")]
    [InlineData("{\"a\"", 1, "cần ':' sau khoá \"a\"")]
    [InlineData("{\"a\":1;}", 1, "cần ',' hoặc '}' trong object, nhận ';'")]
    [InlineData("\n{\n\"a\":1,", 3, "hết file trong object mở từ dòng 2")]
    [InlineData("\"ab", 1, "hết file trong chuỗi chưa đóng nháy")]
    [InlineData("[\"a\nb\"]", 1, "ký tự điều khiển U+000A phải được escape trong chuỗi")]
    [InlineData("\"a\tb\"", 1, "ký tự điều khiển U+0009 phải được escape trong chuỗi")]
    [InlineData("\"a\\", 1, "hết file ngay sau dấu '\\'")]
    [InlineData("\"\\x\"", 1, "escape không hợp lệ '\\x'")]
    [InlineData("\"\\u12", 1, "escape \\u cần đúng 4 chữ số hex")]
    [InlineData("\"\\u12g4\"", 1, "'g' không phải chữ số hex trong escape \\u")]
    [InlineData("-", 1, "hết file giữa một số")]
    [InlineData("-a", 1, "số không hợp lệ")]
    [InlineData("1.", 1, "cần chữ số sau dấu chấm thập phân")]
    [InlineData("1e+", 1, "cần chữ số ở phần mũ")]
    public void Fault_names_line_and_cause(string text, int line, string message)
    {
        var fault = Assert.Throws<JsonException>(() => JsonReader.Parse(text));
        // The line is checked twice, as a property and as the prefix of the message.
        Assert.Equal((line, $"dòng {line} — {message}"), (fault.Line, fault.Message));
    }

    [Fact]
    public void Nesting_ends_at_its_limit()
    {
        static string Nest(int depth, string inner) => new string('[', depth) + inner + new string(']', depth);

        // The root is level 0, so the 65th array is level 64 and still allowed. A value inside it,
        // or a 66th array, would be level 65 and is refused.
        Assert.Equal(1, JsonReader.Parse(Nest(65, "")).Count);
        // The million open brackets must stop at the limit too; recursion that deep would overflow
        // the stack and end the process, which no assertion can catch.
        foreach (var text in new[] { Nest(65, "1"), Nest(66, ""), new string('[', 1_000_000) })
            Assert.Contains("JSON lồng quá sâu (>64 cấp)", Assert.Throws<JsonException>(() => JsonReader.Parse(text)).Message);
    }

    /// <summary>
    /// The bits are compared because -0 and 0 are equal as doubles. 9007199254740993 is 2^53 + 1,
    /// which no double can hold, so it must round just as double.Parse does.
    /// </summary>
    [Theory]
    [InlineData("0.1")]
    [InlineData("-0")]
    [InlineData("123456789012345")]
    [InlineData("1234567890.12345678")]
    [InlineData("0.000001")]
    [InlineData("2.2250738585072014e-308")]
    [InlineData("9007199254740993")]
    public void Number_is_the_nearest_value(string text) =>
        Assert.Equal(BitConverter.DoubleToInt64Bits(double.Parse(text, System.Globalization.CultureInfo.InvariantCulture)),
            BitConverter.DoubleToInt64Bits(JsonReader.Parse(text).AsNumber));

    [Fact]
    public void Tree_knows_kinds_lines_and_paths()
    {
        // Backslashes stay as they are in a raw string, so it is the parser that decodes the
        // escapes.
        var root = JsonReader.Parse("""
            {
              "roles": [ { "weapons": ["\u00e9\t\"\/"], "Key": true, "key": null } ],
              "formula": { "base": 1e3 }
            }
            """);
        var weapon = root.Required("roles").Item(0).Required("weapons").Item(0);
        Assert.Equal(("roles[0].weapons[0]", 2, "é\t\"/"), (weapon.Path, weapon.Line, weapon.AsString));
        // 1e3 is written with an exponent but has a whole value, so AsInteger accepts it.
        Assert.Equal(("formula.base", 1000L), (root.Required("formula").Required("base").Path,
            root.Required("formula").Required("base").AsInteger));
        // Names differing only in case are separate members, kept in the order of the text.
        Assert.Equal(["weapons", "Key", "key"], root.Required("roles").Item(0).Members.Select(member => member.Key));
        // "$" stands for the root, and is dropped from the path when the first step is a member
        // name, as in "roles[0]" above.
        Assert.Equal("$[0].x", JsonReader.Parse("""[{"x":1}]""").Item(0).Required("x").Path);
        // A string has no children, so Count answers 0 instead of throwing.
        Assert.Equal(0, weapon.Count);
    }

    [Fact]
    public void Wrong_access_names_the_path()
    {
        var root = JsonReader.Parse("""{"list":[1.5, 1e300]}""");
        var list = root.Required("list");
        Check("dòng 1 — list: cần Object, nhận Array", () => list.Members);
        Check("dòng 1 — list[0]: cần String, nhận Number", () => list.Item(0).AsString);
        Check("dòng 1 — list[0]: cần số nguyên, nhận 1.5", () => list.Item(0).AsInteger);
        Check("dòng 1 — list: chỉ số 2 nằm ngoài mảng 2 phần tử", () => list.Item(2));
        Check("dòng 1 — $: thiếu trường bắt buộc \"x\"", () => root.Required("x"));
        // 1e300 is whole but far beyond long, so it ends at long.MaxValue, whereas 1.5 is refused.
        Assert.Equal(long.MaxValue, list.Item(1).AsInteger);

        static void Check(string message, Func<object> access) =>
            Assert.Equal(message, Assert.Throws<JsonException>(access).Message);
    }

    [Fact]
    public void Large_object_finds_its_members_and_duplicates()
    {
        // The text runs from "m0":0 to "m99":99, so each value equals its number and a mixed-up
        // lookup shows at once.
        var members = string.Join(',', Enumerable.Range(0, 100).Select(i => $"\"m{i}\":{i}"));
        var root = JsonReader.Parse("{" + members + "}");
        Assert.All(Enumerable.Range(0, 100), i => Assert.Equal(i, root.Required($"m{i}").AsInteger));
        // One name from near the start and the very last one are repeated. The }} in the
        // interpolated string is a single closing brace.
        foreach (var again in new[] { "m3", "m99" })
            Assert.Throws<JsonException>(() => JsonReader.Parse("{" + members + $",\"{again}\":0}}"));
    }
}
