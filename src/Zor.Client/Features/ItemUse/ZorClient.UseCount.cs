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
        public readonly FieldFocus Focus = new(UseCountField);
    }

    const string UseCountField = "UseCountInput";

    static float UseCountScale => TouchMenu.Wanted ? 1.5f : 1;
    static Rect UseCountRect => PromptRect(360 * UseCountScale, PromptHeader + 3 * PromptPad + 2 * PromptRow * UseCountScale, 0.26f);

    /// <summary>0 when the slot holds something else by now.</summary>
    int UseCountMax => (uint)_character.UseCount.Slot < (uint)_character.Bag.Slots.Length && _character.Bag.Slots[_character.UseCount.Slot] is { Kind: ItemKind.Goods } item && item.Id == _character.UseCount.Goods
        ? Math.Min(item.Quantity, ItemUseRules.MaxUsesPerIntent)
        : 0;

    void OpenUseCount(int bagSlot, GoodsDefinition goods)
    {
        (_character.UseCount.Slot, _character.UseCount.Goods, _character.UseCount.Text) = (bagSlot, goods.Id, "1");
        _character.UseCount.Title = goods.DisplayName + Loc.T(" — dùng bao nhiêu?");
        // A touch screen's keyboard shall not pop up by itself.
        _character.UseCount.Focus.Want(TouchMenu.Wanted ? null : UseCountField);
    }

    void CloseUseCount() => (_character.UseCount.Slot, _releaseKeyboardFocus) = (-1, true);

    void DrawUseCountPrompt()
    {
        if (_character.UseCount.Slot < 0) return;
        var (most, scale) = (UseCountMax, UseCountScale);
        if (most == 0)
        {
            CloseUseCount();
            return;
        }

        var row = DrawPromptFrame(UseCountRect, _character.UseCount.Title) with { Height = PromptRow * scale };
        var confirmed = TakeEnter();
        var count = DrawUseCountField(row, most, scale);
        row.Y = row.Bottom + PromptPad;
        confirmed |= PromptButton(row, 0, 3, "OK");
        if (PromptButton(row, 1, 3, Loc.T("Tối đa"))) _character.UseCount.Text = most.ToString(CultureInfo.InvariantCulture);
        var cancelled = PromptButton(row, 2, 3, Loc.T("Huỷ"));
        if (confirmed) UseSeveral(_character.UseCount.Slot, _character.UseCount.Goods, count);
        if (confirmed || cancelled) CloseUseCount();
    }

    int DrawUseCountField(Rect row, int most, float scale)
    {
        float caption = MathF.Round(0.3f * row.Width), rest = MathF.Round(0.24f * row.Width);
        UiInput.Begin(scale);
        UiInput.Label(row with { Width = caption }, Loc.T("Số lượng"));
        _character.UseCount.Focus.Begin();
        Gui.SetNextName(UseCountField);
        _character.UseCount.Text = UiInput.Digits(row with { X = row.X + caption, Width = row.Width - caption - rest - 8 }, _character.UseCount.Text, 3);
        _character.UseCount.Focus.End();
        UiInput.Label(row with { X = row.Right - rest, Width = rest }, "/ " + most);
        UiInput.End();
        return UiInput.ClampNumber(ref _character.UseCount.Text, 1, most);
    }

    void UseSeveral(int bagSlot, ushort goodsId, int count)
    {
        if (ItemStatsText.Goods(goodsId)?.Use is not { } use) return;
        if (use.Kind == GoodsUseKind.Exp) _character.Experience.PillUntil = Clock.Now + PillSeconds;
        SendUseItemPacket(bagSlot, goodsId, 0, count);
    }
}
