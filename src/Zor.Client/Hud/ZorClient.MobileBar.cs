/*
 * Places the touch controls relative to the attack disc and refreshes them every tick. The
 * rectangles are computed from TouchMenu.ActionRect whenever asked for, so drawing and hit tests
 * agree when the layout changes. TickMobileBar decides what shows, then hands over to ShowPotion
 * and ShowTouchMenu; what the player asks for on the buttons ends up in _touchAction or in the
 * callbacks given to BuildMobileBar.
 */
namespace Zor.Client;

/// <summary>The touch layout's action bar: where its parts lie around the attack disc, and what they show.</summary>
public sealed partial class ZorClient
{
    MobileActionBar? _mobileBar;
    readonly TouchMenu _touchMenu = new();

    /// <summary>Under the attack disc, as wide as that.</summary>
    static Rect MobileUnderActionRow
    {
        get
        {
            var action = TouchMenu.ActionRect;
            return action with { Y = action.Bottom + 6, Height = HudLayout.MountButtonSize };
        }
    }

    /// <summary>
    /// The pattern always matches and merely names the row, so it is computed once. This button
    /// ends 12 left of the centre and the page button starts 12 right of it, which leaves 24
    /// between them.
    /// </summary>
    static Rect MobileMountRect => MobileUnderActionRow is var row ? new Rect(row.Center.X - 12 - row.Height, row.Y, row.Height, row.Height) : default;

    static Rect MobilePageRect => MobileUnderActionRow is var row ? new Rect(row.Center.X + 12, row.Y, row.Height, row.Height) : default;

    /// <summary>Above the topmost skill.</summary>
    static Rect MobileCornerButtonRect
    {
        get
        {
            // A smaller Y is higher up. The search goes over all positions, so it does not rely on
            // the order of the arc.
            var top = MobileSlotRect(0);
            for (var i = 1; i < HudLayout.SkillBarPositions; i++)
                if (MobileSlotRect(i) is var next && next.Y < top.Y) top = next;
            var size = HudLayout.MountButtonSize;
            return new Rect(top.Right - size, top.Y - 6 - size, size, size);
        }
    }

    static Rect MobileSlotRect(int position)
    {
        var size = HudLayout.MobileSkillSize;
        // The arc offset leads to the middle of a slot; half the size is taken off to get its
        // corner.
        return new Rect(TouchMenu.ActionRect.Center + HudLayout.SkillArcOffset(position) - new Vector2(size / 2), new Vector2(size));
    }

    /// <summary>Left of the skills, on the ground of the row under the attack disc.</summary>
    static Rect MobileQuickUseRect(int index)
    {
        // Index 0 is the health potion, left of index 1. With a size of 50, a spacing of 6 and the
        // leftmost skill at 400, they start at 282 and 338, and the second ends 12 before the
        // skills.
        var (left, size, row) = (float.MaxValue, HudLayout.QuickUseSize, MobileUnderActionRow);
        for (var i = 0; i < HudLayout.SkillBarPositions; i++) left = Math.Min(left, MobileSlotRect(i).X);
        return new Rect(left - 12 - size * (2 - index) - BarSpacing * (1 - index), row.Bottom - size, size, size);
    }

    void BuildMobileBar(Node layer) => _mobileBar = new MobileActionBar(
        layer, CastFromBar, _character.Skills.Bar.NextPage, hp => QuickUse(hp), ToggleMount, CycleFocus, action => _touchAction = action, ToggleQuestLog);

    void TickMobileBar(bool hud)
    {
        var skills = _character.Skills;
        if (_mobileBar is not { } bar) return;
        var visible = hud && TouchMenu.Wanted && Me != null;
        bar.SetVisible(visible);
        if (!visible)
        {
            // ShowTouchMenu isn't reached from here, so the menu has to be told that nothing is
            // held.
            if (TouchMenu.Wanted) _touchMenu.Idle();
            return;
        }

        var safe = HudLayout.Safe;
        // These flags are shared: CoverTouchButtons, for one, reads _skillBarShown. They are set
        // only for a visible bar, and the open world map clears all three.
        _skillBarShown = _quickUseShown = _focusShown = !_character.WorldMap.Visible;
        bar.ShowSkills(_skillBarShown);
        // A position on the arc is not a slot number: VisibleSlot turns one into the other before
        // the bar is asked.
        for (var i = 0; i < HudLayout.SkillBarPositions && _skillBarShown; i++)
            bar.ShowSkill(i, MobileSlotRect(i), skills.Bar[skills.Bar.VisibleSlot(i)]);
        if (_skillBarShown) bar.ShowPage(MobilePageRect, skills.Bar.Page, skills.Bar.Pages);
        bar.ShowAutoFight(_skillBarShown && _connection.AutoFight.Active, AutoFightLabelRect(safe));
        if (_quickUseShown)
        {
            ShowPotion(bar, true);
            ShowPotion(bar, false);
        }
        else bar.HideQuick();

        bar.ShowFocus(_focusShown, FocusButtonRect, _connection.Target.Locked);
        bar.ShowMount(MountHudShowing, MountButtonRect, ShownMountIcon, MountLabel);
        var ring = HudLayout.JoystickRing(safe);
        // A resting stick gets no offset, so its knob stays in the middle.
        bar.ShowJoystick(ring, _joystick.Active ? new Vector2(_joystick.OffsetX, _joystick.OffsetY) : default, _joystick.Active);
        ShowTouchMenu(bar, safe);
    }

    void ShowTouchMenu(MobileActionBar bar, Rect safe)
    {
        var showing = TouchMenuShowing;
        bar.ShowAttack(showing, TouchMenu.ActionRect);
        // The menu is fed how long the attack button is held down through repeated ticks. Only a
        // real answer replaces _touchAction; otherwise a request from another button would be
        // lost.
        if (!showing) _touchMenu.Idle();
        else if (_touchMenu.Feed(ActionMode.Attack, bar.AttackHeld) is not TouchAction.None and var asked) _touchAction = asked;
        bar.ShowRow(
            showing && !_topCollapsed, TouchMenu.RowRect, TouchMenu.RowButtonSize, BarSpacing, _character.Social.FriendInviteCount > 0, _character.Social.GuildApplicants.Count > 0);
        // The quest button depends on the collapsed row and a known map, not on whether the touch
        // menu shows.
        bar.ShowQuest(!_topCollapsed && CurrentMap != null, HudLayout.QuestButton(safe), _character.Quests.AnyReady);
    }

    void ShowPotion(MobileActionBar bar, bool hp)
    {
        // The goods may be null when no potion is found; the button is then told so, though
        // ShownPotion may still supply an icon.
        BestPotionSlot(hp, out var goods, out var count);
        var icon = ShownPotion(hp, goods) is { IconId: > 0 } shown ? ArtLibrary.RoundIcon(ArtFolder.IconItem, shown.IconId) : null;
        var left = PotionRestEnd(hp, goods) - Clock.Now;
        // A rest already over gives a negative time, which is shown as 0.
        bar.ShowQuick(hp, QuickUseRect(hp ? 0 : 1), icon, goods != null, count, Math.Max(0, left));
    }
}
