namespace Zor.Engine;

/// <summary>The player's small settings, one file in the data folder, saved at once and replaced in one step.</summary>
public static class Preferences
{
    public static bool Has(string key) => throw new NotImplementedException();
    public static int GetInt(string key, int otherwise = 0) => throw new NotImplementedException();
    public static string GetString(string key, string otherwise = "") => throw new NotImplementedException();
    public static void SetInt(string key, int value) => throw new NotImplementedException();
    public static void SetString(string key, string value) => throw new NotImplementedException();
    public static void Delete(string key) => throw new NotImplementedException();
}
