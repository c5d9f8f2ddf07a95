using System.Collections;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client;

/// <summary>
/// The downloaded art: one folder a pack, with a stamp that tells which version it holds. Packs
/// are unpacked beside the old folder, which stays until the new one is whole.
/// </summary>
public static class AssetCache
{
    public const string StampFile = ".pack";

    const string Unfinished = ".tmp";

    /// <summary>The packs that belong here, by the service's last list, among the other files of the game.</summary>
    const string ManifestFile = "assets.json";

    /// <summary>
    /// How long a pack may keep silent that didn't come the last time, and each further one once one was lost that way: somebody waits,
    /// and the line is most likely down.
    /// </summary>
    const double SecondsAfterSilence = 3;

    /// <summary>By their hashes, the packs that the service lists and didn't give when it was last asked.</summary>
    static readonly HashSet<string> Refused = [];

    /// <summary>There is no art here, and the service hasn't said which packs it has.</summary>
    static bool _isUnknown;

    public static string CacheDirectory => Path.Combine(App.DataFolder, "ZorAssets");
    public static string Platform => App.IsMobile ? AssetPlatform.Mobile : AssetPlatform.Pc;

    /// <summary>
    /// Nobody enters a world without art, nor while some can still be had. Who has other art doesn't wait for what the service lacks,
    /// and an old pack serves until the new one arrives.
    /// </summary>
    public static bool KeepsOut => Missing?.Any(entry => !HasArt || !Refused.Contains(entry.Hash)) ?? _isUnknown;

    static IEnumerable<ConfigManifestEntry>? Missing =>
        ConfigCache.ReadManifest(ManifestFile)?.Entries.Where(entry => !File.Exists(StampOf(entry)));

    /// <summary>Why a pack could not be had though the service has answered, for the player; null when all went well or the line failed.</summary>
    public static string? Problem { get; private set; }

    /// <summary>Changes with every pack that a game puts into the folder or throws out of it.</summary>
    public static DateTime ChangedAt => Directory.GetLastWriteTimeUtc(CacheDirectory);

    static bool HasArt => Installed().Any(pack => File.Exists(Path.Combine(pack, StampFile)));

    /// <summary>A pack takes over the folder that has its name in any letter case: beside its own, the older art would still be found.</summary>
    public static string PackDirectory(ConfigManifestEntry entry)
    {
        var name = Path.GetFileNameWithoutExtension(entry.Name);
        // Where an earlier version has left two, art is found under the capitals first.
        return Installed().Where(pack => name.Equals(Path.GetFileName(pack), StringComparison.OrdinalIgnoreCase)).Min(StringComparer.Ordinal)
            ?? Path.Combine(CacheDirectory, name);
    }

    public static bool IsUpToDate(ConfigManifestEntry entry)
    {
        try
        {
            var stamp = StampOf(entry);
            return File.Exists(stamp) && File.ReadAllText(stamp).Trim().Equals(entry.Hash, StringComparison.OrdinalIgnoreCase);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>Downloads and installs every pack that differs from the service's manifest.</summary>
    /// <param name="onProgress">Told the pack's name, its number from 1 and how many there are.</param>
    public static IEnumerator Sync(
        string baseUrl, double timeoutSeconds, Action<string, int, int> onProgress, Action<string> onWarning)
    {
        var seconds = Math.Max(1, Math.Ceiling(timeoutSeconds));
        var query = AssetPlatform.Query(Platform);
        ConfigManifest? manifest;
        using (var request = WebRequest.Get(baseUrl.TrimEnd('/') + "/assets/manifest" + query, seconds))
        {
            while (!request.Done) yield return null;
            manifest = request.Ok
                ? ConfigCache.ParseManifest(request.Text, Loc.T("Danh sách ảnh từ server không đọc được: "), onWarning)
                : null;
            if (!request.Ok)
                onWarning(Loc.T("Không hỏi được danh sách ảnh (") + request.Error + Loc.T(") — dùng bản đang có."));
            // A service without art has no list of it.
            (_isUnknown, Problem) = (manifest is null && request.Status != 404 && !HasArt, null);
        }

        if (manifest is null)
            yield break;

        var packs = manifest.Entries.Where(entry => HasFolderName(entry, onWarning)).ToList();
        var noted = new ConfigManifest(manifest.Version, packs).ToJson();
        // An empty list reads as none.
        if (ConfigCache.ReadManifest(ManifestFile)?.ToJson() != noted) _isUnknown = !ConfigCache.WriteAtomically(ManifestFile, noted, onWarning);
        var refused = Refused.ToHashSet();
        Refused.Clear();

        var stale = packs.Where(entry => !IsUpToDate(entry)).ToList();
        for (var i = 0; i < stale.Count; i++)
        {
            var entry = stale[i];
            onProgress(entry.Name, i + 1, stale.Count);
            var url = entry.ResolveUrl(baseUrl, AssetPack.Route) + (entry.Url.Length > 0 ? "" : query);
            if (refused.Contains(entry.Hash)) seconds = Math.Min(seconds, SecondsAfterSilence);
            using var request = WebRequest.GetPack(url, seconds, entry.Size);
            while (!request.Done) yield return null;
            if (!request.Ok)
            {
                var refusal = Loc.T("Không tải được ") + entry.Name + ": " + request.Error;
                onWarning(refusal);
                // The service itself has just answered: what another host doesn't give can't be had.
                if (request.Status != 0 || !IsOnHostOf(baseUrl, url))
                {
                    Problem = refusal;
                    Refused.Add(entry.Hash);
                }

                if (request.WentSilent) seconds = Math.Min(seconds, SecondsAfterSilence);
                continue;
            }

            string? warning = null;
            var bytes = request.Bytes;
            var folder = PackDirectory(entry);
            var install = Task.Run(() => VerifyAndInstall(folder, entry, bytes, text => warning = text));
            while (!install.IsCompleted) yield return null;
            if (install.Exception is { } fault) warning = Failed(entry, fault.GetBaseException());
            else if (!install.Result) Refused.Add(entry.Hash);
            if (warning is null) continue;
            Problem = warning;
            onWarning(warning);
        }
    }

    /// <returns>False when the service has sent something else than the pack that it lists.</returns>
    static bool VerifyAndInstall(string folder, ConfigManifestEntry entry, byte[] bytes, Action<string> onWarning)
    {
        if (AssetPack.Hash(bytes).Equals(entry.Hash, StringComparison.OrdinalIgnoreCase)) return Install(folder, entry, bytes, onWarning);
        onWarning(Loc.T("Băm của ") + entry.Name + Loc.T(" không khớp — bỏ qua gói này"));
        return false;
    }

    /// <summary>Unpacks a pack and puts it in the place of the installed one. Slow: meant for a worker.</summary>
    /// <returns>False when the pack is none, so that no other try would help; a full disk may have room later.</returns>
    public static bool Install(string folder, ConfigManifestEntry entry, byte[] bytes, Action<string> onWarning)
    {
        // Another game with the same data folder may install the pack at this moment.
        var temporary = $"{folder}.{Environment.ProcessId}{Unfinished}";
        try
        {
            DeleteLeftovers(folder);
            Retry(() => DeleteFolder(temporary));
            AssetPack.ExtractTo(bytes, temporary);
            File.WriteAllText(Path.Combine(temporary, StampFile), entry.Hash);

            // Without its stamp a folder that is only half replaced counts as stale.
            var stamp = Path.Combine(folder, StampFile);
            if (File.Exists(stamp)) Retry(() => File.Delete(stamp));
            try
            {
                Retry(() => DeleteFolder(folder));
                Retry(() => Directory.Move(temporary, folder));
            }
            catch (Exception fault) when (IsFileFault(fault))
            {
                CopyOver(temporary, folder);
            }

            return true;
        }
        catch (Exception fault)
        {
            onWarning(Failed(entry, fault));
            DeleteQuietly(temporary);
            return fault is not InvalidDataException;
        }
    }

    /// <summary>Copies a pack over a folder that something holds open; the stamp comes last.</summary>
    static void CopyOver(string from, string to)
    {
        Directory.CreateDirectory(to);
        var stamp = Path.Combine(from, StampFile);
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
            if (file != stamp) Copy(file);
        Copy(stamp);
        DeleteQuietly(from);

        void Copy(string file)
        {
            var target = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            Retry(() => File.Copy(file, target, overwrite: true));
        }
    }

    /// <summary>Runs a file action again while a scanner or viewer holds the file.</summary>
    public static void Retry(Action action) => BusyFile.Retry(action);

    static bool IsFileFault(Exception fault) => fault is IOException or UnauthorizedAccessException;

    /// <summary>
    /// A pack called ".zip" would live in the cache folder itself, and installing it would wipe all others.
    /// </summary>
    static bool HasFolderName(ConfigManifestEntry entry, Action<string> onWarning)
    {
        if (Path.GetFileNameWithoutExtension(entry.Name).AsSpan().Trim(". ").Length > 0) return true;
        onWarning(Loc.T("Không cài được ") + entry.Name + ": " + Loc.T("tên gói không hợp lệ"));
        return false;
    }

    static string[] Installed()
    {
        try
        {
            return Array.FindAll(Directory.GetDirectories(CacheDirectory), pack => !pack.EndsWith(Unfinished, StringComparison.Ordinal));
        }
        catch (Exception fault) when (IsFileFault(fault))
        {
            return [];
        }
    }

    static bool IsOnHostOf(string baseUrl, string url) =>
        Uri.TryCreate(baseUrl, UriKind.Absolute, out var service) && Uri.TryCreate(url, UriKind.Absolute, out var pack) && pack.Authority == service.Authority;

    static string StampOf(ConfigManifestEntry entry) => Path.Combine(PackDirectory(entry), StampFile);

    static string Failed(ConfigManifestEntry entry, Exception fault) =>
        Loc.T("Không cài được ") + entry.Name + ": " + fault.Message;

    static void DeleteFolder(string path)
    {
        if (Directory.Exists(path)) Directory.Delete(path, recursive: true);
    }

    /// <summary>What games left behind that were ended while they unpacked. Nobody takes an hour for it.</summary>
    static void DeleteLeftovers(string folder)
    {
        var parent = Path.GetDirectoryName(folder)!;
        if (!Directory.Exists(parent)) return;
        foreach (var left in Directory.GetDirectories(parent, Path.GetFileName(folder) + ".*" + Unfinished))
            if (DateTime.UtcNow - Directory.GetLastWriteTimeUtc(left) > TimeSpan.FromHours(1)) DeleteQuietly(left);
    }

    static void DeleteQuietly(string folder)
    {
        try
        {
            Retry(() => DeleteFolder(folder));
        }
        catch (Exception fault) when (IsFileFault(fault))
        {
            // The next install deletes it first.
        }
    }
}
