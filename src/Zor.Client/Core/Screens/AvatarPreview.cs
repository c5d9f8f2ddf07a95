/*
 * Dresses a would-be character in the top-ranked gear of its class, picked from whatever catalogs
 * are loaded. Look resolves the faction, then takes weapon, armour and glow from ShowcaseOf, which
 * works them out once per class key and keeps them in a static dictionary. That dictionary holds
 * only for the catalogs remembered in _sources.
 */
namespace Zor.Client;

/// <summary>How a new character of some faction, class and sex will look at its best.</summary>
public static class AvatarPreview
{
    const string BodyArmorSlot = "Ao";

    /// <summary>The best pieces of each class, until the catalogs change.</summary>
    static readonly Dictionary<string, Showcase> Showcases = [];
    static (IdCatalog?, WeaponCatalog?, ItemCatalog?, GlowCatalog?) _sources;

    readonly record struct Showcase(ushort Weapon, ushort Armor, GlowTier? Glow);

    /// <summary>None for an unknown faction; an unknown class wears nothing.</summary>
    public static AvatarLook? Look(string factionKey, string baseClassKey, string sexKey)
    {
        if (!IdCatalog.IsLoaded || !IdCatalog.Current.Factions.TryByKey(factionKey, out var faction)) return null;
        var (weapon, armor, glow) = ShowcaseOf(baseClassKey);
        var look = new AvatarLook { Faction = faction.Id, Sex = SexNames.Parse(sexKey), WeaponItemId = weapon, ArmorItemId = armor };
        if (weapon > 0 && glow != null) look = look with { WeaponGlowSprite = glow.WeaponSprite, WeaponGlowAnim = glow.WeaponAnim };
        if (armor > 0 && glow != null) look = look with { ArmorGlowSprite = glow.ArmorSprite, ArmorGlowAnim = glow.ArmorAnim };
        return look;
    }

    static Showcase ShowcaseOf(string baseClassKey)
    {
        var sources = (
            IdCatalog.Current,
            WeaponCatalog.IsLoaded ? WeaponCatalog.Current : null,
            ItemCatalog.IsLoaded ? ItemCatalog.Current : null,
            GlowCatalog.IsLoaded ? GlowCatalog.Current : null);
        // Tuples compare element by element, so one catalog that is replaced or arrives late
        // empties the cache. Armour kept as 0 before the item catalog loaded is thus searched
        // again.
        if (sources != _sources)
        {
            _sources = sources;
            Showcases.Clear();
        }

        if (Showcases.TryGetValue(baseClassKey, out var showcase)) return showcase;
        // An unknown key keeps the default showcase, ids 0 and no glow, and that is cached too.
        if (IdCatalog.Current.BaseClasses.TryByKey(baseClassKey, out var baseClass))
            showcase = new Showcase(BestWeapon(baseClass), BestArmor(baseClass.ShowcaseArmor), sources.Item4?.Tiers.MaxBy(tier => tier.Level));
        return Showcases[baseClassKey] = showcase;
    }

    static ushort BestWeapon(IdEntry<BaseClassId> baseClass)
    {
        var key = baseClass.ShowcaseWeapon.Length > 0 ? baseClass.ShowcaseWeapon : baseClass.StarterWeapon;
        if (!WeaponCatalog.IsLoaded || !IdCatalog.Current.Weapons.TryByKey(key, out var type)) return 0;
        // Quality outranks level: (3, 10) beats (2, 90). With no match MaxBy gives null, hence 0,
        // which Look reads as no weapon and so no weapon glow.
        return WeaponCatalog.Current.All
            .Where(weapon => weapon.Type.Type == type.Id && weapon.SpriteId > 0)
            .MaxBy(weapon => (weapon.Quality.Index, weapon.NeedLevel))?.Id ?? 0;
    }

    static ushort BestArmor(string typeKey)
    {
        if (!ItemCatalog.IsLoaded) return 0;
        // An empty type key admits body armour of any type; defense decides only between equal
        // quality and level.
        return ItemCatalog.Current.All
            .Where(item => item.Slot.Key == BodyArmorSlot && item.SpriteId > 0 && (typeKey.Length == 0 || item.Type.Key == typeKey))
            .MaxBy(item => (item.Quality.Index, item.NeedLevel, item.Defense))?.Id ?? 0;
    }
}
