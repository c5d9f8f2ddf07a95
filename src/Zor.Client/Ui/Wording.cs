namespace Zor.Client;

/// <summary>What is shown every frame, but put together only when the values that it tells, the language or the names in the data change.</summary>
public class Wording<T, TShown>(Func<T, TShown> write)
{
    T? _told;
    TShown? _shown;
    int _revision = -1;

    public TShown For(T values)
    {
        if (_revision != Loc.Revision || !EqualityComparer<T>.Default.Equals(values, _told))
            (_shown, _told, _revision) = (write(values), values, Loc.Revision);
        return _shown!;
    }
}

/// <summary>A single text of that kind.</summary>
public sealed class Wording<T>(Func<T, string> write) : Wording<T, string>(write);
