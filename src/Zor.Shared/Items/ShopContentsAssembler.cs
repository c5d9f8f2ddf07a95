namespace Zor.Shared;

/// <summary>Joins the pages of a shop. A page out of order, or of another NPC, discards what was joined.</summary>
public sealed class ShopContentsAssembler
{
    const int Nothing = -1;

    readonly List<ShopEntry> _entries = [];
    string _npcKey = "";
    int _next = Nothing;

    /// <summary>True when this page was the last one; <paramref name="whole"/> is then the shop.</summary>
    public bool Add(ShopContentsPacket page, out ShopContentsPacket whole)
    {
        whole = new ShopContentsPacket();
        if (page.Page == 0)
        {
            _entries.Clear();
            _npcKey = page.NpcKey;
            _next = 0;
        }

        var fits = page.Page == _next && page.NpcKey == _npcKey;
        if (fits)
        {
            _entries.AddRange(page.Entries);
            if (++_next < page.PageCount) return false;
            whole = new ShopContentsPacket { NpcKey = _npcKey, PageCount = 1, Entries = [.. _entries] };
        }

        _entries.Clear();
        _next = Nothing;
        return fits;
    }
}
