using System.Globalization;

namespace Zor.Client;

/// <summary>The question how many of a stack go into the offer.</summary>
public sealed partial class TradePanel
{
    const float AskWidth = 320, AskHeight = 144, AskRow = 40;

    readonly FieldFocus _askFocus = new("TradeCountInput");

    /// <summary>-1 while nothing is asked.</summary>
    int _askSlot = -1, _askMost;

    /// <summary>The stack in question, which may leave its slot meanwhile.</summary>
    SlotView _asked;
    string _askText = "", _askTitle = "";

    static GuiStyle? _askStyle;

    void AskHowMany(byte slot)
    {
        var most = _bag[slot].Quantity;
        (_askSlot, _asked, _askMost) = (slot, _bag[slot], most);
        _askTitle = Loc.T("Đưa bao nhiêu? (có ") + most + ")";
        SetAmount(most);
    }

    void StopAsking() => _askSlot = -1;

    /// <inheritdoc/>
    public bool KeyEscape()
    {
        var open = _askSlot >= 0 || _typesGold;
        StopAsking();
        // Whoever only leaves the field doesn't want to end the trade.
        if (_typesGold) Gui.KeyboardControl = 0;
        return open;
    }

    void SetAmount(int amount) => _askText = Math.Min(amount, _askMost).ToString(CultureInfo.InvariantCulture);

    /// <summary>The digits typed, whatever stands between them.</summary>
    int Amount()
    {
        var amount = 0;
        foreach (var character in _askText)
            if (char.IsAsciiDigit(character)) amount = Math.Min(amount * 10 + (character - '0'), 1_000_000);
        return Math.Clamp(amount, 0, _askMost);
    }

    void DrawQuestion(Rect window)
    {
        // The window beside the box belongs to the question, too: nothing else of it can be used meanwhile.
        Gui.Claim(window);
        var box = new Rect(window.Center.X - AskWidth / 2, window.Center.Y - AskHeight / 2, AskWidth, AskHeight);
        PanelText.QuestionBox(box);
        var row = new Rect(box.X + Pad, box.Y + Pad, box.Width - 2 * Pad, 24);
        Gui.Label(row, _askTitle, _askStyle ??= PanelText.Make(15, PanelText.OnDark, TextAnchor.MiddleCenter));

        row = row with { Y = box.Y + 42, Height = AskRow };
        if (UiButton.Step(row with { Width = AskRow }, "−")) SetAmount(Math.Max(Amount() - 1, 1));
        _askText = UiInput.Digits(row with { X = row.X + 46, Width = 204 }, _askText, 5, _askFocus);
        if (UiButton.Step(row with { X = row.Right - AskRow, Width = AskRow }, "+")) SetAmount(Amount() + 1);

        var button = row with { Y = box.Y + 92, Width = (row.Width - 12) / 3 };
        if (UiButton.Draw(button, Loc.T("Tất cả"))) SetAmount(_askMost);
        if (UiButton.Submit(button.Moved(button.Width + 6, 0), Loc.T("Đưa"), Amount() > 0)) OfferStack((byte)_askSlot, Amount());
        if (UiButton.Draw(button.Moved(2 * (button.Width + 6), 0), Loc.T("Huỷ"))) StopAsking();
    }

    void OfferStack(byte slot, int amount)
    {
        var offer = Current;
        if (!offer.Slots.Contains(slot) && offer.Slots.Length < TradeRules.MaxItems)
            Change(offer, [.. offer.Slots, slot], slot, (ushort)(amount < _askMost ? amount : 0));
        StopAsking();
    }
}
