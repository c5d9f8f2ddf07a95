/*
 * Asks how many of some goods to use, and draws, checks and answers the question in one pass.
 * OpenUseCount stores slot, goods and title in the character's state; DrawUseCountPrompt then
 * shows the prompt for as long as the slot is not negative. Confirming passes the count to
 * UseSeveral, which sends the packet, and CloseUseCount ends the question by setting the slot to
 * -1.
 */
using System.Globalization;

namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly UseCount UseCount = new();
    }

    /// <summary>The question how many of some goods to use.</summary>
    internal sealed class UseCount
    {
        /// <summary>The bag slot whose goods are to be used, and those goods; -1 while nothing is asked.</summary>
        public int Slot = -1;
        public ushort Goods;
        public string Text = "1";
        public string Title = "";
        public readonly FieldFocus Focus = new(UseCountField) { Selects = true };
    }

    const string UseCountField = "UseCountInput";

    static float UseCountScale => TouchMenu.Wanted ? 1.5f : 1;
    /// <summary>
    /// Width and the two rows grow with the scale, header and padding don't: at 1.5 the prompt is
    /// 540 wide and holds rows of 1.5 times the height.
    /// </summary>
    static Rect UseCountRect => Prompt.Place(360 * UseCountScale, Prompt.Header + 3 * Prompt.Pad + 2 * Prompt.Row * UseCountScale, 0.26f);

    /// <summary>0 when the slot holds something else by now.</summary>
    int UseCountMax => _character.Bag.GoodsAt(_character.UseCount.Slot) is { } item && item.Id == _character.UseCount.Goods
        ? Math.Min(item.Quantity, ItemUseRules.MaxUsesPerIntent)
        : 0;

    void OpenUseCount(int bagSlot, GoodsDefinition goods)
    {
        var useCount = _character.UseCount;
        (useCount.Slot, useCount.Goods, useCount.Text) = (bagSlot, goods.Id, "1");
        useCount.Title = goods.DisplayName + Loc.T(" — dùng bao nhiêu?");
        // A touch screen's keyboard shall not pop up by itself.
        useCount.Focus.Want(TouchMenu.Wanted ? null : UseCountField);
    }

    /// <summary>
    /// The keyboard focus is given up together with the slot, as the field that held it is no
    /// longer drawn.
    /// </summary>
    void CloseUseCount() => (_character.UseCount.Slot, _releaseKeyboardFocus) = (-1, true);

    void DrawUseCountPrompt()
    {
        var useCount = _character.UseCount;
        if (useCount.Slot < 0) return;
        // Worked out anew in each pass, because the stack may shrink or move while the question is
        // open. At 0 nothing is left to use and the prompt closes, so the field below has a range
        // of at least 1 to 1.
        var (most, scale) = (UseCountMax, UseCountScale);
        if (most == 0)
        {
            CloseUseCount();
            return;
        }

        var row = Prompt.Frame(UseCountRect, useCount.Title) with { Height = Prompt.Row * scale };
        // Enter is taken before the field is drawn and joined with the OK button later, so both
        // lead to the same single send.
        var confirmed = UiInput.TakeEnter();
        var count = DrawUseCountField(row, most, scale);
        row.Y = row.Bottom + Prompt.Pad;
        confirmed |= Prompt.Button(row, 0, 3, "OK");
        if (Prompt.Button(row, 1, 3, Loc.T("Tối đa"))) useCount.Text = most.ToString(CultureInfo.InvariantCulture);
        var cancelled = Prompt.Button(row, 2, 3, Loc.T("Huỷ"));
        // Has to come before closing, which overwrites the slot that is sent.
        if (confirmed) UseSeveral(useCount.Slot, useCount.Goods, count);
        if (confirmed || cancelled) CloseUseCount();
    }

    int DrawUseCountField(Rect row, int most, float scale)
    {
        var useCount = _character.UseCount;
        // A row 300 wide gives 90 to the caption and 72 to the maximum; with 8 kept free, 130
        // remain for the field.
        float caption = MathF.Round(0.3f * row.Width), rest = MathF.Round(0.24f * row.Width);
        UiInput.Begin(scale);
        UiInput.Label(row with { Width = caption }, Loc.T("Số lượng"));
        useCount.Focus.Begin();
        Gui.SetNextName(UseCountField);
        useCount.Text = UiInput.Digits(row with { X = row.X + caption, Width = row.Width - caption - rest - 8 }, useCount.Text, 3);
        useCount.Focus.End();
        UiInput.Label(row with { X = row.Right - rest, Width = rest }, "/ " + most);
        UiInput.End();
        return UiInput.ClampNumber(ref useCount.Text, 1, most);
    }

    /// <summary>
    /// Looks the goods up again by id and sends nothing if they have no use. The wait for a pill's
    /// experience starts here, after the answer, so the time spent typing doesn't eat into it.
    /// </summary>
    void UseSeveral(int bagSlot, ushort goodsId, int count)
    {
        if (ItemStatsText.Goods(goodsId)?.Use is not { } use) return;
        if (use.Kind == GoodsUseKind.Exp) _character.Experience.PillUntil = Clock.Now + PillSeconds;
        SendUseItemPacket(bagSlot, goodsId, 0, count);
    }
}
