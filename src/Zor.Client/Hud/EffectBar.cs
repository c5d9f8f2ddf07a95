/*
 * Turns the seconds left of effects and boosts into end times on Clock.Now, so nothing here has to
 * count down. Each new effect list replaces the one before, while the two boosts are set on their
 * own and stay until replaced or cleared. An entry isn't dropped when its time runs out.
 */
namespace Zor.Client;

/// <summary>The effects on the own character or on the target.</summary>
public sealed class EffectBar
{
    readonly List<(int EffectId, double EndsAt, int Stacks, int AbsorbLeft)> _effects = [];

    public EffectStateFlags Flags { get; private set; }
    public bool Stunned => Flags.HasFlag(EffectStateFlags.Stunned);
    public bool Rooted => Flags.HasFlag(EffectStateFlags.Rooted);
    public float SpeedFactor { get; private set; } = 1;
    public double ExpBoostUntil { get; private set; }
    public int ExpBoost { get; private set; }
    public double DamageBoostUntil { get; private set; }
    public int DamageBoost { get; private set; }
    public int Count => _effects.Count;

    public void Apply(EffectListPacket packet)
    {
        Flags = packet.Flags;
        // A factor of 0.05 or less counts as normal speed: 0 becomes 1, while 0.5 stays.
        SpeedFactor = packet.SpeedFactor <= 0.05f ? 1 : packet.SpeedFactor;
        Apply(packet.Entries);
    }

    public void Apply(IReadOnlyList<ActiveEffectEntry> entries)
    {
        _effects.Clear();
        foreach (var entry in entries)
            _effects.Add((entry.EffectId, entry.SecondsLeft == 0 ? 0 : Clock.Now + entry.SecondsLeft, entry.Stacks, entry.AbsorbLeft));
    }

    public void SetExpBoost(uint secondsLeft, int multiplier) => (ExpBoostUntil, ExpBoost) = Boost(secondsLeft, multiplier);

    public void SetDamageBoost(uint secondsLeft, int multiplier) => (DamageBoostUntil, DamageBoost) = Boost(secondsLeft, multiplier);

    public void Clear()
    {
        _effects.Clear();
        (Flags, SpeedFactor) = (EffectStateFlags.None, 1);
        (ExpBoostUntil, ExpBoost, DamageBoostUntil, DamageBoost) = (0, 0, 0, 0);
    }

    /// <summary>
    /// With 30 seconds left at clock 100 the end is 130; with 0 seconds it is 0. The multiplier is
    /// at least 2 even then, so the end time tells whether a boost runs.
    /// </summary>
    static (double, int) Boost(uint secondsLeft, int multiplier) =>
        (secondsLeft == 0 ? 0 : Clock.Now + secondsLeft, Math.Max(2, multiplier));
}
