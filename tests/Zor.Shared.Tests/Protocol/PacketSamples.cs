using System.Collections;
using System.Reflection;

namespace Zor.Shared.Tests;

/// <summary>Fills any message record with values that differ from their defaults and fit every limit.</summary>
static class PacketSamples
{
    public static IEnumerable<Type> Parts =>
        typeof(IPacketPart).Assembly.GetTypes().Where(t => t.IsValueType && t.IsAssignableTo(typeof(IPacketPart)));

    /// <summary>Its arrays depend on each other: eight traits for each mount, of which the opened ones travel.</summary>
    static readonly MountStatePacket Mounts = new()
    {
        Active = 5,
        Riding = 6,
        Rejection = MountRejection.BookFull,
        Mounts = [5, 6],
        Images = [7, 8],
        SecondsLeft = [9, 10],
        Capacity = [3, 8],
        Opened = [1, 2],
        Locks = [1, 3],
        Traits = [new(1, 2, 3), default, default, default, default, default, default, default, new(4, 5, 6), new(7, 8, 9),
            default, default, default, default, default, default],
    };

    public static T Make<T>() where T : struct => Mounts is T mounts ? mounts : (T)Fill(typeof(T), new Random(7));

    static object Fill(Type type, Random random)
    {
        if (type == typeof(string)) return "Ệ" + random.Next(10);
        if (type == typeof(bool)) return true;
        if (type == typeof(float)) return random.Next(1, 100) / 2f;
        if (type.IsPrimitive) return Convert.ChangeType(random.Next(1, 100), type);
        // The last value is the one with the most to say, wherever a layout depends on it.
        if (type.IsEnum) return Enum.GetValues(type).Cast<object>().Last();
        if (type.IsArray)
        {
            var items = Array.CreateInstance(type.GetElementType()!, 2);
            for (var i = 0; i < items.Length; i++) items.SetValue(Fill(type.GetElementType()!, random), i);
            return items;
        }

        if (type == typeof(LootFilter)) return LootFilter.KeepGoodForMe;
        if (type == typeof(List<ushort>)) return new List<ushort> { 3, 4 };
        var record = Activator.CreateInstance(type)!;
        foreach (var field in Fields(type)) field.SetValue(record, Fill(field.FieldType, random));
        return record;
    }

    /// <summary>Every value below a record with its path, so that two records can be compared in depth.</summary>
    public static IEnumerable<string> Describe(object? value, string path)
    {
        switch (value)
        {
            case IList items:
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
