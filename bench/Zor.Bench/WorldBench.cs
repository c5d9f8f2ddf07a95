/*
 * Builds a scene of 3900 sprites, then times sorting alone and sorting together with making quads,
 * so that the printed line shows how much of the whole the sort takes. The scene graph is shared
 * by the program, which is why the run ends by destroying its roots.
 */
using System.Numerics;
using Zor.Engine;

namespace Zor.Bench;

/// <summary>A crowd of 300 avatars with 13 layers each: sorted and turned into quads.</summary>
static class WorldBench
{
    const int Avatars = 300, Layers = 13;

    public static void Run()
    {
        var camera = new Camera { Size = 9, Position = new Vector3(0, 16, -4), Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, 1.31f) };
        var sprite = Sprite.Whole(new Texture(64, 64), 16);
        var random = new Random(1);
        for (var i = 0; i < Avatars; i++)
        {
            var avatar = new SceneObject("Avatar") { SortingGroup = 0, LocalPosition = new Vector3(random.Next(-15, 15), 0, random.Next(-9, 9)) };
            // Orders come out shuffled but distinct, as 7 and 13 share no factor: layers 0, 1, 2,
            // 3 get 0, 7, 1, 8.
            for (var layer = 0; layer < Layers; layer++)
                _ = new SceneObject("Layer", avatar) { LocalRotation = camera.Rotation, Renderer = new SpriteRenderer { Sprite = sprite, Order = layer * 7 % Layers } };
        }

        var order = new PaintOrder();
        var quads = new QuadList();
        var view = WorldPainter.ToScreen(camera, Screen.Width, Screen.Height);
        var (sorting, _) = Measure.Median(() => order.Sort(camera));
        var (all, bytes) = Measure.Median(() =>
        {
            quads.Clear();
            order.Sort(camera);
            for (var i = 0; i < order.Count; i++) WorldQuads.Add(quads, order[i], view, Screen.Width, Screen.Height);
        });
        Console.WriteLine($"world: {all:0.00} ms for {Avatars * Layers} sprites, {sorting:0.00} ms of it to collect and sort them ({bytes} bytes)");
        // Iterates over a copy, so the list of roots may change while they are destroyed.
        foreach (var root in SceneObject.Roots.ToArray()) root.Destroy();
    }
}
