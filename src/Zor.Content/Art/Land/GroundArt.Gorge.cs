using System.Numerics;

namespace Zor.Content;

/// <summary>Valleys in a land of basalt, whose walls are seen from the south.</summary>
sealed partial class GroundArt
{
    const float ColumnWidth = 0.66f;

    /// <summary>The rock begins at one half; its brink is soft by about a pixel on either side.</summary>
    const float Brink = 0.48f;

    Massif? _rock;

    /// <summary>All rock at first; valleys are then cut into it.</summary>
    public void Rock() => _rock = new(_width, _height);

    public void Valley(float width, params ReadOnlySpan<float> xy) => _rock!.Cut(width, xy);

    public void Valley(float x, float y, float rx, float ry) => _rock!.Cut(x, y, rx, ry);

    public bool IsRock(float x, float y) => Height(x, y) > 0;

    /// <summary>How far up the wall a point lies, or beyond its top; 0 on the ground.</summary>
    public float Height(float x, float y) => _rock?.Height(x, y) ?? 0;

    /// <summary>Columns of basalt, each level at its head and its foot, and the heights behind them.</summary>
    Vector3 Wall(Vector3 land, float x, float y, float soft, float fine, Ramp stone, Ramp moss)
    {
        float bent = x / ColumnWidth + 2.6f * Grain.At(x * 2.4f, 12), column = MathF.Floor(bent), across = bent - column;
        var hash = Noise.Hash((int)column, 5, _seed);
        float own = (hash & 255) / 255f, tall = 3.8f + 2.8f * Grain.At(x * 1.3f, 80) + own * 0.7f, rock = _rock!.At(x, y);
        if (rock > Brink && _rock.Rim(x, y) > tall + 0.6f)
            return Vector3.Lerp(Floor(land, x, y), Heights(x, y, rock, soft, fine, stone, moss), Step(Brink, 1 - Brink, rock));

        float middle = x + (0.5f - across) * ColumnWidth, row = y + ((hash >> 8 & 255) / 255f - 0.5f) * 0.6f, up = Height(middle, row);
        if (up <= 0) return Floor(land, x, y);
        if (up > tall) return rock > 0.5f ? Heights(x, y, rock, soft, fine, stone, moss) : Floor(land, x, y);

        // Light falls from the upper left, on walls that look that way.
        var turned = Math.Clamp(Height(middle + 0.8f, row) - Height(middle - 0.8f, row), -1.4f, 1.4f);
        float high = up / tall, joint = (up + own * 3) * 0.7f % 1;
        var color = stone.At(0.2f + 0.34f * high + 0.2f * turned + 0.3f * (0.5f - across) + 0.3f * (own - 0.5f) + 0.24f * (Grain.At(x * 20, y * 6) - 0.5f));
        color *= 0.5f + 0.5f * Step(0, 1.6f, up);
        color *= 1 - 0.5f * (1 - Step(0.02f, 0.12f, MathF.Min(across, 1 - across)));
        color *= 1 - 0.28f * (1 - Step(0.01f, 0.05f, joint));
        var head = Height(middle, row - 0.2f) > 0 ? Step(tall - 0.22f, tall - 0.06f, up) : 1;
        return Vector3.Lerp(color, stone.At(1), 0.8f * head);
    }

    /// <summary>The heads of the columns, and dark turf further back. The brink of a valley in the north stands out against its depth.</summary>
    Vector3 Heights(float x, float y, float rock, float soft, float fine, Ramp stone, Ramp moss)
    {
        var (gap, who, _) = Cell(x / 0.8f, y / 0.6f);
        var color = stone.At(0.2f + 0.7f * ((who & 255) / 255f) + 0.2f * (fine - 0.5f));
        color *= 1 - 0.5f * (1 - Step(0.02f, 0.12f, gap));
        var turf = Step(0.3f, 0.5f, Grain.At(x * 5.2f + 19, y * 5.6f) + 0.2f * (fine - 0.5f) - 0.16f * (1 - Step(0.6f, 1, rock)));
        color = Vector3.Lerp(color, moss.At(0.3f * soft + 0.2f * (fine - 0.5f)) * 0.7f, turf);
        return Vector3.Lerp(stone.At(1), color, Step(0.54f, 0.66f, rock));
    }

    /// <summary>What lies deep between the walls is in their shadow and under their brink.</summary>
    Vector3 Floor(Vector3 land, float x, float y)
    {
        float shadow = Step(0.2f, 0.9f, _rock!.At(x - 0.9f, y - 1.2f)), brink = Step(0.15f, 0.95f, _rock.At(x, y + 0.9f));
        return land * (1 - 0.42f * MathF.Max(shadow, brink));
    }

    /// <summary>Gravel lies thick at the feet of the walls, and in drifts elsewhere.</summary>
    Vector3 Gravel(Vector3 land, float x, float y, float soft, float fine, Ramp earth)
    {
        float heap = 0.9f * _rock!.At(x, y - 1.1f) + 0.5f * Grain.At(x * 5, y * 5) - 0.5f, drift = Grain.At(x * 2.1f + 60, y * 2.9f) - 0.5f;
        return Vector3.Lerp(land, earth.At(0.3f + 0.4f * soft + 0.4f * (fine - 0.5f)), 0.8f * Step(0, 0.18f, MathF.Max(heap, drift) + 0.24f * (fine - 0.5f)));
    }

    /// <summary>The rock that valleys are cut into.</summary>
    sealed class Massif : IDisposable
    {
        /// <summary>What is lower than this, in points of the mask, is no wall.</summary>
        const int Crumb = 20;

        /// <summary>Stands in place of a crumb's foot.</summary>
        const float Fallen = -1;

        readonly Mask _mask;
        readonly int _width, _height;

        /// <summary>The row in which the rock ends below each point of the mask; 0 where there is none.</summary>
        float[]? _feet;

        public Massif(int width, int height)
        {
            (_mask, _width, _height) = (new(width, height), width * MaskScale, height * MaskScale);
            _mask.Box(-2, -2, width + 4, height + 4);
        }

        public void Cut(float width, ReadOnlySpan<float> xy) => _mask.Cut(width, xy);

        public void Cut(float x, float y, float rx, float ry) => _mask.Raise(x, y, rx, ry);

        /// <summary>How much rock there is. No wall runs straight.</summary>
        public float At(float x, float y) => _mask.At(x + 2.6f * (Grain.At(x * 1.5f, y * 1.5f + 40) - 0.5f), y + 2.6f * (Grain.At(x * 1.5f + 70, y * 1.5f) - 0.5f));

        public float Height(float x, float y)
        {
            var foot = Foot(x, y);
            if (foot == 0) foot = Foot(x, y - 1f / MaskScale);
            return MathF.Max(0, foot - y);
        }

        float Foot(float x, float y)
        {
            int column = Math.Clamp((int)(x * MaskScale), 0, _width - 1), row = Math.Clamp((int)(y * MaskScale), 0, _height - 1);
            return (_feet ??= Feet())[row * _width + column];
        }

        /// <summary>The height of the rock beside a point, for the last bit of a brink that lies before the middle of its point of the mask.</summary>
        public float Rim(float x, float y)
        {
            const float Point = 1f / MaskScale;
            return Foot(x, y) != 0 ? Height(x, y) : MathF.Max(Height(x, y + Point), MathF.Max(Height(x - Point, y), Height(x + Point, y)));
        }

        float[] Feet()
        {
            var feet = new float[_width * _height];
            for (var column = 0; column < _width; column++)
            {
                var (foot, below, lowest) = (_height / MaskScale + 9f, 1f, _height);
                for (var row = _height - 1; row >= 0; row--)
                {
                    var here = At((column + 0.5f) / MaskScale, (row + 0.5f) / MaskScale);
                    if (here > 0.5f && below <= 0.5f) (foot, lowest) = ((row + 0.5f + (here - 0.5f) / (here - below)) / MaskScale, row);
                    if (here > 0.5f) feet[row * _width + column] = foot;
                    else if (below > 0.5f && lowest - row < Crumb)
                        for (var crumb = row + 1; crumb <= lowest; crumb++) feet[crumb * _width + column] = Fallen;
                    below = here;
                }
            }

            return feet;
        }

        public void Dispose() => _mask.Dispose();
    }
}
