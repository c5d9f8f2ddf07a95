/*
 * Turns a fixed table of outline strings into a face with the same contract as a font file, so
 * that Face.Rasterize can draw it. The constructor parses the whole table once, when Instance is
 * created; after that the map and the outlines are only read. Font.Glyph asks Instance after the
 * font's own faces and before the fallbacks. The glyph number it gets leads to Advance and,
 * through Face.Rasterize, to Outline and Release, which belong together because the vertices are
 * handed out in unmanaged memory.
 */
using System.Globalization;
using static StbTrueTypeSharp.StbTrueType;

namespace Zor.Engine;

/// <summary>
/// The few symbols of the interface that text fonts lack, drawn here so that they look the same on every machine.
/// An outline is a list of contours on an em of 1000 units, y up from the baseline: "M x y" starts one, "L x y" draws a line,
/// "Q cx cy x y" a curve. Outer contours run clockwise, holes the other way round.
/// </summary>
sealed unsafe class SymbolFace : Face
{
    /// <summary>
    /// The place in this table plus one is the glyph number, so ▸ is glyph 1. Where an outline is
    /// joined from several strings, each further piece begins with a space, or its "M" would stick
    /// to the number before it.
    /// </summary>
    static readonly (string Characters, int Advance, string Outline)[] Symbols =
    [
        ("▸", 560, "M 90 620 L 470 365 L 90 110"),
        ("◂", 560, "M 470 620 L 470 110 L 90 365"),
        ("▴", 620, "M 310 560 L 565 180 L 55 180"),
        ("▾", 620, "M 55 560 L 565 560 L 310 180"),
        ("◈", 860, "M 430 770 L 820 365 L 430 -40 L 40 365 M 430 680 L 125 365 L 430 50 L 735 365 M 430 530 L 590 365 L 430 200 L 270 365"),
        ("✦", 820, "M 410 780 Q 445 400 790 365 Q 445 330 410 -50 Q 375 330 30 365 Q 375 400 410 780"),
        ("✔", 820, "M 50 350 Q 130 430 190 420 Q 250 400 320 250 Q 500 570 760 760 L 790 720 Q 560 480 380 20 Q 330 -10 270 20 Q 200 240 50 350"),
        ("⚔", 980, "M 60 760 L 200 730 L 565 345 L 645 425 L 710 360 L 640 290 L 800 120 L 850 130 L 910 70 L 810 -30 L 750 30 L 760 80 L 590 240 L 520 170 L 455 235 L 515 295 L 130 660"
            + " M 920 760 L 850 660 L 545 375 L 505 405 L 535 455 L 780 730 M 430 350 L 475 305 L 465 295 L 525 235 L 460 170 L 390 240 L 220 80 L 230 30 L 170 -30 L 70 70 L 130 130 L 180 120 L 340 290 L 270 360 L 335 425 L 395 365"),
        ("⏳", 760, "M 90 780 L 670 780 L 670 700 L 90 700 M 90 30 L 670 30 L 670 -50 L 90 -50"
            + " M 150 680 L 610 680 Q 610 480 430 365 Q 610 250 610 50 L 150 50 Q 150 250 330 365 Q 150 480 150 680 M 215 630 Q 230 490 395 390 L 395 340 Q 230 240 215 100 L 545 100 Q 530 240 365 340 L 365 390 Q 530 490 545 630"
            + " M 260 530 L 500 530 Q 460 460 380 410 Q 300 460 260 530 M 240 110 L 520 110 Q 480 220 380 250 Q 280 220 240 110"),
        ("📢", 1060, "M 60 500 L 300 500 L 760 760 L 760 -10 L 300 240 L 60 240 M 150 215 L 310 215 L 370 -40 L 230 -40"
            + " M 820 640 L 870 670 Q 1020 375 870 80 L 820 110 Q 940 375 820 640"),
        ("🔒", 760, "M 90 430 L 670 430 L 670 -50 L 90 -50 M 380 290 Q 310 290 310 220 Q 310 180 345 160 L 330 60 L 430 60 L 415 160 Q 450 180 450 220 Q 450 290 380 290"
            + " M 170 430 L 250 430 L 250 560 Q 250 710 380 710 Q 510 710 510 560 L 510 430 L 590 430 L 590 570 Q 590 790 380 790 Q 170 790 170 570"),
        ("『", 1000, "M 560 850 L 960 850 L 960 650 L 760 650 L 760 60 L 560 60 M 610 800 L 610 110 L 710 110 L 710 700 L 910 700 L 910 800"),
        ("』", 1000, "M 440 -120 L 40 -120 L 40 80 L 240 80 L 240 670 L 440 670 M 390 -70 L 390 620 L 290 620 L 290 30 L 90 30 L 90 -70"),
        ("【", 1000, "M 560 850 L 960 850 Q 740 640 740 365 Q 740 90 960 -120 L 560 -120"),
        ("】", 1000, "M 440 850 L 440 -120 L 40 -120 Q 260 90 260 365 Q 260 640 40 850"),
    ];

    /// <summary>After the table, which it reads.</summary>
    public static readonly SymbolFace Instance = new();

    readonly Dictionary<int, int> _glyphs = [];
    /// <summary>
    /// The outline of glyph n lies at n - 1. All sizes and styles share it, so it must stay
    /// unchanged.
    /// </summary>
    readonly stbtt_vertex[][] _outlines;

    SymbolFace()
    {
        _outlines = new stbtt_vertex[Symbols.Length][];
        for (var i = 0; i < Symbols.Length; i++)
        {
            // Takes a whole code point, so 📢, which is two chars, is stored under 0x1F4E2, the
            // form in which Font.Glyph asks for it.
            _glyphs[char.ConvertToUtf32(Symbols[i].Characters, 0)] = i + 1;
            _outlines[i] = Read(Symbols[i].Outline);
        }
    }

    /// <summary>
    /// An unknown code point gives 0, on which Font.FindSymbol returns null and the search goes on
    /// to the fallbacks.
    /// </summary>
    public override int Glyph(int codepoint) => _glyphs.GetValueOrDefault(codepoint);

    /// <summary>
    /// Table advances are thousandths of an em: 560 times the default Unit of 0.001 gives 0.56.
    /// </summary>
    public override float Advance(int glyph) => glyph == 0 ? 0.5f : Symbols[glyph - 1].Advance * Unit;

    protected override int Outline(int glyph, out stbtt_vertex* vertices)
    {
        vertices = null;
        // Rasterize returns on a count of 0 before it enters its try block, so the null pointer
        // never reaches Release.
        if (glyph == 0) return 0;
        // A copy, since a slanted glyph is changed in place.
        var outline = _outlines[glyph - 1];
        // The pointer must stay valid after this method returns, which a pinned managed array
        // would not ensure. Release has to free it with the matching NativeMemory call.
        vertices = (stbtt_vertex*)System.Runtime.InteropServices.NativeMemory.Alloc((nuint)(outline.Length * sizeof(stbtt_vertex)));
        outline.CopyTo(new Span<stbtt_vertex>(vertices, outline.Length));
        return outline.Length;
    }

    protected override void Release(stbtt_vertex* vertices) => System.Runtime.InteropServices.NativeMemory.Free(vertices);

    /// <summary>
    /// Reads commands from left to right. "Q 445 400 790 365" becomes a curve to (790, 365) steered
    /// by (445, 400). Contours need no line back to their start, since the rasterizer joins the
    /// last point to the first.
    /// </summary>
    static stbtt_vertex[] Read(string outline)
    {
        var words = outline.Split(' ');
        var vertices = new List<stbtt_vertex>();
        short Number(int at) => short.Parse(words[at], CultureInfo.InvariantCulture);
        for (var i = 0; i < words.Length;)
        {
            var curve = words[i] == "Q";
            vertices.Add(new stbtt_vertex
            {
                type = (byte)(words[i] == "M" ? STBTT_vmove : curve ? STBTT_vcurve : STBTT_vline),
                cx = curve ? Number(i + 1) : (short)0,
                cy = curve ? Number(i + 2) : (short)0,
                x = Number(i + (curve ? 3 : 1)),
                y = Number(i + (curve ? 4 : 2)),
            });
            // Steps over the letter and its numbers: four for a curve, two for a move or a line.
            i += curve ? 5 : 3;
        }

        return [.. vertices];
    }
}
