namespace Zor.Client;

/// <summary>
/// The chrome of every panel: parchment under a gold header bar, or a dark frame where the header's picture is missing;
/// titles, tabs, the close button, the modal alert, and the place of the first screens' panels under the logo.
/// </summary>
public static class UiFrame
{
    const float Header = 39, Radius = 9, Side = 2, FooterMin = 18, Pad = 10, CloseSize = 28;
    const float HeaderScale = 1.15f, EarOut = 17, EarLap = 8, BarTop = 1, PaperTop = 35, BarInset = 29, BarMiddle = 20.55f;
    const float CardInset = 4, StackLogoWidth = 228, StackLogoGap = 16, StackTop = 0.07f, StackMinHeight = 540, LogoAspect = 1.75f;
    const int CardFeather = 16, CardSize = 36, RampSteps = 32;
    const float AlertWidth = 380, AlertTextWidth = 344, AlertFooter = 56;

    /// <summary>Bright enough for every ink of <see cref="UiInk"/>, in an <see cref="Inset"/> too.</summary>
    public static readonly Color PaperFill = Color.FromBytes(236, 214, 178);

    /// <summary>Of the open tab, and of what it opens.</summary>
    public static readonly Color TabOn = new(0.80f, 0.60f, 0.28f);

    static readonly Color HeaderFill = new(0.125f, 0.08f, 0.045f, 0.97f);
    static readonly Color BodyFill = new(0.20f, 0.13f, 0.08f, 0.96f);
    static readonly Color TitleColor = new(1, 0.90f, 0.68f);
    static readonly Color TabOff = new(0.50f, 0.36f, 0.17f);
    static readonly Color InsetFill = new(0.45f, 0.30f, 0.14f, 0.13f);
    static readonly Color SelectedRow = new(1, 0.95f, 0.84f), UsualRow = new(1, 0.93f, 0.78f, 0.4f);

    /// <summary>The rings around the paper, outermost first.</summary>
    static readonly Color[] PaperEdges =
        [Color.FromBytes(102, 34, 21), Color.FromBytes(166, 67, 7), Color.FromBytes(244, 230, 137), Color.FromBytes(206, 148, 102)];

    static Texture? _rampTop, _rampBottom;
    static GuiStyle? _title, _tab, _alert, _card;

    static Texture? Ear => ArtLibrary.Bundled(ArtFolder.UiCommon, "ear")?.Texture;

    /// <summary>The header's picture exists, so panels are made of paper.</summary>
    public static bool PaperArt => Ear != null;

    static GuiStyle TitleStyle => _title ??= Clipped(UiButton.PlainLabel(16));
    static GuiStyle TabStyle => _tab ??= Clipped(UiButton.PlainLabel(14));
    static GuiStyle AlertStyle => _alert ??= new GuiStyle(UiButton.PlainLabel(15, color: UiSkin.Cream)) { WordWrap = true };

    static GuiStyle CardStyle
    {
        get
        {
            if (_card is { Normal.Background.Alive: true }) return _card;
            var feather = TexelArt.Mask(CardSize, CardSize, (x, y) =>
                TexelArt.Smooth((Math.Min(Math.Min(x, y), CardSize - 1 - Math.Max(x, y)) + 1f) / CardFeather));
            return _card = new GuiStyle { Normal = new GuiLook(feather, Color.White), Border = Border.All(CardFeather) };
        }
    }

    internal static GuiStyle Clipped(GuiStyle style)
    {
        style.Clip = true;
        return style;
    }

    public static void Paint(Rect box, string title, float footer = 0)
    {
        if (Ear is not { } ear)
        {
            PaintDark(box, title, footer);
            return;
        }

        if (Gui.Painting)
        {
            PaintPaper(box);
            PaintHeader(box, ear);
        }

        Title(box, title);
    }

    static void PaintPaper(Rect box)
    {
        var sheet = box with { Y = box.Y + PaperTop, Height = box.Height - PaperTop };
        for (var i = 0; i < PaperEdges.Length; i++) UiShape.Rounded(sheet.Grown(-i), PaperEdges[i], new Vector4(2));
        UiShape.Rounded(sheet.Grown(-PaperEdges.Length), PaperFill);
    }

    /// <summary>The picture is the bar's left end; its last column makes the middle.</summary>
    static void PaintHeader(Rect box, Texture ear)
    {
        var (width, height) = (ear.Width * HeaderScale, ear.Height * HeaderScale);
        var bar = new Rect(box.X + EarOut, box.Y + BarTop, box.Width - 2 * EarOut, height);
        Gui.DrawUv(bar, ear, new Rect((width - 0.5f) / width, 0, 0.01f / width, 1));
        Gui.Draw(new Rect(bar.X - width + EarLap, bar.Y, width, height), ear);
        Gui.DrawUv(new Rect(bar.Right - EarLap, bar.Y, width, height), ear, new Rect(1, 0, -1, 1));
    }

    /// <summary>The title of a paper frame.</summary>
    public static void Title(Rect box, string title, Color? ink = null) =>
        DrawTitle(new Rect(box.X + 63, box.Y + 3, box.Width - 126, 35), title, ink ?? UiInk.Text);

    /// <summary>Smaller where it is too long.</summary>
    static void DrawTitle(Rect place, string title, Color color)
    {
        if (Gui.Painting) UiButton.FitText(TitleStyle, title, 16, 11, place.Width);
        PanelText.Label(place, title, TitleStyle, color);
    }

    public static void PaintDark(Rect box, string title, float footer = 0)
    {
        if (Gui.Painting)
        {
            var foot = Math.Max(footer, FooterMin);
            var middle = box.Height - Header - foot;
            UiShape.Rounded(box, BodyFill, new Vector4(Radius));
            UiShape.Rounded(box with { Height = Header }, HeaderFill, new Vector4(Radius, Radius, 0, 0), Ramp(true));
            UiShape.Rounded(new Rect(box.X, box.Bottom - foot, box.Width, foot), HeaderFill, new Vector4(0, 0, Radius, Radius), Ramp(false));
            if (middle > 0)
            {
                Card(new Rect(box.X + CardInset, box.Y + Header + 1, box.Width - 2 * CardInset, middle + 10));
                var side = HeaderFill.WithAlpha(0.55f);
                UiShape.Rounded(new Rect(box.X, box.Y + Header, Side, middle), side);
                UiShape.Rounded(new Rect(box.Right - Side, box.Y + Header, Side, middle), side);
            }
        }

        DrawTitle(new Rect(box.X + 42, box.Y, box.Width - 84, Header), title, TitleColor);
    }

    public static bool Close(Rect box) =>
        UiButton.Danger(new Rect(box.Right - BarInset - CloseSize, box.Y + BarMiddle - CloseSize / 2, CloseSize, CloseSize), "×");

    /// <summary>Where a panel's content goes, above a footer of this height.</summary>
    public static Rect Body(Rect box, float footer = 0) => new(
        box.X + Side + Pad, box.Y + Header + Pad, box.Width - 2 * (Side + Pad), box.Height - Header - Math.Max(footer, FooterMin) - 2 * Pad);

    public static Rect Footer(Rect box, float footer) => new(box.X + Side + Pad, box.Bottom - footer, box.Width - 2 * (Side + Pad), footer);

    /// <summary>A soft-edged plate behind the content of a dark frame.</summary>
    public static void Card(Rect area)
    {
        if (!Gui.Painting) return;
        var tint = Gui.Color;
        Gui.Color = BodyFill.WithAlpha(BodyFill.A * tint.A);
        CardStyle.Draw(area, "");
        Gui.Color = tint;
    }

    /// <summary>True when a tab is clicked that isn't shown yet.</summary>
    public static bool Tab(Rect rect, string label, bool active)
    {
        var clicked = Gui.HitArea(rect);
        var radius = Math.Min(0.4f * rect.Height, Radius);
        UiShape.Rounded(rect, active ? TabOn : TabOff, new Vector4(radius, radius, 0, 0));
        if (Gui.Painting) UiButton.FitText(TabStyle, label, 14, 10, rect.Width - 6);
        PanelText.Label(rect, label, TabStyle, active ? UiSkin.Ink : UiSkin.Cream);
        return clicked && !active;
    }

    /// <summary>A row of tabs over a line; the index of the clicked one, or -1.</summary>
    public static int Tabs(Rect row, IReadOnlyList<string> labels, int active, float gap)
    {
        var width = (row.Width - (labels.Count - 1) * gap) / labels.Count;
        var clicked = -1;
        for (var i = 0; i < labels.Count; i++)
            if (Tab(new Rect(row.X + i * (width + gap), row.Y, width, row.Height), labels[i], i == active)) clicked = i;
        UiShape.Rounded(new Rect(row.X, row.Bottom, row.Width, 2), TabOn);
        return clicked;
    }

    /// <summary>A message over the dimmed screen; true when it is dismissed by its button, Return or Escape.</summary>
    public static bool Alert(string message, string title)
    {
        var screen = new Rect(0, 0, UiScale.Width, UiScale.Height);
        // Nothing below it takes clicks.
        Gui.Claim(screen);
        UiShape.Rounded(screen, new Color(0, 0, 0, 0.55f));
        var height = Math.Max(AlertStyle.Height(message, AlertTextWidth), 44) + Header + 2 * Pad + AlertFooter;
        var box = new Rect((screen.Width - AlertWidth) / 2, (screen.Height - height) / 2, AlertWidth, height);
        UiZoom.Begin(box);
        PaintDark(box, Loc.T(title), AlertFooter);
        var body = Body(box, AlertFooter);
        Gui.Label(body with { X = body.X + 6, Width = body.Width - 12 }, message, AlertStyle);

        var footer = Footer(box, AlertFooter);
        var closed = UiButton.Draw(new Rect(footer.Center.X - 70, footer.Y + 11, 140, 34), Loc.T("ĐÓNG"));
        UiZoom.End();
        if (Gui.Current is not { Type: EventType.KeyDown, Key: Key.Return or Key.KeypadEnter or Key.Escape } e) return closed;
        e.Use();
        return true;
    }

    /// <summary>Draws the logo when there is room for it. Returns the top of a panel that goes below it.</summary>
    public static float StackUnderLogo(Rect safe, float panelHeight, out bool hasLogo)
    {
        if (safe.Height >= StackMinHeight)
        {
            var width = Math.Min(StackLogoWidth, safe.Width - 40);
            var top = safe.Y + MathF.Round(safe.Height * StackTop);
            hasLogo = Logo(new Rect(safe.X + (safe.Width - width) / 2, top, width, width / LogoAspect));
            if (hasLogo) return top + width / LogoAspect + StackLogoGap;
        }

        hasLogo = false;
        return safe.Y + Math.Max(0, safe.Height - panelHeight) * 0.35f;
    }

    public static bool Logo(Rect area)
    {
        if (ArtLibrary.Bundled(ArtFolder.UiLogin, "logo") is not { } logo) return false;
        Gui.Draw(area, logo.Texture, Fit.Inside);
        return true;
    }

    /// <summary>A panel in the middle of the safe area, smaller where the screen is.</summary>
    /// <param name="share">How much of the free height lies above it.</param>
    public static Rect Place(float width, float height, float share)
    {
        var safe = HudLayout.Safe;
        return Centred(Math.Min(width, safe.Width - 16), Math.Min(height, safe.Height - 8), share);
    }

    /// <summary>The same for a panel whose size is fixed.</summary>
    public static Rect Centred(float width, float height, float share = 0.5f)
    {
        var safe = HudLayout.Safe;
        return new Rect(safe.X + (safe.Width - width) / 2, safe.Y + Math.Max(0, safe.Height - height) * share, width, height);
    }

    /// <summary>The plate of a row in a list; true when it is clicked.</summary>
    public static bool Row(Rect row, bool selected)
    {
        var clicked = Gui.HitArea(row);
        if (selected) UiShape.Rounded(row, UiSkin.Gold, new Vector4(4));
        UiShape.Rounded(selected ? row.Grown(-1.5f) : row, selected ? SelectedRow : UsualRow, new Vector4(selected ? 3 : 4));
        return clicked;
    }

    /// <summary>A recessed area on paper.</summary>
    public static void Inset(Rect area) => UiShape.Rounded(area, InsetFill, new Vector4(4));

    /// <summary>Opaque at one end, clear at the other.</summary>
    static Texture Ramp(bool solidAtTop)
    {
        return solidAtTop ? TexelArt.Keep(ref _rampTop, () => Make(true)) : TexelArt.Keep(ref _rampBottom, () => Make(false));

        static Texture Make(bool up) => TexelArt.Mask(1, RampSteps, (_, row) =>
        {
            var t = row / (RampSteps - 1f);
            return TexelArt.Smooth(up ? t : 1 - t);
        });
    }
}
