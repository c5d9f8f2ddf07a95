/*
 * Turns a map's ways, water, ice and rock into one ground picture. Callers first draw shapes into
 * the masks; Paint then reads them for each pixel, lays the grounds over one another in a fixed
 * order, and lets Plant scatter small things on top. Grain supplies the noise that roughens
 * borders and varies tones, and Ramp turns a tone into a colour. A mask is copied when it is first
 * read, so all drawing into it has to be done before Paint or a question such as IsWater. Places
 * and sizes are in tiles throughout.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Zor.Content;

/// <summary>
/// Paints the ground of a map. Paths, paving and water are drawn as soft masks first; their borders then break up in
/// noise, so that grass grows into the road and waves lick at the shore.
/// </summary>
sealed partial class GroundArt : IDisposable
{
    /// <summary>
    /// Points of a mask per tile, in both directions. A map of 40 by 30 tiles needs 76,800 bytes
    /// for each mask.
    /// </summary>
    const int MaskScale = 8;

    readonly int _width, _height, _seed;
    readonly GroundTheme _theme;
    readonly Mask _path, _stone, _water, _ice, _fields, _shade;
    /// <summary>
    /// Bridges that leave the water beneath them in the mask: it is still painted, but IsWater
    /// answers no inside them.
    /// </summary>
    readonly List<SKRect> _spans = [];

    /// <summary>
    /// Masks start out empty, and this object owns them until Dispose.
    /// </summary>
    public GroundArt(int width, int height, GroundTheme theme, int seed)
    {
        (_width, _height, _theme, _seed) = (width, height, theme, seed);
        (_path, _stone, _water) = (new(width, height), new(width, height), new(width, height));
        (_ice, _fields, _shade) = (new(width, height), new(width, height), new(width, height));
    }

    /// <summary>A trodden way through x, y pairs.</summary>
    public void Path(float width, params ReadOnlySpan<float> xy) => _path.Line(width, xy);

    /// <summary>A paved way.</summary>
    public void Road(float width, params ReadOnlySpan<float> xy) => _stone.Line(width, xy);

    /// <summary>
    /// Shares its mask with roads and yards, so where they overlap they merge into one pavement
    /// without a seam.
    /// </summary>
    public void Plaza(float x, float y, float rx, float ry) => _stone.Oval(x, y, rx, ry);

    public void Yard(float left, float top, float width, float height) => _stone.Box(left, top, width, height);

    public void Clearing(float x, float y, float rx, float ry) => _path.Oval(x, y, rx, ry);

    public void River(float width, params ReadOnlySpan<float> xy) => _water.Line(width, xy);

    public void Pond(float x, float y, float rx, float ry) => _water.Oval(x, y, rx, ry);

    /// <summary>A frozen lake, which bears whoever walks on it.</summary>
    public void Ice(float x, float y, float rx, float ry) => _ice.Oval(x, y, rx, ry);

    /// <summary>A frozen river.</summary>
    public void Ice(float width, params ReadOnlySpan<float> xy) => _ice.Line(width, xy);

    /// <summary>A soft shadow on the ground.</summary>
    public void Shade(float x, float y, float rx, float ry, float strength = 0.5f) => _shade.Oval(x, y, rx, ry, strength, blur: MathF.Min(rx, ry) * 0.35f);

    /// <summary>
    /// Takes the water out of the mask with a hard edge, for the picture and for IsWater alike. A
    /// river drawn later over the same place would bring it back.
    /// </summary>
    public void Bridge(float left, float top, float width, float height) => _water.Clear(left, top, width, height);

    /// <summary>
    /// The limit is a little under the 0.46 at which Shore begins to paint water, so the wet edge
    /// counts as water too. The place is not warped as it is in the picture, so the two borders
    /// differ slightly.
    /// </summary>
    public bool IsWater(float x, float y) => _water.At(x, y) > 0.42f && !_spans.Exists(span => span.Contains(x, y));

    public bool IsIce(float x, float y) => _ice.At(x, y) > 0.4f;

    /// <summary>Whether a place should stay free of what grows and lies about: ways, paving, ice and fields.</summary>
    public bool IsPaved(float x, float y) => _stone.At(x, y) > 0.4f || _path.At(x, y) > 0.45f || IsIce(x, y) || IsField(x, y);

    /// <summary>
    /// Scale is the number of pixels per tile. The caller owns the bitmap that is returned; Dispose
    /// does not touch it.
    /// </summary>
    public SKBitmap Paint(int scale)
    {
        var picture = new SKBitmap(new SKImageInfo(_width * scale, _height * scale, SKColorType.Rgba8888, SKAlphaType.Opaque));
        Ramp grass = new(_theme.Grass), path = new(_theme.Path), stone = new(_theme.Stone), water = new(_theme.Water), ice = new(GroundTheme.Ice);
        var shadow = Ramp.Of(_theme.Shadow);
        var light = Ramp.Of(_theme.Light);
        // The heights of the clouds must be complete before the rows start, because Cliff reads
        // them from several threads.
        if (_theme.Sky) Billow();
        Parallel.For(0, picture.Height, Painters.All, row =>
        {
            // A span cannot be captured by the lambda, so each row fetches its own. Rows write
            // only to their own slice, which is why they need no lock.
            var line = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan()).Slice(row * picture.Width, picture.Width);
            // Samples are taken at the middle of a pixel: at a scale of 32 the first row lies at
            // 0.0156.
            var y = (row + 0.5f) / scale;
            for (var column = 0; column < line.Length; column++)
            {
                var x = (column + 0.5f) / scale;
                float warpX = Grain.At(x * 9, y * 9) - 0.5f, warpY = Grain.At(x * 9 + 211, y * 9 + 97) - 0.5f;
                float fine = Grain.At(x * 44 + 31, y * 30), soft = Grain.At(x * 3.1f, y * 3.1f + 50);
                // Moves the reading point by up to 0.375 of a tile each way; this is what frays
                // the borders of paths, ice and water.
                float mx = x + warpX * 0.75f, my = y + warpY * 0.75f;

                // Grass in broad strokes of light and dark, with fine blades over them.
                var tone = 0.18f + 0.62f * soft + 0.34f * (Grain.At(x * 12 + 7, y * 8) - 0.5f) + 0.22f * (fine - 0.5f);
                var color = grass.At(tone);

                // From here on later layers cover earlier ones: fields, embers and gravel lie
                // under paths, paths under paving, and water and walls over them all.
                if (_theme.Sky) color = Field(color, x, y, warpX, warpY, fine);
                if (_theme.Smoulders) color = Smoulder(color, x, y, fine, water);
                if (_rock != null) color = Gravel(color, x, y, soft, fine, path);

                var p = _path.At(mx, my);
                // The light of the dunes shifts the tone of the grass ramp. On a path it sinks to
                // a fifth, so the way looks trodden flat.
                if (_theme.Dunes > 0) color = grass.At(0.3f + 0.5f * tone + _theme.Dunes * (1 - 0.8f * Step(0.1f, 0.5f, p)) * Dune(x, y));
                // Below 0.3 neither the dark fringe nor the cover has begun: the noise adds at
                // most 0.08, and cover needs 0.44.
                if (p > 0.3f)
                {
                    var cover = Step(0.44f, 0.56f, p + (fine - 0.5f) * 0.16f);
                    var earth = path.At(0.45f + 0.5f * (soft - 0.5f) + 0.4f * (fine - 0.5f) + 0.25f * (p - 0.7f));
                    color = Vector3.Lerp(color * (1 - 0.16f * Step(0.3f, 0.48f, p)), earth, cover);
                }

                // Paving is warped by at most 0.15 of a tile and fades in over a narrower range
                // than a path, so that its edge still looks laid.
                var s = _stone.At(x + warpX * 0.3f, y + warpY * 0.3f);
                if (s > 0.3f)
                {
                    var cover = Step(0.46f, 0.52f, s);
                    color = Vector3.Lerp(color * (1 - 0.3f * Step(0.3f, 0.5f, s)), Paving(x, y, s, soft, fine, stone, grass), cover);
                }

                var f = _ice.At(mx, my);
                if (f > 0.24f) color = Frozen(color, grass.At(tone + 0.1f), x, y, f, soft, fine, ice);

                var w = _water.At(mx, my);
                // Above the clouds each pixel goes through Cliff, which also lights the land's
                // edge. Elsewhere Shore changes nothing below 0.26, so most dry land can skip it.
                if (_theme.Sky) color = Cliff(color, x, y, mx, my, w, fine, stone, water);
                else if (w > 0.24f) color = Shore(color, x, y, w, fine, path, water);
                // Walls come last of the grounds because they rise in front of what lies behind
                // them.
                if (_rock != null) color = Wall(color, x, y, soft, fine, stone, grass);

                // Great soft patches of sun and cloud over everything.
                var sun = Grain.At(x * 0.8f + 300, y * 0.8f) - 0.5f;
                // Sun mixes in at most 17 percent of the light colour and cloud at most 21 percent
                // of the shadow colour.
                color = sun > 0 ? Vector3.Lerp(color, light, sun * 0.34f) : Vector3.Lerp(color, shadow, -sun * 0.42f);
                var shade = _shade.At(x, y);
                color = Vector3.Lerp(color, shadow, shade * 0.72f);
                line[column] = Ramp.Pack(color);
            }
        });
        // Plants are drawn with the canvas only after all rows are finished, since both write to
        // the same pixels.
        using (var canvas = new SKCanvas(picture))
        {
            canvas.Scale(scale);
            using var brush = new Brush(canvas);
            Plant(brush);
        }

        return picture;
    }

    /// <summary>The light on wind-blown ground: it grows toward each crest and falls into shadow behind it.</summary>
    static float Dune(float x, float y)
    {
        // Crests follow each other about every 5.2 tiles down the map, bent by slow noise. The
        // fraction climb runs from 0 just past one crest to 1 at the next.
        float bend = Grain.At(x * 0.8f + 60, y * 0.8f), across = (y + x * 0.3f) / 5.2f + bend * 1.9f, climb = across - MathF.Floor(across);
        var high = Step(0.36f, 0.66f, Grain.At(x * 1.2f + 140, y * 1.5f + 20));
        // Darkest, at -0.52, right behind a crest, back to 0 at 0.34 of the way, then rising to
        // 0.3 at the next crest. Halfway through the shadow, at 0.17, it is about -0.17.
        var light = climb < 0.34f ? -0.52f * MathF.Pow(1 - climb / 0.34f, 1.6f) : 0.3f * MathF.Pow((climb - 0.34f) / 0.66f, 2.4f);
        var ripple = MathF.Sin((y + x * 0.22f) * 13.5f + Grain.At(x * 3, y * 3) * 16);
        // The short step at the start softens the jump from light to shadow at the crest. Where
        // high is 0 the ground lies flat and only ripples remain.
        return high * light * Step(0, 0.012f, climb) + 0.045f * ripple * Grain.At(x * 2 + 9, y * 2);
    }

    /// <summary>Black plates with fire in the seams between them, thinning out toward the cold ground around.</summary>
    Vector3 Smoulder(Vector3 land, float x, float y, float fine, Ramp fire)
    {
        var heat = Step(0.53f, 0.74f, Grain.At(x * 1.3f + 33, y * 1.7f + 70) + (fine - 0.5f) * 0.08f);
        if (heat <= 0) return land;
        // The gap is 0 on a seam and grows toward the middle of a plate; bend keeps the seams from
        // running straight.
        float bend = (Grain.At(x * 8, y * 8) - 0.5f) * 0.5f, gap = Cell(x / 1.9f + bend, y / 1.45f + bend).Gap + (fine - 0.5f) * 0.03f;
        var color = land * (1 - 0.45f * heat);
        // A wide dim glow comes first, then the bright core. The core narrows as heat falls, from
        // 0.075 at full heat to 0.027 at 0.2, so the fire thins out before it ends.
        color = Vector3.Lerp(color, fire.At(0.3f), 0.75f * heat * heat * (1 - Step(0.02f, 0.26f, gap)));
        return Vector3.Lerp(color, fire.At(0.5f + 0.5f * heat), heat * (1 - Step(0.012f, 0.06f * heat + 0.015f, gap)));
    }

    /// <summary>Irregular flagstones: each its own tone, lit at the upper left, with dark joints where moss grows.</summary>
    Vector3 Paving(float x, float y, float mask, float soft, float fine, Ramp stone, Ramp moss)
    {
        const float Size = 1.05f;
        var (gap, who, to) = Cell(x / Size, y / Size * 1.15f);
        var own = (who & 255) / 255f;
        // The way to the middle points right and down from a pixel at the upper left of its stone,
        // so the sum is positive there and the tone lighter.
        var tone = 0.35f + 0.4f * own + 0.2f * (soft - 0.5f) + 0.3f * (fine - 0.5f) + 0.22f * Math.Clamp(to.X + to.Y, -0.6f, 0.6f);
        var color = stone.At(tone);
        var joint = 1 - Step(0.03f, 0.11f, gap + (fine - 0.5f) * 0.05f);
        // Moss takes over the joints where the slow noise is high or the mask is thin, which is
        // toward the rim of the paving.
        var dirt = Vector3.Lerp(stone.At(0) * 0.62f, moss.At(0.15f), Step(0.45f, 0.75f, soft + (1 - mask) * 0.5f));
        return Vector3.Lerp(color, dirt, joint * 0.85f);
    }

    /// <summary>
    /// The irregular cell that a point lies in: how far its border is, a number of its own and the way to its middle.
    /// </summary>
    (float Gap, int Who, Vector2 To) Cell(float u, float v)
    {
        int cx = (int)MathF.Floor(u), cy = (int)MathF.Floor(v);
        float nearest = 9, second = 9;
        var who = 0;
        Vector2 to = default;
        // Nine cells are enough to find the nearest middle: a point's own middle is at most 0.97
        // away in this measure, while any middle two cells off is at least 1.19 away.
        for (var j = -1; j <= 1; j++)
        {
            for (var i = -1; i <= 1; i++)
            {
                var h = Noise.Hash(cx + i, cy + j, _seed);
                float px = cx + i + 0.5f + ((h & 255) / 255f - 0.5f) * 0.62f, py = cy + j + 0.5f + ((h >> 8 & 255) / 255f - 0.5f) * 0.62f;
                // More than half of the distance is the larger of the two sides, which makes the
                // cells squarer than plain distance would.
                float dx = px - u, dy = py - v, d = MathF.Max(MathF.Abs(dx), MathF.Abs(dy)) * 0.55f + MathF.Sqrt(dx * dx + dy * dy) * 0.45f;
                // A new nearest pushes the old one down to second. The number kept for the cell
                // comes from higher bits than those that place its middle, so tone and place are
                // not linked.
                if (d < nearest) (second, nearest, who, to) = (nearest, d, (int)(h >> 16), new(dx, dy));
                else if (d < second) second = d;
            }
        }

        // Where the two nearest middles are equally far the difference is 0, and that is the
        // border.
        return (second - nearest, who, to);
    }

    /// <summary>Dark clear ice under a bank of snow, with long cracks, and drifts that the wind has left on it.</summary>
    Vector3 Frozen(Vector3 land, Vector3 snow, float x, float y, float mask, float soft, float fine, Ramp ice)
    {
        // The bank throws a thin blue shadow before the ice begins.
        land *= 1 - 0.2f * Step(0.3f, 0.45f, mask);
        if (mask < 0.42f) return land;
        var depth = Step(0.45f, 0.95f, mask);
        var color = ice.At(0.72f - 0.5f * depth + 0.34f * (soft - 0.5f) + 0.1f * (fine - 0.5f));
        // Cracks run between great plates, and finer ones across them.
        var bend = (Grain.At(x * 7, y * 7) - 0.5f) * 0.2f;
        // Cell's border serves as the crack. The finer net below is shifted to other cells, has
        // half the strength and shows only where the slow noise is high; taking the larger value
        // keeps crossings from adding up.
        var crack = 1 - Step(0.004f, 0.03f, Cell(x / 5.2f + bend, y / 4.1f + bend).Gap);
        crack = MathF.Max(crack, 0.5f * (1 - Step(0.004f, 0.022f, Cell(x / 2.1f - bend + 40, y / 1.7f + bend + 9).Gap)) * Step(0.5f, 0.7f, soft));
        color = Vector3.Lerp(color, ice.At(1), crack * 0.75f);
        // Long pale gleams lie across the whole lake.
        var gleam = Grain.At((x + y * 0.8f) * 2.2f, (x - y) * 0.35f + 70);
        color = Vector3.Lerp(color, ice.At(1), Step(0.62f, 0.82f, gleam) * 0.4f);
        var drift = Step(0.58f, 0.7f, Grain.At(x * 3 + 120, y * 6 + 33) + (fine - 0.5f) * 0.12f - 0.12f * depth);
        color = Vector3.Lerp(color, snow, drift * 0.85f);
        // The blend starts from 0 at 0.42, the same value at which the early return ends, so no
        // line shows between them.
        return Vector3.Lerp(land, color, Step(0.42f, 0.5f, mask));
    }

    static Vector3 Shore(Vector3 land, float x, float y, float w, float fine, Ramp path, Ramp water)
    {
        // From the land inward: a strip of the path's earth, then darker wet ground, then water
        // from 0.46 on.
        land = Vector3.Lerp(land, path.At(0.35f + 0.5f * (fine - 0.5f)), Step(0.26f, 0.36f, w) * 0.8f);
        land *= 1 - 0.35f * Step(0.38f, 0.47f, w);
        if (w < 0.46f) return land;
        var depth = Step(0.5f, 1, w);
        // Ripples are the thin places where two slow noises meet.
        var ripple = 1 - MathF.Abs(Grain.At(x * 5, y * 11 + 40) - Grain.At(x * 6 + 90, y * 9)) * 9;
        // Foam is a band that starts at 0.46 and has died away by about 0.6. Fine noise moves only
        // its inner side, so that side looks ragged.
        var foam = Step(0.46f, 0.5f, w) * (1 - Step(0.52f, 0.6f, w + (fine - 0.5f) * 0.08f));
        var color = water.At(0.72f - 0.62f * depth + 0.1f * (fine - 0.5f) + 0.22f * MathF.Max(0, ripple) * (1 - 0.4f * depth));
        return Vector3.Lerp(color, water.At(1) * 0.55f + new Vector3(0.45f), foam * 0.75f);
    }

    /// <summary>Tufts, flowers, pebbles and fallen leaves, dense in the wild and none on the paving.</summary>
    void Plant(Brush brush)
    {
        // The dice depend only on the map's seed, so a map gets the same plants each time it is
        // painted.
        var dice = new Dice(_seed * 31 + 5);
        var count = (int)(_width * _height * _theme.Tufts);
        for (var i = 0; i < count; i++)
        {
            // Every value is drawn before the place is judged, so a refused place uses up its
            // throws as well. Changing the order or number of throws would move all later plants.
            float x = dice.Next(0, _width), y = dice.Next(0, _height), kind = dice.Next(), size = dice.Next(0.7f, 1.25f);
            var hue = dice.Next(_theme.Flowers.Length);
            if (IsWater(x, y) || IsIce(x, y) || IsField(x, y) || IsRock(x, y)) continue;
            // Stricter than the 0.4 of IsPaved, to keep plants off the soft rim of the paving too.
            var paved = _stone.At(x, y) > 0.3f;
            // In the wild, a kind under 0.84 becomes a tuft; the rest become flowers, but only
            // where the noise is high, so they stand in groups. On a path only a kind over 0.9
            // leaves a pebble.
            if (!paved && _path.At(x, y) < 0.4f)
            {
                if (kind < 0.84f) Tuft(brush, x, y, size, dice);
                else if (Grain.At(x * 4 + 9, y * 4) > 0.5f) Flower(brush, x, y, size, _theme.Flowers[hue]);
            }
            else if (kind > 0.9f && !paved) Pebble(brush, x, y, size);
        }
    }

    void Tuft(Brush brush, float x, float y, float size, Dice dice)
    {
        var dark = _theme.Grass[0].Shade(0.12f).Fade(0.6f);
        var bright = _theme.Grass[^1].Fade(0.75f);
        brush.Oval(x, y, 0.16f * size, 0.05f * size, dark.Fade(0.7f));
        for (var blade = 0; blade < 4; blade++)
        {
            // The four blades lean by -1.5, -0.5, 0.5 and 1.5 parts. Feet take 0.4 of the lean and
            // tips 1.6, so the tuft opens like a fan.
            float lean = (blade - 1.5f) * 0.085f * size, tall = dice.Next(0.13f, 0.27f) * size;
            brush.Stroke(new Vector2(x + lean * 0.4f, y), new Vector2(x + lean * 1.6f, y - tall), blade % 2 == 0 ? dark : bright, 0.032f);
        }
    }

    static void Flower(Brush brush, float x, float y, float size, SKColor color)
    {
        var r = 0.05f * size;
        brush.Oval(x, y + r * 2.2f, r * 2, r * 0.9f, Palette.Ink.Fade(0.25f));
        for (var i = 0; i < 5; i++)
        {
            var petal = Shape.Polar(i * 72 - 90, r * 1.05f);
            brush.Dot(x + petal.X, y + petal.Y, r * 0.85f, color);
        }

        brush.Dot(x, y, r * 0.6f, Palette.Amber);
    }

    void Pebble(Brush brush, float x, float y, float size)
    {
        var r = 0.07f * size;
        brush.Oval(x + r * 0.3f, y + r * 0.4f, r * 1.2f, r * 0.75f, Palette.Ink.Fade(0.3f));
        // Lies between a shadow moved to the lower right and a gleam at the upper left. The theme
        // needs at least two stone colours for this.
        brush.Oval(x, y, r, r * 0.72f, _theme.Stone[1]);
        brush.Oval(x - r * 0.25f, y - r * 0.22f, r * 0.5f, r * 0.3f, _theme.Stone[^1]);
    }

    /// <summary>
    /// Eases from 0 to 1 with no corner at either end: from 0.44 to 0.56, a value of 0.5 gives 0.5
    /// and 0.47 gives about 0.16. The two limits must differ, as their difference is the divisor.
    /// </summary>
    static float Step(float from, float to, float value)
    {
        var t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    public void Dispose()
    {
        _path.Dispose();
        _stone.Dispose();
        _water.Dispose();
        _ice.Dispose();
        _shade.Dispose();
        _fields.Dispose();
        _rock?.Dispose();
    }

    /// <summary>A soft picture of where something lies, 0 to 1, in tile coordinates.</summary>
    sealed class Mask : IDisposable
    {
        readonly SKBitmap _bitmap;
        readonly SKCanvas _canvas;
        readonly Brush _brush;
        readonly int _width, _height;

        public Mask(int width, int height)
        {
            (_width, _height) = (width * MaskScale, height * MaskScale);
            _bitmap = new SKBitmap(new SKImageInfo(_width, _height, SKColorType.Gray8, SKAlphaType.Opaque));
            _canvas = new SKCanvas(_bitmap);
            _canvas.Clear(SKColors.Black);
            // Shapes and blurs can then be given in tiles; only At has to convert.
            _canvas.Scale(MaskScale);
            _brush = new Brush(_canvas);
        }

        public void Line(float width, ReadOnlySpan<float> xy) => _brush.Soft(Shape.Line(xy), SKColors.White, 0.42f, width);

        public void Oval(float x, float y, float rx, float ry, float strength = 1, float blur = 0.5f) =>
            _brush.Soft(Shape.Oval(x, y, rx, ry), SKColors.White.Fade(strength), blur);

        public void Cut(float width, ReadOnlySpan<float> xy) => _brush.Soft(Shape.Line(xy), SKColors.Black, 0.42f, width);

        /// <summary>
        /// Paints black and so lowers the mask: in the water an island appears, in the rock a
        /// valley.
        /// </summary>
        public void Raise(float x, float y, float rx, float ry) => _brush.Soft(Shape.Oval(x, y, rx, ry), SKColors.Black, 0.5f);

        /// <summary>
        /// Callers that fill a whole map start 2 tiles outside it, so that the soft rim and round
        /// corners fall beyond the border.
        /// </summary>
        public void Box(float left, float top, float width, float height) => _brush.Soft(Shape.Box(left, top, width, height, 0.4f), SKColors.White, 0.3f);

        public void Clear(float left, float top, float width, float height) => _brush.Flat(Shape.Box(left, top, width, height), SKColors.Black);

        public float At(float x, float y)
        {
            // Values belong to the middle of a point, hence the half. The upper limit keeps a
            // right neighbour in reach: with 80 points the index stops at 78. Places off the map
            // read its edge.
            float fx = Math.Clamp(x * MaskScale - 0.5f, 0, _width - 1.001f), fy = Math.Clamp(y * MaskScale - 0.5f, 0, _height - 1.001f);
            int ix = (int)fx, iy = (int)fy;
            fx -= ix;
            fy -= iy;
            var pixels = _pixels ??= MemoryMarshal.AsBytes(_bitmap.GetPixelSpan()).ToArray();
            // Rows are stepped by RowBytes, as a bitmap may pad them beyond its width.
            int at = iy * _bitmap.RowBytes + ix, below = Math.Min(_height - 1, iy + 1) * _bitmap.RowBytes + ix;
            float top = pixels[at] + (pixels[at + 1] - pixels[at]) * fx, low = pixels[below] + (pixels[below + 1] - pixels[below]) * fx;
            return (top + (low - top) * fy) * (1 / 255f);
        }

        /// <summary>
        /// The copy that At reads, made on its first call. It is not renewed, so anything drawn
        /// afterwards stays unseen.
        /// </summary>
        byte[]? _pixels;

        public void Dispose()
        {
            _brush.Dispose();
            _canvas.Dispose();
            _bitmap.Dispose();
        }
    }
}

/// <summary>A ready-made field of fractal noise that repeats every 512 cells, quick to look up.</summary>
static class Grain
{
    /// <summary>
    /// Must stay a power of two, because At wraps its indices with a bit mask.
    /// </summary>
    const int Size = 512;
    static readonly float[] Field = Make();

    static float[] Make()
    {
        var field = new float[Size * Size];
        float low = 1, high = 0;
        for (var y = 0; y < Size; y++)
            for (var x = 0; x < Size; x++)
            {
                float sum = 0;
                for (var octave = 0; octave < 4; octave++)
                {
                    // Whole periods in every octave make the field tile.
                    var period = 64 << octave;
                    // The periods are 64, 128, 256 and 512, so features are 8, 4, 2 and 1 cells
                    // wide, and each octave weighs half as much as the one before.
                    sum += Tiled(x * period / (float)Size, y * period / (float)Size, period, octave) / (1 << octave);
                }

                field[y * Size + x] = sum;
                (low, high) = (MathF.Min(low, sum), MathF.Max(high, sum));
            }

        // Stretches the sums to the full range from 0 to 1, which the limits used throughout the
        // painting rely on.
        for (var i = 0; i < field.Length; i++) field[i] = (field[i] - low) / (high - low);
        return field;
    }

    static float Tiled(float x, float y, int period, int seed)
    {
        int ix = (int)x, iy = (int)y;
        float fx = x - ix, fy = y - iy;
        fx = fx * fx * (3 - 2 * fx);
        fy = fy * fy * (3 - 2 * fy);
        // The right and lower neighbours wrap at the period: after column 63 of 64 comes column 0,
        // so opposite edges meet.
        float a = Noise.Cell(ix, iy, seed), b = Noise.Cell((ix + 1) % period, iy, seed);
        float c = Noise.Cell(ix, (iy + 1) % period, seed), d = Noise.Cell((ix + 1) % period, (iy + 1) % period, seed);
        return a + (b - a) * fx + (c - a + (a - b - c + d) * fx) * fy;
    }

    /// <summary>Noise in [0, 1]; features are about eight cells wide.</summary>
    public static float At(float x, float y)
    {
        // Floor, not a plain cast, keeps the fraction positive left of zero: -0.25 gives cell -1
        // and fraction 0.75.
        int ix = (int)MathF.Floor(x), iy = (int)MathF.Floor(y);
        float fx = x - ix, fy = y - iy;
        // The sum binds before the mask, so 511 is followed by 0, and -1 reads cell 511.
        int x0 = ix & Size - 1, x1 = ix + 1 & Size - 1, top = (iy & Size - 1) * Size, low = (iy + 1 & Size - 1) * Size;
        float a = Field[top + x0], c = Field[low + x0];
        a += (Field[top + x1] - a) * fx;
        c += (Field[low + x1] - c) * fx;
        return a + (c - a) * fy;
    }
}

/// <summary>A row of colours that blends from one to the next.</summary>
sealed class Ramp
{
    readonly Vector3[] _steps = new Vector3[256];

    /// <summary>
    /// Needs at least two colours, since each entry mixes a neighbouring pair.
    /// </summary>
    public Ramp(SKColor[] colors)
    {
        for (var i = 0; i < _steps.Length; i++)
        {
            var t = i / 255f * (colors.Length - 1);
            // The last entry would start at the last colour and have no partner. Held one lower,
            // it mixes the final pair fully: with four colours, entry 255 takes pair 2 at 1.
            var at = Math.Min(colors.Length - 2, (int)t);
            _steps[i] = Of(Tone.Mix(colors[at], colors[at + 1], t - at));
        }
    }

    /// <summary>
    /// Tones beyond the range take the end colours, so callers may add up noise without clamping
    /// it.
    /// </summary>
    public Vector3 At(float t) => _steps[(int)(Math.Clamp(t, 0, 1) * 255)];

    public static Vector3 Of(SKColor c) => new Vector3(c.Red, c.Green, c.Blue) / 255;

    public static uint Pack(Vector3 c)
    {
        // The factor lets 1 become 255 but never 256, which would spill into the next channel.
        c = Vector3.Clamp(c, Vector3.Zero, Vector3.One) * 255.99f;
        // Red sits in the lowest byte, which on a little-endian machine gives the byte order of
        // Rgba8888; alpha is always full.
        return (uint)c.X | (uint)c.Y << 8 | (uint)c.Z << 16 | 0xFF000000;
    }
}
