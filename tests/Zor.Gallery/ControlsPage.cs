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
        GuiSkin skin = Gui.Skin;
        Gui.Label(new Rect(20, 50, 300, 22), "Nhãn: chữ thường, không đọc thẻ <b>nào</b> cả");
        if (Gui.Button(new Rect(20, 80, 140, 30), $"Bấm vào ({_clicks})")) _clicks++;
        Gui.Enabled = false;
        Gui.Button(new Rect(170, 80, 140, 30), "Không bấm được");
        Gui.Enabled = true;
        _sound = Gui.Toggle(new Rect(20, 120, 140, 22), _sound, "Âm thanh");
        _music = Gui.Toggle(new Rect(170, 120, 140, 22), _music, "Nhạc nền");
        Gui.Label(new Rect(20, 152, 90, 24), "Tên");
        _name = Gui.TextField(new Rect(110, 152, 200, 24), _name);
        Gui.Label(new Rect(20, 182, 90, 24), "Mật khẩu");
        _secret = Gui.PasswordField(new Rect(110, 182, 200, 24), _secret);
        Gui.Label(new Rect(20, 212, 90, 24), "Tối đa 5 chữ");
        _short = Gui.TextField(new Rect(110, 212, 200, 24), _short, 5);
        Gui.Box(new Rect(20, 250, 290, 60), "Khung có tiêu đề");

        States("Nút", skin.Button, 350, 50);
        States("Ô chữ", skin.TextField, 350, 130);
        States("Hộp", skin.Box, 350, 210);
        Gui.Label(new Rect(350, 300, 400, 22), "Chín phần: góc giữ nguyên, cạnh co giãn");
        float x = 350;
        foreach (int size in (int[])[4, 10, 20, 40, 80, 160])
        {
            Gui.Box(new Rect(x, 326, size, size / 2 + 4), "", skin.Button);
            x += size + 10;
        }
        Gui.Color = new Color(0.5f, 0.9f, 1, 0.6f);
        Gui.Button(new Rect(20, 330, 140, 30), "Nhuộm màu");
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
        for (int i = 0; i < looks.Length; i++)
        {
            GuiStyle shown = new(style) { Alignment = TextAnchor.MiddleCenter };
            shown.Normal = new GuiLook(looks[i].Look.Background ?? style.Normal.Background, looks[i].Look.Text);
            Gui.Box(new Rect(x + i * 104, y + 24, 98, 30), looks[i].Name, shown);
        }
    }
}
