/*
 * Gives item tests a small world of five pieces of armour, two swords and one set, together with
 * slots and details built on them. The constructor loads these into the static catalogs before
 * each test, and roles and goods come from the sample configuration. Tests reckon with the exact
 * numbers here, so a changed value changes expected texts in the classes derived from this one.
 */
using Zor.Content;
using Zor.Shared;

namespace Zor.Client.Tests;

/// <summary>A test with a few items whose numbers are easy to follow.</summary>
public abstract class ItemTest : DataFolderTest
{
    /// <summary>
    /// The first four pieces make up the set. Mu2 shares the slot of Mu1 but has no defence and
    /// brings strength and damage instead, so comparing the two gives gains and losses.
    /// </summary>
    const string Items = """
        {
          "slots": [ { "key": "Mu", "name": "Mũ" }, { "key": "Ao", "name": "Áo" }, { "key": "Gang", "name": "Găng" }, { "key": "Giay", "name": "Giày" }, { "key": "VuKhi", "name": "Vũ khí" } ],
          "types": [ { "key": "Nang", "name": "Giáp nặng", "baseClasses": ["Martial"] }, { "key": "Chung", "name": "Trang sức" } ],
          "qualities": [ { "key": "PhoThong", "name": "Phổ Thông", "color": "#808080" } ],
          "items": [
            { "key": "Mu1", "id": 1, "name": "Mũ Sắt", "slot": "Mu", "type": "Nang", "quality": "PhoThong", "needLevel": 5, "defense": 100, "durability": 50, "price": 350 },
            { "key": "Ao1", "id": 2, "name": "Áo Sắt", "slot": "Ao", "type": "Nang", "quality": "PhoThong", "needLevel": 1, "defense": 10, "durability": 50, "price": 100 },
            { "key": "Gang1", "id": 3, "name": "Găng Sắt", "slot": "Gang", "type": "Nang", "quality": "PhoThong", "needLevel": 1, "defense": 10, "durability": 50, "price": 100 },
            { "key": "Giay1", "id": 4, "name": "Giày Sắt", "slot": "Giay", "type": "Nang", "quality": "PhoThong", "needLevel": 1, "defense": 10, "durability": 50, "price": 100 },
            { "key": "Mu2", "id": 5, "name": "Mũ Vải", "slot": "Mu", "type": "Chung", "quality": "PhoThong", "needLevel": 1, "defense": 0, "durability": 50, "price": 100,
              "strength": 7, "physicalDamagePercent": 2.5 }
          ]
        }
        """;

    /// <summary>
    /// Kiem2 hits for 90 to 110, on average 100, and has 10 agility, so a tenth more is simply 10
    /// attack and 1 agility.
    /// </summary>
    const string Weapons = """
        {
          "weaponTypes": [
            { "key": "DaoGam", "name": "DaoGam", "immobilityTime": 1.3 }, { "key": "Kiem", "name": "Kiem", "immobilityTime": 1.3 }, { "key": "Chuy", "name": "Chuy", "immobilityTime": 1.3 }, { "key": "Cung", "name": "Cung", "immobilityTime": 1.3 },
            { "key": "Truong", "name": "Truong", "immobilityTime": 1.3 }, { "key": "Quat", "name": "Quat", "immobilityTime": 1.3 }, { "key": "Thuong", "name": "Thuong", "immobilityTime": 1.3 }
          ],
          "qualities": [ { "key": "PhoThong", "name": "Phổ Thông", "color": "#808080" } ],
          "weapons": [
            { "key": "Kiem1", "id": 1, "type": "Kiem", "quality": "PhoThong", "name": "Kiếm Gỗ", "needLevel": 1, "minAttack": 10, "maxAttack": 11, "attackRange": 1.8, "durability": 80, "price": 100, "bindType": "OnEquip", "exchangeable": true },
            { "key": "Kiem2", "id": 2, "type": "Kiem", "quality": "PhoThong", "name": "Kiếm Sắt", "needLevel": 1, "minAttack": 90, "maxAttack": 110, "attackRange": 1.8, "durability": 80, "price": 100, "bindType": "None", "exchangeable": true, "agility": 10 }
          ]
        }
        """;

    /// <summary>
    /// The pieces are named by the keys of the items above, one for each of four slots. The weapon
    /// slot has no part in it.
    /// </summary>
    const string Sets = """
        { "sets": [ { "key": "Bo1", "id": 1, "name": "Bộ Sắt", "level": 1, "classes": ["Warrior"],
          "pieces": { "Mu": "Mu1", "Ao": "Ao1", "Gang": "Gang1", "Giay": "Giay1" }, "bonus": { "hp": 30 } } ] }
        """;

    /// <summary>
    /// These hold ids and counts but no catalog entries, so they can be made before the constructor
    /// has loaded anything.
    /// </summary>
    internal static readonly SlotView Hat = Armor(1), Coat = Armor(2), Gloves = Armor(3), Boots = Armor(4), ClothHat = Armor(5);
    internal static readonly SlotView WoodSword = new(ItemKind.Weapon, 1, 1, 80, 0), IronSword = new(ItemKind.Weapon, 2, 1, 80, 0);

    protected ItemTest()
    {
        ItemCatalog.Load(Items);
        // Weapons are loaded with the ids of the roles, which have to be read first.
        WeaponCatalog.Load(Weapons, IdCatalog.Load(SampleConfig.Read("roles.json")));
        // The set names items by key, so the item catalog must already hold the new ones.
        SetCatalog.Load(Sets, ItemCatalog.Current);
        GoodsCatalog.Load(SampleConfig.Read("goods.json"));
        ItemInfoPopup.Refresh();
    }

    /// <summary>
    /// One piece with a durability of 50, which is full for all armour above. An id without an
    /// item, such as 999, is allowed and serves to test unknown items.
    /// </summary>
    internal static SlotView Armor(ushort id) => new(ItemKind.Armor, id, 1, 50, 0);

    /// <summary>
    /// Finds the id by key and fails the test at once when the sample has no such goods, instead of
    /// passing on an empty slot.
    /// </summary>
    internal static SlotView Goods(string key, int count)
    {
        Assert.True(GoodsCatalog.Current.TryGet(key, out var goods));
        return new SlotView(ItemKind.Goods, goods.Id, count, 0, 0);
    }

    /// <summary>A detail of gems that raise an item by so much.</summary>
    internal static ItemDetailPacket Gems(ushort permille, ushort chipped = 0, ushort success = 0, params sbyte[] holes) =>
        new() { Found = true, Durability = 40, MaxDurability = 50, EnhancePermille = permille, ChippedPermille = chipped, SuccessPermille = success, Holes = holes };
}
