/*
 * Draws the row of chips anew on each Tick and finds out which description to show. Build must run
 * first, as it makes the two drawing bands and the press areas. Tick opens them, draws the boosts
 * and then the effects, draws the description that was chosen on the way, and closes them. Presses
 * come back through Press as the code given with the chip, and change only what is pinned.
 */
namespace Zor.Client;

public sealed partial class EffectBar
{
    const float ChipWidth = 96, ChipGap = 3, ChipFont = 13, TimeFont = 11, TipFont = 14, TipWidth = 260, TipPad = 4, SmallestIcon = 18;
    /// <summary>
    /// The codes of the two boosts are negative because an effect's code is its place in the list,
    /// from 0 up.
    /// </summary>
    const int LongestName = 11, ExperienceHit = -1, DamageHit = -2;

    static readonly Color BuffTint = new(0.45f, 0.9f, 0.5f), DebuffTint = new(1, 0.45f, 0.4f);

    /// <summary>The texts of each place in the row.</summary>
    readonly List<(Wording<(int Stacks, int Seconds)> Corner, Wording<(string Name, int Stacks, int Seconds)> Label)> _texts = [];
    /// <summary>
    /// Given the id and not the definition, so Describe looks the definition up again.
    /// </summary>
    readonly Wording<(int Id, int Absorb, int Seconds)> _tipText = new(Describe);

    WorldBand _band = null!, _tipBand = null!;
    UiHits _hits = null!;

    /// <summary>The one description of this frame: what comes later in the row wins.</summary>
    string _tip = "";

    /// <param name="tips">The parent of the description, which lies above all else in the corner.</param>
    public void Build(Node parent, Node tips, string name)
    {
        _band = new WorldBand(UiPlace.Child(parent, name));
        _hits = new UiHits(parent, name + "Hits", Press);
        _tipBand = new WorldBand(UiPlace.Child(tips, name + "Tip"));
    }

    /// <summary>
    /// Begin and End run even when the bar is hidden or empty; only the drawing between them is
    /// skipped. The description is emptied first, or the one of the last frame would stay.
    /// </summary>
    public void Tick(bool visible, Rect line)
    {
        _band.Begin();
        _tipBand.Begin();
        _hits.Begin();
        _tip = "";
        if (visible && HasAny) DrawChips(line);
        if (_tip.Length > 0) DrawTip(line);
        _band.End();
        _tipBand.End();
        _hits.End();
    }

    /// <summary>
    /// A second press on the same chip lets go. Pressing effect 2 pins it, pressing effect 3 moves
    /// the pin there, pressing 3 again gives None. The boosts keep their own flags, so they can be
    /// pinned along with an effect.
    /// </summary>
    void Press(int code)
    {
        if (code == ExperienceHit) _experience.Pinned = !_experience.Pinned;
        else if (code == DamageHit) _damage.Pinned = !_damage.Pinned;
        else _pinned = _pinned == code ? None : code;
    }

    void DrawChips(Rect line)
    {
        var x = line.X;
        DrawBoost(_experience, ExperienceHit, line, ref x);
        DrawBoost(_damage, DamageHit, line, ref x);
        // The pin is a place in the list, and a newer list can be shorter: with 3 items left, a
        // pin on place 3 would read past the end.
        if (_pinned >= _items.Count) _pinned = None;
        var told = _pinned;
        for (var i = 0; i < _items.Count; i++)
        {
            var item = _items[i];
            // An end of 0 means no end. What has run out stays in the list and is passed over
            // without moving x, so it leaves no gap.
            if (item.EndsAt > 0 && item.EndsAt <= Clock.Now) continue;
            var effect = DefinitionOf(item.Id);
            var icon = effect is { IconId: > 0 } ? ArtLibrary.Sprite(ArtFolder.IconState, effect.IconId) : null;
            var side = Math.Max(SmallestIcon, line.Height + 4);
            var chip = icon != null ? new Rect(x, line.Y, side, side) : new Rect(x, line.Y + 1, ChipWidth, line.Height - 2);
            // The first chip that does not fit ends the row, so later ones are neither drawn nor
            // open to presses.
            if (chip.Right > line.Right) break;
            DrawEffect(i, item, effect, icon, chip);
            _hits.Add(chip, i);
            // The pointer wins over the pin.
            if (chip.Contains(HudPaint.Mouse)) told = i;
            x = chip.Right + ChipGap;
        }

        // Only effects with a known definition get a description; Describe relies on this check.
        if (told != None && DefinitionOf(_items[told].Id) != null) _tip = _tipText.For((_items[told].Id, _items[told].Absorb, SecondsLeft(_items[told].EndsAt)));
    }

    void DrawBoost(Boost boost, int code, Rect line, ref float x)
    {
        if (!boost.Active) return;
        var label = boost.Label;
        // Grows with the label: a text 90.2 wide is rounded up to 91 and gets 14 more, so the chip
        // is 105 wide.
        var chip = new Rect(x, line.Y + 1, Math.Max(ChipWidth, MathF.Ceiling(_band.Width(label, ChipFont)) + 14), line.Height - 2);
        DrawChip(chip, boost.Tint, label);
        _hits.Add(chip, code);
        if (boost.Pinned || chip.Contains(HudPaint.Mouse)) _tip = boost.Tip;
        x = chip.Right + ChipGap;
    }

    /// <summary>
    /// The texts are kept by place, so the list grows until this place has its pair. An effect
    /// without a definition is tinted like a buff and gets a general name.
    /// </summary>
    void DrawEffect(int place, Item item, EffectDefinition? effect, Sprite? icon, Rect chip)
    {
        while (_texts.Count <= place) _texts.Add((new(CornerText), new(ShortLabel)));
        var (stacks, seconds) = (item.Stacks, SecondsLeft(item.EndsAt));
        var tint = effect is null or { IsBuff: true } ? BuffTint : DebuffTint;
        if (icon == null)
        {
            DrawChip(chip, tint, _texts[place].Label.For((effect?.Name ?? Loc.T("Hiệu ứng"), stacks, seconds)));
            return;
        }

        DrawChip(chip, tint, "");
        _band.Image(ItemView.IconFit(chip.Grown(2), icon, 4), icon, Color.White);
        var corner = _texts[place].Corner.For((stacks, seconds));
        if (corner.Length == 0) return;
        // The black copy lies one unit right of and below the white one, as a shadow that keeps
        // the digits readable on the icon.
        _band.Text(new Rect(chip.X + 1, chip.Y + 1, chip.Width - 1, chip.Height), corner, TimeFont, Color.Black, TextAnchor.LowerRight);
        _band.Text(chip with { Width = chip.Width - 1 }, corner, TimeFont, Color.White, TextAnchor.LowerRight);
    }

    void DrawChip(Rect chip, Color tint, string label)
    {
        _band.Sliced(chip, UiSprites.Box, tint);
        if (label.Length > 0) _band.Text(chip, label, ChipFont, tint * HudPaint.SkinText, TextAnchor.MiddleCenter);
    }

    void DrawTip(Rect line)
    {
        var width = TipWidth - 2 * TipPad;
        // The text is measured at the inner width of 252, the width it is drawn with, so the box
        // fits the wrapped lines.
        var box = new Rect(line.X, line.Bottom + 6, TipWidth, MathF.Ceiling(_tipBand.Height(_tip, TipFont, width)) + 2 * TipPad + 4);
        // Twice, so that the world shines through less.
        _tipBand.Sliced(box, UiSprites.Box, Color.White);
        _tipBand.Sliced(box, UiSprites.Box, Color.White);
        _tipBand.Text(box.Grown(-TipPad), _tip, TipFont, HudPaint.SkinText, TextAnchor.UpperLeft, wrap: true);
    }

    static EffectDefinition? DefinitionOf(int id) => SkillCatalogs.Effects is { } effects && effects.TryGet(id, out var effect) ? effect : null;

    /// <summary>
    /// Stacks go before time: 3 stacks with 12 seconds give "×3", 1 stack with 12 seconds gives
    /// "12", and 1 stack without an end gives nothing.
    /// </summary>
    static string CornerText((int Stacks, int Seconds) told) => told.Stacks >= 2 ? "×" + told.Stacks : told.Seconds > 0 ? told.Seconds.ToString() : "";

    static string ShortLabel((string Name, int Stacks, int Seconds) told)
    {
        // A name of 12 letters becomes its first 10 and the ellipsis, which makes 11.
        var name = told.Name.Length > LongestName ? told.Name[..(LongestName - 1)] + "…" : told.Name;
        return name + (told.Stacks >= 2 ? " ×" + told.Stacks : "") + (told.Seconds > 0 ? " " + told.Seconds + "s" : "");
    }

    static string Describe((int Id, int Absorb, int Seconds) told)
    {
        var effect = DefinitionOf(told.Id)!;
        return effect.Name + Loc.T(effect.IsBuff ? "  (có lợi)" : "  (bất lợi)")
            + (effect.Description.Length > 0 ? "\n" + effect.Description : "")
            + (told.Absorb > 0 ? Loc.T("\nKhiên còn hút: ") + told.Absorb : "")
            + (told.Seconds > 0 ? Loc.T("\nCòn ") + told.Seconds + Loc.T(" giây") : "");
    }
}
