namespace Zor.Shared;

/// <summary>
/// The members of one JSON object in text order. Most objects are small enough that comparing a
/// few names beats hashing, so only large ones carry an index.
/// </summary>
sealed class JsonMembers
{
    internal const int IndexFrom = 24;

    readonly Dictionary<string, JsonValue>? _index;

    internal JsonMembers(KeyValuePair<string, JsonValue>[] pairs, Dictionary<string, JsonValue>? index)
    {
        Pairs = pairs;
        _index = index;
    }

    internal KeyValuePair<string, JsonValue>[] Pairs { get; }

    internal JsonValue? Find(string name)
    {
        if (_index is not null)
            return _index.GetValueOrDefault(name);
        foreach (var (key, value) in Pairs)
            if (key == name)
                return value;
        return null;
    }
}
