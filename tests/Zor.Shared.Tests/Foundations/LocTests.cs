/*
 * Tests translation with the Vietnamese text itself as the key: direct lookup, formatted texts,
 * server lines matched against patterns, table parsing and the display texts inside configuration
 * JSON. Loc keeps its table in static state, so tests install one through UseTable and Dispose
 * returns to plain Vietnamese.
 */
using System.Diagnostics;
using Xunit;

namespace Zor.Shared.Tests;

public sealed class LocTests : IDisposable
{
    public void Dispose() => Loc.Use("vi", null);

    static void UseTable(params (string Vi, string Zh)[] entries) =>
        Loc.Use("zh", entries.ToDictionary(entry => entry.Vi, entry => entry.Zh));

    [Fact]
    public void Text_is_its_own_key()
    {
        // "Mở" has an empty translation and the one for "Còn {0}" is a broken format; both fall
        // back to the Vietnamese text. Lookup respects case, so "đóng" stays as it is.
        UseTable(("Đóng", "关闭"), ("Mở", ""), ("Còn {0}", "剩 {0"));
        Assert.Equal(["关闭", "Mở", "đóng"], Loc.Array(["Đóng", "Mở", "đóng"]));
        Assert.Equal("Còn 3", Loc.F("Còn {0}", 3));
        Assert.Equal("Còn {1}", Loc.F("Còn {1}", 3));

        var revision = Loc.Revision;
        // Without a table the language becomes "vi" whatever was asked for, and the revision still
        // rises by one.
        Loc.Use("zh", null);
        Assert.Equal(("vi", false, "Đóng", revision + 1), (Loc.Language, Loc.Active, Loc.T("Đóng"), Loc.Revision));
    }

    /// <summary>
    /// {0} takes the shortest fit, so "x 12 y a y b" splits into "12" and "a y b". A captured text
    /// is translated in turn, as "An" is; an empty one doesn't match, and a repeated placeholder
    /// must capture the same text. The width in {0,3} adds no padding. A translation that asks for
    /// a missing {2} leaves the line alone.
    /// </summary>
    [Theory]
    [InlineData("x 12 y a y b", "a y b / 12")]
    [InlineData("x 12 y An", "安 / 12")]
    [InlineData("x  y b", "x  y b")]
    [InlineData("lạ\r\nAn\r", "lạ\r\n安")]
    [InlineData("lạ\r\nlạ\r", "lạ\r\nlạ\r")]
    [InlineData("mua 5 và 5", "买 5")]
    [InlineData("mua 5 và 6", "mua 5 và 6")]
    [InlineData("ab1", "ab1 ok")]
    [InlineData("a1", "a1")]
    [InlineData("thừa 1", "thừa 1")]
    [InlineData("{1}", "[1]")]
    public void Server_line_matches_patterns(string line, string expected)
    {
        UseTable(("x {0} y {1}", "{1} / {0:N0}"), ("An", "安"), ("mua {0} và {0}", "买 {0,3}"), ("ab{0}", "ab{0} ok"),
            ("a{0}", "never"), ("{0}", "never"), ("thừa {0}", "{2}"), ("{{{0}}}", "[{0}]"));
        Assert.Equal(expected, Loc.Server(line));
    }

    [Fact]
    public void Hostile_line_cannot_stall_the_game()
    {
        // Both patterns need a final "!" that the line lacks, so a matcher that backtracks would
        // try a vast number of ways to split 600 pieces before giving up.
        UseTable(("{0} {1} {2} {3} {0}!", "never"), ("{0} {1} {2} {3} {4}!", "never"));
        var line = string.Concat(Enumerable.Repeat("a ", 600));
        var watch = Stopwatch.StartNew();
        Assert.Equal(line, Loc.Server(line));
        Assert.True(watch.ElapsedMilliseconds < 500, $"{watch.ElapsedMilliseconds} ms");
    }

    /// <summary>
    /// Positions count from 0: in {"a" 1 the digit is character 5.
    /// </summary>
    [Theory]
    [InlineData("[]", "bảng dịch phải là một object JSON")]
    [InlineData("{\"a\" 1", "thiếu ':' trong bảng dịch ở ký tự 5")]
    [InlineData("{\"a\":\"b\"", "bảng dịch hỏng ở ký tự 8")]
    [InlineData("{\"a\":1}", "cần chuỗi JSON ở ký tự 5")]
    [InlineData("{\"a", "chuỗi JSON không đóng")]
    [InlineData("{\"\\u12", "\\u hỏng ở ký tự 3")]
    public void Broken_table_is_refused(string json, string message) =>
        Assert.Equal(message, Assert.Throws<FormatException>(() => Loc.ParseTable(json)).Message);

    [Fact]
    public void Tables_merge_and_skip_empty_entries()
    {
        // The comma after the last entry is tolerated, "b" is dropped because its text is empty,
        // and the second call writes into the given table, replacing "2" with "3".
        var table = Loc.ParseTable("""{ "a\n\u0041": "1", "b": "", "c": "2", }""");
        Loc.ParseTable("""{"c":"3"}""", table);
        Assert.Equal(new() { ["a\nA"] = "1", ["c"] = "3" }, table);
    }

    [Fact]
    public void Config_json_changes_only_in_display_texts()
    {
        UseTable(("Kiếm", "剑\"\\\n"), ("123", "never"));
        // Strings under "name", "done", "offer" and "text" are translated, through nested arrays
        // too. An object inside "offer" starts afresh, so its "x" stays, while everything below
        // "text" counts. Member names never change.
        const string Json = """
            { "Kiếm": 1, "key": "Kiếm", "name": "Kiếm", "names": ["Kiếm"], "offer": ["Kiếm", ["Kiếm"], {"x": "Kiếm"}],
              "items": [ { "done": "Kiếm", "name": 5, "hello": "123" } ], "text": { "Kiếm": ["Kiếm", { "x": "Kiếm" }] } }
            """;
        // The translation holds a quote, a backslash and a line break, which must be escaped again
        // or the result would no longer parse.
        const string T = "\"剑\\\"\\\\\\n\"";
        var expected = $$"""
            { "Kiếm": 1, "key": "Kiếm", "name": {{T}}, "names": ["Kiếm"], "offer": [{{T}}, [{{T}}], {"x": "Kiếm"}],
              "items": [ { "done": {{T}}, "name": 5, "hello": "123" } ], "text": { "Kiếm": [{{T}}, { "x": {{T}} }] } }
            """;
        Assert.Equal(expected, Loc.Json(Json));
        Assert.Equal("剑\"\\\n", JsonReader.Parse(expected).Required("name").AsString);

        const string Untouched = """{ "name": "Đao" }""";
        // With nothing to translate, the very same string instance comes back.
        Assert.Same(Untouched, Loc.Json(Untouched));
    }
}
