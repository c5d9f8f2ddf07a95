/*
 * Keeps the newest gains, oldest first, each with the time its caller gave; lines leave by number
 * or at a new session, not by age.
 */
namespace Zor.Client;

/// <summary>What the player just gained, in a few lines that fade.</summary>
public sealed class GainFeed : ISessionScoped
{
    public const int MaxLines = 5;

    public static readonly Color Experience = new(0.62f, 0.9f, 1);
    public static readonly Color Gold = new(1, 0.82f, 0.35f);

    public readonly record struct Line(string Text, Color Color, double At);

    readonly List<Line> _lines = [];

    public IReadOnlyList<Line> Lines => _lines;

    public void Add(string text, Color color, double now)
    {
        if (string.IsNullOrEmpty(text)) return;
        // The oldest line makes room before the new one is added, so a sixth gain leaves five.
        if (_lines.Count == MaxLines) _lines.RemoveAt(0);
        _lines.Add(new Line(text, color, now));
    }

    public void ResetForNewSession() => _lines.Clear();
}
