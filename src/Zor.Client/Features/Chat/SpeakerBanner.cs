namespace Zor.Client;

/// <summary>Runs what loudspeakers say across the top of the screen, one line after the other.</summary>
public sealed class SpeakerBanner
{
    const int MostWaiting = 20;
    const double LineSeconds = 8;
    const float Top = 44, Width = 640, LeastWidth = 400, Height = 28, Pad = 8, TextSize = 14;

    const string Horn = "📢 ";
    static readonly string TextColor = ChatPanel.Hex(HudPaint.SkinText * new Color(1, 0.65f, 0.25f));

    readonly Queue<(string Name, string Text)> _waiting = [];
    readonly ImageNode _plate;
    readonly Node _window;
    readonly TextNode _name, _text;
    double _until;

    public SpeakerBanner(Node parent)
    {
        _plate = new ImageNode("SpeakerBanner", parent) { Color = Color.Black.WithAlpha(0.6f), Masks = true, ClickTarget = true, Active = false };
        _window = new Node("Window", _plate) { Masks = true };
        (_name, _text) = (Words("Name", _plate), Words("Text", _window));
    }

    /// <summary>The line that is shown; empty when there is none.</summary>
    public string Line { get; private set; } = "";

    /// <summary>Where the buttons at the top begin, which it leaves free while enough of it remains.</summary>
    public float Edge { get; set; } = float.PositiveInfinity;

    /// <summary>Below them, where it runs otherwise.</summary>
    public float Below { get; set; }

    /// <summary>When too many wait, the oldest are never shown.</summary>
    public void Say(string sender, string text)
    {
        if (_waiting.Count == MostWaiting) _waiting.Dequeue();
        // A horn stands before names only.
        _waiting.Enqueue((Horn + sender + ": ", text.ReplaceLineEndings(" ").Replace(Horn.Trim(), "")));
    }

    public void Tick(bool visible, double now)
    {
        if (visible && now >= _until)
        {
            var (name, text) = _waiting.TryDequeue(out var next) ? next : ("", "");
            Line = name + text;
            if (Line.Length > 0) (_until, _name.Text, _text.Text) = (now + LineSeconds, ChatRichText.Build(name, TextColor), ChatRichText.Build(text, TextColor));
        }

        _plate.Active = visible && Line.Length > 0;
        if (_plate.Active) Place(Math.Clamp(1 - (_until - now) / LineSeconds, 0, 1));
    }

    /// <summary>
    /// Words that are too long move to the left until their end has been seen. The name stays, or they could end like a line of
    /// somebody else.
    /// </summary>
    void Place(double passed)
    {
        var safe = HudLayout.Safe;
        var width = Math.Min(safe.Width - 40, Width);
        var left = safe.Center.X - width / 2;
        var top = safe.Y + Top;
        if (Edge - left > LeastWidth) width = Math.Min(width, Edge - left);
        else top = Math.Max(top, Below);
        UiPlace.At(_plate, new Rect(left, top, width, Height));
        var (name, length) = (_name.PreferredWidth(_name.Text), _text.PreferredWidth(_text.Text));
        UiPlace.At(_name, new Rect(Pad, 0, name, Height));
        UiPlace.At(_window, new Rect(Pad + name, 0, width - Pad - name, Height));
        var room = width - name - 2 * Pad;
        var way = length > room ? (length - room + 2 * Pad) * (float)passed : 0;
        UiPlace.At(_text, new Rect(-way, 0, length, Height));
    }

    static TextNode Words(string name, Node parent) => new(name, parent)
    {
        Size = TextSize,
        Style = FontStyle.Bold,
        Alignment = TextAnchor.MiddleLeft,
        Overflow = TextOverflow.Overflow,
        Rich = true,
        Sprites = UiText.Emotes,
    };
}
