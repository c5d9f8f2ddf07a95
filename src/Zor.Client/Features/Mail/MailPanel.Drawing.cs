/*
 * Lays out and draws the mailbox window on each call of Draw: the list on the left, the chosen
 * letter and its gifts on the right, the buttons below. A click goes to Select or Send, which
 * queue a request; the answer arrives later through the Apply methods and shows in a following
 * frame. The drawing shares _mails, _selected, Detail, _message and _answer with the rest of the
 * class. Texts come from the Wording fields, so a key has to hold whatever can change its text.
 */
namespace Zor.Client;

public sealed partial class MailPanel
{
    const float Width = 720, Height = 500, Pad = 12, LineHeight = 24, ListWidth = 260, FooterHeight = 46, ButtonHeight = 30, DetailPad = 10;
    const float RowPitch = 52, GiftPitch = 26;

    static readonly Color Rule = new(0.35f, 0.2f, 0.05f, 0.4f);

    /// <summary>The texts of a row of the list.</summary>
    readonly record struct RowText(string Title, string From);

    /// <summary>An item that comes with the mail.</summary>
    readonly record struct Gift(SlotView Item, string Name);

    readonly Wording<int> _title = new(unclaimed =>
        unclaimed > 0 ? Loc.T("Thư") + " · " + unclaimed + Loc.T(" thư có quà") : Loc.T("Thư"));

    /// <summary>
    /// Minute is in the key although the function doesn't read it: it makes the time left be put
    /// together again when the minute changes.
    /// </summary>
    readonly Wordings<(MailHeader Mail, long Minute), RowText> _rowTexts = new(told => new(
        (HasGifts(told.Mail) ? Loc.T("[Quà] ") : "") + told.Mail.Title, Loc.T(told.Mail.Sender) + " · " + Remaining(told.Mail.ExpiresAtUnix)));
    readonly Wording<string> _from = new(sender => Loc.T("Từ: ") + Loc.T(sender));
    /// <summary>
    /// Remaining rounds down: 172799 seconds left read as 1 day, 7199 as 1 hour. Under 3600, and
    /// also past the end, the text is that of a mail about to expire.
    /// </summary>
    readonly Wording<(long ExpiresAt, long Minute)> _remaining = new(told => Remaining(told.ExpiresAt));
    readonly Wording<long> _gold = new(gold => "×" + Money.Format(gold)), _gems = new(gems => "×" + Money.Format(gems));
    readonly Wording<MailAttachmentItem[], Gift[]> _gifts = new(items =>
        [.. items.Select(item => new Gift(new SlotView(item.Kind, item.Id, item.Count, 0, 0), NameOf(item) + " ×" + item.Count))]);

    Vector2 _listScroll, _bodyScroll, _giftScroll;

    /// <summary>How long a mail stays, in its largest unit.</summary>
    public static string Remaining(long expiresAtUnix) => (expiresAtUnix - Clock.UnixNow) switch
    {
        >= 86400 and var seconds => Loc.T("còn ") + seconds / 86400 + Loc.T(" ngày"),
        >= 3600 and var seconds => Loc.T("còn ") + seconds / 3600 + Loc.T(" giờ"),
        _ => Loc.T("sắp hết hạn"),
    };

    /// <summary>Texts that tell the time left grow old by it.</summary>
    static long Minute => Clock.UnixNow / 60;

    /// <summary>
    /// An item without a name of its own is called by its kind; kinds other than Weapon and Goods
    /// share the last text.
    /// </summary>
    static string NameOf(MailAttachmentItem item) => ItemView.NameOf(item.Kind, item.Id) ?? item.Kind switch
    {
        ItemKind.Weapon => Loc.T("Vũ khí"),
        ItemKind.Goods => Loc.T("Vật phẩm"),
        _ => Loc.T("Trang bị"),
    };

    /// <summary>It has gifts that were not taken.</summary>
    static bool HasGifts(MailHeader mail) => (mail.Flags & (MailFlags.HasAttachment | MailFlags.Claimed)) == MailFlags.HasAttachment;

    public void Draw()
    {
        if (!Visible) return;
        var box = Bounds;
        UiFrame.Paint(box, _title.For(Badge.Unclaimed), FooterHeight);
        // Close just clears Visible, so the rest of this frame is still drawn.
        if (UiFrame.Close(box)) Close();
        var body = UiFrame.Body(box, FooterHeight);
        // A body 500 wide gives a list of 210; from about 620 on the list stays at 260 and the
        // letter gets the rest.
        var list = body with { Width = Math.Min(ListWidth, body.Width * 0.42f) };
        DrawList(list);
        DrawDetail(Rect.FromEdges(list.Right + Pad, body.Y, body.Right, body.Bottom));
        DrawFooter(UiFrame.Footer(box, FooterHeight));
    }

    void DrawFooter(Rect footer)
    {
        var index = IndexOf(_selected);
        // The index is tested first, as IndexOf gives -1 for no mail. Once the gifts are claimed
        // HasGifts is false, so such a mail can be deleted unless it is locked.
        var deletable = index >= 0 && (_mails[index].Flags & MailFlags.Locked) == 0 && !HasGifts(_mails[index]);
        var button = new Rect(footer.X, footer.Y + 8, 90, ButtonHeight);
        if (UiButton.Draw(button, Loc.T("Xoá"), !_answer.Waiting && deletable)) Send(MailAction.Delete, _selected);
        // This action and ClaimAll concern the whole mailbox, so they carry 0 instead of a mail
        // and don't depend on the selection.
        if (UiButton.Draw(button with { X = footer.X + 98, Width = 140 }, Loc.T("Xoá thư đã đọc"), !_answer.Waiting)) Send(MailAction.DeleteRead, 0);
        if (UiButton.Draw(button with { X = footer.Right - 110, Width = 110 }, Loc.T("Nhận hết"), !_answer.Waiting && Badge.Unclaimed > 0))
            Send(MailAction.ClaimAll, 0);
        // 246 is 98 + 140 for the two left buttons and a gap of 8; 364 adds the 110 of the right
        // button and another 8. Change them together with the buttons.
        PanelText.Notice(footer with { X = footer.X + 246, Width = footer.Width - 364 }, _message, UiInk.Text);
    }

    void DrawList(Rect area)
    {
        UiFrame.Inset(area);
        var height = Math.Max(area.Height, _mails.Count * RowPitch);
        // Rows get narrower by 12 when they overflow: in an area 350 high, 6 mails (312) fit and 7
        // (364) don't.
        var width = area.Width - (height > area.Height ? 12 : 0);
        _listScroll = TouchScroll.Begin(area, _listScroll, new Rect(0, 0, width, height));
        var first = (int)(_listScroll.Y / RowPitch);
        // Draws just the rows in sight. The 2 extra ones cover rows cut at the top and bottom:
        // with a height of 400 and a scroll of 60, first is 1 and end is 10 at most.
        var end = Math.Min(_mails.Count, first + (int)(area.Height / RowPitch) + 2);
        // Rows are placed in the coordinates of the scrolled content, hence from 0. A click in
        // DrawRow doesn't alter _mails, so the bounds hold through the loop.
        for (var i = first; i < end; i++) DrawRow(new Rect(0, i * RowPitch, width, 48), _mails[i], _rowTexts.For(i, (_mails[i], Minute)));
        TouchScroll.End(true);
        if (_mails.Count == 0) PanelText.Line(new Rect(area.X + 8, area.Y + 8, area.Width - 16, LineHeight), Loc.T("Không có thư."), UiInk.Text);
    }

    void DrawRow(Rect row, MailHeader mail, RowText text)
    {
        var selected = mail.MailId == _selected;
        if (UiFrame.Row(row, selected)) Select(mail.MailId);
        // The selection goes before the read state; an unread mail is gold until ApplyDetail or a
        // new list sets its Read flag.
        var ink = selected ? UiInk.Text : (mail.Flags & MailFlags.Read) != 0 ? UiInk.Dim : UiInk.Gold;
        var line = new Rect(8, row.Y + 2, row.Width - 16, LineHeight);
        PanelText.Line(line, text.Title, ink);
        PanelText.Line(line.Moved(0, 22), text.From, ink);
    }

    void DrawDetail(Rect area)
    {
        UiFrame.Inset(area);
        var line = new Rect(area.X + DetailPad, area.Y + 10, area.Width - 2 * DetailPad, LineHeight);
        var index = IndexOf(_selected);
        // Nothing is selected, or the list no longer holds the mail.
        if (index < 0)
        {
            PanelText.Line(line, Loc.T("Chọn một thư để đọc."), UiInk.Text);
            return;
        }

        var mail = _mails[index];
        PanelText.Line(line, mail.Title, UiInk.Gold);
        PanelText.Line(line with { Y = area.Y + 34, Width = line.Width * 0.6f }, _from.For(mail.Sender), UiInk.Dim);
        PanelText.Right(line with { Y = area.Y + 34 }, _remaining.For((mail.ExpiresAtUnix, Minute)), UiInk.Dim);
        Gui.Fill(line with { Y = area.Y + 62, Height = 1 }, Rule);
        var content = Rect.FromEdges(line.X, area.Y + 69, line.Right, area.Bottom - 10);
        // Detail belongs to the selected mail: Select clears it and ApplyDetail drops letters of
        // other mails. Until the letter arrives, dots stand in its place.
        if (Detail is { } detail) DrawLetter(content, mail, detail);
        else PanelText.Line(content with { Height = LineHeight }, "...", UiInk.Text);
    }

    void DrawLetter(Rect area, MailHeader mail, in MailDetailPacket detail)
    {
        var gifts = 0f;
        // Tests HasAttachment alone, not HasGifts, so gifts that were taken stay on view, dimmed.
        if ((mail.Flags & MailFlags.HasAttachment) != 0)
        {
            // Counts the rows that DrawGifts will draw; its conditions for gold and gems must stay
            // the same as here.
            var all = GiftPitch * ((detail.Gold > 0 ? 1 : 0) + (detail.Gems > 0 ? 1 : 0) + detail.Items.Length);
            // The gifts take at most 45% of the height, but room for one row at least. In an area
            // 300 high, 3 rows take their 78, while 7 rows (182) are cut to 135 and scroll.
            var view = Math.Min(all, Math.Max(GiftPitch, 0.45f * area.Height));
            // 67 is 31 for the rule and heading above the rows, plus a gap of 6 and the button of
            // 30 below them.
            gifts = view + 67;
            DrawGifts(area with { Y = area.Bottom - gifts, Height = gifts }, mail, detail, view, all);
        }

        var text = area with { Height = Math.Max(LineHeight, area.Height - gifts) };
        var width = text.Width - 14;
        // The height is measured with the width that the paragraph is drawn with, or the scroll
        // range wouldn't match the text.
        _bodyScroll = TouchScroll.Begin(text, _bodyScroll, new Rect(0, 0, width, PanelText.ParagraphHeight(detail.Body, width)));
        PanelText.Paragraph(new Rect(0, 0, width, text.Height), detail.Body, UiInk.Text);
        TouchScroll.End(true);
    }

    void DrawGifts(Rect area, MailHeader mail, in MailDetailPacket detail, float viewHeight, float allHeight)
    {
        var claimed = (mail.Flags & MailFlags.Claimed) != 0;
        Gui.Fill(area with { Height = 1 }, Rule);
        PanelText.Line(
            area with { Y = area.Y + 7, Height = LineHeight }, claimed ? Loc.T("Quà đính kèm — đã nhận") : Loc.T("Quà đính kèm"), claimed ? UiInk.Dim : UiInk.Gold);
        var view = area with { Y = area.Y + 31, Height = viewHeight };
        // This rectangle moves down by GiftPitch after each gift drawn. Starting at 4, its right
        // edge meets that of the content, 14 short of the view.
        var row = new Rect(4, 0, view.Width - 18, LineHeight);
        _giftScroll = TouchScroll.Begin(view, _giftScroll, new Rect(0, 0, view.Width - 14, Math.Max(viewHeight, allHeight)));
        var tint = Gui.Color;
        // Gui.Color applies to whatever is drawn next, so the old tint is kept and put back after
        // the rows; otherwise the button would be faded too.
        if (claimed) Gui.Color = tint.WithAlpha(tint.A / 2);
        if (detail.Gold > 0) DrawMoney(ref row, true, _gold.For(detail.Gold));
        if (detail.Gems > 0) DrawMoney(ref row, false, _gems.For(detail.Gems));
        foreach (var gift in _gifts.For(detail.Items))
        {
            ItemView.DrawIcon(row with { Width = 24 }, ItemView.Icon(gift.Item), 1);
            PanelText.Line(Rect.FromEdges(34, row.Y, row.Right, row.Bottom), gift.Name, claimed ? UiInk.Dim : UiInk.Gold);
            row.Y += GiftPitch;
        }

        Gui.Color = tint;
        TouchScroll.End(true);
        var button = new Rect(area.Center.X - 65, area.Bottom - ButtonHeight, 130, ButtonHeight);
        // The mail isn't marked as claimed here; ApplyResult asks for the list and the letter
        // again.
        if (UiButton.Draw(button, claimed ? Loc.T("Đã nhận") : Loc.T("Nhận quà"), !_answer.Waiting && !claimed)) Send(MailAction.Claim, mail.MailId);
    }

    /// <summary>
    /// Takes the row by reference so that the next gift lands below this one.
    /// </summary>
    static void DrawMoney(ref Rect row, bool gold, string amount)
    {
        UiMoney.Left(row, gold, amount, 24);
        row.Y += GiftPitch;
    }
}
