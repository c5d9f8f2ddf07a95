/*
 * Plays a collecting quest and an escort against a running realm, from acceptance to their end or
 * arrival. Ids, targets, counts and places are read from the sample configuration, so the tests
 * follow the data when it changes. Accept comes first in each test: it puts the player beside the
 * giver and returns when the quest is listed as active. After that, commands and intents move the
 * quest on, and the tests wait for the state that must follow.
 */
using Zor.Content;
using Zor.Shared;

namespace Zor.Realm.Tests;

public class QuestTests
{
    static readonly NpcCatalog Npcs = NpcCatalog.Parse(SampleConfig.Read("npcs.json"), MapCatalog.Parse(SampleConfig.Read("maps.json")));
    /// <summary>
    /// Must stay below Npcs: static fields are set in the order in which they are written, and the
    /// quests are parsed against the finished npc catalogue.
    /// </summary>
    static readonly QuestCatalog Quests = QuestCatalog.Parse(SampleConfig.Read("quests.json"), Npcs);

    /// <summary>
    /// Throws with the key in the message, so a quest missing from the sample data is named at
    /// once.
    /// </summary>
    static QuestDefinition Quest(string key) => Quests.TryGet(key, out var quest) ? quest : throw new KeyNotFoundException(key);

    static void StandAt(TestPlayer player, string npcKey)
    {
        Npcs.TryGet(npcKey, out var npc);
        player.Say($"/go {npc!.MapKey} {(int)npc.X} {(int)npc.Y}");
    }

    /// <summary>
    /// Callers set the level beforehand. The returned state is the first seen that lists the quest
    /// as active.
    /// </summary>
    static async Task<QuestStatePacket> Accept(TestPlayer player, QuestDefinition quest)
    {
        StandAt(player, quest.GiverKey);
        player.Send(new QuestIntentPacket { Action = QuestAction.Accept, QuestId = quest.Id });
        return await player.Next<QuestStatePacket>(state => state.Active.Any(active => active.QuestId == quest.Id));
    }

    [Fact]
    public async Task WhatWasCollectedMustStillBeThere()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Người Nhặt Thuốc");
        var quest = Quest("GanhThuocRoi");
        player.Say("/level 3");
        await Accept(player, quest);
        player.Say($"/give {quest.TargetKey} {quest.TargetCount}");
        await player.Next<QuestStatePacket>(state => state.Active.Any(active => active.Progress == quest.TargetCount));

        // Sorting makes the realm send the bag, and with older packets forgotten the bag received
        // next has the slots as they are after sorting.
        player.Forget();
        player.Send(ClientOpcode.SortBagIntent);
        var bag = await player.Bag(_ => true);
        // The stack is recognised by being goods and by its quantity, which is exactly the number
        // asked for.
        var slot = bag.Items.First(item => Quests.All.Any(_ => item.Kind == ItemKind.Goods && item.Quantity == quest.TargetCount)).Slot;
        // One piece less than TargetCount: progress that was full a moment ago must not be enough
        // when the quest is handed in.
        player.Send(new DropItemIntentPacket { BagSlot = slot, Quantity = 1 });
        player.Send(new QuestIntentPacket { Action = QuestAction.Submit, QuestId = quest.Id });
        Assert.Equal(QuestRejection.NotFinished, (await player.Next<QuestRejectedPacket>()).Reason);

        // A single piece makes up for the one dropped, so the same intent must now succeed.
        player.Say($"/give {quest.TargetKey}");
        player.Send(new QuestIntentPacket { Action = QuestAction.Submit, QuestId = quest.Id });
        var done = await player.Next<QuestStatePacket>(state => state.Active.Length == 0 && state.Repeats.Length > 0);

        // A daily quest comes again tomorrow, so it must not count as done for good.
        Assert.DoesNotContain(quest.Id, done.Completed);
        Assert.True((await player.Next<ExperienceChangedPacket>(experience => experience.Gained > 0)).Gained > 0);
    }

    [Fact]
    public async Task AnEscortFollowsAndArrives()
    {
        await using var realm = new TestRealm();
        using var player = await realm.Enter("Người Hộ Tống");
        var quest = Quest("CoBanLua");
        player.Say("/level 30");
        await Accept(player, quest);
        Assert.Equal(EscortOutcome.Running, (await player.Next<EscortStatePacket>()).Outcome);
        var follower = await player.Next<EntitySpawnPacket>(spawn => spawn.Kind == EntityKind.Escort);
        Npcs.TryGet(quest.GiverKey, out var npc);
        // Ten steps of half a unit, a tenth of a second apart, lead 5 units away from the giver.
        // They are walked, not jumped by command, so that the follower has a path to follow.
        for (var i = 1; i <= 10; i++)
        {
            player.Send(new MoveInputPacket { Sequence = (ushort)i, X = (float)npc!.X + i * 0.5f, Y = (float)npc.Y });
            await Task.Delay(100);
        }

        // More than 2 of the 5 units is enough: the follower may lag behind, but it must have
        // moved.
        await player.NextState(follower.EntityId, state => state.X > npc!.X + 2);

        player.Say($"/go {quest.EscortMap} {(int)quest.EscortX} {(int)quest.EscortY}");
        Assert.Equal(EscortOutcome.Arrived, (await player.Next<EscortStatePacket>()).Outcome);
        // Arriving sets the progress to 1 and leaves the quest active; it is not handed in here.
        await player.Next<QuestStatePacket>(state => state.Active.Any(active => active.Progress == 1));
        Assert.Equal("", realm.Log);
    }
}
