/*
 * Paints the own player's plate into a WorldBand, anew on each Draw. Draw starts from
 * NamePlateRect, fills the name row, then hangs both bars below it through DrawBar. The level and
 * the two fractions go through Wording, so their strings are built again only when a value or the
 * language changes. Draw also sets the static _fallenRowShown, from which Height and Bounds get
 * the plate's size; until Draw runs they still answer for the state drawn last.
 */
using System.Globalization;

namespace Zor.Client;

/// <summary>The own player's plate in the corner: name, level, health and mana.</summary>
public sealed class PlayerHud
{
    const float Width = 260, Inset = 6, NameRow = 22, BarHeight = 14, BarPitch = 17, BarSlant = 8, MpWidthRatio = 0.9f;
    const float NameSize = 15, BarTextSize = 11, BarTextMargin = 4;

    static readonly Color NameColor = Color.FromBytes(241, 169, 71);
    static readonly Color BarBack = new(0, 0, 0, 0.6f), DeadTint = new(0.78f, 0.78f, 0.8f);

    /// <summary>The row that tells that the character is down; all that lies below the plate moves with it.</summary>
    static bool _fallenRowShown;

    readonly Wording<(int Level, float Experience)> _level = new(told => told.Experience < 0
        ? Loc.T("cấp ") + told.Level
        : string.Create(CultureInfo.InvariantCulture, $"{Loc.T("cấp ")}{told.Level} · {told.Experience * 100:0.0}%"));

    /// <summary>
    /// Each bar has a Wording of its own, since one remembers just its last values; shared, health
    /// and mana would push each other out and be rewritten every frame.
    /// </summary>
    readonly Wording<(int Value, int Max)> _hp = new(AsFraction), _mp = new(AsFraction);

    /// <summary>
    /// Follows from the rows: the mana bar ends 62 below the plate's top, and Inset makes that 68;
    /// the fallen row runs from 65 to 87, which gives 93. Change it together with the row
    /// constants.
    /// </summary>
    public static float Height => _fallenRowShown ? 93 : 68;

    public static Rect Bounds(Rect safe) => new(safe.X + 2, safe.Y + 2, Width, Height);

    public static Rect NamePlateRect(Rect safe)
    {
        var plate = Bounds(safe);
        return new Rect(plate.X + Inset, plate.Y + Inset - 1, plate.Width - 2 * Inset, NameRow + 2);
    }

    /// <param name="experience">The share of what the next level takes; negative while unknown.</param>
    public void Draw(WorldBand band, Rect safe, EntityView me, int mp, int maxMp, float experience)
    {
        _fallenRowShown = !me.IsAlive;
        var tint = me.IsAlive ? Color.White : DeadTint;
        var strip = NamePlateRect(safe);
        var row = new Rect(strip.X, strip.Y + 1, strip.Width, NameRow);
        var level = _level.For((me.Level, experience));
        band.Raw(strip, UiGradient.FadeRightTexture, Rect.Whole, HudPaint.Plate);
        // The name starts 4 units in, so taking off 10 leaves a gap of 6 before the level; a
        // longer name is clipped there.
        var room = row.Width - band.Width(level, NameSize) - 10;
        band.Text(row with { X = row.X + 4, Width = room }, me.Name, NameSize, me.IsAlive ? NameColor : DeadTint, TextAnchor.UpperLeft, clip: true);
        band.Text(row, level, NameSize, tint, TextAnchor.UpperRight, HudPaint.TextRim);

        var bar = new Rect(row.X, row.Y + NameRow + 3, row.Width, BarHeight);
        DrawBar(band, bar, "HP", _hp.For((me.Hp, me.MaxHp)), Ratio(me.Hp, me.MaxHp), true, tint);
        DrawBar(band, new Rect(bar.X, bar.Y + BarPitch, bar.Width * MpWidthRatio, BarHeight), "MP", _mp.For((mp, maxMp)), Ratio(mp, maxMp), false, tint);
        if (_fallenRowShown) band.Text(row with { Y = bar.Y + 2 * BarPitch }, Loc.T("ĐÃ GỤC"), 14, DeadTint, TextAnchor.UpperLeft, HudPaint.TextRim);
    }

    static void DrawBar(WorldBand band, Rect rect, string label, string numbers, float ratio, bool isHp, Color tint)
    {
        HudPaint.SlantRight(band, rect, tint * BarBack, BarSlant);
        if (ratio > 0) HudPaint.SlantedBar(band, rect, ratio, isHp, BarSlant, tint);
        // Ends 12 units before the bar's right edge, so the numbers stay clear of the slant of 8.
        var text = new Rect(rect.X + BarTextMargin, rect.Y - 4, rect.Width - 2 * (BarTextMargin + 4), rect.Height + 8);
        band.Text(text, label, BarTextSize, Color.White, TextAnchor.MiddleLeft, HudPaint.TextRim);
        band.Text(text, numbers, BarTextSize, Color.White, TextAnchor.MiddleRight, HudPaint.TextRim);
    }

    static string AsFraction((int Value, int Max) told) => told.Value + " / " + told.Max;

    /// <summary>
    /// The cast keeps the fraction, so 50 of 200 gives 0.25; an unknown maximum of 0 gives an empty
    /// bar instead of a division by zero.
    /// </summary>
    static float Ratio(int value, int max) => value > 0 && max > 0 ? (float)value / max : 0;
}
