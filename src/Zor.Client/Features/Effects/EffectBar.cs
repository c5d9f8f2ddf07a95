/*
 * Keeps what the packets last told about effects, together with two timed boosts. Times left are
 * turned into end times on Clock.Now when they arrive, so nothing is counted down; Has, Active and
 * SecondsLeft compare with the clock when asked. Apply replaces the whole list, the two setters
 * replace a boost, and Clear brings everything back to neutral. The drawing reads the same list
 * and the same pin.
 */
namespace Zor.Client;

/// <summary>
/// The status effects of one character in a row of chips, with a description of the one under the pointer or the one pressed.
/// The own bar also holds what the effects do to movement and fighting, and the two boosts of pills.
/// </summary>
public sealed partial class EffectBar
{
    /// <summary>
    /// EndsAt is a time on Clock.Now, or 0 for an effect without an end.
    /// </summary>
    readonly record struct Item(int Id, double EndsAt, int Stacks, int Absorb);

    const float SlowestFactor = 0.05f;
    const int None = -1;

    readonly List<Item> _items = [];
    /// <summary>
    /// The texts are kept untranslated here; Boost passes them through Loc.T when it words its
    /// label or description.
    /// </summary>
    readonly Boost _experience = new(
        new Color(1, 0.85f, 0.35f), Loc.N("KN x"), Loc.N("Bình Kinh Nghiệm x"), Loc.N("  (có lợi)\nKinh nghiệm hạ quái x"),
        Loc.N(", nhân chồng lên sự kiện. Thời gian trôi cả lúc thoát game.\nCòn "));
    readonly Boost _damage = new(
        new Color(1, 0.55f, 0.45f), Loc.N("SM x"), Loc.N("Bình Sức Mạnh x"), Loc.N("  (có lợi)\nSát thương lên quái x"),
        Loc.N(" (đòn thường và chiêu). Thời gian trôi cả lúc thoát game.\nCòn "));

    /// <summary>The effect whose description stays.</summary>
    int _pinned = None;

    public EffectStateFlags Flags { get; private set; }
    public bool Stunned => Flags.HasFlag(EffectStateFlags.Stunned);
    public bool Rooted => Flags.HasFlag(EffectStateFlags.Rooted);
    public bool Silenced => Flags.HasFlag(EffectStateFlags.Silenced);
    public float SpeedFactor { get; private set; } = 1;
    /// <summary>
    /// Counts listed effects that have run out too, since only Apply and Clear take them off the
    /// list.
    /// </summary>
    public bool HasAny => _items.Count > 0 || _experience.Active || _damage.Active;

    /// <summary>
    /// An effect is over at the very moment of its end, just as in the drawing.
    /// </summary>
    public bool Has(int effectId)
    {
        foreach (var item in _items)
            if (item.Id == effectId && (item.EndsAt == 0 || Clock.Now < item.EndsAt)) return true;
        return false;
    }

    public void Apply(EffectListPacket packet)
    {
        Flags = packet.Flags;
        // A factor of 0.05 or less is taken as normal speed: 0 becomes 1, while 0.5 stays 0.5.
        SpeedFactor = packet.SpeedFactor <= SlowestFactor ? 1 : packet.SpeedFactor;
        Apply(packet.Entries);
    }

    /// <summary>
    /// Replaces the list and leaves flags, speed and pin alone, so an empty list removes the
    /// effects but not the flags.
    /// </summary>
    public void Apply(IReadOnlyList<ActiveEffectEntry> entries)
    {
        _items.Clear();
        foreach (var entry in entries)
            _items.Add(new Item(entry.EffectId, entry.SecondsLeft == 0 ? 0 : Clock.Now + entry.SecondsLeft, entry.Stacks, entry.AbsorbLeft));
    }

    public void SetExpBoost(uint secondsLeft, int multiplier) => _experience.Set(secondsLeft, multiplier);

    public void SetDamageBoost(uint secondsLeft, int multiplier) => _damage.Set(secondsLeft, multiplier);

    /// <summary>
    /// Unlike Apply, this also lets go of the pins, those of the boosts included.
    /// </summary>
    public void Clear()
    {
        _items.Clear();
        (Flags, SpeedFactor, _pinned) = (EffectStateFlags.None, 1, None);
        _experience.Clear();
        _damage.Clear();
    }

    /// <summary>What a pill multiplies for a while, also over the end of the game.</summary>
    sealed class Boost(Color tint, string shortName, string name, string what, string rest)
    {
        readonly Wording<(int Multiplier, int Seconds)> _label = new(told => Loc.T(shortName) + told.Multiplier + " " + Time(told.Seconds));
        readonly Wording<(int Multiplier, int Seconds)> _tip = new(told =>
            Loc.T(name) + told.Multiplier + Loc.T(what) + told.Multiplier + Loc.T(rest) + Time(told.Seconds));

        double _endsAt;
        int _multiplier;

        public readonly Color Tint = tint;
        public bool Pinned { get; set; }
        /// <summary>
        /// False for an end of 0, which is what Set with 0 seconds and Clear leave behind.
        /// </summary>
        public bool Active => Clock.Now < _endsAt;
        public string Label => _label.For((_multiplier, SecondsLeft(_endsAt)));
        public string Tip => _tip.For((_multiplier, SecondsLeft(_endsAt)));

        /// <summary>
        /// The multiplier is at least 2, so 0 or 1 becomes 2. Setting again replaces the time that
        /// was left and keeps the pin.
        /// </summary>
        public void Set(uint seconds, int multiplier) => (_endsAt, _multiplier) = (seconds == 0 ? 0 : Clock.Now + seconds, Math.Max(2, multiplier));

        public void Clear() => (_endsAt, Pinned) = (0, false);

        /// <summary>
        /// 125 seconds give "2:05" and 3725 give "1:02:05"; hours appear only from 3600 on.
        /// </summary>
        static string Time(int seconds) =>
            seconds < 3600 ? $"{seconds / 60}:{seconds % 60:00}" : $"{seconds / 3600}:{seconds / 60 % 60:00}:{seconds % 60:00}";
    }

    /// <summary>0 also for what has no end.</summary>
    static int SecondsLeft(double endsAt) => endsAt > 0 ? (int)Math.Max(0, Math.Ceiling(endsAt - Clock.Now)) : 0;
}
