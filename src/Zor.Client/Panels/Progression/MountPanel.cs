/*
 * Tracks whether the mount window is shown; Close hides it, and no mouse position counts as
 * inside.
 */
namespace Zor.Client;

/// <summary>The window of the mounts.</summary>
public sealed class MountPanel : IPanel
{
    public string Name => "mounts";
    public bool Visible { get; private set; }

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
