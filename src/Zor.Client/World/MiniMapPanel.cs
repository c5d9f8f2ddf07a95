/*
 * Holds the ground picture together with its size; SetGround replaces all three at once, and
 * Dispose only drops the reference without disposing the texture.
 */
namespace Zor.Client;

/// <summary>The small map in the corner.</summary>
public sealed class MiniMapPanel : IDisposable
{
    public Texture? Ground { get; private set; }
    public float Width { get; private set; }
    public float Height { get; private set; }

    public void SetGround(Texture? ground, float width, float height) => (Ground, Width, Height) = (ground, width, height);

    public void Dispose() => Ground = null;
}
