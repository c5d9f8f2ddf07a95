/*
 * Keeps pairs of text in memory and in a JSON file under App.DataFolder. Reads go through Values,
 * which loads the file only when the data folder differs from the last one. Changes go through
 * Latest, which rereads the file first so that keys written by another game survive, and then Save
 * writes the whole set.
 */
using System.Globalization;
using System.Text.Json;

namespace Zor.Engine;

/// <summary>The player's small settings, one file in the data folder, saved at once and replaced in one step.</summary>
public static class Preferences
{
    static readonly JsonSerializerOptions Indented = new() { WriteIndented = true };
    static SortedDictionary<string, string> _values = [];
    static string? _folder;

    static string File => Path.Combine(App.DataFolder, "preferences.json");

    public static bool Has(string key) => Values().ContainsKey(key);

    /// <summary>
    /// Text that isn't a plain whole number, such as "1.5" or " 7", gives the fallback, as a
    /// missing key does.
    /// </summary>
    public static int GetInt(string key, int otherwise = 0)
        => Values().TryGetValue(key, out var text) && int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public static string GetString(string key, string otherwise = "") => Values().GetValueOrDefault(key) ?? otherwise;

    public static void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public static void SetString(string key, string value)
    {
        // Latest may replace _values, so it has to run before the new value is put in.
        if (Latest().GetValueOrDefault(key) == value) return;
        _values[key] = value;
        Save();
    }

    /// <summary>Reads them anew: another game that shares the folder may have changed them.</summary>
    public static void Refresh() => Latest();

    public static void Delete(string key)
    {
        if (Latest().Remove(key)) Save();
    }

    static SortedDictionary<string, string> Values() => _folder == App.DataFolder ? _values : Latest();

    static SortedDictionary<string, string> Latest()
    {
        // Starts empty, so that a new folder without a readable file doesn't inherit the former
        // folder's values.
        if (_folder != App.DataFolder) (_folder, _values) = (App.DataFolder, []);
        try
        {
            if (System.IO.File.Exists(File))
                _values = JsonSerializer.Deserialize<SortedDictionary<string, string>>(System.IO.File.ReadAllText(File)) ?? [];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            // The values last known stay in use.
            Log.Warn($"The preferences in {File} can't be read: {e.Message}");
        }

        return _values;
    }

    static void Save()
    {
        try
        {
            Directory.CreateDirectory(App.DataFolder);
            // The process number keeps two games from writing the same temporary file.
            var fresh = $"{File}.{Environment.ProcessId}";
            System.IO.File.WriteAllText(fresh, JsonSerializer.Serialize(_values, Indented));
            BusyFile.Retry(() => System.IO.File.Move(fresh, File, true));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The preferences can't be saved: {e.Message}");
        }
    }
}
