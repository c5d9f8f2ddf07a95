namespace Zor.Client;

/// <summary>Item cells in rows, as the windows of services show bags and goods; its coordinates are those inside a scroll view.</summary>
readonly struct ItemGrid(float width, float rowPitch = ItemGrid.PlainRow)
{
    /// <summary>A row's height with and without a line of text under its cells.</summary>
    public const float PlainRow = 45.6f, LabelledRow = 61.6f;
    public const float CellHeight = 41.6f;

    const float LeastCell = 52, Gap = 4, BarRoom = 12;

    public int Columns { get; } = Math.Max(1, (int)((width - BarRoom + Gap) / (LeastCell + Gap)));
    public float Width => width - BarRoom;
    public float Pitch => (Width + Gap) / Columns;

    public Rect Cell(int index) => Cell(index % Columns, rowPitch * (index / Columns));

    public Rect Cell(int column, float y) => new(Pitch * column, y, Pitch - Gap, CellHeight);

    public Rect Content(int count) => new(0, 0, Width, (count + Columns - 1) / Columns * rowPitch);

    /// <summary>A place in the scroll view as its panel sees it.</summary>
    public static Rect Outside(Rect place, Rect view, Vector2 scroll) => place.Moved(view.X - scroll.X, view.Y - scroll.Y);

    /// <summary>A whole bag or storage.</summary>
    /// <param name="tooltips">Describes the item under the pointer.</param>
    /// <param name="details">None for items that the server tells no details of.</param>
    /// <returns>The slot clicked, or -1.</returns>
    public static int DrawSlots(Rect area, SlotView[] slots, ref Vector2 scroll, int selected = -1, bool tooltips = false, ItemDetailLookup? details = null)
    {
        var (grid, clicked) = (new ItemGrid(area.Width), -1);
        scroll = TouchScroll.Begin(area, scroll, grid.Content(slots.Length));
        for (var i = 0; i < slots.Length; i++)
        {
            var (cell, slot) = (grid.Cell(i), slots[i]);
            if (slot.IsEmpty)
            {
                ItemView.DrawEmpty(cell);
                continue;
            }

            if (ItemView.DrawCell(cell, slot, selected: i == selected)) clicked = i;
            if (!tooltips || !ItemInfoPopup.HoverOpens || !ItemInfoPopup.Hovering(cell)) continue;
            ItemInfoPopup.Show(cell, slot, details != null && details(i, false, out var detail) ? detail : ItemInfoPopup.Seen(slot));
        }

        TouchScroll.End(true);
        return clicked;
    }
}
