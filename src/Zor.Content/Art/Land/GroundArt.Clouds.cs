using System.Numerics;

namespace Zor.Content;

/// <summary>Land above the clouds: where other grounds have water, cliffs fall into a white sea.</summary>
sealed partial class GroundArt
{
    const float Steps = 6;
    const int PuffScale = 8;

    float[] _puffs = [];

    /// <summary>All clouds at first; islands then rise out of them.</summary>
    public void Sea() => _water.Box(-2, -2, _width + 4, _height + 4);

    public void Island(float x, float y, float rx, float ry) => _water.Raise(x, y, rx, ry);

    /// <summary>A hillside of flooded fields, one step above the other.</summary>
    public void Terraces(float x, float y, float rx, float ry) => _fields.Oval(x, y, rx, ry, 1, blur: MathF.Min(rx, ry) * 0.42f);

    /// <summary>A bridge that touches the land only at its ends: what lies below is still seen beside it.</summary>
    public void Span(float left, float top, float width, float height) => _spans.Add(new(left, top, left + width, top + height));

    public bool IsField(float x, float y) => _theme.Sky && _fields.At(x, y) > 0.1f;

    /// <summary>Rice that ripens between mirrors of sky, each step held by a bank of earth.</summary>
    Vector3 Field(Vector3 grass, float x, float y, float warpX, float warpY, float fine)
    {
        float bendX = 4.4f * (Grain.At(x * 1.7f, y * 1.7f + 9) - 0.5f) + warpX, bendY = 4.4f * (Grain.At(x * 1.7f + 77, y * 1.7f) - 0.5f) + warpY;
        float height = _fields.At(x + bendX, y + bendY), level = height * Steps, climb = level - MathF.Floor(level);
        if (height < 0.1f) return grass;
        var step = (int)level;
        var plot = Noise.Cell(step, (int)MathF.Floor(Grain.At(x * 1.3f + step * 31, y * 0.9f) * 5), _seed);
        Vector3 color;
        if (plot < 0.4f)
        {
            // Still water holds the morning sky.
            var glint = 1 - MathF.Abs(Grain.At(x * 5, y * 13 + 40) - Grain.At(x * 6 + 90, y * 11)) * 12;
            color = Mirror.At(0.25f + 0.6f * Grain.At(x * 2.2f, y * 3.4f + 70) + 0.25f * MathF.Max(0, glint));
        }
        else
        {
            var row = 0.5f + 0.5f * MathF.Sin((y + x * 0.12f) * 26 + Grain.At(x * 5, y * 5) * 5);
            color = (plot < 0.72f ? Rice : Seedlings).At(0.25f + 0.3f * row + 0.45f * fine);
        }

        // The bank of a step: bright turf on its edge, shadow at its foot.
        var bank = Step(0.74f, 0.84f, climb);
        color = Vector3.Lerp(color * (1 - 0.3f * (1 - Step(0, 0.22f, climb))), grass * 1.12f, bank);
        if (climb > 0.93f) color = Vector3.Lerp(color, grass * 0.55f, Step(0.93f, 0.98f, climb));
        return Vector3.Lerp(grass, color, Step(0.1f, 0.17f, height));
    }

    static readonly Ramp
        Mirror = new([Tone.Hex(0x7FA9D6), Tone.Hex(0xA9CBE6), Tone.Hex(0xDDE6EE), Tone.Hex(0xFFEBD0)]),
        Rice = new([Tone.Hex(0xA88A2E), Tone.Hex(0xCBA63C), Tone.Hex(0xE4C557), Tone.Hex(0xF4DE86)]),
        Seedlings = new([Tone.Hex(0x5E8E3E), Tone.Hex(0x7FB14A), Tone.Hex(0xA5CC5E), Tone.Hex(0xCBE285)]);

    /// <summary>Land with a lit edge, the rock face below it, then clouds.</summary>
    Vector3 Cliff(Vector3 land, float x, float y, float mx, float my, float w, float fine, Ramp stone, Ramp cloud)
    {
        if (w < 0.46f)
        {
            var edge = Step(0.3f, 0.43f, w);
            return land * (1 + 0.16f * edge) + new Vector3(0.06f, 0.05f, 0.01f) * edge;
        }

        var white = Clouds(x, y, cloud);
        float tall = 2.4f + 2.6f * Grain.At(x * 3.4f, 17), depth = 0;
        while (depth < tall && _water.At(mx, my - depth) >= 0.46f) depth += 0.07f;
        if (depth >= tall) return white;

        // Layers of stone, split by upright cracks and overgrown at the top.
        float crack = Grain.At(x * 21, y * 3.2f), layer = Grain.At(x * 3 + 80, y * 17);
        var rock = stone.At(0.62f - 0.34f * depth / tall + 0.55f * (crack - 0.5f) + 0.3f * (layer - 0.5f)) * 0.86f;
        if (crack < 0.3f) rock *= 0.72f;
        rock = Vector3.Lerp(land * 0.5f, rock, Step(0.06f, 0.26f + 0.5f * fine, depth));
        var mist = Step(tall * 0.5f, tall * 0.96f, depth + 0.9f * (Grain.At(x * 7, y * 7) - 0.5f));
        return Vector3.Lerp(rock, white, mist);
    }

    Vector3 Clouds(float x, float y, Ramp cloud)
    {
        float high = High(x, y), lit = High(x + 0.3f, y + 0.36f) - high, wisp = Grain.At(x * 9, y * 15) - 0.5f;
        return cloud.At(0.1f + 0.62f * high + 1.9f * lit + 0.1f * wisp);
    }

    float High(float x, float y)
    {
        float fx = Math.Clamp(x * PuffScale, 0, _width * PuffScale - 1.01f), fy = Math.Clamp(y * PuffScale, 0, _height * PuffScale - 1.01f);
        int ix = (int)fx, iy = (int)fy, at = iy * _width * PuffScale + ix, below = at + _width * PuffScale;
        fx -= ix;
        fy -= iy;
        float top = _puffs[at] + (_puffs[at + 1] - _puffs[at]) * fx, low = _puffs[below] + (_puffs[below + 1] - _puffs[below]) * fx;
        return top + (low - top) * fy;
    }

    /// <summary>Domes on domes: how high the clouds rise, 0 to about 1.</summary>
    void Billow()
    {
        _puffs = new float[_width * _height * PuffScale * PuffScale];
        Parallel.For(0, _height * PuffScale, Painters.All, row =>
        {
            for (var column = 0; column < _width * PuffScale; column++)
            {
                float x = column / (float)PuffScale, y = row / (float)PuffScale;
                float drift = 1.6f * Grain.At(x * 2, y * 2), bank = Grain.At(x * 0.9f + 40, y * 1.6f);
                _puffs[row * _width * PuffScale + column] = (0.35f + 0.65f * bank)
                    * (0.6f * Dome(x + drift, y, 5.2f, 1) + 0.3f * Dome(x, y + drift * 0.5f, 2.3f, 2) + 0.14f * Dome(x + drift, y, 1, 3)) + 0.25f * bank;
            }
        });
    }

    static float Dome(float x, float y, float size, int seed)
    {
        float u = x / size, v = y / size * 1.55f, high = 0;
        int cx = (int)MathF.Floor(u), cy = (int)MathF.Floor(v);
        for (var j = -1; j <= 1; j++)
        {
            for (var i = -1; i <= 1; i++)
            {
                var h = Noise.Hash(cx + i, cy + j, seed);
                float dx = cx + i + (h & 255) / 255f - u, dy = cy + j + (h >> 8 & 255) / 255f - v, r = 0.6f + 0.4f * (h >> 16 & 255) / 255f;
                high = MathF.Max(high, r * r - dx * dx - dy * dy);
            }
        }

        return MathF.Sqrt(high);
    }
}
