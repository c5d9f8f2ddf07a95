namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly Power Power = new();
    }

    /// <summary>The change of combat power after putting something on or off.</summary>
    internal sealed class Power
    {
        public int Before;
        public int Delta;
        public double ShownAt = -100;
        public double WatchUntil;
    }

    const double PowerWatchSeconds = 3;
    const double PowerShowSeconds = 2.2, PowerFadeSeconds = 0.8;

    static readonly Color PowerUp = new(1, 0.85f, 0.3f), PowerDown = new(1, 0.45f, 0.4f);

    static GuiStyle? _powerStyle;

    readonly Wording<int> _powerText = new(delta => Loc.T("Lực chiến ") + (delta > 0 ? "+" : "−") + Money.Format(Math.Abs((long)delta)));

    void WatchPowerChange()
    {
        var (power, stats) = (_character.Power, _character.Stats);
        if (stats.Known) (power.Before, power.WatchUntil) = (stats.Sheet.CombatPower, Clock.Now + PowerWatchSeconds);
    }

    void ObservePowerChange(CharacterStatsPacket stats)
    {
        var power = _character.Power;
        if (Clock.Now >= power.WatchUntil) return;
        power.WatchUntil = 0;
        if (stats.CombatPower != power.Before) (power.Delta, power.ShownAt) = (stats.CombatPower - power.Before, Clock.Now);
    }

    /// <summary>Rises and fades after something was put on or off.</summary>
    void DrawPowerChangeLayer()
    {
        var power = _character.Power;
        var age = Clock.Now - power.ShownAt;
        if (age is < 0 or > PowerShowSeconds || !Gui.Painting) return;
        _powerStyle ??= new GuiStyle(Gui.Skin.Label) { FontSize = 28, FontStyle = FontStyle.Bold, Alignment = TextAnchor.MiddleCenter };
        var alpha = (float)Math.Clamp((PowerShowSeconds - age) / PowerFadeSeconds, 0, 1);
        var text = _powerText.For(power.Delta);
        var place = new Rect(0, UiScale.Height * 0.36f - 14 * (float)age, UiScale.Width, 40);
        var shadow = Color.Black.WithAlpha(0.85f * alpha);
        PanelText.Label(place.Moved(-2, 0), text, _powerStyle, shadow);
        PanelText.Label(place.Moved(2, 0), text, _powerStyle, shadow);
        PanelText.Label(place.Moved(0, -2), text, _powerStyle, shadow);
        PanelText.Label(place.Moved(0, 2), text, _powerStyle, shadow);
        PanelText.Label(place, text, _powerStyle, (power.Delta > 0 ? PowerUp : PowerDown).WithAlpha(alpha));
    }
}
