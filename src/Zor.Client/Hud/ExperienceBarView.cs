using System.Globalization;

namespace Zor.Client;

/// <summary>The thin bar along the lower edge of the screen: how near the next level is. It lights up after a new level.</summary>
public sealed class ExperienceBarView
{
    static readonly Color Back = new(0, 0, 0, 0.55f), TextColor = new(0.92f, 0.94f, 0.96f);
    static readonly Color Fill = new(0.45f, 0.85f, 0.5f), Flash = new(1, 0.92f, 0.4f);

    readonly ImageNode _root, _fill;
    readonly TextNode _text;
    readonly Wording<(long Experience, long Required)> _label = new(told => ExperienceText.Label(told.Experience, told.Required));

    public ExperienceBarView(Node layer)
    {
        _root = UiControls.Panel(layer, "ExperienceBar", null, Back, true);
        _fill = UiControls.Panel(_root, "Fill", null, Fill, false);
        _text = UiText.Make(_root, "Text", 10, TextColor);
        _text.Outline = HudPaint.TextRim;
    }

    public void SetVisible(bool visible) => _root.Active = visible;

    public void Show(Rect rect, long experience, long required, bool flashing)
    {
        UiPlace.At(_root, rect);
        // The letters are higher than the bar, and below it the screen ends.
        UiPlace.At(_text, new Rect(0, -5, rect.Width, rect.Height));
        var fraction = ExperienceText.Fraction(experience, required);
        UiPlace.FillLeft(_fill, fraction);
        _fill.Active = fraction > 0;
        _fill.Color = flashing ? Flash : Fill;
        _text.Text = _label.For((experience, required));
    }
}

public static class ExperienceText
{
    /// <summary>0 while the server has not told what the next level takes.</summary>
    public static float Fraction(long experience, long required) =>
        required <= 0 ? 0 : (float)Math.Clamp((double)experience / required, 0, 1);

    public static string Label(long experience, long required) => required <= 0
        ? Loc.T("kinh nghiệm — đang chờ máy chủ")
        : string.Create(CultureInfo.InvariantCulture, $"{experience} / {required}  ({Fraction(experience, required) * 100:0.0}%)");
}
