/*
 * Takes a hero's quests from acceptance to reward, answering each request with a QuestRejection
 * that is sent back only when it isn't None. Progress is one number per active quest in
 * player.Data.Quests; finished quests move to QuestsDone, or to a daily counter if they are
 * repeatable. Kills, bag contents and places visited reach that number through Advance, which caps
 * it and sends the new state. Accept must store the quest before anything is counted for it,
 * because Running looks only at stored quests.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>Quests from taking to reward: kills, things to collect, talks, places to see and people to escort.</summary>
sealed class QuestFeature(GameWorld world) : Feature(world)
{
    const float GatherRange = 3;

    /// <summary>
    /// World time of the next look at explore quests, shared by all players; at 0 the first tick
    /// looks at once.
    /// </summary>
    double _lookAt;

    static int Today => DailyCounts.DayNumber;

    public override void Register(Handlers on) => on.On<QuestIntentPacket>((player, intent) =>
    {
        // The lookup comes first so that every action below has a real quest, and a dead hero is
        // refused whatever the action.
        var refusal = !World.Content.Quests.TryGetById(intent.QuestId, out var quest) ? QuestRejection.UnknownQuest
            : !player.Alive ? QuestRejection.Dead
            : intent.Action switch
            {
                QuestAction.Accept => Accept(player, quest),
                QuestAction.Submit => Submit(player, quest, intent.Choice),
                QuestAction.Abandon => Abandon(player, quest),
                QuestAction.Gather => Gather(player, quest, intent.Choice),
                _ => QuestRejection.UnknownQuest,
            };
        if (refusal != QuestRejection.None)
            player.Send(new QuestRejectedPacket { Action = intent.Action, Reason = refusal, QuestId = intent.QuestId });
    });

    public override void Enter(Player player) => SendState(player);

    public void SendState(Player player)
    {
        // Repeats lists only repeatable quests handed in at least once today, so a quest missing
        // from it counts as zero.
        var state = new QuestStatePacket
        {
            Active = [.. player.Data.Quests.Select(quest => new QuestProgressEntry { QuestId = quest.Key, Progress = quest.Value })],
            Completed = [.. player.Data.QuestsDone],
            Repeats =
            [
                .. from quest in World.Content.Quests.All
                   let times = player.Data.Today.Of(CountKey(quest))
                   where quest.Repeatable && times > 0
                   select new QuestRepeatEntry { QuestId = quest.Id, TimesToday = (byte)times },
            ],
            Today = Today,
        };
        foreach (var page in state.Pages()) player.Send(page);
    }

    /// <summary>
    /// The prefix keeps quest counters apart from others in the same daily store, such as the
    /// quiz's own.
    /// </summary>
    static string CountKey(QuestDefinition quest) => "quest " + quest.Key;

    QuestRejection Accept(Player player, QuestDefinition quest)
    {
        var data = player.Data;
        // The first failing test decides the answer: a hero who is both too far away and too low
        // in level hears NotNearNpc.
        var refusal = data.Quests.ContainsKey(quest.Id) ? QuestRejection.AlreadyActive
            : data.QuestsDone.Contains(quest.Id) ? QuestRejection.AlreadyCompleted
            : !World.IsNear(player, quest.GiverKey) ? QuestRejection.NotNearNpc
            : player.Level < quest.NeedLevel ? QuestRejection.LevelTooLow
            : quest.OutgrownAt(player.Level) ? QuestRejection.Outgrown
            : !quest.OpenTo(data.Faction) ? QuestRejection.WrongFaction
            : !quest.OpenOn(Today) ? QuestRejection.NotOpen
            : quest.Requires is { } before && !data.QuestsDone.Contains(before.Id) ? QuestRejection.RequiresPrevious
            : quest.Repeatable && data.Today.Of(CountKey(quest)) >= quest.RepeatPerDay ? QuestRejection.DailyLimit
            : data.Quests.Count >= QuestRules.MaxActive ? QuestRejection.TooManyActive
            : quest.Kind == QuestKind.Escort && player.Escort != null ? QuestRejection.EscortBusy
            : QuestRejection.None;
        if (refusal != QuestRejection.None) return refusal;
        data.Quests[quest.Id] = 0;
        World.Monsters.Expect(player);
        if (quest.Kind == QuestKind.Escort) World.Escorts.Begin(player, quest);
        // Goods already in the bag count at once: with 3 of 5 there, progress goes from 0 to 3.
        // With none, Advance sees no change and sends nothing, so the state is still sent below.
        CountGoods(player, quest);
        SendState(player);
        return QuestRejection.None;
    }

    QuestRejection Abandon(Player player, QuestDefinition quest)
    {
        // Remove is also the test for an active quest, so abandoning twice gives NotActive.
        if (!player.Data.Quests.Remove(quest.Id)) return QuestRejection.NotActive;
        if (player.Escort?.Quest == quest) World.Escorts.End(player, EscortOutcome.Abandoned);
        SendState(player);
        return QuestRejection.None;
    }

    QuestRejection Submit(Player player, QuestDefinition quest, int choice)
    {
        var data = player.Data;
        if (!data.Quests.TryGetValue(quest.Id, out var progress)) return QuestRejection.NotActive;
        if (!World.IsNear(player, quest.SubmitKey)) return QuestRejection.NotNearNpc;
        if (quest.Kind == QuestKind.Collect)
            progress = (ushort)Math.Min(player.CountOf(quest.TargetKey), quest.TargetCount); // Some may have been given away since.
        // A talk quest is finished by reaching the right NPC, so its progress is not asked for.
        if (quest.Kind != QuestKind.Talk && progress < quest.TargetCount) return QuestRejection.NotFinished;
        if (quest.ChooseItems.Count > 0 && choice >= quest.ChooseItems.Count) return QuestRejection.ChoiceInvalid;

        var rewards = quest.RewardItems.ToList();
        if (quest.ChooseItems.Count > 0) rewards.Add(quest.ChooseItems[choice]);
        // The collected goods are spent before the rewards are received, so the room they free can
        // hold the rewards. If either step fails the quest stays active and can be handed in
        // again.
        if (!player.Bag.Attempt(() => (quest.Kind != QuestKind.Collect || player.TrySpend(quest.TargetKey, quest.TargetCount))
            && player.TryReceive(rewards.Select(item => World.Content.Make(item.Key, item.Count)))))
            return QuestRejection.BagFull;

        data.Quests.Remove(quest.Id);
        // A repeatable quest never enters QuestsDone, where Accept would refuse it as completed;
        // only today's count limits it.
        if (quest.Repeatable) data.Today.Add(CountKey(quest));
        else
            data.QuestsDone.Add(quest.Id); // For good: the client would never offer it again.
        player.Earn(quest.RewardGold);
        SendState(player);
        World.Sheet.Grant(player, World.Content.QuestExperience.Reward(data.Faction, player.Level, quest, Today));
        if (quest.HasTeleport && World.Content.Maps.TryGet(quest.TeleportMap, out var map))
            World.Travel(player, map, (float)quest.TeleportX, (float)quest.TeleportY);
        return QuestRejection.None;
    }

    QuestRejection Gather(Player player, QuestDefinition quest, int spot)
    {
        if (!player.Data.Quests.TryGetValue(quest.Id, out var progress)) return QuestRejection.NotActive;
        // The spot number comes from the request, so it is checked against the list before use,
        // then against the hero's map and distance.
        if (spot >= quest.Spots.Count || quest.Spots[spot] is not { } place
            || place.MapKey != player.Zone.Map.Key || player.DistanceTo(place.X, place.Y) > GatherRange)
            return QuestRejection.NotHere;
        // A spot never emptied reads as 0 and is free. One emptied at 100 with a respawn of 30 is
        // refused until the clock reaches 130.
        if (player.EmptySpots.GetValueOrDefault((quest.Id, spot)) > World.Now || progress >= quest.TargetCount)
            return QuestRejection.SpotEmpty;
        // The item comes first, so a full bag does not empty the spot. Progress is not touched
        // here, since for collecting it is read from the bag.
        if (!player.TryReceive(World.Content.Make(quest.TargetKey))) return QuestRejection.BagFull;
        player.EmptySpots[(quest.Id, spot)] = World.Now + quest.SpotRespawnSeconds;
        return QuestRejection.None;
    }

    public override void Killed(Entity victim, Entity? killer)
    {
        // Credit follows the monster's Hunter, not the killer passed in; a monster without one
        // counts for nobody.
        if (victim is not Monster { Hunter: { } owner } monster) return;
        // Each member near the monster advances on quests of their own, so one kill can count for
        // several heroes.
        foreach (var hunter in World.Party.MembersNear(owner, monster))
            foreach (var quest in Running(hunter, QuestKind.Kill))
                if (quest.TargetMonsterKey == monster.Kind.Key)
                    Advance(hunter, quest, hunter.Data.Quests[quest.Id] + 1);
    }

    /// <summary>Whether a quest still sends the hero after this kind.</summary>
    public bool Wants(Player hero, MonsterDefinition kind) =>
        Running(hero, QuestKind.Kill).Concat(Running(hero, QuestKind.Collect)).Any(quest => hero.Data.Quests[quest.Id] < quest.TargetCount
            && (quest.TargetMonsterKey == kind.Key || quest.Drops.Any(drop => drop.MonsterKey == kind.Key)));

    /// <summary>What a quest of the hunter wants of this monster.</summary>
    public IEnumerable<ItemStack> DropsFor(Player hunter, Monster monster) =>
        from quest in Running(hunter, QuestKind.Collect)
        where hunter.Data.Quests[quest.Id] < quest.TargetCount
        from drop in quest.Drops
        where drop.MonsterKey == monster.Kind.Key && World.Random.NextDouble() < drop.Odds
        select World.Content.Make(quest.TargetKey);

    /// <summary>What has come into the bag or gone from it may be what a quest collects.</summary>
    public void CountBag(Player player)
    {
        foreach (var quest in Running(player, QuestKind.Collect)) CountGoods(player, quest);
    }

    public override void Tick(double now)
    {
        // Places are checked at most every half second rather than on each tick.
        if (now < _lookAt) return;
        _lookAt = now + 0.5;
        foreach (var player in World.Players)
            foreach (var quest in Running(player, QuestKind.Explore))
                if (quest.HintMap == player.Zone.Map.Key
                    && player.DistanceTo(quest.HintX, quest.HintY) <= quest.ExploreRadius)
                    Advance(player, quest, quest.TargetCount);
    }

    /// <summary>
    /// Sets progress to a total, not a step, and it may also fall, as when collected goods leave
    /// the bag. The quest must be active, because writing a nonzero value for a missing one would
    /// add it.
    /// </summary>
    public void Advance(Player player, QuestDefinition quest, int progress)
    {
        // Capped before the cast to ushort: an eleventh kill of 10 becomes 10 again, equals what
        // is stored, and sends no packet.
        progress = Math.Min(progress, quest.TargetCount);
        if (player.Data.Quests.GetValueOrDefault(quest.Id) == progress) return;
        player.Data.Quests[quest.Id] = (ushort)progress;
        SendState(player);
    }

    void CountGoods(Player player, QuestDefinition quest)
    {
        // Passes on the whole count in the bag, so calling it repeatedly does no harm; a target
        // that is not among the goods is left alone.
        if (quest.Kind == QuestKind.Collect && World.Content.Goods.TryGet(quest.TargetKey, out var goods))
            Advance(player, quest, player.Bag.CountOf(ItemKind.Goods, goods.Id));
    }

    List<QuestDefinition> Running(Player player, QuestKind kind)
    {
        // A separate list, so callers can write to player.Data.Quests while looping over the
        // result. Ids the content no longer knows are skipped.
        var running = new List<QuestDefinition>();
        foreach (var id in player.Data.Quests.Keys)
            if (World.Content.Quests.TryGetById(id, out var quest) && quest.Kind == kind) running.Add(quest);
        return running;
    }
}

sealed partial class Player
{
    /// <summary>Until when nothing more is found at a quest's spot. Everybody sees and empties spots of their own.</summary>
    public Dictionary<(ushort Quest, int Spot), double> EmptySpots { get; } = [];
}
