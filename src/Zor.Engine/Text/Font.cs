namespace Zor.Engine;

/// <summary>A typeface with an ordered fallback chain, shared by GUI, canvas and world. Glyphs are rendered at their final pixel size.</summary>
public sealed class Font
{
    /// <summary>Regular text with bold and italic faces; full Vietnamese.</summary>
    public static Font Default => throw new NotImplementedException();

    /// <summary>From a font file; null and a log line when it can't be read.</summary>
    public static Font? FromFile(string path, int face = 0) => throw new NotImplementedException();
    /// <summary>The first installed family of the list; null when none is there.</summary>
    public static Font? FromSystem(params string[] families) => throw new NotImplementedException();

    public string Name { get; init; } = "";
    public int DefaultSize { get; init; } = 13;
    /// <summary>Asked in order for characters that this face lacks.</summary>
    public List<Font> Fallbacks { get; } = [];
}
