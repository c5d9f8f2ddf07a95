/*
 * Words the changing lines of the event window. The drawing code calls For with the current
 * values, and lines that repeat on a page use Wordings, which take the row's index as well. The
 * functions read nothing from the panel, so whatever changes in a text has to be part of the value
 * handed in.
 */
namespace Zor.Client;

public sealed partial class EventPanel
{
    /// <summary>
    /// Span takes seconds, hence the 60: 150 minutes become 9000 seconds and read "2 giờ 30 phút",
    /// and 0 minutes read "dưới 1 phút".
    /// </summary>
    readonly Wording<(long MinutesLeft, int Boxes)> _status = new(told =>
        Loc.T("Còn ") + Span(60 * told.MinutesLeft) + Loc.T(" · bạn đã chế ") + EventBook.Number(told.Boxes) + Loc.T(" hộp"));
    readonly Wording<string> _need = new(box => Loc.T("Một ") + box + Loc.T(" cần:"));
    readonly Wordings<(string Name, int Have, int Need)> _costs =
        new(told => told.Name + Loc.T(": có ") + EventBook.Number(told.Have) + Loc.T(" / cần ") + told.Need);
    readonly Wording<int> _craftable = new(boxes => Loc.T("Chế được ngay: ") + EventBook.Number(boxes) + Loc.T(" hộp"));
    /// <summary>
    /// Shows at most EventRules.MaxCraftPerIntent, while the line above it tells the full number.
    /// </summary>
    readonly Wording<int> _craftAll = new(boxes => Loc.T("Chế tất cả (") + Math.Min(boxes, EventRules.MaxCraftPerIntent) + ")");
    /// <summary>
    /// Empty when the event sets no level limits, which makes DrawCraft skip the paragraph.
    /// </summary>
    readonly Wording<EventDetailPacket> _drops = new(detail =>
        EventBook.LevelLine(detail) is { Length: > 0 } levels ? Loc.T("Nguyên liệu rơi khi hạ quái. ") + levels + Loc.T(".") : "");

    readonly Wording<long> _purse = new(gems => Loc.T("Ngọc của bạn: ") + EventBook.Number(gems));
    readonly Wordings<(string Name, int Gems, int Have)> _offers =
        new(told => told.Name + " — " + told.Gems + Loc.T(" ngọc (đang có ") + EventBook.Number(told.Have) + ")");
    readonly Wording<long> _boxOffer = new(price => Loc.T("Mua đủ nguyên liệu cho 1 hộp — ") + EventBook.Number(price) + Loc.T(" ngọc"));

    readonly Wordings<EventRankRow, (string Rank, string Boxes)> _ranks = new(row => ("#" + row.Rank, EventBook.Number(row.Boxes) + Loc.T(" hộp")));
    /// <summary>
    /// Rank 0 stands for having no rank yet.
    /// </summary>
    readonly Wording<(int Rank, int Boxes)> _mine = new(told =>
        Loc.T("Bạn: ") + (told.Rank != 0 ? Loc.T("hạng ") + told.Rank : Loc.T("chưa có hạng")) + " · " + EventBook.Number(told.Boxes) + Loc.T(" hộp"));
    /// <summary>
    /// The page counts from 0 and is shown from 1; a count of 0 is shown as 1, so an empty ranking
    /// reads "1/1".
    /// </summary>
    readonly Wording<(int Page, int Count)> _pages = new(told => Loc.T("Trang ") + (told.Page + 1) + "/" + Math.Max(told.Count, 1));
    /// <summary>
    /// The lookup is part of the value because the names in the lines come from it.
    /// </summary>
    readonly Wording<(EventRankTier[] Tiers, Func<ItemKind, ushort, string> ItemName), string[]> _tiers =
        new(told => [.. told.Tiers.Select(tier => EventBook.TierLine(tier, told.ItemName))]);

    /// <summary>A time that is left, in its two largest units.</summary>
    public static string Span(long seconds) => seconds switch
    {
        < 60 => Loc.T("dưới 1 phút"),
        >= 86400 => seconds / 86400 + Loc.T(" ngày ") + seconds / 3600 % 24 + Loc.T(" giờ"),
        >= 3600 => seconds / 3600 + Loc.T(" giờ ") + seconds / 60 % 60 + Loc.T(" phút"),
        _ => seconds / 60 + Loc.T(" phút"),
    };

    /// <summary>
    /// Boxes and materials are both looked up as goods, since the lookup needs the kind along with
    /// the id.
    /// </summary>
    string NameOf(ushort goodsId) => _itemName(ItemKind.Goods, goodsId);
}
