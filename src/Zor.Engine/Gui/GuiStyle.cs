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
    public GuiStyle(GuiStyle other) => throw new NotImplementedException();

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
    public void Draw(Rect rect, string text, int id = 0, bool on = false) => throw new NotImplementedException();
    /// <summary>Natural size with padding; lines break at line feeds only.</summary>
    public Vector2 Size(string text) => throw new NotImplementedException();
    /// <summary>Height with padding after wrapping at <paramref name="width"/>.</summary>
    public float Height(string text, float width) => throw new NotImplementedException();
}
