/*
 * Shows a login form, a panel of buttons and a set of shapes, all redrawn each frame from the
 * values in the fields. Draw sets the skin and scale first, then calls DrawForm, DrawButtons and
 * DrawShapes, and paints the alert last so that it lies on top. The skin, Gui.Enabled and the
 * forced touch mode are shared by the whole program, so each part that changes them sets them
 * back.
 */
using System.Numerics;
using Zor.Client;
using Zor.Engine;

namespace Zor.Gallery;

/// <summary>A form with its Tab order on the parchment scroll, every kind of button, bars and shapes, and the alert.</summary>
sealed class FormPage() : Page("Form")
{
    /// <summary>
    /// These names must match those given to Gui.SetNextName in DrawForm, and their order is the
    /// order of Tab.
    /// </summary>
    readonly FieldFocus _focus = new("name", "password", "age");
    string _name = "", _password = "", _age = "";
    bool _remember = true, _alert;
    int _tab;
    float _ratio = 0.7f;

    public override void Open()
    {
        // With --plain the sample world is not loaded, so the page can be seen without its art.
        if (!Environment.GetCommandLineArgs().Contains("--plain")) SampleWorld.Load();
        _focus.Reset();
    }

    /// <summary>
    /// The forced touch mode is static and would otherwise carry over to the next page.
    /// </summary>
    public override void Close() => TouchInput.Forced = false;

    public override void Draw()
    {
        UiInput.End();
        Gui.Skin = UiSkin.Get();
        UiScale.Apply();
        TouchInput.Forced = Gui.Toggle(new Rect(20, 50, 150, 24), TouchInput.Forced, "Màn hình chạm");
        DrawForm(new Rect(50, 110, 360, 400));
        DrawButtons(new Rect(460, 90, 380, 300));
        DrawShapes(480, 410);
        // Stays until Alert returns true. The login button raises it whatever was typed.
        if (_alert && UiFrame.Alert("Tên đăng nhập hoặc mật khẩu không đúng. Xin thử lại, hoặc đăng ký một tài khoản mới.", "Không vào được")) _alert = false;
    }

    void DrawForm(Rect box)
    {
        UiScroll.Paint(box, "Đăng nhập");
        // The paper skin holds for the form alone; the last line of this method puts the usual one
        // back for the panels drawn after it.
        Gui.Skin = UiSkin.Paper();
        // Begin and End enclose all three named fields, so a new field belongs between them.
        _focus.Begin();
        UiInput.Label(new Rect(box.X + 30, box.Y + 70, 90, 32), "Tên");
        // The name goes to the control drawn next, so this call must stand directly before its
        // field, with no other control between.
        Gui.SetNextName("name");
        _name = UiInput.Text(new Rect(box.X + 120, box.Y + 70, 210, 32), _name, 24);
        UiInput.Label(new Rect(box.X + 30, box.Y + 112, 90, 32), "Mật khẩu");
        Gui.SetNextName("password");
        _password = UiInput.Password(new Rect(box.X + 120, box.Y + 112, 210, 32), _password, '*', 32);
        // Only the age row lies between this Begin and End. Its height of 40 is the 32 of the
        // other rows times 1.25.
        UiInput.Begin(1.25f);
        UiInput.Label(new Rect(box.X + 30, box.Y + 156, 90, 40), "Tuổi");
        Gui.SetNextName("age");
        _age = UiInput.Digits(new Rect(box.X + 120, box.Y + 156, 210, 40), _age, 3);
        UiInput.End();
        _focus.End();
        _remember = Gui.Toggle(new Rect(box.X + 120, box.Y + 204, 200, 22), _remember, " Ghi nhớ đăng nhập");
        if (UiButton.Large(new Rect(box.X + 60, box.Y + 240, 240, 44), "VÀO GAME")) _alert = true;
        if (UiButton.Field(new Rect(box.X + 60, box.Y + 292, 116, 36), "Đăng ký")) _name = "";
        UiButton.Plain(new Rect(box.X + 184, box.Y + 292, 116, 32), "Đổi máy chủ");
        Gui.Skin = UiSkin.Get();
    }

    void DrawButtons(Rect box)
    {
        UiFrame.PaintDark(box, "Các nút", 18);
        var body = UiFrame.Body(box);
        var tab = UiFrame.Tabs(new Rect(body.X, body.Y, body.Width, 26), ["Vàng", "Đỏ", "Một nhãn rất dài phải co lại"], _tab, 6);
        // Tabs gives a negative number when no tab was picked, and the old choice must then stay.
        if (tab >= 0) _tab = tab;
        // Draw and Exact both get a height of 20 here; the labels name the heights to compare, 28
        // and 20.
        UiButton.Draw(new Rect(body.X, body.Y + 40, 110, 20), "Cao 28");
        UiButton.Exact(new Rect(body.X + 118, body.Y + 40, 110, 20), "Đúng 20");
        UiButton.Danger(new Rect(body.X + 236, body.Y + 36, 110, 28), "Nguy hiểm");
        UiButton.Plain(new Rect(body.X, body.Y + 74, 110, 28), "Thường");
        Gui.Enabled = false;
        UiButton.Draw(new Rect(body.X + 118, body.Y + 74, 110, 28), "Không bấm được");
        Gui.Enabled = true;
        PressButton.Draw(new Rect(body.X + 236, body.Y + 74, 110, 28), "Co khi bấm");
        RibbonButton.Draw(new Rect(body.X, body.Y + 112, 42, 70), "VIP");
        RoundButton.Soft(new Rect(body.X + 56, body.Y + 116, 60, 60), "Đánh", RoundButton.SoftStyle);
        RoundButton.SoftIcon(new Rect(body.X + 126, body.Y + 116, 60, 60), UiMoney.GoldIcon?.Texture, "Vàng", RoundButton.SoftStyle);
        // The halo shares its rectangle with the button and is drawn first, so it shows around the
        // button and not over it.
        RoundButton.Halo(new Rect(body.X + 200, body.Y + 120, 50, 50));
        RoundButton.Button(new Rect(body.X + 200, body.Y + 120, 50, 50), "B", RoundButton.SoftStyle, new Color(0.5f, 0.15f, 0.1f));
        KeyHint.DrawBottom(new Rect(body.X + 200, body.Y + 120, 50, 50), "Tab");
        Rect cup = new(body.X + 266, body.Y + 120, 50, 50);
        // Painted from back to front: dark disc, rising fill, rim. The fill uses the _ratio left
        // by the last DrawShapes, which runs after this method, so it lags one drawing behind and
        // starts at 0.7.
        RoundButton.Disc(cup, new Color(0, 0, 0, 0.6f));
        RoundButton.FillFromBottom(cup, _ratio, new Color(0.8f, 0.2f, 0.2f));
        RoundButton.GoldRim(cup);
        ArrowArt.Draw(new Rect(body.X + 320, body.Y + 120, 20, 50), false, 0.4f, 0);
        ArrowArt.Draw(new Rect(body.X + 338, body.Y + 120, 20, 50), true, 0.4f, 0);
    }

    void DrawShapes(float x, float y)
    {
        // Runs from 0 to 1 and back in about 6.3 seconds, so every bar passes through empty and
        // full.
        _ratio = 0.5f + 0.5f * MathF.Sin((float)Clock.Unscaled);
        // Each bar gets a dark track of the same rectangle first, which shows where the fill has
        // receded.
        Gui.Fill(new Rect(x, y, 200, 14), new Color(0, 0, 0, 0.6f));
        UiGradient.Slanted(new Rect(x, y, 200, 14), _ratio, true, 8);
        Gui.Fill(new Rect(x, y + 18, 180, 14), new Color(0, 0, 0, 0.6f));
        UiGradient.Slanted(new Rect(x, y + 18, 180, 14), _ratio, false, 8);
        Gui.Fill(new Rect(x, y + 36, 200, 14), new Color(0, 0, 0, 0.6f));
        UiGradient.EnemyHp(new Rect(x, y + 36, 200, 14), _ratio);
        UiGradient.Fade(new Rect(x, y + 56, 200, 20), new Color(0, 0, 0, 0.8f));
        WorldLabel.Outlined(new Rect(x, y + 56, 200, 20), "Cấp 12 · Thanh Vân", WorldLabel.Style(TextAnchor.MiddleCenter, 14), new Color(0.4f, 1, 0.5f));
        UiShape.Parallelogram(new Rect(x + 220, y, 60, 24), UiSkin.Cream, 12);
        UiShape.Parallelogram(new Rect(x + 290, y, 60, 24), UiSkin.Cream, 12, true);
        UiShape.Diamond(new Rect(x + 220, y + 32, 24, 24), UiSkin.Cream);
        UiShape.Leaf(new Rect(x + 254, y + 32, 60, 24), UiSkin.Cream, 10);
        UiShape.Dot(new Vector2(x + 332, y + 44), 28, UiSkin.Cream);
        // One triangle for each value 0 to 3 of the last argument, 32 apart.
        for (var i = 0; i < 4; i++) UiShape.Triangle(new Rect(x + 220 + i * 32, y + 64, 24, 24), UiSkin.Cream, i);
    }
}
