using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;

namespace Zor.Shared;

/// <summary>One file of a manifest.</summary>
/// <param name="Hash">The SHA-256 of the file in hexadecimal.</param>
/// <param name="Url">The full address of the file, or empty when it lies beside the manifest.</param>
public sealed record ConfigManifestEntry(string Name, int Size, string Hash, string Url = "")
{
    /// <summary>Where to download the file from.</summary>
    public string ResolveUrl(string? baseUrl, string route = "config") =>
        Url.Length > 0 ? Url : $"{baseUrl?.TrimEnd('/')}/{route}/{Name}";

    public override string ToString() => Name;
}

/// <summary>
/// A set of files to download, each with size and hash, under a version. Configuration files and
/// asset packs are both listed this way.
/// </summary>
public sealed class ConfigManifest
{
    public const string FileName = "manifest.json";

    readonly Dictionary<string, ConfigManifestEntry> _byName = new(StringComparer.Ordinal);

    public ConfigManifest(string version, IReadOnlyList<ConfigManifestEntry>? entries)
    {
        Version = version;
        Entries = entries ?? [];
        foreach (var entry in Entries) _byName[entry.Name] = entry;
    }

    public string Version { get; }
    public IReadOnlyList<ConfigManifestEntry> Entries { get; }

    public bool TryGet(string? name, [NotNullWhen(true)] out ConfigManifestEntry? entry)
    {
        entry = null;
        return name is not null && _byName.TryGetValue(name, out entry);
    }

    public static ConfigManifest Parse(string json)
    {
        var root = ConfigReader.ParseObject(FileName, json);
        var version = new Row(FileName, root, "manifest", "manifest").Text("version");
        var entries = new List<ConfigManifestEntry>();
        var names = new HashSet<string>(StringComparer.Ordinal);
        foreach (var element in ConfigReader.RequireArray(FileName, root, "files").Items)
        {
            ConfigReader.RequireObjectElement(FileName, element, "files");
            var name = new Row(FileName, element, "files", "manifest").Text("name");
            var row = new Row(FileName, element, "files", name);
            if (!names.Add(name)) throw row.Fault($"file \"{name}\" khai hai lần");
            if (name.Contains("..") || name.AsSpan().ContainsAny("/\\:"))
                throw row.Fault($"tên file \"{name}\" không hợp lệ — chỉ được là tên trần, không có đường dẫn");
            if (name.Equals(FileName, StringComparison.OrdinalIgnoreCase)) throw row.Fault($"tên file \"{name}\" là của chính manifest");
            var url = element.Member("url")?.AsString ?? "";
            entries.Add(new(name, row.Int("size", 0, int.MaxValue), row.Text("hash"), url));
        }

        return new(version, entries);
    }

    /// <summary>The manifest as a document with one line a file.</summary>
    public string ToJson()
    {
        var text = new StringBuilder("{\n  \"version\": ");
        LocJson.Escape(Version, text);
        text.Append(",\n  \"files\": [\n");
        for (var i = 0; i < Entries.Count; i++)
        {
            var entry = Entries[i];
            text.Append("    { \"name\": ");
            LocJson.Escape(entry.Name, text);
            text.Append(CultureInfo.InvariantCulture, $", \"size\": {entry.Size}, \"hash\": ");
            LocJson.Escape(entry.Hash, text);
            if (entry.Url.Length > 0)
            {
                text.Append(", \"url\": ");
                LocJson.Escape(entry.Url, text);
            }

            text.Append(i < Entries.Count - 1 ? " },\n" : " }\n");
        }

        return text.Append("  ]\n}\n").ToString();
    }
}
