/*
 * Checks walking by keys, by click and in a chase, and how the client squares its own position
 * with the server's. The field has a house over x 4 to 8 and z 5 to 8 that most of the walks run
 * into or around. Hold and Play let time pass with and without keys, Server.Steps records what was
 * reported, and Corrections counts how often the server's position overrode the client's. A
 * position from the server is compared with the recent trail, so timing decides whether it is an
 * echo or a correction.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class MovementTests : FieldTest
{
    [Fact]
    public void Walls_stop_a_walker_and_let_one_slide_past()
    {
        StandAt(2.5f, 6.5f);
        // Two seconds would carry the walker far into the house, so stopping just short of x 4 is
        // the wall's doing. With Up added only the blocked half of the step is lost, and z grows
        // until the corner is passed.
        Hold(2, Key.Right);
        Assert.InRange(Place.X, 3.6f, 4);
        Assert.Equal(6.5f, Place.Z, 0.01f);

        Hold(0.2, Key.Right, Key.Up);
        Assert.InRange(Place.X, 3.6f, 4);
        Assert.InRange(Place.Z, 7, 8);
        Hold(1, Key.Right, Key.Up);
        Assert.True(Place.X > 6, "past the corner the way is free");
    }

    [Theory]
    [InlineData(9.5f, 6.5f, 9.5f, 6.5f)] // behind the house
    [InlineData(6, 5.3f, 6, 4.5f)] // inside it: as near as one can get
    public void A_click_leads_around_the_house(float toX, float toY, float endX, float endY)
    {
        StandAt(2.5f, 6.5f);
        Go(Client, WorldView.ToWorld(toX, toY));
        for (var frame = 0; frame < 240; frame++)
        {
            Frame();
            // Tested on each frame, since a path cutting through the house could still end in the
            // right place.
            Assert.False(Place is { X: > 4 and < 8, Z: > 5 and < 8 }, $"walked into the house at {Place}");
        }

        // X may be off by half a tile, as the nearest free spot need not lie straight before the
        // goal; z must fit exactly.
        Assert.Equal(endX, Place.X, 0.51f);
        Assert.Equal(endY, Place.Z, 0.01f);
        Assert.Null(Destination(Client));
    }

    [Fact]
    public void Keys_end_a_walk_and_automatic_fighting()
    {
        StandAt(2.5f, 2.5f);
        Go(Client, WorldView.ToWorld(11, 2.5f));
        Fight(Client).Start();
        Hold(0.1, Key.Left);
        // Without keys for half a second, the old walk to x 11 would show itself if it had only
        // been paused.
        Play(0.5);
        Assert.InRange(Place.X, 1, 2.5f);
        Assert.False(Fight(Client).Active);
    }

    [Fact]
    public void Whoever_is_rooted_stays()
    {
        StandAt(2.5f, 2.5f);
        // The speed factor stays at 1, so it is the flag alone that holds the character.
        Hear(new EffectListPacket { Flags = EffectStateFlags.Rooted, SpeedFactor = 1 });
        Hold(0.5, Key.Right);
        Assert.Equal(new Vector3(2.5f, 0, 2.5f), Place);
    }

    [Fact]
    public void The_server_hears_of_steps_and_once_of_the_stop()
    {
        StandAt(2.5f, 2.5f);
        Play(1);
        Server.Steps.Clear();
        Hold(1, Key.Right);
        Assert.InRange(Server.Steps.Count, 15, 21);
        // Sequence numbers are 16 bits wide, and the cast lets 65535 be followed by 0.
        Assert.All(Server.Steps.Zip(Server.Steps.Skip(1)), pair => Assert.Equal((ushort)(pair.First.Sequence + 1), pair.Second.Sequence));
        Play(0.2);
        Assert.Equal(Place.X, Server.Steps[^1].X, 0.01f);
        Server.Steps.Clear();
        Play(3);
        // Standing still is reported too, but only about once a second, against 15 to 21 steps
        // while walking.
        Assert.Equal(3, Server.Steps.Count);
    }

    [Fact]
    public void A_late_echo_moves_nobody_and_a_correction_does()
    {
        StandAt(1, 1.5f);
        Hold(0.7, Key.Right);
        var corner = Place;
        Hold(0.7, Key.Up);
        // The corner is a place passed 0.7 seconds ago, so it is still on the trail and counts as
        // an echo.
        Hear(new EntityStatePacket { EntityId = Me, X = corner.X, Y = corner.Z });
        Assert.Equal(0, Corrections(Client));

        // The same place is a correction once the way from it is forgotten.
        Hold(1, Key.Up);
        Go(Client, WorldView.ToWorld(1, 1));
        Hear(new EntityStatePacket { EntityId = Me, X = corner.X, Y = corner.Z });
        Assert.Equal(1, Corrections(Client));
        // The correction also ends the walk to (1, 1); otherwise the character would have left the
        // corner by now.
        Play(0.2);
        Assert.Equal(corner.X, Place.X, 0.01f);
        Assert.Equal(corner.Z, Place.Z, 0.01f);
    }

    [Fact]
    public void Old_places_that_come_together_move_nobody()
    {
        StandAt(1, 1.5f);
        Hold(1.5, Key.Right);
        // The first place is about 1.5 seconds old, but the newest one agrees with where the
        // character stands, so the batch as a whole corrects nothing.
        Server.Receive(new EntityStatePacket { EntityId = Me, X = 1, Y = 1.5f });
        Server.Receive([(byte)ServerOpcode.EntityState]); // Broken, so the rest waits for the next frame.
        Server.Receive(new EntityStatePacket { EntityId = Me, X = 2, Y = 1.5f });
        Server.Receive(new EntityStatePacket { EntityId = Me, X = Place.X, Y = 1.5f });
        Play(0.1);
        Assert.Equal(0, Corrections(Client));
    }

    [Fact]
    public void Whoever_was_put_back_stays_until_the_server_has_heard_of_it()
    {
        StandAt(1, 1.5f);
        Play(1);
        // Nine is far from the trail and is taken as a correction. The 1 that follows is an older
        // report and must not pull the character back, so the count stays at one.
        See(9);
        Assert.Equal(9, Place.X);
        See(1);
        See(9);
        Play(1);
        Assert.Equal((9, 1), (Place.X, Corrections(Client)));

        // A travel doesn't wait, and what the server still holds after the rest counts.
        Hear(new ZoneChangedPacket { MapKey = "thon", MapDisplayName = "Thôn", X = 11, Y = 1.5f });
        // Right after the travel the 5 does not count yet. As nothing newer arrives within the
        // second, it is then accepted.
        See(5);
        Assert.Equal(11, Place.X);
        Play(1);
        Assert.Equal(5, Place.X);

        void See(float x) => Hear(new EntityStatePacket { EntityId = Me, X = x, Y = 1.5f });
    }

    [Theory]
    [InlineData(3.997f, 6.5f)]
    [InlineData(6.5f, 4.997f)]
    public void Whoever_leans_on_the_house_is_not_reported_inside(float x, float y)
    {
        StandAt(2, 2);
        // Set directly, since walking would not stop at exactly this distance. It is 0.003 short
        // of the wall, so a report rounded up to 4 or 5 would lie inside the house.
        Client.Connection.Walk.Position = new Vector3(x, 0, y);
        Frame(1);
        var told = Server.Steps[^1];
        Assert.True(CurrentGrid(Client)!.IsWalkable(told.X, told.Y));
    }

    [Theory]
    [InlineData(0, 0.75f)]
    [InlineData(100, 0.75f)]
    [InlineData(500, 1.5f)]
    [InlineData(2000, 2)]
    public void A_slow_line_makes_the_trail_longer(int roundTrip, float seconds)
    {
        var trail = new MoveTrail();
        trail.SetRoundTrip(roundTrip);
        for (var i = 0; i <= 40; i++) trail.Add(i * 0.1, i, 0);
        // The last point before the window stays, since the way from it leads into the window.
        var oldest = MathF.Ceiling((4 - seconds) * 10 - 0.001f) - 1;
        // A point half a unit beside the oldest stretch is 0.5 away, so that stretch is still
        // there. One lying 2 before the oldest point is a full 2 away, so whatever came earlier is
        // gone.
        Assert.Equal(0.5f, trail.DistanceTo(4, oldest + 0.5f, 0.5f, 40, 0), 0.001f);
        Assert.Equal(2, trail.DistanceTo(4, oldest - 2, 0, 40, 0), 0.001f);
    }

    [Fact]
    public void A_chase_goes_around_the_house_and_stops_in_reach()
    {
        StandAt(2.5f, 6.5f);
        var prey = AddMonster(8, 9.5f, 6.5f);
        Reach(2);
        (TargetId(Client), Chasing(Client)) = (prey.EntityId, true);
        Play(4);
        Assert.Equal(1.7f, Vector3.Distance(Place, prey.ServerPosition), 0.12f);
        // Being within reach is not enough: the house must not stand between the two.
        Assert.True(CurrentGrid(Client)!.LineWalkable(Place.X, Place.Z, 9.5f, 6.5f));

        var stood = Place;
        Hear(new EntityStatePacket { EntityId = 8, X = 9.5f, Y = 1.5f });
        Play(2);
        Assert.NotEqual(stood, Place);
        Hear(new StatChangedPacket { EntityId = 8, Hp = 0, MaxHp = 50 });
        // Taken after the monster's death, so any later movement would mean that the dead prey is
        // still being chased.
        stood = Place;
        Hear(new EntityStatePacket { EntityId = 8, X = 2, Y = 9 });
        Play(0.5);
        Assert.Equal(stood, Place);
    }

    static ref int Corrections(ZorClient client) => ref client.Connection.Walk.Corrections;
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "get_CurrentGrid")] static extern MapGrid? CurrentGrid(ZorClient client);
}
