namespace Zor.Client;

/// <summary>
/// A square slot of the desktop's action bar: icon or label, the shade and seconds of a cool-down, a count, and the key that
/// does the same. It keeps nothing of the game; its bar shows it anew every frame, <see cref="Show"/> first.
/// </summary>
public sealed class UiSquareSlot
{
    readonly UiButtonParts _parts;
    readonly ImageNode _icon, _shade;
    readonly TextNode _seconds, _count;
    readonly UiKeyHint _key;
    Vector2 _size;

    public UiSquareSlot(Node parent, string name, Action click)
    {
        _parts = UiControls.Button(parent, name, "", 14, click);
        _parts.Button.Repeats = true;
        _parts.Label.Wrap = true;
        _icon = new ImageNode("Icon", _parts.Root);
        _shade = UiControls.Panel(_parts.Root, "Cooldown", null, Color.Black, false);
        _shade.Visible = false;
        _seconds = UiText.Make(_parts.Root, "Seconds", 22, Color.White);
        _count = UiText.Make(_parts.Root, "Count", 13, Color.White);
        _count.Outline = HudPaint.TextRim;
        _key = new UiKeyHint(_parts.Root);
    }

    /// <summary>Replaces the look of the skin's buttons.</summary>
    public Sprite? Frame { get; init; }

    public void SetVisible(bool visible) => _parts.Root.Active = visible;

    /// <summary>A place that holds nothing and can't be pressed.</summary>
    public void ShowEmpty(Rect rect, Color face, string key, float keyAlpha)
    {
        ShowFace(rect, face, isEmpty: true, key, keyAlpha);
        _icon.Visible = _parts.Label.Visible = false;
    }

    /// <summary>The label stands in for a missing icon.</summary>
    public void Show(Rect rect, Color face, Sprite? icon, float inset, float iconAlpha, string label, float labelSize, string key)
    {
        ShowFace(rect, face, isEmpty: false, key, 1);
        _icon.Visible = icon != null;
        if (icon != null)
        {
            (_icon.Sprite, _icon.Color) = (icon, Color.White.WithAlpha(iconAlpha));
            UiPlace.At(_icon, ItemView.IconFit(new Rect(Vector2.Zero, _size), icon, inset));
        }

        _parts.Label.Visible = icon == null;
        (_parts.Label.Text, _parts.Label.Size, _parts.Label.Color) = (label, labelSize, (face * UiSkin.Cream).WithAlpha(face.A));
    }

    /// <summary>The shade covers the lower part, as much as is left of the rest.</summary>
    public void Cooldown(float fraction, float shadeAlpha, string seconds, float fontSize, bool outlined)
    {
        fraction = Math.Clamp(fraction, 0, 1);
        _shade.Visible = fraction > 0;
        _shade.Color = Color.Black.WithAlpha(shadeAlpha);
        UiPlace.At(_shade, new Rect(0, _size.Y * (1 - fraction), _size.X, _size.Y * fraction));
        (_seconds.Text, _seconds.Size, _seconds.Outline) = (seconds, fontSize, outlined ? HudPaint.TextRim : null);
    }

    /// <summary>In the lower part; the seconds then stand above it, beside the key.</summary>
    public void Count(string text, float fontSize)
    {
        var top = 0.92f * _size.Y - fontSize;
        (_count.Text, _count.Size) = (text, fontSize);
        UiPlace.At(_count, new Rect(0, top, _size.X, fontSize));
        UiPlace.At(_seconds, new Rect(0.4f * _size.X, 0, 0.6f * _size.X, top));
    }

    void ShowFace(Rect rect, Color face, bool isEmpty, string key, float keyAlpha)
    {
        _size = rect.Size;
        UiPlace.At(_parts.Root, rect);
        var tinted = face.WithAlpha(1) != Color.White;
        (_parts.Image.Sprite, _parts.Image.Sliced) = (Frame ?? (isEmpty ? UiSprites.Box : tinted ? UiSprites.Face : UiSprites.Button), Frame == null);
        _parts.Image.Color = face;
        _parts.Button.Interactable = !isEmpty;
        _parts.Button.Look = isEmpty ? ButtonLook.None : Frame != null ? ButtonLook.Tint : ButtonLook.SpriteSwap;
        _key.Show(_size, key, bottom: false, keyAlpha);
    }
}
