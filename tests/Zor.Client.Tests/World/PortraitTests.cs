/*
 * Checks the baked portraits of players and the outfit shown for a class that is being chosen.
 * Small made-up heads stand in the data folder, so sizes, times and single pixels can be worked
 * out by hand. Baking takes a while, so Show keeps calling Render until the portrait is there. The
 * outfit test loads the sample catalogues instead, and their order matters to it.
 */
using Zor.Content;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Client.Tests;

public sealed class PortraitTests : DataFolderTest
{
    const uint Skin = 0xFF8080FF;

    static readonly AvatarLook Plain = new() { Faction = new FactionId(1), Sex = Sex.Male };

    /// <summary>Heads of 4 × 6 points that stand on their origin and nod: the second frame is a point lower and lasts three ticks.</summary>
    static void AddHeads(int scale)
    {
        // Sixty equal animations, each running through frames 0 and 1, so it doesn't matter which
        // one the portrait picks.
        var animations = Enumerable.Repeat(new SpriteSheet.Animation(0, 1), 60).ToList();
        var sheet = new SpriteSheet("", animations, [new(0, 0), new(1, 2)], [[new(0, -2, -6, 0)], [new(0, -2, -5, 0)]], [new(0, 0, 4, 6)]);
        AddArt("Player/Body/Anu/351.bytes", sheet.ToBytes());
        AddPicture("Player/Body", 351, 4 * scale, 6 * scale, Skin);
    }

    [Fact]
    public void All_frames_share_one_size_and_one_place_for_the_feet()
    {
        AddHeads(scale: 3);
        var pictures = PlayerAvatar.BakePortrait(Plain)!;
        Assert.Equal((2, 3f), (pictures.Levels.Length, pictures.PixelsPerPoint));
        // A tick is 0.06 seconds and a frame lasts one more than its stored delay: 0 gives 0.06
        // and 2 gives 0.18.
        Assert.Equal([0.06, 0.18], pictures.Seconds.Select(seconds => Math.Round(seconds, 3)));

        // Two points of air around, and the head reaches from six points above the feet to one below.
        var (first, second) = (pictures.Levels[0][0], pictures.Levels[1][0]);
        // Width is 4 + 2 × 2 = 8 points, height 6 + 1 + 2 × 2 = 11, and the feet are 2 + 6 = 8
        // from the top, all times three pixels.
        Assert.Equal((8 * 3, 11 * 3, 8 * 3), (first.Width, first.Height, pictures.FootFromTop));
        // The first head ends right above the feet. The second is a point lower, so its top row is
        // empty and it reaches below them.
        Assert.Equal((Skin, 0u), (first[12, 8 * 3 - 1], first[12, 8 * 3]));
        Assert.Equal((0u, Skin), (second[12, 2 * 3], second[12, 8 * 3]));
    }

    [Fact]
    public void A_portrait_comes_when_it_is_ready_and_goes_with_its_art()
    {
        AddHeads(scale: 1);
        using var portrait = new CharacterPortrait(remember: true);
        Show(portrait, Plain);
        Assert.NotNull(portrait.Texture);
        Assert.True(portrait.IsBaked(Plain));

        // There is no art of this mount.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            portrait.Render(Plain, active: true, mount: 77);
            return !portrait.Baking;
        }, TimeSpan.FromSeconds(10)));
        Assert.NotNull(portrait.Texture);

        // Dropping the loaded sheets makes the baked portrait stale: the next Render takes it
        // away, and further calls bake it anew.
        SheetSource.Clear();
        portrait.Render(Plain, active: true);
        Assert.Null(portrait.Texture);
        Show(portrait, Plain);
        Assert.NotNull(portrait.Texture);
    }

    /// <summary>
    /// Render both starts the work and picks up its result, so it has to be called again and again,
    /// here for ten seconds at most.
    /// </summary>
    static void Show(CharacterPortrait portrait, AvatarLook look) =>
        Assert.True(SpinWait.SpinUntil(() =>
        {
            portrait.Render(look, active: true);
            return portrait.IsBaked(look);
        }, TimeSpan.FromSeconds(10)));

    [Fact]
    public void A_new_player_sees_the_best_of_its_class()
    {
        var ids = IdCatalog.Load(SampleConfig.Read("roles.json"));
        // Asked before items and weapons are loaded, the look has no weapon, which is item 0, but
        // it isn't null.
        Assert.Equal(0, AvatarPreview.Look("Long", "Martial", "Male")!.Value.WeaponItemId);
        ItemCatalog.Load(SampleConfig.Read("items.json"));
        WeaponCatalog.Load(SampleConfig.Read("weapons.json"), ids);
        GlowCatalog.Load(SampleConfig.Read("glow.json"));

        var look = AvatarPreview.Look("Long", "Martial", "Female")!.Value;
        Assert.True(WeaponCatalog.Current.TryGetById(look.WeaponItemId, out var weapon));
        Assert.True(ItemCatalog.Current.TryGetById(look.ArmorItemId, out var armor));
        Assert.Equal(("Kiem", "TruyenThuyet"), (weapon.Type.Key, weapon.Quality.Key));
        Assert.Equal(("GiapNang", "Ao", "TruyenThuyet"), (armor.Type.Key, armor.Slot.Key, armor.Quality.Key));
        Assert.Equal(GlowCatalog.Current.At(3)!.WeaponSprite, look.WeaponGlowSprite);
        // Null is kept for a faction that isn't known.
        Assert.Null(AvatarPreview.Look("nobody", "Martial", "Male"));
    }
}
