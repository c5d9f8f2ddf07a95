/*
 * Shows either a picture or a coloured disc with a label in the rectangle given to Show, and
 * shades it while held. Show stores the fill before it calls Shade, which works out the colours
 * from it.
 */
namespace Zor.Client;

/// <summary>The big attack and switch buttons of touch screens: a picture, or a coloured disc with a label.</summary>
public sealed class UiDiscButton : UiPressable
{
    readonly ImageNode _face, _art;
    readonly TextNode _label;
    Color _fill;

    UiDiscButton(Node parent, string name, float fontSize) : base(parent, name)
    {
        _face = Disc(Root, "Face", Color.White);
        _art = new ImageNode("Art", Root) { KeepAspect = true, ClickTarget = true, Visible = false };
        _label = UiText.Make(Root, "Label", fontSize, Color.White);
    }

    public static UiDiscButton Create(Node parent, string name, float fontSize) => new(parent, name, fontSize);

    public void Show(Rect rect, Sprite? art, string? label, Color fill)
    {
        Place(rect);
        _fill = fill;
        _art.Sprite = art;
        _art.Visible = art != null;
        // Root and face are seen only without a picture; with one, the picture stands alone.
        Root.Visible = _face.Visible = art == null;
        // Inset by 2 on every side, so a button 60 wide has a face of 56.
        _face.PlaceAt(2, 2, rect.Width - 4, rect.Height - 4);
        _label.Text = art == null ? label ?? "" : "";
        Shade();
    }

    protected override void Shade()
    {
        var shade = Held ? HeldShade : 1;
        _face.Color = _fill.Shaded(shade);
        _art.Color = Color.White.Shaded(shade);
    }
}
