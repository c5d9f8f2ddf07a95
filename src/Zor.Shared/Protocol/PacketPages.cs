namespace Zor.Shared;

/// <summary>
/// Deals the rows of a paged list to messages. With the longest names a full page would outgrow its message, so a page
/// also ends where the next row no longer fits.
/// </summary>
public static class PacketPages
{
    /// <summary>The rows of each page in order; a list without rows is one empty page.</summary>
    public static List<TRow[]> Split<THeader, TRow>(THeader header, IEnumerable<TRow> rows, int rowsPerPage)
        where THeader : struct, IPacketPart
        where TRow : struct, IPacketPart
    {
        var scratch = new byte[4 * ProtocolInfo.MaxPacketSize];
        var room = ProtocolInfo.MaxPacketSize - 1 - Size(header, scratch);
        var pages = new List<TRow[]>();
        var page = new List<TRow>();
        var used = 0;
        foreach (var row in rows)
        {
            var size = Size(row, scratch);
            if (page.Count == rowsPerPage || page.Count > 0 && used + size > room)
            {
                pages.Add([.. page]);
                page.Clear();
                used = 0;
            }

            page.Add(row);
            used += size;
        }

        pages.Add([.. page]);
        return pages;
    }

    static int Size<T>(T part, byte[] scratch) where T : struct, IPacketPart
    {
        var writer = new PacketWriter(scratch);
        part.WriteBody(ref writer);
        return writer.Position;
    }
}
