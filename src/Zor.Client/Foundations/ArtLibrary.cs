using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client;

/// <summary>
/// Turns art files into sprites, textures and pixels, and keeps them. Panels ask for their icons in
/// every event, so a known icon costs one look-up, and a missing one is looked for once.
/// </summary>
public static class ArtLibrary
{
    /// <summary>Base pixels in a world unit, which is one map tile.</summary>
    public const int PixelsPerUnit = 16;

    const int RoundIconSize = 64;

    static readonly Dictionary<string, Sprite?> Sprites = [];
    static readonly Dictionary<string, Texture?> RoundIcons = [];

    /// <summary>Workers that compose maps ask for sizes too.</summary>
    static readonly ConcurrentDictionary<string, ArtSizes> SizeTables = [];

    static readonly Dictionary<(string Folder, string Name), Sprite?> BundledSprites = [];

    /// <summary>
    /// All art by its path in any letter case. Packs come from systems that don't tell "1.PNG" from "1.png"; where others do, this
    /// finds it. Listed once after art was replaced.
    /// </summary>
    static Lazy<HashSet<string>> _files = new(ListFiles);

    public static Sprite? Sprite(string folder, int id) =>
        TryFind(Sprites, folder, id, out var sprite) ? sprite : Sprite(folder, NameOf(id));

    public static Sprite? Sprite(string folder, string name)
    {
        var key = folder + "/" + name;
        if (!Sprites.TryGetValue(key, out var sprite)) Sprites[key] = sprite = LoadSprite(folder, name);
        return sprite;
    }

    /// <summary>The icon cut to a disc of 64 pixels.</summary>
    public static Texture? RoundIcon(string folder, int id)
    {
        if (!TryFind(RoundIcons, folder, id, out var icon))
            RoundIcons[folder + "/" + NameOf(id)] = icon = Sprite(folder, id) is { } sprite ? MakeRound(sprite.Texture) : null;
        return icon;
    }

    /// <summary>The bytes of a sprite-sheet file.</summary>
    public static byte[]? Frames(string folder, int id) => Frames(folder, NameOf(id));

    public static byte[]? Frames(string folder, string name) => ReadOrNull(folder, "Anu", name + ".bytes");

    public static byte[]? MapLayout(int id) => ReadOrNull("Map", "Layout", NameOf(id) + ".bytes");

    /// <summary>The painted ground of a map, an encoded picture.</summary>
    public static byte[]? MapGround(int layoutId) => ReadOrNull("Map", "Ground", NameOf(layoutId) + ".bytes");

    public static bool HasMapGround(int layoutId) => File.Exists(PathOf("Map", "Ground", NameOf(layoutId) + ".bytes"));

    public static bool HasPicture(string folder, int id) => File.Exists(PathOf(folder, "Sprite", NameOf(id) + ".png"));

    /// <summary>The picture of a sprite sheet, as small in memory as its file allows.</summary>
    public static ISheetImage? LoadSheetImage(string folder, string name) => PictureCodec.Read(ReadOrNull(folder, "Sprite", name + ".png"));

    public static Pixels? LoadPixels(string folder, int id) => LoadPixels(folder, NameOf(id));

    public static Pixels? LoadPixels(string folder, string name) => PictureCodec.Decode(ReadOrNull(folder, "Sprite", name + ".png"));

    /// <summary>A texture that the caller owns. A smooth one is for art that is shown smaller than it is.</summary>
    public static Texture ToTexture(Pixels pixels, bool smooth) => MakeTexture(pixels, smooth, keepCopy: false);

    /// <summary>A sprite that comes with the program.</summary>
    public static Sprite? Bundled(string folder, string name)
    {
        if (BundledSprites.TryGetValue((folder, name), out var sprite) && sprite is null or { Alive: true })
            return sprite;
        return BundledSprites[(folder, name)] = LoadBundled($"{folder}/Sprite/{name}");
    }

    /// <summary>The base sizes of a folder's pictures.</summary>
    public static ArtSizes Sizes(string folder) => SizeTables.GetOrAdd(folder, LoadSizes);

    public static ArtScale ScaleOf(string folder, string name, int width, int height) =>
        Sizes(folder).ScaleOf(name, width, height);

    public static bool KnowsSize(string folder, string name) => Sizes(folder).TryGet(name, out _, out _);

    /// <summary>Forgets what was loaded, after art was replaced. Round icons keep their textures.</summary>
    public static void Clear()
    {
        foreach (var sprite in Sprites.Values) sprite?.Texture.Destroy();
        Sprites.Clear();
        SizeTables.Clear();
        _files = new(ListFiles);

        // An icon asked for before its pack arrived must not stay missing.
        foreach (var key in RoundIcons.Where(icon => icon.Value is null).Select(icon => icon.Key).ToList())
            RoundIcons.Remove(key);
    }

    static string NameOf(int id) => id.ToString(CultureInfo.InvariantCulture);

    /// <summary>Looks up a folder and id without making a text of them.</summary>
    static bool TryFind<T>(Dictionary<string, T?> cache, string folder, int id, out T? found) where T : class
    {
        found = null;
        Span<char> key = stackalloc char[64];
        return key.TryWrite(CultureInfo.InvariantCulture, $"{folder}/{id}", out var length)
            && cache.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(key[..length], out found);
    }

    /// <summary>Window parts are shown texel for texel. Icons are larger than they appear and need smaller levels; whole scenes don't.</summary>
    static Sprite? LoadBundled(string path)
    {
        const int LargestPart = 64, LargestIcon = 1024;
        if (Resources.Picture(path) is not { } picture) return null;
        var icon = Math.Max(picture.Width, picture.Height) is > LargestPart and <= LargestIcon;
        var texture = icon ? ToTexture(picture, smooth: true) : Texture.FromRgba(picture.Width, picture.Height, picture.Data);
        return Engine.Sprite.Whole(texture, name: Path.GetFileName(path));
    }

    static Sprite? LoadSprite(string folder, string name)
    {
        if (LoadPixels(folder, name) is not { } pixels) return null;
        var scale = ScaleOf(folder, name, pixels.Width, pixels.Height);
        var texture = MakeTexture(pixels, smooth: !scale.IsOne, keepCopy: true);
        return Engine.Sprite.Whole(texture, (float)(scale.X * PixelsPerUnit), name);
    }

    static Texture MakeTexture(Pixels pixels, bool smooth, bool keepCopy)
    {
        var filter = smooth ? TextureFilter.Trilinear : TextureFilter.Point;
        var texture = new Texture(pixels.Width, pixels.Height, mipmaps: smooth, filter, keepCopy);
        if (smooth) LinearMips.Upload(texture, pixels);
        else texture.SetLevel(0, pixels.Data);
        return texture;
    }

    static Texture? MakeRound(Texture source)
    {
        if (source.Copy is not { } pixels) return null;
        const float Middle = (RoundIconSize - 1) / 2f;
        var disc = new uint[RoundIconSize * RoundIconSize];
        for (var i = 0; i < RoundIconSize; i++)
        {
            // Rows are sampled from the bottom up.
            var row = source.Height - 1 - i * source.Height / RoundIconSize;
            for (var j = 0; j < RoundIconSize; j++)
            {
                var pixel = pixels[row * source.Width + j * source.Width / RoundIconSize];
                var coverage = Math.Clamp(Middle - MathF.Sqrt((j - Middle) * (j - Middle) + (i - Middle) * (i - Middle)), 0, 1);
                disc[(RoundIconSize - 1 - i) * RoundIconSize + j] = pixel & 0xFFFFFF | (uint)(coverage * (pixel >> 24)) << 24;
            }
        }

        return Texture.FromRgba(RoundIconSize, RoundIconSize, disc, TextureFilter.Bilinear);
    }

    static ArtSizes LoadSizes(string folder)
    {
        if (ReadOrNull(folder, ArtSizes.FileName) is not { } bytes) return ArtSizes.Empty;
        try
        {
            return ArtSizes.Parse(Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF'));
        }
        catch (FormatException fault)
        {
            Log.Warn($"[Zor] {folder}/{ArtSizes.FileName} hỏng: {fault.Message}");
            return ArtSizes.Empty;
        }
    }

    static string PathOf(params ReadOnlySpan<string> path)
    {
        var file = Path.Combine([AssetCache.CacheDirectory, .. path]);
        if (File.Exists(file) || !_files.Value.TryGetValue(string.Join('/', path), out var same)) return file;
        return Path.Combine(AssetCache.CacheDirectory, same);
    }

    static HashSet<string> ListFiles()
    {
        try
        {
            return new(OperatingSystem.IsWindows() ? [] : AssetPack.Files(AssetCache.CacheDirectory), StringComparer.OrdinalIgnoreCase);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return [];
        }
    }

    /// <summary>Some names come out of downloaded files: one that leads to another folder names nothing.</summary>
    static byte[]? ReadOrNull(params ReadOnlySpan<string> path)
    {
        if (path[^1].AsSpan().ContainsAny("/\\:")) return null;
        var file = PathOf(path);
        try
        {
            return File.Exists(file) ? File.ReadAllBytes(file) : null;
        }
        catch (IOException)
        {
            return null;
        }
        catch (UnauthorizedAccessException fault)
        {
            Log.Warn("[Zor] " + fault.Message);
            return null;
        }
    }
}
