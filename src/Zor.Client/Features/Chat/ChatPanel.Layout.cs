namespace Zor.Client;

/// <summary>Where the window lies and how large its parts are; all of it grows on touch screens.</summary>
public sealed partial class ChatPanel
{
    const float Pad = 6, RowHeight = 18, LogRows = 4, ScrollbarWidth = 8;
    const float LeastExpanded = 140, ExpandedShare = 0.4f, LeastWidth = 260, LeastLane = 340, LiftGap = 12;
    const float ReplyHeight = 22, ReplyGap = 6;

    static bool Big => TouchMenu.Wanted;

    static float InputScale => Big ? TouchScale : 1;

    static float TouchScale => Math.Clamp((UiScale.Height - 500) / 200, 0, 1) * 0.3f + 1.2f;

    static float InputHeight => Sized(24);
    static float TabHeight => Sized(22);
    static float TabGap => Sized(6);
    static float TabSlant => Sized(7);
    static float ToggleWidth => Sized(28);
    static float SmallFont => Sized(12);
    static float FieldFont => MathF.Round(14 * InputScale);
    static float FieldHeight => MathF.Round(32 * InputScale);

    /// <summary>The log and the input line are folded away.</summary>
    public bool BodyHidden => _size == Size.Minimised || Filter == ChatChannel.System;

    public float Height => _size == Size.Expanded ? Math.Max(LeastExpanded, ExpandedShare * HudLayout.Safe.Height) : UsualHeight;

    float UsualHeight
    {
        get
        {
            var tabs = 2 * Pad + TabHeight + TabGap;
            return BodyHidden ? tabs : tabs + LogRows * RowHeight + Pad + InputHeight;
        }
    }

    public Rect Bounds
    {
        get
        {
            var (safe, height) = (HudLayout.Safe, Height);
            var y = HudLayout.BottomOfContent(safe) - height;
            if (!Big) return new Rect(safe.X + 2, y, Math.Min(Sized(420), safe.Width / 2), height);
            HudLayout.BottomLane(safe, out var left, out var right);
            // On screens that are hardly wider than high it goes over the potions, where there is more room.
            if (right - left < LeastLane)
            {
                right += 2 * HudLayout.QuickUseSize;
                y -= HudLayout.QuickUseSize + LiftGap;
            }

            var width = Math.Min(MathF.Round(Sized(420) * HudLayout.Compact), Math.Max(LeastWidth, right - left));
            var centred = safe.X + (safe.Width - width) / 2;
            return new Rect(centred < left ? left : Math.Min(centred, Math.Max(left, right - width)), y, width, height);
        }
    }

    /// <summary>Without what an enlarged window has more.</summary>
    public Rect UsualBounds => Bounds with { Y = Bounds.Bottom - UsualHeight, Height = UsualHeight };

    /// <summary>Where the line for typing lies.</summary>
    public Rect LineBounds => new(Bounds.X + Pad, Bounds.Bottom - Pad - InputHeight, Bounds.Width - 2 * Pad, InputHeight);

    /// <summary>Whoever presses there wants to write.</summary>
    public bool HasLineAt(Vector2 point) => !BodyHidden && LineBounds.Contains(point);

    static float Sized(float size) => Big ? MathF.Round(size * TouchScale) : size;

    /// <summary>A text field is higher than the row that it lies in.</summary>
    static Rect Fit(Rect row) => row with { Y = row.Center.Y - FieldHeight / 2, Height = FieldHeight };
}
