namespace Zor.Client;

/// <summary>The window of the heavenly books.</summary>
public sealed class BookPanel : IPanel
{
    Request<(int Slot, int BagSlot)> _socket;

    public string Name => "books";
    public bool Visible { get; private set; }
    public BookSlotsPacket Slots { get; private set; }

    public void Apply(BookSlotsPacket slots) => Slots = slots;

    public void Toggle() => Visible = !Visible;

    public bool TakeSocket(out int slot, out int bagSlot)
    {
        var taken = _socket.Take(out var socket);
        (slot, bagSlot) = socket;
        return taken;
    }

    public void Close() => Visible = false;
    public bool ContainsMouse(Vector2 mouse) => false;

    public void Draw()
    {
    }
}
