namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly BookPanel Books = new();
    }

    void SendBookIntent(int slot, int bagSlot) => Send(new BookIntentPacket { Slot = (byte)slot, BagSlot = (byte)bagSlot });

    void TickBooks()
    {
        if (_connection.Books.TakeSocket(out var slot, out var bagSlot)) SendBookIntent(slot, bagSlot);
    }
}
