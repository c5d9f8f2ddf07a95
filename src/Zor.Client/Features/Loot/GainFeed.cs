namespace Zor.Client;

/// <summary>What the player just gained, in a few lines that rise above the action bar and fade.</summary>
public sealed class GainFeed
{
    const int MaxLines = 5;
    const double Life = 2.6, FadeIn = 0.15, FadeOut = 0.65, LongestStep = 0.1;
    const float RowHeight = 24, Pitch = 30, MinWidth = 200, FontSize = 14, SlideSpeed = 220, EnterDrop = 14;

    public static readonly Color Experience = new(0.1f, 0.4f, 0.86f, 0.88f);
    public static readonly Color Gold = new(0.27f, 0.18f, 0.11f, 0.92f);

    /// <summary>How far two lines reach above their anchor.</summary>
    public const float HeightOfTwo = Pitch + RowHeight / 2;

    /// <param name="Lift">How far it has risen above its anchor.</param>
    public readonly record struct Line(string Text, Color Color, double Born, float Lift);

    readonly List<Line> _lines = new(MaxLines);
    double _lastDraw;

    public IReadOnlyList<Line> Lines => _lines;

    public void Add(string text, Color color, double now)
    {
        if (string.IsNullOrEmpty(text)) return;
        if (_lines.Count == MaxLines) _lines.RemoveAt(0);
        _lines.Add(new Line(text, color, now, -EnterDrop));
    }

    /// <summary>The newest line lies at the anchor, older ones above it.</summary>
    public void Draw(WorldBand band, Vector2 anchor, double now)
    {
        var step = (float)Math.Clamp(now - _lastDraw, 0, LongestStep) * SlideSpeed;
        _lastDraw = now;
        while (_lines.Count > 0 && now - _lines[0].Born >= Life) _lines.RemoveAt(0);
        for (var i = 0; i < _lines.Count; i++)
        {
            var line = _lines[i];
            var way = (_lines.Count - 1 - i) * Pitch - line.Lift;
            _lines[i] = line = line with { Lift = line.Lift + Math.Clamp(way, -step, step) };
            var age = now - line.Born;
            var alpha = (float)(Math.Clamp(age / FadeIn, 0, 1) * Math.Clamp((Life - age) / FadeOut, 0, 1));
            var width = Math.Max(MinWidth, band.Width(line.Text, FontSize) + 100);
            var row = new Rect(anchor.X - width / 2, anchor.Y - RowHeight / 2 - line.Lift, width, RowHeight);
            band.Raw(row, UiGradient.FadeTexture, Rect.Whole, line.Color.WithAlpha(line.Color.A * alpha));
            band.Text(row, line.Text, FontSize, Color.White.WithAlpha(alpha), TextAnchor.MiddleCenter, new Outline(Color.Black.WithAlpha(alpha)));
        }
    }
}
