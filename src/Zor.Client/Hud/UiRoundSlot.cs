namespace Zor.Client;

/// <summary>
/// A round slot of the touch layout's action bar: icon in a gold rim, the shade and seconds of a cool-down, and a count. Its
/// bar shows it anew every frame, <see cref="Show"/> or <see cref="ShowEmpty"/> first.
/// </summary>
public sealed class UiRoundSlot
{
    static readonly Rect Mirrored = new(1, 0, -1, 1);

    readonly UiRoundButton _button;
    readonly RawImageNode _icon, _arrow, _rim;
    readonly Node _shadeClip;
    readonly ImageNode _shade;
    readonly TextNode _seconds, _count, _caption;
    Vector2 _size;

    public UiRoundSlot(Node parent, string name, Action click)
    {
        _button = UiRoundButton.Create(parent, name);
        (_button.Clicked, _button.Repeats) = (click, true);
        var root = _button.Root;
        _icon = new RawImageNode("RoundIcon", root);
        _arrow = new RawImageNode("Arrow", root);
        _rim = new RawImageNode("Rim", root) { Texture = RoundButton.RimTexture };
        _shadeClip = new Node("ShadeClip", root) { Masks = true };
        _shade = new ImageNode("Shade", _shadeClip) { Sprite = UiSprites.Disc };
        _seconds = UiText.Make(root, "Cooldown", 22, HudPaint.SkinText);
        _count = UiText.Make(root, "Count", 13, Color.White);
        _count.Outline = HudPaint.TextRim;
        _caption = UiText.Make(root, "Caption", 11, Color.White);
    }

    public void SetVisible(bool visible) => _button.Root.Active = visible;

    /// <summary>The label stands in for a missing icon.</summary>
    public void Show(Rect rect, Texture? icon, string label, float alpha, float iconAlpha, bool rim)
    {
        _size = rect.Size;
        _button.Show(rect, null, icon != null ? "" : label, "", false);
        _button.Root.GroupAlpha = alpha;
        (_icon.Visible, _icon.Texture) = (icon != null, icon);
        _icon.Color = Color.White.Shaded(_button.Held ? 0.7f : 1).WithAlpha(iconAlpha);
        UiPlace.At(_icon, new Rect(Vector2.Zero, _size).Grown(-2));
        ShowRim(rim ? 1 : 0);
    }

    public void ShowEmpty(Rect rect)
    {
        _size = rect.Size;
        _button.ShowEmpty(rect, Color.Black.WithAlpha(0.3f));
        _button.Root.GroupAlpha = 1;
        _icon.Visible = false;
        ShowRim(0.45f);
        Cooldown(0, 0, "", 22, false);
        Count("", 13);
    }

    /// <summary>The shade covers the lower part of the disc, as much as is left of the rest.</summary>
    public void Cooldown(float fraction, float shadeAlpha, string seconds, float fontSize, bool outlined)
    {
        fraction = Math.Clamp(fraction, 0, 1);
        _shadeClip.Active = fraction > 0;
        var shaded = fraction * _size.Y;
        UiPlace.At(_shadeClip, new Rect(0, _size.Y - shaded, _size.X, shaded));
        UiPlace.At(_shade, new Rect(0, shaded - _size.Y, _size.X, _size.Y));
        _shade.Color = Color.Black.WithAlpha(shadeAlpha);
        (_seconds.Text, _seconds.Size) = (seconds, fontSize);
        (_seconds.Color, _seconds.Outline) = outlined ? (Color.White, HudPaint.TextRim) : (HudPaint.SkinText, (Outline?)null);
    }

    /// <summary>In the lower part; the seconds then stand above it.</summary>
    public void Count(string text, float fontSize)
    {
        var top = 0.92f * _size.Y - fontSize;
        (_count.Text, _count.Size) = (text, fontSize);
        UiPlace.At(_count, new Rect(0, top, _size.X, fontSize));
        UiPlace.At(_seconds, new Rect(0, 0, _size.X, text.Length > 0 ? top : _size.Y));
    }

    /// <summary>Turns the slot into an arrow with a caption; the picture points left.</summary>
    public void Arrow(Texture? art, bool pointsRight, string caption)
    {
        var height = MathF.Round(0.4f * _size.Y);
        var width = MathF.Round(height * 9 / 15);
        (_arrow.Visible, _arrow.Texture, _arrow.Uv) = (art != null, art, pointsRight ? Mirrored : Rect.Whole);
        UiPlace.At(_arrow, new Rect(MathF.Round((_size.X - width) / 2), MathF.Round(0.44f * _size.Y - height / 2), width, height));
        _caption.Text = caption;
        _caption.Visible = true;
        UiPlace.At(_caption, new Rect(0, 0.64f * _size.Y, _size.X, 0.3f * _size.Y));
    }

    void ShowRim(float alpha)
    {
        _rim.Color = Color.White.WithAlpha(alpha);
        UiPlace.At(_rim, new Rect(Vector2.Zero, _size));
        _arrow.Visible = _caption.Visible = false;
    }
}
