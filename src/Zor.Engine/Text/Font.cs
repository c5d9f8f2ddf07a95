using System.Collections.ObjectModel;
using System.Reflection;

namespace Zor.Engine;

/// <summary>A typeface with an ordered fallback chain, shared by GUI, canvas and world. Glyphs are rendered at their final pixel size.</summary>
public sealed class Font
{
    static Font? _default;
    readonly Face _regular;
    readonly Face? _bold;
    readonly Dictionary<(int Codepoint, bool Bold), FontGlyph> _glyphs = [];
    int _version;

    Font(string name, Face regular, Face? bold)
    {
        (Name, _regular, _bold) = (name, regular, bold);
        Fallbacks.CollectionChanged += (_, _) => Version++;
    }

    /// <summary>Regular text with bold and italic faces; full Vietnamese.</summary>
    public static Font Default => _default ??= LoadDefault();

    /// <summary>The first installed family of the list; null when none is there.</summary>
    public static Font? FromSystem(params string[] families)
    {
        foreach (var family in families)
            if (SystemFonts.Find(family, false) is { } regular && FileFace.FromFile(regular.Path, regular.Face) is { } face)
            {
                var bold = SystemFonts.Find(family, true) is { } b ? FileFace.FromFile(b.Path, b.Face) : null;
                return new Font(family, face, bold);
            }

        return null;
    }

    public string Name { get; init; } = "";
    public int DefaultSize { get; init; } = 13;
    /// <summary>Asked in order for characters that this face lacks.</summary>
    public ObservableCollection<Font> Fallbacks { get; } = [];

    /// <summary>Grows when any fallback chain changes, so that layouts made before are done anew.</summary>
    internal static int Version { get; private set; }

    /// <summary>Height of a line for a size.</summary>
    public float LineHeight(float size) => _regular.LineHeight * size;
    internal float Ascent(float size) => _regular.Ascent * size;

    /// <summary>The glyph of this font, our own symbols, the fallbacks, and at last this font's box.</summary>
    internal FontGlyph Glyph(int codepoint, bool bold)
    {
        if (_version != Version)
        {
            _glyphs.Clear();
            _version = Version;
        }

        if (_glyphs.TryGetValue((codepoint, bold), out var glyph)) return glyph;
        glyph = Find(codepoint, bold) ?? FindSymbol(codepoint) ?? FindFallback(codepoint, bold) ?? Of(_regular, 0, false);
        return _glyphs[(codepoint, bold)] = glyph;
    }

    FontGlyph? Find(int codepoint, bool bold)
    {
        if (bold && _bold?.Glyph(codepoint) is > 0 and int index) return Of(_bold, index, false);
        return _regular.Glyph(codepoint) is > 0 and int plain ? Of(_regular, plain, bold) : null;
    }

    static FontGlyph? FindSymbol(int codepoint)
        => SymbolFace.Instance.Glyph(codepoint) is > 0 and int index ? Of(SymbolFace.Instance, index, false) : null;

    FontGlyph? FindFallback(int codepoint, bool bold)
    {
        foreach (var font in Fallbacks)
            if (font.Find(codepoint, bold) is { } glyph) return glyph;
        return null;
    }

    static FontGlyph Of(Face face, int index, bool thicken) => new(face, index, face.Advance(index), thicken);

    /// <summary>The fonts lie in a resource with an index: a path, an offset and a size for each file, offsets counted from the index's end.</summary>
    static unsafe Font LoadDefault()
    {
        using var package = typeof(Font).Assembly.GetManifestResourceStream("Inter.dll")!;
        var image = new byte[package.Length];
        package.ReadExactly(image);
        // The stream lies in the loaded image, which stays for the life of the process.
        var files = (UnmanagedMemoryStream)Assembly.Load(image).GetManifestResourceStream("!AvaloniaResources")!;
        var start = files.PositionPointer;
        var reader = new BinaryReader(files);
        var end = reader.ReadInt32() + sizeof(int);
        reader.ReadInt32();
        Face? regular = null, bold = null;
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var path = reader.ReadString();
            var offset = reader.ReadInt32();
            reader.ReadInt32();
            if (path.EndsWith("/Inter-Regular.ttf", StringComparison.Ordinal)) regular = FileFace.FromMemory(start + end + offset);
            if (path.EndsWith("/Inter-Bold.ttf", StringComparison.Ordinal)) bold = FileFace.FromMemory(start + end + offset);
        }

        return new Font("Inter", regular ?? throw new InvalidDataException("The main font is missing from the program"), bold);
    }
}

/// <summary>A character's glyph in the face that has it; <paramref name="Thicken"/> stands in for a missing bold face.</summary>
readonly record struct FontGlyph(Face Face, int Index, float Advance, bool Thicken);
