namespace Zor.Client;

/// <summary>
/// The frame of every window: parchment under a golden bar, or a dark one while the bar's picture is missing; with its title,
/// close button and tabs, and the box that shows a message over everything.
/// </summary>
public static class UiFrame
{
    const float Header = 39, Radius = 9, Side = 2, LeastFooter = 18, Pad = 10;
    const float CloseSize = 28, CloseInset = 29, BarMiddle = 20.55f;
    const float BarScale = 1.15f, BarTop = 1, EarOut = 17, EarLap = 8, PaperTop = 35;
    const int CardFeather = 16, TabFont = 14;
    const float LogoWidth = 228, LogoAspect = 1.75f, LogoGap = 16, StackTop = 0.07f, LeastStackHeight = 540;
    const float AlertWidth = 380, AlertFooter = 56;

    public static readonly Color PaperFill = Color.FromBytes(227, 202, 164);
    static readonly Color HeaderFill = new(0.125f, 0.08f, 0.045f, 0.97f);
    static readonly Color BodyFill = new(0.20f, 0.13f, 0.08f, 0.90f);
    static readonly Color TitleColor = new(1, 0.90f, 0.68f);
    static readonly Color TabOn = new(0.80f, 0.60f, 0.28f);
    static readonly Color TabOff = new(0.50f, 0.36f, 0.17f);
    static readonly Color InsetFill = new(0, 0, 0, 0.20f);
    static readonly Color Dim = new(0, 0, 0, 0.55f);

    /// <summary>Rings around the paper, outermost first.</summary>
    static readonly Color[] PaperEdges =
        [Color.FromBytes(102, 34, 21), Color.FromBytes(166, 67, 7), Color.FromBytes(244, 230, 137), Color.FromBytes(206, 148, 102)];

    static Texture? _solidAtTop, _solidAtBottom, _cardTexture;
    static GuiStyle? _card, _title, _tab, _alert;

    /// <summary>The left end of the golden bar.</summary>
    static Texture? Ear => ArtLibrary.Bundled("Ui/Common", "ear")?.Texture;

    public static bool PaperArt => Ear != null;

    public static void Paint(Rect box, string? title, float footer)
    {
        if (Ear is not { } ear)
        {
            PaintDark(box, title, footer);
            return;
        }

        if (Gui.Painting)
        {
            var paper = Rect.FromEdges(box.X, box.Y + PaperTop, box.Right, box.Bottom);
            for (var i = 0; i < PaperEdges.Length; i++) UiShape.Rounded(paper.Grown(-i), PaperEdges[i], new Vector4(2));
            UiShape.Rounded(paper.Grown(-PaperEdges.Length), PaperFill);
            PaintBar(box, ear);
        }

        Title(box, title);
    }

    public static void PaintDark(Rect box, string? title, float footer)
    {
        footer = Math.Max(footer, LeastFooter);
        if (Gui.Painting)
        {
            UiShape.Rounded(box, BodyFill, new Vector4(Radius));
            UiShape.Rounded(box with { Height = Header }, HeaderFill, new Vector4(Radius, Radius, 0, 0), Ramp(ref _solidAtTop, true));
            UiShape.Rounded(new Rect(box.X, box.Bottom - footer, box.Width, footer), HeaderFill, new Vector4(0, 0, Radius, Radius), Ramp(ref _solidAtBottom, false));
            var middle = box.Height - Header - footer;
            if (middle > 0)
            {
                Card(new Rect(box.X + 4, box.Y + Header + 1, box.Width - 8, middle + 10));
                var side = new Rect(box.X, box.Y + Header, Side, middle);
                UiShape.Rounded(side, HeaderFill.WithAlpha(0.55f));
                UiShape.Rounded(side.Moved(box.Width - Side, 0), HeaderFill.WithAlpha(0.55f));
            }
        }

        Tinted(new Rect(box.X + 42, box.Y, box.Width - 84, Header), title, TitleStyle, TitleColor);
    }

    /// <summary>The title on the golden bar.</summary>
    public static void Title(Rect box, string? title) => Tinted(new Rect(box.X + 63, box.Y + 3, box.Width - 126, PaperTop), title, TitleStyle, UiInk.Text);

    /// <summary>The red cross at the right end of the bar.</summary>
    public static bool Close(Rect box) =>
        UiButton.Danger(new Rect(box.Right - CloseInset - CloseSize, box.Y + BarMiddle - CloseSize / 2, CloseSize, CloseSize), "×");

    /// <summary>The room for the content, above a footer.</summary>
    public static Rect Body(Rect box, float footer) =>
        new(box.X + Side + Pad, box.Y + Header + Pad, box.Width - 2 * (Side + Pad), box.Height - Header - Math.Max(footer, LeastFooter) - 2 * Pad);

    public static Rect Footer(Rect box, float footer) => new(box.X + Side + Pad, box.Bottom - footer, box.Width - 2 * (Side + Pad), footer);

    /// <summary>A dark area with soft edges.</summary>
    public static void Card(Rect area)
    {
        if (!Gui.Painting) return;
        var tint = Gui.Color;
        Gui.Color = BodyFill.WithAlpha(tint.A);
        CardStyle.Draw(area, "");
        Gui.Color = tint;
    }

    /// <summary>A recessed area on paper.</summary>
    public static void Inset(Rect area) => UiShape.Rounded(area, InsetFill, new Vector4(4));

    /// <returns>True when a tab that was not active is clicked.</returns>
    public static bool Tab(Rect rect, string label, bool active)
    {
        var clicked = Gui.HitArea(rect);
        if (Gui.Painting)
        {
            var radius = Math.Min(0.4f * rect.Height, Radius);
            UiShape.Rounded(rect, active ? TabOn : TabOff, new Vector4(radius, radius, 0, 0));
            var style = _tab ??= ClippedText(TabFont);
            UiSkin.Shrink(style, label, TabFont, rect.Width - 6);
            Tinted(rect, label, style, active ? Color.White : UiSkin.Cream.WithAlpha(0.85f));
        }

        return clicked && !active;
    }

    /// <summary>A row of tabs of one width.</summary>
    /// <returns>The tab that was clicked, or −1.</returns>
    public static int Tabs(Rect row, IReadOnlyList<string> labels, int active, float gap)
    {
        var clicked = -1;
        var width = (row.Width - (labels.Count - 1) * gap) / labels.Count;
        for (var i = 0; i < labels.Count; i++)
            if (Tab(new Rect(row.X + i * (width + gap), row.Y, width, row.Height), labels[i], i == active)) clicked = i;
        UiShape.Rounded(new Rect(row.X, row.Bottom, row.Width, 2), TabOn);
        return clicked;
    }

    /// <summary>A message over the dimmed screen. The title is translated here, the message by the caller.</summary>
    /// <returns>True when it is dismissed, by its button or by Return or Escape.</returns>
    public static bool Alert(string message, string title)
    {
        var screen = new Rect(0, 0, UiScale.Width, UiScale.Height);
        Gui.Claim(screen);
        UiShape.Rounded(screen, Dim);
        var style = _alert ??= AlertStyle();
        var height = Math.Max(style.Height(message, AlertWidth - 36), 44) + Header + 2 * Pad + AlertFooter;
        var box = new Rect(screen.Center.X - AlertWidth / 2, screen.Center.Y - height / 2, AlertWidth, height);
        PaintDark(box, Loc.T(title), AlertFooter);
        var body = Body(box, AlertFooter);
        Gui.Label(body with { X = body.X + 6, Width = body.Width - 12 }, message, style);
        var footer = Footer(box, AlertFooter);
        var pressed = UiButton.Draw(new Rect(footer.Center.X - 70, footer.Y + 11, 140, 34), Loc.T("ĐÓNG"));
        if (Gui.Current is not { Type: EventType.KeyDown, Key: Key.Return or Key.KeypadEnter or Key.Escape } key) return pressed;
        key.Use();
        return true;
    }

    /// <returns>Whether there is a logo to draw.</returns>
    public static bool Logo(Rect area)
    {
        var logo = ArtLibrary.Bundled("Ui/Login", "logo");
        Gui.DrawSprite(area, logo, Engine.Fit.Inside);
        return logo != null;
    }

    /// <summary>Draws the game's logo at the top, if there is one and the screen is high enough, and gives the top of the panel below it.</summary>
    public static float StackUnderLogo(Rect safe, float panelHeight, out bool hasLogo)
    {
        var width = Math.Min(LogoWidth, safe.Width - 40);
        var logo = new Rect(safe.Center.X - width / 2, safe.Y + MathF.Round(safe.Height * StackTop), width, width / LogoAspect);
        hasLogo = safe.Height >= LeastStackHeight && Logo(logo);
        return hasLogo ? logo.Bottom + LogoGap : safe.Y + Math.Max(0, safe.Height - panelHeight) * 0.35f;
    }

    /// <summary>The ear at both ends, and its last column stretched between them.</summary>
    static void PaintBar(Rect box, Texture ear)
    {
        var (width, height) = (ear.Width * BarScale, ear.Height * BarScale);
        var bar = new Rect(box.X + EarOut, box.Y + BarTop, box.Width - 2 * EarOut, height);
        Gui.DrawUv(bar, ear, new Rect((width - 0.5f) / width, 0, 0.01f / width, 1));
        Gui.DrawUv(new Rect(bar.X - width + EarLap, bar.Y, width, height), ear, new Rect(0, 0, 1, 1));
        Gui.DrawUv(new Rect(bar.Right - EarLap, bar.Y, width, height), ear, new Rect(1, 0, -1, 1));
    }

    internal static void Tinted(Rect rect, string? text, GuiStyle style, Color color)
    {
        if (!Gui.Painting || string.IsNullOrEmpty(text)) return;
        var tint = Gui.Color;
        Gui.Color = color.WithAlpha(color.A * tint.A);
        Gui.Label(rect, text, style);
        Gui.Color = tint;
    }

    internal static GuiStyle ClippedText(int size)
    {
        var style = UiSkin.TextStyle(size);
        style.Clip = true;
        return style;
    }

    static GuiStyle TitleStyle => _title ??= ClippedText(16);

    static GuiStyle AlertStyle()
    {
        var style = UiSkin.TextStyle(15, color: UiSkin.Cream);
        style.WordWrap = true;
        return style;
    }

    static GuiStyle CardStyle
    {
        get
        {
            var texture = TexelArt.Keep(ref _cardTexture, () => TexelArt.Make(36, 36, (x, y) => Color.White.WithAlpha(
                TexelArt.Smooth((Math.Min(Math.Min(x, y), 35 - Math.Max(x, y)) + 1f) / CardFeather))));
            _card ??= new GuiStyle { Border = Border.All(CardFeather) };
            _card.Normal.Background = texture;
            return _card;
        }
    }

    /// <summary>Opaque at one end and clear at the other.</summary>
    static Texture Ramp(ref Texture? cached, bool solidAtTop) => cached is { Alive: true }
        ? cached
        : cached = TexelArt.Make(1, 32, (_, y) => Color.White.WithAlpha(TexelArt.Smooth(solidAtTop ? y / 31f : 1 - y / 31f)));
}
