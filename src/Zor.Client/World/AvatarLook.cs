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
    ushort ArmorGlowAnim);
