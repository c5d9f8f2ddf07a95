/*
 * Keeps whether the party window is shown and hands out its commands one a call, one in _first
 * before one in _second.
 */
namespace Zor.Client;

/// <summary>The party window.</summary>
public sealed class SocialPanel : IFramedPanel
{
    Request<SocialCommand> _first, _second;

    public string Name => "party";
    public bool Visible { get; private set; }
    public Rect Bounds => default;

    public void OpenParty() => Visible = true;

    public bool TakeCommand(out SocialCommand command) => _first.Take(out command) || _second.Take(out command);

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
