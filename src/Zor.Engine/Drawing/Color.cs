namespace Zor.Engine;

/// <summary>A colour with straight alpha, each channel from 0 to 1.</summary>
public record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    public static Color FromBytes(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    public readonly Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>Darker, or lighter above 1, at the same alpha.</summary>
    public readonly Color Shaded(float by) => new(R * by, G * by, B * by, A);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color Lerp(Color a, Color b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    }

    /// <summary>Red in the lowest byte, alpha in the highest: the layout of texture rows.</summary>
    public readonly uint ToRgba()
    {
        static uint Byte(float v) => (uint)MathF.Round(Math.Clamp(v, 0, 1) * 255);
        return Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;
    }

    /// <summary>Reads "#RRGGBB", "#RRGGBBAA", either with one digit for two equal ones, or a colour's English name; false leaves white.</summary>
    public static bool TryParse(string? text, out Color color)
    {
        color = White;
        if (text is not { Length: > 0 }) return false;
        if (text[0] != '#')
        {
            var named = System.Drawing.Color.FromName(text);
            if (named.IsKnownColor) color = FromBytes(named.R, named.G, named.B, named.A);
            return named.IsKnownColor;
        }

        if (!uint.TryParse(text.AsSpan(1), System.Globalization.NumberStyles.AllowHexSpecifier, null, out var v)) return false;
        switch (text.Length)
        {
            case 4: v = Doubled(v << 4 | 0xF); break;
            case 5: v = Doubled(v); break;
            case 7: v = v << 8 | 0xFF; break;
            case 9: break;
            default: return false;
        }

        color = FromBytes((int)(v >> 24), (int)(v >> 16 & 255), (int)(v >> 8 & 255), (int)(v & 255));
        return true;

        static uint Doubled(uint digits) => ((digits & 0xF000) << 12 | (digits & 0xF00) << 8 | (digits & 0xF0) << 4 | digits & 0xF) * 0x11;
    }
}
