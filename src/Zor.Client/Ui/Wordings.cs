namespace Zor.Client;

/// <summary>A <see cref="Wording{T, TShown}"/> for each row of a list.</summary>
public class Wordings<T, TShown>(Func<T, TShown> write)
{
    readonly List<Wording<T, TShown>> _rows = [];

    public TShown For(int row, T values)
    {
        while (row >= _rows.Count) _rows.Add(new(write));
        return _rows[row].For(values);
    }
}

/// <summary>A single text for each row.</summary>
public sealed class Wordings<T>(Func<T, string> write) : Wordings<T, string>(write);
