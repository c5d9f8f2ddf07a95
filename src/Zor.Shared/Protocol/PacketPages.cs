namespace Zor.Shared;

/// <summary>
/// Deals the rows of a paged list to messages. With the longest names a full page would outgrow its message, so a page
/// also ends where the next row no longer fits.
/// </summary>
public static class PacketPages
{
    /// <summary>The rows of each page in order, by the bytes that each row and the header take; a list without rows is one empty page.</summary>
    public static List<Range> Split(IReadOnlyList<int> rowSizes, int headerSize, int rowsPerPage)
    {
        var pages = new List<Range>();
        var (first, used) = (0, headerSize);
        for (var i = 0; i < rowSizes.Count; i++)
        {
            if (i - first == rowsPerPage || (i > first && used + rowSizes[i] > ProtocolInfo.MaxPacketSize))
            {
                pages.Add(first..i);
                (first, used) = (i, headerSize);
            }

            used += rowSizes[i];
        }

        pages.Add(first..rowSizes.Count);
        return pages;
    }
}
