using Zor.Engine;
using Zor.Shared;

namespace Zor.Client;

/// <summary>Fills large textures in parts, so that no frame has to wait for a whole one.</summary>
public static class TextureUpload
{
    /// <summary>Pixels uploaded in one step.</summary>
    const int StepPixels = 1 << 19;

    /// <summary>Each step uploads some rows.</summary>
    public static IEnumerable<bool> Steps(Texture texture, IReadOnlyList<PixelRows> levels)
    {
        for (var level = 0; level < texture.Levels; level++)
        {
            var pixels = levels[level];
            var rows = Math.Max(1, StepPixels / pixels.Width);
            for (var first = 0; first < pixels.Height; first += rows)
            {
                texture.SetRows(level, first, Math.Min(rows, pixels.Height - first), pixels.Picture.Data, pixels.First * pixels.Width);
                yield return true;
            }
        }
    }
}
