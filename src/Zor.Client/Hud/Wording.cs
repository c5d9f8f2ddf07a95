namespace Zor.Client;

/// <summary>A text that is shown every frame, but written anew only when the values in it or the language change.</summary>
public sealed class Wording<T>(Func<T, string> write) where T : IEquatable<T>
{
    T? _told;
    int _revision;
    string? _text;

    public string For(T values)
    {
        if (_text == null || _revision != Loc.Revision || !values.Equals(_told)) (_told, _revision, _text) = (values, Loc.Revision, write(values));
        return _text;
    }
}
