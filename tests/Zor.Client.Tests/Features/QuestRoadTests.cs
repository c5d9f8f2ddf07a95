/*
 * Runs a whole client against the sample world's data and checks how it leads the player from one
 * quest to the next. Server packets are fed in with Hear, and the client's own actions are started
 * through two accessors to its methods. The tests then read the quest page, the walking goal or
 * the NPC a journey leads to. Arrive puts the player on a map and Report replaces the quest state;
 * the client usually needs a Frame before the result shows.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>From one quest to the next, among those of the sample world's first village.</summary>
public sealed class QuestRoadTests : ClientTest
{
    /// <summary>
    /// The order is fixed: NPCs are loaded against the maps and quests against the NPCs, before the
    /// client enters the world.
    /// </summary>
    public QuestRoadTests()
    {
        var maps = MapCatalog.Load(SampleConfig.Read("maps.json"));
        QuestCatalog.Load(SampleConfig.Read("quests.json"), NpcCatalog.Load(SampleConfig.Read("npcs.json"), maps));
        Enter();
    }

    QuestPanel Page => Client.Connection.QuestPanel;

    [Fact]
    public void The_page_of_a_quest_handed_in_turns_to_the_next_of_the_same_npc()
    {
        Assert.True(NpcCatalog.Current.TryGet("AMay", out var girl));
        Arrive(girl.MapKey, (float)girl.X, (float)girl.Y);
        var (first, second) = (Quest("GioDoiChieu"), Quest("ConDeBong"));
        Report([new() { QuestId = first.Id, Progress = 1 }]);
        Page.OpenQuest(first, Client.Character.Quests, 3, girl.Key);

        // The rejection cancels the wait for this submission. So the following report, though it
        // lists the quest as completed, leaves the page where it is; the same report without a
        // rejection turns it below.
        Act(Client, QuestAction.Submit, first.Id, 0);
        Hear(new QuestRejectedPacket { Action = QuestAction.Submit, QuestId = first.Id, Reason = QuestRejection.BagFull });
        Report([], first.Id);
        Frame(1);
        Assert.Equal(first, Page.Quest);

        Report([new() { QuestId = first.Id, Progress = 1 }]);
        Act(Client, QuestAction.Submit, first.Id, 0);
        Report([], first.Id);
        Frame(1);
        Assert.Equal(second, Page.Quest);

        // The last submission succeeds, but with the other faction no further quest is open to the
        // player at this NPC, so the page closes.
        Report([new() { QuestId = second.Id, Progress = 1 }], first.Id);
        Act(Client, QuestAction.Submit, second.Id, 0);
        // Whoever belongs elsewhere has nothing more to do for her.
        Client.Character.Quests.MyFaction = () => "Ma";
        Report([], first.Id, second.Id);
        Frame(1);
        Assert.False(Page.Visible);
    }

    [Fact]
    public void Who_gains_a_level_reads_what_the_quest_pays_now()
    {
        // The page is opened for level 3, and the packet about the player's own entity must raise
        // that to 20 while it is open.
        Page.OpenQuest(Quest("GioDoiChieu"), Client.Character.Quests, 3, "");
        Hear(new StatChangedPacket { EntityId = Me, Level = 20, Hp = 50, MaxHp = 50 });
        Assert.Equal(20, Page.Level);
    }

    [Fact]
    public void The_way_to_things_on_the_ground_leads_past_those_already_picked()
    {
        // The player stands on the first spot, so it is the nearest and becomes the goal. Once it
        // is marked as picked, tracking again must choose the second spot.
        var quest = Quest("GanhThuocRoi");
        var spots = quest.Spots;
        Arrive(spots[0].MapKey, (float)spots[0].X, (float)spots[0].Y);
        Report([new() { QuestId = quest.Id }]);
        Frame(1);
        Track(Client, quest);
        Assert.Equal(At(spots[0]), Client.Connection.Walk.Goal);
        Client.Character.QuestSpots.MarkPicked(quest.Id, 0, 25);
        Track(Client, quest);
        Assert.Equal(At(spots[1]), Client.Connection.Walk.Goal);

        static Vector3 At(QuestSpot spot) => new((float)spot.X, 0, (float)spot.Y);
    }

    [Theory]
    [InlineData(QuestRejection.BagFull, true)]
    [InlineData(QuestRejection.SpotEmpty, false)]
    public void What_could_not_be_picked_still_lies_there(QuestRejection reason, bool stays)
    {
        var quest = Quest("GanhThuocRoi");
        Arrive(quest.Spots[0].MapKey, (float)quest.Spots[0].X, (float)quest.Spots[0].Y);
        Report([new() { QuestId = quest.Id }]);
        Frame(1);
        // The spot is marked as picked before the server has agreed. A full bag means the thing
        // still lies there, so the mark is taken back; an empty spot keeps it. Nearest then looks
        // within a distance of 1 around the spot.
        Client.Character.QuestSpots.MarkPicked(quest.Id, 0, 25);
        Hear(new QuestRejectedPacket { Action = QuestAction.Gather, Reason = reason, QuestId = quest.Id });
        Assert.Equal(stays, Client.Character.QuestSpots.Nearest((float)quest.Spots[0].X, (float)quest.Spots[0].Y, 1, out _, out _));
    }

    /// <summary>
    /// A guard in the town where the player stands comes first, even one of another faction, as the
    /// fourth row shows. From the village the way leads to the guard of the player's own faction.
    /// In the last row no gate leads to that town, so the other guard is taken.
    /// </summary>
    [Theory]
    [InlineData("Long", "LongThanh", "GacCungLong")]
    [InlineData("Ma", "MaThanh", "GacCungMa")]
    [InlineData("Ma", "CuongThiThon", "GacCungMa")]
    [InlineData("Ma", "LongThanh", "GacCungLong")]
    [InlineData("Ma", "CuongThiThon", "GacCungLong", "MaThanh")]
    public void The_way_into_a_dungeon_leads_to_a_guard_at_hand_or_else_to_that_of_ones_own_people(
        string faction, string place, string guard, string unreachable = "")
    {
        // Gates to the unreachable town are turned towards LongThanh in the JSON text. The
        // dungeons are then loaded against these changed maps.
        var maps = MapCatalog.Load(SampleConfig.Read("maps.json").Replace($"\"toMap\": \"{unreachable}\"", "\"toMap\": \"LongThanh\""));
        DungeonCatalog.Load(SampleConfig.Read("dungeons.json"), maps, NpcCatalog.Current);
        var ids = IdCatalog.Load(SampleConfig.Read("roles.json"));
        Hear(new ZoneChangedPacket { MapKey = place, MapDisplayName = "", X = 32, Y = 22 });
        Hear(Spawn(Me, x: 32, y: 22) with { Faction = ids.Factions.ByKey(faction) });
        var quest = Quest("NenThanhRungMa");
        Report([new() { QuestId = quest.Id }]);
        Track(Client, quest);
        Assert.Equal(guard, Client.Connection.Journey.Npc?.Key);
    }

    /// <summary>
    /// Single throws when the key is missing or doubled, so a change in the sample data fails here
    /// and not in a later assertion.
    /// </summary>
    static QuestDefinition Quest(string key) => QuestCatalog.Current.All.Single(quest => quest.Key == key);

    /// <summary>
    /// The zone comes first and the player's spawn in it after.
    /// </summary>
    void Arrive(string map, float x, float y)
    {
        Hear(new ZoneChangedPacket { MapKey = map, MapDisplayName = "", X = x, Y = y });
        Hear(Spawn(Me, x: x, y: y));
    }

    /// <summary>
    /// A report is complete in one page and describes the whole state: a quest left out of active
    /// is no longer accepted.
    /// </summary>
    void Report(QuestProgressEntry[] active, params ushort[] completed) =>
        Hear(new QuestStatePacket { PageCount = 1, Active = active, Completed = completed, Repeats = [], Today = 20251224 });

    /// <summary>
    /// The runtime looks up the method by this name and signature. Renaming SendQuestIntent or
    /// TrackQuest still compiles, but the call then throws a MissingMethodException.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "SendQuestIntent")] static extern void Act(ZorClient client, QuestAction action, ushort quest, byte choice);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "TrackQuest")] static extern void Track(ZorClient client, QuestDefinition quest);
}
