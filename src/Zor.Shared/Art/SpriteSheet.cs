namespace Zor.Shared;

/// <summary>
/// A sprite sheet: clips cut out of one sheet image, placed as modules of frames, and frames
/// grouped into animations. Coordinates are base pixels; the sheet image may be larger.
/// </summary>
public sealed partial class SpriteSheet
{
    // A damaged file can spread its modules far apart.
    const int MaxSide = 8192;
    const int MaxArea = 4096 * 4096;

    /// <summary>Builds a sheet; indices that point outside their table are an <see cref="InvalidDataException"/>.</summary>
    public SpriteSheet(
        string name,
        IReadOnlyList<Animation> animations,
        IReadOnlyList<Frame> frames,
        IReadOnlyList<Module[]> pools,
        IReadOnlyList<Clip> clips)
    {
        Name = name;
        Animations = animations;
        Frames = frames;
        Pools = pools;
        Clips = clips;
        Validate();
    }

    public string Name { get; }
    public IReadOnlyList<Animation> Animations { get; }
    public IReadOnlyList<Frame> Frames { get; }

    /// <summary>The modules that make one frame picture, bottom first.</summary>
    public IReadOnlyList<Module[]> Pools { get; }

    public IReadOnlyList<Clip> Clips { get; }

    /// <summary>An inclusive range of frames; it is empty when <c>Last</c> lies before <c>First</c>.</summary>
    public readonly record struct Animation(int First, int Last)
    {
        public int FrameCount => Last - First + 1;
    }

    /// <param name="Delay">How many ticks the frame is shown, less one.</param>
    public readonly record struct Frame(int Pool, int Delay);

    public readonly record struct Module(int Clip, int X, int Y, int Flag)
    {
        public bool IsImage => (Flag & 1) == 0;

        /// <summary>The file's codes 1 and 2 stand for the other one of the two mirrorings.</summary>
        public int Transform => (Flag >> 1 & 3) switch
        {
            1 => RegionTransform.Mirror,
            2 => RegionTransform.MirrorRot180,
            var code => code,
        };

        /// <summary>The flag that gives a mirroring or a half turn.</summary>
        public static int FlagFor(int transform) => transform switch
        {
            RegionTransform.Mirror => 2,
            RegionTransform.MirrorRot180 => 4,
            RegionTransform.Rot180 => 6,
            RegionTransform.None => 0,
            _ => throw new ArgumentOutOfRangeException(nameof(transform)),
        };
    }

    public readonly record struct Clip(int X, int Y, int Width, int Height);

    /// <summary>A frame picture and where in it the frame's origin lies.</summary>
    public sealed record Baked(Pixels Image, int OriginX, int OriginY)
    {
        /// <summary>The frame was refused because its modules make no picture of a sound size.</summary>
        public bool IsDamaged { get; init; }
    }

    /// <summary>The frame of a step of an animation; steps run round, also backwards.</summary>
    public int FrameOf(int animation, int step)
    {
        var (first, _) = Animations[animation];
        var count = Math.Max(1, Animations[animation].FrameCount);
        return first + (step % count + count) % count;
    }

    /// <summary>How many times larger than the clip coordinates a sheet image is, when that is a whole number.</summary>
    public int ScaleFor(ISheetImage? sheetImage)
    {
        int right = 0, bottom = 0;
        foreach (var clip in Clips)
        {
            right = Math.Max(right, clip.X + clip.Width);
            bottom = Math.Max(bottom, clip.Y + clip.Height);
        }

        if (sheetImage is null || right == 0 || bottom == 0) return 1;
        var scale = Math.Min(sheetImage.Width / right, sheetImage.Height / bottom);
        return scale > 1 && sheetImage.Width % scale == 0 && sheetImage.Height % scale == 0 ? scale : 1;
    }

    /// <summary>The frame at base size from a sheet image at base size.</summary>
    public Baked Bake(int frameIndex, Pixels sheetImage) => Bake(frameIndex, sheetImage, ArtScale.One, 1);

    /// <summary>The frame as large as a sheet image that is <paramref name="scale"/> times the base size.</summary>
    public Baked Bake(int frameIndex, Pixels sheetImage, int scale) => scale < 2
        ? Bake(frameIndex, sheetImage)
        : Bake(frameIndex, sheetImage, new(scale, scale), scale);

    /// <param name="source">How much larger the sheet image is than the clip coordinates.</param>
    /// <param name="output">How much larger than the base size the frame shall be.</param>
    public Baked Bake(int frameIndex, ISheetImage sheetImage, ArtScale source, double output)
    {
        if (!(output > 0)) output = 1;
        var modules = Pools[Frames[frameIndex].Pool];
        var (found, minX, minY, maxX, maxY) = Bounds(modules);
        if (!found) return new(new(1, 1), 0, 0);
        var width = Math.Ceiling(output * (maxX - minX));
        var height = Math.Ceiling(output * (maxY - minY));
        if (width < 1 || height < 1 || width > MaxSide || height > MaxSide || width * height > MaxArea)
            return new(new(1, 1), 0, 0) { IsDamaged = true };

        var image = new Pixels((int)width, (int)height);
        foreach (var module in modules)
            if (module.IsImage) Draw(image, sheetImage, Clips[module.Clip], module.Transform, module.X - minX, module.Y - minY, source, output);

        return new(image, (int)Math.Round(-minX * output), (int)Math.Round(-minY * output));
    }

    /// <summary>The box around the image modules of one pool.</summary>
    public (bool Found, int MinX, int MinY, int MaxX, int MaxY) Bounds(IReadOnlyList<Module> modules)
    {
        int minX = int.MaxValue, minY = int.MaxValue, maxX = int.MinValue, maxY = int.MinValue;
        var found = false;
        foreach (var module in modules)
        {
            if (!module.IsImage) continue;
            found = true;
            var clip = Clips[module.Clip];
            minX = Math.Min(minX, module.X);
            minY = Math.Min(minY, module.Y);
            maxX = Math.Max(maxX, module.X + clip.Width);
            maxY = Math.Max(maxY, module.Y + clip.Height);
        }

        return found ? (true, minX, minY, maxX, maxY) : default;
    }

    /// <summary>Draws one clip at another size, each texel from the nearest pixel of the clip.</summary>
    static void Draw(
        Pixels image, ISheetImage sheet, Clip clip, int transform, int offsetX, int offsetY, ArtScale source, double output)
    {
        // The file's transforms never turn a clip on its side, so columns and rows are looked up apart.
        int left = (int)Math.Floor(output * offsetX), top = (int)Math.Floor(output * offsetY);
        var columns = Texels(left, offsetX, clip.Width, output, sheet.Width, clip.X, source.X,
            u => RegionTransform.SourceF(transform, u, 0, clip.Width, clip.Height).X);
        var rows = Texels(top, offsetY, clip.Height, output, sheet.Height, clip.Y, source.Y,
            v => RegionTransform.SourceF(transform, 0, v, clip.Width, clip.Height).Y);

        // Mirrored clips run from right to left.
        int first = Array.FindIndex(columns, column => column >= 0), last = Array.FindLastIndex(columns, column => column >= 0);
        if (first < 0) return;
        var start = Math.Min(columns[first], columns[last]);
        var buffer = new uint[Math.Abs(columns[last] - columns[first]) + 1];
        for (var i = 0; i < rows.Length; i++)
        {
            if (rows[i] < 0) continue;
            var row = sheet.Row(start, rows[i], buffer);
            for (var j = first; j <= last; j++) image.Put(left + j, top + i, row[columns[j] - start]);
        }
    }

    /// <summary>
    /// Along one axis, the sheet pixel for every texel of a clip from <paramref name="first"/> on, or −1.
    /// </summary>
    static int[] Texels(
        int first, int offset, int size, double output, int sheetSize, int clipStart, double scale, Func<double, double> map)
    {
        var end = (int)Math.Ceiling(output * (offset + size));
        var texels = new int[Math.Max(0, end - first)];
        double low = Math.Floor(scale * clipStart), high = Math.Ceiling(scale * (clipStart + size)) - 1;
        for (var i = 0; i < texels.Length; i++)
        {
            var center = (first + i + 0.5) / output - offset;
            var pixel = Math.Min(Math.Max(Math.Floor((map(center) + clipStart) * scale), low), high);
            texels[i] = center >= 0 && center < size && pixel >= 0 && pixel < sheetSize ? (int)pixel : -1;
        }

        return texels;
    }

    void Validate()
    {
        foreach (var (first, last) in Animations)
            if (first < 0 || last >= Frames.Count || last < first - 1)
                throw new InvalidDataException($"hoạt ảnh trỏ ra ngoài bảng khung: {first}..{last}");
        foreach (var frame in Frames)
            if ((uint)frame.Pool >= (uint)Pools.Count)
                throw new InvalidDataException($"khung trỏ ra ngoài bảng mảnh: {frame.Pool}");
        foreach (var pool in Pools)
            foreach (var module in pool)
                if (module.IsImage && (uint)module.Clip >= (uint)Clips.Count)
                    throw new InvalidDataException($"mảnh trỏ ra ngoài bảng ô cắt: {module.Clip}");
    }
}
