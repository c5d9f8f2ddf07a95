namespace Zor.Content;

/// <summary>Repeatable randomness: a hash, smooth value noise and its sum over octaves.</summary>
static class Noise
{
    public static uint Hash(int x, int y, int seed)
    {
        var h = (uint)x * 0x9E3779B1u ^ (uint)y * 0x85EBCA77u ^ (uint)seed * 0xC2B2AE3Du;
        h = (h ^ (h >> 15)) * 0x2C1B3C6Du;
        h = (h ^ (h >> 12)) * 0x297A2D39u;
        return h ^ (h >> 15);
    }

    /// <summary>A value in [0, 1) for a cell.</summary>
    public static float Cell(int x, int y, int seed) => (Hash(x, y, seed) >> 8) * (1f / 16777216f);

    /// <summary>Smooth noise in [0, 1].</summary>
    public static float Smooth(float x, float y, int seed)
    {
        int ix = (int)MathF.Floor(x), iy = (int)MathF.Floor(y);
        float fx = x - ix, fy = y - iy;
        fx = fx * fx * (3 - 2 * fx);
        fy = fy * fy * (3 - 2 * fy);
        var top = Cell(ix, iy, seed) + (Cell(ix + 1, iy, seed) - Cell(ix, iy, seed)) * fx;
        var low = Cell(ix, iy + 1, seed) + (Cell(ix + 1, iy + 1, seed) - Cell(ix, iy + 1, seed)) * fx;
        return top + (low - top) * fy;
    }
}

/// <summary>A small repeatable random sequence, the same on every platform and runtime.</summary>
sealed class Dice(int seed)
{
    int _step;

    public float Next() => Noise.Cell(_step++, seed, 7919);

    public float Next(float from, float to) => from + (to - from) * Next();

    public int Next(int below) => Math.Min(below - 1, (int)(Next() * below));

    public bool Chance(float odds) => Next() < odds;
}
