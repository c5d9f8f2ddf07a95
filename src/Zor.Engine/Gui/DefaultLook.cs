/*
 * Builds a whole skin from textures computed texel by texel, so that it needs no picture files.
 * Make paints bordered plates with Frame and hands them to styles that Text and Framed set up; the
 * toggle gets its pictures from CheckBox instead. Styles of one skin share textures, but each call
 * of Make paints new ones.
 */
namespace Zor.Engine;

/// <summary>The plain look of a skin before anyone dresses it: a few small pictures painted here.</summary>
static class DefaultLook
{
    static readonly Color Line = new(0.10f, 0.06f, 0.03f), Edge = new(0.62f, 0.44f, 0.18f), Fill = new(0.27f, 0.18f, 0.11f, 0.95f);

    public static GuiSkin Make()
    {
        // A factor below 1 darkens, so the pressed plate is the normal one with its fill at 0.65.
        Texture plate = Frame(Fill, Edge, Line), lit = Frame(Lighter(Fill, 1.35f), Lighter(Edge, 1.25f), Line), pressed = Frame(Lighter(Fill, 0.65f), Edge, Line);
        Texture field = Frame(new Color(0.08f, 0.05f, 0.03f, 0.95f), Edge, Line), box = Frame(Fill.WithAlpha(0.85f), Line, Line);
        GuiSkin skin = new() { Name = "Default" };
        skin.Label = Text("label", TextAnchor.UpperLeft, new Border(0, 0, 3, 3));
        skin.Button = Framed("button", TextAnchor.MiddleCenter, new Border(6, 6, 3, 3), plate, lit, pressed);
        skin.Box = Framed("box", TextAnchor.UpperCenter, Border.All(4), box, null, null);
        // Opaque, where the other frames have fills of alpha 0.95 or 0.85.
        skin.Window = Framed("window", TextAnchor.UpperCenter, Border.All(4), Frame(Fill.WithAlpha(1), Edge, Line), null, null);
        skin.TextField = Framed("textfield", TextAnchor.UpperLeft, new Border(4, 4, 3, 3), field, null, null);
        skin.TextField.Clip = true;
        skin.TextField.Focused.Text = Color.White;
        // Made from the text field, which has to be set up before this.
        skin.TextArea = new GuiStyle(skin.TextField) { Name = "textarea", WordWrap = true };
        skin.Toggle = Toggle();
        skin.ScrollView = Text("scrollview", TextAnchor.UpperLeft, default);
        (skin.VerticalScrollbar, skin.VerticalScrollbarThumb) = (Framed("verticalscrollbar", default, default, field, null, null), Framed("verticalscrollbarthumb", default, default, plate, lit, pressed));
        (skin.HorizontalScrollbar, skin.HorizontalScrollbarThumb) = (Framed("horizontalscrollbar", default, default, field, null, null), Framed("horizontalscrollbarthumb", default, default, plate, lit, pressed));
        return skin;
    }

    static GuiStyle Text(string name, TextAnchor alignment, Border padding) => new() { Name = name, Alignment = alignment, Padding = padding };

    static GuiStyle Framed(string name, TextAnchor alignment, Border padding, Texture normal, Texture? hover, Texture? active)
    {
        var style = Text(name, alignment, padding);
        // Of the 8 texels of a frame 3 on each side keep their size, both lines among them, and
        // the middle 2 stretch.
        style.Border = Border.All(3);
        style.Normal.Background = normal;
        style.Hover.Background = hover;
        // One picture serves for pressed and for all three "on" states; null leaves them all
        // without one.
        style.Active.Background = style.OnNormal.Background = style.OnHover.Background = style.OnActive.Background = active;
        return style;
    }

    static GuiStyle Toggle()
    {
        // The left padding of 18 starts the text 3 past the 15 of the check box slice.
        var style = Text("toggle", TextAnchor.UpperLeft, new Border(18, 0, 3, 0));
        // The check box is the top left corner of the nine slices; all others are empty.
        style.Border = new Border(CheckBox.Width, 0, CheckBox.Height, 0);
        style.Normal.Background = CheckBox.Paint(false, CheckBox.Dark);
        style.OnNormal.Background = CheckBox.Paint(true, CheckBox.Dark);
        return style;
    }

    /// <summary>
    /// Scales the colour, stops each channel at 1 and keeps alpha.
    /// </summary>
    static Color Lighter(Color c, float by) => new(Math.Min(1, c.R * by), Math.Min(1, c.G * by), Math.Min(1, c.B * by), c.A);

    /// <summary>A fill inside two one-texel lines.</summary>
    static Texture Frame(Color fill, Color edge, Color line)
    {
        const int size = 8;
        var rows = new uint[size * size];
        // The distance to the nearest side picks the colour: x 1, y 5 gives 1 and so the edge.
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
                rows[y * size + x] = (Math.Min(Math.Min(x, y), Math.Min(size - 1 - x, size - 1 - y)) switch { 0 => line, 1 => edge, _ => fill }).ToRgba();
        return Texture.FromRgba(size, size, rows);
    }

    /// <summary>
    /// Laid out like the toggle's own picture, so it suits a style with the same borders.
    /// </summary>
    public static Texture EmptyCheckBox(Color fill) => CheckBox.Paint(false, fill);

    static class CheckBox
    {
        /// <summary>
        /// These are the slice borders that Toggle sets, not the size of the box: that covers
        /// columns 0 to 13 and rows 3 to 16.
        /// </summary>
        public const int Width = 15, Height = 18;
        const int Top = 3, Side = 14;

        public static readonly Color Dark = new(0.08f, 0.05f, 0.03f);

        public static Texture Paint(bool ticked, Color fill)
        {
            // One texel more than the slice each way, 16 by 19, leaves a column and a row of zeros
            // to stretch.
            var rows = new uint[(Width + 1) * (Height + 1)];
            for (var y = 0; y < Side; y++)
                for (var x = 0; x < Side; x++)
                {
                    var color = Math.Min(Math.Min(x, y), Math.Min(Side - 1 - x, Side - 1 - y)) switch { 0 => Line, 1 => Edge, _ => fill };
                    // Measured from the texel's centre, hence the halves.
                    if (ticked) color = Color.Lerp(color, new Color(1, 0.82f, 0.38f), Tick(x + 0.5f, y + 0.5f));
                    rows[(Top + y) * (Width + 1) + x] = color.ToRgba();
                }

            return Texture.FromRgba(Width + 1, Height + 1, rows);
        }

        /// <summary>How much of a texel the two strokes of the tick cover.</summary>
        static float Tick(float x, float y)
        {
            var distance = MathF.Min(ToLine(x, y, 3.6f, 7.2f, 6f, 9.8f), ToLine(x, y, 6f, 9.8f, 10.6f, 4.2f));
            // Full cover up to 0.5 from a stroke, half at 1, none from 1.5 on, which gives soft
            // edges.
            return Math.Clamp(1.5f - distance, 0, 1);
        }

        static float ToLine(float x, float y, float ax, float ay, float bx, float by)
        {
            // How far along the stroke the nearest point lies; the clamp makes it an end for
            // points beyond. The two ends must differ, or this divides by zero.
            var t = Math.Clamp(((x - ax) * (bx - ax) + (y - ay) * (by - ay)) / ((bx - ax) * (bx - ax) + (by - ay) * (by - ay)), 0, 1);
            float dx = x - ax - (bx - ax) * t, dy = y - ay - (by - ay) * t;
            return MathF.Sqrt(dx * dx + dy * dy);
        }
    }
}
