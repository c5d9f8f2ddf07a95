namespace Zor.Client;

/// <summary>An item that an account's gift brings, as its window lists it.</summary>
/// <param name="View">Empty when no catalog knows the item, which then goes by its key.</param>
readonly record struct GiftItem(string Key, string Text, SlotView View)
{
    public const float RowHeight = 44, IconSize = 40, TextLeft = 48;

    public static GiftItem Of(string key, long count) => new(key, ChoiceChestText.NameOf(key) + " ×" + count, ChoiceChestText.TryView(key, out var view) ? view : default);

    public void Draw(Rect row, float inset, GuiStyle style)
    {
        var icon = new Rect(row.X, row.Y + 2, IconSize, IconSize);
        UiSkin.DrawSlot(icon);
        ItemView.DrawIcon(icon, ItemView.Icon(View), inset);
        PanelText.Label(new Rect(row.X + TextLeft, row.Y, row.Width - TextLeft, RowHeight), Text, style, UiInk.Text);
    }
}
