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
        // The change of combat power after putting something on or off.
        public int Before;
        public int Delta;
        public double ShownAt = -100;
        public double WatchUntil;
    }

    const double PowerWatchSeconds = 3;
    const double PowerShowSeconds = 2.2, PowerFadeSeconds = 0.8;

    void WatchPowerChange()
    {
        if (_character.Stats.Known) (_character.Power.Before, _character.Power.WatchUntil) = (_character.Stats.Sheet.CombatPower, Clock.Now + PowerWatchSeconds);
    }

    void ObservePowerChange(CharacterStatsPacket stats)
    {
        if (Clock.Now >= _character.Power.WatchUntil) return;
        _character.Power.WatchUntil = 0;
        if (stats.CombatPower != _character.Power.Before) (_character.Power.Delta, _character.Power.ShownAt) = (stats.CombatPower - _character.Power.Before, Clock.Now);
    }
}
