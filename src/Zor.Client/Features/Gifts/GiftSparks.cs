/*
 * Draws three fading trails of dots around a button, all from one shared angle and direction. Draw
 * first lets Advance move the angle by the time since the last call, so drawing several buttons
 * does not make the sparks run faster.
 */
namespace Zor.Client;

/// <summary>Three trails of sparks that run around the round buttons which have a gift. All buttons share them, and now and then they turn.</summary>
public sealed class GiftSparks
{
    const int Trails = 3, Dots = 9;
    const float DotDistance = 4.5f, Head = 21, Tail = 9, Speed = MathF.PI / 3;
    const double LongestPause = 1;

    static readonly Color Spark = new(1, 0.96f, 0.78f);

    double _at = double.NegativeInfinity, _turnAt;
    float _angle;
    int _direction = 1;

    public void Draw(WorldBand band, Rect button)
    {
        Advance();
        var radius = Math.Min(button.Width, button.Height) / 2;
        // An angle that keeps dots 4.5 apart along the rim: 0.15 for a radius of 30. Its sign
        // follows the direction, so the tail stays behind the head after a turn.
        var step = DotDistance / Math.Max(radius, 1) * _direction;
        for (var trail = 0; trail < Trails; trail++)
            for (var dot = Dots - 1; dot >= 0; dot--)
            {
                var angle = _angle + trail * 2 * MathF.PI / Trails - step * dot;
                // Falls from 1 at the head to 1/9 at the last dot, which is about 10.3 in size
                // with an alpha of 1/81. Dots are drawn from the tail on, so the head lies on top.
                var strength = 1 - (float)dot / Dots;
                var place = button.Center + radius * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
                HudPaint.Dot(band, place, Tail + (Head - Tail) * strength, Spark.WithAlpha(strength * strength));
            }
    }

    void Advance()
    {
        var now = Clock.Unscaled;
        // After a long pause, and on the first call, the angle stays and only a new turn is set;
        // otherwise the sparks would jump.
        if (now - _at > LongestPause) _turnAt = now + UntilTurn();
        else _angle = (_angle + (float)(now - _at) * _direction * Speed) % (2 * MathF.PI);
        _at = now;
        if (now < _turnAt) return;
        (_direction, _turnAt) = (-_direction, now + UntilTurn());
    }

    static double UntilTurn() => 4.2 + 3.6 * Random.Shared.NextDouble();
}
