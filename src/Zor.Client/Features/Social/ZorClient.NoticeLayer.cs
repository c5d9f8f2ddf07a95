namespace Zor.Client;

/// <summary>The short messages in the middle of the screen, and the change of the own combat power.</summary>
public sealed partial class ZorClient
{
    partial class CharacterScope
    {
        public readonly NoticeBoard Notices = new();
    }

    const float NoticePadX = 96, NoticePadY = 7, WidestNotice = 760;
    const int NoticeLines = 2;

    static readonly Color NoticeRim = new(0.93f, 0.66f, 0.24f), NoticeText = new(1, 0.93f, 0.78f);

    static GuiStyle? _noticeStyle, _powerStyle;

    /// <summary>The notice as it was asked for and as it fits on its plate.</summary>
    (string Message, float Width, string Shown) _fittedNotice = ("", 0, "");

    static GuiStyle NoticeStyle
    {
        get
        {
            if (_noticeStyle != null) return _noticeStyle;
            _noticeStyle = new GuiStyle(Gui.Skin.Label)
            {
                Alignment = TextAnchor.MiddleCenter,
                FontSize = 15,
                FontStyle = FontStyle.Bold,
                WordWrap = true,
                Clip = true,
            };
            _noticeStyle.SetTextColor(NoticeText);
            return _noticeStyle;
        }
    }

    /// <summary>Under the lines about the own character; it fades at its end.</summary>
    void DrawNoticeLayer()
    {
        if (Clock.Now >= _connection.Lines.NoticeUntil || _connection.Lines.Notice.Length == 0 || !Gui.Painting) return;
        var alpha = (float)Math.Clamp((_connection.Lines.NoticeUntil - Clock.Now) * 2, 0, 1);
        var widest = Math.Min(UiScale.Width - 16, WidestNotice) - 2 * NoticePadX;
        var text = FitNotice(_connection.Lines.Notice, widest);
        var width = Math.Min(widest, MathF.Ceiling(NoticeStyle.Size(text).X) + 4);
        var height = MathF.Ceiling(NoticeStyle.Height(text, width));
        var top = Math.Max(HudLayout.PlayerLine(HudLayout.Safe, PlayerHudLines).Y, _connection.Duel.Running ? DuelBar.Bounds.Bottom + 4 : 0);
        if (!_topCollapsed) top = Math.Max(top, BottomOfTopButtons((UiScale.Width + width) / 2));
        var plate = new Rect((UiScale.Width - width) / 2 - NoticePadX - 1, top - 1, width + 2 * NoticePadX + 2, height + 2 * NoticePadY + 4);
        UiGradient.FadeEdges(plate, HudPlateColor.WithAlpha(0.9f * alpha));
        UiGradient.FadeEdges(plate with { Height = 1 }, NoticeRim.WithAlpha(alpha));
        UiGradient.FadeEdges(plate with { Y = plate.Bottom - 1, Height = 1 }, NoticeRim.WithAlpha(alpha));
        DrawTinted(plate with { X = plate.X + NoticePadX, Width = width + 2 }, text, NoticeStyle, Color.White.WithAlpha(alpha));
    }

    /// <summary>On touch screens and in narrow windows the buttons at the top reach into the middle. 0 left of all of them.</summary>
    float BottomOfTopButtons(float x)
    {
        var second = SecondRowPlace(HudLayout.Safe);
        return x > second.X ? second.Bottom : x > _topRowPlace.X ? _topRowPlace.Bottom : 0;
    }

    /// <summary>At most two lines; a longer message ends in dots.</summary>
    string FitNotice(string message, float width)
    {
        if (_fittedNotice.Message == message && _fittedNotice.Width == width) return _fittedNotice.Shown;
        var room = NoticeLines * NoticeStyle.Height("Ag", width) + 1;
        var shown = message;
        if (NoticeStyle.Height(message, width) > room)
        {
            var (fits, tooLong) = (0, message.Length);
            while (fits + 1 < tooLong)
            {
                var middle = (fits + tooLong) / 2;
                if (NoticeStyle.Height(Shortened(middle), width) <= room) fits = middle;
                else tooLong = middle;
            }

            shown = Shortened(fits);
        }

        _fittedNotice = (message, width, shown);
        return shown;

        string Shortened(int length) => message[..length].TrimEnd() + "…";
    }

    static void DrawTinted(Rect place, string text, GuiStyle style, Color tint)
    {
        var before = Gui.Color;
        Gui.Color = tint;
        Gui.Label(place, text, style);
        Gui.Color = before;
    }
}
