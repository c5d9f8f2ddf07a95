namespace Zor.Client;

/// <summary>
/// The round buttons of the canvas HUD: a shaded disc with an icon, a label, the key that does the same and a red badge.
/// Made once, shown anew every frame.
/// </summary>
public sealed class UiRoundButton : UiPressable
{
    /// <summary>Longer labels are written smaller, down to this size.</summary>
    const int LeastLabel = 8;

    readonly ImageNode _face, _glow, _icon;
    readonly TextNode _label;
    readonly UiKeyHint _key;
    readonly UiBadge _badge;

    UiRoundButton(Node parent, string name) : base(parent, name)
    {
        _face = Disc(Root, "Face", RoundButton.SoftRim);
        _glow = new ImageNode("Glow", Root) { Sprite = UiSprites.Glow };
        _icon = new ImageNode("Icon", Root) { KeepAspect = true, Visible = false };
        _label = UiText.Make(Root, "Label", 14, UiSkin.Light);
        // Long labels reach over the disc.
        _label.Outline = HudPaint.TextRim;
        _key = new UiKeyHint(Root);
        _badge = new UiBadge(Root);
    }

    /// <summary>Fingers aim less well.</summary>
    public static float TouchSlop => TouchInput.Wanted ? 4 : 0;

    protected override float Slop => TouchSlop;

    public static UiRoundButton Create(Node parent, string name) => new(parent, name);

    public void Show(Rect rect, Sprite? icon, string? label, string? key, bool badge)
    {
        Place(rect);
        _face.Visible = _glow.Visible = true;
        Root.Color = ShadowColor;
        _face.PlaceAt(2, 2, rect.Width - 4, rect.Height - 4);
        _glow.PlaceAt(2, 2, rect.Width - 4, rect.Height - 4);
        _label.Text = label ?? "";
        _key.Show(rect.Size, key, bottom: true, alpha: 1);
        if (icon != null) ShowIcon(rect.Size, icon);
        else
        {
            _icon.Visible = false;
            _label.Size = RoundButton.LabelSize(Math.Min(rect.Width, rect.Height), _label.Text);
            _label.Alignment = TextAnchor.MiddleCenter;
            _label.FillParent();
        }

        _badge.Show(new Rect(Vector2.Zero, rect.Size), badge);
        Shade();
    }

    /// <summary>A place that holds nothing yet.</summary>
    public void ShowEmpty(Rect rect, Color color)
    {
        Place(rect);
        _face.Visible = _glow.Visible = _icon.Visible = false;
        _label.Text = "";
        _key.Show(rect.Size, "", bottom: true, alpha: 1);
        _badge.Show(default, false);
        Root.Color = color;
    }

    /// <summary>The cap of the key hangs over the disc's lower edge.</summary>
    protected override bool Contains(Vector2 point) => base.Contains(point) || _key.Contains(point);

    protected override void Shade()
    {
        var shade = Held ? HeldShade : 1;
        _face.Color = RoundButton.SoftRim.Shaded(shade);
        _glow.Color = RoundButton.SoftCentre.Shaded(shade);
        _icon.Color = Color.White.Shaded(shade);
    }

    /// <summary>Icon and label are centred together as one block, above the key that would cover the label.</summary>
    void ShowIcon(Vector2 size, Sprite icon)
    {
        var least = Math.Min(size.X, size.Y);
        var labelled = _label.Text.Length > 0;
        _label.Size = RoundButton.IconLabelSize(least);
        while (_label.Size > LeastLabel && _label.PreferredWidth(_label.Text) > size.X) _label.Size--;
        _label.Alignment = TextAnchor.UpperCenter;
        var side = MathF.Round(least * (labelled ? 0.46f : 0.6f));
        var labelHeight = labelled ? _label.PreferredHeight(_label.Text, float.PositiveInfinity) : 0;
        var room = labelled && _key.Visible ? size.Y - KeyHint.Overlap : size.Y;
        var top = MathF.Round((room - side - labelHeight) / 2);
        (_icon.Sprite, _icon.Visible) = (icon, true);
        _icon.PlaceAt(MathF.Round(size.X / 2 - side / 2), top, side, side);
        _label.PlaceAt(0, top + side, size.X, labelHeight);
    }
}
