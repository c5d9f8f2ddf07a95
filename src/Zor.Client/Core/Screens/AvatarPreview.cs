namespace Zor.Client;

/// <summary>How a new character of some faction, class and sex will look at its best.</summary>
public static class AvatarPreview
{
    const string BodySlot = "Ao";

    /// <summary>None for an unknown faction. Goes through all weapons and items: callers keep the result.</summary>
    public static AvatarLook? Look(string factionKey, string baseClassKey, string sexKey)
    {
        if (!IdCatalog.IsLoaded || !IdCatalog.Current.Factions.TryByKey(factionKey, out var faction)) return null;
        var look = new AvatarLook { Faction = faction.Id, Sex = SexNames.Parse(sexKey) };
        if (!IdCatalog.Current.BaseClasses.TryByKey(baseClassKey, out var baseClass)) return look;

        look = look with
        {
            WeaponItemId = BestWeapon(baseClass.ShowcaseWeapon.Length > 0 ? baseClass.ShowcaseWeapon : baseClass.StarterWeapon)?.Id ?? 0,
            ArmorItemId = BestArmor(baseClass.ShowcaseArmor)?.Id ?? 0,
        };
        if (!GlowCatalog.IsLoaded || GlowCatalog.Current.Tiers.MaxBy(tier => tier.Level) is not { } glow) return look;
        if (look.WeaponItemId != 0) look = look with { WeaponGlowSprite = glow.WeaponSprite, WeaponGlowAnim = glow.WeaponAnim };
        if (look.ArmorItemId != 0) look = look with { ArmorGlowSprite = glow.ArmorSprite, ArmorGlowAnim = glow.ArmorAnim };
        return look;
    }

    static WeaponDefinition? BestWeapon(string typeKey) =>
        WeaponCatalog.IsLoaded && IdCatalog.Current.Weapons.TryByKey(typeKey, out var type)
            ? WeaponCatalog.Current.All
                .Where(weapon => weapon.Type.Type == type.Id && weapon.SpriteId > 0)
                .MaxBy(weapon => (weapon.Quality.Index, weapon.NeedLevel))
            : null;

    static ItemDefinition? BestArmor(string typeKey) =>
        ItemCatalog.IsLoaded
            ? ItemCatalog.Current.All
                .Where(item => item.Slot.Key == BodySlot && item.SpriteId > 0 && (typeKey.Length == 0 || item.Type.Key == typeKey))
                .MaxBy(item => (item.Quality.Index, item.NeedLevel, item.Defense))
            : null;
}
