/*
 * Shows how text is laid out, with GUI labels for most groups and a canvas for the outlined
 * samples. Open builds the canvas, Tick keeps it at the gallery's scale and Close destroys it,
 * while Draw lays out the rest at each event. The GUI styles come from Of, which makes each one at
 * its first use and keeps it in _styles under a name.
 */
using Zor.Engine;

namespace Zor.Gallery;

/// <summary>Alignments, wrapping, sizes, outlines, Vietnamese, Chinese and symbols.</summary>
sealed class TextPage() : Page("Text")
{
    const string Symbols = "— – … · × • − « » ‹ › ‰ → ↩ ▲ ▼ ▸ ◂ ▴ ▾ ◈ ★ ✦ ✔ ✓ ⚔ ⏳ 📢 🔒 『Đao』【Kiếm】";
    const string Poem = "Trăm năm trong cõi người ta, chữ tài chữ mệnh khéo là ghét nhau. Trải qua một cuộc bể dâu, những điều trông thấy mà đau đớn lòng.";
    readonly Dictionary<string, GuiStyle> _styles = [];
    CanvasRoot? _canvas;

    public override void Open()
    {
        _canvas = new CanvasRoot("Outlines", 0);
        Group(_canvas, new Rect(644, 552, 620, 152), "Viền chữ");
        new ImageNode("Light", _canvas) { Color = new Color(0.56f, 0.6f, 0.5f) }.PlaceAt(652, 580, 604, 116);
        (Color Face, Outline? Rim)[] looks =
        [
            (Color.White, null), (Color.White, new Outline(Color.Black)), (new Color(1, 0.86f, 0.3f), new Outline(new Color(0.5f, 0.1f, 0))),
            (new Color(0.45f, 0.95f, 0.5f), new Outline(new Color(0.45f, 0.95f, 0.5f, 0.5f), 0.5f, 0.25f)),
        ];
        // Two looks in a row, each in three sizes one below the other. The last look at size 22
        // lands at x 658 + 300 = 958 and y 584 + 58 + 26 = 668.
        for (var i = 0; i < looks.Length; i++)
            foreach (var size in (int[])[9, 14, 22])
            {
                TextNode text = new("Text", _canvas) { Text = "Đệ tử Thiếu Lâm", Size = size, Style = FontStyle.Bold, Color = looks[i].Face, Outline = looks[i].Rim };
                text.PlaceAt(658 + i % 2 * 300, 584 + i / 2 * 58 + size switch { 9 => 0, 14 => 10, _ => 26 }, 300, 30);
            }
    }

    public override void Tick() => _canvas!.ScaleFactor = Gallery.Scale;

    public override void Close() => _canvas!.Destroy();

    public override void Draw()
    {
        Group(new Rect(16, 46, 440, 206), "Chín cách đặt chữ");
        // The anchors 0 to 8 fill a grid of three by three in their numeric order.
        for (var i = 0; i < 9; i++)
            Gui.Box(new Rect(30 + i % 3 * 138, 80 + i / 3 * 54, 132, 48), ((TextAnchor)i).ToString(), Of($"align{i}", s => s.Alignment = (TextAnchor)i));

        Group(new Rect(472, 46, 500, 206), "Xuống hàng, cắt, tràn");
        var wrapped = Of("wrap", s => (s.WordWrap, s.Alignment) = (true, TextAnchor.UpperLeft));
        // The style measures the poem at the box's own width, so the box is just as high as the
        // wrapped text needs.
        Gui.Box(new Rect(486, 80, 472, wrapped.Height(Poem, 472)), Poem, wrapped);
        Gui.Box(new Rect(486, 152, 472, 24), Poem, Of("clip", s => (s.Clip, s.Alignment) = (true, TextAnchor.MiddleLeft)));
        Gui.Box(new Rect(486, 196, 200, 40), "Tràn ra ngoài khung nếu chữ quá dài", Of("over", s => s.Alignment = TextAnchor.MiddleLeft));

        Group(new Rect(988, 46, 276, 206), "Kiểu chữ");
        Styled(1000, 84, "Thường", FontStyle.Normal);
        Styled(1000, 120, "Đậm", FontStyle.Bold);
        Styled(1000, 156, "Nghiêng", FontStyle.Italic);
        Styled(1000, 192, "Đậm nghiêng", FontStyle.Bold | FontStyle.Italic);

        Group(new Rect(16, 264, 1248, 276), "Cỡ chữ");
        float y = 296;
        foreach (var size in (int[])[9, 11, 14, 18, 24, 32, 40])
        {
            // The size is part of the name; under one shared name, all lines would get the style
            // of the first.
            var style = Of($"size{size}", s => (s.FontSize, s.Normal.Background, s.Alignment) = (size, null, TextAnchor.UpperLeft));
            Gui.Label(new Rect(26, y, 1220, size * 1.4f), $"{size}: Ẩn sĩ Ngự Phong vượt Ỷ Thiên — ĐẶNG HỮU NGHĨA", style);
            // The step grows with the font: 9 moves down by 14.7 and 40 by 55. The seven lines end
            // near 509, inside the plate that ends at 540.
            y += size * 1.3f + 3;
        }

        Group(new Rect(16, 552, 612, 152), "Ký hiệu, chữ Hán, dấu rời");
        Gui.Label(new Rect(30, 586, 590, 24), Symbols);
        Gui.Label(new Rect(30, 622, 590, 24), "中文：欢迎来到武林世界，请选择你的门派。 Tiếng Việt đứng cạnh 中文.");
        // The escapes are combining marks after a plain e; they should join into the same letters
        // as the ready-made ones at the end of the line.
        Gui.Label(new Rect(30, 658, 590, 24), "Dấu rời: Tie\u0302\u0301ng Vie\u0323\u0302t — phải giống: Tiếng Việt");
    }

    /// <summary>
    /// The text doubles as the name of the style, so two calls with the same text would share the
    /// first one's look.
    /// </summary>
    void Styled(float x, float y, string text, FontStyle style) => Gui.Label(new Rect(x, y, 200, 28), text, Of(text, s => (s.FontStyle, s.FontSize, s.Normal.Background, s.Alignment) = (style, 18, null, TextAnchor.UpperLeft)));

    GuiStyle Of(string name, Action<GuiStyle> change)
    {
        // For a known name, change isn't run at all. A name must therefore stand for one look, and
        // a value that varies has to be part of it.
        if (_styles.TryGetValue(name, out var known)) return known;
        GuiStyle style = new(Gui.Skin.Box);
        change(style);
        return _styles[name] = style;
    }
}
