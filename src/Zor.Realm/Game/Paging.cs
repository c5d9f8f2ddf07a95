using Zor.Shared;

namespace Zor.Realm;

readonly record struct Page(byte Index, byte Pages, byte Count);

delegate void WritePart<T>(ref PacketWriter writer, T part);

/// <summary>
/// Sends long lists as pages. A page ends at its row limit, or earlier when the longest names would not fit the message;
/// an empty list is one empty page.
/// </summary>
static class Paging
{
    public static void Send<T>(
        Player player, IReadOnlyList<T> rows, int rowsPerPage, WritePart<Page> writeHeader, WritePart<T> writeRow)
    {
        var sizes = Measure(rows, writeHeader, writeRow, out var headerSize);
        var pages = PacketPages.Split(sizes, headerSize, rowsPerPage);
        foreach (var (index, page) in pages.Take(byte.MaxValue).Index())
        {
            var (first, count) = page.GetOffsetAndLength(rows.Count);
            var writer = player.World.Writer();
            writeHeader(ref writer, new Page((byte)index, (byte)Math.Min(pages.Count, byte.MaxValue), (byte)count));
            for (var i = first; i < first + count; i++) writeRow(ref writer, rows[i]);
            player.Send(writer.Written);
        }
    }

    static int[] Measure<T>(IReadOnlyList<T> rows, WritePart<Page> writeHeader, WritePart<T> writeRow, out int headerSize)
    {
        var buffer = new byte[ProtocolInfo.MaxPacketSize];
        var header = new PacketWriter(buffer);
        writeHeader(ref header, default);
        headerSize = header.Position;
        var sizes = new int[rows.Count];
        for (var i = 0; i < rows.Count; i++)
        {
            var writer = new PacketWriter(buffer);
            writeRow(ref writer, rows[i]);
            sizes[i] = writer.Position;
        }

        return sizes;
    }
}
