using System.Security.Cryptography;
using System.Text;
using Zor.Shared;

namespace Zor.Realm;

/// <summary>
/// The files that clients download, with the manifests that describe them. Configuration files are served, and hashed, as
/// text with plain line feeds; packs byte for byte.
/// </summary>
sealed class ContentFiles
{
    /// <summary>What the client reads; the other configuration files stay with the realm.</summary>
    static readonly string[] ClientConfig =
    [
        "roles.json", "items.json", "sets.json", "weapons.json", "goods.json", "pets.json",
        "skills.json", "monster-skills.json", "effects.json", "scripture-skills.json", "scripture-effects.json",
        "scripture.json", "maps.json", "npcs.json", "quests.json", "questrewards.json", "glow.json",
        "worldmap.json", "dungeons.json",
    ];

    readonly Dictionary<string, byte[]> _config = new(StringComparer.Ordinal);
    readonly Dictionary<string, string> _packs = new(StringComparer.Ordinal);
    readonly List<ConfigManifestEntry> _configEntries = [];
    readonly List<ConfigManifestEntry> _packEntries = [];

    public ContentFiles(string contentFolder)
    {
        foreach (var name in ClientConfig)
        {
            var path = Path.Combine(contentFolder, "config", name);
            if (!File.Exists(path)) continue;
            var bytes = Encoding.UTF8.GetBytes(File.ReadAllText(path).ReplaceLineEndings("\n"));
            _config[name] = bytes;
            _configEntries.Add(new ConfigManifestEntry(name, bytes.Length, HashOf(bytes), ""));
        }

        var assets = Path.Combine(contentFolder, "assets");
        if (!Directory.Exists(assets)) return;
        foreach (var path in Directory.GetFiles(assets, "*.zip").Order(StringComparer.Ordinal))
        {
            using var file = File.OpenRead(path);
            var name = Path.GetFileName(path);
            _packs[name] = path;
            _packEntries.Add(new ConfigManifestEntry(
                name, (int)file.Length, Convert.ToHexStringLower(SHA256.HashData(file)), ""));
        }
    }

    public byte[]? Config(string name) => _config.GetValueOrDefault(name);

    public string? PackPath(string name) => _packs.GetValueOrDefault(name);

    /// <summary>Null while there is nothing to serve: a manifest may not be empty.</summary>
    public string? ConfigManifest(string? wrongHashOf) => Manifest(_configEntries, wrongHashOf);

    public string? PackManifest(string? wrongHashOf) => Manifest(_packEntries, wrongHashOf);

    static string? Manifest(List<ConfigManifestEntry> entries, string? wrongHashOf)
    {
        if (entries.Count == 0) return null;
        var listed = entries
            .Select(entry => entry.Name == wrongHashOf
                ? new ConfigManifestEntry(entry.Name, entry.Size, HashOf([]), entry.Url)
                : entry)
            .ToList();

        // A client with the same version asks for nothing more, so any change must change it.
        var version = HashOf(Encoding.UTF8.GetBytes(string.Join('\n', listed.Select(entry => entry.Name + entry.Hash))));
        return new ConfigManifest(version[..16], listed).ToJson();
    }

    static string HashOf(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));
}
