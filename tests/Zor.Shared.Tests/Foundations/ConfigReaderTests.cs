/*
 * Holds the configuration reader to its exact error texts, which name the file, the line and the
 * field at fault. Read plays the part of a small catalog loader: it parses the text, walks "rows"
 * and reads each field in a fixed order, and Check compares the message of the first fault. A last
 * test covers CatalogSlot before anything is loaded into it.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class ConfigReaderTests
{
    const string File = "config/x.json";

    /// <summary>
    /// A syntax fault is wrapped in a ConfigException, so its line stands in the message twice. A
    /// wrong value is reported at its own line, a missing field at the line of the object that
    /// lacks it.
    /// </summary>
    [Theory]
    [InlineData("[]", "dòng 1 — gốc của file phải là một object")]
    [InlineData("{\n\n1", "dòng 3 — JSON hỏng: dòng 3 — khoá của object phải nằm trong nháy kép")]
    [InlineData("{}", "dòng 1 — thiếu bảng \"rows\"")]
    [InlineData("{\n\"rows\":{}}", "dòng 2 — \"rows\" phải là một mảng")]
    [InlineData("{\n\"rows\":[]}", "dòng 2 — bảng \"rows\" rỗng")]
    [InlineData("{\"rows\":[\n1]}", "dòng 2 — mỗi mục của \"rows\" phải là object")]
    [InlineData("{\"rows\":[\n{}]}", "dòng 2 — thiếu trường bắt buộc \"key\"")]
    public void Broken_file_names_its_place(string json, string message) => Check(File + " " + message, json);

    /// <summary>
    /// Fields are read in order and the first fault ends the reading, so each case keeps the
    /// earlier fields valid. The row before it takes key "ab" and id 1 for the duplicate cases, and
    /// its level 1000 and rate 0.1 show that the limits themselves are allowed. The last case gets
    /// past level with 2.0, which counts as a whole number.
    /// </summary>
    [Theory]
    [InlineData("'key':1", "\"key\" trong bảng \"rows\" phải là chuỗi")]
    [InlineData("'key':''", "\"key\" trong bảng \"rows\" không được rỗng")]
    [InlineData("'key':'abc-1'", "key \"abc-1\" trong bảng \"rows\" chứa ký tự '-'; chỉ cho phép ASCII [A-Za-z0-9_]")]
    [InlineData("'key':'ab'", "key \"ab\" bị trùng trong bảng \"rows\"")]
    [InlineData("'key':'k','id':'1'", "\"id\" của \"k\" trong bảng \"rows\" phải là số")]
    [InlineData("'key':'k','id':2.5", "\"id\" của \"k\" trong bảng \"rows\" phải là số nguyên")]
    [InlineData("'key':'k','id':0", "\"k\" trong bảng \"rows\" dùng id 0; 0 dành riêng cho None")]
    [InlineData("'key':'k','id':256", "id 256 của \"k\" trong bảng \"rows\" nằm ngoài khoảng cho phép 1..255")]
    [InlineData("'key':'k','id':1", "id 1 bị trùng trong bảng \"rows\"")]
    [InlineData("'key':'k','id':2,'name':''", "\"name\" của \"k\" trong bảng \"rows\" không được rỗng")]
    [InlineData("'key':'k','id':2,'name':'n','level':true", "\"level\" của \"k\" trong bảng \"rows\" phải là số")]
    [InlineData("'key':'k','id':2,'name':'n','level':1001", "\"level\" của \"k\" là 1001, ngoài khoảng cho phép 2..1000")]
    [InlineData("'key':'k','id':2,'name':'n','level':2.0,'rate':0.05", "\"rate\" của \"k\" là 0.05, ngoài khoảng cho phép 0.1..1000")]
    public void Broken_record_names_field_and_line(string record, string message) => Check($"{File} dòng 2 — {message}",
        "{\"rows\":[{\"key\":\"ab\",\"id\":1,\"name\":\"n\",\"level\":1000,\"rate\":0.1},\n{"
        + record.Replace('\'', '"') + "}]}");

    [Fact]
    public void Slot_keeps_the_current_catalog()
    {
        var slot = new CatalogSlot<IdCatalog>(File);
        Assert.False(slot.IsLoaded);
        Assert.Equal(File + " — IdCatalog chưa được nạp. Gọi IdCatalog.Load/LoadFromFile lúc khởi động.",
            Assert.Throws<ConfigException>(() => slot.Current).Message);
        Assert.Equal(File + " — không tìm thấy file: none.json",
            Assert.Throws<ConfigException>(() => slot.ReadFile("none.json")).Message);
    }

    /// <summary>
    /// Assert.Throws wants exactly ConfigException, so a JsonException that slips through unwrapped
    /// fails the test.
    /// </summary>
    static void Check(string message, string json) =>
        Assert.Equal(message, Assert.Throws<ConfigException>(() => Read(json)).Message);

    static void Read(string json)
    {
        // Both sets live across all rows, because a duplicate can only be seen against the rows
        // read before.
        var keys = new HashSet<string>();
        var ids = new HashSet<long>();
        var root = ConfigReader.ParseObject(File, json);
        foreach (var row in ConfigReader.RequireArray(File, root, "rows").Items)
        {
            ConfigReader.RequireObjectElement(File, row, "rows");
            // The key comes first because the later reads use it to name the record in their
            // messages.
            var key = ConfigReader.ReadKey(File, row, "rows", keys);
            ConfigReader.ReadId(File, row, "rows", key, 255, ids);
            ConfigReader.ReadString(File, row, "name", "rows", key);
            ConfigReader.ReadInt(File, row, "level", "rows", key, 2, 1000);
            ConfigReader.ReadNumber(File, row, "rate", "rows", key, 0.1, 1000);
        }
    }
}
