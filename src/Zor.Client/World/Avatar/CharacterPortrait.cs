namespace Zor.Client;

/// <summary>
/// The animated picture of a player in a window. A worker composes it, so a new look shows some frames after it was asked
/// for; until then the one before stays.
/// </summary>
/// <param name="remember">Keeps every look that was shown, for windows that switch between a few.</param>
public sealed class CharacterPortrait(bool remember) : IDisposable
{
    readonly Dictionary<Subject, Baked?> _baked = [];
    Subject? _current, _making;
    Task<PlayerPictures?>? _work;
    int _generation = SheetSource.Generation;

    /// <summary>What a picture shows; without a mount the player stands.</summary>
    readonly record struct Subject(AvatarLook Look, ushort Mount);

    sealed record Baked(Texture[] Frames, float[] Seconds, int FootFromTop, float PixelsPerPoint);

    /// <summary>A picture is being made; only one is at a time.</summary>
    public bool Baking => _work != null;

    /// <summary>The frame to show now.</summary>
    public Texture? Texture => Current is { } baked ? baked.Frames[FrameAt(baked.Seconds, Clock.Unscaled)] : null;

    Baked? Current => _current is { } subject ? _baked.GetValueOrDefault(subject) : null;

    /// <summary>Whether a look needs no more work; also true for one that has no art.</summary>
    public bool IsBaked(AvatarLook look) => _baked.ContainsKey(new Subject(look, 0));

    /// <summary>Makes a picture ahead of its use unless another one is being made.</summary>
    public void Prebake(AvatarLook look)
    {
        TakeFinished();
        if (remember && !Baking && !IsBaked(look)) Begin(new Subject(look, 0));
    }

    /// <summary>Chooses the look to show. Called in every frame, before drawing.</summary>
    /// <param name="active">The window is open.</param>
    public void Render(AvatarLook? look, bool active, ushort mount = 0)
    {
        if (!active || look is not { } wanted) return;
        TakeFinished();
        var subject = new Subject(wanted, mount);
        if (_current == subject) return;
        if (!_baked.TryGetValue(subject, out var baked))
        {
            if (!Baking) Begin(subject);
        }
        // A look without art leaves the one before it.
        else if (baked != null || !remember) Show(subject);
    }

    /// <summary>Draws the player with the feet in the middle, above the area's lower edge.</summary>
    /// <param name="pixelScale">GUI units for one base pixel of the art.</param>
    public void DrawAnchored(Rect area, float pixelScale, float footMargin)
    {
        if (!Gui.Painting || Current is not { } baked || Texture is not { } frame) return;
        var scale = pixelScale / baked.PixelsPerPoint;
        var at = new Vector2(area.Width / 2 - scale * frame.Width / 2, area.Height - footMargin - scale * baked.FootFromTop);
        Gui.BeginGroup(area);
        Gui.Draw(new Rect(at, scale * new Vector2(frame.Width, frame.Height)), frame);
        Gui.EndGroup();
    }

    /// <summary>Frees the pictures; they are made anew when they are asked for again.</summary>
    public void Release()
    {
        foreach (var baked in _baked.Values) Destroy(baked);
        _baked.Clear();
        (_current, _making, _work) = (null, null, null);
        _generation = SheetSource.Generation;
    }

    public void Dispose() => Release();

    void Begin(Subject subject)
    {
        _making = subject;
        _work = Task.Run(() => subject.Mount == 0
            ? PlayerAvatar.BakePortrait(subject.Look)
            : PlayerAvatar.BakeRiding(subject.Look, subject.Mount));
    }

    void TakeFinished()
    {
        // The art was replaced: pictures of the old one, finished or not, are of no use.
        if (_generation != SheetSource.Generation) Release();
        if (_work is not { IsCompleted: true } work || _making is not { } subject) return;
        (_work, _making) = (null, null);
        if (work.Exception is { } fault) Log.Warn("[Zor] không dựng được chân dung: " + fault.GetBaseException().Message);
        _baked[subject] = work is { IsCompletedSuccessfully: true, Result: { } pictures } ? Upload(pictures) : null;
        if (!remember) Show(subject);
    }

    void Show(Subject subject)
    {
        if (!remember)
        {
            foreach (var (other, baked) in _baked)
                if (other != subject) Destroy(baked);
            var kept = _baked[subject];
            _baked.Clear();
            _baked[subject] = kept;
        }

        _current = subject;
    }

    static Baked Upload(PlayerPictures pictures) => new(
        Array.ConvertAll(pictures.Levels, levels =>
        {
            var smooth = levels.Length > 1;
            var texture = new Texture(levels[0].Width, levels[0].Height, smooth, smooth ? TextureFilter.Trilinear : TextureFilter.Point);
            for (var level = 0; level < Math.Min(levels.Length, texture.Levels); level++) texture.SetLevel(level, levels[level].Data);
            return texture;
        }),
        pictures.Seconds, pictures.FootFromTop, pictures.PixelsPerPoint);

    static void Destroy(Baked? baked)
    {
        if (baked == null) return;
        foreach (var frame in baked.Frames) frame.Destroy();
    }

    static int FrameAt(float[] seconds, double time)
    {
        var total = 0f;
        foreach (var hold in seconds) total += hold;
        var left = (float)(time % total);
        var frame = 0;
        while (frame < seconds.Length - 1 && left >= seconds[frame]) left -= seconds[frame++];
        return frame;
    }
}
