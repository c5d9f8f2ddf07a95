/*
 * Tracks whether the title window is shown; Close hides it, and no mouse position counts as
 * inside.
 */
namespace Zor.Client;

/// <summary>The window of the titles.</summary>
public sealed class TitlePanel : IPanel
{
    public string Name => "titles";
    public bool Visible { get; private set; }

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
