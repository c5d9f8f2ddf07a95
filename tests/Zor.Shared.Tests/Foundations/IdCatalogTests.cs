/*
 * Tests the catalog of factions, base classes, weapons and roles built from a roles file. Build
 * gives a catalog of its own, while Load also makes it the current one, which the ids consult in
 * ToString. That current catalog is static, so Dispose clears it after each test. The broken files
 * are made by replacing one piece of the shared Roles text.
 */
using Xunit;

namespace Zor.Shared.Tests;

public sealed class IdCatalogTests : IDisposable
{
    const string Roles = """
        {
          "factions": [ { "key": "North", "id": 1, "name": "Bắc", "hidden": true } ],
          "baseClasses": [ { "key": "Fighter", "id": 1, "name": "Võ sĩ" }, { "key": "Monk", "id": 2, "name": "Tăng" } ],
          "weapons": [ { "key": "Sword", "id": 1, "name": "Kiếm" }, { "key": "Spear", "id": 2, "name": "Thương" },
                       { "key": "Staff", "id": 3, "name": "Trượng" } ],
          "roles": [
            { "key": "Blade", "id": 7, "name": "Đao khách", "faction": "North", "baseClass": "Fighter", "weapons": ["Sword"] },
            { "key": "Lancer", "id": 300, "name": "Thương khách", "faction": "North", "baseClass": "Fighter", "weapons": ["Spear", "Sword"] }
          ],
          "classAdvanceLevel": 20
        }
        """;

    public void Dispose() => IdCatalog.ResetForTests();

    [Fact]
    public void Roles_file_answers_who_holds_what()
    {
        var catalog = IdCatalog.Build(Roles);
        var blade = catalog.Roles.ByKey("Blade");
        BaseClassId fighter = catalog.BaseClasses.ByKey("Fighter"), monk = catalog.BaseClasses.ByKey("Monk");
        WeaponType sword = new(1), spear = new(2), staff = new(3);

        // A base class has no weapon list in the file; its weapons are gathered from its roles,
        // here Sword from Blade and Spear from Lancer.
        Assert.Equal([sword, spear], catalog.BaseClassWeapons(fighter));
        Assert.Equal(["Blade", "Lancer"], catalog.RolesOf(new(1), fighter).Select(role => role.Key));
        Assert.False(catalog.RoleMatches(blade, new(1), monk));
        // With a role given, only the role's own weapons count: Blade holds a sword even beside
        // Monk, but no spear beside Fighter, although Lancer brings the spear to that class.
        Assert.True(catalog.CanHoldWeapon(blade, monk, sword));
        Assert.False(catalog.CanHoldWeapon(blade, fighter, spear));
        // Without a role the base class decides. Staff belongs to no Fighter role and is refused;
        // Monk has no roles at all, and there Staff is accepted.
        Assert.True(catalog.CanHoldWeapon(RoleId.None, fighter, spear));
        Assert.False(catalog.CanHoldWeapon(RoleId.None, fighter, staff));
        Assert.True(catalog.CanHoldWeapon(RoleId.None, monk, staff));
        Assert.Equal(("factions#9", "roles#None"), (catalog.Factions.KeyOf(new(9)), catalog.Roles.KeyOf(RoleId.None)));
        Assert.True(catalog.Factions.All[0].Hidden);
    }

    [Fact]
    public void Ids_print_as_the_keys_of_the_current_catalog()
    {
        // Holds only while no catalog is loaded, so the number is printed instead of a key.
        Assert.Equal("300", new RoleId(300).ToString());
        IdCatalog.Load(Roles);
        Assert.Equal(["Lancer", "8", "None"], new RoleId[] { new(300), new(8), RoleId.None }.Select(role => role.ToString()));
        // A failed Load must leave the earlier catalog in place; the next line still finds
        // "Sword".
        Assert.Throws<ConfigException>(() => IdCatalog.Load("{}"));
        Assert.Equal("Sword", new WeaponType(1).ToString());
    }

    /// <summary>
    /// A string in place of the weapons array is reported as an empty array. The [1] case fails in
    /// the JSON tree itself, so its message has a path but no file name.
    /// </summary>
    [Theory]
    [InlineData("\"weapons\": [ {", "\"arms\": [ {", "config/roles.json dòng 1 — thiếu bảng \"weapons\"")]
    [InlineData("\"North\", \"baseClass\": \"Fighter\"", "\"West\"", "config/roles.json dòng 7 — thiếu trường bắt buộc \"baseClass\"")]
    [InlineData("\"faction\": \"North\"", "\"faction\": \"West\"", "config/roles.json dòng 7 — role \"Blade\" trỏ tới faction \"West\" không có trong bảng \"factions\"")]
    [InlineData("[\"Sword\"]", "\"Sword\"", "config/roles.json dòng 7 — role \"Blade\" có mảng \"weapons\" rỗng — mỗi nghề phải cầm được ít nhất một loại")]
    [InlineData("[\"Sword\"]", "[1]", "dòng 7 — roles[0].weapons[0]: cần String, nhận Number")]
    [InlineData("[\"Sword\"]", "[\"Bow\"]", "config/roles.json dòng 7 — role \"Blade\" trỏ tới weapon \"Bow\" không có trong bảng \"weapons\"")]
    [InlineData(": 20", ": 1", "config/roles.json dòng 10 — \"classAdvanceLevel\" của \"classAdvanceLevel\" là 1, ngoài khoảng cho phép 2..1000")]
    public void Broken_roles_are_refused(string text, string change, string message)
    {
        // Only the first match is replaced, so each text must occur first at the spot the case
        // means to break.
        var at = Roles.IndexOf(text, StringComparison.Ordinal);
        var json = Roles[..at] + change + Roles[(at + text.Length)..];
        // ThrowsAny is needed because the cases don't all end in the same exception type.
        Assert.Equal(message, Assert.ThrowsAny<Exception>(() => IdCatalog.Build(json)).Message);
    }

    [Fact]
    public void Sexes_have_names()
    {
        Assert.Equal([Sex.Male, Sex.Female, Sex.None, Sex.None], new[] { "MALE", "female", "", null }.Select(SexNames.Parse));
        Assert.Equal(["—", "Nam", "Nữ"], new[] { Sex.None, Sex.Male, Sex.Female }.Select(SexNames.DisplayName));
    }
}
