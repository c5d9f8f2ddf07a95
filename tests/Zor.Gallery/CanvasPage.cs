/*
 * Builds a tree of canvas nodes in Open and leaves drawing and input to it, so the page has no
 * Draw of its own. Every click handler writes to the one text node in _said, which shows what was
 * hit. The chat log grows through Add, called for the sample lines and by Say for each line
 * submitted in the input node. Tick only follows the window's scale and moves the fading group,
 * and Close destroys the whole tree.
 */
using System.Numerics;
using Zor.Engine;

namespace Zor.Gallery;

/// <summary>The retained canvas: buttons of each look, masks, an input line and a chat log with rich rows.</summary>
sealed class CanvasPage() : Page("Canvas")
{
    /// <summary>
    /// The log's rows from top to bottom. Close empties the list because the nodes die with the
    /// root; kept entries would be laid out again by the next Add and spoil the numbering.
    /// </summary>
    readonly List<TextNode> _rows = [];
    CanvasRoot? _root;
    ScrollNode? _log;
    InputNode? _input;
    TextNode? _said;
    Sprite? _disc, _frame;
    Node? _fading;

    public override void Open()
    {
        // Made once and kept when the page closes. Coverage falls from 1 to 0 over the last pixel
        // of the radius: a distance of 20 gives 1, 31.5 gives 0.5, and 32 or more gives 0.
        _disc ??= Sprite.Whole(Paint(64, (x, y) => Math.Clamp(32 - Vector2.Distance(new(x, y), new(32)), 0, 1)));
        // Paint samples at pixel centres, so the tests hit pixels 0, 1, 10 and 11: a solid rim two
        // pixels wide around a fill of 0.25. The border of 3 takes in that rim, which keeps its
        // thickness when the sprite is sliced.
        _frame ??= new Sprite(Paint(12, (x, y) => x < 2 || y < 2 || x > 10 || y > 10 ? 1 : 0.25f), new Rect(0, 0, 12, 12), new Vector2(0.5f), 100, Border.All(3));
        _root = new CanvasRoot("Canvas Hud", 10) { ScaleFactor = Gallery.Scale };
        Group(_root, new Rect(660, 46, 604, 366), "Nút, mặt nạ, độ mờ");
        _said = Text(_root, "Bấm thử các nút", 690, 96, 400, 18);
        Button("Đổi hình", 690, 140, ButtonLook.SpriteSwap);
        Button("Sẫm lại", 860, 140, ButtonLook.Tint);
        Button("Đứng yên", 1030, 140, ButtonLook.None);
        BuildRound();
        BuildFading();
        BuildChat();
    }

    public override void Close()
    {
        _root!.Destroy();
        _rows.Clear();
    }

    public override void Tick()
    {
        // Set every frame since the window's height, from which the scale comes, can change while
        // the page is open.
        _root!.ScaleFactor = Gallery.Scale;
        // Swings between 0.2 and 1, once in about 3.1 seconds.
        _fading!.GroupAlpha = 0.6f + 0.4f * MathF.Sin((float)Clock.Unscaled * 2);
    }

    static TextNode Text(Node parent, string text, float x, float y, float width, float size)
    {
        TextNode node = new("Text", parent) { Text = text, Size = size, Style = FontStyle.Bold };
        node.PlaceAt(x, y, width, size * 1.5f);
        return node;
    }

    void Button(string text, float x, float y, ButtonLook look)
    {
        ImageNode face = new(text, _root) { Sprite = _frame, Sliced = true, Color = new Color(1, 0.8f, 0.4f) };
        face.PlaceAt(x, y, 156, 40);
        new TextNode("Label", face) { Text = text, Alignment = TextAnchor.MiddleCenter }.FillParent();
        _ = new CanvasButton(face) { Look = look, PressedSprite = _disc, Click = () => _said!.Text = $"Đã bấm: {text}" };
    }

    void BuildRound()
    {
        ImageNode round = new("Round", _root) { Sprite = _disc, Color = new Color(0.74f, 0.54f, 0.3f) };
        round.PlaceAt(690, 220, 160, 160);
        // Takes the hit only within 80 of the centre, half the side of 160, so the corners of the
        // square around the disc, some 113 away, don't count as the button.
        round.HitFilter = point => Vector2.Distance(point, round.CanvasRect.Center) <= 80;
        new TextNode("Label", round) { Text = "Tròn", Size = 24, Style = FontStyle.Bold, Alignment = TextAnchor.MiddleCenter, Outline = new Outline(Color.Black) }.FillParent();
        _ = new CanvasButton(round) { Look = ButtonLook.Tint, Click = () => _said!.Text = "Đã bấm nút tròn" };
    }

    void BuildFading()
    {
        _fading = new Node("Fading", _root) { Masks = true };
        _fading.PlaceAt(900, 220, 286, 160);
        ImageNode wide = new("Wide", _fading) { Sprite = _disc, Color = new Color(0.3f, 0.6f, 1) };
        // The disc spans x 110 to 350 and y -40 to 200 in a box of 286 by 160, so it sticks out on
        // three sides for the mask to cut.
        wide.PlaceAt(110, -40, 240, 240);
        Text(_fading, "Bị che và mờ dần", 12, 64, 260, 18);
    }

    void BuildChat()
    {
        ImageNode frame = new("Chat", _root) { Sprite = _frame, Sliced = true, ClickTarget = true, Color = new Color(0.35f, 0.27f, 0.18f) };
        frame.PlaceAt(16, 46, 628, 658);
        _log = new ScrollNode("Log", frame);
        _log.PlaceAt(6, 6, 602, 608);
        ImageNode track = new("Track", frame) { Color = new Color(0.08f, 0.05f, 0.03f, 0.85f) }, thumb = new("Thumb", track) { Color = new Color(0.93f, 0.66f, 0.24f, 0.9f) };
        // Same top and height as the log, so that the thumb's travel matches the view beside it.
        track.PlaceAt(612, 6, 10, 608);
        thumb.FillParent();
        _log.Bar = track;

        _input = new InputNode("Line", frame) { Limit = 100, Submitted = Say };
        _input.PlaceAt(6, 622, 616, 30);
        ImageNode back = new("Back", _input) { Color = new Color(0, 0, 0, 0.5f) };
        // Moves the dark backing before the input node's own children, so that it is painted under
        // the text and not over it.
        back.SiblingIndex = 0;
        _input.TextArea.FillParent(6, 1);
        _input.Placeholder.Text = "Gõ tiếng Việt rồi Enter…";

        Add("<color=#8CCCFF>[Thế giới]  <alpha=#00>V<alpha=#FF>  Trần Bích Vân: khoe </color><link=\"item\"><color=#FFA040>『Ỷ Thiên Kiếm +9』</color></link><color=#8CCCFF> nè <sprite=0></color>");
        // The zero-width space after the sign keeps it from being read as the start of a tag.
        Add("<color=#E0E0E6>Trương Văn Lâm: 3 <\u200B 5 nhưng <b>thẻ lạ</b> thì để nguyên, và một dòng thật dài phải xuống hàng đúng chỗ ở mọi cỡ màn hình.</color>");
        string[] channels = ["<color=#FFD95A>Hệ thống: sự kiện thứ {0} bắt đầu", "<color=#8CCCFF>[Thế giới] Lan: ai đi phó bản tầng {0}?", "<color=#7CF08A>[Bang] Sơn: góp {0} viên đá rồi nhé <sprite=0>"];
        // The remainder picks the channel: 1 gives the second template, 3 the first. Each template
        // opens a colour that is closed here.
        for (var i = 1; i <= 40; i++) Add(string.Format(null, channels[i % 3], i) + "</color>");
    }

    /// <summary>
    /// Blank text adds no row, but the line is emptied and editing goes on either way. A zero-width
    /// space goes in after each "&lt;", so typed tags appear as plain text in the rich row.
    /// </summary>
    void Say(string text)
    {
        if (text.Trim().Length > 0) Add($"<color=#FFFFFF>Ta: {text.Replace("<", "<\u200B")}</color>");
        _input!.SetSilently("");
        _input.StartEditing();
    }

    void Add(string line)
    {
        TextNode row = new($"Row{_rows.Count}", _log!.Content) { Text = line, Rich = true, Wrap = true, Style = FontStyle.Bold, ClickTarget = true, Sprites = [_disc!] };
        // Copied to a local because the handler runs later, when _rows.Count has grown; the first
        // row reports 1.
        var number = _rows.Count;
        row.Clicked = _ => _said!.Text = $"Đã bấm dòng {number + 1}";
        _rows.Add(row);
        // Places all rows anew from the top, each as tall as its wrapped text needs at 594 wide
        // but at least 18. The sum of the heights then sets how far the log can scroll.
        float y = 0;
        foreach (var shown in _rows)
        {
            var height = MathF.Max(18, shown.PreferredHeight(shown.Text, 594));
            shown.PlaceAt(4, y, 594, height);
            y += height;
        }

        _log.ContentHeight = y + 4;
        _log.Position = 0;
    }

    /// <summary>
    /// Turns coverage into the alpha of white pixels, row by row, so that a node's colour can tint
    /// them. With size 64, i = 65 samples the point (1.5, 1.5).
    /// </summary>
    static Texture Paint(int size, Func<float, float, float> coverage)
    {
        var rows = new uint[size * size];
        for (var i = 0; i < rows.Length; i++) rows[i] = Color.White.WithAlpha(coverage(i % size + 0.5f, i / size + 0.5f)).ToRgba();
        return Texture.FromRgba(size, size, rows);
    }
}
