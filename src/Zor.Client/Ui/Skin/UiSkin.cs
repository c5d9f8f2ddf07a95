/*
 * Builds the dark and the parchment skin from bundled pictures and from textures painted texel by
 * texel, along with the styles for item cells and tintable buttons. Get copies the skin that is
 * current at the call and dresses it; Paper, Slot and Tinted start from what Get returns. Results
 * are cached, and made anew once their background texture is no longer alive. SetFont changes the
 * skins already built, while those built later take up the font as they are made.
 */
namespace Zor.Client;

/// <summary>
/// The dark-and-gold look of all immediate-mode windows, and its parchment variant with dark ink. Both are made from the
/// engine's default skin on first use; the pictures of buttons and slots may be missing.
/// </summary>
public static class UiSkin
{
    const string Pictures = ArtFolder.UiCommon;
    /// <summary>
    /// The field border of 4 matches the four outer rings of texels that Framed draws, so only the
    /// plain fill is stretched.
    /// </summary>
    const int BoxBorder = 2, ButtonBorder = 3, FieldBorder = 4, FontSize = 14, BarSize = 8;

    public static readonly Color Cream = new(1, 0.93f, 0.78f);
    public static readonly Color Ink = new(0.25f, 0.13f, 0.04f);
    public static readonly Color Gold = new(0.93f, 0.66f, 0.24f);

    /// <summary>Texts on the HUD: usual ones, and those that stand out.</summary>
    public static readonly Color Light = new(1, 0.95f, 0.84f), LightGold = new(1, 0.82f, 0.35f);

    static readonly Color Dark = new(0.10f, 0.05f, 0.02f);
    static readonly Color BoxFill = new(0.27f, 0.18f, 0.11f, 0.92f);
    static readonly Color TrackFill = new(0.08f, 0.05f, 0.03f, 0.85f);
    static readonly Color EmptyCheckBox = new(0.96f, 0.90f, 0.78f);
    static readonly Color PaperBox = new(0.45f, 0.30f, 0.14f, 0.16f);
    static readonly Color PaperBoxEdge = new(0.37f, 0.24f, 0.10f, 0.55f);
    static readonly Color SlotEdge = Color.FromBytes(234, 191, 74);

    static GuiSkin? _skin, _paper;
    static Texture? _box, _field;
    static GuiStyle? _slot, _tinted;
    static Font? _font, _defaultFont;

    public static Texture BoxTexture => TexelArt.Keep(ref _box, () => Plain(BoxFill, Dark));
    public static Texture FieldTexture => TexelArt.Keep(ref _field, () => Framed(TrackFill.WithAlpha(0.95f), Gold.WithAlpha(0.7f), Dark));
    public static Texture? ButtonTexture => Bundled("b21");
    public static Texture? ButtonPressedTexture => Bundled("b11");

    /// <summary>A plain light face for whatever is tinted: a colour over gold would turn to mud.</summary>
    public static Texture? FaceTexture => Bundled("face");

    /// <summary>The parchment variant is in use.</summary>
    public static bool PaperActive => _paper != null && Gui.Skin == _paper;

    /// <summary>
    /// The language's font wins; otherwise the one that Get found in the skin it copied, which is
    /// null before the first Get.
    /// </summary>
    static Font? EffectiveFont => _font ?? _defaultFont;

    static Texture? Bundled(string name) => ArtLibrary.Bundled(Pictures, name)?.Texture;

    public static GuiSkin Get()
    {
        // The pattern fails for a missing skin, a missing background or a dead texture alike, and
        // each leads to a full rebuild.
        if (_skin is { Box.Normal.Background.Alive: true }) return _skin;
        var from = Gui.Skin;
        // Must be set before EffectiveFont is read for the new skin, or there would be no font to
        // fall back on.
        _defaultFont = from.Font;
        var skin = new GuiSkin(from) { Name = "ZorSkin", Font = EffectiveFont };
        DressWindow(skin.Window);
        skin.Box.Normal.Background = BoxTexture;
        skin.Box.Border = Border.All(BoxBorder);
        DressButton(skin.Button);
        DressField(skin.TextField);
        // Hovered text takes the normal colour, so labels and toggles don't change under the
        // pointer.
        skin.Toggle.Hover.Text = skin.Toggle.Normal.Text;
        skin.Toggle.OnHover.Text = skin.Toggle.OnNormal.Text;
        skin.Label.Hover.Text = skin.Label.Normal.Text;
        ApplyFonts(skin);
        ApplyScrollbars(skin);
        return _skin = skin;
    }

    /// <summary>For what is drawn on parchment; the usual skin where its pictures are missing and the frames are dark.</summary>
    public static GuiSkin Paper()
    {
        if (!UiFrame.PaperArt) return Get();
        if (_paper is { Box.Normal.Background.Alive: true }) return _paper;
        // As a copy of the dressed dark skin it already has the fonts, scrollbars, buttons and
        // fields; only what differs on parchment is set below.
        var paper = new GuiSkin(Get()) { Name = "ZorPaperSkin" };
        paper.Label.Normal.Text = paper.Label.Hover.Text = UiInk.Text;
        paper.Toggle.Normal.Text = paper.Toggle.OnNormal.Text = paper.Toggle.Hover.Text = paper.Toggle.OnHover.Text = UiInk.Text;
        paper.Toggle.Normal.Background = GuiSkin.EmptyCheckBox(EmptyCheckBox);
        paper.Box.Normal = new GuiLook(Plain(PaperBox, PaperBoxEdge), UiInk.Text);
        return _paper = paper;
    }

    /// <summary>The language's own font for both skins; none brings the usual one back.</summary>
    public static void SetFont(Font? font)
    {
        _font = font;
        // A skin not built yet needs nothing here: Get reads EffectiveFont when it runs, and Paper
        // copies the result.
        if (_skin != null) _skin.Font = EffectiveFont;
        if (_paper != null) _paper.Font = EffectiveFont;
    }

    public static GuiStyle Slot
    {
        get
        {
            if (_slot is { Normal.Background.Alive: true }) return _slot;
            var slot = new GuiStyle(Get().Box) { Border = Border.All(4) };
            // Without the picture a frame is painted whose rings are 4 texels deep, the same as
            // the border set above.
            slot.Normal.Background = Bundled("b32") ?? Framed(BoxFill, Gold.WithAlpha(0.8f), Dark);
            return _slot = slot;
        }
    }

    /// <summary>A button that takes the colour of <see cref="Gui.Color"/>.</summary>
    public static GuiStyle Tinted
    {
        get
        {
            if (_tinted is { Normal.Background.Alive: true }) return _tinted;
            var tinted = new GuiStyle(Get().Button);
            // Without the face picture the style stays a plain copy of the skin's button.
            if (FaceTexture is { } face)
                tinted.Normal = tinted.Hover = tinted.Focused = tinted.Active = new GuiLook(face, Ink);
            return _tinted = tinted;
        }
    }

    /// <summary>An item's cell. Its golden sides are at least one pixel wide at every zoom.</summary>
    public static void DrawSlot(Rect rect)
    {
        Gui.Box(rect, "", Slot);
        if (!Gui.Painting) return;
        var scale = Math.Abs(Gui.Matrix.M11);
        // One pixel is 1 / scale units: at zoom 0.5 the side is 2 units wide, at zoom 2 it stays 1
        // unit, which is 2 pixels. A scale near zero would give a huge width, so 1 is used there.
        var width = scale > 1e-4f ? Math.Max(1, 1 / scale) : 1;
        // Rounded paints exactly the colour it is given, so the current alpha is put in here to
        // let the sides fade with the rest.
        var color = SlotEdge.WithAlpha(Gui.Color.A);
        UiShape.Rounded(new Rect(rect.X, rect.Y + 2, width, rect.Height - 4), color);
        UiShape.Rounded(new Rect(rect.Right - width, rect.Y + 2, width, rect.Height - 4), color);
    }

    static void DressWindow(GuiStyle window)
    {
        // The window's own background is fully transparent, so this skin shows no frame for it in
        // the states set here.
        var clear = Solid(Color.Clear);
        window.Normal = window.OnNormal = new GuiLook(clear, Cream);
        window.Focused.Background = window.OnFocused.Background = clear;
        window.Border = Border.All(4);
    }

    /// <summary>Both pictures or neither: a button must not change its style when it is pressed.</summary>
    static void DressButton(GuiStyle button)
    {
        // On return the button keeps the look it was copied with.
        if (ButtonTexture is not { } up || ButtonPressedTexture is not { } down) return;
        button.Normal = button.Hover = button.Focused = new GuiLook(up, Cream);
        button.Active = button.OnNormal = button.OnHover = button.OnActive = button.OnFocused = new GuiLook(down, Ink);
        button.Border = Border.All(ButtonBorder);
    }

    static void DressField(GuiStyle field)
    {
        field.Normal = field.Hover = new GuiLook(FieldTexture, Cream);
        // Focus changes only the text, from cream to white; the background stays the same.
        field.Focused = new GuiLook(FieldTexture, Color.White);
        field.OnNormal.Background = FieldTexture;
        field.Border = Border.All(FieldBorder);
    }

    static void ApplyFonts(GuiSkin skin)
    {
        foreach (var style in new[] { skin.Label, skin.Button, skin.Box, skin.Window, skin.Toggle, skin.TextField, skin.TextArea })
        {
            style.FontSize = FontSize;
            // Typed text keeps its copied font style, while the other styles in the list become
            // bold.
            if (style != skin.TextField && style != skin.TextArea) style.FontStyle = FontStyle.Bold;
        }

        (skin.Label.Padding.Top, skin.Label.Padding.Bottom) = (0, 0);
    }

    static void ApplyScrollbars(GuiSkin skin)
    {
        var track = Solid(TrackFill);
        // The thumb's fill is its edge colour at 85 percent, so the edge stands out as a lighter
        // rim. Its borders of 4 on both sides just fill the bar's 8 units.
        var thumb = Framed(new Color(Gold.R * 0.85f, Gold.G * 0.85f, Gold.B * 0.85f), Gold, Dark);
        var (vertical, knob) = (skin.VerticalScrollbar, skin.VerticalScrollbarThumb);
        (vertical.Normal.Background, vertical.FixedWidth, vertical.Border) = (track, BarSize, default);
        (vertical.Margin, vertical.Padding) = (new Border(2, 0, 0, 0), default);
        (knob.Normal.Background, knob.FixedWidth, knob.Border, knob.Padding) = (thumb, BarSize, Border.All(4), new Border(0, 0, 12, 12));
        var (horizontal, slide) = (skin.HorizontalScrollbar, skin.HorizontalScrollbarThumb);
        (horizontal.Normal.Background, horizontal.FixedHeight, horizontal.Border) = (track, BarSize, default);
        (slide.Normal.Background, slide.FixedHeight, slide.Border) = (thumb, BarSize, Border.All(4));
        foreach (var arrow in new[] { skin.VerticalScrollbarUp, skin.VerticalScrollbarDown, skin.HorizontalScrollbarLeft, skin.HorizontalScrollbarRight })
            HideScrollButton(arrow);
    }

    static void HideScrollButton(GuiStyle style)
    {
        // Dropping the pictures alone would leave the arrows' sizes and spacing in place, so those
        // are cleared too.
        style.Normal.Background = style.Hover.Background = style.Active.Background = null;
        (style.FixedWidth, style.FixedHeight, style.StretchWidth, style.StretchHeight) = (0, 0, false, false);
        style.Margin = style.Padding = style.Border = default;
    }

    static Texture Solid(Color color) => TexelArt.Make(1, 1, (_, _) => color);

    /// <summary>
    /// An outline of one texel around a 6 by 6 fill. Point filtering keeps the two from blending
    /// when the texture is stretched.
    /// </summary>
    static Texture Plain(Color fill, Color outline) =>
        TexelArt.Make(8, 8, (x, y) => ToEdge(x, y, 8) == 0 ? outline : fill, TextureFilter.Point);

    /// <summary>
    /// From the outside in: one ring of outline, two of edge, one of outline, then a 4 by 4 fill in
    /// the middle.
    /// </summary>
    static Texture Framed(Color fill, Color edge, Color outline) => TexelArt.Make(12, 12, (x, y) => ToEdge(x, y, 12) switch
    {
        0 or 3 => outline,
        1 or 2 => edge,
        _ => fill,
    }, TextureFilter.Point);

    /// <summary>
    /// Counts the texels between this one and the nearest side, 0 on the rim. In a size of 12,
    /// texel (10, 6) gives min(6, 11 - 10) = 1, which Framed paints as edge.
    /// </summary>
    static int ToEdge(int x, int y, int size) => Math.Min(Math.Min(x, y), size - 1 - Math.Max(x, y));
}
