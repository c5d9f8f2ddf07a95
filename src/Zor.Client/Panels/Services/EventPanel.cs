/*
 * Tracks which event the window is for and whether it is shown. Open sets both at once; Close,
 * which a new session also uses, hides it but keeps the id.
 */
namespace Zor.Client;

/// <summary>The window of a collecting event.</summary>
public sealed class EventPanel : IFramedPanel, ISessionScoped
{
    public string Name => "event";
    public bool Visible { get; private set; }
    public Rect Bounds => default;
    public long EventId { get; private set; }

    public void Open(long eventId) => (EventId, Visible) = (eventId, true);

    public void ResetForNewSession() => Close();
    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void BringToFront()
    {
    }

    public void Draw()
    {
    }
}
