namespace Zor.Shared;

/// <summary>A light over enhanced equipment.</summary>
/// <param name="From">The smallest modulus sum of an item's gems that reaches this tier.</param>
public sealed record GlowTier(
    int Level, double From, ushort WeaponSprite, ushort WeaponAnim, ushort ArmorSprite, ushort ArmorAnim);

/// <summary>The glow tiers, in any order.</summary>
public sealed class GlowCatalog
{
    public const string FileName = "config/glow.json";

    /// <summary>A sum of binary fractions may fall short of its threshold by a hair.</summary>
    const double Tolerance = 1e-9;

    static readonly CatalogSlot<GlowCatalog> Slot = new(FileName, hint: false);

    GlowCatalog(List<GlowTier> tiers) => Tiers = tiers;

    public static GlowCatalog Current => Slot.Current;
    public static bool IsLoaded => Slot.IsLoaded;
    public static GlowCatalog Load(string json, string? origin = null) => Slot.Set(Parse(json, origin));
    public static GlowCatalog LoadFromFile(string path) => Load(Slot.ReadFile(path));
    public static void ResetForTests() => Slot.Clear();

    public IReadOnlyList<GlowTier> Tiers { get; }

    /// <summary>The highest tier that an item's modulus sum reaches, or none.</summary>
    public GlowTier? For(double sumModulus)
    {
        GlowTier? best = null;
        foreach (var tier in Tiers)
            if (tier.From <= sumModulus + Tolerance && (best is null || tier.From > best.From)) best = tier;
        return best;
    }

    public GlowTier? At(int level) => Tiers.FirstOrDefault(tier => tier.Level == level);

    /// <summary>Reads a glow file without making it the current one.</summary>
    public static GlowCatalog Parse(string json, string? origin = null)
    {
        var file = origin ?? FileName;
        var root = ConfigReader.ParseObject(file, json);
        var tiers = new List<GlowTier>();
        foreach (var element in ConfigReader.RequireArray(file, root, "glow").Items)
        {
            var tier = new Row(file, element, "glow", "glow");
            var weapon = tier.Inside(tier.Required("weapon"));
            var armor = tier.Inside(tier.Required("armor"));
            tiers.Add(new(tier.Int("level", 1, 100), tier.Number("from", 0, 1000),
                ArtId(weapon, "spriteId"), ArtId(weapon, "animId"), ArtId(armor, "spriteId"), ArtId(armor, "animId")));
        }

        return new(tiers);
    }

    static ushort ArtId(Row row, string field) => (ushort)row.Int(field, 1, ushort.MaxValue);
}
