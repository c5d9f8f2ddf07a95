namespace Zor.Client;

/// <summary>Places canvas elements as the windows are placed: rectangles from the parent's top left corner.</summary>
public static class UiPlace
{
    /// <summary>A new element that fills its parent.</summary>
    public static Node Child(Node parent, string name) => new(name, parent);

    public static void At(Node element, Rect rect) => element.PlaceAt(rect);

    public static void Fill(Node element) => element.FillParent();

    /// <summary>The left part of the parent at its full height, for the fill of bars.</summary>
    public static void FillLeft(Node element, float fraction)
    {
        element.FillParent();
        element.AnchorMax.X = Math.Clamp(fraction, 0, 1);
    }
}
