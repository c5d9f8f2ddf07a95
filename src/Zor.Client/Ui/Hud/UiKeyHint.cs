namespace Zor.Client;

/// <summary>A small cap with the key that does the same as a canvas button; touch screens have no keys.</summary>
public sealed class UiKeyHint
{
    internal static readonly Color TextColor = new(1, 0.9f, 0.55f);

    readonly ImageNode _plate;
    readonly TextNode _text;

    public UiKeyHint(Node button)
    {
        _plate = new ImageNode("Key", button) { Active = false, ClickTarget = true };
        _text = UiText.Make(_plate, "Text", 15, TextColor);
    }

    public bool Visible => _plate.Active;

    public bool Contains(Vector2 point) => Visible && _plate.CanvasRect.Contains(point);

    /// <param name="bottom">In the middle of the lower edge, else in the upper left corner.</param>
    public void Show(Vector2 size, string? key, bool bottom, float alpha)
    {
        _plate.Active = !TouchInput.Wanted && !string.IsNullOrEmpty(key);
        if (!_plate.Active) return;
        (_text.Text, _text.Size) = (key!, KeyHint.SizeOn(size, bottom));
        _plate.PlaceAt(KeyHint.Plate(size, _text.PreferredWidth(key!), bottom));
        _plate.Color = KeyHint.PlateColor(bottom, alpha);
        _text.Color = TextColor.WithAlpha(alpha);
    }
}
