/*
 * Checks choosing a zone at three depths: a ZonePanel bound to a ZoneBoard and clicked by script,
 * the panel inside a running client with its requests and packets, and the board alone with its
 * marks for refused zones. Time is passed in or advanced by frames, so no test waits for a real
 * clock.
 */
using System.Runtime.CompilerServices;
using Zor.Engine;
using Zor.Engine.Tests;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class ZoneTests : ClientTest
{
    /// <summary>
    /// The full zone and the one with door state 9 can be picked like the open one.
    /// </summary>
    static readonly ZoneListEntry[] Three = [Zone(1, ZoneDoorState.Open), Zone(2, ZoneDoorState.Full), Zone(3, (ZoneDoorState)9)];

    [Theory]
    [InlineData("thon", 0, 0)] // The own zone.
    [InlineData("thon", 1, 2)]
    [InlineData("thon", 2, 3)]
    [InlineData("rung", 1, 0)] // The list still tells about the map before.
    public void A_click_picks_another_zone_of_this_map(string map, int row, int picked)
    {
        var (board, panel) = (new ZoneBoard(), new ZonePanel { Visible = true });
        board.Apply(map, "Thôn", 1, Three);
        GuiScript script = new(panel.Draw);
        panel.Bind(board, "thon", 0);
        script.Frame();
        // Looks for the window's upper edge by going down the middle of the screen. It needs the
        // frame drawn before, which gives the panel its place.
        var top = Enumerable.Range(0, 720).First(y => panel.ContainsMouse(new(640, y)));
        // The rows begin 69 below the edge and are 26 high; 12 more hits the middle, so row 1 is
        // clicked at 107.
        script.Click(640, top + 23 + 46 + 26 * row + 12);
        // The first Tick hands out the pick and the second must be 0, which means no pick.
        Assert.Equal((picked, 0), (panel.Tick(), panel.Tick()));
        Assert.Equal(0, Garbage.Of(script.Frame));
    }

    [Fact]
    public void The_open_window_asks_for_the_list_every_five_seconds_and_closes_in_another_zone()
    {
        Enter();
        var panel = PanelOf(Client);
        panel.Visible = true;
        // Eleven seconds in all: the list is asked for on opening, after five seconds and after
        // ten, which makes three.
        for (var i = 0; i < 110; i++) Frame(0.1);
        Assert.Equal(3, Server.Sent.Count(packet => packet[0] == (byte)ClientOpcode.RequestZoneList));
        Hear(new ZoneChangedPacket { MapKey = "thon", MapDisplayName = "Thôn", ZoneIndex = 2, X = 2, Y = 2 });
        Assert.False(panel.Visible);
    }

    [Fact]
    public void A_refused_zone_is_marked_for_three_seconds_or_until_the_next_list()
    {
        ZoneBoard board = new();
        // Zone 0 is no zone, so marking it has no effect.
        board.MarkRejected(0, 10);
        Assert.False(board.IsRejected(0, 10));
        board.MarkRejected(2, 10);
        // Marked at 10, the zone is refused up to but not including 13.
        Assert.Equal((true, false, false), (board.IsRejected(2, 12.9), board.IsRejected(1, 12), board.IsRejected(2, 13)));
        board.Apply("thon", "Thôn", 1, Three);
        Assert.False(board.IsRejected(2, 11));
    }

    static ZoneListEntry Zone(ushort index, ZoneDoorState door) => new() { Index = index, Door = door };

    static ZonePanel PanelOf(ZorClient client) => client.Connection.Zones.Panel;
}
