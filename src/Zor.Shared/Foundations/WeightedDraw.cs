namespace Zor.Shared;

/// <summary>Drawing lots where some are likelier than others.</summary>
public static class WeightedDraw
{
    /// <param name="roll">From 0 up to, but not including, 1.</param>
    public static T Pick<T>(IReadOnlyList<T> lots, Func<T, double> weight, double roll)
    {
        var left = lots.Sum(weight) * roll;
        foreach (var lot in lots)
            if ((left -= weight(lot)) < 0) return lot;
        return lots[^1];
    }
}
