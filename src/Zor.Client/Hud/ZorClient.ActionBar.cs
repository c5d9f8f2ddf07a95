/*
 * Lays out the desktop's action bar and feeds it from the game's state. BuildActionBar wires the
 * presses once; TickActionBar then decides what is visible and hands each part its rectangle and
 * contents. Skill and touch actions aren't carried out in the click but left in _touchSkillSlot
 * and _touchAction. The slots, the page arrow and the auto-fight label take their places from
 * DesktopBarRect, so they move together.
 */
namespace Zor.Client;

/// <summary>The desktop's action bar: where it lies, and what it shows in each frame.</summary>
public sealed partial class ZorClient
{
    const float SkillPitch = HudLayout.DesktopSkillSize + HudLayout.DesktopSkillGap;
    /// <summary>
    /// The last slot has no gap after it: three slots of 40 with gaps of 4 would take 3 * 44 - 4 =
    /// 128.
    /// </summary>
    const float SkillRowWidth = SkillPitch * HudLayout.SkillBarPositions - HudLayout.DesktopSkillGap;
    const float BarSpacing = 6;

    /// <summary>
    /// Must stand before SkillsLeft: static fields are set in the order of the text, and SkillsLeft
    /// would otherwise be worked out from 0.
    /// </summary>
    static readonly float PageArrowWidth = MathF.Round(HudLayout.DesktopSkillSize * PageArrow.Aspect);

    /// <summary>The first skill lies over the arrow's right part.</summary>
    static readonly float SkillsLeft = PageArrowWidth - MathF.Round(0.75f * PageArrowWidth);

    DesktopActionBar? _actionBar;

    /// <summary>What of the bar is on the screen now; the quest tracker keeps clear of it.</summary>
    bool _skillBarShown, _quickUseShown, _focusShown;

    void BuildActionBar(Node layer) => _actionBar = new DesktopActionBar(
        layer, CastFromBar, _character.Skills.Bar.NextPage, hp => QuickUse(hp), CycleFocus, ToggleMount, action => _touchAction = action);

    /// <summary>The skill bar's own tick casts it, as if its key had been pressed.</summary>
    void CastFromBar(int position) => (_touchSkillSlot, _touchAction) = (_character.Skills.Bar.VisibleSlot(position), TouchAction.CastSkill);

    /// <summary>The skills lie in the middle of the screen, unless the chat reaches so far.</summary>
    Rect DesktopBarRect(Rect safe)
    {
        // Centres the skills alone, without the strip of arrow to their left. With the centre at
        // 800, a row of 400 and SkillsLeft 10, x is 590; a chat that ends at 600 pushes it to 612.
        var x = Math.Max(safe.Center.X - SkillRowWidth / 2 - SkillsLeft, _character.Chat.Panel.Bounds.Right + 12);
        return new Rect(x, HudLayout.BottomOfContent(safe) - HudLayout.DesktopSkillSize, SkillsLeft + SkillRowWidth, HudLayout.DesktopSkillSize);
    }

    Rect DesktopSlotRect(int position, Rect safe)
    {
        var bar = DesktopBarRect(safe);
        return new Rect(bar.X + SkillsLeft + SkillPitch * position, bar.Y, HudLayout.DesktopSkillSize, HudLayout.DesktopSkillSize);
    }

    Rect AutoFightLabelRect(Rect safe)
    {
        var (below, gap) = TouchMenu.Wanted ? (_character.Chat.Panel.Bounds, 24) : (DesktopBarRect(safe), 22);
        return new Rect(below.Center.X - 80, below.Y - gap, 160, 20);
    }

    void TickActionBar(bool hud)
    {
        if (_actionBar is not { } bar) return;
        var visible = hud && !TouchMenu.Wanted && Me != null;
        bar.SetVisible(visible);
        // Set before the early return, so that the flags also fall to false when the bar is
        // hidden. The world map hides these three parts, but not the mount button or the row.
        _skillBarShown = _quickUseShown = _focusShown = visible && !_character.WorldMap.Visible;
        if (!visible) return;
        var safe = HudLayout.Safe;
        bar.ShowSkills(_skillBarShown);
        if (_skillBarShown) ShowSkills(bar, safe);
        bar.ShowAutoFight(_skillBarShown && _connection.AutoFight.Active, AutoFightLabelRect(safe));
        if (!_quickUseShown) bar.HideQuick();
        else
        {
            ShowPotion(bar, true);
            ShowPotion(bar, false);
        }

        bar.ShowFocus(_focusShown, FocusButtonRect, ArtLibrary.Bundled(ArtFolder.UiCommon, "rotate"), _connection.Target.Locked);
        bar.ShowMount(MountHudShowing, MountButtonRect, ShownMountIcon, MountLabel);
        bar.ShowRow(
            !_panels.AnyOpen, TouchMenu.RowRect, TouchMenu.RowButtonSize, BarSpacing, _character.Social.FriendInviteCount > 0, _character.Social.GuildApplicants.Count > 0);
    }

    void ShowSkills(DesktopActionBar bar, Rect safe)
    {
        // The contents go through VisibleSlot just as CastFromBar does, so a position shows the
        // skill that it casts; the key belongs to the position itself.
        for (var i = 0; i < HudLayout.SkillBarPositions; i++)
            bar.ShowSkill(i, DesktopSlotRect(i, safe), _character.Skills.Bar[_character.Skills.Bar.VisibleSlot(i)], SkillBar.HotkeyLabel(i));
        bar.ShowPage(DesktopBarRect(safe), PageArrowWidth);
    }

    void ShowPotion(DesktopActionBar bar, bool hp)
    {
        BestPotionSlot(hp, out var goods, out var count);
        // Negative once the rest is over: an end of 12 at time 15 gives -3, which is shown as 0.
        var left = PotionRestEnd(hp, goods) - Clock.Now;
        bar.ShowQuick(hp, QuickUseRect(hp ? 0 : 1), PotionIcon(hp, goods), goods != null, count, Math.Max(0, left));
    }
}
