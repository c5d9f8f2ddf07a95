namespace Zor.Client;

public sealed partial class TopUpPanel
{
    const float PacksWidth = 420, QrWidth = 600, Pad = 16, Top = 48, Row = 38, RowStep = 42, Line = 24, TwoLines = 44;
    const float QrSize = 200, InfoHeight = 164, CopyWidth = 52;

    readonly Wordings<long> _gems = new(Gems), _prices = new(amount => Money.Format(amount) + Loc.T(" đ"));
    readonly Wording<(string Status, int SecondsLeft)> _state = new(now => TopUpStatus.Describe(now.Status, now.SecondsLeft));

    /// <summary>What is said of an order.</summary>
    sealed record OrderTexts(string Bank, string Account, string Holder, string Amount, string Content, string Back, string Gained, string Done);

    readonly Wording<TopUpOrderDto, OrderTexts> _orderTexts = new(order => new(
        Loc.T("Ngân hàng: ") + order.BankName, Loc.T("Số TK: ") + order.AccountNumber, Loc.T("Chủ TK: ") + order.AccountHolder,
        TopUpStatus.AmountLine(order.AmountVnd), TopUpStatus.ContentLine(order.PayCode), Loc.T("Xem lại mã ") + order.PayCode,
        "+" + Gems(order.Gems), Loc.T("Mã đơn ") + order.PayCode + Loc.T(" — mở Hộp thư để nhận.")));
    Vector2 _scroll;

    public Rect Bounds
    {
        get
        {
            var width = Math.Min(Shown == Screen.Qr ? QrWidth : PacksWidth, HudLayout.Safe.Width - 16);
            return UiFrame.Place(width, Top + Pad + ContentHeight(width - 2 * Pad), 0.35f);
        }
    }

    float ErrorHeight => _error.Length > 0 ? TwoLines : 0;

    static string Gems(long gems) => Money.Format(gems) + Loc.T(" ngọc");

    static float QrSide(float width) => Math.Min(0.4f * width, QrSize);

    float ContentHeight(float width) => Shown switch
    {
        Screen.Done => 114,
        Screen.Qr => Math.Max(QrSide(width), InfoHeight) + 8 + TwoLines + ErrorHeight + TwoLines + 30,
        _ => RowStep * (_packs?.Length ?? 0) + ErrorHeight + 34,
    };

    public void Draw()
    {
        if (!Visible) return;
        var box = Bounds;
        UiFrame.Paint(box, Shown switch
        {
            Screen.Qr => Loc.T("Nạp ngọc — quét mã chuyển khoản"),
            Screen.Done => Loc.T("Nạp ngọc — thành công"),
            _ => Loc.T("Nạp ngọc"),
        }, 18);
        if (UiFrame.Close(box))
        {
            Close();
            return;
        }

        var view = new Rect(box.X + Pad, box.Y + Top, box.Width - 2 * Pad, box.Height - Top - Pad);
        var content = view with { Height = ContentHeight(view.Width) };
        if (content.Height <= view.Height + 0.5f)
        {
            DrawScreen(content);
            return;
        }

        content.Width -= 18;
        _scroll = TouchScroll.Begin(view, _scroll, content);
        DrawScreen(content);
        TouchScroll.End(claim: true);
    }

    void DrawScreen(Rect area)
    {
        if (Shown == Screen.Packs) DrawPacks(area);
        else if (_order != null && Shown == Screen.Qr) DrawQr(area, _order);
        else if (_order != null) DrawDone(area with { Height = Line }, _orderTexts.For(_order));
    }

    void DrawPacks(Rect area)
    {
        if (_packs is not { } packs)
        {
            PanelText.Line(area with { Height = Line }, Loc.T("Đang tải bảng giá…"), UiInk.Dim);
            return;
        }

        var row = area with { Height = Row };
        var enabled = Gui.Enabled;
        Gui.Enabled = enabled && !_packsClosed && !_waiting;
        for (var i = 0; i < packs.Length; i++, row.Y += RowStep) DrawPack(row, i, packs[i]);
        Gui.Enabled = enabled;

        row.Y += 2;
        if (_waiting)
        {
            PanelText.Line(row with { Height = Line }, Loc.T("Đang tạo đơn…"), UiInk.Dim);
            return;
        }

        if (_error.Length > 0)
        {
            PanelText.Paragraph(new Rect(row.X, row.Y, row.Width - (_packsFailed ? 100 : 0), 42), _error, UiInk.Bad);
            if (_packsFailed && UiButton.Draw(new Rect(row.Right - 90, row.Y, 90, 26), Loc.T("Thử lại"))) AskForPacks();
            row.Y += TwoLines;
        }

        if (_order != null && UiButton.Draw(row with { Height = 26 }, _orderTexts.For(_order).Back)) Shown = Screen.Qr;
    }

    void DrawPack(Rect row, int index, TopUpPackDto pack)
    {
        // The row takes the click; the price only looks like a button.
        if (UiFrame.Row(row, selected: false))
        {
            _pack.Ask(pack.Key);
            (_waiting, _error) = (true, "");
        }

        PanelText.Line(new Rect(row.X + 10, row.Y, 0.55f * row.Width, row.Height), _gems.For(index, pack.Gems), UiInk.Info);
        UiButton.Draw(new Rect(row.Right - 130, row.Y + 5, 120, 28), _prices.For(index, pack.AmountVnd));
    }

    void DrawQr(Rect area, TopUpOrderDto order)
    {
        var side = QrSide(area.Width);
        DrawPicture(new Rect(area.X, area.Y, side, side));
        DrawAccount(Rect.FromEdges(area.X + side + 12, area.Y, area.Right, area.Y + InfoHeight), order);

        var line = new Rect(area.X, area.Y + Math.Max(side, InfoHeight) + 8, area.Width, TwoLines);
        var left = TopUpStatus.SecondsLeftNow(order.SecondsLeft, (float)(Clock.RealTime - _fetchedAt));
        var pending = order.Status == "pending";
        PanelText.Paragraph(line, _state.For((order.Status, pending ? left : 0)), pending ? UiInk.Good : UiInk.Gold);
        line.Y += TwoLines;
        PanelText.Paragraph(line, _error, UiInk.Bad);
        line.Y += ErrorHeight;
        PanelText.Paragraph(line, Loc.T("Nhập ĐÚNG nội dung và ĐÚNG số tiền, nếu không ngọc sẽ không tự về."), UiInk.Bad);
        if (!UiButton.Draw(new Rect(line.X, line.Y + TwoLines, 140, 28), Loc.T("Chọn gói khác"))) return;
        Show(Screen.Packs);
        // What was said about the price list is gone by now.
        if (_packsClosed) AskForPacks();
    }

    void DrawPicture(Rect place)
    {
        UiFrame.Inset(place);
        if (_qr != null) Gui.Draw(place, _qr, Fit.Inside);
        else if (_qrFailed) PanelText.Notice(place.Grown(-8), Loc.T("Không tải được ảnh QR — chuyển tay theo thông tin bên cạnh"), UiInk.Bad);
        else PanelText.Notice(place.Grown(-8), Loc.T("Đang tạo mã QR…"), UiInk.Dim);
    }

    void DrawAccount(Rect area, TopUpOrderDto order)
    {
        var (line, texts) = (area with { Height = Line }, _orderTexts.For(order));
        var beside = area.Width - CopyWidth - 4;
        PanelText.Line(line, texts.Bank, UiInk.Text);
        PanelText.Line(line with { Y = area.Y + 24, Width = beside }, texts.Account, UiInk.Text);
        DrawCopy(area, 25, order.AccountNumber);
        PanelText.Line(line with { Y = area.Y + 48 }, texts.Holder, UiInk.Text);
        PanelText.Paragraph(new Rect(area.X, area.Y + 76, area.Width, TwoLines), texts.Amount, UiInk.Gold);
        PanelText.Paragraph(new Rect(area.X, area.Y + 120, beside, TwoLines), texts.Content, UiInk.Info);
        DrawCopy(area, 121, order.PayCode);
    }

    static void DrawCopy(Rect area, float y, string text)
    {
        if (UiButton.Draw(new Rect(area.Right - CopyWidth, area.Y + y, CopyWidth, 22), Loc.T("Chép"))) App.Clipboard = text;
    }

    void DrawDone(Rect line, OrderTexts texts)
    {
        PanelText.Line(line, _state.For(("delivered", 0)), UiInk.Good);
        PanelText.Line(line with { Y = line.Y + 24 }, texts.Gained, UiInk.Info);
        PanelText.Line(line with { Y = line.Y + 48 }, texts.Done, UiInk.Dim);
        var button = new Rect(line.X, line.Y + 84, 140, 28);
        if (UiButton.Draw(button, Loc.T("Mở Hộp thư"))) _openMail.Ask(true);
        if (UiButton.Draw(Rect.FromEdges(line.Right - 90, button.Y, line.Right, button.Bottom), Loc.T("Đóng"))) Close();
    }
}
