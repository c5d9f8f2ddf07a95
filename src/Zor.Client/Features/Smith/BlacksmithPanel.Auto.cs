namespace Zor.Client;

/// <summary>For players of a high VIP level: sets and removes gems until each hole has a sparkling one.</summary>
public sealed partial class BlacksmithPanel
{
    const double AutoTimeout = 6;

    /// <summary>The change that the next quotes must show before it goes on.</summary>
    enum Change { Nothing, Removal, Inlay }

    /// <param name="Deadline">Without an answer by then it gives up.</param>
    readonly record struct Auto(int Hole, ushort Stone, Change Awaited, double Deadline);

    bool _autoFlash;
    Auto? _auto;

    void StopAuto() => _auto = null;

    /// <summary>The next step, as a new quote allows it.</summary>
    void ContinueAuto(BlacksmithQuotePacket quote)
    {
        if (_auto is not { } auto || Busy || _request.Waiting) return;
        if (auto.Hole < quote.Holes.Length)
        {
            var level = quote.Holes[auto.Hole].Level;
            if ((auto.Awaited == Change.Inlay && level == GemLevel.Empty) || (auto.Awaited == Change.Removal && level != GemLevel.Empty)) return;
        }

        _auto = null;
        if (StoneOf(auto.Stone) is not { } stone || NextAutoHole(quote.Holes, auto.Hole, stone) is not (>= 0 and var next)) return;
        var hole = quote.Holes[next];
        (_hole, _plan) = (next, null);
        if (hole.Level != GemLevel.Empty)
        {
            // Without the gold for a new gem the old one stays.
            if (_gold < (long)hole.InlayCost + hole.RemoveCost) return;
            Work(BlacksmithAction.Remove, next);
            _auto = new Auto(next, auto.Stone, Change.Removal, Clock.Unscaled + AutoTimeout);
        }
        else if (_gold >= hole.InlayCost)
        {
            _stone = auto.Stone;
            StartFuse(BlacksmithAction.Inlay, next, auto.Stone);
            _auto = new Auto(next, auto.Stone, Change.Inlay, Clock.Unscaled + FuseSeconds + AutoTimeout);
        }
    }

    /// <summary>The same hole until it sparkles, then the next one around that the stone fits; -1 when all is done.</summary>
    static int NextAutoHole(BlacksmithHoleQuote[] holes, int hole, BlacksmithStone stone)
    {
        if (hole >= holes.Length || holes[hole].Level == GemLevel.NotDrilled) return -1;
        if (holes[hole].Level < GemLevel.Flash) return hole;
        for (var i = 1; i < holes.Length; i++)
        {
            var next = (hole + i) % holes.Length;
            if (holes[next].Level is >= GemLevel.Empty and < GemLevel.Flash && Fits(stone, next)) return next;
        }

        return -1;
    }
}
