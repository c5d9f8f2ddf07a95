namespace Zor.Client;

/// <summary>A drop-down of texts that a panel opens for one of its rows and draws itself.</summary>
public sealed class RowMenu
{
    const float Width = 150, Pad = 3;

    static GuiStyle? _rowStyle;

    /// <summary>Windows are magnified on touch screens already.</summary>
    static float RowHeight => TouchInput.Wanted ? 32 : 22;

    /// <summary>The row it is open for; empty while it is closed.</summary>
    public string Target { get; private set; } = "";

    /// <summary>The menu opens at its top left corner.</summary>
    public Rect Area { get; private set; }

    public bool Visible => Target.Length > 0;

    /// <summary>What it covered when it was drawn last.</summary>
    public Rect Box { get; private set; }

    /// <summary>Opens for a target, or closes when it is open for it already.</summary>
    public void Toggle(string? target, Rect area)
    {
        Area = area;
        Target = target == Target ? "" : target ?? "";
    }

    public void Close() => Target = "";

    public static float HeightOf(int items) => items * RowHeight + 2 * Pad;

    /// <returns>The row that was clicked, or −1.</returns>
    public int Draw(IReadOnlyList<string>? items)
    {
        if (items is not { Count: > 0 } || !Visible) return -1;
        var box = Box = new Rect(Area.X, Area.Y, Width, HeightOf(items.Count));
        PanelText.DarkBox(box);
        var clicked = -1;
        for (var i = 0; i < items.Count; i++)
            if (Gui.Button(new Rect(box.X + Pad, box.Y + Pad + RowHeight * i, Width - 2 * Pad, RowHeight), items[i], RowStyle)) clicked = i;
        if (clicked >= 0) Close();
        return clicked;
    }

    static GuiStyle RowStyle => _rowStyle ??= new GuiStyle(Gui.Skin.Button)
    {
        FontSize = 13,
        Alignment = TextAnchor.MiddleLeft,
        Padding = new Border(6, 4, 2, 2),
    };
}
