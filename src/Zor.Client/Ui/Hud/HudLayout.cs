namespace Zor.Client;

/// <summary>
/// Where the parts of the playing screen lie, in GUI units. All is worked out anew from the screen, so it follows every
/// resize. <c>safe</c> is the safe area everywhere.
/// </summary>
public static class HudLayout
{
    public const float ExperienceBarHeight = 6, PartyWidth = 210, PartyRowHeight = 34;
    public const float DesktopSkillSize = 52, DesktopSkillGap = 6, VipBadgeSize = 40, MobileActionInset = 24;
    public const int SkillBarPositions = 5;

    /// <summary>Left of the target's health stands its level.</summary>
    const float TargetLevelRoom = 44;

    const float Gutter = 2, Line = 22, SideButtonGap = 6, ExperienceBarGap = 5;
    const float MobileSkillGap = 6, QuickUseGap = 6;
    const int PartyRowsPerColumn = 5;

    const float SkillArcStart = 155, SkillArcStep = 32.5f;

    /// <summary>The chord of one step of the skill arc, on a circle of radius 1.</summary>
    const float SkillArcChord = 0.55965805f;

    /// <summary>The cosine of the diagonal, on which the joystick lies from its corner.</summary>
    const float Diagonal = 0.7071f;

    public static Rect Safe => UiScale.SafeArea;

    static bool Touch => TouchMenu.Wanted;

    static float Tallness => Math.Clamp((UiScale.Height - 500) / 200, 0, 1);

    /// <summary>How far the frame around the screen is drawn together on low touch screens.</summary>
    public static float Compact => Touch ? 0.7f + 0.22f * Tallness : 1;

    public static float SideButtonWidth => Touch ? Math.Max(48, Compacted(68)) : 42;
    public static float SideButtonHeight => SideButtonWidth;
    public static float TopToggleWidth => MathF.Round(0.6f * SideButtonWidth);
    static float PartyHeaderHeight => Touch ? 34 : 22;
    static float PartyButtonHeight => Touch ? 36 : 26;
    public static float MiniMapSize => Touch ? 2 * SideButtonWidth + SideButtonGap : 120;
    public static float MoneyRowHeight => Touch ? Math.Max(28, Compacted(36)) : 26;
    public static float MoneyRowGap => Compacted(20);
    public static float MoneyCellWidth => Touch ? Math.Max(133, Compacted(161)) : 150;
    public static float MoneyBlock => MoneyRowHeight + 4;
    public static float ZoneLabelHeight => Touch ? 22 : 18;

    /// <summary>How far the combat controls shrink where little room is left between the minimap and the bottom.</summary>
    public static float CombatScale
    {
        get
        {
            if (!Touch) return 1;
            var safe = Safe;
            var room = (BottomOfContent(safe) - MiniMap(safe).Bottom - 8) / 407;
            return room < 0.5f ? 0.5f : Math.Min(Compact, room);
        }
    }

    public static float ActionSize => MathF.Round(150 * CombatScale);
    public static float MobileSkillSize => MathF.Round(72 * CombatScale);
    public static float MobileActionLift => MobileSkillSize + 12;
    public static float MountButtonSize => MobileSkillSize;
    public static float QuickUseSize => Touch ? MobileSkillSize : 34;
    public static float JoystickRadius => Compacted(90);

    /// <summary>Far enough out that neighbours don't touch and the action button stays clear.</summary>
    public static float SkillArcRadius
    {
        get
        {
            var size = MobileSkillSize;
            return Math.Max((size + MobileSkillGap) / SkillArcChord, ActionSize / 2 + size / 2 + MobileSkillGap);
        }
    }

    // The top right corner: money, minimap and the buttons beside it.

    /// <summary>Cell 1 ends at the right edge, cell 0 lies to its left.</summary>
    public static Rect MoneyRow(Rect safe, int index) => new(
        safe.Right - Gutter - MoneyCellWidth * (2 - index) - MoneyRowGap * (1 - index), safe.Y + Gutter, MoneyCellWidth, MoneyRowHeight);

    public static Rect MiniMap(Rect safe) =>
        new(safe.Right - Gutter - MiniMapSize, safe.Y + Gutter + MoneyBlock, MiniMapSize, MiniMapSize);

    public static Rect ZoneLabel(Rect safe)
    {
        var map = MiniMap(safe);
        return new Rect(map.X + 2, map.Y + 2, map.Width - 4, ZoneLabelHeight);
    }

    public static Rect TopButtonsToggle(Rect safe)
    {
        var map = MiniMap(safe);
        return new Rect(map.X - TopToggleWidth - SideButtonGap, map.Y, TopToggleWidth, SideButtonHeight);
    }

    public static Rect NewsButton(Rect safe) => LeftOf(TopButtonsToggle(safe));
    public static Rect MailButton(Rect safe) => LeftOf(NewsButton(safe));
    public static Rect QuestButton(Rect safe) => LeftOf(MailButton(safe));

    /// <summary>The outermost button of the row.</summary>
    public static Rect MailRowStart(Rect safe) => Touch ? QuestButton(safe) : MailButton(safe);
    public static Rect FirstTopUpButton(Rect safe) => LeftOf(MailRowStart(safe));

    public static Rect RankButton(Rect safe)
    {
        var news = NewsButton(safe);
        return news with { Y = news.Bottom + SideButtonGap };
    }

    // The top left corner: the player's plate and lines, the target, the party.

    public static Rect TargetPlate(Rect safe)
    {
        var width = Compacted(260);
        var x = Math.Min(safe.Center.X - width / 2, MoneyRow(safe, 0).X - 8 - width);
        return new Rect(Math.Max(safe.X + Gutter, x), safe.Y + Gutter, width, Touch ? 44 : 50);
    }

    public static Rect PlayerLine(Rect safe, int index) => new(safe.X + 8, BelowPlayer(safe) + Line * index, 620, Line);

    /// <summary>Beside the player's name, or under the target plate where that is too near.</summary>
    public static Rect VipBadge(Rect safe)
    {
        var (name, target) = (PlayerHud.NamePlateRect(safe), TargetPlate(safe));
        var x = name.Right + 5;
        return new Rect(x, target.X - TargetLevelRoom < x + VipBadgeSize ? target.Bottom + 5 : name.Y, VipBadgeSize, VipBadgeSize);
    }

    public static Rect PartyHeader(Rect safe, int playerLines) =>
        new(safe.X + Gutter, BelowPlayer(safe) + Line * playerLines + 6, PartyWidth, PartyHeaderHeight);

    /// <summary>Five rows to a column.</summary>
    public static Rect PartyRow(Rect safe, int playerLines, int index) => new(
        safe.X + Gutter + (PartyWidth + 4) * (index / PartyRowsPerColumn), PartyRowY(safe, playerLines, index % PartyRowsPerColumn),
        PartyWidth, PartyRowHeight);

    public static Rect PartyFollowButton(Rect safe, int playerLines, int mates) =>
        new(safe.X + Gutter, PartyRowY(safe, playerLines, Math.Min(mates, PartyRowsPerColumn)), PartyWidth, PartyButtonHeight);

    // The bottom: experience, joystick, skills.

    /// <summary>On the screen's edge even where the safe area ends higher.</summary>
    public static Rect ExperienceBar(Rect safe) =>
        new(safe.X, Math.Max(safe.Bottom, UiScale.Height) - ExperienceBarHeight, safe.Width, ExperienceBarHeight);

    /// <summary>The lowest y that the HUD may use.</summary>
    public static float BottomOfContent(Rect safe) => ExperienceBar(safe).Y - ExperienceBarGap;

    public static Rect JoystickRing(Rect safe)
    {
        var radius = JoystickRadius;
        var lift = 0.3f + 0.7f * Tallness;
        return new Rect(
            safe.X + 46 + Diagonal * radius, BottomOfContent(safe) - 40 - 2 * radius - Diagonal * radius * lift, 2 * radius, 2 * radius);
    }

    /// <summary>From the middle of the action button to a skill's; position 0 lies to the left, 4 above.</summary>
    public static Vector2 SkillArcOffset(int position)
    {
        var angle = (SkillArcStart + SkillArcStep * position) * MathF.PI / 180;
        return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * SkillArcRadius;
    }

    /// <summary>The free strip between the joystick and the skills, with two quick slots taken off.</summary>
    public static void BottomLane(Rect safe, out float left, out float right)
    {
        left = JoystickRing(safe).Right + 6;
        var centre = safe.Right - MobileActionInset - ActionSize / 2;
        right = float.MaxValue;
        for (var i = 0; i < SkillBarPositions; i++) right = Math.Min(right, centre + SkillArcOffset(i).X - MobileSkillSize / 2);
        right -= 18 + 2 * QuickUseSize + QuickUseGap;
    }

    static float Compacted(float size) => MathF.Round(size * Compact);

    static Rect LeftOf(Rect button) => new(button.X - SideButtonWidth - SideButtonGap, button.Y, SideButtonWidth, SideButtonHeight);

    static float BelowPlayer(Rect safe) => safe.Y + Gutter + PlayerHud.Height + 4;

    static float PartyRowY(Rect safe, int playerLines, int row) => PartyHeader(safe, playerLines).Bottom + 2 + (PartyRowHeight + 4) * row;
}
