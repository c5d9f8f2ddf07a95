namespace Zor.Client;

/// <summary>The red dot on a button's rim that tells of something new.</summary>
public sealed class UiBadge(Node parent)
{
    const float LeastSize = 11, Share = 0.26f, Diagonal = 0.7071f;

    readonly ImageNode _back = new("BadgeBack", parent) { Sprite = UiSprites.Disc, Color = Color.Black.WithAlpha(0.7f) };
    readonly ImageNode _dot = new("Badge", parent) { Sprite = UiSprites.Disc, Color = new(0.9f, 0.22f, 0.2f) };

    /// <summary>At the upper right of the circle in the button.</summary>
    public void Show(Rect button, bool visible)
    {
        _dot.Visible = _back.Visible = visible;
        if (!visible) return;
        var least = Math.Min(button.Width, button.Height);
        var (side, away) = (Math.Max(LeastSize, MathF.Round(Share * least)), least / 2 * Diagonal);
        var place = new Rect(button.Center + new Vector2(away - side / 2, -away - side / 2), new Vector2(side));
        _dot.PlaceAt(place);
        _back.PlaceAt(place.Grown(1));
    }
}
