namespace Zor.Client;

/// <summary>
/// Where the parts of the playing screen lie, in GUI units, for both layouts. All is worked out anew from the safe area,
/// so it follows every resize.
/// </summary>
public static class HudLayout
{
    public const float SideButtonGap = 6, VipBadgeSize = 40, ExperienceBarHeight = 6;
    public const float PartyWidth = 210, PartyRowHeight = 34, PartyHeaderHeight = 22;
    public const float DesktopSkillSize = 52, DesktopSkillGap = 6, QuickUseGap = 6, MobileActionInset = 24;
    public const int PartyRowsPerColumn = 5, SkillBarPositions = 5;

    const float Gutter = 2, Line = 22, ReadoutWidth = 220, MobileSkillGap = 6, ExperienceBarGap = 5, PartyGap = 4;
    const float SkillArcStart = 155, SkillArcEnd = 285, ArcStep = (SkillArcEnd - SkillArcStart) / (SkillBarPositions - 1);

    /// <summary>Room that the combat controls take at full size.</summary>
    const float CombatHeight = 407;

    static bool Touch => TouchInput.Wanted;

    /// <summary>0 on the lowest touch screens, 1 on high ones.</summary>
    static float Tallness => Math.Clamp((UiScale.Height - 500) / 200, 0, 1);

    public static Rect Safe => UiScale.SafeArea;

    // --- sizes ---

    /// <summary>How far the frame around the screen's edge is drawn together on low touch screens.</summary>
    public static float Compact => Touch ? 0.7f + 0.22f * Tallness : 1;

    public static float SideButtonWidth => Touch ? Math.Max(48, Scaled(68)) : 42;
    public static float TopToggleWidth => MathF.Round(0.6f * SideButtonWidth);
    public static float MiniMapSize => Touch ? 2 * SideButtonWidth + SideButtonGap : 120;
    public static float MoneyRowHeight => Touch ? Math.Max(28, Scaled(36)) : 26;
    public static float MoneyRowGap => Scaled(20);
    public static float MoneyCellWidth => Touch ? Math.Max(133, Scaled(161)) : 150;
    public static float ZoneLabelHeight => Touch ? 22 : 18;
    public static float JoystickRadius => Scaled(90);

    /// <summary>The combat controls shrink with the room between the minimap and the bottom, to half their size at most.</summary>
    public static float CombatScale
    {
        get
        {
            if (!Touch) return 1;
            var room = BottomOfContent(Safe) - MiniMap(Safe).Bottom - 8;
            return Math.Max(0.5f, Math.Min(Compact, room / CombatHeight));
        }
    }

    public static float ActionSize => MathF.Round(150 * CombatScale);
    public static float MobileSkillSize => MathF.Round(72 * CombatScale);
    public static float MobileActionLift => MobileSkillSize + 12;
    public static float MountButtonSize => MobileSkillSize;
    public static float QuickUseSize => Touch ? MobileSkillSize : 34;

    /// <summary>Neighbours on the arc keep a gap, and the arc keeps one from the action button.</summary>
    public static float SkillArcRadius
    {
        get
        {
            var chord = 2 * MathF.Sin(ArcStep / 2 * MathF.PI / 180);
            return Math.Max((MobileSkillSize + MobileSkillGap) / chord, ActionSize / 2 + MobileSkillSize / 2 + MobileSkillGap);
        }
    }

    // --- top right: money, minimap and the round buttons beside it ---

    public static Rect NetworkReadout(Rect safe) => new(safe.Right - Gutter - ReadoutWidth, safe.Y + Gutter, ReadoutWidth, Line);

    /// <param name="index">0 is the left cell, 1 the right one.</param>
    public static Rect MoneyRow(Rect safe, int index)
    {
        var (width, gap) = (MoneyCellWidth, MoneyRowGap);
        return new Rect(safe.Right - Gutter - width * (2 - index) - gap * (1 - index), safe.Y + Gutter, width, MoneyRowHeight);
    }

    public static Rect MiniMap(Rect safe)
    {
        var size = MiniMapSize;
        return new Rect(safe.Right - Gutter - size, safe.Y + Gutter + MoneyRowHeight + 4, size, size);
    }

    public static Rect ZoneLabel(Rect safe)
    {
        var map = MiniMap(safe);
        return new Rect(map.X + 2, map.Y + 2, map.Width - 4, ZoneLabelHeight);
    }

    public static Rect TopButtonsToggle(Rect safe)
    {
        var (map, width) = (MiniMap(safe), TopToggleWidth);
        return new Rect(map.X - SideButtonGap - width, map.Y, width, SideButtonWidth);
    }

    public static Rect NewsButton(Rect safe) => LeftOf(TopButtonsToggle(safe));
    public static Rect MailButton(Rect safe) => LeftOf(NewsButton(safe));
    public static Rect QuestButton(Rect safe) => LeftOf(MailButton(safe));

    /// <summary>The leftmost button of the row; the quest button is for touch screens.</summary>
    public static Rect MailRowStart(Rect safe) => Touch ? QuestButton(safe) : MailButton(safe);
    public static Rect FirstTopUpButton(Rect safe) => LeftOf(MailRowStart(safe));
    public static Rect RankButton(Rect safe) => NewsButton(safe).Moved(0, SideButtonWidth + SideButtonGap);

    // --- top left: plates, status lines, party ---

    public static Rect TargetPlate(Rect safe)
    {
        var width = Scaled(260);
        var x = Math.Min(safe.Center.X - width / 2, MoneyRow(safe, 0).X - 8 - width);
        return new Rect(Math.Max(safe.X + Gutter, x), safe.Y + Gutter, width, Touch ? 44 : 50);
    }

    /// <summary>A status line under the own plate.</summary>
    public static Rect PlayerLine(Rect safe, int index) => new(safe.X + 8, BelowPlate(safe) + Line * index, 620, Line);

    /// <summary>Beside the own name, or under the target's plate where both would meet.</summary>
    public static Rect VipBadge(Rect safe)
    {
        var (name, target) = (PlayerHud.NamePlateRect(safe), TargetPlate(safe));
        var x = name.Right + 5;
        return new Rect(x, target.X < x + VipBadgeSize ? target.Bottom + 5 : name.Y, VipBadgeSize, VipBadgeSize);
    }

    /// <param name="playerLines">Status lines shown above it.</param>
    public static Rect PartyHeader(Rect safe, int playerLines) =>
        new(safe.X + Gutter, BelowPlate(safe) + Line * playerLines + 6, PartyWidth, PartyHeaderHeight);

    public static Rect PartyRow(Rect safe, int playerLines, int index) =>
        new(safe.X + Gutter + (PartyWidth + PartyGap) * (index / PartyRowsPerColumn), PartyRowTop(safe, playerLines, index % PartyRowsPerColumn), PartyWidth, PartyRowHeight);

    /// <summary>Under the first column.</summary>
    public static Rect PartyFollowButton(Rect safe, int playerLines, int mates) =>
        new(safe.X + Gutter, PartyRowTop(safe, playerLines, Math.Min(mates, PartyRowsPerColumn)), PartyWidth, 26);

    // --- bottom ---

    /// <summary>On the screen's edge, even where the safe area ends higher.</summary>
    public static Rect ExperienceBar(Rect safe) =>
        new(safe.X, Math.Max(safe.Bottom, UiScale.Height) - ExperienceBarHeight, safe.Width, ExperienceBarHeight);

    /// <summary>The lowest y that the HUD may use.</summary>
    public static float BottomOfContent(Rect safe) => ExperienceBar(safe).Y - ExperienceBarGap;

    /// <summary>From the middle of the action button; the positions run from its left over its top.</summary>
    public static Vector2 SkillArcOffset(int position)
    {
        var (sin, cos) = MathF.SinCos((SkillArcStart + ArcStep * position) * MathF.PI / 180);
        return new Vector2(cos, sin) * SkillArcRadius;
    }

    /// <summary>Raised further on high screens.</summary>
    public static Rect JoystickRing(Rect safe)
    {
        var radius = JoystickRadius;
        var lean = 0.7071f * radius;
        return new Rect(safe.X + 46 + lean, BottomOfContent(safe) - 40 - 2 * radius - lean * (0.3f + 0.7f * Tallness), 2 * radius, 2 * radius);
    }

    /// <summary>The free strip between the joystick and the skill arc with its two quick-use slots.</summary>
    public static void BottomLane(Rect safe, out float left, out float right)
    {
        left = JoystickRing(safe).Right + 6;
        var arc = 0f;
        for (var i = 0; i < SkillBarPositions; i++) arc = Math.Min(arc, SkillArcOffset(i).X);
        right = safe.Right - MobileActionInset - ActionSize / 2 + arc - MobileSkillSize / 2 - 18 - 2 * QuickUseSize - QuickUseGap;
    }

    static float Scaled(float size) => MathF.Round(size * Compact);

    static Rect LeftOf(Rect button) => new(button.X - SideButtonWidth - SideButtonGap, button.Y, SideButtonWidth, SideButtonWidth);

    static float BelowPlate(Rect safe) => safe.Y + Gutter + PlayerHud.Height + 4;

    static float PartyRowTop(Rect safe, int playerLines, int row) => PartyHeader(safe, playerLines).Bottom + 2 + (PartyRowHeight + PartyGap) * row;
}
