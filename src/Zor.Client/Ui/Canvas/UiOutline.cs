namespace Zor.Client;

/// <summary>The rim around letters that stand on the open world.</summary>
public static class UiOutline
{
    const float Width = 0.4f, FaceDilate = 0.2f;

    public static Outline For(Color color) => new(color, Width, FaceDilate);
}
