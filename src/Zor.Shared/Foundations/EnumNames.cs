namespace Zor.Shared;

/// <summary>Enumerations as the files write them: by the exact name, never by number.</summary>
static class EnumNames
{
    public static bool TryParse<T>(string? text, out T value) where T : struct, Enum
    {
        var index = Array.IndexOf(Table<T>.Names, text);
        value = index >= 0 ? Table<T>.Values[index] : default;
        return index >= 0;
    }

    /// <summary>All names for an error text.</summary>
    public static string Join<T>() where T : struct, Enum => string.Join(" / ", Table<T>.Names);

    static class Table<T> where T : struct, Enum
    {
        public static readonly string[] Names = Enum.GetNames<T>();
        public static readonly T[] Values = Enum.GetValues<T>();
    }
}
