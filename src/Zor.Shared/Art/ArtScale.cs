using System.Globalization;

namespace Zor.Shared;

/// <summary>How much larger a picture is than the size at which it is shown.</summary>
public readonly record struct ArtScale
{
    public static readonly ArtScale One = new(1, 1);

    /// <summary>A factor that is not above 0 counts as 1.</summary>
    public ArtScale(double x, double y)
    {
        X = x > 0 ? x : 1;
        Y = y > 0 ? y : 1;
    }

    public double X { get; }
    public double Y { get; }

    public bool IsOne => Math.Abs(X - 1) < 1e-9 && Math.Abs(Y - 1) < 1e-9;
    public double Max => Math.Max(X, Y);

    public static ArtScale Of(int width, int height, int baseWidth, int baseHeight) =>
        width <= 0 || height <= 0 || baseWidth <= 0 || baseHeight <= 0
            ? One
            : new((double)width / baseWidth, (double)height / baseHeight);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{X:0.###}×{Y:0.###}");
}
