using System.Numerics;
using Zor.Engine;

namespace Zor.Gallery;

/// <summary>One page of the gallery, in units of a screen 720 high.</summary>
abstract class Page(string name)
{
    static readonly Color PlateColor = new(0.05f, 0.04f, 0.05f, 0.45f);
    static readonly GuiStyle Title = MakeTitle();

    public string Name { get; } = name;

    /// <summary>It needs the edges of the screen, too: the tabs show only while the mouse is up there.</summary>
    public virtual bool FillsScreen => false;

    /// <summary>Builds canvases or a world when the page is first opened.</summary>
    public virtual void Open() { }

    /// <summary>The page is left: its canvases go.</summary>
    public virtual void Close() { }

    public virtual void Tick() { }

    /// <summary>Once an event of the GUI.</summary>
    public virtual void Draw() { }

    /// <summary>A plate with a title, behind a few things that belong together.</summary>
    protected static void Group(Rect place, string title)
    {
        Gui.DrawRounded(place, null, PlateColor, new Vector4(8));
        Gui.Label(new Rect(place.X + 14, place.Y + 6, place.Width - 28, 24), title, Title);
    }

    /// <summary>The same for things on a canvas, which the GUI would cover.</summary>
    protected static void Group(Node canvas, Rect place, string title)
    {
        new ImageNode("Plate", canvas) { Color = PlateColor }.PlaceAt(place);
        new TextNode("Title", canvas) { Text = title, Style = FontStyle.Bold, Color = Title.Normal.Text }.PlaceAt(place.X + 14, place.Y + 9, place.Width - 28, 20);
    }

    static GuiStyle MakeTitle()
    {
        GuiStyle style = new(GuiSkin.Default.Label) { FontSize = 14, FontStyle = FontStyle.Bold };
        style.SetTextColor(new Color(0.98f, 0.82f, 0.45f));
        return style;
    }
}
