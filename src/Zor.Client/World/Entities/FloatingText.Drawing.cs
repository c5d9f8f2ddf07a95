/*
 * Draws the floating entries after dropping those whose time is up. An entry's remaining life
 * gives its height, its fading and the burst of critical ones. Numbers go to DrawDigits, which
 * builds them from the glyphs of a sheet; when it returns false, and for plain texts, DrawText
 * writes the entry's text instead. The list is shared with the code that adds entries and pushes
 * older ones up.
 */
namespace Zor.Client;

public sealed partial class FloatingText
{
    /// <summary>
    /// PushUp reckons with Rise too, so a change here also alters the spacing of entries at one
    /// place.
    /// </summary>
    const float Rise = 38, CriticalScale = 1.35f, CriticalLabelSize = 16, NormalSize = 17;
    const int PlusGlyph = 10;

    /// <summary>The first part of its life in which a critical number settles from its burst.</summary>
    const float Burst = 0.12f;

    static readonly Color CriticalLabel = new(1, 0.6f, 0.1f);

    public void Draw(Camera? camera, double now, WorldBand band)
    {
        // All live equally long, so the oldest end first.
        while (_entries.Count > 0 && _entries[0].Until <= now) _entries.RemoveAt(0);
        if (camera == null) return;
        foreach (var entry in _entries)
        {
            if (!WorldCamera.TryToGui(camera, entry.Where, out var point)) continue;
            float left = Math.Clamp((float)((entry.Until - now) / Life), 0, 1), age = 1 - left;
            // Opaque for the first half of its life, then fading evenly; burst falls from 1 to 0
            // within the first 0.144 seconds.
            float alpha = Math.Clamp(2 * left, 0, 1), burst = 1 - Math.Clamp(age / Burst, 0, 1);
            var at = point + new Vector2(entry.OffsetX, entry.OffsetY - Rise * age);
            if (entry.Number == HitNumber.None || !DrawDigits(entry, at, alpha, burst, band))
                DrawText(entry, at, alpha, burst, band);
        }
    }

    static void DrawText(in Entry entry, Vector2 at, float alpha, float burst, WorldBand band)
    {
        float height = entry.Big ? 32 : 26, size = entry.Big ? MathF.Round(20.4f + 5 * burst) : NormalSize;
        band.Text(new(at.X - 110, at.Y - height / 2, 220, height), entry.Text, size, entry.Color.WithAlpha(alpha), TextAnchor.MiddleCenter);
    }

    /// <summary>False when the digits are not painted.</summary>
    static bool DrawDigits(in Entry entry, Vector2 at, float alpha, float burst, WorldBand band)
    {
        var (name, height, advance) = entry.Number switch
        {
            HitNumber.Taken => ("rnum", 26f, 0.9411765f),
            HitNumber.Healed => ("gnum", 24f, 1.0909091f),
            _ => ("ynum", 28f, 0.9047619f),
        };
        if (SheetSource.Load(ArtFolder.UiInGame, name, name) is not { AnimationCount: >= 10 } digits || digits.FirstFrame(0) is not { } zero)
            return false;
        // A critical number of height 28 starts at 28 * 1.35 * 1.3 = 49.1 and settles at 37.8;
        // advance is multiplied by it afterwards, so the spacing follows.
        if (entry.Big) height *= CriticalScale * (1 + 0.3f * burst);
        var scale = height / MathF.Max(1 / 16f, zero.Size.Y);
        advance *= height;

        var plus = entry.Number == HitNumber.Healed && digits.AnimationCount > PlusGlyph;
        int unit = 1, count = plus ? 2 : 1;
        // For 120 this ends with unit 100 and count 3, and the loop below then takes off 1, 2 and
        // 0. Even the largest int stops at unit 1,000,000,000, before unit could overflow.
        for (; entry.Value / unit >= 10; unit *= 10) count++;
        var x = at.X - advance * count / 2;
        if (plus) Glyph(PlusGlyph);
        for (; unit > 0; unit /= 10) Glyph(entry.Value / unit % 10);
        if (entry.Big)
            band.Text(new(at.X - 80, at.Y - height - 22, 160, 22), Loc.T("Bạo kích"), CriticalLabelSize, CriticalLabel.WithAlpha(alpha), TextAnchor.LowerCenter);
        return true;

        void Glyph(int animation)
        {
            if (digits.FirstFrame(animation) is { } glyph)
            {
                var size = glyph.Size * scale;
                band.Image(new(x + (advance - size.X) / 2, at.Y - size.Y, size.X, size.Y), glyph, Color.White.WithAlpha(alpha));
            }

            x += advance;
        }
    }
}
