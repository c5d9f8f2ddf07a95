using Zor.Engine;
using Zor.Shared;

namespace Zor.Client;

/// <summary>The animation clock of one thing on the screen.</summary>
public sealed class SheetPlayer(SheetSource source)
{
    public const float SecondsPerTick = 0.06f;

    int _animation = -1;
    int _step;
    float _clock;

    public SheetSource Source { get; } = source;

    /// <summary>The frame shown now, −1 when the sheet has no animations.</summary>
    public int CurrentFrame =>
        Source.AnimationCount == 0 ? -1 : Source.Sheet.FrameOf(Math.Max(0, _animation), _step);

    /// <summary>How far the current animation has come, from 0 to 1.</summary>
    public float Phase
    {
        get
        {
            if (_animation < 0) return 0;
            var count = Math.Max(1, Source.Sheet.Animations[_animation].FrameCount);
            var current = _step % count;
            float before = 0, total = 0;
            for (var i = 0; i < count; i++)
            {
                var hold = Hold(Source.Sheet, _animation, i);
                total += hold;
                if (i < current) before += hold;
            }

            return Math.Clamp((before + _clock) / total, 0, 1);
        }
    }

    /// <summary>Whatever animation comes next starts at its first frame.</summary>
    public void Rewind() => _animation = -1;

    /// <summary>Moves on in time and gives the sprite to show. Another animation starts at its first frame.</summary>
    public Sprite? Tick(int animation, float deltaTime)
    {
        if (Source.AnimationCount == 0) return null;
        animation = Math.Clamp(animation, 0, Source.AnimationCount - 1);
        if (animation != _animation) (_animation, _step, _clock) = (animation, 0, 0);
        _clock += deltaTime;
        for (float hold; (hold = Hold(Source.Sheet, animation, _step)) <= _clock; _step++) _clock -= hold;
        return Source.Frame(Source.Sheet.FrameOf(animation, _step));
    }

    /// <summary>How many seconds an animation takes to play once.</summary>
    public static float Length(SpriteSheet sheet, int animation)
    {
        float total = 0;
        for (var step = Math.Max(1, sheet.Animations[animation].FrameCount) - 1; step >= 0; step--)
            total += Hold(sheet, animation, step);
        return total;
    }

    /// <summary>For how many seconds the frame of a step is shown.</summary>
    public static float Hold(SpriteSheet sheet, int animation, int step)
    {
        // An empty animation may stand behind the last frame and then has none to show.
        var frame = sheet.FrameOf(animation, step);
        var ticks = frame < sheet.Frames.Count ? sheet.Frames[frame].Delay + 1 : 1;
        return Math.Max(1, ticks) * SecondsPerTick;
    }
}
