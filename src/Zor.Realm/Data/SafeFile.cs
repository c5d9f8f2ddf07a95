using System.Text.Json;

namespace Zor.Realm;

/// <summary>Files that are either the old or the new version, whatever happens while they are written.</summary>
static class SafeFile
{
    static readonly JsonSerializerOptions Json = new() { WriteIndented = true, IncludeFields = true };

    public static void Write(string path, byte[] bytes)
    {
        var fresh = path + ".new";
        using (var file = new FileStream(fresh, FileMode.Create, FileAccess.Write))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }

        File.Move(fresh, path, overwrite: true);
    }

    public static byte[] ToJson<T>(T value) => JsonSerializer.SerializeToUtf8Bytes(value, Json);

    /// <summary>Null when there is no such file; a file that cannot be read is an error, never an empty start.</summary>
    public static T? ReadJson<T>(string path)
        where T : class
    {
        if (!File.Exists(path)) return null;
        try
        {
            return JsonSerializer.Deserialize<T>(File.ReadAllBytes(path), Json)
                ?? throw new InvalidDataException($"{path} is empty");
        }
        catch (JsonException e)
        {
            throw new InvalidDataException($"{path}, line {e.LineNumber + 1}: {e.Message}", e);
        }
    }
}
