namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly BookPanel Books = new();
    }

    void TickBooks()
    {
        var books = _connection.Books;
        if (!books.Visible) return;
        books.Bind(_character.Bag.Slots);
        if (books.TakeRequest(out var asked)) Send(new BookIntentPacket { Slot = (byte)asked.Socket, BagSlot = (byte)asked.BagSlot });
    }
}
