/*
 * Builds the spawn packet from which others draw the character, by adding worn items, glow, guild,
 * mount and pet to what the base class fills in. Zone sends it when the player comes into
 * somebody's view, so it must always describe the present state in full.
 */
using Zor.Shared;

namespace Zor.Realm;

/// <summary>How others see the character.</summary>
sealed partial class Player
{
    /// <summary>Everybody in view must see the character anew.</summary>
    public bool LookChanged { get; set; }

    public override EntitySpawnPacket Spawn()
    {
        var content = World.Content;
        var armor = WornIn("Ao");
        var weapon = _worn[content.WeaponSlot];
        var armorGlow = GlowOf(armor);
        var weaponGlow = GlowOf(weapon);
        return base.Spawn() with
        {
            Kind = EntityKind.Player,
            ArchetypeId = Role.Value,
            Faction = Faction,
            BaseClass = BaseClass,
            Sex = Data.Sex,
            GuildName = Guild?.Name ?? "",
            GuildIcon = Guild?.Icon ?? 0,
            Escorting = Escort != null,
            MountId = Mounts.ImageOf(Riding),
            PetSprite = PetLogic.Sprite(Pets.Follower, content.Pets),
            PetName = Pets.Follower is { } pet ? PetLogic.DisplayName(pet, content.Pets) : "",
            PetQuality = Pets.Follower?.Quality ?? 0,
            TitleId = Title,
            ArmorItemId = armor?.Id ?? 0,
            HatItemId = WornIn("Mu")?.Id ?? 0,
            WeaponItemId = weapon?.Id ?? 0,
            WeaponGlowSprite = weaponGlow?.WeaponSprite ?? 0,
            WeaponGlowAnim = weaponGlow?.WeaponAnim ?? 0,
            ArmorGlowSprite = armorGlow?.ArmorSprite ?? 0,
            ArmorGlowAnim = armorGlow?.ArmorAnim ?? 0,
        };
    }

    /// <summary>
    /// Null for an empty slot as well as for a slot key that the content lacks; Spawn turns both
    /// into item id 0.
    /// </summary>
    ItemStack? WornIn(string slotKey) =>
        World.Content.Items.TryGetSlot(slotKey, out var slot) ? _worn[slot.Index] : null;

    /// <summary>
    /// The tier comes from the summed enhancement of the item's holes, so bare slots have none and
    /// their glow fields go out as 0.
    /// </summary>
    GlowTier? GlowOf(ItemStack? item) =>
        item == null ? null : World.Content.Glow.For(EnhanceMath.SumModulus(item.Holes, World.Content.Enhance));
}
