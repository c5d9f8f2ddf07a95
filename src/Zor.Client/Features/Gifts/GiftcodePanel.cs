/*
 * Takes a gift code through three steps: Enter, Preview and Done. A press files a code in _send,
 * which the owner collects with TakeSend, and the server's answer comes back through Apply, which
 * picks the next step. The same code is sent twice: unconfirmed to see the rewards, then confirmed
 * to take them. _answer blocks further sending while a reply is due.
 */
namespace Zor.Client;

/// <summary>The window in which gift codes are redeemed: first their rewards are shown, then they are taken.</summary>
public sealed class GiftcodePanel : IFramedPanel
{
    enum Step { Enter, Preview, Done }

    const float Width = 400, Pad = 14, Line = 30, IconSize = 26;

    /// <summary>The next code takes the place of a wrong one.</summary>
    readonly FieldFocus _focus = new("GiftcodeInput") { Selects = true };

    Request<(string Code, bool Confirm)> _send;
    Step _step;
    /// <summary>
    /// _code is what stands in the field; _previewCode is the normalized code last checked, and the
    /// one that gets confirmed.
    /// </summary>
    string _code = "", _previewCode = "", _message = "";
    bool _messageGood;
    Awaited _answer;
    GiftcodeResultPacket _preview;
    readonly Wording<long> _gold = new(Money.Format), _gems = new(Money.Format);

    /// <summary>The names of the items in the preview.</summary>
    string[] _items = [];

    readonly Wording<string> _title = new(code => Loc.T("Phần thưởng của mã ") + code);

    public string Name => "giftcode";
    public bool Visible { get; private set; }
    public Rect Bounds => UiFrame.Place(Width, Height, 0.35f);

    bool BagFull => _preview.Result == GiftcodeResult.BagFull;
    /// <summary>
    /// Gold and gems take one row each when there are any, and each item takes one. Height and
    /// DrawPreview both rely on this count.
    /// </summary>
    int RewardCount => (_preview.Gold > 0 ? 1 : 0) + (_preview.Gems > 0 ? 1 : 0) + _items.Length;
    /// <summary>
    /// Gold and two items need 3 rows: 90 + 150 = 240, or 280 with the note about a full bag. An
    /// empty reward still takes one row for its sentence.
    /// </summary>
    float Height => _step == Step.Preview ? Line * Math.Max(1, RewardCount) + 150 + (BagFull ? 40 : 0) : 190;

    /// <summary>Return was pressed, and this window lies on top.</summary>
    static bool Entered => PanelStack.DrawsTop && UiInput.TakeEnter();

    /// <summary>
    /// Clears what an earlier visit left: a reply still awaited would keep the button disabled, and
    /// a request not yet collected would still be sent.
    /// </summary>
    public void Open()
    {
        (Visible, _code) = (true, "");
        _answer.Answered();
        _send.Drop();
        AskForCode();
    }

    void AskForCode()
    {
        (_step, _message) = (Step.Enter, "");
        _focus.WantAtKeyboard();
    }

    public void Close() => (_code, Visible) = ("", false);

    void Send(string code, bool confirm)
    {
        _send.Ask((code, confirm));
        _answer.Ask();
    }

    public bool TakeSend(out string code, out bool confirm)
    {
        var taken = _send.Take(out var asked);
        (code, confirm) = (asked.Code ?? "", asked.Confirm);
        return taken;
    }

    public void Apply(GiftcodeResultPacket result)
    {
        _answer.Answered();
        // A full bag still leads to the preview, so the rewards can be seen, though not taken.
        // Every other refusal, and every answer to a confirmed code, goes to Done.
        if (result is { Preview: true, Result: GiftcodeResult.Ok or GiftcodeResult.BagFull })
        {
            (_preview, _step) = (result, Step.Preview);
            // Stands in the same order as _preview.Items; DrawPreview reads both with one index,
            // so they must be set together.
            _items = [.. result.Items.Select(item => (ItemStatsText.Goods(item.GoodsId)?.DisplayName ?? Loc.T("Vật phẩm")) + " ×" + item.Quantity)];
            return;
        }

        (_messageGood, _message, _step) = (result.Result == GiftcodeResult.Ok, Describe(result), Step.Done);
        // A used code is cleared, while a refused one stays in the field. Focus is only asked for
        // when no control has the keyboard, so typing elsewhere is not interrupted.
        if (_messageGood) _code = "";
        else if (Gui.KeyboardControl == 0) _focus.WantAtKeyboard();
    }

    public static string Describe(GiftcodeResultPacket result) => result.Result switch
    {
        GiftcodeResult.Ok => Loc.T(result.Preview ? "Mã hợp lệ." : "Quà đã gửi vào Thư — mở Thư để nhận."),
        GiftcodeResult.NotFound => Loc.T("Mã không đúng."),
        GiftcodeResult.Expired => Loc.T("Mã đã hết hạn."),
        GiftcodeResult.UsedUp => Loc.T("Mã đã hết lượt dùng."),
        GiftcodeResult.AlreadyRedeemed => Loc.T("Nhân vật này đã dùng mã này rồi."),
        GiftcodeResult.BagFull => Loc.T("Túi không đủ chỗ — dọn túi rồi nhập lại (mã chưa bị dùng)."),
        GiftcodeResult.TooFast => Loc.T("Nhập chậm lại một chút rồi thử lại."),
        GiftcodeResult.Disabled => Loc.T("Mã đang tạm khoá."),
        GiftcodeResult.LevelTooLow => Loc.T("Cần đạt cấp ") + GiftcodeRules.MinLevel + Loc.T(" mới nhập được mã."),
        _ => Loc.T("Không dùng được mã."),
    };

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    public void Draw()
    {
        if (!Visible) return;
        var box = Bounds;
        UiFrame.Paint(box, _step == Step.Preview ? _title.For(_previewCode) : Loc.T("Nhập giftcode"), 18);
        if (UiFrame.Close(box)) Close();
        var content = Rect.FromEdges(box.X + Pad, box.Y + 48, box.Right - Pad, box.Bottom);
        switch (_step)
        {
            case Step.Enter: DrawEntry(content); break;
            case Step.Preview: DrawPreview(content); break;
            case Step.Done: DrawOutcome(content); break;
        }
    }

    void DrawField(Rect area) =>
        _code = UiInput.Code(new Rect(area.X, area.Y, area.Width - 110, 28), _code, GiftcodeRules.MaxCodeLength, _focus);

    void DrawEntry(Rect area)
    {
        DrawField(area);
        var ready = !_answer.Waiting && !string.IsNullOrWhiteSpace(_code);
        if (UiButton.Field(new Rect(area.Right - 100, area.Y, 100, 28), _answer.Waiting ? "..." : Loc.T("Kiểm tra"), ready))
        {
            _previewCode = GiftcodeRules.Normalize(_code);
            Send(_previewCode, false);
        }

        PanelText.Paragraph(
            area with { Y = area.Y + 40, Height = 44 }, Loc.T("Nhập mã rồi bấm Kiểm tra để xem phần thưởng. Mỗi mã dùng một lần cho mỗi nhân vật."), UiInk.Text);
    }

    /// <summary>
    /// row moves down by Line with each reward, so the notes that follow land beneath the last one.
    /// The buttons are measured from the foot of the area instead.
    /// </summary>
    void DrawPreview(Rect area)
    {
        var row = area with { Height = Line };
        if (_preview.Gold > 0) DrawMoney(ref row, true, _gold.For(_preview.Gold));
        if (_preview.Gems > 0) DrawMoney(ref row, false, _gems.For(_preview.Gems));
        for (var i = 0; i < _items.Length; i++, row.Y += Line)
        {
            ItemView.DrawIcon(new Rect(row.X + 8, row.Y + 2, IconSize, IconSize), ItemView.Icon(new SlotView(ItemKind.Goods, _preview.Items[i].GoodsId, 1, 0, 0)), 0);
            PanelText.Line(Rect.FromEdges(row.X + 40, row.Y, row.Right, row.Bottom), _items[i], UiInk.Gold);
        }

        if (RewardCount == 0)
        {
            PanelText.Line(row, Loc.T("Mã này không có phần thưởng."), UiInk.Text);
            row.Y += Line;
        }

        if (BagFull)
            PanelText.Paragraph(row with { Y = row.Y + 4, Height = 36 }, Loc.T("Túi không đủ chỗ — dọn túi rồi kiểm tra lại. Mã chưa bị dùng."), UiInk.Bad);
        var button = new Rect(area.X, area.Bottom - 44, 140, 30);
        var ready = !BagFull && !_answer.Waiting;
        // Entered is asked last, so Return is not taken while the button is disabled. What is sent
        // is the code whose rewards are on show.
        if (UiButton.Draw(button, _answer.Waiting ? "..." : Loc.T("Nhận"), ready) || (ready && Entered)) Send(_previewCode, true);
        // Disabled while a reply is due, so this button cannot lead away from a confirmation under
        // way.
        if (UiButton.Draw(button with { X = area.Right - 140 }, Loc.T("Huỷ"), !_answer.Waiting)) AskForCode();
    }

    static void DrawMoney(ref Rect row, bool gold, string amount)
    {
        UiMoney.Left(Rect.FromEdges(row.X + 8, row.Y, row.Right, row.Bottom), gold, amount, IconSize);
        row.Y += Line;
    }

    void DrawOutcome(Rect area)
    {
        PanelText.Paragraph(area with { Height = 60 }, _message, _messageGood ? UiInk.Good : UiInk.Bad);
        if (UiButton.Draw(new Rect(area.X, area.Y + 70, 160, 30), Loc.T("Nhập mã khác")) || Entered) AskForCode();
        if (UiButton.Draw(new Rect(area.Right - 100, area.Y + 70, 100, 30), Loc.T("Đóng"))) Close();
        // After a success there is no refused code to replace, so the hidden field is left out.
        if (_messageGood) return;

        // The field keeps the keyboard, and shows with the first letter of another code.
        var refused = _code;
        // An empty group clips the field away, yet it still runs and takes keys. Any change to the
        // text leads back to the entry step. refused is read after Close, which empties _code, so
        // closing does not count as typing.
        Gui.BeginGroup(default);
        DrawField(area);
        Gui.EndGroup();
        if (_code != refused) _step = Step.Enter;
    }
}
