namespace Zor.Client;

/// <summary>The texts of the canvases: their font with what helps it out, and the little pictures of the chat.</summary>
public static class UiText
{
    /// <summary>Families of the operating systems for characters that the game's font lacks, in the order in which they are asked.</summary>
    static readonly string[] SystemFallbacks =
    [
        "Segoe UI Symbol", "Segoe UI Emoji", "Microsoft YaHei", "Yu Gothic", "Malgun Gothic", "Noto Sans CJK JP",
        "Noto Sans CJK SC", "Noto Sans Symbols", "Noto Sans Symbols 2", "PingFang SC", "Apple Symbols", "Hiragino Sans",
    ];

    static Sprite?[]? _emotes;
    static bool _attached;

    /// <summary>The pictures that chat rows name by number; a missing one leaves a gap.</summary>
    public static IReadOnlyList<Sprite?> Emotes =>
        _emotes ??= [.. Enumerable.Range(1, ChatEmotes.Count).Select(ChatEmotes.Icon)];

    /// <summary>One line of text that takes no clicks and may run over its rectangle.</summary>
    public static TextNode Make(Node parent, string name, float size, Color color, TextAnchor alignment = TextAnchor.MiddleCenter, bool bold = true) =>
        new(name, parent) { Size = size, Color = color, Alignment = alignment, Style = bold ? FontStyle.Bold : FontStyle.Normal };

    /// <summary>Windows and canvases share the one font, so this serves both.</summary>
    public static void AttachSystemFallbacks()
    {
        if (_attached) return;
        _attached = true;
        var found = SystemFallbacks.Select(family => Font.FromSystem(family)).OfType<Font>().ToList();
        foreach (var font in found) Font.Default.Fallbacks.Add(font);
        Log.Info($"[Zor] phông dự phòng của hệ điều hành: {found.Count} ({string.Join(", ", found.Select(font => font.Name))})");
    }
}
