/*
 * Draws the bar for the own cast from the skill id and the two times that OnSkillCast keeps in
 * _connection.Cast.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    const float CastBarWidth = 240, CastBarHeight = 16;

    static readonly Color CastBarFill = new(0.45f, 0.7f, 1), CastBarText = new(0.92f, 0.94f, 0.96f);

    /// <summary>How far the own cast is. A full bar waits a moment for the result.</summary>
    void DrawCastBar(WorldBand band, Rect safe)
    {
        // Skill 0 stands for no cast, which is what a cancel leaves behind.
        if (_connection.Cast.SkillId == 0 || Clock.Now >= _connection.Cast.EndsAt + CastResultGraceSeconds) return;
        // The floor of 0.01 keeps a cast without duration from dividing by zero, and the clamp
        // holds the bar full during the grace time. A cast from 10 to 12 seen at 10.5 gives 0.25.
        var progress = (float)Math.Clamp((Clock.Now - _connection.Cast.StartedAt) / Math.Max(_connection.Cast.EndsAt - _connection.Cast.StartedAt, 0.01), 0, 1);
        var bar = new Rect(safe.Center.X - CastBarWidth / 2, safe.Y + 0.66f * safe.Height, CastBarWidth, CastBarHeight);
        band.Fill(bar, Color.Black.WithAlpha(0.6f));
        band.Fill(bar.Grown(-1) with { Width = (CastBarWidth - 2) * progress }, CastBarFill);
        var name = SkillCatalogs.Skills is { } skills && skills.TryGet(_connection.Cast.SkillId, out var skill) ? skill.DisplayName : Loc.T("Niệm chiêu");
        band.Text(bar, name, 8, CastBarText, TextAnchor.MiddleCenter);
    }
}
