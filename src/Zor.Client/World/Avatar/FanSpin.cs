namespace Zor.Client;

/// <summary>The open fan that whirls about its hub in a blow. It is always the first clip of a fan's sheet.</summary>
static class FanSpin
{
    const float TurnsPerSecond = 2.5f;
    const float HubX = 24.5f, HubY = 24.4f;

    /// <summary>In radians; fans turn the other way round on the right.</summary>
    public static float Angle(int direction)
    {
        var angle = (float)(Clock.Now * TurnsPerSecond % 1) * MathF.Tau;
        return direction == AvatarLayers.Right ? -angle : angle;
    }

    /// <summary>Where the hub is in the frame shown now, in units from the frame's origin; null when the fan is closed.</summary>
    public static Vector2? Hub(SheetPlayer player)
    {
        if (player.CurrentFrame < 0) return null;
        var sheet = player.Source.Sheet;
        foreach (var module in sheet.Pools[sheet.Frames[player.CurrentFrame].Pool])
        {
            if (!module.IsImage || module.Clip != 0) continue;
            var clip = sheet.Clips[0];
            var mirrored = module.Transform is RegionTransform.Mirror or RegionTransform.Rot180;
            var upsideDown = module.Transform is RegionTransform.MirrorRot180 or RegionTransform.Rot180;
            float x = module.X + (mirrored ? clip.Width - HubX : HubX), y = module.Y + (upsideDown ? clip.Height - HubY : HubY);
            return new Vector2(x, -y) / ArtLibrary.PixelsPerUnit;
        }

        return null;
    }
}
