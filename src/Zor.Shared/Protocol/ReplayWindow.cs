namespace Zor.Shared;

/// <summary>
/// Remembers which of the last 4096 datagram counters have been seen, so that each is accepted once, in any order.
/// Keep it in a field and never copy it: it is a value with a shared bitmap.
/// </summary>
public struct ReplayWindow
{
    public const int Size = 4096;
    public const int Words = Size / 64;

    ulong[]? _seen;
    ulong _highest;

    public bool Accept(ulong counter)
    {
        if (counter == 0) return false;
        _seen ??= new ulong[Words];

        if (counter <= _highest)
        {
            if (_highest - counter >= Size || IsSet(counter)) return false;
            Set(counter);
            return true;
        }

        if (counter - _highest >= Size) Array.Clear(_seen);
        else
            for (var skipped = _highest + 1; skipped < counter; skipped++) Clear(skipped);
        _highest = counter;
        Set(counter);
        return true;
    }

    static int WordOf(ulong counter) => (int)(counter / 64 % Words);

    static ulong BitOf(ulong counter) => 1UL << (int)(counter % 64);

    readonly bool IsSet(ulong counter) => (_seen![WordOf(counter)] & BitOf(counter)) != 0;

    readonly void Set(ulong counter) => _seen![WordOf(counter)] |= BitOf(counter);

    readonly void Clear(ulong counter) => _seen![WordOf(counter)] &= ~BitOf(counter);
}
