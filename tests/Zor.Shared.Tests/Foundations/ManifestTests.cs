/*
 * Checks the manifest of configuration files in both directions: ToJson must produce an exact
 * layout, Parse must read it back with equal entries, and a bad second entry must be refused with
 * its line.
 */
using Xunit;

namespace Zor.Shared.Tests;

public class ManifestTests
{
    [Fact]
    public void Manifest_keeps_its_layout()
    {
        // Quotes and backslashes are escaped, "Ô" is written as it is, and "url" appears only for
        // the entry that has one.
        var manifest = new ConfigManifest("7 \"b\"\\", [new("a b.json", 0, "ab"), new("Ô.json", 12, "CD", "https://x/y")]);
        var json = manifest.ToJson();
        Assert.Equal("""
            {
              "version": "7 \"b\"\\",
              "files": [
                { "name": "a b.json", "size": 0, "hash": "ab" },
                { "name": "Ô.json", "size": 12, "hash": "CD", "url": "https://x/y" }
              ]
            }

            """, json);
        var read = ConfigManifest.Parse(json);
        Assert.Equal((manifest.Version, 2), (read.Version, read.Entries.Count));
        Assert.Equal(manifest.Entries, read.Entries);
        // The slashes at the end of the base address are reduced to one; an entry with its own url
        // ignores base and folder.
        Assert.Equal(["http://h/assets/a b.json", "https://x/y"], read.Entries.Select(e => e.ResolveUrl("http://h//", "assets")));
    }

    /// <summary>
    /// The name is checked before the other fields, so "../b" needs no size or hash. The manifest's
    /// own name is refused in any case, and 2147483648 is one above the largest int.
    /// </summary>
    [Theory]
    [InlineData("""{ "name": "a", "size": 1, "hash": "h" }""", "file \"a\" khai hai lần")]
    [InlineData("""{ "name": "../b" }""", "tên file \"../b\" không hợp lệ — chỉ được là tên trần, không có đường dẫn")]
    [InlineData("""{ "name": "c:b" }""", "tên file \"c:b\" không hợp lệ — chỉ được là tên trần, không có đường dẫn")]
    [InlineData("""{ "name": "Manifest.json" }""", "tên file \"Manifest.json\" là của chính manifest")]
    [InlineData("""{ "name": "b", "size": 2147483648 }""", "\"size\" của \"b\" là 2147483648, ngoài khoảng cho phép 0..2147483647")]
    public void Broken_entry_is_refused(string entry, string message)
    {
        var json = "{\"version\":\"1\",\"files\":[{\"name\":\"a\",\"size\":0,\"hash\":\"h\"},\n" + entry + "]}";
        Assert.Equal("manifest.json dòng 2 — " + message, Assert.Throws<ConfigException>(() => ConfigManifest.Parse(json)).Message);
    }
}
