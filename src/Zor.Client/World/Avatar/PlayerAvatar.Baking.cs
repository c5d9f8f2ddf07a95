namespace Zor.Client;

public sealed partial class PlayerAvatar
{
    /// <summary>Standing, seen from the front.</summary>
    public static PlayerPictures? BakePortrait(AvatarLook look) => PlayerPictures.Bake(look, AvatarLayers.Stand, AvatarLayers.Front, 0);

    /// <summary>Sitting on a mount seen from the side, or hovering on wings seen from the front.</summary>
    public static PlayerPictures? BakeRiding(AvatarLook look, ushort mount) => AvatarLayers.IsWings(mount)
        ? PlayerPictures.Bake(look, AvatarLayers.Stand, AvatarLayers.Front, mount)
        : PlayerPictures.Bake(look, AvatarLayers.RideStand, AvatarLayers.Right, mount);
}
