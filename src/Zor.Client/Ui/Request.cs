namespace Zor.Client;

/// <summary>What the player asked of a panel; the core takes it once.</summary>
public struct Request<T>
{
    T? _value;
    bool _asked;

    /// <summary>Not taken yet.</summary>
    public readonly bool Waiting => _asked;

    public void Ask(T value) => (_value, _asked) = (value, true);

    public void Drop() => (_value, _asked) = (default, false);

    public bool Take([MaybeNullWhen(false)] out T value)
    {
        var asked = _asked;
        value = _value;
        Drop();
        return asked;
    }
}

/// <summary>A request that carries nothing, like the press of a button.</summary>
public struct Request
{
    bool _asked;

    public void Ask() => _asked = true;

    public bool Take()
    {
        var asked = _asked;
        _asked = false;
        return asked;
    }
}
