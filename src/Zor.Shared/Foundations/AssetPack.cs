using System.IO.Compression;
using System.Security.Cryptography;

namespace Zor.Shared;

/// <summary>
/// A zip archive of pictures and binary art files. The same folder always gives the same bytes, so
/// the hash of a pack changes only when its art does.
/// </summary>
public static class AssetPack
{
    public const string Route = "assets";
    public const string Extension = ".zip";

    public static readonly IReadOnlyList<string> AllowedExtensions = [".png", ".bytes"];
    public static readonly DateTimeOffset FixedTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>Pictures hardly shrink in a pack: one that spreads to much more than itself was made to fill the disk.</summary>
    const long MostSpread = 4, SmallPack = 64 << 20;

    public static bool IsAllowedFile(string path) =>
        AllowedExtensions.Contains(Path.GetExtension(path), StringComparer.OrdinalIgnoreCase);

    /// <summary>The files below a folder that belong in its pack, as sorted relative paths.</summary>
    public static List<string> Files(string folder) =>
    [
        .. Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Where(IsAllowedFile)
            .Select(path => Path.GetRelativePath(folder, path).Replace('\\', '/'))
            .Order(StringComparer.Ordinal),
    ];

    public static byte[] Build(string folder)
    {
        var bytes = new MemoryStream();
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var path in Files(folder))
            {
                // Pictures are packed already.
                var isPicture = path.EndsWith(".png", StringComparison.OrdinalIgnoreCase);
                var entry = archive.CreateEntry(path, isPicture ? CompressionLevel.NoCompression : CompressionLevel.Optimal);
                entry.LastWriteTime = FixedTime;
                using var output = entry.Open();
                output.Write(File.ReadAllBytes(Path.Combine(folder, path)));
            }
        }

        return bytes.ToArray();
    }

    public static string Hash(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));

    /// <summary>
    /// Writes the files of a pack below a folder and returns their number. A file of another kind,
    /// or one that would land elsewhere, is an <see cref="InvalidDataException"/>; what came before
    /// it is written by then.
    /// </summary>
    public static int ExtractTo(byte[] bytes, string folder)
    {
        var root = Path.GetFullPath(folder);
        var prefix = Path.EndsInDirectorySeparator(root) ? root : root + Path.DirectorySeparatorChar;
        Directory.CreateDirectory(root);
        var count = 0;
        var room = MostSpread * bytes.Length + SmallPack;
        using var archive = new ZipArchive(new MemoryStream(bytes, writable: false), ZipArchiveMode.Read);
        foreach (var entry in archive.Entries)
        {
            if (entry.FullName.EndsWith('/')) continue;
            if (!IsAllowedFile(entry.FullName) || entry.FullName.Contains('\0'))
                throw new InvalidDataException("gói có file không phải ảnh: " + entry.FullName);
            var path = Path.GetFullPath(Path.Combine(root, entry.FullName));
            if (!path.StartsWith(prefix, StringComparison.Ordinal))
                throw new InvalidDataException("gói có đường ra ngoài thư mục đích: " + entry.FullName);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            using var input = entry.Open();
            using var output = File.Create(path);
            if ((room -= Copy(input, output, room)) < 0) throw new InvalidDataException("gói bung ra quá lớn: " + entry.FullName);
            count++;
        }

        return count;
    }

    /// <summary>Stops soon after the most that may come; what an archive says of its sizes need not be true.</summary>
    static long Copy(Stream input, Stream output, long most)
    {
        var buffer = new byte[1 << 16];
        long copied = 0;
        for (int read; copied <= most && (read = input.Read(buffer)) > 0; copied += read) output.Write(buffer, 0, read);
        return copied;
    }
}

/// <summary>The two variants of the art that the service keeps.</summary>
public static class AssetPlatform
{
    public const string Pc = "pc";
    public const string Mobile = "mobile";
    public const string QueryKey = "platform";

    public static string Parse(string? text) => Mobile.Equals(text, StringComparison.OrdinalIgnoreCase) ? Mobile : Pc;
    public static string Query(string? platform) => $"?{QueryKey}={Parse(platform)}";

    /// <summary>How much larger than its base size the art of a variant is.</summary>
    public static int DefaultScale(string? platform) => Parse(platform) == Mobile ? 4 : 6;
}
