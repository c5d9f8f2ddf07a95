/*
 * Feeds the game's HUD parts with fixed values, so that they can be looked at without a running
 * game. The first Open calls Build, which creates each part once; later openings and closings only
 * show and hide the root. Tick passes every part its place and values again each frame and picks
 * the desktop or the mobile bar by TouchInput.Wanted. Nearly all callbacks end in Say, whose text
 * Draw shows beside the touch switch.
 */
using System.Numerics;
using Zor.Client;
using Zor.Engine;
using Zor.Shared;

namespace Zor.Gallery;

/// <summary>
/// The game's own HUD in both layouts, fed with a moment in which everything shows: a duel, effects, a resting skill, new letters. Started
/// with --plain it shows how all of it looks without pictures.
/// </summary>
sealed class HudPage() : Page("Hud")
{
    const int Self = 1;

    readonly EntityView _me = new() { EntityId = Self, Name = "Nguyễn Thị Bích Phượng", Level = 35, Hp = 640, MaxHp = 900 };
    readonly PlayerHud _player = new();
    readonly EffectBar _effects = new();
    readonly GainFeed _gains = new();
    UiRoot? _root;
    /// <summary>
    /// These parts are null until Build has run, so nothing may use them before the first Open.
    /// </summary>
    WorldBand _corner = null!, _banners = null!;
    MiniMapHud _map = null!;
    TopButtons _top = null!;
    DesktopActionBar _desktop = null!;
    MobileActionBar _mobile = null!;
    DuelBar _duel = null!;
    ExperienceBarView _experience = null!;
    bool _folded;
    /// <summary>
    /// Starts at 0, so a gain appears as soon as the page ticks.
    /// </summary>
    double _nextGain;
    string _said = "Bấm thử một nút";

    /// <summary>
    /// Makes Gallery hide its tabs until the pointer nears the top edge, so that they don't cover
    /// the HUD.
    /// </summary>
    public override bool FillsScreen => true;

    public override void Open()
    {
        if (!Environment.GetCommandLineArgs().Contains("--plain")) SampleWorld.Load();
        if (_root == null) Build();
        _root!.SetVisible(true);
    }

    public override void Close()
    {
        // Forced touch mode is static, and the next page would inherit it.
        TouchInput.Forced = false;
        _root?.SetVisible(false);
    }

    public override void Tick()
    {
        _root!.Tick();
        var safe = HudLayout.Safe;
        // What a band shows is drawn anew between Begin and End each frame; the same holds for the
        // banners below.
        _corner.Begin();
        // 0.427 is the same share as the 427 of 1000 given to the experience bar, so change both
        // together.
        _player.Draw(_corner, safe, _me, 120, 300, 0.427f);
        _corner.End();
        _effects.Tick(true, HudLayout.PlayerLine(safe, 0));
        _duel.Tick(true, "Lạc Thanh Vân", 95);
        _experience.Show(HudLayout.ExperienceBar(safe), 427, 1000, false);
        ShowTop(safe);
        if (TouchInput.Wanted) ShowMobile(safe);
        else ShowDesktop(safe);
        // Only the bar in use was filled above, but both get their visibility every frame, so a
        // flip of the touch switch leaves neither bar on by mistake.
        _desktop.SetVisible(!TouchInput.Wanted);
        _mobile.SetVisible(TouchInput.Wanted);

        // Adds a gain every 1.5 seconds, so the feed never runs dry.
        if (Clock.Now >= _nextGain)
        {
            _gains.Add("+120 EXP", GainFeed.Experience, Clock.Now);
            _nextGain = Clock.Now + 1.5;
        }

        _banners.Begin();
        // The feed's point lies 120 below the middle of the safe area.
        _gains.Draw(_banners, safe.Center + new Vector2(0, 120), Clock.Now);
        _banners.End();
    }

    public override void Draw()
    {
        Gui.Skin = UiSkin.Get();
        UiScale.Apply();
        // The switch is 130 wide and the text starts right where it ends, 30 left of the middle.
        var at = new Rect(UiScale.Width / 2 - 160, UiScale.Height / 2, 130, 24);
        TouchInput.Forced = Gui.Toggle(at, TouchInput.Forced, "Cảm ứng");
        WorldLabel.Outlined(at.Moved(130, 0), _said, WorldLabel.Style(TextAnchor.MiddleLeft, 14), UiSkin.Cream);
    }

    /// <summary>
    /// Runs once, since the parts live as long as the page object. The callbacks only report what
    /// was pressed, except the one that flips _folded, which the next Tick reads.
    /// </summary>
    void Build()
    {
        _root = new UiRoot(_ => false);
        var hud = _root.Layer(UiLayer.Hud);
        _corner = new WorldBand(UiPlace.Child(hud, "Corner"));
        _effects.Build(hud, UiPlace.Child(hud, "Tips"), "Effects");
        _effects.Apply([new() { EffectId = 1, SecondsLeft = 600 }, new() { EffectId = 2, SecondsLeft = 900, Stacks = 3 }]);
        _effects.SetExpBoost(1800, 2);
        _banners = new WorldBand(UiPlace.Child(hud, "Banners"));
        _duel = new DuelBar(hud);
        // Rows and skills count from 0 inside and are reported from 1.
        _map = new MiniMapHud(hud, () => Say("Bản đồ"), row => Say("Ô tiền " + (row + 1)));
        // Hangs from the map's root, so the map has to be built before it.
        _top = new TopButtons(
            _map.Root, () => _folded = !_folded, () => Say("BXH"), () => Say("Thư"), () => Say("Tin"), () => Say("Quà"), gift => Say(gift.ToString()));
        // Takes the mount callback before the focus one, while the desktop bar takes focus before
        // mount. Both are plain actions, so a swap would compile and merely report the wrong
        // button.
        _mobile = new MobileActionBar(
            hud, skill => Say("Chiêu " + (skill + 1)), () => Say("Trang"), hp => Say(hp ? "HP" : "MP"), () => Say("Toạ kỵ"), () => Say("Khoá"),
            action => Say(action.ToString()), () => Say("Nhiệm vụ"));
        _desktop = new DesktopActionBar(
            hud, skill => Say("Chiêu " + (skill + 1)), () => Say("Trang"), hp => Say(hp ? "HP" : "MP"), () => Say("Khoá"), () => Say("Toạ kỵ"),
            action => Say(action.ToString()));
        _experience = new ExperienceBarView(hud);
    }

    void Say(string what) => _said = what;

    void ShowTop(Rect safe)
    {
        var square = MiniMapPanel.Bounds;
        // Everything shown on the map, from its ground to the money rows, is set between this
        // Begin and the End below.
        _map.Begin(square);
        // The ground starts at zero because Inside counts from the map's own corner, while the
        // coordinates line takes its place from the square itself.
        _map.Inside.Fill(new Rect(Vector2.Zero, square.Size), new Color(0.12f, 0.2f, 0.12f, 0.9f));
        _map.Coords(new Rect(square.X, square.Bottom - 28, square.Width, 26), "32, 28", 20);
        _map.MoneyRow(0, HudLayout.MoneyRow(safe, 0), UiMoney.GoldIcon, Money.Short(12345678), UiSkin.Gold, 12);
        _map.MoneyRow(1, HudLayout.MoneyRow(safe, 1), UiMoney.GemIcon, "940", UiSkin.Cream, 12);
        _map.End();
        // Shown in both states, as it is the way to unfold the buttons again; the other buttons
        // here depend on _folded or are hidden outright.
        _top.ShowRibbon(HudLayout.TopButtonsToggle(safe), _folded ? "Mở" : "Ẩn", _folded);
        _top.SetOpen(!_folded);
        if (!_folded) _top.ShowWindows(HudLayout.RankButton(safe), HudLayout.MailButton(safe), true, HudLayout.NewsButton(safe), false);
        _top.ShowFirstTopUp(!_folded, HudLayout.FirstTopUpButton(safe));
        _top.HideGift(DailyGiftKind.Attendance);
        _top.HideGift(DailyGiftKind.Online);
    }

    void ShowDesktop(Rect safe)
    {
        const float pitch = HudLayout.DesktopSkillSize + HudLayout.DesktopSkillGap, small = 34;
        // Centres five steps of button plus gap and rests the bar on the bottom of the content.
        // The 2.5 and 5 are separate from SkillBarPositions, by which the loop below counts, so a
        // change there must be carried over here.
        var bar = new Rect(safe.Center.X - 2.5f * pitch, HudLayout.BottomOfContent(safe) - HudLayout.DesktopSkillSize, 5 * pitch, HudLayout.DesktopSkillSize);
        _desktop.ShowSkills(true);
        _desktop.ShowPage(bar with { X = bar.X - 16 }, 63);
        // Each skill gets a square as high as the bar, one pitch after the last. Skill returns an
        // empty slot from position 4 on.
        for (var i = 0; i < HudLayout.SkillBarPositions; i++)
            _desktop.ShowSkill(i, new Rect(bar.X + i * pitch, bar.Y, bar.Height, bar.Height), Skill(i), SkillBar.HotkeyLabel(i));
        _desktop.ShowAutoFight(true, new Rect(bar.Center.X - 80, bar.Y - 22, 160, 20));
        // Three squares of 34 follow the bar with gaps of 6, starting 0, 40 and 80 right of its
        // edge. The second has no picture, to show that case as well.
        _desktop.ShowQuick(true, new Rect(bar.Right, bar.Y, small, small), ArtLibrary.Sprite("Icon/Item", 324), true, 20, 0);
        _desktop.ShowQuick(false, new Rect(bar.Right + small + 6, bar.Y, small, small), null, false, 0, 7);
        _desktop.ShowFocus(true, new Rect(bar.Right + 2 * (small + 6), bar.Y, small, small), ArtLibrary.Bundled("Ui/Common", "rotate"), true);
        var (row, size) = (TouchMenu.RowRect, TouchMenu.RowButtonSize);
        // Stands 6 to the left of the row, as large as the row's own buttons.
        _desktop.ShowMount(true, new Rect(row.X - 6 - size, row.Y, size, size), null, "Lên");
        _desktop.ShowRow(true, row, size, 6, friendBadge: true, guildBadge: false);
    }

    void ShowMobile(Rect safe)
    {
        var (action, size) = (TouchMenu.ActionRect, HudLayout.MobileSkillSize);
        _mobile.ShowAttack(true, action);
        _mobile.ShowSkills(true);
        // The arc offset leads from the middle of the attack button to the middle of a skill
        // button; taking off half the size turns that into the corner that Rect needs.
        for (var i = 0; i < HudLayout.SkillBarPositions; i++)
            _mobile.ShowSkill(i, new Rect(action.Center + HudLayout.SkillArcOffset(i) - new Vector2(size / 2), new Vector2(size)), Skill(i));
        // The page button starts 12 right of the attack button's middle. The mount button is moved
        // left by 24 plus its width, so it ends 12 left of that middle and the two stand evenly on
        // both sides.
        var below = new Rect(action.Center.X + 12, action.Bottom + 6, HudLayout.MountButtonSize, HudLayout.MountButtonSize);
        _mobile.ShowPage(below, 0, 2);
        _mobile.ShowMount(true, below with { X = below.X - 24 - below.Width }, null, "Lên");
        // Parts without a use in this scene are switched off explicitly; the rectangle passed
        // along is then just a default.
        _mobile.ShowAutoFight(false, default);
        _mobile.HideQuick();
        _mobile.ShowFocus(false, default, false);
        // Folding the top buttons hides the quest button and the menu row too, as all of them
        // follow _folded.
        _mobile.ShowQuest(!_folded, HudLayout.QuestButton(safe), true);
        _mobile.ShowRow(!_folded, TouchMenu.RowRect, TouchMenu.RowButtonSize, 6, friendBadge: true, guildBadge: false);
        _mobile.ShowJoystick(HudLayout.JoystickRing(safe), default, false);
    }

    /// <summary>Ready, resting, out of reach, without a picture, and none.</summary>
    static SkillBar.Slot Skill(int position) => position switch
    {
        0 => new() { SkillId = 1, Name = "Chém", IconId = 1001, Ready = true },
        1 => new() { SkillId = 2, Name = "Đâm", IconId = 1002, CooldownFraction = 0.6f, CooldownSeconds = 2.5f },
        2 => new() { SkillId = 3, Name = "Quét Ngang", IconId = 1003 },
        3 => new() { SkillId = 4, Name = "Hộ Thể", Ready = true },
        _ => new() { Empty = true },
    };
}
