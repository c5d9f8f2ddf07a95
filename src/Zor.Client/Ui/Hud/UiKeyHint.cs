namespace Zor.Client;

/// <summary>A small cap with the key that does the same as a canvas button; touch screens have no keys.</summary>
public sealed class UiKeyHint
{
    const float TextSize = 15, RoomySlot = 48;

    internal static readonly Color TextColor = new(1, 0.9f, 0.55f);

    readonly ImageNode _plate;
    readonly TextNode _text;

    public UiKeyHint(Node button)
    {
        _plate = new ImageNode("Key", button) { Active = false };
        _text = UiText.Make(_plate, "Text", TextSize, TextColor);
    }

    public bool Visible => _plate.Active;

    /// <param name="bottom">In the middle of the lower edge, else in the upper left corner.</param>
    public void Show(Vector2 size, string? key, bool bottom, float alpha)
    {
        _plate.Active = !TouchInput.Wanted && !string.IsNullOrEmpty(key);
        if (!_plate.Active) return;
        // In the corner of a small slot a full cap would hide the picture.
        var scale = bottom ? 1 : Math.Min(1, size.X / RoomySlot);
        (_text.Text, _text.Size) = (key!, MathF.Round(TextSize * scale));
        var plate = KeyHint.Plate(size, _text.PreferredWidth(key!) / scale, bottom);
        _plate.PlaceAt(plate with { Width = plate.Width * scale, Height = plate.Height * scale });
        _plate.Color = KeyHint.PlateColor(bottom, alpha);
        _text.Color = TextColor.WithAlpha(alpha);
    }
}
