namespace Zor.Shared;

/// <summary>Decides which pictures to reduce when art is prepared for a smaller scale.</summary>
public static class ArtScaleRule
{
    /// <summary>A picture this little above the wanted scale stays as it is.</summary>
    public const double Margin = 0.05;

    public static bool TryTarget(
        int baseWidth, int baseHeight, int imageWidth, int imageHeight, int target, out int width, out int height)
    {
        (width, height) = (0, 0);
        if (baseWidth <= 0 || baseHeight <= 0 || imageWidth <= 0 || imageHeight <= 0 || target <= 0) return false;
        var scale = Math.Max((double)imageWidth / baseWidth, (double)imageHeight / baseHeight);
        if (scale <= target + Margin) return false;
        (width, height) = (baseWidth * target, baseHeight * target);
        return true;
    }
}
