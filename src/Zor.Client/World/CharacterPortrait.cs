/*
 * Keeps only the flag it was made with: both baking queries answer false for every look, and
 * rendering, drawing and disposing do nothing.
 */
namespace Zor.Client;

/// <summary>Baked pictures of players for panels.</summary>
public sealed class CharacterPortrait(bool remember) : IDisposable
{
    public bool Remembers => remember;

    public bool IsBaked(AvatarLook look) => false;

    public bool Prebake(AvatarLook look) => false;

    public void Render(AvatarLook? look, bool active)
    {
    }

    public void DrawAnchored(Rect area, float pixelScale, float footMargin)
    {
    }

    public void Dispose()
    {
    }
}
