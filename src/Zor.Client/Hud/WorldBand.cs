namespace Zor.Client;

/// <summary>
/// Draws on a canvas as one draws in the GUI: between <see cref="Begin"/> and <see cref="End"/> every call places the next
/// of its nodes. Pictures lie below sprites and sprites below texts, whatever order they were drawn in.
/// </summary>
public sealed class WorldBand
{
    readonly Pool<RawImageNode> _raws;
    readonly Pool<ImageNode> _images;
    readonly Pool<TextNode> _texts;

    public WorldBand(Node parent)
    {
        _raws = new("Raw", parent, (name, box) => new(name, box));
        _images = new("Image", parent, (name, box) => new(name, box));
        _texts = new("Text", parent, (name, box) => new(name, box) { Style = FontStyle.Bold });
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

    /// <param name="uv">From the texture's bottom left; a negative size mirrors.</param>
    public void Raw(Rect rect, Texture? texture, Rect uv, Color color)
    {
        var node = Place(_raws, rect);
        (node.Texture, node.Uv, node.Color) = (texture, uv, color);
    }

    public void Fill(Rect rect, Color color) => Raw(rect, Texture.White, new(0, 0, 1, 1), color);

    public void Image(Rect rect, Sprite sprite, Color color) => Show(rect, sprite, color, sliced: false);

    public void Sliced(Rect rect, Sprite sprite, Color color) => Show(rect, sprite, color, sliced: true);

    public void Text(Rect rect, string text, float size, Color color, TextAnchor align, Outline? outline = null, bool wrap = false)
    {
        var node = Place(_texts, rect);
        (node.Text, node.Size, node.Color, node.Alignment, node.Outline, node.Wrap) = (text, size, color, align, outline, wrap);
    }

    public static float Width(string text, float size) => TextLayout.Get(text, null, FontStyle.Bold, size).Size.X;

    public static float Height(string text, float size, float width) => TextLayout.Get(text, null, FontStyle.Bold, size, width).Size.Y;

    void Show(Rect rect, Sprite sprite, Color color, bool sliced)
    {
        var node = Place(_images, rect);
        (node.Sprite, node.Color, node.Sliced) = (sprite, color, sliced);
    }

    /// <summary>On whole pixels, so that letters and icons stay sharp.</summary>
    static T Place<T>(Pool<T> pool, Rect rect) where T : Graphic
    {
        var node = pool.Next();
        float factor = UiScale.Factor;
        node.PlaceAt(MathF.Round(rect.X * factor) / factor, MathF.Round(rect.Y * factor) / factor, rect.Width, rect.Height);
        return node;
    }

    /// <summary>Nodes of one kind; the next frame uses the same ones again.</summary>
    sealed class Pool<T>(string name, Node parent, Func<string, Node, T> make) where T : Graphic
    {
        readonly Node _box = new(name + "s", parent);
        readonly List<T> _nodes = [];
        int _used;

        public void Begin() => _used = 0;

        public T Next()
        {
            if (_used == _nodes.Count)
                _nodes.Add(make(name + _used, _box));
            _nodes[_used].Visible = true;
            return _nodes[_used++];
        }

        public void End()
        {
            for (int i = _used; i < _nodes.Count; i++)
                _nodes[i].Visible = false;
        }
    }
}
