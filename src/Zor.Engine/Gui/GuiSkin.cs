namespace Zor.Engine;

/// <summary>The styles of all immediate-mode controls. The default skin exists before the first pass; others are copies of it.</summary>
public sealed class GuiSkin
{
    static GuiSkin? _default;

    public static GuiSkin Default => _default ??= DefaultLook.Make();

    /// <summary>The box of a toggle that is off, for light grounds, where the usual dark one would seem ticked.</summary>
    public static Texture EmptyCheckBox(Color fill) => DefaultLook.EmptyCheckBox(fill);

    public GuiSkin() { }

    /// <summary>A deep copy.</summary>
    public GuiSkin(GuiSkin other)
    {
        Font = other.Font;
        (Label, Box, Button, Toggle) = (new(other.Label), new(other.Box), new(other.Button), new(other.Toggle));
        (Window, TextField, TextArea, ScrollView) = (new(other.Window), new(other.TextField), new(other.TextArea), new(other.ScrollView));
        (HorizontalScrollbar, HorizontalScrollbarThumb) = (new(other.HorizontalScrollbar), new(other.HorizontalScrollbarThumb));
        (HorizontalScrollbarLeft, HorizontalScrollbarRight) = (new(other.HorizontalScrollbarLeft), new(other.HorizontalScrollbarRight));
        (VerticalScrollbar, VerticalScrollbarThumb) = (new(other.VerticalScrollbar), new(other.VerticalScrollbarThumb));
        (VerticalScrollbarUp, VerticalScrollbarDown) = (new(other.VerticalScrollbarUp), new(other.VerticalScrollbarDown));
    }

    public string Name = "";
    /// <summary>Null = the engine's default font.</summary>
    public Font? Font;
    public GuiStyle Label = new(), Box = new(), Button = new(), Toggle = new(), Window = new(), TextField = new(), TextArea = new();
    public GuiStyle HorizontalScrollbar = new(), HorizontalScrollbarThumb = new(), HorizontalScrollbarLeft = new(), HorizontalScrollbarRight = new();
    public GuiStyle VerticalScrollbar = new(), VerticalScrollbarThumb = new(), VerticalScrollbarUp = new(), VerticalScrollbarDown = new();
    public GuiStyle ScrollView = new();
}
