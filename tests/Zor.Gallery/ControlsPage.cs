/*
 * Draws the controls of Gui anew each frame and stores what each returns, so the fields here are
 * the only memory of what was typed or switched. DrawControls shows live controls, and States
 * shows the looks of a style as plain boxes that don't react. A row of boxes of growing size below
 * shows how a style's background stretches.
 */
using Zor.Engine;

namespace Zor.Gallery;

/// <summary>Every control, and every state of its style side by side.</summary>
sealed class ControlsPage() : Page("Controls")
{
    string _name = "Nguyễn Thị Ánh Nguyệt", _secret = "mật khẩu", _short = "";
    bool _sound = true, _music;
    int _clicks;

    public override void Draw()
    {
        Group(new Rect(16, 46, 408, 356), "Bấm và gõ");
        DrawControls(32, 82);
        Group(new Rect(440, 46, 824, 356), "Mỗi kiểu trong từng trạng thái");
        States("Nút", Gui.Skin.Button, 456, 84);
        States("Ô chữ", Gui.Skin.TextField, 456, 184);
        States("Hộp", Gui.Skin.Box, 456, 284);
        Group(new Rect(16, 418, 1248, 286), "Chín phần: góc giữ nguyên, cạnh co giãn");
        float x = 32;
        // Widths run from 4 to 480 and heights from 11.6 to 202. With gaps of 12 the row ends at x
        // 1230, inside the group's edge at 1264, so another size needs room made for it.
        foreach (var size in (int[])[4, 10, 20, 40, 80, 160, 320, 480])
        {
            Gui.Box(new Rect(x, 460, size, size * 0.4f + 10), "", Gui.Skin.Button);
            x += size + 12;
        }
    }

    void DrawControls(float x, float y)
    {
        Gui.Label(new Rect(x, y, 380, 22), "Nhãn: chữ thường, không đọc thẻ <b>nào</b> cả");
        // The label is built before the click is known, so the new count shows at the next
        // drawing.
        if (Gui.Button(new Rect(x, y + 30, 180, 30), $"Bấm vào ({_clicks})")) _clicks++;
        // Enabled is shared by all of Gui; if it weren't set back, every control drawn later would
        // be dead too.
        Gui.Enabled = false;
        Gui.Button(new Rect(x + 196, y + 30, 180, 30), "Không bấm được");
        Gui.Enabled = true;
        _sound = Gui.Toggle(new Rect(x, y + 72, 180, 22), _sound, "Âm thanh");
        _music = Gui.Toggle(new Rect(x + 196, y + 72, 180, 22), _music, "Nhạc nền");
        Gui.Label(new Rect(x, y + 104, 100, 24), "Tên");
        _name = Gui.TextField(new Rect(x + 100, y + 104, 276, 24), _name);
        Gui.Label(new Rect(x, y + 136, 100, 24), "Mật khẩu");
        _secret = Gui.PasswordField(new Rect(x + 100, y + 136, 276, 24), _secret);
        Gui.Label(new Rect(x, y + 168, 100, 24), "Tối đa 5 chữ");
        _short = Gui.TextField(new Rect(x + 100, y + 168, 276, 24), _short, 5);
        Gui.Box(new Rect(x, y + 204, 376, 50), "Khung có tiêu đề");
        Gui.Color = new Color(0.5f, 0.9f, 1, 0.6f);
        Gui.Button(new Rect(x, y + 266, 180, 30), "Nhuộm màu");
        // The tint is shared as well and would colour all that follows.
        Gui.Color = Color.White;
    }

    static void States(string title, GuiStyle style, float x, float y)
    {
        Gui.Label(new Rect(x, y, 200, 20), title);
        (string Name, GuiLook Look)[] looks =
        [
            ("thường", style.Normal), ("rê chuột", style.Hover), ("đang bấm", style.Active), ("đang gõ", style.Focused),
            ("bật", style.OnNormal), ("bật, rê", style.OnHover),
        ];
        for (var i = 0; i < looks.Length; i++)
        {
            // Puts the look to be shown into the Normal slot of a new style, so a plain box
            // displays it without any pointer or focus. A look without a background borrows the
            // normal one. Six boxes at steps of 133 end at x 1247.
            GuiStyle shown = new(style) { Alignment = TextAnchor.MiddleCenter };
            shown.Normal = new GuiLook(looks[i].Look.Background ?? style.Normal.Background, looks[i].Look.Text);
            Gui.Box(new Rect(x + i * 133, y + 26, 126, 36), looks[i].Name, shown);
        }
    }
}
