namespace Zor.Client;

/// <summary>
/// A short looping animation of a player, every layer of the figure laid together into one picture a frame. It is composed
/// in memory and may be made on a worker.
/// </summary>
/// <param name="Levels">For each frame the picture, and for smooth ones its smaller copies.</param>
/// <param name="FootFromTop">The row of the feet, which stand in the middle of every picture.</param>
/// <param name="PixelsPerPoint">How much larger the pictures are than the base size of the art.</param>
public sealed record PlayerPictures(Pixels[][] Levels, float[] Seconds, int FootFromTop, float PixelsPerPoint)
{
    const int EdgePoints = 2;

    readonly record struct Part(Pixels Image, int X, int Y);

    /// <summary>None when there is no art of players, or of the mount.</summary>
    public static PlayerPictures? Bake(AvatarLook look, int action, int direction, ushort mount)
    {
        if (AvatarLayers.Resolve(look) is not { } layers || (mount != 0 && !layers.SetMount(mount))) return null;
        var scale = 1.0;
        for (var layer = 0; layer < AvatarLayers.Count; layer++) scale = Math.Max(scale, layers[layer]?.Output ?? 1);

        var (head, animation) = (layers[AvatarLayers.Head]!, layers.AnimationOf(AvatarLayers.Head, action, direction));
        if (head.AnimationCount == 0) return null;
        animation = Math.Clamp(animation, 0, head.AnimationCount - 1);
        var count = Math.Max(1, head.Sheet.Animations[animation].FrameCount);
        var seconds = new float[count];
        var frames = new List<Part>[count];
        for (var step = 0; step < count; step++)
        {
            seconds[step] = SheetPlayer.Hold(head.Sheet, animation, step);
            frames[step] = PartsOf(layers, action, direction, step, scale);
        }

        return Compose(frames, seconds, scale);
    }

    /// <summary>The layers of one step from back to front, placed about the feet.</summary>
    static List<Part> PartsOf(AvatarLayers layers, int action, int direction, int step, double scale)
    {
        var parts = new List<Part>();
        foreach (var layer in layers.OrderFor(action, direction))
        {
            if (layers[layer] is not { } source || layers.AnimationOf(layer, action, direction) is not (>= 0 and var animation)) continue;
            if (animation >= source.AnimationCount || source.Sheet.FrameOf(animation, step) is var frame && frame >= source.Sheet.Frames.Count) continue;
            var baked = source.Bake(frame, scale);
            if (baked.Image is { Width: <= 1, Height: <= 1 }) continue;
            var nudge = (int)Math.Round(layers.NudgeX(layer, action, direction) * scale);
            parts.Add(new Part(baked.Image, nudge - baked.OriginX, -baked.OriginY));
        }

        return parts;
    }

    static PlayerPictures? Compose(List<Part>[] frames, float[] seconds, double scale)
    {
        var parts = frames.SelectMany(frame => frame).ToList();
        if (parts.Count == 0) return null;
        var edge = (int)Math.Round(EdgePoints * scale);
        var half = edge + parts.Max(part => Math.Max(part.X + part.Image.Width, -part.X));
        var top = parts.Min(part => part.Y);
        var height = parts.Max(part => part.Y + part.Image.Height) - top + 2 * edge;

        var levels = Array.ConvertAll(frames, frame =>
        {
            var picture = new Pixels(2 * half, height);
            foreach (var (image, x, y) in frame)
                picture.Blit(image, 0, 0, image.Width, image.Height, RegionTransform.None, half + x, edge - top + y);
            return scale > 1 ? LinearMips.Levels(picture).ToArray() : [picture];
        });
        return new PlayerPictures(levels, seconds, edge - top, (float)scale);
    }
}
