namespace Zor.Client;

/// <summary>The player holds one target and steps through those around; whatever else chooses targets leaves it alone then.</summary>
public sealed partial class ZorClient
{
    const float FocusRange = 12;

    readonly List<EntityView> _focusCandidates = [], _focusMonsters = [];
    Comparison<EntityView>? _byDistance;

    void TickFocus()
    {
        // Also when the player has turned to a friend.
        if (_connection.Target.Locked && !HasLivingMonsterTarget) _connection.Target.Locked = false;
        if (!TouchMenu.Wanted && !_connection.Smith.Visible && ZorInput.KeyDown(Key.Tab)) CycleFocus();
    }

    /// <summary>Holds the target, or the nearest; pressed again, the next one.</summary>
    void CycleFocus()
    {
        var aim = _connection.Target;
        if (Me is not { IsAlive: true }) return;
        FindFocusCandidates();
        var current = _focusCandidates.FindIndex(view => view.EntityId == TargetId);
        if (_focusCandidates.Count == 0 || (aim.Locked && current >= 0 && _focusCandidates.Count == 1))
        {
            ShowNotice(aim.Locked
                ? Loc.T("Bỏ khoá mục tiêu — không còn mục tiêu nào khác quanh đây.")
                : Loc.T("Không có mục tiêu nào đánh được quanh đây."));
            aim.Locked = false;
            return;
        }

        var next = aim.Locked && current >= 0 ? (current + 1) % _focusCandidates.Count : Math.Max(0, current);
        (aim.EntityId, aim.AutoPicked) = (_focusCandidates[next].EntityId, 0);
        (aim.Pinned, aim.Locked, aim.Chased) = (true, true, false);
    }

    /// <summary>Hostile players, nearest first, and the monsters behind them: only the nearest one while there are players.</summary>
    void FindFocusCandidates()
    {
        _focusCandidates.Clear();
        _focusMonsters.Clear();
        foreach (var view in _world!.All)
        {
            if (view.EntityId == MyEntityId || !IsFoe(view) || DistanceSquaredTo(view) > FocusRange * FocusRange) continue;
            (view.Kind == EntityKind.Monster ? _focusMonsters : _focusCandidates).Add(view);
        }

        _byDistance ??= (a, b) => DistanceSquaredTo(a).CompareTo(DistanceSquaredTo(b));
        _focusCandidates.Sort(_byDistance);
        _focusMonsters.Sort(_byDistance);
        _focusCandidates.AddRange(_focusCandidates.Count > 0 ? _focusMonsters.Take(1) : _focusMonsters);
    }

    /// <summary>Beside the potions, on their other side where the screen ends.</summary>
    Rect FocusButtonRect
    {
        get
        {
            if (TouchMenu.Wanted) return MobileCornerButtonRect;
            var (hp, mp) = (QuickUseRect(0), QuickUseRect(1));
            var x = mp.Right + BarSpacing;
            return mp with { X = x + mp.Width > HudLayout.Safe.Right - 8 ? hp.X - BarSpacing - hp.Width : x };
        }
    }
}
