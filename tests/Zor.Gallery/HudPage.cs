using System.Numerics;
using Zor.Client;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Gallery;

/// <summary>
/// The canvas kit in the places of the HUD, in both layouts: plates, bars, round and disc buttons with their pressed looks,
/// badges and key caps, the joystick, and a text field. Started with --plain it shows how all of it looks without pictures.
/// </summary>
sealed class HudPage() : Page("Hud")
{
    public override bool FillsScreen => true;

    const int Skills = 5, Combos = 3;
    static readonly string[] Keys = ["Q", "W", "E", "R", "Tab"];

    readonly Joystick _stick = new();
    UiRoot? _root;
    WorldBand _band = null!, _knob = null!;
    UiHits _hits = null!;
    UiDiscButton _attack = null!;
    UiRoundButton[] _row = [], _skills = [], _top = [];
    Node _kit = null!;
    string _said = "Bấm thử một nút";

    public override void Open()
    {
        if (!Environment.GetCommandLineArgs().Contains("--plain")) SampleWorld.Load();
        if (_root == null) Build();
        _root!.SetVisible(true);
    }

    public override void Close()
    {
        TouchInput.Forced = false;
        _root?.SetVisible(false);
    }

    public override void Tick()
    {
        _root!.Tick();
        var safe = HudLayout.Safe;
        ShowButtons(safe);
        FollowStick(safe);
        _band.Begin();
        _hits.Begin();
        PaintPlayer(safe);
        PaintTarget(HudLayout.TargetPlate(safe));
        PaintCorner(safe);
        _hits.End();
        _band.End();
    }

    public override void Draw()
    {
        Gui.Skin = UiSkin.Get();
        UiScale.Apply();
        var at = new Rect(UiScale.Width / 2 - 160, UiScale.Height / 2 + 130, 130, 24);
        TouchInput.Forced = Gui.Toggle(at, TouchInput.Forced, "Cảm ứng");
        WorldLabel.Outlined(at.Moved(130, 0), _said, WorldLabel.Style(TextAnchor.MiddleLeft, 14), UiSkin.Cream);
    }

    void Build()
    {
        _root = new UiRoot(_ => false);
        var hud = _root.Layer(UiLayer.Hud);
        _band = new WorldBand(UiPlace.Child(hud, "Band"));
        _hits = new UiHits(hud, "Hits", code => _said = $"Ô tiền {code}");
        _row = [.. TouchMenu.Entries.Select(entry => Round(entry.Label))];
        _top = [.. new[] { "Xếp hạng", "Tin tức", "Thư" }.Select(Round)];
        _skills = [.. Enumerable.Range(0, Skills).Select(i => Round("Chiêu " + (i + 1)))];
        _attack = UiDiscButton.Create(hud, "Attack", 22);
        _attack.Clicked = () => _said = "Đánh";
        _knob = new WorldBand(UiPlace.Child(hud, "Stick"));
        BuildKit(hud);

        UiRoundButton Round(string name)
        {
            var button = UiRoundButton.Create(hud, name);
            button.Clicked = () => _said = name;
            return button;
        }
    }

    /// <summary>Controls that have no place of their own in the HUD.</summary>
    void BuildKit(Node hud)
    {
        _kit = UiControls.Panel(hud, "Kit", UiSprites.Box, Color.White, true);
        var title = UiText.Make(_kit, "Title", 14, UiSkin.Cream);
        UiPlace.At(title, new Rect(0, 8, 320, 20));
        title.Text = "Khung trò chuyện";
        var input = UiControls.Input(_kit, "Input", 14, 60, 8);
        UiPlace.At(input, new Rect(12, 36, 200, 30));
        input.Placeholder.Text = "Nhập lời nhắn...";
        UiPlace.At(UiControls.Button(_kit, "Send", "Gửi", 14, () => _said = input.Text).Root, new Rect(220, 36, 88, 30));
        var plate = new UiParallelogram(_kit, "Plate") { Slant = 12 };
        plate.Face.Color = UiSkin.Cream;
        UiPlace.At(plate.Face, new Rect(12, 80, 90, 24));
        for (var i = 0; i < 4; i++) UiPlace.At(new UiTriangle(_kit, "Arrow" + i) { Direction = i }.Face, new Rect(114 + i * 26, 82, 20, 20));
        UiPlace.At(new ImageNode("Gear", _kit) { Sprite = UiIcons.Gear, Color = UiSkin.Cream }, new Rect(276, 76, 32, 32));
    }

    void ShowButtons(Rect safe)
    {
        var touch = TouchInput.Wanted;
        UiPlace.At(_kit, new Rect(safe.Center.X - 160, safe.Center.Y, 320, 116));
        var row = TouchMenu.RowRect;
        for (var i = 0; i < _row.Length; i++)
        {
            var entry = TouchMenu.Entries[i];
            var size = TouchMenu.RowButtonSize;
            _row[i].Show(new Rect(row.X + i * (size + 6), row.Y, size, size), ArtLibrary.Sprite("Icon/System", entry.Icon), entry.Label, entry.Key, i == 2);
        }

        _top[0].Show(HudLayout.RankButton(safe), null, "Xếp\nhạng", "", false);
        _top[1].Show(HudLayout.NewsButton(safe), null, "Tin", "", true);
        _top[2].Show(HudLayout.MailButton(safe), null, "Thư", "", false);
        var action = TouchMenu.ActionRect;
        for (var i = 0; i < Skills; i++)
        {
            var size = touch ? HudLayout.MobileSkillSize : HudLayout.DesktopSkillSize;
            var corner = touch
                ? action.Center + HudLayout.SkillArcOffset(i) - new Vector2(size / 2)
                : new Vector2(safe.Center.X + (i - Skills / 2f) * (size + HudLayout.DesktopSkillGap), HudLayout.BottomOfContent(safe) - size - 8);
            if (i < Combos) _skills[i].Show(new Rect(corner, new Vector2(size)), ArtLibrary.Sprite("Icon/Skill", i + 1), "", Keys[i], false);
            else _skills[i].ShowEmpty(new Rect(corner, new Vector2(size)), new Color(0, 0, 0, 0.45f));
        }

        _attack.Root.Active = touch;
        if (touch) _attack.Show(action, ArtLibrary.Bundled("Ui/Common", "attack_button"), "Đánh", new Color(0.6f, 0.16f, 0.1f));
    }

    void FollowStick(Rect safe)
    {
        Joystick.Radius = HudLayout.JoystickRadius;
        var (ring, mouse) = (HudLayout.JoystickRing(safe), HudPaint.Mouse);
        if (!TouchInput.Wanted || !Device.ButtonHeld(0)) _stick.End();
        else if (_stick.Active) _stick.Move(mouse.X, mouse.Y);
        else if (Joystick.Captures(ring.Center.X, ring.Center.Y, mouse.X, mouse.Y)) _stick.Begin(mouse.X, mouse.Y);
        _knob.Begin();
        if (TouchInput.Wanted)
        {
            var (middle, radius) = (_stick.Active ? new Vector2(_stick.CentreX, _stick.CentreY) : ring.Center, HudLayout.JoystickRadius);
            var push = _stick.Active ? new Vector2(_stick.OffsetX, _stick.OffsetY) : Vector2.Zero;
            _knob.Image(Around(middle, radius), ArtLibrary.Bundled("Ui/Common", "joystick_base") ?? UiSprites.Disc, Color.White.WithAlpha(0.5f));
            _knob.Image(Around(middle + push, radius * 0.45f), ArtLibrary.Bundled("Ui/Common", "joystick_knob") ?? UiSprites.Disc, Color.White.WithAlpha(0.8f));
        }

        _knob.End();
    }

    void PaintPlayer(Rect safe)
    {
        var name = PlayerHud.NamePlateRect(safe);
        HudPaint.SlantRight(_band, name, new Color(0, 0, 0, 0.6f), 12);
        _band.Text(name with { X = name.X + 10 }, "Nguyễn Thị Bích Phượng", 14, HudPaint.SkinText, TextAnchor.MiddleLeft, UiOutline.For(Color.Black));
        HudPaint.SlantedBar(_band, new Rect(name.X, name.Bottom + 4, 230, 12), 0.5f + 0.5f * MathF.Sin((float)Clock.Now), true, 8, Color.White);
        HudPaint.SlantedBar(_band, new Rect(name.X, name.Bottom + 19, 210, 9), 0.8f, false, 6, Color.White);
        for (var i = 0; i < 3; i++)
        {
            var mate = HudLayout.PartyRow(safe, 0, i);
            HudPaint.Leaf(_band, mate, new Color(0, 0, 0, 0.5f), 8);
            _band.Text(mate with { X = mate.X + 8, Height = 20 }, $"Đồng đội {i + 1}", 13, HudPaint.SkinText, TextAnchor.MiddleLeft);
            HudPaint.Gradient(_band, new Rect(mate.X + 8, mate.Bottom - 11, mate.Width - 16, 6), 0.9f - i * 0.3f, UiGradient.HpTexture, Color.White);
        }
    }

    void PaintTarget(Rect plate)
    {
        HudPaint.Leaf(_band, plate, new Color(0, 0, 0, 0.6f), 10);
        const string name = "Thanh Vân Phái Hộ Pháp Đại Sư Huynh";
        _band.Text(plate with { Height = 24 }, name, HudPaint.Fit(_band, name, 15, 10, plate.Width - 16), HudPaint.SkinText, TextAnchor.MiddleCenter);
        HudPaint.Gradient(_band, new Rect(plate.X + 10, plate.Bottom - 17, plate.Width - 20, 9), 0.65f, UiGradient.EnemyTexture, Color.White);
    }

    void PaintCorner(Rect safe)
    {
        for (var i = 0; i < 2; i++)
        {
            var cell = HudLayout.MoneyRow(safe, i);
            HudPaint.Parallelogram(_band, cell, new Color(0, 0, 0, 0.6f), 8);
            if ((i == 0 ? UiMoney.GoldIcon : UiMoney.GemIcon) is { } icon) _band.Image(new Rect(cell.X + 12, cell.Center.Y - 9, 18, 18), icon, Color.White);
            _band.Text(cell, Money.Short(i == 0 ? 12345678 : 940), 14, UiSkin.Cream, TextAnchor.MiddleCenter);
            _hits.Add(cell, i);
        }

        var map = HudLayout.MiniMap(safe);
        _band.Fill(map, new Color(0.12f, 0.2f, 0.12f, 0.9f));
        HudPaint.Diamond(_band, new Rect(map.Center - new Vector2(5), new Vector2(10)), UiSkin.Cream);
        HudPaint.Dot(_band, map.Center + new Vector2(24, -18), 10, new Color(1, 0.3f, 0.2f));
        _band.Text(HudLayout.ZoneLabel(safe), "Long Thành (1)", 12, UiSkin.Cream, TextAnchor.MiddleCenter, UiOutline.For(Color.Black));
        var bar = HudLayout.ExperienceBar(safe);
        _band.Fill(bar, new Color(0, 0, 0, 0.6f));
        _band.Fill(bar with { Width = bar.Width * 0.37f }, new Color(0.9f, 0.7f, 0.25f));
    }

    static Rect Around(Vector2 middle, float radius) => new(middle - new Vector2(radius), new Vector2(2 * radius));
}
