namespace Zor.Client;

/// <summary>A <see cref="Wording{T}"/> for each row of a list.</summary>
public sealed class Wordings<T>(Func<T, string> write) where T : IEquatable<T>
{
    readonly List<Wording<T>> _rows = [];

    public string For(int row, T values)
    {
        while (row >= _rows.Count) _rows.Add(new(write));
        return _rows[row].For(values);
    }
}
