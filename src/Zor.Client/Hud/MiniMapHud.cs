namespace Zor.Client;

/// <summary>The upper right corner: the small map with the own place under it, the money over it, and the name of the zone.</summary>
public sealed class MiniMapHud
{
    const float MoneyPad = 6, IconGap = 12;

    static Sprite? _stroke;

    readonly Node _root;
    readonly ImageNode _map;

    /// <summary>Plates and texts over the frame of the map.</summary>
    readonly WorldBand _over;

    readonly UiHits _hits;

    /// <param name="pressMoney">Given the number of the row.</param>
    public MiniMapHud(Node layer, Action openWorldMap, Action<int> pressMoney)
    {
        _root = UiPlace.Child(layer, "MiniMapHud");
        _map = UiControls.Panel(_root, "Map", null, Color.Clear, true);
        _map.Masks = true;
        _ = new CanvasButton(_map) { Click = openWorldMap };
        Inside = new WorldBand(UiPlace.Child(_map, "Inside"));
        Frame = new WorldBand(UiPlace.Child(_root, "Frame"));
        _over = new WorldBand(UiPlace.Child(_root, "Over"));
        _hits = new UiHits(_root, "MoneyHits", pressMoney);
    }

    /// <summary>Cut to the map's square, whose corner is its origin.</summary>
    public WorldBand Inside { get; }
    public WorldBand Frame { get; }

    public Node Root => _root;

    public void SetVisible(bool visible) => _root.Active = visible;

    public void Begin(Rect map)
    {
        UiPlace.At(_map, map);
        Inside.Begin();
        Frame.Begin();
        _over.Begin();
        _hits.Begin();
    }

    public void End()
    {
        Inside.End();
        Frame.End();
        _over.End();
        _hits.End();
    }

    public void Coords(Rect badge, string text, float fontSize)
    {
        _over.Raw(badge, UiGradient.FadeTexture, Rect.Whole, HudPaint.Plate);
        _over.Text(badge, text, fontSize, Color.White, TextAnchor.MiddleCenter, HudPaint.TextRim);
    }

    /// <summary>A long name makes its plate higher.</summary>
    public void Zone(Rect plate, string label, Color color, float fontSize)
    {
        var text = plate with { X = plate.X + 4, Width = plate.Width - 8 };
        text.Height = plate.Height = Math.Max(plate.Height, MathF.Ceiling(_over.Height(label, fontSize, text.Width)) + 5);
        _hits.Cover(plate);
        _over.Raw(plate, UiGradient.FadeTexture, Rect.Whole, HudPaint.Plate);
        _over.Text(text, label, fontSize, color, TextAnchor.MiddleCenter, HudPaint.TextRim, wrap: true);
    }

    /// <summary>The plus at the end says that a press brings more.</summary>
    public void MoneyRow(int index, Rect row, Sprite? icon, string amount, Color color, float fontSize)
    {
        var side = row.Height - 2 * MoneyPad;
        // A fortune must not run into the plus.
        fontSize = HudPaint.Fit(_over, amount, fontSize, 8, row.Width - 2 * MoneyPad - 2 * side - IconGap - 6);
        var width = side + IconGap + MathF.Ceiling(_over.Width(amount, fontSize)) + 2;
        var plus = new Rect(row.Right - MoneyPad - side, row.Y + MoneyPad, side, side);
        var content = new Rect(Math.Max(row.X + MoneyPad, Math.Min(row.Center.X - width / 2, plus.X - 4 - width)), plus.Y, width, side);
        _over.Raw(row, UiGradient.FadeTexture, Rect.Whole, HudPaint.Plate);
        var place = content with { Width = side };
        if (icon != null) _over.Image(ItemView.IconFit(place, icon), icon, Color.White);
        _over.Text(content with { X = place.Right + IconGap, Width = content.Width - side - IconGap }, amount, fontSize, color, TextAnchor.MiddleLeft);
        DrawPlus(plus);
        _hits.Add(row, index);
    }

    void DrawPlus(Rect button)
    {
        _over.Sliced(button, UiSprites.Button, Color.White);
        float arm = MathF.Round(0.26f * button.Width), thick = Math.Max(2, MathF.Round(0.1f * button.Width));
        var (x, y) = (MathF.Round(button.Center.X), MathF.Round(button.Center.Y));
        _stroke ??= Sprite.Whole(Texture.White);
        _over.Image(new Rect(x - arm, y - thick / 2, 2 * arm, thick), _stroke, UiSkin.Light);
        _over.Image(new Rect(x - thick / 2, y - arm, thick, 2 * arm), _stroke, UiSkin.Light);
    }
}
