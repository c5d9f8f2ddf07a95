using System.Globalization;

namespace Zor.Client;

/// <summary>All that decides how a player is drawn; 0 for none.</summary>
public readonly record struct AvatarLook(
    FactionId Faction,
    Sex Sex,
    ushort ArmorItemId,
    ushort HatItemId,
    ushort WeaponItemId,
    ushort WeaponGlowSprite,
    ushort WeaponGlowAnim,
    ushort ArmorGlowSprite,
    ushort ArmorGlowAnim)
{
    public static AvatarLook Of(EntityView view) => new(
        view.Faction, view.Sex, view.ArmorItemId, view.HatItemId, view.WeaponItemId,
        view.WeaponGlowSprite, view.WeaponGlowAnim, view.ArmorGlowSprite, view.ArmorGlowAnim);

    /// <summary>The key under which baked pictures of this look are kept.</summary>
    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"{Faction.Value}/{(int)Sex}/{ArmorItemId}/{HatItemId}/{WeaponItemId}/{WeaponGlowSprite}/{WeaponGlowAnim}/{ArmorGlowSprite}/{ArmorGlowAnim}");
}
