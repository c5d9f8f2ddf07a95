/*
 * Checks how automatic travel picks gates, walks to them, gives up and yields to other commands.
 * The constructor loads five small maps, walls off part of the first, enters the client and starts
 * a journey to "rung", so each test begins with a journey under way. Tests then move the client
 * with zone, spawn and refusal packets and read the next waypoint through Destination, where null
 * means that nothing is being walked to. Map x and y become world X and Z.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>A journey over three maps in a row; a second gate of the first map leads to the goal too, but lies behind a wall.</summary>
public sealed class JourneyTests : ClientTest
{
    public JourneyTests()
    {
        // The shared part of each map. The war map takes the same text with only the rule
        // replaced, so nothing else sets it apart.
        const string map = "\"pkRule\": \"Duel\", \"zoneCapacity\": 9, \"zoneCapacityHard\": 9, \"entryX\": 2, \"entryY\": 2";
        var maps = MapCatalog.Load($$"""
            { "maps": [
              { "key": "thon", "name": "Thôn", {{map}}, "gates": [
                { "key": "a", "name": "A", "x": 14, "y": 2, "radius": 1, "toMap": "rung", "needLevel": 1 },
                { "key": "b", "name": "B", "x": 6, "y": 2, "radius": 1, "toMap": "dong", "needLevel": 1 },
                { "key": "d", "name": "D", "x": 4, "y": 2, "radius": 1, "toMap": "nui", "needLevel": 1 }] },
              { "key": "dong", "name": "Đồng", {{map}}, "gates": [{ "key": "c", "name": "C", "x": 8, "y": 2, "radius": 1, "toMap": "rung", "needLevel": 1 }] },
              { "key": "rung", "name": "Rừng", {{map}} },
              { "key": "nui", "name": "Núi", {{map}} },
              { "key": "tran", "name": "Trận", {{map.Replace("Duel", "GuildWar")}}, "gates": [{ "key": "e", "name": "E", "x": 8, "y": 2, "radius": 1, "toMap": "rung", "needLevel": 1 }] }
            ] }
            """);
        // The grid is stored row by row, 16 tiles wide, so row * 16 + 10 blocks column 10 in all
        // four rows. Gate "a" at x 14 is cut off from the start at x 2, while "d" at 4 and "b" at
        // 6 stay in reach.
        var blocked = new bool[16 * 4];
        for (var row = 0; row < 4; row++) blocked[row * 16 + 10] = true;
        maps.All[0].AttachGrid(new MapGrid(16, 4, blocked));
        Enter();
        Hear(Spawn(Me, x: 2, y: 2));
        // The goal is the point (5, 3) on "rung", which the last leg of the journey must end at.
        Travel(Client, "rung", 5, 3, null);
    }

    [Fact]
    public void It_leads_from_gate_to_gate_to_the_goal()
    {
        // Gate "a" would lead straight to the goal but cannot be reached, so the way goes through
        // "b" to "dong", then through "c" at x 8, and at last to the point itself.
        Assert.Equal(new Vector3(6, 0, 2), Destination(Client));
        Arrive("dong");
        Assert.Equal(new Vector3(8, 0, 2), Destination(Client));
        Arrive("rung");
        Assert.Equal(new Vector3(5, 0, 3), Destination(Client));

        void Arrive(string map)
        {
            // The zone change comes before the spawn, so the character appears on the new map and
            // not on the one just left.
            Hear(new ZoneChangedPacket { MapKey = map, MapDisplayName = "", X = 2, Y = 2 });
            Hear(Spawn(Me, x: 2, y: 2));
        }
    }

    /// <summary>
    /// Gate "d" at x 4 with radius 1 lies on the straight line from x 2 to "b" at x 6. The walker
    /// has to bend around it, or it would be taken to the wrong map.
    /// </summary>
    [Fact]
    public void It_passes_by_the_gate_to_the_mountain() => Assert.Equal([null, "b"], GatesOnTheWay());

    [Fact]
    public void A_chase_passes_by_all_gates()
    {
        Hear(Spawn(8, EntityKind.Monster, 8, 2));
        Hear(new CharacterStatsPacket { EntityId = Me, AttackRange = 1 });
        // Ends the walk begun in the constructor, so that the chase alone moves the character.
        Go(Client, null);
        Client.Connection.Target.Choose(8, pinned: true, chase: true);
        // The monster at x 8 stands beyond both "d" and "b", and neither may be touched. With an
        // attack range of 1 the chase then stops between x 7 and 8.
        Assert.Equal([null], GatesOnTheWay());
        Assert.InRange(Client.Connection.Walk.Position.X, 7, 8);
    }

    /// <summary>
    /// Samples the position after each frame for two seconds of game time and collects the gates
    /// stood in, with null for open ground. The loop ends only because Frame moves the clock on. It
    /// looks at the first map alone, so it suits only tests that stay there.
    /// </summary>
    HashSet<string?> GatesOnTheWay()
    {
        var gates = new HashSet<string?>();
        for (var until = Clock.Now + 2; Clock.Now < until; Frame())
        {
            var place = Client.Connection.Walk.Position;
            gates.Add(MapCatalog.Current.All[0].GateAt(place.X, place.Z)?.Key);
        }

        return gates;
    }

    [Fact]
    public void It_does_not_lead_out_of_a_war_to_which_the_guild_has_called()
    {
        // The war map has a gate to "rung", so a way to the goal exists; that no walk starts comes
        // from the map's GuildWar rule.
        Hear(new ZoneChangedPacket { MapKey = "tran", MapDisplayName = "", X = 2, Y = 2 });
        Hear(Spawn(Me, x: 2, y: 2));
        Assert.Null(Destination(Client));
    }

    [Fact]
    public void It_ends_where_its_gate_stays_shut_and_when_the_player_steers()
    {
        // The gate to the mountain lies on the way.
        StayOutsideOf(4);
        // A refusal at "d" does not end the journey, since its way leads through "b". The same
        // refusal at "b" does.
        Assert.True(Client.Connection.Journey.Active);
        StayOutsideOf(6);
        Assert.False(Client.Connection.Journey.Active);

        // The journey has just ended, so it is started anew before steering is tried. The key is
        // held for one frame and released, and the walk must not come back afterwards.
        Travel(Client, "rung", 5, 3, null);
        Device.SetKey(Key.Left, true);
        Frame();
        Device.SetKey(Key.Left, false);
        Frame();
        Assert.Null(Destination(Client));
    }

    [Fact]
    public void It_goes_on_by_foot_when_only_the_teleport_is_refused()
    {
        // The first refusal answers the teleport that was asked for and leaves the walk to "b"
        // alone. Only the second, heard while standing at the gate, ends the journey.
        Client.Connection.Journey.Teleport.Ask();
        Hear(new TravelRejectedPacket { Reason = TravelRejection.LevelTooLow });
        Assert.Equal(new Vector3(6, 0, 2), Destination(Client));
        StayOutsideOf(6);
        Assert.False(Client.Connection.Journey.Active);
    }

    /// <summary>
    /// Places the character in the gate before the refusal is heard, because the same packet means
    /// different things depending on where one stands.
    /// </summary>
    void StayOutsideOf(float gate)
    {
        Hear(Spawn(Me, x: gate, y: 2));
        Hear(new TravelRejectedPacket { Reason = TravelRejection.LevelTooLow });
    }

    [Fact]
    public void It_takes_the_place_of_a_walk_that_is_under_way()
    {
        // The frame lets the first walk really begin, so the journey has something to displace.
        Go(Client, new Vector3(1, 0, 1));
        Frame();
        Travel(Client, "rung", 5, 3, null);
        Assert.Equal(new Vector3(6, 0, 2), Destination(Client));
    }

    [Fact]
    public void The_question_about_a_teleport_stays_until_the_next_press()
    {
        Client.Connection.Journey.Ask = new("nui", 2, 2, null, 0, 0) { Question = "?" };
        // Drawing without a press must keep the question; the draw that follows a mouse press
        // removes it.
        Gui.Run(Client.DrawGui);
        Assert.NotNull(Client.Connection.Journey.Ask);
        Gui.Hear(EventType.MouseDown, new Vector2(9, 300));
        Gui.Run(Client.DrawGui);
        Assert.Null(Client.Connection.Journey.Ask);
    }

    [Fact]
    public void Nobody_is_asked_about_a_teleport_and_about_reviving_at_once()
    {
        Client.Connection.Journey.Ask = new("nui", 2, 2, null, 0, 0) { Question = "?" };
        // Zero Hp is death, which brings up the revive question. The next draw then drops the one
        // about the teleport.
        Hear(new StatChangedPacket { EntityId = Me, Hp = 0, MaxHp = 50 });
        Gui.Run(Client.DrawGui);
        Assert.Null(Client.Connection.Journey.Ask);
    }

    [Fact]
    public void A_follower_changes_its_way_with_the_leader()
    {
        var social = Social(Client);
        LeaderIsOn("dong");
        // Whoever was after a monster lets it go.
        Hear(Spawn(8, EntityKind.Monster, 3, 2));
        Client.Connection.Target.Choose(8, pinned: true, chase: true);
        // Following takes over from both the chase and the journey of the constructor. The way is
        // worked out again when the leader's map changes: gate "b" at x 6 for "dong", then "d" at
        // x 4 for "nui".
        ToggleFollow(Client);
        Frame();
        Assert.Equal((new Vector3(6, 0, 2), "→ Đồng"), (Destination(Client), Note(Client)));
        LeaderIsOn("nui");
        Frame();
        Assert.Equal((new Vector3(4, 0, 2), "→ Núi"), (Destination(Client), Note(Client)));

        void LeaderIsOn(string map)
        {
            // BeginParty starts the list afresh, so a second call replaces the leader's map
            // instead of adding the leader twice.
            social.BeginParty(1);
            social.AddPartyMember(new PartyMemberView(Me, "E" + Me, PartyRank.Member, 1, 1, 1, 1, 1, true, "thon", 1));
            social.AddPartyMember(new PartyMemberView(9, "Trưởng", PartyRank.Leader, 1, 1, 1, 1, 1, false, map, 1));
        }
    }

    static SocialState Social(ZorClient client) => client.Character.Social;
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "CommandMove")] static extern void Go(ZorClient client, Vector3? destination);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "ToggleFollowLeader")] static extern void ToggleFollow(ZorClient client);
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "get_FollowNote")] static extern string Note(ZorClient client);
    static ref Vector3? Destination(ZorClient client) => ref client.Connection.Walk.Goal;
    /// <summary>
    /// The parameter types must match the client method exactly, or the runtime does not find it.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "StartAutoTravel")]
    static extern void Travel(ZorClient client, string mapKey, double x, double y, NpcDefinition? npc);
}
