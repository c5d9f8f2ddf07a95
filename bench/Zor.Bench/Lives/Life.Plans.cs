/*
 * Drives the character through its levels and keeps a chapter for each. Live repeats one turn
 * until the level or the hours are reached: revive or Act, then Write. Act goes down a list until
 * something works: an errand, handing in a quest, taking one, then working on one, or hunting when
 * none is left. These choices share _givenUp, which counts failures for each quest, bars it at two
 * and is emptied when the level changes.
 */
using Zor.Realm;
using Zor.Shared;

namespace Zor.Bench;

/// <summary>What the character does next, and what it keeps of each level.</summary>
sealed partial class Life
{
    /// <summary>How long somebody plays on one evening; then the day's counts begin anew.</summary>
    const double EveningSeconds = 2 * 3600;

    readonly Dictionary<QuestDefinition, int> _givenUp = [];
    /// <summary>
    /// Both are in the seconds of _now: when the present chapter began, and when the daily counts
    /// are next renewed.
    /// </summary>
    double _started, _dayEndsAt;
    /// <summary>
    /// The gold at the last Write, from which the next one tells what came in.
    /// </summary>
    long _purse;

    /// <summary>What happened while the character had one level.</summary>
    public sealed class Chapter
    {
        public double Seconds;
        public int Level, Deaths, Kills, Potions, Quests;
        public long Gold, Earned;
        public string Note = "";
    }

    public List<Chapter> Chapters { get; } = [new Chapter { Level = 1 }];
    Chapter Now => Chapters[^1];

    public void Live(int toLevel, double hours)
    {
        var began = _now;
        _purse = _player.Data.Gold;
        while (_player.Level < toLevel && _now < began + hours * 3600)
        {
            if (_now >= _dayEndsAt)
            {
                _dayEndsAt = _now + EveningSeconds;
                _player.Data.Today = new DailyCounts();
            }

            var before = _now;
            if (!_player.Alive) Revive();
            else Act();
            // Besides being fair, this keeps the loop finite: a turn that never moved _now could
            // repeat for ever.
            if (_now == before) Wait(1); // To stand and think takes time too.
            Write();
        }
    }

    /// <summary>Brings the chapter up to date, and begins the next one when the character has risen.</summary>
    void Write()
    {
        // Only the net rise of a turn counts: earning 80 and spending 100 in the same turn adds
        // nothing.
        Now.Earned += Math.Max(0, _player.Data.Gold - _purse);
        _purse = _player.Data.Gold;
        (Now.Seconds, Now.Gold) = (_now - _started, _purse);
        // The turn that brought the new level still belongs to the old chapter. Its totals are
        // therefore written before this test, and _started moves only after it.
        if (_player.Level == Now.Level) return;
        _started = _now;
        _givenUp.Clear();
        Chapters.Add(new Chapter { Level = _player.Level });
    }

    void Act()
    {
        Dress();
        Learn();
        if (Errand()) return;
        // Ids that the content doesn't know turn into null and are dropped by OfType.
        var quests = _player.Data.Quests.Keys.Select(id => _content.Quests.TryGetById(id, out var quest) ? quest : null).OfType<QuestDefinition>().ToList();
        if (quests.Find(IsDone) is { } done && Submit(done)) return;
        if (_content.Quests.All.FirstOrDefault(MayTake) is { } offered && Accept(offered)) return;
        var next = quests.Where(quest => _givenUp.GetValueOrDefault(quest) < 2).OrderBy(quest => quest.NeedLevel).FirstOrDefault();
        // Of the quests not given up, the one with the lowest level is worked on. A first failure
        // leaves it open for another try, a second bars it until the level changes.
        if (next == null) Hunt();
        else if (!Pursue(next)) _givenUp[next] = _givenUp.GetValueOrDefault(next) + 1;
    }

    /// <summary>
    /// The quest must be among the active ones, or the lookup throws for any kind but Talk, which
    /// needs no count.
    /// </summary>
    bool IsDone(QuestDefinition quest) =>
        _givenUp.GetValueOrDefault(quest) < 2 && (quest.Kind == QuestKind.Talk || _player.Data.Quests[quest.Id] >= quest.TargetCount);

    /// <summary>
    /// A repeatable quest is also held to its daily number, which is kept in Today under "quest "
    /// and its key, so a new DailyCounts opens it again.
    /// </summary>
    bool MayTake(QuestDefinition quest) =>
        !_player.Data.Quests.ContainsKey(quest.Id) && !_player.Data.QuestsDone.Contains(quest.Id) && quest.OpenTo(_player.Data.Faction)
        && _player.Level >= quest.NeedLevel && !quest.OutgrownAt(_player.Level) && quest.OpenOn(DailyCounts.DayNumber)
        && (quest.Requires == null || _player.Data.QuestsDone.Contains(quest.Requires.Id))
        && (!quest.Repeatable || _player.Data.Today.Of("quest " + quest.Key) < quest.RepeatPerDay)
        && _player.Data.Quests.Count < QuestRules.MaxActive && _givenUp.GetValueOrDefault(quest) < 2;

    /// <summary>
    /// Success is read from the quest log and not from GoTo, so a refusal by the server counts as a
    /// failure as well.
    /// </summary>
    bool Accept(QuestDefinition quest)
    {
        if (GoTo(quest.GiverKey)) Send(new QuestIntentPacket { Action = QuestAction.Accept, QuestId = quest.Id });
        return Remember(quest, _player.Data.Quests.ContainsKey(quest.Id));
    }

    bool Submit(QuestDefinition quest)
    {
        if (GoTo(quest.SubmitKey)) Send(new QuestIntentPacket { Action = QuestAction.Submit, QuestId = quest.Id });
        if (!_player.Data.Quests.ContainsKey(quest.Id)) Now.Quests++;
        return Remember(quest, !_player.Data.Quests.ContainsKey(quest.Id));
    }

    /// <summary>
    /// Failing while alive sets the full count of 2 at once, as trying again would likely end the
    /// same. After a death the quest stays open. Failures go into the chapter's note with an
    /// exclamation mark.
    /// </summary>
    bool Remember(QuestDefinition quest, bool worked)
    {
        if (!worked && _player.Alive) _givenUp[quest] = 2;
        if (!worked) Now.Note += $" !{quest.Key}";
        return worked;
    }

    /// <summary>Works on a quest for a while; false when the character has died of it or can't get there.</summary>
    bool Pursue(QuestDefinition quest)
    {
        var start = _now;
        switch (quest.Kind)
        {
            case QuestKind.Explore:
                return GoTo(quest.HintMap, quest.HintX, quest.HintY, 1) && Settled(1);
            case QuestKind.Escort:
                // Lasts until the escort is gone, the character dies or 600 seconds are over.
                // Monsters that go for the escort come first; then it waits while the escort is
                // more than 6 away, and walks on only when it is near.
                while (_player.Escort is { } escort && _player.Alive && _now < start + 600)
                    if (FightNearest(monster => monster.Target == escort)) continue;
                    else if (_player.DistanceTo(escort) > 6) Tick();
                    else Step(quest.EscortX, quest.EscortY);
                return _player.Alive;
            case QuestKind.Collect when quest.Spots.Count > 0:
                for (var spot = 0; spot < quest.Spots.Count && !IsDone(quest); spot++)
                {
                    if (!GoTo(quest.Spots[spot].MapKey, quest.Spots[spot].X, quest.Spots[spot].Y, 1)) return false;
                    while (FightNearest(_ => false)) Tick();

                    // Spots are told apart by their index in the quest's list, so the loop must
                    // keep that order.
                    Send(new QuestIntentPacket { Action = QuestAction.Gather, QuestId = quest.Id, Choice = (byte)spot });
                    Wait(2);
                }

                return _player.Alive;
            default:
                if (!GoTo(quest.HintMap, quest.HintX, quest.HintY, 8)) return false;
                bool Wanted(MonsterDefinition kind) => kind.Key == quest.TargetMonsterKey || quest.Drops.Any(drop => drop.MonsterKey == kind.Key);
                // Running out of the 300 seconds is no failure: the character is alive, so true
                // comes back and a later turn goes on with the quest.
                while (_player.Alive && !IsDone(quest) && _now < start + 300)
                    if (!FightNearest(monster => Wanted(monster.Kind)) && !GoDeeper(Wanted)) Wait(1);
                return _player.Alive;
        }
    }

    /// <summary>The monsters of a dungeon don't come back: on to the next floor, or out, where another quest can wait for a full one.</summary>
    bool GoDeeper(Func<MonsterDefinition, bool> wanted)
    {
        if (!_content.Dungeons.TryGetByMap(_player.Zone.Map.Key, out var dungeon)) return false;
        // With floors A, B and C and the character on B, only C is left: it looks further in,
        // never back.
        var floors = dungeon.Maps.SkipWhile(map => map != _player.Zone.Map.Key).Skip(1);
        var next = _content.Spawns.FirstOrDefault(spawn => wanted(spawn.Monster) && floors.Contains(spawn.Map.Key));
        // With none of the wanted monsters further in, it leaves for the entry of the return map.
        // The result then tells only whether the way worked.
        return next != null ? GoTo(next.Map.Key, next.X, next.Y, next.Radius)
            : _content.Maps.TryGet(dungeon.ReturnMap, out var outside) && GoTo(outside.Key, outside.EntryX, outside.EntryY);
    }

    bool Settled(double seconds)
    {
        Wait(seconds);
        return _player.Alive;
    }

    /// <summary>A minute among the monsters that pay best for the time and the blood that they cost.</summary>
    void Hunt()
    {
        // Leaves out small groups, instanced maps, foreign land and places without a way. With
        // nothing left MaxBy gives null, and the turn ends without a hunt.
        var place = _content.Spawns
            .Where(spawn => spawn.Count > 2 && !spawn.Map.Instanced && !spawn.Map.IsForeignTerritoryFor(_player.Data.Faction))
            .Where(spawn => spawn.Map == _player.Zone.Map || NextDoor(spawn.Map.Key) != null)
            .MaxBy(spawn => Worth(spawn.Monster) * spawn.Map.ExperienceMultiplier);
        if (place == null || !GoTo(place.Map.Key, place.X, place.Y, place.Radius)) return;
        Now.Note = Now.Note.Contains(place.Monster.Key) ? Now.Note : Now.Note + " " + place.Monster.Key;
        for (var end = _now + 60; _player.Alive && _now < end;)
            if (!FightNearest(monster => monster.Kind == place.Monster)) Wait(1);
    }

    /// <summary>
    /// Experience per second of fighting, lowered by the health it costs. Both sides are reckoned
    /// with plain attacks only, ours from the mean of lowest and highest.
    /// </summary>
    double Worth(MonsterDefinition kind)
    {
        var (formula, mine, its) = (_content.Stats.Formula, _player.Stats, kind.ToCombatStats(_content.Stats.Formula));
        double attack = CombatMath.BasicAttackIsMagic(mine)
            ? CombatMath.MagicDamage(_player.Level, CombatMath.BasicMagicAttack(mine, formula), kind.Level, its.MagicResist, formula)
            : CombatMath.PhysicalDamage(_player.Level, (mine.MinPhysicalAttack + mine.MaxPhysicalAttack) / 2.0, kind.Level, its.Defense, formula);
        double bite = CombatMath.PhysicalDamage(kind.Level, kind.MaxAttack * kind.Tier.AttackFactor, _player.Level, mine.Defense, formula);
        // Health 300 against hits of 50 at 1.5 seconds each takes 9 seconds. The interval can't go
        // below the formula's least.
        var seconds = its.MaxHp / attack * Math.Max(mine.AttackInterval, formula.MinAttackIntervalSeconds);
        // The share of our health that one fight costs: bites of 10 every 1.5 seconds over 9
        // seconds are 60, or 0.3 of 200.
        var blood = bite * seconds / its.AttackInterval / _player.MaxHp;
        var gain = ExperienceMath.ExperienceFromMonster(_player.Level, kind.Level, kind.BaseExperience(formula), formula);
        // The 3 adds time between fights, so very weak monsters don't win by speed alone. A gain
        // of 120 gives 120 / 12 / 1.3, about 7.7. Above 0.6 of our health it is divided by 100, so
        // such a monster is chosen only if hardly anything else pays.
        return gain / (seconds + 3) / (blood > 0.6 ? 100 : 1 + blood);
    }
}
