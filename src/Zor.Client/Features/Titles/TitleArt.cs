namespace Zor.Client;

/// <summary>
/// The picture of a title: a strip of frames that plays over and over, with some flakes of snow falling over it. The seed lets the
/// titles of a crowd play out of step.
/// </summary>
public static class TitleArt
{
    const string Folder = ArtFolder.Title;
    const int Flakes = 6;
    const float FramesPerSecond = 4, FlakeMin = 0.07f, FlakeMax = 0.13f, FallMin = 2.4f, FallMax = 4.2f, Sway = 0.035f;

    /// <summary>By the quality of a title.</summary>
    static readonly Color[] Colors =
    [
        Color.FromBytes(200, 200, 200),
        Color.FromBytes(60, 210, 70),
        Color.FromBytes(60, 160, 255),
        Color.FromBytes(230, 80, 230),
        Color.FromBytes(255, 70, 60),
    ];

    static Sprite? _snow;

    public static Color ColorOf(GoodsTitleUse title) => Colors[Math.Clamp(title.QualityIndex, 0, Colors.Length - 1)];

    /// <summary>Width over height; 0 for a title without a picture.</summary>
    public static float Aspect(GoodsTitleUse title) =>
        Strip(title) is { } strip ? strip.Region.Width / Math.Max(1, title.Frames) / Math.Max(1, strip.Region.Height) : 0;

    /// <summary>The board in a title's picture; above and below it is little or nothing.</summary>
    public static Rect Painted(Rect rect) => rect with { Y = rect.Y + rect.Height / 5, Height = 0.6f * rect.Height };

    /// <summary>False when the title has no picture.</summary>
    public static bool Draw(Rect rect, GoodsTitleUse title, int seed)
    {
        if (Strip(title) is not { } strip) return false;
        if (!Gui.Painting) return true;
        Gui.DrawUv(rect, strip.Texture, FrameUv(strip, title.Frames, seed));
        if (Snow is not { } snow) return true;
        var tint = Gui.Color;
        for (var i = 0; i < Flakes; i++)
        {
            if (!Flake(rect, seed, i, out var place, out var alpha)) continue;
            Gui.Color = tint.WithAlpha(tint.A * alpha);
            Gui.DrawSprite(place, snow);
        }

        Gui.Color = tint;
        return true;
    }

    /// <inheritdoc cref="Draw(Rect, GoodsTitleUse, int)"/>
    public static bool Draw(WorldBand band, Rect rect, GoodsTitleUse title, int seed)
    {
        if (Strip(title) is not { } strip) return false;
        band.Raw(rect, strip.Texture, FrameUv(strip, title.Frames, seed), Color.White, Painted(rect));
        for (var i = 0; i < Flakes && Snow is { } snow; i++)
            if (Flake(rect, seed, i, out var place, out var alpha)) band.Image(place, snow, Color.White.WithAlpha(alpha));
        return true;
    }

    static Sprite? Snow => _snow is { Alive: true } ? _snow : _snow = ArtLibrary.Sprite(Folder, "snow");

    static Sprite? Strip(GoodsTitleUse title) => title.Sprite > 0 ? ArtLibrary.Sprite(Folder, title.Sprite) : null;

    static Rect FrameUv(Sprite strip, int frames, int seed)
    {
        var size = new Vector2(strip.Texture.Width, strip.Texture.Height);
        var whole = new Rect(strip.Region.Position / size, strip.Region.Size / size);
        if (frames < 2) return whole;
        var frame = (int)((Unit(seed, 99) * frames + Clock.Unscaled * FramesPerSecond) % frames);
        var width = whole.Width / frames;
        return whole with { X = whole.X + width * frame, Width = width };
    }

    static bool Flake(Rect banner, int seed, int index, out Rect place, out float alpha)
    {
        float x = Unit(seed, 4 * index), size = Unit(seed, 4 * index + 1), speed = Unit(seed, 4 * index + 2), phase = Unit(seed, 4 * index + 3);
        var fall = (float)((phase + Clock.Unscaled / (FallMin + (FallMax - FallMin) * speed)) % 1);
        alpha = Math.Clamp(fall / 0.15f, 0, 1) * Math.Clamp((1 - fall) / 0.3f, 0, 1);
        var side = banner.Height * (FlakeMin + (FlakeMax - FlakeMin) * size);
        var center = banner.Position + banner.Size * new Vector2(0.08f + 0.84f * x + Sway * MathF.Sin(MathF.Tau * (phase + 2 * fall)), fall);
        place = new Rect(center - new Vector2(side / 2), new Vector2(side));
        return alpha > 0.02f;
    }

    /// <summary>A number from 0 to 1 that always is the same for a seed and a salt.</summary>
    static float Unit(int seed, int salt)
    {
        var hash = (uint)seed * 0x9E3779B1 ^ (uint)salt * 0x85EBCA77;
        hash = (hash ^ hash >> 15) * 0x2C1B3C6D;
        hash = (hash ^ hash >> 12) * 0x297A2D39;
        return (hash & 0xFFFFFF ^ hash >> 15) / 16777216f;
    }
}
