/*
 * Feeds the own effect bar and the target's bar of the connection, and asks the server to report
 * on a new target whenever TargetId changes.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly EffectBar Effects = new();
        public readonly EffectBar TargetEffects = new();
        /// <summary>Whose effects the server reports.</summary>
        public int WatchedTarget;
    }

    void TickTargetEffects()
    {
        if (MyEntityId == 0 || _connection.WatchedTarget == TargetId) return;
        // Noted before sending, so that one change of target sends one request.
        _connection.WatchedTarget = TargetId;
        _connection.TargetEffects.Clear();
        Send(new WatchEffectsIntentPacket { EntityId = _connection.WatchedTarget });
    }

    void ApplyTargetEffects(TargetEffectsPacket effects)
    {
        // A report about an earlier target can still arrive after a change and is dropped.
        if (effects.EntityId == TargetId) _connection.TargetEffects.Apply(effects.Entries);
    }

    void ApplyExpBoost(ExpBoostPacket boost) => _connection.Effects.SetExpBoost(boost.SecondsLeft, boost.Multiplier);

    void ApplyDamageBoost(DamageBoostPacket boost) => _connection.Effects.SetDamageBoost(boost.SecondsLeft, boost.Multiplier);
}
