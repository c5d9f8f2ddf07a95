using System.Reflection;

namespace Zor.Shared.Tests;

/// <summary>Fills any message record with values that differ from their defaults and fit every limit.</summary>
static class PacketSamples
{
    public static IEnumerable<Type> Parts =>
        typeof(IPacketPart).Assembly.GetTypes().Where(t => t.IsValueType && t.IsAssignableTo(typeof(IPacketPart)));

    public static T Make<T>() where T : struct => (T)Fill(typeof(T), new Random(7));

    static object Fill(Type type, Random random)
    {
        if (type == typeof(string)) return "ệ" + random.Next(10);
        if (type == typeof(bool)) return true;
        if (type == typeof(float)) return random.Next(1, 100) / 4f;
        if (type.IsPrimitive) return Convert.ChangeType(random.Next(1, 100), type);
        // The last value is the one with the most to say, wherever a layout depends on it.
        if (type.IsEnum) return Enum.GetValues(type).Cast<object>().Last();
        if (type.IsArray)
        {
            var items = Array.CreateInstance(type.GetElementType()!, 2);
            for (var i = 0; i < items.Length; i++) items.SetValue(Fill(type.GetElementType()!, random), i);
            return items;
        }

        var record = Activator.CreateInstance(type)!;
        foreach (var field in Fields(type)) field.SetValue(record, Fill(field.FieldType, random));
        return record;
    }

    /// <summary>Every value below a record with its path, so that two records can be compared in depth.</summary>
    public static IEnumerable<string> Describe(object? value, string path)
    {
        switch (value)
        {
            case Array items:
                return items.Cast<object?>().SelectMany((item, i) => Describe(item, $"{path}[{i}]"));
            case null or string or Enum:
                return [$"{path} = {value}"];
            case var _ when value.GetType().IsPrimitive:
                return [$"{path} = {value}"];
            default:
                return Fields(value.GetType()).SelectMany(f => Describe(f.GetValue(value), $"{path}.{f.Name}"));
        }
    }

    static FieldInfo[] Fields(Type type) =>
        type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
}
