/*
 * Checks the way from a sprite sheet and its picture to the frame on screen. AddSheet writes both
 * files, SheetSource loads them and cuts frames, SheetPlayer picks a frame by time, and
 * SheetAnimation picks the animation by action and facing. Picture and sheet have separate ids, so
 * one sheet can go with pictures of different scale or with a damaged partner.
 */
using System.Numerics;
using Xunit;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class SheetTests : DataFolderTest
{
    static readonly uint Red = Pixels.Rgba(255, 0, 0, 255);

    /// <summary>Three animations: one frame, six frames, and none behind the last frame.</summary>
    static void AddSheet(int picture, int width)
    {
        // The second number is how much longer than one tick a frame is held: 2 gives three ticks,
        // and -5 still gives one.
        SpriteSheet.Frame[] frames = [new(0, 2), new(0, 0), new(0, -5), new(0, 0), new(0, 0), new(0, 0), new(0, 0)];
        // An animation is its first and last frame, so (7, 6) is empty. The single part is 16 by
        // 16, which makes a picture 32 wide twice the base size.
        var sheet = new SpriteSheet("", [new(0, 0), new(1, 6), new(7, 6)], frames, [[new(0, -4, -12, 0)]], [new(0, 0, 16, 16)]);
        AddArt("Monster/Anu/5.bytes", sheet.ToBytes());
        AddPicture(ArtFolder.Monster, picture, width, width, Red);
    }

    [Fact]
    public void Frames_show_at_base_size_at_every_scale()
    {
        AddSheet(1, 32);
        var source = SheetSource.Load(ArtFolder.Monster, 1, 5)!;
        Assert.Same(source, SheetSource.Load(ArtFolder.Monster, "1", "5"));
        Assert.True(SheetSource.Is(source, ArtFolder.Monster, 1, 5));
        // Ids are compared whole: 55 begins with 5 but is another sheet.
        Assert.False(SheetSource.Is(source, ArtFolder.Monster, 1, 55));

        var smooth = source.Frame(0)!;
        Assert.Equal((32, 32f, TextureFilter.Trilinear), (smooth.Texture.Width, smooth.PixelsPerUnit, smooth.Texture.Filter));
        // The part begins 4 left of the origin and 12 above it. Out of 16 that is 0.25 from the
        // left and, with y counted from below, (16 - 12) / 16 = 0.25.
        Assert.Equal(new Vector2(0.25f, 0.25f), smooth.Pivot);

        SheetSource.LightArt = true;
        // Clear destroys the textures, but the old source stays usable and cuts its frames anew,
        // now at base size. A fresh Load gives another object.
        SheetSource.Clear();
        var light = source.Frame(0)!;
        Assert.False(smooth.Alive);
        Assert.Equal((16, 16f, TextureFilter.Point), (light.Texture.Width, light.PixelsPerUnit, light.Texture.Filter));
        Assert.Equal(smooth.Size, light.Size);
        Assert.NotSame(source, SheetSource.Load(ArtFolder.Monster, 1, 5));
    }

    [Fact]
    public void Player_follows_the_clock()
    {
        AddSheet(2, 16);
        var source = SheetSource.Load(ArtFolder.Monster, 2, 5)!;
        // Each pair is an animation and a step within it. The empty third animation still gets one
        // tick, so its length is never zero.
        Assert.Equal([3, 1, 1, 1], new[] { (0, 0), (1, 0), (1, 1), (2, 3) }
            .Select(step => MathF.Round(SheetPlayer.Hold(source.Sheet, step.Item1, step.Item2) / SheetPlayer.SecondsPerTick)));

        var player = new SheetPlayer(source);
        Assert.Equal((0f, 0), (player.Phase, player.CurrentFrame));
        // Six frames of 0.06 seconds make 0.36. After 0.2 seconds three have passed and the fourth
        // shows, which is frame 1 + 3 = 4.
        Assert.Same(source.Frame(4), player.Tick(1, 0.2f));
        Assert.Equal(0.2f / 0.36f, player.Phase, 0.001f);
        // A negative animation plays the first one.
        Assert.Same(source.Frame(0), player.Tick(-4, 0.1f));
        Assert.Same(source.Frame(0), player.Tick(0, 0.1f));
        Assert.Null(player.Tick(9, 0.5f));
    }

    [Fact]
    public void Damaged_sheets_are_named_once()
    {
        AddSheet(3, 16);
        AddArt("Monster/Anu/6.bytes", [1, 2, 3]);
        // The two parts lie 32000 apart, so a frame around both would be far too large. The sheet
        // still loads, and each of its frames becomes a picture of one pixel.
        var far = new SpriteSheet("", [], [new(0, 0), new(0, 0)], [[new(0, 0, 0, 0), new(0, 32000, 32000, 0)]], [new(0, 0, 9, 9)]);
        AddArt("Monster/Anu/7.bytes", far.ToBytes());

        Assert.Null(SheetSource.Load(ArtFolder.Monster, 3, 6));
        // Asked twice to show that the damage is logged once. The same goes for sheet 7, where two
        // frames fail and only frame 0 is named.
        Assert.Null(SheetSource.Load(ArtFolder.Monster, 3, 6));
        var source = SheetSource.Load(ArtFolder.Monster, 3, 7)!;
        Assert.Equal((1, 1), (source.Frame(0)!.Texture.Width, source.Frame(1)!.Texture.Width));
        Assert.Null(source.Frame(2));
        Assert.Equal(
        [
            "[Zor] khung hình Monster/3/6 hỏng: hết dữ liệu ở byte 2 (cần 2)",
            "[Zor] khung hình Monster/3/7 hỏng: khung 0 có kích thước sai",
        ], Logged);
    }

    /// <summary>
    /// The result is an index below count: with five animations the attack gets 4, the last there
    /// is. The walk differs by facing, 3 towards NW and 4 towards SE, and the one that isn't alive
    /// gets 0.
    /// </summary>
    [Theory]
    [InlineData(SheetAnimation.Walk, Direction8.NW, true, 7, 3)]
    [InlineData(SheetAnimation.Walk, Direction8.SE, true, 7, 4)]
    [InlineData(SheetAnimation.Attack, Direction8.S, true, 5, 4)]
    [InlineData(SheetAnimation.Stand, Direction8.N, false, 7, 0)]
    public void Animation_follows_action_and_facing(int action, Direction8 facing, bool alive, int count, int expected) =>
        Assert.Equal(expected, SheetAnimation.For(action, facing, alive, count));
}
