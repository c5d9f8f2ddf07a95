/*
 * Draws the own plate and the target's plate each tick and turns clicks on them into menus.
 * BuildPlayerCorner must run first, since TickPlayerCorner does nothing until the bands and the
 * hit list exist. Each tick opens these three, lets DrawPlayerCorner fill them if the HUD is on,
 * and closes them again. Each clickable place is added with a code, and PressCorner gets that code
 * back on a click. The effect rows and the party list are ticked afterwards, from the same safe
 * area.
 */
namespace Zor.Client;

/// <summary>The upper left corner: the own plate with the lines under it, the VIP badge, and the target in the middle.</summary>
public sealed partial class ZorClient
{
    /// <summary>Codes of what can be clicked there.</summary>
    const int SelfHit = 0, VipHit = 1, TargetHit = 2;

    /// <summary>To the left of the target's plate.</summary>
    const float TargetLevelRoom = 40;

    static readonly Color TargetLevelColor = new(1, 0.9f, 0.55f);

    readonly Wording<(int Hp, int MaxHp)> _targetHp = new(told => told.Hp + "/" + told.MaxHp);
    readonly Wording<int> _targetLevel = new(level => "Lv." + level);
    readonly Wording<string> _fallenTarget = new(name => name + Loc.T(" — đã gục"));
    readonly PlayerHud _playerHud = new();

    WorldBand? _corner, _cornerSparks;
    UiHits? _cornerHits;

    bool CombatLineShowing => Clock.Now < _connection.Lines.CombatUntil && _connection.Lines.Combat.Length > 0;

    /// <summary>How many lines stand under the own plate.</summary>
    int PlayerHudLines => (Me != null && _connection.Effects.HasAny ? 1 : 0) + (CombatLineShowing ? 1 : 0);

    void BuildPlayerCorner(Node layer)
    {
        var root = UiPlace.Child(layer, "PlayerCorner");
        _corner = new WorldBand(UiPlace.Child(root, "Corner"));
        _cornerSparks = new WorldBand(UiPlace.Child(root, "Sparks"));
        var tips = UiPlace.Child(root, "Tips");
        _connection.Effects.Build(root, tips, "Effects");
        _connection.PartyHud.Build(root);
        _connection.TargetEffects.Build(root, tips, "TargetEffects");
        _cornerHits = new UiHits(root, "Hits", PressCorner);
        // Both effect rows take this node, so it has to be made before them; moving it to the end
        // puts it after them and the hits among the root's children.
        tips.MoveToLast();
    }

    void PressCorner(int code)
    {
        switch (code)
        {
            // Whether the click opens or closes is decided by the panel's visibility at that
            // moment.
            case VipHit: Turn(_character.Vip.Panel, _character.Vip.Panel.Visible ? _character.Vip.Panel.Close : _character.Vip.Panel.Open); break;
            case TargetHit:
                // The target is looked up again at the click, since it may have gone or changed.
                // Only players get a menu, and the opponent of a duel gets none.
                if (_world?.Get(TargetId) is { Kind: EntityKind.Player } player && !IsDuelOpponent(player.EntityId)) OpenPlayerMenu(player.EntityId, player.Name);
                break;
            default:
                if (Me is { } me) OpenSelfMenu(me, PlayerHud.Bounds(HudLayout.Safe));
                break;
        }
    }

    void TickPlayerCorner(bool hud)
    {
        if (_corner is not { } band || _cornerSparks is not { } sparks || _cornerHits is not { } hits) return;
        band.Begin();
        sparks.Begin();
        hits.Begin();
        // With hud false the bands and hits are still begun and ended, so nothing is added to them
        // in this tick. Pass true only while _world is set: the drawing and the target's effects
        // read it without a check.
        if (hud) DrawPlayerCorner(HudLayout.Safe, band, sparks, hits);
        band.End();
        sparks.End();
        hits.End();
        var safe = HudLayout.Safe;
        _connection.Effects.Tick(hud && Me != null, HudLayout.PlayerLine(safe, 0));
        _connection.PartyHud.Tick(hud, _character.Social, MyCharacterName, safe, PlayerHudLines, _character.Follow.Active, _character.Follow.Active ? FollowNote : "");
        _connection.TargetEffects.Tick(hud && _world!.Get(TargetId) != null, TargetEffectLine(safe));
    }

    static Rect TargetEffectLine(Rect safe)
    {
        var plate = HudLayout.TargetPlate(safe);
        return new Rect(plate.X, plate.Bottom + 2, plate.Width, 22);
    }

    void DrawPlayerCorner(Rect safe, WorldBand band, WorldBand sparks, UiHits hits)
    {
        if (Me is { } me)
        {
            // -1 stands for "no fraction" when no experience is required, which also keeps a zero
            // divisor out of the calculation.
            var experience = _character.Experience.Required > 0 ? ExperienceText.Fraction(_character.Experience.Now, _character.Experience.Required) : -1;
            _playerHud.Draw(band, safe, me, _character.Stats.Mp, _character.Stats.MaxMp, experience);
            hits.Add(PlayerHud.Bounds(safe), SelfHit);
            DrawVipBadge(band, sparks, HudLayout.VipBadge(safe));
            hits.Add(HudLayout.VipBadge(safe), VipHit);
        }

        if (CombatLineShowing) band.Text(HudLayout.PlayerLine(safe, PlayerHudLines - 1), _connection.Lines.Combat, 14, HudPaint.SkinText, TextAnchor.UpperLeft, HudPaint.TextRim);
        if (_world!.Get(TargetId) is not { } target) return;
        DrawTargetPlate(band, HudLayout.TargetPlate(safe), target);
        hits.Add(TargetPlace(safe), TargetHit);
    }

    /// <summary>The target's plate with its level.</summary>
    static Rect TargetPlace(Rect safe)
    {
        var plate = HudLayout.TargetPlate(safe);
        // Reaches 40 further left than the plate, so that a click on the level text counts as one
        // on the target.
        return Rect.FromEdges(plate.X - TargetLevelRoom, plate.Y, plate.Right, plate.Bottom);
    }

    void DrawTargetPlate(WorldBand band, Rect plate, EntityView target)
    {
        var (nameHeight, barHeight) = TouchMenu.Wanted ? (22, 16) : (24, 18);
        var name = target.IsAlive ? target.Name : _fallenTarget.For(target.Name);
        band.Text(plate with { Height = nameHeight }, name, TouchMenu.Wanted ? 14 : 16, Color.White, TextAnchor.MiddleCenter, HudPaint.TextRim);

        var bar = new Rect(plate.X, plate.Y + nameHeight + 2, plate.Width, barHeight);
        band.Fill(bar, Color.Black.WithAlpha(0.6f));
        // The cast keeps the division from being one of integers: 30 of 120 gives 0.25, not 0. A
        // maximum of 0 draws an empty bar.
        HudPaint.Gradient(band, bar, target.MaxHp > 0 ? (float)target.Hp / target.MaxHp : 0, UiGradient.EnemyTexture, Color.White);
        band.Text(bar, _targetHp.For((target.Hp, target.MaxHp)), 13, Color.White, TextAnchor.MiddleCenter, HudPaint.TextRim);

        var level = _targetLevel.For(target.Level);
        var size = TouchMenu.Wanted ? 13 : 14;
        var width = MathF.Ceiling(band.Width(level, size)) + 2;
        // The level ends 6 to the left of the bar. With the bar at 300 and a measured text of
        // 31.2, width is 32 + 2 = 34 and the text starts at 260, just where the clickable place of
        // TargetPlace begins; a wider text would reach beyond it.
        band.Text(bar with { X = bar.X - 6 - width, Width = width }, level, size, TargetLevelColor, TextAnchor.MiddleLeft, HudPaint.TextRim);
    }
}
