/*
 * Show stores a text with its end time, and Draw paints it afresh in each painting pass until
 * then. Fit shortens it to the room of two lines and keeps its last result, as the search measures
 * the text several times. An ended message isn't erased: Message and Until still hold it, and Draw
 * just returns.
 */
namespace Zor.Client;

/// <summary>The short message in the middle of the screen; a newer one replaces it.</summary>
public sealed class NoticeLine
{
    const float PadX = 96, PadY = 7, Widest = 760;
    const int MostLines = 2;

    static readonly Color Rim = UiSkin.Gold, Ink = UiSkin.Cream;

    /// <summary>
    /// Built from the skin's label at first use and shared from then on.
    /// </summary>
    static GuiStyle? _style;

    /// <summary>The message as it was asked for and as it fits on its plate.</summary>
    (string Message, float Width, string Shown) _fitted = ("", 0, "");

    public string Message { get; private set; } = "";
    public double Until { get; private set; }

    static GuiStyle Style
    {
        get
        {
            if (_style != null) return _style;
            _style = new GuiStyle(Gui.Skin.Label)
            {
                Alignment = TextAnchor.MiddleCenter,
                FontSize = 15,
                FontStyle = FontStyle.Bold,
                WordWrap = true,
                Clip = true,
            };
            _style.SetTextColor(Ink);
            return _style;
        }
    }

    public void Show(string message, double seconds) => (Message, Until) = (message, Clock.Now + seconds);

    /// <summary>It fades at its end.</summary>
    /// <param name="topFor">How high it may begin when it reaches so far to the right.</param>
    public void Draw(Func<float, float> topFor)
    {
        if (Clock.Now >= Until || Message.Length == 0 || !Gui.Painting) return;
        // Full until the last half second; with 0.25 seconds left it is 0.5.
        var alpha = (float)Math.Clamp((Until - Clock.Now) * 2, 0, 1);
        // On a screen 1280 wide the plate's limit of 760, less 192 for both pads, leaves 568 for
        // the text.
        var widest = Math.Min(UiScale.Width - 16, Widest) - 2 * PadX;
        var text = Fit(Message, widest);
        var width = Math.Min(widest, MathF.Ceiling(Style.Size(text).X) + 4);
        var height = MathF.Ceiling(Style.Height(text, width));
        // Asked with the right edge of the text, without the pad: 400 wide on a screen of 1280
        // gives 840.
        var top = topFor((UiScale.Width + width) / 2);
        var plate = new Rect((UiScale.Width - width) / 2 - PadX - 1, top - 1, width + 2 * PadX + 2, height + 2 * PadY + 4);
        UiGradient.FadeEdges(plate, HudPaint.Plate.WithAlpha(0.9f * alpha));
        UiGradient.FadeEdges(plate with { Height = 1 }, Rim.WithAlpha(alpha));
        UiGradient.FadeEdges(plate with { Y = plate.Bottom - 1, Height = 1 }, Rim.WithAlpha(alpha));
        PanelText.Label(plate with { X = plate.X + PadX, Width = width + 2 }, text, Style, Color.White.WithAlpha(alpha));
    }

    /// <summary>At most two lines; a longer message ends in dots.</summary>
    internal string Fit(string message, float width)
    {
        if (_fitted.Message == message && _fitted.Width == width) return _fitted.Shown;
        // The height of one sample line, taken twice, with one unit of slack.
        var room = MostLines * Style.Height("Ag", width) + 1;
        var shown = message;
        if (Style.Height(message, width) > room)
        {
            var (fits, tooLong) = (0, message.Length);
            // Halves the range between a length that fits, or 0, and one that is too long: from 0
            // and 100 it tries 50, then 75 or 25, until the two are neighbours. If no length fits,
            // the dots stand alone.
            while (fits + 1 < tooLong)
            {
                var middle = (fits + tooLong) / 2;
                if (Style.Height(Shortened(middle), width) <= room) fits = middle;
                else tooLong = middle;
            }

            shown = Shortened(fits);
        }

        _fitted = (message, width, shown);
        return shown;

        string Shortened(int length) => message[..length].TrimEnd() + "…";
    }
}
