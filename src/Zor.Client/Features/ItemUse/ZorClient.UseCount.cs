using System.Globalization;

namespace Zor.Client;

public sealed partial class ZorClient
{
    const string UseCountField = "UseCountInput";

    /// <summary>The bag slot whose goods are to be used, and those goods; -1 while nothing is asked.</summary>
    int _useCountSlot = -1;
    ushort _useCountGoods;
    string _useCountText = "1", _useCountTitle = "";
    readonly FieldFocus _useCountFocus = new(UseCountField);

    static float UseCountScale => TouchMenu.Wanted ? 1.5f : 1;
    static Rect UseCountRect => PromptRect(360 * UseCountScale, PromptHeader + 3 * PromptPad + 2 * PromptRow * UseCountScale, 0.26f);

    /// <summary>0 when the slot holds something else by now.</summary>
    int UseCountMax => (uint)_useCountSlot < (uint)_bag.Length && _bag[_useCountSlot] is { Kind: ItemKind.Goods } item && item.Id == _useCountGoods
        ? Math.Min(item.Quantity, ItemUseRules.MaxUsesPerIntent)
        : 0;

    void OpenUseCount(int bagSlot, GoodsDefinition goods)
    {
        (_useCountSlot, _useCountGoods, _useCountText) = (bagSlot, goods.Id, "1");
        _useCountTitle = goods.DisplayName + Loc.T(" — dùng bao nhiêu?");
        // A touch screen's keyboard shall not pop up by itself.
        _useCountFocus.Want(TouchMenu.Wanted ? null : UseCountField);
    }

    void CloseUseCount() => (_useCountSlot, _releaseKeyboardFocus) = (-1, true);

    void DrawUseCountPrompt()
    {
        if (_useCountSlot < 0) return;
        var (most, scale) = (UseCountMax, UseCountScale);
        if (most == 0)
        {
            CloseUseCount();
            return;
        }

        var row = DrawPromptFrame(UseCountRect, _useCountTitle) with { Height = PromptRow * scale };
        var confirmed = TakeEnter();
        var count = DrawUseCountField(row, most, scale);
        row.Y = row.Bottom + PromptPad;
        confirmed |= PromptButton(row, 0, 3, "OK");
        if (PromptButton(row, 1, 3, Loc.T("Tối đa"))) _useCountText = most.ToString(CultureInfo.InvariantCulture);
        var cancelled = PromptButton(row, 2, 3, Loc.T("Huỷ"));
        if (confirmed) UseSeveral(_useCountSlot, _useCountGoods, count);
        if (confirmed || cancelled) CloseUseCount();
    }

    int DrawUseCountField(Rect row, int most, float scale)
    {
        float caption = MathF.Round(0.3f * row.Width), rest = MathF.Round(0.24f * row.Width);
        UiInput.Begin(scale);
        UiInput.Label(row with { Width = caption }, Loc.T("Số lượng"));
        _useCountFocus.Begin();
        Gui.SetNextName(UseCountField);
        _useCountText = UiInput.Digits(row with { X = row.X + caption, Width = row.Width - caption - rest - 8 }, _useCountText, 3);
        _useCountFocus.End();
        UiInput.Label(row with { X = row.Right - rest, Width = rest }, "/ " + most);
        UiInput.End();
        return UiInput.ClampNumber(ref _useCountText, 1, most);
    }

    void UseSeveral(int bagSlot, ushort goodsId, int count)
    {
        if (ItemStatsText.Goods(goodsId)?.Use is not { } use) return;
        if (use.Kind == GoodsUseKind.Exp) _pillExpExpectedUntil = Clock.Now + PillSeconds;
        SendUseItemPacket(bagSlot, goodsId, 0, count);
    }
}
