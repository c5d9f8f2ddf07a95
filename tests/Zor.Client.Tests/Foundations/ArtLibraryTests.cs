/*
 * Checks how ArtLibrary turns picture files into sprites: the scale from a folder's size table,
 * the memory for hits and misses, the limits on names, and the mixing of colours for smaller
 * levels. The tests write files into the cache folder and then ask for them. As answers are
 * remembered, a file added after the first question shows only once Clear has run.
 */
using Xunit;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class ArtLibraryTests : DataFolderTest
{
    static readonly uint Red = Pixels.Rgba(255, 0, 0, 255), Green = Pixels.Rgba(0, 255, 0, 255);

    [Fact]
    public void Size_table_decides_filter_and_density()
    {
        AddPicture(ArtFolder.IconItem, 1, 128, 128, Red);
        AddPicture(ArtFolder.IconItem, 2, 32, 32, Red);
        // Picture 1 is meant to show at 64 but has 128 pixels, so it gets twice the density, 32
        // per unit instead of 16, and smooth filtering. Picture 2 isn't listed and stays at one to
        // one.
        AddArt("Icon/Item/Sizes.bytes", "1 64 64\n"u8.ToArray());

        var large = ArtLibrary.Sprite(ArtFolder.IconItem, 1)!;
        var plain = ArtLibrary.Sprite(ArtFolder.IconItem, 2)!;
        Assert.Equal((TextureFilter.Trilinear, 4, 32f), (large.Texture.Filter, large.Texture.Levels, large.PixelsPerUnit));
        Assert.Equal((TextureFilter.Point, 1, 16f), (plain.Texture.Filter, plain.Texture.Levels, plain.PixelsPerUnit));
        Assert.Same(large, ArtLibrary.Sprite(ArtFolder.IconItem, "1"));
    }

    [Fact]
    public void Misses_are_remembered_until_art_changes()
    {
        Assert.Null(ArtLibrary.Sprite(ArtFolder.IconState, 900));
        Assert.Null(ArtLibrary.RoundIcon(ArtFolder.IconState, 900));
        AddPicture(ArtFolder.IconState, 900, 32, 32, Red);
        Assert.Null(ArtLibrary.Sprite(ArtFolder.IconState, 900));

        ArtLibrary.Clear();
        var icon = ArtLibrary.RoundIcon(ArtFolder.IconState, 900);
        Assert.NotNull(icon);
        var sprite = ArtLibrary.Sprite(ArtFolder.IconState, 900)!;
        // Clear destroys the sprites but keeps round icons that were found; only their misses are
        // forgotten.
        ArtLibrary.Clear();
        Assert.False(sprite.Alive);
        Assert.Same(icon, ArtLibrary.RoundIcon(ArtFolder.IconState, 900));
    }

    [Fact]
    public void Names_cannot_leave_their_folder()
    {
        AddPicture(ArtFolder.IconItem, 5, 8, 8, Red);
        Assert.NotNull(ArtLibrary.LoadPixels(ArtFolder.IconItem, 5));
        // Without a check this name would lead to the picture that was just loaded. The full path
        // below is tried as well, since Path.Combine drops all that stands before a rooted part.
        Assert.Null(ArtLibrary.LoadPixels(ArtFolder.IconState, "../../Item/Sprite/5"));
        Assert.Null(ArtLibrary.LoadPixels(ArtFolder.IconState, Path.Combine(AssetCache.CacheDirectory, "Icon/Item/Sprite/5")));
    }

    [Fact]
    public void Broken_size_table_is_named_once()
    {
        // A line needs a name and two sizes. Both questions below fall back to the plain size, yet
        // the log gets one line.
        AddArt("Npc/Sizes.bytes", "1 64\n"u8.ToArray());
        Assert.False(ArtLibrary.KnowsSize(ArtFolder.Npc, "1"));
        Assert.True(ArtLibrary.ScaleOf(ArtFolder.Npc, "1", 9, 9).IsOne);
        Assert.Equal("[Zor] Npc/Sizes.bytes hỏng: dòng kích thước sai: \"1 64\"", Assert.Single(Logged));
    }

    [Fact]
    public void Smaller_levels_keep_colour_and_brightness()
    {
        // One opaque and three clear pixels: alpha is 255 / 4, rounded to 64, while the red stays
        // full because clear pixels have no say in the colour.
        Assert.Equal(Pixels.Rgba(255, 0, 0, 64), LinearMips.Average(Red, 0, 0, 0));
        // Half of each light is 188 and not 128, as the mean is taken in linear light and then
        // turned back into sRGB.
        Assert.Equal(Pixels.Rgba(188, 188, 0, 255), LinearMips.Average(Red, Green, Red, Green));
    }

    [Fact]
    public void Known_icon_costs_no_memory()
    {
        AddPicture(ArtFolder.IconItem, 3, 8, 8, Red);
        // The first calls may allocate while they load or note a miss; the least of the rounds is
        // what counts.
        Assert.Equal(0, Garbage.Of(Ask));

        static void Ask()
        {
            ArtLibrary.Sprite(ArtFolder.IconItem, 3);
            ArtLibrary.Sprite(ArtFolder.IconItem, 12345);
            ArtLibrary.RoundIcon(ArtFolder.IconItem, 3);
            SheetSource.Load(ArtFolder.Monster, 12345, 12345);
        }
    }
}
