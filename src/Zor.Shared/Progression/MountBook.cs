using System.Globalization;
using System.Text;

namespace Zor.Shared;

/// <summary>
/// One player's mounts: which, until when, which one is ridden. A key is the mount's image; a further permanent copy
/// of an image lives under an extra key of its own.
/// </summary>
public sealed class MountBook
{
    /// <summary>The end of a mount that never ends.</summary>
    public const long Permanent = 0;

    public const long SecondsPerDay = 86400;
    public const int ExtraKeyBase = 61440;

    readonly SortedDictionary<ushort, long> _until = [];
    readonly Dictionary<ushort, ushort> _images = [];

    public ushort Active { get; private set; }

    /// <summary>The player rides none, whatever is active.</summary>
    public bool Stowed { get; private set; }

    public int Count => _until.Count;

    public bool IsFull => Count >= MountRules.MaxMounts;

    public ushort ImageOf(ushort key) => key < ExtraKeyBase ? key : _images.GetValueOrDefault(key);

    public bool Owns(ushort mount, long nowUnix) => _until.TryGetValue(mount, out var until) && Runs(until, nowUnix);

    /// <summary>Whether granting would add an entry: ask this and <see cref="IsFull"/> before taking the card.</summary>
    public bool NeedsRoom(ushort image, int days) =>
        !_until.TryGetValue(image, out var until) || (days <= 0 && until == Permanent);

    /// <summary>Gives or prolongs a mount; answers the key that holds it, or 0.</summary>
    public ushort Grant(ushort image, int days, long nowUnix)
    {
        if (image is 0 or >= ExtraKeyBase) return 0;
        var key = image;
        if (!_until.TryGetValue(image, out var until))
            _until[image] = days <= 0 ? Permanent : nowUnix + days * SecondsPerDay;
        else if (until != Permanent)
            _until[image] = days <= 0 ? Permanent : Math.Max(until, nowUnix) + days * SecondsPerDay;
        else if (days <= 0)
        {
            key = NextExtraKey();
            if (key == 0) return 0;
            _until[key] = Permanent;
            _images[key] = image;
        }

        if (!Owns(Active, nowUnix)) Active = key;
        return key;
    }

    public ushort NextExtraKey()
    {
        for (var key = ExtraKeyBase; key <= ushort.MaxValue; key++)
            if (!_until.ContainsKey((ushort)key)) return (ushort)key;
        return 0;
    }

    public int CountOf(ushort image, long nowUnix) =>
        _until.Count(entry => Runs(entry.Value, nowUnix) && ImageOf(entry.Key) == image);

    /// <summary>The mount to ride now; when the active one has ended, the first that has not takes its place.</summary>
    public ushort Usable(long nowUnix)
    {
        if (Stowed) return 0;
        if (Owns(Active, nowUnix)) return Active;
        foreach (var (key, until) in _until)
            if (Runs(until, nowUnix)) return Active = key;
        return 0;
    }

    public bool Select(ushort mount, long nowUnix)
    {
        if (!Owns(mount, nowUnix)) return false;
        Active = mount;
        Stowed = false;
        return true;
    }

    public void Unselect() => Stowed = true;

    /// <summary>Takes up what was put away.</summary>
    public void Resume() => Stowed = false;

    public bool TryGetUntil(ushort mount, out long until) => _until.TryGetValue(mount, out until);

    public void CopyValid(long nowUnix, List<(ushort Key, long Until)> into)
    {
        foreach (var (key, until) in _until)
            if (Runs(until, nowUnix)) into.Add((key, until));
    }

    public string Format()
    {
        if (Count == 0) return "";
        var text = new StringBuilder();
        if (Stowed) text.Append('!');
        text.Append(CultureInfo.InvariantCulture, $"{Active}|");
        var separator = "";
        foreach (var (key, until) in _until)
        {
            text.Append(CultureInfo.InvariantCulture, $"{separator}{key}={until}");
            if (_images.TryGetValue(key, out var image)) text.Append(CultureInfo.InvariantCulture, $"@{image}");
            separator = ",";
        }

        return text.ToString();
    }

    /// <summary>Reads a saved book; whatever cannot be read is left out.</summary>
    public static MountBook Parse(string? text)
    {
        var book = new MountBook();
        if (string.IsNullOrEmpty(text)) return book;
        book.Stowed = text[0] == '!';
        var halves = text[(book.Stowed ? 1 : 0)..].Split('|', 2);
        if (halves.Length < 2) return book;
        foreach (var part in halves[1].Split(',')) book.ReadEntry(part);
        if (SavedText.TryParse(halves[0], out ushort active) && book._until.ContainsKey(active)) book.Active = active;
        return book;
    }

    void ReadEntry(string part)
    {
        var equals = part.IndexOf('=');
        if (equals < 1 || !SavedText.TryParse(part[..equals], out ushort key) || key == 0) return;
        var value = part[(equals + 1)..].Split('@', 2);
        ushort image = 0;
        if (!SavedText.TryParse(value[0], out long until)
            || (value.Length > 1 && !SavedText.TryParse(value[1], out image)))
            return;
        if (key < ExtraKeyBase ? value.Length > 1 : image is 0 or >= ExtraKeyBase) return;
        _until[key] = until;
        if (key >= ExtraKeyBase) _images[key] = image;
    }

    static bool Runs(long until, long nowUnix) => until == Permanent || until > nowUnix;
}
