/*
 * Draws the piles of loot in the world and lets the player take the nearest one. The piles belong
 * to the connection and are filled from the server's pile messages; drawing and reach checks read
 * that same store. AnythingToPickUp and PickUp share PileWithinReach, so both judge piles by the
 * same range. Taking one only sends its id as an intent, and the pile stays in the store.
 */
namespace Zor.Client;

public sealed partial class ZorClient
{
    partial class ConnectionScope
    {
        public readonly GroundLoot GroundLoot = new();
    }

    /// <summary>What lies on the ground.</summary>
    internal sealed class GroundLoot
    {
        public readonly GroundLootView Piles = new();
    }

    const float GroundLootIcon = 26, GroundLootGlow = 52;
    const int GlowSize = 64;

    static readonly Color GroundLootGlowColor = new(1, 0.86f, 0.4f);

    static Texture? _groundLootGlow;

    /// <summary>"×3" and the like, by number.</summary>
    static readonly List<string> Counts = [];

    /// <summary>A soft white disc.</summary>
    static Texture GroundLootGlowTexture => TexelArt.Keep(ref _groundLootGlow, () => TexelArt.Mask(GlowSize, GlowSize, (x, y) =>
    {
        // The middle is 31.5 for 64 texels. Halfway out, the brightness is (1 - 0.5) squared =
        // 0.25. The distance is capped at 1 so that the corners stay at 0; squaring a negative
        // value would light them up again.
        const float middle = (GlowSize - 1) / 2f;
        var brightness = 1 - Math.Min(Vector2.Distance(new Vector2(x, y), new Vector2(middle)) / middle, 1);
        return brightness * brightness;
    }));

    /// <summary>A pulsing glow with the icon of the first item, and a count where there are more.</summary>
    void DrawGroundLoot(WorldBand band)
    {
        if (_connection.GroundLoot.Piles.Count == 0) return;
        // The sine is brought to 0..1, then to an alpha between 0.55 and 0.85, so the glow never
        // goes out.
        var glow = GroundLootGlowColor.WithAlpha((float)(Math.Sin(Clock.Unscaled * 3.2) * 0.5 + 0.5) * 0.3f + 0.55f);
        foreach (var pile in _connection.GroundLoot.Piles.All)
        {
            // A pile's Y is the world's Z; the height is a fixed 0.2. A pile that can't be
            // projected is skipped.
            if (!TryProject(new Vector3(pile.X, 0.2f, pile.Y), out var point)) continue;
            band.Raw(Around(point, GroundLootGlow), GroundLootGlowTexture, Rect.Whole, glow);
            // A pile without entries, or whose first item has no sprite, gets a small disc in
            // place of the icon.
            if (pile.Entries.Count > 0 && GroundLootSprite(pile.Entries[0]) is { } icon)
                band.Image(ItemView.IconFit(Around(point, GroundLootIcon), icon), icon, Color.White);
            else band.Raw(Around(point, 12), GroundLootGlowTexture, Rect.Whole, GroundLootGlowColor);
            // Counts entries, not quantities: a single stack of 50 shows no number.
            if (pile.Entries.Count >= 2) band.Text(new Rect(point.X - 1, point.Y + 3, 28, 16), CountText(pile.Entries.Count), 14, GroundLootGlowColor);
        }

        static Rect Around(Vector2 point, float size) => new(point.X - size / 2, point.Y - size / 2, size, size);
    }

    /// <summary>
    /// Fills the list up to the number asked for, so that index and number agree: asking an empty
    /// list for 3 adds "×0" to "×3". Later calls reuse these texts.
    /// </summary>
    static string CountText(int count)
    {
        while (Counts.Count <= count) Counts.Add("×" + Counts.Count);
        return Counts[count];
    }

    static Sprite? GroundLootSprite(GroundLootEntry entry) =>
        ItemView.IconOf(entry.Kind, entry.ItemId) is > 0 and var icon ? ArtLibrary.Sprite(ArtFolder.IconItem, icon) : null;

    /// <summary>Something to pick up or to gather lies within reach.</summary>
    bool AnythingToPickUp => Me is { IsAlive: true, Body.Position: var here }
        && (PileWithinReach(here) != 0 || _character.QuestSpots.Nearest(here.X, here.Z, PickupRange, out _, out _));

    /// <summary>0 when there is none.</summary>
    int PileWithinReach(Vector3 here) => _connection.GroundLoot.Piles.Nearest(here.X, here.Z, PickupRange);

    /// <summary>Takes the nearest pile, or else gathers the nearest quest object.</summary>
    void PickUp()
    {
        // A dead or absent player takes nothing.
        if (Me is not { IsAlive: true, Body.Position: var here }) return;
        if (PileWithinReach(here) is not 0 and var pile) Send(new PickupIntentPacket { PileId = pile });
        else TryGatherQuestSpot(here);
    }
}
