namespace Zor.Client;

/// <summary>What the player asked of a panel; the core takes it once, and not after the connection on which it was asked.</summary>
public struct Request<T>
{
    T? _value;
    int _askedOn;

    /// <summary>Not taken yet.</summary>
    public readonly bool Waiting => _askedOn == Awaited.Connection;

    public void Ask(T value) => (_value, _askedOn) = (value, Awaited.Connection);

    public void Drop() => (_value, _askedOn) = (default, 0);

    public bool Take([MaybeNullWhen(false)] out T value)
    {
        var asked = Waiting;
        value = _value;
        Drop();
        return asked;
    }
}

/// <summary>A request that carries nothing, like the press of a button.</summary>
public struct Request
{
    int _askedOn;

    public void Ask() => _askedOn = Awaited.Connection;

    public bool Take()
    {
        var asked = _askedOn == Awaited.Connection;
        _askedOn = 0;
        return asked;
    }
}
