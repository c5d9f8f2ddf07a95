namespace Zor.Client;

public sealed partial class EventPanel
{
    /// <summary>All that the texts tell; they are written anew when any of it changes.</summary>
    readonly record struct Told(int Book, int Held, long Gems, long Minute, int Language);

    Told _told;
    bool _textsStale = true;

    string _status = "", _need = "", _craftable = "", _craftAll = "", _drops = "", _purse = "", _boxOffer = "", _mine = "", _pages = "";
    string[] _costs = [], _offers = [], _tiers = [];
    (string Rank, string Boxes)[] _ranks = [];

    /// <summary>What the bag holds of each material, and how many boxes that makes.</summary>
    int[] _held = [];
    int _boxes;
    long _boxPrice;

    /// <summary>A time that is left, in its two largest units.</summary>
    public static string Span(long seconds) => seconds switch
    {
        < 60 => Loc.T("dưới 1 phút"),
        >= 86400 => seconds / 86400 + Loc.T(" ngày ") + seconds / 3600 % 24 + Loc.T(" giờ"),
        >= 3600 => seconds / 3600 + Loc.T(" giờ ") + seconds / 60 % 60 + Loc.T(" phút"),
        _ => seconds / 60 + Loc.T(" phút"),
    };

    void UpdateTexts(in LiveEventInfo live, in EventDetailPacket detail)
    {
        var held = new HashCode();
        foreach (var cost in detail.Cost) held.Add(_have(cost.GoodsId));
        foreach (var entry in detail.Shop) held.Add(_have(entry.GoodsId));
        var left = live.EndsAtUnix - ServiceWindow.UnixNow;
        var told = new Told(_book!.Revision, held.ToHashCode(), _gems, left / 60, Loc.Revision);
        if (!_textsStale && told == _told) return;
        (_textsStale, _told) = (false, told);
        _status = Loc.T("Còn ") + Span(left) + Loc.T(" · bạn đã chế ") + EventBook.Number(detail.MyBoxes) + Loc.T(" hộp");
        TellCraft(detail);
        TellShop(detail);
        _tiers = [.. detail.Tiers.Select(tier => EventBook.TierLine(tier, _itemName))];
        if (_ranking is { } ranking) TellRanking(ranking);
    }

    void TellCraft(EventDetailPacket detail)
    {
        _boxes = EventBook.Craftable(detail, _have);
        _need = Loc.T("Một ") + NameOf(detail.BoxGoodsId) + Loc.T(" cần:");
        _held = [.. detail.Cost.Select(cost => _have(cost.GoodsId))];
        _costs = [.. detail.Cost.Select((cost, i) => NameOf(cost.GoodsId) + Loc.T(": có ") + EventBook.Number(_held[i]) + Loc.T(" / cần ") + cost.Count)];
        _craftable = Loc.T("Chế được ngay: ") + EventBook.Number(_boxes) + Loc.T(" hộp");
        _craftAll = Loc.T("Chế tất cả (") + Math.Min(_boxes, EventRules.MaxCraftPerIntent) + ")";
        var levels = EventBook.LevelLine(detail);
        _drops = levels.Length > 0 ? Loc.T("Nguyên liệu rơi khi hạ quái. ") + levels + "." : "";
    }

    void TellShop(EventDetailPacket detail)
    {
        _purse = Loc.T("Ngọc của bạn: ") + EventBook.Number(_gems);
        _offers =
        [
            .. detail.Shop.Select(entry =>
                NameOf(entry.GoodsId) + " — " + entry.Gems + Loc.T(" ngọc (đang có ") + EventBook.Number(_have(entry.GoodsId)) + ")"),
        ];
        _boxPrice = EventBook.BoxPrice(detail);
        _boxOffer = Loc.T("Mua đủ nguyên liệu cho 1 hộp — ") + EventBook.Number(_boxPrice) + Loc.T(" ngọc");
    }

    void TellRanking(EventRankingPacket ranking)
    {
        _ranks = [.. ranking.Rows.Select(row => ("#" + row.Rank, EventBook.Number(row.Boxes) + Loc.T(" hộp")))];
        _mine = Loc.T("Bạn: ") + (ranking.MyRank != 0 ? Loc.T("hạng ") + ranking.MyRank : Loc.T("chưa có hạng"))
            + " · " + EventBook.Number(ranking.MyBoxes) + Loc.T(" hộp");
        _pages = Loc.T("Trang ") + (ranking.Page + 1) + "/" + Math.Max((int)ranking.PageCount, 1);
    }

    string NameOf(ushort goodsId) => _itemName(ItemKind.Goods, goodsId);
}
