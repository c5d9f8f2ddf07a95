using System.Numerics;

namespace Zor.Engine;

public enum TextAnchor { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

[Flags]
public enum FontStyle { Normal = 0, Bold = 1, Italic = 2 }

/// <summary>How a control looks in one of its states.</summary>
public record struct GuiLook(Texture? Background, Color Text);

/// <summary>Backgrounds, colours and text layout of one kind of control. One border texel is one GUI unit.</summary>
public sealed class GuiStyle
{
    public static readonly Color DefaultText = new(0.9f, 0.9f, 0.9f);

    public GuiStyle() { }
    /// <summary>A copy that can be changed freely.</summary>
    public GuiStyle(GuiStyle other)
    {
        Name = other.Name;
        (Normal, Hover, Active, Focused) = (other.Normal, other.Hover, other.Active, other.Focused);
        (OnNormal, OnHover, OnActive, OnFocused) = (other.OnNormal, other.OnHover, other.OnActive, other.OnFocused);
        (Border, Padding, Margin, Overflow) = (other.Border, other.Padding, other.Margin, other.Overflow);
        (Font, FontSize, FontStyle, Alignment, WordWrap, Clip) = (other.Font, other.FontSize, other.FontStyle, other.Alignment, other.WordWrap, other.Clip);
        (FixedWidth, FixedHeight, StretchWidth, StretchHeight) = (other.FixedWidth, other.FixedHeight, other.StretchWidth, other.StretchHeight);
    }

    public string Name { get; set; } = "";
    public GuiLook Normal = new(null, DefaultText), Hover = new(null, DefaultText), Active = new(null, DefaultText), Focused = new(null, DefaultText);
    public GuiLook OnNormal = new(null, DefaultText), OnHover = new(null, DefaultText), OnActive = new(null, DefaultText), OnFocused = new(null, DefaultText);
    public Border Border, Padding, Margin, Overflow;
    /// <summary>Null = the skin's font.</summary>
    public Font? Font;
    /// <summary>0 = the font's default.</summary>
    public int FontSize;
    public FontStyle FontStyle;
    public TextAnchor Alignment;
    public bool WordWrap;
    /// <summary>Cuts the text at the rectangle instead of letting it run over.</summary>
    public bool Clip;
    public float FixedWidth, FixedHeight;
    public bool StretchWidth = true, StretchHeight;

    /// <summary>Every state gets this text colour.</summary>
    public void SetTextColor(Color color)
    {
        Normal.Text = Hover.Text = Active.Text = Focused.Text = color;
        OnNormal.Text = OnHover.Text = OnActive.Text = OnFocused.Text = color;
    }

    /// <summary>Paints background and text in the state of control <paramref name="id"/>; only in a repaint.</summary>
    public void Draw(Rect rect, string text, int id = 0, bool on = false)
    {
        if (Gui.Current is not { Type: EventType.Repaint }) return;
        var look = DrawBackground(rect, id, on);
        if (text.Length == 0) return;
        var quads = Gui.ClippedQuads;
        if (Clip) quads.Clip = quads.Clip.Intersect(Gui.ToScreen(TextWindow(rect)));
        var inner = Inner(rect);
        Layout(text, inner.Width).Draw(quads, Gui.LocalMatrix, inner, Alignment, TextColor(look));
    }

    /// <summary>Natural size with padding; lines break at line feeds only.</summary>
    public Vector2 Size(string text)
    {
        var size = Layout(text, float.PositiveInfinity).Size + new Vector2(Padding.Horizontal, Padding.Vertical);
        return new Vector2(FixedWidth > 0 ? FixedWidth : size.X, FixedHeight > 0 ? FixedHeight : size.Y);
    }

    /// <summary>Height with padding after wrapping at <paramref name="width"/>, if the style wraps.</summary>
    public float Height(string text, float width) => FixedHeight > 0 ? FixedHeight : Layout(text, width - Padding.Horizontal).Size.Y + Padding.Vertical;

    internal Rect Inner(Rect rect) => Rect.FromEdges(rect.X + Padding.Left, rect.Y + Padding.Top, rect.Right - Padding.Right, rect.Bottom - Padding.Bottom);

    /// <summary>Where clipped text shows: accents may reach into the padding above and below.</summary>
    internal Rect TextWindow(Rect rect) => Rect.FromEdges(rect.X + Padding.Left - 1, rect.Y, rect.Right - Padding.Right + 1, rect.Bottom);

    internal TextLayout Layout(string text, float width)
        => TextLayout.Get(text, Font ?? Gui.Skin.Font, FontStyle, FontSize, WordWrap ? width : float.PositiveInfinity);

    internal GuiLook DrawBackground(Rect rect, int id, bool on)
    {
        var look = Look(rect, id, on);
        var picture = look.Background ?? (on ? OnNormal.Background : null) ?? Normal.Background;
        if (picture == null) return look;
        var area = Rect.FromEdges(rect.X - Overflow.Left, rect.Y - Overflow.Top, rect.Right + Overflow.Right, rect.Bottom + Overflow.Bottom);
        Gui.ClippedQuads.AddSliced(picture, Gui.LocalMatrix, area, new Rect(0, 0, picture.Width, picture.Height), Border, Dimmed(Gui.Color * Gui.BackgroundColor));
        return look;
    }

    /// <summary>Also what can't be done now wants to be read, so texts fade less than pictures.</summary>
    internal static Color TextColor(GuiLook look) => Dimmed(look.Text * Gui.Color * Gui.ContentColor, 0.7f);

    static Color Dimmed(Color color, float share = 0.5f) => Gui.Enabled ? color : color.WithAlpha(color.A * share);

    GuiLook Look(Rect rect, int id, bool on)
    {
        if (id == 0 || !Gui.Enabled) return on ? OnNormal : Normal;
        var inside = Gui.Hovers(rect);
        if (Gui.HotControl == id && inside) return on ? OnActive : Active;
        if (Gui.KeyboardControl == id) return on ? OnFocused : Focused;
        // While something else is pressed or dragged, nothing lights up on the way.
        if (inside && Gui.HotControl is 0) return on ? OnHover : Hover;
        return on ? OnNormal : Normal;
    }
}
