namespace Zor.Client;

/// <summary>The window of the scripture library.</summary>
public sealed class ScripturePanel : IPanel
{
    public string Name => "scriptures";
    public bool Visible { get; private set; }
    public bool Waiting { get; set; }
    public string Message { get; set; } = "";
    public bool MessageGood { get; set; }

    public void Close() => (Visible, Waiting, Message) = (false, false, "");
    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
