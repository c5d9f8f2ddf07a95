using System.Runtime.InteropServices;

namespace Zor.Client;

/// <summary>Rain, snow, clouds, petals, leaves and bubbles over the map: particles in screen pixels, below every window.</summary>
public sealed class WeatherView
{
    /// <param name="Image">Null for streaks.</param>
    /// <param name="Count">On a screen 1280 pixels wide.</param>
    /// <param name="MinVy">Speeds are for a screen 300 pixels high, and positive downward.</param>
    /// <param name="Drifts">Crosses the screen from side to side.</param>
    sealed record Kind(
        string? Image, string? Frames, int Count, float MinVy, float MaxVy, float Wind, float Sway, float Alpha, bool Rises = false, bool Drifts = false);

    /// <param name="Frame">Which picture, or how long a streak.</param>
    record struct Flake(float X, float Y, float Vy, float Phase, float Sway, int Frame);

    const string Folder = ArtFolder.UiInGame;
    const float UnitHeight = 300, FullWidth = 1280, LongestStep = 0.1f, SwaySpeed = 1.7f;
    const int LeastFlakes = 4, StreakLengths = 3;

    static readonly Dictionary<int, Kind> Kinds = new()
    {
        [1] = new(null, null, 90, 260, 420, 90, 0, 0.55f),
        [2] = new("wathers", "wathers", 80, 30, 55, 28, 10, 0.95f),
        [3] = new("yun", "yun", 8, 0, 0, 14, 0, 0.45f, Drifts: true),
        [4] = new("weatherp", "weatherp", 14, -22, -12, 8, 14, 0.9f, Rises: true),
        [5] = new("weatherf", "weatherf", 30, 35, 60, 32, 16, 0.95f),
        [MapLayout.WeatherBubbles] = new("bubbles", "weatherp", 30, -70, -28, 0, 6, 0.75f, Rises: true),
    };

    static Texture? _streak;

    readonly List<Flake> _flakes = [];
    readonly List<Sprite> _pictures = [];

    /// <summary>What the pictures were cut for.</summary>
    (Kind? Kind, int Art) _cut;
    Kind? _kind;
    int _code;
    float _windSign = 1;

    // Of the frame being drawn.
    Vector2 _screen;
    float _unit;

    /// <summary>Brighter towards its upper end.</summary>
    static Texture Streak => TexelArt.Keep(ref _streak, () => TexelArt.Make(1, 8, (_, row) => new Color(0.86f, 0.9f, 1, 0.35f + 0.65f * row / 7)));

    /// <summary>The wind turns only when the weather changes, and blows left on every other map.</summary>
    public void Set(int code, int layoutId)
    {
        if (code == _code) return;
        (_code, _kind, _windSign) = (code, Kinds.GetValueOrDefault(code), layoutId % 2 == 0 ? 1 : -1);
        _flakes.Clear();
    }

    /// <summary>Moves and draws everything once a frame; the GUI must not be scaled yet.</summary>
    public void Draw()
    {
        if (!Gui.Painting || _kind is not { } kind || !CutPictures(kind)) return;
        _screen = new Vector2(Screen.Width, Screen.Height);
        _unit = Math.Max(1, _screen.Y / UnitHeight);
        var wanted = Math.Max(LeastFlakes, MathF.Round(Math.Clamp(_screen.X / FullWidth, 0.5f, 1.5f) * kind.Count));
        while (_flakes.Count < wanted) _flakes.Add(Spawn(kind, anywhere: true));

        var dt = (float)Math.Min(Clock.UnscaledDelta, LongestStep);
        var (color, matrix) = (Gui.Color, Gui.Matrix);
        foreach (ref var flake in CollectionsMarshal.AsSpan(_flakes))
        {
            flake.X += kind.Wind * _windSign * _unit * dt;
            flake.Y += flake.Vy * _unit * dt;
            flake.Phase += SwaySpeed * dt;
            var size = SizeOf(kind, flake);
            if (IsGone(kind, flake, size)) flake = Spawn(kind, anywhere: false);
            else Paint(kind, flake, size, matrix);
        }

        (Gui.Color, Gui.Matrix) = (color, matrix);
    }

    void Paint(Kind kind, Flake flake, Vector2 size, Matrix3x2 matrix)
    {
        var place = new Rect(new Vector2(flake.X + MathF.Sin(flake.Phase) * flake.Sway, flake.Y), size);
        // What rises fades away towards the top.
        Gui.Color = Color.White.WithAlpha(kind.Alpha * (kind.Rises ? Math.Clamp(flake.Y / (0.33f * _screen.Y), 0, 1) : 1));
        if (kind.Image != null)
        {
            Gui.DrawSprite(place, _pictures[flake.Frame]);
            return;
        }

        Gui.Matrix = matrix;
        Gui.RotateAround(place.Position, -MathF.Atan2(kind.Wind * _windSign, flake.Vy) * 180 / MathF.PI);
        Gui.Draw(place, Streak);
    }

    Vector2 SizeOf(Kind kind, Flake flake) =>
        kind.Image == null ? new Vector2(Math.Max(1, 0.6f * _unit), _unit * (3 * flake.Frame + 6))
        : _pictures[flake.Frame].Size * ArtLibrary.PixelsPerUnit * _unit;

    bool IsGone(Kind kind, Flake flake, Vector2 size) =>
        kind.Drifts ? flake.X > _screen.X + size.X || flake.X < -2 * size.X
        : kind.Rises ? flake.Y + size.Y < 0
        : flake.Y > _screen.Y || flake.X < -0.3f * _screen.X || flake.X > 1.3f * _screen.X;

    /// <summary>A new particle anywhere on the screen, or where particles enter it.</summary>
    Flake Spawn(Kind kind, bool anywhere)
    {
        var flake = new Flake
        {
            Vy = Between(kind.MinVy, kind.MaxVy),
            Phase = Between(0, 6.3f),
            Sway = kind.Sway * _unit * Between(0.5f, 1),
            Frame = Random.Shared.Next(kind.Image == null ? StreakLengths : _pictures.Count),
        };
        if (kind.Drifts)
        {
            flake.X = anywhere ? Between(0, _screen.X) : _windSign > 0 ? -1.5f * SizeOf(kind, flake).X : _screen.X;
            flake.Y = Between(0, 0.9f * _screen.Y);
            return flake;
        }

        // The wind carries in what begins beside the screen.
        var beside = 2 * Math.Abs(kind.Wind) * _unit;
        flake.X = _windSign > 0 ? Between(-beside, _screen.X) : Between(0, _screen.X + beside);
        flake.Y = anywhere ? Between(0, _screen.Y)
            : kind.Rises ? _screen.Y + Between(0, 0.3f * _screen.Y)
            : -Between(10, 0.3f * _screen.Y);
        return flake;
    }

    /// <summary>False when the art is missing. Streaks need none.</summary>
    bool CutPictures(Kind kind)
    {
        if (kind.Image == null) return true;
        if (_cut != (kind, SheetSource.Generation) || _pictures is [{ Alive: false }, ..])
        {
            _cut = (kind, SheetSource.Generation);
            _pictures.Clear();
            _flakes.Clear();
            var sheet = SheetSource.Load(Folder, kind.Image, kind.Frames!);
            for (var i = 0; i < sheet?.AnimationCount; i++)
                if (sheet.FirstFrame(i) is { Region.Width: > 1 } picture) _pictures.Add(picture);
        }

        return _pictures.Count > 0;
    }

    static float Between(float least, float most) => least + (most - least) * Random.Shared.NextSingle();
}
