namespace Zor.Client;

/// <summary>
/// Immediate drawing on a canvas: between <see cref="Begin"/> and <see cref="End"/> each call places the next element of a
/// pool, and what is left over is hidden. Whatever the order of the calls, raw textures lie under sprites and sprites under
/// texts; a part that needs it otherwise uses two bands. Rectangles are GUI units from the parent's top left.
/// </summary>
public sealed class WorldBand
{
    const float RoomMargin = 2;

    /// <summary>What would reach into one of these places is left out.</summary>
    public List<Rect> Covered { get; } = [];

    /// <summary>One of these places that hides nothing of what is drawn now.</summary>
    public Rect Uncovered { get; set; }

    readonly Slots<RawImageNode> _raws;
    readonly Slots<ImageNode> _images;
    readonly Slots<TextNode> _texts;

    public WorldBand(Node parent)
    {
        _raws = new Slots<RawImageNode>(UiPlace.Child(parent, "Raws"), (layer, index) => new RawImageNode("Raw" + index, layer));
        _images = new Slots<ImageNode>(UiPlace.Child(parent, "Images"), (layer, index) => new ImageNode("Image" + index, layer));
        _texts = new Slots<TextNode>(UiPlace.Child(parent, "Texts"), (layer, index) => new TextNode("Text" + index, layer) { Style = FontStyle.Bold });
    }

    public void Begin()
    {
        _raws.Begin();
        _images.Begin();
        _texts.Begin();
    }

    public void End()
    {
        _raws.End();
        _images.End();
        _texts.End();
    }

    /// <summary>uv counts from the texture's bottom left; a negative size flips.</summary>
    /// <param name="painted">The part of the place that isn't see-through anyway.</param>
    public void Raw(Rect rect, Texture? texture, Rect uv, Color color, Rect? painted = null)
    {
        if (Hides(painted ?? rect)) return;
        var raw = _raws.Next();
        Place(raw, rect);
        (raw.Texture, raw.Uv, raw.Color) = (texture, uv, color);
    }

    public void Image(Rect rect, Sprite? sprite, Color color) => Show(rect, sprite, color, sliced: false);

    /// <summary>Stretched between its borders.</summary>
    public void Sliced(Rect rect, Sprite? sprite, Color color) => Show(rect, sprite, color, sliced: true);

    public void Fill(Rect rect, Color color) => Raw(rect, Texture.White, Rect.Whole, color);

    public void Text(Rect rect, string text, float size, Color color, TextAnchor align = TextAnchor.UpperCenter, Outline? outline = null, bool wrap = false, bool clip = false)
    {
        if (Hides(rect) && Hides(new Rect(rect.Center.X - Width(text, size) / 2, rect.Y, Width(text, size), rect.Height))) return;
        var label = _texts.Next();
        Place(label, rect);
        (label.Text, label.Size, label.Color, label.Alignment, label.Outline, label.Wrap) = (text, size, color, align, outline, wrap);
        label.Overflow = clip ? TextOverflow.Clip : TextOverflow.Overflow;
    }

    public float Width(string text, float size) => TextLayout.Get(text, null, FontStyle.Bold, size).Size.X;

    public float Height(string text, float size, float width) => TextLayout.Get(text, null, FontStyle.Bold, size, width).Size.Y;

    public bool Hides(Rect rect)
    {
        foreach (var place in Covered)
            if (place != Uncovered && place.Overlaps(rect)) return true;
        return false;
    }

    /// <summary>
    /// Moves a line sideways out of a covered place, as long as it stays over the middle of what it names; false when there is no room for it.
    /// </summary>
    public bool MakeRoom(ref Rect line)
    {
        var (middle, reach) = (line.Center.X, line.Width / 2);
        foreach (var place in Covered)
        {
            if (!place.Overlaps(line)) continue;
            line.X = middle < place.Center.X ? place.X - RoomMargin - line.Width : place.Right + RoomMargin;
        }

        // Pushed over the edge of the screen it would be cut off.
        var pushedOut = line.Center.X != middle && (line.X < 0 || line.Right > UiScale.Width);
        return !pushedOut && Math.Abs(line.Center.X - middle) <= reach && !Hides(line);
    }

    void Show(Rect rect, Sprite? sprite, Color color, bool sliced)
    {
        var image = _images.Next();
        Place(image, rect);
        (image.Sprite, image.Color, image.Sliced) = (sprite, color, sliced);
        // An image without a sprite would be a plain rectangle.
        image.Visible = sprite != null;
    }

    /// <summary>The corner falls on a whole pixel of the screen, so that pictures and letters stay crisp.</summary>
    public static void Place(Node node, Rect rect)
    {
        var factor = UiScale.Factor;
        node.PlaceAt(MathF.Round(rect.X * factor) / factor, MathF.Round(rect.Y * factor) / factor, rect.Width, rect.Height);
    }

    /// <summary>Elements of one kind. The n-th call of a frame always gets the n-th of them; none is ever destroyed.</summary>
    sealed class Slots<T>(Node layer, Func<Node, int, T> make) where T : Graphic
    {
        readonly List<T> _items = [];
        int _used;

        public void Begin() => _used = 0;

        public T Next()
        {
            if (_used == _items.Count) _items.Add(make(layer, _used));
            var item = _items[_used++];
            item.Visible = true;
            return item;
        }

        public void End()
        {
            for (var i = _used; i < _items.Count; i++) _items[i].Visible = false;
        }
    }
}
