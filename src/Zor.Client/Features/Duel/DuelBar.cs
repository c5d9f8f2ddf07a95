namespace Zor.Client;

/// <summary>Opponent and time left of a running duel, under the opponent's health, with the button that gives it up.</summary>
public sealed class DuelBar
{
    const float Width = 300, Height = 34, ButtonWidth = 90;

    static readonly Color Tint = new(1, 0.45f, 0.35f);

    readonly Node _root;
    readonly WorldBand _band;
    readonly UiButtonParts _button;
    readonly Wording<(string Opponent, int Seconds)> _text = new(told => "⚔ " + told.Opponent + "  ·  " + DuelText.Clock(told.Seconds));
    Request _surrender;

    public DuelBar(Node parent)
    {
        _root = UiPlace.Child(parent, "DuelBar");
        _band = new WorldBand(UiPlace.Child(_root, "Band"));
        _button = UiControls.Button(_root, "Surrender", "", 14, () => _surrender.Ask());
    }

    /// <summary>Below the effects on the target, and on touch screens left of the row of buttons with both gifts in it.</summary>
    public static Rect Bounds
    {
        get
        {
            var (plate, offer) = (HudLayout.TargetPlate(HudLayout.Safe), HudLayout.FirstTopUpButton(HudLayout.Safe));
            var x = plate.Center.X - Width / 2;
            if (TouchMenu.Wanted) x = Math.Min(x, offer.X - 2 * (offer.Width + 6) - 6 - Width);
            return new Rect(x, plate.Bottom + 30, Width, Height);
        }
    }

    public bool TakeSurrender() => _surrender.Take();

    public void Tick(bool visible, string opponent, double secondsLeft)
    {
        _root.Active = visible;
        if (!visible) return;
        var bar = Bounds;
        _band.Begin();
        _band.Sliced(bar, UiSprites.Box, Color.White);
        var text = _text.For((opponent, (int)Math.Ceiling(Math.Max(0, secondsLeft))));
        _band.Text(
            new Rect(bar.X + 10, bar.Y + 7, Width - ButtonWidth - 20, 20), text, 14, HudPaint.SkinText * Tint, TextAnchor.UpperLeft, clip: true);
        _band.End();
        _button.Label.Text = Loc.T("Đầu hàng");
        UiPlace.At(_button.Root, new Rect(bar.Right - ButtonWidth - 6, bar.Y + 5, ButtonWidth, 24));
    }
}
