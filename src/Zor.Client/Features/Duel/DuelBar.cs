namespace Zor.Client;

/// <summary>Opponent and time left of a running duel, under the opponent's health, with the button that gives it up.</summary>
public sealed class DuelBar
{
    const float Width = 300, ButtonWidth = 90, TextWidth = Width - ButtonWidth - 20;

    static readonly Color Tint = new(1, 0.62f, 0.52f);

    static float Height => TouchMenu.Wanted ? 46 : 34;

    readonly ImageNode _plate;
    readonly TextNode _opponent, _time;
    readonly UiButtonParts _button;
    readonly Wording<string> _opponentText = new(name => "⚔ " + name);
    readonly Wording<int> _timeText = new(seconds => "  ·  " + DuelText.Clock(seconds));
    Request _surrender;

    public DuelBar(Node parent)
    {
        _plate = UiControls.Panel(parent, "DuelBar", UiSprites.Box, Color.White, true);
        _opponent = UiText.Make(_plate, "Opponent", 14, HudPaint.SkinText * Tint, TextAnchor.UpperLeft);
        _opponent.Overflow = TextOverflow.Ellipsis;
        _time = UiText.Make(_plate, "Time", 14, HudPaint.SkinText * Tint, TextAnchor.UpperLeft);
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
        _opponent.Text = _opponentText.For(opponent);
        _time.Text = _timeText.For((int)Math.Ceiling(Math.Max(0, secondsLeft)));
        // The time follows the name, which is shortened where both don't fit.
        var time = _time.PreferredWidth(_time.Text);
        var room = new Rect(10, Height / 2 - 10, TextWidth - time, 20);
        UiPlace.At(_opponent, room);
        UiPlace.At(_time, room with { X = room.X + Math.Min(room.Width, _opponent.PreferredWidth(_opponent.Text)), Width = time });
        _button.Label.Text = Loc.T("Đầu hàng");
    }
}
