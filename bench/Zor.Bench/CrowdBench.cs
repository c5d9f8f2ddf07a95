/*
 * Measures the world view without the rest of the client. Run spawns what Someone describes, lets
 * Walk move it until the art has settled, then takes one median for Walk and one for Paint. After
 * that the view is disposed and as many plain sprites go under the same root, so that Paint is
 * timed again with the same camera, sorter and quad list.
 */
using System.Diagnostics;
using System.Numerics;
using Zor.Client;
using Zor.Engine;
using Zor.Gallery;
using Zor.Shared;

namespace Zor.Bench;

/// <summary>A frame of the game's own work for 50 dressed players and 150 monsters who walk about, beside as many bare sprites.</summary>
static class CrowdBench
{
    const int Players = 50, Entities = 200;

    public static void Run()
    {
        SampleWorld.Load();
        var root = new SceneObject("World");
        var camera = Camera.Main = new Camera { Size = 11, Position = new Vector3(0, 16, -4), Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 1.31f) };
        var world = new WorldView(root);
        for (var i = 0; i < Entities; i++) world.Spawn(Someone(i));
        var order = new PaintOrder();
        var quads = new QuadList();
        var view = WorldPainter.ToScreen(camera, Screen.Width, Screen.Height);

        var step = 0;
        // Art is read by workers and put into pages as it first shows.
        long start = Stopwatch.GetTimestamp(), before;
        // A round walks 100 steps, and the pause gives the workers time. The loop ends when a
        // round has allocated nothing on this thread, or after 60 seconds, so art that never
        // settles can't hang the run.
        do
        {
            before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 100; i++) Walk(world, step++);
            Thread.Sleep(100);
        }
        while (GC.GetAllocatedBytesForCurrentThread() > before && Stopwatch.GetElapsedTime(start).TotalSeconds < 60);
        var (moving, movingBytes) = Measure.Median(() => Walk(world, step++));
        var (painting, paintingBytes) = Measure.Median(Paint);
        // Both figures come from the last Paint, so they are read before the bare sprites go into
        // the same list.
        int sprites = quads.Count, runs = quads.Runs.Length;
        world.Dispose();
        var texture = new Texture(64, 64);
        for (var i = 0; i < sprites; i++)
            _ = new SceneObject("Bare", root) { LocalPosition = new Vector3(i % 20 - 10, 0, i / 20 % 16 - 8), Renderer = new SpriteRenderer { Sprite = Sprite.Whole(texture, 64) } };
        var (bare, _) = Measure.Median(Paint);
        Console.WriteLine($"crowd: {moving + painting:0.00} ms a frame for {Entities} entities, {moving:0.00} of it to move and dress them ({movingBytes} bytes) "
            + $"and {painting:0.00} to paint {sprites} sprites in {runs} runs ({paintingBytes} bytes); as many bare sprites take {bare:0.00} ms");
        root.Destroy();
        Camera.Main = null;

        void Paint()
        {
            quads.Clear();
            order.Sort(camera);
            for (var i = 0; i < order.Count; i++) WorldQuads.Add(quads, order[i], view, Screen.Width, Screen.Height);
        }
    }

    static EntitySpawnPacket Someone(int i)
    {
        // Whole division makes rows of 20: number 57 stands at X = 17 - 10 = 7 and Y = 2 * 1.6 - 8
        // = -4.8.
        var one = new EntitySpawnPacket { EntityId = i + 1, Kind = i < Players ? EntityKind.Player : EntityKind.Monster, Name = "Bạn", Hp = 1, MaxHp = 1, X = i % 20 - 10, Y = i / 20 * 1.6f - 8 };
        return one.Kind == EntityKind.Monster
            ? one with { SpriteId = (ushort)(1 + i % 10), AnimId = (ushort)(1 + i % 10) }
            : one with { Sex = (Sex)(1 + i % 2), Faction = new FactionId(1), ArmorItemId = (ushort)(2 + i % 12 * 4), HatItemId = (ushort)(1 + i % 12 * 4), WeaponItemId = (ushort)(1 + i), MountId = (ushort)(i % 5 == 0 ? 201 : 0) };
    }

    /// <summary>
    /// Steps 0 to 99 add 0.02 to X and the next 100 take it back, so the crowd goes 2 units out and
    /// home again. The packet's Y is filled from the world's Z.
    /// </summary>
    static void Walk(WorldView world, int step)
    {
        foreach (var view in world.All)
            world.ApplyState(new EntityStatePacket
            {
                EntityId = view.EntityId,
                X = view.ServerPosition.X + (step / 100 % 2 == 0 ? 0.02f : -0.02f),
                Y = view.ServerPosition.Z,
                StateId = CharacterState.Run,
                Direction = (Direction8)(view.EntityId / 3 % 8),
            });
        world.Interpolate(0.016f, 0, default, default, false);
    }
}
