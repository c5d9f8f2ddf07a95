namespace Zor.Client;

/// <summary>Opponent and time left of a running duel, under the opponent's health, with the button that gives it up.</summary>
public sealed class DuelBar
{
    const float Width = 300, ButtonWidth = 90;

    static readonly Color Tint = new(1, 0.62f, 0.52f);

    static float Height => TouchMenu.Wanted ? 46 : 34;

    readonly ImageNode _plate;
    readonly TextNode _label;
    readonly UiButtonParts _button;
    readonly Wording<(string Opponent, int Seconds)> _text = new(told => "⚔ " + told.Opponent + "  ·  " + DuelText.Clock(told.Seconds));
    Request _surrender;

    public DuelBar(Node parent)
    {
        _plate = UiControls.Panel(parent, "DuelBar", UiSprites.Box, Color.White, true);
        _label = UiText.Make(_plate, "Text", 14, HudPaint.SkinText * Tint, TextAnchor.UpperLeft);
        _label.Overflow = TextOverflow.Clip;
        UiPlace.At(_label, new Rect(10, Height / 2 - 10, Width - ButtonWidth - 20, 20));
        _button = UiControls.Button(_plate, "Surrender", "", 14, () => _surrender.Ask());
        UiPlace.At(_button.Root, new Rect(Width - ButtonWidth - 6, 5, ButtonWidth, Height - 10));
    }

    /// <summary>Below the effects on the target. On touch screens buttons reach there: it stands left of their second row, or below it where there is no room.</summary>
    public static Rect Bounds
    {
        get
        {
            var plate = HudLayout.TargetPlate(HudLayout.Safe);
            var bar = new Rect(plate.Center.X - Width / 2, plate.Bottom + 30, Width, Height);
            if (!TouchMenu.Wanted) return bar;
            // The chaos void's button and both gifts lengthen the row.
            var row = TouchMenu.RowRect;
            var left = row.X - 3 * (TouchMenu.RowButtonSize + 6) - 6 - Width;
            return left > HudLayout.PartyWidth ? bar with { X = left, Y = row.Bottom - Height } : bar with { Y = row.Bottom + 6 };
        }
    }

    public bool TakeSurrender() => _surrender.Take();

    public void Tick(bool visible, string opponent, double secondsLeft)
    {
        _plate.Active = visible;
        if (!visible) return;
        WorldBand.Place(_plate, Bounds);
        _label.Text = _text.For((opponent, (int)Math.Ceiling(Math.Max(0, secondsLeft))));
        _button.Label.Text = Loc.T("Đầu hàng");
    }
}
