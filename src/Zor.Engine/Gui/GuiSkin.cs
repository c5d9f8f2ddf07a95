namespace Zor.Engine;

/// <summary>The styles of all immediate-mode controls. The default skin exists before the first pass; others are copies of it.</summary>
public sealed class GuiSkin
{
    public static GuiSkin Default => throw new NotImplementedException();

    public GuiSkin() { }
    /// <summary>A deep copy.</summary>
    public GuiSkin(GuiSkin other) => throw new NotImplementedException();

    public Font? Font;
    public GuiStyle Label = new(), Box = new(), Button = new(), Toggle = new(), Window = new(), TextField = new(), TextArea = new();
    public GuiStyle HorizontalScrollbar = new(), HorizontalScrollbarThumb = new(), HorizontalScrollbarLeft = new(), HorizontalScrollbarRight = new();
    public GuiStyle VerticalScrollbar = new(), VerticalScrollbarThumb = new(), VerticalScrollbarUp = new(), VerticalScrollbarDown = new();
    public GuiStyle ScrollView = new();
}
