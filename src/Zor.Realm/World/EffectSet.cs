using Zor.Shared;

namespace Zor.Realm;

/// <summary>The effects that work on one entity at the moment.</summary>
sealed class EffectSet
{
    public sealed class Active(EffectDefinition effect, Entity source)
    {
        public EffectDefinition Effect => effect;

        /// <summary>Whoever has brought it last.</summary>
        public Entity Source { get; set; } = source;

        public double EndsAt { get; set; }
        public double NextPulseAt { get; set; }
        public int Stacks { get; set; } = 1;

        /// <summary>The damage that its shield still takes.</summary>
        public int AbsorbLeft { get; set; }
    }

    readonly List<Active> _active = [];

    public IReadOnlyList<Active> All => _active;

    /// <summary>Set whenever the list has changed and nobody has been told yet.</summary>
    public bool Changed { get; set; }

    public IEnumerable<EffectDefinition> Triggers =>
        _active.Select(active => active.Effect).Where(effect => effect.Kind == EffectKind.Trigger);

    public bool Stunned => Has("Stun");
    public bool Rooted => Stunned || Has("Root");
    public bool Silenced => Stunned || Has("Silence");

    /// <summary>Foes don't see it.</summary>
    public bool Hidden => Has("Hide");

    public EffectStateFlags Flags =>
        (Stunned ? EffectStateFlags.Stunned : 0)
        | (Rooted ? EffectStateFlags.Rooted : 0)
        | (Silenced ? EffectStateFlags.Silenced : 0)
        | (Hidden ? EffectStateFlags.Hidden : 0);

    /// <param name="maxHp">The owner's, by which the strength of a shield goes.</param>
    public Active Add(EffectDefinition effect, Entity source, double now, int maxHp)
    {
        if (effect.ReplaceId != 0) _active.RemoveAll(active => active.Effect.Id == effect.ReplaceId);
        var active = _active.Find(active => active.Effect.Id == effect.Id);
        if (active == null) _active.Add(active = new Active(effect, source) { NextPulseAt = now + 1 });
        else if (effect.Stacks && active.Stacks < Math.Max(1, effect.MaxStacks)) active.Stacks++;
        active.Source = source;
        active.AbsorbLeft = (int)(maxHp * effect.AbsorbPercent / 100);
        active.EndsAt = now + (effect.KeepSeconds ?? double.PositiveInfinity);
        Changed = true;
        return active;
    }

    /// <summary>What the shields let through.</summary>
    public int Absorb(int damage)
    {
        foreach (var active in _active)
            if (Math.Min(active.AbsorbLeft, damage) is > 0 and var taken)
            {
                active.AbsorbLeft -= taken;
                damage -= taken;
                Changed = true;
            }

        return damage;
    }

    public void RemoveAll(Predicate<Active> match) => Changed |= _active.RemoveAll(match) > 0;

    /// <summary>How the effects change a stat.</summary>
    public StatScale Of(string stat)
    {
        var scale = StatScale.Unchanged;
        foreach (var active in _active)
            if (!IsOutdone(active.Effect)) scale = Add(scale, active.Effect, stat, active.Stacks);
        return scale;
    }

    /// <summary>Of one effect at several levels, as several friends or foes may bring it, only the highest counts.</summary>
    bool IsOutdone(EffectDefinition effect)
    {
        foreach (var active in _active)
            if (active.Effect.Level > effect.Level && active.Effect.Name == effect.Name) return true;
        return false;
    }

    public static StatScale Add(StatScale scale, EffectDefinition effect, string stat, int stacks = 1)
    {
        if (!effect.Stats.TryGetValue(stat, out var value)) return scale;
        return effect.Operator == EffectOperator.Add
            ? scale with { Add = scale.Add + value * stacks }
            : scale with { Multiply = scale.Multiply * Math.Pow(value, stacks) };
    }

    public ActiveEffectEntry[] Entries(double now) =>
    [
        .. _active.Take(EffectListPacket.MaxEntries).Select(active => new ActiveEffectEntry
        {
            EffectId = active.Effect.Id,
            // The client shows no time for what has no end.
            SecondsLeft = double.IsFinite(active.EndsAt) ? (ushort)Math.Clamp(Math.Ceiling(active.EndsAt - now), 0, ushort.MaxValue) : (ushort)0,
            Stacks = (byte)active.Stacks,
            AbsorbLeft = active.AbsorbLeft,
        }),
    ];

    bool Has(string special)
    {
        foreach (var active in _active)
            if (active.Effect.IsSpecial(special)) return true;
        return false;
    }
}
