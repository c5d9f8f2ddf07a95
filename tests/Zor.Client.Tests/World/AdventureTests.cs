/*
 * Plays one character through a gate, a fight, a death and a revival, with a real client and
 * realm. Chat commands skip the long walks, and held keys do what is being tested. Realm and
 * client answer over time, so each step waits for a visible result before the next begins. The
 * accessors at the end reach into the client for state to compare.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>The first minutes of a character in a real realm, whose commands shorten the long ones.</summary>
public sealed class AdventureTests : DataFolderTest
{
    readonly Player _player;

    public AdventureTests()
    {
        _player = new Player();
        _player.MakeCharacter("testlan");
        // A test body may start only when the character's own entity has arrived.
        _player.WaitUntil(() => Me != null, "no body in the world");
    }

    public override void Dispose()
    {
        _player.Dispose();
        base.Dispose();
    }

    WorldView World => WorldOf(_player.Client)!;
    EntityView? Me => World.Get(MyId(_player.Client));
    string Map => MapOf(_player.Client);

    void Say(string line) => Chat(_player.Client, new ChatMessagePacket { Text = line, Target = "" });

    /// <summary>
    /// The key stays down until the condition holds, so walking or striking goes on for as long as
    /// it takes.
    /// </summary>
    void Hold(Key key, Func<bool> until, string what)
    {
        Device.SetKey(key, true);
        _player.WaitUntil(until, what);
        Device.SetKey(key, false);
    }

    [Fact]
    public void One_walks_through_a_gate_wins_a_fight_falls_and_gets_up_again()
    {
        Say("/go ManTocThon 57 24");
        _player.WaitUntil(() => Me?.ServerPosition.X == 57, "not at the gate");
        // The map key alone isn't enough: the character must also have a body on the new map.
        Hold(Key.Right, () => Map == "ThaoNguyenGio" && Me != null, "the gate leads nowhere");
        Assert.Equal(0, Corrections(_player.Client));

        Say("/go ThaoNguyenGio 20 24");
        _player.WaitUntil(() => World.All.Exists(view => view.Kind == EntityKind.Monster), "no beasts");
        Hold(Key.Space, () => World.All.Exists(view => view.Kind == EntityKind.Monster && view.Hp < view.MaxHp), "nobody was hit");
        // Picks the wounded beast and keeps its id, because its absence from the world is the
        // proof of its death.
        var prey = World.All.First(view => view.Kind == EntityKind.Monster && view.Hp < view.MaxHp);
        Say("/slay");
        _player.WaitUntil(() => World.Get(prey.EntityId) == null, "it lives on");
        Assert.Contains(Gains(_player.Client).Lines, line => line.Text.EndsWith("EXP"));

        Say("/kill");
        _player.WaitUntil(() => ReviveOpen(_player.Client), "nobody asks how to go on");
        _player.Click(738, 415);
        _player.WaitUntil(() => Me is { IsAlive: true } && Map != "ThaoNguyenGio", "not back in a town");
        Assert.False(ReviveOpen(_player.Client));
        // After the revival, the client's own walking position must agree with the server's
        // exactly.
        Assert.Equal(Vector3.Zero, Position(_player.Client) - Me!.ServerPosition);
    }

    /// <summary>
    /// Binds to the private field by name at run time, so renaming the field breaks the tests
    /// without a compiler error.
    /// </summary>
    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_world")] static extern ref WorldView? WorldOf(ZorClient client);
    static ref int MyId(ZorClient client) => ref client.Connection.MyEntityId;
    static ref string MapOf(ZorClient client) => ref client.Connection.Place.MapKey;
    static bool ReviveOpen(ZorClient client) => client.Connection.Revive.Dialog.Visible;
    static GainFeed Gains(ZorClient client) => client.Connection.Gains;
    static ref Vector3 Position(ZorClient client) => ref client.Connection.Walk.Position;
    static ref int Corrections(ZorClient client) => ref client.Connection.Walk.Corrections;
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "Say")] static extern void Chat(ZorClient client, ChatMessagePacket line);
}
