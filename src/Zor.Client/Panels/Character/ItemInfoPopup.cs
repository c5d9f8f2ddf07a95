namespace Zor.Client;

/// <summary>The popup with an item's description.</summary>
public static class ItemInfoPopup
{
    /// <summary>Where it was drawn last; empty when there is none.</summary>
    public static Rect LayerRect => default;
}
