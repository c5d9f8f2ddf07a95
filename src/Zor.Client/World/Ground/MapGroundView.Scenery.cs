/*
 * Puts a map's buildings and decorations into the scene as upright pictures. Build steps through
 * BuildScenery under a parent that stays inactive until the last step, so nothing shows half made.
 * Stand enters each picture in _billboards, and decorations also go into _animated; AnimateScenery
 * walks both lists while the ground is shown, and Clear empties them.
 */
namespace Zor.Client;

public sealed partial class MapGroundView
{
    /// <summary>Standing things begin a little above the ground.</summary>
    const float StandingHeight = 0.02f;

    readonly List<SceneObject> _billboards = [];
    readonly List<(SpriteRenderer Picture, SheetPlayer Player)> _animated = [];

    IEnumerable<bool> BuildScenery(MapArt art, SceneObject parent)
    {
        var sprites = new Dictionary<(int, int), Sprite>();
        // One sprite for each pair of image and transform, shared by all buildings that repeat it.
        foreach (var (kind, building) in art.Buildings)
        {
            var texture = MakeTexture(building.Levels);
            foreach (var step in TextureUpload.Steps(texture, building.Levels)) yield return step;
            sprites[kind] = new(texture, new(0, 0, texture.Width, texture.Height), Vector2.Zero, building.PixelsPerUnit);
        }

        // A building whose picture could not be loaded has no sprite here and is left out.
        foreach (var one in art.Layout.Buildings)
            if (sprites.TryGetValue((one.ImageId, one.Transform), out var sprite))
                Stand($"CT {one.ImageId}", parent, one.X, one.Y, new() { Sprite = sprite }).LocalScale =
                    new(1, art.Buildings[(one.ImageId, one.Transform)].Stretch, 1);

        foreach (var one in art.Layout.Decorations)
        {
            if (SheetSource.Load(MapPicture.Decorations, one.ImageId, one.AnimId) is not { AnimationCount: > 0 } sheet)
                continue;
            // Frame by frame, since those of a tree are large.
            for (var i = Math.Max(1, sheet.Sheet.Animations[0].FrameCount) - 1; i >= 0; i--)
            {
                sheet.Frame(sheet.Sheet.FrameOf(0, i));
                // Pausing after each frame lets Continue check its time budget before the next
                // one.
                yield return true;
            }

            var picture = new SpriteRenderer();
            Stand($"TT {one.ImageId}", parent, one.X + 0.5f, one.Y, picture);
            // The picture stays without a sprite until AnimateScenery first ticks this player.
            _animated.Add((picture, new SheetPlayer(sheet)));
        }
    }

    /// <summary>Places a picture on the southern edge of its cell.</summary>
    SceneObject Stand(string name, SceneObject parent, float x, int row, SpriteRenderer picture)
    {
        // Rows count from the north while Z grows northward: with Height 40, row 0 covers Z 39 to
        // 40 and its picture stands at 39.
        var standing = new SceneObject(name, parent) { LocalPosition = new(x, StandingHeight, Height - 1 - row), Renderer = picture };
        standing.Footing = standing.LocalPosition with { Y = 0 };
        _billboards.Add(standing);
        return standing;
    }

    void AnimateScenery(float dt, Quaternion billboard)
    {
        foreach (var one in _billboards) one.LocalRotation = billboard;
        foreach (var (picture, player) in _animated) picture.Sprite = player.Tick(0, dt);
    }
}
