using Zor.Realm;
using Zor.Shared;

namespace Zor.Bench;

/// <summary>Blows against bosses that never fall, to weigh the professions against each other.</summary>
sealed partial class Life
{
    const double SparSeconds = 120;

    /// <summary>The character takes up the profession, in the best that gold buys and with every skill point spent.</summary>
    /// <param name="nodes">How many nodes of each meridian are open.</param>
    /// <returns>Damage and mana a second.</returns>
    public (double Damage, double Mana) Spar(RoleDefinition role, int level, int nodes, int foes)
    {
        _player.Level = _player.Data.Level = level;
        _player.Data.Meridians.AsSpan().Fill(nodes);
        _player.Earn(10_000_000);
        _player.TakeUp(role);
        var wares = _content.Npcs.All.SelectMany(npc => _content.Shops.TryGet(npc.Key, out var shop) ? shop.Entries : [])
            .Where(entry => entry.Kind != ItemKind.Goods).Select(entry => _content.Make(entry.Kind, entry.ItemId));
        foreach (var slot in wares.GroupBy(SlotOf).Select(slot => slot.MaxBy(Value)!))
            if (Value(slot) > 0) _player.Worn[SlotOf(slot)] = slot;
        _player.Recalculate();
        for (var points = 0; _player.SkillPointsLeft != points; Learn()) points = _player.SkillPointsLeft;

        var boss = _content.Monsters.All.Where(kind => kind.IsBoss).MinBy(kind => Math.Abs(kind.Level - level))!;
        var ring = Enumerable.Range(0, foes)
            .Select(_ => _world.Monsters.Spawn(_player.Zone, new SpawnPoint(_player.Zone.Map, boss, _player.X, _player.Y, 1, SpawnPoint.Once))).ToList();
        double damage = 0, mana = 0;
        for (var end = _now + SparSeconds; _now < end; Tick())
        {
            (_player.Hp, _player.Mp) = (_player.MaxHp, _player.MaxMp);
            _player.Effects.RemoveAll(active => !active.Effect.IsBuff);
            foreach (var skill in Usable(level => level.Target != SkillTarget.Dead && level.HealHp + level.HealHpPercent == 0).ToArray())
                if (_player.Casting == null) Send(new UseSkillIntentPacket { SkillId = skill, TargetEntityId = ring[0].Id });
            if (_player.Casting == null) Send(new AttackIntentPacket { TargetEntityId = ring[0].Id });
            mana += _player.MaxMp - _player.Mp;
            foreach (var foe in ring)
            {
                damage += foe.MaxHp - foe.Hp;
                foe.Hp = foe.MaxHp;
            }
        }

        return (damage / SparSeconds, mana / SparSeconds);
    }
}
