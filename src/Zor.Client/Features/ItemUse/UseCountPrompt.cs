/*
 * Keeps one pending question: a bag slot, the goods in it and the count typed so far. Open fills
 * these in, Draw edits the text and hands the clamped count to a request when confirmed, and
 * TakeCount lets the client's tick fetch the answer outside of drawing. Most has to be set before
 * each Draw, since it is both the upper bound and the number shown behind the field.
 */
using System.Globalization;

namespace Zor.Client;

/// <summary>Asks how many of some goods to use.</summary>
public sealed class UseCountPrompt : IPrompt
{
    readonly FieldFocus _focus = new("UseCountInput");
    string _text = "1", _title = "";
    Request<int> _count;

    /// <summary>The bag slot whose goods are to be used, and those goods; -1 while nothing is asked.</summary>
    public int Slot { get; private set; } = -1;
    public ushort Goods { get; private set; }
    public bool Visible => Slot >= 0;

    /// <summary>How many there are to use.</summary>
    public int Most { get; set; }

    public void Open(int bagSlot, GoodsDefinition goods)
    {
        (Slot, Goods, _text) = (bagSlot, goods.Id, "1");
        _title = goods.DisplayName + Loc.T(" — dùng bao nhiêu?");
        Gui.AskAnew(this);
    }

    /// <summary>
    /// Resetting the slot is enough to hide the prompt; goods, text and title stay until the next
    /// Open overwrites them.
    /// </summary>
    public void Close() => Slot = -1;

    /// <summary>The question is answered, and closes.</summary>
    public bool TakeCount(out int bagSlot, out ushort goods, out int count)
    {
        (bagSlot, goods) = (Slot, Goods);
        // Slot and goods are copied out first because Close sets the slot to -1; they count only
        // when this returns true.
        if (!_count.Take(out count)) return false;
        Close();
        return true;
    }

    public void Draw()
    {
        var place = Prompt.Place(360, Prompt.Header + 3 * Prompt.Pad + 2 * Prompt.Row, 0.26f);
        var row = Prompt.Frame(place, _title);
        // Drawn before the buttons, so that OK asks with the count just typed.
        var count = DrawField(row);
        row.Y = row.Bottom + Prompt.Pad;
        if (Prompt.Confirm(row, 3, "OK")) _count.Ask(count);
        if (Prompt.Button(row, 1, 3, Loc.T("Tối đa"))) _text = Most.ToString(CultureInfo.InvariantCulture);
        if (Prompt.Button(row, 2, 3, Loc.T("Huỷ"))) Close();
    }

    int DrawField(Rect row)
    {
        float caption = MathF.Round(0.3f * row.Width), rest = MathF.Round(0.24f * row.Width);
        UiInput.Label(row with { Width = caption }, Loc.T("Số lượng"));
        _text = UiInput.Digits(row with { X = row.X + caption, Width = row.Width - caption - rest - 8 }, _text, 3, _focus);
        UiInput.Label(row with { X = row.Right - rest, Width = rest }, "/ " + Most);
        return UiInput.ClampNumber(ref _text, 1, Most);
    }
}
