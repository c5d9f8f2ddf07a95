using Zor.Realm;
using Zor.Shared;

namespace Zor.Bench;

/// <summary>
/// One character that lives on the realm as a sensible newcomer would: through the same messages as a client, but with a
/// clock of its own that runs as fast as the machine allows. This file holds the body: walking, fighting, not dying.
/// </summary>
sealed partial class Life
{
    const double PatienceSeconds = 90;
    const double ReviveSeconds = 10;

    readonly GameWorld _world;
    readonly Player _player;
    readonly RealmContent _content;
    readonly byte[] _message = new byte[ProtocolInfo.MaxPacketSize];
    double _now, _careAt;
    int _nextPile = 1;

    public Life(GameWorld world, Player player)
    {
        (_world, _player, _content, _now) = (world, player, world.Content, world.Now);
        _started = _dayEndsAt = _now;
    }

    void Send<T>(T packet)
        where T : struct, IClientPacket
    {
        var writer = new PacketWriter(_message);
        packet.Write(ref writer);
        _world.Handlers.Handle(_player, writer.Written);
        _world.Settle(_player);
    }

    void Tick()
    {
        _player.LostAt = _now += GameServer.TickSeconds;
        _world.Tick(_now);
        if (_player.Level != Now.Level) Write();
        if (_now < _careAt) return;
        _careAt = _now + 0.5;
        if (_player.Alive) Drink();
    }

    void Wait(double seconds)
    {
        for (var end = _now + seconds; _now < end;) Tick();
    }

    /// <summary>Heals and drinks the best potion that may be drunk, when it is needed.</summary>
    void Drink()
    {
        if (_player.Hp < _player.MaxHp * 0.6)
            foreach (var heal in Usable(level => level.HealHp + level.HealHpPercent > 0).ToArray())
                if (_player.Casting == null) Send(new UseSkillIntentPacket { SkillId = heal, TargetEntityId = _player.Id });
        if (_player.Hp < _player.MaxHp * 0.55) Drink(use => use.Hp);
        if (_player.Mp < _player.MaxMp * 0.25) Drink(use => use.Mp);
    }

    void Drink(Func<GoodsUse, double> gives)
    {
        var best = _player.Bag.Items
            .Where(entry => _content.GoodsOf(entry.Item)?.Use is { Kind: GoodsUseKind.Heal } use && gives(use) > 0 && use.NeedLevel <= _player.Level)
            .OrderByDescending(entry => gives(_content.GoodsOf(entry.Item)!.Use!))
            .FirstOrDefault();
        if (best.Item == null || _now < _player.GoodsReadyAt.GetValueOrDefault(_content.GoodsOf(best.Item)!.Use!.CooldownGroup)) return;
        Send(new UseItemIntentPacket { BagSlot = (byte)best.Slot, GoodsId = best.Item.Id });
        Now.Potions++;
    }

    /// <summary>One tick's way towards a place. There are no walls: the tool reads no layouts.</summary>
    void Step(double x, double y)
    {
        double distance = _player.DistanceTo(x, y), way = MovementRules.PlayerSpeed * _player.SpeedFactor * GameServer.TickSeconds;
        var part = distance <= way ? 1 : way / distance;
        _player.StepBudgetAt = double.MinValue; // It counts real seconds, which are much longer here.
        Send(new MoveInputPacket
        {
            Sequence = (ushort)((_player.LastStep ?? 0) + 1),
            X = (float)(_player.X + (x - _player.X) * part),
            Y = (float)(_player.Y + (y - _player.Y) * part),
        });
        Tick();
    }

    /// <summary>Walks there, through gates and dungeon doors; false when there is no way or the character has died on it.</summary>
    bool GoTo(string map, double x, double y, double range = 2)
    {
        for (var end = _now + 900; _player.Alive && _now < end;)
        {
            if (_player.Zone.Map.Key == map)
            {
                if (_player.DistanceTo(x, y) <= range) return true;
                Step(x, y);
            }
            else if (NextDoor(map) is not { } door)
            {
                return false;
            }
            else if (door is MapGate gate)
            {
                if (gate.RequiresClear.Length == 0 || !FightNearest(monster => monster.Kind.Key == gate.RequiresClear)) Step(gate.X, gate.Y);
            }
            else if (door is (DungeonDefinition dungeon, NpcDefinition guard))
            {
                if (!GoTo(guard.MapKey, guard.X, guard.Y)) return false;
                Send(new DungeonIntentPacket { DungeonId = dungeon.Id });
                if (!_player.Zone.Map.Instanced) return false;
            }
        }

        return false;
    }

    bool GoTo(string npcKey) => _content.Npcs.TryGet(npcKey, out var npc) && GoTo(npc.MapKey, npc.X, npc.Y);

    /// <summary>The gate, or the dungeon and its guard, that comes next on the way to a map.</summary>
    object? NextDoor(string goal)
    {
        var from = _player.Zone.Map;
        var queue = new Queue<(MapDefinition Map, MapGate? First)>([(from, null)]);
        var seen = new HashSet<string> { from.Key };
        while (queue.TryDequeue(out var here))
            foreach (var gate in here.Map.Gates)
            {
                if (gate.NeedLevel > _player.Level || gate.ToMap!.IsForeignTerritoryFor(_player.Data.Faction) || !seen.Add(gate.ToMapKey)) continue;
                if (gate.ToMapKey == goal) return here.First ?? gate;
                queue.Enqueue((gate.ToMap!, here.First ?? gate));
            }

        return _content.Dungeons.TryGetByMap(goal, out var dungeon) && _player.Level >= dungeon.NeedLevel
            && dungeon.Npcs.Select(key => _content.Npcs.TryGet(key, out var npc) ? npc : null)
                .FirstOrDefault(npc => _content.Maps.TryGet(npc!.MapKey, out var map) && (map.Faction == "" || map.Faction == _player.Data.Faction)) is { } guard
            ? (dungeon, guard)
            : null;
    }

    IEnumerable<Monster> Monsters => _player.Zone.Others.OfType<Monster>().Where(monster => monster.Alive);

    /// <summary>Kills what attacks, or else the nearest monster that is wanted; false when there is none to be seen.</summary>
    bool FightNearest(Func<Monster, bool> wanted)
    {
        var prey = Monsters.Where(monster => monster.Target == _player).MinBy(_player.DistanceTo)
            ?? Monsters.Where(wanted).MinBy(_player.DistanceTo);
        if (prey == null) return false;
        if (prey.Target != _player && _player.Hp < _player.MaxHp * 0.5) Rest();
        for (var end = _now + PatienceSeconds; _player.Alive && prey.Alive && prey.Zone == _player.Zone && _now < end;)
            if (_player.Casting != null) Tick();
            else if (_player.DistanceTo(prey) > _player.Stats.AttackRange) Step(prey.X, prey.Y);
            else
            {
                foreach (var skill in Usable(level => level.Target == SkillTarget.Enemy).ToArray())
                    if (_player.Casting == null && prey.Alive) Send(new UseSkillIntentPacket { SkillId = skill, TargetEntityId = prey.Id });
                if (prey.Alive && _player.Casting == null) Send(new AttackIntentPacket { TargetEntityId = prey.Id });
                Tick();
            }

        if (!prey.Alive) Now.Kills++;
        PickUp();
        return true;
    }

    void Rest()
    {
        while (_player.Alive && _player.Hp < _player.MaxHp * 0.8 && !Monsters.Any(monster => monster.Target == _player)) Tick();
    }

    IEnumerable<int> Usable(Func<SkillLevel, bool> wanted) =>
        from learned in _player.Skills
        let skill = _content.Skills.TryGet(learned.Key, out var found) ? found : null
        where skill is { Active: true } && skill.At(learned.Value) is { } level
            && wanted(level) && _player.Mp >= level.ManaCost && _now >= _player.ReadyAt(skill)
        select learned.Key;

    /// <summary>Piles are numbered one by one, and nobody else leaves any.</summary>
    void PickUp()
    {
        for (var pile = _nextPile; pile < _nextPile + 6; pile++)
        {
            var before = _player.Bag.Items.Sum(entry => entry.Item.Quantity);
            Send(new PickupIntentPacket { PileId = pile });
            if (_player.Bag.Items.Sum(entry => entry.Item.Quantity) != before) _nextPile = pile + 1;
        }
    }

    void Revive()
    {
        Now.Deaths++;
        Wait(ReviveSeconds);
        Send(new ReviveIntentPacket { Choice = ReviveChoice.Town });
    }
}
