using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client;

/// <summary>
/// One loaded sprite sheet with its frames as sprites, each baked when it is first shown. Everyone
/// who asks for the same sheet gets the same source. Workers may load sheets ahead; frames belong to the main thread.
/// Sources stay for the whole run, but their pictures come and go with the maps that show them.
/// </summary>
public sealed class SheetSource
{
    /// <summary>A whole pack of beasts asks for its sheet at once, and one worker reads it for all.</summary>
    static readonly ConcurrentDictionary<string, Lazy<SheetSource?>> Cache = [];

    static int _visit;

    readonly string _folder, _spriteName;
    readonly Sprite?[] _frames;

    /// <summary>Needed as long as a frame is still to be made.</summary>
    ISheetImage? _image;
    int _made;
    int _usedIn = _visit;
    int _generation = Generation;
    bool _isDamageLogged;

    SheetSource(string folder, string spriteName, string key, SpriteSheet sheet, ISheetImage image, ArtScale scale)
    {
        (_folder, _spriteName, _image) = (folder, spriteName, image);
        Key = key;
        Sheet = sheet;
        Scale = scale;
        _frames = new Sprite?[sheet.Frames.Count];
    }

    /// <summary>Changes whenever art was replaced; whatever was baked under an older value is stale.</summary>
    public static int Generation { get; private set; }

    /// <summary>Saves graphics memory: frames are baked at base size. Takes full effect after <see cref="Clear"/>.</summary>
    public static bool LightArt { get; set; }

    public SpriteSheet Sheet { get; }
    public string Key { get; }

    /// <summary>How much larger the sheet image is than the sheet's coordinates.</summary>
    public ArtScale Scale { get; }

    static IEnumerable<SheetSource> Loaded => Cache.Values.Where(source => source.IsValueCreated).Select(source => source.Value).OfType<SheetSource>();

    public int AnimationCount => Sheet.Animations.Count;

    /// <summary>The scale at which frames are baked.</summary>
    public double Output => LightArt ? 1 : Scale.Max;

    public static SheetSource? Load(string folder, int spriteId, int animId)
    {
        if (spriteId <= 0 || animId <= 0) return null;
        Span<char> key = stackalloc char[96];
        return TryWriteKey(key, folder, spriteId, animId, out var length)
            && Cache.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(key[..length], out var source)
            ? source.Value?.Use()
            : Load(folder, spriteId.ToString(CultureInfo.InvariantCulture), animId.ToString(CultureInfo.InvariantCulture));
    }

    public static SheetSource? Load(string folder, string spriteName, string animName)
    {
        // Numbers and markers ask for their sheets by name in every frame.
        Span<char> known = stackalloc char[96];
        if (known.TryWrite($"{folder}/{spriteName}/{animName}", out var length)
            && Cache.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(known[..length], out var source))
            return source.Value?.Use();
        return Cache.GetOrAdd(
            $"{folder}/{spriteName}/{animName}",
            static (key, names) => new(() => Read(key, names.Folder, names.Sprite, names.Anim)),
            (Folder: folder, Sprite: spriteName, Anim: animName)).Value;
    }

    /// <summary>Whether a source, when there is one, is that of these ids.</summary>
    public static bool Is(SheetSource? source, string folder, int spriteId, int animId)
    {
        Span<char> key = stackalloc char[96];
        return source is not null
            && TryWriteKey(key, folder, spriteId, animId, out var length)
            && key[..length].SequenceEqual(source.Key);
    }

    /// <summary>The scale of a sheet image: by its folder's size table, else by what the clips cover.</summary>
    public static ArtScale ScaleFor(string folder, string spriteName, SpriteSheet sheet, ISheetImage image)
    {
        if (ArtLibrary.KnowsSize(folder, spriteName))
            return ArtLibrary.ScaleOf(folder, spriteName, image.Width, image.Height);
        var scale = sheet.ScaleFor(image);
        return new(scale, scale);
    }

    /// <summary>Forgets all sheets after art was replaced. Sources still in use bake their frames anew.</summary>
    public static void Clear()
    {
        Generation++;
        foreach (var source in Loaded) source.Refresh();
        Cache.Clear();
    }

    /// <summary>Another map is entered. What is asked for from now on belongs to it.</summary>
    public static void BeginVisit() => _visit++;

    /// <summary>Frees the pictures of all sheets that nobody has asked for since. Whoever does later gets them again.</summary>
    public static void ForgetUnused()
    {
        foreach (var source in Loaded)
        {
            if (source._usedIn == _visit) continue;
            source.DropFrames();
            source._image = null;
        }
    }

    /// <summary>The sprite of one frame, with its pivot at the frame's origin.</summary>
    public Sprite? Frame(int index)
    {
        if ((uint)index >= (uint)_frames.Length) return null;
        if (_generation != Generation) Refresh();
        _usedIn = _visit;
        return _frames[index] ??= MakeSprite(index);
    }

    /// <summary>How an animation begins; the last one stands for those that the sheet lacks.</summary>
    public Sprite? FirstFrame(int animation) =>
        AnimationCount == 0 ? null : Frame(Sheet.FrameOf(Math.Clamp(animation, 0, AnimationCount - 1), 0));

    /// <summary>Bakes all frames of an animation before it is shown.</summary>
    public void WarmUp(int animation)
    {
        if ((uint)animation >= (uint)AnimationCount) return;
        var count = Math.Max(1, Sheet.Animations[animation].FrameCount);
        for (var i = 0; i < count; i++) Frame(Sheet.FrameOf(animation, i));
    }

    /// <summary>
    /// The picture of a frame at the base size or at least that of the art; safe on any thread. Large art is reduced by its
    /// average: single pixels would leave dotted outlines.
    /// </summary>
    public SpriteSheet.Baked Bake(int index, double output)
    {
        var baked = Sheet.Bake(index, _image ?? ReadImage(), Scale, Math.Max(output, Scale.Max));
        if (output >= Scale.Max || baked.IsDamaged) return baked;
        var (found, left, top, right, bottom) = Sheet.Bounds(Sheet.Pools[Sheet.Frames[index].Pool]);
        return found ? new(baked.Image.Resampled(right - left, bottom - top), -left, -top) : baked;
    }

    public void DropFrames()
    {
        foreach (var frame in _frames) frame?.Texture.Destroy();
        Array.Clear(_frames);
        _made = 0;
    }

    static bool TryWriteKey(Span<char> key, string folder, int spriteId, int animId, out int length) =>
        key.TryWrite(CultureInfo.InvariantCulture, $"{folder}/{spriteId}/{animId}", out length);

    static SheetSource? Read(string key, string folder, string spriteName, string animName)
    {
        if (ArtLibrary.Frames(folder, animName) is not { } bytes || ArtLibrary.LoadSheetImage(folder, spriteName) is not { } image)
            return null;
        try
        {
            var sheet = SpriteSheet.Parse(bytes);
            return new(folder, spriteName, key, sheet, image, ScaleFor(folder, spriteName, sheet, image));
        }
        catch (InvalidDataException fault)
        {
            Log.Warn($"[Zor] khung hình {key} hỏng: {fault.Message}");
            return null;
        }
    }

    /// <summary>Gets the picture back ahead of the first frame, which matters on workers.</summary>
    SheetSource Use()
    {
        _usedIn = _visit;
        if (_image == null && _made < _frames.Length)
            lock (_frames)
                _image ??= ReadImage();
        return this;
    }

    /// <summary>A file that is gone by now leaves the frames empty.</summary>
    ISheetImage ReadImage() => ArtLibrary.LoadSheetImage(_folder, _spriteName) ?? new Pixels(0, 0);

    void Refresh()
    {
        DropFrames();
        _generation = Generation;
    }

    Sprite MakeSprite(int index)
    {
        var baked = Use().Bake(index, Output);
        if (baked.IsDamaged && !_isDamageLogged)
        {
            _isDamageLogged = true;
            Log.Warn($"[Zor] khung hình {Key} hỏng: khung {index} có kích thước sai");
        }

        if (++_made == _frames.Length) _image = null;
        var image = baked.Image;
        var texture = ArtLibrary.ToTexture(image, smooth: !Scale.IsOne && !LightArt);
        var pivot = new Vector2((float)baked.OriginX / image.Width, 1 - (float)baked.OriginY / image.Height);
        var density = (float)(Output * ArtLibrary.PixelsPerUnit);
        // The first pixel from the top that covers more than it lets through.
        var solid = image.Data.AsSpan().IndexOfAnyInRange(0x80000000, uint.MaxValue);
        return new(texture, new(0, 0, image.Width, image.Height), pivot, density)
        {
            Crown = ((float)baked.OriginY - Math.Max(0, solid) / image.Width) / density,
        };
    }
}
