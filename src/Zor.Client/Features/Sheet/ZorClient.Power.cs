namespace Zor.Client;

public sealed partial class ZorClient
{
    const double PowerWatchSeconds = 3;
    const double PowerShowSeconds = 2.2, PowerFadeSeconds = 0.8;

    // The change of combat power after putting something on or off.
    int _powerBefore, _powerDelta;
    double _powerShownAt = -100, _powerWatchUntil;

    void WatchPowerChange()
    {
        if (_hasMyStats) (_powerBefore, _powerWatchUntil) = (_myStats.CombatPower, Clock.Now + PowerWatchSeconds);
    }

    void ObservePowerChange(CharacterStatsPacket stats)
    {
        if (Clock.Now >= _powerWatchUntil) return;
        _powerWatchUntil = 0;
        if (stats.CombatPower != _powerBefore) (_powerDelta, _powerShownAt) = (stats.CombatPower - _powerBefore, Clock.Now);
    }
}
