namespace Zor.Client;

/// <summary>A window in which an NPC serves the player.</summary>
public interface IServicePanel : IFramedPanel
{
    /// <summary>From when he is asked until the window closes. The quest log has none.</summary>
    Keeper? Keeper { get; set; }
}
