/*
 * Lets the player enter an amount of gems, shows the gold it would bring and asks for the
 * exchange. The owner passes the current gems to Bind and polls TakeSend and TakeTopUp, whose
 * requests are set by the buttons in Draw. The exchange button is off while _answer waits; both
 * Apply and Open end that wait.
 */
using System.Globalization;

namespace Zor.Client;

/// <summary>The window that turns gems into gold.</summary>
public sealed class ExchangePanel : IFramedPanel
{
    const float Width = 380, Height = 250, Pad = 16, Line = 24, Gap = 4;

    static readonly int[] Quick = [10, 100, 1000];
    static readonly string[] QuickLabels = [.. Quick.Select(amount => Money.Format(amount))];

    readonly Wording<long> _rate = new(gems =>
        Loc.T("1 ngọc = ") + Money.Format(ExchangeRules.GoldPerGem) + Loc.T(" vàng  ·  đang có ") + Money.Format(gems) + Loc.T(" ngọc"));
    /// <summary>
    /// Widened to long before multiplying: 300000 gems at a rate of 10000 would be 3 billion, more
    /// than an int holds.
    /// </summary>
    readonly Wording<int> _yield = new(gems => Loc.T("Nhận: ") + Money.Format((long)gems * ExchangeRules.GoldPerGem) + Loc.T(" vàng"));

    Request<int> _send;
    Request _topUp;
    string _amount = "10", _message = "";
    long _gems;
    bool _messageGood;
    Awaited _answer;

    public string Name => "exchange";
    public bool Visible { get; private set; }
    public Rect Bounds => UiFrame.Place(Width, Height, 0.35f);

    /// <summary>The number typed, 0 for none.</summary>
    int Amount => int.TryParse(_amount, NumberStyles.None, CultureInfo.InvariantCulture, out var amount) ? amount : 0;

    public void Open()
    {
        (_message, Visible) = ("", true);
        // A window closed while waiting would otherwise come back with its button still off. The
        // typed amount is kept.
        _answer.Answered();
    }

    public void Toggle()
    {
        if (Visible) Close();
        else Open();
    }

    public void Close() => Visible = false;

    public void Bind(long gems) => _gems = gems;

    public void Apply(ExchangeResultPacket result)
    {
        _answer.Answered();
        (_messageGood, _message) = (result.Result == ExchangeResult.Ok, Describe(result));
    }

    /// <summary>
    /// Static and public because the same words also serve as a notice when the window is closed.
    /// </summary>
    public static string Describe(ExchangeResultPacket result) => result.Result switch
    {
        ExchangeResult.Ok =>
            Loc.T("Đã đổi ") + Money.Format(result.Gems) + Loc.T(" ngọc lấy ") + Money.Format(result.Gold) + Loc.T(" vàng."),
        ExchangeResult.NotEnoughGems => Loc.T("Không đủ ngọc."),
        ExchangeResult.BadAmount => Loc.T("Mỗi lần đổi từ 1 tới ") + Money.Format(ExchangeRules.MaxGemsPerExchange) + Loc.T(" ngọc."),
        ExchangeResult.Dead => Loc.T("Không đổi được lúc đang gục."),
        _ => Loc.T("Không đổi được."),
    };

    public bool TakeSend(out int gems) => _send.Take(out gems);
    public bool TakeTopUp() => _topUp.Take();

    public bool ContainsMouse(Vector2 mouse) => Visible && Bounds.Contains(mouse);

    public void Draw()
    {
        if (!Visible) return;
        var box = Bounds;
        UiFrame.Paint(box, Loc.T("Đổi ngọc lấy vàng"), 18);
        if (UiFrame.Close(box)) Close();
        var line = new Rect(box.X + Pad, box.Y + 48, box.Width - 2 * Pad, Line);
        PanelText.Line(line, _rate.For(_gems), UiInk.Text);
        DrawAmount(line with { Y = box.Y + 78, Height = 28 });

        // Read after DrawAmount, so a quick amount clicked in this frame already counts for the
        // yield and the button below.
        var gems = Amount;
        PanelText.Line(line with { Y = box.Y + 114 }, _yield.For(gems), UiInk.Gold);
        PanelText.Line(line with { Y = box.Y + 142 }, _message, _messageGood ? UiInk.Good : UiInk.Bad);
        var button = new Rect(line.X, box.Bottom - 46, 140, 30);
        // An empty field gives 0 and turns the button off, as does an amount above the gems held:
        // with 50 gems, 100 can't be sent.
        if (UiButton.Submit(button, _answer.Waiting ? "..." : Loc.T("Đổi"), !_answer.Waiting && gems is >= 1 and <= ExchangeRules.MaxGemsPerExchange && gems <= _gems))
        {
            _send.Ask(gems);
            _answer.Ask();
            _message = "";
        }

        if (UiButton.Draw(button with { X = line.Right - 140 }, Loc.T("Nạp ngọc"))) _topUp.Ask();
    }

    void DrawAmount(Rect row)
    {
        var field = row with { Width = 0.45f * row.Width };
        _amount = UiInput.Digits(field, _amount, 6);
        // Shares what the field leaves among the buttons, with one gap fewer than buttons. In a
        // box 380 wide the row is 348 and the field 156.6, so each of three buttons gets (191.4 -
        // 8 - 8) / 3, about 58.5.
        var width = (row.Right - field.Right - 8 - Gap * (Quick.Length - 1)) / Quick.Length;
        for (var i = 0; i < Quick.Length; i++)
            if (UiButton.Exact(UiInput.Fit(new Rect(field.Right + 8 + (width + Gap) * i, row.Y, width, row.Height)), QuickLabels[i]))
                _amount = Quick[i].ToString(CultureInfo.InvariantCulture);
    }
}
