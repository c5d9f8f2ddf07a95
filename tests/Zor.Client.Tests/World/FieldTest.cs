/*
 * Sets up a signed-in client on a map of 12 by 10 cells and gives derived tests short ways to
 * place things, press keys and let time run. The constructor loads the map and its grid before it
 * enters the world. Packets go in through Hear, time passes through Frame, and results are read
 * from the client's connection. Keys and the map catalogue outlive a test, so Dispose puts both
 * back.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>A character on a small field with a house in the middle.</summary>
public abstract class FieldTest : ClientTest
{
    /// <summary>The first line is the northern one, from y 9 to 10.</summary>
    static readonly string[] Rows =
    [
        "............",
        "............",
        "....####....",
        "....####....",
        "....####....",
        "............",
        "............",
        "............",
        "............",
        "............",
    ];

    protected FieldTest()
    {
        // The rows are joined top row first and '#' becomes a blocked cell. The house fills rows 2
        // to 4 and columns 4 to 7, that is x 4 to 8 and y 5 to 8.
        MapCatalog.Load("""
            { "maps": [ { "key": "thon", "name": "Thôn", "pkRule": "Duel", "zoneCapacity": 9, "zoneCapacityHard": 9, "entryX": 2, "entryY": 2 } ],
              "homeMaps": {}, "startMaps": {} }
            """).All[0].AttachGrid(new MapGrid(Rows[0].Length, Rows.Length, [.. Rows.SelectMany(row => row.Select(cell => cell == '#'))]));
        Enter();
    }

    public override void Dispose()
    {
        // Keys left down by a failed test would steer the next one; the extra frame lets the
        // device take in the releases.
        foreach (var key in new[] { Key.Left, Key.Right, Key.Up, Key.Down, Key.Space }) Device.SetKey(key, false);
        Device.SetButton(0, false);
        Device.NextFrame();
        MapCatalog.ResetForTests();
        base.Dispose();
    }

    protected Vector3 Place => Position(Client);

    protected EntityView? Target => World.Get(TargetId(Client));

    protected void StandAt(float x, float y) => Hear(Spawn(Me, x: x, y: y));

    protected EntityView AddMonster(int id, float x, float y)
    {
        Hear(Spawn(id, EntityKind.Monster, x, y));
        return World.Get(id)!;
    }

    protected void Reach(float attackRange) => Hear(new CharacterStatsPacket { EntityId = Me, AttackRange = attackRange });

    protected void Play(double seconds)
    {
        // Frame has to move the clock on, or this loop would not end.
        for (var until = Clock.Now + seconds; Clock.Now < until;) Frame();
    }

    protected void Hold(double seconds, params Key[] keys)
    {
        foreach (var key in keys) Device.SetKey(key, true);
        Play(seconds);
        foreach (var key in keys) Device.SetKey(key, false);
    }

    /// <summary>
    /// These return references into the client, so a test can set a value as well as read it, as in
    /// TargetId(Client) = Me.
    /// </summary>
    static ref Vector3 Position(ZorClient client) => ref client.Connection.Walk.Position;
    protected static ref int TargetId(ZorClient client) => ref client.Connection.Target.EntityId;
    protected static ref bool Chasing(ZorClient client) => ref client.Connection.Target.Chased;
    protected static ref Vector3? Destination(ZorClient client) => ref client.Connection.Walk.Goal;
    protected static AutoFight Fight(ZorClient client) => client.Connection.AutoFight;
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "CommandMove")] protected static extern void Go(ZorClient client, Vector3? destination);
}
