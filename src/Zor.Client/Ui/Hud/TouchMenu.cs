namespace Zor.Client;

/// <summary>What the round action button of touch screens does now.</summary>
public enum ActionMode { Hidden, Attack }

/// <summary>The row of side buttons and, on touch screens, the round action button: where they lie, and the double tap that starts automatic attack.</summary>
public sealed class TouchMenu
{
    /// <param name="Icon">Number of a system icon.</param>
    public readonly record struct Entry(string Label, TouchAction Action, string Key, int Icon);

    public static readonly IReadOnlyList<Entry> Entries =
    [
        new(Loc.N("Túi"), TouchAction.ToggleSheet, "B", 14),
        new(Loc.N("Bang"), TouchAction.ToggleGuild, "G", 6),
        new(Loc.N("Bạn"), TouchAction.ToggleFriends, "H", 11),
    ];

    const float RowGap = 6, KeyHintRoom = 8, Margin = 8, DesktopButton = 48;

    /// <summary>On narrower screens the skills reach under the row and what lies left of it, which then stand above them.</summary>
    const float RoomForBoth = 1140;
    const double DoubleTapSeconds = 0.35, LongAgo = -10;

    bool _wasHeld;
    double _pressedAt = LongAgo;

    public static bool Wanted => TouchInput.Wanted;

    public static float RowButtonSize => Wanted ? HudLayout.SideButtonWidth : DesktopButton;

    public ActionMode Mode { get; private set; }
    public bool AttackHeld { get; private set; }

    static float RowWidth => RowButtonSize * Entries.Count + RowGap * (Entries.Count - 1);

    public static Rect Bounds
    {
        get
        {
            var safe = UiScale.SafeArea;
            var (bottom, action) = (HudLayout.BottomOfContent(safe), HudLayout.ActionSize);
            return Wanted
                ? new Rect(safe.Right - HudLayout.MobileActionInset - action, bottom - HudLayout.MobileActionLift - action, action, action)
                : new Rect(safe.Right - Margin - RowWidth, bottom - DesktopButton, RowWidth, DesktopButton);
        }
    }

    /// <summary>Empty on desktops.</summary>
    public static Rect ActionRect => Wanted ? Bounds : default;

    public static Rect RowRect
    {
        get
        {
            if (!Wanted) return Bounds.Moved(0, -KeyHintRoom - (UiScale.SafeArea.Width < RoomForBoth ? HudLayout.DesktopSkillSize + KeyHintRoom : 0));
            var rank = HudLayout.RankButton(UiScale.SafeArea);
            return new Rect(rank.X - RowGap - RowWidth, rank.Y, RowWidth, RowButtonSize);
        }
    }

    /// <summary>The leftmost button of the row.</summary>
    public static Rect FirstInRow => RowRect with { Width = RowButtonSize };

    /// <summary>Once a frame: two presses of the attack button in short order ask for automatic attack.</summary>
    public TouchAction Feed(ActionMode mode, bool attackHeld)
    {
        Mode = mode;
        AttackHeld = attackHeld && Wanted && mode == ActionMode.Attack;
        var pressed = AttackHeld && !_wasHeld;
        _wasHeld = AttackHeld;
        if (!pressed) return TouchAction.None;
        var twice = Clock.Unscaled - _pressedAt <= DoubleTapSeconds;
        // A third tap begins a new pair.
        _pressedAt = twice ? LongAgo : Clock.Unscaled;
        return twice ? TouchAction.AutoAttack : TouchAction.None;
    }

    public void Idle() => AttackHeld = _wasHeld = false;
}
