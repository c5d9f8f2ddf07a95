using System.Collections;
using System.Security.Cryptography;
using System.Text;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client;

/// <summary>Where configuration files may be read from.</summary>
public enum ConfigSource
{
    None = 0,
    Cache = 1,
}

/// <summary>
/// The downloaded configuration files, and how they are brought up to date: by the service's
/// manifest, only what differs, and nothing that does not match its hash.
/// </summary>
public static class ConfigCache
{
    public static string CacheDirectory => Path.Combine(App.DataFolder, "ZorConfig");
    public static string ManifestPath => Path.Combine(CacheDirectory, ConfigManifest.FileName);

    /// <summary>Grows with every file that was replaced.</summary>
    public static int Revision { get; private set; }

    /// <summary>The manifest of the last complete synchronisation, or null.</summary>
    public static ConfigManifest? CachedManifest => ReadManifest(ConfigManifest.FileName);

    /// <summary>A file that was there once is missing.</summary>
    public static bool HasGaps => CachedManifest is { } listed && !AllCachedFilesPresent(listed);

    public static string? CachedFilePath(string name)
    {
        var path = Path.Combine(CacheDirectory, name);
        return File.Exists(path) ? path : null;
    }

    public static bool AllCachedFilesPresent(ConfigManifest manifest) =>
        manifest.Entries.All(entry => CachedFilePath(entry.Name) is not null);

    public static bool IsUpToDate(ConfigManifestEntry entry)
    {
        try
        {
            return CachedFilePath(entry.Name) is { } path && Matches(entry, File.ReadAllText(path));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Throws a file away that is not what the service sent: it was damaged on this machine, and the next synchronisation fetches it.</summary>
    public static void DropIfDamaged(string name)
    {
        if (CachedManifest?.TryGet(name, out var entry) == true && !IsUpToDate(entry)) DeleteQuietly(Path.Combine(CacheDirectory, name));
    }

    /// <summary>The SHA-256 of a text, the same for both styles of line end.</summary>
    public static string HashOf(string text) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text.Replace("\r\n", "\n"))));

    /// <summary>
    /// Brings the cache up to date over as many frames as it takes, and reports at the end whether
    /// it may be used.
    /// </summary>
    public static IEnumerator Sync(
        string baseUrl, double timeoutSeconds, Action<ConfigSource> onDone, Action<string> onWarning)
    {
        var seconds = Math.Max(1, Math.Ceiling(timeoutSeconds));
        var cached = CachedManifest;
        var fallback = cached is null ? ConfigSource.None : ConfigSource.Cache;

        ConfigManifest? remote;
        using (var request = WebRequest.Get(baseUrl.TrimEnd('/') + "/config/manifest", seconds))
        {
            while (!request.Done) yield return null;
            remote = request.Ok ? ParseManifest(request.Text, Loc.T("Manifest từ server không đọc được: "), onWarning) : null;
            if (!request.Ok) onWarning(Loc.T("Không hỏi được manifest (") + request.Error + ")");
        }

        if (remote is null)
        {
            onDone(fallback);
            yield break;
        }

        if (cached?.Version == remote.Version && AllCachedFilesPresent(remote))
        {
            onDone(ConfigSource.Cache);
            yield break;
        }

        var downloaded = new List<string>();
        var complete = true;
        foreach (var entry in remote.Entries)
        {
            if (IsUpToDate(entry)) continue;
            using var request = WebRequest.Get(entry.ResolveUrl(baseUrl), seconds);
            while (!request.Done) yield return null;
            if (Store(entry, request, onWarning))
            {
                downloaded.Add(entry.Name);
                Revision++;
            }
            else complete = false;
            // The rest would keep the player waiting as long, each file again.
            if (request.WentSilent) break;
        }

        if (!complete)
        {
            onWarning(Loc.T("Đồng bộ dữ liệu chưa xong — dùng bản đang có."));
            onDone(fallback);
            yield break;
        }

        WriteAtomically(ConfigManifest.FileName, remote.ToJson(), onWarning);
        if (downloaded.Count > 0)
            Log.Info($"[Zor] Đã cập nhật {downloaded.Count} bảng dữ liệu: {string.Join(", ", downloaded)}");
        onDone(ConfigSource.Cache);
    }

    /// <summary>Replaces a cached file in one step, so that a crash leaves the old one or the new one.</summary>
    public static bool WriteAtomically(string name, string content, Action<string> onWarning)
    {
        var target = Path.Combine(CacheDirectory, name);
        // Another game with the same data folder may write the file at this moment.
        var temporary = $"{target}.{Environment.ProcessId}.tmp";
        try
        {
            Directory.CreateDirectory(CacheDirectory);
            using (var file = File.Create(temporary))
            {
                file.Write(Encoding.UTF8.GetBytes(content));
                file.Flush(flushToDisk: true);
            }

            AssetCache.Retry(() => File.Move(temporary, target, overwrite: true));
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
            onWarning(Loc.T("Không ghi được ") + name + Loc.T(" vào cache: ") + fault.Message);
            DeleteQuietly(temporary);
            return false;
        }
    }

    internal static ConfigManifest? ReadManifest(string name)
    {
        try
        {
            return CachedFilePath(name) is { } path ? ConfigManifest.Parse(File.ReadAllText(path)) : null;
        }
        catch (Exception)
        {
            // Whatever is wrong with it, the next synchronisation writes a new one.
            return null;
        }
    }

    /// <summary>The manifest, or null after a warning that begins with the complaint.</summary>
    internal static ConfigManifest? ParseManifest(string text, string complaint, Action<string> onWarning)
    {
        try
        {
            return ConfigManifest.Parse(text);
        }
        catch (Exception fault) when (fault is ConfigException or JsonException)
        {
            onWarning(complaint + fault.Message);
            return null;
        }
    }

    static bool Store(ConfigManifestEntry entry, WebRequest request, Action<string> onWarning)
    {
        if (!request.Ok)
        {
            onWarning(Loc.T("Không tải được ") + entry.Name + ": " + request.Error);
            return false;
        }

        var content = request.Text;
        if (Matches(entry, content)) return WriteAtomically(entry.Name, content, onWarning);
        onWarning(Loc.T("Băm của ") + entry.Name + Loc.T(" không khớp manifest — bỏ qua file này"));
        return false;
    }

    static bool Matches(ConfigManifestEntry entry, string content) =>
        HashOf(content).Equals(entry.Hash, StringComparison.OrdinalIgnoreCase);

    static void DeleteQuietly(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or ArgumentException or NotSupportedException)
        {
        }
    }
}
