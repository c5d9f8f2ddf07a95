/*
 * Paints the event window and handles its buttons in the same pass. Draw reads the event and its
 * detail from the book each time, closes the window when either is missing, and then paints the
 * frame, the status, the tabs, one page and the last message. The pages receive the detail and
 * whether the event is running, and their buttons lead to Craft, Buy, AskRanking or Show. Inside a
 * page a line rectangle is moved down as things are painted, so the order of the statements is the
 * layout.
 */
namespace Zor.Client;

public sealed partial class EventPanel
{
    const float Width = 520, Height = 430, Pad = 12, Line = 22, Row = 30;

    /// <summary>
    /// A label's place is its tab number, as given to Show and compared with _tab, so the order
    /// must match the tab constants. The translation happens when they are drawn.
    /// </summary>
    static readonly string[] TabLabels = [Loc.N("Chế hộp"), Loc.N("Mua nguyên liệu"), Loc.N("Xếp hạng")];
    static readonly int[] Amounts = [1, 10, 100];
    /// <summary>
    /// Made from Amounts so that both arrays share one index.
    /// </summary>
    static readonly string[] AmountLabels = [.. Amounts.Select(amount => "+" + amount)];

    Vector2 _scroll;

    public void Draw()
    {
        if (!Visible) return;
        if (_book == null || !_book.TryGet(EventId, out var live, out var detail))
        {
            // The event is over and no longer told of.
            Close();
            return;
        }

        var box = Bounds;
        var now = Clock.UnixNow;
        var running = EventBook.IsRunning(live, now);
        UiFrame.Paint(box, live.Title, 18);
        if (UiFrame.Close(box))
        {
            Close();
            return;
        }

        var line = new Rect(box.X + Pad, box.Y + 45, box.Width - 2 * Pad, Line);
        // The time goes in as whole minutes, so 150 seconds count as 2 and the text changes once a
        // minute. It is only worded while the event runs, when the difference is above 0.
        PanelText.Line(
            line, running ? _status.For(((live.EndsAtUnix - now) / 60, detail.MyBoxes)) : Loc.T("Sự kiện đã kết thúc — không chế được nữa. Hộp đã chế vẫn mở được."), running ? UiInk.Dim : UiInk.Bad);
        DrawTabs(line with { Y = box.Y + 71, Height = Row });
        // Leaves out the lowest 38 units, where the message line is painted.
        var area = Rect.FromEdges(line.X, box.Y + 109, line.Right, box.Bottom - 38);
        switch (_tab)
        {
            case CraftTab: DrawCraft(area, detail, running); break;
            case BuyTab: DrawShop(area, detail, running); break;
            default: DrawRanking(area, detail); break;
        }

        PanelText.Line(line with { Y = box.Bottom - 34 }, _message, _messageBad ? UiInk.Bad : UiInk.Good);
    }

    void DrawTabs(Rect row)
    {
        var labels = Loc.Array(TabLabels);
        // Three tabs with two gaps of 4 between them; the 8 and the 3 depend on the number of
        // labels.
        var width = (row.Width - 8) / 3;
        for (var i = 0; i < labels.Length; i++)
            if (UiButton.Draw(new Rect(row.X + i * (width + 4), row.Y, width, row.Height), labels[i], i != _tab)) Show(i);
    }

    void DrawCraft(Rect area, in EventDetailPacket detail, bool running)
    {
        var line = area with { Height = Line };
        PanelText.Line(line, _need.For(NameOf(detail.BoxGoodsId)), UiInk.Text);
        line.Y += 24;
        for (var i = 0; i < detail.Cost.Length; i++, line.Y += Line)
        {
            var (cost, have) = (detail.Cost[i], _have(detail.Cost[i].GoodsId));
            // Red as long as the bag holds less than one box needs.
            PanelText.Line(
                Rect.FromEdges(line.X + 12, line.Y, line.Right, line.Bottom), _costs.For(i, (NameOf(cost.GoodsId), have, cost.Count)),
                have < cost.Count ? UiInk.Bad : UiInk.Good);
        }

        line.Y += 6;
        // The scarcest material decides: 25 of one that costs 10 and 9 of one that costs 3 make 2
        // boxes.
        var boxes = EventBook.Craftable(detail, _have);
        PanelText.Line(line, _craftable.For(boxes), UiInk.Text);

        var button = new Rect(area.X, line.Y + 28, (area.Width - 16) / 3, Row);
        if (UiButton.Draw(button, Loc.T("Chế 1 hộp"), running && boxes > 0)) Craft(1);
        button.X += button.Width + 8;
        if (UiButton.Draw(button, Loc.T("Chế 10 hộp"), running && boxes > 9)) Craft(10);
        button.X += button.Width + 8;
        if (UiButton.Draw(button, _craftAll.For(boxes), running && boxes > 0)) Craft(boxes);

        line = line with { Y = button.Y + 40, Height = 44 };
        // Without level limits the text is empty and the closing paragraph moves up into its
        // place.
        if (_drops.For(detail) is { Length: > 0 } drops)
        {
            PanelText.Paragraph(line, drops, UiInk.Dim);
            line.Y += PanelText.ParagraphHeight(drops, line.Width) + 8;
        }

        PanelText.Paragraph(line, Loc.T("Nguyên liệu không giao dịch được và biến mất khi sự kiện kết thúc. Hộp đã chế thì giữ lại."), UiInk.Dim);
    }

    void DrawShop(Rect area, in EventDetailPacket detail, bool running)
    {
        var line = area with { Height = Line };
        PanelText.Line(line, _purse.For(_gems), UiInk.Gold);
        line.Y += 26;
        if (detail.Shop.Length == 0)
        {
            PanelText.Line(line, Loc.T("Sự kiện này không bán nguyên liệu."), UiInk.Text);
            return;
        }

        for (var i = 0; i < detail.Shop.Length; i++, line.Y += 36) DrawOffer(line, i, detail.Shop[i], running);
        // The price is 0 when some material is not sold, so the offer appears only if a whole box
        // can be bought here.
        if (EventBook.BoxPrice(detail) is > 0 and var price)
        {
            // Buys the full cost of one box, whatever is already in the bag, with one purchase for
            // each material. The gems are checked against the sum beforehand.
            if (UiButton.Draw(line with { Y = line.Y + 4, Height = Row }, _boxOffer.For(price), running && _gems >= price))
                foreach (var cost in detail.Cost) Buy(cost.GoodsId, cost.Count);
            line.Y += 40;
        }

        PanelText.Paragraph(line with { Height = 44 }, Loc.T("Mua xong sang tab Chế hộp để chế. Chỉ bán trong giờ sự kiện."), UiInk.Dim);
    }

    void DrawOffer(Rect line, int index, EventShopEntry entry, bool running)
    {
        var text = _offers.For(index, (NameOf(entry.GoodsId), entry.Gems, _have(entry.GoodsId)));
        PanelText.Line(line with { Y = line.Y + 4, Width = line.Width - 204 }, text, UiInk.Text);
        for (var i = 0; i < Amounts.Length; i++)
        {
            // Three buttons 62 wide, one every 68 units, take the 204 units that the text leaves
            // free on the right.
            var button = new Rect(line.Right - 204 + i * 68, line.Y, 62, Row);
            // Multiplied as long because the product can pass the range of int: 30,000,000 gems
            // times 100 is 3,000,000,000.
            if (UiButton.Step(button, AmountLabels[i], running && _gems >= (long)entry.Gems * Amounts[i])) Buy(entry.GoodsId, Amounts[i]);
        }
    }

    void DrawRanking(Rect area, in EventDetailPacket detail)
    {
        // Asks again for the page being shown once the answer is too old, or for page 0 when there
        // is no ranking yet.
        if (Clock.Unscaled - _rankAskedAt > RankRefreshSeconds) AskRanking(_ranking?.Page ?? 0);
        var width = area.Width - 18;
        var (tiers, rewards) = (_tiers.For((detail.Tiers, _itemName)), 0f);
        // The rewards are measured before anything is painted, because the scroll area needs its
        // full height at the start.
        foreach (var tier in tiers) rewards += RewardHeight(tier, width);
        var rows = _ranking?.Rows.Length ?? 0;
        // Ten rows reserve 14 × 22 + 46 = 354 units plus the rewards, while the fixed lines and
        // rows use 328. The rest leaves room for the line shown when there are no rows. Whoever
        // adds a line below must raise this sum.
        _scroll = TouchScroll.Begin(area, _scroll, new Rect(0, 0, width, Math.Max(area.Height, (rows + 4) * Line + 46 + rewards)));
        // Positions count from the top left of the scrolled content from here until
        // TouchScroll.End, no longer from the window.
        var line = new Rect(0, 0, width, Line);
        PanelText.Line(line, Loc.T("Xếp theo tổng số hộp đã chế — bằng nhau thì ai đạt trước xếp trên"), UiInk.Gold);
        line.Y = Line;
        if (_ranking is { } ranking) DrawRanks(ranking, ref line);
        else
        {
            PanelText.Line(line, Loc.T("Đang hỏi máy chủ…"), UiInk.Text);
            line.Y += Line;
        }

        PanelText.Line(line, Loc.T("Phần thưởng (gửi qua Thư vài phút sau khi sự kiện kết thúc)"), UiInk.Gold);
        line.Y += Line;
        foreach (var tier in tiers)
        {
            var height = RewardHeight(tier, width);
            PanelText.Paragraph(line with { Height = height }, tier, UiInk.Text);
            line.Y += height;
        }

        // Must be reached after every Begin, so nothing in between may return early.
        TouchScroll.End(true);
    }

    /// <summary>
    /// Used for measuring and for painting alike, so both agree; a short text still takes a full
    /// line.
    /// </summary>
    static float RewardHeight(string text, float width) => Math.Max(Line, PanelText.ParagraphHeight(text, width));

    /// <summary>
    /// Moves the caller's line down by what it paints, so that the rewards follow below. The own
    /// rank and the page buttons are shown even when the page has no rows.
    /// </summary>
    void DrawRanks(in EventRankingPacket ranking, ref Rect line)
    {
        if (ranking.Rows.Length == 0)
        {
            PanelText.Line(line, Loc.T("Chưa ai chế hộp nào — hãy là người đầu tiên!"), UiInk.Text);
            line.Y += Line;
        }

        for (var i = 0; i < ranking.Rows.Length; i++, line.Y += Line)
        {
            var (row, (rank, boxes)) = (ranking.Rows[i], _ranks.For(i, ranking.Rows[i]));
            var ink = row.Rank <= 3 ? UiInk.Gold : UiInk.Text;
            PanelText.Line(line with { Width = 44 }, rank, ink);
            // The name begins after the rank column and ends 2 units before the column of the
            // boxes.
            PanelText.Line(line with { X = 48, Width = line.Width - 150 }, row.Name, ink);
            PanelText.Right(line with { X = line.Width - 100, Width = 100 }, boxes, ink);
        }

        PanelText.Line(line, _mine.For((ranking.MyRank, ranking.MyBoxes)), UiInk.Good);
        line.Y += 26;
        var button = line with { Width = 70, Height = Row };
        // Pages count from 0: of 3 pages, page 0 allows only the next one and page 2 only the one
        // before.
        if (UiButton.Draw(button, Loc.T("< Trước"), ranking.Page > 0)) AskRanking(ranking.Page - 1);
        if (UiButton.Draw(button with { X = line.Right - 70 }, Loc.T("Sau >"), ranking.Page + 1 < ranking.PageCount)) AskRanking(ranking.Page + 1);
        PanelText.Centre(new Rect(78, line.Y + 4, line.Width - 156, Line), _pages.For((ranking.Page, ranking.PageCount)), UiInk.Text);
        line.Y += 38;
    }
}
