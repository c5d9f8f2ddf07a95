/*
 * Holds small JSON configurations for roles, items, weapons, goods, maps and NPCs, with helpers
 * that parse them into the catalogs the item and trade tests share. The texts refer to one another
 * by key: weapon types must match the roles, NPCs stand on the map, and chests name records from
 * other tables. Tests also edit these texts by exact substring, so spacing and wording matter as
 * much as values. A change to one record can move expectations in several test classes.
 */
namespace Zor.Shared.Tests;

/// <summary>One small valid file for each catalog of items and combat.</summary>
static class Fixtures
{
    /// <summary>
    /// The weapon keys here and the weaponTypes of Weapons have to agree in both directions, since
    /// the weapon parser refuses a type that either side lacks. Martial has id 1 and Priest id 2;
    /// tests pass these ids to ask whether a class can use the heavy armor type Nang, which lists
    /// Martial alone.
    /// </summary>
    public const string Roles = """
        {
          "factions": [{ "key": "Long", "id": 1, "name": "Long" }],
          "baseClasses": [{ "key": "Martial", "id": 1, "name": "Võ Sĩ" }, { "key": "Priest", "id": 2, "name": "Tế Sư" }],
          "weapons": [{ "key": "Kiem", "id": 1, "name": "Kiếm" }, { "key": "Cung", "id": 2, "name": "Cung" }],
          "roles": [{ "key": "KiemHiep", "id": 7, "name": "Kiếm Hiệp", "faction": "Long", "baseClass": "Martial", "weapons": ["Kiem"] }],
          "classAdvanceLevel": 20
        }
        """;

    /// <summary>
    /// Row order matters because tests index into the parsed list, where a record sits one below
    /// its id: All[1] is Mu1 and All[5] is Ao3. Mu1 costs 0, which makes it the piece that a loot
    /// filter must leave unsold. Ao2 and Ao3 differ in defense, 5 against 8, so that picking the
    /// better of two epic robes of one name has a definite answer. The four common pieces fill the
    /// four slots that a set requires.
    /// </summary>
    public const string Items = """
        {
          "slots": [{ "key": "Mu", "name": "Mũ" }, { "key": "Ao", "name": "Áo" }, { "key": "Gang", "name": "Găng" }, { "key": "Giay", "name": "Giày" }],
          "types": [{ "key": "Nang", "name": "Nặng", "baseClasses": ["Martial"] }, { "key": "Nhe", "name": "Nhẹ" }],
          "qualities": [
            { "key": "PhoThong", "name": "Phổ Thông", "color": "#808080" },
            { "key": "SuThi", "name": "Sử Thi", "color": "#C800C8" },
            { "key": "TruyenThuyet", "name": "Truyền Thuyết", "color": "#D30E17" }
          ],
          "items": [
            { "key": "Ao1", "id": 1, "name": "Áo Sắt", "slot": "Ao", "type": "Nang", "quality": "PhoThong", "needLevel": 1, "defense": 5, "durability": 100, "price": 1000,
              "sanctity": 12.9, "fire": -3.7, "strength": 2, "hp": 50, "physicalDamagePercent": 12.5, "spriteId": 352 },
            { "key": "Mu1", "id": 2, "name": "Mũ Sắt", "slot": "Mu", "type": "Nhe", "quality": "PhoThong", "needLevel": 1, "defense": 3, "durability": 100, "price": 0 },
            { "key": "Gang1", "id": 3, "name": "Găng Sắt", "slot": "Gang", "type": "Nhe", "quality": "PhoThong", "needLevel": 1, "defense": 3, "durability": 100, "price": 100 },
            { "key": "Giay1", "id": 4, "name": "Giày Sắt", "slot": "Giay", "type": "Nhe", "quality": "PhoThong", "needLevel": 1, "defense": 3, "durability": 100, "price": 100 },
            { "key": "Ao2", "id": 5, "name": "Áo Sắt (Võ Sĩ)", "slot": "Ao", "type": "Nang", "quality": "SuThi", "needLevel": 1, "defense": 5, "durability": 100, "price": 2000, "classLine": "Warrior" },
            { "key": "Ao3", "id": 6, "name": "Áo Sắt (Võ Sĩ)", "slot": "Ao", "type": "Nang", "quality": "SuThi", "needLevel": 1, "defense": 8, "durability": 100, "price": 2000, "classLine": "Warrior" }
          ]
        }
        """;

    /// <summary>The legendary swords score 1000, 1100 and 1250, listed out of order.</summary>
    public const string Weapons = """
        {
          "weaponTypes": [{ "key": "Kiem", "name": "Kiếm", "immobilityTime": 1.5 }, { "key": "Cung", "name": "Cung", "immobilityTime": 2 }],
          "qualities": [{ "key": "PhoThong", "name": "Phổ Thông", "color": "#808080" }, { "key": "TruyenThuyet", "name": "Truyền Thuyết", "color": "#D30E17" }],
          "weapons": [
            { "key": "KiemSat", "id": 1, "type": "Kiem", "quality": "PhoThong", "name": "Kiếm Rồng", "needLevel": 80, "minAttack": 6, "maxAttack": 9,
              "attackRange": 2, "durability": 100, "price": 350, "bindType": "None", "exchangeable": true, "magicMinDamage": 1, "magicMaxDamage": 2 },
            { "key": "Rong2", "id": 12, "type": "Kiem", "quality": "TruyenThuyet", "name": "Kiếm Rồng", "needLevel": 80, "minAttack": 500, "maxAttack": 600, "attackRange": 2, "durability": 100, "price": 1, "bindType": "OnEquip", "exchangeable": false },
            { "key": "Rong1", "id": 11, "type": "Kiem", "quality": "TruyenThuyet", "name": "Kiếm Rồng", "needLevel": 80, "minAttack": 500, "maxAttack": 500, "attackRange": 2, "durability": 100, "price": 1, "bindType": "OnEquip", "exchangeable": false },
            { "key": "Rong3", "id": 13, "type": "Kiem", "quality": "TruyenThuyet", "name": "Kiếm Rồng", "needLevel": 80, "minAttack": 500, "maxAttack": 700, "stamina": 50, "attackRange": 2, "durability": 100, "price": 1, "bindType": "OnEquip", "exchangeable": false },
            { "key": "Lua", "id": 14, "type": "Kiem", "quality": "TruyenThuyet", "name": "Kiếm Lửa", "needLevel": 40, "minAttack": 5, "maxAttack": 7, "attackRange": 2, "durability": 100, "price": 1, "bindType": "OnEquip", "exchangeable": false }
          ]
        }
        """;

    /// <summary>
    /// The use of Binh is replaced whole by the use tests, so its text must stay letter for letter
    /// as they quote it. Rent and Keep are both cards for mount 9, Title1 and Title2 for title 7;
    /// cards that share such an id must agree on its name, though days and quality may differ.
    /// ManhToaKy has to exist because Keep lists fragments. Chest holds Inner, another chest, and
    /// ends with two choices of the same minLevel to test which one is taken.
    /// </summary>
    public const string Goods = """
        {
          "categories": [{ "key": "ThuocHoi", "name": "Thuốc" }, { "key": "NguyenLieu", "name": "Nguyên liệu" }, { "key": "NhiemVu", "name": "Nhiệm vụ" }, { "key": "Khac", "name": "Khác" }],
          "goods": [
            { "key": "Binh", "id": 1, "category": "ThuocHoi", "quality": "PhoThong", "name": "Bình", "stackSize": 99, "price": 10, "exchangeable": true,
              "use": { "kind": "Heal", "mp": 50 } },
            { "key": "ManhToaKy", "id": 2, "category": "NguyenLieu", "quality": "PhoThong", "name": "Mảnh", "stackSize": 99, "price": 30, "exchangeable": true },
            { "key": "ManhVoDiaCau", "id": 3, "category": "NguyenLieu", "quality": "TruyenThuyet", "name": "Mảnh", "stackSize": 99, "price": 30, "exchangeable": true },
            { "key": "LoiDaiDia", "id": 4, "category": "NguyenLieu", "quality": "SuThi", "name": "Lõi", "stackSize": 99, "price": 30, "exchangeable": true },
            { "key": "Da", "id": 5, "category": "NhiemVu", "quality": "PhoThong", "name": "Da", "stackSize": 99, "price": 30, "exchangeable": false, "use": null },
            { "key": "Rent", "id": 6, "category": "Khac", "quality": "PhoThong", "name": "Thẻ", "stackSize": 1, "price": 30, "exchangeable": true,
              "use": { "kind": "Mount", "mount": 9, "mountName": "Ngựa", "days": 30 } },
            { "key": "Keep", "id": 7, "category": "Khac", "quality": "TruyenThuyet", "name": "Thẻ", "stackSize": 1, "price": 30, "exchangeable": true,
              "use": { "kind": "Mount", "mount": 9, "mountName": "Ngựa", "days": 0, "fragments": 50 } },
            { "key": "Title1", "id": 8, "category": "Khac", "quality": "SuThi", "name": "Thẻ", "stackSize": 1, "price": 30, "exchangeable": true,
              "use": { "kind": "Title", "title": 7, "titleName": "Hiệp", "days": 7, "stats": [{ "stat": "Hit", "percent": 1 }, { "stat": "Luck", "percent": 1 }, { "stat": "Dodge", "percent": 1 }] } },
            { "key": "Title2", "id": 9, "category": "Khac", "quality": "TruyenThuyet", "name": "Thẻ", "stackSize": 1, "price": 30, "exchangeable": true,
              "use": { "kind": "Title", "title": 7, "titleName": "Hiệp", "days": 0, "stats": [{ "stat": "Hit", "percent": 1 }, { "stat": "Luck", "percent": 1 }, { "stat": "Dodge", "percent": 1 }] } },
            { "key": "Chest", "id": 10, "category": "Khac", "quality": "TruyenThuyet", "name": "Rương", "stackSize": 1, "price": 30, "exchangeable": true,
              "use": { "kind": "Choice", "choices": [
                { "items": [{ "key": "Lua", "count": 3, "holes": "0123" }] },
                { "items": [{ "key": "Inner", "count": 1 }], "minLevel": 40 },
                { "items": [{ "key": "Ao1", "count": 1 }], "minLevel": 40 } ] } },
            { "key": "Inner", "id": 11, "category": "Khac", "quality": "TruyenThuyet", "name": "Rương", "stackSize": 1, "price": 30, "exchangeable": true,
              "use": { "kind": "Choice", "choices": [{ "items": [{ "key": "Lua", "count": 1 }] }] } },
            { "key": "Box", "id": 12, "category": "Khac", "quality": "PhoThong", "name": "Hộp", "stackSize": 1, "price": 30, "exchangeable": true,
              "use": { "kind": "LootBox", "loot": [{ "weight": 5, "gold": 1 }, { "weight": 1, "items": [{ "key": "Binh", "count": 2 }] }] } },
            { "key": "Book", "id": 13, "category": "Khac", "quality": "PhoThong", "name": "Sách", "stackSize": 1, "price": 30, "exchangeable": true, "book": { "points": 3 } },
            { "key": "TheDoiTen", "id": 14, "category": "Khac", "quality": "PhoThong", "name": "Thẻ", "stackSize": 1, "price": 30, "exchangeable": true, "use": { "kind": "Rename" } }
          ]
        }
        """;

    /// <summary>
    /// Provides the one map, Lang, that the NPCs stand on; the NPC parser refuses a map key it
    /// cannot find.
    /// </summary>
    public const string Maps = """
        { "maps": [{ "key": "Lang", "name": "Làng", "pkRule": "Duel", "zoneCapacity": 9, "zoneCapacityHard": 9, "entryX": 1, "entryY": 1 }] }
        """;

    /// <summary>
    /// A at x 10 and B at x 14 keep shops, while C stands between them at 12 with quests alone.
    /// From C's place both shops are 2 away, which tests a tie and the edge of the range, and C,
    /// though nearest, must be passed over. C also serves as the NPC that may not own a shop.
    /// </summary>
    public const string Npcs = """
        {
          "npcs": [
            { "key": "A", "map": "Lang", "name": "A", "x": 10, "y": 10, "hello": "!", "functions": ["Shop"] },
            { "key": "B", "map": "Lang", "name": "B", "x": 14, "y": 10, "hello": "!", "functions": ["Quest", "Shop"], "storage": true },
            { "key": "C", "map": "Lang", "name": "C", "x": 12, "y": 10, "hello": "!", "functions": ["Quest"] }
          ]
        }
        """;

    /// <summary>
    /// These readers parse their text again on each call, so compare records by reference only
    /// within one returned catalog.
    /// </summary>
    public static IdCatalog ReadRoles() => IdCatalog.Build(Roles);
    public static ItemCatalog ReadItems() => ItemCatalog.Parse(Items);
    /// <summary>
    /// Roles are parsed first because the weapon types are checked against them.
    /// </summary>
    public static WeaponCatalog ReadWeapons() => WeaponCatalog.Parse(Weapons, ReadRoles());
    /// <summary>
    /// Weapon and armor keys inside chests are not looked up here; GoodsChoiceCheck does that once
    /// those catalogs exist.
    /// </summary>
    public static GoodsCatalog ReadGoods() => GoodsCatalog.Parse(Goods);
    /// <summary>
    /// The maps come first, since an NPC's map key is checked against them.
    /// </summary>
    public static NpcCatalog ReadNpcs() => NpcCatalog.Parse(Npcs, MapCatalog.Parse(Maps));
}
