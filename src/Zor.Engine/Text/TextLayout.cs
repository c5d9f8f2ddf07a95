using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Zor.Engine;

/// <summary>Colours and pictures inside a text, indexed by its characters. A picture stands in the place of U+FFFC.</summary>
public sealed class TextMarks(int length)
{
    /// <summary>Null = the colour the text is drawn with; its alpha multiplies these.</summary>
    public Color?[] Colors { get; } = new Color?[length];
    public Sprite?[] Sprites { get; } = new Sprite?[length];
}

/// <summary>Characters <paramref name="Start"/> up to <paramref name="End"/>; blanks at which a line was wrapped add no width.</summary>
public readonly record struct TextLine(int Start, int End, float Width);

/// <summary>
/// A text broken into lines and measured, in the units of its font size. Advances scale linearly, so it breaks at the same
/// places at every scale; glyphs are rendered when it is drawn, at their final pixel size. Needs no graphics device.
/// </summary>
public sealed class TextLayout
{
    readonly record struct Glyph(FontGlyph Source, float X, int Character);
    record struct Placed(CachedGlyph Glyph, int Character);
    readonly record struct Key(string Text, Font Font, FontStyle Style, float Size, float Width);

    /// <summary>Seconds a layout is kept after its last use.</summary>
    const double KeptFor = 10;

    static readonly Dictionary<Key, TextLayout> Cache = [];
    static int _version;
    static double _nextSweep;

    readonly Font _font;
    readonly FontStyle _style;
    readonly TextMarks? _marks;
    readonly List<TextLine> _lines = [];
    readonly List<Glyph> _glyphs = [];
    /// <summary>Where each line's glyphs end.</summary>
    readonly List<int> _glyphEnds = [];
    readonly float[] _carets;
    double _usedAt;

    // The glyphs as last rendered; kept until the scale or the outline changes.
    Placed[] _faces = [], _rims = [];
    (float Scale, float Grow, float Rim, int Generation) _rendered;

    TextLayout(string text, TextMarks? marks, Font font, FontStyle style, float size, float width, float indent = 0)
    {
        (Text, _marks, _font, _style, FontSize) = (text, marks, font, style, size);
        _carets = new float[text.Length + 1];
        new Breaker(this, width, indent).Run();
        foreach (var line in _lines) Size = Vector2.Max(Size, new Vector2(line.Width, 0));
        Size = new Vector2(Size.X, _lines.Count * LineHeight);
    }

    /// <summary>The composed text; all indices of this class count in it.</summary>
    public string Text { get; }
    public float FontSize { get; }
    public float LineHeight => _font.LineHeight(FontSize);
    /// <summary>The widest line, and the height of all.</summary>
    public Vector2 Size { get; }
    public IReadOnlyList<TextLine> Lines => _lines;

    /// <summary>The layout of a text, from the cache when it was used lately.</summary>
    /// <param name="font">Null = the default font.</param>
    /// <param name="size">0 = the font's default.</param>
    /// <param name="width">Where lines are wrapped.</param>
    public static TextLayout Get(string text, Font? font = null, FontStyle style = FontStyle.Normal, float size = 0, float width = float.PositiveInfinity)
    {
        font ??= Font.Default;
        if (size <= 0) size = font.DefaultSize;
        if (_version != Font.Version)
        {
            Cache.Clear();
            _version = Font.Version;
        }

        ref var layout = ref CollectionsMarshal.GetValueRefOrAddDefault(Cache, new Key(text, font, style, size, width), out _);
        layout ??= new TextLayout(Compose(text), null, font, style, size, width);
        layout._usedAt = Clock.RealTime;
        return layout;
    }

    /// <summary>A layout with colours and pictures, which the caller keeps. The text must be composed (NFC) already.</summary>
    /// <param name="indent">How far all lines but the first are moved in.</param>
    public static TextLayout Create(string text, TextMarks marks, Font? font, FontStyle style, float size, float width = float.PositiveInfinity, float indent = 0)
        => new(text, marks, font ?? Font.Default, style, size, width, indent);

    /// <summary>One line cut to a width, with "…" at its end when something is missing.</summary>
    public static string Shorten(string text, float width, Font? font = null, FontStyle style = FontStyle.Normal, float size = 0)
    {
        var layout = Get(text, font, style, size);
        if (layout.Size.X <= width && layout._lines.Count == 1) return text;
        var room = width - Get("…", font, style, size).Size.X;
        var end = layout._lines[0].End;
        while (end > 0 && layout._carets[end] > room) end--;
        if (end > 0 && char.IsHighSurrogate(layout.Text[end - 1])) end--;
        return layout.Text[..end].TrimEnd() + "…";
    }

    public static string Compose(string text)
    {
        try
        {
            return text.IsNormalized() ? text : text.Normalize();
        }
        catch (ArgumentException)
        {
            return text; // Half a surrogate pair: shown as a box.
        }
    }

    /// <summary>Drops layouts that were not used for a while; the host calls it between frames.</summary>
    internal static void Trim()
    {
        if (Clock.RealTime < _nextSweep) return;
        _nextSweep = Clock.RealTime + KeptFor;
        foreach (var (key, layout) in Cache)
            if (layout._usedAt < Clock.RealTime - KeptFor) Cache.Remove(key);
    }

    public int LineOf(int index)
    {
        var line = 0;
        while (line + 1 < _lines.Count && _lines[line + 1].Start <= index) line++;
        return line;
    }

    /// <summary>Distance of the caret before this character from the start of its line; the text's length asks for its end.</summary>
    public float CaretX(int index) => _carets[index];

    /// <summary>The top left corner of a line when the text stands in a box.</summary>
    public Vector2 LineStart(int line, Rect box, TextAnchor anchor)
    {
        var x = ((int)anchor % 3) switch { 0 => 0, 1 => (box.Width - _lines[line].Width) / 2, _ => box.Width - _lines[line].Width };
        var y = ((int)anchor / 3) switch { 0 => 0, 1 => (box.Height - Size.Y) / 2, _ => box.Height - Size.Y };
        return new Vector2(box.X + x, box.Y + y + line * LineHeight);
    }

    /// <summary>The place of a character when the text stands in a box.</summary>
    public Rect CharacterBox(int index, Rect box, TextAnchor anchor)
    {
        var line = LineOf(index);
        var end = index + 1 < _lines[line].End ? _carets[index + 1] : MathF.Max(_lines[line].Width, _carets[index]);
        var start = LineStart(line, box, anchor);
        return new Rect(start.X + _carets[index], start.Y, end - _carets[index], LineHeight);
    }

    /// <summary>The caret position nearest to a point.</summary>
    public int IndexAt(Vector2 point, Rect box, TextAnchor anchor)
    {
        var line = Math.Clamp((int)MathF.Floor((point.Y - LineStart(0, box, anchor).Y) / LineHeight), 0, _lines.Count - 1);
        var x = point.X - LineStart(line, box, anchor).X;
        var index = _lines[line].Start;
        while (index < _lines[line].End && x > (_carets[index] + CaretAfter(index, line)) / 2) index++;
        if (index > 0 && index < Text.Length && char.IsLowSurrogate(Text[index])) index++;
        return index;
    }

    float CaretAfter(int index, int line) => index + 1 < _lines[line].End || line == _lines.Count - 1 ? _carets[index + 1] : _lines[line].Width;

    /// <summary>Writes the glyphs of the text in a box, the rim of all letters first.</summary>
    public void Draw(QuadList quads, in Matrix3x2 matrix, Rect box, TextAnchor anchor, Color color, Outline? outline = null)
    {
        var scale = MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));
        if (_glyphs.Count == 0 || color.A <= 0 || !(scale > 0)) return;
        var em = FontSize * scale;
        // The outline's shares are those of a distance field that reaches about a ninth of an em. A rim of less than a pixel,
        // or of less than a fifteenth of the letters, sets nothing off.
        var least = MathF.Max(1, em * 0.07f);
        float grow = outline is { } o ? o.Dilate * em * 0.05f : 0, rim = outline is { } p ? grow + MathF.Max(least, p.Width * em * 0.1125f) : 0;
        if (_rendered != (scale, grow, rim, GlyphCache.Generation)) Render(scale, grow, rim);
        if (outline is { } rimmed) DrawAll(_rims, quads, matrix, scale, box, anchor, rimmed.Color with { A = rimmed.Color.A * color.A }, false);
        DrawAll(_faces, quads, matrix, scale, box, anchor, color, true);
    }

    void Render(float scale, float grow, float rim)
    {
        if (_faces.Length == 0) _faces = new Placed[_glyphs.Count];
        if (rim > 0 && _rims.Length == 0) _rims = new Placed[_glyphs.Count];
        var slanted = _style.HasFlag(FontStyle.Italic);
        for (var i = 0; i < _glyphs.Count; i++)
        {
            var glyph = _glyphs[i];
            if (_marks?.Sprites[glyph.Character] != null) continue;
            float x = MathF.Round(glyph.X * scale * GlyphCache.Phases) / GlyphCache.Phases, pen = MathF.Floor(x);
            var phase = (int)((x - pen) * GlyphCache.Phases);
            _faces[i] = Place(glyph, pen, phase, grow, false);
            if (rim > 0) _rims[i] = Place(glyph, pen, phase, rim, true);
        }

        _rendered = (scale, grow, rim, GlyphCache.Generation);

        Placed Place(in Glyph glyph, float pen, int phase, float by, bool hollow)
        {
            var cached = GlyphCache.Get(glyph.Source, FontSize * scale, phase, slanted, by, hollow);
            return new Placed(cached with { Offset = cached.Offset + new Vector2(pen, 0) }, glyph.Character);
        }
    }

    void DrawAll(Placed[] glyphs, QuadList quads, in Matrix3x2 matrix, float scale, Rect box, TextAnchor anchor, Color color, bool face)
    {
        var upright = matrix is { M12: 0, M21: 0, M11: > 0, M22: > 0 };
        var rgba = color.ToRgba();
        var next = 0;
        for (var line = 0; line < _lines.Count; line++)
        {
            var start = LineStart(line, box, anchor) + new Vector2(0, _font.Ascent(FontSize));
            var pen = Vector2.Transform(start, matrix);
            if (upright)
            {
                pen = new Vector2(MathF.Round(pen.X), MathF.Round(pen.Y));
                if (pen.Y + LineHeight * scale < quads.Clip.Y || pen.Y - LineHeight * scale > quads.Clip.Bottom)
                {
                    next = _glyphEnds[line];
                    continue;
                }
            }

            for (; next < _glyphEnds[line]; next++)
            {
                ref var placed = ref glyphs[next];
                if (_marks != null)
                {
                    if (_marks.Sprites[_glyphs[next].Character] is { } sprite)
                    {
                        if (face) DrawSprite(quads, matrix, sprite, start + new Vector2(_glyphs[next].X, -_font.Ascent(FontSize)), color.A);
                        continue;
                    }

                    var own = face ? _marks.Colors[placed.Character] ?? color : color;
                    rgba = (own with { A = color.A * (_marks.Colors[placed.Character]?.A ?? 1) }).ToRgba();
                    if (rgba >> 24 == 0) continue;
                }

                if (placed.Glyph.Page is not { } page) continue;
                var corner = pen + placed.Glyph.Offset;
                if (upright) quads.AddUpright(page, corner, corner + placed.Glyph.Size, placed.Glyph.UvA, placed.Glyph.UvC, rgba);
                else DrawTurned(quads, matrix, scale, start, placed.Glyph, rgba);
            }
        }
    }

    static void DrawTurned(QuadList quads, in Matrix3x2 matrix, float scale, Vector2 start, in CachedGlyph glyph, uint rgba)
    {
        Vector2 a = start + glyph.Offset / scale, c = a + glyph.Size / scale;
        Vector2 uvA = new(glyph.UvA.X, 1 - glyph.UvA.Y), uvC = new(glyph.UvC.X, 1 - glyph.UvC.Y);
        quads.Add(glyph.Page,
            new(Vector2.Transform(a, matrix), uvA, rgba),
            new(Vector2.Transform(new(c.X, a.Y), matrix), new(uvC.X, uvA.Y), rgba),
            new(Vector2.Transform(c, matrix), uvC, rgba),
            new(Vector2.Transform(new(a.X, c.Y), matrix), new(uvA.X, uvC.Y), rgba));
    }

    void DrawSprite(QuadList quads, in Matrix3x2 matrix, Sprite sprite, Vector2 corner, float alpha)
    {
        var region = sprite.Region;
        var uv = new Rect(region.X / sprite.Texture.Width, region.Y / sprite.Texture.Height, region.Width / sprite.Texture.Width, region.Height / sprite.Texture.Height);
        quads.Add(sprite.Texture, matrix, new Rect(corner.X, corner.Y, SpriteWidth(sprite), LineHeight), uv, Color.White.WithAlpha(alpha));
    }

    float SpriteWidth(Sprite sprite) => LineHeight * sprite.Region.Width / sprite.Region.Height;

    /// <summary>Breaks the text after blanks, between Chinese characters, and inside words that are longer than a line.</summary>
    ref struct Breaker(TextLayout layout, float width, float indent)
    {
        // Chinese marks that begin no line, and those that end none.
        const string NotFirst = "、。，．：；！？）」』】〉》〕", NotLast = "（「『【〈《〔";

        readonly string _text = layout.Text;
        int _lineStart;
        float _x;
        // The last place where this line may end: the character and glyph after it, and the width without trailing blanks.
        int _breakAt, _breakGlyph;
        float _breakWidth;
        float _inkWidth;
        FontGlyph _previous;
        int _previousCode;

        public void Run()
        {
            for (var i = 0; i < _text.Length;)
            {
                var code = Rune.TryGetRuneAt(_text, i, out var rune) ? rune.Value : _text[i];
                var length = code > 0xFFFF ? 2 : 1;
                if (code == '\n')
                {
                    layout._carets[i] = _x;
                    EndLine(i, layout._glyphs.Count, _x, i + 1);
                }
                else Add(code, i);
                if (length == 2) layout._carets[i + 1] = layout._carets[i];
                i += length;
            }

            layout._carets[_text.Length] = _x;
            EndLine(_text.Length, layout._glyphs.Count, _x > width ? _inkWidth : _x, _text.Length);
        }

        void Add(int code, int index)
        {
            if (IsChinese(code) && IsChinese(_previousCode) && !NotFirst.Contains((char)code) && !NotLast.Contains((char)_previousCode)) AllowBreak(index);
            var glyph = layout._font.Glyph(code == '\t' ? ' ' : code, layout._style.HasFlag(FontStyle.Bold));
            var advance = Advance(code, index, glyph);
            if (_previous.Face == glyph.Face && index > _lineStart) _x += glyph.Face.Kerning(_previous.Index, glyph.Index) * layout.FontSize;
            var blank = code is ' ' or '\t' or 0x3000;
            if (!blank && _x + advance > width + 0.01f && index > _lineStart) Wrap(index);
            layout._carets[index] = _x;
            if (IsShown(code) && !blank) layout._glyphs.Add(new Glyph(glyph, _x, index));
            _x += advance;
            if (!blank) _inkWidth = _x;
            (_previous, _previousCode) = (glyph, code);
            if (blank) AllowBreak(index + 1);
        }

        readonly float Advance(int code, int index, in FontGlyph glyph)
        {
            if (code == 0xFFFC && layout._marks?.Sprites[index] is { } sprite) return layout.SpriteWidth(sprite);
            if (!IsShown(code)) return 0;
            return glyph.Advance * (code == '\t' ? 4 : 1) * layout.FontSize;
        }

        void AllowBreak(int index) => (_breakAt, _breakGlyph, _breakWidth) = (index, layout._glyphs.Count, _inkWidth);

        void Wrap(int index)
        {
            // A word gains no room below one that is shorter than the indent.
            if (_breakAt <= _lineStart || _breakWidth < indent) AllowBreak(index);
            int from = _breakAt, glyph = _breakGlyph;
            float shift = (from < index ? layout._carets[from] : _x) - indent, ink = _inkWidth, end = _x;
            EndLine(from, glyph, _breakWidth, from);
            // What stood after the break moves to the start of the new line.
            for (var i = from; i < index; i++) layout._carets[i] -= shift;
            for (var i = glyph; i < layout._glyphs.Count; i++) layout._glyphs[i] = layout._glyphs[i] with { X = layout._glyphs[i].X - shift };
            (_x, _inkWidth) = (end - shift, MathF.Max(0, ink - shift));
        }

        void EndLine(int end, int glyphEnd, float lineWidth, int nextStart)
        {
            layout._lines.Add(new TextLine(_lineStart, end, lineWidth));
            layout._glyphEnds.Add(glyphEnd);
            (_lineStart, _breakAt, _x, _inkWidth, _previousCode) = (nextStart, nextStart, indent, 0, 0);
        }

        static bool IsChinese(int code) => code is >= 0x2E80 and < 0xA000 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFF0 or >= 0x20000 and < 0x40000;

        /// <summary>False for control characters and marks without width.</summary>
        static bool IsShown(int code) => code >= ' ' && code is not (0x7F or 0xAD or 0xFEFF or >= 0x200B and <= 0x200F or >= 0xFE00 and <= 0xFE0F) || code == '\t';
    }
}
