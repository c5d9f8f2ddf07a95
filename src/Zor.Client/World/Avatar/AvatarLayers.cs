/*
 * Loads the sheets for one player's look and keeps them in an array indexed by layer. Resolve is
 * the only way to get an instance: it looks the worn items up in the catalogs, fills the slots,
 * with defaults for legs, hair and armour, and lets NoteOddSheets inspect the result. SetMount may
 * then be called repeatedly; it changes the mount slot and, for wings, the legs. An empty slot
 * means that there is no art for that layer.
 */
namespace Zor.Client;

/// <summary>The sheets that make up one player's look, and which of their animations an action shows.</summary>
public sealed partial class AvatarLayers
{
    /// <summary>
    /// These numbers are also the positions of the letters in AvatarOrders.Letters, where H is 0
    /// and D is 12, so both must change together.
    /// </summary>
    public const int Head = 0, Hair = 1, Armor = 2, Leg = 3, Weapon = 4, Mount = 5, ArmorGlow = 6, WeaponTrail = 8, WeaponGlow = 9, Dead = 12;
    public const int Count = 13;

    const int HeadSprite = 351, LegMale = 353, LegFemale = 354, LegAnim = 353, FlyLegMale = 356, FlyLegFemale = 357, FlyLegAnim = 356;
    const int HairAnim = 301, DefaultArmorSprite = 352, DefaultArmorAnim = 1025, DeadSprite = 330;

    /// <summary>A hat that leaves the hair uncovered.</summary>
    const int NoHat = 7001;

    readonly SheetSource?[] _sheets = new SheetSource?[Count];

    AvatarLayers(bool female, string weaponType)
    {
        Female = female;
        WeaponType = weaponType;
    }

    public bool Female { get; }

    /// <summary>The key of the worn weapon's type, empty for none.</summary>
    public string WeaponType { get; }

    public SheetSource? this[int layer] => _sheets[layer];

    /// <summary>The mount is a pair of wings that carries its rider through the air.</summary>
    public bool Wings { get; private set; }

    /// <summary>None when there is no art of players at all.</summary>
    public static AvatarLayers? Resolve(AvatarLook look)
    {
        if (SheetSource.Load(ArtFolder.PlayerBody, HeadSprite, HeadSprite) is not { } head) return null;
        // While a catalog is not loaded, or does not know the id, the item counts as not worn.
        var armor = ItemCatalog.IsLoaded && ItemCatalog.Current.TryGetById(look.ArmorItemId, out var worn) ? worn : null;
        var hat = ItemCatalog.IsLoaded && ItemCatalog.Current.TryGetById(look.HatItemId, out worn) ? worn : null;
        var weapon = WeaponCatalog.IsLoaded && WeaponCatalog.Current.TryGetById(look.WeaponItemId, out var held) ? held : null;
        var female = look.Sex == Sex.Female;

        var layers = new AvatarLayers(female, weapon?.Type.Key ?? "");
        var sheets = layers._sheets;
        sheets[Head] = head;
        // A man keeps the male legs only without armour or with the default sprite 352; armour
        // with sprite 2001, say, puts the other legs on him too.
        sheets[Leg] = SheetSource.Load(ArtFolder.PlayerBody, female || armor?.SpriteId is > 0 and not DefaultArmorSprite ? LegFemale : LegMale, LegAnim);
        sheets[Hair] = HatOf(hat) ?? DefaultHair(look.Faction, female);
        // Armour whose sheet cannot be loaded falls back to the default, just as wearing none
        // does.
        sheets[Armor] = (armor == null ? null : SheetSource.Load(ArtFolder.PlayerArmor, armor.SpriteId, armor.AnimId))
            ?? SheetSource.Load(ArtFolder.PlayerArmor, DefaultArmorSprite, DefaultArmorAnim);
        if (weapon != null)
        {
            sheets[Weapon] = SheetSource.Load(ArtFolder.PlayerWeapon, weapon.SpriteId, weapon.AnimId);
            // A light without an animation id of its own uses its sprite id for both.
            sheets[WeaponTrail] = SheetSource.Load(
                ArtFolder.PlayerWeaponTrail, weapon.LightId, weapon.LightAnimId > 0 ? weapon.LightAnimId : weapon.LightId);
        }

        // Without a weapon sheet there is nothing for the glow to lie on.
        if (sheets[Weapon] != null)
            sheets[WeaponGlow] = SheetSource.Load(ArtFolder.PlayerWeaponGlow, look.WeaponGlowSprite, look.WeaponGlowAnim);
        sheets[ArmorGlow] = SheetSource.Load(ArtFolder.PlayerArmorGlow, look.ArmorGlowSprite, look.ArmorGlowAnim);
        sheets[Dead] = SheetSource.Load(ArtFolder.PlayerBody, DeadSprite, DeadSprite);
        layers.NoteOddSheets();
        return layers;
    }

    /// <summary>Puts the player on a mount, or on the ground for 0. False when there is no art of it: then nobody rides.</summary>
    public bool SetMount(ushort mount)
    {
        // The ordinary legs go back first. Otherwise a change from one pair of wings to another
        // would put the flying legs aside as the ordinary ones, and FlyLegs would compare the
        // wrong sheet.
        if (_walkingLegs != null) _sheets[Leg] = _walkingLegs;
        _walkingLegs = null;
        _sheets[Mount] = SheetSource.Load(ArtFolder.Mount, mount, mount);
        Wings = _sheets[Mount] != null && IsWings(mount);
        // The right side is read before either target is written, so this swaps without a
        // temporary. If the flying legs have no art, the ordinary ones stay and _walkingLegs
        // remains null.
        if (Wings && FlyLegs() is { } flying) (_walkingLegs, _sheets[Leg]) = (_sheets[Leg], flying);
        return _sheets[Mount] != null;
    }

    public static bool IsWings(ushort mount) => mount != 0 && GoodsCatalog.IsLoaded && GoodsCatalog.Current.IsMountWings(mount);

    /// <summary>
    /// Goes by the leg sheet in place, not by sex, so a man whose armour gave him the other legs
    /// keeps that kind in flight.
    /// </summary>
    SheetSource? FlyLegs() =>
        SheetSource.Load(ArtFolder.PlayerBody, SheetSource.Is(_sheets[Leg], ArtFolder.PlayerBody, LegMale, LegAnim) ? FlyLegMale : FlyLegFemale, FlyLegAnim);

    /// <summary>
    /// A hat takes the hair's slot. Null, for no hat or one without art, makes Resolve use the
    /// default hair.
    /// </summary>
    static SheetSource? HatOf(ItemDefinition? hat) => hat is not { SpriteId: > 0 and not NoHat } ? null
        : SheetSource.Load(ArtFolder.PlayerHair, hat.SpriteId, hat.AnimId) ?? SheetSource.Load(ArtFolder.PlayerHeadwear, hat.SpriteId, hat.AnimId);

    static SheetSource? DefaultHair(FactionId faction, bool female)
    {
        // An unknown faction, or a catalog not yet loaded, gets the hair of the factions other
        // than "Ma".
        var ma = IdCatalog.IsLoaded && IdCatalog.Current.Factions.TryById(faction, out var entry) && entry.Key == "Ma";
        return SheetSource.Load(ArtFolder.PlayerHair, (ma, female) switch
        {
            (true, false) => 301,
            (true, true) => 303,
            (false, false) => 305,
            _ => 307,
        }, HairAnim);
    }
}
