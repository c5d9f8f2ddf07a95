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
        (Color Face, Outline? Rim)[] looks =
        [
            (Color.White, null), (Color.White, new Outline(Color.Black)), (new Color(1, 0.86f, 0.3f), new Outline(new Color(0.5f, 0.1f, 0))),
            (new Color(0.45f, 0.95f, 0.5f), new Outline(new Color(0.45f, 0.95f, 0.5f, 0.5f), 0.5f, 0.25f)),
        ];
        for (int i = 0; i < looks.Length; i++)
            foreach (int size in (int[])[9, 14, 24])
            {
                TextNode text = new("Text", _canvas) { Text = "Đệ tử Thiếu Lâm", Size = size, Style = FontStyle.Bold, Color = looks[i].Face, Outline = looks[i].Rim };
                text.PlaceAt(20 + i * 230, size switch { 9 => 560, 14 => 580, _ => 606 }, 220, 30);
            }
    }

    public override void Tick() => _canvas!.ScaleFactor = Gallery.Scale;

    public override void Close() => _canvas!.Destroy();

    public override void Draw()
    {
        for (int i = 0; i < 9; i++)
            Gui.Box(new Rect(20 + i % 3 * 134, 50 + i / 3 * 54, 128, 48), ((TextAnchor)i).ToString(), Of($"align{i}", s => s.Alignment = (TextAnchor)i));
        GuiStyle wrapped = Of("wrap", s => (s.WordWrap, s.Alignment) = (true, TextAnchor.UpperLeft));
        Gui.Box(new Rect(440, 50, 260, wrapped.Height(Poem, 260)), Poem, wrapped);
        Gui.Box(new Rect(440, 160, 260, 24), Poem, Of("clip", s => (s.Clip, s.Alignment) = (true, TextAnchor.MiddleLeft)));
        Gui.Box(new Rect(720, 50, 200, 50), "Tràn ra ngoài khung nếu chữ quá dài", Of("over", s => s.Alignment = TextAnchor.MiddleLeft));

        float y = 220;
        foreach (int size in (int[])[9, 11, 14, 18, 24, 32, 40])
        {
            GuiStyle style = Of($"size{size}", s => (s.FontSize, s.Normal.Background, s.Alignment) = (size, null, TextAnchor.UpperLeft));
            Gui.Label(new Rect(20, y, 900, size * 1.4f), $"{size}: Ẩn sĩ Ngự Phong vượt Ỷ Thiên — ĐẶNG HỮU NGHĨA", style);
            y += size * 1.3f + 4;
        }
        Styled(720, 120, "Thường", FontStyle.Normal);
        Styled(720, 140, "Đậm", FontStyle.Bold);
        Styled(720, 160, "Nghiêng", FontStyle.Italic);
        Styled(720, 180, "Đậm nghiêng", FontStyle.Bold | FontStyle.Italic);
        Gui.Label(new Rect(20, 450, 900, 24), Symbols);
        Gui.Label(new Rect(20, 474, 900, 24), "中文：欢迎来到武林世界，请选择你的门派。 Tiếng Việt đứng cạnh 中文.");
        Gui.Label(new Rect(20, 498, 900, 24), "Dấu rời: Tie\u0302\u0301ng Vie\u0323\u0302t — phải giống: Tiếng Việt");
    }

    void Styled(float x, float y, string text, FontStyle style) => Gui.Label(new Rect(x, y, 200, 20), text, Of(text, s => (s.FontStyle, s.Normal.Background, s.Alignment) = (style, null, TextAnchor.UpperLeft)));

    GuiStyle Of(string name, Action<GuiStyle> change)
    {
        if (_styles.TryGetValue(name, out GuiStyle? known)) return known;
        GuiStyle style = new(Gui.Skin.Box);
        change(style);
        return _styles[name] = style;
    }
}
